#pragma once

#include <QByteArray>
#include <QCoreApplication>

namespace Orvane {

// What the printer says of itself: in answer to a question, and after each page.
class PrinterStatus
{
    Q_DECLARE_TR_FUNCTIONS(PrinterStatus)

public:
    static constexpr qsizetype size = 32;
    enum StatusType : quint8 { Reply = 0x00, PrintingCompleted = 0x01 };
    enum MediaType : quint8 { NoMedium = 0x00, ContinuousTape = 0x0A, DieCutLabels = 0x0B };

    // Throws a LabelPrintError for anything but a whole record.
    explicit PrinterStatus(const QByteArray &bytes);

    quint8 seriesCode;
    quint8 modelCode;
    quint8 error1;
    quint8 error2;
    quint8 mediaWidthMM;
    quint8 mediaType;
    quint8 mediaLengthMM;
    quint8 statusType;
    quint8 phaseType;
    quint16 phaseNumber;
    quint8 notificationNumber;

    // Throws what the error bits mean, the most urgent first.
    void throwIfFaulty() const;
    QString medium() const { return mediumDescription(mediaType, mediaWidthMM, mediaLengthMM); }
    QString logText() const;

    static QString mediumDescription(quint8 type, quint8 widthMM, quint8 lengthMM);
};

} // namespace Orvane
