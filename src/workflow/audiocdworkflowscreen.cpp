/*
 * Turns the store's workflow state and the live state of the modules into the texts, symbols and
 * fractions that QML shows. The constructor funnels their notifications into two signals: changed
 * for facts, messages and permissions, progressChanged for the cards and the overall fraction. The
 * getters keep no copy and compute their value anew on each read, so a getter that comes to depend
 * on further state needs a further watch, or QML goes on showing the old value. Where a run and a
 * module both have something to say, the getters ask the run first. The user's choices travel the
 * other way, straight into the modules.
 */
#include "audiocdworkflowscreen.h"

#include "backup/audiocdbackupstore.h"
#include "netmd/netmdstore.h"
#include "ripper/cdripperstore.h"
#include "transfer/transferstore.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using Fact = AudioCDWorkflowFact;
using Step = AudioCDWorkflowStep;
using StepState = AudioCDWorkflowStepState;

namespace {

// Symbols that facts and cards have in common; the others are spelled out where they are used.
const QString done = u"checkmark.circle.fill"_s;
const QString attention = u"exclamationmark.triangle.fill"_s;
const QString failure = u"xmark.octagon.fill"_s;
const QString working = u"circle.dotted"_s;

QString albumText(const QString &artist, const QString &album, qsizetype trackCount)
{
    // arg() binds to the last literal alone, so a "%1" in an artist's or album's name stays as it
    // is.
    return artist + u" – "_s + album + u" · %1 Tracks"_s.arg(trackCount);
}

QString trackText(int number, int count, const QString &title)
{
    // One arg() call with three strings fills all places in a single pass, so a title that
    // contains "%1" isn't filled in again. That overload takes strings only, hence the converted
    // numbers.
    return AudioCDWorkflowScreen::tr("Track %1 von %2 · %3")
        .arg(QString::number(number), QString::number(count), title);
}

} // namespace

AudioCDWorkflowScreen::AudioCDWorkflowScreen(AudioCDWorkflowStore &store)
    : m_store(&store)
    , m_modules(store.modules())
{
    // A notifier unregisters its callback when it is destroyed, so each must be kept for as long
    // as the screen lives. Dropping the result of addNotifier() would end the watch at once.
    const auto watch
        = [this](auto bindable, auto tell) { m_notifiers.push_back(bindable.addNotifier(tell)); };
    const auto tellChange = [this] { emit changed(); };
    const auto tellProgress = [this] { emit progressChanged(); };
    // The state feeds both groups of properties: a step that begins or ends changes the cards as
    // well as the status text and the facts.
    const auto tellBoth = [this] {
        emit changed();
        emit progressChanged();
    };
    watch(store.bindableState(), tellBoth);
    watch(store.bindableIsRunning(), tellChange);
    watch(store.bindableEjectErrorMessage(), tellChange);

    CDRipperStore &ripper = m_modules.ripper;
    watch(ripper.bindableHasDisc(), tellChange);
    watch(ripper.bindablePlaceholderText(), tellChange);
    watch(ripper.bindableIsAccessDenied(), tellChange);
    watch(ripper.bindableIsRefreshing(), tellChange);
    watch(ripper.bindableDestinationPath(), tellChange);
    watch(ripper.bindableCanEjectDisc(), tellChange);
    // Progress goes to progressChanged alone, which spares QML from reading every fact and text
    // again each time a module moves on.
    watch(ripper.bindableProgress(), tellProgress);
    connect(&ripper, &CDRipperStore::discChanged, this, tellChange);
    connect(ripper.metadata(), &RipperMetadata::changed, this, tellChange);

    AudioCDBackupStore &backup = m_modules.backup;
    watch(backup.disc()->bindableIsKnown(), tellChange);
    watch(backup.disc()->bindableIsReading(), tellChange);
    watch(backup.disc()->bindableInspection(), tellChange);
    watch(backup.bindableBackupAvailabilityReason(), tellChange);
    watch(backup.bindableBackupFolder(), tellChange);
    watch(backup.bindableBackupPresence(), tellChange);
    watch(backup.bindableIsCreatingBackup(), tellChange);
    watch(backup.bindableDestinationPath(), tellChange);
    watch(backup.bindableProgress(), tellProgress);

    watch(m_modules.transfer.bindableTargetMode(), tellChange);
    watch(m_modules.transfer.bindableIsAnalyzing(), tellChange);
    watch(m_modules.transfer.bindableIsTransferring(), tellChange);
    watch(m_modules.transfer.bindableProgress(), tellProgress);
    // The recorder is followed outside a run too, since netMD() describes it even when no step has
    // been started.
    watch(m_modules.netMD.bindableStatus(), tellChange);
    watch(m_modules.netMD.bindableDisc(), tellChange);
    watch(m_modules.netMD.bindableIsReadingDisc(), tellChange);
    watch(m_modules.netMD.bindableCanWrite(), tellChange);
}

