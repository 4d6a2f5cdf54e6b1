/*
 * Keeps the index of the music folders in the database: sources, tracks, covers, and the albums
 * and artists derived from them. A scan's results come in batches through persist; finishScan then
 * removes what has disappeared, while abandonScan only restores the indexes. Imports end with
 * finishImport. As a batch into an empty index drops the tracks' indexes, one of these ends has to
 * follow. Tracks are stored relative to their source's folder, which may move; resolvedFolder
 * finds it again and stores its new place.
 */
#include "medialibraryrepository.h"

#include "mediaaggregates.h"
#include "mediatracktable.h"

#include "audio/mediametadatanormalizer.h"
#include "base/newid.h"
#include "base/sha256.h"
#include "base/textorder.h"
#include "logging/betadiagnosticsrecorder.h"

#include <QDir>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// readSource and the INSERT in addSource rely on this order; a new column has to be added in all
// three places.
constexpr QLatin1StringView sourceColumns {
    "id, displayName, lastKnownPath, filesystemIdentity, folderIdentity, "
    "lastScanAt, isActive, createdAt"
};

MediaSource readSource(const DatabaseQuery &query)
{
    MediaSource source;
    query.read(source.id, source.displayName, source.lastKnownPath, source.identity.filesystem,
        source.identity.folder, source.lastScanAt, source.isActive, source.createdAt);
    return source;
}

// "Artist/Album" for "/music" and "/music/Artist/Album"; absent for a folder that doesn't lie below.
std::optional<QString> pathBelow(const QString &folder, const QString &path)
{
    // The slash keeps "/music2" from counting as a folder below "/music". The folder itself
    // doesn't lie below itself either.
    const QString start = folder.endsWith(u'/') ? folder : folder + u'/';
    return path.size() > start.size() && path.startsWith(start) ? std::optional(path.mid(start.size()))
                                                                : std::nullopt;
}

// Stores covers, each distinct image once.
class ArtworkWriter
{
public:
    // The same cover may be there from an earlier batch; the insertion then leaves it as it is.
    explicit ArtworkWriter(DatabaseConnection &connection)
        : m_insert(connection, u"INSERT INTO MediaArtwork VALUES (?, ?) ON CONFLICT DO NOTHING"_s)
    {
    }

    // The image's digest; empty without an image.
    QString write(const QByteArray &data)
    {
        if (data.isEmpty())
            return {};
        // The tracks of an album come one after another and mostly share their cover.
        if (data != m_lastData) {
            m_lastData = data;
            m_lastDigest = sha256(data);
            m_insert.run(m_lastDigest, data);
        }
        return m_lastDigest;
    }

private:
    DatabaseQuery m_insert;
    QByteArray m_lastData;
    QString m_lastDigest;
};

// The cover's digest is still missing; persist adds it once the image is stored.
MediaTrack indexedTrack(
    const MediaTrackMetadata &metadata, const QString &sourceID, const QDateTime &indexedAt)
{
    MediaTrack track { metadata };
    track.id = newID();
    track.sourceID = sourceID;
    track.albumKey = mediaAlbumKey(sourceID, metadata.relativePath);
    track.indexedAt = indexedAt;
    return track;
}

} // namespace

// These settings hold for this connection only. A negative cache size counts KiB, so this is about
// 64 MB.
MediaLibraryRepository::MediaLibraryRepository(const OrvaneDatabase &database)
    : m_connection(database)
    , m_trackLists(m_connection)
{
    // Room for the indexes that lists and searches read through, and for what a scan writes.
    m_connection.run(u"PRAGMA cache_size = -64000"_s);
    // Counted in pages, against SQLite's default of 1000. The log is copied back into the database
    // less often while a scan writes, and grows larger in return.
    m_connection.run(u"PRAGMA wal_autocheckpoint = 8000"_s);
    // Keeps the temporary table of markInferredCompilations out of a file.
    m_connection.run(u"PRAGMA temp_store = MEMORY"_s);
}

