#pragma once

#include <QByteArray>

#include <vector>

namespace Orvane {

struct SimulatedTrack
{
    // In Shift-JIS, as on the disc.
    QByteArray title;
    double seconds = 0;
    // As recorders name formats: 90 SP, 92 LP2, 93 LP4.
    quint8 codec = 0x90;
    // 01 is mono.
    quint8 channel = 0;
    // What was recorded onto it, with the zeros that fill its last frame.
    QByteArray audio;
};

struct SimulatedDisc
{
    // With the groups.
    QByteArray title;
    std::vector<SimulatedTrack> tracks;
    double totalSeconds = 80 * 60;
    bool isWritable = true;
    bool isWriteProtected = false;

    // In SP time, of which LP tracks take less.
    double recordedSeconds() const;
    double availableSeconds() const { return totalSeconds - recordedSeconds(); }
};

} // namespace Orvane
