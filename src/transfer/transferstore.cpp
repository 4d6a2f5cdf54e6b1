#include "transferstore.h"

#include "base/settings.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "netmd/netmderror.h"
#include "netmd/netmdstore.h"
#include "transferlabeldraft.h"
#include "transfertitles.h"

#include <QCoroFuture>
#include <QElapsedTimer>
#include <QFileInfo>

#include <algorithm>
#include <numeric>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString prefixKey = u"transfer.prefixTrackNumbers"_s;

NetMDDeviceCapabilityState capability(const NetMDDeviceDescriptor &device, TransferTargetMode mode)
{
    return device.capabilityState(deviceFeature(mode));
}

QString capabilitySummary(const NetMDDeviceDescriptor &device)
{
    // In the order of the enumeration.
    constexpr std::array answers { "ja", "nein", "unbekannt" };
    QStringList texts;
    for (const TransferTargetMode mode : allTransferTargetModes)
        texts += shortName(mode) + u' ' + QString::fromLatin1(answers[std::size_t(capability(device, mode))]);
    return texts.join(u" · "_s);
}

void recordStart(const QList<TransferTrack> &tracks, TransferTargetMode mode)
{
    std::vector<BetaDiagnosticsRecorder::SourceTrack> sources;
    for (const TransferTrack &track : tracks) {
        sources.push_back({ .type = QFileInfo(track.sourcePath).suffix(),
            .codec = track.codec,
            .bitrate = track.bitrate,
            .sampleRate = track.sampleRate,
            .durationSeconds = track.durationSeconds });
    }
    BetaDiagnosticsRecorder::shared().recordTransferStart(shortName(mode), sources);
}

// The recorder reports every block; the screen needs a few reports a second, and each new step.
class ReportFilter
{
public:
    bool lets(const NetMDTransferProgress &report)
    {
        const bool isNewStep = report.trackIndex != m_trackIndex || report.phase != m_phase;
        if (!isNewStep && report.fraction < 1 && m_sinceReport.elapsed() < 100)
            return false;
        m_trackIndex = report.trackIndex;
        m_phase = report.phase;
        m_sinceReport.start();
        return true;
    }

private:
    int m_trackIndex = -1;
    NetMDTransferProgress::Phase m_phase = NetMDTransferProgress::StartingTrack;
    QElapsedTimer m_sinceReport;
};

} // namespace

TransferStore::TransferStore(Settings &settings)
    : m_settings(settings)
    , m_prefixTrackNumbers(settings.flag(prefixKey, false))
    , m_statusText(tr("Dateien oder einen Ordner auswählen."))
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

double TransferStore::requiredSeconds() const
{
    const QList<TransferTrack> &list = tracks();
    return std::accumulate(list.begin(), list.end(), 0.0,
        [](double sum, const TransferTrack &track) { return sum + track.durationSeconds; });
}

void TransferStore::updateTitle(const QString &trackID, const QString &title)
{
    QList<TransferTrack> list = tracks();
    const auto track = std::ranges::find(list, trackID, &TransferTrack::id);
    if (track == list.end())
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
    if (from == list.size() || to < 0 || to >= list.size())
        return;
    list.swapItemsAt(from, to);
    m_tracks = list;
}

void TransferStore::remove(const QString &trackID)
{
    QList<TransferTrack> list = tracks();
    list.removeIf([&trackID](const TransferTrack &track) { return track.id == trackID; });
    m_tracks = list;
}

void TransferStore::cancel() { m_job.cancel(); }

void TransferStore::resetProgress()
{
    m_errorMessage = QString();
    m_resultMessage = QString();
    m_completedLabelDraft = std::nullopt;
    m_progress = 0;
    m_trackProgress = 0;
    m_currentTrack = QString();
    m_currentTrackNumber = 0;
    m_currentTrackCount = 0;
    m_showsTransferProgress = false;
    m_showsTrackProgress = false;
}

void TransferStore::importSelection(TransferSelection selection, const QString &workflowSessionID)
{
    if (isRefusedForWorkflow(workflowSessionID, u"Transfer-Vorbereitung"_s) || m_isAnalyzing
        || m_isTransferring)
        return;
    resetProgress();
    m_isAnalyzing = true;
    m_stage = TransferWorkflowStage::Analyzing;
    m_folderScanIncomplete = false;
    m_analysisIssueCount = 0;
    m_statusText = tr("Audioquellen werden analysiert …");
    m_job.start([this, selection = std::move(selection)](
                    std::stop_token stop) { return readSelection(selection, targetMode(), stop); });
}

