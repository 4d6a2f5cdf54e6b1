#pragma once

#include "printlog.h"

#include "usb/usb.h"

#include <stop_token>
#include <vector>

namespace Orvane {

struct BrotherQL560USBDevice
{
    quint8 busNumber = 0;
    quint8 deviceAddress = 0;

    // "20:3"
    QString id() const { return QString::number(busNumber) + u':' + QString::number(deviceAddress); }

    bool operator==(const BrotherQL560USBDevice &) const = default;
};

// A page as the printer takes it.
struct BrotherQL560RasterJob
{
    QString diagnosticSessionID;
    quint8 mediaWidthMM = 0;
    // 0 for continuous tape.
    quint8 mediaLengthMM = 0;
    bool isContinuous = false;
    int rasterWidthDots = 0;
    quint32 rasterLineCount = 0;
    QByteArray rasterData;
    // Less than one counts as one.
    int copies = 1;
};

// The link to the label printer. Its functions block, so call them on one SerialQueue. They throw
// LabelPrintError, and Cancelled when asked to stop. The printer is only held while it prints.
class BrotherQL560USBTransport
{
public:
    // The USB access must outlive it.
    explicit BrotherQL560USBTransport(Usb &usb)
        : m_usb(usb)
    {
    }

    std::vector<BrotherQL560USBDevice> discover(const QString &sessionID);

    // Returns once the printer has reported the last page as printed.
    void print(const std::vector<BrotherQL560RasterJob> &jobs, const BrotherQL560USBDevice &device,
        const std::stop_token &stop = {});

private:
    void ensureStarted(const PrintLog &log);
    std::vector<UsbDevice> listDevices(const PrintLog &log);

    Usb &m_usb;
    bool m_isStarted = false;
};

} // namespace Orvane
