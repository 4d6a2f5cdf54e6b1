#pragma once

#include "metadataeditordocument.h"

// Takes over all values of a release at once.
namespace Orvane::MusicBrainzMetadataMapper {

struct Mapped
{
    MetadataEditorAlbumFields album;
    // The given ones, in their order.
    std::vector<MetadataEditorTrack> tracks;
};

// Genre and comments stay; so does a track that can't be written or that the release doesn't have.
Mapped apply(const MusicBrainzRelease &release, MetadataEditorAlbumFields album,
    std::vector<MetadataEditorTrack> tracks);

} // namespace Orvane::MusicBrainzMetadataMapper
