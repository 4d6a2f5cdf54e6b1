/*
 * Stands in for the USB bus, with a list of ports and a clock that can run without real waiting.
 * Plugging in adds a port, listDevices() drops those whose recorder has gone, and open() finds one
 * by its address. The handle it gives passes transfers on to the recorder, after checking that
 * this is still plugged in as it was at opening. Time spent on transfers and timeouts goes through
 * SimulatedUsb::sleep(), so code that watches now() sees it pass.
 */
#include "simulatedusb.h"

#include <libusb.h>

#include <algorithm>

namespace Orvane {

using namespace std::chrono_literals;

// One opening of a recorder. It is dead once the recorder has left the socket, even when that is back.
class SimulatedUsbHandle : public UsbHandle
{
public:
    // Keeps references, so the bus and the recorder must outlive the handle.
    SimulatedUsbHandle(SimulatedUsb &usb, SimulatedRecorder &recorder)
        : m_usb(usb)
        , m_recorder(recorder)
        , m_plugging(recorder.plugging())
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
        // Index 1 gives "Text 1", index 2 "Text 2", the two that plugInLocked() hands out for
        // recorders.
        return presence() == 0 ? "Text " + QByteArray::number(index) : QByteArray();
    }

    int controlWrite(quint8 requestType, quint8 request, const QByteArray &data,
        std::chrono::milliseconds timeout) override
    {
        // Any other request gets the status of a stalled pipe, even when the recorder has gone, as
        // this comes before the check in passing().
        if (requestType != 0x41 || request != 0x80)
            return LIBUSB_ERROR_PIPE;
        return passing(timeout, [&] { return m_recorder.receive(data); });
    }

    int controlRead(quint8 requestType, quint8 request, std::span<quint8> data,
        std::chrono::milliseconds timeout) override
    {
        if (requestType != 0xC1)
            return LIBUSB_ERROR_PIPE;
        // Request 0x01 asks whether a reply is waiting; the others fetch it, and the recorder gets
        // the number to judge.
        return passing(timeout,
            [&] { return request == 0x01 ? m_recorder.poll(data) : m_recorder.readReply(request, data); });
    }

    int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent, std::chrono::milliseconds timeout,
        const std::stop_token &) override
    {
        // Set first, so that each early return reports that nothing was moved.
        sent = 0;
        if (endpoint != 0x02)
            return LIBUSB_ERROR_NOT_FOUND;
        // About ten times as fast as the music.
        m_usb.sleep(std::chrono::milliseconds(data.size() / 2000));
        // The time has passed already: 65536 / 2000 gives 32 ms, and less than 2000 bytes take
        // none. As presence is checked only now, a recorder pulled out during that time is
        // noticed.
        return passing(timeout, [&] { return m_recorder.receiveAudio(data, sent); });
    }

private:
    int presence() const
    {
        // Compares the plugging's number rather than asking whether the recorder is plugged in,
        // which would revive an old handle after a replug.
        return m_recorder.plugging() == m_plugging ? LIBUSB_SUCCESS : LIBUSB_ERROR_NO_DEVICE;
    }

    template <class Transfer>
    int passing(std::chrono::milliseconds timeout, const Transfer &transfer)
    {
        if (const int status = presence(); status != 0)
            return status;
        const int status = transfer();
        // A timeout must cost the caller its full length, or a loop that waits for a deadline on
        // now() would never get there.
        if (status == LIBUSB_ERROR_TIMEOUT)
            m_usb.sleep(timeout);
        return status;
    }

    SimulatedUsb &m_usb;
    SimulatedRecorder &m_recorder;
    const int m_plugging;
};

// The caller holds m_lock. Addresses count up and aren't given out again, so open() can't mistake
// a new port for an old one. Without a recorder the string indices are 0, which in USB means that
// there is no string.
void SimulatedUsb::plugInLocked(quint16 vendorID, quint16 productID, SimulatedRecorder *recorder)
{
    const bool isRecorder = recorder != nullptr;
    m_ports.push_back({ { .vendorID = vendorID,
                            .productID = productID,
                            .busNumber = 1,
                            .deviceAddress = ++m_lastAddress,
                            .manufacturerIndex = quint8(isRecorder ? 1 : 0),
                            .productIndex = quint8(isRecorder ? 2 : 0) },
        recorder });
}

void SimulatedUsb::plugIn(SimulatedRecorder &recorder)
{
    const std::lock_guard lock(m_lock);
    recorder.plugIn();
    plugInLocked(recorder.vendorID, recorder.productID, &recorder);
}

void SimulatedUsb::plugIn(quint16 vendorID, quint16 productID)
{
    const std::lock_guard lock(m_lock);
    plugInLocked(vendorID, productID, nullptr);
}

int SimulatedUsb::listDevices(std::vector<UsbDevice> &devices)
{
    const std::lock_guard lock(m_lock);
    // Ports without a recorder stay for good, since nothing can unplug them.
    std::erase_if(m_ports, [](const Port &port) { return port.recorder && !port.recorder->isPluggedIn(); });
    // Adds to the caller's list without clearing it.
    for (const Port &port : m_ports)
        devices.push_back(port.device);
    return 0;
}

int SimulatedUsb::open(const UsbDevice &device, std::unique_ptr<UsbHandle> &handle)
{
    const std::lock_guard lock(m_lock);
    const auto port = std::ranges::find(
        m_ports, device.deviceAddress, [](const Port &candidate) { return candidate.device.deviceAddress; });
    // Devices that aren't recorders are listed but can't be opened.
    if (port == m_ports.end() || !port->recorder || !port->recorder->isPluggedIn())
        return LIBUSB_ERROR_NO_DEVICE;
    // With a status set for failure, the caller's handle stays as it was.
    if (m_openStatus == 0)
        handle = std::make_unique<SimulatedUsbHandle>(*this, *port->recorder);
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
