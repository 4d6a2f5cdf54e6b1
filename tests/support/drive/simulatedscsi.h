#pragma once

#include "simulateddrive.h"

#include <atomic>

namespace Orvane {

// A computer's drives. Time passes only where something waits, and then at once, so that half a minute of
// patience takes no time; useRealTime() is for the demo.
class SimulatedScsi : public Scsi
{
public:
    // The drive must outlive this.
    void plugIn(SimulatedDrive &drive);
    void unplug(SimulatedDrive &drive);
    void useRealTime() { m_isRealTime = true; }
    // The errno with which every drive refuses to be opened; 0 lets it.
    void refuseOpening(int systemError) { m_openError = systemError; }

    // Is told whenever a disc comes or goes, in any drive and from any thread.
    void onDiscChange(std::function<void(bool hasDisc)> action);

    // All the time that was waited for.
    std::chrono::milliseconds waitedTime() const { return std::chrono::milliseconds(m_waited); }

    std::vector<NativeOpticalDrive> listDrives() override;
    int open(const QString &path, std::unique_ptr<ScsiHandle> &handle) override;
    void sleep(std::chrono::milliseconds duration, const std::stop_token &stop) override;

private:
    std::mutex m_lock;
    std::vector<SimulatedDrive *> m_drives;
    std::function<void(bool)> m_onDiscChange;
    std::atomic_int m_openError = 0;
    std::atomic_bool m_isRealTime = false;
    std::atomic<std::chrono::milliseconds::rep> m_waited = 0;
};

} // namespace Orvane
