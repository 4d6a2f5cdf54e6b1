/*
 * Times the reading and the backup of a full audio CD in a simulated drive, so neither a disc nor
 * its mechanics are needed. Reading is held against the pace of a fast drive, the backup against
 * cp and sha256sum on the file it made. Both are timed in a single run.
 */
#include "backup/backupcreation.h"
#include "benchmarks.h"
#include "opticaldisc/audiocddiscoveryservice.h"
#include "opticaldisc/cddatrackreader.h"
#include "simulatedscsi.h"

#include <QProcess>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

SimulatedCD fullDisc()
{
    SimulatedCD disc;
    // 12 times 27,750 are 333,000 sectors; at 75 a second that makes 74 minutes.
    disc.tracks.assign(12, { .sectors = 27'750 });
    return disc;
}

double millisecondsOf(const std::function<void()> &work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e6;
}

} // namespace

void discReading()
{
    // Of the drive itself, the computed sound takes most of the time.
    SimulatedDrive drive;
    drive.insert(fullDisc());
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    const auto info = AudioCDDiscoveryService(scsi).discover({});

    CDDATrackReader reader(scsi, *info);
    qint64 frames = 0;
    QElapsedTimer timer;
    timer.start();
    // The samples are dropped as they come, so no writing is in the time.
    for (const CDAudioTrack &track : info->tracks)
        frames += reader.read(track, 32768, [](std::span<const char>) {}, {});
    const double milliseconds = double(timer.nsecsElapsed()) / 1e6;
    const double sectors = double(frames) / framesPerSector;
    constexpr double sectorsPerSecondOfFastDrives = 52 * 75;
    // 52 times 75 are 3,900 sectors a second, which allows about 85 seconds for 333,000 sectors.
    printTime(u"read a CD of 74 minutes (%1 sectors/s)"_s.arg(sectors / milliseconds * 1000, 0, 'f', 0),
        milliseconds, sectors / sectorsPerSecondOfFastDrives * 1000);
}

void discBackup()
{
    SimulatedDrive drive;
    drive.insert(fullDisc());
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    AudioCDBackupInspection inspection;
    inspection.disc = *AudioCDDiscoveryService(scsi).discover({});
    // Prepared before the clock starts, so only createBackup() and its plan are timed.
    const NativeCDBackupSource source
        = prepareBackupSource(scsi, availableDrives(scsi).front(), inspection.disc, {});

    const QTemporaryDir folder;
    std::atomic<int> sectors = 0;
    AudioCDBackupResult backup;
    // Has to run before the peer, which copies the file named in the result.
    const double own = millisecondsOf([&] {
        backup = createBackup(scsi, inspection, source, planBackup(inspection, folder.path()), sectors, {});
    });
    const QString copy = folder.filePath(u"copy"_s);
    const double peer = millisecondsOf([&] {
        for (int time = 0; time < 2; ++time) {
            QProcess::execute(u"cp"_s, { backup.binPath, copy });
            QProcess process;
            process.start(u"sha256sum"_s, { copy });
            // Without -1 the wait would end after 30 seconds, whether the sum is done or not.
            process.waitForFinished(-1);
        }
    });
    printTime(u"back up a CD of 74 minutes (cp, sha256sum: twice)"_s, own, peer);
}

} // namespace Orvane::Benchmarks
