/*
 * Turns the switches for backup, rip and transfer into one supervised run over modules that also
 * work by themselves. While nothing runs, a new selection or another CD rebuilds the state from
 * scratch. start() checks the modules, fixes everything the run needs in an order, claims the
 * modules and then lets the run's own reports replace the state. perform() waits for the run's end
 * and gives the modules back. m_isRunning decides throughout whether an answer comes from that
 * fixed order or from the modules as they are now.
 */
#include "audiocdworkflowstore.h"

#include "audiocdworkflowlog.h"

#include "backup/audiocdbackupstore.h"
#include "base/newid.h"
#include "base/program.h"
#include "netmd/netmdstore.h"
#include "ripper/cdripperstore.h"
#include "transfer/transferstore.h"

#include <QDir>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace AudioCDWorkflowLog;
using Step = AudioCDWorkflowStep;
using StepState = AudioCDWorkflowStepState;

namespace {

// The constructor clears the same folder under which start() places a run's staging folder, so
// both take the path from here.
QString stagingRoot() { return Program::dataFolder() + u"/AudioCDWorkflow"_s; }

// A run that was killed has left its audio there. Links, and folders with names of their own, are the user's.
void removeLeftovers(const QString &root)
{
    // Through a link the removal would reach into whatever folder it points to.
    if (QFileInfo(root).isSymLink())
        return;
    // A root that doesn't exist gives an empty list, and nothing happens.
    const QFileInfoList folders
        = QDir(root).entryInfoList(QDir::Dirs | QDir::NoSymLinks | QDir::NoDotAndDotDot);
    for (const QFileInfo &folder : folders) {
        // The name has to come back unchanged from being parsed and written as an id. One that
        // parses but is spelled differently is left alone.
        if (idText(QUuid::fromString(folder.fileName())) == folder.fileName())
            QDir(folder.filePath()).removeRecursively();
    }
}

QString logWord(AudioCDWorkflowBackupStatus::Kind kind)
{
    // In the order of the enumeration.
    constexpr std::array words { "notAvailable", "available", "preExisting", "createdCurrent", "incomplete",
        "running", "completed", "failed" };
    // PreExisting is 2 and gives "preExisting". The index isn't checked, so a new kind needs its
    // word at the same place in the table.
    return QString::fromLatin1(words[size_t(kind)]);
}

} // namespace

AudioCDWorkflowStore::AudioCDWorkflowStore(const AudioCDWorkflowModules &modules)
    : m_modules(modules)
{
    synchronizeSelection();
    connect(&m_modules.ripper, &CDRipperStore::discChanged, this, &AudioCDWorkflowStore::noteCDChange);
    // The clean-up can't tell the staging folder of a live run from an abandoned one. It is
    // therefore queued once here, before start() can hand the same queue to a run.
    m_queue.run([root = stagingRoot()] { removeLeftovers(root); });
}

// Members are destroyed in reverse order of declaration: the two jobs go first, while the queue,
// the run and the drive reservation that their coroutines work with still exist.
AudioCDWorkflowStore::~AudioCDWorkflowStore() = default;

void AudioCDWorkflowStore::setIncludesBackup(bool includes)
{
    // The switch may change during a run, which keeps the steps in its order; the new value then
    // counts from the next start.
    m_includesBackup = includes;
    synchronizeSelection();
}

void AudioCDWorkflowStore::setIncludesRip(bool includes)
{
    m_includesRip = includes;
    synchronizeSelection();
}

void AudioCDWorkflowStore::setIncludesTransfer(bool includes)
{
    m_includesTransfer = includes;
    synchronizeSelection();
}

// The steps are added in the order of the enumeration, whatever the order in which the user
// switched them on: rip and transfer give { Rip, Transfer }.
std::vector<Step> AudioCDWorkflowStore::selectedSteps() const
{
    std::vector<Step> steps;
    if (m_includesBackup)
        steps.push_back(Step::Backup);
    if (m_includesRip)
        steps.push_back(Step::Rip);
    if (m_includesTransfer)
        steps.push_back(Step::Transfer);
    return steps;
}

void AudioCDWorkflowStore::synchronizeSelection()
{
    // During a run the state belongs to the run's reports; replacing it would wipe the progress
    // and the steps already done.
    if (m_isRunning)
        return;
    m_state = AudioCDWorkflowState::forSteps(selectedSteps());
    m_ejectErrorMessage = QString();
}

