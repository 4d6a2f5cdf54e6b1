/*
 * Takes an audio CD from detection in the drive to a folder of FLAC files, for the user or for a
 * workflow that has claimed the store. Bindings derive from the disc session, the track selection
 * and the claim what the screen may offer. Both ways into a rip build a RipOrder and meet in
 * rip(), which reserves the drive, calls begin(), awaits ripTracks() and then gives everything
 * back. Blocking drive work runs through m_queue, while an atomic fraction and a timer carry the
 * progress to the screen. An outcome with neither value nor error means that the rip was
 * cancelled.
 */
#include "cdripperstore.h"

#include "ripjob.h"
#include "ripperlog.h"

#include "audio/cdrippererror.h"
#include "base/formats.h"
#include "base/settings.h"
#include "base/taskoutcome.h"
#include "logging/logging.h"

#include <QCoroFuture>
#include <QFileInfo>
#include <QStandardPaths>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace RipperLog;
using namespace std::chrono_literals;

namespace {

// Stored choices are found again by these names, so a changed key loses what the user had set.
const QString advancedKey = u"CDRipper.usesAdvancedFLACCompression"_s;
const QString levelKey = u"CDRipper.flacCompressionLevel"_s;
const QString importKey = u"CDRipper.importsAfterSuccessfulRip"_s;
const QString ejectKey = u"CDRipper.ejectsAfterSuccessfulRip"_s;
const QString destinationKey = u"CDRipper.destinationBookmark"_s;

// Wraps an error as an outcome without a value. The clone is the outcome's own, so the caller's
// error may be a temporary.
Outcome<RippedAlbum> failed(const Error &error)
{
    Outcome<RippedAlbum> outcome;
    outcome.error.reset(error.clone());
    return outcome;
}

} // namespace

// The level is clamped while still 64 bits wide and narrowed afterwards, so a huge stored number
// becomes 8 and can't wrap around. The manual search and the track model take m_metadata by
// reference, which works because it is declared, and so built, before them.
CDRipperStore::CDRipperStore(OpticalDrives &drives, MusicBrainzService &service, Settings &settings)
    : m_settings(settings)
    , m_drives(drives)
    , m_metadata(service)
    , m_manualSearch(service, m_metadata)
    , m_tracks(m_metadata)
    , m_session(drives, AppLogger::cdRipper(), BetaLogCategory::CDRipper)
    , m_usesAdvancedFLACCompression(settings.flag(advancedKey, false))
    , m_flacCompressionLevel(int(std::clamp<qint64>(settings.integer(levelKey, 5), 5, 8)))
    , m_importsAfterSuccessfulRip(settings.flag(importKey, true))
    , m_ejectsAfterSuccessfulRip(settings.flag(ejectKey, false))
{
    // A folder that is missing now may be back at the next start.
    if (const QString folder = settings.text(destinationKey); QFileInfo(folder).isDir())
        m_destinationPath = folder;

    connect(&m_session, &DiscSession::discReplaced, this, &CDRipperStore::replaceDisc);
    connect(&m_metadata, &RipperMetadata::failed, this, &CDRipperStore::setErrorMessage);
    // Copies the model's count into a bindable property, so that the binding of m_ripHindrance
    // follows the selection.
    connect(&m_tracks, &RipTrackModel::selectionChanged, this,
        [this] { m_selectedCount = m_tracks.selectedCount(); });
    m_progressTimer.setInterval(100ms);
    connect(&m_progressTimer, &QTimer::timeout, this, &CDRipperStore::showTrackProgress);

    m_bindings.bind(m_hasDisc, [this] { return m_session.bindableDisc().value().has_value(); });
    m_bindings.bind(m_hasMedium, [this] { return m_session.bindableState().value().hasMedium(); });
    m_bindings.bind(m_isAccessDenied,
        [this] { return m_session.bindableState().value().kind == DiscSession::State::AccessDenied; });
    m_bindings.bind(
        m_canRefresh, [this] { return !m_session.bindableIsRefreshing().value() && !m_isRipping; });
    // The claim is asked with an empty session ID, that is, on behalf of the user. As eject()
    // tests this property too, a refused claim blocks each way of ejecting through this store.
    m_bindings.bind(m_canEjectDisc, [this] {
        const DiscSession::State state = m_session.bindableState().value();
        return state.hasMedium() && state.kind != DiscSession::State::Ejecting
            && !m_session.bindableIsDriveBusy().value() && !m_workflowClaim.refuses({});
    });
    // Tells one hindrance at a time, in the order disc, folder, selection. Without a disc and
    // without a folder, only the missing disc is told.
    m_bindings.bind(m_ripHindrance, [this] {
        if (!m_hasDisc)
            return CDRipperError::noAudioCD().description();
        if (m_destinationPath.value().isEmpty())
            return tr("Bitte zuerst einen Zielordner auswählen.");
        return m_selectedCount == 0 ? tr("Bitte mindestens einen Track auswählen.") : QString();
    });
    bindPlaceholder();
}

