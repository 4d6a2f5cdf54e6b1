#pragma once

#include <QString>

// What the running program is. The numbers are set once, in the top CMakeLists.txt.
namespace Orvane::Program {

QString version();
QString buildNumber();

// "1.0.0 (1)"
QString versionText();

// The operating system as it calls itself, for example "Debian GNU/Linux 12 (bookworm)".
QString operatingSystem();

// $XDG_DATA_HOME/Orvane: the database, the label templates, the diagnostics. Not created.
QString dataFolder();

// Folder with the program's own helper programs, such as the encoder; beside the program in a build tree.
QString helperFolder();

} // namespace Orvane::Program
