#include "composemail.h"

#include <QCoroTimer>
#include <QDeadlineTimer>
#include <QProcess>

#include <chrono>

#include <unistd.h>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

// Until the program has ended or couldn't be started, but no longer than a few seconds.
QCoro::Task<void> waitForEnd(QProcess *process, std::stop_token stop)
{
    const QDeadlineTimer deadline(3s);
    while (process->state() != QProcess::NotRunning && !deadline.hasExpired()) {
        if (stop.stop_requested())
            process->kill();
        co_await QCoro::sleepFor(50ms);
    }
}

// The program that the desktop opens such addresses with, as the name of its desktop file.
QCoro::Task<QString> addressHandler(QString scheme, std::stop_token stop)
{
    QProcess process;
    process.start(u"xdg-mime"_s, { u"query"_s, u"default"_s, u"x-scheme-handler/"_s + scheme });
    co_await waitForEnd(&process, stop);
    co_return QString::fromUtf8(process.readAllStandardOutput()).trimmed();
}

} // namespace

QCoro::Task<bool> composeMail(MailMessage message, std::stop_token stop)
{
    const QString mailProgram = co_await addressHandler(u"mailto"_s, stop);
    const QString browser = co_await addressHandler(u"https"_s, stop);
    // A browser opens a mail service's page, and the attachment is lost on the way.
    if (mailProgram.isEmpty() || mailProgram == browser || stop.stop_requested())
        co_return false;

    // Some mail programs keep xdg-email waiting until they are closed, which may be long after Orvane. So it
    // has its own session and no pipes to us, and this object stays until it ends.
    auto *process = new QProcess;
    process->setStandardInputFile(QProcess::nullDevice());
    process->setStandardOutputFile(QProcess::nullDevice());
    process->setStandardErrorFile(QProcess::nullDevice());
    process->setChildProcessModifier([] { ::setsid(); });
    process->start(u"xdg-email"_s,
        { u"--utf8"_s, u"--subject"_s, message.subject, u"--body"_s, message.body, u"--attach"_s,
            message.attachment, message.recipient });
    co_await waitForEnd(process, stop);

    if (process->state() != QProcess::NotRunning) {
        QObject::connect(process, &QProcess::finished, process, &QObject::deleteLater);
        co_return true;
    }
    const bool isOpen = process->error() == QProcess::UnknownError
        && process->exitStatus() == QProcess::NormalExit && process->exitCode() == 0;
    process->deleteLater();
    co_return isOpen;
}

} // namespace Orvane
