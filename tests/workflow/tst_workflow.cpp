/*
 * Runs the audio CD workflow of backup, rip and transfer to MiniDisc on a Station with a simulated
 * drive and recorder, and checks the texts of the page, the recorded disc and the files left over.
 * Each test builds its own Station, and those that need a whole run call run(), after which the
 * result can be compared at once. Those that step in halfway call store.start() and wait for a
 * condition. A message handler gathers the log in one string for all tests, which init() empties
 * before each of them.
 */
#include "workflowstation.h"

#include "audiofiles.h"
#include "base/newid.h"

#include <mutex>

using namespace Orvane;
using Step = AudioCDWorkflowStep;
using State = AudioCDWorkflowState;

namespace {

// Until both modules that look at the drive have read the other one.
void swapCD(Station &station, const SimulatedCD &disc)
{
    station.drive.insert(disc);
    // The title must differ from that of the disc before, or the condition may hold before the new
    // one is read. If the time runs out, the macro returns from this function only, and the caller
    // goes on with a failed test.
    QTRY_VERIFY_WITH_TIMEOUT(station.screen.disc().text.contains(disc.title)
            && station.backup.disc()->inspection().album() == disc.title,
        30'000);
}

// Every thread writes to the log.
std::mutex logLock;
// Guarded by logLock. Each message ends with a line break, so a search text that ends with one
// matches only at the end of a message.
QString logged;
QtMessageHandler previousHandler = nullptr;

void note(QtMsgType type, const QMessageLogContext &context, const QString &text)
{
    {
        // The lock ends with this block, before the previous handler writes, so other threads need
        // not wait for its output.
        const std::lock_guard lock(logLock);
        logged += text + u'\n';
    }
    previousHandler(type, context, text);
}

// Looks at what has been logged up to now and does not wait. That a text is absent means something
// only after the run has ended.
bool isLogged(const QString &text)
{
    const std::lock_guard lock(logLock);
    return logged.contains(text);
}

} // namespace

class TestWorkflow : public QObject
{
    Q_OBJECT

private slots:
    // Qt returns the handler it had, which note() passes each message on to and cleanupTestCase()
    // puts back.
    void initTestCase() { previousHandler = qInstallMessageHandler(note); }
    void cleanupTestCase() { qInstallMessageHandler(previousHandler); }
    void init()
    {
        const std::lock_guard lock(logLock);
        logged.clear();
    }

    void recordsACDWithoutKeepingItsFiles()
    {
        Station station;
        station.choose({ Step::Transfer });
        // Changes the selection in the ripper before the run. The transfer is still expected to
        // take the whole CD, so all three titles must be on the MiniDisc.
        station.ripper.tracks()->toggle(1);
        station.ripper.tracks()->toggle(3);
        station.run();
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(station.store.state().statusText, u"Workflow abgeschlossen"_s);
        QCOMPARE(titles(*station.recorder.disc()), u"Album: Eins|Zwei|Drei"_s);
        QCOMPARE(station.screen.summary(), QStringList { u"3 titel auf minidisc übertragen"_s });
        QCOMPARE(station.screen.netMD().text, u"Sony MZ-N707 · 3 Titel"_s);
        QVERIFY(isLogged(u"Workflow Transfer Quelle · Temporäres Staging · 3 Dateien\n"_s));

        // With the transfer as the only step, the ripped files are just a means. Neither the
        // folder nor the lists of ripper and transfer may keep a trace of them.
        QCOMPARE(station.staging(), QStringList());
        QCOMPARE(station.claims(), QStringList());
        QCOMPARE(station.ripper.destinationPath(), QString());
        QCOMPARE(station.ripper.completedFiles(), QStringList());
        QCOMPARE(station.transfer.tracks().size(), 0);
        QCOMPARE(station.transfer.discTitle(), QString());
        // The draft for a label outlives the files. QVERIFY leaves the test if there is none, so
        // the next line can use it.
        QVERIFY(station.transfer.completedLabelDraft());
        QCOMPARE(station.transfer.completedLabelDraft()->metadata.artist, u"Band"_s);
    }

