/*
 * Keeps the transfer list and takes it through its two long operations, reading a selection and
 * recording it, for the user or for a workflow that holds the claim. Both callers meet in
 * readSelection and transfer, which clear the former result, set a busy flag and get a stop token
 * from begin. The work itself runs elsewhere, and its findings are merged into the list by track
 * ID. Marks on the tracks tell what is on the disc; compareWithDisc renews them when a disc is
 * read, and can complete a transfer whose end was uncertain.
 */
#include "transferstore.h"

#include "base/settings.h"
#include "base/taskoutcome.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "netmd/netmdgroupheader.h"
#include "netmd/netmdstore.h"
#include "transferlabeldraft.h"

#include <QCoroFuture>
#include <QFileInfo>
#include <QMetaMethod>

#include <algorithm>
#include <utility>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Read by the constructor and written by the setter; another key would lose the stored choice.
const QString prefixKey = u"transfer.prefixTrackNumbers"_s;

// Has an error and no value. An outcome with neither means that the operation was cancelled or
// replaced by a newer one.
template <class Value>
Outcome<Value> refused(const QString &reason)
{
    Outcome<Value> outcome;
    outcome.error = std::make_shared<Error>(reason);
    return outcome;
}

// What the lost end of a recording left undone; empty when that is nothing.
QString missingTitle(const TransferOrder &order, const NetMDDiscInfo &disc)
{
    // Compared in normalized form, so that a title isn't reported as missing just because
    // normalizing has changed it.
    const QString title = NetMDGroupHeader::normalizedTransferTitle(order.discTitle);
    return title.isEmpty() || title == disc.title
        ? QString()
        : TransferStore::tr("Alle Tracks sind aufgenommen. Der Disc-Titel „%1“ fehlt noch.").arg(title);
}

} // namespace

// idleProgress reads the track list, so the list has to be initialized before m_progress.
TransferStore::TransferStore(Settings &settings)
    : m_settings(settings)
    , m_prefixTrackNumbers(settings.flag(prefixKey, false))
    , m_progress(idleProgress())
{
}

TransferStore::~TransferStore() = default;

QString TransferStore::claimedText()
{
    return tr("Der MiniDisc-Transfer wird derzeit von einem aktiven Workflow verwendet.");
}

// The empty ID is turned away first, as it would match an owner that is empty too.
bool TransferStore::isFreeFor(const QString &workflowSessionID) const
{
    return !workflowSessionID.isEmpty() && m_workflowClaim.owner() == workflowSessionID && !m_isAnalyzing
        && !m_isTransferring;
}

// For actions of the user, who has no session and therefore asks with an empty ID. The message and
// the log entry are made here, so callers just return when the answer is true.
bool TransferStore::isRefusedForWorkflow(const QString &what)
{
    if (!m_workflowClaim.refuses({}))
        return false;
    m_errorMessage = claimedText();
    logLine(AppLogger::workflow(), BetaLogCategory::Workflow,
        u"Workflow Doppelstart verhindert · "_s + what + u" · Session "_s + m_workflowClaim.owner());
    return true;
}

void TransferStore::setPrefixTrackNumbers(bool prefixes)
{
    m_prefixTrackNumbers = prefixes;
    m_settings.set(prefixKey, prefixes);
}

// Fixed tracks take no more room: of three tracks with 200 seconds each, one of them fixed, 400
// seconds are required.
double TransferStore::requiredSeconds() const
{
    double sum = 0;
    for (const TransferTrack &track : tracks())
        sum += isFixed(track) ? 0 : track.durationSeconds;
    return sum;
}