std::vector<MediaSource> MediaLibraryRepository::fetchSources()
{
    // The stable sort below keeps this order among sources of the same name, so that they don't
    // change places between calls.
    DatabaseQuery query(m_connection, u"SELECT %1 FROM MediaSource ORDER BY id"_s.arg(sourceColumns));
    query.run();
    std::vector<MediaSource> sources;
    while (query.next())
        sources.push_back(readSource(query));
    std::ranges::stable_sort(sources, TextOrder::isLess, &MediaSource::displayName);
    return sources;
}

std::optional<MediaSource> MediaLibraryRepository::source(const QString &id)
{
    DatabaseQuery query(m_connection, u"SELECT %1 FROM MediaSource WHERE id = ?"_s.arg(sourceColumns));
    query.run(id);
    return query.next() ? std::optional(readSource(query)) : std::nullopt;
}

// Adding a folder that is known already, by its path or its identity, makes the existing source
// active again and returns it with its id and name. Only an unknown folder gets a new record.
MediaSource MediaLibraryRepository::addSource(const QString &folder)
{
    const QString path = QDir::cleanPath(folder);
    const auto identity = folderIdentity(path);
    if (!identity)
        throw MediaLibraryError(tr("Der Musikordner „%1“ ist nicht erreichbar.").arg(path));

    DatabaseTransaction transaction(m_connection);
    for (MediaSource &known : fetchSources()) {
        // Also under another path: through a link, or after it was moved.
        if (known.lastKnownPath != path && known.identity != *identity)
            continue;
        // The known path stays while it still leads to this folder, as when the new one is a link
        // to it. If it leads elsewhere or nowhere, the folder was moved and the new path takes its
        // place.
        if (folderIdentity(known.lastKnownPath) != *identity)
            known.lastKnownPath = path;
        known.identity = *identity;
        known.isActive = true;
        m_connection.run(
            u"UPDATE MediaSource SET lastKnownPath = ?, filesystemIdentity = ?, folderIdentity = ?, isActive = 1 WHERE id = ?"_s,
            known.lastKnownPath, identity->filesystem, identity->folder, known.id);
        transaction.commit();
        return known;
    }
    const MediaSource source { .id = newID(),
        .displayName = path.section(u'/', -1),
        .lastKnownPath = path,
        .identity = *identity,
        .createdAt = QDateTime::currentDateTime() };
    m_connection.run(u"INSERT INTO MediaSource (%1) VALUES (?, ?, ?, ?, ?, ?, ?, ?)"_s.arg(sourceColumns),
        source.id, source.displayName, source.lastKnownPath, source.identity.filesystem,
        source.identity.folder, source.lastScanAt, source.isActive, source.createdAt);
    // Within the same transaction, so that the new source and the tracks it takes from another one
    // are stored together or not at all.
    takeOverTracks(source);
    transaction.commit();
    qCInfo(AppLogger::importData).noquote() << "Musikquelle hinzugefügt:" << source.displayName;
    return source;
}

