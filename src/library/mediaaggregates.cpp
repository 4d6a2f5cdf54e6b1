/*
 * Derives the album and artist tables from the tracks in MediaTrack. Marking compilations changes
 * the tracks' album artist, which the rebuilding then reads, so marking has to come first when
 * both are needed. The rebuilding goes through the available tracks once, album by album, and
 * counts tracks and albums per artist on the way.
 */
#include "mediaaggregates.h"

#include "mediatracktable.h"

#include "audio/mediametadatanormalizer.h"
#include "base/textorder.h"

#include <QHash>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// What albums and artists are made of.
struct AlbumTrack
{
    QString albumKey;
    QString relativePath;
    QString album;
    QString artist;
    std::optional<int> year;
    double durationSeconds = 0;
    std::optional<QString> artwork;
};

// Holds one prepared statement for all albums of a rebuild.
class AlbumWriter
{
public:
    explicit AlbumWriter(DatabaseConnection &connection)
        : m_insert(connection, u"INSERT INTO MediaAlbum VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)"_s)
    {
    }

    // Title and artist are the first track's; year and cover those of the first track that has one.
    QString write(std::vector<AlbumTrack> &tracks)
    {
        // Sorted by path, so that the same tracks give the same first track on each rebuild. The
        // list must not be empty.
        std::ranges::sort(tracks, TextOrder::isLess, &AlbumTrack::relativePath);
        const AlbumTrack &first = tracks.front();
        std::optional<int> year;
        std::optional<QString> artwork;
        double durationSeconds = 0;
        for (const AlbumTrack &track : tracks) {
            durationSeconds += track.durationSeconds;
            if (!year)
                year = track.year;
            if (!artwork)
                artwork = track.artwork;
        }
        const QString title = first.album.isEmpty() ? u"Unbekanntes Album"_s : first.album;
        // The statement names no columns, so these eleven values have to stay in the order of the
        // table's columns.
        m_insert.run(first.albumKey, title, first.artist, year, tracks.size(), durationSeconds, artwork,
            MediaMetadataNormalizer::isCompilationArtist(first.artist), TextOrder::sortKey(first.artist),
            TextOrder::sortKey(title), searchedText({ title, first.artist }));
        return first.artist;
    }

private:
    DatabaseQuery m_insert;
};

} // namespace

void markInferredCompilations(DatabaseConnection &connection, const QString &sourceID)
{
    // Collects the albums whose tracks have no album artist, or only an inferred one, and at least
    // two different artists. Empty artists don't count: "A", "A" and "" give the same minimum and
    // maximum, so that is no compilation, while "A" and "B" is one.
    connection.run(uR"(CREATE TEMP TABLE SeveralArtists AS
        SELECT albumKey, album FROM MediaTrack
        WHERE sourceID = ? AND album <> '' AND (albumArtist = '' OR hasInferredAlbumArtist) AND artist <> ''
        GROUP BY albumKey, album HAVING min(artist) <> max(artist))"_s,
        sourceID);
    // Takes the mark back where it no longer holds, for instance after the only track by a second
    // artist has gone. Album artists that weren't inferred are left alone.
    connection.run(uR"(UPDATE MediaTrack SET albumArtist = '', hasInferredAlbumArtist = 0
        WHERE sourceID = ? AND hasInferredAlbumArtist AND (albumKey, album) NOT IN SeveralArtists)"_s,
        sourceID);
    // Tracks that carry the compilation artist already are passed over and not written again.
    connection.run(uR"(UPDATE MediaTrack SET albumArtist = ?, hasInferredAlbumArtist = 1
        WHERE sourceID = ? AND albumArtist <> ? AND (albumKey, album) IN SeveralArtists)"_s,
        MediaMetadataNormalizer::compilationArtist.toString(), sourceID,
        MediaMetadataNormalizer::compilationArtist.toString());
    // The next call on this connection creates a table of the same name.
    connection.run(u"DROP TABLE SeveralArtists"_s);
}

void rebuildAggregates(DatabaseConnection &connection)
{
    connection.run(u"DELETE FROM MediaAlbum"_s);
    connection.run(u"DELETE FROM MediaArtist"_s);

    struct Counts
    {
        qint64 tracks = 0;
        qint64 albums = 0;
    };
    QHash<QString, Counts> artists;

    AlbumWriter albums(connection);
    std::vector<AlbumTrack> album;
    // Writes the collected album and credits it to the artist of its first track. With nothing
    // collected it does nothing, which covers an index without tracks.
    const auto endAlbum = [&] {
        if (!album.empty())
            ++artists[albums.write(album)].albums;
        album.clear();
    };
    // The order by albumKey puts the tracks of an album next to each other, on which the loop
    // relies. A track counts for its album artist, and for its own artist only when there is none.
    DatabaseQuery tracks(connection,
        u"SELECT albumKey, relativePath, album, iif(albumArtist <> '', albumArtist, artist), year, "
        "durationSeconds, artwork FROM MediaTrack WHERE isAvailable ORDER BY albumKey"_s);
    tracks.run();
    while (tracks.next()) {
        AlbumTrack track;
        tracks.read(track.albumKey, track.relativePath, track.album, track.artist, track.year,
            track.durationSeconds, track.artwork);
        ++artists[track.artist].tracks;
        // A new key ends the album before it: with the keys a, a, b, album a is written when b is
        // read.
        if (!album.empty() && album.front().albumKey != track.albumKey)
            endAlbum();
        album.push_back(std::move(track));
    }
    // No further track follows to end the last album.
    endAlbum();

    DatabaseQuery insertArtist(connection, u"INSERT INTO MediaArtist VALUES (?, ?, ?, ?, ?)"_s);
    for (const auto &[name, counts] : artists.asKeyValueRange()) {
        // Tracks without a name have their album, but make no artist.
        if (!name.isEmpty())
            insertArtist.run(
                name, counts.tracks, counts.albums, TextOrder::sortKey(name), searchedText({ name }));
    }
}

} // namespace Orvane
