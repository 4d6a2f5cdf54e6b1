/*
 * Rips simulated audio CDs through CDRipperStore and compares the FLAC files on disk, bit for bit,
 * with the samples the disc plays. init() stacks settings, drive, SCSI layer, disc service, drive
 * list, metadata service and store, and cleanup() removes the upper layers from the top down. Most
 * tests call load() to have a disc recognised, rip() to run a whole job, and files() to see what
 * is really in the music folder. Faults are timed by hooks that the drive calls before a numbered
 * command; these run outside the store's thread, so they reach the store through blocking queued
 * calls. Two system calls are replaced here as well, to play a disk that refuses some signs in
 * names.
 */
#include "musicbrainzserver.h"
#include "simulateddiscservice.h"

#include "audio/flactagwriter.h"
#include "base/settings.h"
#include "musicbrainz/musicbrainzservice.h"
#include "ripper/cdripperstore.h"

#include <QDirIterator>
#include <QProcess>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// What the disk allows in names; the two functions below stand before the system's own.
bool knowsAllSigns = true;

// Looks through the whole path, not just its last part, so one refused folder name also bars
// everything below it. Slashes are not in the list and pass. errno is set because callers of the
// two functions below read the reason from it.
bool isRefused(const char *path)
{
    if (knowsAllSigns || !std::strpbrk(path, "?*\"<>|\\"))
        return false;
    errno = EINVAL;
    return true;
}

} // namespace

// Goes to the kernel by syscall(), since calling mkdir() here would call this function again.
// AT_FDCWD keeps relative paths relative to the working directory, as with the system's own.
extern "C" int mkdir(const char *path, mode_t mode) noexcept
{
    return isRefused(path) ? -1 : int(::syscall(SYS_mkdirat, AT_FDCWD, path, mode));
}

// Only the new name is judged; a file that already bears a refused name could still be moved away
// from it.
extern "C" int renameat2(int from, const char *source, int to, const char *target, unsigned flags) noexcept
{
    return isRefused(target) ? -1 : int(::syscall(SYS_renameat2, from, source, to, target, flags));
}

namespace {

// Five tracks of 300 sectors, which is 4 seconds each at 75 sectors a second. Two discs with
// different seeds have the same titles and lengths, so nothing but the seed tells them apart.
SimulatedCD fiveTracks(quint32 seed = 1)
{
    SimulatedCD disc { .title = u"Erstes Album"_s, .performer = u"Die Band"_s, .seed = seed };
    for (const QString &title : { u"Eins"_s, u"Zwei"_s, u"Drei"_s, u"Vier"_s, u"Fünf"_s })
        disc.tracks.push_back({ .sectors = 300, .title = title });
    return disc;
}

// The expected audio of a track, counted from 0, as the drive would play it: 2352 bytes a sector,
// so 300 sectors give 705,600 bytes.
QByteArray samples(const SimulatedCD &disc, size_t track)
{
    QByteArray bytes(qsizetype(disc.tracks[track].sectors) * 2352, 0);
    for (int sector = 0; sector < disc.tracks[track].sectors; ++sector)
        disc.play(disc.startOf(track) + sector, std::span(bytes.data() + sector * 2352, 2352));
    return bytes;
}

// Decodes with the flac program to bare little-endian signed samples, the form in which samples()
// returns them; without the raw format a WAV header would stand in front. If the program fails or
// can't be started the result is empty, which no track with sectors equals.
QByteArray decoded(const QString &file)
{
    QProcess flac;
    flac.start(u"flac"_s,
        { u"-d"_s, u"-s"_s, u"-c"_s, u"--force-raw-format"_s, u"--endian=little"_s, u"--sign=signed"_s, file });
    flac.waitForFinished();
    return flac.exitCode() == 0 ? flac.readAllStandardOutput() : QByteArray();
}

} // namespace

