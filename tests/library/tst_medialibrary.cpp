/*
 * Tests the index of music files: what a scan adds, keeps and removes, how albums and artists are
 * derived from the tracks, and how they are searched, sorted and paged. No audio file is read; the
 * tests hand finished metadata to persist and then call finishScan or finishImport, which derive
 * the albums. The folder of the source does exist on disk, because finishScan looks at it before
 * it forgets anything. The program also starts itself as a child process that rebuilds the index
 * until it is killed.
 */
#include "library/medialibraryrepository.h"

#include "base/files.h"

#include <QDir>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// The title is the file name, "a/1.mp3" giving "1.mp3", so a list of titles tells which files are
// there.
MediaTrackMetadata file(
    const QString &path, const QString &artist = u"Kraftwerk"_s, const QString &album = u"Autobahn"_s)
{
    MediaTrackMetadata track;
    track.relativePath = path;
    track.fileName = path.section(u'/', -1);
    track.title = track.fileName;
    track.artist = artist;
    track.album = album;
    track.durationSeconds = 60;
    track.fileSize = 1'000;
    // Too fine for a double, whose neighbours are 256 apart at this size, so a rounding on the way
    // through the database would show.
    track.modifiedAt = 1'700'000'000'123'456'789;
    return track;
}

// Derives everything anew until it is killed.
int rebuildForever(const QString &databaseFile)
{
    const OrvaneDatabase database(databaseFile);
    MediaLibraryRepository repository(database);
    const QString source = repository.fetchSources().front().id;
    for (;;) {
        repository.finishImport(source);
        // Tells the parent that a rebuild is done. Output to a pipe is buffered, so without the
        // flush the line would arrive much later.
        fputs("rebuilt\n", stdout);
        fflush(stdout);
    }
}

} // namespace

class TestMediaLibrary : public QObject
{
    Q_OBJECT

private:
    // Scans a folder that holds exactly these files.
    void scan(const std::vector<MediaTrackMetadata> &files)
    {
        // Start time and manifest must be taken before persist, as a real scan does: finishScan
        // uses them to tell files that vanished from files that were imported during the scan.
        const QDateTime startedAt = QDateTime::currentDateTime();
        const auto manifest = m_library->scanManifest(m_source.id);
        MediaScanSummary summary;
        for (const MediaTrackMetadata &track : files)
            summary.seenRelativePaths << track.relativePath;
        // Counts known files as new too, since persist writes them all again.
        summary.progress.newFiles = int(files.size());
        m_library->persist({ .records = files }, m_source.id, startedAt);
        m_summary = m_library->finishScan(summary, m_source.id, startedAt, manifest);
    }

