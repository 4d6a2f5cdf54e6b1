/*
 * Plays real files from a temporary folder through a StudioStore and checks what it shows, plays
 * and reports. init() gives each test, and each of its data rows, a new folder, settings file and
 * database. A test then writes files, enters them with index(), builds the deck with makeStore()
 * and starts it with playFromLibrary(). The deck answers through the event loop, so the QTRY_
 * checks wait for it, while a plain check right after a call demands that the effect is already
 * there. Waits followed by a plain check show that a late answer changes nothing.
 */
#include "audiofiles.h"
#include "base/settings.h"
#include "studio/studiostore.h"

#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <cmath>
#include <csignal>

#include <sys/resource.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The deck with a music library of real files; the sound card takes samples at the usual pace, but is none.
class TestStudioStore : public QObject
{
    Q_OBJECT

private:
    // Only joins the names; the file need not exist, which the tests with missing tracks rely on.
    QString path(const QString &name) const { return m_folder->filePath(name); }

    // An album of the library, whose tracks need not have files.
    void index(const QString &album, const QStringList &fileNames)
    {
        MediaLibraryRepository library(*m_database);
        const QString source = library.addSource(m_folder->path()).id;
        MediaScanBatch batch;
        for (const QString &fileName : fileNames) {
            // The record is added before it is filled, so that size() below already counts it and
            // the track numbers begin at 1.
            MediaTrackMetadata &track = batch.records.emplace_back();
            track.fileName = fileName;
            // Must match what write() is given: "Album" and "one.flac" become "Album/one.flac"
            // below the source's folder.
            track.relativePath = album + u'/' + fileName;
            // The title ends at the first dot, "one.flac" gives "one", and the tests recognize the
            // tracks by it.
            track.title = fileName.section(u'.', 0, 0);
            track.album = album;
            track.artist = u"Echolot"_s;
            track.trackNumber = int(batch.records.size());
            // The same for each track, whatever its file holds. The album summary adds it up, so
            // two tracks give "0:02", while a seek is limited by the real length of the file.
            track.durationSeconds = 1;
            track.codec = u"flac"_s;
            // In bits per second; the deck's description shows it as 900 kbit/s.
            track.bitrate = 900'000;
        }
        library.persist(batch, source, QDateTime::currentDateTime());
        library.finishImport(source);
    }

    void write(const QString &name, double seconds)
    {
        // Opening a file for writing doesn't create its folder, so the album's folder has to be
        // there first.
        QDir(m_folder->path()).mkpath(QFileInfo(name).path());
        writeAudioFile(path(name), { .seconds = seconds });
    }

    MediaAlbum album(const QString &title)
    {
        // The album must be indexed by now, as at(0) needs at least one result.
        return MediaLibraryRepository(*m_database).fetchAlbums(title, {}, 1).at(0);
    }

    QStringList albumTitles() const
    {
        QStringList titles;
        for (const StudioAlbum &album : m_store->library()->albums()->albums())
            titles << album.title;
        return titles;
    }

    // Members are destroyed from the last to the first, so the deck goes before the settings and
    // the database it was given, and the folder with their files goes last.
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<StudioStore> m_store;

    void makeStore()
    {
        // Without this, the new deck would be built while the old one is still alive, as the
        // assignment below destroys the old one last.
        m_store.reset();
        m_store = std::make_unique<StudioStore>(*m_settings);
        m_store->configure(*m_database);
    }

