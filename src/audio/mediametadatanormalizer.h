#pragma once

#include "mediatrackmetadata.h"

// Completes what a file's tags leave open from the names of the file and its folders:
//   "Künstler/Album/CD 2/01 Lied.flac"
// Also the two rules by which the library groups files into albums.
namespace Orvane::MediaMetadataNormalizer {

// The album artist of an album by several artists.
inline constexpr QStringView compilationArtist = u"Various Artists";

// Never changes a value that holds more than blanks.
MediaTrackMetadata normalize(MediaTrackMetadata track);

// "Various Artists", "V.A." and their like.
bool isCompilationArtist(const QString &name);

// The folder that makes the album; the disc folders of one
// album share it. Empty for a file that lies in no folder.
QString albumDirectoryIdentity(const QString &relativePath);

} // namespace Orvane::MediaMetadataNormalizer
