#pragma once

#include "backupcreation.h"
#include "backupdisc.h"
#include "sectordiagnostic.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/formats.h"
#include "base/workflowclaim.h"

#include <QElapsedTimer>
#include <QUrl>

namespace Orvane {

class Settings;

// How far a backup's image is; without sectors there is none.
struct AudioCDBackupProgress
{
    Q_GADGET
    QML_VALUE_TYPE(audioCDBackupProgress)
    Q_PROPERTY(int processedSectors MEMBER processedSectors CONSTANT)
    Q_PROPERTY(int totalSectors MEMBER totalSectors CONSTANT)
    // "251,0 MB"
    Q_PROPERTY(QString dataSize READ dataSize CONSTANT)
    // The next sector to be read.
    Q_PROPERTY(int currentLBA READ currentLBA CONSTANT)
    // "01:02:05"
    Q_PROPERTY(QString elapsedTime READ elapsedTime CONSTANT)

public:
    int firstLBA = 0;
    int processedSectors = 0;
    int totalSectors = 0;
    double elapsedSeconds = 0;

    QString dataSize() const { return byteCountText(qint64(processedSectors) * bytesPerSector); }
    int currentLBA() const { return firstLBA + processedSectors; }
    QString elapsedTime() const;

    bool operator==(const AudioCDBackupProgress &) const = default;
};

// The CD in the drive on its way to an exact image.
class AudioCDBackupStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    Q_PROPERTY(Orvane::BackupDisc *disc READ disc CONSTANT)
    Q_PROPERTY(QString statusText READ statusText BINDABLE bindableStatusText)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)
    Q_PROPERTY(bool canRefresh READ canRefresh BINDABLE bindableCanRefresh)
    Q_PROPERTY(bool canEject READ canEject BINDABLE bindableCanEject)

    // Empty when none is chosen.
    Q_PROPERTY(QString destinationPath READ destinationPath BINDABLE bindableDestinationPath)
    // The disc's own folder below it; empty without a disc.
    Q_PROPERTY(QString backupFolder READ backupFolder BINDABLE bindableBackupFolder)
    Q_PROPERTY(bool hasBackup READ hasBackup BINDABLE bindableHasBackup)
    // What keeps a backup from starting; empty when nothing does, and while one runs.
    Q_PROPERTY(QString backupAvailabilityReason READ backupAvailabilityReason BINDABLE
            bindableBackupAvailabilityReason)
    Q_PROPERTY(bool canCreateBackup READ canCreateBackup BINDABLE bindableCanCreateBackup)
    Q_PROPERTY(bool isCreatingBackup READ isCreatingBackup BINDABLE bindableIsCreatingBackup)
    // Says while a backup runs that it ends with the page; empty for a workflow's, which goes on.
    Q_PROPERTY(QString leavingNotice READ leavingNotice BINDABLE bindableLeavingNotice)
    Q_PROPERTY(Orvane::AudioCDBackupProgress progress READ progress BINDABLE bindableProgress)
    Q_PROPERTY(Orvane::AudioCDBackupResult result READ result BINDABLE bindableResult)

    Q_PROPERTY(Orvane::NativeCDSectorDiagnostic diagnostic READ diagnostic BINDABLE bindableDiagnostic)
    Q_PROPERTY(QString diagnosticError READ diagnosticError BINDABLE bindableDiagnosticError)
    Q_PROPERTY(bool isRunningDiagnostic READ isRunningDiagnostic BINDABLE bindableIsRunningDiagnostic)
    Q_PROPERTY(bool canRunDiagnostic READ canRunDiagnostic BINDABLE bindableCanRunDiagnostic)

