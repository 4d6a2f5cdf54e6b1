#pragma once

#include <QByteArray>
#include <QString>

#include <chrono>
#include <memory>
#include <span>
#include <stop_token>
#include <vector>

// The few functions through which recorders and label printers are reached. Tests and the demo put simulated
// ones here, so that everything above runs as it does with real ones. Statuses are libusb's: 0 or more is success.
namespace Orvane {

// Those that mean the same whatever was being done.
namespace UsbStatus {
// Also what a transfer ends with when the plug is pulled in its midst.
inline constexpr int inputOutputFailed = -1;
inline constexpr int accessDenied = -3;
inline constexpr int noSuchDevice = -4;
inline constexpr int busy = -6;
inline constexpr int timedOut = -7;
} // namespace UsbStatus

struct UsbDevice
{
    // Of reading the device's descriptor; the ids below count only when it is 0.
    int status = 0;
    quint16 vendorID = 0;
    quint16 productID = 0;
    quint8 busNumber = 0;
    quint8 deviceAddress = 0;
    // Where its texts are; 0 for a text that it hasn't.
    quint8 manufacturerIndex = 0;
    quint8 productIndex = 0;
    quint8 serialNumberIndex = 0;
    // What open() needs.
    std::shared_ptr<void> reference;
};

// An open device; its destructor closes it.
class UsbHandle
{
public:
    virtual ~UsbHandle() = default;

    virtual int readConfiguration(int &configuration) = 0;
    virtual int setConfiguration(int configuration) = 0;
    virtual int claimInterface(int number) = 0;
    virtual int releaseInterface(int number) = 0;
    // Empty when it can't be read.
    virtual QByteArray stringDescriptor(quint8 index) = 0;

    // Both return the number of bytes that were moved.
    virtual int controlWrite(
        quint8 requestType, quint8 request, const QByteArray &data, std::chrono::milliseconds timeout)
        = 0;
    virtual int controlRead(
        quint8 requestType, quint8 request, std::span<quint8> data, std::chrono::milliseconds timeout)
        = 0;

    // Returns a status; `sent` tells how many bytes went out, also when it failed. Ends early, with any
    // status, when asked to stop.
    virtual int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent, std::chrono::milliseconds timeout,
        const std::stop_token &stop)
        = 0;
    // The same for reading; `received` counts also when the time was over.
    virtual int bulkRead(quint8 endpoint, std::span<quint8> data, int &received,
        std::chrono::milliseconds timeout, const std::stop_token &stop)
        = 0;
};

class Usb
{
public:
    using Clock = std::chrono::steady_clock;

    virtual ~Usb() = default;

    // Must have succeeded once before anything else is called. Any thread may call it, also again.
    virtual int start() = 0;
    virtual int listDevices(std::vector<UsbDevice> &devices) = 0;
    virtual int open(const UsbDevice &device, std::unique_ptr<UsbHandle> &handle) = 0;
    virtual QString errorName(int status) const = 0;

    // Time belongs to the device, too: a simulated one lets minutes pass at once.
    virtual Clock::time_point now() const { return Clock::now(); }
    virtual void sleep(std::chrono::milliseconds duration);
};

// The computer's own USB devices.
std::unique_ptr<Usb> makeSystemUsb();

} // namespace Orvane
