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

// What a ripped track's file says of it.
struct FLACMetadata
{
    QString title;
    QString artist;
    QString album;
    QString albumArtist;
    int trackNumber = 0;
    int trackTotal = 0;
    int discNumber = 1;
    int discTotal = 1;
    // "1999", "1999-03" or "1999-03-22", as MusicBrainz gives it.
    std::optional<QString> date;
    std::optional<int> year;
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
