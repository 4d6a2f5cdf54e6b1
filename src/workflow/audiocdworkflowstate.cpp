/*
 * Holds the rules by which a run's state changes, without touching a drive or a module. forSteps()
 * marks the chosen steps as pending, begin() and complete() take them one by one through running
 * to completed, and cancel() or fail() settles what is left. begin() must come before complete()
 * for the same step; both assert it. The methods change only the object, so telling others of a
 * change is left to the caller.
 */
#include "audiocdworkflowstate.h"

#include "library/netmddiscinfo.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using Step = AudioCDWorkflowStep;
using StepState = AudioCDWorkflowStepState;

namespace {

// Gives the free functions and the state's methods a tr() with a shared context. Translations are
// looked up under that name, so renaming it would lose them.
struct Texts
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDWorkflow)
};

} // namespace

QString title(Step step)
{
    switch (step) {
    case Step::Backup:
        return Texts::tr("CD sichern");
    case Step::Rip:
        return Texts::tr("CD rippen");
    case Step::Transfer:
        return Texts::tr("CD auf MiniDisc übertragen");
    }
    Q_UNREACHABLE();
}

QString runningTitle(Step step)
{
    switch (step) {
    case Step::Backup:
        return Texts::tr("CD wird gesichert");
    case Step::Rip:
        return Texts::tr("CD wird gerippt");
    case Step::Transfer:
        return Texts::tr("Übertragung auf MiniDisc");
    }
    Q_UNREACHABLE();
}

QString logName(const std::optional<Step> &step)
{
    // Indexed by the step's value, so the names must stay in the order of the enumeration. They
    // aren't translated, which keeps logs alike in every language.
    constexpr std::array names { "Backup", "Rip", "Transfer" };
    return step ? QString::fromLatin1(names[size_t(*step)]) : u"Vorbereitung"_s;
}

AudioCDWorkflowMiniDiscState AudioCDWorkflowMiniDiscState::ready(const NetMDDiscInfo &disc)
{
    return { .kind = Ready,
        .trackCount = int(disc.tracks.size()),
        .isWriteProtected = !disc.canBeWritten(),
        .text = {} };
}

QString AudioCDWorkflowMiniDiscState::detail() const
{
    switch (kind) {
    case Reading:
        return Texts::tr("MiniDisc wird eingelesen …");
    case Erasing:
        return Texts::tr("MiniDisc wird gelöscht …");
    case VerifyingErase:
        return Texts::tr("MiniDisc wird erneut geprüft …");
    case Refreshing:
        return Texts::tr("MiniDisc wird neu eingelesen …");
    case AwaitingEraseConfirmation:
        return Texts::tr("MiniDisc-Löschung muss bestätigt werden");
    // Callers take the empty text as a sign to use their own.
    default:
        return {};
    }
}

AudioCDWorkflowState AudioCDWorkflowState::forSteps(const std::vector<Step> &steps)
{
    AudioCDWorkflowState state;
    // Order and duplicates in the list don't matter, since a step is only marked.
    for (const Step step : steps)
        state[step].kind = StepState::Pending;
    state.statusText = steps.empty() ? Texts::tr("Wähle mindestens einen Workflow-Schritt aus.")
                                     : Texts::tr("Bereit zum Starten");
    return state;
}

std::vector<Step> AudioCDWorkflowState::selectedSteps() const
{
    std::vector<Step> steps;
    // Follows the fixed order of all steps, not that of choosing. Ended steps are still included,
    // so positions and the total stay the same throughout a run.
    for (const Step step : allAudioCDWorkflowSteps) {
        if ((*this)[step].kind != StepState::NotSelected)
            steps.push_back(step);
    }
    return steps;
}

bool AudioCDWorkflowState::hasTerminalWorkflowState() const
{
    // One ended step is enough, even while others wait or run, so this doesn't mean that the run
    // is over.
    return std::ranges::any_of(stepStates, &StepState::isTerminal);
}

