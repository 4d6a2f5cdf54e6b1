// The recording of the list.

#include "transferstore.h"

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

NetMDDeviceCapabilityState capability(const NetMDDeviceDescriptor &device, TransferTargetMode mode)
{
    return device.capabilityState(deviceFeature(mode));
}

// Builds one line for the log from all three modes, such as "SP ja · LP2 nein · LP4 unbekannt".
// The state's numeric value picks the word, so a state added to the enumeration needs a word at
// the same position here.
QString capabilitySummary(const NetMDDeviceDescriptor &device)
{
    // In the order of the enumeration.
    constexpr std::array answers { "ja", "nein", "unbekannt" };
    QStringList texts;
    for (const TransferTargetMode mode : allTransferTargetModes)
        texts += shortName(mode) + u' ' + QString::fromLatin1(answers[std::size_t(capability(device, mode))]);
    return texts.join(u" · "_s);
}

// Gets the tracks still to be recorded, not the whole list. The type is the file suffix; names,
// paths and titles are not handed on.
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
        // For the same track and phase, a report at fraction 0.4 that comes 60 ms after the last
        // one let through is dropped. Fraction 1 passes regardless of the time, so that the end of
        // a phase is shown.
        if (!isNewStep && report.fraction < 1 && m_sinceReport.elapsed() < 100)
            return false;
        m_trackIndex = report.trackIndex;
        m_phase = report.phase;
        // Restarted only when a report passes, so the 100 ms count from the last one shown and not
        // from the last one received.
        m_sinceReport.start();
        return true;
    }

private:
    // No track has the index -1, so the first report about a track is a new step. That also keeps
    // elapsed() from being asked before the timer has been started.
    int m_trackIndex = -1;
    NetMDTransferProgress::Phase m_phase = NetMDTransferProgress::StartingTrack;
    QElapsedTimer m_sinceReport;
};

} // namespace

// Checks what can be checked at once, freezes the list and the settings in an Order and starts the
// job. It returns before anything is recorded; the outcome arrives later through the progress, the
// messages and m_isTransferring.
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
    // No device counts as unknown, so the refusal below covers that case too. Past it the pointer
    // is not null, which the log line further down relies on.
    const auto state = device ? capability(*device, mode) : NetMDDeviceCapabilityState::Unknown;
    if (state != NetMDDeviceCapabilityState::Supported) {
        m_errorMessage = (state == NetMDDeviceCapabilityState::Unknown
                ? tr("Die Gerätefähigkeit für %1 ist unbekannt. Der Modus wird aus Sicherheitsgründen nicht "
                     "freigegeben.")
                : tr("Das angeschlossene Gerät unterstützt %1 nicht."))
                             .arg(shortName(mode));
        // The stage stays as it was and only the text tells of the refusal. Counts and fractions
        // go back to their defaults, because this is a new value and not a changed copy.
        m_progress = TransferProgress(progress().stage, tr("Transfer nicht gestartet"));
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer },
            u"Transfer abgelehnt · "_s + shortName(mode) + u" · "_s + errorMessage());
        return;
    }

    // Must come before the order is built: the order copies the list, and the places to record are
    // chosen from that copy.
    if (recorder.disc())
        compareWithDisc(*recorder.disc());
    // A copy of everything the recording depends on, so later edits of the list, title or mode
    // don't reach a running transfer. Only the recorder is held by pointer and has to outlive the
    // job. The count of disc changes is compared again just before recording.
    Order order { .list = tracks(),
        .places = {},
        .mode = mode,
        .discTitle = discTitle(),
        .prefixTrackNumbers = prefixTrackNumbers(),
        .labelContext = m_labelContext,
        .recorder = &recorder,
        .discChanges = recorder.discChanges() };
    // Collects the positions still to be recorded. If the first and third of four tracks are
    // fixed, places becomes {1, 3}; the list itself stays whole, because titles, counters and
    // progress refer to all of it.
    for (int place = 0; place < int(order.list.size()); ++place) {
        if (!isFixed(order.list.at(place)))
            order.places.push_back(place);
    }
    forgetResult();
    // Set before the job starts, so that a second call is turned back by the check above.
    // transfer() clears it at the end.
    m_isTransferring = true;
    logLine(AppLogger::transfer(), BetaLogCategory::Transfer,
        u"Gerät "_s + device->modelName + u" · Modus "_s + shortName(mode) + u" · "_s
            + capabilitySummary(*device));
    recordStart(order.tracks(), mode);
    m_job.start([this, order](std::stop_token stop) { return transfer(order, stop); });
}

