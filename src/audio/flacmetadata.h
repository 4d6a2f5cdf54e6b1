#pragma once

#include <QByteArray>
#include <QString>
#include <QStringList>

#include <optional>

namespace Orvane {

// A cover as it goes into a FLAC file: the image file's own bytes.
struct FLACCoverArtwork
{
    QByteArray data;
    // "image/png" or "image/jpeg"
    QString mimeType;
    // Pixels.
    int width = 0;
    int height = 0;

    bool operator==(const FLACCoverArtwork &) const = default;
};

// From the bytes of an image file; none when it is neither JPEG nor PNG. The image itself is not decoded.
std::optional<FLACCoverArtwork> coverArtworkOf(const QByteArray &imageFile);

// What a ripped track's file says of it.
struct FLACMetadata
{
    QString title;
    QString artist;
    QString album;
    QString albumArtist;
    qint64 trackNumber = 0;
    qint64 trackTotal = 0;
    qint64 discNumber = 1;
    qint64 discTotal = 1;
    // "1999", "1999-03" or "1999-03-22", as MusicBrainz gives it.
    std::optional<QString> date;
    std::optional<qint64> year;
    bool isCompilation = false;
    std::optional<QString> releaseID;
    std::optional<QString> label;
    std::optional<QString> country;
    std::optional<QString> releaseType;
    std::optional<QString> edition;
    std::optional<FLACCoverArtwork> coverArtwork;

    // "TITLE=…", "ARTIST=…" …, in the order in which they are written.
    QStringList comments() const;
};

} // namespace Orvane
