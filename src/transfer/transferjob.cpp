/*
 * Takes one recording from title checks to the marks on the transfer list, as a chain of
 * coroutines that run() awaits in a fixed order. Titles, keys, sources and room are checked first,
 * then the audio is converted, and the disc is written last. Validation and conversion run on the
 * serial queue with copies of the tracks, and their progress is posted back to the job's thread.
 * The job's order is changed on the way: validate() fills in real lengths, noteRecorded() sets the
 * marks. The progress shown last is kept as well, since later reports build on it.
 */
#include "transferjob.h"

#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "netmd/netmderror.h"
#include "netmd/netmdstore.h"
#include "transfermarks.h"

#include <QCoroFuture>
#include <QCoroTimer>
#include <QElapsedTimer>
#include <QFileInfo>

#include <algorithm>
#include <numeric>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

NetMDDeviceCapabilityState capability(const NetMDDeviceDescriptor &device, TransferTargetMode mode)
{
    return device.capabilityState(deviceFeature(mode));
}

QString capabilitySummary(const NetMDDeviceDescriptor &device)
{
    // In the order of the enumeration.
    constexpr std::array answers { "ja", "nein", "unbekannt" };
    QStringList texts;
    // One entry reads like "LP2 ja". The capability state is itself the index into the answers.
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
    // Lets a report through if it starts a new track or phase, if its fraction has reached 1, or
    // if 100 ms have passed since the last one let through. Reports of one phase at 0, 40, 80 and
    // 120 ms thus yield those at 0 and 120.
    bool lets(const NetMDTransferProgress &report)
    {
        const bool isNewStep = report.trackIndex != m_trackIndex || report.phase != m_phase;
        if (!isNewStep && report.fraction < 1 && m_sinceReport.elapsed() < 100)
            return false;
        m_trackIndex = report.trackIndex;
        m_phase = report.phase;
        // Restarted for passed reports only. If dropped ones restarted it too, a fast stream of
        // blocks would never get past the 100 ms.
        m_sinceReport.start();
        return true;
    }

private:
    int m_trackIndex = -1;
    NetMDTransferProgress::Phase m_phase = NetMDTransferProgress::StartingTrack;
    QElapsedTimer m_sinceReport;
};

} // namespace

QList<TransferTrack> TransferOrder::tracks() const
{
    QList<TransferTrack> tracks;
    // The result follows the places, not the list: its entry i belongs to places[i]. The lengths
    // and the audio are assigned back by this rule.
    for (const int place : places)
        tracks += list.at(place);
    return tracks;
}

TransferJob::TransferJob(TransferOrder order, NetMDStore &recorder, SerialQueue &queue)
    : m_order(std::move(order))
    , m_recorder(recorder)
    , m_queue(queue)
{
}

QString TransferJob::refusal(const NetMDStore &recorder, TransferTargetMode mode)
{
    const NetMDDeviceDescriptor *device = recorder.status().connectionState.connectedDevice();
    // Without a connected device the capability counts as unknown, so the mode is refused.
    const auto state = device ? capability(*device, mode) : NetMDDeviceCapabilityState::Unknown;
    if (state == NetMDDeviceCapabilityState::Supported)
        return {};
    return (state == NetMDDeviceCapabilityState::Unknown
            ? tr("Die Gerätefähigkeit für %1 ist unbekannt. Der Modus wird aus Sicherheitsgründen nicht "
                 "freigegeben.")
            : tr("Das angeschlossene Gerät unterstützt %1 nicht."))
        .arg(shortName(mode));
}

// The order and the disc are taken by value because the coroutine can be suspended while the keys
// are checked, and the caller's own may change by then. The recorder is only referred to and has
// to outlive the task.
QCoro::Task<TransferTitles> TransferJob::check(
    TransferOrder order, std::optional<NetMDDiscInfo> disc, NetMDStore &recorder)
{
    TransferAudioConverter::requireEncoder(order.mode);
    const TransferTitles titles
        = prepareTitles(order.list, order.prefixTrackNumbers, order.discTitle, disc ? &*disc : nullptr);
    co_await recorder.checkRecordingKeys();
    co_return titles;
}

