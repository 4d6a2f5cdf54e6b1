#include "opticaldrives.h"

#include "nativecdsectorreadererror.h"

namespace Orvane {

using namespace Qt::StringLiterals;

DriveReservation::DriveReservation(OpticalDrives *drives, const QString &volumePath)
    : m_drives(drives)
    , m_volumePath(volumePath)
{
}

DriveReservation &DriveReservation::operator=(DriveReservation &&other) noexcept
{
    release();
    m_drives = std::exchange(other.m_drives, nullptr);
    m_volumePath = std::exchange(other.m_volumePath, {});
    return *this;
}

void DriveReservation::release()
{
    if (const auto drives = std::exchange(m_drives, nullptr))
        drives->release(m_volumePath);
}

OpticalDrives::OpticalDrives(Scsi &scsi, DiscService &service)
    : m_scsi(scsi)
    , m_service(service)
{
    connect(&service, &DiscService::changed, this, &OpticalDrives::discChanged);
}

DriveReservation OpticalDrives::reserve(const QString &volumePath)
{
    if (isReserved(volumePath))
        throw NativeCDSectorReaderError::deviceBusy(u"another job has the drive"_s);
    m_reserved.append(volumePath);
    emit reservationsChanged();
    return { this, volumePath };
}

QCoro::Task<void> OpticalDrives::eject(QString volumePath)
{
    const DriveReservation reservation = reserve(volumePath);
    co_await m_service.eject(volumePath);
}

void OpticalDrives::release(const QString &volumePath)
{
    m_reserved.removeOne(volumePath);
    emit reservationsChanged();
}

} // namespace Orvane
