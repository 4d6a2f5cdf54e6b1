/*
 * Checks how jobs, serial queues and coroutines work together when work ends, fails, is cancelled,
 * is overtaken or loses its owner. Store is a small model of the usual pattern: start() hands the
 * job a coroutine, which runs blocking work on the queue, waits for it and logs the outcome if its
 * run is still the current one. The remaining tests use a queue directly, to see that it finishes
 * what it was given and passes exceptions on.
 */
#include "base/job.h"
#include "base/serialqueue.h"

#include <QCoroFuture>
#include <QElapsedTimer>
#include <QTest>
#include <QThread>
#include <QTimer>

using namespace Orvane;
using namespace Qt::StringLiterals;

class WorkError : public ErrorType<WorkError>
{
public:
    using ErrorType::ErrorType;
};

// As every store does it: blocking work on a queue, its outcome shown on the main thread.
class Store
{
public:
    explicit Store(QStringList *log)
        : m_log(log)
    {
    }

    void start(const QString &name, int steps)
    {
        m_job.start([=, this](std::stop_token stop) { return work(name, steps, stop); });
    }

    Job &job() { return m_job; }

private:
    // The parameters are taken by value because the coroutine outlives the call that started it;
    // references would dangle after the first suspension.
    QCoro::Task<void> work(QString name, int steps, std::stop_token stop)
    {
        QString outcome;
        try {
            // A step takes at least a millisecond, so a million steps last over a quarter of an
            // hour and in practice end only by cancelling. No steps at all stand for work that
            // fails.
            const auto count = [=] {
                for (int step = 0; step < steps; ++step) {
                    if (stop.stop_requested())
                        throw Cancelled();
                    QThread::msleep(1);
                }
                if (steps == 0)
                    throw WorkError(u"kaputt"_s);
                return steps;
            };
            const int done = co_await m_queue.run(count);
            outcome = QString::number(done);
        } catch (const Cancelled &) {
            outcome = u"cancelled"_s;
        } catch (const WorkError &error) {
            outcome = error.description();
        }
        // A run that was overtaken still gets here, usually as cancelled, but must not show its
        // outcome over that of the newer one.
        if (m_job.isCurrent(stop))
            *m_log << name + u' ' + outcome;
    }

    QStringList *m_log;
    // The queue is declared before the job and so destroyed after it: a job that is still ending
    // finds its queue alive.
    SerialQueue m_queue;
    Job m_job;
};

static QCoro::Task<void> rest(SerialQueue *queue, bool *hasEnded)
{
    const auto sleep = [] { QThread::msleep(100); };
    co_await queue->run(sleep);
    *hasEnded = true;
}

class TestJob : public QObject
{
    Q_OBJECT

private slots:
    void outcomesReachTheStore()
    {
        QStringList log;
        Store store(&log);
        store.start(u"a"_s, 3);
        QTRY_COMPARE(log, QStringList { u"a 3"_s });
        QVERIFY(!store.job().isRunning());

        store.start(u"b"_s, 0);
        QTRY_COMPARE(log.last(), u"b kaputt"_s);

        store.start(u"c"_s, 1'000'000);
        QVERIFY(store.job().isRunning());
        store.job().cancel();
        QTRY_COMPARE(log.last(), u"c cancelled"_s);
    }

    void aNewerRunVoidsTheOlderOne()
    {
        QStringList log;
        Store store(&log);
        store.start(u"old"_s, 1'000'000);
        // Both runs share one queue, so the new one gets its turn in time only because starting it
        // stops the old one.
        store.start(u"new"_s, 2);
        QTRY_COMPARE(log, QStringList { u"new 2"_s });
    }

    void storesMayGoAtAnyMoment()
    {
        QStringList log;
        QElapsedTimer time;
        time.start();
        for (int moment = 0; moment < 100; ++moment) {
            Store store(&log);
            store.start(u"first"_s, 1'000'000);
            // Rounds differ in whether the second run can finish and in how long the store lives.
            // Round 9, for example, has one step and waits 2 ms, while even rounds destroy the
            // store at once.
            store.start(u"second"_s, moment % 3 == 0 ? 1 : 1'000'000);
            if (moment % 2)
                QTest::qWait(moment % 7);
        }
        // If a destructor waited for the work instead of stopping it, a single round would exceed
        // this.
        QVERIFY(time.elapsed() < 10'000);
        for (const QString &line : std::as_const(log))
            QCOMPARE(line, u"second 1"_s);
    }

    void aQuitDoesNotCutTheWaitShort()
    {
        bool hasEnded = false;
        {
            SerialQueue queue;
            Job job;
            job.start([&](std::stop_token) { return rest(&queue, &hasEnded); });
            QCoreApplication::exit();
        }
        // The coroutine writes to a local variable, so it must have ended before the scope was
        // left, despite the quit.
        QVERIFY(hasEnded);
        // Until the next exec() all event loops would return at once.
        QTimer::singleShot(0, &QCoreApplication::quit);
        QCoreApplication::exec();
    }

    void theLastCallWaitsForItsTurn()
    {
        SerialQueue queue;
        QStringList calls;
        queue.attempt([&] {
            QThread::msleep(50);
            calls << u"slow"_s;
        });
        queue.attempt([&] { calls << u"last"_s; });
        // finish() has to wait for the call still queued as well as the one running. Only then may
        // this thread read the list, which the calls fill.
        queue.finish();
        QCOMPARE(calls, QStringList({ u"slow"_s, u"last"_s }));
    }

    void foreignExceptionsKeepTheirText()
    {
        SerialQueue queue;
        // The queue turns an exception of another type into an Error with the same text, so
        // callers need to catch just one family.
        auto answer = queue.run([]() -> int { throw std::runtime_error("no such device"); });
        try {
            answer.waitForFinished();
            QFAIL("nothing was thrown");
        } catch (const Error &error) {
            QCOMPARE(error.description(), u"no such device"_s);
        }
    }
};

QTEST_GUILESS_MAIN(TestJob)
#include "tst_job.moc"
