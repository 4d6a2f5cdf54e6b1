#pragma once

#include "audiocdbackupinspection.h"
#include "audiocdbackupplan.h"
#include "backupsource.h"

#include "base/formats.h"

#include <QtQml/qqmlregistration.h>

#include <atomic>

namespace Orvane {

// A finished backup.
struct AudioCDBackupResult
{
    Q_GADGET
    QML_VALUE_TYPE(audioCDBackupResult)
    Q_PROPERTY(QString folderPath MEMBER folderPath CONSTANT)
    Q_PROPERTY(QString artist MEMBER artist CONSTANT)
    Q_PROPERTY(QString album MEMBER album CONSTANT)
    Q_PROPERTY(int trackCount MEMBER trackCount CONSTANT)
    // "251,0 MB"
    Q_PROPERTY(QString size READ size CONSTANT)
    Q_PROPERTY(QString sha256 MEMBER sha256 CONSTANT)

public:
    // Empty while there is none.
    QString folderPath;
    QString binPath;
    QString artist;
    QString album;
    int trackCount = 0;
    qint64 byteCount = 0;
    QString sha256;

    QString size() const { return byteCountText(byteCount); }

    bool operator==(const AudioCDBackupResult &) const = default;
};

// The sectors that an image holds. Throws an AudioCDBackupError for a disc that can't be backed up.
SectorRange backupRange(const DiscTableOfContents &toc);

// Throws when the disc's backup can't go there: one lies there, the folder is gone, or there is no room for
// it. Waits for the disk.
void checkBackupDestination(const AudioCDBackupPlan &plan, const DiscTableOfContents &toc);

// Writes the disc's folder: an exact image, its CUE sheet, its checksum and backup.json. The image gets its
// name last, so whatever happens before that leaves nothing that counts as a backup; a folder made here is
// removed. Waits for the drive and the disk. Throws AudioCDBackupError, NativeCDSectorReaderError or
// FileError.
AudioCDBackupResult createBackup(Scsi &scsi, const AudioCDBackupInspection &inspection,
    const NativeCDBackupSource &source, const AudioCDBackupPlan &plan, std::atomic<int> &processedSectors,
    const std::stop_token &stop);

} // namespace Orvane
