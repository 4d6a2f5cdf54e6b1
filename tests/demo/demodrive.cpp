/*
 * Simulates a CD drive with discs to put in it, and a MusicBrainz server that knows the album. The
 * constructor puts the album in and plugs the drive into m_scsi, the same bus on which
 * makeDiscService() builds its service. The server gets its disc ID and track lengths by having
 * the album read through a bus and drive of its own, so the disc in m_drive doesn't matter to it.
 */
#include "demodrive.h"

#include "musicbrainz/musicbrainzdiscreference.h"
#include "opticaldisc/audiocddiscoveryservice.h"

#include <cerrno>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// As fast as many drives read.
constexpr int speed = 40;

SimulatedCD album()
{
    // An audio CD plays 75 sectors a second, so 9750 sectors make a track of 130 seconds.
    return { .title = u"Unter dem Nebelhorn"_s,
        .performer = u"Die Leuchtturmwärter"_s,
        .tracks = { { .sectors = 9750, .title = u"Unter dem Nebelhorn"_s },
            { .sectors = 14325, .title = u"Letzte Fähre"_s }, { .sectors = 12075, .title = u"Salzwasserkaffee"_s },
            { .sectors = 16650, .title = u"Kartenhaus am Kai"_s }, { .sectors = 10800, .title = u"Signalfeuer"_s },
            { .sectors = 13500, .title = u"Treibgut"_s }, { .sectors = 18225, .title = u"Halb elf, Flut"_s },
            { .sectors = 11400, .title = u"Der Leuchtturm schläft"_s } } };
}

} // namespace

DemoDrive::DemoDrive()
{
    m_scsi.useRealTime();
    setHurried(false);
    insertAlbum();
    m_scsi.plugIn(m_drive);
}

std::unique_ptr<DiscService> DemoDrive::makeDiscService()
{
    return std::make_unique<SimulatedDiscService>(m_scsi);
}

std::unique_ptr<MusicBrainzServer> DemoDrive::makeMusicBrainzServer() const
{
    SimulatedScsi scsi;
    SimulatedDrive drive;
    drive.insert(album());
    scsi.plugIn(drive);
    // Reading the disc instead of writing down an ID keeps the server in step with album() when
    // its tracks change.
    const std::optional<AudioCDInfo> disc = AudioCDDiscoveryService(scsi, [] {
        return std::vector<MountedVolume>();
    }).discover({});
    std::vector<double> seconds;
    for (const CDAudioTrack &track : disc->tracks)
        seconds.push_back(track.durationSeconds);
    return std::make_unique<MusicBrainzServer>(
        madeUpReleases(MusicBrainzDiscReference::of(*disc)->discID, seconds));
}

void DemoDrive::insertAlbum() { m_drive.insert(album()); }

void DemoDrive::insertUnknownDisc()
{
    m_drive.insert({ .tracks = { { .sectors = 4500 }, { .sectors = 9000 }, { .sectors = 6750 } }, .seed = 7 });
}

void DemoDrive::insertScratchedDisc()
{
    const SimulatedCD disc = album();
    m_drive.insert(disc);
    // 3000 sectors are 40 seconds of music past the start that startOf(1) gives.
    m_drive.scratch(disc.startOf(1) + 3000);
}

void DemoDrive::setHurried(bool isHurried) { m_drive.setSpeed(isHurried ? 0 : speed); }

void DemoDrive::insertSingle()
{
    m_drive.insert({ .title = u"Treibgut"_s,
        .performer = u"Die Leuchtturmwärter"_s,
        .tracks = { { .sectors = 4500, .title = u"Treibgut"_s }, { .sectors = 3750, .title = u"Treibgut (Ebbe)"_s },
            { .sectors = 3000, .title = u"Strandgut"_s } } });
}

// Opening fails with EACCES, the system's error for missing rights, until 0 is set again.
void DemoDrive::setAccessible(bool isAccessible) { m_scsi.refuseOpening(isAccessible ? 0 : EACCES); }

} // namespace Orvane