// A refused start leaves an error but no terminal step, so the next CD clears it. The test for a
// disc keeps the text about the missing CD, which eject() sets, until there is one again.
void AudioCDWorkflowStore::noteCDChange()
{
    if (m_isRunning)
        return;
    m_ejectErrorMessage = QString();
    // Why a run was refused, or that there is no CD. What a run has said stays.
    if (m_modules.ripper.disc() && !state().hasTerminalWorkflowState())
        synchronizeSelection();
}

const AudioCDInfo &AudioCDWorkflowStore::insertedCD() const
{
    const std::optional<AudioCDInfo> &disc = m_modules.ripper.disc();
    // The ripper's disc comes first; the backup's inspection stands in when the ripper knows of
    // none. The reference points into a module and follows its changes, which is why start()
    // copies the disc into the order.
    return disc ? *disc : m_modules.backup.disc()->inspection().disc;
}

bool AudioCDWorkflowStore::hasRunsCD() const
{
    // After a run the CD is recognized by its table of contents, so taking it out and putting it
    // back doesn't make the result void.
    return m_isRunning || isSameDisc(m_order.disc.tableOfContents, insertedCD().tableOfContents);
}

bool AudioCDWorkflowStore::hasRunsMiniDisc() const
{
    // perform() notes the count at the end of a run. If that was 4 and the recorder's module now
    // says 5, the run's statements no longer apply.
    return m_isRunning || m_miniDisc == m_modules.netMD.discChanges();
}

AudioCDWorkflowMiniDiscState AudioCDWorkflowStore::miniDisc() const
{
    using MiniDisc = AudioCDWorkflowMiniDiscState;
    const MiniDisc &ofRun = state().miniDisc;
    // Idle after a run means that it has nothing to say of a MiniDisc, so the one in the recorder
    // isn't shown as its result.
    if (m_isRunning || ofRun.kind == MiniDisc::Idle)
        return ofRun;
    if (const std::optional<NetMDDiscInfo> &disc = m_modules.netMD.disc())
        return MiniDisc::ready(*disc);
    // Ready would promise a disc that is no longer there, so it falls back to Idle. A warning or
    // failure keeps its text.
    return ofRun.kind == MiniDisc::Ready ? MiniDisc() : ofRun;
}

const MetadataEditorCommit *AudioCDWorkflowStore::metadataSnapshot() const
{
    const bool hasTitles = m_order.has(Step::Rip) || m_order.has(Step::Transfer);
    // The order outlives its run, so the summary decides whether its titles still count: once
    // synchronizeSelection() has emptied it, the answer is null. The pointer leads into m_order,
    // whose content the next successful start replaces.
    return hasTitles && (m_isRunning || !state().completedSummary.isEmpty()) ? &m_order.metadata : nullptr;
}

TransferTargetMode AudioCDWorkflowStore::targetMode() const
{
    return m_isRunning && m_order.has(Step::Transfer) ? m_order.mode : m_modules.transfer.targetMode();
}

bool AudioCDWorkflowStore::hasReadableDisc() const
{
    // Rip and transfer need the ripper's track list, so its disc decides as soon as one of them is
    // selected. A backup alone goes by the backup module's inspection.
    if (m_includesRip || m_includesTransfer)
        return m_modules.ripper.disc() && !m_modules.ripper.disc()->tracks.empty();
    return m_modules.backup.disc()->isKnown() && m_modules.backup.disc()->inspection().trackCount() > 0;
}

bool AudioCDWorkflowStore::isPreparingPrerequisites() const
{
    AudioCDBackupStore &backup = m_modules.backup;
    // A presence without a value means that the look-up has no answer yet. It is waited for only
    // with a known disc and a chosen folder.
    const bool isCheckingFolder
        = backup.disc()->isKnown() && !backup.destinationPath().isEmpty() && !backup.backupPresence();
    // What the backup's look-up finds gives the titles where the ripper's has found nothing.
    return hasSelection()
        && (m_modules.ripper.isRefreshing() || m_modules.ripper.metadata()->isSearching()
            || backup.disc()->isReading() || (m_includesBackup && isCheckingFolder)
            || (m_includesTransfer && m_modules.netMD.isReadingDisc()));
}

