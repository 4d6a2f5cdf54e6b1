#pragma once

#include <QHash>
#include <QTcpServer>

#include <memory>

class QTcpSocket;

namespace Orvane {

// A web server that answers with prepared bytes and remembers what it was asked.
// As "https" it shows a certificate that this process trusts from then on.
class UpdateServer : public QObject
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

    explicit UpdateServer(const QString &scheme = QStringLiteral("http"));

    QString address(const QString &path) const;

    // By path, as it is sent, without its query.
    QHash<QByteArray, Answer> answers;
    // The heads of all requests.
    QList<QByteArray> requests;

private:
    static std::unique_ptr<QTcpServer> makeSafeServer();
    void answer(QTcpSocket *client);

    QString m_scheme;
    std::unique_ptr<QTcpServer> m_server;
};

} // namespace Orvane
