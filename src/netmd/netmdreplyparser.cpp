/*
 * Decodes the recorder's binary replies into counts, times, flags, titles and groups. A reply
 * first goes through readerAfterQuery, which checks and skips the echoed command; the fixed heads
 * are passed over and the rest is read through a Reader, which only moves forward and throws
 * malformedReply when the bytes run out. Inner results are views into the reply, and titles are
 * copied before they leave the class. parseGroups works on text instead and reverses what
 * NetMDGroupHeader::rawTitle writes.
 */
#include "netmdreplyparser.h"

#include "netmderror.h"
#include "netmdgroupheader.h"
#include "shiftjis.h"

#include "base/formats.h"
#include "base/strictvalues.h"

#include <QtEndian>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Takes a reply apart from its front.
class Reader
{
    Q_DECLARE_TR_FUNCTIONS(NetMDReplyParser)

public:
    // Holds only a view, so the bytes must outlive the Reader and all it hands out.
    explicit Reader(QByteArrayView bytes)
        : m_rest(bytes)
    {
    }

    QByteArrayView take(qsizetype count)
    {
        // byte(), word() and block() all go through this check, so a count inside the reply can't
        // lead beyond its end.
        if (count > m_rest.size())
            throw NetMDError::malformedReply(tr("Antwort endet unerwartet"));
        const QByteArrayView taken = m_rest.first(count);
        m_rest = m_rest.sliced(count);
        return taken;
    }

    quint8 byte() { return quint8(take(1).front()); }
    quint16 word() { return qFromBigEndian<quint16>(take(2).data()); }
    // Bytes with their count in front.
    QByteArrayView block() { return take(word()); }

    // Two decimal digits.
    int decimal()
    {
        const quint8 value = byte();
        // Each half of the byte is one digit: 0x59 gives 59, while 0x5A is refused.
        if (value >> 4 > 9 || (value & 0xF) > 9)
            throw NetMDError::malformedReply(tr("Ungültiger BCD-Wert"));
        return (value >> 4) * 10 + (value & 0xF);
    }

private:
    QByteArrayView m_rest;
};

// A reply repeats its command up to the "ff", which becomes "10". The recorder may fill in some of the bytes
// between; those that say what was asked for come first.
struct Query
{
    const char *beginning;
    // Up to the "10".
    qsizetype length;
};

constexpr Query discStatusQuery { "18 09 80 01 02 30 88", 13 };
constexpr Query trackCountQuery { "18 06 02 10 10 01", 10 };
constexpr Query discFlagsQuery { "18 06 01 10 10 00", 6 };
constexpr Query discCapacityQuery { "18 06 02 10 10 00", 10 };
constexpr Query discTitleQuery { "18 06 02 20 18 01", 12 };
constexpr Query trackTitleQuery { "18 06 02 20 18", 12 };
// trackDuration and trackEncoding share this query, so the check can't tell their replies apart;
// the caller must hand each one the reply to its own request.
constexpr Query trackQuery { "18 06 02 20 10 01", 12 };

// "10 00", the number of the bytes that follow, and the offset at which they begin.
constexpr qsizetype resultHeadLength = 6;
// The size of all that follows, and what it is.
constexpr qsizetype valueHeadLength = 4;

Reader readerAfterQuery(const QByteArray &reply, const Query &query, const QString &complaint)
{
    Reader reader(reply);
    const QByteArray expected = QByteArray::fromHex(query.beginning);
    // Only the first bytes are compared, but all of length is skipped, which leaves the reader at
    // the result head. The beginning must not be longer than length.
    if (reader.take(query.length).first(expected.size()) != expected)
        throw NetMDError::malformedReply(complaint);
    return reader;
}

QByteArrayView value(const QByteArray &reply, const Query &query, const QString &complaint)
{
    Reader reader = readerAfterQuery(reply, query, complaint);
    // For trackCount that is 10 bytes of query, 6 and 4 of heads and 2 of count, so the value
    // begins at offset 22. The returned view points into reply, not into the local reader.
    reader.take(resultHeadLength + valueHeadLength);
    return reader.block();
}

double secondsFrom(int hours, Reader &reader)
{
    constexpr double framesPerSecond = 512;
    // Read in separate statements because each call moves the reader and C++ leaves the order
    // within one sum open. The bytes 03 25 64 after 0 hours give 180 + 25 + 64 / 512 = 205.125 s.
    const int minutes = reader.decimal();
    const int seconds = reader.decimal();
    const int frames = reader.decimal();
    return hours * 3600 + minutes * 60 + seconds + frames / framesPerSecond;
}

} // namespace

QString NetMDReplyParser::unknownFormat() { return tr("Antwort hat ein unbekanntes Format"); }

bool NetMDReplyParser::discPresent(const QByteArray &reply)
{
    constexpr qsizetype stateIndex = 4;
    constexpr char discIsThere = 0x40;
    const auto fail = [&](const QString &reason) {
        return NetMDError::malformedReply(tr("Disc-Status: %1; Rohdaten: %2").arg(reason, hexText(reply)));
    };
    QByteArrayView status;
    try {
        Reader reader = readerAfterQuery(reply, discStatusQuery, unknownFormat());
        reader.take(resultHeadLength);
        status = reader.block();
    } catch (const NetMDError &error) {
        throw fail(error.description());
    }
    if (status.size() <= stateIndex)
        throw fail(tr("Disc-Status ist zu kurz"));
    // Compared as a whole, not as a bit: any other value counts as no disc.
    return status[stateIndex] == discIsThere;
}

