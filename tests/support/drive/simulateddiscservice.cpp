/*
 * Passes on the simulated drives' disc changes as the service's signal, and opens a tray through a
 * short-lived handle, throwing the system's message when that fails.
 */
#include "simulateddiscservice.h"

#include <cstring>

namespace Orvane {

SimulatedDiscService::SimulatedDiscService(SimulatedScsi &scsi)
    : m_scsi(scsi)
{
    m_scsi.onDiscChange([this](bool hasDisc) {
        const auto event = hasDisc ? AudioCDSystemEvent::Appeared : AudioCDSystemEvent::Disappeared;
        const auto tell = [this, event] { emit changed(event); };
        // Disc changes come from any thread; queued, the signal is emitted in this object's own.
        QMetaObject::invokeMethod(this, tell, Qt::QueuedConnection);
    });
}

// The callback holds this, so it has to go first.
SimulatedDiscService::~SimulatedDiscService() { m_scsi.onDiscChange({}); }

QCoro::Task<void> SimulatedDiscService::eject(QString volumePath)
{
    std::unique_ptr<ScsiHandle> handle;
    int systemError = m_scsi.open(volumePath, handle);
    if (systemError == 0)
        systemError = handle->eject();
    if (systemError != 0)
        throw DiscEjectError(QString::fromLocal8Bit(std::strerror(systemError)));
    co_return;
}

} // namespace Orvane