void MediaLibraryRepository::takeOverTracks(const MediaSource &source)
{
    // The innermost source that holds the folder has its tracks.
    std::optional<MediaSource> outer;
    // The new source is in this list too, but doesn't lie below itself. Of several holders the
    // longest path is the innermost: for "/music/Rock/Live", "/music/Rock" wins over "/music".
    for (const MediaSource &other : fetchSources()) {
        if (pathBelow(other.lastKnownPath, source.lastKnownPath)
            && (!outer || other.lastKnownPath.size() > outer->lastKnownPath.size()))
            outer = other;
    }
    if (!outer)
        return;
    const QString folder = *pathBelow(outer->lastKnownPath, source.lastKnownPath) + u'/';
    // Comparing the beginning, instead of using LIKE, takes "%" and "_" in folder names literally.
    // The length is left to SQLite, which counts characters, where QString counts UTF-16 units.
    DatabaseQuery query(m_connection,
        u"SELECT %1 FROM MediaTrack WHERE sourceID = ? AND substr(relativePath, 1, length(?)) = ?"_s.arg(
            mediaTrackColumns()));
    query.run(outer->id, folder, folder);
    // All are read before the first is written, since the writing changes the very rows that the
    // query selects.
    std::vector<MediaTrack> tracks;
    while (query.next())
        tracks.push_back(readMediaTrack(query));
    MediaTrackWriter writer(m_connection);
    for (MediaTrack &track : tracks) {
        track.sourceID = source.id;
        // With the folder "Rock/", "Rock/Live/01.flac" becomes "Live/01.flac". The album key is
        // made from the new path and the new source, so it has to come after both.
        track.relativePath.remove(0, folder.size());
        track.albumKey = mediaAlbumKey(source.id, track.relativePath);
        writer.write(track);
    }
    if (!tracks.empty())
        rebuildAggregates(m_connection);
}

// Gives the paths of other sources within this one, relative to its folder. Throws like
// resolvedFolder when that folder can't be reached.
QStringList MediaLibraryRepository::nestedSources(const MediaSource &source)
{
    const QString folder = resolvedFolder(source);
    QStringList nested;
    for (const MediaSource &other : fetchSources()) {
        if (const auto path = pathBelow(folder, other.lastKnownPath))
            nested << *path;
    }
    return nested;
}

void MediaLibraryRepository::removeSource(const QString &id)
{
    DatabaseTransaction transaction(m_connection);
    m_connection.run(u"DELETE FROM MediaSource WHERE id = ?"_s, id);
    // Albums and artists may have lost tracks with the source; they change in the same
    // transaction.
    rebuildAggregates(m_connection);
    transaction.commit();
}

void MediaLibraryRepository::setSourceActive(const QString &id, bool active)
{
    m_connection.run(u"UPDATE MediaSource SET isActive = ? WHERE id = ?"_s, active, id);
}

bool MediaLibraryRepository::hasTracks(const QString &sourceID)
{
    DatabaseQuery query(m_connection, u"SELECT 1 FROM MediaTrack WHERE sourceID = ? LIMIT 1"_s);
    query.run(sourceID);
    return query.next();
}

// Returns where the folder is now and stores a changed path or identity, so that the next search
// starts from there. The source passed in keeps its old values; callers have to go on with the
// returned path.
QString MediaLibraryRepository::resolvedFolder(const MediaSource &source)
{
    const auto path = findFolder(source.lastKnownPath, source.identity);
    // A folder stands at the old path, but on another filesystem, and none beside it has the
    // stored identity. That deserves another message than a folder that is simply gone.
    if (!path && QFileInfo(source.lastKnownPath).isDir())
        throw MediaLibraryError(tr("Der Musikordner „%1“ liegt auf einem anderen Datenträger als bisher. Ist "
                                   "sein Laufwerk verbunden?")
                                    .arg(source.lastKnownPath));
    // Read once more, as the folder may have disappeared since it was found. On the same
    // filesystem findFolder also accepts a folder with another identity, which is then stored
    // below.
    const auto identity = path ? folderIdentity(*path) : std::nullopt;
    if (!identity)
        throw MediaLibraryError(tr("Der Musikordner „%1“ ist nicht erreichbar.").arg(source.lastKnownPath));
    if (*path != source.lastKnownPath || *identity != source.identity)
        m_connection.run(
            u"UPDATE MediaSource SET lastKnownPath = ?, filesystemIdentity = ?, folderIdentity = ? WHERE id = ?"_s,
            *path, identity->filesystem, identity->folder, source.id);
    return *path;
}

