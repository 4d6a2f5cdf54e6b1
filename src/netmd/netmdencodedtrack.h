#pragma once

#include <QByteArray>
#include <QString>

// What passes between the transfer and the recorder.
namespace Orvane {

enum class NetMDTransferFormat { SpStereo, Lp2, Lp4 };

// One track, ready to be recorded. Its audio may be hundreds of megabytes: move it, never copy it.
struct NetMDEncodedTrack
{
    QString title;
    // As the recorder stores it.
    QByteArray titleBytes;
    QString sourceFileName;
    QString sourceType;
    QString sourceCodec;
    double durationSeconds = 0;
    NetMDTransferFormat format = NetMDTransferFormat::SpStereo;
    // SP: 16-bit stereo samples at 44.1 kHz, high byte first. LP2 and LP4: the encoder's frames.
    QByteArray bytes;
};

struct NetMDTransferProgress
{
    enum Phase { StartingTrack, Uploading, WritingTitle, FinishingDisc, Finished };

    // From 0; the number of tracks in the last report.
    int trackIndex = 0;
    int trackCount = 0;
    QString title;
    Phase phase = StartingTrack;
    // Of the phase's work, 0 to 1.
    double fraction = 0;
};

// How a recording ended.
struct NetMDTransferReport
{
    int trackCount = 0;
    // The first so many of the tracks are on the disc, finished.
    int recordedTracks = 0;
    // Whether the next one is there, too, nobody knows: the recorder went away before it said so.
    bool isNextTrackUncertain = false;
    bool wasCancelled = false;
    // What went wrong, for the user. A complete recording may have one, too: the disc's title is missing, or
    // the disc couldn't be read again.
    QString problem;

    bool isComplete() const { return recordedTracks == trackCount; }
};

} // namespace Orvane
