#pragma once

#include "riplayout.h"

#include "audio/flacencoder.h"
#include "opticaldisc/cddatrackreader.h"

#include <atomic>

namespace Orvane {

// What a rip works with, whatever the user changes meanwhile.
struct RipOrder
{
    QString destination;
    AudioCDInfo disc;
    // In the disc's order.
    std::vector<CDAudioTrack> tracks;
    // The disc's own titles without it.
    std::optional<MetadataEditorCommit> metadata;
    FLACCompression compression;
};

// One rip, track by track. Its functions wait for the drive and the disk, so they belong on a queue.
class RipJob
{
    Q_DECLARE_TR_FUNCTIONS(RipJob)

public:
    RipJob(Scsi &scsi, RipOrder order);

    // Throws a CDRipperError or a NativeCDSectorReaderError when the rip couldn't begin: the disc is gone or
    // another one, or the destination can't be written to.
    void requireReady(const std::stop_token &stop);

    // Makes the folders. Throws a CDRipperError or FileError.
    RipLayout prepare();

    // The title that the track's file will have.
    QString title(const CDAudioTrack &track) const;

    // Writes the track's file and returns its path. Until the last of its samples is known to be from the
    // right disc, it has no name; without success nothing is left of it.
    QString rip(const CDAudioTrack &track, std::atomic<double> &fraction, const std::stop_token &stop);

private:
    void requireDestination() const;
    void waitUntilReadable(const CDAudioTrack &track, const std::stop_token &stop);
    FLACMetadata tags(const CDAudioTrack &track) const;

    Scsi &m_scsi;
    const RipOrder m_order;
    CDDATrackReader m_reader;
    QString m_targetFolder;
    NameSigns m_signs = NameSigns::Any;
};

} // namespace Orvane
