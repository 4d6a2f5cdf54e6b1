#pragma once

#include <QCoroTask>

#include <functional>
#include <list>
#include <stop_token>

namespace Orvane {

// A store's long operation: a coroutine on the main thread that can be stopped and never outlives its store.
//   m_job.start([this](std::stop_token stop) { return transfer(stop); });
// Declare it as the store's last member, so that it is destroyed, and its work ended, before all others.
//
// The operation is a member function that takes its arguments by value. After each co_await it asks
// isCurrent(stop) before it changes the store: false means that a newer run has taken over or that the store
// is going away, so that its results count no more. A run that was only cancelled stays the current one and
// still says so in the store.
class Job
{
public:
    using Operation = std::function<QCoro::Task<void>(std::stop_token)>;

    Job() = default;
    ~Job();
    Q_DISABLE_COPY_MOVE(Job)

    // Begins a run and makes an older one's results void.
    void start(Operation operation);

    // Asks the current run to stop; it ends by itself, soon.
    void cancel();

    // Asks every run to stop, voids their results and waits until the last one has ended.
    // Not to be called from within the operation itself.
    void finish();

    bool isRunning() const;
    bool isCurrent(const std::stop_token &stop) const;

private:
    struct Run
    {
        std::stop_source source;
        QCoro::Task<void> task;
        bool isStarted = false;
        bool isEnded = false;
    };

    static QCoro::Task<void> perform(Operation operation, Run *run);

    std::list<Run> m_runs;
    std::stop_source m_current { std::nostopstate };
};

} // namespace Orvane
