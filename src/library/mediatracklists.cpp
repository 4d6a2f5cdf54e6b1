/*
 * Reads pages of tracks in five orders, each backed by an index. The filter decides the condition,
 * and a given last row adds a comparison that resumes behind it; one statement builder then
 * fetches the page. Searches first go through the text of all tracks, held in memory as one string
 * and loaded again once the database has changed. An order's columns, its question marks and the
 * values from withOrderValues must agree in number and sequence.
 */
#include "mediatracklists.h"

#include "mediatracktable.h"

#include "base/textorder.h"

#include <cstring>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Fewer matches are sorted; more soon fill a page when all tracks are tried in their order.
constexpr std::size_t manyMatches = 2'000;

struct Order
{
    const char *name;
    const char *columns;
    // A question mark for each.
    const char *places;
};

// By MediaTrackSort. SQLite's own row number separates equal rows.
constexpr std::array orders {
    Order { "MediaTrackByTitle", "titleKey, artistKey", "?, ?" },
    Order { "MediaTrackByArtist", "artistKey, albumTitleKey, trackOrder", "?, ?, ?" },
    Order { "MediaTrackByAlbum", "albumTitleKey, discOrder, trackOrder, fileNameKey", "?, ?, ?, ?" },
    Order { "MediaTrackByYear", "yearOrder, albumTitleKey", "?, ?" },
    Order { "MediaTrackByDuration", "durationSeconds, titleKey", "?, ?" },
};
// Checks the number only. The entries must follow the enum by hand, since read uses the sort as an
// index: Year is 3 and must meet MediaTrackByYear.
static_assert(orders.size() == allMediaTrackSorts.size());

// By name: the column.
constexpr std::array artistIndexes { std::pair { "MediaTrackOfArtist", "artist" },
    std::pair { "MediaTrackOfAlbumArtist", "albumArtist" } };

// Passes on what the order's columns hold for a track.
template <class Function>
void withOrderValues(MediaTrackSort sort, const MediaTrack &track, Function function)
{
    const auto key = [](const QString &text) { return TextOrder::sortKey(text); };
    // Must give what the order columns hold for a missing number. A NULL would leave the row
    // comparison undecided and could cut the list short.
    const auto number = [](std::optional<int> value) { return value ? qint64(*value) : missingNumberOrder; };
    switch (sort) {
    case MediaTrackSort::Title:
        return function(key(track.title), key(track.artist));
    case MediaTrackSort::Artist:
        return function(key(track.artist), key(track.album), number(track.trackNumber));
    case MediaTrackSort::Album:
        return function(
            key(track.album), number(track.discNumber), number(track.trackNumber), key(track.fileName));
    case MediaTrackSort::Year:
        return function(number(track.year), key(track.album));
    case MediaTrackSort::Duration:
        return function(track.durationSeconds, key(track.title));
    }
    Q_UNREACHABLE();
}

// 3 and 7 become "[3,7]". No places give "[]", because json_each rejects an empty string as
// malformed.
QString jsonList(const std::vector<qint64> &places)
{
    QString list;
    for (const qint64 place : places)
        list += (list.isEmpty() ? u'[' : u',') + QString::number(place);
    return list.isEmpty() ? u"[]"_s : list + u']';
}

} // namespace

void createMediaTrackIndexes(DatabaseConnection &connection)
{
    const auto create = [&](const char *name, const char *columns, QStringView condition) {
        connection.run(u"CREATE INDEX IF NOT EXISTS %1 ON MediaTrack (%2) %3"_s.arg(
            QLatin1StringView(name), QLatin1StringView(columns), condition));
    };
    // SQLite uses a partial index only for a query whose condition implies the index's own, so the
    // lists must repeat isAvailable.
    for (const Order &order : orders)
        create(order.name, order.columns, u"WHERE isAvailable");
    for (const auto &[name, column] : artistIndexes)
        create(name, column, {});
}

// No list names these indexes, so without them the pages stay the same and only take longer.
void dropMediaTrackIndexes(DatabaseConnection &connection)
{
    const auto drop = [&](const char *name) {
        connection.run(u"DROP INDEX IF EXISTS %1"_s.arg(QLatin1StringView(name)));
    };
    for (const Order &order : orders)
        drop(order.name);
    for (const auto &[name, column] : artistIndexes)
        drop(name);
}

// Gives each matching track once, in no list order and whether available or not. The wanted text
// must not be empty: memmem would find it even behind the last row.
std::vector<qint64> MediaTrackSearch::find(const QString &wanted)
{
    refresh();
    const QByteArray bytes = wanted.toUtf8();
    std::vector<qint64> places;
    const char *const begin = m_text.constData();
    const char *const end = begin + m_text.size();
    const char *from = begin;
    auto row = m_rows.cbegin();
    while (const void *found
        = ::memmem(from, std::size_t(end - from), bytes.constData(), std::size_t(bytes.size()))) {
        const qsizetype position = static_cast<const char *>(found) - begin;
        // An end is the offset behind the row's separator. With rows ending at 5 and 9, a match at
        // 5 belongs to the second, hence <=. Matches only move forward, so one pass over the rows
        // is enough.
        while (row->end <= position)
            ++row;
        places.push_back(row->place);
        from = begin + row->end;
    }
    return places;
}

