/*
 * Fetches the manifest and the package over HTTP. Both go through receive(), which blocks its
 * thread in an event loop of its own and hands the body on in pieces: fetchManifest() gathers them
 * in memory up to a limit, download() writes them to a temporary file and hashes them on the way.
 * Errors leave as exceptions, even from within the callbacks, and unwinding then cleans up the
 * reply and the file.
 */
#include "updateservice.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/publisher.h"
#include "logging/logging.h"

#include <QCryptographicHash>
#include <QEventLoop>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QTemporaryFile>
#include <QUrlQuery>

#include <chrono>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

constexpr std::chrono::milliseconds longestSilence = 60s;
constexpr qint64 blockSize = 1 << 20;
constexpr qint64 largestManifest = 1 << 20;

void logResponse(const QNetworkReply &reply)
{
    const QVariant status = reply.attribute(QNetworkRequest::HttpStatusCodeAttribute);
    // Without a status no HTTP answer came, for instance because the connection failed; receive()
    // reports the reason later.
    if (!status.isValid()) {
        qCInfo(AppLogger::update, "Manifest-Antwort · keine HTTP-Antwort");
        return;
    }
    const auto header = [&](const char *name) {
        return reply.hasRawHeader(name) ? reply.rawHeader(name) : QByteArray("–");
    };
    qCInfo(AppLogger::update,
        "Manifest-Antwort · URL %s · HTTP %d · Date %s · ETag %s · Last-Modified %s · Cache-Control %s",
        reply.url().toEncoded().constData(), status.toInt(), header("Date").constData(),
        header("ETag").constData(), header("Last-Modified").constData(), header("Cache-Control").constData());
}

} // namespace

UpdateService::UpdateService(QUrl manifestURL)
    : m_manifestURL(std::move(manifestURL))
{
}

QUrl UpdateService::configuredManifestURL()
{
    // An unset variable gives an empty address, which is as invalid as a malformed one, so both
    // lead to the publisher's.
    const QUrl configured(qEnvironmentVariable("ORVANE_UPDATE_MANIFEST_URL"), QUrl::StrictMode);
    return configured.isValid() ? configured : QUrl(Publisher::updateManifestAddress);
}

QNetworkRequest UpdateService::manifestRequest() const
{
    // Starts from the address's own query, so that its parameters stay beside the new one.
    QUrlQuery query(m_manifestURL);
    query.addQueryItem(u"orvane_cache_bust"_s, newID());
    QUrl url = m_manifestURL;
    url.setQuery(query);

    QNetworkRequest request(url);
    request.setAttribute(QNetworkRequest::CacheLoadControlAttribute, QNetworkRequest::AlwaysNetwork);
    request.setRawHeader("Cache-Control", "no-cache, no-store");
    request.setRawHeader("Pragma", "no-cache");
    return request;
}

QUrl UpdateService::packageURL(const QString &filename) const
{
    // Keeps the last slash: "/updates/latest.json" becomes "/updates/", and the package's name
    // follows it.
    QUrl url = m_manifestURL.adjusted(QUrl::RemoveFilename);
    // Encoded here, so that a "?" or "%2F" in the name stays a part of the name.
    url.setPath(url.path(QUrl::FullyEncoded) + QString::fromLatin1(QUrl::toPercentEncoding(filename)),
        QUrl::StrictMode);
    return url;
}

ReleaseManifest UpdateService::fetchManifest(const std::stop_token &stop) const
{
    const QNetworkRequest request = manifestRequest();
    qCInfo(AppLogger::update, "Manifest-Abfrage · URL %s", request.url().toEncoded().constData());
    QByteArray body;
    const auto append = [&](const QByteArray &bytes) {
        body += bytes;
        // Checked after each piece of at most 1 MiB, so the body never grows beyond 2 MiB.
        if (body.size() > largestManifest)
            throw UpdateServiceError::invalidManifest();
    };
    receive(request, stop, append, logResponse);
    const ReleaseManifest manifest = ReleaseManifest::decodeValidated(body);
    qCInfo(AppLogger::update, "Manifest gelesen · Remote %s (%lld)", qUtf8Printable(manifest.version),
        manifest.build);
    return manifest;
}