// Without a disc that was read nothing changes, neither the marks nor an order that waits for its
// outcome. During a transfer the marks alone are renewed, as the result is left to end.
void TransferStore::compareWithDisc(const NetMDStore &recorder)
{
    if (!recorder.disc())
        return;
    const auto hasMark = [](const TransferTrack &track) { return track.recorded.has_value(); };
    const bool hadMarks = std::ranges::any_of(tracks(), hasMark);
    // end notes the value of discChanges when something was recorded. Marks hold for that disc
    // alone, so they are erased when the value has moved on.
    const bool isOtherDisc = recorder.discChanges() != m_recordedDisc;
    QList<TransferTrack> list = tracks();
    if (isOtherDisc)
        std::ranges::for_each(list, [](TransferTrack &track) { track.recorded.reset(); });
    else
        list = withMarksOf(*recorder.disc(), list);
    // Written back before the outcome is decided, because finish takes its titles from the store's
    // list.
    m_tracks = list;
    if (m_isTransferring)
        return;

    // Taken out whatever follows, so the first disc that is read after the transfer decides and a
    // later one can't complete an old order.
    const std::optional<TransferOrder> order = std::exchange(m_uncertainOrder, {});
    // The IDs must agree in number and order; a list that was changed since then is no longer the
    // one that was recorded. Edited titles don't matter here.
    const bool isSameList
        = order && std::ranges::equal(list, order->list, {}, &TransferTrack::id, &TransferTrack::id);
    if (isSameList && isRecorded()) {
        finish(*order);
        // After finish, since the transfer counts as completed even when the disc's title is still
        // missing.
        m_errorMessage = missingTitle(*order, *recorder.disc());
    } else if ((hadMarks && std::ranges::none_of(list, hasMark))
        || (isOtherDisc && !resultMessage().isEmpty())) {
        // The old result no longer describes the disc: its last marks have vanished, or it belongs
        // to another disc. A list that still has one mark on the same disc keeps its result.
        forgetResult();
        m_progress = idleProgress();
    }
}

TransferProgress TransferStore::idleProgress() const
{
    return TransferProgress(TransferWorkflowStage::Idle,
        tracks().isEmpty() ? tr("Dateien oder einen Ordner auswählen.")
                           : tr("%1 Titel vorbereitet.").arg(tracks().size()));
}

void TransferStore::updateTitle(const QString &trackID, const QString &title)
{
    QList<TransferTrack> list = tracks();
    const auto track = std::ranges::find(list, trackID, &TransferTrack::id);
    // An unknown ID and a fixed track are passed over silently.
    if (track == list.end() || isFixed(*track))
        return;
    track->title = title;
    track->titleSource = TransferTitleSource::AppMetadata;
    m_tracks = list;
}

// Exchanges two places instead of shifting those between them: an offset of 2 turns A B C into C B
// A when A is moved.
void TransferStore::move(const QString &trackID, int offset)
{
    QList<TransferTrack> list = tracks();
    const auto from = std::ranges::find(list, trackID, &TransferTrack::id) - list.begin();
    const auto to = from + offset;
    // An unknown ID gives list.size() as its place. The range checks have to come before the calls
    // of at.
    if (from == list.size() || to < 0 || to >= list.size() || isFixed(list.at(from)) || isFixed(list.at(to)))
        return;
    list.swapItemsAt(from, to);
    m_tracks = list;
}

void TransferStore::remove(const QString &trackID)
{
    QList<TransferTrack> list = tracks();
    list.removeIf([&](const TransferTrack &track) { return track.id == trackID && !isFixed(track); });
    m_tracks = list;
}

// Works once for each importForWorkflow, as the saved list is taken out; another call does
// nothing.
void TransferStore::restoreListAfterWorkflow(const QString &removedFolder)
{
    std::optional<ListBefore> before = std::exchange(m_listBefore, {});
    if (!before)
        return;
    // The slash keeps a folder "/tmp/a" from matching the tracks in "/tmp/ab".
    QList<TransferTrack> list = tracks();
    list.removeIf(
        [&](const TransferTrack &track) { return track.sourcePath.startsWith(removedFolder + u'/'); });
    // There was no list to bring back, so the workflow's remaining tracks stay. Their texts are
    // noted, by which the next workflow can tell whether somebody has changed the list since.
    if (before->tracks.isEmpty() && !list.isEmpty()) {
        m_tracks = list;
        m_textsOfWorkflow = listTexts();
        return;
    }
    // The marks date from before the workflow and say nothing about the disc that is in the
    // recorder now.
    for (TransferTrack &track : before->tracks)
        track.recorded.reset();
    m_tracks = before->tracks;
    m_discTitle = before->discTitle;
    m_labelContext = before->labelContext;
    m_analysisIssueCount = before->analysisIssueCount;
    m_folderScanIncomplete = before->folderScanIncomplete;
    m_progress = idleProgress();
}