    void removesWhatAKilledRunHasLeft()
    {
        const QString root = Program::dataFolder() + u"/AudioCDWorkflow/"_s;
        const QTemporaryDir elsewhere;
        // Only a real folder named like an ID counts as left by a run. "mine" has another kind of
        // name, and the link below has an ID but leads elsewhere, so both must stay, and so must
        // the folder behind the link.
        QVERIFY(QDir().mkpath(root + newID()));
        QVERIFY(QDir().mkpath(root + u"mine"_s));
        const QString link = newID();
        QVERIFY(QFile::link(elsewhere.path(), root + link));
        QVERIFY(QDir(elsewhere.path()).mkdir(u"music"_s));
        // Created after the folders, since its start sets off the cleaning that the test then
        // waits for.
        const Station station;
        QStringList rest { link, u"mine"_s };
        rest.sort();
        QTRY_COMPARE(station.staging(), rest);
        QVERIFY(QDir(elsewhere.path()).exists(u"music"_s));
        // The cleaning spares these two, so the test removes them itself. This deletes the link
        // and not its target.
        QVERIFY(QFile::remove(root + link));
        QVERIFY(QDir(root).rmdir(u"mine"_s));
    }

    void givesTheTransferListBack()
    {
        Station station;
        const QString file = station.folder.filePath(u"mine.flac"_s);
        writeAudioFile(file);
        station.transfer.importSelection({ .paths = { file }, .suggestedDiscTitle = u"Mix"_s });
        QTRY_COMPARE(station.transfer.tracks().size(), 1);
        // A title typed by hand shows that the list itself comes back after the run and is not
        // read anew from the file.
        station.transfer.updateTitle(station.transfer.tracks().front().id, u"Typed"_s);
        station.choose({ Step::Rip, Step::Transfer });
        station.run();
        QCOMPARE(titles(*station.recorder.disc()), u"Album: Eins|Zwei|Drei"_s);
        QCOMPARE(station.transfer.tracks().size(), 1);
        QCOMPARE(station.transfer.tracks().front().title, u"Typed"_s);
        // The run recorded its own three files, so the track of the user must not be marked as
        // recorded.
        QVERIFY(!station.transfer.tracks().front().recorded);
        QCOMPARE(station.transfer.discTitle(), u"Mix"_s);
        QCOMPARE(station.screen.transferCard().track, u"Track 3 von 3 · Drei"_s);
    }

    void leavesNoListOfAnEarlierWorkflow()
    {
        Station station;
        station.choose({ Step::Rip, Step::Transfer });
        station.run();
        // No list was there before the run, so the one from the workflow stays. The next run must
        // replace it and not put it back as if the user had made it.
        QCOMPARE(station.transfer.discTitle(), u"Album"_s);
        SimulatedCD next = album();
        next.title = u"Next"_s;
        // Two tracks instead of three, so that the size of the list tells which run it belongs to.
        next.tracks.pop_back();
        swapCD(station, next);
        station.recorder.insert({});
        station.netMD.readDisc();
        QTRY_VERIFY(station.isReady());
        station.run();
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(station.transfer.discTitle(), u"Next"_s);
        QCOMPARE(station.transfer.tracks().size(), 2);
        QVERIFY(station.transfer.tracks().front().recorded);
    }

    void itsPageDescribesTheNextDiscs()
    {
        Station station;
        station.choose({ Step::Backup, Step::Transfer });
        station.run();
        QCOMPARE(station.screen.disc().text, u"Band – Album · 3 Tracks"_s);
        QCOMPARE(station.screen.backup().text, u"Backup im aktuellen Workflow erstellt."_s);
        QCOMPARE(station.screen.netMD().text, u"Sony MZ-N707 · 3 Titel"_s);

        SimulatedCD next = album();
        next.title = u"Next"_s;
        next.tracks.pop_back();
        // With new discs in both devices the lines about disc, backup and recorder must follow
        // them, while the summary and the cards keep the result of the last run.
        station.drive.insert(next);
        station.recorder.insert(oldDisc());
        // The recorder has to notice the new disc before it can be read.
        QTRY_VERIFY(station.netMD.canRead());
        station.netMD.readDisc();
        QTRY_COMPARE(station.screen.disc().text, u"Band – Next · 2 Tracks"_s);
        QTRY_COMPARE(station.screen.backup().text, u"Bereit"_s);
        QTRY_COMPARE(station.screen.netMD().text, u"Sony MZ-N707 · 5 Titel"_s);
        QCOMPARE(station.screen.summary().size(), 2);
        QCOMPARE(station.screen.backupCard().state.text, u"Backup verifiziert"_s);
    }