    // The first of two tracks, whose next seek to its start will fail.
    void playAFileThatVanishes()
    {
        // This format is opened anew to begin at its start.
        write(u"Album/one.m4a"_s, 20);
        // No file is written for "two.m4a" here. A test that wants one writes it before calling
        // this.
        index(u"Album"_s, { u"one.m4a"_s, u"two.m4a"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        // The file must be open and heard before it is removed. An open file can still be read
        // after that, so only opening it anew fails.
        QTRY_VERIFY(m_store->positionSeconds() > 0);
        QVERIFY(QFile::remove(path(u"Album/one.m4a"_s)));
    }

private slots:
    void init()
    {
        // The deck of the test before was given the settings and the database that are replaced
        // below, so it has to end first. The folder comes next because path() asks it for the
        // names of both files.
        m_store.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(path(u"settings"_s));
        m_database = std::make_unique<OrvaneDatabase>(path(u"library.sqlite"_s));
    }

    // init() ends the deck of the test before it, so only the one of the last test is left.
    void cleanupTestCase() { m_store.reset(); }

    void playsAnAlbumToItsEnd()
    {
        for (const QString &name : { u"one"_s, u"two"_s, u"three"_s })
            write(u"Album/"_s + name + u".flac"_s, 0.4);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s, u"three.flac"_s });
        makeStore();
        QCOMPARE(m_store->titleLine(), u"––  Bereit"_s);
        QStringList titles;
        // Keeps each title once, in the order played. On an empty list, value(-1) gives an empty
        // string, so the first title is taken; after that a repeated signal for the same track
        // adds nothing.
        connect(m_store.get(), &StudioStore::currentTrackChanged, this, [&] {
            if (!m_store->currentTitle().isEmpty()
                && titles.value(titles.size() - 1) != m_store->currentTitle())
                titles << m_store->currentTitle();
        });
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());
        QCOMPARE(m_store->titleLine(), u"01  one"_s);
        // Only the bitrate comes from index(), which enters no sample rate, sample size or
        // channels.
        QCOMPARE(m_store->audioDescription(), u"FLAC · 44.1 kHz · 16 Bit · 900 kbit/s · Stereo"_s);
        QTRY_VERIFY(m_store->leftMeter() > 0.1);
        QTRY_VERIFY(m_store->positionSeconds() > 0);
        // The three tracks last 1.2 seconds together, well within the five seconds a QTRY_ check
        // waits. The checks below don't wait, so position and meter must be back at 0 as soon as
        // the deck counts as stopped.
        QTRY_VERIFY(m_store->isStopped());
        QCOMPARE(titles, QStringList({ u"one"_s, u"two"_s, u"three"_s }));
        QCOMPARE(m_store->positionSeconds(), 0);
        QCOMPARE(m_store->leftMeter(), 0);
        QCOMPARE(m_store->errorMessage(), QString());
    }

    void playsOnWhileTheWindowIsBlocked()
    {
        write(u"Album/long.flac"_s, 10);
        index(u"Album"_s, { u"long.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->positionSeconds() > 0);
        // Sleeps without running the event loop, so nothing that depends on this thread can feed
        // the sound card meanwhile.
        QTest::qSleep(2000);
        QTRY_VERIFY2(m_store->positionSeconds() > 2, "It has gone on meanwhile.");
        // Together with the check above: the position has followed the two seconds of sleep,
        // neither standing still nor jumping ahead.
        QVERIFY(m_store->positionSeconds() < 3);
        QVERIFY(m_store->isPlaying());
        QCOMPARE(m_store->errorMessage(), QString());
    }

    void theKeysActAtOnce()
    {
        for (const QString &name : { u"one"_s, u"two"_s, u"three"_s })
            write(u"Album/"_s + name + u".flac"_s, 20);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s, u"three.flac"_s });
        makeStore();
        // With no album handed over yet, the keys must do nothing.
        m_store->togglePlayPause();
        m_store->next();
        m_store->previous();
        QVERIFY(m_store->isStopped());

        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());
        // Clicked faster than files are opened, each key counts.
        m_store->next();
        m_store->next();
        QTRY_COMPARE(m_store->currentTitle(), u"three"_s);
        // What this key does depends on the position: here "three" has just begun, so it goes back
        // a track to "two". Further below, after 12 seconds, it only returns to the start of
        // "two".
        m_store->previous();
        QTRY_COMPARE(m_store->currentTitle(), u"two"_s);

        // A position before the start counts as 0. The event loop doesn't run before the check, so
        // the new position must show at once, before the file has been moved.
        m_store->seek(-5);
        QCOMPARE(m_store->positionSeconds(), 0);
        m_store->seek(12);
        QTRY_VERIFY(m_store->positionSeconds() > 12);
        m_store->previous();
        QCOMPARE(m_store->positionSeconds(), 0);
        QCOMPARE(m_store->currentTitle(), u"two"_s);

        m_store->togglePlayPause();
        QCOMPARE(m_store->playbackStateName(), u"Pause"_s);
        // A seek in a pause moves the position but doesn't start the music: after 200 ms it must
        // still be exactly 5, and playing then goes on from there.
        m_store->seek(5);
        QTest::qWait(200);
        QCOMPARE(m_store->positionSeconds(), 5);
        QTRY_VERIFY2(m_store->leftMeter() < 0.01, "The needles fall.");
        m_store->togglePlayPause();
        QTRY_VERIFY(m_store->positionSeconds() > 5);
        QVERIFY(m_store->positionSeconds() < 6);

        m_store->stop();
        QVERIFY(m_store->isStopped());
        QCOMPARE(m_store->positionSeconds(), 0);
        QCOMPARE(m_store->currentTitle(), u"two"_s);
        // The stop comes while the next track is still being opened. The wait gives that answer
        // time to arrive, and it must not start the deck again.
        m_store->next();
        m_store->stop();
        QTest::qWait(200);
        QVERIFY(m_store->isStopped());
        QCOMPARE(m_store->positionSeconds(), 0);
    }

    void aSeekToTheEndEndsOneTrack()
    {
        for (const QString &name : { u"one"_s, u"two"_s })
            write(u"Album/"_s + name + u".flac"_s, 20);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());

        // Back before the end was heard, nothing has ended.
        m_store->seek(1000);
        // 1000 is cut to the file's 20 seconds, not to the one second that the index claims.
        QCOMPARE(m_store->positionSeconds(), 20);
        m_store->seek(3);
        // If the first seek still counted as an end, "two" would be current after this wait.
        QTest::qWait(200);
        QCOMPARE(m_store->currentTitle(), u"one"_s);

        m_store->seek(20);
        QTRY_COMPARE(m_store->currentTitle(), u"two"_s);
        // Were the end counted twice, "two" would be over as well and the deck would have stopped
        // by now.
        QTest::qWait(100);
        QVERIFY(m_store->isPlaying());

        // In a pause it waits.
        m_store->togglePlayPause();
        // "two" is the last track, so once the pause is over its end stops the deck instead of
        // leading to another track.
        m_store->seek(20);
        QTest::qWait(200);
        QCOMPARE(m_store->playbackStateName(), u"Pause"_s);
        m_store->togglePlayPause();
        QTRY_VERIFY(m_store->isStopped());
        QCOMPARE(m_store->positionSeconds(), 0);
        QTest::qWait(200);
        QVERIFY(m_store->isStopped());
    }

    void aBadFileIsNeverPlayedInSilence_data()
    {
        QTest::addColumn<QString>("next");
        QTest::newRow("missing") << u"missing.flac"_s;
        QTest::newRow("empty") << u"empty.flac"_s;
        QTest::newRow("cut") << u"cut.flac"_s;
        QTest::newRow("no music") << u"text.flac"_s;
    }
    // The good track is brought to its end so that the bad one follows by itself. The deck must
    // then stop with a message, not go on without sound.
    void aBadFileIsNeverPlayedInSilence()
    {
        QFETCH(QString, next);
        write(u"Album/good.flac"_s, 20);
        write(u"Album/cut.flac"_s, 0.3);
        // Half of the file is left: it begins like music and breaks off.
        QVERIFY(QFile::resize(path(u"Album/cut.flac"_s), QFileInfo(path(u"Album/cut.flac"_s)).size() / 2));
        QFile empty(path(u"Album/empty.flac"_s));
        QVERIFY(empty.open(QIODevice::WriteOnly));
        QFile text(path(u"Album/text.flac"_s));
        QVERIFY(text.open(QIODevice::WriteOnly) && text.write("Kein Ton") > 0);
        // Writes the buffered text to the disk before the deck reads the file. The empty file
        // needs only to be created, and "missing.flac" isn't written at all.
        text.close();
        index(u"Album"_s, { u"good.flac"_s, next, u"good2.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());

        // Chosen by hand, a missing file leaves alone what plays.
        if (next == u"missing.flac"_s) {
            m_store->next();
            QTRY_VERIFY(!m_store->errorMessage().isEmpty());
            QVERIFY(m_store->isPlaying());
            QCOMPARE(m_store->currentTitle(), u"good"_s);
            // Cleared so that the wait below can only end with a new message.
            m_store->setErrorMessage({});
        }
        m_store->seek(20);
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        QVERIFY(m_store->isStopped());
        QCOMPARE(m_store->leftMeter(), 0);
    }

    void theKeysGetPastABadFile_data()
    {
        QTest::addColumn<QByteArray>("content");
        QTest::newRow("missing") << QByteArray();
        QTest::newRow("no music") << QByteArray("Kein Ton");
    }
    // A track that fails still counts as a step. From "one" the first key fails at "two" and the
    // title stays "one", but the second key goes on to "three" instead of trying "two" again. The
    // way back works the same.
    void theKeysGetPastABadFile()
    {
        QFETCH(QByteArray, content);
        write(u"Album/one.flac"_s, 20);
        write(u"Album/three.flac"_s, 20);
        // No content means no file at all, which is the "missing" row.
        if (!content.isEmpty()) {
            QFile bad(path(u"Album/two.flac"_s));
            QVERIFY(bad.open(QIODevice::WriteOnly) && bad.write(content) > 0);
        }
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s, u"three.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());
        m_store->next();
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        QCOMPARE(m_store->currentTitle(), u"one"_s);
        m_store->next();
        QTRY_COMPARE(m_store->currentTitle(), u"three"_s);

        // The message of the way forward would otherwise satisfy the next wait at once.
        m_store->setErrorMessage({});
        m_store->previous();
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        m_store->previous();
        QTRY_COMPARE(m_store->currentTitle(), u"one"_s);
    }

    void aSeekOutlivesAMissingTrack()
    {
        write(u"Album/one.flac"_s, 20);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());
        m_store->seek(10);
        // Asked for before the seek is answered. The missing track must only leave a message: a
        // position beyond 10.2 shows that the seek was carried out and that "one" plays on from
        // there.
        m_store->next();
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        QTRY_VERIFY(m_store->positionSeconds() > 10.2);
    }

    void aSeekThatFailsLeavesTheNextTrackAlone_data()
    {
        QTest::addColumn<bool>("isThere");
        QTest::newRow("there") << true;
        QTest::newRow("missing") << false;
    }
    // The seek fails because "one" has to be opened anew and is gone, and the next track is asked
    // for before that failure is read. If "two" exists, the late failure must not stop it; if not,
    // the deck ends stopped with a message.
    void aSeekThatFailsLeavesTheNextTrackAlone()
    {
        QFETCH(bool, isThere);
        if (isThere)
            write(u"Album/two.m4a"_s, 300);
        playAFileThatVanishes();
        m_store->seek(0);
        m_store->next();
        if (isThere) {
            QTRY_COMPARE(m_store->currentTitle(), u"two"_s);
            QVERIFY(m_store->isPlaying());
        } else {
            // It has stopped already while the next track is looked for.
            QTRY_VERIFY(m_store->isStopped() && !m_store->errorMessage().isEmpty());
        }
    }

    void aSeekTellsThatAnOlderOneLostTheFile()
    {
        playAFileThatVanishes();
        m_store->seek(0);
        // It has failed by then, but its answer is not yet read.
        QTest::qSleep(200);
        // This seek replaces the first one while the failure of the first is still unread. The
        // failure must not be dropped as outdated, or the deck would seem to play a file it has
        // lost.
        m_store->seek(0);
        QTRY_VERIFY(m_store->isStopped());
        QVERIFY(!m_store->errorMessage().isEmpty());
    }

    // The removed file would give an error if stopping opened it anew. So no error may come until
    // the deck is started again, and then exactly one.
    void aStoppedDeckRests()
    {
        // This format is opened anew to begin at its start.
        write(u"Album/one.m4a"_s, 20);
        index(u"Album"_s, { u"one.m4a"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->leftMeter() > 0.1);
        QVERIFY(QFile::remove(path(u"Album/one.m4a"_s)));
        const QSignalSpy errors(m_store.get(), &StudioStore::errorMessageChanged);
        m_store->stop();
        // Made only after the stop, so that the meters' return to zero isn't counted, only what a
        // resting deck would still send.
        QSignalSpy meters(m_store.get(), &StudioStore::metersChanged);
        QTest::qWait(300);
        QCOMPARE(meters.count(), 0);
        QCOMPARE(m_store->leftMeter(), 0);
        QCOMPARE(errors.count(), 0);
        m_store->togglePlayPause();
        QTRY_COMPARE(errors.count(), 1);
        QVERIFY(m_store->isStopped());
    }

    void aFileWithoutSamplesEndsAtOnce()
    {
        write(u"Album/good.flac"_s, 0.3);
        // With no seconds, the file gets a header and an end but no samples.
        writeAudioFile(path(u"Album/silent.wav"_s), { .seconds = 0 });
        // Two in a row, so that one empty track ending right after another is tried as well.
        index(u"Album"_s, { u"silent.wav"_s, u"silent.wav"_s, u"good.flac"_s });
        makeStore();
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_COMPARE(m_store->currentTitle(), u"good"_s);
        QTRY_VERIFY(m_store->isStopped());
    }

    void withoutASoundCardItSaysSo()
    {
        write(u"Album/good.flac"_s, 1);
        index(u"Album"_s, { u"good.flac"_s });
        makeStore();
        const QByteArray driver = qgetenv("SDL_AUDIODRIVER");
        // SDL has no driver of this name, so opening the sound card fails.
        qputenv("SDL_AUDIODRIVER", "none");
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->errorMessage().startsWith(u"Die Tonausgabe"_s));
        QVERIFY(m_store->isStopped());
        qputenv("SDL_AUDIODRIVER", driver);
        m_store->togglePlayPause();
        QTRY_VERIFY(m_store->isStopped());
        // With the driver back, the same deck must play without being built anew.
        m_store->library()->play(m_store->library()->tracks()->tracks().front().id);
        QTRY_VERIFY(m_store->positionSeconds() > 0);
    }

    void theNeedlesFallWhenTheSoundCardIsLost()
    {
        write(u"Album/good.flac"_s, 20);
        index(u"Album"_s, { u"good.flac"_s });
        makeStore();
        // A file stands in for the card. It is "lost" once nothing can be written any more.
        const QByteArray driver = qgetenv("SDL_AUDIODRIVER");
        // This driver of SDL writes the samples to the file named below instead of playing them.
        qputenv("SDL_AUDIODRIVER", "disk");
        qputenv("SDL_DISKAUDIOFILE", path(u"sound"_s).toUtf8());
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->leftMeter() > 0.1);
        // By default this signal ends the process when a file grows beyond its limit. Ignored, it
        // lets the write fail with an error, which SDL then sees.
        signal(SIGXFSZ, SIG_IGN);
        rlimit limit {};
        getrlimit(RLIMIT_FSIZE, &limit);
        // Only the soft limit becomes 0. The hard one stays, as a process without privileges could
        // not raise it again afterwards.
        const rlimit none { 0, limit.rlim_max };
        setrlimit(RLIMIT_FSIZE, &none);
        // Kept instead of checked at once: a failed check leaves the function, and the limit and
        // the driver would stay changed for the tests that follow.
        const bool isLost = QTest::qWaitFor([&] { return !m_store->isPlaying(); });
        setrlimit(RLIMIT_FSIZE, &limit);
        qputenv("SDL_AUDIODRIVER", driver);
        QVERIFY(isLost);
        QTRY_VERIFY(m_store->leftMeter() < 0.01);
    }

    void listsAlbumsPageByPage()
    {
        for (int number = 1; number <= 125; ++number)
            index(u"Album %1"_s.arg(number), { u"1.flac"_s, u"2.flac"_s });
        makeStore();
        // The first page holds 120 of the 125 albums, which leaves five for the second.
        QTRY_COMPARE(m_store->library()->albums()->count(), 120);
        QVERIFY(m_store->library()->canLoadMoreAlbums());

        // Handed over, the last one stands in front, is played, and isn't doubled by its page.
        m_store->playFromLibrary(album(u"Album 125"_s));
        QTRY_COMPARE(m_store->library()->tracks()->count(), 2);
        m_store->library()->reloadAlbums();
        QTRY_VERIFY(!m_store->library()->isLoading());
        QCOMPARE(albumTitles().first(), u"Album 125"_s);
        QCOMPARE(m_store->library()->selectedAlbumTitle(), u"Album 125"_s);
        m_store->library()->loadMoreAlbums();
        QTRY_VERIFY(!m_store->library()->isLoading());
        QVERIFY(!m_store->library()->canLoadMoreAlbums());
        // The second page brings "Album 125" again, which already stands in front: 125 entries,
        // not 126.
        QCOMPARE(m_store->library()->albums()->count(), 125);
        // The numbers count as numbers here; sorted as plain text, "Album 99" would be last.
        QCOMPARE(albumTitles().last(), u"Album 124"_s);
        QCOMPARE(m_store->library()->selectedAlbumSummary(), u"Echolot · 2 Tracks · 0:02"_s);

        m_store->library()->setSearchText(u" ALBUM 12 "_s);
        // Spaces around the text and its case don't matter. Six albums from 120 to 125 match, and
        // "Album 12" itself. The selected one is among them and stays selected.
        QTRY_COMPARE(m_store->library()->albums()->count(), 6 + 1);
        QCOMPARE(m_store->library()->selectedAlbumTitle(), u"Album 125"_s);
        m_store->library()->setSearchText(u"album 7"_s);
        // "Album 125" doesn't match this text, so the selection and its tracks go.
        QTRY_COMPARE(m_store->library()->selectedAlbumID(), QString());
        QCOMPARE(m_store->library()->tracks()->count(), 0);
    }

    void playsWhatTheMusicLibraryHandsOver()
    {
        write(u"Album/one.flac"_s, 5);
        write(u"Album/two.flac"_s, 5);
        write(u"Andere/three.flac"_s, 5);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s });
        index(u"Andere"_s, { u"three.flac"_s });
        makeStore();
        std::vector<MediaTrack> tracks
            = MediaLibraryRepository(*m_database).fetchTracks({}, MediaTrackSort::Title, {}, 10);
        QCOMPARE(tracks.size(), 3);
        // An empty list must neither fail nor get in the way of the call that follows.
        m_store->playFromLibrary(std::vector<MediaTrack>());
        m_store->playFromLibrary(tracks);
        QTRY_VERIFY(m_store->isPlaying());
        QCOMPARE(m_store->library()->tracks()->count(), 3);
        QCOMPARE(m_store->library()->selectedAlbumID(), tracks.front().albumKey);
        m_store->next();
        // Sorted by title the order is one, three, two, so this step leads from one album into the
        // other.
        QTRY_COMPARE(m_store->currentTitle(), tracks[1].title);

        QVERIFY(QDir(m_folder->path()).rename(u"Andere"_s, u"Weg"_s));
        for (MediaTrack &track : tracks)
            track.sourceID = u"gone"_s;
        // The tracks now name a source that index() didn't add, so their files can't be found. The
        // deck must say so and go on with what it plays, whose file is still open although its
        // folder was renamed.
        m_store->playFromLibrary(tracks);
        QTRY_VERIFY(!m_store->errorMessage().isEmpty());
        QVERIFY(m_store->isPlaying());
    }

    // The factor is 10^(decibels / 20): -16.8 gives 10^-0.84, about 0.14454. Below -60 it stays at
    // 0.001 and above 0 at 1, so the volume only ever lowers the sound. A value that isn't a
    // number counts as the quietest.
    void theVolumeHasLimits()
    {
        for (const auto &[decibels, factor] : { std::pair { -16.8, 0.14454 }, { 0.0, 1.0 }, { 6.0, 1.0 },
                 { -60.0, 0.001 }, { -75.0, 0.001 }, { std::nan(""), 0.001 } })
            QVERIFY(std::abs(StudioStore::volumeFactor(decibels) - factor) < 0.00001);
    }
};

// Runs with a QCoreApplication, so there is an event loop for the deck's answers but no need for a
// display.
QTEST_GUILESS_MAIN(TestStudioStore)
#include "tst_studiostore.moc"