// Serves to recognize a list. A changed title, another order or a removed track makes it differ,
// and so does reading the same files again, which gives them new IDs.
QStringList TransferStore::listTexts() const
{
    QStringList texts { discTitle() };
    for (const TransferTrack &track : tracks())
        texts << track.id << track.title;
    return texts;
}

void TransferStore::cancel() { m_operation.request_stop(); }

// Stops the operation before and replaces its source, since a source that was stopped can't be
// used again. The token also tells a waiting operation whether it is still the current one.
std::stop_token TransferStore::begin()
{
    m_operation.request_stop();
    m_operation = std::stop_source();
    return m_operation.get_token();
}

// Drops the uncertain order as well, or a disc read later could bring back a result that was
// already given up.
void TransferStore::forgetResult()
{
    m_errorMessage = QString();
    m_resultMessage = QString();
    m_completedLabelDraft = std::nullopt;
    m_uncertainOrder.reset();
}

void TransferStore::requestLabelSet()
{
    if (completedLabelDraft())
        emit labelSetRequested(*completedLabelDraft());
}

// True while anything is connected to the signal, so that labels aren't offered when nobody would
// make them.
bool TransferStore::isLabelSetTaken() const
{
    return isSignalConnected(QMetaMethod::fromSignal(&TransferStore::labelSetRequested));
}

// Reading that is under way is no reason to refuse: the new selection stops it through begin. A
// recording is not interrupted.
void TransferStore::importSelection(TransferSelection selection)
{
    if (isRefusedForWorkflow(u"Transfer-Vorbereitung"_s))
        return;
    if (m_isTransferring) {
        m_errorMessage = tr("Während einer Aufnahme kann keine andere Auswahl übernommen werden.");
        return;
    }
    m_job.start([this, selection = std::move(selection)](
                    std::stop_token stop) { return readForUser(selection, stop); });
}

// The selection is taken by value, so that the coroutine has its own copy while it waits.
QCoro::Task<void> TransferStore::readForUser(TransferSelection selection, std::stop_token stop)
{
    const auto outcome = co_await readSelection(std::move(selection), stop);
    // takeOver may have set a message about a selection that is too large, without an error in the
    // outcome; it must not be overwritten.
    if (outcome.error)
        m_errorMessage = outcome.failure();
}

// Saves the user's list for restoreListAfterWorkflow, then reads as for the user. Afterwards the
// suggested title replaces the one that takeOver chose, even when the suggestion is empty.
QCoro::Task<Outcome<std::monostate>> TransferStore::importForWorkflow(
    QString sessionID, TransferSelection selection, std::stop_token stop)
{
    if (!isFreeFor(sessionID))
        co_return refused<std::monostate>(claimedText());
    // Created in any case. An empty one says that there is nothing of the user's to bring back.
    m_listBefore.emplace();
    // What an earlier workflow has left there was prepared by nobody.
    if (listTexts() != m_textsOfWorkflow)
        m_listBefore
            = { tracks(), discTitle(), m_labelContext, analysisIssueCount(), folderScanIncomplete() };
    const auto outcome = co_await readSelection(selection, stop);
    // Without one, the disc would get that of the list before.
    if (outcome.value)
        m_discTitle = selection.suggestedDiscTitle;
    co_return outcome;
}

