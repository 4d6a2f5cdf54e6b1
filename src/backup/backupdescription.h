#pragma once

#include "audiocdbackupinspection.h"
#include "audiocdbackupplan.h"
#include "backupsource.h"

// What a backup says of itself, in the files beside its image.
namespace Orvane {

// Maps the image onto the disc's tracks.
QString cueSheet(
    const AudioCDBackupInspection &inspection, const DiscTableOfContents &toc, const QString &binFileName);

// backup.json. A failed read counts when the same sectors could be read afterwards.
QByteArray backupManifest(const AudioCDBackupInspection &inspection, const NativeCDBackupSource &source,
    const AudioCDBackupPlan &plan, const QString &sha256, int readErrorCount, int retryCount);

} // namespace Orvane
