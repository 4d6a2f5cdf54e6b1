/*
 * Stands for the computer that the drives are plugged into: it lists them, opens them by path and
 * shares one disc callback among them. An opened handle only forwards to its drive, where the
 * commands are answered. The drives are borrowed, never owned.
 */
#include "simulatedscsi.h"

#include <algorithm>
#include <cerrno>

namespace Orvane {

using namespace Qt::StringLiterals;

// Refers to the drive itself, which must outlive the handle. The time limit of a command is
// ignored.
class SimulatedScsiHandle : public ScsiHandle
{
public:
    explicit SimulatedScsiHandle(SimulatedDrive &drive)
        : m_drive(drive)
    {
    }

    ScsiReply send(std::span<const quint8> command, std::span<char> data, std::chrono::milliseconds) override
    {
        return m_drive.send(command, data);
    }
    int eject() override { return m_drive.openTray(); }

private:
    SimulatedDrive &m_drive;
};

void SimulatedScsi::plugIn(SimulatedDrive &drive)
{
    const std::lock_guard lock(m_lock);
    drive.setPluggedIn(true);
    // A drive plugged in later gets the callback too, so it doesn't matter whether onDiscChange()
    // came before or after.
    drive.m_onChange = m_onDiscChange;
    m_drives.push_back(&drive);
}

void SimulatedScsi::unplug(SimulatedDrive &drive)
{
    const std::lock_guard lock(m_lock);
    std::erase(m_drives, &drive);
    // Handles that are already open stay usable, but their commands now fail with ENODEV.
    drive.setPluggedIn(false);
}

void SimulatedScsi::onDiscChange(std::function<void(bool)> action)
{
    const std::lock_guard lock(m_lock);
    m_onDiscChange = std::move(action);
    for (SimulatedDrive *drive : m_drives)
        drive->m_onChange = m_onDiscChange;
}

std::vector<NativeOpticalDrive> SimulatedScsi::listDrives()
{
    const std::lock_guard lock(m_lock);
    std::vector<NativeOpticalDrive> drives;
    for (const SimulatedDrive *drive : m_drives) {
        drives.push_back({ .path = drive->path,
            .registryPath = u"/sys/simulated"_s + drive->path,
            .vendor = u"NEBEL"_s,
            .product = u"CD-RW 5224"_s,
            .revision = u"1.07"_s,
            .peripheralDeviceType = 5,
            .hasMedium = drive->hasDisc(),
            .group = u"cdrom"_s });
    }
    return drives;
}

int SimulatedScsi::open(const QString &path, std::unique_ptr<ScsiHandle> &handle)
{
    const std::lock_guard lock(m_lock);
    // Comes before the search, so it hits unknown paths as well.
    if (m_openError != 0)
        return m_openError;
    const auto drive = std::ranges::find(m_drives, path, &SimulatedDrive::path);
    if (drive == m_drives.end())
        return ENOENT;
    handle = std::make_unique<SimulatedScsiHandle>(**drive);
    return 0;
}

void SimulatedScsi::sleep(std::chrono::milliseconds duration, const std::stop_token &stop)
{
    // Counted in either case, so waitedTime() tells how patient the caller was even when no time
    // passed.
    m_waited += duration.count();
    if (m_isRealTime)
        Scsi::sleep(duration, stop);
}

} // namespace Orvane
