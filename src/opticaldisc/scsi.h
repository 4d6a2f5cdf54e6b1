#pragma once

#include <QByteArray>
#include <QObject>
#include <QString>

#include <chrono>
#include <memory>
#include <optional>
#include <span>
#include <stop_token>
#include <vector>

// The few functions through which drives are reached: a command goes out, bytes come back. Tests and the demo
// put a simulated drive here, so that everything above runs as it does with a real one.
namespace Orvane {

struct NativeOpticalDrive
{
    Q_GADGET
    Q_PROPERTY(QString displayName READ displayName CONSTANT)
    Q_PROPERTY(QString vendor MEMBER vendor CONSTANT)
    Q_PROPERTY(QString product MEMBER product CONSTANT)
    Q_PROPERTY(QString revision MEMBER revision CONSTANT)
    Q_PROPERTY(bool isMMCCompatible READ isMMCCompatible CONSTANT)

public:
    // Its device file, "/dev/sr0".
    QString path;
    // Where the system has the drive itself; stays the same while it is plugged in.
    QString registryPath;
    QString vendor;
    QString product;
    QString revision;
    quint8 peripheralDeviceType = 0;
    // What the system knows without asking the drive.
    std::optional<bool> hasMedium;
    // Its members may read the device file; empty when no group may.
    QString group;

    // "VENDOR PRODUCT", else the device file's name.
    QString displayName() const;
    // The commands for CDs are those of the type "multimedia".
    bool isMMCCompatible() const { return peripheralDeviceType == 5; }

    bool operator==(const NativeOpticalDrive &) const = default;
};

// What became of one command; a drive's refusal, too, is a reply.
struct ScsiReply
{
    // An errno; only when it is 0 did the command reach the drive and do the other values count.
    int systemError = 0;
    quint8 status = 0;
    quint16 hostStatus = 0;
    quint16 driverStatus = 0;
    QByteArray sense;
    // Bytes that the drive delivered.
    qsizetype delivered = 0;
};

// An open device; its destructor closes it.
class ScsiHandle
{
public:
    virtual ~ScsiHandle() = default;

    virtual ScsiReply send(
        std::span<const quint8> command, std::span<char> data, std::chrono::milliseconds timeout)
        = 0;
    // Opens the tray, also when the system has locked it. Returns an errno, 0 for success.
    virtual int eject() = 0;
};

// Any thread may use it.
class Scsi
{
public:
    virtual ~Scsi() = default;

    virtual std::vector<NativeOpticalDrive> listDrives() = 0;
    // Returns an errno, 0 for success.
    virtual int open(const QString &path, std::unique_ptr<ScsiHandle> &handle) = 0;

    // Time belongs to the drive, too: a simulated one lets minutes pass at once.
    // Returns early when asked to stop.
    virtual void sleep(std::chrono::milliseconds duration, const std::stop_token &stop);
};

// The computer's own drives.
std::unique_ptr<Scsi> makeSystemScsi();

} // namespace Orvane
