#pragma once

#include <QString>

namespace Orvane {

// Gives the user a music folder with short albums: well tagged, untagged, and of doubtful quality.
void writeDemoMusic(const QString &home);

} // namespace Orvane