    void doesEverythingAtOnce()
    {
        Station station;
        station.recorder.insert(oldDisc());
        station.netMD.readDisc();
        station.store.setAutomaticallyErasesMiniDisc(true);
        station.store.setAddsRipToMusicLibrary(true);
        station.store.setAddsMiniDiscToCollection(true);
        station.choose({ Step::Backup, Step::Rip, Step::Transfer });
        // Puts the old disc into the collection before the run, so that the run finds a record to
        // update. The artist belongs to the old music and must go, while the notes belong to the
        // disc and must stay.
        QVERIFY(QCoro::waitFor(station.collection.importNetMDDiscAsNew(*station.netMD.disc())));
        station.collection.editSelectedDisc();
        DiscDraft draft = *station.collection.presentedDraft();
        draft.artist = u"Old band"_s;
        draft.notes = u"mine"_s;
        QVERIFY(QCoro::waitFor(station.collection.save(draft)));
        // Each step counts a third, whatever is left of it.
        bool wasCompared = false;
        // The notifier works only as long as this object lives, so it has to be kept in a variable
        // until the run is over.
        const auto compare = station.ripper.bindableProgress().addNotifier([&] {
            const double rip = station.ripper.progress().fraction;
            if (station.ripper.isRipping() && station.store.state().activeSubsystem == State::Rip
                && rip > 0.3) {
                wasCompared = true;
                // One step of three is done and the second is partly done: at a rip of 0.5 the
                // whole stands at (1 + 0.5) / 3 = 0.5.
                QCOMPARE(station.screen.fraction(), (1 + rip) / 3);
                QCOMPARE(station.screen.backupCard().fraction, 1.0);
                QCOMPARE(station.screen.transferCard().state.text, u"Ausstehend"_s);
            }
        });
        station.run();
        // Without this the test would pass even if the notifier never got as far as its
        // comparisons.
        QVERIFY(wasCompared);
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(station.store.state().warningMessages, QStringList());
        QCOMPARE(station.screen.summary(),
            (QStringList { u"CD-Backup erstellt · 3 Tracks"_s, u"CD gerippt · 3 FLAC-Dateien"_s,
                u"Album in Musiksammlung übernommen · 3 Titel"_s, u"3 titel auf minidisc übertragen"_s,
                u"MiniDisc in Sammlung übernommen"_s }));
        QCOMPARE(station.screen.fraction(), 1.0);
        // Unlike in a run with the transfer alone, the rip was asked for here, so its files stay.
        QCOMPARE(station.ripper.completedFiles().size(), 3);
        // The disc's own record, without the old music.
        const MiniDisc record = *station.collection.selectedDisc();
        // Still a single record, so the run has updated the one from before and not added another.
        QCOMPARE(station.collection.discs()->rowCount(), 1);
        QCOMPARE(record.discTitle + u'|' + record.artist + u'|' + record.notes, u"Album||mine"_s);
        QCOMPARE(station.screen.backup().text, u"Backup im aktuellen Workflow erstellt."_s);
        QCOMPARE(station.claims(), QStringList());
    }

    void asksBeforeItErases()
    {
        Station station;
        station.recorder.insert(oldDisc());
        station.choose({ Step::Backup, Step::Transfer });
        station.netMD.readDisc();
        QTRY_VERIFY(station.netMD.canRead());
        station.store.start();
        QTRY_COMPARE(station.screen.eraseQuestion(),
            u"Die eingelegte MiniDisc enthält 5 Titel. Für den vollständigen CD-Transfer muss sie gelöscht werden."_s);
        station.store.cancel();
        QTRY_VERIFY(!station.store.isRunning());
        QCOMPARE(station.screen.eraseQuestion(), QString());
        QCOMPARE(station.store.state().statusText, u"Workflow abgebrochen"_s);
        QCOMPARE(station.store.state()[Step::Transfer].kind, AudioCDWorkflowStepState::Cancelled);
        // The backup was skipped and not completed, so the question comes before the first step
        // does its work.
        QCOMPARE(station.store.state()[Step::Backup].kind, AudioCDWorkflowStepState::Skipped);
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(5));

        // The answer is about the disc that was asked about.
        QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
        station.store.start();
        QTRY_VERIFY(!station.screen.eraseQuestion().isEmpty());
        // Changes the disc while the question is open. The confirmation was given for the old one,
        // so the run must fail and leave the new one as it is.
        station.recorder.insert({ .title = "Other", .tracks = { { .title = "x", .seconds = 9 } } });
        station.store.confirmMiniDiscErase();
        QTRY_VERIFY(!station.store.isRunning());
        QVERIFY(station.store.state().errorMessage.contains(u"eine andere MiniDisc"_s));
        QCOMPARE(titles(*station.recorder.disc()), u"Other: x"_s);

