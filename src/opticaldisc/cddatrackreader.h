#pragma once

#include "cddatrackfile.h"
#include "nativecdsectorreader.h"

namespace Orvane {

// Hands out the samples of one disc's tracks, wherever they come from: the drive's sectors or the files of a
// mounted volume. It opens the drive once and keeps it open for as long as it lives.
//
// It never hands out another disc's sound as this one's: the drive's table of contents is compared before a
// track and after its last sector, and read() throws when it isn't the same. A caller that keeps its file
// under a temporary name until read() returns is safe.
//
// Besides the drive's NativeCDSectorReaderError, it throws CDDAReadError and FileError for track files.
class CDDATrackReader
{
public:
    // Whole frames of 4 bytes: 16 bits, little-endian, left first.
    using Consumer = std::function<void(std::span<const char> samples)>;

    CDDATrackReader(Scsi &scsi, const AudioCDInfo &disc);

    // Throws when the track can't be read now.
    CDDAStreamInfo inspect(const CDAudioTrack &track, const std::stop_token &stop);

    // Every chunk but the last holds so many frames. Returns how many there were in all.
    qint64 read(const CDAudioTrack &track, int framesPerChunk, const Consumer &consume,
        const std::stop_token &stop, const ReadFailure &onFailure = {});

private:
    // The drive, with the right disc in it.
    NativeCDSectorReader &drive(const std::stop_token &stop);

    Scsi &m_scsi;
    const QString m_volumePath;
    const DiscTableOfContents m_toc;
    std::optional<NativeCDSectorReader> m_drive;
};

} // namespace Orvane