QCoro::Task<Outcome<std::monostate>> TransferStore::readSelection(
    TransferSelection selection, std::stop_token stop)
{
    forgetResult();
    m_isAnalyzing = true;
    m_progress = TransferProgress(TransferWorkflowStage::Analyzing, tr("Audioquellen werden analysiert …"));
    m_folderScanIncomplete = false;
    m_analysisIssueCount = 0;
    const std::stop_token own = begin();
    // Passes the caller's stop on to this operation. The copied source shares its state with the
    // original, so it still stops this operation after begin has replaced m_operation. A stop that
    // was requested earlier takes effect at once.
    const std::stop_callback passOn(stop, [source = m_operation]() mutable { source.request_stop(); });
    // Captures copies, among them the mode as it is now; choosing another mode while files are
    // read doesn't move the limit.
    const auto analyze
        = [selection, mode = targetMode(), own] { return analyzeSelection(selection, mode, own); };
    const Outcome<SelectionAnalysisOutcome> found = co_await m_queue.attempt(analyze);
    Outcome<std::monostate> outcome;
    // A newer operation has taken over, and the progress and the busy flag belong to it now.
    // Resetting them here would make it look idle.
    if (!isCurrent(own))
        co_return outcome;

    if (found.error) {
        m_progress = TransferProgress(
            TransferWorkflowStage::Failed, tr("Audioquellen konnten nicht eingelesen werden."));
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Ordnerscan fehlgeschlagen · "_s + found.failure());
        outcome.error = found.error;
    } else if (!found.value || own.stop_requested()) {
        m_progress = TransferProgress(TransferWorkflowStage::Idle, tr("Einlesen abgebrochen."));
    } else {
        takeOver(*found.value, selection);
        outcome.value.emplace();
    }
    m_isAnalyzing = false;
    co_return outcome;
}

void TransferStore::takeOver(SelectionAnalysisOutcome outcome, const TransferSelection &selection)
{
    m_analysisIssueCount = outcome.issueCount;
    // Replaces the list even when the limit was exceeded, and then leaves it empty.
    m_tracks = outcome.tracks;
    m_labelContext = selection.labelContext;
    if (const auto limit = outcome.exceededLimit) {
        m_folderScanIncomplete = true;
        m_progress = TransferProgress(
            TransferWorkflowStage::Failed, tr("Auswahl zu groß für den gewählten Transfermodus."));
        // The seconds become whole minutes: a limit of 4800 gives 80.
        m_errorMessage = progress().text + u'\n'
            + tr("Im Modus %1 können maximal etwa %2 Minuten übertragen werden. Das Einlesen wurde "
                 "abgebrochen.")
                  .arg(shortName(limit->mode))
                  .arg(int(limit->sourceDurationSeconds / 60));
        return;
    }
    // When nothing suggests a title, the present one is kept.
    if (!outcome.discTitle.isEmpty())
        m_discTitle = outcome.discTitle;
    m_progress = TransferProgress(TransferWorkflowStage::Idle,
        outcome.tracks.isEmpty() ? tr("Keine unterstützten Audiodateien gefunden.")
                                 : tr("%1 Titel vorbereitet.").arg(outcome.tracks.size()));
}

void TransferStore::startTransfer(NetMDStore &recorder)
{
    if (isRefusedForWorkflow(u"Transfer"_s))
        return;
    if (m_folderScanIncomplete) {
        m_errorMessage = tr("Bitte einen kleineren Ordner oder eine andere Auswahl wählen.");
        return;
    }
    // Does nothing while busy or without tracks. The job keeps a reference to the recorder, which
    // therefore has to outlive it.
    if (!m_isTransferring && !m_isAnalyzing && !tracks().isEmpty())
        m_job.start([this, &recorder](std::stop_token stop) { return transferForUser(recorder, stop); });
}

QCoro::Task<void> TransferStore::transferForUser(NetMDStore &recorder, std::stop_token stop)
{
    const auto outcome = co_await transfer(recorder, targetMode(), QString(), stop);
    // A completed transfer can have a text too, such as a title that is still missing, and it is
    // shown in the same place as a failure. An empty value clears the message.
    m_errorMessage = outcome.value.value_or(outcome.failure());
}

