/*
 * Reaches real drives on Linux: udev finds them, and the SG_IO ioctl carries commands to an opened
 * device file. SystemScsi lists and opens, and each successful open hands out a SystemScsiHandle
 * for sending and ejecting. Failures come back as errno values, not as exceptions; a command that
 * the drive refuses still counts as a reply, with its status and sense bytes for the caller to
 * judge.
 */
#include "scsi.h"

#include <libudev.h>

#include <QFileInfo>

#include <array>
#include <cerrno>
#include <condition_variable>
#include <fcntl.h>
#include <grp.h>
#include <linux/cdrom.h>
#include <mutex>
#include <scsi/sg.h>
#include <sys/ioctl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

namespace {

// Owns the descriptor. A copy would close it a second time, perhaps after the number had been
// given to another file, so copying and moving are off.
class SystemScsiHandle : public ScsiHandle
{
public:
    explicit SystemScsiHandle(int descriptor)
        : m_descriptor(descriptor)
    {
    }
    ~SystemScsiHandle() override { ::close(m_descriptor); }
    Q_DISABLE_COPY_MOVE(SystemScsiHandle)

    ScsiReply send(
        std::span<const quint8> command, std::span<char> data, std::chrono::milliseconds timeout) override
    {
        std::array<quint8, 64> sense {};
        sg_io_hdr_t request {};
        request.interface_id = 'S';
        // Data flows only from the drive to the caller; an empty span means a command without
        // data.
        request.dxfer_direction = data.empty() ? SG_DXFER_NONE : SG_DXFER_FROM_DEV;
        request.cmd_len = uchar(command.size());
        request.mx_sb_len = uchar(sense.size());
        request.dxfer_len = uint(data.size());
        request.dxferp = data.data();
        // The kernel only reads it.
        request.cmdp = const_cast<quint8 *>(command.data());
        request.sbp = sense.data();
        request.timeout = uint(timeout.count());

        int result = 0;
        do {
            // A signal can interrupt the call, which says nothing about the drive, so it is made
            // again.
            result = ::ioctl(m_descriptor, SG_IO, &request);
        } while (result < 0 && errno == EINTR);
        if (result < 0)
            return { .systemError = errno };
        // The kernel reports how much of the buffer was left unfilled. Of 63504 bytes asked for
        // with 2352 left over, 61152 were delivered. The sense bytes are cut to the length
        // actually written, which may be 0.
        return { .status = request.status,
            .hostStatus = request.host_status,
            .driverStatus = request.driver_status,
            .sense = QByteArray(reinterpret_cast<const char *>(sense.data()), request.sb_len_wr),
            .delivered = qsizetype(data.size()) - request.resid };
    }

