/*
 * Looks for a disc in the drives first and then among the mounted volumes. opticalMedium reads no
 * more than tables of contents and takes an unreadable one as absent, while discover reads the
 * titles as well and reports failures. A drive that denies access is reported only when the rest
 * of the search has found no audio CD.
 */
#include "audiocddiscoveryservice.h"

#include "audio/cdrippererror.h"
#include "audiocdreading.h"
#include "nativecdsectorreader.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct AudioCDDiscoveryTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDDiscovery)
};

std::vector<NativeOpticalDrive> drivesWithMedium(Scsi &scsi)
{
    std::vector<NativeOpticalDrive> drives = availableDrives(scsi);
    // One that neither answers nor is known to be empty must be tried, to say why it can't be read.
    std::erase_if(drives, [](const NativeOpticalDrive &drive) { return !drive.hasMedium.value_or(true); });
    return drives;
}

// These file systems show the tracks of an audio CD as files, which is what readMountedDisc
// expects.
std::vector<QString> mountedDiscs(const MountedVolumes &volumes)
{
    std::vector<QString> paths;
    for (const MountedVolume &volume : volumes()) {
        if (volume.type == u"cddafs" || volume.type == u"fuse.cddafs")
            paths.push_back(volume.path);
    }
    return paths;
}

std::optional<DiscTableOfContents> tableOfContents(
    Scsi &scsi, const NativeOpticalDrive &drive, const std::stop_token &stop)
{
    // A drive that can't be read still counts as holding a medium, only without a table.
    // Exceptions of other types pass through.
    try {
        return NativeCDSectorReader(scsi, drive.path).readTOC(stop);
    } catch (const NativeCDSectorReaderError &) {
        return std::nullopt;
    }
}

AudioCDDiscoveryError accessDenied(const NativeOpticalDrive &drive)
{
    // Without a group there is none the user could join, so the text names only the administrator.
    const QString advice = drive.group.isEmpty()
        ? AudioCDDiscoveryTexts::tr("„%1“ darf nur die Systemverwaltung lesen.").arg(drive.path)
        : AudioCDDiscoveryTexts::tr(
            "„%1“ dürfen nur Mitglieder der Gruppe „%2“ lesen. Das Benutzerkonto muss in diese Gruppe "
            "aufgenommen werden; sie gilt nach der nächsten Anmeldung.")
              .arg(drive.path, drive.group);
    return AudioCDDiscoveryError::accessDenied(drive.path, advice);
}

} // namespace

AudioCDDiscoveryService::AudioCDDiscoveryService(Scsi &scsi, MountedVolumes volumes)
    : m_scsi(scsi)
    , m_volumes(std::move(volumes))
{
}

std::optional<OpticalMediumInfo> AudioCDDiscoveryService::opticalMedium(const std::stop_token &stop)
{
    // The first medium without a known audio track. With a data disc in the first drive and an
    // audio CD in the second, this holds the data disc, but the audio CD is returned.
    std::optional<OpticalMediumInfo> other;
    for (const NativeOpticalDrive &drive : drivesWithMedium(m_scsi)) {
        const OpticalMediumInfo medium { .volumePath = drive.path,
            .driveName = driveName(drive),
            .tableOfContents = tableOfContents(m_scsi, drive, stop) };
        if (medium.tableOfContents
            && std::ranges::any_of(medium.tableOfContents->tracks, &DiscTrack::isAudio))
            return medium;
        if (!other)
            other = medium;
    }
    // A volume is there for its sound, a disc that got no further than "other" is not.
    if (const std::vector<QString> paths = mountedDiscs(m_volumes); !paths.empty())
        return OpticalMediumInfo { .volumePath = paths.front(), .driveName = driveName({}) };
    // Still absent when no drive had a medium to offer.
    return other;
}

std::optional<AudioCDInfo> AudioCDDiscoveryService::discover(const std::stop_token &stop)
{
    std::optional<NativeOpticalDrive> denied;
    for (const NativeOpticalDrive &drive : drivesWithMedium(m_scsi)) {
        try {
            // An absent result means a disc without audio tracks, so the search moves on to the
            // next drive.
            if (const auto disc = readDiscInDrive(m_scsi, drive, stop))
                return disc;
        } catch (const NativeCDSectorReaderError &error) {
            using Kind = NativeCDSectorReaderError::Kind;
            // Only the first denied drive is remembered, and the search continues, since another
            // drive or a mounted volume may still provide a disc.
            if (error.kind() == Kind::PermissionDenied && !denied)
                denied = drive;
            // Taken out meanwhile, or a DVD, which has no such table of contents.
            const bool isNone = error.kind() == Kind::NoMedium || error.kind() == Kind::CommandRefused;
            // Other errors end the search at once, even if further drives or volumes remain.
            if (error.kind() != Kind::PermissionDenied && !isNone)
                throw AudioCDDiscoveryError::unreadable(drive.path, error.description());
        }
    }
    for (const QString &path : mountedDiscs(m_volumes)) {
        try {
            // Absent here means that the volume has no track files; the next one is tried.
            if (const auto disc = readMountedDisc(path, stop))
                return disc;
        } catch (const Error &error) {
            throw AudioCDDiscoveryError::unreadable(path, error.description());
        }
    }
    // Reached only when nothing was found, so a disc that can be read takes precedence over the
    // advice about permissions.
    if (denied)
        throw accessDenied(*denied);
    return std::nullopt;
}

} // namespace Orvane
