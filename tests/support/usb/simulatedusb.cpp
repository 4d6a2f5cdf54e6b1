/*
 * Plays a computer's USB ports in memory, with libusb's statuses. Plugging in appends a port with
 * a fresh address, opening finds the port by that address, and the handle it yields passes
 * transfers on to the device for as long as that plugging lasts. The port list is shared between
 * threads under one lock, while the clock is an atomic counter that sleep() advances, unless real
 * time was asked for.
 */
#include "simulatedusb.h"

#include <libusb.h>

#include <algorithm>

namespace Orvane {

using namespace std::chrono_literals;

// One opening of a device. It is dead once the device has left the socket, even when that is back.
class SimulatedUsbHandle : public UsbHandle
{
public:
    // Keeps the count at opening, so that presence() can later tell this plugging from the next
    // one.
    SimulatedUsbHandle(SimulatedUsb &usb, SimulatedUsbDevice &device)
        : m_usb(usb)
        , m_device(device)
        , m_plugging(device.plugging())
    {
    }

    int readConfiguration(int &configuration) override
    {
        configuration = 1;
        return presence();
    }
    int setConfiguration(int) override { return presence(); }
    int claimInterface(int) override { return presence(); }
    int releaseInterface(int) override { return presence(); }
    QByteArray stringDescriptor(quint8 index) override
    {
        // Openable devices have the indexes 1 and 2, so their manufacturer reads "Text 1" and
        // their product "Text 2".
        return presence() == 0 ? "Text " + QByteArray::number(index) : QByteArray();
    }

    int controlWrite(quint8 requestType, quint8 request, const QByteArray &data,
        std::chrono::milliseconds timeout) override
    {
        return passing(timeout, [&] { return m_device.controlWrite(requestType, request, data); });
    }

    int controlRead(quint8 requestType, quint8 request, std::span<quint8> data,
        std::chrono::milliseconds timeout) override
    {
        return passing(timeout, [&] { return m_device.controlRead(requestType, request, data); });
    }

    int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent, std::chrono::milliseconds timeout,
        const std::stop_token &) override
    {
        // Set before anything can fail, because passing() may return without asking the device.
        sent = 0;
        m_usb.sleep(m_device.bulkDuration(data.size()));
        return passing(timeout, [&] { return m_device.bulkWrite(endpoint, data, sent); });
    }

    int bulkRead(quint8 endpoint, std::span<quint8> data, int &received, std::chrono::milliseconds timeout,
        const std::stop_token &) override
    {
        received = 0;
        return passing(timeout, [&] { return m_device.bulkRead(endpoint, data, received); });
    }

private:
    // Compares counts instead of asking isPluggedIn(): opened at count 1, pulled and put back, the
    // device has count 2, and this handle still reports LIBUSB_ERROR_NO_DEVICE.
    int presence() const
    {
        return m_device.plugging() == m_plugging ? LIBUSB_SUCCESS : LIBUSB_ERROR_NO_DEVICE;
    }

    template <class Transfer>
    int passing(std::chrono::milliseconds timeout, const Transfer &transfer)
    {
        if (const int status = presence(); status != 0)
            return status;
        const int status = transfer();
        // The device reports a timeout without waiting, so the time it stands for passes here.
        if (status == LIBUSB_ERROR_TIMEOUT)
            m_usb.sleep(timeout);
        return status;
    }

    SimulatedUsb &m_usb;
    SimulatedUsbDevice &m_device;
    const int m_plugging;
};

// The caller must hold m_lock, which can't be locked twice by one thread.
void SimulatedUsb::plugInLocked(quint16 vendorID, quint16 productID, SimulatedUsbDevice *openable)
{
    const bool isOpenable = openable != nullptr;
    m_ports.push_back({ { .vendorID = vendorID,
                            .productID = productID,
                            .busNumber = 1,
                            .deviceAddress = ++m_lastAddress,
                            .manufacturerIndex = quint8(isOpenable ? 1 : 0),
                            .productIndex = quint8(isOpenable ? 2 : 0) },
        openable });
}

void SimulatedUsb::plugIn(SimulatedUsbDevice &device)
{
    const std::lock_guard lock(m_lock);
    // Pulling the plug leaves the port in the list until the next listing. Without this, a device
    // put back before then would be listed twice, as it counts as plugged in again.
    std::erase_if(m_ports, [&device](const Port &port) { return port.openable == &device; });
    device.plugIn();
    plugInLocked(device.vendorID, device.productID, &device);
}

void SimulatedUsb::plugIn(quint16 vendorID, quint16 productID)
{
    const std::lock_guard lock(m_lock);
    plugInLocked(vendorID, productID, nullptr);
}

int SimulatedUsb::listDevices(std::vector<UsbDevice> &devices)
{
    const std::lock_guard lock(m_lock);
    // Ports without an openable device have no plug to pull and stay.
    std::erase_if(m_ports, [](const Port &port) { return port.openable && !port.openable->isPluggedIn(); });
    for (const Port &port : m_ports)
        devices.push_back(port.device);
    return 0;
}

int SimulatedUsb::open(const UsbDevice &device, std::unique_ptr<UsbHandle> &handle)
{
    const std::lock_guard lock(m_lock);
    // A description from before a replug finds nothing once the old port is gone, since the device
    // has a new address by then.
    const auto port = std::ranges::find(
        m_ports, device.deviceAddress, [](const Port &candidate) { return candidate.device.deviceAddress; });
    if (port == m_ports.end() || !port->openable || !port->openable->isPluggedIn())
        return LIBUSB_ERROR_NO_DEVICE;
    if (m_openStatus == 0)
        handle = std::make_unique<SimulatedUsbHandle>(*this, *port->openable);
    return m_openStatus;
}

QString SimulatedUsb::errorName(int status) const { return QString::fromLatin1(libusb_error_name(status)); }

Usb::Clock::time_point SimulatedUsb::now() const
{
    return m_isRealTime ? Usb::now() : Clock::time_point(std::chrono::milliseconds(m_elapsedMilliseconds));
}

void SimulatedUsb::sleep(std::chrono::milliseconds duration)
{
    if (m_isRealTime)
        Usb::sleep(duration);
    else
        m_elapsedMilliseconds += duration.count();
}

} // namespace Orvane
