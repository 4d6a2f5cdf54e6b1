#include "composemail.h"

#include "base/desktop.h"

#include <QProcess>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The program that the desktop opens such addresses with, as the name of its desktop file.
QCoro::Task<QString> addressHandler(QString scheme, std::stop_token stop)
{
    QProcess process;
    process.start(u"xdg-mime"_s, { u"query"_s, u"default"_s, u"x-scheme-handler/"_s + scheme });
    co_await Desktop::waitForEnd(&process, stop);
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

    const QStringList arguments { u"--utf8"_s, u"--subject"_s, message.subject, u"--body"_s, message.body,
        u"--attach"_s, message.attachment, message.recipient };
    co_return co_await Desktop::startProgram(u"xdg-email"_s, arguments, stop);
}

} // namespace Orvane