        // The recorder may be away for a moment before somebody answers.
        QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
        station.store.start();
        QTRY_VERIFY(!station.screen.eraseQuestion().isEmpty());
        station.recorder.unplug();
        QTRY_VERIFY(!station.netMD.isConnected());
        // The same disc comes back with the recorder, so the answer still fits and the run goes on
        // to its end.
        station.usb.plugIn(station.recorder);
        QTRY_VERIFY(station.netMD.isConnected());
        station.store.confirmMiniDiscErase();
        QTRY_VERIFY_WITH_TIMEOUT(!station.store.isRunning(), 30'000);
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(titles(*station.recorder.disc()), u"Album: Eins|Zwei|Drei"_s);
    }

    void refusesBeforeAnythingIsLost_data()
    {
        // Each row brings a function that spoils one condition of an otherwise good Station, and a
        // part of the error it must lead to.
        QTest::addColumn<std::function<void(Station &)>>("prepare");
        QTest::addColumn<QString>("error");
        const auto row = [](const char *name, const QString &error, std::function<void(Station &)> prepare) {
            QTest::newRow(name) << std::move(prepare) << error;
        };
        row("protected disc", u"Die eingelegte MiniDisc ist schreibgeschützt."_s, [](Station &station) {
            SimulatedDisc disc = oldDisc();
            disc.isWriteProtected = true;
            station.recorder.insert(disc);
        });
        row("long album", u"Nicht genügend Platz: benötigt 1:19:00, frei 1:14:00."_s, [](Station &station) {
            SimulatedDisc disc = oldDisc();
            disc.totalSeconds = 74 * 60;
            station.recorder.insert(disc);
            // A CD has 75 sectors per second, so the tracks last 40 and 39 minutes. Together that
            // is 1:19:00, more than the 1:14:00 the disc holds even when erased.
            swapCD(station,
                { .title = u"Long"_s,
                    .tracks = { { .sectors = 40 * 60 * 75 }, { .sectors = 39 * 60 * 75 } } });
        });
        // The message must name the character and the track it is in, here the second one, as
        // tracks[1] counts from zero.
        row("title", u"„é“ (U+00E9)\nTrack 2: „Café“"_s, [](Station &station) {
            SimulatedCD disc = album();
            disc.title = u"Other"_s;
            disc.tracks[1].title = u"Café"_s;
            swapCD(station, disc);
        });
        row("keys", u"Schlüssel"_s,
            [](Station &station) { station.settings.remove(NetMDRecordingKeys::settingsKey); });
    }

    void refusesBeforeAnythingIsLost()
    {
        QFETCH(std::function<void(Station &)>, prepare);
        QFETCH(QString, error);
        Station station;
        station.recorder.insert(oldDisc());
        station.store.setAutomaticallyErasesMiniDisc(true);
        station.choose({ Step::Transfer });
        // Comes before readDisc(), so that the recorder reads the disc the row has put in.
        prepare(station);
        station.netMD.readDisc();
        QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
        station.run();
        QVERIFY2(station.store.state().errorMessage.contains(error),
            qPrintable(station.store.state().errorMessage));
        // Erasing without a question is switched on, so only the early refusal keeps the five old
        // titles.
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(5));
        // The refusal must also come before the rip, so that nobody waits for files that cannot be
        // recorded.
        QVERIFY(!isLogged(u"Track-Rip gestartet"_s));
        QCOMPARE(station.claims(), QStringList());
    }

    void aLongerModeTakesTheLongAlbum()
    {
        Station station;
        SimulatedDisc disc = oldDisc();
        disc.totalSeconds = 74 * 60;
        station.recorder.insert(disc);
        station.drive.insert(
            { .title = u"Long"_s, .tracks = { { .sectors = 40 * 60 * 75 }, { .sectors = 39 * 60 * 75 } } });
        station.choose({ Step::Transfer });
        // LP2 doubles the playing time, so 74 minutes become 148 and the album of 79 minutes fits.
        station.screen.chooseMode(int(TransferTargetMode::Lp2));
        station.store.start();
        // That the question appears shows that the check for space has passed. In the normal mode
        // the same two discs end in an error, as the row "long album" shows.
        QTRY_VERIFY(!station.screen.eraseQuestion().isEmpty());
        // The run keeps its mode.
        station.screen.chooseMode(0);
        QCOMPARE(station.screen.mode(), int(TransferTargetMode::Lp2));
        station.store.cancel();
        QTRY_VERIFY(!station.store.isRunning());
    }

