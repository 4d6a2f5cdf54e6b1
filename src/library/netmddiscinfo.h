#pragma once

#include <QCoreApplication>
#include <QString>

#include <optional>
#include <vector>

// A MiniDisc as a recorder reads it. It stands here because the collection takes such discs in.
namespace Orvane {

// A track's recording format.
class NetMDTrackEncoding
{
    Q_DECLARE_TR_FUNCTIONS(NetMDTrackEncoding)

public:
    enum Kind { Unknown, SpStereo, SpMono, Lp2, Lp4 };

    NetMDTrackEncoding(Kind kind = Unknown, quint8 codec = 0, quint8 channel = 0)
        : kind(kind)
        , codec(codec)
        , channel(channel)
    {
    }

    QString displayName() const;
    bool operator==(const NetMDTrackEncoding &) const = default;

    Kind kind;
    // The recorder's own bytes, kept for a format that has no name.
    quint8 codec;
    quint8 channel;
};

struct NetMDTrackInfo
{
    // Its place on the disc, from 1.
    int number = 0;
    QString title;
    double durationSeconds = 0;
    NetMDTrackEncoding encoding;
    std::optional<QString> groupName;

    // "Titel 7" for a track without a title.
    QString displayTitle() const;
    bool operator==(const NetMDTrackInfo &) const = default;
};

struct NetMDGroupInfo
{
    QString name;
    // Places on the disc, ascending.
    std::vector<int> trackNumbers;

    QString id() const;
    bool operator==(const NetMDGroupInfo &) const = default;
};

// Recording time in seconds, as the recorder reports it.
struct NetMDDiscCapacity
{
    double recordedSeconds = 0;
    double totalSeconds = 0;
    double availableSeconds = 0;

    bool operator==(const NetMDDiscCapacity &) const = default;
};

struct NetMDDiscInfo
{
    QString title;
    // As stored on the disc, where the groups are part of it.
    QString rawTitle;
    std::vector<NetMDTrackInfo> tracks;
    std::vector<NetMDGroupInfo> groups;
    // Both absent when the recorder didn't say.
    std::optional<bool> isWritable;
    std::optional<bool> isWriteProtected;
    std::optional<NetMDDiscCapacity> capacity;

    // True as long as the recorder doesn't say otherwise.
    bool canBeWritten() const { return isWritable.value_or(true) && !isWriteProtected.value_or(false); }
    bool operator==(const NetMDDiscInfo &) const = default;
};

} // namespace Orvane