// What the index knows of the source's files. Tracks marked as unavailable are included, so
// finishScan can remove them as well.
MediaLibraryRepository::Manifest MediaLibraryRepository::scanManifest(const QString &sourceID)
{
    DatabaseQuery query(m_connection,
        u"SELECT relativePath, fileSize, sourceModifiedAt FROM MediaTrack WHERE sourceID = ?"_s);
    query.run(sourceID);
    Manifest manifest;
    while (query.next()) {
        QString path;
        MediaFileSignature signature;
        query.read(path, signature.fileSize, signature.modifiedAt);
        manifest.insert(path, signature);
    }
    return manifest;
}

std::optional<MediaFileSignature> MediaLibraryRepository::signature(
    const QString &sourceID, const QString &relativePath)
{
    DatabaseQuery query(m_connection,
        u"SELECT fileSize, sourceModifiedAt FROM MediaTrack WHERE sourceID = ? AND relativePath = ?"_s);
    query.run(sourceID, relativePath);
    if (!query.next())
        return {};
    MediaFileSignature signature;
    query.read(signature.fileSize, signature.modifiedAt);
    return signature;
}

// Writes one batch of a scan or does nothing when its source is gone. Each batch is a transaction
// of its own, so earlier ones remain if a later one fails.
void MediaLibraryRepository::persist(
    const MediaScanBatch &batch, const QString &sourceID, const QDateTime &scanStartedAt)
{
    DatabaseTransaction transaction(m_connection);
    // The user may remove a folder while it is being scanned.
    if (!source(sourceID))
        return;
    // An empty index is filled in half the time without the lists' indexes. They are made at the end.
    DatabaseQuery anyTrack(m_connection, u"SELECT 1 FROM MediaTrack LIMIT 1"_s);
    // Asks for tracks of any source: a second folder added to a filled index leaves the indexes in
    // place.
    anyTrack.run();
    if (!anyTrack.next())
        dropMediaTrackIndexes(m_connection);
    // A local time would be converted for each track, which costs more than writing it.
    const QDateTime indexedAt = scanStartedAt.toUTC();
    // Both writers serve the whole batch. The cover remembered from the last track is forgotten
    // with the batch, and the database then sorts out the repetition.
    ArtworkWriter artworks(m_connection);
    MediaTrackWriter tracks(m_connection);
    for (const MediaTrackMetadata &metadata : batch.records) {
        MediaTrack track = indexedTrack(metadata, sourceID, indexedAt);
        // The image is stored before the track that names its digest.
        track.artwork = artworks.write(metadata.artworkData);
        tracks.write(track);
    }
    // Unchanged files aren't read again; they only get the time of this scan and count as
    // available, even if they were marked as missing.
    DatabaseQuery confirm(m_connection,
        u"UPDATE MediaTrack SET indexedAt = ?, isAvailable = 1 WHERE sourceID = ? AND relativePath = ?"_s);
    for (const QString &path : batch.unchangedRelativePaths)
        confirm.run(indexedAt, sourceID, path);
    transaction.commit();
}

