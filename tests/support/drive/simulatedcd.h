#pragma once

#include <QByteArray>
#include <QString>

#include <span>
#include <vector>

namespace Orvane {

struct SimulatedCDTrack
{
    // 75 are a second.
    int sectors = 750;
    QString title;
    QString performer;
    bool isAudio = true;
    // A track of a later session begins two and a half minutes after the one before it.
    int session = 1;
};

// A CD as it lies in the drive. Its sound is computed, a quiet melody that never repeats a sector.
struct SimulatedCD
{
    // On the disc itself, like the tracks' titles; one without any title has no CD-Text.
    QString title;
    QString performer;
    std::vector<SimulatedCDTrack> tracks;
    // Where the first track begins.
    int firstSector = 0;
    // Discs with different seeds sound differently.
    quint32 seed = 1;

    // Where a track begins, by its place in the list; the disc's end for the number of tracks.
    int startOf(size_t track) const;

    // The drive's replies, lengths in front: all sessions' positions, and the CD-Text.
    QByteArray tableOfContents() const;
    QByteArray textPacks() const;

    // False where there is no sound.
    bool isAudio(int sector) const;
    // 2352 bytes of it.
    void play(int sector, std::span<char> bytes) const;
};

} // namespace Orvane