// The first case that applies wins, so the order matters. What the run did to this CD comes before
// what the look-up finds in the folder: a failed backup step shows as Failed even if the folder
// holds a complete backup.
AudioCDWorkflowBackupStatus AudioCDWorkflowStore::backupStatus() const
{
    using Status = AudioCDWorkflowBackupStatus;
    const StepState &step = state()[Step::Backup];
    const AudioCDBackupStore &backup = m_modules.backup;
    if (step.kind == StepState::Running || backup.isCreatingBackup())
        return { Status::Running, {} };
    if (hasRunsCD() && step.kind == StepState::Failed)
        return { Status::Failed, step.text };
    if (hasRunsCD() && state().createdBackupInCurrentWorkflow)
        return { Status::CreatedCurrent, {} };
    // Once a run is going or has completed something, the presence noted at its start counts. A
    // rip of a CD that already had a backup thus still shows PreExisting afterwards.
    const bool isOfRun = m_isRunning || (hasRunsCD() && !state().completedSummary.isEmpty());
    if (isOfRun && state().existingBackupBeforeWorkflow)
        return { Status::PreExisting, {} };
    if (backup.backupPresence() == AudioCDBackupPresence::Incomplete)
        return { Status::Incomplete, {} };
    if (backup.backupPresence() == AudioCDBackupPresence::Complete)
        return { Status::PreExisting, {} };
    if (hasRunsCD() && step.kind == StepState::Completed)
        return { Status::Completed, {} };
    // The run itself has the drive.
    return { m_isRunning || backup.canCreateBackup() ? Status::Available : Status::NotAvailable, {} };
}

QString AudioCDWorkflowStore::validatePrerequisites() const
{
    const AudioCDWorkflowModules &modules = m_modules;
    // Modules that aren't selected count too: a transfer under way also stops a run that only
    // makes a backup.
    if (modules.ripper.isRefreshing() || modules.ripper.isRipping() || modules.backup.disc()->isReading()
        || modules.backup.isCreatingBackup() || modules.transfer.isAnalyzing()
        || modules.transfer.isTransferring() || modules.netMD.isReadingDisc()
        || modules.netMD.isWritingDisc())
        return tr("Ein ausgewähltes Modul wird bereits verwendet.");
    // This must stay ahead of the comparison below, which dereferences the ripper's disc. With rip
    // or transfer selected, passing here means that there is one.
    if (!hasReadableDisc())
        return tr("Keine lesbare Audio-CD mit Trackliste vorhanden.");
    // Each module looks at the drive by itself, and one of them may have missed a swap.
    if (m_includesBackup && (m_includesRip || m_includesTransfer)
        && !isSameDisc(
            modules.ripper.disc()->tableOfContents, modules.backup.disc()->inspection().disc.tableOfContents))
        return tr(
            "Die Audio-CD wurde gewechselt. Bitte unter „CD Ripper“ und „Audio-CD Backup“ neu einlesen.");
    const QString miniDisc = m_includesTransfer ? validateMiniDisc() : QString();
    return miniDisc.isEmpty() ? validateDestinations() : miniDisc;
}

QString AudioCDWorkflowStore::validateMiniDisc() const
{
    const NetMDDeviceDescriptor *recorder = m_modules.netMD.status().connectionState.connectedDevice();
    if (!recorder)
        return tr("Für den MiniDisc-Transfer ist kein NetMD-Gerät verbunden.");
    // Any state other than Supported refuses the run. Whether a MiniDisc is inserted isn't asked
    // here.
    return recorder->capabilityState(deviceFeature(m_modules.transfer.targetMode()))
            == NetMDDeviceCapabilityState::Supported
        ? QString()
        : tr("Das verbundene NetMD-Gerät unterstützt den ausgewählten Transfermodus nicht.");
}

QString AudioCDWorkflowStore::validateDestinations() const
{
    const AudioCDBackupStore &backup = m_modules.backup;
    const CDRipperStore &ripper = m_modules.ripper;
    // Access is tested before the general availability, so that an unreachable folder is named as
    // the reason.
    if (m_includesBackup && !backup.hasDestinationAccessForWorkflow())
        return tr("Der gewählte Backup-Ordner ist nicht erreichbar.");
    if (m_includesBackup && !backup.canCreateBackup()) {
        const QString reason = backup.backupAvailabilityReason();
        return reason.isEmpty() ? tr("Das Audio-CD-Backup ist derzeit nicht verfügbar.") : reason;
    }
    if (m_includesRip && ripper.destinationPath().isEmpty())
        return tr("Bitte zuerst einen Zielordner für den CD-Rip auswählen.");
    return m_includesRip && !ripper.hasDestinationAccessForWorkflow()
        ? tr("Der gewählte Zielordner ist nicht erreichbar.")
        : QString();
}

