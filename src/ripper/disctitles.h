#pragma once

#include "metadataeditor/metadataeditordocument.h"

// What an album and its tracks are called: as they were edited, else as the disc itself says.
namespace Orvane {

struct RipAlbum
{
    QString title;
    QString artist;
    std::optional<qint64> year;
    bool isCompilation = false;
};

RipAlbum albumOf(const AudioCDInfo &disc, const std::optional<MetadataEditorCommit> &edited);

struct TrackTitle
{
    QString title;
    QString artist;
};

TrackTitle titleOf(const CDAudioTrack &track, const std::optional<MetadataEditorCommit> &edited);

} // namespace Orvane