// Unlike the user's transfer, this one insists on an empty disc, and asks for it after the claim
// but before the list is touched. A stop during that check is returned without value or error.
QCoro::Task<Outcome<QString>> TransferStore::transferForWorkflow(
    QString sessionID, NetMDStore &recorder, TransferTargetMode mode, std::stop_token stop)
{
    if (!isFreeFor(sessionID))
        co_return refused<QString>(claimedText());
    const auto disc = co_await outcomeOf(TransferJob::requireEmptyDisc(recorder, sessionID, stop));
    Outcome<QString> outcome;
    outcome.error = disc.error;
    if (!disc.value)
        co_return outcome;
    co_return co_await transfer(recorder, mode, sessionID, stop);
}

// Examines the given tracks instead of the store's list and changes nothing in the store. Each
// obstacle is thrown: first the recorder and mode, then the order, then the room for the sum of
// all lengths.
QCoro::Task<void> TransferStore::checkForWorkflow(QList<TransferTrack> tracks, QString discTitle,
    TransferTargetMode mode, NetMDDiscInfo disc, NetMDStore &recorder)
{
    // Another recorder may have taken the place of the one that the workflow began with.
    if (const QString reason = TransferJob::refusal(recorder, mode); !reason.isEmpty())
        throw Error(reason);
    double seconds = 0;
    for (const TransferTrack &track : tracks)
        seconds += track.durationSeconds;
    TransferOrder order;
    order.list = tracks;
    order.mode = mode;
    order.discTitle = discTitle;
    order.prefixTrackNumbers = prefixTrackNumbers();
    co_await TransferJob::check(order, disc, recorder);
    TransferJob::requireRoom(seconds, mode, disc);
}

QCoro::Task<Outcome<QString>> TransferStore::transfer(
    NetMDStore &recorder, TransferTargetMode mode, QString sessionID, std::stop_token stop)
{
    if (const QString reason = TransferJob::refusal(recorder, mode); !reason.isEmpty()) {
        // The stage stays as it was, because nothing has begun; the list and the former result are
        // untouched.
        m_progress = TransferProgress(progress().stage, tr("Transfer nicht gestartet"));
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer },
            u"Transfer abgelehnt · "_s + shortName(mode) + u" · "_s + reason);
        co_return refused<QString>(reason);
    }
    // Has to come before the places are gathered, so that the marks fit the disc that is in the
    // recorder now.
    compareWithDisc(recorder);
    TransferOrder order;
    order.list = tracks();
    order.mode = mode;
    order.discTitle = discTitle();
    order.prefixTrackNumbers = prefixTrackNumbers();
    order.labelContext = m_labelContext;
    order.workflowSessionID = sessionID;
    // The order holds the whole list, and places the indices that remain to be recorded: with the
    // first two of four tracks fixed, these are 2 and 3.
    for (int place = 0; place < int(order.list.size()); ++place) {
        if (!isFixed(order.list.at(place)))
            order.places.push_back(place);
    }
    forgetResult();
    m_isTransferring = true;
    const std::stop_token own = begin();
    const std::stop_callback passOn(stop, [source = m_operation]() mutable { source.request_stop(); });
    TransferJob job(order, recorder, m_queue);
    // The job lives in this coroutine until the end, so the connections can refer to it.
    connect(&job, &TransferJob::progressed, this, [this](const TransferProgress &now) { m_progress = now; });
    connect(&job, &TransferJob::lengthsKnown, this, [this, &job, &recorder] {
        takeFindings(job.order().list);
        // Another disc may have come meanwhile.
        compareWithDisc(recorder);
    });
    const Outcome<NetMDTransferReport> report = co_await outcomeOf(job.run(own));
    // Takes the job's order instead of the local one, as the findings of the recording are in it.
    co_return end(job.order(), report, recorder);
}