class TestCDRipper : public QObject
{
    Q_OBJECT

private slots:
    // Each object is built on the ones before it, so the order is fixed. The service gets loopback
    // addresses, so that no test asks the real MusicBrainz. The music folder is made before the
    // store is pointed at it.
    void init()
    {
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(m_folder->filePath(u"settings"_s));
        m_drive = std::make_unique<SimulatedDrive>();
        m_scsi = std::make_unique<SimulatedScsi>();
        m_scsi->plugIn(*m_drive);
        m_discs = std::make_unique<SimulatedDiscService>(*m_scsi);
        m_drives = std::make_unique<OpticalDrives>(*m_scsi, *m_discs);
        m_service = std::make_unique<MusicBrainzService>(
            QUrl(u"https://127.0.0.1:9"_s), QUrl(u"https://127.0.0.1:9"_s));
        m_store = std::make_unique<CDRipperStore>(*m_drives, *m_service, *m_settings);
        QDir(m_folder->path()).mkdir(u"music"_s);
        m_store->setDestination(QUrl::fromLocalFile(m_folder->filePath(u"music"_s)));
    }

    // From the top down: the store uses the drives and the service, and the drives use the disc
    // service. Drive and SCSI layer lie beneath them all and stay until init() replaces them.
    void cleanup()
    {
        m_store.reset();
        m_service.reset();
        m_drives.reset();
        m_discs.reset();
    }

    void ripsWhatIsOnTheDisc()
    {
        const SimulatedCD disc = fiveTracks();
        load(disc);
        QCOMPARE(m_store->ripHindrance(), QString());
        QSignalSpy imports(m_store.get(), &CDRipperStore::importRequested);
        rip();
        QCOMPARE(m_store->errorMessage(), QString());
        QCOMPARE(m_store->completedAlbumFolder(), m_folder->filePath(u"music/Die Band/Die Band - Erstes Album"_s));
        // The import is asked for the whole music folder, not for the album folder inside it.
        QCOMPARE(imports.value(0).value(0).toString(), m_folder->filePath(u"music"_s));
        QCOMPARE(files().size(), 5);
        for (size_t track = 0; track < 5; ++track)
            QVERIFY(decoded(m_store->completedFiles()[qsizetype(track)]) == samples(disc, track));
        // Index 2 is the third track, so title and number must both say so.
        const QMap<QString, QString> tags = FLACTagWriter::fields(m_store->completedFiles()[2]);
        QCOMPARE(tags.value(u"TITLE"_s), u"Drei"_s);
        QCOMPARE(tags.value(u"TRACKNUMBER"_s), u"3"_s);

        // Again beside them, and only what is chosen.
        m_store->tracks()->selectAll(false);
        // With no track chosen there is a hindrance. toggle() then takes the track number, counted
        // from 1, so 2 chooses "Zwei". Its file from the first rip is still there, hence the (1).
        QVERIFY(!m_store->ripHindrance().isEmpty());
        m_store->tracks()->toggle(2);
        rip();
        QVERIFY(m_store->completedFiles().value(0).endsWith(u"/02 - Zwei (1).flac"_s));
    }

    // 180 letters are 180 bytes for "a" but 360 for "ü" in UTF-8, more than the 255 a file name
    // may have on common Linux file systems.
    void longTitlesAreNoHindrance_data()
    {
        QTest::addColumn<QString>("letter");
        QTest::newRow("a") << u"a"_s;
        QTest::newRow("ü") << u"ü"_s;
    }

    void longTitlesAreNoHindrance()
    {
        QFETCH(QString, letter);
        // The disc's own text has no room for so many.
        load(fiveTracks());
        MetadataEditorCommit commit;
        commit.sourceKind = MetadataEditorSourceKind::AudioCD;
        MetadataEditorTrack track;
        track.cdTrackNumber = 1;
        track.title = letter.repeated(180);
        commit.tracks = { track };
        // The title goes in the way the metadata editor would put it, and replaces what the disc
        // says about track 1.
        m_store->metadata()->applyEditorCommit(commit, *m_store->disc());
        m_store->tracks()->selectAll(false);
        m_store->tracks()->toggle(1);
        rip();
        QCOMPARE(m_store->errorMessage(), QString());
        // files() counts hidden files too, so a leftover of the writing would make this more than
        // one.
        QCOMPARE(files().size(), 1);
    }

