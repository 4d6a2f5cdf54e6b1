/*
 * Defines the table of tracks and carries MediaTrack records into and out of it. One tuple of
 * columns drives the CREATE TABLE statement, the SELECT list and the bound values, so the three
 * agree on names and order. On each write and on each renewal, derive() computes the sort keys and
 * the searched text that belong to the columns in derivedColumns. The writer first tries to insert
 * a track and falls back to an update when a row is already in its way.
 */
#include "mediatracktable.h"

#include "mediatracklists.h"

#include "audio/mediametadatanormalizer.h"
#include "base/textorder.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Ties a column to the member that holds its value. Both types are deduced from the member
// pointer, so text, numbers and optional values can stand in one tuple.
template <class Owner, class Value>
struct Column
{
    // Must hold no ", ", since writtenColumns() splits the joined names there.
    const char *name;
    // Goes into CREATE TABLE only, constraints included.
    const char *type;
    // Applied to a track as `track.*field`, to read the member when writing and to fill it when
    // reading.
    Value Owner::*field;
};

// All that is stored of a track, in one order for the table, for reading and for writing.
constexpr std::tuple trackColumns {
    Column { "id", "TEXT PRIMARY KEY NOT NULL", &MediaTrack::id },
    Column { "sourceID", "TEXT NOT NULL REFERENCES MediaSource ON DELETE CASCADE", &MediaTrack::sourceID },
    Column { "relativePath", "TEXT NOT NULL", &MediaTrack::relativePath },
    Column { "fileName", "TEXT NOT NULL", &MediaTrack::fileName },
    Column { "title", "TEXT NOT NULL", &MediaTrack::title },
    Column { "artist", "TEXT NOT NULL", &MediaTrack::artist },
    Column { "albumArtist", "TEXT NOT NULL", &MediaTrack::albumArtist },
    Column { "album", "TEXT NOT NULL", &MediaTrack::album },
    Column { "hasInferredAlbumArtist", "INTEGER NOT NULL", &MediaTrack::hasInferredAlbumArtist },
    Column { "albumKey", "TEXT NOT NULL", &MediaTrack::albumKey },
    Column { "trackNumber", "INTEGER", &MediaTrack::trackNumber },
    Column { "discNumber", "INTEGER", &MediaTrack::discNumber },
    Column { "year", "INTEGER", &MediaTrack::year },
    Column { "genre", "TEXT NOT NULL", &MediaTrack::genre },
    Column { "durationSeconds", "REAL NOT NULL", &MediaTrack::durationSeconds },
    Column { "codec", "TEXT NOT NULL", &MediaTrack::codec },
    Column { "bitrate", "INTEGER", &MediaTrack::bitrate },
    Column { "sampleRate", "REAL", &MediaTrack::sampleRate },
    Column { "channelCount", "INTEGER", &MediaTrack::channelCount },
    Column { "fileSize", "INTEGER NOT NULL", &MediaTrack::fileSize },
    Column { "sourceModifiedAt", "INTEGER NOT NULL", &MediaTrack::modifiedAt },
    Column { "indexedAt", "INTEGER NOT NULL", &MediaTrack::indexedAt },
    Column { "isAvailable", "INTEGER NOT NULL", &MediaTrack::isAvailable },
    Column { "artwork", "TEXT REFERENCES MediaArtwork", &MediaTrack::artwork },
};

// Takes a plain function pointer, so a lambda passed here can't capture anything.
QString joinedColumns(QString (*text)(const char *name, const char *type))
{
    // The tuple's elements arrive as a parameter pack, and the braces evaluate their texts from
    // left to right, which keeps the order of the tuple.
    const auto join = [&](const auto &...columns) {
        return QStringList { text(columns.name, columns.type)... }.join(u", "_s);
    };
    return std::apply(join, trackColumns);
}

QString columnNames()
{
    return joinedColumns([](const char *name, const char *) { return QString::fromLatin1(name); });
}

// Names the values that derive() passes on, in the same order. A change here needs the same change
// there, in the table and in the number of placeholders in renewMediaTrackSortKeys().
constexpr QLatin1StringView derivedColumns { "titleKey, artistKey, albumTitleKey, fileNameKey, searchText" };

// The id comes first, and the writer's update relies on that when it drops the first entry with
// sliced(1).
QStringList writtenColumns() { return (columnNames() + u", "_s + derivedColumns).split(u", "_s); }

QStringList writtenValues()
{
    // Starts from the names, so that there is one placeholder for each column, at the same
    // position.
    QStringList values = writtenColumns();
    for (QString &value : values) {
        // An absent cover refers to nothing.
        value = value == "artwork"_L1 ? u"nullif(?, '')"_s : u"?"_s;
    }
    return values;
}

// Passes on the values of the derived columns.
template <class Function>
void derive(const MediaTrack &track, Function function)
{
    // The order is that of derivedColumns. Values are bound by position, so swapping two keys
    // would store them in each other's columns without an error.
    function(TextOrder::sortKey(track.title), TextOrder::sortKey(track.artist),
        TextOrder::sortKey(track.album), TextOrder::sortKey(track.fileName),
        searchedText({ track.title, track.artist, track.album, track.genre }));
}

} // namespace

