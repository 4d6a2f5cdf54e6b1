#include "transferstore.h"

#include "base/settings.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "library/netmddiscinfo.h"

#include <QCoroFuture>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString prefixKey = u"transfer.prefixTrackNumbers"_s;

} // namespace

TransferStore::TransferStore(Settings &settings)
    : m_settings(settings)
    , m_prefixTrackNumbers(settings.flag(prefixKey, false))
    , m_progress(TransferProgress(TransferWorkflowStage::Idle, tr("Dateien oder einen Ordner auswählen.")))
{
}

TransferStore::~TransferStore() = default;

bool TransferStore::isRefusedForWorkflow(const QString &sessionID, const QString &what)
{
    if (!m_workflowClaim.refuses(sessionID))
        return false;
    m_errorMessage = tr("Der MiniDisc-Transfer wird derzeit von einem aktiven Workflow verwendet.");
    logLine(AppLogger::workflow(), BetaLogCategory::Workflow,
        u"Workflow Doppelstart verhindert · "_s + what + u" · Session "_s + m_workflowClaim.owner());
    return true;
}

void TransferStore::setPrefixTrackNumbers(bool prefixes)
{
    m_prefixTrackNumbers = prefixes;
    m_settings.set(prefixKey, prefixes);
}

bool TransferStore::isRecorded() const
{
    return !tracks().isEmpty()
        && std::ranges::all_of(tracks(), [](const TransferTrack &track) { return track.recorded.has_value(); });
}

double TransferStore::requiredSeconds() const
{
    double sum = 0;
    for (const TransferTrack &track : tracks())
        sum += isFixed(track) ? 0 : track.durationSeconds;
    return sum;
}

void TransferStore::compareWithDisc(const NetMDDiscInfo &disc)
{
    // Titles can be changed and tracks be moved on the disc, but hardly both.
    const auto isOnDisc = [&disc](const TransferTrack &track) {
        return std::ranges::any_of(disc.tracks, [&track](const NetMDTrackInfo &other) {
            return std::abs(other.durationSeconds - track.durationSeconds) < 2
                && (other.title == track.recorded->title || other.number == track.recorded->number);
        });
    };
    QList<TransferTrack> list = tracks();
    bool wasRecorded = false;
    bool isRecorded = false;
    for (TransferTrack &track : list) {
        wasRecorded = wasRecorded || track.recorded;
        if (track.recorded && !isOnDisc(track))
            track.recorded.reset();
        isRecorded = isRecorded || track.recorded;
    }
    m_tracks = list;
    if (wasRecorded && !isRecorded && !m_isTransferring) {
        forgetResult();
        m_progress = TransferProgress(TransferWorkflowStage::Idle, tr("%1 Titel vorbereitet.").arg(list.size()));
    }
}

void TransferStore::updateTitle(const QString &trackID, const QString &title)
{
    QList<TransferTrack> list = tracks();
    const auto track = std::ranges::find(list, trackID, &TransferTrack::id);
    if (track == list.end() || isFixed(*track))
        return;
    track->title = title;
    track->titleSource = TransferTitleSource::AppMetadata;
    m_tracks = list;
}

void TransferStore::move(const QString &trackID, int offset)
{
    QList<TransferTrack> list = tracks();
    const auto from = std::ranges::find(list, trackID, &TransferTrack::id) - list.begin();
    const auto to = from + offset;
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

void TransferStore::cancel() { m_job.cancel(); }

void TransferStore::forgetResult()
{
    m_errorMessage = QString();
    m_resultMessage = QString();
    m_completedLabelDraft = std::nullopt;
}

void TransferStore::importSelection(TransferSelection selection, const QString &workflowSessionID)
{
    if (isRefusedForWorkflow(workflowSessionID, u"Transfer-Vorbereitung"_s))
        return;
    if (m_isTransferring) {
        m_errorMessage = tr("Während einer Aufnahme kann keine andere Auswahl übernommen werden.");
        return;
    }
    forgetResult();
    m_isAnalyzing = true;
    m_progress = TransferProgress(TransferWorkflowStage::Analyzing, tr("Audioquellen werden analysiert …"));
    m_folderScanIncomplete = false;
    m_analysisIssueCount = 0;
    m_job.start([this, selection = std::move(selection)](
                    std::stop_token stop) { return readSelection(selection, targetMode(), stop); });
}

QCoro::Task<void> TransferStore::readSelection(
    TransferSelection selection, TransferTargetMode mode, std::stop_token stop)
{
    const auto analyze = [selection, mode, stop] { return analyzeSelection(selection, mode, stop); };
    const Outcome<SelectionAnalysisOutcome> outcome = co_await m_queue.attempt(analyze);
    if (!m_job.isCurrent(stop))
        co_return;

    if (outcome.error) {
        m_progress = TransferProgress(
            TransferWorkflowStage::Failed, tr("Audioquellen konnten nicht eingelesen werden."));
        m_errorMessage = outcome.failure();
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Ordnerscan fehlgeschlagen · "_s + outcome.failure());
    } else if (!outcome.value || stop.stop_requested()) {
        m_progress = TransferProgress(TransferWorkflowStage::Idle, tr("Einlesen abgebrochen."));
    } else {
        takeOver(*outcome.value, selection);
    }
    m_isAnalyzing = false;
}

void TransferStore::takeOver(SelectionAnalysisOutcome outcome, const TransferSelection &selection)
{
    m_analysisIssueCount = outcome.issueCount;
    m_tracks = outcome.tracks;
    m_labelContext = selection.labelContext;
    if (const auto limit = outcome.exceededLimit) {
        m_folderScanIncomplete = true;
        m_progress = TransferProgress(
            TransferWorkflowStage::Failed, tr("Auswahl zu groß für den gewählten Transfermodus."));
        m_errorMessage = progress().text + u'\n'
            + tr("Im Modus %1 können maximal etwa %2 Minuten übertragen werden. Das Einlesen wurde "
                 "abgebrochen.")
                  .arg(shortName(limit->mode))
                  .arg(int(limit->sourceDurationSeconds / 60));
        return;
    }
    if (!outcome.discTitle.isEmpty())
        m_discTitle = outcome.discTitle;
    m_progress = TransferProgress(TransferWorkflowStage::Idle,
        outcome.tracks.isEmpty() ? tr("Keine unterstützten Audiodateien gefunden.")
                                 : tr("%1 Titel vorbereitet.").arg(outcome.tracks.size()));
}

} // namespace Orvane