public:
    AudioCDBackupStore(OpticalDrives &drives, MusicBrainzService &musicBrainz, Settings &settings);
    ~AudioCDBackupStore() override;

    BackupDisc *disc() { return &m_disc; }

    // While the screen is shown: the disc is followed as it comes and goes. When it closes, the backup that
    // was started there ends; a workflow's goes on.
    Q_INVOKABLE void startMonitoring();
    Q_INVOKABLE void stopMonitoring();
    Q_INVOKABLE void refresh() { m_disc.refresh(); }

    // Nobody else may start a backup, eject the disc or change the destination while it is held.
    WorkflowClaim &workflowClaim() { return m_workflowClaim; }
    void suspendAutomaticRefreshForWorkflow() { m_disc.session().suspend(); }
    void resumeAutomaticRefreshAfterWorkflow() { m_disc.session().resume(); }
    bool hasDestinationAccessForWorkflow() const;

    QString statusText() const { return m_statusText; }
    QBindable<QString> bindableStatusText() { return &m_statusText; }
    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }
    bool canRefresh() const { return m_canRefresh; }
    QBindable<bool> bindableCanRefresh() { return &m_canRefresh; }
    bool canEject() const { return m_canEject; }
    QBindable<bool> bindableCanEject() { return &m_canEject; }
    Q_INVOKABLE void ejectDisc();

    QString destinationPath() const { return m_destinationPath; }
    QBindable<QString> bindableDestinationPath() { return &m_destinationPath; }
    Q_INVOKABLE void setDestination(const QUrl &folder);
    QString backupFolder() const { return m_backupFolder; }
    QBindable<QString> bindableBackupFolder() { return &m_backupFolder; }
    // Looks there again; others may have changed it.
    Q_INVOKABLE void checkDestination();
    // Unknown without a disc or a destination, and until the disk has answered.
    std::optional<AudioCDBackupPresence> backupPresence() const { return m_presence; }
    QBindable<std::optional<AudioCDBackupPresence>> bindableBackupPresence() { return &m_presence; }
    bool hasBackup() const { return m_hasBackup; }
    QBindable<bool> bindableHasBackup() { return &m_hasBackup; }

    QString backupAvailabilityReason() const { return m_availabilityReason; }
    QBindable<QString> bindableBackupAvailabilityReason() { return &m_availabilityReason; }
    bool canCreateBackup() const { return m_canCreateBackup; }
    QBindable<bool> bindableCanCreateBackup() { return &m_canCreateBackup; }
    bool isCreatingBackup() const { return m_isCreatingBackup; }
    QBindable<bool> bindableIsCreatingBackup() { return &m_isCreatingBackup; }
    QString leavingNotice() const { return m_leavingNotice; }
    QBindable<QString> bindableLeavingNotice() { return &m_leavingNotice; }
    Q_INVOKABLE void createBackup();
    // A workflow's, too.
    Q_INVOKABLE void cancelBackup();

    // Whether a backup could begin now, with room for all of it. To be asked before anything is given up for
    // it.
    QCoro::Task<Outcome<std::monostate>> checkBackupForWorkflow();
    // For the session that owns the store. Its failure is told here only.
    QCoro::Task<Outcome<AudioCDBackupResult>> backUpForWorkflow(QString sessionID, std::stop_token stop);
    AudioCDBackupProgress progress() const { return m_progress; }
    QBindable<AudioCDBackupProgress> bindableProgress() { return &m_progress; }
    AudioCDBackupResult result() const { return m_result; }
    QBindable<AudioCDBackupResult> bindableResult() { return &m_result; }
    Q_INVOKABLE void revealBackup() const;

    // Of the drive that holds the disc.
    NativeCDSectorDiagnostic diagnostic() const { return m_diagnostic; }
    QBindable<NativeCDSectorDiagnostic> bindableDiagnostic() { return &m_diagnostic; }
    QString diagnosticError() const { return m_diagnosticError; }
    QBindable<QString> bindableDiagnosticError() { return &m_diagnosticError; }
    bool isRunningDiagnostic() const { return m_isRunningDiagnostic; }
    QBindable<bool> bindableIsRunningDiagnostic() { return &m_isRunningDiagnostic; }
    bool canRunDiagnostic() const { return m_canRunDiagnostic; }
    QBindable<bool> bindableCanRunDiagnostic() { return &m_canRunDiagnostic; }
    Q_INVOKABLE void runDiagnostic();

private:
    void bindAvailability();
    void forgetResults();
    QCoro::Task<void> eject(std::stop_token stop);
    void updatePlan();
    QCoro::Task<void> lookForBackup(std::optional<AudioCDBackupPlan> plan, std::stop_token stop);
    static QString claimedText();
    QCoro::Task<void> backUpForUser(std::stop_token stop);
    QCoro::Task<Outcome<AudioCDBackupResult>> backUp(std::stop_token stop);
    void begin(const DiscTableOfContents &toc);
    void end(const Outcome<AudioCDBackupResult> &result);
    QCoro::Task<void> diagnose(AudioCDInfo disc, NativeOpticalDrive drive, std::stop_token stop);
    // Takes the drive for a job of this store's.
    Outcome<std::monostate> reserveDrive();
    void releaseDrive();
    void showProgress();

    OpticalDrives &m_drives;
    Settings &m_settings;
    WorkflowClaim m_workflowClaim;
    BackupDisc m_disc;
    DriveReservation m_reservation;
    // Of the backup under way.
    std::stop_source m_backupStop;
    // The user left the screen while it ran.
    bool m_isAbandoned = false;
    // The worker's thread writes how many sectors are done, a timer shows it.
    std::atomic<int> m_processedSectors = 0;
    QElapsedTimer m_elapsed;
    QTimer m_progressTimer;

    // Of the last backup or eject; empty when the disc's own state counts.
    QProperty<QString> m_jobStatus;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_statusText)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_errorMessage)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_canRefresh)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_canEject)
    QPropertyNotifier m_stateNotifier;

    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_destinationPath)
    QProperty<std::optional<AudioCDBackupPlan>> m_plan;
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_backupFolder)
    QProperty<std::optional<AudioCDBackupPresence>> m_presence;
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_hasBackup)
    // What keeps this disc's backup from going there, whoever has the drive; empty when nothing does.
    QProperty<QString> m_hindrance;
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_availabilityReason)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_canCreateBackup)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_isCreatingBackup)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_leavingNotice)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, AudioCDBackupProgress, m_progress)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, AudioCDBackupResult, m_result)

    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, NativeCDSectorDiagnostic, m_diagnostic)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, QString, m_diagnosticError)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_isRunningDiagnostic)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDBackupStore, bool, m_canRunDiagnostic)
    Bindings m_bindings;

    SerialQueue m_queue;
    // A folder on the network may take its time.
    SerialQueue m_destinationQueue;
    Job m_destinationJob;
    Job m_ejection;
    Job m_job;
};

} // namespace Orvane
