#pragma once

#include <QFile>
#include <QHash>
#include <QSslConfiguration>
#include <QSslKey>
#include <QSslServer>
#include <QTcpSocket>

#include <memory>

namespace Orvane {

// A web server on the loopback address that answers with prepared bytes and remembers what it was asked.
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

    explicit UpdateServer(const QString &scheme = QStringLiteral("http"))
        : m_scheme(scheme)
        , m_server(scheme == u"https" ? makeSafeServer() : std::make_unique<QTcpServer>())
    {
        m_server->listen(QHostAddress::LocalHost);
        connect(m_server.get(), &QTcpServer::pendingConnectionAvailable, this, [this] {
            while (QTcpSocket *client = m_server->nextPendingConnection()) {
                connect(client, &QTcpSocket::readyRead, client, [this, client] { answer(client); });
                connect(client, &QTcpSocket::disconnected, client, &QObject::deleteLater);
            }
        });
    }

    QString address(const QString &path) const
    {
        return QStringLiteral("%1://127.0.0.1:%2%3").arg(m_scheme).arg(m_server->serverPort()).arg(path);
    }

    // By path, as it is sent, without its query.
    QHash<QByteArray, Answer> answers;
    // The heads of all requests.
    QList<QByteArray> requests;

private:
    static std::unique_ptr<QTcpServer> makeSafeServer()
    {
        QFile file(QStringLiteral(SERVER_CERTIFICATE));
        if (!file.open(QFile::ReadOnly))
            qFatal("no certificate");
        const QByteArray pem = file.readAll();
        const QSslCertificate certificate(pem);
        QSslConfiguration client = QSslConfiguration::defaultConfiguration();
        client.addCaCertificate(certificate);
        QSslConfiguration::setDefaultConfiguration(client);

        auto server = std::make_unique<QSslServer>();
        QSslConfiguration own = server->sslConfiguration();
        own.setLocalCertificate(certificate);
        own.setPrivateKey(QSslKey(pem, QSsl::Ec));
        server->setSslConfiguration(own);
        return server;
    }

    void answer(QTcpSocket *client)
    {
        QByteArray head = client->property("head").toByteArray() + client->readAll();
        client->setProperty("head", head);
        if (!head.endsWith("\r\n\r\n"))
            return;
        requests << head;
        const QByteArray target = head.split(' ').value(1);
        const Answer answer
            = answers.value(target.split('?').value(0), { "404 Not Found", {}, "nothing here" });
        client->write("HTTP/1.1 " + answer.status + "\r\nConnection: close\r\nContent-Length: "
            + QByteArray::number(answer.body.size()) + "\r\n" + answer.headers + "\r\n");
        client->write(answer.stalls ? answer.body.first(answer.body.size() / 2) : answer.body);
        if (!answer.stalls)
            client->disconnectFromHost();
    }

    QString m_scheme;
    std::unique_ptr<QTcpServer> m_server;
};

} // namespace Orvane
