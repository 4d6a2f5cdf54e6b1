/*
 * Turns a disc and a chosen folder into a backup and keeps the state that a screen binds to. A new
 * disc or folder yields a new plan, a look at the disk fills in what already lies there, and
 * bindings derive from both whether a backup may begin. A backup then reserves the drive, runs on
 * a queue and counts its sectors in an atomic that a timer copies into a property. User and
 * workflow pass different checks, but meet in the same coroutine. The sector diagnostic uses the
 * same reservation and queue.
 */
#include "audiocdbackupstore.h"

#include "audiocdbackuperror.h"
#include "backuplog.h"

#include "base/desktop.h"
#include "base/settings.h"
#include "base/taskoutcome.h"

#include <QCoroFuture>
#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using BackupLog::record;
using BackupLog::recordFailure;

namespace {

// Holds a plain local path, written by setDestination() and read back in the constructor.
const QString destinationKey = u"AudioCDBackup.destinationBookmark"_s;

void recordBlock(const QString &name, const NativeCDSectorBlockDiagnostic &block)
{
    // The numbers go into the literal before the name is put in front, so a percent sign in the
    // name would stay as it is.
    record(name + u" · LBA %1 · gelesen %2 Bytes · SHA-256 "_s.arg(block.startLBA).arg(block.byteCount)
        + block.sha256 + u" · Nullblock "_s + (block.isAllZero ? u"ja"_s : u"nein"_s));
}

// Gives a refusal the shape of a failed job: no value, but an error. Without the error it would
// pass for a cancelled one, which is how end() tells the two apart.
template <class Value>
Outcome<Value> failed(const QString &text)
{
    Outcome<Value> outcome;
    outcome.error = std::make_shared<Error>(text);
    return outcome;
}

} // namespace

