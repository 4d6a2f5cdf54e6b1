/*
 * Keeps book of which job has which drive. reserve() enters a drive and session and hands out a
 * movable claim, whose end takes that one entry out again; both changes are signalled.
 */
#include "opticaldrives.h"

#include "nativecdsectorreadererror.h"

namespace Orvane {

using namespace Qt::StringLiterals;

DriveReservation::DriveReservation(OpticalDrives *drives, const QString &volumePath, const QString &sessionID)
    : m_drives(drives)
    , m_volumePath(volumePath)
    , m_sessionID(sessionID)
{
}

DriveReservation &DriveReservation::operator=(DriveReservation &&other) noexcept
{
    release();
    m_drives = std::exchange(other.m_drives, nullptr);
    m_volumePath = std::exchange(other.m_volumePath, {});
    m_sessionID = std::exchange(other.m_sessionID, {});
    return *this;
}

void DriveReservation::release()
{
    // Emptied first, so a second release does nothing; the pointer is also null once OpticalDrives
    // is gone.
    if (const auto drives = std::exchange(m_drives, nullptr))
        drives->release(m_volumePath, m_sessionID);
}

OpticalDrives::OpticalDrives(Scsi &scsi, DiscService &service)
    : m_scsi(scsi)
    , m_service(service)
{
    connect(&service, &DiscService::changed, this, &OpticalDrives::discChanged);
}

DriveReservation OpticalDrives::reserve(const QString &volumePath, const QString &sessionID)
{
    // A named session may claim its drive repeatedly, with one entry per claim; a job without a
    // session is refused even beside another such job.
    if (isReserved(volumePath) && (sessionID.isEmpty() || !m_reserved.contains(volumePath, sessionID)))
        throw NativeCDSectorReaderError::deviceBusy(u"another job has the drive"_s);
    m_reserved.insert(volumePath, sessionID);
    emit reservationsChanged();
    return { this, volumePath, sessionID };
}

QCoro::Task<void> OpticalDrives::eject(QString volumePath)
{
    // Lives in the coroutine's frame, so the drive stays reserved until the eject has finished or
    // thrown.
    const DriveReservation reservation = reserve(volumePath);
    co_await m_service.eject(volumePath);
}

void OpticalDrives::release(const QString &volumePath, const QString &sessionID)
{
    // One of them only: a session may have several.
    m_reserved.erase(m_reserved.constFind(volumePath, sessionID));
    emit reservationsChanged();
}

} // namespace Orvane
