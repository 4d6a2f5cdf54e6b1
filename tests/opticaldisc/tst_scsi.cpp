/*
 * Checks the system's SCSI access without a drive, by replacing ioctl for the whole program. A
 * test opens /dev/null, puts its own function into kernel and then sends a command or ejects;
 * ioctl hands the request to that function, and the test compares what comes back with what the
 * function filled in. The function must be set before the first command: calling an empty one
 * throws inside a noexcept function, which ends the program.
 */
#include "opticaldisc/scsi.h"

#include <QTemporaryDir>
#include <QTest>

#include <array>
#include <cerrno>
#include <cstdarg>
#include <cstring>
#include <linux/cdrom.h>
#include <scsi/sg.h>
#include <sys/syscall.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// What the kernel gets and what it answers.
std::function<int(unsigned long request, void *argument)> kernel;

} // namespace

// In place of the C library's, for the whole program: there is no drive here.
extern "C" int ioctl(int descriptor, unsigned long request, ...) noexcept
{
    va_list arguments;
    va_start(arguments, request);
    void *argument = va_arg(arguments, void *);
    va_end(arguments);
    // Other requests still reach the real system call, so that the rest of the program, Qt
    // included, gets true answers.
    if (request == SG_IO || request == CDROMEJECT)
        return kernel(request, argument);
    return int(syscall(SYS_ioctl, descriptor, request, argument));
}

class TestScsi : public QObject
{
    Q_OBJECT

private slots:
    void sendsCommands();
    void tellsErrors();

private:
    std::unique_ptr<ScsiHandle> open(const QString &path) const;

    const std::unique_ptr<Scsi> m_scsi = makeSystemScsi();
};

std::unique_ptr<ScsiHandle> TestScsi::open(const QString &path) const
{
    // The result of opening is dropped here. A failure shows only as a null handle, which is why
    // callers check it first.
    std::unique_ptr<ScsiHandle> handle;
    m_scsi->open(path, handle);
    return handle;
}

void TestScsi::sendsCommands()
{
    const auto handle = open(u"/dev/null"_s);
    QVERIFY(handle);
    const std::array<quint8, 10> command { 0x43, 0x02, 0x02 };
    std::array<char, 100> data {};
    int interruptions = 1;
    kernel = [&](unsigned long, void *argument) {
        // The first call fails as if a signal had come in between. The command has to be sent
        // again, or systemError would not be 0 below.
        if (interruptions-- > 0) {
            errno = EINTR;
            return -1;
        }
        auto &request = *static_cast<sg_io_hdr_t *>(argument);
        const bool isRight = request.interface_id == 'S' && request.dxfer_direction == SG_DXFER_FROM_DEV
            && request.cmd_len == 10 && std::memcmp(request.cmdp, command.data(), 10) == 0
            && request.dxfer_len == 100 && request.timeout == 30'000 && request.mx_sb_len >= 18;
        std::memset(request.dxferp, 'x', 60);
        request.resid = 40;
        // A wrong request can't be reported from in here, so it turns into status 0xFF and fails
        // the comparison with 2.
        request.status = isRight ? 2 : 0xFF;
        request.host_status = 3;
        request.driver_status = 8;
        std::memcpy(request.sbp, "sense", 5);
        // The sense buffer holds at least 18 bytes, but the reply may carry only the five written
        // ones.
        request.sb_len_wr = 5;
        return 0;
    };
    const ScsiReply reply = handle->send(command, data, std::chrono::seconds(30));
    QCOMPARE(reply.systemError, 0);
    QCOMPARE(reply.status, 2);
    QCOMPARE(reply.hostStatus, 3);
    QCOMPARE(reply.driverStatus, 8);
    QCOMPARE(reply.sense, "sense"_ba);
    // 100 bytes asked for, less the 40 in resid.
    QCOMPARE(reply.delivered, 60);
    QCOMPARE(data[59], 'x');
}

void TestScsi::tellsErrors()
{
    const QTemporaryDir folder;
    std::unique_ptr<ScsiHandle> handle;
    QCOMPARE(m_scsi->open(folder.filePath(u"sr0"_s), handle), ENOENT);
    QVERIFY(!handle);

    handle = open(u"/dev/null"_s);
    QVERIFY(handle);
    kernel = [](unsigned long request, void *) {
        // Different errors for the two requests show that each call passes on its own errno.
        errno = request == SG_IO ? ENODEV : EBUSY;
        return -1;
    };
    const std::array<quint8, 6> command {};
    QCOMPARE(handle->send(command, {}, std::chrono::seconds(1)).systemError, ENODEV);
    QCOMPARE(handle->eject(), EBUSY);
}

QTEST_GUILESS_MAIN(TestScsi)
#include "tst_scsi.moc"
