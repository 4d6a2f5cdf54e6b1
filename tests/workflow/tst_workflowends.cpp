/*
 * Breaks into a running audio CD workflow at a chosen moment and checks what it reports and what
 * it leaves behind. A table pairs each moment with an action and a piece of the expected message;
 * the test starts a run, waits for that moment, acts once and lets the run end. The rows share one
 * station, so each first restores what an earlier one may have unplugged, swapped or written.
 * Afterwards neither staged files nor claims on the modules may remain.
 */
#include "workflowstation.h"

#include <QTimer>

#include <csignal>
#include <sys/resource.h>

using namespace Orvane;
using Step = AudioCDWorkflowStep;
using State = AudioCDWorkflowState;

// What is said and what is left when something happens in the middle of a run.
class TestWorkflowEnds : public QObject
{
    Q_OBJECT

private slots:
    void cleanupTestCase() { m_station.reset(); }

    void aLooseContactDoesNoHarm()
    {
        Station station;
        station.choose({ Step::Transfer });
        bool wasPulled = false;
        // Only the transfer is ticked, yet the run reads the CD for it, so the ripper's progress
        // moves. It changes many times, hence the flag: one pull is enough. The notifier lasts
        // only as long as the variable that holds it.
        const auto pull = station.ripper.bindableProgress().addNotifier([&] {
            if (station.store.isRunning() && !wasPulled) {
                wasPulled = true;
                station.recorder.unplug();
                station.drive.setSpeed(3);
            }
        });
        // Losing the connection plugs the recorder in again, and its return ends the slow reading.
        // So the contact is lost and found within the same rip.
        const auto plugIn = station.netMD.bindableIsConnected().addNotifier([&] {
            if (!station.netMD.isConnected())
                station.usb.plugIn(station.recorder);
            else
                station.drive.setSpeed(0);
        });
        station.run();
        QVERIFY(wasPulled);
        QCOMPARE(station.store.state().errorMessage, QString());
        QCOMPARE(station.recorder.disc()->tracks.size(), size_t(3));
    }

    void endsInOrderWhateverHappens_data()
    {
        using Action = std::function<void(Station &)>;
        QTest::addColumn<int>("subsystem");
        QTest::addColumn<Action>("act");
        QTest::addColumn<QString>("result");
        // Makes one row per moment; the moment's number in the name tells them apart.
        const auto rows = [](const char *name, std::initializer_list<State::ActiveSubsystem> moments,
                              const QString &result, const Action &act) {
            for (const State::ActiveSubsystem moment : moments)
                QTest::addRow("%s %d", name, int(moment)) << int(moment) << act << result;
        };
        const QString cancelled = u"Workflow abgebrochen"_s;
        rows("cancelled",
            { State::MiniDiscRead, State::MiniDiscErase, State::Backup, State::Rip, State::Transfer },
            cancelled, [](Station &station) { station.store.cancel(); });
        rows("backup's button", { State::Backup }, cancelled,
            [](Station &station) { station.backup.cancelBackup(); });
        rows("ripper's button", { State::Rip }, cancelled,
            [](Station &station) { station.ripper.cancelRip(); });
        rows("transfer's button", { State::Transfer }, cancelled,
            [](Station &station) { station.transfer.cancel(); });
        rows("recorder pulled", { State::MiniDiscRead, State::MiniDiscErase, State::Transfer },
            u"NetMD-Gerät"_s, [](Station &station) { station.recorder.unplug(); });
        rows("MiniDisc swapped", { State::Rip, State::Transfer },
            u"Im NetMD-Gerät ist eine andere MiniDisc als zuletzt eingelesen. Es wurde nichts verändert."_s,
            [](Station &station) { station.recorder.insert(oldDisc()); });
        // The limit is in bytes and holds for each file the process writes.
        rows("disk full", { State::Backup, State::Rip }, u"konnte nicht geschrieben werden"_s,
            [](Station &) { limitFiles(100'000); });
        rows("CD swapped", { State::Backup, State::Rip },
            u"Im optischen Laufwerk liegt inzwischen eine andere Disc."_s, [](Station &station) {
                // The new disc's only track is 75 sectors longer than the present first one, whose
                // sectors therefore still exist. The drive isn't reset between rows: if the first
                // row goes from 300 to 375 sectors, the second goes from 375 to 450 and differs
                // again.
                const int length = int(station.ripper.disc()->tracks.front().frameCount / framesPerSector);
                station.drive.insert({ .tracks = { { .sectors = length + 75 } }, .seed = 7 });
            });
    }

    void endsInOrderWhateverHappens()
    {
        QFETCH(int, subsystem);
        QFETCH(std::function<void(Station &)>, act);
        QFETCH(QString, result);
        // One for all, since it takes a while to know everything.
        if (!m_station)
            m_station = std::make_unique<Station>();
        Station &station = *m_station;
        // Slow enough to come in between.
        station.drive.setSpeed(100);
        if (!station.recorder.isPluggedIn())
            station.usb.plugIn(station.recorder);
        // Gives the run something to erase, and takes the place of whatever the previous row left
        // in the recorder.
        station.recorder.insert({ .tracks = { { .title = "x", .seconds = 9 } } });
        QTRY_VERIFY_WITH_TIMEOUT(station.netMD.canRead(), 10'000);
        station.netMD.readDisc();
        // Otherwise the run would stop at the question and wait for an answer.
        station.store.setAutomaticallyErasesMiniDisc(true);
        // Must come before choosing, which makes the folder anew.
        QDir(station.folder.filePath(u"backups"_s)).removeRecursively();
        station.choose({ Step::Backup, Step::Transfer });

        bool hasActed = false;
        QTimer looking;
        const auto look = [&] {
            if (hasActed || !station.isAtWork(State::ActiveSubsystem(subsystem)))
                return;
            hasActed = true;
            // Acts from the event loop and not inside the notifier, where the store may still be
            // in the middle of changing its state.
            QTimer::singleShot(0, &looking, [&] { act(station); });
        };
        // The state can name a module before that module is at work, and the notifier hears only
        // the state, so a timer looks as well.
        connect(&looking, &QTimer::timeout, look);
        looking.start(1);
        // Some moments are shorter than that.
        const auto watching = station.store.bindableState().addNotifier(look);
        station.run();
        // The limit holds for the whole process, so it goes before anything else is written.
        limitFiles(RLIM_INFINITY);
        QVERIFY(hasActed);
        const State &state = station.store.state();
        const QString told = state.statusText + u' ' + state.errorMessage;
        QVERIFY2(told.contains(result), qPrintable(told));
        // A run that was cancelled has no error, and one that failed must have one.
        QCOMPARE(state.errorMessage.isEmpty(), state.statusText == u"Workflow abgebrochen"_s);
        QCOMPARE(station.staging(), QStringList());
        QCOMPARE(station.claims(), QStringList());
    }

private:
    // As a disk that is full soon.
    static void limitFiles(rlim_t size)
    {
        // The signal's default action ends the process. When it is ignored, the write fails with
        // an error that the program can report.
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit limit {};
        ::getrlimit(RLIMIT_FSIZE, &limit);
        // Only the soft limit changes and the hard one stays, so RLIM_INFINITY can raise it again,
        // up to the hard limit.
        limit.rlim_cur = std::min(size, limit.rlim_max);
        ::setrlimit(RLIMIT_FSIZE, &limit);
    }

    std::unique_ptr<Station> m_station;
};

QTEST_GUILESS_MAIN(TestWorkflowEnds)
#include "tst_workflowends.moc"
