#pragma once

#include "outcome.h"

#include <QThreadPool>
#include <QtConcurrentRun>

namespace Orvane {

// One worker thread that runs one call at a time, in order. What only its calls touch needs no lock.
//   const auto read = [=] { return readDisc(stop); };
//   const auto disc = co_await m_queue.attempt(read);
// (Never write the lambda into the co_await itself: scripts/check-coroutines.pl tells why.)
// Its destructor waits for the calls that are under way.
class SerialQueue
{
public:
    SerialQueue()
    {
        m_thread.setMaxThreadCount(1);
        // The same thread for the queue's whole life: some libraries and every database connection need that.
        m_thread.setExpiryTimeout(-1);
    }

    // Gives an Outcome, whatever the call throws.
    template <class Function>
    auto attempt(Function function)
    {
        return QtConcurrent::run(&m_thread,
            [function = std::move(function)]() mutable { return Orvane::attempt(function); });
    }

    // What the call throws arrives at the co_await, for work that is a step of a larger one.
    template <class Function>
    auto run(Function function)
    {
        return QtConcurrent::run(&m_thread, [function = std::move(function)]() mutable {
            // Qt carries only its own exceptions across threads; another one's text would be lost.
            try {
                return function();
            } catch (const QException &) {
                throw;
            } catch (const std::exception &error) {
                throw Error(QString::fromUtf8(error.what()));
            }
        });
    }

    // Waits for the last call before what the calls use ends; the thread ends, too. A future's own wait won't do: it
    // runs a call that has not begun in the thread that waits, beside the one under way.
    void finish() { m_thread.waitForDone(); }

private:
    QThreadPool m_thread;
};

} // namespace Orvane
