#pragma once

#include "netmdencodedtrack.h"
#include "netmdservice.h"

#include "base/job.h"
#include "base/serialqueue.h"
#include "library/netmddiscinfo.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QTimer>
#include <QtQmlIntegration>

#include <functional>

namespace Orvane {

class Settings;
class Usb;

// The recorder and its disc as the program sees them. One operation at a time works with the disc; a second one
// is refused, never queued.
class NetMDStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    // The recorder
    Q_PROPERTY(bool isConnected READ isConnected BINDABLE bindableIsConnected)
    Q_PROPERTY(QString deviceName READ deviceName BINDABLE bindableDeviceName)

    // The disc
    Q_PROPERTY(bool hasDisc READ hasDisc BINDABLE bindableHasDisc)
    Q_PROPERTY(bool canWrite READ canWrite BINDABLE bindableCanWrite)
    Q_PROPERTY(bool isReadingDisc READ isReadingDisc BINDABLE bindableIsReadingDisc)
    Q_PROPERTY(bool isWritingDisc READ isWritingDisc BINDABLE bindableIsWritingDisc)
    Q_PROPERTY(QString discError READ discError BINDABLE bindableDiscError)
    Q_PROPERTY(QString operationMessage READ operationMessage BINDABLE bindableOperationMessage)

public:
    // Works through the given USB access, which the demo and the tests simulate.
    NetMDStore(Usb &usb, Settings &settings);
    ~NetMDStore() override;

    // Looks for recorders every two seconds, connects to one that stands alone and reads its disc.
    void startMonitoring();
    // For the end of the program: stops what runs, and waits for the disconnect a short time at most.
    void stopMonitoring();

    const NetMDStatusSnapshot &status() const { return m_status.value(); }
    QBindable<NetMDStatusSnapshot> bindableStatus() { return &m_status; }
    bool isConnected() const { return m_isConnected; }
    QBindable<bool> bindableIsConnected() { return &m_isConnected; }
    // The connected recorder's model, else empty.
    QString deviceName() const { return m_deviceName; }
    QBindable<QString> bindableDeviceName() { return &m_deviceName; }

    // As last read, or as it is after the last change; none without a disc or recorder.
    const std::optional<NetMDDiscInfo> &disc() const { return m_disc.value(); }
    QBindable<std::optional<NetMDDiscInfo>> bindableDisc() { return &m_disc; }
    bool hasDisc() const { return m_hasDisc; }
    QBindable<bool> bindableHasDisc() { return &m_hasDisc; }
    // A disc is there that can be written to, and nothing else works with it.
    bool canWrite() const { return m_canWrite; }
    QBindable<bool> bindableCanWrite() { return &m_canWrite; }
    bool isReadingDisc() const { return m_isReadingDisc; }
    QBindable<bool> bindableIsReadingDisc() { return &m_isReadingDisc; }
    bool isWritingDisc() const { return m_isWritingDisc; }
    QBindable<bool> bindableIsWritingDisc() { return &m_isWritingDisc; }
    // Why the last operation failed, and what it achieved; one of them at most.
    QString discError() const { return m_discError; }
    QBindable<QString> bindableDiscError() { return &m_discError; }
    QString operationMessage() const { return m_operationMessage; }
    QBindable<QString> bindableOperationMessage() { return &m_operationMessage; }

    Q_INVOKABLE void readDisc();

    // Throws a NetMDError that says what is missing when no tracks can be recorded at all. To be asked before
    // any audio is prepared.
    QCoro::Task<void> checkRecordingKeys();

    // Records the tracks at the end of the disc, gives the disc its title and reads it again.
    //   co_await store.transfer(std::move(tracks), title, progress, stop);
    // "progress" is called from another thread. Throws Cancelled, or an Error that says what happened; what was
    // recorded until then stays on the disc.
    QCoro::Task<void> transfer(std::vector<NetMDEncodedTrack> tracks, QString discTitle,
        std::function<void(NetMDTransferProgress)> progress, std::stop_token stop);

    // A workflow session that owns the store has it to itself. True when it was free or already owned by it.
    bool claimWorkflowOwnership(const QString &sessionID);
    QString workflowOwnerSessionID() const { return m_workflowOwnerSessionID; }
    void setWorkflowOwnerSessionID(const QString &sessionID) { m_workflowOwnerSessionID = sessionID; }
    QBindable<QString> bindableWorkflowOwnerSessionID() { return &m_workflowOwnerSessionID; }

    // For the session that owns the store. Both return the disc as it is afterwards.
    QCoro::Task<NetMDDiscInfo> readDiscForWorkflow(
        QString sessionID, bool preserveExistingOnFailure, bool exposeFailure, std::stop_token stop);
    QCoro::Task<NetMDDiscInfo> eraseDiscForWorkflow(QString sessionID);

private:
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, NetMDStatusSnapshot, m_status)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isConnected)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_deviceName)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, std::optional<NetMDDiscInfo>, m_disc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_hasDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_canWrite)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isReadingDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isWritingDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_discError)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_operationMessage)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_workflowOwnerSessionID)
};

} // namespace Orvane