QCoro::Task<void> TransferStore::readSelection(
    TransferSelection selection, TransferTargetMode mode, std::stop_token stop)
{
    SelectionAnalysisOutcome outcome;
    QString failure;
    bool isCancelled = false;
    const auto analyze
        = [&outcome, selection, mode, stop] { outcome = analyzeSelection(selection, mode, stop); };
    try {
        co_await m_queue.run(analyze);
        isCancelled = stop.stop_requested();
    } catch (const Cancelled &) {
        isCancelled = true;
    } catch (const std::exception &error) {
        failure = describe(error);
    }
    if (!m_job.isCurrent(stop))
        co_return;

    if (isCancelled) {
        m_stage = TransferWorkflowStage::Idle;
        m_statusText = tr("Einlesen abgebrochen.");
    } else if (!failure.isEmpty()) {
        m_stage = TransferWorkflowStage::Failed;
        m_statusText = tr("Audioquellen konnten nicht eingelesen werden.");
        m_errorMessage = failure;
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Ordnerscan fehlgeschlagen · "_s + failure);
    } else {
        takeOver(std::move(outcome), selection);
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
        m_stage = TransferWorkflowStage::Failed;
        m_statusText = tr("Auswahl zu groß für den gewählten Transfermodus.");
        m_errorMessage = m_statusText + u'\n'
            + tr("Im Modus %1 können maximal etwa %2 Minuten übertragen werden. Das Einlesen wurde "
                 "abgebrochen.")
                  .arg(shortName(limit->mode))
                  .arg(int(limit->sourceDurationSeconds / 60));
        return;
    }
    if (!outcome.discTitle.isEmpty())
        m_discTitle = outcome.discTitle;
    m_stage = TransferWorkflowStage::Idle;
    m_statusText = outcome.tracks.isEmpty() ? tr("Keine unterstützten Audiodateien gefunden.")
                                            : tr("%1 Titel vorbereitet.").arg(outcome.tracks.size());
}

void TransferStore::startTransfer(NetMDStore &recorder, const QString &workflowSessionID)
{
    if (isRefusedForWorkflow(workflowSessionID, u"Transfer"_s))
        return;
    if (m_folderScanIncomplete) {
        m_errorMessage = tr("Bitte einen kleineren Ordner oder eine andere Auswahl wählen.");
        return;
    }
    if (m_isTransferring || m_isAnalyzing || tracks().isEmpty())
        return;

    const TransferTargetMode mode = targetMode();
    const NetMDDeviceDescriptor *device = recorder.status().connectionState.connectedDevice();
    const auto state = device ? capability(*device, mode) : NetMDDeviceCapabilityState::Unknown;
    if (state != NetMDDeviceCapabilityState::Supported) {
        m_errorMessage = (state == NetMDDeviceCapabilityState::Unknown
                ? tr("Die Gerätefähigkeit für %1 ist unbekannt. Der Modus wird aus Sicherheitsgründen nicht "
                     "freigegeben.")
                : tr("Das angeschlossene Gerät unterstützt %1 nicht."))
                             .arg(shortName(mode));
        m_statusText = tr("Transfer nicht gestartet");
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer },
            u"Transfer abgelehnt · "_s + shortName(mode) + u" · "_s + errorMessage());
        return;
    }

    resetProgress();
    m_isTransferring = true;
    m_currentTrackCount = int(tracks().size());
    m_showsTransferProgress = true;
    logLine(AppLogger::transfer(), BetaLogCategory::Transfer,
        u"Gerät "_s + device->modelName + u" · Modus "_s + shortName(mode) + u" · "_s
            + capabilitySummary(*device));
    recordStart(tracks(), mode);

    Order order { .tracks = tracks(),
        .mode = mode,
        .discTitle = discTitle(),
        .prefixTrackNumbers = prefixTrackNumbers(),
        .labelContext = m_labelContext,
        .recorder = &recorder };
    m_job.start([this, order](std::stop_token stop) { return transfer(order, stop); });
}

