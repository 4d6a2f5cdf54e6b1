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

std::vector<Tour::Stop> workflowStops(Application &application, DemoDrive &drive, DemoRecorder &recorder)
{
    AudioCDWorkflowScreen &screen = *application.root().workflowScreen();
    AudioCDWorkflowStore &store = *screen.store();
    NetMDStore &netMD = *application.root().netMD();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Workflow);
                             arrange();
                             return &application.window();
                         } });
    };
    const auto insert = [&](int disc) {
        waitUntil([&] { return netMD.canRead(); });
        recorder.insertDisc(disc);
        netMD.readDisc();
        waitUntil([&] { return netMD.canRead(); });
    };
    const auto start = [&] {
        waitUntil([&] { return screen.canStart(); });
        store.start();
    };
    const auto waitFor = [&](State::ActiveSubsystem subsystem, double fraction) {
        waitUntil([&, subsystem, fraction] {
            return !store.isRunning()
                || (store.state().activeSubsystem == subsystem && screen.fraction() > fraction);
        });
    };
    const auto waitForEnd = [&] { waitUntil([&] { return !store.isRunning(); }); };

    add(u"workflow-empty"_s, [&] {
        drive.insertSingle();
        waitUntil(
            [&] { return screen.disc().text.contains(u"Treibgut"_s) && screen.disc().kind == u"success"_s; });
    });
    add(u"workflow-incomplete"_s, [&] {
        store.setIncludesBackup(true);
        store.setIncludesRip(true);
        store.setIncludesTransfer(true);
    });
    add(u"workflow-refused"_s, [&, start] { start(); });
    add(u"workflow-ready"_s, [&, insert] {
        const QString music = QStandardPaths::writableLocation(QStandardPaths::MusicLocation);
        for (const QString &folder : { u"/Workflow"_s, u"/Workflow-Backups"_s })
            QDir().mkpath(music + folder);
        screen.setRipDestination(QUrl::fromLocalFile(music + u"/Workflow"_s));
        screen.setBackupDestination(QUrl::fromLocalFile(music + u"/Workflow-Backups"_s));
        store.setAddsRipToMusicLibrary(true);
        store.setAddsMiniDiscToCollection(true);
        insert(0);
        waitUntil([&] { return screen.canStart() && screen.backup().kind == u"info"_s; });
    });
    add(u"workflow-question"_s, [&, start] {
        start();
        waitUntil([&] { return !store.isRunning() || !screen.eraseQuestion().isEmpty(); });
    });
    add(u"workflow-backup"_s, [&, waitFor] {
        store.confirmMiniDiscErase();
        waitFor(State::Backup, 0.05);
    });
    add(u"workflow-rip"_s, [&, waitFor] {
        drive.setHurried(true);
        waitFor(State::Rip, 0);
        drive.setHurried(false);
        waitFor(State::Rip, 0.4);
    });
    add(u"workflow-recording"_s, [&, waitFor] {
        drive.setHurried(true);
        waitFor(State::Transfer, 0.7);
    });
    add(u"workflow-finished"_s, [&, waitForEnd] {
        recorder.setUploadHurried(true);
        waitForEnd();
    });
    add(u"workflow-cancelled"_s, [&, start, waitFor, waitForEnd] {
        drive.setHurried(false);
        store.setIncludesBackup(false);
        store.setIncludesRip(false);
        store.setAutomaticallyErasesMiniDisc(true);
        start();
        waitFor(State::Rip, -1);
        store.cancel();
        waitForEnd();
    });
    add(u"workflow-failed"_s, [&, insert, start, waitForEnd] {
        insert(2);
        start();
        waitForEnd();
    });
    add(u"workflow-no-access"_s, [&] {
        drive.eject();
        drive.setAccessible(false);
        drive.insertAlbum();
        waitUntil([&] { return !screen.driveProblem().isEmpty(); });
    });
    add(u"workflow-again"_s, [&, insert] {
        drive.setAccessible(true);
        drive.setHurried(false);
        recorder.setUploadHurried(false);
        drive.insertAlbum();
        screen.readDiscAgain();
        store.setIncludesTransfer(false);
        insert(0);
    });
    return stops;
}

} // namespace Orvane