std::optional<MetadataEditorCommit> AudioCDWorkflowStore::takeMetadata() const
{
    std::optional<MusicBrainzRelease> fallback;
    const AudioCDBackupInspection &inspection = m_modules.backup.disc()->inspection();
    // The release found by the backup module may serve as fallback only if both modules mean the
    // same CD; otherwise the run would take the titles of another one. An unset reference is no
    // match.
    if (m_modules.ripper.disc() && inspection.discReference
        && inspection.discReference == MusicBrainzDiscReference::of(*m_modules.ripper.disc()))
        fallback = inspection.release;
    return m_modules.ripper.metadata()->workflowSnapshot(fallback);
}

void AudioCDWorkflowStore::start()
{
    if (!hasSelection())
        return;
    if (m_isRunning) {
        record(u"Workflow Doppelstart verhindert · Workflow · Session "_s + m_order.sessionID);
        return;
    }
    // Filled as a local value, because m_order still describes the last run and must stay as it is
    // if this start is refused.
    AudioCDWorkflowOrder order;
    order.sessionID = HardwareDiagnosticSession::makeID(u"WORKFLOW"_s);
    order.steps = selectedSteps();
    order.disc = insertedCD();
    record(u"Workflow Preflight gestartet · Session "_s + order.sessionID);
    if (const QString reason = validatePrerequisites(); !reason.isEmpty())
        return failPreflight(reason);

    // A backup alone needs no titles and isn't held up by missing ones.
    if (m_includesRip || m_includesTransfer) {
        const std::optional<MetadataEditorCommit> metadata = takeMetadata();
        if (!metadata)
            return failPreflight(tr("Die CD-Metadaten konnten für den Workflow nicht vorbereitet werden."));
        order.metadata = *metadata;
        record(u"Workflow Metadaten fixiert · Artist %1 · Album %2 · Tracks %3"_s.arg(
            metadata->albumFields.albumArtist, metadata->albumFields.album,
            QString::number(metadata->tracks.size())));
    }
    // Some claims may have succeeded before one was refused, so a refusal releases them as well. A
    // check added after this point must do the same before it returns.
    if (!claimModules(order.sessionID, m_includesTransfer)) {
        releaseModules(order.sessionID);
        return failPreflight(tr("Ein ausgewähltes Modul wird bereits verwendet."));
    }
    record(u"Workflow Basis-Preflight erfolgreich · Session "_s + order.sessionID);
    if (m_includesBackup)
        record(u"Workflow UI Backupstatus · "_s + logWord(backupStatus().kind));
    if (m_includesTransfer)
        record(u"Workflow UI NetMDstatus · ready"_s);

    order.mode = m_modules.transfer.targetMode();
    order.automaticallyErasesMiniDisc = m_automaticallyErasesMiniDisc;
    order.addsRipToMusicLibrary = m_addsRipToMusicLibrary;
    order.addsMiniDiscToCollection = m_addsMiniDiscToCollection;
    order.stagingFolder = stagingRoot() + u'/' + newID();
    // Has to happen before m_run is replaced below, since the record comes from the previous run.
    if (m_run)
        order.miniDiscRecord = m_run->miniDiscRecord();
    AudioCDWorkflowState state = AudioCDWorkflowState::forSteps(order.steps);
    // Read now, because later the folder may hold the backup that this run makes.
    state.existingBackupBeforeWorkflow = m_modules.backup.backupPresence() == AudioCDBackupPresence::Complete;

    m_order = order;
    // Set after m_order: whoever is notified of the flag may at once ask targetMode() or
    // metadataSnapshot(), which then read from the order.
    m_isRunning = true;
    m_state = state;
    m_ejectErrorMessage = QString();
    m_modules.ripper.suspendAutomaticRefreshForWorkflow();
    m_modules.backup.suspendAutomaticRefreshForWorkflow();
    record(u"Workflow gestartet · Session "_s + order.sessionID);
    record(u"Workflow Auswahl · Backup %1 · Rip %2 · Transfer %3 · Session %4"_s.arg(
        yesNo(m_includesBackup), yesNo(m_includesRip), yesNo(m_includesTransfer), order.sessionID));
    m_run = std::make_unique<AudioCDWorkflowRun>(m_modules, order, state, m_queue);
    // Connected before the job starts, so that no report of the run is missed.
    connect(m_run.get(), &AudioCDWorkflowRun::changed, this,
        [this](const AudioCDWorkflowState &now) { m_state = now; });
    m_job.start([this](std::stop_token stop) { return perform(stop); });
}

