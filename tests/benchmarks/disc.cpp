#include "benchmarks.h"
#include "opticaldisc/audiocddiscoveryservice.h"
#include "opticaldisc/cddatrackreader.h"
#include "simulatedscsi.h"

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

void discReading()
{
    // Of the drive itself, the computed sound takes most of the time.
    SimulatedDrive drive;
    SimulatedCD disc;
    disc.tracks.assign(12, { .sectors = 27'750 });
    drive.insert(disc);
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    const auto info = AudioCDDiscoveryService(scsi).discover({});

    CDDATrackReader reader(scsi, *info);
    qint64 frames = 0;
    QElapsedTimer timer;
    timer.start();
    for (const CDAudioTrack &track : info->tracks)
        frames += reader.read(track, 32768, [](std::span<const char>) {}, {});
    const double milliseconds = double(timer.nsecsElapsed()) / 1e6;
    const double sectors = double(frames) / framesPerSector;
    constexpr double sectorsPerSecondOfFastDrives = 52 * 75;
    printTime(u"read a CD of 74 minutes (%1 sectors/s)"_s.arg(sectors / milliseconds * 1000, 0, 'f', 0),
        milliseconds, sectors / sectorsPerSecondOfFastDrives * 1000);
}

} // namespace Orvane::Benchmarks
