#include "netmdcrypto.h"

#include "base/error.h"

#include <openssl/evp.h>

#include <QRandomGenerator>

#include <memory>

namespace Orvane::NetMDCrypto {

namespace {

constexpr qsizetype blockSize = 8;

// The cipher's lengths are ints.
constexpr size_t pieceSize = size_t(64) << 20;

// The library keeps single DES out of reach; triple DES with one key three times is the same.
void encrypt(
    std::span<char> data, const EVP_CIPHER *cipher, const QByteArray &tripleKey, const QByteArray &vector)
{
    Q_ASSERT(tripleKey.size() == 3 * blockSize && data.size() % blockSize == 0);
    const auto bytes = [](auto *text) { return reinterpret_cast<const unsigned char *>(text); };
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    bool isGood = context
        && EVP_EncryptInit_ex(context.get(), cipher, nullptr, bytes(tripleKey.constData()),
               vector.isEmpty() ? nullptr : bytes(vector.constData()))
            == 1
        && EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1;
    while (isGood && !data.empty()) {
        const auto piece = data.first(std::min(data.size(), pieceSize));
        int written = 0;
        isGood = EVP_EncryptUpdate(context.get(), reinterpret_cast<unsigned char *>(piece.data()), &written,
                     bytes(piece.data()), int(piece.size()))
            == 1;
        data = data.subspan(piece.size());
    }
    if (!isGood)
        throw Error(QStringLiteral("DES"));
}

} // namespace

void encryptCBC(std::span<char> data, const QByteArray &key, const QByteArray &initialVector)
{
    encrypt(data, EVP_des_ede3_cbc(), key.repeated(3), initialVector);
}

QByteArray encryptECB(const QByteArray &data, const QByteArray &key)
{
    QByteArray result = data;
    encrypt(result, EVP_des_ede3_ecb(), key.repeated(3), {});
    return result;
}

QByteArray retailMAC(const QByteArray &data, const QByteArray &doubleKey)
{
    const QByteArray first = doubleKey.first(blockSize);
    QByteArray chained = data.chopped(blockSize);
    encryptCBC(chained, first, QByteArray(blockSize, '\0'));
    QByteArray last = data.last(blockSize);
    encrypt(last, EVP_des_ede3_cbc(), doubleKey + first,
        chained.isEmpty() ? QByteArray(blockSize, '\0') : chained.last(blockSize));
    return last;
}

QByteArray randomBytes(int count)
{
    QByteArray bytes(count, '\0');
    for (char &byte : bytes)
        byte = char(QRandomGenerator::system()->bounded(256));
    return bytes;
}

} // namespace Orvane::NetMDCrypto
