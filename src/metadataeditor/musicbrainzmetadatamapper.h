#pragma once

#include "metadataeditordocument.h"

// What an album's and its tracks' values are by a release.
namespace Orvane::MusicBrainzMetadataMapper {

struct Mapped
{
    MetadataEditorAlbumFields album;
    // The given ones, in their order.
    std::vector<MetadataEditorTrack> tracks;
    // The ids of those that the release has.
    QStringList filledTracks;
};

// Genre and comments stay; so does a track that can't be written or that the release doesn't have.
Mapped apply(const MusicBrainzRelease &release, MetadataEditorAlbumFields album,
    std::vector<MetadataEditorTrack> tracks);

// The album's part of it.
MetadataEditorAlbumFields albumFields(
    const MusicBrainzRelease &release, MetadataEditorAlbumFields album = {});

// One track's part, from one of the release's tracks.
void fill(
    MetadataEditorTrack &track, const MusicBrainzTrackMetadata &source, const MusicBrainzRelease &release);

} // namespace Orvane::MusicBrainzMetadataMapper
