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

} // namespace Orvane
