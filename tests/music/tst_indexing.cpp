/*
 * Indexes real audio files through MusicIndexing and compares what the library then holds with
 * what lies on disk. Each test starts with an empty folder and a new database, writes files, scans
 * or imports them and reads back the summary, the manifest or the tracks. The harder cases
 * interfere with a running scan: a progress callback that throws, or a reader that changes the
 * file between reading it and returning its tags.
 */
#include "audio/ffmpegmetadatareader.h"
#include "audiofiles.h"
#include "base/files.h"
#include "music/musicindexing.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Somebody saves the file's tags just after a scan has read the old ones.
class InterruptedReader : public FFmpegMetadataReader
{
public:
    explicit InterruptedReader(std::function<void()> save)
        : m_save(std::move(save))
    {
    }

    MediaTrackMetadata read(
        const QString &path, const QString &relativePath, const MediaFileSignature &signature) const override
    {
        // Order matters: the old tags are read first, then m_save replaces the file. The scan is
        // thus handed metadata that no longer matches the disk.
        const MediaTrackMetadata old = FFmpegMetadataReader::read(path, relativePath, signature);
        m_save();
        return old;
    }

private:
    const std::function<void()> m_save;
};

} // namespace

// Scans and imports with real files and a real database.
class TestIndexing : public QObject
{
    Q_OBJECT

private:
    QString write(const QString &name)
    {
        const QString path = m_folder->filePath(name);
        // Takes everything before the last slash, so "Music/a/1.flac" needs the folder "Music/a".
        createFolder(path.section(u'/', 0, -2));
        writeAudioFile(path, { .seconds = 0.1 });
        return path;
    }

    MediaScanSummary scan(const MediaSource &source)
    {
        // Uses a default scanner, ignores the progress and passes an empty last argument. Tests
        // that need their own reader or callback call scanSource() themselves.
        return MusicIndexing::scanSource(*m_library, MediaLibraryScanner(), source, [](const auto &) {}, {});
    }

    MediaScanSummary import(const QStringList &files, const QString &albumFolder)
    {
        return MusicIndexing::importRippedAlbum(*m_library, MediaLibraryScanner(), files,
            m_folder->filePath(albumFolder), m_folder->filePath(u"Rips"_s), [](const auto &) {}, {});
    }

    QStringList paths(const MediaSource &source)
    {
        // The manifest's keys are paths relative to the source; they are sorted here so that tests
        // can compare them with a fixed list.
        QStringList paths = m_library->scanManifest(source.id).keys();
        paths.sort();
        return paths;
    }

    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<MediaLibraryRepository> m_library;

private slots:
    void init()
    {
        // The repository was built on the old database, so it has to go before the assignment
        // below destroys that database.
        m_library.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        m_database = OrvaneDatabase::makeContainer(true);
        m_library = std::make_unique<MediaLibraryRepository>(*m_database);
    }

    void cleanupTestCase()
    {
        m_library.reset();
        m_database.reset();
    }

    void eachFileIsIndexedOnce()
    {
        write(u"Music/a/1.flac"_s);
        write(u"Music/Rips/b/2.flac"_s);
        const MediaSource outer = m_library->addSource(m_folder->filePath(u"Music"_s));
        // Both files are new to the outer source, as Rips still belongs to it.
        QCOMPARE(scan(outer).progress.newFiles, 2);
        const MediaSource inner = m_library->addSource(m_folder->filePath(u"Music/Rips"_s));
        // The file changes hands instead of being indexed twice: the inner source finds it
        // unchanged, and the outer one doesn't count it as removed. Its relative path shrinks from
        // "Rips/b/2.flac" to "b/2.flac".
        QCOMPARE(scan(inner).progress.unchangedFiles, 1);
        QCOMPARE(scan(outer).progress.removedFiles, 0);
        QCOMPARE(paths(outer), QStringList(u"a/1.flac"_s));
        QCOMPARE(paths(inner), QStringList(u"b/2.flac"_s));
    }

    void everyFirstScanLeavesTheListsTheirIndexes()
    {
        // Counts the indexes in the database's schema through a connection of its own, so that it
        // can also be called from inside a running scan.
        const auto indexes = [this] {
            DatabaseConnection connection(*m_database);
            DatabaseQuery query(connection, u"SELECT count(*) FROM sqlite_schema WHERE type = 'index'"_s);
            query.run();
            int count = 0;
            query.next();
            query.read(count);
            return count;
        };
        const int before = indexes();
        write(u"Music/1.flac"_s);
        const MediaSource source = m_library->addSource(m_folder->filePath(u"Music"_s));
        int indexesMeanwhile = 0;
        // Looks at the schema in the middle of the scan, then ends the scan by throwing.
        const auto cancel = [&](const MediaScanProgress &) {
            indexesMeanwhile = indexes();
            throw Cancelled();
        };
        QVERIFY_EXCEPTION_THROWN(
            MusicIndexing::scanSource(*m_library, MediaLibraryScanner(), source, cancel, {}), Cancelled);
        // The track found before the cancellation stays. There were fewer indexes during the scan
        // than before it, and the exception must not keep them from coming back.
        QCOMPARE(paths(source).size(), 1);
        QCOMPARE_LT(indexesMeanwhile, before);
        QCOMPARE(indexes(), before);

        // After a reset the next scan is a first one again; this time it runs to its end.
        m_library->resetMediaIndex();
        scan(source);
        QCOMPARE(indexes(), before);
    }

