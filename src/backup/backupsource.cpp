/*
 * Finds the drive that holds a given disc and reads its table of contents for the backup. The
 * table is compared with the one already known, so that a disc swapped in between is refused.
 */
#include "backupsource.h"

#include <algorithm>

namespace Orvane {

std::optional<NativeOpticalDrive> preferredDrive(
    const std::vector<NativeOpticalDrive> &drives, const AudioCDInfo &disc)
{
    const auto samePath = std::ranges::find(drives, disc.volumePath, &NativeOpticalDrive::path);
    if (samePath != drives.end())
        return *samePath;
    const QString &name = disc.driveName;
    // Either name may contain the other, whatever the case. An empty name is ruled out, since
    // every text contains it and the first drive would match.
    const auto sameName = std::ranges::find_if(drives, [&name](const NativeOpticalDrive &drive) {
        const QString own = drive.displayName();
        return !name.isEmpty()
            && (own.contains(name, Qt::CaseInsensitive) || name.contains(own, Qt::CaseInsensitive));
    });
    if (sameName != drives.end())
        return *sameName;
    return drives.empty() ? std::nullopt : std::optional(drives.front());
}

NativeCDBackupSource prepareBackupSource(
    Scsi &scsi, const NativeOpticalDrive &drive, const AudioCDInfo &disc, const std::stop_token &stop)
{
    if (!drive.isMMCCompatible())
        throw NativeCDSectorReaderError::notMMCCompatible(drive.displayName());
    const DiscTableOfContents toc = NativeCDSectorReader(scsi, drive.path).readTOC(stop);
    // Without a known table there is nothing to compare, and the one just read is accepted.
    if (disc.tableOfContents && toc != *disc.tableOfContents)
        throw NativeCDSectorReaderError::discChanged();
    return { drive, toc };
}

} // namespace Orvane
