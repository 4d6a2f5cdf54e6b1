#pragma once

#include "audiometadatareading.h"
#include "folderartwork.h"

namespace Orvane {

//   const MediaFileStatus status = mediaFileStatus(path);
//   const MediaTrackMetadata track = FFmpegMetadataReader().read(path, fileName, status.signature);
class FFmpegMetadataReader : public AudioMetadataReading
{
public:
    MediaTrackMetadata read(
        const QString &path, const QString &relativePath, const MediaFileSignature &signature) const override;

private:
    mutable FolderArtwork m_folderArtwork;
};

} // namespace Orvane
