/*
 * Builds the bytes of NetMD commands, each paired with a readable name. The fixed bytes stand in
 * hexadecimal patterns, and fill() puts the values in at the asterisks after helpers have made
 * numbers big-endian. Read and write commands carry their whole pattern, while secure() sets
 * prefix() before those of the secure session. Nothing is sent here and no order is enforced, so
 * opening, closing and the steps of a session are up to the caller.
 */
#include "netmdcommand.h"

#include <QList>
#include <QtEndian>

#include <initializer_list>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The pattern is hexadecimal; each '*' stands for the next value.
QByteArray fill(const char *pattern, std::initializer_list<QByteArray> values = {})
{
    // "18 08 * 01 00" splits into two pieces, and with the value 10 18 01 it becomes 18 08 10 18
    // 01 01 00. The spaces don't matter, since fromHex() skips them.
    const QList<QByteArray> pieces = QByteArray(pattern).split('*');
    // One value for each asterisk. Without assertions a surplus value would take the loop past the
    // last piece, and a missing one would cut the command short.
    Q_ASSERT(size_t(pieces.size()) == values.size() + 1);
    QByteArray bytes = QByteArray::fromHex(pieces.first());
    auto piece = pieces.begin();
    // Values go in as raw bytes after the split, so a title that contains an asterisk is left
    // alone.
    for (const QByteArray &value : values)
        bytes += value + QByteArray::fromHex(*++piece);
    return bytes;
}

// The type of the argument sets the width, so a plain 5 would take four bytes. The helpers below
// fix it: byte(5) is 05, word(5) is 00 05 and dword(5) is 00 00 00 05.
template <class Number>
QByteArray bigEndian(Number number)
{
    QByteArray bytes(sizeof(Number), Qt::Uninitialized);
    qToBigEndian(number, bytes.data());
    return bytes;
}

QByteArray byte(quint8 value) { return bigEndian(value); }
QByteArray word(quint16 value) { return bigEndian(value); }

struct DescriptorTexts
{
    QString name;
    QByteArray bytes;
};

DescriptorTexts texts(NetMDDescriptor descriptor)
{
    switch (descriptor) {
    case NetMDDescriptor::OperatingStatus:
        return { u"operatingStatus"_s, fill("80 00") };
    case NetMDDescriptor::Root:
        return { u"root"_s, fill("10 10 00") };
    case NetMDDescriptor::AudioContents:
        return { u"audioContents"_s, fill("10 10 01") };
    case NetMDDescriptor::DiscTitle:
        return { u"discTitle"_s, fill("10 18 01") };
    case NetMDDescriptor::AudioUTOC1:
        return { u"audioUTOC1"_s, fill("10 18 02") };
    }
    // A new descriptor needs its own case, because getting here is undefined behaviour.
    Q_UNREACHABLE();
}

// "openRead(audioContents)"
NetMDCommand withDescriptor(const QString &name, const char *pattern, NetMDDescriptor descriptor)
{
    const auto [descriptorName, bytes] = texts(descriptor);
    return { u"%1(%2)"_s.arg(name, descriptorName), fill(pattern, { bytes }) };
}

// "trackTitle(0)"
QString trackName(const QString &name, quint16 track) { return u"%1(%2)"_s.arg(name).arg(track); }

} // namespace

namespace NetMDReadCommand {

NetMDCommand acquire() { return { u"acquire"_s, fill("ff 01 0c ff ff ff ff ff ff ff ff ff ff ff ff") }; }

NetMDCommand release() { return { u"release"_s, fill("ff 01 00 ff ff ff ff ff ff ff ff ff ff ff ff") }; }

NetMDCommand openRead(NetMDDescriptor descriptor)
{
    return withDescriptor(u"openRead"_s, "18 08 * 01 00", descriptor);
}

NetMDCommand close(NetMDDescriptor descriptor)
{
    // Differs from openRead() and openWrite() only in the byte after the descriptor: 00 here, 01
    // and 03 there. The descriptor has to be the one that was opened.
    return withDescriptor(u"close"_s, "18 08 * 00 00", descriptor);
}

NetMDCommand discStatus()
{
    return { u"discStatus"_s, fill("18 09 80 01 02 30 88 00 00 30 88 04 00 ff 00 00 00 00 00") };
}

NetMDCommand trackCount()
{
    return { u"trackCount"_s, fill("18 06 02 10 10 01 30 00 10 00 ff 00 00 00 00 00") };
}

NetMDCommand discFlags() { return { u"discFlags"_s, fill("18 06 01 10 10 00 ff 00 00 01 00 0b") }; }

NetMDCommand discCapacity()
{
    return { u"discCapacity"_s, fill("18 06 02 10 10 00 30 80 03 00 ff 00 00 00 00 00") };
}

NetMDCommand discTitle(quint16 length, quint16 offset)
{
    return { u"discTitle"_s,
        fill("18 06 02 20 18 01 00 00 30 00 0a 00 ff 00 * *", { word(length), word(offset) }) };
}

NetMDCommand trackTitle(quint16 track)
{
    return { trackName(u"trackTitle"_s, track),
        fill("18 06 02 20 18 02 * 30 00 0a 00 ff 00 00 00 00 00", { word(track) }) };
}

NetMDCommand trackLength(quint16 track)
{
    return { trackName(u"trackLength"_s, track),
        fill("18 06 02 20 10 01 * 30 00 01 00 ff 00 00 00 00 00", { word(track) }) };
}

NetMDCommand trackEncoding(quint16 track)
{
    return { trackName(u"trackEncoding"_s, track),
        fill("18 06 02 20 10 01 * 30 80 07 00 ff 00 00 00 00 00", { word(track) }) };
}

} // namespace NetMDReadCommand

