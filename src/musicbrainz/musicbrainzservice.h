#pragma once

#include "musicbrainzdiscreference.h"
#include "musicbrainzrecords.h"
#include "ratelimit.h"
#include "webanswer.h"

#include "audio/audiocd.h"
#include "audio/flacmetadata.h"
#include "base/serialqueue.h"

#include <QHash>
#include <QNetworkAccessManager>

namespace Orvane {

// Looks albums up at MusicBrainz and their covers at the Cover Art Archive. The program has one such service,
// on the main thread, so that all its parts together ask no more often than they may.
//
// What was found is remembered until the program ends. All functions throw MusicBrainzError, or Cancelled
// soon after they were asked to stop; the service must outlive them.
class MusicBrainzService
{
public:
    explicit MusicBrainzService(QUrl musicBrainz = QUrl(QStringLiteral("https://musicbrainz.org")),
        QUrl coverArtArchive = QUrl(QStringLiteral("https://coverartarchive.org")));

    // What the disc may be, the best first: each release as the one medium that fits.
    QCoro::Task<std::vector<MusicBrainzRelease>> releases(
        MusicBrainzDiscReference reference, AudioCDInfo disc, bool forceRefresh, std::stop_token stop);

    // At most 100 hits, the best first and without their tracks.
    QCoro::Task<MusicBrainzSearchPage> search(
        MusicBrainzSearchRequest request, qint64 offset, qint64 limit, std::stop_token stop);

    // The release with the tracks of all its media.
    QCoro::Task<MusicBrainzRelease> releaseDetails(QString releaseID, std::stop_token stop);

    // The release once for each medium.
    QCoro::Task<std::vector<MusicBrainzRelease>> releaseMediumDetails(
        QString releaseID, std::stop_token stop);

    // Front covers first.
    QCoro::Task<std::vector<CoverArtChoice>> coverChoices(QString releaseID, std::stop_token stop);

    QCoro::Task<FLACCoverArtwork> artwork(CoverArtChoice choice, std::stop_token stop);

    // None when the archive has no front cover of the release.
    QCoro::Task<std::optional<FLACCoverArtwork>> frontCover(QString releaseID, std::stop_token stop);

private:
    static QNetworkRequest makeRequest(const QUrl &url, const QByteArray &accept);

    // The answer's body; a bad status is an error.
    QCoro::Task<QByteArray> musicBrainzData(QByteArray pathAndQuery, std::stop_token stop);

    // The answer with any status, after the redirects. The context is for the log.
    QCoro::Task<WebAnswer> coverResponse(QUrl url, QByteArray accept, QString context, std::stop_token stop);
    QUrl coverURL(const QString &releaseID) const;

    QUrl m_musicBrainz;
    QUrl m_coverArtArchive;
    QNetworkAccessManager m_network;
    RateLimit m_rateLimit;

    // By disc id.
    QHash<QString, std::vector<MusicBrainzRelease>> m_discs;
    // By what was asked.
    QHash<QByteArray, MusicBrainzSearchPage> m_searches;
    // By release.
    QHash<QString, MusicBrainzRelease> m_details;
    QHash<QString, std::vector<MusicBrainzRelease>> m_media;
    QHash<QString, std::vector<CoverArtChoice>> m_coverLists;
    // By address.
    QHash<QUrl, FLACCoverArtwork> m_artworks;

    // Reads the answers; those for large boxes would hold up the window.
    SerialQueue m_reader;
};

} // namespace Orvane