// The tracks to record, in the order of places. An index into this result, as in the converter's
// reports and errors, is therefore an index into places and not into the list: with places {1, 3},
// index 1 means the fourth track.
QList<TransferTrack> TransferStore::Order::tracks() const
{
    QList<TransferTrack> tracks;
    for (const int place : places)
        tracks += list.at(place);
    return tracks;
}

// Runs record() and turns each way it can end into the store's state. Order and stop token come by
// value, because a coroutine keeps such parameters in its frame, while a reference could outlive
// what it refers to across a co_await.
QCoro::Task<void> TransferStore::transfer(Order order, std::stop_token stop)
{
    QString failure;
    bool isCancelled = false;
    try {
        co_await record(order, stop);
    } catch (const Cancelled &) {
        isCancelled = true;
    } catch (const TransferAudioConverter::TrackError &error) {
        // The index counts only the tracks to record, hence the lookup in order.tracks(). The file
        // name goes on a second line of the message.
        failure = describe(error) + u'\n' + order.tracks().at(error.trackIndex).fileName;
    } catch (const std::exception &error) {
        failure = describe(error);
    }
    // A run that is no longer the current one leaves without a trace, since the progress, the
    // error and the flag are not its own to set any more.
    if (!m_job.isCurrent(stop))
        co_return;

    if (isCancelled || !failure.isEmpty()) {
        // Cancelling leads back to Idle, an error to Failed. Fraction and count are carried over
        // so that the bar stays where the recording stopped; the current item is dropped. After a
        // success nothing is done here, because finish() has already set the progress.
        TransferProgress now = isCancelled
            ? TransferProgress(TransferWorkflowStage::Idle,
                  tr("Transfer abgebrochen. Die NetMD-Session wurde geschlossen."))
            : TransferProgress(TransferWorkflowStage::Failed, tr("Transfer fehlgeschlagen"));
        now.fraction = progress().fraction;
        now.itemCount = progress().itemCount;
        m_progress = now;
    }
    if (isCancelled) {
        BetaDiagnosticsRecorder::shared().log(
            u"Transfer durch Benutzer abgebrochen"_s, BetaLogCategory::Transfer);
    } else if (!failure.isEmpty()) {
        m_errorMessage = failure;
        logError(AppLogger::transfer(), {}, u"Transfer fehlgeschlagen: "_s + failure);
        BetaDiagnosticsRecorder::shared().recordTransferFinished(shortName(order.mode), false, failure);
    }
    // Cleared last, so that whoever reacts to the flag finds the final progress and error message
    // in place.
    m_isTransferring = false;
}

// Opens a stage with an empty bar. The fraction is set to 0 because a negative one would mean that
// there is no recording, and the count covers the whole list, including tracks recorded earlier.
void TransferStore::prepare(TransferWorkflowStage stage, const QString &text, const Order &order)
{
    TransferProgress now(stage, text);
    now.fraction = 0;
    now.itemCount = int(order.list.size());
    m_progress = now;
}

