#pragma once

#include "releasemanifest.h"

#include <QNetworkRequest>
#include <QUrl>

#include <functional>
#include <stop_token>

class QNetworkReply;

namespace Orvane {

// Talks with the update server. Its functions wait for the network: they belong on a SerialQueue. They throw
// UpdateServiceError, FileError, or Cancelled soon after they were asked to stop.
class UpdateService
{
    Q_DECLARE_TR_FUNCTIONS(UpdateService)

public:
    explicit UpdateService(QUrl manifestURL);

    // ORVANE_UPDATE_MANIFEST_URL if that is set to an address, else the publisher's server.
    static QUrl configuredManifestURL();

    ReleaseManifest fetchManifest(const std::stop_token &stop) const;

    // Saves the package in the folder, under its own name or the first free numbered one, and returns its
    // path. Nothing appears there before its checksum has been found right.
    QString download(
        const ReleaseManifest &manifest, const QString &folder, const std::stop_token &stop) const;

    // Each asks anew: no cache on the way may answer it.
    QNetworkRequest manifestRequest() const;
    QUrl packageURL(const QString &filename) const;

private:
    // Hands over the body piece by piece. "begin" sees the answer's head first, whatever its status.
    static void receive(QNetworkRequest request, const std::stop_token &stop,
        const std::function<void(const QByteArray &)> &take,
        const std::function<void(const QNetworkReply &)> &begin = {});

    QUrl m_manifestURL;
};

} // namespace Orvane