CDRipperStore::~CDRipperStore() = default;

void CDRipperStore::bindPlaceholder()
{
    m_bindings.bind(m_placeholderSymbol, [this] {
        const DiscSession::State state = m_session.bindableState().value();
        if (state.kind == DiscSession::State::AccessDenied)
            return u"lock.fill"_s;
        return state.kind == DiscSession::State::Ejecting ? u"eject.fill"_s : u"opticaldiscdrive"_s;
    });
    // While a disc is being read the text stays empty. The default branch takes the kinds not
    // named above it, for which a medium is present but not usable as an audio CD.
    m_bindings.bind(m_placeholderText, [this] {
        const DiscSession::State state = m_session.bindableState().value();
        switch (state.kind) {
        case DiscSession::State::AccessDenied:
            return m_session.bindableProblem().value();
        case DiscSession::State::Ejecting:
            return tr("Das optische Medium wird ausgeworfen.");
        case DiscSession::State::Reading:
            return QString();
        case DiscSession::State::Unknown:
        case DiscSession::State::Absent:
            return tr("Eine Audio-CD einlegen und anschließend neu einlesen.") + u'\n'
                + tr("Daten-CDs werden nicht als Audio-CD angezeigt.");
        default:
            return tr("Das Medium konnte nicht als lesbare Audio-CD geöffnet werden. Es kann weiterhin "
                      "ausgeworfen oder manuell neu eingelesen werden.");
        }
    });
}

// The refresh right after the start looks at the drive at once, so a disc that is already in it
// needn't be inserted again to be noticed.
void CDRipperStore::startMonitoring()
{
    m_session.startMonitoring();
    m_session.refresh(DiscSession::Reason::DiscEvent);
}

// Only a new disc clears the last rip's files and progress; if the disc is merely gone, they stay.
// The signal comes last, so that its receivers find metadata and tracks already renewed.
void CDRipperStore::replaceDisc()
{
    if (const std::optional<AudioCDInfo> &disc = m_session.disc()) {
        forgetCompletedRip();
        m_progress = CDRipProgress();
        m_metadata.loadDisc(*disc);
        m_tracks.setTracks(disc->tracks);
    } else {
        m_metadata.reset();
        m_tracks.setTracks({});
    }
    emit discChanged();
}

QString CDRipperStore::discSummary() const
{
    const std::optional<AudioCDInfo> &disc = m_session.disc();
    if (!disc)
        return {};
    return disc->driveName + u" · "_s + LocalizedCountFormatter::tracks(qint64(disc->tracks.size()))
        + u" · "_s + DurationFormatter::string(playingSeconds(disc->tracks));
}

void CDRipperStore::ejectDisc()
{
    m_ejection.start([this](std::stop_token) { return ejectForUser(); });
}

// Drops the bool of eject(), since the user learns of a failure through m_errorMessage.
QCoro::Task<void> CDRipperStore::ejectForUser() { co_await eject(); }

// Returns false without a new message when ejecting isn't possible just now. If the drive fails,
// the message gets a second line with the cause, and the last rip's files and progress are kept.
QCoro::Task<bool> CDRipperStore::eject()
{
    if (!m_canEjectDisc)
        co_return false;
    m_errorMessage = QString();
    const auto ejected = co_await outcomeOf(m_session.eject());
    if (ejected.value) {
        forgetCompletedRip();
        m_progress = CDRipProgress();
    } else {
        m_errorMessage = tr("Die Audio-CD konnte nicht ausgeworfen werden.") + u'\n' + ejected.failure();
    }
    co_return ejected.value.has_value();
}

QUrl CDRipperStore::suggestedFolder() const
{
    return QUrl::fromLocalFile(destinationPath().isEmpty()
            ? QStandardPaths::writableLocation(QStandardPaths::MusicLocation)
            : destinationPath());
}