QCoro::Task<void> AudioCDWorkflowStore::perform(std::stop_token stop)
{
    co_await m_run->run(stop);
    // Modules are free and refreshing again before m_isRunning drops, so a start that follows the
    // flag at once doesn't meet this run's claims.
    releaseModules(m_order.sessionID);
    m_modules.ripper.resumeAutomaticRefreshAfterWorkflow();
    m_modules.backup.resumeAutomaticRefreshAfterWorkflow();
    // Noted while m_isRunning is still true, so that hasRunsMiniDisc() doesn't answer no in
    // between.
    m_miniDisc = m_modules.netMD.discChanges();
    m_isRunning = false;
}

// Stops at the first refusal and keeps what it has got so far; the caller has to call
// releaseModules() with the same session. The recorder is claimed only for a transfer, the other
// modules for every run.
bool AudioCDWorkflowStore::claimModules(const QString &sessionID, bool withRecorder)
{
    const auto reserve = [&] { m_drive = m_modules.drives.reserve(insertedCD().volumePath, sessionID); };
    return (!withRecorder || m_modules.netMD.workflowClaim().claim(sessionID))
        && m_modules.ripper.workflowClaim().claim(sessionID)
        && m_modules.backup.workflowClaim().claim(sessionID)
        && m_modules.transfer.workflowClaim().claim(sessionID) && attempt(reserve).value;
}

void AudioCDWorkflowStore::releaseModules(const QString &sessionID)
{
    m_drive.release();
    m_modules.ripper.workflowClaim().release(sessionID);
    m_modules.backup.workflowClaim().release(sessionID);
    m_modules.transfer.workflowClaim().release(sessionID);
    m_modules.netMD.workflowClaim().release(sessionID);
}

// Leaves m_order and m_isRunning alone. The error message without a terminal step is the mark by
// which forgetRefusal() and noteCDChange() know a refusal.
void AudioCDWorkflowStore::failPreflight(const QString &reason)
{
    AudioCDWorkflowState state = AudioCDWorkflowState::forSteps(selectedSteps());
    state.errorMessage = reason;
    state.statusText = tr("Workflow fehlgeschlagen");
    m_state = state;
    recordFailure(u"Workflow Preflight fehlgeschlagen · "_s + reason);
}

void AudioCDWorkflowStore::forgetRefusal()
{
    if (!state().errorMessage.isEmpty() && !state().hasTerminalWorkflowState())
        synchronizeSelection();
}

void AudioCDWorkflowStore::confirmMiniDiscErase()
{
    // m_run stays after its run has ended, so it is null only until the first successful start.
    if (m_run)
        m_run->answerEraseQuestion(true);
}

bool AudioCDWorkflowStore::canEjectCD() const
{
    return !m_isRunning && m_modules.ripper.canEjectDisc() && !m_modules.backup.isCreatingBackup();
}

void AudioCDWorkflowStore::ejectCD()
{
    if (canEjectCD())
        m_ejection.start([this](std::stop_token stop) { return eject(stop); });
}

QCoro::Task<void> AudioCDWorkflowStore::eject(std::stop_token stop)
{
    m_ejectErrorMessage = QString();
    record(u"Workflow CD auswerfen gestartet"_s);
    const bool isOut = co_await m_modules.ripper.eject();
    // The wait may have been long: a job that is no longer current must not touch the state or the
    // error text.
    if (!m_ejection.isCurrent(stop))
        co_return;
    if (!isOut) {
        const QString reason = m_modules.ripper.errorMessage();
        m_ejectErrorMessage = reason.isEmpty() ? tr("Die Audio-CD konnte nicht ausgeworfen werden.") : reason;
        record(u"Workflow CD auswerfen fehlgeschlagen · "_s + ejectErrorMessage());
        co_return;
    }
    // Only the CD has gone, so what is known of the MiniDisc is carried over into the new state.
    const AudioCDWorkflowMiniDiscState miniDisc = state().miniDisc;
    AudioCDWorkflowState state = AudioCDWorkflowState::forSteps(selectedSteps());
    state.statusText = tr("Keine Audio-CD erkannt");
    state.miniDisc = miniDisc;
    m_state = state;
    record(u"Workflow CD ausgeworfen"_s);
}

} // namespace Orvane
