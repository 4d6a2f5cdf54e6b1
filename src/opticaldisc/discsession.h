#pragma once

#include "audiocddiscoveryservice.h"
#include "opticaldrives.h"

#include "base/bindingroom.h"
#include "base/job.h"
#include "logging/logging.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QTimer>

namespace Orvane {

// Keeps track of the disc in the drive for one screen: reads it when it comes, notices when it goes, and
// ejects it.
class DiscSession : public QObject
{
    Q_OBJECT

public:
    struct State
    {
        enum Kind { Unknown, Medium, Reading, Available, AccessDenied, Failed, Ejecting, Absent };

        Kind kind = Unknown;
        // Empty while there is no disc.
        QString volumePath;

        bool hasMedium() const { return kind != Unknown && kind != Absent; }
        bool operator==(const State &) const = default;
    };

    // The log is the screen's own.
    DiscSession(OpticalDrives &drives, const QLoggingCategory &logger, BetaLogCategory logCategory);
    ~DiscSession() override;

    // Follows the drives' events, and looks by itself every half minute, until as many screens have stopped
    // it as have started it.
    void startMonitoring();
    void stopMonitoring();
    // While a workflow has the drive to itself, nothing here touches it. Screens may come and go meanwhile.
    void suspend();
    void resume();
    // A job of the screen's reads the disc; what happens to it meanwhile is looked at afterwards.
    void setInUse(bool isInUse);

    // Reads the disc. By hand also after repeated failures; a known disc can be left alone.
    enum class Reason { ByHand, DiscEvent, Routine };
    void refresh(Reason reason);

    // Throws a DiscEjectError or, while another job has the drive, a NativeCDSectorReaderError.
    QCoro::Task<void> eject();

    const std::optional<AudioCDInfo> &disc() const { return m_disc.value(); }
    QBindable<std::optional<AudioCDInfo>> bindableDisc() { return &m_disc; }
    const State &state() const { return m_state.value(); }
    QBindable<State> bindableState() { return &m_state; }
    QString statusText() const { return m_statusText; }
    void setStatusText(const QString &text) { m_statusText = text; }
    QBindable<QString> bindableStatusText() { return &m_statusText; }
    // What the user can do about a drive that may not be read, or why reading failed; empty otherwise.
    QString problem() const { return m_problem; }
    QBindable<QString> bindableProblem() { return &m_problem; }
    // Some job has the drive, or an eject.
    QBindable<bool> bindableIsDriveBusy() { return &m_isDriveBusy; }
    bool isRefreshing() const { return m_isRefreshing; }
    QBindable<bool> bindableIsRefreshing() { return &m_isRefreshing; }

signals:
    // Another disc is in the drive, or none.
    void discReplaced();

private:
    void follow();
    void stopFollowing();
    void handleEvent(AudioCDSystemEvent event);
    // At what was missed, once nothing is in the way any more.
    void lookAgain();
    // What a read under way still finds counts no more.
    void dropRead();
    QCoro::Task<void> read(Reason reason, std::stop_token stop);
    QCoro::Task<std::optional<OpticalMediumInfo>> lookForMedium(std::stop_token stop);
    void take(const AudioCDInfo &disc, bool wasAccessDenied);
    void showDisc();
    void handleFailure(
        const QString &volumePath, const QString &message, const QString &problem, const QString &status);
    void record(const QString &text) const;
    void recordFailure(const QString &text) const;
    void showNoDisc(State::Kind kind, const QString &volumePath, const QString &status);
    void setDisc(const std::optional<AudioCDInfo> &disc);

    OpticalDrives &m_drives;
    const QLoggingCategory &m_logger;
    const BetaLogCategory m_logCategory;
    AudioCDDiscoveryService m_discovery;
    QTimer m_eventDelay;
    QTimer m_routine;
    Reason m_delayedReason = Reason::DiscEvent;
    int m_screens = 0;
    bool m_isSuspended = false;
    bool m_isInUse = false;
    bool m_isEjecting = false;
    // Something happened that a read, a job or an eject left no time to look at.
    bool m_hasNews = false;
    // Automatic reads wait for another medium than this.
    bool m_isPaused = false;
    std::optional<OpticalMediumInfo> m_medium;
    int m_failures = 0;
    std::stop_source m_readStop;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, std::optional<AudioCDInfo>, m_disc)
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, State, m_state)
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, QString, m_statusText)
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, QString, m_problem)
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, bool, m_isRefreshing)
    Q_OBJECT_BINDABLE_PROPERTY(DiscSession, bool, m_isDriveBusy)
    QPropertyNotifier m_stateNotifier;

    Job m_job;
};

} // namespace Orvane