// A claimed store or a URL that isn't local is ignored silently. A folder that doesn't exist gives
// a message, and the earlier choice stays in place, in memory as in the settings.
void CDRipperStore::setDestination(const QUrl &folder)
{
    if (m_workflowClaim.refuses({}) || !folder.isLocalFile())
        return;
    const QString path = folder.toLocalFile();
    if (!QFileInfo(path).isDir()) {
        m_errorMessage = CDRipperError::destinationUnavailable().description();
        return;
    }
    m_settings.set(destinationKey, path);
    m_destinationPath = path;
    m_errorMessage = QString();
    record(u"Zielordner gewählt · "_s + QFileInfo(path).fileName());
}

QString CDRipperStore::claimedText()
{
    return tr("Der CD-Ripper wird derzeit von einem aktiven Workflow verwendet.");
}

// The claim is tested before m_isRipping, so during a workflow's rip the user is told why nothing
// starts, while a second click during their own rip does nothing.
void CDRipperStore::startRip()
{
    if (m_workflowClaim.refuses({})) {
        m_errorMessage = claimedText();
        logLine(AppLogger::workflow(), BetaLogCategory::Workflow,
            u"Workflow Doppelstart verhindert · Rip · Session "_s + m_workflowClaim.owner());
        return;
    }
    if (m_isRipping)
        return;
    if (!ripHindrance().isEmpty()) {
        m_errorMessage = ripHindrance();
        return;
    }
    // An empty hindrance implies a disc, which makes the dereference valid. The order is a
    // snapshot: ticks, titles or a folder changed during the rip don't reach it.
    const RipOrder order { .destination = destinationPath(),
        .disc = *m_session.disc(),
        .tracks = m_tracks.selectedTracks(),
        .metadata = m_metadata.appliedMetadata(),
        .compression = compression() };
    // Read now and handed on by value, so switching these options during the rip counts only for
    // the next one.
    const bool imports = importsAfterSuccessfulRip();
    const bool ejects = ejectsAfterSuccessfulRip();
    m_job.start([=, this](std::stop_token stop) { return ripForUser(order, imports, ejects, stop); });
}

// Import and eject belong to the user's rip alone; ripForWorkflow() calls rip() directly and does
// neither. The import is given the chosen destination, not the album's folder below it. By the
// time eject() is awaited, rip() has released its reservation.
QCoro::Task<void> CDRipperStore::ripForUser(RipOrder order, bool imports, bool ejects, std::stop_token stop)
{
    const auto album = co_await rip(order, stop);
    m_errorMessage = album.failure();
    if (!album.value)
        co_return;
    if (imports) {
        emit importRequested(order.destination);
        record(u"Import in Musikbibliothek gestartet · %1 FLAC-Dateien"_s.arg(album.value->files.size()));
    }
    if (ejects && m_job.isCurrent(stop))
        co_await eject();
}

// Refusals come back as outcomes and aren't thrown. The empty ID is turned away first, because it
// would otherwise equal an empty owner.
QCoro::Task<Outcome<RippedAlbum>> CDRipperStore::ripForWorkflow(
    QString sessionID, QString destination, MetadataEditorCommit metadata, std::stop_token stop)
{
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID || m_isRipping)
        co_return failed(Error(claimedText()));
    if (!m_session.disc())
        co_return failed(CDRipperError::noAudioCD());
    m_tracks.selectAll(true);
    const RipOrder order { .destination = destination,
        .disc = *m_session.disc(),
        .tracks = m_tracks.selectedTracks(),
        .metadata = metadata,
        .compression = compression() };
    co_return co_await rip(order, stop);
}

// Throws, unlike ripForWorkflow(). The job is a temporary inside the queued call, so it is gone
// again when the check ends, and no reservation is made or state changed here.
QCoro::Task<void> CDRipperStore::checkRipForWorkflow(QString destination, std::stop_token stop)
{
    if (!m_session.disc())
        throw CDRipperError::noAudioCD();
    const RipOrder order { .destination = destination,
        .disc = *m_session.disc(),
        .tracks = m_session.disc()->tracks,
        .metadata = {},
        .compression = {} };
    const auto check = [this, order, stop] { RipJob(m_drives.scsi(), order).requireReady(stop); };
    co_await m_queue.run(check);
}

// Also false when the folder has vanished since it was chosen, as a missing path isn't writable.
bool CDRipperStore::hasDestinationAccessForWorkflow() const
{
    return !destinationPath().isEmpty() && QFileInfo(destinationPath()).isWritable();
}

