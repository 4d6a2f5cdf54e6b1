#pragma once

#include "library/netmddiscinfo.h"
#include "netmdtransport.h"

namespace Orvane {

// Changes what a disc says about its tracks. Each edit takes the disc as it was last read and first makes
// sure that it is still the one in the recorder; what the disc can't hold is refused before anything is
// written. Tracks are counted from 1. Blocks, and throws NetMDError.
class NetMDWriteService
{
public:
    explicit NetMDWriteService(NetMDTransport &transport)
        : m_transport(transport)
    {
    }

    void renameDisc(const NetMDDiscInfo &disc, const QString &title);
    void renameTrack(const NetMDDiscInfo &disc, int track, const QString &title);
    void moveTrack(const NetMDDiscInfo &disc, int from, int to);
    void eraseTrack(const NetMDDiscInfo &disc, int track);
    void eraseDisc(const NetMDDiscInfo &disc);
    void setGroups(const NetMDDiscInfo &disc, const std::vector<NetMDGroupInfo> &groups);

    // For a track that was just recorded, within the session that recorded it.
    void setFirstTitle(int track, const QByteArray &title);
    // For a disc that was just recorded and has so many tracks now. The old title is as read, the new one
    // comes from NetMDGroupHeader::replacement.
    void replaceDiscTitle(const QString &oldRawTitle, int trackCount, const QByteArray &title);

private:
    // Runs the body with the recorder to itself.
    template <class Body>
    void acquired(const Body &body);
    // The same with the right disc in it. The body gets its title's length in bytes.
    template <class Body>
    void withDisc(const NetMDDiscInfo &disc, const Body &body);
    template <class Body>
    void writing(NetMDDescriptor descriptor, const Body &body);
    // Changes the tracks, and the groups with them.
    void changeTracks(
        const NetMDDiscInfo &disc, const NetMDCommand &change, const std::vector<NetMDGroupInfo> &groups);
    void writeDiscTitle(const QByteArray &title, quint16 oldLength);

    NetMDTransport &m_transport;
};

} // namespace Orvane
