/*
 * Keeps the MiniDisc collection in the database: discs, their tracks and their covers. Creating
 * and updating follow one path inside a transaction: the number is validated, saveContents()
 * writes the disc, its sort keys, tracks and cover, and the stored disc is read back. Listing
 * shares records held in memory and uses `updatedAt` to see which of them are out of date, so a
 * change to anything a MiniDisc record holds has to move that time. Broken rules, such as a
 * duplicate number, are thrown as RepositoryError, which leaves the function before its commit.
 */
#include "minidiscrepository.h"

#include "minidiscschema.h"
#include "netmddiscinfo.h"

#include "base/newid.h"
#include "base/textorder.h"
#include "logging/logging.h"

#include <QSet>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Nobody types it: it separates the names in a list of groups, and in the searched text it keeps a search
// from matching across two fields.
constexpr QChar separator(0x1f);

// readDisc() reads these by position, so both lists must change together.
constexpr QLatin1StringView discColumns {
    "id, mdNumber, discTitle, artist, album, year, genre, discColorRaw, "
    "manufacturer, discTypeRaw, recordingModeRaw, notes, groups, createdAt, "
    "updatedAt, trackCount, totalDurationSeconds, artworkVersion"
};

MiniDisc readDisc(const DatabaseQuery &query)
{
    MiniDisc disc;
    QString color, type, mode, groups;
    query.read(disc.id, disc.mdNumber, disc.discTitle, disc.artist, disc.album, disc.year, disc.genre, color,
        disc.manufacturer, type, mode, disc.notes, groups, disc.createdAt, disc.updatedAt, disc.trackCount,
        disc.totalDurationSeconds, disc.artworkVersion);
    // Text that no enumerator has, or no longer has, falls back to a neutral value instead of
    // making the disc unreadable.
    disc.discColor = discColor(color).value_or(DiscColor::Other);
    disc.discType = discType(type).value_or(DiscType::Unknown);
    disc.recordingMode = recordingMode(mode).value_or(RecordingMode::Unknown);
    // An empty column would otherwise yield one group with an empty name.
    disc.groups = groups.split(separator, Qt::SkipEmptyParts);
    return disc;
}

// The selection becomes part of the SQL as it stands, so values belong in placeholders and are
// passed separately. An empty selection reads all discs.
template <class... Values>
std::vector<MiniDisc> readDiscs(
    DatabaseConnection &connection, const QString &selection, const Values &...values)
{
    DatabaseQuery query(connection, u"SELECT %1 FROM MiniDisc %2"_s.arg(discColumns, selection));
    query.run(values...);
    std::vector<MiniDisc> discs;
    while (query.next())
        discs.push_back(readDisc(query));
    return discs;
}

// What lists are sorted and searched by.
void saveSortKeys(DatabaseConnection &connection, const QString &id, const MiniDiscEntry &disc)
{
    // Manufacturer and notes are left out, so a search doesn't find them.
    const QString searched
        = QStringList { disc.mdNumber, disc.discTitle, disc.artist, disc.album, disc.genre }.join(separator);
    // The folded number serves the check for duplicates and nextMDNumber(), the folded title
    // serves matchingDiscs(), and the searched text serves fetch(). Each of them has to fold its
    // own side with withoutCase() too.
    connection.run(
        u"UPDATE MiniDisc SET mdNumberKey = ?, mdNumberFolded = ?, discTitleFolded = ?, searchText = ? "
        "WHERE id = ?"_s,
        TextOrder::sortKey(disc.mdNumber), TextOrder::withoutCase(disc.mdNumber),
        TextOrder::withoutCase(disc.discTitle), TextOrder::withoutCase(searched), id);
}

// The text must contain %1, which the number replaces.
void log(const QString &text, const QString &mdNumber)
{
    qCInfo(AppLogger::database).noquote() << text.arg(mdNumber);
}

} // namespace

// Leaves `updatedAt` alone, since a MiniDisc record holds none of these keys and the shared
// records stay valid. It opens no transaction of its own.
void renewMiniDiscSortKeys(DatabaseConnection &connection)
{
    for (const MiniDisc &disc : readDiscs(connection, {}))
        saveSortKeys(connection, disc.id, disc);
}

RepositoryError RepositoryError::discNotFound()
{
    return RepositoryError(tr("Die MiniDisc wurde nicht gefunden."));
}

