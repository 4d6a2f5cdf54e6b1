/*
 * Adds up the planned bytes by disk instead of by folder, because folders on one disk could each
 * pass a check that they fail together.
 */
#include "workflowroom.h"

#include "base/files.h"
#include "base/formats.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>

#include <map>
#include <sys/stat.h>

namespace Orvane {

namespace {

struct RoomTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDWorkflow)
};

} // namespace

void requireRoom(const std::vector<PlannedFiles> &files)
{
    std::map<dev_t, PlannedFiles> disks;
    for (const PlannedFiles &each : files) {
        struct stat status = {};
        if (::stat(QFile::encodeName(each.folder).constData(), &status) != 0)
            continue;
        // Folders of 3 GB and 2 GB with the same device number become one entry of 5 GB. The first
        // of them stands for the disk in the message.
        PlannedFiles &disk = disks.try_emplace(status.st_dev, PlannedFiles { each.folder }).first->second;
        disk.byteCount += each.byteCount;
    }
    for (const auto &[device, disk] : disks) {
        const std::optional<qint64> freeBytes = freeSpace(disk.folder);
        if (freeBytes && *freeBytes < disk.byteCount)
            throw FileError(
                RoomTexts::tr("Der Workflow braucht %1 auf dem Datenträger mit „%2“, frei sind nur %3.")
                    .arg(byteCountText(disk.byteCount), QDir::toNativeSeparators(disk.folder),
                        byteCountText(*freeBytes)));
    }
}

} // namespace Orvane
