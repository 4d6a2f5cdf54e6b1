/*
 * Checks who may use a drive, how disc changes are announced and how a disc is ejected, with and
 * without the desktop's disc service. A private D-Bus daemon is started once for all tests, so the
 * user's real session isn't touched. A fake UDisks service and the real client code talk over it
 * on two separate connections. Eject calls sent to the fake are merely written down, while an
 * eject without it acts on the simulated drive, so a test can tell which way was taken.
 */
#include "finish.h"
#include "opticaldisc/nativecdsectorreadererror.h"
#include "opticaldisc/opticaldrives.h"
#include "opticaldisc/udisks.h"
#include "simulateddiscservice.h"

#include <QDBusMessage>
#include <QDBusMetaType>
#include <QDBusVirtualObject>
#include <QProcess>
#include <QSignalSpy>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

const QString serviceName = u"org.freedesktop.UDisks2"_s;
const QString rootPath = u"/org/freedesktop/UDisks2"_s;
const QString drivePath = rootPath + u"/drives/NEBEL"_s;
const QString blockPath = rootPath + u"/block_devices/sr0"_s;

// As much of the desktop's service as is used; it writes down what it is asked to do.
class FakeUDisks : public QDBusVirtualObject
{
public:
    explicit FakeUDisks(const QDBusConnection &bus)
        : m_bus(bus)
    {
        // SubPath makes this one object answer for the drive and block device paths below the
        // root. The name is claimed afterwards, so whoever sees the service also finds its
        // objects.
        m_bus.registerVirtualObject(rootPath, this, QDBusConnection::SubPath);
        m_bus.registerService(serviceName);
    }
    ~FakeUDisks() override
    {
        // Unregistering matters because a connection opened again under the same name is shared. A
        // name left behind would let a later test still find this service.
        m_bus.unregisterService(serviceName);
        m_bus.unregisterObject(rootPath);
    }

    QString introspect(const QString &) const override { return {}; }

    // The object listing is answered without being written down, so calls holds just the actions.
    // An action is noted as the last parts of path and interface plus the method, such as "sr0
    // Filesystem.Unmount", and it is noted even when it is then refused.
    bool handleMessage(const QDBusMessage &message, const QDBusConnection &connection) override
    {
        if (message.member() == u"GetManagedObjects")
            return connection.send(message.createReply(QVariant::fromValue(objects())));
        calls << message.path().section(u'/', -1) + u' ' + message.interface().section(u'.', -1) + u'.'
                + message.member();
        if (message.member() == refused)
            return connection.send(
                message.createErrorReply(u"org.freedesktop.UDisks2.Error.DeviceBusy"_s, u"target is busy"_s));
        return connection.send(message.createReply());
    }

    // Sends the change from the drive's path whatever the interface is. The empty list at the end
    // stands for properties that were invalidated without a new value.
    void tell(const QString &interface, const QVariantMap &properties)
    {
        QDBusMessage signal = QDBusMessage::createSignal(
            drivePath, u"org.freedesktop.DBus.Properties"_s, u"PropertiesChanged"_s);
        signal << interface << properties << QStringList();
        m_bus.send(signal);
    }

    QStringList calls;
    // Name of the method to turn down, such as Unmount. While it is empty, the actions succeed.
    QString refused;
    QByteArrayList mountPoints;
    // Setting this to "/" makes the disc's block device belong to no drive, which is how D-Bus
    // services express a missing object.
    QString driveOfDisc = drivePath;

private:
    UDisks::Objects objects() const
    {
        // Device and mount points are byte strings that end in a zero, so the client has to strip
        // it before it compares paths.
        const QVariantMap block { { u"Device"_s, "/dev/sr0\0"_ba },
            { u"Drive"_s, QVariant::fromValue(QDBusObjectPath(driveOfDisc)) } };
        // A second device that has no drive and is mounted at the root. It is there to catch an
        // eject that unmounts whatever shares the disc's drive path.
        const QVariantMap otherBlock { { u"Device"_s, "/dev/dm-0\0"_ba },
            { u"Drive"_s, QVariant::fromValue(QDBusObjectPath(u"/"_s)) } };
        const QVariantMap filesystem { { u"MountPoints"_s, QVariant::fromValue(mountPoints) } };
        const QVariantMap otherFilesystem { { u"MountPoints"_s,
            QVariant::fromValue(QByteArrayList { "/\0"_ba }) } };
        return { { QDBusObjectPath(drivePath), { { serviceName + u".Drive"_s, {} } } },
            { QDBusObjectPath(blockPath),
                { { serviceName + u".Block"_s, block }, { serviceName + u".Filesystem"_s, filesystem } } },
            { QDBusObjectPath(rootPath + u"/block_devices/dm_2d0"_s),
                { { serviceName + u".Block"_s, otherBlock },
                    { serviceName + u".Filesystem"_s, otherFilesystem } } } };
    }