// Checks, measures, converts and records, in that order, and leaves by exception when something
// stands in the way; transfer() catches it. The order is its own copy, since the measured lengths
// are written into it.
QCoro::Task<void> TransferStore::record(Order order, std::stop_token stop)
{
    prepare(TransferWorkflowStage::ValidatingTitles, tr("Titel werden geprüft …"), order);
    // What can refuse the whole transfer comes first: nobody waits for a conversion in vain.
    TransferAudioConverter::requireEncoder(order.mode);
    // A copy, not a reference: it is used again after several waits, during which the recorder may
    // have come to hold another disc.
    const std::optional<NetMDDiscInfo> disc = order.recorder->disc();
    const TransferTitles titles
        = prepareTitles(order.list, order.prefixTrackNumbers, order.discTitle, disc ? &*disc : nullptr);
    co_await order.recorder->checkRecordingKeys();
    // A stop may have been asked for during the wait, so it is checked again before the next
    // costly step.
    throwIfStopped(stop);

    prepare(TransferWorkflowStage::ValidatingSources, tr("Audiodateien werden geprüft …"), order);
    const auto showValidation
        = preparationProgress(order, tr("Audiodateien werden geprüft … Track %1 von %2"), stop);
    const auto validate = [tracks = order.tracks(), stop, showValidation] {
        return TransferAudioConverter::validateSources(tracks, stop, showValidation);
    };
    const std::vector<double> lengths = co_await m_queue.run(validate);
    throwIfStopped(stop);

    // lengths[i] belongs to the track at places[i]. The measured lengths replace what the files
    // claimed, for the room check and for the weights of the progress bar; takeFindings() then
    // passes them on to the visible list.
    for (std::size_t i = 0; i < lengths.size(); ++i)
        order.list[order.places[i]].durationSeconds = lengths[i];
    takeFindings(order.list);
    // Turns playing time into disc time: with a factor of 2, 4800 seconds of music need 2400
    // seconds of disc.
    const double required = std::accumulate(lengths.begin(), lengths.end(), 0.0) / capacityFactor(order.mode);
    // One second too much is tolerated, as in the screen's excessSeconds(). With 2399 seconds
    // available, 2400 pass and 2400.5 are refused. A disc that gave no capacity is not checked
    // here.
    if (disc && disc->capacity && required > disc->capacity->availableSeconds + 1)
        throw NetMDError::insufficientCapacity(required, disc->capacity->availableSeconds);

    // The text is empty because the report sent by hand just below fills it in, without waiting
    // for the converter's first one.
    prepare(TransferWorkflowStage::Converting, QString(), order);
    const auto showConversion
        = preparationProgress(order, tr("Audiodateien werden vorbereitet … Track %1 von %2"), stop);
    showConversion({});
    // Taken only now, so that the converter and the encoded tracks get the measured durations.
    const QList<TransferTrack> tracks = order.tracks();
    const auto convert = [tracks, mode = order.mode, stop, showConversion] {
        return TransferAudioConverter::encode(tracks, mode, stop, showConversion);
    };
    std::vector<QByteArray> audio;
    try {
        audio = co_await m_queue.run(convert);
    } catch (const TransferAudioConverter::TrackError &error) {
        const TransferTrack &track = tracks.at(error.trackIndex);
        // Logged here, where track, file, codec and mode are at hand, and then thrown on:
        // transfer() sets the message for the user.
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Transfer-Vorbereitung fehlgeschlagen · Track %1 · Datei %2 · Codec %3 · Modus %4 · %5"_s.arg(
                QString::number(error.trackIndex + 1), track.fileName, track.codec, shortName(order.mode),
                error.description()));
        throw;
    }
    // The last moment at which nothing has happened to the disc. It may have been swapped meanwhile.
    throwIfStopped(stop);
    if (order.recorder->discChanges() != order.discChanges)
        throw NetMDError::discChanged();

    std::vector<NetMDEncodedTrack> encoded;
    for (std::size_t i = 0; i < audio.size(); ++i) {
        const TransferTrack &track = tracks.at(qsizetype(i));
        // Two countings meet here: audio and tracks go by i, the titles by the place in the whole
        // list. With places {1, 3}, audio[0] gets the second title.
        const int place = order.places[i];
        const QFileInfo file(track.sourcePath);
        encoded.push_back({ .title = titles.tracks.at(place),
            .titleBytes = titles.trackBytes[std::size_t(place)],
            .sourceFileName = file.fileName(),
            .sourceType = file.suffix().toUpper(),
            .sourceCodec = track.codec,
            .durationSeconds = track.durationSeconds,
            .format = transferFormat(order.mode),
            .bytes = std::move(audio[i]) });
    }
    prepare(TransferWorkflowStage::PreparingDisc, tr("MiniDisc wird vorbereitet …"), order);
    // The filter lives inside the callback and remembers the last report let through. It sits
    // before the hop to the store's thread, so that dropped reports don't fill the event queue.
    const std::function<void(NetMDTransferProgress)> show
        = [this, filter = ReportFilter(), order, stop](const NetMDTransferProgress &report) mutable {
              if (!filter.lets(report))
                  return;
              QMetaObject::invokeMethod(this, [this, report, order, stop] {
                  // Asked on arrival, not on sending: a queued report may come in after the
                  // transfer has ended or another has begun.
                  if (m_isTransferring && m_job.isCurrent(stop))
                      showRecording(report, order);
              });
          };
    const NetMDTransferReport report
        = co_await order.recorder->transfer(std::move(encoded), order.discTitle, show, stop);
    if (!m_job.isCurrent(stop))
        throw Cancelled();

    // Comes before the outcome is judged, so that after a cancelled or failed transfer the tracks
    // that did get onto the disc are still marked in the list.
    noteRecorded(order, report, disc ? int(disc->tracks.size()) : 0, titles.tracks);
    // A complete recording may still bring a problem; it counts as finished, and the problem is
    // shown beside the result.
    if (report.isComplete())
        finish(order, report.problem);
    else if (report.wasCancelled)
        throw Cancelled();
    else
        throw Error(report.problem);
}

