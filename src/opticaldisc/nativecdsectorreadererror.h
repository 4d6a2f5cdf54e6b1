#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// What goes wrong between the program and a drive.
class NativeCDSectorReaderError : public ErrorType<NativeCDSectorReaderError>
{
    Q_DECLARE_TR_FUNCTIONS(NativeCDSectorReaderError)

public:
    enum Kind {
        NotMMCCompatible,
        PermissionDenied,
        DeviceBusy,
        NoMedium,
        // Another disc than the one that was looked at.
        DiscChanged,
        Timeout,
        ShortRead,
        CommandFailed,
        // The drive knows no such command, or not for this kind of disc.
        CommandRefused,
        NoOpticalDrive,
        NoAudioTrack,
        TrackTooShort,
        InvalidLBA
    };

    static NativeCDSectorReaderError notMMCCompatible(const QString &driveName);
    // The details of these six are technical, for the log.
    static NativeCDSectorReaderError permissionDenied(const QString &detail);
    static NativeCDSectorReaderError deviceBusy(const QString &detail);
    static NativeCDSectorReaderError noMedium(const QString &detail);
    static NativeCDSectorReaderError timeout(const QString &detail);
    static NativeCDSectorReaderError commandFailed(const QString &detail);
    static NativeCDSectorReaderError commandRefused(const QString &detail);
    static NativeCDSectorReaderError discChanged();
    static NativeCDSectorReaderError shortRead(qint64 expectedBytes, qint64 actualBytes);
    static NativeCDSectorReaderError noOpticalDrive();
    static NativeCDSectorReaderError noAudioTrack();
    static NativeCDSectorReaderError trackTooShort();
    static NativeCDSectorReaderError invalidLBA();
    static NativeCDSectorReaderError fromSystem(int systemError);

    Kind kind() const { return m_kind; }
    const QString &technicalDetail() const { return m_detail; }

private:
    NativeCDSectorReaderError(Kind kind, const QString &description, const QString &detail)
        : ErrorType(description)
        , m_kind(kind)
        , m_detail(detail)
    {
    }

    Kind m_kind;
    QString m_detail;
};

} // namespace Orvane
