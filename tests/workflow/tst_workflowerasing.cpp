/*
 * Checks that the old music on a MiniDisc survives until the run can really replace it, and what
 * becomes of the disc's record in the collection if a run fails after erasing. Most tests stop at
 * the question whether to erase, change something while it is open, and then confirm. The others
 * let the erasing happen and the rip fail, and run again. One test needs no station and looks only
 * at how planned files are added up against the free space.
 */
#include "workflow/workflowroom.h"
#include "workflowstation.h"

#include "audiofiles.h"
#include "base/files.h"

using namespace Orvane;
using Step = AudioCDWorkflowStep;

// A MiniDisc's music goes only when the CD's can take its place.
class TestWorkflowErasing : public QObject
{
    Q_OBJECT

private slots:
    // Each action happens while the question is open, after the run has already found everything
    // in order. The reason is the whole error message, not a part of it.
    void keepsTheMusicWhenSomethingIsAmissByThen_data()
    {
        using Action = std::function<void(Station &)>;
        QTest::addColumn<Action>("act");
        QTest::addColumn<QString>("reason");
        const auto row = [](const char *name, const QString &reason, const Action &act) {
            QTest::newRow(name) << act << reason;
        };
        row("CD ejected", u"Keine Audio-CD eingelegt."_s, [](Station &station) { station.drive.eject(); });
        row("CD swapped", u"Im optischen Laufwerk liegt inzwischen eine andere Disc."_s,
            [](Station &station) {
                // The same album without its last track: title and first two tracks still agree,
                // so the difference lies in the third alone.
                SimulatedCD other = album();
                other.tracks.pop_back();
                station.drive.insert(other);
            });
        row("drive unplugged", u"Keine Audio-CD eingelegt."_s,
            [](Station &station) { station.scsi.unplug(station.drive); });
        row("folder gone", u"Der gewählte Zielordner ist nicht erreichbar."_s,
            [](Station &station) { QDir(station.ripper.destinationPath()).removeRecursively(); });
        row("MiniDisc taken out", u"Im NetMD-Gerät ist keine MiniDisc eingelegt."_s,
            [](Station &station) { station.recorder.eject(); });
        row("recorder unplugged", u"Kein NetMD-Gerät verbunden."_s, [](Station &station) {
            station.recorder.unplug();
            // The store learns of the unplugging only through the event loop. Without the wait,
            // the confirmation could come before it.
            QTRY_VERIFY(!station.netMD.isConnected());
        });
    }