QString AudioCDBackupProgress::elapsedTime() const
{
    // Cut off, not rounded: 3725.9 becomes 3725, which gives 1 hour, 62 % 60 = 2 minutes and 5
    // seconds, "01:02:05". Hours are not wrapped, so 100 of them take three digits.
    const int seconds = int(elapsedSeconds);
    return QString::asprintf("%02d:%02d:%02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// Restores the folder and connects the signals, but makes no plan; that comes with the disc's
// first signal or a newly chosen folder.
AudioCDBackupStore::AudioCDBackupStore(
    OpticalDrives &drives, MusicBrainzService &musicBrainz, Settings &settings)
    : m_drives(drives)
    , m_settings(settings)
    , m_disc(drives, musicBrainz)
{
    // A folder that is missing now may be back at the next start.
    if (const QString folder = settings.text(destinationKey); QFileInfo(folder).isDir())
        m_destinationPath = folder;

    // The last job's text gives way once a disc is being read or none is there. The notifier has
    // to stay in a member, as its destruction would end the callback.
    m_stateNotifier = m_disc.session().bindableState().addNotifier([this] {
        const DiscSession::State &state = m_disc.session().state();
        if (state.kind == DiscSession::State::Reading || !state.hasMedium())
            m_jobStatus = QString();
    });
    connect(&m_disc, &BackupDisc::replaced, this, &AudioCDBackupStore::forgetResults);
    connect(&m_disc, &BackupDisc::inspected, this, &AudioCDBackupStore::updatePlan);
    // Sets the pace only; the timer runs between begin() and end().
    m_progressTimer.setInterval(100ms);
    connect(&m_progressTimer, &QTimer::timeout, this, &AudioCDBackupStore::showProgress);
    bindAvailability();
}

// Runs while all members still exist. After it the jobs go first, then the queues and much later
// the disc, in reverse order of declaration.
AudioCDBackupStore::~AudioCDBackupStore() { m_disc.finish(); }

// The chain for a backup runs from disc, folder and presence to m_hindrance, then to
// m_availabilityReason and m_canCreateBackup. What holds no matter who has the drive belongs in
// m_hindrance, since that is all the workflow's methods ask for.
void AudioCDBackupStore::bindAvailability()
{
    m_bindings.bind(m_statusText, [this] {
        const QString jobStatus = m_jobStatus;
        const QString stateText = m_disc.bindableStateText().value();
        const DiscSession::State::Kind state = m_disc.bindableState().value();
        // A job's text comes before the disc's, except while the disc is being ejected, when an
        // old result would hide what is going on.
        return jobStatus.isEmpty() || state == DiscSession::State::Ejecting ? stateText : jobStatus;
    });
    m_bindings.bind(m_canRefresh, [this] {
        const DiscSession::State::Kind state = m_disc.bindableState().value();
        return state != DiscSession::State::Reading && state != DiscSession::State::Ejecting
            && !m_disc.session().bindableIsDriveBusy().value();
    });
    m_bindings.bind(m_canEject, [this] {
        const DiscSession::State state = m_disc.session().bindableState().value();
        // The empty argument asks on behalf of somebody without a session, so a workflow's claim
        // keeps the user from ejecting its disc.
        return state.hasMedium() && state.kind != DiscSession::State::Ejecting
            && !m_disc.session().bindableIsDriveBusy().value() && !m_workflowClaim.refuses({});
    });
    m_bindings.bind(m_canRunDiagnostic, [this] {
        return m_disc.bindableIsKnown().value() && m_disc.bindableDrive().value().isMMCCompatible()
            && !m_disc.bindableIsReading().value() && !m_disc.session().bindableIsDriveBusy().value();
    });

    m_bindings.bind(m_backupFolder, [this] {
        const std::optional<AudioCDBackupPlan> plan = m_plan;
        return plan ? plan->folderPath() : QString();
    });
    m_bindings.bind(m_hasBackup, [this] { return m_presence.value() == AudioCDBackupPresence::Complete; });
    // The first hindrance that applies is told: the disc, the missing folder, the unfinished look,
    // then what the look found. A presence not yet known counts as one, so nothing starts before
    // the disk has answered. The last two texts come from the errors that checkBackupDestination()
    // throws, so both places say the same.
    m_bindings.bind(m_hindrance, [this] {
        const QString disc = m_disc.bindableHindrance().value();
        const std::optional<AudioCDBackupPresence> presence = m_presence;
        if (!disc.isEmpty())
            return disc;
        if (m_destinationPath.value().isEmpty())
            return tr("Wählen Sie zuerst einen Backup-Stammordner aus.");
        if (!presence)
            return tr("Der Backup-Ordner wird geprüft …");
        if (*presence == AudioCDBackupPresence::None)
            return QString();
        const bool isComplete = *presence == AudioCDBackupPresence::Complete;
        return (isComplete ? AudioCDBackupError::backupAlreadyExists()
                           : AudioCDBackupError::incompleteBackupExists())
            .description();
    });
    // Empty during a backup, or the drive it has reserved itself would be told as the reason. An
    // empty text alone therefore doesn't mean that a backup may start, and m_canCreateBackup asks
    // for m_isCreatingBackup as well.
    m_bindings.bind(m_availabilityReason, [this] {
        const QString hindrance = m_hindrance;
        if (m_isCreatingBackup)
            return QString();
        if (!hindrance.isEmpty())
            return hindrance;
        return m_disc.session().bindableIsDriveBusy().value()
            ? tr("Das optische Laufwerk ist gerade beschäftigt.")
            : QString();
    });
    m_bindings.bind(
        m_canCreateBackup, [this] { return !m_isCreatingBackup && m_availabilityReason.value().isEmpty(); });
    m_bindings.bind(m_leavingNotice, [this] {
        return m_isCreatingBackup && !m_workflowClaim.refuses({})
            ? tr("Mit dem Verlassen dieser Seite wird das Backup abgebrochen.")
            : QString();
    });
}

void AudioCDBackupStore::startMonitoring()
{
    m_disc.session().startMonitoring();
    m_disc.session().refresh(DiscSession::Reason::DiscEvent);
    // The plan may be older than this visit and its folder changed since. The presence known so
    // far stays in place until the new answer arrives.
    checkDestination();
}

void AudioCDBackupStore::stopMonitoring()
{
    m_disc.session().stopMonitoring();
    // A workflow's backup is awaited by its caller and not run in m_job, so both conditions
    // together point to one the user started. The flag lets backUpForUser() give the reason for
    // the cancellation.
    m_isAbandoned = m_isCreatingBackup && m_job.isRunning();
    if (m_isAbandoned)
        cancelBackup();
}

// Drops what was learned from the old disc, its plan included, so that none of it is shown for the
// next one.
void AudioCDBackupStore::forgetResults()
{
    m_diagnostic = NativeCDSectorDiagnostic();
    m_diagnosticError = QString();
    m_progress = AudioCDBackupProgress();
    m_result = AudioCDBackupResult();
    m_jobStatus = QString();
    updatePlan();
}

void AudioCDBackupStore::updatePlan()
{
    m_plan = m_disc.isKnown() && !destinationPath().isEmpty()
        ? std::optional(planBackup(m_disc.inspection(), destinationPath()))
        : std::nullopt;
    // The old answer belonged to the old plan. Until the new one is there, m_hindrance keeps a
    // backup from starting.
    m_presence = std::nullopt;
    checkDestination();
}

void AudioCDBackupStore::checkDestination()
{
    // Makes an older answer void, too.
    const std::optional<AudioCDBackupPlan> plan = m_plan;
    m_destinationJob.start([=, this](std::stop_token stop) { return lookForBackup(plan, stop); });
}

// Takes the plan by value, as the caller's copy is gone by the time the disk answers; the lambda
// has its own for the queue.
QCoro::Task<void> AudioCDBackupStore::lookForBackup(
    std::optional<AudioCDBackupPlan> plan, std::stop_token stop)
{
    if (!plan)
        co_return;
    const auto look = [plan] { return plan->existingBackupState(); };
    const auto presence = co_await m_destinationQueue.attempt(look);
    // A look that was overtaken must not write its answer over that of a newer plan.
    if (m_destinationJob.isCurrent(stop))
        m_presence = presence.value;
}

void AudioCDBackupStore::setDestination(const QUrl &folder)
{
    if (m_workflowClaim.refuses({}) || m_isCreatingBackup || !folder.isLocalFile())
        return;
    const QString path = folder.toLocalFile();
    // Checked before anything is stored, so an unreachable folder leaves the earlier choice in
    // force.
    if (!QFileInfo(path).isDir()) {
        m_errorMessage = tr("Der gewählte Zielordner ist nicht erreichbar.");
        return;
    }
    m_settings.set(destinationKey, path);
    m_destinationPath = path;
    m_errorMessage = QString();
    record(u"Backup-Stammordner gewählt"_s);
    updatePlan();
}

// Asks the disk at the moment of the call, while the bindings rest on a path that was checked when
// it was chosen or restored.
bool AudioCDBackupStore::hasDestinationAccessForWorkflow() const
{
    return !destinationPath().isEmpty() && QFileInfo(destinationPath()).isWritable();
}

// Marks the session as in use only if the reservation succeeded. A refused caller has nothing to
// give back, while a successful one owes a releaseDrive(), which for a backup is in end().
Outcome<std::monostate> AudioCDBackupStore::reserveDrive()
{
    const QString path = m_disc.session().state().volumePath;
    auto reservation = attempt([&] { m_reservation = m_drives.reserve(path, m_workflowClaim.owner()); });
    if (reservation.value)
        m_disc.session().setInUse(true);
    return reservation;
}

void AudioCDBackupStore::releaseDrive()
{
    m_reservation.release();
    m_disc.session().setInUse(false);
}

QString AudioCDBackupStore::claimedText()
{
    return tr("Das Audio-CD-Backup wird derzeit von einem aktiven Workflow verwendet.");
}

// A claimed store answers with a message. Otherwise an unavailable backup is passed over in
// silence, as m_availabilityReason already says why.
void AudioCDBackupStore::createBackup()
{
    if (m_workflowClaim.refuses({})) {
        m_errorMessage = claimedText();
        logLine(AppLogger::workflow(), BetaLogCategory::Workflow,
            u"Workflow Doppelstart verhindert · Backup · Session "_s + m_workflowClaim.owner());
    } else if (m_canCreateBackup) {
        // Left over from an earlier visit, the flag would give a later cancellation the wrong
        // reason.
        m_isAbandoned = false;
        m_job.start([this](std::stop_token stop) { return backUpForUser(stop); });
    }
}

QCoro::Task<void> AudioCDBackupStore::backUpForUser(std::stop_token stop)
{
    const auto result = co_await backUp(stop);
    // end() sets only the status, so the user's error text is set here; a workflow gets its
    // failure as the return value instead.
    m_errorMessage = result.isCancelled() && m_isAbandoned
        ? tr("Das Backup wurde mit dem Verlassen dieser Seite abgebrochen.")
        : result.failure();
}

QCoro::Task<Outcome<std::monostate>> AudioCDBackupStore::checkBackupForWorkflow()
{
    // No hindrance means that the presence is known, and it can be known only for a plan, so
    // m_plan may be dereferenced below.
    if (const QString reason = m_hindrance; !reason.isEmpty())
        co_return failed<std::monostate>(reason);
    // Works on copies, as it runs on the queue. It looks at the disk again because the presence
    // may be out of date, and adds the free space, which the bindings don't know.
    const auto check
        = [plan = *m_plan.value(), toc = m_disc.source()->toc] { checkBackupDestination(plan, toc); };
    co_return co_await m_destinationQueue.attempt(check);
}

QCoro::Task<Outcome<AudioCDBackupResult>> AudioCDBackupStore::backUpForWorkflow(
    QString sessionID, std::stop_token stop)
{
    // An empty ID never passes, whoever the owner is.
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID || m_isCreatingBackup)
        co_return failed<AudioCDBackupResult>(claimedText());
    // Asks for m_hindrance and not for m_canCreateBackup, which would also count a busy drive;
    // that question is left to reserveDrive().
    if (const QString reason = m_hindrance; !reason.isEmpty())
        co_return failed<AudioCDBackupResult>(reason);
    co_return co_await backUp(stop);
}

// Once the drive is reserved, the way must lead through end(), which gives it back. attempt()
// hands failures over as an outcome, so they get there too.
QCoro::Task<Outcome<AudioCDBackupResult>> AudioCDBackupStore::backUp(std::stop_token stop)
{
    if (const auto reservation = reserveDrive(); !reservation.value)
        co_return failed<AudioCDBackupResult>(reservation.failure());
    // Copied before the first co_await, so a change of disc or folder can't alter what the worker
    // is using.
    const AudioCDBackupInspection inspection = m_disc.inspection();
    const NativeCDBackupSource source = *m_disc.source();
    const AudioCDBackupPlan plan = *m_plan.value();
    begin(source.toc);
    // Links the caller's token to the store's own source, through which cancelBackup() can stop a
    // workflow's backup as well. A stop already requested is passed on at once, so begin() must
    // have made the new source by now.
    const std::stop_callback passOn(stop, [source = m_backupStop]() mutable { source.request_stop(); });
    const auto create = [=, this, stop = m_backupStop.get_token()] {
        // The qualified name picks the free function; createBackup alone would find the member.
        return Orvane::createBackup(m_drives.scsi(), inspection, source, plan, m_processedSectors, stop);
    };
    const auto result = co_await m_queue.attempt(create);
    end(result);
    co_return result;
}

void AudioCDBackupStore::begin(const DiscTableOfContents &toc)
{
    // A stop source can't be reset once a stop was requested, so each backup gets a new one.
    m_backupStop = std::stop_source();
    m_isCreatingBackup = true;
    m_errorMessage = QString();
    m_jobStatus = tr("Sichere Audio-CD");
    m_result = AudioCDBackupResult();
    // The image starts at the first track, not at LBA 0: with a start at 32 and a lead-out at
    // 300032 there are 300000 sectors, and currentLBA() begins at 32.
    const int first = toc.tracks.front().startSector;
    m_progress = AudioCDBackupProgress { .firstLBA = first, .totalSectors = toc.leadOutSector - first };
    // Zeroed before the timer starts, or its first tick could show the count of the last backup.
    m_processedSectors = 0;
    m_elapsed.start();
    m_progressTimer.start();
}

void AudioCDBackupStore::end(const Outcome<AudioCDBackupResult> &result)
{
    m_progressTimer.stop();
    if (result.value) {
        // The timer may have missed the last sectors by up to one interval, so the final count is
        // fetched once more.
        showProgress();
        m_result = *result.value;
        m_jobStatus = tr("Audio-CD-Backup erfolgreich");
        record(u"Audio-CD-Backup erfolgreich · %1 Tracks · %2 Bytes"_s.arg(result.value->trackCount)
                   .arg(result.value->byteCount));
    } else {
        m_progress = AudioCDBackupProgress();
        // Neither a value nor an error means cancelled.
        m_jobStatus = result.error ? tr("Backup fehlgeschlagen") : tr("Audio-CD-Backup abgebrochen");
        if (result.error)
            recordFailure(u"Audio-CD-Backup fehlgeschlagen · "_s + result.failure());
        else
            record(u"Audio-CD-Backup abgebrochen"_s);
    }
    m_isCreatingBackup = false;
    releaseDrive();
    // The folder has changed, so what was known of it no longer holds. Until the new look is done,
    // no second backup can start.
    m_presence = std::nullopt;
    checkDestination();
}

void AudioCDBackupStore::showProgress()
{
    // Changed in a copy and assigned once, so bindings see count and time move together.
    AudioCDBackupProgress progress = m_progress;
    progress.processedSectors = m_processedSectors;
    progress.elapsedSeconds = double(m_elapsed.elapsed()) / 1000;
    m_progress = progress;
}

// Only asks for the stop. m_isCreatingBackup stays true until the worker has given up and end()
// has run.
void AudioCDBackupStore::cancelBackup()
{
    if (!m_isCreatingBackup)
        return;
    m_jobStatus = tr("Audio-CD-Backup wird abgebrochen …");
    m_backupStop.request_stop();
}

// The path is that of the last successful backup; begin() and forgetResults() empty it.
void AudioCDBackupStore::revealBackup() const { Desktop::reveal(m_result.value().binPath); }

void AudioCDBackupStore::ejectDisc()
{
    if (m_canEject)
        m_ejection.start([this](std::stop_token stop) { return eject(stop); });
}

QCoro::Task<void> AudioCDBackupStore::eject(std::stop_token stop)
{
    m_errorMessage = QString();
    const auto ejected = co_await outcomeOf(m_disc.session().eject());
    // A success needs no text here, as the disc's own state tells it. An eject that is no longer
    // current stays silent, too.
    if (ejected.value || !m_ejection.isCurrent(stop))
        co_return;
    m_jobStatus = tr("Die Audio-CD konnte nicht ausgeworfen werden.");
    m_errorMessage = m_jobStatus + u'\n' + ejected.failure();
}

void AudioCDBackupStore::runDiagnostic()
{
    if (!m_canRunDiagnostic)
        return;
    // Comes before the old results are cleared, so a refusal leaves them on show.
    if (const auto reservation = reserveDrive(); !reservation.value) {
        m_errorMessage = reservation.failure();
        return;
    }
    m_isRunningDiagnostic = true;
    m_diagnostic = NativeCDSectorDiagnostic();
    m_diagnosticError = QString();
    record(u"Native Sektorprüfung gestartet · erwartete Sektorgröße %1 Bytes"_s.arg(bytesPerSector));
    const AudioCDInfo disc = m_disc.inspection().disc;
    const NativeOpticalDrive drive = m_disc.drive();
    m_job.start([=, this](std::stop_token stop) { return diagnose(disc, drive, stop); });
}

QCoro::Task<void> AudioCDBackupStore::diagnose(
    AudioCDInfo disc, NativeOpticalDrive drive, std::stop_token stop)
{
    const auto run
        = [this, disc, drive, stop] { return runSectorDiagnostic(m_drives.scsi(), drive, disc, stop); };
    const auto diagnostic = co_await m_queue.attempt(run);
    if (!m_job.isCurrent(stop))
        co_return;
    if (diagnostic.value) {
        m_diagnostic = *diagnostic.value;
        // backUp() takes its source from the disc, so the one found here goes there.
        m_disc.setSource(diagnostic.value->source);
        recordBlock(u"Block A"_s, diagnostic.value->blockA);
        recordBlock(u"Block B"_s, diagnostic.value->blockB);
        record(u"Repeat Block B · SHA-256 "_s + diagnostic.value->blockBRepeatSHA256);
        // Differing hashes are a finding and not a failed job: the diagnostic stays on show with
        // the error beside it.
        if (!diagnostic.value->isBlockBReproducible()) {
            m_diagnosticError = tr("Die wiederholte Sektorlesung lieferte unterschiedliche Daten.");
            recordFailure(u"Native Sektorprüfung fehlgeschlagen · Block-B-Hashes unterscheiden sich"_s);
        }
    } else {
        m_diagnosticError = diagnostic.failure();
        // The technical detail is for the log alone; the user gets the plain description.
        const auto *error = diagnostic.errorAs<NativeCDSectorReaderError>();
        recordFailure(u"Native Sektorprüfung fehlgeschlagen · "_s + diagnostic.failure()
            + (error ? u" · "_s + error->technicalDetail() : QString()));
    }
    m_isRunningDiagnostic = false;
    releaseDrive();
    record(u"Native Sektorprüfung beendet"_s);
}

} // namespace Orvane
