#pragma once

#include <QCoroTask>
#include <QPromise>
#include <QTimer>

#include <deque>
#include <memory>
#include <stop_token>

class QNetworkAccessManager;
class QNetworkReply;
class QNetworkRequest;

namespace Orvane {

// Sends requests in the order of their coming, each at least a second after the one before it.
class RateLimit
{
public:
    RateLimit();
    Q_DISABLE_COPY_MOVE(RateLimit)

    // The request, sent. Throws Cancelled soon after it was asked to stop; those behind it move up.
    QCoro::Task<QNetworkReply *> get(
        QNetworkAccessManager *network, QNetworkRequest request, std::stop_token stop);

private:
    void callNext();
    void beginPause(const QNetworkReply *request);

    // Finished when it is their turn, or when they give up.
    std::deque<std::shared_ptr<QPromise<void>>> m_waiting;
    // Connecting may take a while, and the second counts from when the request goes out.
    const QNetworkReply *m_connecting = nullptr;
    QTimer m_pause;
};

} // namespace Orvane