    QDBusConnection m_bus;
};

// Returns the description of the eject error, or an empty string on success. The call and the wait
// are both inside the try, so it doesn't matter which of them throws.
QString failure(DiscService &service, const QString &path)
{
    try {
        finish(service.eject(path));
        return {};
    } catch (const DiscEjectError &error) {
        return error.description();
    }
}

} // namespace

class TestOpticalDrives : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanupTestCase();
    void oneJobHasADrive();
    void announcesDiscs_data();
    void announcesDiscs();
    void ejectsThroughTheDesktop();
    void ejectsWithoutIt();

private:
    // Connections with different names are separate clients of the bus, so messages between them
    // really travel through the daemon.
    QDBusConnection connectTo(const QString &name) const
    {
        return QDBusConnection::connectToBus(m_address, name);
    }

    QProcess m_bus;
    QString m_address;
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
};

void TestOpticalDrives::initTestCase()
{
    // Mount points travel as a list of byte arrays inside a variant, and QtDBus can marshal just
    // the types it has been told of.
    qDBusRegisterMetaType<QByteArrayList>();
    // Without forking, the daemon stays a child process that can be terminated at the end. The
    // first line it prints is its address, and the line break has to be trimmed off before
    // connecting. If no daemon can be started, the check below fails and the tests don't run.
    m_bus.start(u"dbus-daemon"_s, { u"--session"_s, u"--nofork"_s, u"--print-address"_s });
    QVERIFY(m_bus.waitForReadyRead());
    m_address = QString::fromLatin1(m_bus.readLine()).trimmed();
}

void TestOpticalDrives::cleanupTestCase()
{
    m_bus.terminate();
    m_bus.waitForFinished();
}

void TestOpticalDrives::init()
{
    m_drive = std::make_unique<SimulatedDrive>();
    m_scsi = std::make_unique<SimulatedScsi>();
    m_scsi->plugIn(*m_drive);
    m_drive->insert({ .tracks = { {} } });
}

// A reservation shuts out both a second reservation and an eject until it is released. Moving it
// hands over that duty, so releasing the emptied one must leave the drive reserved.
void TestOpticalDrives::oneJobHasADrive()
{
    SimulatedDiscService service(*m_scsi);
    OpticalDrives drives(*m_scsi, service);
    const QSignalSpy changes(&drives, &OpticalDrives::reservationsChanged);
    // Counts a DeviceBusy error as busy and treats other kinds of reader error as not busy.
    const auto isBusy = [&](auto work) {
        try {
            work();
            return false;
        } catch (const NativeCDSectorReaderError &error) {
            return error.kind() == NativeCDSectorReaderError::DeviceBusy;
        }
    };
    // The reservation ends with the lambda, so a successful try leaves the drive free again.
    const auto reserve = [&] { const auto other = drives.reserve(m_drive->path); };
    const auto eject = [&] { finish(drives.eject(m_drive->path)); };

    DriveReservation rip = drives.reserve(m_drive->path);
    DriveReservation moved = std::move(rip);
    rip.release();
    QVERIFY(drives.isReserved(m_drive->path));
    QVERIFY(isBusy(reserve));
    QVERIFY(isBusy(eject));
    QVERIFY(m_drive->hasDisc());
    QVERIFY(!drives.isReserved(u"/dev/sr1"_s));

    moved.release();
    // One change for reserving and one for releasing. The move, the release of the emptied object
    // and the two refused attempts must not add any.
    QCOMPARE(changes.size(), 2);
    QVERIFY(!isBusy(reserve));
    QVERIFY(!isBusy(eject));
    QVERIFY(!m_drive->hasDisc());
    QVERIFY(!drives.isReserved(m_drive->path));
}

