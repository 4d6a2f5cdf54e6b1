/*
 * Edits a disc's titles, groups and tracks by nesting pairs of opening and closing commands. An
 * edit passes through withDisc, which holds the recorder and checks the disc, and writing, which
 * keeps a descriptor open around the change; the pairs are closed in reverse order even when a
 * step throws. New titles are encoded before the first command, so a title that can't be encoded
 * leaves the recorder untouched. setFirstTitle alone doesn't acquire the recorder and relies on
 * the caller's session.
 */
#include "netmdwriteservice.h"

#include "netmddiscreader.h"
#include "netmdgroupheader.h"
#include "netmdgrouping.h"

namespace Orvane {

using enum NetMDDescriptor;

template <class Body>
void NetMDWriteService::acquired(const Body &body)
{
    // The empty token never asks to stop, so an edit that has begun can't be cancelled halfway.
    m_transport.bracketed(
        NetMDReadCommand::acquire(), NetMDReadCommand::release(), {}, body, NetMDTransport::Patience::Long);
}

template <class Body>
void NetMDWriteService::withDisc(const NetMDDiscInfo &disc, const Body &body)
{
    // The check runs after the recorder is acquired and before anything is opened for writing. If
    // it throws, only the release is sent.
    acquired([&] { body(NetMDDiscReader(m_transport).requireUnchanged(disc)); });
}

template <class Body>
void NetMDWriteService::writing(NetMDDescriptor descriptor, const Body &body)
{
    m_transport.bracketed(NetMDWriteCommand::openWrite(descriptor), NetMDReadCommand::close(descriptor), {},
        body, NetMDTransport::Patience::Long);
}

void NetMDWriteService::renameDisc(const NetMDDiscInfo &disc, const QString &title)
{
    // Starts from the raw title, because that text also holds the groups, which a new name must
    // not lose.
    const QByteArray encoded
        = NetMDGroupHeader::encodeTitle(NetMDGroupHeader::withTitle(disc.rawTitle, title));
    withDisc(
        disc, [&](quint16 oldLength) { writing(AudioUTOC1, [&] { writeDiscTitle(encoded, oldLength); }); });
}

void NetMDWriteService::setGroups(const NetMDDiscInfo &disc, const std::vector<NetMDGroupInfo> &groups)
{
    // The mirror image of renameDisc: the title stays and the whole list of groups is replaced, so
    // a group that isn't passed in is gone.
    const QByteArray encoded = NetMDGroupHeader::encodeTitle(NetMDGroupHeader::rawTitle(disc.title, groups));
    withDisc(
        disc, [&](quint16 oldLength) { writing(AudioUTOC1, [&] { writeDiscTitle(encoded, oldLength); }); });
}

void NetMDWriteService::renameTrack(const NetMDDiscInfo &disc, int track, const QString &title)
{
    const QByteArray encoded = NetMDGroupHeader::encodeTitle(title);
    // Callers count from 1, the command from 0. The track must be at least 1, as 0 would wrap to
    // 65535.
    const quint16 index = quint16(track - 1);
    withDisc(disc, [&](quint16) {
        // The length from withDisc is that of the disc's title and is ignored; the track's own is
        // asked for before the table of contents is opened for writing.
        const quint16 oldLength = NetMDDiscReader(m_transport).trackTitleLength(index);
        writing(AudioUTOC1, [&] {
            m_transport.executeLongRunning(NetMDWriteCommand::setTrackTitle(index, encoded, oldLength));
        });
    });
}

void NetMDWriteService::moveTrack(const NetMDDiscInfo &disc, int from, int to)
{
    // Only the command counts from 0: moving track 3 to 1 sends 2 and 0, while the grouping gets 3
    // and 1.
    changeTracks(disc, NetMDWriteCommand::moveTrack(quint16(from - 1), quint16(to - 1)),
        NetMDGrouping::afterMoving(disc, from, to));
}

void NetMDWriteService::eraseTrack(const NetMDDiscInfo &disc, int track)
{
    changeTracks(
        disc, NetMDWriteCommand::eraseTrack(quint16(track - 1)), NetMDGrouping::afterErasing(disc, track));
}

// The recorder keeps changes in its memory while the table of contents is open for writing, and puts them on
// the disc when that is closed: so the tracks and the groups that refer to them change together.
void NetMDWriteService::changeTracks(
    const NetMDDiscInfo &disc, const NetMDCommand &change, const std::vector<NetMDGroupInfo> &groups)
{
    // Without groups nothing in the disc's title refers to track numbers, so it needn't be
    // rewritten.
    if (disc.groups.empty()) {
        withDisc(
            disc, [&](quint16) { writing(AudioUTOC1, [&] { m_transport.executeLongRunning(change); }); });
        return;
    }
    const QByteArray encoded = NetMDGroupHeader::encodeTitle(NetMDGroupHeader::rawTitle(disc.title, groups));
    withDisc(disc, [&](quint16 oldLength) {
        writing(AudioUTOC1, [&] {
            // When this throws, the title isn't sent, and the old groups stay with it.
            m_transport.executeLongRunning(change);
            writeDiscTitle(encoded, oldLength);
        });
    });
}

void NetMDWriteService::eraseDisc(const NetMDDiscInfo &disc)
{
    withDisc(disc, [&](quint16) {
        writing(AudioUTOC1, [&] { m_transport.executeLongRunning(NetMDWriteCommand::eraseDisc()); });
    });
}

void NetMDWriteService::setFirstTitle(int track, const QByteArray &title)
{
    writing(AudioUTOC1, [&] {
        // The old length is 0 because a track that was just recorded has no title yet.
        m_transport.executeLongRunning(NetMDWriteCommand::setTrackTitle(quint16(track - 1), title, 0));
    });
}

void NetMDWriteService::replaceDiscTitle(const QString &oldRawTitle, int trackCount, const QByteArray &title)
{
    acquired([&] {
        const quint16 oldLength = NetMDDiscReader(m_transport).requireTitle(oldRawTitle, trackCount);
        writing(AudioUTOC1, [&] { writeDiscTitle(title, oldLength); });
    });
}

void NetMDWriteService::writeDiscTitle(const QByteArray &title, quint16 oldLength)
{
    // The callers have AudioUTOC1 open already; this inner pair closes the title before they close
    // that.
    writing(DiscTitle,
        [&] { m_transport.executeLongRunning(NetMDWriteCommand::setDiscTitle(title, oldLength)); });
}

} // namespace Orvane