RepositoryError RepositoryError::emptyMDNumber()
{
    return RepositoryError(tr("Bitte eine MD-Nummer eingeben."));
}

RepositoryError RepositoryError::duplicateMDNumber()
{
    return RepositoryError(tr("Diese MD-Nummer ist bereits vergeben."));
}

MiniDiscRepository::MiniDiscRepository(const OrvaneDatabase &database)
    : m_connection(database)
{
    // What the user typed must survive a power failure; a scan could read its files again.
    m_connection.run(u"PRAGMA synchronous = FULL"_s);
}

// Reads only id and time for each disc in the list, and a whole record only where the one in
// memory is absent or out of date.
MiniDiscList MiniDiscRepository::fetch(const QString &searchText)
{
    // Fills the memory with one query, where the loop below would otherwise need a find() for each
    // disc.
    if (m_known.isEmpty()) {
        for (const MiniDisc &disc : readDiscs(m_connection, {}))
            m_known.insert(disc.id, std::make_shared<const MiniDisc>(disc));
    }
    // Blanks alone count as no search, and the condition is then left out together with its value.
    const QString wanted = TextOrder::withoutCase(searchText.trimmed());
    // The id settles the order of discs with equal keys, so that it is the same each time.
    DatabaseQuery query(m_connection,
        u"SELECT id, updatedAt FROM MiniDisc %1 ORDER BY mdNumberKey, id"_s.arg(
            wanted.isEmpty() ? QString() : u"WHERE instr(searchText, ?)"_s));
    if (wanted.isEmpty())
        query.run();
    else
        query.run(wanted);
    MiniDiscList discs;
    QString id;
    QDateTime updatedAt;
    while (query.next()) {
        query.read(id, updatedAt);
        // For an id not met before, this adds an empty pointer, which the next condition then
        // fills.
        std::shared_ptr<const MiniDisc> &disc = m_known[id];
        if (!disc || disc->updatedAt != updatedAt) {
            const std::optional<MiniDisc> changed = find(id);
            // Removed since the list was begun.
            if (!changed)
                continue;
            // Puts a new record in place of the old one instead of changing it, so lists handed
            // out earlier keep what they showed.
            disc = std::make_shared<const MiniDisc>(*changed);
        }
        discs.push_back(disc);
    }
    return discs;
}

std::optional<MiniDisc> MiniDiscRepository::find(const QString &id)
{
    const std::vector<MiniDisc> found = readDiscs(m_connection, u"WHERE id = ?"_s, id);
    return found.empty() ? std::nullopt : std::optional(found.front());
}

// The database narrows the choice by title and number of tracks, and the lengths then decide.
// Several discs may remain, and a disc without tracks matches by its title alone.
std::vector<MiniDisc> MiniDiscRepository::matchingDiscs(const NetMDDiscInfo &disc)
{
    std::vector<MiniDisc> matches = readDiscs(m_connection,
        u"WHERE discTitleFolded = ? AND trackCount = ? ORDER BY mdNumberKey, id"_s,
        // Stored titles are trimmed as well.
        TextOrder::withoutCase(disc.title.trimmed()), disc.tracks.size());
    // Allows for rounding: 200.4 and 201.3 seconds count as equal, 200 and 201 do not.
    const auto lastsAsLong = [](const MDTrack &stored, const NetMDTrackInfo &read) {
        return std::abs(stored.durationSeconds - read.durationSeconds) < 1;
    };
    // Compares track by track in order, so the same lengths in another order are no match.
    std::erase_if(matches, [&](const MiniDisc &candidate) {
        return !std::ranges::equal(tracks(candidate.id), disc.tracks, lastsAsLong);
    });
    return matches;
}

// Tracks with the same number keep the order in which saveTracks() inserted them, through the
// rowid. An unknown disc gives an empty list.
std::vector<MDTrack> MiniDiscRepository::tracks(const QString &discID)
{
    DatabaseQuery query(m_connection,
        u"SELECT id, trackNumber, title, artist, album, durationSeconds, recordingModeRaw, groupName, "
        "sourcePath FROM MDTrack WHERE disc = ? ORDER BY trackNumber, rowid"_s);
    query.run(discID);
    std::vector<MDTrack> tracks;
    while (query.next()) {
        MDTrack &track = tracks.emplace_back();
        QString mode;
        query.read(track.id, track.trackNumber, track.title, track.artist, track.album, track.durationSeconds,
            mode, track.groupName, track.sourcePath);
        track.recordingMode = recordingMode(mode).value_or(RecordingMode::Unknown);
    }
    return tracks;
}

