#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// Everything that keeps labels from being printed.
class LabelPrintError : public ErrorType<LabelPrintError>
{
    Q_DECLARE_TR_FUNCTIONS(LabelPrintError)

public:
    // The status is libusb's, 0 when it has nothing to do with it.
    explicit LabelPrintError(const QString &description, int usbStatus = 0)
        : ErrorType(description)
        , m_usbStatus(usbStatus)
    {
    }

    // It has to be searched for before it can print.
    bool isPrinterGone() const;

    // The labels

    static LabelPrintError labelDoesNotFit(const QString &mediumName);
    static LabelPrintError unsupportedMedium();
    static LabelPrintError renderingFailed();
    static LabelPrintError emptySet();

    // The printer. Codes and names are libusb's.

    static LabelPrintError deviceBusy(const QString &operation, int code, const QString &name);
    static LabelPrintError permissionDenied(const QString &operation, int code, const QString &name);
    static LabelPrintError deviceOpenFailed(const QString &operation, int code, const QString &name);
    static LabelPrintError interfaceClaimFailed(int code, const QString &name);
    static LabelPrintError usbTransferFailed(int code, const QString &name);
    static LabelPrintError incompatibleLoadedMedium(const QString &expected, const QString &found);
    static LabelPrintError printerNotFound();
    static LabelPrintError invalidStatus();
    static LabelPrintError printTimedOut();

private:
    int m_usbStatus;
};

} // namespace Orvane
