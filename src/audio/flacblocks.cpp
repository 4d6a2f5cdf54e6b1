/*
 * Builds and takes apart the metadata blocks of a FLAC file, in memory only. A block is a header
 * of four bytes, with the last flag, the type and a 24-bit size, followed by its body. The writing
 * functions therefore build the body first and put the header before it. The caller must say which
 * block is the last, because readers take what follows that one for sound. Numbers are big-endian
 * except within the comments, where they are little-endian.
 */
#include "flacblocks.h"

#include "flactagerror.h"

#include "base/formats.h"

#include <QCoreApplication>
#include <QtEndian>

namespace Orvane::FLACBlocks {

namespace {

struct FLACBlocksTexts
{
    Q_DECLARE_TR_FUNCTIONS(FLACBlocks)
};

QByteArray bigEndian(qint64 value)
{
    QByteArray bytes(4, Qt::Uninitialized);
    qToBigEndian(quint32(value), bytes.data());
    return bytes;
}

QByteArray littleEndian(qint64 value)
{
    QByteArray bytes(4, Qt::Uninitialized);
    qToLittleEndian(quint32(value), bytes.data());
    return bytes;
}

} // namespace

QByteArray header(quint8 type, qint64 bodySize, Place place)
{
    // The size must not exceed largestBody, as the first byte is overwritten with flag and type. A
    // last picture of 1000 bytes gives 86 00 03 E8.
    QByteArray bytes = bigEndian(bodySize);
    bytes[0] = char(place == Place::Last ? type | 0x80 : type);
    return bytes;
}

std::optional<Header> readHeader(const QByteArray &bytes)
{
    if (bytes.size() < 4)
        return {};
    const auto value = qFromBigEndian<quint32>(bytes.constData());
    // The reverse of header(): 84 00 00 10 is type 4 with 16 bytes, and the last block.
    return Header { quint8(value >> 24 & 0x7F), value & largestBody, bool(value >> 31) };
}

QByteArrayList entries(const QByteArray &body)
{
    qint64 position = 0;
    const auto readNumber = [&]() -> std::optional<quint32> {
        if (body.size() - position < 4)
            return std::nullopt;
        position += 4;
        return qFromLittleEndian<quint32>(body.constData() + position - 4);
    };
    const auto readText = [&]() -> std::optional<QByteArray> {
        const auto size = readNumber();
        // Compared with what is left before slicing, so a damaged length can't lead beyond the
        // body.
        if (!size || *size > body.size() - position)
            return std::nullopt;
        position += *size;
        return body.sliced(position - *size, *size);
    };

    QByteArrayList result;
    const auto vendor = readText();
    // The count is only an upper limit: the loop also ends at the first entry that is incomplete.
    const quint32 count = vendor ? readNumber().value_or(0) : 0;
    while (result.size() < count) {
        const auto entry = readText();
        if (!entry)
            break;
        result.append(*entry);
    }
    return result;
}

QByteArray vorbisComment(const QByteArrayList &entries, Place place)
{
    const QByteArray vendor = "Orvane";
    QByteArray body = littleEndian(vendor.size()) + vendor + littleEndian(entries.size());
    for (const QByteArray &entry : entries)
        body += littleEndian(entry.size()) + entry;
    if (body.size() > largestBody)
        throw FLACTagError(FLACBlocksTexts::tr("FLAC-Tagblock ist zu groß."));
    return header(VorbisComment, body.size(), place) + body;
}

void checkSize(const FLACCoverArtwork &cover)
{
    // The eight numbers of four bytes each that picture() writes around the MIME type and the
    // data. With "image/png" this leaves 16,777,174 bytes for the image.
    constexpr int numbers = 8 * 4;
    if (numbers + cover.mimeType.toUtf8().size() + cover.data.size() > largestBody)
        throw FLACTagError(
            FLACBlocksTexts::tr("Das Coverbild ist zu groß, FLAC-Dateien nehmen höchstens %1 auf.")
                .arg(byteCountText(largestBody)));
}

QByteArray picture(const FLACCoverArtwork &cover, Place place)
{
    checkSize(cover);
    const QByteArray mimeType = cover.mimeType.toUtf8();
    // The zero after the MIME type is the length of an empty description; the one after the 24
    // bits of colour depth means no palette.
    const QByteArray body = bigEndian(frontCover) + bigEndian(mimeType.size()) + mimeType + bigEndian(0)
        + bigEndian(cover.width) + bigEndian(cover.height) + bigEndian(24) + bigEndian(0)
        + bigEndian(cover.data.size()) + cover.data;
    return header(Picture, body.size(), place) + body;
}

} // namespace Orvane::FLACBlocks