// Sorts the end of a job into three kinds: a value when all is recorded, an error when it failed,
// neither when it was cancelled.
Outcome<QString> TransferStore::end(
    const TransferOrder &order, const Outcome<NetMDTransferReport> &report, const NetMDStore &recorder)
{
    Outcome<QString> outcome;
    outcome.error = report.error;
    // The index counts within order.tracks(), not within order.list. The file's name is added on a
    // line of its own, so that the user knows which track is meant.
    if (const auto *error = report.errorAs<TransferAudioConverter::TrackError>())
        outcome.error = std::make_shared<Error>(
            error->description() + u'\n' + order.tracks().at(error->trackIndex).fileName);
    const bool isUncertain = report.value && report.value->isNextTrackUncertain;
    // Also when the last track is in doubt, so that compareWithDisc takes the disc for the
    // recorded one and can look for that track. It has to precede finish, which reads the marks.
    if (report.value && (report.value->recordedTracks > 0 || isUncertain)) {
        takeFindings(order.list);
        m_recordedDisc = recorder.discChanges();
    }
    // The order of the cases matters: a doubtful end counts as success once the disc shows all the
    // tracks, and as a failure with the report's problem otherwise, unless it was cancelled.
    if (report.value && report.value->isComplete())
        outcome.value = report.value->problem;
    else if (isUncertain && recorder.disc() && areRecorded(order.list))
        outcome.value = missingTitle(order, *recorder.disc());
    else if (report.value && !report.value->wasCancelled)
        outcome.error = std::make_shared<Error>(report.value->problem);

    if (outcome.value) {
        finish(order);
        m_isTransferring = false;
        return outcome;
    }

    TransferProgress now = outcome.error
        ? TransferProgress(TransferWorkflowStage::Failed, tr("Transfer fehlgeschlagen"))
        : TransferProgress(
            TransferWorkflowStage::Idle, tr("Transfer abgebrochen. Die NetMD-Session wurde geschlossen."));
    // The progress stays where the recording ended instead of falling back to the beginning.
    now.fraction = progress().fraction;
    now.itemCount = progress().itemCount;
    m_progress = now;
    if (outcome.error) {
        logError(AppLogger::transfer(), {}, u"Transfer fehlgeschlagen: "_s + outcome.failure());
        BetaDiagnosticsRecorder::shared().recordTransferFinished(
            shortName(order.mode), false, outcome.failure());
    } else {
        BetaDiagnosticsRecorder::shared().log(
            u"Transfer durch Benutzer abgebrochen"_s, BetaLogCategory::Transfer);
    }
    m_isTransferring = false;
    // The disc can't be read now, so the order waits for compareWithDisc to decide with the next
    // disc.
    if (isUncertain && !recorder.disc())
        m_uncertainOrder = order;
    return outcome;
}

// Matches by ID and takes over just length and mark, so titles and places in the list remain as
// they are. Tracks without a finding are left alone.
void TransferStore::takeFindings(const QList<TransferTrack> &findings)
{
    QList<TransferTrack> list = tracks();
    for (TransferTrack &track : list) {
        const auto found = std::ranges::find(findings, track.id, &TransferTrack::id);
        if (found == findings.end())
            continue;
        track.durationSeconds = found->durationSeconds;
        track.recorded = found->recorded;
    }
    m_tracks = list;
}

// Needs at least one track, as the last title is shown. The store's list and the order must hold
// the same tracks in the same order, because the label draft gets its titles from one and its
// tracks from the other.
void TransferStore::finish(const TransferOrder &order)
{
    QStringList titles;
    for (const TransferTrack &track : tracks())
        titles += track.recorded ? track.recorded->title : track.title;
    // Counts the whole list, including tracks that an earlier attempt has recorded: if 3 of 12
    // were left, the result still speaks of 12 of 12.
    const int count = int(order.list.size());
    TransferProgress now(TransferWorkflowStage::Finished, tr("Transfer abgeschlossen"));
    now.fraction = now.itemFraction = 1;
    now.itemNumber = now.itemCount = count;
    now.item = titles.last();
    m_progress = now;
    m_resultMessage = tr("%1 von %1 Tracks erfolgreich übertragen.").arg(count);
    m_completedLabelDraft
        = makeTransferLabelDraft(order.list, titles, order.discTitle, order.mode, order.labelContext);
    BetaDiagnosticsRecorder::shared().recordTransferFinished(shortName(order.mode), true);
}

} // namespace Orvane
