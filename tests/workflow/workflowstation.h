/*
 * Sets up the whole program around simulated devices, so that a test can run the workflow without
 * hardware. The constructor connects the stores, puts in the discs and starts the monitoring; a
 * test then ticks steps with choose, which waits for readiness, and starts with run, which waits
 * for the end. Further helpers tell whether a module is at work, who still holds one and which
 * staged files remain. The waits keep the event loop going, and a failed one returns only from its
 * helper, not from the test.
 */
#pragma once

#include "backup/audiocdbackupstore.h"
#include "base/program.h"
#include "base/settings.h"
#include "library/database.h"
#include "library/disclibrarystore.h"
#include "music/musiclibrarystore.h"
#include "musicbrainz/musicbrainzservice.h"
#include "netmd/netmdstore.h"
#include "ripper/cdripperstore.h"
#include "simulateddiscservice.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"
#include "transfer/transferstore.h"
#include "workflow/audiocdworkflowscreen.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

namespace Orvane {

using namespace Qt::StringLiterals;

// At 75 sectors a second the tracks last 4, 6 and 5 seconds. Tests compare these titles and the
// number of tracks.
inline SimulatedCD album()
{
    return { .title = u"Album"_s,
        .performer = u"Band"_s,
        .tracks = { { .sectors = 300, .title = u"Eins"_s }, { .sectors = 450, .title = u"Zwei"_s },
            { .sectors = 375, .title = u"Drei"_s } } };
}

// Five tracks, T1 to T5, of 61 to 65 seconds. That is more than the album has, so a leftover track
// would show.
inline SimulatedDisc oldDisc()
{
    SimulatedDisc disc { .title = "Old" };
    for (int number = 1; number <= 5; ++number)
        disc.tracks.push_back({ .title = "T" + QByteArray::number(number), .seconds = 60.0 + number });
    return disc;
}

// Gives title and tracks in one string, such as "Album: Eins|Zwei|Drei", so that one comparison
// covers names, number and order.
inline QString titles(const SimulatedDisc &disc)
{
    QByteArrayList titles;
    for (const SimulatedTrack &track : disc.tracks)
        titles << track.title;
    return QString::fromLatin1(disc.title + ": " + titles.join('|'));
}

// All modules with simulated hardware, an album in the drive and an empty disc in the recorder.
struct Station
{
    // Members are initialised in the order of their declaration, not of this list. The MusicBrainz
    // addresses point to this computer, so no lookup leaves it.
    Station()
        : settings(folder.filePath(u"settings"_s))
        , database(folder.filePath(u"library.sqlite"_s))
        , discs(scsi)
        , drives(scsi, discs)
        , musicBrainz(QUrl(u"https://127.0.0.1:9"_s), QUrl(u"https://127.0.0.1:9"_s))
        , netMD(usb, settings)
        , transfer(settings)
        , ripper(drives, musicBrainz, settings)
        , backup(drives, musicBrainz, settings)
        , store({ drives, ripper, backup, transfer, netMD, music, collection })
        , screen(store)
    {
        SimulatedSession::provideKeys(settings, folder.filePath(u"keys.json"_s));
        collection.configure(database);
        music.configure(database);
        recorder.insert({});
        usb.plugIn(recorder);
        drive.insert(album());
        scsi.plugIn(drive);
        // Comes last, when keys, databases and both discs are in place.
        screen.startMonitoring();
        netMD.startMonitoring();
    }

    // Runs before any member is destroyed, so the screen stops watching while the stores still
    // exist.
    ~Station() { screen.stopMonitoring(); }

    QString chooseFolder(const QString &name)
    {
        QDir(folder.path()).mkdir(name);
        return folder.filePath(name);
    }

    // Ticks the steps and their folders, and waits until everything is known.
    void choose(const std::vector<AudioCDWorkflowStep> &steps)
    {
        // Steps are only added here; those ticked by an earlier call stay ticked.
        for (const AudioCDWorkflowStep step : steps) {
            switch (step) {
            case AudioCDWorkflowStep::Backup:
                backup.setDestination(QUrl::fromLocalFile(chooseFolder(u"backups"_s)));
                store.setIncludesBackup(true);
                break;
            case AudioCDWorkflowStep::Rip:
                ripper.setDestination(QUrl::fromLocalFile(chooseFolder(u"music"_s)));
                store.setIncludesRip(true);
                break;
            case AudioCDWorkflowStep::Transfer:
                store.setIncludesTransfer(true);
                break;
            }
        }
        QTRY_VERIFY_WITH_TIMEOUT(isReady(), 10'000);
    }

    bool isReady() const
    {
        // The backup has a condition of its own, which counts only if that step is ticked.
        return netMD.canRead() && netMD.hasDisc() && screen.canStart()
            && (!store.includesBackup() || backup.canCreateBackup());
    }

    bool isAtWork(AudioCDWorkflowState::ActiveSubsystem subsystem) const
    {
        // The state can name a module shortly before it begins. For the three with a store of
        // their own, the store has to agree; for the rest the state is enough.
        if (store.state().activeSubsystem != subsystem)
            return false;
        switch (subsystem) {
        case AudioCDWorkflowState::Backup:
            return backup.isCreatingBackup();
        case AudioCDWorkflowState::Rip:
            return ripper.isRipping();
        case AudioCDWorkflowState::Transfer:
            return transfer.isTransferring();
        default:
            return true;
        }
    }

    void run()
    {
        store.start();
        // Returns at once if the start was refused, so callers must look at the state's error
        // message to know how it went.
        QTRY_VERIFY_WITH_TIMEOUT(!store.isRunning(), 60'000);
    }

    QStringList claims()
    {
        QStringList owners { ripper.workflowClaim().owner(), backup.workflowClaim().owner(),
            transfer.workflowClaim().owner(), netMD.workflowClaim().owner() };
        // A module that nobody has claimed gives an empty owner. An empty list thus means that all
        // four are free.
        owners.removeAll(QString());
        return owners;
    }

    static QStringList staging()
    {
        // This folder belongs to the program's data and not to the station's temporary folder, so
        // stations in one process share it. If it doesn't exist, the list is empty.
        return QDir(Program::dataFolder() + u"/AudioCDWorkflow"_s)
            .entryList(QDir::AllEntries | QDir::NoDotAndDotDot);
    }

    // The order matters: the folder comes first because settings and database lie in it, and the
    // devices come before the stores that use them. Destruction goes the other way, from the
    // screen to the folder.
    QTemporaryDir folder;
    Settings settings;
    OrvaneDatabase database;
    SimulatedRecorder recorder;
    SimulatedUsb usb;
    SimulatedDrive drive;
    SimulatedScsi scsi;
    SimulatedDiscService discs;
    OpticalDrives drives;
    MusicBrainzService musicBrainz;
    DiscLibraryStore collection;
    MusicLibraryStore music;
    NetMDStore netMD;
    TransferStore transfer;
    CDRipperStore ripper;
    AudioCDBackupStore backup;
    AudioCDWorkflowStore store;
    AudioCDWorkflowScreen screen;
};

} // namespace Orvane
