/*
 * Builds the tour stops for backing up an audio CD, from inserting a disc to regaining access to
 * the drive. A stop opens the backup screen, clears the error message, brings drive and store into
 * its state and returns the window. The stops build on each other and have to run in this order.
 */
#include "backupstops.h"

#include "demodrive.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "backup/audiocdbackupstore.h"

#include <QDir>
#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> backupStops(Application &application, DemoDrive &drive)
{
    AudioCDBackupStore &store = *application.root().audioCDBackup();
    std::vector<Tour::Stop> stops;
    // arrange is copied into the stop, which outlives this call. Application, store and drive are
    // held by reference and must live as long as the stops.
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::AudioCDBackup);
                             store.setErrorMessage({});
                             arrange();
                             return &application.window();
                         } });
    };

    add(u"backup"_s, [&] {
        drive.insertAlbum();
        waitUntil([&] { return store.disc()->isKnown() && !store.disc()->isReading(); });
    });
    add(u"backup-diagnostic"_s, [&] {
        store.runDiagnostic();
        waitUntil([&] { return !store.isRunningDiagnostic(); });
    });
    add(u"backup-running"_s, [&] {
        const QString folder
            = QStandardPaths::writableLocation(QStandardPaths::MusicLocation) + u"/Backups"_s;
        QDir().mkpath(folder);
        store.setDestination(QUrl::fromLocalFile(folder));
        waitUntil([&] { return store.canCreateBackup(); });
        store.createBackup();
        // Stops waiting in the middle of the backup, which goes on running into the next stop. The
        // second condition ends the wait if it finishes or fails early.
        waitUntil([&] { return store.progress().processedSectors > 5000 || !store.isCreatingBackup(); });
    });
    add(u"backup-finished"_s, [&] {
        drive.setHurried(true);
        waitUntil([&] { return !store.isCreatingBackup() && store.hasBackup(); });
        drive.setHurried(false);
    });
    add(u"backup-empty"_s, [&] {
        drive.eject();
        waitUntil([&] { return !store.disc()->isKnown(); });
    });
    add(u"backup-no-access"_s, [&] {
        // Access is taken away before the album goes in, so that the store meets the new disc
        // without it.
        drive.setAccessible(false);
        drive.insertAlbum();
        waitUntil([&] { return store.disc()->isAccessDenied(); });
    });
    add(u"backup-again"_s, [&] {
        drive.setAccessible(true);
        // The disc is still in the drive, so no insertion makes the store look again.
        store.refresh();
        waitUntil([&] { return store.disc()->isKnown() && !store.disc()->isReading(); });
    });
    return stops;
}

} // namespace Orvane