// Empty when the disc has no cover. saveContents() compares with this to see whether the cover has
// changed.
QByteArray MiniDiscRepository::artwork(const QString &discID)
{
    DatabaseQuery query(m_connection, u"SELECT data FROM MiniDiscArtwork WHERE disc = ?"_s);
    query.run(discID);
    QByteArray data;
    if (query.next())
        query.read(data);
    return data;
}

// Gathers the disc, its tracks and its cover into a form for editing; absent when there is no such
// disc.
std::optional<DiscDraft> MiniDiscRepository::draft(const QString &discID)
{
    const std::optional<MiniDisc> disc = find(discID);
    return disc ? std::optional(DiscDraft(*disc, tracks(discID), artwork(discID))) : std::nullopt;
}

// Finds the lowest free number, gaps included: with MD-0001 and MD-0003 taken it returns MD-0002.
// Nothing is reserved, so validatedMDNumber() still checks the number on saving.
QString MiniDiscRepository::nextMDNumber()
{
    DatabaseQuery query(m_connection, u"SELECT mdNumberFolded FROM MiniDisc"_s);
    query.run();
    QSet<QString> taken;
    while (query.next()) {
        QString number;
        query.read(number);
        taken.insert(number);
    }
    for (int number = 1;; ++number) {
        // Four digits are the least, not the limit: after MD-9999 comes MD-10000.
        const QString candidate = u"MD-%1"_s.arg(number, 4, 10, QChar(u'0'));
        // Folded like the stored numbers, so that "md-0001" also counts as taken.
        if (!taken.contains(TextOrder::withoutCase(candidate)))
            return candidate;
    }
}

// Inserts a bare row first, because saveContents() only updates, and leaves the rest to the path
// that update() takes as well.
MiniDisc MiniDiscRepository::create(const DiscDraft &draft)
{
    DatabaseTransaction transaction(m_connection);
    const QString id = newID();
    const QString number = validatedMDNumber(draft.mdNumber, id);
    const QDateTime now = QDateTime::currentDateTime();
    m_connection.run(u"INSERT INTO MiniDisc (id, mdNumber, createdAt) VALUES (?, ?, ?)"_s, id, number, now);
    const MiniDisc disc = saveContents(id, number, draft, now);
    transaction.commit();
    // Logged after the commit, so that the entry speaks only of a disc that is really stored.
    log(u"MiniDisc %1 angelegt"_s, number);
    return disc;
}

MiniDisc MiniDiscRepository::update(const QString &id, const DiscDraft &draft)
{
    DatabaseTransaction transaction(m_connection);
    // Without this check the UPDATE would match no row and pass without an error.
    if (!find(id))
        throw RepositoryError::discNotFound();
    const QString number = validatedMDNumber(draft.mdNumber, id);
    const MiniDisc disc = saveContents(id, number, draft, QDateTime::currentDateTime());
    transaction.commit();
    log(u"MiniDisc %1 aktualisiert"_s, number);
    return disc;
}

void MiniDiscRepository::remove(const QString &id)
{
    DatabaseTransaction transaction(m_connection);
    // Read before it is deleted, since the log entry needs its number.
    const std::optional<MiniDisc> disc = find(id);
    if (!disc)
        throw RepositoryError::discNotFound();
    m_connection.run(u"DELETE FROM MiniDisc WHERE id = ?"_s, id);
    transaction.commit();
    log(u"MiniDisc %1 gelöscht"_s, disc->mdNumber);
}

// Returns the number as it is to be stored. Callers run it in the transaction that also writes the
// number, so check and write belong together.
QString MiniDiscRepository::validatedMDNumber(const QString &number, const QString &ownID)
{
    const QString trimmed = number.trimmed();
    if (trimmed.isEmpty())
        throw RepositoryError::emptyMDNumber();
    // A disc may keep its own number, or change only its case, because its own id is left out. For
    // other discs "md-0007" and "MD-0007" are the same.
    DatabaseQuery others(m_connection, u"SELECT 1 FROM MiniDisc WHERE mdNumberFolded = ? AND id <> ?"_s);
    others.run(TextOrder::withoutCase(trimmed), ownID);
    if (others.next())
        throw RepositoryError::duplicateMDNumber();
    return trimmed;
}

