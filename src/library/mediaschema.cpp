/*
 * Rebuilds the music index's tables: those that a scan can fill again are dropped and created
 * empty, while the list of sources stays. Names are stored beside byte keys for their order, so
 * that indexes can sort them without computing anything per row; the version of those keys is
 * noted last.
 */
#include "mediaschema.h"

#include "database.h"
#include "mediatracktable.h"

#include "base/textorder.h"

namespace Orvane {

using namespace Qt::StringLiterals;

// MediaAlbum is dropped before the MediaArtwork that it references: with foreign keys enforced,
// SQLite refuses to drop a table that rows elsewhere still point to.
void createMediaTables(DatabaseConnection &connection)
{
    // What an older version left; the next scan reads the music anew.
    for (const QString &table : { u"MediaTrack"_s, u"MediaAlbum"_s, u"MediaArtist"_s, u"MediaArtwork"_s })
        connection.run(u"DROP TABLE IF EXISTS %1"_s.arg(table));

    // Not dropped above, so the user's folders outlast the rebuild. A table that exists keeps its
    // own columns, whatever is listed here.
    connection.run(uR"(CREATE TABLE IF NOT EXISTS MediaSource (
        id TEXT PRIMARY KEY NOT NULL,
        displayName TEXT NOT NULL,
        lastKnownPath TEXT NOT NULL,
        filesystemIdentity TEXT NOT NULL,
        folderIdentity TEXT NOT NULL,
        lastScanAt INTEGER,
        isActive INTEGER NOT NULL,
        createdAt INTEGER NOT NULL
    ) STRICT)"_s);

    connection.run(uR"(CREATE TABLE MediaArtwork (
        digest TEXT PRIMARY KEY NOT NULL,
        data BLOB NOT NULL
    ) STRICT)"_s);

    createMediaTrackTable(connection);

    connection.run(uR"(CREATE TABLE MediaAlbum (
        key TEXT PRIMARY KEY NOT NULL,
        title TEXT NOT NULL,
        albumArtist TEXT NOT NULL,
        year INTEGER,
        trackCount INTEGER NOT NULL,
        durationSeconds REAL NOT NULL,
        artwork TEXT REFERENCES MediaArtwork,
        isCompilation INTEGER NOT NULL,
        albumArtistKey BLOB NOT NULL,
        titleKey BLOB NOT NULL,
        searchText TEXT NOT NULL
    ) STRICT)"_s);
    // The key separates albums of equal artist and title; searchText lets a search test rows
    // within the index.
    connection.run(
        u"CREATE INDEX MediaAlbumOrder ON MediaAlbum (albumArtistKey, titleKey, key, searchText)"_s);
    connection.run(u"CREATE INDEX MediaAlbumCompilations ON MediaAlbum (isCompilation)"_s);

    connection.run(uR"(CREATE TABLE MediaArtist (
        name TEXT PRIMARY KEY NOT NULL,
        trackCount INTEGER NOT NULL,
        albumCount INTEGER NOT NULL,
        nameKey BLOB NOT NULL,
        searchText TEXT NOT NULL
    ) STRICT)"_s);
    connection.run(u"CREATE INDEX MediaArtistOrder ON MediaArtist (nameKey, searchText)"_s);

    connection.run(u"CREATE TABLE MediaSortKeys (version TEXT NOT NULL) STRICT"_s);
    connection.run(u"INSERT INTO MediaSortKeys VALUES (?)"_s, TextOrder::keyVersion());
}

} // namespace Orvane