void AudioCDWorkflowScreen::startMonitoring()
{
    // Both modules have to watch the drive: discDescription() falls back from the ripper's disc to
    // the backup's, and driveProblem() asks both.
    m_modules.ripper.startMonitoring();
    m_modules.backup.startMonitoring();
}

void AudioCDWorkflowScreen::stopMonitoring()
{
    m_modules.ripper.stopMonitoring();
    m_modules.backup.stopMonitoring();
}

void AudioCDWorkflowScreen::readDiscAgain()
{
    m_modules.ripper.refresh();
    m_modules.backup.refresh();
}

QStringList AudioCDWorkflowScreen::modes()
{
    // The position in this list is what chooseMode() casts to the enumeration and what mode()
    // returns, so allTransferTargetModes must list the modes by value, from 0 without gaps.
    QStringList names;
    for (const TransferTargetMode mode : allTransferTargetModes)
        names << displayName(mode);
    return names;
}

void AudioCDWorkflowScreen::chooseMode(int mode)
{
    // Clamped before the cast, so that no number outside the list becomes a mode: with four modes,
    // -1 gives 0 and 7 gives 3.
    m_modules.transfer.setTargetMode(
        TransferTargetMode(std::clamp(mode, 0, int(allTransferTargetModes.size()) - 1)));
    // An earlier refusal was about the old setting. The two destination setters do the same, also
    // after the new value is in place.
    m_store->forgetRefusal();
}

QString AudioCDWorkflowScreen::discDescription() const
{
    // Three sources in falling order: the metadata the run was given, what the ripper has for the
    // disc in the drive, and what the backup's inspection found. The first keeps the description
    // steady when the metadata are edited during a run.
    if (const MetadataEditorCommit *metadata = m_store->metadataSnapshot(); metadata && m_store->hasRunsCD())
        return albumText(metadata->albumFields.albumArtist, metadata->albumFields.album,
            qsizetype(metadata->tracks.size()));
    // The names come from the editable metadata, but the number of tracks from the disc itself.
    if (const std::optional<AudioCDInfo> &disc = m_modules.ripper.disc()) {
        const RipperMetadata &metadata = *m_modules.ripper.metadata();
        return albumText(
            metadata.displayAlbumArtist(), metadata.displayAlbumTitle(), qsizetype(disc->tracks.size()));
    }
    // The empty text is a signal to disc(), which puts its own message in its place.
    if (!m_modules.backup.disc()->isKnown())
        return {};
    const AudioCDBackupInspection &inspection = m_modules.backup.disc()->inspection();
    return albumText(inspection.artist(), inspection.album(), inspection.trackCount());
}

Fact AudioCDWorkflowScreen::disc() const
{
    const QString description = discDescription();
    const bool isReady = m_store->hasReadableDisc();
    // Text and symbol are decided apart: a disc that can be described but that the store doesn't
    // count as readable keeps its name and gets the warning.
    return { description.isEmpty() ? tr("Keine lesbare Audio-CD erkannt") : description,
        isReady ? done : attention, isReady ? u"success"_s : u"warning"_s };
}

QString AudioCDWorkflowScreen::driveProblem() const
{
    // One text is enough even if both modules are denied access; the ripper's wins.
    if (m_modules.ripper.isAccessDenied())
        return m_modules.ripper.placeholderText();
    const BackupDisc &disc = *m_modules.backup.disc();
    return disc.isAccessDenied() ? disc.placeholderText() : QString();
}

