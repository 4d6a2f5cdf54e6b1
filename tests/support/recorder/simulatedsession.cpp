/*
 * Plays the recorder's half of a secured recording with DES of its own, apart from the program's.
 * The steps build on each other: leafID() allows takeKeyData(), whose success allows
 * exchangeNonces(), which makes the session key. That key opens setUpDownload(), which yields the
 * track key beginTrack() asks for. takeAudio() then gathers the packet until isUploading() is
 * false, and track() decrypts it. isCommit() needs the session key, so it must come before
 * forgetKey().
 */
#include "simulatedsession.h"

#include "base/files.h"
#include "base/settings.h"

#include <openssl/evp.h>

#include <QJsonDocument>
#include <QJsonObject>
#include <QtEndian>

#include <memory>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr qsizetype blockSize = 8;
const QByteArray zeros(blockSize, '\0');

enum class Direction { Decrypt, Encrypt };

// CBC; a single block with a zero vector is the same as ECB.
QByteArray des(const QByteArray &data, const QByteArray &key, const QByteArray &vector, Direction direction)
{
    // The cipher wants 24 bytes. Eight bytes repeated three times make triple DES equal to single
    // DES, as one encryption and one decryption cancel out. Sixteen bytes become first, second,
    // first half: triple DES with two keys.
    const QByteArray tripleKey = key.size() == blockSize ? key.repeated(3) : key + key.first(blockSize);
    const auto bytes
        = [](const QByteArray &text) { return reinterpret_cast<const uchar *>(text.constData()); };
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // OpenSSL may write up to a block more than it reads, hence the spare block. Padding is off,
    // so whole blocks come out at the length they went in, and no final call is needed to fetch a
    // held back block.
    QByteArray result(data.size() + blockSize, '\0');
    int length = 0;
    const bool isDone = EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, bytes(tripleKey),
                            bytes(vector), direction == Direction::Encrypt)
            == 1
        && EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1
        && EVP_CipherUpdate(context.get(), reinterpret_cast<uchar *>(result.data()), &length, bytes(data),
               int(data.size()))
            == 1;
    if (!isDone)
        qFatal("The simulated recorder can't use DES");
    return result.first(length);
}

// One recording format. The host names it by two numbers, "wire" and "disc", which have to belong
// together; "codec" is what the finished track carries.
struct Format
{
    quint8 wire;
    quint8 disc;
    quint8 codec;
    qsizetype frameSize;
    double bytesPerSecond;
};

// A frame lasts 512 samples in each format: 2048 bytes at 4 bytes a sample, or 192 or 96 bytes for
// the same time.
constexpr Format formats[] {
    { 0x00, 0x06, 0x90, 2048, 44100 * 4 },
    { 0x94, 0x02, 0x92, 192, 44100.0 / 512 * 192 },
    { 0xA8, 0x00, 0x93, 96, 44100.0 / 512 * 96 },
};

} // namespace

// The lengths matter: des() needs 16 bytes of root key, and takeKeyData() counts the chain in
// units of 16, here 32 / 16 = 2.
NetMDRecordingKeys SimulatedSession::keys()
{
    NetMDRecordingKeys keys;
    keys.rootKey = "simulated root k";
    keys.keyBlockID = 0x00010203;
    keys.depth = 2;
    keys.chain = "simulated chain, two keys long..";
    keys.signature = "simulated signature 24 b";
    return keys;
}

void SimulatedSession::provideKeys(Settings &settings, const QString &path)
{
    const NetMDRecordingKeys keys = SimulatedSession::keys();
    const auto hex = [](const QByteArray &bytes) { return QString::fromLatin1(bytes.toHex()); };
    const QJsonObject object { { u"rootKey"_s, hex(keys.rootKey) },
        { u"keyBlockID"_s, QString::asprintf("%08x", keys.keyBlockID) }, { u"depth"_s, int(keys.depth) },
        { u"chain"_s, hex(keys.chain) }, { u"signature"_s, hex(keys.signature) } };
    writeAtomically(path, QJsonDocument(object).toJson(), FileAccess::OnlyUser);
    settings.set(NetMDRecordingKeys::settingsKey, path);
}

QByteArray SimulatedSession::leafID()
{
    m_hasLeafID = true;
    return QByteArray::fromHex("0102030405060708");
}

