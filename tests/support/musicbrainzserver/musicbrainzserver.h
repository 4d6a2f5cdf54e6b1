#pragma once

#include "webserver.h"

#include <QElapsedTimer>
#include <QUrlQuery>

#include <vector>

namespace Orvane {

struct ServedTrack
{
    QString title;
    // Empty: the release's.
    QString artist;
    double seconds = 0;
};

struct ServedMedium
{
    // Empty when nobody has told the service of one.
    QString discID;
    QString title;
    std::vector<ServedTrack> tracks;
};

struct ServedRelease
{
    QString id;
    QString title;
    QString artist;
    QString date;
    QString country;
    QString label;
    QString barcode;
    // What tells it from others of the same title.
    QString edition;
    std::vector<ServedMedium> media;
    // An image file; empty for a release without covers.
    QByteArray cover;
};

// Stands in for MusicBrainz and the Cover Art Archive, both under address(""), over https. Like the real ones
// it refuses requests that follow too soon or don't say who asks, and sends covers by way of an http address.
class MusicBrainzServer : public WebServer
{
    Q_OBJECT

public:
    explicit MusicBrainzServer(std::vector<ServedRelease> releases);

    // "503 Service Unavailable" for every request from now on, until it is cleared again.
    QByteArray failure;

protected:
    Answer answerTo(const QByteArray &head) override;

private:
    Answer musicBrainz(const QStringList &path, const QUrlQuery &query);
    Answer search(const QUrlQuery &query) const;
    Answer coverArtArchive(const QStringList &path) const;
    const ServedRelease *find(const QString &releaseID) const;

    std::vector<ServedRelease> m_releases;
    QElapsedTimer m_sinceLastRequest;
};

// For a disc of this id with tracks of these lengths: three releases that it may be, one of them with a
// second disc, and many more that a search finds. All of them are invented, and most have covers.
std::vector<ServedRelease> madeUpReleases(const QString &discID, const std::vector<double> &trackSeconds);

} // namespace Orvane
