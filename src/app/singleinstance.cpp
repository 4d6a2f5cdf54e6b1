#include "singleinstance.h"

#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDir>
#include <QElapsedTimer>
#include <QLocalSocket>
#include <QStandardPaths>
#include <QThread>

#include <chrono>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

// A running program that has just started, or that is busy, needs a moment before it answers.
constexpr auto answerLimit = 5s;

QString socketPath(const QString &dataFolder)
{
    // A socket's path may have only about a hundred characters, a data folder's any number.
    const QByteArray name
        = QCryptographicHash::hash(dataFolder.toUtf8(), QCryptographicHash::Sha256).toHex().left(16);
    return QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation) + u"/orvane-"_s
        + QString::fromLatin1(name);
}

} // namespace

SingleInstance::SingleInstance(const QString &dataFolder)
    : m_socket(socketPath(dataFolder))
    , m_lock(dataFolder + u"/running.lock"_s)
{
    QDir().mkpath(dataFolder);
    // The lock ends with its process and never by age: a program may run for weeks.
    m_lock.setStaleLockTime(0);
    connect(&m_server, &QLocalServer::newConnection, this, [this] {
        while (QLocalSocket *caller = m_server.nextPendingConnection()) {
            caller->write("raised");
            caller->flush();
            connect(caller, &QLocalSocket::disconnected, caller, &QObject::deleteLater);
            caller->disconnectFromServer();
            emit raiseRequested();
        }
    });
    // A start from here on waits for the lock, instead of raising a window that is gone.
    connect(qApp, &QCoreApplication::aboutToQuit, &m_server, &QLocalServer::close);
}

SingleInstance::Claim SingleInstance::claim()
{
    QElapsedTimer waited;
    waited.start();
    while (!m_lock.tryLock(0)) {
        // A folder that can't hold a lock is no second program; whatever needs the folder will say so itself.
        if (m_lock.error() != QLockFile::LockFailedError)
            return Claim::First;
        if (askRunningProgramToRaise())
            return Claim::HandedOver;
        if (std::chrono::milliseconds(waited.elapsed()) > answerLimit)
            return Claim::NoAnswer;
        QThread::msleep(100);
    }
    QLocalServer::removeServer(m_socket);
    m_server.setSocketOptions(QLocalServer::UserAccessOption);
    m_server.listen(m_socket);
    return Claim::First;
}

bool SingleInstance::askRunningProgramToRaise()
{
    QLocalSocket running;
    running.connectToServer(m_socket);
    return running.waitForConnected(500) && running.waitForReadyRead(2000);
}

} // namespace Orvane