// Removes the tracks whose files have disappeared, brings albums and artists up to date and
// records the scan. For a source that was removed meanwhile, it returns the summary with no
// removed files.
MediaScanSummary MediaLibraryRepository::finishScan(MediaScanSummary summary, const QString &sourceID,
    const QDateTime &scanStartedAt, const Manifest &existingManifest)
{
    const auto scanned = source(sourceID);
    summary.progress.removedFiles = 0;
    if (!scanned)
        return summary;
    // A file is missing when the index knew it and the scan didn't see it. Below a folder that
    // couldn't be read, nothing is known: with "Rock" unreadable, "Rock/Live/01.flac" stays.
    QStringList missing;
    for (const auto &[path, signature] : existingManifest.asKeyValueRange()) {
        const auto holdsIt
            = [&path = path](const QString &folder) { return pathBelow(folder, path).has_value(); };
        if (!summary.seenRelativePaths.contains(path)
            && std::ranges::none_of(summary.unreadableFolders, holdsIt))
            missing << path;
    }
    // A disk that is gone, or was never mounted, looks like a folder from which everything was deleted.
    if (!missing.isEmpty()
        && QDir(resolvedFolder(*scanned))
               .isEmpty(QDir::AllEntries | QDir::Hidden | QDir::System | QDir::NoDotAndDotDot))
        throw MediaLibraryError(
            tr("Der Musikordner „%1“ ist plötzlich leer. Sein Index bleibt erhalten; wenn "
               "die Musik wirklich gelöscht ist, entferne die Musikquelle.")
                .arg(scanned->lastKnownPath));

    DatabaseTransaction transaction(m_connection);
    // An import may have brought a file back after the scan had passed its folder.
    DatabaseQuery remove(m_connection,
        u"DELETE FROM MediaTrack WHERE sourceID = ? AND relativePath = ? "
        "AND NOT (indexedAt > ? AND indexedAt <= ?)"_s);
    for (const QString &path : missing) {
        remove.run(sourceID, path, scanStartedAt, QDateTime::currentDateTime());
        // Counts the rows that were really deleted; a track that an import brought back adds
        // nothing.
        summary.progress.removedFiles += remove.changedRows();
    }
    const MediaScanProgress &progress = summary.progress;
    bool isChanged = progress.newFiles > 0 || progress.changedFiles > 0 || progress.removedFiles > 0;
    if (!isChanged) {
        // An import may have written tracks since the last scan.
        DatabaseQuery written(
            m_connection, u"SELECT 1 FROM MediaTrack WHERE sourceID = ? AND indexedAt > ? LIMIT 1"_s);
        // Without an earlier scan, the start of 1970 stands in, so that tracks of any later time
        // count.
        written.run(sourceID, scanned->lastScanAt.value_or(QDateTime::fromMSecsSinceEpoch(0)));
        isChanged = written.next();
    }
    if (isChanged) {
        // Has to precede the rebuilding, which reads the album artists set here.
        markInferredCompilations(m_connection, sourceID);
        rebuildAggregates(m_connection);
    }
    createMediaTrackIndexes(m_connection);
    const QDateTime now = QDateTime::currentDateTime();
    m_connection.run(u"UPDATE MediaSource SET lastScanAt = ? WHERE id = ?"_s, now, sourceID);
    transaction.commit();

    const auto count = [](int number) { return QString::number(number); };
    // All texts are filled in by one call, so a source named "%2" appears as it is and isn't
    // replaced by a number.
    const QString text
        = u"Delta-Scan · Quelle %1 · %2 geprüft · %3 neu · %4 geändert · %5 entfernt · %6 unverändert · "
          "%7 fehlerhaft · Dauer %8 s"_s.arg(scanned->displayName, count(progress.audioFilesFound),
              count(progress.newFiles), count(progress.changedFiles), count(progress.removedFiles),
              count(progress.unchangedFiles), QString::number(summary.issues.size()),
              QString::number(double(scanStartedAt.msecsTo(now)) / 1000, 'f', 1));
    qCInfo(AppLogger::importData).noquote() << "Scan abgeschlossen:" << text;
    BetaDiagnosticsRecorder::shared().log(text, BetaLogCategory::MediaLibrary);
    return summary;
}

// Brings the derived tables and the indexes up to date after an import. Unlike finishScan it
// removes no tracks and leaves lastScanAt alone, since the folder wasn't gone through.
void MediaLibraryRepository::finishImport(const QString &sourceID)
{
    DatabaseTransaction transaction(m_connection);
    markInferredCompilations(m_connection, sourceID);
    rebuildAggregates(m_connection);
    createMediaTrackIndexes(m_connection);
    transaction.commit();
}

// Batches that were stored stay, but albums and artists aren't rebuilt from them here.
void MediaLibraryRepository::abandonScan()
{
    try {
        createMediaTrackIndexes(m_connection);
    } catch (const DatabaseError &) {
        // Its first error says more, and the next scan or start makes up for it.
    }
}

