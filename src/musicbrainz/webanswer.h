#pragma once

#include <QCoroTask>
#include <QUrl>

#include <stop_token>

class QNetworkReply;

namespace Orvane {

// What a web service said, whatever the status.
struct WebAnswer
{
    int status = 0;
    QUrl url;
    // Where to ask instead; mostly empty.
    QUrl redirection;
    QByteArray contentType;
    QByteArray body;

    bool isSuccess() const { return status >= 200 && status < 300; }

    // Waits for the reply's end. Throws MusicBrainzError without a whole answer, or as soon as it gets too
    // large; Cancelled soon after it was asked to stop.
    static QCoro::Task<WebAnswer> receive(QNetworkReply *reply, qint64 largestBody, std::stop_token stop);
};

} // namespace Orvane
