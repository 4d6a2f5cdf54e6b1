#pragma once

#include "flacmetadata.h"

#include <QByteArrayList>

#include <optional>

// The metadata blocks of a FLAC file, which stand between its marker and its sound.
namespace Orvane::FLACBlocks {

enum Type : quint8 { StreamInfo = 0, VorbisComment = 4, Picture = 6 };

// The type of a picture.
inline constexpr quint32 frontCover = 3;

inline constexpr char marker[] = "fLaC";
inline constexpr qint64 largestBody = 0xFFFFFF;

enum class Place { Middle, Last };

QByteArray header(quint8 type, qint64 bodySize, Place place);

struct Header
{
    quint8 type = 0;
    qint64 bodySize = 0;
    bool isLast = false;
};
// Absent where the file ends before it does.
std::optional<Header> readHeader(const QByteArray &bytes);

// "TITLE=…" and so on; of a damaged block those before the damage.
QByteArrayList entries(const QByteArray &body);

// "TITLE=…" and so on. Throws a FLACTagError when they are too long for a block.
QByteArray vorbisComment(const QByteArrayList &entries, Place place);

// Throws a FLACTagError that names the limit when the picture is too large for a block.
void checkSize(const FLACCoverArtwork &cover);

// Throws as checkSize does.
QByteArray picture(const FLACCoverArtwork &cover, Place place);

} // namespace Orvane::FLACBlocks
