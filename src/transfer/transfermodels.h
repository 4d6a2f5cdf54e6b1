#pragma once

#include "library/transferlabelcontext.h"
#include "netmd/netmddevice.h"
#include "netmd/netmdencodedtrack.h"

#include <QByteArray>
#include <QString>

#include <array>
#include <optional>

// What the transfer's analysis, conversion, store and screen pass between them.
namespace Orvane {

enum class TransferTargetMode { SpStereo, Lp2, Lp4 };

inline constexpr std::array allTransferTargetModes { TransferTargetMode::SpStereo, TransferTargetMode::Lp2,
    TransferTargetMode::Lp4 };

enum class TransferQuality { Good, Warning };

enum class TransferTitleSource { AppMetadata, AudioTag, FilenameFallback };

// The stages from StartingTransfer on follow the phases of NetMDTransferProgress.
enum class TransferWorkflowStage {
    Idle,
    Analyzing,
    ValidatingTitles,
    ValidatingSources,
    Converting,
    PreparingDisc,
    StartingTransfer,
    Transferring,
    Titling,
    Finishing,
    Finished,
    Failed
};

// The texts by which the values are known outside the program; the same in every language.
QString rawValue(TransferTargetMode mode);
QString rawValue(TransferQuality quality);
QString rawValue(TransferTitleSource source);
QString rawValue(TransferWorkflowStage stage);

// The value of exactly this text; for the four types above.
template <class Value>
std::optional<Value> fromRawValue(const QString &text);

QString displayName(TransferTargetMode mode);
QString displayName(TransferQuality quality);
// What to know before choosing the mode.
QString information(TransferTargetMode mode);
// "SP", "LP2" or "LP4"
QString shortName(TransferTargetMode mode);
// How many seconds of music fit into one second of the disc.
int capacityFactor(TransferTargetMode mode);
NetMDTransferFormat transferFormat(TransferTargetMode mode);
// What a recorder must be able to do.
NetMDDeviceFeature deviceFeature(TransferTargetMode mode);

// A track as it stands on the disc that it was recorded on.
struct RecordedTrack
{
    QString title;
    int number = 0;
    // As the recorder measures it; absent until it was asked.
    std::optional<double> durationSeconds;

    bool operator==(const RecordedTrack &) const = default;
};

// One analysed file of the transfer list.
struct TransferTrack
{
    // Given when the file enters the list.
    QString id;
    QString sourcePath;
    QString fileName;
    // As it is to stand on the disc.
    QString title;
    TransferTitleSource titleSource = TransferTitleSource::AudioTag;
    QString artist;
    QString album;
    std::optional<int> taggedDiscNumber;
    std::optional<int> taggedTrackNumber;
    // As the file says, until it was decoded.
    double durationSeconds = 0;
    // For display: "MP3", "FLAC" …
    QString codec;
    // Bits per second.
    std::optional<qint64> bitrate;
    std::optional<double> sampleRate;
    std::optional<int> channelCount;
    // 0 when unknown.
    qint64 fileSize = 0;
    TransferQuality quality = TransferQuality::Good;
    // The warnings, joined; absent for a good track.
    std::optional<QString> qualityDetail;
    // Absent while it is still to be recorded.
    std::optional<RecordedTrack> recorded;

    bool operator==(const TransferTrack &) const = default;
};

// A folder that looks like a whole collection rather than one album.
struct TransferFolderScanWarning
{
    QString folderName;
    int directSubfolderCount = 0;

    bool operator==(const TransferFolderScanWarning &) const = default;
};

// Where the scan of a folder gives up, because no disc could hold more.
struct TransferFolderCapacityLimit
{
    double sourceDurationSeconds = 0;
    TransferTargetMode mode = TransferTargetMode::SpStereo;
};

} // namespace Orvane
