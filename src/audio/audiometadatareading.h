#pragma once

#include "audioerror.h"
#include "mediatrackmetadata.h"

namespace Orvane {

class MetadataError : public ErrorType<MetadataError, AudioError>
{
public:
    using ErrorType::ErrorType;

    static MetadataError noAudioTrack();
};

// Reads one file's tags, format and cover. The scanners see only this, so that tests can count the readings.
class AudioMetadataReading
{
public:
    virtual ~AudioMetadataReading() = default;

    // Blocks; may be called from several threads at once. The relative path, below the music folder, and the
    // signature are taken over; values without a tag are completed from the path.
    virtual MediaTrackMetadata read(
        const QString &path, const QString &relativePath, const MediaFileSignature &signature) const = 0;
};

} // namespace Orvane