    void cancellingKeepsFinishedTracks()
    {
        load(fiveTracks());
        // The notifier has to be kept, since its destruction ends the subscription. It cancels
        // from within the change of the progress, at the moment the second track is done.
        const QPropertyNotifier cancel = m_store->bindableProgress().addNotifier([this] {
            if (m_store->progress().completedTracks == 2)
                m_store->cancelRip();
        });
        m_store->startRip();
        QTRY_VERIFY(!m_store->isRipping());
        // What lies on the disk is exactly what the store reports, so the third track has left no
        // partial file. An album folder is named only for a complete rip.
        QCOMPARE(files(), m_store->completedFiles());
        QCOMPARE(files().size(), 2);
        QVERIFY(m_store->completedAlbumFolder().isEmpty());
        QVERIFY(m_store->errorMessage().isEmpty() && m_store->statusText().startsWith(u"Rip abgebrochen"_s));
    }

    void anUnreadableSectorEndsTheRip()
    {
        const SimulatedCD disc = fiveTracks();
        load(disc);
        // The scratch with the count 2 in track 1 must not harm the result, which is compared bit
        // for bit below. The one in track 3 lies 250 sectors into its 300 and ends the rip; tracks
        // 1 and 2 stay, and track 3 leaves no file.
        m_drive->scratch(disc.startOf(0) + 10, 2);
        m_drive->scratch(disc.startOf(2) + 250);
        rip();
        QCOMPARE(m_store->errorMessage(), u"Track 3 konnte nicht gelesen werden."_s);
        QCOMPARE(m_store->statusText(), u"Rip fehlgeschlagen · 2 Tracks abgeschlossen"_s);
        QCOMPARE(files().size(), 2);
        QVERIFY(decoded(files().constFirst()) == samples(disc, 0));
    }

    // Whenever the disc is swapped, a file holds the music that its title promises.
    void aSwappedDiscNeverGetsTheWrongTitles()
    {
        const SimulatedCD disc = fiveTracks();
        const SimulatedCD other { .title = u"Anderes"_s, .tracks = { { .sectors = 900 }, { .sectors = 800 } }, .seed = 9 };
        bool wasSwapped = true;
        // Swaps the disc before command 0, then 5, then 10 and so on, one rip for each point. The
        // loop ends with the first rip that is over before its command comes up, since wasSwapped
        // then stays false.
        for (int command = 0; wasSwapped; command += 5) {
            wasSwapped = false;
            load(disc);
            // An emptied folder makes the count below speak for this round alone, and keeps the
            // names free of a (1).
            QDir(m_folder->filePath(u"music"_s)).removeRecursively();
            QDir(m_folder->path()).mkdir(u"music"_s);
            m_drive->beforeCommand(command, [&] {
                m_drive->insert(other);
                wasSwapped = true;
            });
            rip();
            // Either all five files and no error, or an error and fewer files; a silent partial
            // rip fails here.
            QCOMPARE(m_store->errorMessage().isEmpty(), files().size() == 5);
            for (const QString &file : files()) {
                // The first two digits of the file name are the track number, so "03 - Drei.flac"
                // is compared with the track at index 2.
                const size_t track = QFileInfo(file).fileName().left(2).toUInt() - 1;
                QVERIFY2(decoded(file) == samples(disc, track), qPrintable(file));
            }
            // In the last round the hook is still waiting. It is replaced so that it can't swap
            // the disc later.
            m_drive->beforeCommand(0, [] {});
            m_drive->eject();
            QTRY_VERIFY(!m_store->hasDisc() || !m_store->isRefreshing());
        }
    }