// Needs a row with this id and an open transaction, since it writes in several steps that must
// succeed together.
MiniDisc MiniDiscRepository::saveContents(
    const QString &id, const QString &number, const DiscDraft &draft, const QDateTime &now)
{
    // Works on a copy, so number and title take their stored form and the draft stays as it was.
    MiniDiscEntry disc = draft;
    disc.mdNumber = number;
    disc.discTitle = draft.discTitle.trimmed();
    // fetch() sees a change only by a different time. If the stored time is 5000 and the clock was
    // set back to 4000, the new time is 5001.
    m_connection.run(
        u"UPDATE MiniDisc SET mdNumber = ?, discTitle = ?, artist = ?, album = ?, year = ?, genre = ?, "
        "discColorRaw = ?, manufacturer = ?, discTypeRaw = ?, recordingModeRaw = ?, notes = ?, "
        // Another time for each change, whatever the clock says.
        "groups = ?, updatedAt = max(?, updatedAt + 1) WHERE id = ?"_s,
        disc.mdNumber, disc.discTitle, disc.artist, disc.album, disc.year, disc.genre,
        rawValue(disc.discColor), disc.manufacturer, rawValue(disc.discType), rawValue(disc.recordingMode),
        disc.notes, draft.normalizedGroups().join(separator), now, id);
    // Uses the trimmed copy, so that the keys fit the values just stored.
    saveSortKeys(m_connection, id, disc);
    saveTracks(id, draft.tracks);
    // An unchanged cover is not written again and so keeps its version.
    if (draft.artworkData != artwork(id))
        saveArtwork(id, draft.artworkData, now);
    // Read again for what only the database knows by now: the time, the number of tracks, the
    // total and the cover's version.
    return find(id).value();
}

// Replaces all tracks of the disc instead of comparing them. Their ids come from the draft, so a
// track keeps its id when the draft does.
void MiniDiscRepository::saveTracks(const QString &discID, const std::vector<TrackDraft> &tracks)
{
    m_connection.run(u"DELETE FROM MDTrack WHERE disc = ?"_s, discID);
    DatabaseQuery insert(m_connection,
        u"INSERT INTO MDTrack (id, disc, trackNumber, title, artist, album, durationSeconds, "
        "recordingModeRaw, groupName, sourcePath) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)"_s);
    double total = 0;
    // The total adds up the corrected lengths, so it agrees with the stored tracks. A length of -3
    // counts as 0, and so does "not a number", because comparing it with 0 gives false.
    for (const TrackDraft &track : tracks) {
        // Neither below zero nor "not a number".
        const double duration = track.durationSeconds >= 0 ? track.durationSeconds : 0;
        insert.run(track.id, discID, track.trackNumber, track.title.trimmed(), track.artist, track.album,
            duration, rawValue(track.recordingMode), track.groupName, track.sourcePath);
        total += duration;
    }
    // Stored with the disc, so that lists need not read the tracks and matchingDiscs() can select
    // by their number.
    m_connection.run(u"UPDATE MiniDisc SET trackCount = ?, totalDurationSeconds = ? WHERE id = ?"_s,
        tracks.size(), total, discID);
}

// Deletes before inserting, so a new cover takes the place of the old one; empty data just removes
// it.
void MiniDiscRepository::saveArtwork(const QString &discID, const QByteArray &data, const QDateTime &now)
{
    m_connection.run(u"DELETE FROM MiniDiscArtwork WHERE disc = ?"_s, discID);
    if (!data.isEmpty())
        m_connection.run(u"INSERT INTO MiniDiscArtwork (disc, data) VALUES (?, ?)"_s, discID, data);
    // The time in milliseconds serves as the version, and 0 is kept for a disc without a cover.
    m_connection.run(u"UPDATE MiniDisc SET artworkVersion = ? WHERE id = ?"_s,
        data.isEmpty() ? 0 : now.toMSecsSinceEpoch(), discID);
}

// Opens a repository for this one call. A database error is logged and gives empty data, which a
// caller can't tell from a disc without a cover.
QByteArray discArtwork(const OrvaneDatabase &database, const QString &discID)
{
    try {
        return MiniDiscRepository(database).artwork(discID);
    } catch (const DatabaseError &error) {
        qCWarning(AppLogger::database).noquote() << error.description();
        return {};
    }
}

} // namespace Orvane
