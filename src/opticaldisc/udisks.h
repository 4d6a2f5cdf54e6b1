#pragma once

#include "base/serialqueue.h"
#include "discservice.h"
#include "scsi.h"

#include <QDBusConnection>
#include <QDBusObjectPath>
#include <QMap>
#include <QVariantMap>

namespace Orvane {

// UDisks2, which nearly every desktop runs. Without it no disc is announced, and the drive itself is told to
// open its tray.
class UDisks : public DiscService
{
    Q_OBJECT

public:
    explicit UDisks(Scsi &scsi, const QDBusConnection &bus = QDBusConnection::systemBus());

    QCoro::Task<void> eject(QString volumePath) override;

    // An object's interfaces, each with its properties.
    using Interfaces = QMap<QString, QVariantMap>;
    using Objects = QMap<QDBusObjectPath, Interfaces>;

private slots:
    void propertiesChanged(const QString &interface, const QVariantMap &properties);
    void interfacesAdded(const QDBusObjectPath &object, const QMap<QString, QVariantMap> &interfaces);
    void interfacesRemoved(const QDBusObjectPath &object, const QStringList &interfaces);

private:
    QCoro::Task<void> ejectWithoutService(QString path);

    Scsi &m_scsi;
    QDBusConnection m_bus;
    SerialQueue m_queue;
};

} // namespace Orvane

Q_DECLARE_METATYPE(Orvane::UDisks::Interfaces)
Q_DECLARE_METATYPE(Orvane::UDisks::Objects)
