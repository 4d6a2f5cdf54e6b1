#pragma once

#include "library/netmddiscinfo.h"

#include <QByteArray>
#include <QCoreApplication>

#include <map>

namespace Orvane {

// Finds the value in a reply, as NetMDTransport::execute returns it. Throws NetMDError::malformedReply.
class NetMDReplyParser
{
    Q_DECLARE_TR_FUNCTIONS(NetMDReplyParser)

public:
    struct TitleChunk
    {
        QByteArray bytes;
        // Of the whole title, in bytes; only in the first chunk.
        std::optional<int> totalLength;
    };

    struct DiscFlags
    {
        bool isWritable;
        bool isWriteProtected;
    };

    struct Groups
    {
        // Of the disc, to show.
        QString title;
        std::vector<NetMDGroupInfo> groups;
        // The group's name by track number, from 1.
        std::map<int, QString> names;
    };

    static bool discPresent(const QByteArray &reply);
    static int trackCount(const QByteArray &reply);
    static TitleChunk discTitleChunk(const QByteArray &reply, bool isFirst);
    static DiscFlags discFlags(const QByteArray &reply);
    static NetMDDiscCapacity discCapacity(const QByteArray &reply);
    // As it stands on the disc; decodeTitle reads it.
    static QByteArray trackTitle(const QByteArray &reply);
    static double trackDuration(const QByteArray &reply);
    static NetMDTrackEncoding trackEncoding(const QByteArray &reply);

    static QString decodeTitle(const QByteArray &bytes);
    static Groups parseGroups(const QString &rawTitle, int trackCount);

private:
    static QString unknownFormat();
};

} // namespace Orvane
