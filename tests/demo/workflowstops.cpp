/*
 * Leads the audio CD workflow through its choices, a missing recorder, a whole run, a cancelled
 * and a failed one, and a refused drive. One helper object, shared by the stops, holds the devices
 * and stores and offers the steps from which the stops are put together. A run started by one stop
 * is carried on by the next: the question, the backup, the rip and the recording are points of the
 * same run. Each of those stops can also start a run itself if none is going on.
 */
#include "workflowstops.h"

#include "demodrive.h"
#include "demorecorder.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "netmd/netmdstore.h"
#include "workflow/audiocdworkflowscreen.h"

#include <QDir>
#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;
using State = AudioCDWorkflowState;

namespace {

// The workflow, and both devices with what lies in them.
class WorkflowDemo
{
public:
    WorkflowDemo(Application &application, DemoDrive &drive, DemoRecorder &recorder)
        : drive(drive)
        , recorder(recorder)
        , netMD(*application.root().netMD())
        , screen(*application.root().workflowScreen())
        , store(*screen.store())
    {
    }

    // A run left over from an earlier stop is ended first, so that the choices are never changed
    // under a running workflow.
    void select(bool backup, bool rip, bool transfer)
    {
        end();
        store.setIncludesBackup(backup);
        store.setIncludesRip(rip);
        store.setIncludesTransfer(transfer);
    }

    void insertSingle()
    {
        const auto hasSingle = [this] {
            return screen.disc().text.contains(u"Treibgut"_s) && screen.disc().kind == u"success"_s;
        };
        // The disc is put in only if it is not already recognised, which spares reading it again.
        if (!hasSingle())
            drive.insertSingle();
        waitUntil([&] { return hasSingle() && !store.isPreparingPrerequisites(); });
    }

    void insertMiniDisc(int disc)
    {
        // An earlier stop may have pulled the plug. The recorder has to be readable before the
        // disc is changed, and again after the new disc is read.
        recorder.plugIn();
        waitUntil([&] { return netMD.canRead(); });
        recorder.insertDisc(disc);
        netMD.readDisc();
        waitUntil([&] { return netMD.canRead(); });
    }

    // All that a run needs, and nothing that an earlier one has made.
    void prepare(int miniDisc)
    {
        select(true, true, true);
        const QString music = QStandardPaths::writableLocation(QStandardPaths::MusicLocation);
        const auto emptyFolder = [&](const QString &name) {
            QDir folder(music + name);
            folder.removeRecursively();
            // Makes the folder itself again after its removal, so that it exists but is empty.
            folder.mkpath(u"."_s);
            return QUrl::fromLocalFile(folder.path());
        };
        screen.setRipDestination(emptyFolder(u"/Workflow"_s));
        screen.setBackupDestination(emptyFolder(u"/Workflow-Backups"_s));
        store.setAddsRipToMusicLibrary(true);
        store.setAddsMiniDiscToCollection(true);
        // Leaves the decision to the question, for which ask() waits.
        store.setAutomaticallyErasesMiniDisc(false);
        insertSingle();
        insertMiniDisc(miniDisc);
        // Both devices report in their own time, so the start is possible only a while after the
        // last step.
        waitUntil([&] { return screen.canStart() && screen.backup().kind == u"info"_s; });
    }

    void lackRecorder()
    {
        select(true, true, true);
        insertSingle();
        recorder.pullPlug();
        waitUntil([this] { return !netMD.isConnected(); });
    }

    // Disc 0 is the one that leads to the question whether it may be erased. The run then stands
    // still until reach() confirms it.
    void ask()
    {
        prepare(0);
        store.start();
        waitUntil([&] { return !screen.eraseQuestion().isEmpty(); });
    }

    // The run of the stop before, if there was one, goes on so far.
    void reach(State::ActiveSubsystem subsystem, double fraction)
    {
        // After "workflow-question" the run is already going and only the question is answered. If
        // "workflow-rip" is visited alone, the same lines prepare and start a run first.
        if (!store.isRunning())
            ask();
        if (!screen.eraseQuestion().isEmpty())
            store.confirmMiniDiscErase();
        // The drive hurries through the parts before the wanted one and slows down when it is
        // reached, so that its progress can be caught. The subsystem is checked again with the
        // fraction, so that progress from another part does not count.
        drive.setHurried(true);
        waitUntil([&] { return store.state().activeSubsystem == subsystem; });
        drive.setHurried(false);
        waitUntil([&] { return store.state().activeSubsystem == subsystem && screen.fraction() > fraction; });
    }

