#pragma once

#include "base/serialqueue.h"
#include "transferaudioconverter.h"
#include "transferprogress.h"
#include "transfertitles.h"

#include <QCoroTask>
#include <QObject>

namespace Orvane {

class NetMDStore;

// What a recording works with, whatever the user changes meanwhile.
struct TransferOrder
{
    // The whole list, and the places of those tracks in it that are to be recorded.
    QList<TransferTrack> list;
    std::vector<int> places;
    TransferTargetMode mode = TransferTargetMode::SpStereo;
    QString discTitle;
    bool prefixTrackNumbers = false;
    std::optional<TransferLabelContext> labelContext;
    // Of the workflow that records, onto an empty disc alone; else empty.
    QString workflowSessionID;

    QList<TransferTrack> tracks() const;
};

// One recording: from the files of a transfer list to the tracks on the disc. What it still has to report
// when it goes away is dropped.
class TransferJob : public QObject
{
    Q_OBJECT

public:
    // Converts on the queue. Both must outlive it.
    TransferJob(TransferOrder order, NetMDStore &recorder, SerialQueue &queue);

    // The list with the tracks' real lengths, as soon as they are known, and with what is on the disc.
    const TransferOrder &order() const { return m_order; }

    // Throws what keeps every track from the disc; the report tells of everything else.
    QCoro::Task<NetMDTransferReport> run(std::stop_token stop);

    // Why the recorder can't record in this mode; empty when it can.
    static QString refusal(const NetMDStore &recorder, TransferTargetMode mode);
    // Throws what refuses a whole recording and can be told without its audio; the room is a matter of its
    // own.
    static QCoro::Task<TransferTitles> check(
        TransferOrder order, std::optional<NetMDDiscInfo> disc, NetMDStore &recorder);
    static void requireRoom(double seconds, TransferTargetMode mode, const NetMDDiscInfo &disc);

    // A recorder that a workflow has claimed reads no disc by itself, not even after a loose contact.
    // Whatever lies in it then must still be the workflow's empty disc.
    static QCoro::Task<void> requireEmptyDisc(NetMDStore &recorder, QString sessionID, std::stop_token stop);

signals:
    void progressed(const Orvane::TransferProgress &progress);
    void lengthsKnown();

private:
    // The user may be reading or changing the disc.
    QCoro::Task<void> waitForRecorder(std::stop_token stop);
    QCoro::Task<std::vector<double>> validate(std::stop_token stop);
    QCoro::Task<std::vector<NetMDEncodedTrack>> convert(TransferTitles titles, std::stop_token stop);
    void noteRecorded(const NetMDTransferReport &report, int tracksBefore, const QStringList &titles);

    void show(const TransferProgress &progress);
    void showPreparation(TransferWorkflowStage stage, const QString &text);
    // Shows how far the preparation is, from any thread.
    TransferAudioConverter::AlbumProgressHandler preparationProgress(const QString &text);
    void showRecording(const NetMDTransferProgress &report);

    TransferOrder m_order;
    NetMDStore &m_recorder;
    SerialQueue &m_queue;
    TransferProgress m_progress;
};

} // namespace Orvane