    std::vector<MediaTrack> tracks(
        const MediaTrackFilter &filter = {}, MediaTrackSort sort = MediaTrackSort::Title)
    {
        // The limit lies above the largest number of files in these tests, so one page holds
        // everything.
        return m_library->fetchTracks(filter, sort, {}, 10'000);
    }

    QStringList titles(const MediaTrackFilter &filter = {}, MediaTrackSort sort = MediaTrackSort::Title)
    {
        QStringList titles;
        for (const MediaTrack &track : tracks(filter, sort))
            titles << track.title;
        return titles;
    }

    // Artist and title in one string, so that one comparison checks grouping, naming and order.
    QStringList albums(const QString &search = {})
    {
        QStringList albums;
        for (const MediaAlbum &album : m_library->fetchAlbums(search, {}, 1'000))
            albums << album.albumArtist + u": "_s + album.title;
        return albums;
    }

    // The folder holds the database file and the database serves the repository. Declared in this
    // order, they are destroyed from the repository back to the folder.
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<MediaLibraryRepository> m_library;
    MediaSource m_source;
    MediaScanSummary m_summary;

private slots:
    void init()
    {
        // The repository of the previous test goes first, before the folder and the database below
        // it are replaced.
        m_library.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        // The subfolder keeps the source from being empty; finishScan refuses to clear the index
        // for an empty folder.
        createFolder(m_folder->filePath(u"Musik/Rest"_s));
        m_database = std::make_unique<OrvaneDatabase>(m_folder->filePath(u"library.sqlite"_s));
        m_library = std::make_unique<MediaLibraryRepository>(*m_database);
        m_source = m_library->addSource(m_folder->filePath(u"Musik/"_s));
    }

    // init clears up after the test before it, so what the last test leaves behind is dropped
    // here.
    void cleanupTestCase()
    {
        m_library.reset();
        m_database.reset();
    }

    void scannedAgainAFileKeepsItsPlace()
    {
        MediaTrackMetadata track = file(u"Autobahn/1.flac"_s);
        track.trackNumber = 1;
        track.artworkData = "cover";
        MediaTrackMetadata second = file(u"Autobahn/2.flac"_s);
        second.artworkData = "cover";
        scan({ track, second });
        const std::vector<MediaTrack> before = tracks();
        QCOMPARE(before.size(), size_t(2));
        // Equal bytes are stored under one key, so an album does not keep its cover once per
        // track.
        QCOMPARE(before[0].artwork, before[1].artwork);
        QCOMPARE(m_library->artwork(before[0].artwork), "cover");
        // To the nanosecond, or every scan would read every file.
        const MediaFileSignature signature { 1'000, 1'700'000'000'123'456'789 };
        QCOMPARE(m_library->scanManifest(m_source.id).value(track.relativePath), signature);
        QCOMPARE(m_library->signature(m_source.id, track.relativePath), signature);
        // Paths are compared with their letter case, as two such files can exist side by side.
        QVERIFY(!m_library->signature(m_source.id, u"autobahn/1.flac"_s));

        // The file is the same but lost its number and its cover. A scan replaces the values and
        // does not merge them, yet the track keeps its ID. The second file is not seen any more
        // and is removed.
        track.title = u"0"_s;
        track.trackNumber.reset();
        track.artworkData.clear();
        scan({ track });
        const std::vector<MediaTrack> after = tracks();
        QCOMPARE(after.size(), size_t(1));
        QCOMPARE(m_summary.progress.removedFiles, 1);
        QCOMPARE(after[0].id, before[0].id);
        QCOMPARE(after[0].title, u"0"_s);
        QVERIFY(!after[0].trackNumber);
        QVERIFY(after[0].artwork.isEmpty());
    }

    // Reads the rows in pages of 100, where each page starts after the last row of the one before,
    // and compares them with a single large fetch. A row lost or repeated between pages shows up
    // as a difference.
    void pagesHoldEachRowOnce()
    {
        std::vector<MediaTrackMetadata> files;
        // 2,500 files make 250 folders of ten, and 125 artists with twenty files each.
        for (int number = 0; number < 2'500; ++number) {
            MediaTrackMetadata &track = files.emplace_back(
                file(u"%1/%2.flac"_s.arg(number / 10).arg(number), u"Artist %1"_s.arg(number / 20)));
            // Every third title is "Salt", from 0 to 2,499, which makes 834; "sa" finds both
            // titles.
            track.title = number % 3 ? u"Same"_s : u"Salt"_s;
            // Many equal ones, and many without a number.
            if (number % 7)
                track.trackNumber = track.year = number % 5;
        }
        scan(files);
        const auto pages = [](auto fetch) {
            auto rows = fetch({}, 100);
            // Ends when a page adds nothing. 2,500 rows fill their last page, so the end is seen
            // only with the empty page after it.
            for (std::size_t size = 0; size != rows.size();) {
                size = rows.size();
                const auto page = fetch(rows.back(), 100);
                rows.insert(rows.end(), page.begin(), page.end());
            }
            return rows;
        };
        for (const MediaTrackSort sort : allMediaTrackSorts) {
            for (const auto &[search, count] :
                { std::pair { u""_s, 2'500 }, { u"sa"_s, 2'500 }, { u"SALT"_s, 834 } }) {
                const auto fetch = [&](const std::optional<MediaTrack> &after, qint64 limit) {
                    return m_library->fetchTracks({ .search = search }, sort, after, limit);
                };
                const std::vector<MediaTrack> rows = pages(fetch);
                QCOMPARE(int(rows.size()), count);
                QCOMPARE(rows, fetch({}, 10'000));
            }
        }
        const auto fetchAlbums = [&](const std::optional<MediaAlbum> &after, qint64 limit) {
            return m_library->fetchAlbums({}, after, limit);
        };
        QCOMPARE(pages(fetchAlbums).size(), 250u);
        QCOMPARE(pages(fetchAlbums), fetchAlbums({}, 1'000));
        const auto fetchArtists = [&](const std::optional<MediaArtist> &after, qint64 limit) {
            return m_library->fetchArtists({}, after, limit);
        };
        QCOMPARE(pages(fetchArtists).size(), 125u);
        QCOMPARE(pages(fetchArtists), fetchArtists({}, 1'000));
    }

    void searchesWhatIsThereNow()
    {
        scan({ file(u"a/1.mp3"_s) });
        QCOMPARE(titles({ .search = u"kraft"_s }).size(), 1);
        // By another repository, as a scan does.
        MediaLibraryRepository(*m_database)
            .persist({ .records = { file(u"a/2.mp3"_s) } }, m_source.id, QDateTime::currentDateTime());
        // A result remembered by m_library would still be one row long here.
        QCOMPARE(titles({ .search = u"kraft"_s }).size(), 2);
        scan({});
        QVERIFY(titles({ .search = u"kraft"_s }).isEmpty());
    }

    // Three tracks in two albums, both of them by the album artist Ärzte. The third names Zoé as
    // its own artist.
    void ordersAndFilters()
    {
        MediaTrackMetadata ten = file(u"a/10.flac"_s, u"Ärzte"_s, u"Live"_s);
        ten.title = u"Song 10"_s;
        ten.trackNumber = 2;
        ten.year = 1999;
        ten.genre = u"Punk*"_s;
        MediaTrackMetadata two = file(u"a/2.flac"_s, u"Ärzte"_s, u"Live"_s);
        two.title = u"song 2"_s;
        MediaTrackMetadata other = file(u"b/x.flac"_s, u"Zoé"_s, u"Anfang"_s);
        other.title = u"Zuletzt"_s;
        other.albumArtist = u"Ärzte"_s;
        other.trackNumber = 1;
        other.year = 2001;
        other.durationSeconds = 5;
        scan({ ten, two, other });

        // Letter case is ignored and digits are compared as numbers, so 2 comes before 10.
        QCOMPARE(titles(), QStringList({ u"song 2"_s, u"Song 10"_s, u"Zuletzt"_s }));
        // Without a number a track comes last.
        QCOMPARE(
            titles({}, MediaTrackSort::Artist), QStringList({ u"Song 10"_s, u"song 2"_s, u"Zuletzt"_s }));
        QCOMPARE(titles({}, MediaTrackSort::Album), QStringList({ u"Zuletzt"_s, u"Song 10"_s, u"song 2"_s }));
        QCOMPARE(titles({}, MediaTrackSort::Year), QStringList({ u"Song 10"_s, u"Zuletzt"_s, u"song 2"_s }));
        QCOMPARE(titles({}, MediaTrackSort::Duration).first(), u"Zuletzt"_s);

        // Unlike the letters, the accents don't count here: ZOE finds Zoé.
        QCOMPARE(titles({ .search = u" ZOE\n"_s }), QStringList(u"Zuletzt"_s));
        // The star is a character of the genre and not a wildcard, which would find all three
        // tracks on its own.
        QCOMPARE(titles({ .search = u"punk*"_s }), QStringList(u"Song 10"_s));
        QCOMPARE(titles({ .search = u"*"_s }), QStringList(u"Song 10"_s));
        QVERIFY(titles({ .search = u"flac"_s }).isEmpty());
        QCOMPARE(titles({ .search = u"  "_s }).size(), 3);
        // Filters by the album artist where there is one, so the track by Zoé counts too. Other
        // than the search, this wants the exact name.
        QCOMPARE(titles({ .artist = u"Ärzte"_s }).size(), 3);
        QVERIFY(titles({ .artist = u"ärzte"_s }).isEmpty());
        const QString albumKey = tracks({ .search = u"punk"_s }).front().albumKey;
        // An album key overrules the other two: neither the search nor the artist x would find
        // anything.
        QCOMPARE(titles({ .search = u"x"_s, .albumKey = albumKey, .artist = u"x"_s }, MediaTrackSort::Title),
            QStringList({ u"Song 10"_s, u"song 2"_s }));

        QCOMPARE(albums(u"arzte"_s), QStringList({ u"Ärzte: Anfang"_s, u"Ärzte: Live"_s }));
        const std::vector<MediaArtist> artists = m_library->fetchArtists(u"ÄRZ"_s, {}, 10);
        // Three tracks on two albums.
        QCOMPARE(artists, std::vector({ MediaArtist { u"Ärzte"_s, 3, 2 } }));
    }

    // CD 1 and CD 2 under one folder make a single album, even though their tags disagree. Title,
    // artist and cover come from the first track in natural order, which is CD 1/2.flac, whatever
    // order the files were scanned in.
    void albumsAreFolders()
    {
        MediaTrackMetadata second = file(u"X/Set/CD 1/2.flac"_s, u"First"_s, u""_s);
        second.artworkData = "from the second";
        MediaTrackMetadata tenth = file(u"X/Set/CD 1/10.flac"_s, u"Other"_s, u"Other"_s);
        tenth.year = 1999;
        tenth.artworkData = "late";
        MediaTrackMetadata disc2 = file(u"X/Set/CD 2/1.flac"_s, u"Other"_s, u"Other"_s);
        disc2.year = 2001;
        disc2.albumArtist = u"Other"_s;
        scan({ disc2, tenth, second });

        const std::vector<MediaAlbum> found = m_library->fetchAlbums({}, {}, 10);
        QCOMPARE(found.size(), size_t(1));
        // The first track has no album tag, and the tags of the others don't fill in for it.
        QCOMPARE(found[0].title, u"Unbekanntes Album"_s);
        QCOMPARE(found[0].albumArtist, u"First"_s);
        // The first track has no year, so that of 10.flac is taken.
        QCOMPARE(found[0].year, 1999);
        QCOMPARE(found[0].trackCount, 3);
        QCOMPARE(found[0].durationSeconds, 180.0);

        const MediaAlbumDetails details = m_library->albumDetails(found[0]);
        QCOMPARE(details.artworkData, "from the second");
        // The tracks lie in two folders, so there is no single place to name.
        QCOMPARE(details.storageDescription, u"Mehrere Speicherorte"_s);
        QCOMPARE(details.primaryRelativeFolder, u"X/Set/CD 2"_s);
        QCOMPARE(m_library->resolvedAlbumFolder(details), m_source.lastKnownPath + u"/X/Set/CD 2"_s);

        m_library->removeSource(m_source.id);
        QCOMPARE(m_library->statistics(), MediaLibraryStatistics());
        QCOMPARE(m_library->albumDetails(found[0]).storageDescription, u"Nicht verfügbar"_s);
        // The details were fetched before the source was removed, so a caller may still hold them.
        // There is no folder to give any more.
        QVERIFY_EXCEPTION_THROWN(m_library->resolvedAlbumFolder(details), MediaLibraryError);
        // A scan that is still running must not bring them back.
        m_library->persist({ .records = { second } }, m_source.id, QDateTime::currentDateTime());
        QVERIFY(tracks().empty());
    }

    void severalArtistsMakeACompilation()
    {
        MediaTrackMetadata tagged = file(u"tagged/1.mp3"_s, u"A"_s, u"Tagged"_s);
        tagged.albumArtist = u"B"_s;
        // In hits two artists share one album title, which makes a compilation. In one the second
        // file names no artist, and that is not a second artist. In pair the album titles differ,
        // so the first file gives the name. In tagged the album artist B overrules both A and C.
        scan({ file(u"hits/1.mp3"_s, u"A"_s, u"Hits"_s), file(u"hits/2.mp3"_s, u"B"_s, u"Hits"_s),
            file(u"one/1.mp3"_s, u"A"_s, u"Hits"_s), file(u"one/2.mp3"_s, u""_s, u"Hits"_s),
            file(u"pair/1.mp3"_s, u"A"_s, u"Left"_s), file(u"pair/2.mp3"_s, u"B"_s, u"Right"_s), tagged,
            file(u"tagged/2.mp3"_s, u"C"_s, u"Tagged"_s) });
        QCOMPARE(albums(),
            QStringList({ u"A: Hits"_s, u"A: Left"_s, u"B: Tagged"_s, u"Various Artists: Hits"_s }));
        QCOMPARE(m_library->statistics(), (MediaLibraryStatistics { 8, 4, 4, 1 }));

        // Read again, a single file still belongs to the compilation.
        m_library->persist({ .records = { file(u"hits/1.mp3"_s, u"A"_s, u"Hits"_s) } }, m_source.id,
            QDateTime::currentDateTime());
        m_library->finishImport(m_source.id);
        QVERIFY(albums().contains(u"Various Artists: Hits"_s));
        QCOMPARE(titles({ .artist = u"Various Artists"_s }).size(), 2);
        // Until its files name one artist.
        m_library->persist({ .records = { file(u"hits/1.mp3"_s, u"B"_s, u"Hits"_s) } }, m_source.id,
            QDateTime::currentDateTime());
        m_library->finishImport(m_source.id);
        QVERIFY(albums().contains(u"B: Hits"_s));
        QVERIFY(titles({ .artist = u"Various Artists"_s }).isEmpty());
    }

    void eachFolderIsOneSource()
    {
        // Rest is also the beginning of Restposten, so comparing paths without the slash would mix
        // the two up.
        scan({ file(u"Rest/a/1.mp3"_s), file(u"Restposten/2.mp3"_s) });
        const QString id = tracks({ .search = u"1.mp3"_s }).front().id;
        const QString link = m_folder->filePath(u"Verweis"_s);
        QVERIFY(QFile::link(m_source.lastKnownPath, link));
        m_library->setSourceActive(m_source.id, false);
        m_source = *m_library->source(m_source.id);
        m_source.isActive = true;
        // The link leads to a folder that is known already. Adding it makes no second source but
        // switches the inactive one on again.
        QCOMPARE(m_library->addSource(link), m_source);
        QCOMPARE(m_library->fetchSources(), std::vector { m_source });

        // Its files are known already, and known once.
        const MediaSource inner = m_library->addSource(m_source.lastKnownPath + u"/Rest"_s);
        QCOMPARE(m_library->scanManifest(inner.id).keys(), QStringList(u"a/1.mp3"_s));
        QCOMPARE(m_library->scanManifest(m_source.id).keys(), QStringList(u"Restposten/2.mp3"_s));
        QCOMPARE(tracks({ .search = u"1.mp3"_s }).front().id, id);
        QCOMPARE(m_library->fetchAlbums({}, {}, 10).size(), 2u);
        QCOMPARE(m_library->nestedSources(m_source), QStringList(u"Rest"_s));
        QVERIFY(m_library->nestedSources(inner).isEmpty());
    }

    // An empty scan result can mean that the files are gone or that the folder is. finishScan must
    // throw in the second case and leave tracks and albums as they are.
    void keepsTheIndexOfAFolderThatVanished()
    {
        const QString path = m_source.lastKnownPath;
        scan({ file(u"a/1.mp3"_s) });
        const auto expectRefusal = [&](const QString &reason) {
            try {
                scan({});
                QFAIL("forgot everything");
            } catch (const MediaLibraryError &error) {
                QVERIFY2(error.description().contains(path) && error.description().contains(reason),
                    qPrintable(error.description()));
            }
            QCOMPARE(tracks().size(), size_t(1));
            QCOMPARE(albums().size(), 1);
        };
        // Takes away the subfolder made by init, so the source is there but empty.
        QVERIFY(QDir().rmdir(path + u"/Rest"_s));
        expectRefusal(u"leer"_s);
        QVERIFY(QDir().rmdir(path));
        expectRefusal(u"nicht erreichbar"_s);
        // Another filesystem in its place, as when a disk is not mounted.
        const QTemporaryDir elsewhere(u"/dev/shm/orvane-XXXXXX"_s);
        // With something inside, the folder can't be refused for being empty, which leaves the
        // other filesystem as the reason.
        createFolder(elsewhere.filePath(u"x"_s));
        QVERIFY(QFile::link(elsewhere.path(), path));
        expectRefusal(u"Datenträger"_s);

        // Removes the link and not the folder behind it. The new folder is not empty and lies on
        // the old filesystem, so an empty scan is believed this time.
        QVERIFY(QFile::remove(path));
        createFolder(path + u"/x"_s);
        scan({});
        QVERIFY(tracks().empty());
    }

    void keepsTracksOfUnreadableSubfolders()
    {
        scan({ file(u"a/1.mp3"_s), file(u"ab/2.mp3"_s) });
        MediaScanSummary summary;
        // Nothing was seen below a, but it could not be read either, so its track stays. The
        // folder ab merely begins with the same letter and loses its track.
        summary.unreadableFolders << u"a"_s;
        summary = m_library->finishScan(
            summary, m_source.id, QDateTime::currentDateTime(), m_library->scanManifest(m_source.id));
        QCOMPARE(summary.progress.removedFiles, 1);
        QCOMPARE(titles(), QStringList(u"1.mp3"_s));
    }

    void findsARenamedFolder()
    {
        const QString renamed = m_folder->filePath(u"Meine Musik"_s);
        QVERIFY(QDir().rename(m_source.lastKnownPath, renamed));
        QCOMPARE(m_library->resolvedFolder(m_source), renamed);
        m_source = *m_library->source(m_source.id);
        QCOMPARE(m_source.lastKnownPath, renamed);
        // The name shown to the user stays, just the path follows the folder.
        QCOMPARE(m_source.displayName, u"Musik"_s);
        QCOMPARE(m_library->resolvedFolder(m_source), renamed);
    }

    void anImportIsNoticedByTheNextScan()
    {
        scan({});
        // Stored a second after the last scan and without finishImport, so the track is there but
        // has no album yet.
        m_library->persist(
            { .records = { file(u"a/1.mp3"_s) } }, m_source.id, QDateTime::currentDateTime().addSecs(1));
        QVERIFY(albums().isEmpty());
        // This scan reports no new file, and still it must derive the album, because there was an
        // import since the last one.
        MediaScanSummary unchanged;
        unchanged.seenRelativePaths << u"a/1.mp3"_s;
        m_library->finishScan(
            unchanged, m_source.id, QDateTime::currentDateTime(), m_library->scanManifest(m_source.id));
        QCOMPARE(albums().size(), 1);
    }

    void aScanKeepsWhatWasImportedMeanwhile()
    {
        const MediaTrackMetadata track = file(u"a/1.mp3"_s);
        scan({ track });
        const QDateTime startedAt = QDateTime::currentDateTime();
        const auto manifest = m_library->scanManifest(m_source.id);
        // Puts the import clearly after the start of the scan.
        QTest::qWait(5);
        m_library->persist({ .records = { track } }, m_source.id, QDateTime::currentDateTime());
        // The file is in the manifest and was not seen, which would normally remove it. Its import
        // is newer than the start of the scan, and this saves it.
        m_library->finishScan({}, m_source.id, startedAt, manifest);
        QCOMPARE(titles(), QStringList(u"1.mp3"_s));
    }

    void resetKeepsTheFolders()
    {
        MediaTrackMetadata track = file(u"a/1.mp3"_s);
        track.artworkData = "cover";
        scan({ track });
        QVERIFY(m_library->source(m_source.id)->lastScanAt);
        const QString artwork = tracks().front().artwork;
        m_library->resetMediaIndex();
        QCOMPARE(m_library->statistics(), MediaLibraryStatistics());
        QVERIFY(m_library->artwork(artwork).isNull());
        // m_source is the state from before the scan, so nothing of the scan may remain in the
        // stored source.
        QCOMPARE(m_library->fetchSources(), std::vector({ m_source }));
    }

    void sortsAnewForAnotherLocale()
    {
        scan({ file(u"a/10.mp3"_s), file(u"a/2.mp3"_s) });
        QVERIFY(!m_library->renewSortKeys({}));
        // Pretends that the keys were made under other rules. The emptied title keys would sort
        // wrongly if renewSortKeys changed the version alone.
        DatabaseConnection(*m_database).run(u"UPDATE MediaSortKeys SET version = 'old'"_s);
        DatabaseConnection(*m_database).run(u"UPDATE MediaTrack SET titleKey = x''"_s);
        QVERIFY(m_library->renewSortKeys({}));
        QCOMPARE(titles(), QStringList({ u"2.mp3"_s, u"10.mp3"_s }));
        // The new version was stored along with the keys, so the work is not done twice.
        QVERIFY(!m_library->renewSortKeys({}));
    }

    void anOlderIndexIsMadeAnew()
    {
        scan({ file(u"a/1.mp3"_s) });
        // Turns the file into one of an older layout. Opening it again must keep the folders the
        // user chose, while the index is dropped, as a scan can make it again.
        DatabaseConnection(*m_database).run(u"DROP TABLE MediaSortKeys"_s);
        DatabaseConnection(*m_database).run(u"PRAGMA user_version = 1"_s);
        const OrvaneDatabase again(m_folder->filePath(u"library.sqlite"_s));
        MediaLibraryRepository library(again);
        QCOMPARE(library.fetchSources().size(), 1u);
        QVERIFY(library.scanManifest(m_source.id).isEmpty());
    }

    void albumsSurviveAKilledRebuild()
    {
        std::vector<MediaTrackMetadata> files;
        // Three files per folder make 1,000 albums, all by one artist.
        for (int number = 0; number < 3'000; ++number)
            files.push_back(file(u"%1/%2.flac"_s.arg(number / 3).arg(number)));
        scan(files);
        for (int run = 0; run < 4; ++run) {
            QProcess rebuild;
            // The child works on the same database file, while the parent keeps its own connection
            // open.
            rebuild.start(QCoreApplication::applicationFilePath(),
                { u"--rebuild-forever"_s, m_folder->filePath(u"library.sqlite"_s) });
            // Waits for the first finished rebuild; a child killed while starting up would prove
            // nothing.
            QVERIFY(rebuild.waitForReadyRead());
            // 0, 7, 14 and 21 milliseconds, to hit the rebuild at different points. Wherever it is
            // killed, the parent must see the full set of albums, so a rebuild has to take effect
            // as a whole or not at all.
            QTest::qSleep(7 * run);
            rebuild.kill();
            QVERIFY(rebuild.waitForFinished());
            QCOMPARE(m_library->statistics().albums, 1'000);
            QCOMPARE(m_library->statistics().artists, 1);
        }
    }
};

int main(int argc, char **argv)
{
    QCoreApplication application(argc, argv);
    const QStringList arguments = application.arguments();
    // Looked at before QTest gets the arguments, as it would reject an option it does not know.
    // value() gives an empty string if there is no argument.
    if (arguments.value(1) == "--rebuild-forever"_L1)
        return rebuildForever(arguments.value(2));
    TestMediaLibrary test;
    return QTest::qExec(&test, argc, argv);
}

#include "tst_medialibrary.moc"