void TestOpticalDrives::announcesDiscs_data()
{
    QTest::addColumn<QString>("interface");
    QTest::addColumn<QVariantMap>("properties");
    QTest::addColumn<QList<AudioCDSystemEvent>>("events");
    using enum AudioCDSystemEvent;
    const QString drive = serviceName + u".Drive"_s;
    const QString available = u"MediaAvailable"_s;
    const QString time = u"TimeMediaDetected"_s;
    using Events = QList<AudioCDSystemEvent>;
    // Both properties change together, yet this must be announced once. In the swapped row the
    // time alone changes, which still means a new disc.
    QTest::newRow("inserted") << drive << QVariantMap { { available, true }, { time, 5ULL } }
                              << Events { Appeared };
    QTest::newRow("removed") << drive << QVariantMap { { available, false }, { time, 0ULL } }
                             << Events { Disappeared };
    QTest::newRow("swapped") << drive << QVariantMap { { time, 6ULL } } << Events { Appeared };
    QTest::newRow("mounted") << serviceName + u".Filesystem"_s
                             << QVariantMap { { u"MountPoints"_s, QVariant::fromValue(QByteArrayList()) } }
                             << Events { DescriptionChanged };
    QTest::newRow("something else") << drive << QVariantMap { { u"Size"_s, 5ULL } } << Events();
}

void TestOpticalDrives::announcesDiscs()
{
    QFETCH(QString, interface);
    QFETCH(QVariantMap, properties);
    QFETCH(QList<AudioCDSystemEvent>, events);
    FakeUDisks desktop(connectTo(u"desktop"_s));
    UDisks service(*m_scsi, connectTo(u"program"_s));
    OpticalDrives drives(*m_scsi, service);
    QList<AudioCDSystemEvent> received;
    connect(&drives, &OpticalDrives::discChanged, this, [&](auto event) { received << event; });
    // D-Bus keeps the order of messages from one sender, so once the second signal has come
    // through, the first has been handled. Otherwise the row that expects no event would pass
    // before anything had arrived.
    desktop.tell(interface, properties);
    // Shows that all before it has arrived.
    desktop.tell(serviceName + u".Drive"_s, { { u"MediaAvailable"_s, false } });
    // Waits for one event more than the row expects, which is the Disappeared of the closing
    // signal. The removed row therefore ends with two of them.
    QTRY_VERIFY(received.size() > events.size());
    events << AudioCDSystemEvent::Disappeared;
    QCOMPARE(received, events);
}

// A mounted disc has to be unmounted before the drive is asked to eject, and it may be named by
// its device or its mount point. exchange empties the list, so each round sees its own calls.
void TestOpticalDrives::ejectsThroughTheDesktop()
{
    FakeUDisks desktop(connectTo(u"desktop"_s));
    UDisks service(*m_scsi, connectTo(u"program"_s));
    QCOMPARE(failure(service, u"/dev/sr0"_s), QString());
    QCOMPARE(std::exchange(desktop.calls, {}), QStringList { u"NEBEL Drive.Eject"_s });

    desktop.mountPoints = { "/media/Data\0"_ba };
    const QStringList both { u"sr0 Filesystem.Unmount"_s, u"NEBEL Drive.Eject"_s };
    for (const QString &path : { u"/dev/sr0"_s, u"/media/Data"_s }) {
        QCOMPARE(failure(service, path), QString());
        QCOMPARE(std::exchange(desktop.calls, {}), both);
    }

    desktop.refused = u"Unmount"_s;
    QCOMPARE(failure(service, u"/dev/sr0"_s), u"target is busy"_s);
    // The one call is the refused unmount. Eject must not be asked for after it.
    QCOMPARE(desktop.calls.size(), 1);

    // Other things lie on no drive, too, and must stay mounted.
    desktop.calls.clear();
    // The disc now shares "/" with the root file system's device. No call may go to the desktop,
    // and the drive itself is told to eject. Unmount is still refused here, so trying it would
    // show up as an error too.
    desktop.driveOfDisc = u"/"_s;
    QCOMPARE(failure(service, u"/dev/sr0"_s), QString());
    QCOMPARE(desktop.calls, QStringList());
    QVERIFY(!m_drive->hasDisc());
}

// Nobody owns the service name on the bus now, so the eject goes straight to the drive. A jammed
// tray must be reported and leave the disc in, and a second try works once the tray is free.
void TestOpticalDrives::ejectsWithoutIt()
{
    UDisks service(*m_scsi, connectTo(u"program"_s));
    m_drive->jamTray(EBUSY);
    QVERIFY(!failure(service, m_drive->path).isEmpty());
    QVERIFY(m_drive->hasDisc());
    m_drive->jamTray(0);
    QCOMPARE(failure(service, m_drive->path), QString());
    QVERIFY(!m_drive->hasDisc());
}

QTEST_GUILESS_MAIN(TestOpticalDrives)
#include "tst_opticaldrives.moc"