void TransferJob::requireRoom(double seconds, TransferTargetMode mode, const NetMDDiscInfo &disc)
{
    // Room is counted in SP seconds. 3600 s in LP2 need 1800, which passes with 1799 available, as
    // one second is tolerated, and throws with 1798. A disc without a known capacity is not
    // checked.
    const double required = seconds / capacityFactor(mode);
    if (disc.capacity && required > disc.capacity->availableSeconds + 1)
        throw NetMDError::insufficientCapacity(required, disc.capacity->availableSeconds);
}

QCoro::Task<void> TransferJob::requireEmptyDisc(NetMDStore &recorder, QString sessionID, std::stop_token stop)
{
    // A disc that is already known is not read again. Otherwise a failed read throws here, before
    // the disc is looked at below.
    if (!recorder.hasDisc()) {
        const Outcome<NetMDDiscInfo> disc
            = co_await recorder.readDiscForWorkflow(sessionID, true, false, stop);
        disc.valueOrThrow();
    }
    if (!recorder.disc()->tracks.empty())
        throw NetMDError::discChanged();
}

QCoro::Task<NetMDTransferReport> TransferJob::run(std::stop_token stop)
{
    // Remembered before the first wait. Validation and conversion can take long, and the
    // comparison after them tells whether the disc was changed in between.
    const int discChanges = m_recorder.discChanges();
    if (const NetMDDeviceDescriptor *device = m_recorder.status().connectionState.connectedDevice())
        logLine(AppLogger::transfer(), BetaLogCategory::Transfer,
            u"Gerät "_s + device->modelName + u" · Modus "_s + shortName(m_order.mode) + u" · "_s
                + capabilitySummary(*device));
    recordStart(m_order.tracks(), m_order.mode);
    showPreparation(TransferWorkflowStage::ValidatingTitles, tr("Titel werden geprüft …"));
    // What can refuse the whole transfer comes first: nobody waits for a conversion in vain.
    const TransferTitles titles = co_await check(m_order, m_recorder.disc(), m_recorder);
    throwIfStopped(stop);

    // Also stores the lengths in the order, so it has to run before convert(), which copies them
    // into the encoded tracks.
    const std::vector<double> lengths = co_await validate(stop);
    // Only the tracks to be recorded are summed, not the whole list. Without a known disc there is
    // nothing to compare with, and the check is left out.
    if (m_recorder.disc())
        requireRoom(std::accumulate(lengths.begin(), lengths.end(), 0.0), m_order.mode, *m_recorder.disc());
    std::vector<NetMDEncodedTrack> encoded = co_await convert(titles, stop);

    showPreparation(TransferWorkflowStage::PreparingDisc, tr("MiniDisc wird vorbereitet …"));
    co_await waitForRecorder(stop);
    // The last moment at which nothing has happened to the disc. It may have been swapped meanwhile.
    if (!m_order.workflowSessionID.isEmpty())
        co_await requireEmptyDisc(m_recorder, m_order.workflowSessionID, stop);
    if (m_recorder.discChanges() != discChanges)
        throw NetMDError::discChanged();

    // Counted before the transfer, because noteRecorded() numbers the new tracks on from here:
    // with 5 tracks before, the first new one is number 6.
    const int tracksBefore = m_recorder.disc() ? int(m_recorder.disc()->tracks.size()) : 0;
    // The filter lives inside the function object and keeps its state between calls. It decides
    // before anything is posted, so a dropped report costs the job's thread nothing.
    const std::function<void(NetMDTransferProgress)> tell
        = [this, filter = ReportFilter()](const NetMDTransferProgress &report) mutable {
              if (filter.lets(report))
                  QMetaObject::invokeMethod(this, [this, report] { showRecording(report); });
          };
    const NetMDTransferReport report
        = co_await m_recorder.transfer(std::move(encoded), m_order.discTitle, tell, stop);
    // Reached only when the transfer returns a report. If it throws, the marks stay as they were.
    noteRecorded(report, tracksBefore, titles.tracks);
    co_return report;
}

QCoro::Task<void> TransferJob::waitForRecorder(std::stop_token stop)
{
    // A stop is noticed even if the recorder is idle and the loop never runs. While waiting it is
    // checked after every pause of 100 ms.
    throwIfStopped(stop);
    while (m_recorder.isReadingDisc() || m_recorder.isWritingDisc()) {
        co_await QCoro::sleepFor(100ms);
        throwIfStopped(stop);
    }
}

