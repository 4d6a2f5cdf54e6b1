#pragma once

#include "audiocdworkflowrun.h"

#include "base/bindingroom.h"
#include "base/job.h"
#include "opticaldisc/opticaldrives.h"

#include <QObjectBindableProperty>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// What there is of a backup of the CD in the drive.
struct AudioCDWorkflowBackupStatus
{
    enum Kind {
        NotAvailable,
        Available,
        PreExisting,
        CreatedCurrent,
        Incomplete,
        Running,
        Completed,
        Failed
    };

    Kind kind = NotAvailable;
    QString failure;
};

// One supervised run from the CD to the finished MiniDisc: which steps it takes, and how it goes.
class AudioCDWorkflowStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    Q_PROPERTY(
        bool includesBackup READ includesBackup WRITE setIncludesBackup BINDABLE bindableIncludesBackup)
    Q_PROPERTY(bool includesRip READ includesRip WRITE setIncludesRip BINDABLE bindableIncludesRip)
    Q_PROPERTY(bool includesTransfer READ includesTransfer WRITE setIncludesTransfer BINDABLE
            bindableIncludesTransfer)
    Q_PROPERTY(bool automaticallyErasesMiniDisc READ automaticallyErasesMiniDisc WRITE
            setAutomaticallyErasesMiniDisc BINDABLE bindableAutomaticallyErasesMiniDisc)
    Q_PROPERTY(bool addsRipToMusicLibrary READ addsRipToMusicLibrary WRITE setAddsRipToMusicLibrary BINDABLE
            bindableAddsRipToMusicLibrary)
    Q_PROPERTY(bool addsMiniDiscToCollection READ addsMiniDiscToCollection WRITE setAddsMiniDiscToCollection
            BINDABLE bindableAddsMiniDiscToCollection)
    Q_PROPERTY(bool isRunning READ isRunning BINDABLE bindableIsRunning)

public:
    // The modules must outlive it.
    explicit AudioCDWorkflowStore(const AudioCDWorkflowModules &modules);
    ~AudioCDWorkflowStore() override;

    const AudioCDWorkflowModules &modules() const { return m_modules; }

    // A change forgets what the last run has left to be read.
    bool includesBackup() const { return m_includesBackup; }
    void setIncludesBackup(bool includes);
    QBindable<bool> bindableIncludesBackup() { return &m_includesBackup; }
    bool includesRip() const { return m_includesRip; }
    void setIncludesRip(bool includes);
    QBindable<bool> bindableIncludesRip() { return &m_includesRip; }
    bool includesTransfer() const { return m_includesTransfer; }
    void setIncludesTransfer(bool includes);
    QBindable<bool> bindableIncludesTransfer() { return &m_includesTransfer; }
    bool hasSelection() const { return !selectedSteps().empty(); }

    bool automaticallyErasesMiniDisc() const { return m_automaticallyErasesMiniDisc; }
    void setAutomaticallyErasesMiniDisc(bool erases) { m_automaticallyErasesMiniDisc = erases; }
    QBindable<bool> bindableAutomaticallyErasesMiniDisc() { return &m_automaticallyErasesMiniDisc; }
    bool addsRipToMusicLibrary() const { return m_addsRipToMusicLibrary; }
    void setAddsRipToMusicLibrary(bool adds) { m_addsRipToMusicLibrary = adds; }
    QBindable<bool> bindableAddsRipToMusicLibrary() { return &m_addsRipToMusicLibrary; }
    bool addsMiniDiscToCollection() const { return m_addsMiniDiscToCollection; }
    void setAddsMiniDiscToCollection(bool adds) { m_addsMiniDiscToCollection = adds; }
    QBindable<bool> bindableAddsMiniDiscToCollection() { return &m_addsMiniDiscToCollection; }

    const AudioCDWorkflowState &state() const { return m_state.value(); }
    QBindable<AudioCDWorkflowState> bindableState() { return &m_state; }
    bool isRunning() const { return m_isRunning; }
    QBindable<bool> bindableIsRunning() { return &m_isRunning; }
    // Of the run, or of the last one that ended with a result; null for none, or when it had no use for
    // titles.
    const MetadataEditorCommit *metadataSnapshot() const;
    // The mode in which a run records, fixed at its start; the user's choice while none does.
    TransferTargetMode targetMode() const;

    // What the run says of a disc counts until another one is there.
    bool hasRunsCD() const;
    bool hasRunsMiniDisc() const;
    // As the run leaves it, and after that as it is.
    AudioCDWorkflowMiniDiscState miniDisc() const;

    // A CD with tracks, known to the modules that are to work with it.
    bool hasReadableDisc() const;
    // A disc or the backup's folder is still being looked at, and the run would miss something.
    bool isPreparingPrerequisites() const;
    AudioCDWorkflowBackupStatus backupStatus() const;

    // What keeps it from running is told through the state.
    Q_INVOKABLE void start();
    // The reason may be gone: something that a run needs was changed.
    void forgetRefusal();
    // Ends the run as soon as nothing can be damaged by it.
    Q_INVOKABLE void cancel() { m_job.cancel(); }
    // To the question whether the MiniDisc's tracks may go; a no cancels the run.
    Q_INVOKABLE void confirmMiniDiscErase();

    bool canEjectCD() const;
    Q_INVOKABLE void ejectCD();
    // Why the last eject failed; empty when it didn't.
    QString ejectErrorMessage() const { return m_ejectErrorMessage; }
    QBindable<QString> bindableEjectErrorMessage() { return &m_ejectErrorMessage; }

private:
    std::vector<AudioCDWorkflowStep> selectedSteps() const;
    void synchronizeSelection();
    void noteCDChange();
    const AudioCDInfo &insertedCD() const;
    // The first reason against a run; empty when there is none.
    QString validatePrerequisites() const;
    QString validateMiniDisc() const;
    QString validateDestinations() const;
    std::optional<MetadataEditorCommit> takeMetadata() const;
    bool claimModules(const QString &sessionID, bool withRecorder);
    void releaseModules(const QString &sessionID);
    void failPreflight(const QString &reason);
    QCoro::Task<void> perform(std::stop_token stop);
    QCoro::Task<void> eject(std::stop_token stop);

    const AudioCDWorkflowModules m_modules;
    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_includesBackup)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_includesRip)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_includesTransfer)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_automaticallyErasesMiniDisc)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_addsRipToMusicLibrary)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_addsMiniDiscToCollection)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, AudioCDWorkflowState, m_state)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, bool, m_isRunning)
    Q_OBJECT_BINDABLE_PROPERTY(AudioCDWorkflowStore, QString, m_ejectErrorMessage)

    AudioCDWorkflowOrder m_order;
    // That of the last run, as NetMDStore::discChanges() counts them.
    int m_miniDisc = 0;
    // Of the CD's drive, for the whole run.
    DriveReservation m_drive;
    std::unique_ptr<AudioCDWorkflowRun> m_run;
    SerialQueue m_queue;
    Job m_ejection;
    Job m_job;
};

} // namespace Orvane
