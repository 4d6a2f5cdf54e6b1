#pragma once

#include "netmddiscmemory.h"
#include "netmdencodedtrack.h"
#include "netmdservice.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/job.h"
#include "base/serialqueue.h"
#include "base/workflowclaim.h"
#include "library/netmddiscinfo.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QTimer>
#include <QtQmlIntegration>

#include <functional>
#include <mutex>

namespace Orvane {

class Settings;

// The recorder and its disc as the program sees them. One operation at a time works with the disc; a second
// one is refused, never queued.
class NetMDStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    Q_PROPERTY(bool isConnected READ isConnected BINDABLE bindableIsConnected)
    Q_PROPERTY(QString deviceName READ deviceName BINDABLE bindableDeviceName)
    Q_PROPERTY(bool hasDisc READ hasDisc BINDABLE bindableHasDisc)
    Q_PROPERTY(bool isReadingDisc READ isReadingDisc BINDABLE bindableIsReadingDisc)
    Q_PROPERTY(bool isWritingDisc READ isWritingDisc BINDABLE bindableIsWritingDisc)
    Q_PROPERTY(bool isRecording READ isRecording BINDABLE bindableIsRecording)
    Q_PROPERTY(bool canRead READ canRead BINDABLE bindableCanRead)
    Q_PROPERTY(bool canWrite READ canWrite BINDABLE bindableCanWrite)
    Q_PROPERTY(bool canEdit READ canEdit BINDABLE bindableCanEdit)
    Q_PROPERTY(double readProgress READ readProgress BINDABLE bindableReadProgress)
    Q_PROPERTY(QString activity READ activity BINDABLE bindableActivity)
    Q_PROPERTY(QString discError READ discError BINDABLE bindableDiscError)
    Q_PROPERTY(QString recordingKeyFile READ recordingKeyFile BINDABLE bindableRecordingKeyFile)
    Q_PROPERTY(bool canChooseRecordingKeyFile READ canChooseRecordingKeyFile BINDABLE
            bindableCanChooseRecordingKeyFile)
    Q_PROPERTY(QString recordingKeyProblem READ recordingKeyProblem BINDABLE bindableRecordingKeyProblem)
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
    // Why the recorder that was found can't be connected.
    QString connectionError() const { return m_connectionError; }
    QBindable<QString> bindableConnectionError() { return &m_connectionError; }
    // The reason is that the user may not use the device.
    bool lacksPermission() const { return m_lacksPermission; }

    // As last read, or as it is after the last change; none without a disc or recorder.
    const std::optional<NetMDDiscInfo> &disc() const { return m_disc.value(); }
    QBindable<std::optional<NetMDDiscInfo>> bindableDisc() { return &m_disc; }
    // Goes up with each disc that isn't the one from before. Edits, recordings and a recorder that was away
    // for a moment leave it as it is; so do two empty discs, which nothing tells apart.
    int discChanges() const { return m_discChanges; }
    bool hasDisc() const { return m_hasDisc; }
    QBindable<bool> bindableHasDisc() { return &m_hasDisc; }
    bool isReadingDisc() const { return m_isReadingDisc; }
    QBindable<bool> bindableIsReadingDisc() { return &m_isReadingDisc; }
    bool isWritingDisc() const { return m_isWritingDisc; }
    QBindable<bool> bindableIsWritingDisc() { return &m_isWritingDisc; }
    // Whether what is being written is audio: the program asks before it quits.
    bool isRecording() const { return m_isRecording; }
    QBindable<bool> bindableIsRecording() { return &m_isRecording; }
    bool canRead() const { return m_canRead; }
    QBindable<bool> bindableCanRead() { return &m_canRead; }
    // A disc is there that can be written to, and nothing else works with it.
    bool canWrite() const { return m_canWrite; }
    QBindable<bool> bindableCanWrite() { return &m_canWrite; }
    // The same, and no workflow has the disc to itself.
    bool canEdit() const { return m_canEdit; }
    QBindable<bool> bindableCanEdit() { return &m_canEdit; }

    // Of the disc being read, 0 to 1.
    double readProgress() const { return m_readProgress; }
    QBindable<double> bindableReadProgress() { return &m_readProgress; }
    // What is being done to the disc right now.
    QString activity() const { return m_activity; }
    QBindable<QString> bindableActivity() { return &m_activity; }
    // Why the last operation failed, and what it achieved; one of them at most. That a change failed stays to
    // be read until the user does something else.
    QString discError() const { return m_discError; }
    QBindable<QString> bindableDiscError() { return &m_discError; }
    QString operationMessage() const { return m_operationMessage; }
    QBindable<QString> bindableOperationMessage() { return &m_operationMessage; }

    Q_INVOKABLE void readDisc();
    // Ends the reading of a disc; changes to it are always finished.
    Q_INVOKABLE void cancelReading();

    // What the user does to the disc. Tracks are counted from 1. Each ends in operationMessage or discError,
    // with the disc read again.
    Q_INVOKABLE void renameDisc(const QString &title);
    Q_INVOKABLE void renameTrack(int track, const QString &title);
    Q_INVOKABLE void moveTrack(int from, int to);
    Q_INVOKABLE void eraseTrack(int track);
    // Puts the tracks from first to last into one group; without a name, into none.
    Q_INVOKABLE void groupTracks(int first, int last, const QString &name);
    Q_INVOKABLE void eraseDisc();