Fact AudioCDWorkflowScreen::backup() const
{
    const AudioCDWorkflowBackupStatus status = m_store->backupStatus();
    switch (status.kind) {
    case AudioCDWorkflowBackupStatus::NotAvailable: {
        // The specific reason goes first; the module's general status only fills in when there is
        // none.
        const QString reason = m_modules.backup.backupAvailabilityReason();
        return { reason.isEmpty() ? m_modules.backup.statusText() : reason, attention, u"warning"_s };
    }
    case AudioCDWorkflowBackupStatus::Available:
        return { tr("Bereit"), u"circle"_s, u"info"_s };
    case AudioCDWorkflowBackupStatus::PreExisting:
        return { tr("Backup bereits vorhanden."), u"archivebox.fill"_s, u"warning"_s };
    case AudioCDWorkflowBackupStatus::CreatedCurrent:
        return { tr("Backup im aktuellen Workflow erstellt."), done, u"success"_s };
    case AudioCDWorkflowBackupStatus::Incomplete:
        return { tr("Unvollständiges Backup vorhanden."), attention, u"warning"_s };
    case AudioCDWorkflowBackupStatus::Running:
        return { tr("Backup wird erstellt …"), working, u"active"_s };
    case AudioCDWorkflowBackupStatus::Completed:
        return { tr("Backup verifiziert"), done, u"success"_s };
    case AudioCDWorkflowBackupStatus::Failed:
        return { status.failure, failure, u"error"_s };
    }
    // Every case returns, and there is no default, so that the compiler can warn when a new kind
    // isn't handled. Getting here would be undefined behaviour.
    Q_UNREACHABLE();
}

Fact AudioCDWorkflowScreen::netMD() const
{
    const NetMDDeviceDescriptor *recorder = m_modules.netMD.status().connectionState.connectedDevice();
    const QString name = recorder ? recorder->modelName : u"NetMD"_s;
    // Asked before the missing recorder, so that a failed transfer stays visible after the
    // recorder is unplugged. The text is then "NetMD · Fehler", as there is no model name to show.
    if (m_store->hasRunsMiniDisc() && m_store->state()[Step::Transfer].kind == StepState::Failed)
        return { name + u" · "_s + tr("Fehler"), failure, u"error"_s };
    if (!recorder)
        return { tr("Kein NetMD-Gerät verbunden"), u"minus.circle"_s, u"info"_s };
    // From here on a recorder is connected, which miniDiscFact() relies on.
    Fact fact = miniDiscFact();
    fact.text = name + u" · "_s + fact.text;
    return fact;
}

Fact AudioCDWorkflowScreen::miniDiscFact() const
{
    using MiniDisc = AudioCDWorkflowMiniDiscState;
    const MiniDisc disc = m_store->miniDisc();
    const QString trackCount = tr("%1 Titel").arg(disc.trackCount);
    const Fact recording { tr("Transfer läuft"), u"arrow.left.arrow.right.circle.fill"_s, u"active"_s };
    // A transfer under way outranks whatever was last noted about the disc.
    if (m_store->state().isNetMDTransferActive())
        return recording;
    switch (disc.kind) {
    case MiniDisc::Ready:
        // Protection goes before the count: an empty but protected disc shows the lock, not
        // "MiniDisc leer".
        if (disc.isWriteProtected)
            return { tr("schreibgeschützt"), u"lock.fill"_s, u"warning"_s };
        return { disc.trackCount == 0 ? tr("MiniDisc leer") : trackCount, done, u"success"_s };
    case MiniDisc::AwaitingEraseConfirmation:
        return { trackCount, attention, u"warning"_s };
    case MiniDisc::Warning:
        return { disc.text, attention, u"warning"_s };
    case MiniDisc::Failed:
        return { disc.text, failure, u"error"_s };
    case MiniDisc::Reading:
        return { disc.detail(), working, u"active"_s };
    case MiniDisc::Erasing:
        return { disc.detail(), u"trash.circle.fill"_s, u"active"_s };
    case MiniDisc::VerifyingErase:
    case MiniDisc::Refreshing:
        return { tr("MiniDisc wird neu eingelesen …"), u"arrow.clockwise.circle.fill"_s, u"active"_s };
    // Nothing is noted about a disc, so the modules' live state decides below.
    case MiniDisc::Idle:
        break;
    }
    if (m_modules.transfer.isAnalyzing() || m_modules.transfer.isTransferring())
        return recording;
    // Not null here, because netMD() returns before calling this when no recorder is connected.
    // Another caller would have to check that first.
    const NetMDDeviceDescriptor *recorder = m_modules.netMD.status().connectionState.connectedDevice();
    // Being able to write isn't enough: the recorder must also support the chosen mode, so this
    // answer can change with chooseMode().
    const bool isReady = m_modules.netMD.canWrite()
        && recorder->capabilityState(deviceFeature(m_store->targetMode()))
            == NetMDDeviceCapabilityState::Supported;
    return isReady ? Fact { tr("Bereit"), done, u"success"_s }
                   : Fact { tr("Nicht bereit"), attention, u"warning"_s };
}