    int eject() override { return ::ioctl(m_descriptor, CDROMEJECT) < 0 ? errno : 0; }

private:
    int m_descriptor;
};

// Makes a C release function part of the deleter's type, so the smart pointers below need no
// function pointer at run time.
template <auto release>
struct Releaser
{
    template <class Object>
    void operator()(Object *object) const
    {
        release(object);
    }
};

using Udev = std::unique_ptr<udev, Releaser<udev_unref>>;
using UdevList = std::unique_ptr<udev_enumerate, Releaser<udev_enumerate_unref>>;
using UdevDevice = std::unique_ptr<udev_device, Releaser<udev_device_unref>>;

QString groupThatMayRead(const char *path)
{
    struct stat status
    {
    };
    // Empty when the file can't be examined, when its group may not read it, or when that group is
    // root's.
    if (::stat(path, &status) != 0 || !(status.st_mode & S_IRGRP) || status.st_gid == 0)
        return {};
    // The found entry's name points into this buffer, so it must live until the name is copied.
    std::array<char, 1024> texts;
    group entry {};
    group *found = nullptr;
    ::getgrgid_r(status.st_gid, &entry, texts.data(), texts.size(), &found);
    // A group without a findable name is given by its number.
    return found ? QString::fromLocal8Bit(found->gr_name) : QString::number(status.st_gid);
}

// A missing attribute arrives as null and becomes an empty string.
QString text(const char *value) { return QString::fromUtf8(value).trimmed(); }

NativeOpticalDrive describe(udev_device *block, const char *path)
{
    NativeOpticalDrive drive { .path = QString::fromLocal8Bit(path),
        .registryPath = QString::fromLocal8Bit(udev_device_get_syspath(block)),
        .group = groupThatMayRead(path) };
    // Belongs to the block device, like every parent.
    if (udev_device *device = udev_device_get_parent_with_subsystem_devtype(block, "scsi", "scsi_device")) {
        drive.vendor = text(udev_device_get_sysattr_value(device, "vendor"));
        drive.product = text(udev_device_get_sysattr_value(device, "model"));
        drive.revision = text(udev_device_get_sysattr_value(device, "rev"));
        // The attribute is decimal text: "5" gives 5, which isMMCCompatible() looks for. Missing
        // or unreadable text gives 0.
        drive.peripheralDeviceType = quint8(text(udev_device_get_sysattr_value(device, "type")).toUInt());
    }
    // Without udev's own records, in a container for example, there is nothing to go by.
    if (udev_device_get_is_initialized(block) > 0)
        drive.hasMedium = udev_device_get_property_value(block, "ID_CDROM_MEDIA") != nullptr;
    return drive;
}

class SystemScsi : public Scsi
{
public:
    std::vector<NativeOpticalDrive> listDrives() override
    {
        std::vector<NativeOpticalDrive> drives;
        const Udev context(udev_new());
        // Declared after the context, so it is released before it.
        const UdevList list(context ? udev_enumerate_new(context.get()) : nullptr);
        if (!list)
            return drives;
        udev_enumerate_add_match_subsystem(list.get(), "block");
        udev_enumerate_add_match_sysname(list.get(), "sr*");
        udev_enumerate_scan_devices(list.get());
        udev_list_entry *entry = nullptr;
        udev_list_entry_foreach(entry, udev_enumerate_get_list_entry(list.get()))
        {
            // A drive can vanish between the scan and this line; it then yields null and is left
            // out.
            const UdevDevice block(
                udev_device_new_from_syspath(context.get(), udev_list_entry_get_name(entry)));
            const char *path = block ? udev_device_get_devnode(block.get()) : nullptr;
            if (path)
                drives.push_back(describe(block.get(), path));
        }
        return drives;
    }

    int open(const QString &path, std::unique_ptr<ScsiHandle> &handle) override
    {
        // Without O_NONBLOCK the kernel wants a disc with data on it.
        const int descriptor = ::open(path.toLocal8Bit().constData(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
        if (descriptor < 0)
            return errno;
        // Set only on success; after an error the caller's handle is as it was.
        handle = std::make_unique<SystemScsiHandle>(descriptor);
        return 0;
    }
};

} // namespace

QString NativeOpticalDrive::displayName() const
{
    // Trimming drops the joining space when either part is missing. With both empty, "/dev/sr0" is
    // shown as "sr0".
    const QString name = (vendor + u' ' + product).trimmed();
    return name.isEmpty() ? QFileInfo(path).fileName() : name;
}

void Scsi::sleep(std::chrono::milliseconds duration, const std::stop_token &stop)
{
    // Nothing else shares this mutex; the wait merely needs one to hold.
    std::mutex lock;
    std::condition_variable_any stopped;
    std::unique_lock holder(lock);
    // The condition is never true, so a spurious wake-up doesn't cut the pause short; only the
    // elapsed time or a stop request ends it.
    stopped.wait_for(holder, stop, duration, [] { return false; });
}

std::unique_ptr<Scsi> makeSystemScsi() { return std::make_unique<SystemScsi>(); }

} // namespace Orvane
