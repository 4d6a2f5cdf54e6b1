#include "mediatracktable.h"

#include "audio/mediametadatanormalizer.h"
#include "base/textorder.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

template <class Owner, class Value>
struct Column
{
    const char *name;
    const char *type;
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

QString joinedColumns(QString (*text)(const char *name, const char *type))
{
    const auto join = [&](const auto &...columns) {
        return QStringList { text(columns.name, columns.type)... }.join(u", "_s);
    };
    return std::apply(join, trackColumns);
}

QString columnNames()
{
    return joinedColumns([](const char *name, const char *) { return QString::fromLatin1(name); });
}

constexpr qint64 manyMatches = 2'000;

struct Order
{
    const char *name;
    const char *columns;
};

// By MediaTrackSort. Each order is an index; SQLite's own row number separates equal rows.
constexpr std::array orders {
    Order { "MediaTrackByTitle", "titleKey, artistKey" },
    Order { "MediaTrackByArtist", "artistKey, albumTitleKey, trackNumber IS NULL, trackNumber" },
    Order { "MediaTrackByAlbum",
        "albumTitleKey, discNumber IS NULL, discNumber, trackNumber IS NULL, trackNumber, fileNameKey" },
    Order { "MediaTrackByYear", "year IS NULL, year, albumTitleKey" },
    Order { "MediaTrackByDuration", "durationSeconds, titleKey" },
};
static_assert(orders.size() == allMediaTrackSorts.size());

void createOrders(DatabaseConnection &connection)
{
    for (const Order &order : orders)
        connection.run(u"CREATE INDEX %1 ON MediaTrack (%2) WHERE isAvailable"_s.arg(
            QLatin1StringView(order.name), QLatin1StringView(order.columns)));
}

// Passes on the values of the columns from titleKey on.
template <class Function>
void derive(const MediaTrack &track, Function function)
{
    function(TextOrder::sortKey(track.title), TextOrder::sortKey(track.artist),
        TextOrder::sortKey(track.album), TextOrder::sortKey(track.fileName),
        searchedText({ track.title, track.artist, track.album, track.genre }));
}

MediaTrack readTrack(const DatabaseQuery &query)
{
    MediaTrack track;
    std::apply([&](const auto &...columns) { query.read(track.*columns.field...); }, trackColumns);
    return track;
}

} // namespace

void createMediaTrackTable(DatabaseConnection &connection)
{
    const QString columns = joinedColumns([](const char *name, const char *type) {
        return QString::fromLatin1(name) + u' ' + QLatin1StringView(type);
    });
    connection.run(uR"(CREATE TABLE MediaTrack (
        %1,
        titleKey BLOB NOT NULL,
        artistKey BLOB NOT NULL,
        albumTitleKey BLOB NOT NULL,
        fileNameKey BLOB NOT NULL,
        searchText TEXT NOT NULL,
        UNIQUE (sourceID, relativePath)
    ) STRICT)"_s.arg(columns));
    // With the searched text, so that a search reads through this index alone.
    connection.run(u"CREATE INDEX MediaTrackOfAlbum ON MediaTrack (albumKey, searchText)"_s);
    connection.run(u"CREATE INDEX MediaTrackOfArtist ON MediaTrack (artist)"_s);
    connection.run(u"CREATE INDEX MediaTrackOfAlbumArtist ON MediaTrack (albumArtist)"_s);
    createOrders(connection);
}

void renewMediaTrackSortKeys(DatabaseConnection &connection)
{
    // Rebuilt at the end they cost a fraction of changing every row in them.
    for (const Order &order : orders)
        connection.run(u"DROP INDEX %1"_s.arg(QLatin1StringView(order.name)));
    DatabaseQuery update(connection,
        u"UPDATE MediaTrack SET titleKey = ?, artistKey = ?, albumTitleKey = ?, fileNameKey = ?, "
        "searchText = ? WHERE rowid = ?"_s);
    DatabaseQuery next(connection,
        u"SELECT rowid, title, artist, album, fileName, genre FROM MediaTrack WHERE rowid > ? ORDER BY rowid "
        "LIMIT 500"_s);
    qint64 last = 0;
    std::vector<std::pair<qint64, MediaTrack>> batch;
    do {
        batch.clear();
        next.run(last);
        while (next.next()) {
            auto &[place, track] = batch.emplace_back();
            next.read(place, track.title, track.artist, track.album, track.fileName, track.genre);
        }
        for (const auto &[place, track] : batch) {
            last = place;
            derive(track, [&](const auto &...values) { update.run(values..., last); });
        }
    } while (!batch.empty());
    createOrders(connection);
}