TransferAudioConverter::AlbumProgressHandler TransferStore::preparationProgress(
    const Order &order, const QString &text, const std::stop_token &stop)
{
    // Remembers the stage at the time of this call, so prepare() has to come first. Otherwise the
    // reports would carry the previous stage and be thrown away on arrival.
    return [this, order, text, stop, stage = progress().stage](
               const TransferAudioConverter::AlbumProgress &report) {
        QMetaObject::invokeMethod(this, [this, order, text, stop, stage, index = report.trackIndex] {
            // A late report must not cover what came after it.
            if (progress().stage != stage || !m_job.isCurrent(stop))
                return;
            // The report counts the tracks to record, the screen the whole list: with places {1,
            // 3}, index 1 is shown as track 4.
            const int place = order.places[std::size_t(index)];
            TransferProgress now = progress();
            now.item = order.list.at(place).title;
            now.itemNumber = place + 1;
            now.text = text.arg(now.itemNumber).arg(now.itemCount);
            m_progress = now;
        });
    };
}

void TransferStore::showRecording(const NetMDTransferProgress &report, const Order &order)
{
    const std::array texts { tr("Transfer wird gestartet …"), tr("Übertragung läuft …"),
        tr("Tracktitel wird geschrieben …"), tr("MiniDisc wird abgeschlossen …"),
        tr("Transfer abgeschlossen") };
    // The phase serves as an offset: the first gives StartingTransfer, the second Transferring.
    // Both enumerations and the texts above have to keep the same order.
    TransferProgress now(
        TransferWorkflowStage(int(TransferWorkflowStage::StartingTransfer) + report.phase),
        texts[std::size_t(report.phase)]);
    // An index past the end is shown as the last track. The weighting below uses the index as
    // reported, so there all tracks then count as done.
    const int current = std::clamp(report.trackIndex, 0, int(order.places.size()) - 1);
    now.itemNumber = order.places[std::size_t(current)] + 1;
    now.itemCount = int(order.list.size());
    now.item = order.list.at(now.itemNumber - 1).title;

    const double fraction = std::clamp(report.fraction, 0.0, 1.0);
    const bool isUploading = report.phase == NetMDTransferProgress::Uploading;
    // Once a track's audio is recorded all of it counts, whatever is still to be written: the upper bar never
    // goes back.
    const double recorded = isUploading ? fraction : report.phase < NetMDTransferProgress::Uploading ? 0 : 1;
    now.itemFraction = report.phase == NetMDTransferProgress::WritingTitle ? fraction : recorded;

    // By playing time, with what an earlier recording has already done.
    std::vector<double> parts(std::size_t(order.list.size()), 1);
    // Tracks that are not in places keep their 1, as they are on the disc already. Take 100, 200
    // and 100 seconds with the first recorded earlier and the second half uploaded: 100 + 100 + 0
    // of 400 seconds give 0.5.
    for (int i = 0; i < int(order.places.size()); ++i)
        parts[std::size_t(order.places[std::size_t(i)])] = i < report.trackIndex ? 1
            : i == report.trackIndex                                             ? recorded
                                                                                 : 0;
    double done = 0;
    double total = 0;
    for (int place = 0; place < now.itemCount; ++place) {
        // A negative length counts as none, so that it can't take away from the sum; a total of 0
        // gives the fraction 0 instead of a division by zero.
        const double seconds = std::max(order.list.at(place).durationSeconds, 0.0);
        done += seconds * parts[std::size_t(place)];
        total += seconds;
    }
    now.fraction = total > 0 ? done / total : 0;
    m_progress = now;
}

