#pragma once

#include "audio/ffmpegmetadatareader.h"
#include "transfermodels.h"

namespace Orvane {

// The row of the transfer list for what was read of a file, with warnings about doubtful quality.
TransferTrack transferTrack(const QString &path, const MediaTrackMetadata &file);

// Makes a row of the transfer list from an audio file:
//   const TransferTrack track = TransferAudioAnalyzer().analyze(path);
class TransferAudioAnalyzer
{
public:
    // Blocks. Throws an AudioError for a file without readable audio.
    TransferTrack analyze(const QString &path) const;

private:
    FFmpegMetadataReader m_reader;
};

} // namespace Orvane
