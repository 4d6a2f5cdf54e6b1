/*
 * Waits for a network reply to end, watching its size and a stop token meanwhile, and turns it
 * into a plain record of status, addresses, type and body. A stop and an oversized body take the
 * same way out: both queue an abort, the reply then finishes, and the code after the wait decides
 * which error to throw.
 */
#include "webanswer.h"

#include "musicbrainzerror.h"

#include <QCoroSignal>
#include <QNetworkReply>
#include <QScopedPointer>

#include <memory>

namespace Orvane {

QCoro::Task<WebAnswer> WebAnswer::receive(QNetworkReply *reply, qint64 largestBody, std::stop_token stop)
{
    const std::unique_ptr<QNetworkReply, QScopedPointerDeleteLater> owner(reply);
    // Queued, so that this doesn't go on within the code that stops it.
    const auto abort
        = [reply] { QMetaObject::invokeMethod(reply, &QNetworkReply::abort, Qt::QueuedConnection); };
    const std::stop_callback stopped(stop, abort);
    bool isTooLarge = false;
    const auto measure = [&, reply] {
        // Nothing is read before the end, so the bytes available are the whole body so far.
        isTooLarge = isTooLarge || reply->bytesAvailable() > largestBody;
        if (isTooLarge)
            abort();
    };
    // Ends the connection with this function.
    const QObject connection;
    QObject::connect(reply, &QNetworkReply::readyRead, &connection, measure);
    if (!reply->isFinished())
        co_await qCoro(reply, &QNetworkReply::finished);
    // Comes first, because a stop aborts the reply too and would otherwise look like a lost
    // connection.
    throwIfStopped(stop);
    if (isTooLarge)
        throw MusicBrainzError::invalidResponse();

    WebAnswer answer;
    answer.status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const bool isWhole = reply->error() == QNetworkReply::NoError;
    // Qt calls a bad status an error too.
    if (!isWhole && (answer.status == 0 || answer.isSuccess())) {
        // Neither a stop nor the size limit cancelled it, so something else did, such as a
        // transfer timeout.
        if (reply->error() == QNetworkReply::OperationCanceledError)
            throw MusicBrainzError::noAnswer(reply->url().host());
        throw MusicBrainzError(reply->errorString());
    }
    answer.url = reply->url();
    answer.redirection = reply->attribute(QNetworkRequest::RedirectionTargetAttribute).toUrl();
    answer.contentType = reply->header(QNetworkRequest::ContentTypeHeader).toByteArray().toLower();
    answer.body = reply->readAll();
    co_return answer;
}

} // namespace Orvane
