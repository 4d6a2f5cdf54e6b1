#pragma once

#include "musicbrainzdocuments.h"
#include "musicbrainzrecords.h"

// From the service's documents to the program's records, and which of them come first.
namespace Orvane {

struct AudioCDInfo;

// The release's medium that is the disc, rated by how well it fits; none when it has no such tracks.
std::optional<MusicBrainzRelease> mappedRelease(
    const MBRelease &release, const QString &discID, const AudioCDInfo &disc);

// A search hit: the whole release without its tracks.
MusicBrainzRelease summaryRelease(const MBRelease &release);

// The whole release with the tracks of all media.
MusicBrainzRelease detailedRelease(const MBRelease &release);

// Each medium that has tracks.
std::vector<MusicBrainzRelease> detailedMedia(const MBRelease &release);

// Best first: of equally good ones the oldest.
void sortDiscReleases(std::vector<MusicBrainzRelease> &releases);
void sortSearchHits(std::vector<MusicBrainzRelease> &releases);

} // namespace Orvane
