#pragma once

#include "base/bindingroom.h"
#include "base/job.h"
#include "base/serialqueue.h"
#include "base/workflowclaim.h"
#include "library/labelsetworkflowdraft.h"
#include "transferjob.h"
#include "transfermarks.h"
#include "transferselection.h"

#include <QObject>
#include <QProperty>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

class NetMDStore;
struct NetMDDiscInfo;
class Settings;

// The list of tracks that is to be recorded, and the recording
// itself: from the chosen files to the finished disc.
class TransferStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(QString discTitle READ discTitle WRITE setDiscTitle BINDABLE bindableDiscTitle)
    Q_PROPERTY(bool prefixTrackNumbers READ prefixTrackNumbers WRITE setPrefixTrackNumbers BINDABLE
            bindablePrefixTrackNumbers)
    Q_PROPERTY(Orvane::TransferProgress progress READ progress BINDABLE bindableProgress)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)
    Q_PROPERTY(QString resultMessage READ resultMessage BINDABLE bindableResultMessage)
    Q_PROPERTY(bool isAnalyzing READ isAnalyzing BINDABLE bindableIsAnalyzing)
    Q_PROPERTY(bool isTransferring READ isTransferring BINDABLE bindableIsTransferring)

public:
    explicit TransferStore(Settings &settings);
    ~TransferStore() override;

    // Whose import and transfer alone are accepted.
    WorkflowClaim &workflowClaim() { return m_workflowClaim; }

    // Reads the selection in the background. It replaces the list once it is read; until then, and when it is
    // cancelled, everything stays as it was. One that is still being read is given up; during a recording the
    // new one is refused, with an error message.
    //   store.importSelection({ .paths = files, .suggestedDiscTitle = u"Mix"_s });
    void importSelection(TransferSelection selection);

    // Checks titles and files, converts the audio and records it at the end of the disc in the recorder.
    // Refusals, failures and the result are told through the properties. Goes on where a recording of the
    // same list stopped; a list that is on the disc completely is recorded once more.
    void startTransfer(NetMDStore &recorder);

    // The same for the workflow session that owns the store; failures are told here only. A recording takes
    // the mode that it is given, whatever the user chooses meanwhile, and goes onto an empty disc alone. Its
    // value is what went wrong after the last track, empty when nothing did.
    QCoro::Task<Outcome<std::monostate>> importForWorkflow(
        QString sessionID, TransferSelection selection, std::stop_token stop);
    QCoro::Task<Outcome<QString>> transferForWorkflow(
        QString sessionID, NetMDStore &recorder, TransferTargetMode mode, std::stop_token stop);
    // Throws what would refuse such a recording onto such a disc, by the tracks' titles and lengths alone.
    QCoro::Task<void> checkForWorkflow(QList<TransferTrack> tracks, QString discTitle,
        TransferTargetMode mode, NetMDDiscInfo disc, NetMDStore &recorder);

    // Stops the import or transfer under way, also a workflow's, which then says so itself.
    Q_INVOKABLE void cancel();

    const QList<TransferTrack> &tracks() const { return m_tracks.value(); }
    QBindable<QList<TransferTrack>> bindableTracks() { return &m_tracks; }
    // Every track of the list is on the disc.
    bool isRecorded() const { return areRecorded(tracks()); }
    // Of the music that is still to be recorded, whatever the mode.
    double requiredSeconds() const;
    // To be told what disc there is: what isn't on it is still to be recorded, and the result of another
    // disc's recording doesn't count.
    void compareWithDisc(const NetMDStore &recorder);
    // These three leave a track alone that is on the disc while others are still to follow it: the numbers in
    // the titles go on from there.
    Q_INVOKABLE void updateTitle(const QString &trackID, const QString &title);
    // By -1 or 1 place.
    Q_INVOKABLE void move(const QString &trackID, int offset);
    Q_INVOKABLE void remove(const QString &trackID);
    // The list that a workflow's import has replaced is back, with nothing of it recorded. Without one, the
    // workflow's stays, but for the files of a folder that is gone. What was said of their recording stays.
    void restoreListAfterWorkflow(const QString &removedFolder);

    // To be given to the disc; an empty one leaves the title that it has.
    QString discTitle() const { return m_discTitle; }
    void setDiscTitle(const QString &title) { m_discTitle = title; }
    QBindable<QString> bindableDiscTitle() { return &m_discTitle; }
    TransferTargetMode targetMode() const { return m_targetMode; }
    void setTargetMode(TransferTargetMode mode) { m_targetMode = mode; }
    QBindable<TransferTargetMode> bindableTargetMode() { return &m_targetMode; }
    bool prefixTrackNumbers() const { return m_prefixTrackNumbers; }
    void setPrefixTrackNumbers(bool prefixes);
    QBindable<bool> bindablePrefixTrackNumbers() { return &m_prefixTrackNumbers; }

    const TransferProgress &progress() const { return m_progress.value(); }
    QBindable<TransferProgress> bindableProgress() { return &m_progress; }

    // Both empty when there is nothing to tell.
    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }
    QString resultMessage() const { return m_resultMessage; }
    QBindable<QString> bindableResultMessage() { return &m_resultMessage; }
    // Of the last disc that was recorded.
    const std::optional<LabelSetWorkflowDraft> &completedLabelDraft() const
    {
        return m_completedLabelDraft.value();
    }
    QBindable<std::optional<LabelSetWorkflowDraft>> bindableCompletedLabelDraft()
    {
        return &m_completedLabelDraft;
    }
    // Hands it to who makes labels, if anybody does.
    Q_INVOKABLE void requestLabelSet();
    bool isLabelSetTaken() const;

    // Files of the last selection that could not be read.
    int analysisIssueCount() const { return m_analysisIssueCount; }
    QBindable<int> bindableAnalysisIssueCount() { return &m_analysisIssueCount; }
    // The last folder held more than fits on a disc.
    bool folderScanIncomplete() const { return m_folderScanIncomplete; }
    QBindable<bool> bindableFolderScanIncomplete() { return &m_folderScanIncomplete; }
    bool isAnalyzing() const { return m_isAnalyzing; }
    QBindable<bool> bindableIsAnalyzing() { return &m_isAnalyzing; }
    bool isTransferring() const { return m_isTransferring; }
    QBindable<bool> bindableIsTransferring() { return &m_isTransferring; }