MediaTrackWriter::MediaTrackWriter(DatabaseConnection &connection)
    : m_query(connection, [] {
        const QString columns
            = columnNames() + u", titleKey, artistKey, albumTitleKey, fileNameKey, searchText"_s;
        QStringList places;
        QStringList changes;
        for (const QString &column : columns.split(u", "_s)) {
            // An absent cover refers to nothing.
            places << (column == "artwork"_L1 ? u"nullif(?, '')"_s : u"?"_s);
            if (column != "id"_L1)
                changes << u"%1 = excluded.%1"_s.arg(column);
        }
        return u"INSERT INTO MediaTrack (%1) VALUES (%2) ON CONFLICT DO UPDATE SET %3"_s.arg(
            columns, places.join(u','), changes.join(u','));
    }())
{
}

void MediaTrackWriter::write(const MediaTrack &track)
{
    derive(track, [&](const auto &...derived) {
        const auto run = [&](const auto &...columns) { m_query.run(track.*columns.field..., derived...); };
        std::apply(run, trackColumns);
    });
}

QString mediaAlbumKey(const QString &sourceID, const QString &relativePath)
{
    return u"folder|%1|"_s.arg(sourceID)
        + MediaMetadataNormalizer::albumDirectoryIdentity(relativePath)
              .normalized(QString::NormalizationForm_C);
}

std::optional<MediaTrack> readMediaTrack(DatabaseConnection &connection, const QString &id)
{
    DatabaseQuery query(connection, u"SELECT %1 FROM MediaTrack WHERE id = ?"_s.arg(columnNames()));
    query.run(id);
    return query.next() ? std::optional(readTrack(query)) : std::nullopt;
}

std::vector<MediaTrack> readMediaTracks(DatabaseConnection &connection, const MediaTrackFilter &filter,
    MediaTrackSort sort, qint64 offset, qint64 limit)
{
    const QLatin1StringView order(orders[size_t(filter.albumKey ? MediaTrackSort::Album : sort)].columns);
    const auto read = [&](QStringView condition, const auto &...values) {
        // The page is chosen in the index alone; only its own rows are then read.
        DatabaseQuery query(connection,
            u"SELECT %1 FROM (SELECT rowid AS place FROM MediaTrack WHERE isAvailable AND %2 "
            "ORDER BY %3, rowid LIMIT ? OFFSET ?) CROSS JOIN MediaTrack ON MediaTrack.rowid = place ORDER BY %3, place"_s
                .arg(columnNames(), condition, order));
        query.run(values..., limit, offset);
        std::vector<MediaTrack> tracks;
        while (query.next())
            tracks.push_back(readTrack(query));
        return tracks;
    };
    if (filter.albumKey)
        return read(u"albumKey = ?", *filter.albumKey);
    if (filter.artist)
        return read(u"(artist = ? OR albumArtist = ?)", *filter.artist, *filter.artist);
    const QString wanted = foldedSearch(filter.search);
    if (wanted.isEmpty())
        return read(u"TRUE");
    DatabaseQuery search(connection,
        u"SELECT rowid FROM MediaTrack INDEXED BY MediaTrackOfAlbum WHERE %1 LIMIT ?"_s.arg(containsSearch));
    search.run(wanted, manyMatches);
    QStringList places;
    while (search.next())
        search.read(places.emplace_back());
    // Few matches are sorted; many soon fill a page when all rows are tried in their order.
    if (places.size() < manyMatches)
        return read(u"rowid IN (SELECT value FROM json_each(?))", u"[%1]"_s.arg(places.join(u',')));
    return read(containsSearch, wanted);
}

QString foldedSearch(const QString &search) { return TextOrder::withoutCaseAndAccents(search.trimmed()); }

QString searchedText(const QStringList &fields)
{
    // A character that nobody types keeps a search from matching across two fields.
    return TextOrder::withoutCaseAndAccents(fields.join(QChar(0x1f)));
}

} // namespace Orvane