QString AudioCDWorkflowScreen::backupDestination() const { return m_modules.backup.destinationPath(); }

void AudioCDWorkflowScreen::setBackupDestination(const QUrl &folder)
{
    m_modules.backup.setDestination(folder);
    m_store->forgetRefusal();
}

QString AudioCDWorkflowScreen::ripDestination() const { return m_modules.ripper.destinationPath(); }

void AudioCDWorkflowScreen::setRipDestination(const QUrl &folder)
{
    m_modules.ripper.setDestination(folder);
    m_store->forgetRefusal();
}

bool AudioCDWorkflowScreen::showsProgress() const
{
    // Beyond the run itself, its outcome and its errors keep the progress in view, so that they
    // can still be read.
    return m_store->isRunning() || m_store->state().hasTerminalWorkflowState() || !errorMessage().isEmpty()
        || !ejectErrorMessage().isEmpty();
}

double AudioCDWorkflowScreen::fraction() const
{
    // Every selected step weighs the same, however long it takes. With the backup completed, the
    // rip at 0.5 and the transfer pending, that is (1 + 0.5 + 0) / 3 = 0.5. Cancelled, skipped and
    // failed steps stay in the divisor with 0.
    const std::vector<Step> steps = m_store->state().selectedSteps();
    double sum = 0;
    for (const Step step : steps)
        sum += fraction(step);
    return steps.empty() ? 0 : std::min(sum / double(steps.size()), 1.0);
}

double AudioCDWorkflowScreen::fraction(Step step) const
{
    const AudioCDWorkflowState &state = m_store->state();
    if (state[step].kind == StepState::Completed)
        return 1;
    if (state[step].kind != StepState::Running)
        return 0;
    // The step can be running while its audio is still being ripped. Until the transfer is the
    // active subsystem it counts as 0, and negative fractions do as well.
    if (step == Step::Transfer)
        return state.activeSubsystem == AudioCDWorkflowState::Transfer
            ? std::max(0.0, transferProgress().fraction)
            : 0;
    if (step == Step::Rip)
        return state.activeSubsystem == AudioCDWorkflowState::Rip
            ? std::max(0.0, m_modules.ripper.progress().fraction)
            : 0;
    const AudioCDBackupProgress progress = m_modules.backup.progress();
    // The total is 0 until it is known, and dividing by it must be avoided. The cast comes before
    // the division, which would otherwise cut off the fraction: 1500 of 6000 sectors give 0.25.
    return progress.totalSectors > 0 ? double(progress.processedSectors) / progress.totalSectors : 0;
}

AudioCDWorkflowCard AudioCDWorkflowScreen::card(Step step) const
{
    const StepState &state = m_store->state()[step];
    AudioCDWorkflowCard card;
    // The empty title tells QML that there is no card to show.
    if (state.kind == StepState::NotSelected)
        return card;
    card.title = title(step);
    card.isRunning = state.kind == StepState::Running;
    card.fraction = fraction(step);
    switch (state.kind) {
    case StepState::Completed:
        card.state = { completedDetail(step), done, u"success"_s };
        break;
    case StepState::Failed:
        card.state = { tr("Fehler"), attention, u"error"_s };
        break;
    case StepState::Running:
        card.state = { runningDetail(step), working, u"active"_s };
        break;
    case StepState::Cancelled:
        card.state = { tr("Abgebrochen"), u"xmark.circle"_s, u"warning"_s };
        break;
    case StepState::Skipped:
        card.state = { tr("Nicht ausgeführt"), u"forward.end.circle"_s, u"info"_s };
        break;
    // Pending ends up here; NotSelected has already returned above.
    default:
        card.state = { tr("Ausstehend"), u"circle"_s, u"info"_s };
        break;
    }
    return card;
}

QString AudioCDWorkflowScreen::completedDetail(Step step) const
{
    if (step == Step::Backup)
        return tr("Backup verifiziert");
    const MetadataEditorCommit *metadata = m_store->metadataSnapshot();
    // A single arg() replaces both places, so 12 tracks read "12 von 12 Tracks". Without metadata,
    // and for the transfer, the summary that complete() stored is shown.
    return step == Step::Rip && metadata ? tr("%1 von %1 Tracks").arg(metadata->tracks.size())
                                         : m_store->state()[step].text;
}

