#pragma once

#include "audiocdworkflowstate.h"

#include "audio/audiocd.h"
#include "base/serialqueue.h"
#include "library/netmddiscinfo.h"
#include "metadataeditor/metadataeditordocument.h"
#include "transfer/transfermodels.h"

#include <QCoroTask>
#include <QObject>
#include <QPromise>

namespace Orvane {

class AudioCDBackupStore;
class CDRipperStore;
class DiscLibraryStore;
class MusicLibraryStore;
class NetMDStore;
class TransferStore;

// The modules that a run drives.
struct AudioCDWorkflowModules
{
    CDRipperStore &ripper;
    AudioCDBackupStore &backup;
    TransferStore &transfer;
    NetMDStore &netMD;
    MusicLibraryStore &music;
    DiscLibraryStore &collection;
};

// What a run works with, whatever the user changes meanwhile.
struct AudioCDWorkflowOrder
{
    QString sessionID;
    std::vector<AudioCDWorkflowStep> steps;
    // Both for a rip or a transfer.
    AudioCDInfo disc;
    MetadataEditorCommit metadata;
    TransferTargetMode mode = TransferTargetMode::SpStereo;
    bool automaticallyErasesMiniDisc = false;
    bool addsRipToMusicLibrary = false;
    bool addsMiniDiscToCollection = false;
    // Where audio waits that is only ripped to be recorded.
    QString stagingFolder;

    bool has(AudioCDWorkflowStep step) const;
};

// One run: from the CD in the drive to everything that was ticked. The modules are claimed for its session.
class AudioCDWorkflowRun : public QObject
{
    Q_OBJECT

public:
    // Files that it needs for itself are made and removed on the queue.
    AudioCDWorkflowRun(const AudioCDWorkflowModules &modules, AudioCDWorkflowOrder order,
        AudioCDWorkflowState state, SerialQueue &queue);

    // However it ends, the state says so, and no file is left that only the run needed.
    QCoro::Task<void> run(std::stop_token stop);

    // Whether the MiniDisc may be erased; does nothing while that isn't asked.
    void answerEraseQuestion(bool mayErase);

    const AudioCDWorkflowState &state() const { return m_state; }

signals:
    void changed(const Orvane::AudioCDWorkflowState &state);

private:
    using Step = AudioCDWorkflowStep;
    using State = AudioCDWorkflowState;
    using MiniDisc = AudioCDWorkflowMiniDiscState;

    // Throws what ends the run early.
    QCoro::Task<void> perform(std::stop_token stop);
    QCoro::Task<void> prepareMiniDiscForTransfer(std::stop_token stop);
    // That the disc, once it is empty, can take the album, and the disk the backup.
    QCoro::Task<void> checkPrerequisites(NetMDDiscInfo disc);
    QCoro::Task<void> eraseMiniDisc(NetMDDiscInfo before, std::stop_token stop);
    QCoro::Task<void> runBackup(std::stop_token stop);
    // Both return the ripped files.
    QCoro::Task<QStringList> runRip(std::stop_token stop);
    QCoro::Task<QStringList> runTemporaryRip(std::stop_token stop);
    QCoro::Task<void> importRipIntoMusicLibrary(QStringList files, QString albumFolder, std::stop_token stop);
    QCoro::Task<void> runTransfer(QStringList files, std::stop_token stop);
    // Absent when the disc can't be read any more.
    QCoro::Task<std::optional<NetMDDiscInfo>> refreshMiniDiscAfterTransfer(std::stop_token stop);
    QCoro::Task<void> importMiniDiscIntoCollection(NetMDDiscInfo disc);

    void noteCancellation();
    QCoro::Task<void> endCancelled();
    QCoro::Task<void> refreshMiniDiscAfterCancelledTransfer();
    void endFailed(const Error &error);
    QCoro::Task<void> cleanUp();

    void begin(Step step, bool representsTransferPreparation = false);
    void complete(Step step, const QString &summary);
    void show(State::ActiveSubsystem subsystem, MiniDisc::Kind miniDisc);
    void showReady(const NetMDDiscInfo &disc);
    void tellChange() { emit changed(m_state); }

    const AudioCDWorkflowModules m_modules;
    AudioCDWorkflowOrder m_order;
    AudioCDWorkflowState m_state;
    SerialQueue &m_queue;
    std::optional<QPromise<bool>> m_eraseQuestion;
    // The record of the disc as it was before; empty for none.
    QString m_collectionRecordID;
    bool m_hasErased = false;
};

} // namespace Orvane
