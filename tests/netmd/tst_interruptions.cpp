/*
 * Runs edits and transfers against a simulated recorder, lets one command at a time go wrong, and
 * compares what is on the disc with what the service returned, reported or threw.
 * failAtEachCommand() repeats the work on a new Station and moves the fault one command further
 * each round, until the work ends before the fault is due. The work checks its own result and that
 * the recorder was left idle. Afterwards the faults are cleared and, if the recorder is still
 * plugged in, the disc is read again.
 */
#include "netmd/netmdcrypto.h"
#include "netmd/netmdgrouping.h"
#include "netmd/netmdservice.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;
using Fault = SimulatedRecorder::Fault;

namespace {

// Side A holds tracks 1 and 2, Side B holds track 3, and track 4 belongs to neither, so an
// ungrouped track is covered too.
const char *const rawTitle = "0;Best of//1-2;Side A//3;Side B//";

SimulatedDisc groupedDisc()
{
    return { .title = rawTitle,
        .tracks = { { .title = "One", .seconds = 61 }, { .title = "Two", .seconds = 62 },
            { .title = "Three", .seconds = 63 }, { .title = "Four", .seconds = 64 } } };
}

// "0;Best of//… One|Two|…"
QByteArray contents(const SimulatedDisc &disc)
{
    QByteArrayList titles;
    for (const SimulatedTrack &track : disc.tracks)
        titles << track.title;
    return disc.title + ' ' + titles.join('|');
}

// A connected recorder with the grouped disc, read.
struct Station
{
    Station()
        : service(usb)
    {
        recorder.insert(groupedDisc());
        usb.plugIn(recorder);
        service.refresh();
        service.connect();
        disc = service.readDisc({}, {});
        // commands() must count the work alone, since failAtEachCommand() compares that count with
        // its index.
        recorder.forgetCommands();
    }

    // Members are built from top to bottom and destroyed in reverse. The service is constructed
    // with usb, so it has to stand below it.
    SimulatedRecorder recorder;
    SimulatedUsb usb;
    NetMDService service;
    NetMDDiscInfo disc;
};

// Runs the work once for each of its commands, which fails in this way.
template <class Work>
void failAtEachCommand(const Fault &fault, const Work &work)
{
    // If the work takes 12 commands, rounds 0 to 11 each hit one of them. In round 12 the count of
    // 12 is no longer above the index, and the loop ends.
    for (int command = 0;; ++command) {
        Station station;
        Fault once = fault;
        once.after = command;
        once.isOnlyOnce = true;
        station.recorder.misbehave({}, once);
        work(station);
        // Taken before the disc is read again, which would add commands of its own.
        const qsizetype count = station.recorder.commands().size();
        // The next operation works at once.
        station.recorder.behave();
        if (station.recorder.isPluggedIn())
            QCOMPARE(station.service.readDisc({}, {}).rawTitle.toLatin1(), station.recorder.disc()->title);
        // A failed check inside the work returns from the work alone, so the loop has to ask and
        // stop by itself.
        if (QTest::currentTestFailed()) {
            qWarning("At command %d", command);
            return;
        }
        if (count <= command) {
            // Work that sent next to nothing would pass without testing much, so it has to take at
            // least 11 commands.
            QVERIFY(command > 10);
            return;
        }
    }
}

} // namespace

// What is on the disc, and what is said about it, when something goes wrong at any moment.
class TestInterruptions : public QObject
{
    Q_OBJECT

private slots:
    void lateRepliesToAnEdit_data()
    {
        using Edit = std::function<void(NetMDWriteService &, const NetMDDiscInfo &)>;
        QTest::addColumn<Edit>("edit");
        QTest::addColumn<QByteArray>("result");
        const auto row = [](const char *name, const Edit &edit, const char *result) {
            QTest::newRow(name) << edit << QByteArray(result);
        };
        row(
            "rename the disc", [](auto &service, auto &disc) { service.renameDisc(disc, u"New"_s); },
            "0;New//1-2;Side A//3;Side B// One|Two|Three|Four");
        row(
            "rename a track", [](auto &service, auto &disc) { service.renameTrack(disc, 2, u"2nd"_s); },
            "0;Best of//1-2;Side A//3;Side B// One|2nd|Three|Four");
        // Track 4 goes to the front and pushes the others back by one, so 1-2 becomes 2-3 and 3
        // becomes 4.
        row(
            "move", [](auto &service, auto &disc) { service.moveTrack(disc, 4, 1); },
            "0;Best of//2-3;Side A//4;Side B// Four|One|Two|Three");
        // Without track 1, Side A shrinks from 1-2 to 1 and Side B moves from 3 to 2.
        row(
            "erase a track", [](auto &service, auto &disc) { service.eraseTrack(disc, 1); },
            "0;Best of//1;Side A//2;Side B// Two|Three|Four");
        row(
            "group",
            [](auto &service, auto &disc) {
                service.setGroups(disc, NetMDGrouping::afterGrouping(disc, 4, 4, u"Extra"_s));
            },
            "0;Best of//1-2;Side A//3;Side B//4;Extra// One|Two|Three|Four");
        row(
            "erase the disc", [](auto &service, auto &disc) { service.eraseDisc(disc); }, " ");
    }

