/*
 * Serves prepared HTTP answers on a free local port. Each connection collects its request until
 * the head is complete; the head is then recorded, its path looked up in the prepared answers, and
 * the answer sent after the delay. One connection carries one answer, and the server closes it
 * unless the answer stalls.
 */
#include "webserver.h"

#include <QFile>
#include <QSslConfiguration>
#include <QSslKey>
#include <QSslServer>
#include <QTcpSocket>
#include <QTimer>

namespace Orvane {

WebServer::WebServer(const QString &scheme)
    : m_scheme(scheme)
    , m_server(scheme == u"https" ? makeSafeServer() : std::make_unique<QTcpServer>())
{
    m_server->listen(QHostAddress::LocalHost);
    connect(m_server.get(), &QTcpServer::pendingConnectionAvailable, this, [this] {
        while (QTcpSocket *client = m_server->nextPendingConnection()) {
            connect(client, &QTcpSocket::readyRead, client, [this, client] { receive(client); });
            connect(client, &QTcpSocket::disconnected, client, &QObject::deleteLater);
        }
    });
}

QString WebServer::address(const QString &path) const
{
    return QStringLiteral("%1://127.0.0.1:%2%3").arg(m_scheme).arg(m_server->serverPort()).arg(path);
}

std::unique_ptr<QTcpServer> WebServer::makeSafeServer()
{
    QFile file(QStringLiteral(SERVER_CERTIFICATE));
    if (!file.open(QFile::ReadOnly))
        qFatal("no certificate");
    const QByteArray pem = file.readAll();
    const QSslCertificate certificate(pem);
    // Changes the default of the whole process, so a client must take its configuration after the
    // server was made.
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

WebServer::Answer WebServer::answerTo(const QByteArray &) { return { "404 Not Found", {}, "nothing here" }; }

void WebServer::receive(QTcpSocket *client)
{
    // A head may arrive in pieces, so what came so far is kept on the socket itself.
    const QByteArray head = client->property("head").toByteArray() + client->readAll();
    client->setProperty("head", head);
    if (!head.endsWith("\r\n\r\n"))
        return;
    requests << head;
    // From "GET /a?b=1 HTTP/1.1" this takes "/a?b=1" and then "/a".
    const QByteArray path = head.split(' ').value(1).split('?').value(0);
    const Answer answer = answers.contains(path) ? answers.value(path) : answerTo(head);
    // With the client as context, the answer is dropped if the socket is deleted during the delay.
    QTimer::singleShot(delay, client, [client, answer] {
        client->write("HTTP/1.1 " + answer.status + "\r\nConnection: close\r\nContent-Length: "
            + QByteArray::number(answer.body.size()) + "\r\n" + answer.headers + "\r\n");
        // Content-Length still names the whole body, so after 5 of 10 bytes the other side keeps
        // waiting.
        client->write(answer.stalls ? answer.body.first(answer.body.size() / 2) : answer.body);
        if (!answer.stalls)
            client->disconnectFromHost();
    });
}

} // namespace Orvane
