#pragma once

#include <QByteArray>

#include <chrono>
#include <span>

namespace Orvane {

// What can be put into a simulated computer's USB ports. Any thread may call it; statuses are libusb's.
class SimulatedUsbDevice
{
public:
    SimulatedUsbDevice(quint16 vendorID, quint16 productID)
        : vendorID(vendorID)
        , productID(productID)
    {
    }
    virtual ~SimulatedUsbDevice() = default;
    Q_DISABLE_COPY_MOVE(SimulatedUsbDevice)

    const quint16 vendorID;
    const quint16 productID;

    // SimulatedUsb::plugIn puts it into a port; pulling the plug needs no more than this.
    virtual void unplug() = 0;
    bool isPluggedIn() const { return plugging() != 0; }

protected:
    friend class SimulatedUsb;
    friend class SimulatedUsbHandle;

    virtual void plugIn() = 0;
    // Counts how often it was plugged in; 0 while it isn't.
    virtual int plugging() const = 0;

    // Each returns the number of bytes that were moved, or a status.
    virtual int controlWrite(quint8 requestType, quint8 request, const QByteArray &data) = 0;
    virtual int controlRead(quint8 requestType, quint8 request, std::span<quint8> data) = 0;
    // Each returns a status.
    virtual int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent) = 0;
    virtual int bulkRead(quint8 endpoint, std::span<quint8> data, int &received) = 0;
    // How long so many bytes are on their way to it.
    virtual std::chrono::milliseconds bulkDuration(qsizetype bytes) const = 0;
};

} // namespace Orvane
