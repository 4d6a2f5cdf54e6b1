#pragma once

#include "printerstatus.h"
#include "printlog.h"

#include "usb/usb.h"

#include <optional>
#include <stop_token>

namespace Orvane {

// What was being done when a call failed.
enum class PrinterUsbStage { Open, Claim, Transfer };

// Logs a failed call of libusb and throws the LabelPrintError that it means.
[[noreturn]] void throwPrinterUsbError(
    const Usb &usb, const PrintLog &log, int code, const QString &operation, PrinterUsbStage stage);

// An open printer, from its reservation to its release, which its destructor sees to.
class BrotherQL560Connection
{
public:
    BrotherQL560Connection(Usb &usb, const UsbDevice &device, const PrintLog &log, std::stop_token stop);
    ~BrotherQL560Connection();
    Q_DISABLE_COPY_MOVE(BrotherQL560Connection)

    // The command's name is for the logs.
    void send(const QByteArray &bytes, const QString &command);
    // Throws as well when the printer reports a fault.
    PrinterStatus requestStatus();
    void waitForPrintCompletion();

private:
    void configure();
    // Absent when it didn't arrive in time; what came of it is kept for the next call.
    std::optional<PrinterStatus> receiveStatus(std::chrono::milliseconds timeout);
    [[noreturn]] void fail(int code, const QString &operation, PrinterUsbStage stage) const;

    Usb &m_usb;
    const PrintLog &m_log;
    const std::stop_token m_stop;
    std::unique_ptr<UsbHandle> m_handle;
    QByteArray m_received;
};

} // namespace Orvane