// The rule that a source has each relative path once is what the writer's insert runs into when a
// file is known under another id.
void createMediaTrackTable(DatabaseConnection &connection)
{
    const QString columns = joinedColumns([](const char *name, const char *type) {
        return QString::fromLatin1(name) + u' ' + QLatin1StringView(type);
    });
    // The three order columns are generated: SQLite computes them on reading, and no write may
    // name them. Track number 7 gives 7, an absent one gives 4294967296 and so comes after every
    // ordinary number.
    connection.run(uR"(CREATE TABLE MediaTrack (
        %1,
        titleKey BLOB NOT NULL,
        artistKey BLOB NOT NULL,
        albumTitleKey BLOB NOT NULL,
        fileNameKey BLOB NOT NULL,
        searchText TEXT NOT NULL,
        discOrder INTEGER AS (ifnull(discNumber, %2)),
        trackOrder INTEGER AS (ifnull(trackNumber, %2)),
        yearOrder INTEGER AS (ifnull(year, %2)),
        UNIQUE (sourceID, relativePath)
    ) STRICT)"_s.arg(columns)
                       .arg(missingNumberOrder));
    // With the searched text, so that a search reads through this index alone.
    connection.run(u"CREATE INDEX MediaTrackOfAlbum ON MediaTrack (albumKey, searchText)"_s);
    createMediaTrackIndexes(connection);
}

// Works through the table in batches of up to 200. The caller passes each returned place to the
// next call: with rowids 1 to 450, starting from 0, the calls return 200, 400, 450 and then
// nothing.
std::optional<qint64> renewMediaTrackSortKeys(DatabaseConnection &connection, qint64 after)
{
    DatabaseTransaction transaction(connection);
    DatabaseQuery next(connection,
        u"SELECT %1 FROM MediaTrack WHERE rowid > ? ORDER BY rowid LIMIT 200"_s.arg(mediaTrackColumns()));
    next.run(after);
    // The batch is read to its end before the first update, so no row changes under the running
    // SELECT.
    std::vector<MediaTrack> batch;
    while (next.next())
        batch.push_back(readMediaTrack(next));
    // Nothing has been written at this point, so there is nothing to commit.
    if (batch.empty())
        return {};
    // Five placeholders for the five derived columns, then the rowid that readMediaTrack() put
    // into `place`.
    DatabaseQuery update(
        connection, u"UPDATE MediaTrack SET (%1) = (?, ?, ?, ?, ?) WHERE rowid = ?"_s.arg(derivedColumns));
    for (const MediaTrack &track : batch)
        derive(track, [&](const auto &...values) { update.run(values..., track.place); });
    transaction.commit();
    // Rows come in order of rowid, so the last one has the highest place and the next batch
    // neither repeats nor skips a track.
    return batch.back().place;
}

// One statement for both would have SQLite keep a copy of every
// page that it changes, which costs a third of the time.
MediaTrackWriter::MediaTrackWriter(DatabaseConnection &connection)
    : m_insert(connection,
        u"INSERT INTO MediaTrack (%1) VALUES (%2) ON CONFLICT DO NOTHING"_s.arg(
            writtenColumns().join(u','), writtenValues().join(u',')))
    , m_update(connection,
          u"WITH written (id) AS (VALUES (?)) UPDATE MediaTrack SET (%1) = (%2) "
          "WHERE (id = (SELECT id FROM written) OR (sourceID = ? AND relativePath = ?)) "
          "AND NOT (indexedAt > ? AND indexedAt <= ?)"_s.arg(
              writtenColumns().sliced(1).join(u','), writtenValues().sliced(1).join(u',')))
    , m_now(QDateTime::currentDateTimeUtc())
{
}

// Binds the stored members in the order of the tuple, then the derived values, just as
// writtenColumns() lists them.
void MediaTrackWriter::write(const MediaTrack &track)
{
    derive(track, [&](const auto &...derived) {
        const auto run = [&](const auto &...columns) {
            // Changes no row when the id, or the path within its source, is taken. DO NOTHING
            // covers only such conflicts; a broken foreign key still fails.
            m_insert.run(track.*columns.field..., derived...);
            // The first value, the id, goes into `written` and serves only to find the row, which
            // is why a known file keeps its own id. With a track indexed at 10:00 and a writer
            // made at 10:10, a row indexed at 10:05 stays as it is, while rows of 09:50 or 11:00
            // are overwritten.
            if (m_insert.changedRows() == 0)
                m_update.run(track.*columns.field..., derived..., track.sourceID, track.relativePath,
                    track.indexedAt, m_now);
        };
        std::apply(run, trackColumns);
    });
}

// Names an album by its source and directory. The directory is brought to composed form, because
// "ü" may arrive as one character or as "u" with a combining mark, and the two would otherwise
// make two albums.
QString mediaAlbumKey(const QString &sourceID, const QString &relativePath)
{
    return u"folder|%1|"_s.arg(sourceID)
        + MediaMetadataNormalizer::albumDirectoryIdentity(relativePath)
              .normalized(QString::NormalizationForm_C);
}

// The rowid comes first because readMediaTrack() reads it first. It carries the table's name since
// ordinary SQLite tables all have a rowid, which would be ambiguous in a join.
const QString &mediaTrackColumns()
{
    static const QString columns = u"MediaTrack.rowid, "_s + columnNames();
    return columns;
}

// Expects a query that stands on a row and selects mediaTrackColumns() in that order. The values
// reach the members through the pointers in the tuple.
MediaTrack readMediaTrack(const DatabaseQuery &query)
{
    MediaTrack track;
    const auto read = [&](const auto &...columns) { query.read(track.place, track.*columns.field...); };
    std::apply(read, trackColumns);
    return track;
}

// Must fold just as searchedText() does, or stored text would no longer match. A search of blanks
// alone becomes empty.
QString foldedSearch(const QString &search) { return TextOrder::withoutCaseAndAccents(search.trimmed()); }

// With title "Blue" and artist "Train", a search for "e t" doesn't match. Rows keep their old text
// when the folding changes, until renewMediaTrackSortKeys() has gone over them.
QString searchedText(const QStringList &fields)
{
    // A character that nobody types keeps a search from matching across two fields.
    return TextOrder::withoutCaseAndAccents(fields.join(QChar(0x1f)));
}

} // namespace Orvane