void CDRipperStore::forgetCompletedRip()
{
    m_completedAlbumFolder = QString();
    m_completedFiles.clear();
}

// A failed reservation returns before begin(), so there is nothing to undo yet. From begin() on,
// errors in ripTracks() are caught as an outcome, and the clean-up below runs however the rip
// ended.
QCoro::Task<Outcome<RippedAlbum>> CDRipperStore::rip(RipOrder order, std::stop_token stop)
{
    const auto reservation
        = attempt([&] { m_reservation = m_drives.reserve(order.disc.volumePath, m_workflowClaim.owner()); });
    if (!reservation.value)
        co_return failed(*reservation.error);
    begin(order);
    // Must follow begin(), which replaces m_ripStop. The copied source shares its state with the
    // member, so the caller's token and cancelRip() both end in the one token used below. If the
    // caller has already stopped, the callback runs at once.
    const std::stop_callback passOn(stop, [source = m_ripStop]() mutable { source.request_stop(); });
    const std::stop_token ripping = m_ripStop.get_token();
    // The cover is fetched only if a release is known and the order brings no artwork of its own.
    if (order.metadata && order.metadata->musicBrainzRelease && !order.metadata->coverArtwork) {
        const QString before = statusText();
        if (m_metadata.isLoadingCover())
            m_session.setStatusText(tr("Cover wird geladen …"));
        const QString releaseID = order.metadata->musicBrainzRelease->id;
        order.metadata->coverArtwork = co_await m_metadata.coverOf(releaseID, ripping);
        // After a cancel the old text isn't restored, since it would overwrite the one cancelRip()
        // has set.
        if (!ripping.stop_requested())
            m_session.setStatusText(before);
    }
    auto job = std::make_shared<RipJob>(m_drives.scsi(), order);
    auto folder = co_await outcomeOf(ripTracks(job, order.tracks, ripping));
    // It keeps the drive open, and an eject needs that closed.
    const auto close = [job = std::move(job)]() mutable { job.reset(); };
    co_await m_queue.run(close);
    // Whoever cancels while the last track gets its name expects nothing more to happen.
    if (folder.value && ripping.stop_requested())
        folder.value.reset();
    m_progressTimer.stop();
    m_reservation.release();
    m_isRipping = false;
    // Needs m_completedFiles as the rip left it, because it counts the finished tracks from there.
    tell(folder);
    m_session.setInUse(false);
    // Empty after a failed or cancelled rip, although m_completedFiles still lists the tracks that
    // were finished.
    m_completedAlbumFolder = folder.value.value_or(QString());
    Outcome<RippedAlbum> album;
    album.error = folder.error;
    if (folder.value)
        album.value = RippedAlbum { *folder.value, m_completedFiles };
    co_return album;
}

// A stop source can't be reset once stopped, hence a new one for each rip. The timer already runs,
// but its ticks change nothing while the progress has no track number.
void CDRipperStore::begin(const RipOrder &order)
{
    m_ripStop = std::stop_source();
    m_isRipping = true;
    m_session.setInUse(true);
    m_errorMessage = QString();
    forgetCompletedRip();
    CDRipProgress progress;
    progress.itemCount = int(order.tracks.size());
    progress.startedAt = QDateTime::currentDateTime();
    m_progress = progress;
    m_progressTimer.start();
    record(u"Rip gestartet · %1 von %2 Tracks · FLAC 44,1 kHz / 16 Bit / Stereo"_s.arg(order.tracks.size())
               .arg(order.disc.tracks.size()));
    record(order.compression.isAdvanced
            ? u"FLAC-Encoding · libFLAC · Kompressionsstufe %1"_s.arg(order.compression.level)
            : u"FLAC-Encoding · Standardencoder"_s);
}

// Told from value, error or neither: success, failure, cancel. A cancel during the fourth track
// reports 3 finished ones.
void CDRipperStore::tell(const Outcome<QString> &folder)
{
    const qsizetype count = m_completedFiles.size();
    if (folder.value) {
        m_session.setStatusText(
            tr("Rip abgeschlossen · %1").arg(LocalizedCountFormatter::flacFiles(count)));
        record(u"Rip abgeschlossen · %1 Tracks"_s.arg(count));
    } else if (folder.error) {
        m_session.setStatusText(tr("Rip fehlgeschlagen · %1 Tracks abgeschlossen").arg(count));
        recordFailure(u"CD-Rip fehlgeschlagen · "_s + folder.failure());
    } else {
        m_session.setStatusText(tr("Rip abgebrochen · %1 Tracks abgeschlossen").arg(count));
        record(u"Rip abgebrochen · %1 fertige Tracks bleiben erhalten"_s.arg(count));
    }
}