namespace NetMDWriteCommand {

NetMDCommand openWrite(NetMDDescriptor descriptor)
{
    return withDescriptor(u"openWrite"_s, "18 08 * 03 00", descriptor);
}

NetMDCommand setDiscTitle(const QByteArray &title, quint16 oldLength)
{
    // The new length comes before the old one, both in bytes, and then the title as it is, so it
    // must already be encoded for the disc. "ABC" in place of ten bytes gives 00 03 00 00 00 0a 41
    // 42 43 after the 50 00. The length has two bytes, so a title may have at most 65535.
    return { u"setDiscTitle"_s,
        fill("18 07 02 20 18 01 00 00 30 00 0a 00 50 00 * 00 00 * *",
            { word(quint16(title.size())), word(oldLength), title }) };
}

NetMDCommand setTrackTitle(quint16 track, const QByteArray &title, quint16 oldLength)
{
    // Laid out like setDiscTitle(), with the track number in the address.
    return { trackName(u"setTrackTitle"_s, track),
        fill("18 07 02 20 18 02 * 30 00 0a 00 50 00 * 00 00 * *",
            { word(track), word(quint16(title.size())), word(oldLength), title }) };
}

NetMDCommand eraseDisc() { return { u"eraseDisc"_s, fill("18 40 ff 00 00") }; }

NetMDCommand eraseTrack(quint16 track)
{
    return { trackName(u"eraseTrack"_s, track), fill("18 40 ff 01 00 20 10 01 *", { word(track) }) };
}

NetMDCommand moveTrack(quint16 from, quint16 to)
{
    // From 2 to 5 both numbers follow the same three bytes: 20 10 01 00 02, then 20 10 01 00 05.
    return { u"moveTrack(%1, %2)"_s.arg(from).arg(to),
        fill("18 43 ff 00 00 20 10 01 * 20 10 01 *", { word(from), word(to) }) };
}

} // namespace NetMDWriteCommand

namespace NetMDSecureCommand {

namespace {
// The pattern goes on after the common beginning.
NetMDCommand secure(const QString &name, const char *pattern, std::initializer_list<QByteArray> values = {})
{
    // The nine bytes of prefix() come first, so leaveSession() is eleven bytes long.
    return { name, prefix() + fill(pattern, values) };
}
} // namespace

QByteArray prefix() { return fill("18 00 08 00 46 f0 03 01 03"); }

QByteArray dword(quint32 value) { return bigEndian(value); }

NetMDCommand enterSession() { return secure(u"enterSecureSession"_s, "80 ff"); }

NetMDCommand leaveSession() { return secure(u"leaveSecureSession"_s, "81 ff"); }

NetMDCommand readLeafID() { return secure(u"readLeafID"_s, "11 ff"); }

NetMDCommand sendKeyData(
    quint32 depth, quint32 keyBlockID, const QByteArray &chain, const QByteArray &signature)
{
    constexpr int keySize = 16;
    constexpr int fixedSize = 16;
    // The fixed part is the four numbers of four bytes before the chain: count, depth, key block
    // and zeros. A chain of 32 bytes and a signature of 24 give 16 + 32 + 24 = 72, or 00 48, which
    // is sent twice.
    const QByteArray length = word(quint16(fixedSize + chain.size() + signature.size()));
    return secure(u"sendKeyData"_s, "12 ff * 00 00 * * * * 00 00 00 00 * *",
        { length, length, dword(quint32(chain.size() / keySize)), dword(depth), dword(keyBlockID), chain,
            signature });
}

NetMDCommand exchangeNonces(const QByteArray &hostNonce)
{
    // The nonce goes in without a length, so its size is the caller's to get right.
    return secure(u"exchangeNonces"_s, "20 ff 00 00 00 *", { hostNonce });
}

NetMDCommand forgetSessionKey() { return secure(u"forgetSessionKey"_s, "21 ff 00 00 00"); }

NetMDCommand setUpDownload(const QByteArray &encrypted)
{
    // Expects bytes that are already encrypted; nothing is encrypted here.
    return secure(u"setUpDownload"_s, "22 ff 00 00 *", { encrypted });
}

NetMDCommand sendTrack(quint8 wireFormat, quint8 discFormat, quint32 frameCount, quint32 byteCount)
{
    // Both formats take one byte and both counts four, so 1000 frames become 00 00 03 e8.
    return secure(u"sendTrack"_s, "28 ff 00 01 00 10 01 ff ff 00 * * * *",
        { byte(wireFormat), byte(discFormat), dword(frameCount), dword(byteCount) });
}

NetMDCommand commitTrack(quint16 track, const QByteArray &encrypted)
{
    // The track number stands in the clear before the encrypted bytes, and also in the command's
    // name.
    return secure(trackName(u"commitTrack"_s, track), "48 ff 00 10 01 * *", { word(track), encrypted });
}

} // namespace NetMDSecureCommand

} // namespace Orvane