bool AudioCDWorkflowState::isPreparingMiniDisc() const
{
    return activeSubsystem == MiniDiscRead || activeSubsystem == MiniDiscErase
        || activeSubsystem == MiniDiscConfirmation;
}

void AudioCDWorkflowState::begin(Step step, bool representsTransferPreparation)
{
    Q_ASSERT((*this)[step].kind == StepState::Pending);
    // Must be set before showPosition(), which dereferences it.
    currentStep = step;
    (*this)[step].kind = StepState::Running;
    showPosition(representsTransferPreparation ? Texts::tr("Audio wird für MiniDisc vorbereitet")
                                               : runningTitle(step));
}

void AudioCDWorkflowState::showPosition(const QString &detail)
{
    const std::vector<Step> steps = selectedSteps();
    // currentStep must be set and selected. With rip and transfer chosen and the transfer running,
    // the place is 1 and the text starts with "2 von 2".
    const auto place = std::ranges::find(steps, *currentStep) - steps.begin();
    statusText = QString::number(place + 1) + u' ' + Texts::tr("von") + u' ' + QString::number(steps.size())
        + u" · "_s + detail;
}

void AudioCDWorkflowState::complete(Step step, const QString &summary)
{
    Q_ASSERT((*this)[step].kind == StepState::Running);
    (*this)[step] = { StepState::Completed, summary };
    // currentStep stays on the completed step until the next begin().
    activeSubsystem = None;
}

void AudioCDWorkflowState::appendWarning(const QString &text)
{
    if (!warningMessages.contains(text))
        warningMessages << text;
}

std::optional<Step> AudioCDWorkflowState::cancellationStep() const
{
    // Only when no step has begun and the MiniDisc is being prepared does the transfer stand in,
    // since that work is done for it.
    return currentStep || !isPreparingMiniDisc() ? currentStep : Step::Transfer;
}

void AudioCDWorkflowState::cancel()
{
    const std::optional<Step> cancelled = cancellationStep();
    for (const Step step : allAudioCDWorkflowSteps) {
        StepState &state = (*this)[step];
        // With the backup completed, the rip running and the transfer pending, they end as
        // completed, cancelled and skipped. During preparation before the first step, the pending
        // transfer is cancelled and the other pending steps are skipped.
        if (state.kind == StepState::Running || (state.kind == StepState::Pending && step == cancelled))
            state = { StepState::Cancelled, {} };
        else if (state.kind == StepState::Pending)
            state = { StepState::Skipped, {} };
    }
    statusText = Texts::tr("Workflow abgebrochen");
}

std::vector<Step> AudioCDWorkflowState::fail(const Error &error)
{
    std::vector<Step> failed;
    const auto charge = [&](Step step) {
        (*this)[step] = { StepState::Failed, error.description() };
        failed.push_back(step);
    };
    const auto *failure = dynamic_cast<const WorkflowFailure *>(&error);
    // An error before any step has begun, or during preparation of the MiniDisc, is put down to
    // the transfer if that was chosen.
    const bool isMiniDiscs
        = (*this)[Step::Transfer].kind != StepState::NotSelected && (!currentStep || isPreparingMiniDisc());
    // A step that the error names itself outranks that deduction.
    if (failure && failure->step) {
        charge(*failure->step);
    } else if (isMiniDiscs) {
        charge(Step::Transfer);
        miniDisc = { .kind = AudioCDWorkflowMiniDiscState::Failed, .text = error.description() };
        // The transfer has already failed at this point, so only the other waiting steps are
        // skipped.
        for (StepState &state : stepStates) {
            if (state.kind == StepState::Pending)
                state = { StepState::Skipped, {} };
        }
    }
    // A step charged above is no longer running and isn't listed twice. If the error names the
    // transfer while the rip runs, both fail and both are returned.
    if (currentStep && (*this)[*currentStep].kind == StepState::Running)
        charge(*currentStep);
    errorMessage = error.description();
    statusText = Texts::tr("Workflow fehlgeschlagen");
    return failed;
}

} // namespace Orvane