TransferProgress AudioCDWorkflowScreen::transferProgress() const
{
    const TransferStore &transfer = m_modules.transfer;
    // An idle module yields default values, on which the callers fall back to their own texts.
    return transfer.isAnalyzing() || transfer.isTransferring() ? transfer.progress() : TransferProgress();
}

QString AudioCDWorkflowScreen::runningDetail(Step step) const
{
    const AudioCDWorkflowState &state = m_store->state();
    if (step == Step::Backup)
        return tr("Backup wird erstellt …");
    // Reading, erasing and checking the MiniDisc belong to the transfer and outrank its progress
    // text. Kinds without a detail fall through.
    if (const QString detail = state.miniDisc.detail(); step == Step::Transfer && !detail.isEmpty())
        return detail;
    // Its audio may still be on its way from the CD.
    if (state.activeSubsystem == AudioCDWorkflowState::Rip) {
        const CDRipProgress &rip = m_modules.ripper.progress();
        if (rip.itemNumber == 0)
            return tr("CD-Rip wird vorbereitet …");
        // Finished tracks are counted, so the current one is the next: 2 completed of 12 read
        // "Track 3 von 12". The transfer's card puts "CD wird gerippt" before it, as the rip isn't
        // that card's own work.
        const QString track = trackText(rip.completedTracks + 1, rip.itemCount, rip.item);
        return step == Step::Rip ? track : runningTitle(Step::Rip) + u" · "_s + track;
    }
    const QString text = transferProgress().text;
    return text.isEmpty() ? tr("Transfer wird vorbereitet …") : text;
}

AudioCDWorkflowCard AudioCDWorkflowScreen::transferCard() const
{
    AudioCDWorkflowCard card = this->card(Step::Transfer);
    const AudioCDWorkflowState &state = m_store->state();
    // The MiniDisc can be prepared before the step begins. The waiting card then says what is
    // happening but keeps its pending symbol.
    if (const QString detail = state.miniDisc.detail();
        state[Step::Transfer].kind == StepState::Pending && !detail.isEmpty())
        card.state.text = detail;
    const TransferProgress progress = transferProgress();
    const MetadataEditorCommit *metadata = m_store->metadataSnapshot();
    // The comparison relies on the stages being declared in the order in which they are passed.
    if (card.isRunning && progress.stage >= TransferWorkflowStage::StartingTransfer
        && progress.itemNumber > 0) {
        card.track = trackText(progress.itemNumber, progress.itemCount, progress.item);
        card.trackFraction = std::max(0.0, progress.itemFraction);
    } else if (state[Step::Transfer].kind == StepState::Completed && metadata) {
        // The module's progress is gone once it is idle, so the last track comes from the
        // metadata, shown as full. value() gives an empty title instead of reading out of bounds
        // if there are no tracks.
        const QStringList titles = titlesInDiscOrder(*metadata);
        card.track = trackText(int(titles.size()), int(titles.size()), titles.value(titles.size() - 1));
        card.trackFraction = 1;
    }
    return card;
}

QStringList AudioCDWorkflowScreen::summary() const
{
    return m_store->isRunning() ? QStringList() : m_store->state().completedSummary;
}

QString AudioCDWorkflowScreen::startText() const
{
    return m_store->isPreparingPrerequisites() ? tr("Medium wird vorbereitet …") : tr("Workflow starten");
}

bool AudioCDWorkflowScreen::canStart() const
{
    return m_store->hasSelection() && m_store->hasReadableDisc() && !m_store->isPreparingPrerequisites();
}

QString AudioCDWorkflowScreen::eraseQuestion() const
{
    const AudioCDWorkflowMiniDiscState &disc = m_store->state().miniDisc;
    // Hangs on the kind alone, so the question disappears as soon as the state moves on. Whoever
    // sets this kind must set trackCount with it.
    return disc.kind == AudioCDWorkflowMiniDiscState::AwaitingEraseConfirmation
        ? tr("Die eingelegte MiniDisc enthält %1 Titel. Für den vollständigen CD-Transfer muss sie gelöscht "
             "werden.")
              .arg(disc.trackCount)
        : QString();
}

} // namespace Orvane