    void lateRepliesToAnEdit()
    {
        using Edit = std::function<void(NetMDWriteService &, const NetMDDiscInfo &)>;
        QFETCH(Edit, edit);
        QFETCH(QByteArray, result);
        // A few seconds with nothing to read, or without any answer.
        for (const Fault &late : { Fault { Fault::NothingPending, 60 }, Fault { Fault::Timeout, 5 } }) {
            failAtEachCommand(late, [&](Station &station) {
                bool isDone = true;
                try {
                    station.service.change([&](NetMDWriteService &service) { edit(service, station.disc); });
                } catch (const NetMDError &) {
                    isDone = false;
                }
                QVERIFY(station.recorder.isIdle());
                // Nothing in between is accepted: an edit that returns has taken full effect, one
                // that throws has left the disc as it was.
                QCOMPARE(contents(*station.recorder.disc()), isDone ? result : contents(groupedDisc()));
            });
        }
    }

    void aRecordingIsReportedAsItIs_data()
    {
        QTest::addColumn<Fault>("fault");
        QTest::newRow("late") << Fault { Fault::NothingPending, 60 };
        QTest::newRow("refused") << Fault { Fault::Reject };
        QTest::newRow("unplugged") << Fault { Fault::Vanish };
        QTest::newRow("unplugged when it was done") << Fault { Fault::VanishUnheard };
    }

    void aRecordingIsReportedAsItIs()
    {
        QFETCH(Fault, fault);
        failAtEachCommand(fault, [](Station &station) {
            std::vector<NetMDEncodedTrack> tracks;
            for (const char *title : { "A", "B" })
                tracks.push_back({ .title = QString::fromLatin1(title),
                    .titleBytes = title,
                    .bytes = NetMDCrypto::randomBytes(2048) });
            NetMDTransferReport report { .trackCount = 2 };
            // Stays empty if nothing is thrown. The searches for a text below then fail, so a
            // transfer without an error must have left nothing out.
            QString problem;
            try {
                station.service.transfer(
                    station.disc, std::move(tracks), u"New"_s, SimulatedSession::keys(), [](const auto &) {},
                    {}, report);
            } catch (const NetMDError &error) {
                problem = error.description();
            }

            const SimulatedDisc disc = *station.recorder.disc();
            // The disc starts with 4 tracks; what goes beyond them was recorded here.
            const int recorded = int(disc.tracks.size()) - 4;
            QVERIFY(station.recorder.isIdle());
            // The report may be one track short of the disc, but only if it says so. With one new
            // track on the disc, a report of 1 passes, and a report of 0 passes only with
            // isNextTrackUncertain set.
            QVERIFY2(recorded == report.recordedTracks
                    || (report.isNextTrackUncertain && recorded == report.recordedTracks + 1),
                qPrintable(problem));
            if (report.isNextTrackUncertain)
                QVERIFY2(problem.contains(u"zeigt sich beim nächsten Einlesen"_s), qPrintable(problem));
            if (recorded > 0 && !report.isComplete())
                QVERIFY2(
                    problem.contains(u"%1 von 2 Tracks"_s.arg(report.recordedTracks)), qPrintable(problem));
            // New tracks are added outside the groups, so these keep their numbers. If the tracks
            // are complete but the title differs, the message must mention both.
            if (report.isComplete() && disc.title != "0;New//1-2;Side A//3;Side B//")
                QVERIFY2(problem.contains(u"Disc-Titel"_s) && problem.contains(u"Alle Tracks"_s),
                    qPrintable(problem));
            // The new tracks have index 4 and 5. One without its title is accepted if the message
            // tells of it.
            for (int i = 0; i < recorded; ++i)
                QVERIFY2(disc.tracks[size_t(4 + i)].title == (i == 0 ? "A" : "B")
                        || problem.contains(u"ohne Titel"_s),
                    qPrintable(problem));
        });
    }
};

QTEST_GUILESS_MAIN(TestInterruptions)
#include "tst_interruptions.moc"