    void waitForEnd()
    {
        waitUntil([this] { return !store.isRunning(); });
    }

    // Returns only when the run has really ended, as cancelling takes a while.
    void end()
    {
        store.cancel();
        waitForEnd();
    }

    // The order matters: members are set up as they are declared, and the store is taken from the
    // screen above it.
    DemoDrive &drive;
    DemoRecorder &recorder;
    NetMDStore &netMD;
    AudioCDWorkflowScreen &screen;
    AudioCDWorkflowStore &store;
};

} // namespace

std::vector<Tour::Stop> workflowStops(Application &application, DemoDrive &drive, DemoRecorder &recorder)
{
    // Each stop keeps a share of this object, which therefore lives as long as the stops do and
    // not only as long as this function.
    const auto shared = std::make_shared<WorkflowDemo>(application, drive, recorder);
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void(WorkflowDemo &)> arrange) {
        stops.push_back({ name, [&application, shared, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Workflow);
                             arrange(*shared);
                             return &application.window();
                         } });
    };

    add(u"workflow-empty"_s, [](WorkflowDemo &demo) {
        demo.select(false, false, false);
        demo.insertSingle();
    });
    add(u"workflow-incomplete"_s, [](WorkflowDemo &demo) { demo.lackRecorder(); });
    add(u"workflow-refused"_s, [](WorkflowDemo &demo) {
        demo.lackRecorder();
        demo.store.start();
    });
    add(u"workflow-ready"_s, [](WorkflowDemo &demo) { demo.prepare(0); });
    add(u"workflow-question"_s, [](WorkflowDemo &demo) { demo.ask(); });
    add(u"workflow-backup"_s, [](WorkflowDemo &demo) { demo.reach(State::Backup, 0.05); });
    add(u"workflow-rip"_s, [](WorkflowDemo &demo) { demo.reach(State::Rip, 0.4); });
    add(u"workflow-recording"_s, [](WorkflowDemo &demo) { demo.reach(State::Transfer, 0.7); });
    add(u"workflow-finished"_s, [](WorkflowDemo &demo) {
        demo.reach(State::Transfer, 0);
        // By now the recording has begun, and only its end is wanted. The recorder gets its normal
        // pace back afterwards.
        demo.recorder.setUploadHurried(true);
        demo.waitForEnd();
        demo.recorder.setUploadHurried(false);
    });
    add(u"workflow-cancelled"_s, [](WorkflowDemo &demo) {
        demo.prepare(0);
        demo.select(false, false, true);
        // Set after prepare(), which turns it off, so that the run passes the disc without a
        // question. Only the transfer is chosen, yet the stop waits for the rip and cancels there.
        demo.store.setAutomaticallyErasesMiniDisc(true);
        demo.store.start();
        waitUntil([&] { return demo.store.state().activeSubsystem == State::Rip; });
        demo.end();
    });
    add(u"workflow-failed"_s, [](WorkflowDemo &demo) {
        // Disc 2 takes the place of disc 0, and the run comes to its end without anyone confirming
        // a question.
        demo.prepare(2);
        demo.store.start();
        demo.waitForEnd();
    });
    add(u"workflow-no-access"_s, [](WorkflowDemo &demo) {
        // Choosing ends any earlier run before its disc is taken out. Access is gone before the
        // album goes in, so the drive is refused at the first look.
        demo.select(true, true, true);
        demo.drive.eject();
        demo.drive.setAccessible(false);
        demo.drive.insertAlbum();
        waitUntil([&] { return !demo.screen.driveProblem().isEmpty(); });
    });
    add(u"workflow-again"_s, [](WorkflowDemo &demo) {
        demo.drive.setAccessible(true);
        demo.drive.insertAlbum();
        demo.screen.readDiscAgain();
        demo.select(true, true, false);
        waitUntil([&] { return demo.screen.canStart(); });
        // Leaves the recorder plugged in with disc 0.
        demo.insertMiniDisc(0);
    });
    return stops;
}

} // namespace Orvane
