/*
 * Builds the errors of the drive code. The constructor is private, so code outside the class gets
 * its errors from these functions, which pair a kind for decisions in code with a translatable
 * sentence and an untranslated detail. fromSystem() sorts errno values into the same kinds, so
 * that callers needn't care whether the system or the drive reported the trouble.
 */
#include "nativecdsectorreadererror.h"

#include <QLocale>

#include <cerrno>
#include <cstring>

namespace Orvane {

using namespace Qt::StringLiterals;

NativeCDSectorReaderError NativeCDSectorReaderError::notMMCCompatible(const QString &driveName)
{
    return { NotMMCCompatible,
        tr("Das Laufwerk %1 wurde nicht als MMC-kompatibles optisches Gerät erkannt.").arg(driveName),
        driveName };
}

NativeCDSectorReaderError NativeCDSectorReaderError::permissionDenied(const QString &detail)
{
    return { PermissionDenied,
        tr("Der native Zugriff auf das optische Laufwerk wurde vom System verweigert."), detail };
}

NativeCDSectorReaderError NativeCDSectorReaderError::deviceBusy(const QString &detail)
{
    return { DeviceBusy, tr("Das optische Laufwerk wird momentan von einem anderen Prozess verwendet."),
        detail };
}

NativeCDSectorReaderError NativeCDSectorReaderError::noMedium(const QString &detail)
{
    return { NoMedium, tr("Im nativen optischen Laufwerk wurde kein lesbares Medium gefunden."), detail };
}

// Stands for a command that ran out of time as well as for a drive that didn't get ready within
// the spin-up limit.
NativeCDSectorReaderError NativeCDSectorReaderError::timeout(const QString &detail)
{
    return { Timeout, tr("Das optische Laufwerk hat nicht rechtzeitig geantwortet."), detail };
}

NativeCDSectorReaderError NativeCDSectorReaderError::commandFailed(const QString &detail)
{
    return { CommandFailed, tr("Der native CDDA-Befehl ist fehlgeschlagen: %1").arg(detail), detail };
}

NativeCDSectorReaderError NativeCDSectorReaderError::commandRefused(const QString &detail)
{
    // Borrows the sentence of commandFailed(), so both read the same; only kind() tells them
    // apart.
    return { CommandRefused, commandFailed(detail).description(), detail };
}

NativeCDSectorReaderError NativeCDSectorReaderError::discChanged()
{
    return { DiscChanged, tr("Im optischen Laufwerk liegt inzwischen eine andere Disc."),
        u"table of contents differs"_s };
}

NativeCDSectorReaderError NativeCDSectorReaderError::shortRead(qint64 expectedBytes, qint64 actualBytes)
{
    const QLocale locale;
    // The sentence groups digits by locale, the detail doesn't: in a German locale 63504 appears
    // as 63.504 in the one and as 63504 in the other. Their order differs, too: the sentence names
    // the actual count first.
    return { ShortRead,
        tr("READ CD lieferte nur %1 von %2 erwarteten Bytes.")
            .arg(locale.toString(actualBytes), locale.toString(expectedBytes)),
        u"expected=%1 actual=%2"_s.arg(expectedBytes).arg(actualBytes) };
}

NativeCDSectorReaderError NativeCDSectorReaderError::noOpticalDrive()
{
    return { NoOpticalDrive, tr("Kein natives optisches Laufwerk gefunden."), u"no optical drive"_s };
}

NativeCDSectorReaderError NativeCDSectorReaderError::noAudioTrack()
{
    return { NoAudioTrack, tr("Die native TOC enthält keinen lesbaren Audio-Track."),
        u"TOC contains no audio track"_s };
}

NativeCDSectorReaderError NativeCDSectorReaderError::trackTooShort()
{
    return { TrackTooShort, tr("Der erste Audio-Track ist für den zweiten Diagnoseblock zu kurz."),
        u"first audio track is shorter than the diagnostic range"_s };
}

// Also covers a buffer that is empty or doesn't hold whole sectors; readAudioSectors() throws it
// before any command goes out.
NativeCDSectorReaderError NativeCDSectorReaderError::invalidLBA()
{
    return { InvalidLBA, tr("Der angeforderte CDDA-LBA-Bereich ist ungültig."), u"invalid LBA range"_s };
}

NativeCDSectorReaderError NativeCDSectorReaderError::fromSystem(int systemError)
{
    const QString detail = QString::fromLocal8Bit(std::strerror(systemError));
    // Expects a real errno, not 0. A device file that is gone, as after unplugging, counts as a
    // missing medium just like an empty drive.
    switch (systemError) {
    case EPERM:
    case EACCES:
        return permissionDenied(detail);
    case ENXIO:
    case ENODEV:
    case ENOENT:
    case ENOMEDIUM:
        return noMedium(detail);
    case EBUSY:
        return deviceBusy(detail);
    case ETIMEDOUT:
        return timeout(detail);
    default:
        // Anything else, such as EIO, shows the system's own text within the sentence.
        return commandFailed(detail);
    }
}

} // namespace Orvane
