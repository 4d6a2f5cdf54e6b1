/*
 * Puts the music library's store through its work on a real database: scanning folders, browsing
 * albums and tracks, handing them to a transfer, the studio or the tag editor, and fitting albums
 * on a disc. Tracks get in either by scanning written files or by index(), which writes records
 * straight into the database. The store works in the background, so tests wait with the QTRY
 * macros before they read its models. Its requests to the rest of the program are signals, caught
 * here by spies.
 */
#include "audio/flactagwriter.h"
#include "audiofiles.h"
#include "base/files.h"
#include "democovers.h"
#include "finish.h"
#include "music/musicscreen.h"

#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestMusicLibrary : public QObject
{
    Q_OBJECT

private:
    QString path(const QString &name) const { return m_folder->filePath(name); }

    void writeTrack(const QString &name) const
    {
        createFolder(QFileInfo(path(name)).path());
        // The title is the file's base name, so "c/c2.flac" shows up as "c2" in titles().
        writeAudioFile(path(name), { .seconds = 0.1, .tags = { { "title", QFileInfo(name).baseName() } } });
    }

    // Waiting for an active source as well keeps this from passing before the first source has
    // been listed.
    void scanned() const { QTRY_VERIFY(!m_store->isScanning() && m_store->sources()->hasActive()); }

    // Tracks that a scan would have found, without their files.
    void index(const QString &album, int count, double seconds = 60)
    {
        createFolder(path(u"indexed"_s));
        MediaLibraryRepository library(*m_database);
        const QString source = library.addSource(path(u"indexed"_s)).id;
        MediaScanBatch batch;
        for (int number = 1; number <= count; ++number) {
            MediaTrackMetadata &track = batch.records.emplace_back();
            track.fileName = u"%1.flac"_s.arg(number);
            track.relativePath = album + u'/' + track.fileName;
            track.title = u"%1 %2"_s.arg(album).arg(number);
            track.album = album;
            track.artist = u"Echolot"_s;
            // Odd numbers go on disc 1 and even ones on disc 2: number 1 gives 1 + 0, number 2
            // gives 1 + 1. An album in disc order therefore doesn't follow the numbers.
            track.discNumber = 1 + (number - 1) % 2;
            track.trackNumber = number;
            track.durationSeconds = seconds;
        }
        // Stores the records through a repository of its own and not through the store, then
        // completes the import as a scan would.
        library.persist(batch, source, QDateTime::currentDateTime());
        library.finishImport(source);
    }

    QString showAlbums()
    {
        m_store->setBrowseMode(MusicBrowseMode::Albums);
        // QTRY_VERIFY returns without a value when it fails, which a function returning a QString
        // can't do; hence the lambda around it.
        [this] { QTRY_VERIFY(m_store->albums()->count() > 0); }();
        return m_store->albums()->albums().front().key;
    }

    QStringList titles() const
    {
        QStringList titles;
        for (const MediaTrack &track : m_store->tracks()->tracks())
            titles << track.title;
        return titles;
    }

    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<MusicLibraryStore> m_store;

private slots:
    void init()
    {
        // The store works on the database, so it goes first; only then may the database be
        // replaced.
        m_store.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        m_database = std::make_unique<OrvaneDatabase>(path(u"library.sqlite"_s));
        m_store = std::make_unique<MusicLibraryStore>();
        m_store->configure(*m_database);
    }

    void cleanupTestCase()
    {
        m_store.reset();
        m_database.reset();
    }

    void aMissingFolderKeepsItsTracks()
    {
        // Asked for at once, the scans follow one another.
        for (const QString &folder : { u"a"_s, u"b"_s, u"c"_s }) {
            writeTrack(folder + u"/"_s + folder + u"1.flac"_s);
            m_store->addSource(path(folder));
        }
        QTRY_COMPARE(titles(), QStringList({ u"a1"_s, u"b1"_s, u"c1"_s }));
        scanned();

        // Folder b disappears and c gains a file. The scan has to report b, keep its track and
        // still go on to c.
        QVERIFY(QDir(path(u"b"_s)).removeRecursively());
        writeTrack(u"c/c2.flac"_s);
        m_store->startScan();
        scanned();
        QVERIFY(m_store->errorMessage().contains(path(u"b"_s)));
        QTRY_COMPARE(titles(), QStringList({ u"a1"_s, u"b1"_s, u"c1"_s, u"c2"_s }));
        // These are the numbers of folder c alone: c2 was read and c1 was unchanged. With folder a
        // counted in, two files would be unchanged.
        QCOMPARE(m_store->progress().filesAnalyzed, 1);
        QCOMPARE(m_store->progress().unchangedFiles, 1);
    }

    void aRemovedSourceStaysAway()
    {
        writeTrack(u"a/0.flac"_s);
        m_store->addSource(path(u"a"_s));
        QTRY_COMPARE(titles().size(), 1);
        scanned();
        // Adds 59 files, so that the scan has enough to do to be still running when its source is
        // removed.
        for (int number = 1; number < 60; ++number)
            writeTrack(u"a/%1.flac"_s.arg(number));
        m_store->startScan();
        QVERIFY(m_store->isScanning());
        m_store->removeSource(m_store->sources()->sources().front().id);
        QTRY_VERIFY(!m_store->isScanning());
        QTRY_COMPARE(m_store->sources()->count(), 0);
        QTRY_VERIFY(m_store->isEmpty());
        // A scan that ends because its source was removed is no error for the user.
        QCOMPARE(m_store->errorMessage(), QString());
    }

    void anAlbumIsListedOnItsOwn()
    {
        // Together 712 tracks, more than the 500 that the list loads at first.
        index(u"Andere"_s, 700);
        index(u"Zimmer"_s, 12);
        showAlbums();
        m_store->setSearchText(u"zimmer"_s);
        QTRY_COMPARE(m_store->albums()->count(), 1);
        m_store->showAlbum(m_store->albums()->albums().front().key);
        QTRY_COMPARE(m_store->tracks()->count(), 12);
        // Showing an album selects all its tracks at once, and the search that led to it stays.
        QCOMPARE(m_store->tracks()->selectedIDs().size(), 12);
        QVERIFY(!m_store->canLoadMore());
        QCOMPARE(m_store->searchText(), u"zimmer"_s);

        // The selected album doesn't count for the list of all tracks.
        m_store->setSearchText({});
        QTRY_COMPARE(m_store->tracks()->count(), 500);
        // Fetches the remaining 212 of the 712 tracks.
        m_store->loadMore();
        QTRY_COMPARE(m_store->tracks()->count(), 712);
        QCOMPARE(titles().last(), u"Zimmer 12"_s);
    }

    void aWholeAlbumIsTransferred()
    {
        // More than one page of the track list, so the transfer can't make do with the tracks
        // already loaded.
        index(u"Lang"_s, 1'200);
        const QString album = showAlbums();
        QSignalSpy requests(m_store.get(), &MusicLibraryStore::transferRequested);
        m_store->transferAlbum(album);
        QTRY_COMPARE(requests.size(), 1);
        const auto selection = requests.front().front().value<MusicTransferSelection>();
        QCOMPARE(selection.files.size(), 1'200);
        QCOMPARE(selection.files.first(), path(u"indexed/Lang/1.flac"_s));
        // Disc 1 holds the 600 odd numbers and fills the places 0 to 599; place 600 is the first
        // of disc 2, which is track 2.
        QCOMPARE(selection.files.at(600), path(u"indexed/Lang/2.flac"_s));
        QCOMPARE(selection.suggestedDiscTitle, u"Lang"_s);
        const TransferLabelContext label { .title = u"Lang"_s, .artist = u"Echolot"_s };
        QCOMPARE(selection.labelContext, label);

        // The files themselves never existed, and the first transfer went through without them.
        // With the source's folder gone, the store reports an error and sends no second request.
        QVERIFY(QDir(path(u"indexed"_s)).removeRecursively());
        m_store->transferAlbum(album);
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        QCOMPARE(requests.size(), 1);
    }

    void theStudioGetsTracksAsTheyAreListed()
    {
        index(u"Ebbe"_s, 3);
        m_store->setSearchText({});
        QTRY_COMPARE(m_store->tracks()->count(), 3);
        QSignalSpy tracks(m_store.get(), &MusicLibraryStore::studioTracksRequested);
        // Nothing is selected yet, so no request may go out.
        m_store->playSelectedTracksInStudio();
        QCOMPARE(tracks.size(), 0);
        // Rows 1 and 2 are chosen from the bottom up; the studio gets them as the model's
        // selected() gives them.
        m_store->tracks()->choose(2);
        m_store->tracks()->choose(1, Qt::ShiftModifier);
        m_store->playSelectedTracksInStudio();
        const auto chosen = tracks.front().front().value<std::vector<MediaTrack>>();
        QCOMPARE(chosen, m_store->tracks()->selected());
        QCOMPARE(chosen.size(), 2u);

        QSignalSpy albums(m_store.get(), &MusicLibraryStore::studioAlbumRequested);
        m_store->playAlbumInStudio(showAlbums());
        QCOMPARE(albums.front().front().value<MediaAlbum>().title, u"Ebbe"_s);
    }

    void anAlbumsTagsAreEdited()
    {
        const QByteArray cover = demoCover(1);
        for (int number = 1; number <= 3; ++number) {
            createFolder(path(u"Musik/Ebbe"_s));
            const QString file = path(u"Musik/Ebbe/%1.flac"_s.arg(number));
            writeAudioFile(file,
                { .seconds = 0.1,
                    .tags = { { "title", u"T%1"_s.arg(number) }, { "album", u"Ebbe"_s },
                        { "artist", u"Echolot"_s }, { "track", QString::number(number) },
                        { "disc", number < 3 ? u"1"_s : u"2"_s } },
                    .cover = cover });
            FLACTagWriter::update({ { u"COMMENT"_s, u"live"_s } }, {}, false, file);
        }
        m_store->addSource(path(u"Musik"_s));
        QTRY_COMPARE(titles().size(), 3);
        scanned();
        const QString album = showAlbums();
        QSignalSpy requests(m_store.get(), &MusicLibraryStore::editingRequested);
        m_store->editAlbumMetadata(album);
        QTRY_COMPARE(requests.size(), 1);
        const auto document = requests.front().front().value<MetadataEditorDocument>();
        QCOMPARE(document.tracks.size(), 3u);
        // The total counts the tracks of the same disc: two on disc 1, one on disc 2.
        QCOMPARE(document.tracks[0].trackTotal, u"2"_s);
        QCOMPARE(document.tracks[2].trackTotal, u"1"_s);
        QCOMPARE(document.albumFields.discTotal, u"2"_s);
        QCOMPARE(document.albumFields.comment, u"live"_s);
        QCOMPARE(document.coverArtwork->data, cover);

        // The commit still carries the old values. The new tags are written only to the files
        // below, so "Flut" can't appear in the library unless the files are read again.
        const MetadataEditorCommit commit { .albumFields = document.albumFields, .tracks = document.tracks };
        for (const MetadataEditorTrack &track : commit.tracks)
            FLACTagWriter::update({ { u"ALBUM"_s, u"Flut"_s } }, {}, false, track.sourcePath);
        FLACTagWriter::update({ { u"TITLE"_s, u"Anders"_s } }, {}, false, commit.tracks[0].sourcePath);
        finish(m_store->applyMetadataEditorCommit(commit));
        QTRY_COMPARE(m_store->albums()->albums().front().title, u"Flut"_s);
        // Nobody has changed the cover.
        QVERIFY(!m_store->albums()->albums().front().artwork.isEmpty());
        m_store->setBrowseMode(MusicBrowseMode::Tracks);
        QTRY_COMPARE(titles(), QStringList({ u"Anders"_s, u"T2"_s, u"T3"_s }));
    }

    void tellsWhatFitsOnADisc_data()
    {
        using enum MiniDiscModeSupport;
        QTest::addColumn<double>("seconds");
        QTest::addColumn<MiniDiscModeSupport>("support");
        QTest::addColumn<QString>("sp");
        QTest::addColumn<QString>("lp2");
        QTest::addColumn<bool>("isLP2Good");
        // 4800 seconds are the 80 minutes of a disc in SP, and just fit. One second more is too
        // long for SP but not for LP2, which holds twice as much.
        QTest::newRow("just") << 4800.0 << NoRecorder << u"passt zeitlich · kein Gerät erkannt"_s
                              << u"passt zeitlich · kein Gerät erkannt"_s << true;
        QTest::newRow("too long") << 4801.0 << NoRecorder << u"zu lang · kein Gerät erkannt"_s
                                  << u"passt zeitlich · kein Gerät erkannt"_s << true;
        // The length would fit easily, but a recorder without LP2 makes that mode no good choice.
        QTest::newRow("old recorder") << 60.0 << Unsupported << u"passt zeitlich · Gerät unterstützt SP"_s
                                      << u"passt zeitlich · Gerät unterstützt LP2 nicht"_s << false;
    }

    void tellsWhatFitsOnADisc()
    {
        QFETCH(double, seconds);
        QFETCH(MiniDiscModeSupport, support);
        MusicScreen screen(*m_store);
        // A recorder that is present can always do SP, so the row's value applies only to the
        // other two modes.
        const auto ofSP
            = support == MiniDiscModeSupport::NoRecorder ? support : MiniDiscModeSupport::Supported;
        screen.setRecorderModes({ ofSP, support, support });
        // A single track, so its length is the album's.
        index(u"Album"_s, 1, seconds);
        m_store->selectAlbum(showAlbums());
        QTRY_VERIFY(screen.hasAlbum());
        const QVariantList fit = screen.albumFit();
        QTEST(fit.at(0).toMap().value(u"text"_s).toString(), "sp");
        QTEST(fit.at(1).toMap().value(u"text"_s).toString(), "lp2");
        QTEST(fit.at(1).toMap().value(u"isGood"_s).toBool(), "isLP2Good");
    }

    void severalTracksAreSelected()
    {
        index(u"Album"_s, 6);
        m_store->reloadContent();
        QTRY_COMPARE(m_store->tracks()->count(), 6);
        MusicTrackModel &tracks = *m_store->tracks();
        // Draws the selection as text, one character for each row: "--xxx-" means that rows 2 to 4
        // are selected.
        const auto selected = [&] {
            QString rows;
            for (int row = 0; row < tracks.count(); ++row)
                rows += tracks.index(row).data(MusicTrackModel::IsSelected).toBool() ? u'x' : u'-';
            return rows;
        };
        tracks.choose(4, {});
        // Shift selects from the row chosen last to this one, upwards too: 4 to 2.
        tracks.choose(2, Qt::ShiftModifier);
        QCOMPARE(selected(), u"--xxx-"_s);
        // Control toggles single rows: 3 drops out and 0 joins.
        tracks.choose(3, Qt::ControlModifier);
        tracks.choose(0, Qt::ControlModifier);
        QCOMPARE(selected(), u"x-x-x-"_s);
        // With both keys the range from row 0 to row 1 is added, and rows 2 and 4 stay selected.
        // Shift alone would start the selection afresh.
        tracks.choose(1, Qt::ShiftModifier | Qt::ControlModifier);
        QCOMPARE(selected(), u"xxx-x-"_s);
        tracks.choose(5, {});
        QCOMPARE(selected(), u"-----x"_s);
    }
};

QTEST_GUILESS_MAIN(TestMusicLibrary)

#include "tst_musiclibrary.moc"
