/*
 * Each command is matched by its first bytes to a member function, which checks the recorder's
 * state, changes the disc or the session and returns the reply without its status; answer() puts
 * that in front. Functions refuse by throwing Refused from one of the require helpers, so checks
 * have to come before changes. What may be read or written depends on the descriptors that
 * changeAccess() has opened, and recording on the session that secure() keeps. Nothing here locks:
 * receive() holds the lock when it calls answer().
 */
#include "simulatedrecorder.h"

#include <QtEndian>

#include <algorithm>

// What the recorder answers, command by command.
namespace Orvane {

namespace {

// A reply's length is one byte, and a title shares it with what tells where it belongs.
constexpr qsizetype largestTitleChunk = 200;

// Descriptors that more than one function needs. They are keys of m_open, so the bytes have to be
// those that changeAccess() gets.
const char *const audioContents = "10 10 01";
const char *const titles = "10 18 02";

// fromHex() skips the spaces.
QByteArray hex(const char *text) { return QByteArray::fromHex(text); }

// Big-endian, as all numbers in the commands are. Above 65535 the upper bits are lost.
QByteArray word(qsizetype value)
{
    const quint16 bytes = qToBigEndian(quint16(value));
    return QByteArray(reinterpret_cast<const char *>(&bytes), sizeof bytes);
}

template <class Number>
Number numberAt(const QByteArray &bytes, qsizetype place)
{
    // A command that ends too early yields the largest number instead of a read past its end. As a
    // track's index, 65535 is then refused by track().
    return place + qsizetype(sizeof(Number)) <= bytes.size()
        ? qFromBigEndian<Number>(bytes.constData() + place)
        : Number(-1);
}

// Two decimal digits in one byte: 47 becomes 0x47. It holds 0 to 99.
char decimal(int number) { return char(number / 10 << 4 | number % 10); }

// Minutes, seconds and 512ths, after the hours. Two digits hold less than a fifth of a second.
QByteArray timeWithin(double seconds)
{
    // 3725.1 seconds give 02 05 51, with the hour left to the caller. From .5 on the fraction
    // would be 256 or more, and stays at 99.
    const int whole = int(seconds);
    const int fraction = std::min(99, int((seconds - whole) * 512));
    return { QByteArray(1, decimal(whole / 60 % 60)) + decimal(whole % 60) + decimal(fraction) };
}

// The reply to a query repeats it up to the "ff", which becomes "10".
QByteArray result(const QByteArray &command, qsizetype queryLength, const QByteArray &data)
{
    // queryLength is the place of the "ff", which is thereby left out. The size counts the data
    // alone, not the two zeros before it.
    return command.first(queryLength) + hex("10 00") + word(data.size()) + hex("00 00") + data;
}

QByteArray value(const char *kind, const QByteArray &bytes)
{
    // The outer length covers the kind and the inner length, two bytes each. Twelve tracks as "00
    // 10" are 00 06 00 10 00 02 00 0c.
    return word(bytes.size() + 4) + hex(kind) + word(bytes.size()) + bytes;
}

} // namespace

void SimulatedRecorder::require(bool condition) const
{
    // Ends up in answer(), which sends the command back as rejected.
    if (!condition)
        throw Refused();
}

void SimulatedRecorder::requireOpen(const char *descriptor, bool forWriting) const
{
    const auto open = m_open.find(hex(descriptor));
    // What is open for writing may be read as well, but not the other way round.
    require(open != m_open.end() && (open->second || !forWriting));
}

SimulatedDisc &SimulatedRecorder::insertedDisc()
{
    require(m_disc.has_value());
    return *m_disc;
}

SimulatedDisc &SimulatedRecorder::writableDisc()
{
    // Marked before the checks, so wasWrittenTo() also tells of attempts that a protected or
    // missing disc refuses.
    m_wasWrittenTo = true;
    require(insertedDisc().isWritable && !m_disc->isWriteProtected);
    return *m_disc;
}

// Counts from 0. The reference points into the disc's list and doesn't outlive a change of its
// length.
SimulatedTrack &SimulatedRecorder::track(const QByteArray &command, qsizetype place)
{
    const size_t index = numberAt<quint16>(command, place);
    require(index < insertedDisc().tracks.size());
    return m_disc->tracks[index];
}

const std::vector<std::pair<QByteArray, SimulatedRecorder::Answer>> &SimulatedRecorder::answers()
{
    using Recorder = SimulatedRecorder;
    // The first match is taken, but no beginning here is the start of another. Each has to hold
    // all the bytes that its function takes for granted.
    static const std::vector<std::pair<QByteArray, Answer>> table {
        { hex("ff 01 0c"), &Recorder::acquire },
        { hex("ff 01 00"), &Recorder::release },
        { hex("18 08"), &Recorder::changeAccess },
        { hex("18 09 80 01 02 30 88"), &Recorder::discStatus },
        { hex("18 06 02 10 10 01 30 00 10 00 ff"), &Recorder::trackCount },
        { hex("18 06 01 10 10 00 ff"), &Recorder::discFlags },
        { hex("18 06 02 10 10 00 30 80 03 00 ff"), &Recorder::discCapacity },
        { hex("18 06 02 20 18 01 00 00 30 00 0a 00 ff"), &Recorder::discTitle },
        { hex("18 06 02 20 18 02"), &Recorder::trackTitle },
        { hex("18 07 02 20 18 01 00 00 30 00 0a 00 50 00"), &Recorder::setDiscTitle },
        { hex("18 07 02 20 18 02"), &Recorder::setTrackTitle },
        { hex("18 40 ff 00 00"), &Recorder::eraseDisc },
        { hex("18 40 ff 01 00 20 10 01"), &Recorder::eraseTrack },
        { hex("18 43 ff 00 00 20 10 01"), &Recorder::moveTrack },
        { hex("18 00 08 00 46 f0 03 01 03"), &Recorder::secure },
    };
    return table;
}

// With the status in front.
QByteArray SimulatedRecorder::answer(const QByteArray &command)
{
    try {
        // These two have the track in the middle of what tells them apart.
        if (command.startsWith(hex("18 06 02 20 10 01"))) {
            // Bytes 6 and 7 are the track, and the four after them the question. Any other
            // question finds nothing in the table, either, and ends as not implemented.
            const QByteArray kind = command.sliced(8, 4);
            if (kind == hex("30 00 01 00"))
                return success + trackLength(command);
            if (kind == hex("30 80 07 00"))
                return success + trackEncoding(command);
        }
        for (const auto &[beginning, function] : answers()) {
            if (command.startsWith(beginning)) {
                const QByteArray reply = (this->*function)(command);
                // Asked after the function has run, so the command that begins an upload is itself
                // answered with the interim status. Its final reply comes from receiveAudio() once
                // the audio is complete.
                const bool isUploading = m_session && m_session->isUploading();
                return (isUploading ? interim : success) + reply;
            }
        }
    } catch (const Refused &) {
        return rejected + command;
    }
    return notImplemented + command;
}

QByteArray SimulatedRecorder::acquire(const QByteArray &command)
{
    // No command here insists on this; isIdle() reports it.
    m_isAcquired = true;
    return command;
}

QByteArray SimulatedRecorder::release(const QByteArray &command)
{
    m_isAcquired = false;
    return command;
}

QByteArray SimulatedRecorder::changeAccess(const QByteArray &command)
{
    constexpr char forReading = 1;
    constexpr char forWriting = 3;
    // "18 08", the descriptor, the access and one more byte: in 18 08 10 18 02 03 00 the
    // descriptor is 10 18 02 and the access 03.
    const QByteArray descriptor = command.sliced(2, command.size() - 4);
    const char access = command[command.size() - 2];
    if (access == 0) {
        // Closing what isn't open is no error.
        m_open.erase(descriptor);
        // Closing makes the new titles final. Until then unplugLocked() puts the kept disc back.
        if (descriptor == hex(titles))
            m_discBeforeWriting.reset();
        return command;
    }
    require(access == forReading || access == forWriting);
    if (access == forWriting) {
        // Called for its checks. It also makes sure that there is a disc to keep below.
        writableDisc();
        if (descriptor == hex(titles))
            m_discBeforeWriting = m_disc;
    }
    // Opening again replaces the earlier access, so reading after writing takes the right to write
    // away.
    m_open[descriptor] = access == forWriting;
    return command;
}

QByteArray SimulatedRecorder::discStatus(const QByteArray &command)
{
    requireOpen("80 00");
    // Answers without a disc, too, unlike the functions that call insertedDisc().
    const QByteArray state = hex("00 00 00 00") + char(m_disc ? 0x40 : 0x80) + hex("00 00");
    return result(command, 13, word(state.size()) + state);
}

QByteArray SimulatedRecorder::trackCount(const QByteArray &command)
{
    requireOpen(audioContents);
    return result(command, 10, value("00 10", word(qsizetype(insertedDisc().tracks.size()))));
}

QByteArray SimulatedRecorder::discFlags(const QByteArray &command)
{
    requireOpen("10 10 00");
    const SimulatedDisc &disc = insertedDisc();
    // A writable disc with its protection on gives 0x50.
    const int flags = (disc.isWritable ? 0x10 : 0) | (disc.isWriteProtected ? 0x40 : 0);
    return command.first(6) + hex("10 00 00 01 00 0b") + char(flags);
}

QByteArray SimulatedRecorder::discCapacity(const QByteArray &command)
{
    requireOpen("10 10 00");
    const SimulatedDisc &disc = insertedDisc();
    QByteArray times = hex("80 00");
    // Recorded, total and available, in this order. Each has a length of 5 in front: a zero, the
    // hours and the three bytes of timeWithin(). 80 minutes are 00 05 00 01 20 00 00.
    for (const double seconds : { disc.recordedSeconds(), disc.totalSeconds, disc.availableSeconds() })
        times += word(5) + '\0' + decimal(int(seconds) / 3600) + timeWithin(seconds);
    return result(command, 10, value("80 03", times));
}

QByteArray SimulatedRecorder::discTitle(const QByteArray &command)
{
    requireOpen("10 18 01");
    const QByteArray &title = insertedDisc().title;
    const qsizetype wanted = numberAt<quint16>(command, 14);
    const qsizetype offset = numberAt<quint16>(command, 16);
    // The first reply also tells the whole size, from which the caller knows what to ask for next.
    // It takes no notice of the wanted size. A title of 450 bytes comes as 200 from 0, 200 from
    // 200 and 50 from 400.
    if (offset == 0) {
        const QByteArray chunk = title.left(largestTitleChunk);
        return result(command, 12, word(chunk.size() + 6) + hex("00 0a") + word(title.size()) + chunk);
    }
    // An offset past the end gives an empty chunk.
    const QByteArray chunk = title.mid(offset, std::min(wanted, largestTitleChunk));
    return command.first(12) + hex("10 00") + word(chunk.size()) + word(offset) + chunk;
}

QByteArray SimulatedRecorder::trackTitle(const QByteArray &command)
{
    requireOpen(titles);
    // There is no offset here, so a longer title is cut after 200 bytes.
    return result(command, 12, value("00 0a", track(command, 6).title.left(largestTitleChunk)));
}

QByteArray SimulatedRecorder::trackLength(const QByteArray &command)
{
    requireOpen(audioContents);
    const double seconds = track(command, 6).seconds;
    return result(
        command, 12, value("00 01", hex("00 00") + decimal(int(seconds) / 3600) + timeWithin(seconds)));
}

QByteArray SimulatedRecorder::trackEncoding(const QByteArray &command)
{
    requireOpen(audioContents);
    const SimulatedTrack &asked = track(command, 6);
    return result(command, 12, value("80 07", hex("01 10") + char(asked.codec) + char(asked.channel)));
}

QByteArray SimulatedRecorder::setDiscTitle(const QByteArray &command)
{
    requireOpen("10 18 01", true);
    SimulatedDisc &disc = writableDisc();
    // Empty when the command ends there, which clears the title.
    const QByteArray title = command.mid(20);
    // The command names the new length and that of the title it replaces. To put 12 bytes in place
    // of 5 it has to say 12 and 5, so a caller with an outdated idea of the title is refused.
    require(numberAt<quint16>(command, 14) == title.size()
        && numberAt<quint16>(command, 18) == disc.title.size());
    disc.title = title;
    return command.first(20);
}

QByteArray SimulatedRecorder::setTrackTitle(const QByteArray &command)
{
    requireOpen(titles, true);
    // Needed although the titles are open: the disc may have been changed since then, as inserting
    // one closes nothing.
    writableDisc();
    SimulatedTrack &changed = track(command, 6);
    const QByteArray title = command.mid(20);
    require(numberAt<quint16>(command, 14) == title.size()
        && numberAt<quint16>(command, 18) == changed.title.size());
    changed.title = title;
    return command.first(20);
}

QByteArray SimulatedRecorder::eraseDisc(const QByteArray &command)
{
    // Erasing and moving ask for a writable disc, but for no open descriptor.
    SimulatedDisc &disc = writableDisc();
    disc.tracks.clear();
    disc.title.clear();
    return command;
}

QByteArray SimulatedRecorder::eraseTrack(const QByteArray &command)
{
    auto &tracks = writableDisc().tracks;
    // track() checks the number, and the distance from the first track turns its reference back
    // into an index.
    tracks.erase(tracks.begin() + (&track(command, 8) - tracks.data()));
    return command;
}

QByteArray SimulatedRecorder::moveTrack(const QByteArray &command)
{
    auto &tracks = writableDisc().tracks;
    const auto from = tracks.begin() + (&track(command, 8) - tracks.data());
    const auto to = tracks.begin() + (&track(command, 13) - tracks.data());
    // Tracks in between close the gap. In A B C D, moving 0 to 2 gives B C A D, and 2 to 0 gives C
    // A B D. With equal places nothing changes.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    return command;
}

QByteArray SimulatedRecorder::secure(const QByteArray &command)
{
    constexpr qsizetype prefixLength = 9;
    const quint8 number = quint8(command[prefixLength]);
    const QByteArray arguments = command.sliced(prefixLength + 2);
    // The reply repeats the command, with its "ff" as 00.
    QByteArray reply = command.first(prefixLength + 1) + '\0';
    // The one function that has to work without a session, as it begins it; a second one at the
    // same time is refused.
    if (number == 0x80) {
        require(!m_session);
        writableDisc();
        m_session.emplace();
        return reply;
    }
    require(m_session.has_value());
    switch (number) {
    case 0x81:
        // A track that wasn't committed goes with the session.
        leaveSession();
        return reply;
    case 0x11:
        return reply + m_session->leafID();
    case 0x12:
        require(m_session->takeKeyData(arguments));
        return reply + arguments.first(4);
    case 0x20: {
        const auto nonce = m_session->exchangeNonces(arguments.sliced(3));
        require(nonce.has_value());
        return reply + hex("00 00 00") + *nonce;
    }
    case 0x21:
        m_session->forgetKey();
        return reply + hex("00 00 00");
    case 0x22:
        require(m_session->setUpDownload(arguments.sliced(2)));
        return reply + hex("00 00");
    case 0x28: {
        // beginTrack() stands last in the condition, so it isn't called when something else
        // already rules the upload out.
        require(!m_hasUncommittedTrack && arguments.startsWith(hex("00 01 00 10 01 ff ff 00"))
            && m_session->beginTrack(quint8(arguments[8]), quint8(arguments[9]),
                numberAt<quint32>(arguments, 10), numberAt<quint32>(arguments, 14)));
        SimulatedDisc &disc = writableDisc();
        // The track is appended later, so today's count is its index: with three tracks it is 3.
        // It replaces the "ff ff" in the reply that is kept until the audio is there.
        const QByteArray newTrack = word(qsizetype(disc.tracks.size()));
        m_sendTrackReply = reply + arguments.first(5) + newTrack + arguments.sliced(7);
        return reply + arguments;
    }
    case 0x48: {
        // Just the newest track can be committed: with four on the disc, the number has to be 3.
        // From then on leaveSession() leaves it alone.
        require(m_hasUncommittedTrack && m_session->isCommit(arguments.sliced(5))
            && size_t(numberAt<quint16>(arguments, 3)) + 1 == insertedDisc().tracks.size());
        m_hasUncommittedTrack = false;
        return reply + arguments.first(5);
    }
    default:
        // Rejected, not "not implemented" as commands outside the table are.
        throw Refused();
    }
}

} // namespace Orvane