    void tagsSavedDuringAScanStay_data()
    {
        QTest::addColumn<bool>("isKnown");
        QTest::newRow("new file") << false;
        QTest::newRow("changed file") << true;
    }

    void tagsSavedDuringAScanStay()
    {
        QFETCH(const bool, isKnown);
        const QString path = m_folder->filePath(u"Music/1.flac"_s);
        createFolder(path.section(u'/', 0, -2));
        const MediaSource source = m_library->addSource(m_folder->filePath(u"Music"_s));
        if (isKnown) {
            // The versions differ in length as well as in tags: 0.3 seconds here, then 0.1 for the
            // old one and 0.2 for the saved one.
            writeAudioFile(path, { .seconds = 0.3 });
            scan(source);
        }
        writeAudioFile(path, { .seconds = 0.1, .tags = { { "title", u"Old"_s } } });
        // Does what an editor does: it writes the file and has it indexed through a second
        // repository on the same database. The scanner here has the ordinary reader, so the save
        // doesn't set off another save.
        const auto save = [&] {
            writeAudioFile(path, { .seconds = 0.2, .tags = { { "title", u"Saved"_s } } });
            MediaLibraryRepository editors(*m_database);
            MusicIndexing::readAgain(editors, MediaLibraryScanner(), { path });
        };
        const auto title
            = [&] { return m_library->fetchTracks({}, MediaTrackSort::Title, {}, 10).front().title; };

        // The scan comes back with "Old" after "Saved" has reached the index, and must not
        // overwrite it.
        MusicIndexing::scanSource(*m_library, MediaLibraryScanner(std::make_shared<InterruptedReader>(save)),
            source, [](const auto &) {}, {});
        QCOMPARE(title(), u"Saved"_s);

        // An ordinary change afterwards is still picked up, so the saved tags aren't held on to
        // for good.
        writeAudioFile(path, { .seconds = 0.3, .tags = { { "title", u"Later"_s } } });
        scan(source);
        QCOMPARE(title(), u"Later"_s);
    }

    void aMissingFolderLosesNothing()
    {
        write(u"Music/1.flac"_s);
        const MediaSource source = m_library->addSource(m_folder->filePath(u"Music"_s));
        scan(source);
        // The target's parent has to exist before the rename can move Music into it.
        createFolder(m_folder->filePath(u"elsewhere"_s));
        QVERIFY(QDir(m_folder->path()).rename(u"Music"_s, u"elsewhere/Music"_s));
        // A folder that can't be found is an error and not an empty folder, which would have
        // removed its tracks from the index.
        QVERIFY_EXCEPTION_THROWN(scan(source), MediaLibraryError);
        QCOMPARE(paths(source).size(), 1);
    }

    void importsRippedAlbums()
    {
        const QStringList files { write(u"Rips/Album/1.flac"_s), write(u"Rips/Album/2.flac"_s) };
        // Lies beside the album under Rips but isn't in the list, so the import must not pick it
        // up.
        write(u"Rips/Other/3.flac"_s);
        MusicIndexing::requireComplete(import(files, u"Rips/Album"_s), 2);
        const MediaSource source = m_library->fetchSources().front();
        // The source is the Rips folder and not the album's own, which is why the paths below
        // start with "Album/".
        QCOMPARE(source.lastKnownPath, m_folder->filePath(u"Rips"_s));
        QCOMPARE(paths(source), QStringList({ u"Album/1.flac"_s, u"Album/2.flac"_s }));
        QCOMPARE(m_library->fetchAlbums({}, {}, 10).size(), 1u);

        // Now into that source, which the user had switched off.
        m_library->setSourceActive(source.id, false);
        // write() makes the folder and the first file; for the second there is only a path until
        // the next line puts text there that is no audio.
        const QStringList more { write(u"Rips/More/1.flac"_s), m_folder->filePath(u"Rips/More/2.flac"_s) };
        writeAtomically(more[1], "damaged");
        try {
            // One of the two files is readable, so requiring two has to throw. The good one's
            // import still leaves its mark: no second source appears, and the one switched off is
            // active again.
            MusicIndexing::requireComplete(import(more, u"Rips/More"_s), 2);
            QFAIL("It took the damaged one.");
        } catch (const WorkflowMusicImportError &error) {
            QCOMPARE(
                error.description(), u"Nur 1 von 2 Titeln konnten in die Musiksammlung übernommen werden."_s);
        }
        QCOMPARE(m_library->fetchSources().size(), 1u);
        QVERIFY(m_library->source(source.id)->isActive);
        // "Rips/Alb" is the beginning of "Rips/Album" as text but not a folder that holds these
        // files. Comparing bare prefixes would let them through.
        QVERIFY_EXCEPTION_THROWN(import(files, u"Rips/Alb"_s), WorkflowMusicImportError);
    }
};

QTEST_GUILESS_MAIN(TestIndexing)
#include "tst_indexing.moc"
