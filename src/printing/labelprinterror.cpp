/*
 * Turns the ways a print can fail into exceptions with a translated text for the user. Failures
 * that can mean a lost printer also carry a libusb status, which isPrinterGone reads; after such
 * an error the store forgets its printer. The others keep status 0.
 */
#include "labelprinterror.h"

#include "usb/usb.h"

namespace Orvane {

bool LabelPrintError::isPrinterGone() const
{
    // An error made without a status holds 0, which matches neither value, so a wrong medium or a
    // timeout leaves the printer chosen.
    return m_usbStatus == UsbStatus::noSuchDevice || m_usbStatus == UsbStatus::inputOutputFailed;
}

LabelPrintError LabelPrintError::labelDoesNotFit(const QString &mediumName)
{
    return LabelPrintError(
        tr("Das Label passt weder normal noch gedreht im Maßstab 1:1 auf „%1“.").arg(mediumName));
}

LabelPrintError LabelPrintError::unsupportedMedium()
{
    return LabelPrintError(tr("Das gewählte DK-Medium ist für den Brother QL-560 nicht gültig."));
}

LabelPrintError LabelPrintError::renderingFailed()
{
    return LabelPrintError(tr("Das Label konnte nicht als 300-dpi-Raster gerendert werden."));
}

LabelPrintError LabelPrintError::emptySet()
{
    return LabelPrintError(tr("Das Label-Set enthält keine ausgewählten druckbaren Bereiche."));
}

// The code appears only in the text and isn't kept as the status, so a busy printer remains the
// destination and the user can try again.
LabelPrintError LabelPrintError::deviceBusy(const QString &operation, int code, const QString &name)
{
    return LabelPrintError(tr("Der Brother QL-560 ist durch einen anderen Prozess belegt (%1: %2, %3).")
                               .arg(operation, name, QString::number(code)));
}

LabelPrintError LabelPrintError::permissionDenied(const QString &operation, int code, const QString &name)
{
    return LabelPrintError(tr("Kein USB-Zugriff auf den Brother QL-560 (%1: %2, %3).")
                               .arg(operation, name, QString::number(code)));
}

// Keeps the code as well as showing it, so an open that fails with noSuchDevice counts as a lost
// printer.
LabelPrintError LabelPrintError::deviceOpenFailed(const QString &operation, int code, const QString &name)
{
    return LabelPrintError(tr("Der Brother QL-560 konnte nicht geöffnet werden (%1: %2, %3).")
                               .arg(operation, name, QString::number(code)),
        code);
}

LabelPrintError LabelPrintError::interfaceClaimFailed(int code, const QString &name)
{
    return LabelPrintError(
        tr("USB-Interface 0 konnte nicht reserviert werden (%1, %2).").arg(name, QString::number(code)),
        code);
}

LabelPrintError LabelPrintError::usbTransferFailed(int code, const QString &name)
{
    return LabelPrintError(
        tr("USB-Transfer zum Brother QL-560 fehlgeschlagen (%1, %2).").arg(name, QString::number(code)),
        code);
}

LabelPrintError LabelPrintError::incompatibleLoadedMedium(const QString &expected, const QString &found)
{
    return LabelPrintError(
        tr("Falsches DK-Medium eingelegt. Erwartet: %1. Gefunden: %2.").arg(expected, found));
}

// The status is set here by hand, without a code from the caller, so that isPrinterGone holds.
LabelPrintError LabelPrintError::printerNotFound()
{
    return LabelPrintError(
        tr("Brother QL-560 (USB 04F9:2027) wurde nicht gefunden."), UsbStatus::noSuchDevice);
}

LabelPrintError LabelPrintError::invalidStatus()
{
    return LabelPrintError(tr("Der Brother QL-560 hat einen ungültigen Status geliefert."));
}

LabelPrintError LabelPrintError::printTimedOut()
{
    return LabelPrintError(
        tr("Der Brother QL-560 hat den Abschluss des Druckauftrags nicht rechtzeitig bestätigt."));
}

} // namespace Orvane