// Ends by exception on a stop or an error; rip() turns that into an outcome. The first test keeps
// a rip that was cancelled while its cover loaded from touching the drive.
QCoro::Task<QString> CDRipperStore::ripTracks(
    std::shared_ptr<RipJob> job, std::vector<CDAudioTrack> tracks, std::stop_token stop)
{
    throwIfStopped(stop);
    const auto prepare = [job] { return job->prepare(); };
    const RipLayout layout = co_await m_queue.run(prepare);
    for (const QString &line : layout.summary)
        record(line);
    for (size_t place = 0; place < tracks.size(); ++place) {
        throwIfStopped(stop);
        const CDAudioTrack &track = tracks[place];
        const QString title = job->title(track);
        // Reset before the new track is shown, or it would begin with the last one's fraction.
        m_trackFraction = 0;
        CDRipProgress progress = m_progress;
        progress.item = title;
        progress.itemNumber = track.number;
        // Counts places in the selection, not numbers on the disc: with tracks 3 and 7 chosen, the
        // second has itemNumber 7 and completedTracks 1.
        progress.completedTracks = int(place);
        m_progress = progress;
        showTrackProgress();
        record(u"Track-Rip gestartet · %1 · "_s.arg(track.number) + title);
        // Job, track and token are copied into the call, but the fraction is written straight into
        // this store, which therefore has to outlive the queued work.
        const auto rip = [this, job, track, stop] { return job->rip(track, m_trackFraction, stop); };
        const QString file = co_await m_queue.run(rip);
        // Added only once the track is done, so a track that throws never gets into the list.
        m_completedFiles << file;
        record(u"Track-Rip beendet · %1 · FLAC-Datei erzeugt · "_s.arg(track.number)
            + QFileInfo(file).fileName());
    }
    // The loop leaves completedTracks one short of the total, so the end is set here.
    CDRipProgress progress = m_progress;
    progress.completedTracks = int(tracks.size());
    progress.itemFraction = 1;
    progress.fraction = 1;
    m_progress = progress;
    co_return layout.albumFolder;
}

// With 12 tracks, 3 done and the next one half read, this gives 3.5 / 12, about 0.29. The cap is
// needed for a tick after the last track, when 12 done plus a fraction of 1 would give 13 / 12.
// The inner max avoids a division by zero.
void CDRipperStore::showTrackProgress()
{
    CDRipProgress progress = m_progress;
    if (progress.itemNumber == 0)
        return;
    progress.itemFraction = m_trackFraction;
    progress.fraction = std::min(
        1.0, (progress.completedTracks + progress.itemFraction) / std::max(1, progress.itemCount));
    m_progress = progress;
}

// Only asks for the stop. m_isRipping stays true until rip() has cleaned up, so no new rip can
// start before that.
void CDRipperStore::cancelRip()
{
    if (!m_isRipping)
        return;
    m_ripStop.request_stop();
    // The drive finishes its command first, and on a scratch that can take half a minute.
    m_session.setStatusText(tr("Rip wird abgebrochen …"));
}

void CDRipperStore::setUsesAdvancedFLACCompression(bool isAdvanced)
{
    m_usesAdvancedFLACCompression = isAdvanced;
    m_settings.set(advancedKey, isAdvanced);
}

// Saves the clamped value, not the argument, so that property and settings agree: 12 is kept as 8,
// 3 as 5.
void CDRipperStore::setFlacCompressionLevel(int level)
{
    m_flacCompressionLevel = std::clamp(level, 5, 8);
    m_settings.set(levelKey, flacCompressionLevel());
}

void CDRipperStore::setImportsAfterSuccessfulRip(bool imports)
{
    m_importsAfterSuccessfulRip = imports;
    m_settings.set(importKey, imports);
}

// A running rip keeps the choice it was started with.
void CDRipperStore::setEjectsAfterSuccessfulRip(bool ejects)
{
    m_ejectsAfterSuccessfulRip = ejects;
    m_settings.set(ejectKey, ejects);
}

} // namespace Orvane