    void aWorkflowRipsTheWholeDiscElsewhere()
    {
        load(fiveTracks());
        // All tracks are chosen after loading, so this takes track 2 out. Neither this choice nor
        // the ejecting set below may affect the workflow, which rips all five and leaves the disc
        // in.
        m_store->tracks()->toggle(2);
        m_store->setEjectsAfterSuccessfulRip(true);
        QSignalSpy imports(m_store.get(), &CDRipperStore::importRequested);
        const QString staging = m_folder->filePath(u"staging"_s);
        QDir().mkdir(staging);
        const MetadataEditorCommit titles = *m_store->metadata()->workflowSnapshot({});
        // Hides the member rip() and waits for the coroutine. Before the claim below it has to end
        // in an error, because the run doesn't hold the ripper.
        const auto rip
            = [&] { return QCoro::waitFor(m_store->ripForWorkflow(u"run"_s, staging, titles, {})); };
        QVERIFY(rip().error);

        // Once the run has the claim, the ordinary start is refused with a message while the
        // workflow's own rip goes through.
        QVERIFY(m_store->workflowClaim().claim(u"run"_s));
        m_store->startRip();
        QVERIFY(!m_store->isRipping() && !m_store->errorMessage().isEmpty());
        const auto album = rip();
        QCOMPARE(album.failure(), QString());
        QCOMPARE(album.value->folder, staging + u"/Die Band/Die Band - Erstes Album"_s);
        QCOMPARE(album.value->files.size(), 5);
        // The workflow has put track 2 back into the selection. The destination, by contrast, is
        // still the user's, and the staging folder was used for this run only.
        QCOMPARE(m_store->tracks()->selectedCount(), 5);
        QCOMPARE(m_store->destinationPath(), m_folder->filePath(u"music"_s));
        // No eject, no import and nothing in the music folder: what becomes of the files is left
        // to the workflow.
        QVERIFY(m_drive->hasDisc() && imports.isEmpty() && files().isEmpty());

        // The ripper's own button ends it as well.
        m_drive->beforeCommand(50, [this] {
            QMetaObject::invokeMethod(m_store.get(), &CDRipperStore::cancelRip, Qt::BlockingQueuedConnection);
        });
        QVERIFY(rip().isCancelled());
    }

