#include "job.h"

#include "error.h"

#include <QAbstractEventDispatcher>
#include <QCoreApplication>

namespace Orvane {

Job::~Job() { finish(); }

void Job::start(Operation operation)
{
    m_runs.remove_if([](const Run &run) { return run.isStarted && run.task.isReady(); });
    for (Run &run : m_runs)
        run.source.request_stop();

    Run &run = m_runs.emplace_back();
    m_current = run.source;
    // The operation runs up to its first wait within this call and may itself start the next run.
    run.task = perform(std::move(operation), &run);
    run.isStarted = true;
}

void Job::cancel() { m_current.request_stop(); }

void Job::finish()
{
    m_current = std::stop_source(std::nostopstate);
    for (Run &run : m_runs)
        run.source.request_stop();
    while (!m_runs.empty()) {
        // Not an event loop of its own: that returns at once when the program is asked to quit meanwhile.
        while (!m_runs.front().task.isReady())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        m_runs.pop_front();
    }
}

bool Job::isRunning() const { return m_current.stop_possible() && !m_runs.empty() && !m_runs.back().isEnded; }

bool Job::isCurrent(const std::stop_token &stop) const
{
    return m_current.stop_possible() && m_current.get_token() == stop;
}

QCoro::Task<void> Job::perform(Operation operation, Run *run)
{
    try {
        co_await operation(run->source.get_token());
    } catch (const Cancelled &) {
        // The store has shown it, or nobody is left to be shown it.
    } catch (const std::exception &error) {
        qCritical("An operation ended with an error that its store should have shown: %s", error.what());
    }
    run->isEnded = true;
    // finish() may wait for one more event than there will be.
    QAbstractEventDispatcher::instance()->wakeUp();
}

} // namespace Orvane