QString UpdateService::download(
    const ReleaseManifest &manifest, const QString &folder, const std::stop_token &stop) const
{
    const auto fail = [](const QFileDevice &file) {
        throw UpdateServiceError(
            tr("Das Update konnte nicht gespeichert werden: %1").arg(writeError(file)));
    };
    const QString target = folder + u'/' + manifest.filename;
    // It has no name until the checksum is right, and disappears by itself however this ends.
    QTemporaryFile file(folder + u"/.orvane-update-XXXXXX"_s);
    if (!file.open())
        fail(file);
    QCryptographicHash hash(QCryptographicHash::Sha256);
    receive(QNetworkRequest(packageURL(manifest.filename)), stop, [&](const QByteArray &bytes) {
        hash.addData(bytes);
        // A full disk may take fewer bytes than it was given, which counts as a failure too.
        if (file.write(bytes) != bytes.size())
            fail(file);
    });
    // toHex() writes small letters, so the manifest's sum has to be lowered first.
    if (hash.result().toHex() != manifest.sha256.toLower().toLatin1())
        throw UpdateServiceError::checksumMismatch();
    // The last bytes may still be in the file's buffer. A failure to write them must show before
    // the file gets its final name.
    if (!file.flush())
        fail(file);
    return moveToFreeName(file.fileName(), target);
}

void UpdateService::receive(QNetworkRequest request, const std::stop_token &stop,
    const std::function<void(const QByteArray &)> &take,
    const std::function<void(const QNetworkReply &)> &begin)
{
    // Redirects may lead to a safer connection, never to a less safe one.
    request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::NoLessSafeRedirectPolicy);
    // Limits the time without any progress, not the whole transfer: a slow but steady download may
    // take far longer than a minute.
    request.setTransferTimeout(int(longestSilence.count()));

    QNetworkAccessManager network;
    const std::unique_ptr<QNetworkReply> reply(network.get(request));
    // Makes a fast server wait for a slow disk, where the reply would otherwise buffer the rest of
    // the package in memory.
    reply->setReadBufferSize(blockSize);
    QEventLoop events;
    QObject::connect(reply.get(), &QNetworkReply::readyRead, &events, &QEventLoop::quit);
    QObject::connect(reply.get(), &QNetworkReply::finished, &events, &QEventLoop::quit);
    // A stop may come from another thread, or before exec() runs, when a direct quit() would be
    // lost. Queued, it waits for the loop. Being declared after the loop, this callback is gone
    // before the loop is.
    const std::stop_callback wake(
        stop, [&] { QMetaObject::invokeMethod(&events, &QEventLoop::quit, Qt::QueuedConnection); });

    // The first round runs in any case, so that the status is looked at even if the reply has
    // already finished. The round that "finished" wakes still reads what is left.
    for (bool isFirst = true; isFirst || !reply->isFinished(); isFirst = false) {
        events.exec();
        throwIfStopped(stop);
        if (isFirst && begin)
            begin(*reply);
        const QVariant status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute);
        // Checked before any bytes are handed over, so the page that comes with a 404 never
        // reaches the file or the manifest. "begin" has seen the answer by then.
        if (status.isValid() && (status.toInt() < 200 || status.toInt() > 299))
            throw UpdateServiceError::invalidHTTPStatus(status.toInt());
        while (reply->bytesAvailable() > 0)
            take(reply->read(blockSize));
    }
    // The transfer timeout shows up as a cancelled operation. A stop by the caller doesn't get
    // here, since throwIfStopped() has thrown before.
    if (reply->error() == QNetworkReply::OperationCanceledError)
        throw UpdateServiceError(tr("Der Update-Server antwortet nicht."));
    // A connection that breaks midway is found only here, after its bytes were handed over, so
    // callers may use them only once this function has returned.
    if (reply->error() != QNetworkReply::NoError)
        throw UpdateServiceError(reply->errorString());
}

} // namespace Orvane