void MediaTrackSearch::refresh()
{
    // Counts other connections' changes and this one's.
    DatabaseQuery current(m_connection, u"SELECT data_version, total_changes() FROM pragma_data_version"_s);
    current.run();
    current.next();
    std::pair<qint64, qint64> version;
    current.read(version.first, version.second);
    if (version == m_loadedVersion)
        return;
    // Unlike clear, truncate keeps the memory for the text that follows.
    m_text.truncate(0);
    m_rows.clear();
    // This index holds the searched text, so that nothing else is read.
    DatabaseQuery texts(m_connection,
        u"SELECT rowid, CAST(searchText AS BLOB) FROM MediaTrack INDEXED BY MediaTrackOfAlbum"_s);
    texts.run();
    while (texts.next()) {
        qint64 place = 0;
        QByteArray text;
        texts.read(place, text);
        // Keeps a search from matching across two tracks.
        m_text += text + '\x1e';
        m_rows.push_back({ place, m_text.size() });
    }
    // Set last, so that a load that throws is repeated by the next search.
    m_loadedVersion = version;
}

// An album's tracks come in album order, whatever sort is asked for. The last row must come from a
// list with the same filter and order.
std::vector<MediaTrack> MediaTrackLists::read(
    const MediaTrackFilter &filter, MediaTrackSort sort, const std::optional<MediaTrack> &after, qint64 limit)
{
    if (filter.albumKey)
        sort = MediaTrackSort::Album;
    const Order &order = orders[std::size_t(sort)];
    const QLatin1StringView columns(order.columns);
    // For titles this reads (titleKey, artistKey, rowid) > (?, ?, ?), compared from left to right:
    // of two tracks with equal keys, the one with the higher rowid follows. The last row need not
    // exist any more.
    const QString next
        = after ? u"(%1, rowid) > (%2, ?)"_s.arg(columns, QLatin1StringView(order.places)) : u"TRUE"_s;
    // Values are bound by position: the last row's order values and place, then the condition's,
    // then the limit.
    const auto run = [&](DatabaseQuery &query, const auto &...values) {
        if (after)
            withOrderValues(
                sort, *after, [&](const auto &...last) { query.run(last..., after->place, values...); });
        else
            query.run(values...);
    };
    // CROSS JOIN makes SQLite take the chosen rows first and look each up by rowid. The outer
    // ORDER BY is needed because a subquery's order does not bind the result.
    const auto page = [&](QStringView condition, const auto &...values) {
        // The page is chosen in the index alone; only its own rows are then read.
        DatabaseQuery query(m_connection,
            u"SELECT %1 FROM (SELECT rowid AS chosen FROM MediaTrack WHERE %2 AND isAvailable AND %3 "
            "ORDER BY %4, rowid LIMIT ?) CROSS JOIN MediaTrack ON MediaTrack.rowid = chosen ORDER BY %4, chosen"_s
                .arg(mediaTrackColumns(), next, condition, columns));
        run(query, values..., limit);
        std::vector<MediaTrack> tracks;
        while (query.next())
            tracks.push_back(readMediaTrack(query));
        return tracks;
    };
    if (filter.albumKey)
        return page(u"albumKey = ?", *filter.albumKey);
    // A track that matches on both sides still comes once, as this is a single condition; the name
    // is bound for each side.
    if (filter.artist)
        return page(u"(artist = ? OR albumArtist = ?)", *filter.artist, *filter.artist);
    const QString wanted = foldedSearch(filter.search);
    // Also keeps an empty text from reaching find.
    if (wanted.isEmpty())
        return page(u"TRUE");

    std::vector<qint64> places = m_search.find(wanted);
    if (places.size() > manyMatches) {
        // One flag for each rowid up to the highest match, so that testing a track takes a single
        // lookup.
        std::vector<bool> isMatch(std::size_t(*std::ranges::max_element(places)) + 1);
        for (const qint64 place : places)
            isMatch[std::size_t(place)] = true;
        places.clear();
        DatabaseQuery all(m_connection,
            u"SELECT rowid FROM MediaTrack WHERE %1 AND isAvailable ORDER BY %2, rowid"_s.arg(next, columns));
        run(all);
        qint64 place = 0;
        // Tracks come in list order from behind the last row, so the first matches are already
        // this page; the walk stops once it is full.
        while (qint64(places.size()) < limit && all.next()) {
            all.read(place);
            // A place beyond the flags is higher than any match.
            if (std::size_t(place) < isMatch.size() && isMatch[std::size_t(place)])
                places.push_back(place);
        }
    }
    // With few matches, page itself drops unavailable and earlier tracks; after the walk it only
    // reads and orders them.
    return page(u"rowid IN (SELECT value FROM json_each(?))", jsonList(places));
}

} // namespace Orvane
