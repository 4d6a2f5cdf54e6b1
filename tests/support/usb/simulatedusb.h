#pragma once

#include "simulatedusbdevice.h"

#include "usb/usb.h"

#include <atomic>
#include <mutex>

namespace Orvane {

// A computer's USB ports. Time passes only where something waits, and then at once, so that two minutes of
// patience take no time; useRealTime() is for the demo.
class SimulatedUsb : public Usb
{
public:
    // The device must outlive its time in the socket. Each time it gets a new address.
    void plugIn(SimulatedUsbDevice &device);
    // Something that can't be opened.
    void plugIn(quint16 vendorID, quint16 productID);

    void useRealTime() { m_isRealTime = true; }
    // The status with which every device refuses to be opened; 0 lets it.
    void refuseOpening(int status) { m_openStatus = status; }

    int start() override { return 0; }
    int listDevices(std::vector<UsbDevice> &devices) override;
    int open(const UsbDevice &device, std::unique_ptr<UsbHandle> &handle) override;
    QString errorName(int status) const override;
    Clock::time_point now() const override;
    void sleep(std::chrono::milliseconds duration) override;

private:
    struct Port
    {
        UsbDevice device;
        // Null for what can't be opened.
        SimulatedUsbDevice *openable;
    };

    void plugInLocked(quint16 vendorID, quint16 productID, SimulatedUsbDevice *openable);

    std::mutex m_lock;
    std::vector<Port> m_ports;
    quint8 m_lastAddress = 0;
    std::atomic_int m_openStatus = 0;
    std::atomic_bool m_isRealTime = false;
    std::atomic<std::chrono::milliseconds::rep> m_elapsedMilliseconds = 0;
};

} // namespace Orvane
