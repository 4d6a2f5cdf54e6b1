#pragma once

#include "folderidentity.h"

#include "audio/mediatrackmetadata.h"

#include <QDateTime>
#include <QString>

#include <array>
#include <optional>
#include <vector>

// The records of the music index. Albums and artists are derived from the tracks and never edited themselves.
namespace Orvane {

// A music folder that the user added.
struct MediaSource
{
    QString id;
    QString displayName;
    QString lastKnownPath;
    FolderIdentity identity;
    // Absent until a scan has ended.
    std::optional<QDateTime> lastScanAt;
    // Takes part in scans.
    bool isActive = true;
    QDateTime createdAt;

    bool operator==(const MediaSource &) const = default;
};

// An indexed audio file. There is one for each source and path.
struct MediaTrack : MediaTrackFacts
{
    QString id;
    // Its row in the database, which separates tracks that an order holds for equal.
    qint64 place = 0;
    QString sourceID;
    // The album it belongs to: a folder, whatever the tags say.
    QString albumKey;
    // "Various Artists" was not in the tags; the folder's other tracks led to it.
    bool hasInferredAlbumArtist = false;
    QDateTime indexedAt;
    bool isAvailable = true;
    // The digest of its cover; empty without one.
    QString artwork;

    bool operator==(const MediaTrack &) const = default;
};

struct MediaAlbum
{
    QString key;
    QString title;
    QString albumArtist;
    std::optional<int> year;
    qint64 trackCount = 0;
    double durationSeconds = 0;
    // The digest of its cover; empty without one.
    QString artwork;

    bool operator==(const MediaAlbum &) const = default;
};

// An album artist, or the artist of tracks that name no album artist.
struct MediaArtist
{
    QString name;
    qint64 trackCount = 0;
    qint64 albumCount = 0;

    bool operator==(const MediaArtist &) const = default;
};

struct MediaAlbumDetails : MediaAlbum
{
    bool isCompilation = false;
    // The folder, or why there is none to name.
    QString storageDescription;
    std::optional<QString> primaryFolder;
    std::optional<QString> primarySourceID;
    // Below the source's folder; empty for that folder itself.
    std::optional<QString> primaryRelativeFolder;
    // The encoded cover; null without one.
    QByteArray artworkData;

    bool operator==(const MediaAlbumDetails &) const = default;
};

struct MediaLibraryStatistics
{
    qint64 tracks = 0;
    qint64 albums = 0;
    qint64 artists = 0;
    qint64 compilations = 0;

    bool operator==(const MediaLibraryStatistics &) const = default;
};

enum class MediaTrackSort { Title, Artist, Album, Year, Duration };

// In the order in which the user is offered them.
inline constexpr std::array allMediaTrackSorts { MediaTrackSort::Title, MediaTrackSort::Artist,
    MediaTrackSort::Album, MediaTrackSort::Year, MediaTrackSort::Duration };

// "Titel", "Künstler" …
QString rawValue(MediaTrackSort sort);

// Which tracks a list shows: those of an album, else of an artist, else those that a search finds, else all.
struct MediaTrackFilter
{
    QString search;
    std::optional<QString> albumKey;
    std::optional<QString> artist;
};

} // namespace Orvane
