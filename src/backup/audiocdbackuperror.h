/*
 * Describes a failed backup by a kind for the code to branch on and a text for the user. The
 * static functions are the way to make one, since the constructor is private; so a kind can't be
 * paired with the wrong text.
 */
#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// Why there is no backup.
class AudioCDBackupError : public ErrorType<AudioCDBackupError>
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDBackupError)

public:
    enum Kind {
        ReadFailed,
        InvalidTOC,
        MixedMode,
        BackupAlreadyExists,
        IncompleteBackupExists,
        DestinationUnavailable,
        NotEnoughSpace,
        VerificationFailed
    };

    static AudioCDBackupError readFailed();
    static AudioCDBackupError invalidTOC();
    static AudioCDBackupError mixedMode();
    static AudioCDBackupError backupAlreadyExists();
    static AudioCDBackupError incompleteBackupExists();
    static AudioCDBackupError destinationUnavailable();
    static AudioCDBackupError notEnoughSpace(qint64 neededBytes, qint64 freeBytes);
    static AudioCDBackupError verificationFailed();

    Kind kind() const { return m_kind; }

private:
    // Not explicit, which lets the static functions return a plain pair in braces.
    AudioCDBackupError(Kind kind, const QString &description)
        : ErrorType(description)
        , m_kind(kind)
    {
    }

    Kind m_kind;
};

} // namespace Orvane
