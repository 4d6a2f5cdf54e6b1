/*
 * Shows files through the file manager's D-Bus interface, and falls back to opening the folder
 * with xdg-open when there is no session bus or the call fails. Programs go through
 * startProgram(), a coroutine that gives them three seconds in waitForEnd() and then judges the
 * QProcess by its state. One that still runs then counts as opened, and its object deletes itself
 * at the end.
 */
#include "desktop.h"

#include "notice.h"

#include <QClipboard>
#include <QCoroTimer>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDeadlineTimer>
#include <QDir>
#include <QFileInfo>
#include <QGuiApplication>
#include <QProcess>
#include <QUrl>

#include <chrono>

#include <unistd.h>

namespace Orvane::Desktop {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

struct DesktopTexts
{
    Q_DECLARE_TR_FUNCTIONS(Desktop)
};

QString addressOf(const QString &path) { return QUrl::fromLocalFile(path).toString(QUrl::FullyEncoded); }

// Not by QDesktopServices, which doesn't hear that there is no file manager.
QCoro::Task<void> showFolder(QString path)
{
    const bool isOpen = co_await startProgram(u"xdg-open"_s, QStringList(addressOf(path)));
    if (!isOpen)
        Notice::shared().tell(DesktopTexts::tr("„%1“ konnte nicht im Dateimanager geöffnet werden.")
                                  .arg(QDir::toNativeSeparators(path)));
}

} // namespace

void reveal(const QString &path)
{
    // A call without a bus never finishes.
    if (!QDBusConnection::sessionBus().isConnected()) {
        openFolder(QFileInfo(path).absolutePath());
        return;
    }
    QDBusMessage request = QDBusMessage::createMethodCall(u"org.freedesktop.FileManager1"_s,
        u"/org/freedesktop/FileManager1"_s, u"org.freedesktop.FileManager1"_s, u"ShowItems"_s);
    request << QStringList(addressOf(path)) << QString();
    auto *answer = new QDBusPendingCallWatcher(QDBusConnection::sessionBus().asyncCall(request), qApp);
    QObject::connect(answer, &QDBusPendingCallWatcher::finished, qApp, [path](QDBusPendingCallWatcher *call) {
        if (call->isError())
            openFolder(QFileInfo(path).absolutePath());
        // Otherwise each call would keep its watcher until qApp, its parent, goes.
        call->deleteLater();
    });
}

// The coroutine runs on though its task is dropped. It takes the path by value, as this reference
// may be gone after the first wait.
void openFolder(const QString &path) { showFolder(path); }

void copyText(const QString &text) { QGuiApplication::clipboard()->setText(text); }

QCoro::Task<bool> startProgram(QString program, QStringList arguments, std::stop_token stop)
{
    // Some wait until the window that they open is closed. So it has its own session and no pipes to us, and this
    // object stays until it ends.
    auto *process = new QProcess;
    process->setStandardInputFile(QProcess::nullDevice());
    process->setStandardOutputFile(QProcess::nullDevice());
    process->setStandardErrorFile(QProcess::nullDevice());
    // Runs in the child between fork and exec, where only async-signal-safe calls like this one
    // are allowed.
    process->setChildProcessModifier([] { ::setsid(); });
    process->start(program, arguments);
    co_await waitForEnd(process, stop);

    if (process->state() != QProcess::NotRunning) {
        // No event is handled between the check and this line, so the end can't slip by unheard.
        QObject::connect(process, &QProcess::finished, process, &QObject::deleteLater);
        co_return true;
    }
    // UnknownError is what QProcess reports while nothing has gone wrong; a program that couldn't
    // be started has FailedToStart.
    const bool isDone = process->error() == QProcess::UnknownError
        && process->exitStatus() == QProcess::NormalExit && process->exitCode() == 0;
    process->deleteLater();
    co_return isDone;
}

QCoro::Task<void> waitForEnd(QProcess *process, std::stop_token stop)
{
    const QDeadlineTimer deadline(3s);
    // Asks for the state every 50 ms, because finished() is not emitted for a program that
    // couldn't be started.
    while (process->state() != QProcess::NotRunning && !deadline.hasExpired()) {
        if (stop.stop_requested())
            process->kill();
        co_await QCoro::sleepFor(50ms);
    }
}

} // namespace Orvane::Desktop
