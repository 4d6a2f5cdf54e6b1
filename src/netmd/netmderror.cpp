#include "netmderror.h"

#include "base/formats.h"

namespace Orvane {

NetMDError NetMDError::libraryInitialization()
{
    return { LibraryInitialization, tr("Die USB-Bibliothek konnte nicht gestartet werden.") };
}

NetMDError NetMDError::deviceOpen()
{
    return { DeviceOpen, tr("Das NetMD-Gerät konnte nicht geöffnet werden.") };
}

NetMDError NetMDError::configuration()
{
    return { Configuration, tr("Die USB-Konfiguration konnte nicht aktiviert werden.") };
}

NetMDError NetMDError::interfaceClaim()
{
    return { InterfaceClaim, tr("Das NetMD-USB-Interface konnte nicht reserviert werden.") };
}

NetMDError NetMDError::usb(const QString &operation)
{
    return { Usb, tr("USB-Fehler bei „%1“.").arg(operation) };
}

NetMDError NetMDError::noDevice() { return { NoDevice, tr("Kein NetMD-Gerät verbunden.") }; }

NetMDError NetMDError::noDisc() { return { NoDisc, tr("Im NetMD-Gerät ist keine MiniDisc eingelegt.") }; }

NetMDError NetMDError::discChanged()
{
    return { DiscChanged,
        tr("Im NetMD-Gerät ist eine andere MiniDisc als zuletzt eingelesen. Es wurde nichts verändert.") };
}

NetMDError NetMDError::permissionDenied()
{
    return { PermissionDenied, tr("Der USB-Zugriff wurde vom System verweigert.") };
}

NetMDError NetMDError::timeout()
{
    return { Timeout, tr("Die USB-Verbindung hat nicht rechtzeitig geantwortet.") };
}

NetMDError NetMDError::deviceDisconnected()
{
    return { DeviceDisconnected, tr("Das NetMD-Gerät wurde getrennt.") };
}

NetMDError NetMDError::commandRejected(const QString &command)
{
    return { CommandRejected, tr("Das NetMD-Gerät hat die Leseabfrage „%1“ abgelehnt.").arg(command) };
}

NetMDError NetMDError::commandNotImplemented(const QString &command)
{
    return { CommandNotImplemented,
        tr("Das NetMD-Gerät unterstützt die Leseabfrage „%1“ nicht.").arg(command) };
}

NetMDError NetMDError::unexpectedStatus(quint8 status, const QString &command)
{
    return { UnexpectedStatus,
        tr("Unbekannter NetMD-Status 0x%1 bei „%2“.")
            .arg(QString::asprintf("%02X", unsigned(status)), command) };
}

NetMDError NetMDError::malformedReply(const QString &text)
{
    return { MalformedReply, tr("Die NetMD-Antwort ist ungültig: %1").arg(text) };
}

NetMDError NetMDError::concurrentOperation()
{
    return { ConcurrentOperation, tr("Das NetMD-Gerät wird gerade von einem anderen Vorgang verwendet.") };
}

NetMDError NetMDError::audioConversion(const QString &text)
{
    return { AudioConversion, tr("Die Audiokonvertierung ist fehlgeschlagen: %1").arg(text) };
}

NetMDError NetMDError::invalidTitle(const QString &reason)
{
    return { InvalidTitle, tr("Der Titel kann nicht auf die MiniDisc geschrieben werden: %1").arg(reason) };
}

NetMDError NetMDError::insufficientCapacity(double requiredSeconds, double availableSeconds)
{
    return { InsufficientCapacity,
        tr("Nicht genügend Platz: benötigt %1, frei %2.")
            .arg(DurationFormatter::string(requiredSeconds), DurationFormatter::string(availableSeconds)) };
}

NetMDError NetMDError::recordingKeys(const QString &reason) { return { RecordingKeys, reason }; }

NetMDError NetMDError::writeProtected()
{
    return { WriteProtected, tr("Die eingelegte MiniDisc ist schreibgeschützt.") };
}

} // namespace Orvane
