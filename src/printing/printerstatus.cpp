/*
 * Turns the raw bytes of a status record into fields, error messages and log text. The constructor
 * accepts only a record of the right size and beginning, then picks its fields from fixed offsets.
 * It doesn't judge the error bytes: a record that reports a fault is still built and can be
 * logged, and nothing is thrown for it until throwIfFaulty() is called.
 */
#include "printerstatus.h"

#include "labelprinterror.h"

#include "base/formats.h"
#include "usb/usb.h"

#include <QtEndian>

#include <array>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Stands for one bit in one of the two error bytes; the other mask is 0 and so matches nothing. A
// fault without a text is told as a busy device.
struct Fault
{
    quint8 error1;
    quint8 error2;
    const char *text;
};

// In the order in which they are told. Both bytes' other bits are named by their numbers.
constexpr std::array faults {
    Fault { 0x01, 0, QT_TRANSLATE_NOOP("PrinterStatus", "Kein DK-Medium eingelegt.") },
    Fault { 0x02, 0, QT_TRANSLATE_NOOP("PrinterStatus", "Das vorgestanzte DK-Medium ist aufgebraucht.") },
    Fault { 0x04, 0, QT_TRANSLATE_NOOP("PrinterStatus", "Der Vollschneider ist blockiert.") },
    Fault { 0x10, 0, nullptr },
    Fault { 0, 0x01,
        QT_TRANSLATE_NOOP("PrinterStatus", "Das eingelegte DK-Medium entspricht nicht dem Druckauftrag.") },
    Fault { 0, 0x04, QT_TRANSLATE_NOOP("PrinterStatus", "Der QL-560 meldet einen Übertragungsfehler.") },
    Fault { 0, 0x10, QT_TRANSLATE_NOOP("PrinterStatus", "Die Abdeckung des QL-560 ist geöffnet.") },
    Fault { 0, 0x40, QT_TRANSLATE_NOOP("PrinterStatus", "Das DK-Medium kann nicht transportiert werden.") },
};

QString hex(quint8 value) { return u"0x"_s + hexText(QByteArray(1, char(value))); }

} // namespace

PrinterStatus::PrinterStatus(const QByteArray &bytes)
{
    // Once the size is certain, the fixed offsets below, up to 22, all lie inside the record.
    if (bytes.size() != size || !bytes.startsWith("\x80\x20\x42"))
        throw LabelPrintError::invalidStatus();
    const auto *record = reinterpret_cast<const quint8 *>(bytes.constData());
    seriesCode = record[3];
    modelCode = record[4];
    error1 = record[8];
    error2 = record[9];
    mediaWidthMM = record[10];
    mediaType = record[11];
    mediaLengthMM = record[17];
    statusType = record[18];
    phaseType = record[19];
    // Two bytes, the high one first: 0x01 0x02 gives 258.
    phaseNumber = qFromBigEndian<quint16>(record + 20);
    notificationNumber = record[22];
}

void PrinterStatus::throwIfFaulty() const
{
    if (error1 == 0 && error2 == 0)
        return;
    // The first match wins: with 0x01 in error1 and 0x10 in error2, the missing medium is told and
    // the open cover isn't.
    for (const Fault &fault : faults) {
        if ((error1 & fault.error1) == 0 && (error2 & fault.error2) == 0)
            continue;
        if (fault.text)
            throw LabelPrintError(tr(fault.text));
        throw LabelPrintError::deviceBusy(tr("Druckerstatus"), UsbStatus::busy, u"LIBUSB_ERROR_BUSY"_s);
    }
    // Reached when none of the set bits is in the table, for example with 0x08 in error1 alone.
    throw LabelPrintError(
        tr("Der QL-560 meldet einen Gerätefehler (%1/%2).")
            .arg(hexText(QByteArray(1, char(error1))), hexText(QByteArray(1, char(error2)))));
}

// The length counts for die-cut labels alone; for the other types it is ignored.
QString PrinterStatus::mediumDescription(quint8 type, quint8 widthMM, quint8 lengthMM)
{
    switch (type) {
    case NoMedium:
        return tr("kein Medium");
    case DieCutLabels:
        return tr("%1 × %2 mm vorgestanzt").arg(widthMM).arg(lengthMM);
    case ContinuousTape:
        return tr("%1 mm Endlosetikett").arg(widthMM);
    }
    return tr("unbekanntes Medium (Typ %1)").arg(hexText(QByteArray(1, char(type))));
}

QString PrinterStatus::logText() const
{
    // A call of arg() binds tighter than +, so each literal fills its own placeholders and numbers
    // them from %1 again.
    return u"Printer Model Brother QL-560 (Series %1, Model %2)"_s.arg(hex(seriesCode), hex(modelCode))
        + u" · Status Type %1 · Error Information %2/%3"_s.arg(hex(statusType), hex(error1), hex(error2))
        + u" · Media Type %1 · Media Width %2 mm · Media Length %3 mm"_s.arg(hex(mediaType))
              .arg(mediaWidthMM)
              .arg(mediaLengthMM)
        + u" · Phase %1/%2 · Notification %3"_s.arg(
            hex(phaseType), QString::number(phaseNumber), hex(notificationNumber));
}

} // namespace Orvane
