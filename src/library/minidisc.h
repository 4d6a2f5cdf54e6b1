#pragma once

#include <QDateTime>
#include <QStringList>

#include <array>
#include <memory>
#include <optional>
#include <vector>

// The records of the MiniDisc collection.
namespace Orvane {

enum class RecordingMode { Sp, Lp2, Lp4, Unknown };
enum class DiscType { Recordable, Rewritable, Prerecorded, Unknown };
enum class DiscColor { Clear, Black, White, Blue, Green, Red, Orange, Yellow, Purple, Silver, Other };

// In the order in which pickers offer them: the place in the list is the value as a number.
inline constexpr std::array allRecordingModes { RecordingMode::Sp, RecordingMode::Lp2, RecordingMode::Lp4,
    RecordingMode::Unknown };
inline constexpr std::array allDiscTypes { DiscType::Recordable, DiscType::Rewritable, DiscType::Prerecorded,
    DiscType::Unknown };
inline constexpr std::array allDiscColors { DiscColor::Clear, DiscColor::Black, DiscColor::White,
    DiscColor::Blue, DiscColor::Green, DiscColor::Red, DiscColor::Orange, DiscColor::Yellow,
    DiscColor::Purple, DiscColor::Silver, DiscColor::Other };

// As stored: "SP", "Pre-recorded", "Weiß".
QString rawValue(RecordingMode mode);
QString rawValue(DiscType type);
QString rawValue(DiscColor color);

// Absent for any other text.
std::optional<RecordingMode> recordingMode(const QString &rawValue);
std::optional<DiscType> discType(const QString &rawValue);
std::optional<DiscColor> discColor(const QString &rawValue);

// As shown, in the interface's language.
QString displayName(RecordingMode mode);
QString displayName(DiscType type);
QString displayName(DiscColor color);

struct MDTrack
{
    QString id;
    // From 1.
    qint64 trackNumber = 0;
    QString title;
    QString artist;
    QString album;
    double durationSeconds = 0;
    RecordingMode recordingMode = RecordingMode::Sp;
    // Empty when the track is in no group.
    QString groupName;
    std::optional<QString> sourcePath;

    bool operator==(const MDTrack &) const = default;
};

// What the user enters of a disc.
struct MiniDiscEntry
{
    QString mdNumber;
    QString discTitle;
    QString artist;
    QString album;
    std::optional<qint64> year;
    QString genre;
    DiscColor discColor = DiscColor::Clear;
    QString manufacturer;
    DiscType discType = DiscType::Recordable;
    RecordingMode recordingMode = RecordingMode::Sp;
    QString notes;

    bool operator==(const MiniDiscEntry &) const = default;
};

// A catalogued disc. Its tracks and its cover are read apart, for the one disc that is shown.
struct MiniDisc : MiniDiscEntry
{
    QString id;
    QStringList groups;
    QDateTime createdAt;
    QDateTime updatedAt;
    qint64 trackCount = 0;
    double totalDurationSeconds = 0;
    // Another cover has another version; 0 means that there is none.
    qint64 artworkVersion = 0;

    bool operator==(const MiniDisc &) const = default;
};

// Thousands of records, shared so that a list of them is made anew for each letter of a search at no cost.
using MiniDiscList = std::vector<std::shared_ptr<const MiniDisc>>;

} // namespace Orvane
