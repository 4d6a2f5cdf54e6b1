#pragma once

#include "discservice.h"
#include "scsi.h"

#include "base/serialqueue.h"

#include <QMultiHash>
#include <QPointer>

namespace Orvane {

class OpticalDrives;

// A job's claim to a drive; it ends with this value.
class DriveReservation
{
public:
    DriveReservation() = default;
    ~DriveReservation() { release(); }
    DriveReservation(DriveReservation &&other) noexcept { *this = std::move(other); }
    DriveReservation &operator=(DriveReservation &&other) noexcept;

    void release();

private:
    friend class OpticalDrives;
    DriveReservation(OpticalDrives *drives, const QString &volumePath, const QString &sessionID);

    QPointer<OpticalDrives> m_drives;
    QString m_volumePath;
    QString m_sessionID;
};

// The drives as ripper and backup share them. Lives on the main thread; scsi() may be used from any.
class OpticalDrives : public QObject
{
    Q_OBJECT

public:
    OpticalDrives(Scsi &scsi, DiscService &service);

    Scsi &scsi() const { return m_scsi; }
    // For short looks at a disc, whoever wants one: a drive that seeks back and forth for two of them is
    // slow.
    SerialQueue &looks() { return m_looks; }

    // For a rip, a backup or a diagnostic: one job at a time has a drive. A short look at a disc needs none.
    // Throws the NativeCDSectorReaderError "deviceBusy" while another job has it. A workflow's session has it
    // for its whole run, and its jobs share that.
    [[nodiscard]] DriveReservation reserve(const QString &volumePath, const QString &sessionID = {});
    bool isReserved(const QString &volumePath) const { return m_reserved.contains(volumePath); }

    // A job, too: it throws "deviceBusy" while another one has the drive, else a DiscEjectError.
    // Whoever calls it must have released its own reservation and closed its readers.
    QCoro::Task<void> eject(QString volumePath);

signals:
    void reservationsChanged();
    void discChanged(Orvane::AudioCDSystemEvent event);

private:
    friend class DriveReservation;
    void release(const QString &volumePath, const QString &sessionID);

    Scsi &m_scsi;
    DiscService &m_service;
    // The sessions by their drives; an empty one is a job of the user's.
    QMultiHash<QString, QString> m_reserved;
    SerialQueue m_looks;
};

} // namespace Orvane