int NetMDReplyParser::trackCount(const QByteArray &reply)
{
    const QString complaint = tr("Track-Anzahl hat ein unbekanntes Format");
    const QByteArrayView count = value(reply, trackCountQuery, complaint);
    if (count.size() != 2 || count.front() != 0)
        throw NetMDError::malformedReply(complaint);
    // The cast keeps counts above 127 positive where char is signed: 0xC8 is 200.
    return quint8(count.back());
}

NetMDReplyParser::TitleChunk NetMDReplyParser::discTitleChunk(const QByteArray &reply, bool isFirst)
{
    Reader reader = readerAfterQuery(reply, discTitleQuery, unknownFormat());
    reader.take(2);
    const quint16 length = reader.word();
    reader.take(2);
    Reader chunk(reader.take(length));
    if (!isFirst)
        return { chunk.take(length).toByteArray(), {} };
    // Only the first chunk has a value head and the total length in front of its text, 6 bytes
    // together: a length of 20 leaves 14. A length below 6 already throws in these two reads, so
    // the count below can't turn negative.
    chunk.take(valueHeadLength);
    const int totalLength = chunk.word();
    return { chunk.take(length - valueHeadLength - 2).toByteArray(), totalLength };
}

NetMDReplyParser::DiscFlags NetMDReplyParser::discFlags(const QByteArray &reply)
{
    Reader reader = readerAfterQuery(reply, discFlagsQuery, unknownFormat());
    reader.take(resultHeadLength);
    const quint8 flags = reader.byte();
    return { (flags & 0x10) != 0, (flags & 0x40) != 0 };
}

NetMDDiscCapacity NetMDReplyParser::discCapacity(const QByteArray &reply)
{
    Reader reader(value(reply, discCapacityQuery, unknownFormat()));
    reader.take(2);
    const auto seconds = [&] {
        Reader time(reader.block());
        // Hours take two bytes here, unlike a track's: 01 23 means 123 hours.
        const int hundreds = time.decimal();
        const int hours = hundreds * 100 + time.decimal();
        return secondsFrom(hours, time);
    };
    // Each call consumes the next block, so the order of the three calls decides which time is
    // which.
    const double recorded = seconds();
    const double total = seconds();
    return { recorded, total, seconds() };
}

QByteArray NetMDReplyParser::trackTitle(const QByteArray &reply)
{
    return value(reply, trackTitleQuery, unknownFormat()).toByteArray();
}

double NetMDReplyParser::trackDuration(const QByteArray &reply)
{
    Reader reader(value(reply, trackQuery, unknownFormat()));
    reader.take(2);
    const int hours = reader.decimal();
    return secondsFrom(hours, reader);
}

NetMDTrackEncoding NetMDReplyParser::trackEncoding(const QByteArray &reply)
{
    Reader reader(value(reply, trackQuery, unknownFormat()));
    reader.take(2);
    const quint8 codec = reader.byte();
    const quint8 channel = reader.byte();
    switch (codec) {
    case 0x90:
        return channel == 0x01 ? NetMDTrackEncoding::SpMono : NetMDTrackEncoding::SpStereo;
    case 0x92:
        return NetMDTrackEncoding::Lp2;
    case 0x93:
        return NetMDTrackEncoding::Lp4;
    default:
        return { NetMDTrackEncoding::Unknown, codec, channel };
    }
}

QString NetMDReplyParser::decodeTitle(const QByteArray &bytes)
{
    qsizetype length = bytes.size();
    while (length > 0 && bytes[length - 1] == '\0')
        --length;
    const QByteArray text = bytes.first(length);
    // Bytes that aren't Shift-JIS are read as UTF-8, which replaces what it can't decode instead
    // of failing.
    return fromShiftJIS(text).value_or(QString::fromUtf8(text));
}

NetMDReplyParser::Groups NetMDReplyParser::parseGroups(const QString &rawTitle, int trackCount)
{
    if (!NetMDGroupHeader::hasGroups(rawTitle))
        return { rawTitle, {}, {} };

    Groups result;
    for (const QString &entry : rawTitle.split(u"//"_s, Qt::SkipEmptyParts)) {
        // The first semicolon parts key and name, so a name may contain more of them.
        const qsizetype semicolon = entry.indexOf(u';');
        if (semicolon < 0)
            continue;
        const QString key = entry.first(semicolon);
        const QString name = entry.sliced(semicolon + 1);
        if (key == u'0') {
            result.title = name;
            continue;
        }
        if (name.isEmpty())
            throw NetMDError::malformedReply(tr("Gruppe ohne Namen"));

        const qsizetype dash = key.indexOf(u'-');
        const auto first = parseInteger(dash < 0 ? key : key.first(dash));
        const auto last = dash < 0 ? first : parseInteger(key.sliced(dash + 1));
        if (!first || !last || *first < 1 || *last < *first)
            throw NetMDError::malformedReply(tr("Ungültiger Gruppenbereich „%1“").arg(key));
        // Ranges beyond the last track are tolerated: with 5 tracks, "7-9" is skipped and "4-9"
        // covers 4 and 5.
        if (*first > trackCount)
            continue;

        // Entries with the same name merge, as "1-3;A//5;A//" stands for one group of 1, 2, 3 and
        // 5.
        auto group = std::ranges::find(result.groups, name, &NetMDGroupInfo::name);
        if (group == result.groups.end())
            group = result.groups.insert(group, { name, {} });
        for (int number = int(*first); number <= std::min<qint64>(*last, trackCount); ++number) {
            // A track can be listed once only; a second entry for it throws even under the same
            // name.
            if (!result.names.emplace(number, name).second)
                throw NetMDError::malformedReply(tr("Titel %1 ist mehreren Gruppen zugeordnet").arg(number));
            group->trackNumbers.push_back(number);
        }
        // Entries can come in any order, but rawTitle finds runs only in ascending numbers.
        std::ranges::sort(group->trackNumbers);
    }
    return result;
}

} // namespace Orvane
