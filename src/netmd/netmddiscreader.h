#pragma once

#include "library/netmddiscinfo.h"
#include "netmdtransport.h"

namespace Orvane {

struct NetMDReadProgress
{
    int completed = 0;
    int total = 1;
    // What is being read now.
    QString detail;

    bool operator==(const NetMDReadProgress &) const = default;
};

// Reads the disc in the connected recorder, all of it or nothing:
//   const NetMDDiscInfo disc = NetMDDiscReader(transport).read({}, stop);
class NetMDDiscReader
{
    Q_DECLARE_TR_FUNCTIONS(NetMDDiscReader)

public:
    using Progress = std::function<void(const NetMDReadProgress &)>;

    explicit NetMDDiscReader(NetMDTransport &transport)
        : m_transport(transport)
    {
    }

    // The progress function may be empty; it is called on the calling thread.
    NetMDDiscInfo read(const Progress &progress = {}, const std::stop_token &stop = {});

    // For edits, while the recorder is acquired. The first two throw when another disc is in it, or this one
    // was changed since. All return how long the title is that a new one replaces, in bytes: the disc's, or
    // the track's.
    quint16 requireUnchanged(const NetMDDiscInfo &disc);
    quint16 requireTitle(const QString &rawTitle, int trackCount);
    quint16 trackTitleLength(quint16 track);

    bool isDiscPresent(const std::stop_token &stop = {});
    int readTrackCount(const std::stop_token &stop = {});

private:
    NetMDDiscInfo readAcquired(const Progress &progress, const std::stop_token &stop);
    QByteArray readRawDiscTitle(const std::stop_token &stop);
    QByteArray readTrackTitle(quint16 track, const std::stop_token &stop);
    NetMDDiscCapacity readCapacity(const std::stop_token &stop);
    // Sends one query while the descriptor is open and returns what `parse` makes of the reply.
    template <class Parse>
    auto query(NetMDDescriptor descriptor, const NetMDCommand &command, const std::stop_token &stop,
        const Parse &parse);

    NetMDTransport &m_transport;
};

} // namespace Orvane