bool SimulatedSession::takeKeyData(const QByteArray &data)
{
    // Builds the whole message that these keys must give and compares it byte for byte. The length
    // field, sent twice, is 16 + 32 + 24 = 72.
    const NetMDRecordingKeys keys = SimulatedSession::keys();
    const auto bigEndian = [](auto number) {
        number = qToBigEndian(number);
        return QByteArray(reinterpret_cast<const char *>(&number), sizeof number);
    };
    const QByteArray length = bigEndian(quint16(16 + keys.chain.size() + keys.signature.size()));
    const QByteArray expected = length + QByteArray(2, '\0') + length
        + bigEndian(quint32(keys.chain.size() / 16)) + bigEndian(keys.depth) + bigEndian(keys.keyBlockID)
        + QByteArray(4, '\0') + keys.chain + keys.signature;
    // Set anew by each call, so wrong key data also takes back an earlier success.
    m_hasKeyData = m_hasLeafID && data == expected;
    return m_hasKeyData;
}

std::optional<QByteArray> SimulatedSession::exchangeNonces(const QByteArray &hostNonce)
{
    if (!m_hasKeyData || hostNonce.size() != blockSize)
        return {};
    // Fixed, so that the same host nonce gives the same session key in each run.
    const QByteArray deviceNonce = QByteArray::fromHex("f1e2d3c4b5a69788");
    const QByteArray rootKey = keys().rootKey;
    // The host nonce goes through single DES with the first half of the root key. Its result is
    // the vector for encrypting the device nonce with the whole key, which leaves an 8 byte
    // session key.
    const QByteArray chained = des(hostNonce, rootKey.first(blockSize), zeros, Direction::Encrypt);
    m_key = des(deviceNonce, rootKey, chained, Direction::Encrypt);
    return deviceNonce;
}

void SimulatedSession::forgetKey()
{
    // Leaf ID and key data stay accepted, so a new exchange of nonces can follow directly.
    m_key.clear();
    m_trackKey.clear();
    m_awaitedBytes = 0;
}

bool SimulatedSession::setUpDownload(const QByteArray &encrypted)
{
    if (m_key.isEmpty() || encrypted.size() != 32)
        return false;
    const QByteArray plain = des(encrypted, m_key, zeros, Direction::Decrypt);
    // fromHex() skips the space. The last 8 of the 32 bytes are the track key; those between it
    // and this beginning aren't looked at.
    if (!plain.startsWith(QByteArray::fromHex("01010101 010f50000004000000")))
        return false;
    m_trackKey = plain.last(blockSize);
    return true;
}

bool SimulatedSession::beginTrack(quint8 wireFormat, quint8 discFormat, quint32 frameCount, quint32 byteCount)
{
    const auto format = std::ranges::find(formats, wireFormat, &Format::wire);
    if (m_trackKey.isEmpty() || format == std::end(formats) || format->disc != discFormat)
        return false;
    const qsizetype audioSize = format->frameSize * qsizetype(frameCount);
    // Three blocks precede the audio. Ten frames of 192 bytes are 1920 bytes of audio, so
    // byteCount must be 1944.
    if (frameCount == 0 || byteCount != audioSize + 3 * blockSize)
        return false;
    m_codec = format->codec;
    m_seconds = double(audioSize) / format->bytesPerSecond;
    m_awaitedBytes = byteCount;
    m_packet.clear();
    return true;
}

void SimulatedSession::takeAudio(QByteArrayView data)
{
    // Bytes beyond the announced count are dropped.
    const qsizetype taken = std::min(data.size(), m_awaitedBytes);
    m_packet.append(data.first(taken));
    m_awaitedBytes -= taken;
}

SimulatedTrack SimulatedSession::track() const
{
    // Needs the complete packet. Its second block holds the audio's key, which encrypting with the
    // track key brings out; the third is the vector, and the audio starts at byte 24.
    const QByteArray key = des(m_packet.sliced(blockSize, blockSize), m_trackKey, zeros, Direction::Encrypt);
    const QByteArray vector = m_packet.sliced(2 * blockSize, blockSize);
    return { .title = {},
        .seconds = m_seconds,
        .codec = m_codec,
        .channel = 0,
        .audio = des(m_packet.sliced(3 * blockSize), key, vector, Direction::Decrypt) };
}

bool SimulatedSession::isCommit(const QByteArray &encrypted) const
{
    return !m_key.isEmpty() && encrypted == des(zeros, m_key, zeros, Direction::Encrypt);
}

} // namespace Orvane