// Empties the index but keeps the sources, which then look as if they had not been scanned yet.
// The next batch finds no tracks and so fills the tables without their indexes.
void MediaLibraryRepository::resetMediaIndex()
{
    DatabaseTransaction transaction(m_connection);
    for (const QString &table : { u"MediaTrack"_s, u"MediaAlbum"_s, u"MediaArtist"_s, u"MediaArtwork"_s })
        m_connection.run(u"DELETE FROM %1"_s.arg(table));
    m_connection.run(u"UPDATE MediaSource SET lastScanAt = NULL"_s);
    transaction.commit();
    qCInfo(AppLogger::importData) << "Musikbibliothek-Index wurde für Neuindizierung geleert";
    BetaDiagnosticsRecorder::shared().log(u"Neuindizierung gestartet"_s, BetaLogCategory::MediaLibrary);
}

// Returns whether the keys were renewed. Stored keys can be compared only with keys of the same
// version, so another version of TextOrder requires all of them anew.
bool MediaLibraryRepository::renewSortKeys(const std::stop_token &stop)
{
    // The program may have ended in the middle of a first scan.
    createMediaTrackIndexes(m_connection);
    const QString version = TextOrder::keyVersion();
    DatabaseQuery known(m_connection, u"SELECT 1 FROM MediaSortKeys WHERE version = ?"_s);
    known.run(version);
    if (known.next())
        return false;
    // In small steps, so that nobody who wants to write waits for long.
    std::optional<qint64> last = 0;
    // Each step gives the place from which the next one goes on, and none after the last. The
    // version is stored only at the end, so a run that was stopped begins again from the start.
    while ((last = renewMediaTrackSortKeys(m_connection, *last)))
        throwIfStopped(stop);
    DatabaseTransaction transaction(m_connection);
    // Albums and artists get their new keys by being rebuilt, together with the new version.
    rebuildAggregates(m_connection);
    m_connection.run(u"UPDATE MediaSortKeys SET version = ?"_s, version);
    transaction.commit();
    return true;
}

std::vector<MediaTrack> MediaLibraryRepository::fetchTracks(
    const MediaTrackFilter &filter, MediaTrackSort sort, const std::optional<MediaTrack> &after, qint64 limit)
{
    return m_trackLists.read(filter, sort, after, limit);
}

std::vector<MediaAlbum> MediaLibraryRepository::fetchAlbums(
    const QString &search, const std::optional<MediaAlbum> &after, qint64 limit)
{
    // Each page starts behind the last album of the previous one instead of skipping a number of
    // rows, so changes to earlier rows don't shift it. The three columns compared have to be those
    // of the ORDER BY; key decides between albums with the same artist and title.
    DatabaseQuery query(m_connection,
        u"SELECT key, title, albumArtist, year, trackCount, durationSeconds, artwork FROM MediaAlbum "
        "WHERE (albumArtistKey, titleKey, key) > (?, ?, ?) AND %1 ORDER BY albumArtistKey, titleKey, key LIMIT ?"_s
            .arg(containsSearch));
    const MediaAlbum last = after.value_or(MediaAlbum());
    query.run(after ? TextOrder::sortKey(last.albumArtist) : QByteArray(),
        after ? TextOrder::sortKey(last.title) : QByteArray(), last.key, foldedSearch(search), limit);
    std::vector<MediaAlbum> albums;
    while (query.next()) {
        MediaAlbum &album = albums.emplace_back();
        query.read(album.key, album.title, album.albumArtist, album.year, album.trackCount,
            album.durationSeconds, album.artwork);
    }
    return albums;
}

