#pragma once

#include <QString>
#include <QStringList>
#include <QUrl>

#include <array>
#include <optional>
#include <vector>

// What the look-ups at MusicBrainz and the Cover Art Archive take and give.
namespace Orvane {

struct MusicBrainzTrackMetadata
{
    // On its medium.
    qint64 number = 0;
    qint64 discNumber = 1;
    QString title;
    QString artist;
    std::optional<double> durationSeconds;

    bool operator==(const MusicBrainzTrackMetadata &) const = default;
};

// A release, or one medium of it.
struct MusicBrainzRelease
{
    // The media of one release share it.
    QString id;
    QString title;
    QString albumArtist;
    // "1999", "1999-03" or "1999-03-22", as the service gives it.
    std::optional<QString> date;
    std::optional<qint64> year;
    std::optional<QString> country;
    std::optional<QString> label;
    std::optional<QString> catalogNumber;
    std::optional<QString> barcode;
    // What tells it from others of the same title.
    std::optional<QString> edition;
    // "Album / Live"
    std::optional<QString> releaseType;
    // Known for search hits too, which have no tracks.
    qint64 trackCount = 0;
    qint64 discNumber = 1;
    qint64 discTotal = 1;
    std::optional<QString> mediumTitle;
    // "CD", "Vinyl" …
    std::optional<QString> mediumFormat;
    bool isCompilation = false;
    bool hasCoverArt = false;
    std::vector<MusicBrainzTrackMetadata> tracks;
    // How well it fits the inserted disc or the search; the highest is the best.
    qint64 matchScore = 0;

    bool operator==(const MusicBrainzRelease &) const = default;
};

// One medium of a release, offered for choice.
struct MusicBrainzMediumCandidate
{
    MusicBrainzRelease release;

    // Tells the media of one release apart.
    QString id() const;

    bool operator==(const MusicBrainzMediumCandidate &) const = default;
};

enum class MusicBrainzSearchKind { DiscID, Artist, Album, ArtistAlbum, Barcode, Free };

// In the order in which the user is offered them.
inline constexpr std::array allMusicBrainzSearchKinds { MusicBrainzSearchKind::DiscID,
    MusicBrainzSearchKind::Artist, MusicBrainzSearchKind::Album, MusicBrainzSearchKind::ArtistAlbum,
    MusicBrainzSearchKind::Barcode, MusicBrainzSearchKind::Free };

// "Disc-ID", "Artist", "Albumtitel" …, the same in every language.
QString rawValue(MusicBrainzSearchKind kind);
// Absent for any other text.
std::optional<MusicBrainzSearchKind> musicBrainzSearchKind(const QString &rawValue);
QString displayName(MusicBrainzSearchKind kind);

// Texts as typed; the kind says which of them count.
struct MusicBrainzSearchRequest
{
    MusicBrainzSearchKind kind = MusicBrainzSearchKind::ArtistAlbum;
    QString artist;
    QString album;
    QString barcode;
    QString freeText;
};

struct MusicBrainzSearchPage
{
    std::vector<MusicBrainzRelease> releases;
    // The hits of the whole search.
    qint64 totalCount = 0;
    // How many hits come before this page.
    qint64 offset = 0;

    bool operator==(const MusicBrainzSearchPage &) const = default;
};

// Where the shown titles of a CD come from.
enum class CDMetadataSource { Manual, MusicBrainz, CDText, Fallback };

QString displayName(CDMetadataSource source);

// An image that the archive holds for a release.
struct CoverArtChoice
{
    QString id;
    // "Front", "Booklet" …, as the service names them.
    QStringList types;
    bool isFront = false;
    QUrl thumbnailURL;

    // "Front Cover · Front, Booklet"
    QString title() const;

    bool operator==(const CoverArtChoice &) const = default;
};

} // namespace Orvane
