#include "desktop.h"

#include <QClipboard>
#include <QDBusConnection>
#include <QDBusMessage>
#include <QDBusPendingCallWatcher>
#include <QDesktopServices>
#include <QFileInfo>
#include <QGuiApplication>
#include <QUrl>

namespace Orvane::Desktop {

using namespace Qt::StringLiterals;

void reveal(const QString &path)
{
    QDBusMessage request = QDBusMessage::createMethodCall(u"org.freedesktop.FileManager1"_s,
        u"/org/freedesktop/FileManager1"_s, u"org.freedesktop.FileManager1"_s, u"ShowItems"_s);
    request << QStringList { QUrl::fromLocalFile(path).toString(QUrl::FullyEncoded) } << QString();
    auto *answer = new QDBusPendingCallWatcher(QDBusConnection::sessionBus().asyncCall(request), qApp);
    QObject::connect(answer, &QDBusPendingCallWatcher::finished, qApp, [path](QDBusPendingCallWatcher *call) {
        if (call->isError())
            openFolder(QFileInfo(path).absolutePath());
        call->deleteLater();
    });
}

void openFolder(const QString &path) { QDesktopServices::openUrl(QUrl::fromLocalFile(path)); }

void openWebPage(const QString &address) { QDesktopServices::openUrl(QUrl(address, QUrl::StrictMode)); }

void copyText(const QString &text) { QGuiApplication::clipboard()->setText(text); }

} // namespace Orvane::Desktop