QCoro::Task<std::vector<double>> TransferJob::validate(std::stop_token stop)
{
    showPreparation(TransferWorkflowStage::ValidatingSources, tr("Audiodateien werden geprüft …"));
    // The handler remembers the stage shown at this moment, so showPreparation() must come first.
    const auto progress = preparationProgress(tr("Audiodateien werden geprüft … Track %1 von %2"));
    // Captures copies, so that the work on the queue never touches the order, which belongs to the
    // job's thread.
    const auto validate = [tracks = m_order.tracks(), stop, progress] {
        return TransferAudioConverter::validateSources(tracks, stop, progress);
    };
    const std::vector<double> lengths = co_await m_queue.run(validate);
    throwIfStopped(stop);
    // Lengths come in the order of the places: with places 2 and 3, lengths[0] goes to list[2].
    for (size_t i = 0; i < lengths.size(); ++i)
        m_order.list[m_order.places[i]].durationSeconds = lengths[i];
    // Sent after all lengths are stored, so a receiver that reads order() sees them complete.
    emit lengthsKnown();
    co_return lengths;
}

QCoro::Task<std::vector<NetMDEncodedTrack>> TransferJob::convert(TransferTitles titles, std::stop_token stop)
{
    showPreparation(TransferWorkflowStage::Converting, QString());
    const auto progress = preparationProgress(tr("Audiodateien werden vorbereitet … Track %1 von %2"));
    // The stage was just shown without a text. This empty report supplies one before the
    // conversion sends its own.
    progress({});
    const QList<TransferTrack> tracks = m_order.tracks();
    const auto convert = [tracks, mode = m_order.mode, stop, progress] {
        return TransferAudioConverter::encode(tracks, mode, stop, progress);
    };
    std::vector<QByteArray> audio;
    try {
        audio = co_await m_queue.run(convert);
    } catch (const TransferAudioConverter::TrackError &error) {
        // The index counts within the tracks being recorded, so the number in the log can differ
        // from the one on the screen, which is the place in the whole list.
        const TransferTrack &track = tracks.at(error.trackIndex);
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Vorbereitung fehlgeschlagen · Track %1 · Datei %2 · Codec %3 · Modus %4 · %5"_s.arg(
                QString::number(error.trackIndex + 1), track.fileName, track.codec, shortName(m_order.mode),
                error.description()));
        // Logged only; the caller still gets the original error.
        throw;
    }

    std::vector<NetMDEncodedTrack> encoded;
    for (size_t i = 0; i < audio.size(); ++i) {
        const TransferTrack &track = tracks.at(qsizetype(i));
        const int place = m_order.places[i];
        const QFileInfo file(track.sourcePath);
        // Audio and tracks are indexed by i, but the titles cover the whole list and are indexed
        // by place. With places 2 and 3, audio[0] gets the title at index 2.
        encoded.push_back({ .title = titles.tracks.at(place),
            .titleBytes = titles.trackBytes[size_t(place)],
            .sourceFileName = file.fileName(),
            .sourceType = file.suffix().toUpper(),
            .sourceCodec = track.codec,
            .durationSeconds = track.durationSeconds,
            .format = transferFormat(m_order.mode),
            .bytes = std::move(audio[i]) });
    }
    co_return encoded;
}

void TransferJob::noteRecorded(const NetMDTransferReport &report, int tracksBefore, const QStringList &titles)
{
    // An uncertain track counts until the disc is read again and it isn't there.
    const int count = report.recordedTracks + (report.isNextTrackUncertain ? 1 : 0);
    // With nothing recorded, earlier marks stay untouched.
    if (count == 0)
        return;
    const std::optional<NetMDDiscInfo> &disc = m_recorder.disc();
    for (int i = 0; i < int(m_order.places.size()); ++i) {
        const int place = m_order.places[size_t(i)];
        std::optional<RecordedTrack> &mark = m_order.list[place].recorded;
        // Every track of this order loses its old mark first, so those the recording didn't reach
        // end up without one.
        mark.reset();
        if (i >= count)
            continue;
        const int number = tracksBefore + i + 1;
        mark = RecordedTrack { titles.at(place), number, {} };
        // The length is taken from the disc only for certain tracks, and only if the known
        // contents reach that far. Without it, withMarksOf() compares with the file's length
        // instead.
        if (i < report.recordedTracks && disc && number <= int(disc->tracks.size()))
            mark->durationSeconds = disc->tracks[size_t(number) - 1].durationSeconds;
    }
    // Goes through the marks of the whole list and drops the uncertain one if no track on the disc
    // matches it.
    if (report.isNextTrackUncertain && disc)
        m_order.list = withMarksOf(*disc, m_order.list);
}

