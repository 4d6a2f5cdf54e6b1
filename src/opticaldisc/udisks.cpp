/*
 * Reports discs that come and go and ejects them through the UDisks2 service on D-Bus. The
 * constructor subscribes to the service's signals, and three slots boil them down to changed().
 * For an eject, the service's whole object list is fetched anew, the drive behind the given path
 * is looked up in it, and that drive's mounted volumes are unmounted before the tray opens. If the
 * lookup finds nothing, the drive is addressed by SCSI on m_queue instead.
 */
#include "udisks.h"

#include "nativecdsectorreadererror.h"

#include <QCoroDBusPendingCall>
#include <QCoroFuture>
#include <QDBusArgument>
#include <QDBusMetaType>
#include <QDBusPendingReply>
#include <QFile>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString service = u"org.freedesktop.UDisks2"_s;
const QString root = u"/org/freedesktop/UDisks2"_s;
const QString objectManager = u"org.freedesktop.DBus.ObjectManager"_s;
const QString driveInterface = u"org.freedesktop.UDisks2.Drive"_s;
const QString blockInterface = u"org.freedesktop.UDisks2.Block"_s;
const QString filesystemInterface = u"org.freedesktop.UDisks2.Filesystem"_s;

// A tray takes its time, and so does a disc that must stop first.
constexpr int answerTimeout = 60'000;

// Paths come as bytes with a zero at their end.
QString pathFrom(const QByteArray &bytes) { return QFile::decodeName(bytes.constData()); }

// An object without a filesystem yields an invalid QVariant and so an empty list.
QStringList mountPoints(const UDisks::Interfaces &object)
{
    QStringList paths;
    const QVariant value = object.value(filesystemInterface).value(u"MountPoints"_s);
    for (const QByteArray &path : qdbus_cast<QByteArrayList>(value))
        paths << pathFrom(path);
    return paths;
}

// Empty for what lies on no drive, such as an image or an encrypted volume.
QString driveOf(const UDisks::Interfaces &object)
{
    const QString path = object.value(blockInterface).value(u"Drive"_s).value<QDBusObjectPath>().path();
    // A D-Bus object path can't be empty, so "/" stands for no drive.
    return path == u"/" ? QString() : path;
}

// Takes a device path or a mount point. The first object that matches decides, even if it turns
// out to lie on no drive.
QString driveAt(const UDisks::Objects &objects, const QString &volumePath)
{
    for (const UDisks::Interfaces &object : objects) {
        const QString device = pathFrom(object.value(blockInterface).value(u"Device"_s).toByteArray());
        if (device == volumePath || mountPoints(object).contains(volumePath))
            return driveOf(object);
    }
    return {};
}

QDBusMessage allObjects()
{
    return QDBusMessage::createMethodCall(service, root, objectManager, u"GetManagedObjects"_s);
}

QDBusMessage call(const QString &object, const QString &interface, const QString &method)
{
    QDBusMessage message = QDBusMessage::createMethodCall(service, object, interface, method);
    // No options.
    message << QVariantMap();
    return message;
}

} // namespace

UDisks::UDisks(Scsi &scsi, const QDBusConnection &bus)
    : m_scsi(scsi)
    , m_bus(bus)
{
    // The object list is made of nested maps, which QtDBus can unpack only once their types are
    // registered.
    qDBusRegisterMetaType<Interfaces>();
    qDBusRegisterMetaType<Objects>();
    // The empty path subscribes to the signal from all of the service's objects.
    m_bus.connect(service, {}, u"org.freedesktop.DBus.Properties"_s, u"PropertiesChanged"_s, this,
        SLOT(propertiesChanged(QString, QVariantMap)));
    m_bus.connect(service, root, objectManager, u"InterfacesAdded"_s, this,
        SLOT(interfacesAdded(QDBusObjectPath, QMap<QString, QVariantMap>)));
    m_bus.connect(service, root, objectManager, u"InterfacesRemoved"_s, this,
        SLOT(interfacesRemoved(QDBusObjectPath, QStringList)));
    // Some desktops start the service only when it is asked something.
    m_bus.asyncCall(allObjects());
}

void UDisks::propertiesChanged(const QString &interface, const QVariantMap &properties)
{
    if (interface == filesystemInterface && properties.contains(u"MountPoints"_s)) {
        emit changed(AudioCDSystemEvent::DescriptionChanged);
    } else if (interface == driveInterface) {
        // The drive's object stays when a disc comes or goes. One that takes another's place may show only in
        // the time.
        const QVariant isAvailable = properties.value(u"MediaAvailable"_s);
        const QVariant time = properties.value(u"TimeMediaDetected"_s);
        if (isAvailable.isValid() || time.isValid()) {
            // MediaAvailable decides if it was sent. Otherwise a non-zero time means that a disc
            // has come, and 0 that it has gone.
            const bool hasCome = isAvailable.isValid() ? isAvailable.toBool() : time.toULongLong() != 0;
            emit changed(hasCome ? AudioCDSystemEvent::Appeared : AudioCDSystemEvent::Disappeared);
        }
    }
}

void UDisks::interfacesAdded(const QDBusObjectPath &, const QMap<QString, QVariantMap> &interfaces)
{
    // Only a new drive counts here; objects with other interfaces, such as a block device, are
    // passed over.
    if (interfaces.contains(driveInterface))
        emit changed(AudioCDSystemEvent::Appeared);
}

void UDisks::interfacesRemoved(const QDBusObjectPath &, const QStringList &interfaces)
{
    if (interfaces.contains(driveInterface))
        emit changed(AudioCDSystemEvent::Disappeared);
}

QCoro::Task<void> UDisks::eject(QString volumePath)
{
    const QDBusMessage question = allObjects();
    const QDBusPendingReply<Objects> objects = co_await m_bus.asyncCall(question);
    // A failed call and an unknown path both lead to the direct way.
    const QString drive = objects.isError() ? QString() : driveAt(objects, volumePath);
    if (drive.isEmpty()) {
        co_await ejectWithoutService(volumePath);
        co_return;
    }

    // All of the drive's mounted volumes have to go first, since a mounted filesystem keeps the
    // disc busy.
    std::vector<QDBusMessage> steps;
    for (const auto &[path, object] : objects.value().asKeyValueRange()) {
        if (driveOf(object) == drive && !mountPoints(object).isEmpty())
            steps.push_back(call(path.path(), filesystemInterface, u"Unmount"_s));
    }
    steps.push_back(call(drive, driveInterface, u"Eject"_s));
    for (const QDBusMessage &step : steps) {
        // One step at a time: a failed unmount throws before the eject is sent.
        const QDBusPendingReply<> reply = co_await m_bus.asyncCall(step, answerTimeout);
        if (reply.isError())
            throw DiscEjectError(reply.error().message());
    }
}

QCoro::Task<void> UDisks::ejectWithoutService(QString path)
{
    // Opening the drive and moving its tray can take long, so both run on the queue. The handle is
    // gone once the lambda returns.
    const auto eject = [this, path] {
        std::unique_ptr<ScsiHandle> handle;
        const int systemError = m_scsi.open(path, handle);
        return systemError == 0 ? handle->eject() : systemError;
    };
    const int systemError = co_await m_queue.run(eject);
    if (systemError != 0)
        throw DiscEjectError(NativeCDSectorReaderError::fromSystem(systemError).description());
}

} // namespace Orvane
