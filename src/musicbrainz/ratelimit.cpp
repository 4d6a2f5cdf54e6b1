/*
 * Spaces requests out by letting callers queue in m_waiting, each suspended on its own promise.
 * callNext() wakes the front one only while nothing is connecting and the pause isn't running. The
 * woken caller leaves the queue, sends its request and holds m_connecting until that goes out or
 * finishes; beginPause() then starts the second whose end calls the next.
 */
#include "ratelimit.h"

#include "base/error.h"

#include <QCoroFuture>
#include <QNetworkAccessManager>
#include <QNetworkReply>

#include <chrono>

namespace Orvane {

using namespace std::chrono_literals;

RateLimit::RateLimit()
{
    m_pause.setSingleShot(true);
    // A coarse timer may be off by some percent and so end the second early.
    m_pause.setTimerType(Qt::PreciseTimer);
    m_pause.setInterval(1s);
    QObject::connect(&m_pause, &QTimer::timeout, &m_pause, [this] { callNext(); });
}

QCoro::Task<QNetworkReply *> RateLimit::get(
    QNetworkAccessManager *network, QNetworkRequest request, std::stop_token stop)
{
    const auto turn = std::make_shared<QPromise<void>>();
    turn->start();
    m_waiting.push_back(turn);
    const auto giveUp = [turn] { turn->finish(); };
    // If stop was requested before, this runs giveUp at once and the call doesn't wait for its
    // turn.
    const std::stop_callback stopped(stop, giveUp);
    callNext();
    const QFuture<void> called = turn->future();
    co_await called;
    // Must come before the next callNext(), which would otherwise finish this turn again and wake
    // nobody.
    std::erase(m_waiting, turn);
    if (stop.stop_requested()) {
        // The turn may already have been this caller's, so it is passed on.
        callNext();
        throw Cancelled();
    }

    QNetworkReply *reply = network->get(request);
    m_connecting = reply;
    const auto begin = [this, reply] { beginPause(reply); };
    QObject::connect(reply, &QNetworkReply::requestSent, &m_pause, begin);
    // Also when it never goes out.
    QObject::connect(reply, &QNetworkReply::finished, &m_pause, begin);
    co_return reply;
}

void RateLimit::callNext()
{
    if (!m_waiting.empty() && !m_connecting && !m_pause.isActive())
        m_waiting.front()->finish();
}

void RateLimit::beginPause(const QNetworkReply *request)
{
    // Both signals can come for one request; the later one must not start the pause again.
    if (m_connecting != request)
        return;
    m_connecting = nullptr;
    m_pause.start();
}

} // namespace Orvane
