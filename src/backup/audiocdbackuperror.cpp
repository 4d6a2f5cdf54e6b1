/*
 * Pairs each reason why a backup fails with the text the user reads. The functions only build the
 * error and leave the throwing to the caller. Each text is translated at the moment of the call,
 * so it keeps that language afterwards.
 */
#include "audiocdbackuperror.h"

#include "base/formats.h"

namespace Orvane {

AudioCDBackupError AudioCDBackupError::readFailed()
{
    return { ReadFailed, tr("Backup fehlgeschlagen – Audio-CD konnte nicht vollständig gelesen werden.") };
}

AudioCDBackupError AudioCDBackupError::invalidTOC()
{
    return { InvalidTOC, tr("Die native TOC enthält keinen gültigen Audio-CD-Bereich.") };
}

AudioCDBackupError AudioCDBackupError::mixedMode()
{
    return { MixedMode, tr("Diese Disc enthält Daten-Tracks und wird derzeit nicht unterstützt.") };
}

AudioCDBackupError AudioCDBackupError::backupAlreadyExists()
{
    return { BackupAlreadyExists, tr("Für diese Audio-CD existiert bereits ein Backup.") };
}

AudioCDBackupError AudioCDBackupError::incompleteBackupExists()
{
    return { IncompleteBackupExists,
        tr("Der Backup-Zielordner enthält ein unvollständiges Backup. Bitte prüfen Sie den Ordner, bevor Sie "
           "ihn erneut verwenden.") };
}

AudioCDBackupError AudioCDBackupError::destinationUnavailable()
{
    return { DestinationUnavailable, tr("Der gewählte Backup-Ordner ist nicht erreichbar.") };
}

// Both sizes go into one call of arg(), which fills %1 and %2 in a single pass; a second call
// could take a "%" and digit inside the first text for a place to fill.
AudioCDBackupError AudioCDBackupError::notEnoughSpace(qint64 neededBytes, qint64 freeBytes)
{
    return { NotEnoughSpace,
        tr("Für das Backup werden %1 benötigt, im Backup-Ordner sind nur %2 frei.")
            .arg(byteCountText(neededBytes), byteCountText(freeBytes)) };
}

AudioCDBackupError AudioCDBackupError::verificationFailed()
{
    return { VerificationFailed,
        tr("Die geschriebene BIN-Datei konnte nicht erfolgreich verifiziert werden.") };
}

} // namespace Orvane
