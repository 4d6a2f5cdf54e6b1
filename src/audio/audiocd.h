#pragma once

#include <QString>

#include <numeric>
#include <optional>
#include <variant>
#include <vector>

// What the drive's reader, the ripper, the backup and the look-ups pass between them about an audio CD.
namespace Orvane {

// 1/75 second: 588 frames of 4 bytes.
inline constexpr int framesPerSector = 588;
inline constexpr int framesPerSecond = 44100;

struct DiscTrack
{
    int number = 0;
    int session = 1;
    // Counted from where the program area begins: minute 00:02:00 is sector 0.
    int startSector = 0;
    // The first one behind it: where the next track of its session or that session's lead-out begins.
    int endSector = 0;
    // As the table of contents has them: pre-emphasis 1, copying allowed 2, data 4.
    quint8 controlFlags = 0;

    int sectorCount() const { return endSector > startSector ? endSector - startSector : 0; }
    bool isAudio() const { return (controlFlags & 4) == 0; }

    bool operator==(const DiscTrack &) const = default;
};

// What the drive tells of a disc without playing it.
struct DiscTableOfContents
{
    int firstTrack = 0;
    int lastTrack = 0;
    // The last session's.
    int leadOutSector = 0;
    // By number, data tracks among them.
    std::vector<DiscTrack> tracks;

    bool operator==(const DiscTableOfContents &) const = default;
};

// Where a track's samples are when the drive itself is read.
struct SectorRange
{
    int first = 0;
    int count = 0;

    bool operator==(const SectorRange &) const = default;
};

// Sectors of the drive, or the path of an AIFF or AIFC file on a mounted volume.
using CDTrackSource = std::variant<SectorRange, QString>;

struct CDAudioTrack
{
    int number = 0;
    CDTrackSource source;
    QString title;
    QString artist;
    double durationSeconds = 0;
    // Samples of one channel.
    qint64 frameCount = 0;
    // "AIFF" or "AIFC" for a file; "CDDA" for sectors.
    QString sourceContainer;
    // "NONE" (big-endian) or "sowt" (little-endian).
    QString sourceCompression;

    bool operator==(const CDAudioTrack &) const = default;
};

inline double playingSeconds(const std::vector<CDAudioTrack> &tracks)
{
    return std::accumulate(tracks.begin(), tracks.end(), 0.0,
        [](double sum, const CDAudioTrack &track) { return sum + track.durationSeconds; });
}

struct AudioCDInfo
{
    // The drive's device file, or the folder where the disc is mounted.
    QString volumePath;
    QString driveName;
    // Absent for a mounted volume of files.
    std::optional<DiscTableOfContents> tableOfContents;
    QString albumTitle;
    QString albumArtist;
    // The audio tracks only.
    std::vector<CDAudioTrack> tracks;
    bool hasCDText = false;
    std::optional<int> year;
    bool isCompilation = false;

    bool operator==(const AudioCDInfo &) const = default;
};

// An inserted disc before its titles are read.
struct OpticalMediumInfo
{
    QString volumePath;
    QString driveName;
    std::optional<DiscTableOfContents> tableOfContents;

    bool operator==(const OpticalMediumInfo &) const = default;
};

// A drive's path is the same for every disc, so only the contents tell: unknown ones count as different.
inline bool isSameDisc(
    const std::optional<DiscTableOfContents> &one, const std::optional<DiscTableOfContents> &other)
{
    return one && other && *one == *other;
}

enum class AudioCDSystemEvent { Appeared, Disappeared, DescriptionChanged };

} // namespace Orvane