QCoro::Task<void> TransferStore::transfer(Order order, std::stop_token stop)
{
    Recording recording;
    QString failure;
    bool isCancelled = false;
    try {
        recording = co_await record(order, stop);
    } catch (const Cancelled &) {
        isCancelled = true;
    } catch (const TransferAudioConverter::TrackError &error) {
        failure = describe(error) + u'\n' + order.tracks.at(error.trackIndex).fileName;
    } catch (const std::exception &error) {
        failure = describe(error);
    }
    if (!m_job.isCurrent(stop))
        co_return;

    if (isCancelled || !failure.isEmpty()) {
        m_trackProgress = 0;
        m_showsTrackProgress = false;
        m_currentTrackNumber = 0;
        m_currentTrack = QString();
    }
    if (isCancelled) {
        m_stage = TransferWorkflowStage::Idle;
        m_statusText = tr("Transfer abgebrochen. Die NetMD-Session wurde geschlossen.");
        BetaDiagnosticsRecorder::shared().log(
            u"Transfer durch Benutzer abgebrochen"_s, BetaLogCategory::Transfer);
    } else if (!failure.isEmpty()) {
        m_stage = TransferWorkflowStage::Failed;
        m_errorMessage = failure;
        m_statusText = tr("Transfer fehlgeschlagen");
        logError(AppLogger::transfer(), {}, u"Transfer fehlgeschlagen: "_s + failure);
        BetaDiagnosticsRecorder::shared().recordTransferFinished(shortName(order.mode), false, failure);
    } else {
        finish(order, recording);
    }
    m_isTransferring = false;
}

QCoro::Task<TransferStore::Recording> TransferStore::record(Order order, std::stop_token stop)
{
    const auto count = order.tracks.size();
    // What can refuse the whole transfer comes first: nobody waits for a conversion in vain.
    TransferAudioConverter::requireEncoder(order.mode);
    m_stage = TransferWorkflowStage::ValidatingTitles;
    m_statusText = tr("Titel werden geprüft …");
    const std::optional<NetMDDiscInfo> disc = order.recorder->disc();
    const TransferTitles titles
        = prepareTitles(order.tracks, order.prefixTrackNumbers, order.discTitle, disc ? &*disc : nullptr);
    co_await order.recorder->checkRecordingKeys();
    throwIfStopped(stop);

    m_stage = TransferWorkflowStage::ValidatingSources;
    m_statusText = tr("Audiodateien werden geprüft …");
    const auto showValidation
        = preparationProgress(order, tr("Audiodateien werden geprüft … Track %1 von %2"), stop);
    const auto validate
        = [&] { TransferAudioConverter::validateSources(order.tracks, stop, showValidation); };
    co_await m_queue.run(validate);
    throwIfStopped(stop);

    std::vector<double> durations;
    for (const TransferTrack &track : order.tracks)
        durations.push_back(std::max(track.durationSeconds, 0.0));
    const double required
        = std::accumulate(durations.begin(), durations.end(), 0.0) / capacityFactor(order.mode);
    if (disc && disc->capacity && required > disc->capacity->availableSeconds + 1)
        throw NetMDError::insufficientCapacity(required, disc->capacity->availableSeconds);

    m_stage = TransferWorkflowStage::Converting;
    const auto showConversion
        = preparationProgress(order, tr("Audiodateien werden vorbereitet … Track %1 von %2"), stop);
    showConversion({});
    std::vector<QByteArray> audio;
    const auto convert
        = [&] { audio = TransferAudioConverter::encode(order.tracks, order.mode, stop, showConversion); };
    try {
        co_await m_queue.run(convert);
    } catch (const TransferAudioConverter::TrackError &error) {
        const TransferTrack &track = order.tracks.at(error.trackIndex);
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Vorbereitung fehlgeschlagen · Track %1 · Datei %2 · Codec %3 · Modus %4 · %5"_s.arg(
                QString::number(error.trackIndex + 1), track.fileName, track.codec, shortName(order.mode),
                error.description()));
        throw;
    }
    // The last moment at which nothing has happened to the disc.
    throwIfStopped(stop);

    std::vector<NetMDEncodedTrack> encoded;
    for (qsizetype i = 0; i < count; ++i) {
        const TransferTrack &track = order.tracks.at(i);
        const QFileInfo file(track.sourcePath);
        encoded.push_back({ .title = titles.tracks.at(i),
            .titleBytes = titles.trackBytes[std::size_t(i)],
            .sourceFileName = file.fileName(),
            .sourceType = file.suffix().toUpper(),
            .sourceCodec = track.codec,
            .durationSeconds = track.durationSeconds,
            .format = transferFormat(order.mode),
            .bytes = std::move(audio[std::size_t(i)]) });
    }
    m_stage = TransferWorkflowStage::PreparingDisc;
    m_currentTrack = QString();
    m_currentTrackNumber = 0;
    m_statusText = tr("MiniDisc wird vorbereitet …");
    const std::function<void(NetMDTransferProgress)> show
        = [this, filter = ReportFilter(), durations, lastTitle = titles.tracks.last(), stop](
              const NetMDTransferProgress &report) mutable {
              if (!filter.lets(report))
                  return;
              QMetaObject::invokeMethod(this, [this, report, durations, lastTitle, stop] {
                  if (m_isTransferring && m_job.isCurrent(stop))
                      showRecording(report, durations, lastTitle);
              });
          };
    const NetMDTransferReport report
        = co_await order.recorder->transfer(std::move(encoded), order.discTitle, show, stop);
    if (!report.isComplete()) {
        if (report.wasCancelled)
            throw Cancelled();
        throw Error(report.problem);
    }
    co_return Recording { titles.tracks, report.problem };
}

