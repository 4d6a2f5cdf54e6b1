#pragma once

#include <QByteArray>

#include <span>

// DES as the recorders use it. Keys and blocks have 8 bytes, double keys 16; data is whole blocks.
namespace Orvane::NetMDCrypto {

// Cipher block chaining, in place: a track's audio is too large to copy.
void encryptCBC(std::span<char> data, const QByteArray &key, const QByteArray &initialVector);
QByteArray encryptECB(const QByteArray &data, const QByteArray &key);

// Retail MAC: DES over all blocks but the last, then triple DES with the double key.
QByteArray retailMAC(const QByteArray &data, const QByteArray &doubleKey);

QByteArray randomBytes(int count);

} // namespace Orvane::NetMDCrypto