    void keepsTheMusicWhenSomethingIsAmissByThen()
    {
        QFETCH(std::function<void(Station &)>, act);
        QFETCH(QString, reason);
        Station station;
        ask(station, { Step::Rip, Step::Transfer });
        act(station);
        // Leaves out what was sent before the consent, so that the last check speaks only of what
        // the confirmation set off.
        station.recorder.forgetCommands();
        station.store.confirmMiniDiscErase();
        QTRY_VERIFY_WITH_TIMEOUT(!station.store.isRunning(), 30'000);
        QCOMPARE(station.store.state().errorMessage, reason);
        QCOMPARE(station.screen.warnings(), QStringList { u"Die MiniDisc wurde nicht gelöscht."_s });
        QVERIFY(!station.recorder.wasWrittenTo());
    }

    void keepsTheMusicWhenAnotherRecorderCantRecordTheMode()
    {
        // Declared before the station, so that it outlives the simulated USB it gets plugged into.
        // Its disc has the same content as the first recorder's; only the device differs.
        SimulatedRecorder other(0x04DD, 0x7202);
        other.insert(oldDisc());
        Station station;
        station.screen.chooseMode(int(TransferTargetMode::Lp2));
        ask(station, { Step::Transfer });
        station.recorder.unplug();
        // Both waits are needed: without this one, the next could be satisfied by the first
        // recorder's connection, which hasn't been given up yet.
        QTRY_VERIFY(!station.netMD.isConnected());
        station.usb.plugIn(other);
        QTRY_VERIFY(station.netMD.isConnected());
        station.store.confirmMiniDiscErase();
        QTRY_VERIFY_WITH_TIMEOUT(!station.store.isRunning(), 30'000);
        QVERIFY2(station.store.state().errorMessage.startsWith(u"Die Gerätefähigkeit für LP2 ist unbekannt."_s),
            qPrintable(station.store.state().errorMessage));
        QCOMPARE(station.screen.warnings(), QStringList { u"Die MiniDisc wurde nicht gelöscht."_s });
        QVERIFY(!other.wasWrittenTo());
    }

    void nobodyElseGetsTheDriveOrChangesTheKeys()
    {
        Station station;
        {
            // Holds the drive until the end of the block. Meanwhile a start must be refused, and
            // the modules that could have been claimed must be free again afterwards.
            const DriveReservation diagnostic = station.drives.reserve(station.drive.path);
            station.recorder.insert(oldDisc());
            station.store.setAutomaticallyErasesMiniDisc(true);
            station.ripper.setDestination(QUrl::fromLocalFile(station.chooseFolder(u"music"_s)));
            station.store.setIncludesTransfer(true);
            QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
            station.store.start();
            QCOMPARE(station.store.state().errorMessage, u"Ein ausgewähltes Modul wird bereits verwendet."_s);
            QCOMPARE(station.claims(), QStringList());
        }
        // With automatic erasing there would be no question to wait for below.
        station.store.setAutomaticallyErasesMiniDisc(false);
        ask(station, { Step::Backup, Step::Transfer });
        QCOMPARE(station.screen.backup().text, u"Bereit"_s);
        QVERIFY(!station.backup.canRunDiagnostic());
        // Called although it isn't allowed, since the method itself has to refuse and not just the
        // button that leads to it.
        station.backup.runDiagnostic();
        QVERIFY(!station.backup.isRunningDiagnostic());
        const QString keys = station.netMD.recordingKeyFile();
        station.netMD.chooseRecordingKeyFile(QUrl::fromLocalFile(station.folder.filePath(u"other.json"_s)));
        QCOMPARE(station.netMD.recordingKeyFile(), keys);

        station.store.confirmMiniDiscErase();
        QTRY_VERIFY_WITH_TIMEOUT(!station.store.isRunning(), 60'000);
        QCOMPARE(station.store.state().errorMessage, QString());
        // The waiting run wasn't harmed by the attempts: none of the five old titles is left, and
        // the drive is given back.
        QCOMPARE(titles(*station.recorder.disc()), u"Album: Eins|Zwei|Drei"_s);
        QVERIFY(!station.drives.isReserved(station.drive.path));
    }

    void filesOnOneDiskShareItsRoom()
    {
        const QTemporaryDir folder;
        const std::optional<qint64> room = freeSpace(folder.path());
        QVERIFY(room);
        // Two thirds of the free space: with 90 free that is 60, which fits once, while two such
        // plans in the same folder need 120. The third left over allows for other programs that
        // write meanwhile.
        const PlannedFiles most { folder.path(), *room / 3 * 2 };
        // The second plan asks for twice the room, but in a folder on no known disk, and must not
        // count against the first.
        requireRoom({ most, { u"/nowhere"_s, *room * 2 } });
        QVERIFY_EXCEPTION_THROWN(requireRoom({ most, most }), FileError);
    }

    void aSecondTryEntersTheSameRecord()
    {
        Station station;
        eraseInVain(station);

        QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
        // The failed reads have used up the scratch, so this rip gets through. The album goes into
        // the record of the disc that lost its music, and the collection still has one entry.
        station.run();
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(station.collection.discs()->rowCount(), 1);
        QCOMPARE(station.collection.selectedDisc()->discTitle, u"Album"_s);
    }

    void aRecordMadeMeanwhileTakesTheNextAlbum()
    {
        Station station;
        eraseInVain(station);

        writeAudioFile(station.folder.filePath(u"Own.wav"_s), { .seconds = 3 });
        station.transfer.importSelection({ .paths = { station.folder.filePath(u"Own.wav"_s) } });
        QTRY_COMPARE(station.transfer.tracks().size(), 1);
        station.transfer.startTransfer(station.netMD);
        QTRY_VERIFY(!station.transfer.isTransferring() && station.netMD.canRead());
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(1));
        // The user's own recording gets a record of its own, next to that of the erased disc.
        // Waiting here keeps the event loop running until it is stored.
        const auto own = QCoro::waitFor(station.collection.enterNetMDDisc(*station.netMD.disc()));
        QVERIFY(own);

        QTRY_VERIFY_WITH_TIMEOUT(station.isReady(), 10'000);
        station.run();
        QCOMPARE(station.store.state().errorMessage, QString());
        // Still the two records from before. The album replaces the content of the newer one,
        // which describes what was on the disc last.
        QCOMPARE(station.collection.discs()->rowCount(), 2);
        QCOMPARE(station.collection.findDisc(own->id)->discTitle, u"Album"_s);
    }

private:
    // A disc of the collection loses its music, and then the CD can't be read.
    static void eraseInVain(Station &station)
    {
        // On return the disc is empty, the collection still has its record, and automatic erasing
        // and adding remain switched on for the caller's next run.
        station.recorder.insert(oldDisc());
        station.store.setAutomaticallyErasesMiniDisc(true);
        station.store.setAddsMiniDiscToCollection(true);
        station.choose({ Step::Transfer });
        station.netMD.readDisc();
        QTRY_VERIFY(station.netMD.canRead());
        QVERIFY(QCoro::waitFor(station.collection.importNetMDDiscAsNew(*station.netMD.disc())));
        // So often is a sector read before a rip gives up.
        station.drive.scratch(album().startOf(1) + 10, 3);
        station.run();
        QCOMPARE(station.store.state().errorMessage, u"Track 2 konnte nicht gelesen werden."_s);
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(0));
    }

    // Until the user has to say whether the old disc's music may go.
    static void ask(Station &station, const std::vector<Step> &steps)
    {
        // Needs automatic erasing to be off. On return the run is still going and holds its
        // modules until the question is answered.
        station.recorder.insert(oldDisc());
        station.choose(steps);
        station.store.start();
        QTRY_VERIFY(!station.screen.eraseQuestion().isEmpty());
    }
};

QTEST_GUILESS_MAIN(TestWorkflowErasing)
#include "tst_workflowerasing.moc"