signals:
    void labelSetRequested(const Orvane::LabelSetWorkflowDraft &draft);

private:
    bool isFixed(const TransferTrack &track) const { return track.recorded && !isRecorded(); }
    static QString claimedText();
    bool isFreeFor(const QString &workflowSessionID) const;
    bool isRefusedForWorkflow(const QString &what);
    void forgetResult();
    // Stops the operation before and makes its results void.
    std::stop_token begin();
    bool isCurrent(const std::stop_token &stop) const { return m_operation.get_token() == stop; }

    QCoro::Task<void> readForUser(TransferSelection selection, std::stop_token stop);
    QCoro::Task<Outcome<std::monostate>> readSelection(TransferSelection selection, std::stop_token stop);
    void takeOver(SelectionAnalysisOutcome outcome, const TransferSelection &selection);

    QCoro::Task<void> transferForUser(NetMDStore &recorder, std::stop_token stop);
    QCoro::Task<Outcome<QString>> transfer(
        NetMDStore &recorder, TransferTargetMode mode, QString sessionID, std::stop_token stop);
    Outcome<QString> end(
        const TransferOrder &order, const Outcome<NetMDTransferReport> &report, const NetMDStore &recorder);
    // The tracks' real lengths, and which are on the disc.
    void takeFindings(const QList<TransferTrack> &findings);
    void finish(const TransferOrder &order);
    TransferProgress idleProgress() const;

    struct ListBefore
    {
        QList<TransferTrack> tracks;
        QString discTitle;
        std::optional<TransferLabelContext> labelContext;
        int analysisIssueCount = 0;
        bool folderScanIncomplete = false;
    };
    // By which a list is known again, and whether the user has changed it.
    QStringList listTexts() const;

    Settings &m_settings;
    // While a workflow's own list is there.
    std::optional<ListBefore> m_listBefore;
    // Those of the list that a workflow has left behind.
    QStringList m_textsOfWorkflow;
    std::optional<TransferLabelContext> m_labelContext;
    WorkflowClaim m_workflowClaim;
    // Of the import or transfer under way.
    std::stop_source m_operation;
    // The disc that the recorded tracks are on, as NetMDStore::discChanges() counts them.
    int m_recordedDisc = 0;
    // A recording whose last answer got lost: the next reading tells whether it was finished.
    std::optional<TransferOrder> m_uncertainOrder;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, QList<TransferTrack>, m_tracks)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, QString, m_discTitle)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, TransferTargetMode, m_targetMode)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, bool, m_prefixTrackNumbers)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, TransferProgress, m_progress)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, QString, m_errorMessage)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, QString, m_resultMessage)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, std::optional<LabelSetWorkflowDraft>, m_completedLabelDraft)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, int, m_analysisIssueCount)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, bool, m_folderScanIncomplete)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, bool, m_isAnalyzing)
    Q_OBJECT_BINDABLE_PROPERTY(TransferStore, bool, m_isTransferring)

    SerialQueue m_queue;
    Job m_job;
};

} // namespace Orvane
