/*
 * Turns the raw reply into a sorted list of tracks with start and end sectors. One pass over the
 * descriptors gathers the tracks, the first and last numbers and the sessions' lead-outs. The ends
 * are worked out only afterwards, as they depend on the next track and on the lead-outs.
 */
#include "tableofcontents.h"

#include "nativecdsectorreadererror.h"

#include <QtEndian>

#include <algorithm>
#include <map>
#include <optional>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr qsizetype headerSize = 4;
constexpr qsizetype descriptorSize = 11;

std::optional<int> sector(int minute, int second, int frame)
{
    if (second > 59 || frame > 74)
        return std::nullopt;
    // There are 75 frames in a second, and sector 0 lies at 00:02:00: (0 * 60 + 2) * 75 + 0 - 150
    // = 0.
    return (minute * 60 + second) * 75 + frame - 150;
}

int require(std::optional<int> sector, const QString &what)
{
    if (!sector)
        throw NativeCDSectorReaderError::commandFailed(what + u" contains an invalid MSF address"_s);
    return *sector;
}

} // namespace

DiscTableOfContents parseTableOfContents(QByteArrayView reply)
{
    if (reply.size() < headerSize)
        throw NativeCDSectorReaderError::commandFailed(u"READ TOC returned an incomplete header"_s);
    // The length doesn't count itself.
    const qsizetype told = qFromBigEndian<quint16>(reply.data()) + 2;
    DiscTableOfContents toc;
    std::map<int, int> leadOuts;
    // Cutting one descriptor off the front leaves the next one at the same offset, so byte() can
    // go on adding headerSize. Bytes past the told length and a cut-off last descriptor are
    // ignored.
    for (reply = reply.first(std::min(told, reply.size())); reply.size() >= headerSize + descriptorSize;
         reply = reply.sliced(descriptorSize)) {
        const auto byte = [&reply](qsizetype place) { return int(quint8(reply[headerSize + place])); };
        // Everything else is no position but a catalogue number, for example.
        if (byte(1) >> 4 != 1)
            continue;
        const int session = byte(0);
        const int point = byte(3);
        // Not demanded yet: for 0xA0 and 0xA1 the minute's byte holds a track number, so there
        // need be no valid address.
        const std::optional<int> position = sector(byte(8), byte(9), byte(10));
        if (point == 0xA0) {
            // Each session has one of its own.
            toc.firstTrack = toc.firstTrack == 0 ? byte(8) : std::min(toc.firstTrack, byte(8));
        } else if (point == 0xA1) {
            toc.lastTrack = byte(8);
        } else if (point == 0xA2) {
            toc.leadOutSector = require(position, u"Lead-out"_s);
            leadOuts[session] = toc.leadOutSector;
        } else if (point >= 1 && point <= 99) {
            toc.tracks.push_back({ .number = point,
                .session = session,
                .startSector = require(position, u"Track"_s),
                .controlFlags = quint8(byte(1) & 0x0F) });
        }
    }
    if (toc.tracks.empty() || toc.leadOutSector <= 0)
        throw NativeCDSectorReaderError::commandFailed(u"READ TOC contained no usable tracks or lead-out"_s);

    std::ranges::stable_sort(toc.tracks, {}, &DiscTrack::number);
    if (toc.firstTrack == 0)
        toc.firstTrack = toc.tracks.front().number;
    if (toc.lastTrack == 0)
        toc.lastTrack = toc.tracks.back().number;
    for (size_t index = 0; index < toc.tracks.size(); ++index) {
        DiscTrack &track = toc.tracks[index];
        const DiscTrack *next = index + 1 < toc.tracks.size() ? &toc.tracks[index + 1] : nullptr;
        // Between two sessions lie two and a half minutes that can't be read.
        const auto leadOut = leadOuts.find(track.session);
        // The last track of a session stops at that session's lead-out. If that is 200000 and the
        // next session's track starts at 211400, the end is 200000. Without a lead-out of its own
        // session, a track ends at the next one's start, or at the disc's lead-out if none
        // follows.
        if (next && (next->session == track.session || leadOut == leadOuts.end()))
            track.endSector = next->startSector;
        else
            track.endSector = leadOut == leadOuts.end() ? toc.leadOutSector : leadOut->second;
    }
    return toc;
}

} // namespace Orvane
