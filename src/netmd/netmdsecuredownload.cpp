/*
 * Records one encoded track per call inside a secure session that is opened and left for that
 * track. The session key, made from two nonces and the root key, encrypts a set-up block that
 * hands the recorder a fresh track key. The audio is padded to whole frames, encrypted with a key
 * derived from that track key and sent in bulk. The recorder's final reply then gives the new
 * track's index, which the title and the closing commit need. A flag set just before the commit
 * tells the caller whether a failed track may be on the disc after all.
 */
#include "netmdsecuredownload.h"

#include "netmdcrypto.h"
#include "netmdwriteservice.h"

#include <QtEndian>

#include <cstring>

namespace Orvane {

namespace {

constexpr qsizetype blockSize = 8;
// Before the audio: its length, its key and its initial vector.
constexpr qsizetype packetHeaderSize = 3 * blockSize;

struct WireFormat
{
    quint8 wire;
    quint8 disc;
    qsizetype frameSize;
    // How much longer than SP a disc lasts.
    double factor;
};

// The switch names each format and has no default. A format added to the enum needs its own case,
// because falling through to Q_UNREACHABLE is undefined behaviour.
WireFormat wireFormat(NetMDTransferFormat format)
{
    switch (format) {
    case NetMDTransferFormat::SpStereo:
        return { 0x00, 0x06, 2048, 1 };
    case NetMDTransferFormat::Lp2:
        return { 0x94, 0x02, 192, 2 };
    case NetMDTransferFormat::Lp4:
        return { 0xa8, 0x00, 96, 4 };
    }
    Q_UNREACHABLE();
}

// Rounds up, so a partly filled last frame counts as a whole one: 2049 bytes in frames of 2048
// give 4096 / 2048 = 2. No bytes give no frame.
qsizetype frameCount(qsizetype byteCount, qsizetype frameSize)
{
    return (byteCount + frameSize - 1) / frameSize;
}

// A reply repeats its command and holds its value at a fixed place after the command's number.
QByteArray value(const QByteArray &reply, quint8 command, qsizetype place, qsizetype length)
{
    const QByteArray beginning = NetMDSecureCommand::prefix() + char(command);
    // The length is checked before mid, which would otherwise return fewer bytes without
    // complaint; callers read the result through a raw pointer. For a value of 2 bytes at place 6,
    // at least 8 bytes must follow the command's number.
    if (!reply.startsWith(beginning) || reply.size() < beginning.size() + place + length)
        throw NetMDError::malformedReply(QString::asprintf("%02X", unsigned(command)));
    return reply.mid(beginning.size() + place, length);
}

// Turns the audio into what goes over the wire, within its own memory: it may be hundreds of megabytes.
void makePacket(QByteArray &audio, qsizetype frameSize, const QByteArray &trackKey)
{
    // 5000 bytes of SP audio fill three frames of 2048, so the padded size is 6144 and the packet
    // 24 + 6144 = 6168 bytes.
    const qsizetype audioSize = audio.size();
    const qsizetype paddedSize = frameCount(audioSize, frameSize) * frameSize;
    audio.resize(packetHeaderSize + paddedSize);
    // Taken after the resize, which may move the memory. The audio then shifts by the header's
    // size, and since its old and new places overlap, this needs memmove.
    char *const packet = audio.data();
    std::memmove(packet + packetHeaderSize, packet, size_t(audioSize));
    std::memset(packet + packetHeaderSize + audioSize, 0, size_t(paddedSize - audioSize));

    const QByteArray key = NetMDCrypto::randomBytes(blockSize);
    const QByteArray vector = NetMDCrypto::randomBytes(blockSize);
    // The length is that of the padded audio without the header, in eight bytes with the highest
    // first.
    qToBigEndian(quint64(paddedSize), packet);
    std::memcpy(packet + blockSize, key.constData(), blockSize);
    std::memcpy(packet + 2 * blockSize, vector.constData(), blockSize);
    // The header carries the packet's key as drawn, but the audio is encrypted with what
    // encryptECB makes of it and the track key. The frame sizes 2048, 192 and 96 are multiples of
    // 8, so the padded audio is a whole number of cipher blocks.
    NetMDCrypto::encryptCBC(
        { packet + packetHeaderSize, size_t(paddedSize) }, NetMDCrypto::encryptECB(key, trackKey), vector);
}

} // namespace

double NetMDSecureDownload::requiredSeconds(const NetMDEncodedTrack &track)
{
    // 44100 frames come to 512 seconds in SP, 256 in LP2 and 128 in LP4.
    constexpr double framesPerSecond = 44100.0 / 512;
    const WireFormat format = wireFormat(track.format);
    return double(frameCount(track.bytes.size(), format.frameSize)) / framesPerSecond / format.factor;
}

std::optional<NetMDError> NetMDSecureDownload::record(
    NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop)
{
    // However it ends: a recorder that is left in its session records nothing more.
    const auto leave = [this] {
        m_transport.executeQuietly(NetMDSecureCommand::forgetSessionKey());
        if (!m_transport.executeQuietly(NetMDSecureCommand::leaveSession()))
            m_transport.executeQuietly(NetMDSecureCommand::leaveSession());
    };
    // One object records several tracks in a row; without the reset, an early failure would
    // inherit the answer of the track before.
    m_isFinishing = false;
    try {
        auto titleProblem = recordInSession(std::move(track), number, progress, stop);
        leave();
        return titleProblem;
    } catch (...) {
        leave();
        throw;
    }
}

std::optional<NetMDError> NetMDSecureDownload::recordInSession(
    NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop)
{
    progress(NetMDTransferProgress::StartingTrack, 0);
    m_transport.enterSecureSession(stop);
    // Needs the session that was just entered. The key encrypts the set-up block and later goes
    // into the commit.
    const QByteArray sessionKey = agreeOnSessionKey(stop);

    const QByteArray contentID = QByteArray::fromHex("010f50000004000000") + NetMDCrypto::randomBytes(11);
    const QByteArray trackKey = NetMDCrypto::randomBytes(blockSize);
    // 4 + 20 + 8 bytes make 32, four whole cipher blocks, as the encryption in place needs. The
    // track key in it must be the one given to makePacket, or the recorder couldn't decrypt the
    // audio.
    QByteArray setUp = QByteArray::fromHex("01010101") + contentID + trackKey;
    NetMDCrypto::encryptCBC(setUp, sessionKey, QByteArray(blockSize, '\0'));
    m_transport.execute(NetMDSecureCommand::setUpDownload(setUp), stop);

    const WireFormat format = wireFormat(track.format);
    QByteArray packet = std::move(track.bytes);
    makePacket(packet, format.frameSize, trackKey);
    // Counted after padding, so the division leaves no remainder. The packet's size that is
    // announced beside it includes the header.
    const quint32 frames = quint32((packet.size() - packetHeaderSize) / format.frameSize);
    const NetMDCommand send
        = NetMDSecureCommand::sendTrack(format.wire, format.disc, frames, quint32(packet.size()));
    // The command stays open during the upload: this starts it, writeBulk delivers the audio and
    // readFinalReply ends it.
    m_transport.executeInterim(send, stop);
    m_transport.writeBulk(
        packet, number,
        [&](qint64 sent, qint64 total) {
            progress(NetMDTransferProgress::Uploading, double(sent) / double(total));
        },
        stop);
    // Frees the audio's memory before the wait for the recorder.
    packet = {};

    // From here on nothing is broken off: the track is on the disc and only has to be finished.
    const QByteArray reply = m_transport.readFinalReply(send.logName);
    // The index counts from 0 and titles from 1: index 4 is titled as track 5 but committed as 4.
    const quint16 index = qFromBigEndian<quint16>(value(reply, 0x28, 6, 2).constData());
    progress(NetMDTransferProgress::WritingTitle, 0);
    std::optional<NetMDError> titleProblem;
    try {
        if (!track.titleBytes.isEmpty())
            NetMDWriteService(m_transport).setFirstTitle(index + 1, track.titleBytes);
    } catch (const NetMDError &error) {
        // Without a recorder there is nothing left to commit. Other errors are kept for the
        // caller, so that a refused title doesn't cost the recorded track.
        if (error.kind() == NetMDError::DeviceDisconnected)
            throw;
        titleProblem = error;
    }
    // Set before the commit is sent, since a commit whose answer gets lost may still have worked.
    // Failures before this point count as not finished.
    m_isFinishing = true;
    m_transport.executeLongRunning(NetMDSecureCommand::commitTrack(
        index, NetMDCrypto::encryptECB(QByteArray(blockSize, '\0'), sessionKey)));
    progress(NetMDTransferProgress::WritingTitle, 1);
    return titleProblem;
}

QByteArray NetMDSecureDownload::agreeOnSessionKey(const std::stop_token &stop)
{
    // The ID itself isn't used; value() is called to check the reply.
    value(m_transport.execute(NetMDSecureCommand::readLeafID(), stop), 0x11, 1, blockSize);
    m_transport.execute(
        NetMDSecureCommand::sendKeyData(m_keys.depth, m_keys.keyBlockID, m_keys.chain, m_keys.signature),
        stop);
    const QByteArray hostNonce = NetMDCrypto::randomBytes(blockSize);
    const QByteArray deviceNonce
        = value(m_transport.execute(NetMDSecureCommand::exchangeNonces(hostNonce), stop), 0x20, 4, blockSize);
    // The host's nonce comes first and the recorder's second, 16 bytes together; another order
    // would give another key.
    return NetMDCrypto::retailMAC(hostNonce + deviceNonce, m_keys.rootKey);
}

} // namespace Orvane
