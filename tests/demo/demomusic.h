#pragma once

#include <QString>

namespace Orvane {

class MusicLibraryStore;

// Gives the user a music folder with short albums: well tagged, untagged, of doubtful quality, and one of
// several minutes.
void writeDemoMusic(const QString &home);

// Has the folder scanned.
void addDemoMusic(MusicLibraryStore &store);

} // namespace Orvane