// Takes the first tracks of places as recorded, as many as the report counts, and clears the mark
// on the rest. With 5 tracks on the disc before, the first new one gets number 6.
void TransferStore::noteRecorded(
    const Order &order, const NetMDTransferReport &report, int tracksBefore, const QStringList &titles)
{
    // An uncertain track counts until the disc is read again and it isn't there.
    const int count = report.recordedTracks + (report.isNextTrackUncertain ? 1 : 0);
    if (count == 0)
        return;
    QList<TransferTrack> list = order.list;
    for (int i = 0; i < int(order.places.size()); ++i) {
        const int place = order.places[std::size_t(i)];
        list[place].recorded.reset();
        if (i < count)
            list[place].recorded = RecordedTrack { titles.at(place), tracksBefore + i + 1 };
    }
    takeFindings(list);
    // Done after the list has been updated, because the comparison works on the store's own
    // tracks.
    if (report.isNextTrackUncertain && order.recorder->disc())
        compareWithDisc(*order.recorder->disc());
}

// Matches by id and takes over only length and recording. Titles edited meanwhile are kept, and
// tracks no longer in the list don't come back.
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
    // Assigned once as a whole, so that those watching the tracks are told once and not for each
    // track.
    m_tracks = list;
}

void TransferStore::finish(const Order &order, const QString &problem)
{
    QStringList titles;
    // Read from the store and not from the order, whose copy doesn't have the marks set by
    // noteRecorded(). A recorded track goes by its title on the disc.
    for (const TransferTrack &track : tracks())
        titles += track.recorded ? track.recorded->title : track.title;
    const int count = int(order.list.size());
    TransferProgress now(TransferWorkflowStage::Finished, tr("Transfer abgeschlossen"));
    now.fraction = now.itemFraction = 1;
    now.itemNumber = now.itemCount = count;
    now.item = titles.last();
    m_progress = now;
    // One arg() fills both places, as both carry the same marker: 5 gives "5 von 5".
    m_resultMessage = tr("%1 von %1 Tracks erfolgreich übertragen.").arg(count);
    // Empty after a smooth recording, which also clears an older message.
    m_errorMessage = problem;
    m_completedLabelDraft
        = makeTransferLabelDraft(order.list, titles, order.discTitle, order.mode, order.labelContext);
    BetaDiagnosticsRecorder::shared().recordTransferFinished(shortName(order.mode), true);
}

} // namespace Orvane