TransferAudioConverter::AlbumProgressHandler TransferStore::preparationProgress(
    const Order &order, const QString &text, const std::stop_token &stop)
{
    const TransferWorkflowStage stage = m_stage;
    return
        [this, tracks = order.tracks, text, stop, stage](const TransferAudioConverter::AlbumProgress &now) {
            QMetaObject::invokeMethod(this, [this, tracks, text, stop, stage, index = now.trackIndex] {
                // A late report must not cover what came after it.
                if (m_stage != stage || !m_job.isCurrent(stop))
                    return;
                m_currentTrack = tracks.at(index).title;
                m_currentTrackNumber = index + 1;
                m_statusText = text.arg(index + 1).arg(tracks.size());
            });
        };
}

void TransferStore::showRecording(
    const NetMDTransferProgress &report, const std::vector<double> &durations, const QString &lastTitle)
{
    const std::array texts { tr("Transfer wird gestartet …"), tr("Übertragung läuft …"),
        tr("Tracktitel wird geschrieben …"), tr("MiniDisc wird abgeschlossen …"),
        tr("Transfer abgeschlossen") };
    m_stage = TransferWorkflowStage(int(TransferWorkflowStage::StartingTransfer) + report.phase);
    m_statusText = texts[std::size_t(report.phase)];

    const bool hasCurrentTrack = report.trackIndex >= 0 && report.trackIndex < report.trackCount;
    m_currentTrackCount = report.trackCount;
    m_currentTrackNumber = hasCurrentTrack ? report.trackIndex + 1 : report.trackCount;
    m_currentTrack = report.title.isEmpty() && report.phase >= NetMDTransferProgress::FinishingDisc
        ? lastTitle
        : report.title;

    const bool isUploading = report.phase == NetMDTransferProgress::Uploading;
    const double fraction = std::clamp(report.fraction, 0.0, 1.0);
    if (isUploading || report.phase == NetMDTransferProgress::WritingTitle) {
        m_trackProgress = fraction;
        m_showsTrackProgress = true;
    } else {
        m_trackProgress = report.phase == NetMDTransferProgress::StartingTrack ? 0 : 1;
    }

    // The bar follows the playing time. Once a track's audio is recorded all of it counts, whatever is still
    // to be written: the bar never goes back.
    const double recorded = report.phase < NetMDTransferProgress::Uploading ? 0 : isUploading ? fraction : 1;
    double done = 0;
    double total = 0;
    for (int i = 0; i < int(durations.size()); ++i) {
        done += durations[std::size_t(i)]
            * (i < report.trackIndex         ? 1
                    : i == report.trackIndex ? recorded
                                             : 0);
        total += durations[std::size_t(i)];
    }
    m_progress = std::clamp(
        total > 0 ? done / total : (report.trackIndex + recorded) / std::max(report.trackCount, 1), 0.0, 1.0);
}

void TransferStore::finish(const Order &order, const Recording &recording)
{
    const QStringList &titles = recording.titles;
    const int count = int(order.tracks.size());
    m_stage = TransferWorkflowStage::Finished;
    m_progress = 1;
    m_trackProgress = 1;
    m_currentTrackNumber = count;
    m_currentTrackCount = count;
    m_currentTrack = titles.last();
    m_showsTrackProgress = true;
    m_statusText = tr("Transfer abgeschlossen");
    m_resultMessage = tr("%1 von %1 Tracks erfolgreich übertragen.").arg(count);
    m_errorMessage = recording.problem;
    m_completedLabelDraft
        = makeTransferLabelDraft(order.tracks, titles, order.discTitle, order.mode, order.labelContext);
    BetaDiagnosticsRecorder::shared().recordTransferFinished(shortName(order.mode), true);
}

} // namespace Orvane
