/*
 * Hashes through one OpenSSL context that the constructor readies, add() feeds and hex() closes,
 * so nothing can be added after hex(); a failing call throws std::bad_alloc.
 */
#include "sha256.h"

#include <openssl/evp.h>

#include <array>
#include <new>

namespace Orvane {

Sha256::Sha256()
    : m_context(EVP_MD_CTX_new(), EVP_MD_CTX_free)
{
    if (!m_context || !EVP_DigestInit_ex(m_context.get(), EVP_sha256(), nullptr))
        throw std::bad_alloc();
}

void Sha256::add(std::span<const char> bytes)
{
    if (!EVP_DigestUpdate(m_context.get(), bytes.data(), bytes.size()))
        throw std::bad_alloc();
}

QString Sha256::hex()
{
    std::array<char, 32> digest;
    if (!EVP_DigestFinal_ex(m_context.get(), reinterpret_cast<unsigned char *>(digest.data()), nullptr))
        throw std::bad_alloc();
    // The raw view borrows digest; toHex() makes bytes of its own before that goes out of scope.
    return QString::fromLatin1(QByteArray::fromRawData(digest.data(), digest.size()).toHex());
}

QString sha256(std::span<const char> bytes)
{
    Sha256 hash;
    hash.add(bytes);
    return hash.hex();
}

} // namespace Orvane
