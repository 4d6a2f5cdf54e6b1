/*
 * Creates the three tables that hold the collection (discs, their tracks and their covers) and the
 * indexes for looking them up. Tracks and covers point at their disc and go when it is deleted, as
 * long as the connection enforces foreign keys. The statements run one after another on the
 * caller's connection, and no transaction is begun here.
 */
#include "minidiscschema.h"

#include "database.h"

namespace Orvane {

using namespace Qt::StringLiterals;

void createMiniDiscTables(DatabaseConnection &connection)
{
    // A new disc is a row with its number that is then filled like any other. The columns from mdNumberKey on
    // are derived: from the texts, and from the disc's tracks and cover.
    connection.run(uR"(CREATE TABLE MiniDisc (
        id TEXT PRIMARY KEY NOT NULL,
        mdNumber TEXT NOT NULL UNIQUE,
        discTitle TEXT NOT NULL DEFAULT '',
        artist TEXT NOT NULL DEFAULT '',
        album TEXT NOT NULL DEFAULT '',
        year INTEGER,
        genre TEXT NOT NULL DEFAULT '',
        discColorRaw TEXT NOT NULL DEFAULT '',
        manufacturer TEXT NOT NULL DEFAULT '',
        discTypeRaw TEXT NOT NULL DEFAULT '',
        recordingModeRaw TEXT NOT NULL DEFAULT '',
        notes TEXT NOT NULL DEFAULT '',
        groups TEXT NOT NULL DEFAULT '',
        createdAt INTEGER NOT NULL,
        updatedAt INTEGER NOT NULL DEFAULT 0,
        mdNumberKey BLOB NOT NULL DEFAULT x'',
        mdNumberFolded TEXT NOT NULL DEFAULT '',
        discTitleFolded TEXT NOT NULL DEFAULT '',
        searchText TEXT NOT NULL DEFAULT '',
        trackCount INTEGER NOT NULL DEFAULT 0,
        totalDurationSeconds REAL NOT NULL DEFAULT 0,
        artworkVersion INTEGER NOT NULL DEFAULT 0
    ) STRICT)"_s);
    // The id breaks ties between equal keys, so rows read in this order have a fixed sequence.
    connection.run(u"CREATE INDEX MiniDiscByNumber ON MiniDisc (mdNumberKey, id)"_s);
    connection.run(u"CREATE INDEX MiniDiscByFoldedNumber ON MiniDisc (mdNumberFolded)"_s);
    connection.run(u"CREATE INDEX MiniDiscByTitle ON MiniDisc (discTitleFolded)"_s);

    // There are no defaults here: an insert has to give each column except sourcePath, the only
    // one that may be null.
    connection.run(uR"(CREATE TABLE MDTrack (
        id TEXT PRIMARY KEY NOT NULL,
        disc TEXT NOT NULL REFERENCES MiniDisc ON DELETE CASCADE,
        trackNumber INTEGER NOT NULL,
        title TEXT NOT NULL,
        artist TEXT NOT NULL,
        album TEXT NOT NULL,
        durationSeconds REAL NOT NULL,
        recordingModeRaw TEXT NOT NULL,
        groupName TEXT NOT NULL,
        sourcePath TEXT
    ) STRICT)"_s);
    // With the disc first and the number second, one disc's tracks can be read in order without a
    // sort.
    connection.run(u"CREATE INDEX MDTrackOfDisc ON MDTrack (disc, trackNumber)"_s);

    // The disc is the primary key, so it has one cover at most; a disc without a cover has no row.
    connection.run(uR"(CREATE TABLE MiniDiscArtwork (
        disc TEXT PRIMARY KEY NOT NULL REFERENCES MiniDisc ON DELETE CASCADE,
        data BLOB NOT NULL
    ) STRICT)"_s);
}

} // namespace Orvane