std::vector<MediaArtist> MediaLibraryRepository::fetchArtists(
    const QString &search, const std::optional<MediaArtist> &after, qint64 limit)
{
    DatabaseQuery query(m_connection,
        u"SELECT name, trackCount, albumCount FROM MediaArtist WHERE nameKey > ? AND %1 ORDER BY nameKey LIMIT ?"_s
            .arg(containsSearch));
    // The key is made from the name just as rebuildAggregates made the stored one, so the two can
    // be compared.
    query.run(after ? TextOrder::sortKey(after->name) : QByteArray(), foldedSearch(search), limit);
    std::vector<MediaArtist> artists;
    while (query.next()) {
        MediaArtist &artist = artists.emplace_back();
        query.read(artist.name, artist.trackCount, artist.albumCount);
    }
    return artists;
}

MediaLibraryStatistics MediaLibraryRepository::statistics()
{
    // One statement, so that the four numbers belong to the same state of the database. It gives
    // exactly one row, even for an empty index.
    DatabaseQuery query(m_connection, uR"(SELECT
        (SELECT count(*) FROM MediaTrack WHERE isAvailable),
        (SELECT count(*) FROM MediaAlbum),
        (SELECT count(*) FROM MediaArtist),
        (SELECT count(*) FROM MediaAlbum WHERE isCompilation = 1))"_s);
    query.run();
    query.next();
    MediaLibraryStatistics statistics;
    query.read(statistics.tracks, statistics.albums, statistics.artists, statistics.compilations);
    return statistics;
}

// Finds the album's cover and the folders that hold its available tracks. The first track in
// playing order decides which folder is the primary one.
MediaAlbumDetails MediaLibraryRepository::albumDetails(const MediaAlbum &album)
{
    MediaAlbumDetails details { album };
    details.isCompilation = MediaMetadataNormalizer::isCompilationArtist(album.albumArtist);
    details.artworkData = artwork(album.artwork);

    // "IS NULL" gives 0 or 1, so tracks without a disc or track number come after those that have
    // one. The file name decides next, and finally the path.
    DatabaseQuery query(m_connection, uR"(
        SELECT MediaSource.id, lastKnownPath, relativePath
        FROM MediaTrack JOIN MediaSource ON MediaSource.id = sourceID
        WHERE albumKey = ? AND isAvailable
        ORDER BY discNumber IS NULL, discNumber, trackNumber IS NULL, trackNumber, fileNameKey, relativePath)"_s);
    query.run(album.key);
    QSet<QString> folders;
    while (query.next()) {
        QString sourceID, root, path;
        query.read(sourceID, root, path);
        // "Artist/Album/01.flac" gives "Artist/Album". For a file directly in the source's folder
        // this is empty, and cleanPath removes the slash that is left over.
        const QString relativeFolder = path.section(u'/', 0, -2);
        const QString folder = QDir::cleanPath(root + u'/' + relativeFolder);
        folders << folder;
        if (!details.primaryFolder) {
            details.primaryFolder = folder;
            details.primarySourceID = sourceID;
            details.primaryRelativeFolder = relativeFolder;
        }
    }
    if (folders.isEmpty())
        details.storageDescription = tr("Nicht verfügbar");
    else
        details.storageDescription
            = folders.size() == 1 ? *details.primaryFolder : tr("Mehrere Speicherorte");
    return details;
}

// The album's folder was put together from the last known path. Here the source is looked up anew
// and its folder found again, so a moved one is followed and an unreachable one throws.
QString MediaLibraryRepository::resolvedAlbumFolder(const MediaAlbumDetails &album)
{
    const auto root = album.primarySourceID ? source(*album.primarySourceID) : std::nullopt;
    if (!root)
        throw MediaLibraryError(tr("Die Musikquelle dieses Albums ist nicht mehr verfügbar."));
    return QDir::cleanPath(resolvedFolder(*root) + u'/' + album.primaryRelativeFolder.value_or(QString()));
}

// Empty when no image has this digest.
QByteArray MediaLibraryRepository::artwork(const QString &digest)
{
    DatabaseQuery query(m_connection, u"SELECT data FROM MediaArtwork WHERE digest = ?"_s);
    query.run(digest);
    QByteArray data;
    if (query.next())
        query.read(data);
    return data;
}

} // namespace Orvane
