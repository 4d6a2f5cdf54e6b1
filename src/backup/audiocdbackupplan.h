#pragma once

#include <QString>

namespace Orvane {

struct AudioCDBackupInspection;

// What already lies where a backup is to go.
enum class AudioCDBackupPresence { None, Incomplete, Complete };

// Where one backup goes: root/artist/name/name.bin …
struct AudioCDBackupPlan
{
    QString rootPath;
    QString artistFolderName;
    // Of the disc's own folder, and without their endings of the files in it.
    QString baseFileName;

    QString artistPath() const;
    QString folderPath() const;
    QString binPath() const;
    // The image until it is complete and verified.
    QString partialBinPath() const;
    QString cuePath() const;
    QString sha256Path() const;
    QString manifestPath() const;

    // Looks at the disk.
    AudioCDBackupPresence existingBackupState() const;

    bool operator==(const AudioCDBackupPlan &) const = default;
};

// Both names are valid and short enough, whatever the disc is called.
AudioCDBackupPlan planBackup(const AudioCDBackupInspection &inspection, const QString &rootPath);

} // namespace Orvane
