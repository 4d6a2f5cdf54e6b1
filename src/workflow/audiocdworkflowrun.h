#pragma once

#include "audiocdworkflowalbum.h"
#include "audiocdworkflowstate.h"

#include "base/serialqueue.h"

#include <QObject>
#include <QPromise>

namespace Orvane {

class AudioCDBackupStore;
class CDRipperStore;
class DiscLibraryStore;
class MusicLibraryStore;
class NetMDStore;
class OpticalDrives;
class TransferStore;

// The modules that a run drives.
struct AudioCDWorkflowModules
{
    OpticalDrives &drives;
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
    AudioCDInfo disc;
    // For a rip or a transfer.
    MetadataEditorCommit metadata;
    TransferTargetMode mode = TransferTargetMode::SpStereo;
    bool automaticallyErasesMiniDisc = false;
    bool addsRipToMusicLibrary = false;
    bool addsMiniDiscToCollection = false;
    // Where audio waits that is only ripped to be recorded.
    QString stagingFolder;
    // Of the run before.
    MiniDiscRecord miniDiscRecord;

    bool has(AudioCDWorkflowStep step) const;
};

// One run: from the CD in the drive to everything that was ticked. The modules and the drive are claimed for
// its session.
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
    // For the next run: one that failed leaves a disc that no record matches any more.
    const MiniDiscRecord &miniDiscRecord() const { return m_miniDiscRecord; }

signals:
    void changed(const Orvane::AudioCDWorkflowState &state);

private:
    using Step = AudioCDWorkflowStep;
    using State = AudioCDWorkflowState;
    using MiniDisc = AudioCDWorkflowMiniDiscState;

    // Throws what ends the run early.
    QCoro::Task<void> perform(std::stop_token stop);
    QCoro::Task<void> prepareMiniDiscForTransfer(std::stop_token stop);
    // Throws what would keep the album from the disc, once that is empty.
    QCoro::Task<void> checkPrerequisites(NetMDDiscInfo disc, std::stop_token stop);
    QCoro::Task<void> checkSource(std::stop_token stop);
    QCoro::Task<void> eraseMiniDisc(NetMDDiscInfo before, std::stop_token stop);
    QCoro::Task<void> awaitEraseConfirmation(std::stop_token stop);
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
    // Where the audio for the MiniDisc goes.
    QString ripFolder() const;
    void show(State::ActiveSubsystem subsystem, MiniDisc::Kind miniDisc);
    void showReady(const NetMDDiscInfo &disc);
    void tellChange() { emit changed(m_state); }

    const AudioCDWorkflowModules m_modules;
    AudioCDWorkflowOrder m_order;
    AudioCDWorkflowState m_state;
    SerialQueue &m_queue;
    std::optional<QPromise<bool>> m_eraseQuestion;
    // Music is still on the disc, and everything that fails before it goes must say so.
    bool m_isEraseDue = false;
    MiniDiscRecord m_miniDiscRecord;
};

} // namespace Orvane