    void aReadUnderWayTakesNoDiscFromTheRip()
    {
        load(fiveTracks());
        // That read finds an empty drive.
        m_drive->misbehave(SimulatedDrive::TestUnitReady, SimulatedDrive::sense(2, 0x3A));
        // The drive answers only once the rip has begun.
        m_drive->beforeCommand(0, [this] {
            // An empty call that waits for the store's thread. That thread gets back to its event
            // loop only in the QTRY below, after startRip(), so the read begun by refresh() is
            // held until then.
            QMetaObject::invokeMethod(m_store.get(), [] {}, Qt::BlockingQueuedConnection);
        });
        m_store->refresh();
        m_store->startRip();
        QTRY_VERIFY_WITH_TIMEOUT(!m_store->isRipping(), 30'000);
        QCOMPARE(m_store->completedFiles().size(), 5);
        QVERIFY(m_store->hasDisc());
        // It is repeated, and leaves what the rip has said.
        m_drive->takeCommands();
        // takeCommands() empties the list and QTRY_VERIFY evaluates its expression again and
        // again, also once more after it has come true. Only a running sum keeps a look that was
        // seen once from being lost.
        qsizetype looks = 0;
        QTRY_VERIFY((looks += m_drive->takeCommands().size()) > 0);
        QTRY_VERIFY(!m_store->isRefreshing());
        QVERIFY(!m_store->completedAlbumFolder().isEmpty());
        QCOMPARE(m_store->statusText(), u"Rip abgeschlossen · 5 FLAC-Dateien"_s);
    }

    void theFinishedRipOutlivesItsDiscUntilTheNext()
    {
        load(fiveTracks());
        rip();
        const QString album = m_store->completedAlbumFolder();
        QTRY_VERIFY(!m_store->isRefreshing());
        // By the drive's own button.
        m_drive->eject();
        m_store->refresh();
        QTRY_VERIFY(!m_store->isRefreshing() && !m_store->hasDisc());
        QVERIFY(!album.isEmpty());
        // An empty drive is no reason to forget the finished album. The next disc is, as the check
        // after load() shows.
        QCOMPARE(m_store->completedAlbumFolder(), album);

        load(fiveTracks(2));
        QCOMPARE(m_store->completedAlbumFolder(), QString());
        rip();
        QVERIFY(!m_store->completedAlbumFolder().isEmpty());
        QTRY_VERIFY(m_store->canEjectDisc());
        m_store->ejectDisc();
        QTRY_VERIFY(!m_store->hasDisc());
        // Ejecting through the store clears the result, unlike the drive's own button above.
        QTRY_COMPARE(m_store->completedAlbumFolder(), QString());
    }

    void aDiscThatCameDuringTheRipIsShownAfterIt()
    {
        load(fiveTracks());
        // At command 20 the rip is still under way. The new disc makes it fail, and the monitoring
        // started here must not show that disc before the rip has ended.
        m_drive->beforeCommand(20, [this] {
            m_drive->insert({ .tracks = { { .sectors = 900 }, { .sectors = 800 } } });
            QMetaObject::invokeMethod(
                m_store.get(), &CDRipperStore::startMonitoring, Qt::BlockingQueuedConnection);
        });
        rip();
        QVERIFY(!m_store->errorMessage().isEmpty());
        // Two tracks can only be the new disc, since the old one had five.
        QTRY_COMPARE(m_store->tracks()->count(), 2);
    }

    void cancellingInTheLastMomentEndsTheMatter()
    {
        load(fiveTracks());
        // Drops the commands of loading, so that the next call counts those of the rip alone. The
        // list has to be read straight after the rip, before a refresh adds to it.
        m_drive->takeCommands();
        rip();
        // The hook counts from 0, so the last of n commands has the number n - 1. This rests on
        // the second rip sending the same commands as the first.
        const int last = int(m_drive->takeCommands().size()) - 1;
        QTRY_VERIFY(!m_store->isRefreshing());

        m_store->setEjectsAfterSuccessfulRip(true);
        QSignalSpy imports(m_store.get(), &CDRipperStore::importRequested);
        m_drive->beforeCommand(last, [this] {
            QMetaObject::invokeMethod(m_store.get(), &CDRipperStore::cancelRip, Qt::BlockingQueuedConnection);
        });
        rip();
        // All five tracks are finished and stay, yet the rip counts as cancelled, so neither
        // import nor eject may follow.
        QCOMPARE(m_store->statusText(), u"Rip abgebrochen · 5 Tracks abgeschlossen"_s);
        // Gives an import or eject that is only queued the time to show itself.
        QTest::qWait(100);
        QVERIFY(imports.isEmpty() && m_drive->hasDisc());
    }

    void theFirstFileWaitsForTheCover()
    {
        const SimulatedCD disc = fiveTracks();
        load(disc);
        // The release must fit the disc to be offered: the disc ID is the loaded one, and the five
        // lengths of 4 seconds are 300 sectors / 75.
        MusicBrainzServer server(madeUpReleases(
            MusicBrainzDiscReference::of(*m_store->disc())->discID, std::vector<double>(5, 4)));
        // Slow answers make it likely that the cover is still on its way when the rip starts right
        // after the release is applied.
        server.delay = std::chrono::milliseconds(100);
        const QUrl address(server.address({}));
        MusicBrainzService service(address, address);
        CDRipperStore store(*m_drives, service, *m_settings);
        store.refresh();
        QTRY_VERIFY_WITH_TIMEOUT(store.metadata()->releases()->count() > 0, 15'000);
        store.metadata()->selectRelease(store.metadata()->releases()->releases().front().id);
        QVERIFY(store.metadata()->applySelectedRelease());
        store.startRip();
        QTRY_VERIFY_WITH_TIMEOUT(!store.isRipping(), 30'000);
        const QByteArray cover = store.metadata()->appliedCover();
        QVERIFY(!cover.isEmpty());
        QFile first(store.completedFiles().value(0));
        QVERIFY(first.open(QIODevice::ReadOnly));
        // FLAC stores a picture as plain bytes in its metadata, so the cover can be searched for
        // in the file as it is.
        QVERIFY(first.readAll().contains(cover));
    }

    void someDisksKnowFewerSigns()
    {
        knowsAllSigns = false;
        // A failed check returns from the test at once, and the flag is global; without the guard
        // the tests after this one would run on the restricted disk.
        const auto restore = qScopeGuard([] { knowsAllSigns = true; });
        SimulatedCD disc = fiveTracks();
        disc.title = u"Wer? \"Ich\"?"_s;
        disc.tracks[0].title = u"Was?"_s;
        load(disc);
        rip();
        QCOMPARE(m_store->errorMessage(), QString());
        // Each refused sign becomes a dash of its own, in folder and file alike: the title's four
        // signs ? " " ? give "Wer- -Ich--", with the space kept.
        QCOMPARE(
            files().value(0), m_folder->filePath(u"music/Die Band/Die Band - Wer- -Ich--/01 - Was-.flac"_s));
    }

    void oneJobAtATimeHasTheDrive()
    {
        {
            // Held while the disc is loaded: the disc may be recognised, but not ejected. The
            // block's end gives the drive back, and ejecting becomes possible without another
            // refresh() from here.
            const DriveReservation early = m_drives->reserve(m_drive->path);
            load(fiveTracks());
            QVERIFY(!m_store->canEjectDisc());
        }
        QVERIFY(m_store->canEjectDisc());
        {
            const DriveReservation backup = m_drives->reserve(m_drive->path);
            QVERIFY(!m_store->canEjectDisc());
            m_store->startRip();
            QVERIFY(!m_store->isRipping() && !m_store->errorMessage().isEmpty());
        }
        m_store->setEjectsAfterSuccessfulRip(true);
        // rip() first clears the message left by the refused start, so the last check speaks for
        // this rip and its eject.
        rip();
        QTRY_VERIFY(!m_drive->hasDisc());
        QTRY_VERIFY(!m_store->hasDisc());
        QCOMPARE(m_store->errorMessage(), QString());
    }

private:
    // Waits out a refresh already running, because it may have looked before the disc went in, and
    // then asks for a new one. The disc is recognised by its number of tracks alone, so two discs
    // of five tracks are not told apart here.
    void load(const SimulatedCD &disc)
    {
        m_drive->insert(disc);
        QTRY_VERIFY(!m_store->isRefreshing());
        m_store->refresh();
        QTRY_VERIFY(!m_store->isRefreshing() && m_store->hasDisc()
            && m_store->disc()->tracks.size() == disc.tracks.size());
    }

    void rip()
    {
        // Emptied first, so that a message found afterwards belongs to this rip.
        m_store->setErrorMessage({});
        m_store->startRip();
        QTRY_VERIFY_WITH_TIMEOUT(!m_store->isRipping(), 30'000);
    }

    // Hidden ones too.
    QStringList files() const
    {
        // Sorted by path, so that within one album folder the two-digit numbers put the tracks in
        // order and the list can be compared with completedFiles().
        QStringList files;
        QDirIterator entries(m_folder->filePath(u"music"_s), QDir::Files | QDir::Hidden | QDir::NoDotAndDotDot,
            QDirIterator::Subdirectories);
        while (entries.hasNext())
            files << entries.next();
        files.sort();
        return files;
    }

    // Each stands after those it is built on, so destruction in reverse order would be right even
    // without cleanup().
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
    std::unique_ptr<SimulatedDiscService> m_discs;
    std::unique_ptr<OpticalDrives> m_drives;
    std::unique_ptr<MusicBrainzService> m_service;
    std::unique_ptr<CDRipperStore> m_store;
};

QTEST_GUILESS_MAIN(TestCDRipper)
#include "tst_cdripper.moc"