    void aFailedStepLeavesTheOthersAsTheyAre()
    {
        Station station;
        station.choose({ Step::Backup, Step::Rip, Step::Transfer });
        // Waits until the rip begins before it damages the disc, so the backup before it still
        // reads every sector. startOf(1) is the start of the second track, which is why the error
        // names track 2.
        const auto lock = station.store.bindableState().addNotifier([&] {
            if (station.store.state().activeSubsystem == State::Rip)
                station.drive.scratch(album().startOf(1) + 10);
        });
        station.run();
        const State &state = station.store.state();
        QCOMPARE(state[Step::Backup].kind, AudioCDWorkflowStepState::Completed);
        QCOMPARE(state[Step::Rip].kind, AudioCDWorkflowStepState::Failed);
        // A step after the failed one stays pending, and the empty MiniDisc stays empty.
        QCOMPARE(state[Step::Transfer].kind, AudioCDWorkflowStepState::Pending);
        QCOMPARE(state.errorMessage, u"Track 2 konnte nicht gelesen werden."_s);
        QVERIFY(isLogged(u"Workflow Schritt fehlgeschlagen · Rip · "_s));
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(0));
    }

    void theMusicLibraryIsNoConditionForTheRest()
    {
        Station station;
        station.store.setAddsRipToMusicLibrary(true);
        station.choose({ Step::Rip });
        // Deletes the first ripped file at the moment the import into the library begins. The
        // import must fail then, but the rip was a success, so the run ends normally with a
        // warning and not with an error.
        const auto remove = station.store.bindableState().addNotifier([&] {
            if (station.store.state().activeSubsystem == State::MusicLibraryImport)
                QFile::remove(station.ripper.completedFiles().value(0));
        });
        station.run();
        QCOMPARE(station.store.state().statusText, u"Workflow abgeschlossen"_s);
        QCOMPARE(station.store.state().warningMessages,
            QStringList {
                u"CD wurde erfolgreich gerippt, konnte aber nicht in die Musiksammlung übernommen werden."_s });
    }

    void theProgramMayEndDuringARun()
    {
        {
            // Leaving the block destroys the Station while its question is still open. The second
            // Station goes at the end of the test, in the middle of a rip. Nothing is compared
            // afterwards: the test passes if both end without a crash or a hang.
            Station station;
            station.recorder.insert(oldDisc());
            station.choose({ Step::Transfer });
            station.store.start();
            QTRY_VERIFY(!station.screen.eraseQuestion().isEmpty());
        }
        Station station;
        station.choose({ Step::Transfer });
        station.store.start();
        QTRY_COMPARE(station.store.state().activeSubsystem, State::Rip);
    }

    void waitsForTheBackupsFolder()
    {
        Station station;
        station.choose({ Step::Backup });
        // The look at the folder may be over before the test sees it.
        bool hasWaited = false;
        // Connected before the folder changes, so that even a short time in which the start is
        // blocked is noticed.
        connect(&station.screen, &AudioCDWorkflowScreen::changed, this,
            [&] { hasWaited = hasWaited || !station.screen.canStart(); });
        station.backup.setDestination(QUrl::fromLocalFile(station.chooseFolder(u"other"_s)));
        QTRY_VERIFY(station.screen.canStart());
        QVERIFY(hasWaited);
    }

    void aCDWithDataIsNotPreparedForever()
    {
        Station station;
        station.choose({ Step::Backup });
        QString shown;
        // Keeps the text from the last signal. If the page changed its text without announcing it,
        // shown would stay behind and the test would fail.
        connect(&station.screen, &AudioCDWorkflowScreen::changed, this,
            [&] { shown = station.screen.startText(); });
        // An audio track followed by a data track. The look for an existing backup must come to a
        // result for such a disc too, or the button would never offer the start.
        swapCD(station,
            { .title = u"Extra"_s, .tracks = { { .sectors = 300 }, { .sectors = 300, .isAudio = false } } });
        QTRY_VERIFY(station.backup.backupPresence());
        QTRY_COMPARE(shown, u"Workflow starten"_s);
    }

    void ejectsTheCD()
    {
        Station station;
        station.choose({ Step::Transfer });
        QVERIFY(station.screen.canEject());
        station.store.ejectCD();
        QTRY_COMPARE(station.store.state().statusText, u"Keine Audio-CD erkannt"_s);
        QVERIFY(!station.drive.hasDisc());
        QTRY_VERIFY(!station.screen.canStart());
        QTRY_COMPARE(station.screen.disc().text, u"Keine lesbare Audio-CD erkannt"_s);
        // The store has to notice the next CD by itself, without a call from the page.
        station.drive.insert(album());
        QTRY_COMPARE(station.store.state().statusText, u"Bereit zum Starten"_s);
    }
};

// Needs no window system, as the tests ask the screen object for its texts and draw nothing.
QTEST_GUILESS_MAIN(TestWorkflow)
#include "tst_workflow.moc"