    // The file with the keys that recording needs, and what is wrong with it.
    QString recordingKeyFile() const { return m_recordingKeyFile; }
    QBindable<QString> bindableRecordingKeyFile() { return &m_recordingKeyFile; }
    QString recordingKeyProblem() const { return m_recordingKeyProblem; }
    QBindable<QString> bindableRecordingKeyProblem() { return &m_recordingKeyProblem; }
    // Not while a workflow has the recorder: it may have erased a disc already, trusting in the keys.
    bool canChooseRecordingKeyFile() const { return m_canChooseRecordingKeyFile; }
    QBindable<bool> bindableCanChooseRecordingKeyFile() { return &m_canChooseRecordingKeyFile; }
    Q_INVOKABLE void chooseRecordingKeyFile(const QUrl &file);

    // Throws a NetMDError that says what is missing when no tracks can
    // be recorded at all. To be asked before any audio is prepared.
    QCoro::Task<void> checkRecordingKeys();

    // Records the tracks at the end of the disc, gives the disc its title and reads it again.
    //   const NetMDTransferReport report = co_await store.transfer(std::move(tracks), title, progress, stop);
    // "progress" is called from another thread. Throws nothing: the report says what is on the disc, and why
    // not all of it, also when nothing was recorded at all.
    QCoro::Task<NetMDTransferReport> transfer(std::vector<NetMDEncodedTrack> tracks, QString discTitle,
        std::function<void(NetMDTransferProgress)> progress, std::stop_token stop);

    WorkflowClaim &workflowClaim() { return m_workflowClaim; }

    // For the session that owns the store. Both return the disc as it is afterwards.
    QCoro::Task<Outcome<NetMDDiscInfo>> readDiscForWorkflow(
        QString sessionID, bool preserveExistingOnFailure, bool exposeFailure, std::stop_token stop);
    QCoro::Task<Outcome<NetMDDiscInfo>> eraseDiscForWorkflow(QString sessionID);

private:
    enum class Kind { Reading, Editing, Recording };

    // One operation on the disc.
    struct Operation
    {
        Kind kind;
        // What the user reads meanwhile and afterwards.
        QString activity;
        QString result;
        // In the diagnostics; empty for one that another module records there.
        QString name;
        // What is done to the disc before it is read, on the service's thread; none for a mere reading.
        std::function<void(const std::stop_token &)> change;
        bool preservesDiscOnFailure = false;
        bool exposesFailure = true;
        bool isAskedFor = true;
    };

    // Returns the disc as it is afterwards.
    QCoro::Task<Outcome<NetMDDiscInfo>> perform(Operation operation, std::stop_token stop);
    QCoro::Task<void> performForUser(Operation operation, std::stop_token stop);
    void begin(const Operation &operation);
    void end(const Operation &operation, const Outcome<NetMDDiscInfo> &outcome);
    QCoro::Task<Outcome<NetMDDiscInfo>> readContents(int attempts);
    void show(const NetMDDiscInfo &disc, bool mayBeAnother);
    // After a failure: finds out which recorder is there.
    QCoro::Task<void> lookForRecorder(std::shared_ptr<const Error> failure);
    QCoro::Task<void> refresh();
    QCoro::Task<void> connectFoundRecorder();
    // Notices when the disc is taken out, and reads the next one.
    QCoro::Task<void> watchDisc();

    using Change = std::function<void(NetMDWriteService &, const NetMDDiscInfo &)>;
    static Operation readOperation();
    Operation editOperation(
        const QString &name, const QString &activity, const QString &result, Change change);
    Operation eraseOperation();
    void startForUser(Operation operation);
    void readUnasked();
    bool hasTrack(int track) const
    {
        return m_disc.value() && track >= 1 && track <= int(m_disc->tracks.size());
    }
    QCoro::Task<void> examineRecordingKeys(std::stop_token stop);
    bool isBusy() const { return m_isReadingDisc || m_isWritingDisc; }
    void setStatus(const NetMDStatusSnapshot &status);
    void noteProgress(const NetMDReadProgress &progress);
    void showProgress();

    Settings &m_settings;
    WorkflowClaim m_workflowClaim;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, NetMDStatusSnapshot, m_status)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isConnected)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_deviceName)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_connectionError)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, std::optional<NetMDDiscInfo>, m_disc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_hasDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isReadingDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isWritingDisc)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_isRecording)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_canRead)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_canWrite)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_canEdit)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, double, m_readProgress)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_activity)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_discError)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_operationMessage)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_recordingKeyFile)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, bool, m_canChooseRecordingKeyFile)
    Q_OBJECT_BINDABLE_PROPERTY(NetMDStore, QString, m_recordingKeyProblem)
    Bindings m_bindings;

    // The service's thread writes the latest progress, a timer shows it.
    std::mutex m_progressLock;
    std::optional<NetMDReadProgress> m_latestProgress;
    QTimer m_progressTimer;

    QTimer m_monitoringTimer;
    // Searches to let pass before a recorder that refused is tried again.
    int m_pausedSearches = 0;
    bool m_isEnding = false;
    bool m_lacksPermission = false;
    // Whether discError tells of a change rather than a reading.
    bool m_isChangeFailure = false;
    // The recorder was last seen without a disc.
    bool m_isDiscMissing = false;
    // Not every recorder may answer that between operations.
    bool m_tellsWhetherDiscIsThere = true;
    NetMDDiscMemory m_lastDisc;
    int m_discChanges = 0;
    // Of the operation under way.
    std::stop_source m_operationStop;

    NetMDService m_service;
    SerialQueue m_queue;
    Job m_monitoring;
    Job m_operation;
    Job m_keyCheck;
};

} // namespace Orvane
