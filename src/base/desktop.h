#pragma once

#include <QString>

// What the user's desktop does for the program.
namespace Orvane::Desktop {

// Opens the file manager with the file selected, or at least its folder.
void reveal(const QString &path);

void openFolder(const QString &path);
void openWebPage(const QString &address);
void copyText(const QString &text);

} // namespace Orvane::Desktop
