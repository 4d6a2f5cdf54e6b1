#pragma once

#include <QHash>
#include <QTcpServer>

#include <chrono>
#include <memory>

class QTcpSocket;

namespace Orvane {

// A web server that answers with prepared bytes and remembers what it was asked.
// As "https" it shows a certificate that this process trusts from then on.
class WebServer : public QObject
{
    Q_OBJECT

public:
    struct Answer
    {
        QByteArray status;
        QByteArray headers;
        QByteArray body;
        // Sends the head and half the body, and then nothing more.
        bool stalls = false;
    };

    explicit WebServer(const QString &scheme = QStringLiteral("http"));

    QString address(const QString &path) const;

    // By path, as it is sent, without its query.
    QHash<QByteArray, Answer> answers;
    // The heads of all requests.
    QList<QByteArray> requests;
    // Before each answer.
    std::chrono::milliseconds delay {};

protected:
    // For paths that have no prepared answer.
    virtual Answer answerTo(const QByteArray &head);

private:
    static std::unique_ptr<QTcpServer> makeSafeServer();
    void receive(QTcpSocket *client);

    QString m_scheme;
    std::unique_ptr<QTcpServer> m_server;
};

} // namespace Orvane