void TransferJob::show(const TransferProgress &progress)
{
    m_progress = progress;
    emit progressed(progress);
}

void TransferJob::showPreparation(TransferWorkflowStage stage, const QString &text)
{
    TransferProgress now(stage, text);
    now.fraction = 0;
    // Counts the whole list. preparationProgress() copies this number into its "Track 3 von 4".
    now.itemCount = int(m_order.list.size());
    show(now);
}

TransferAudioConverter::AlbumProgressHandler TransferJob::preparationProgress(const QString &text)
{
    return [this, text, stage = m_progress.stage](const TransferAudioConverter::AlbumProgress &report) {
        // Runs in the job's thread, where the order and the progress may be read. A call still
        // queued when the job is destroyed is discarded by Qt.
        QMetaObject::invokeMethod(this, [this, text, stage, index = report.trackIndex] {
            // A late report must not cover what came after it.
            if (m_progress.stage != stage)
                return;
            // The reported index counts the recorded tracks, the shown number the whole list: with
            // places 2 and 3, index 0 is shown as track 3.
            const int place = m_order.places[size_t(index)];
            TransferProgress now = m_progress;
            now.item = m_order.list.at(place).title;
            now.itemNumber = place + 1;
            now.text = text.arg(now.itemNumber).arg(now.itemCount);
            show(now);
        });
    };
}

void TransferJob::showRecording(const NetMDTransferProgress &report)
{
    const std::array texts { tr("Transfer wird gestartet …"), tr("Übertragung läuft …"),
        tr("Tracktitel wird geschrieben …"), tr("MiniDisc wird abgeschlossen …"),
        tr("Transfer abgeschlossen") };
    // Adds the phase to the first transfer stage, so phases and stages must keep the same order,
    // and the texts above with them.
    TransferProgress now(TransferWorkflowStage(int(TransferWorkflowStage::StartingTransfer) + report.phase),
        texts[std::size_t(report.phase)]);
    // Keeps a report from before the first or after the last track within the places. There must
    // be at least one place, or the upper bound would fall below the lower.
    const int current = std::clamp(report.trackIndex, 0, int(m_order.places.size()) - 1);
    now.itemNumber = m_order.places[std::size_t(current)] + 1;
    now.itemCount = int(m_order.list.size());
    now.item = m_order.list.at(now.itemNumber - 1).title;

    const double fraction = std::clamp(report.fraction, 0.0, 1.0);
    const bool isUploading = report.phase == NetMDTransferProgress::Uploading;
    // Once a track's audio is recorded all of it counts, whatever is still to be written: the upper bar never
    // goes back.
    const double recorded = isUploading ? fraction : report.phase < NetMDTransferProgress::Uploading ? 0 : 1;
    // While the title is written this bar runs a second time, by the title's own fraction; the
    // overall one below uses the audio alone.
    now.itemFraction = report.phase == NetMDTransferProgress::WritingTitle ? fraction : recorded;

    // By playing time, with what an earlier recording has already done.
    std::vector<double> parts(std::size_t(m_order.list.size()), 1);
    // Places outside this order keep their 1 and count as done. The index is compared unclamped,
    // so one past the last track completes them all.
    for (int i = 0; i < int(m_order.places.size()); ++i)
        parts[std::size_t(m_order.places[std::size_t(i)])] = i < report.trackIndex ? 1
            : i == report.trackIndex                                               ? recorded
                                                                                   : 0;
    // With lengths of 100, 200 and 100 s, the first recorded earlier and the second half uploaded,
    // 100 + 100 of 400 s are done, which gives 0.5.
    double done = 0;
    double total = 0;
    for (int place = 0; place < now.itemCount; ++place) {
        const double seconds = std::max(m_order.list.at(place).durationSeconds, 0.0);
        done += seconds * parts[std::size_t(place)];
        total += seconds;
    }
    // Without any known length there is nothing to divide by, and the bar stays at 0.
    now.fraction = total > 0 ? done / total : 0;
    show(now);
}

} // namespace Orvane
