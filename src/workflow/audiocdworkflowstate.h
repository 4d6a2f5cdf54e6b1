#pragma once

#include "base/error.h"

#include <QStringList>

#include <array>
#include <optional>
#include <vector>

namespace Orvane {

struct NetMDDiscInfo;

// In the order in which a run performs them.
enum class AudioCDWorkflowStep { Backup, Rip, Transfer };

inline constexpr std::array allAudioCDWorkflowSteps { AudioCDWorkflowStep::Backup, AudioCDWorkflowStep::Rip,
    AudioCDWorkflowStep::Transfer };

QString title(AudioCDWorkflowStep step);
QString runningTitle(AudioCDWorkflowStep step);
// In the log, the same in every language; also for the time before the first step.
QString logName(const std::optional<AudioCDWorkflowStep> &step);

struct AudioCDWorkflowStepState
{
    enum Kind { NotSelected, Pending, Running, Completed, Failed, Cancelled, Skipped };

    Kind kind = NotSelected;
    // What was done, or why it failed.
    QString text;

    bool isTerminal() const { return kind >= Completed; }
    bool operator==(const AudioCDWorkflowStepState &) const = default;
};

// How far the MiniDisc is prepared.
struct AudioCDWorkflowMiniDiscState
{
    enum Kind {
        Idle,
        Reading,
        Erasing,
        VerifyingErase,
        Refreshing,
        Ready,
        AwaitingEraseConfirmation,
        Warning,
        Failed
    };

    Kind kind = Idle;
    // Of a disc that is ready, or waits to be erased.
    int trackCount = 0;
    bool isWriteProtected = false;
    // Of a warning or failure.
    QString text;

    static AudioCDWorkflowMiniDiscState ready(const NetMDDiscInfo &disc);
    // What is being done to it; empty while nothing is.
    QString detail() const;
    bool operator==(const AudioCDWorkflowMiniDiscState &) const = default;
};

// A run fails for a reason of its own. One that concerns a step before that has begun names it.
class WorkflowFailure : public ErrorType<WorkflowFailure>
{
public:
    explicit WorkflowFailure(const QString &detail, std::optional<AudioCDWorkflowStep> step = {})
        : ErrorType(detail)
        , step(step)
    {
    }

    std::optional<AudioCDWorkflowStep> step;
};

// Everything that a run tells of itself, and what stays of it until the next one.
struct AudioCDWorkflowState
{
    // The module that is at work.
    enum ActiveSubsystem {
        None,
        Backup,
        Rip,
        Transfer,
        MiniDiscRead,
        MiniDiscErase,
        MiniDiscConfirmation,
        MusicLibraryImport,
        MiniDiscCollectionImport
    };

    std::array<AudioCDWorkflowStepState, allAudioCDWorkflowSteps.size()> stepStates;
    // The last one that has begun.
    std::optional<AudioCDWorkflowStep> currentStep;
    ActiveSubsystem activeSubsystem = None;
    QString statusText;
    QString errorMessage;
    QStringList completedSummary;
    QStringList warningMessages;
    AudioCDWorkflowMiniDiscState miniDisc;
    // A complete backup was there before the run, or is the run's own.
    bool existingBackupBeforeWorkflow = false;
    bool createdBackupInCurrentWorkflow = false;

    // Before anything has happened to these steps.
    static AudioCDWorkflowState forSteps(const std::vector<AudioCDWorkflowStep> &steps);

    AudioCDWorkflowStepState &operator[](AudioCDWorkflowStep step) { return stepStates[size_t(step)]; }
    const AudioCDWorkflowStepState &operator[](AudioCDWorkflowStep step) const
    {
        return stepStates[size_t(step)];
    }
    std::vector<AudioCDWorkflowStep> selectedSteps() const;
    bool hasTerminalWorkflowState() const;
    // The recorder works on the disc, beyond its preparation.
    bool isNetMDTransferActive() const { return activeSubsystem == Transfer; }
    bool isPreparingMiniDisc() const;

    void begin(AudioCDWorkflowStep step, bool representsTransferPreparation = false);
    // "2 von 3 · CD wird gerippt"
    void showPosition(const QString &detail);
    void complete(AudioCDWorkflowStep step, const QString &summary);
    void appendWarning(const QString &text);

    // The step that a cancellation now would be charged to; none before the first.
    std::optional<AudioCDWorkflowStep> cancellationStep() const;
    void cancel();
    // The steps that failed.
    std::vector<AudioCDWorkflowStep> fail(const Error &error);

    bool operator==(const AudioCDWorkflowState &) const = default;
};

} // namespace Orvane
