/*
 * Looks up discs, searches and releases at MusicBrainz and maps the answers to the program's
 * records. Each look-up tries its cache, then waits its turn at m_rateLimit, receives the body,
 * and has m_reader decode, map and sort it before the result is stored. Searches and release
 * details share musicBrainzData(); releases() sends its own request because it treats a 404 and
 * other failures differently. A look-up that throws stores nothing, so the next call asks again.
 */
#include "musicbrainzservice.h"

#include "musicbrainzerror.h"
#include "releasemapping.h"

#include "base/program.h"
#include "base/publisher.h"

#include <QCoroFuture>
#include <QNetworkReply>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Several times the longest one there is. Taken apart, a document needs many times its own room.
constexpr qint64 largestDocument = 16 << 20;

// In UTF-16 units; it bounds what a service's message can add to the error text.
constexpr qsizetype longestServiceMessage = 300;

// Backslashes must be doubled before quotes are escaped; the other way round, the backslashes
// added for the quotes would be doubled too. The text a"b becomes "a\"b" with its outer quotes.
QString quoted(QString text) { return u'"' + text.replace(u'\\', u"\\\\"_s).replace(u'"', u"\\\""_s) + u'"'; }

// In the service's search syntax.
QString searchQuery(const MusicBrainzSearchRequest &request)
{
    // Refuses blank text before a request is made, but returns the text untrimmed.
    const auto require = [](const QString &text) {
        if (text.trimmed().isEmpty())
            throw MusicBrainzError::emptySearch();
        return text;
    };
    const auto field = [&](const QString &name, const QString &text) { return name + quoted(require(text)); };
    switch (request.kind) {
    case MusicBrainzSearchKind::DiscID:
        // Not a search: releases() looks discs up.
        throw MusicBrainzError::invalidRequest();
    case MusicBrainzSearchKind::Artist:
        return field(u"artist:"_s, request.artist);
    case MusicBrainzSearchKind::Album:
        return field(u"release:"_s, request.album);
    case MusicBrainzSearchKind::ArtistAlbum:
        // For X and Y this gives artist:"X" AND release:"Y". Both texts are needed; if either is
        // blank, emptySearch() is thrown.
        return field(u"artist:"_s, request.artist) + u" AND "_s + field(u"release:"_s, request.album);
    case MusicBrainzSearchKind::Barcode:
        return field(u"barcode:"_s, request.barcode);
    case MusicBrainzSearchKind::Free:
        // Goes out as typed, without a field name or quoting.
        return require(request.freeText);
    }
    Q_UNREACHABLE();
}

// The path must be percent-encoded already and begin with a slash, as the two parts are simply put
// together. Strict mode turns malformed input into an invalid URL instead of repairing it.
QUrl address(const QUrl &service, const QByteArray &pathAndQuery)
{
    return QUrl::fromEncoded(service.toEncoded() + pathAndQuery, QUrl::StrictMode);
}

QByteArray detailsPath(const QString &releaseID)
{
    return "/ws/2/release/" + QUrl::toPercentEncoding(releaseID)
        + "?inc=artist-credits+labels+recordings+release-groups+media+discids&fmt=json";
}

// A body that isn't an error document gives an empty text, so the caller still reports the HTTP
// status and not an invalid response.
QString serviceMessage(const QByteArray &body)
{
    try {
        return decode<MBErrorResponse>(body).error.left(longestServiceMessage);
    } catch (const MusicBrainzError &) {
        return {};
    }
}

} // namespace

MusicBrainzService::MusicBrainzService(QUrl musicBrainz, QUrl coverArtArchive)
    : m_musicBrainz(std::move(musicBrainz))
    , m_coverArtArchive(std::move(coverArtArchive))
{
}

// The defaults of a request. Callers may set a header or the timeout again, which replaces the
// value from here.
QNetworkRequest MusicBrainzService::makeRequest(const QUrl &url, const QByteArray &accept)
{
    QNetworkRequest request(url);
    request.setRawHeader("User-Agent",
        u"Orvane/%1 (contact: %2)"_s.arg(Program::version(), Publisher::webServiceContact).toLatin1());
    request.setRawHeader("Accept", accept);
    request.setTransferTimeout(20'000);
    return request;
}

QCoro::Task<QByteArray> MusicBrainzService::musicBrainzData(QByteArray pathAndQuery, std::stop_token stop)
{
    QNetworkRequest request = makeRequest(address(m_musicBrainz, pathAndQuery), "application/json");
    // Whatever the program's version.
    request.setRawHeader("User-Agent", u"Orvane/0.14.8 (%1)"_s.arg(Publisher::webServiceContact).toLatin1());
    QNetworkReply *reply = co_await m_rateLimit.get(&m_network, request, stop);
    const WebAnswer answer = co_await WebAnswer::receive(reply, largestDocument, stop);
    if (!answer.isSuccess())
        throw MusicBrainzError::httpStatus(answer.status);
    co_return answer.body;
}

// The parameters are taken by value because the coroutine goes on using them after it was
// suspended, when a caller's originals may be gone.
QCoro::Task<std::vector<MusicBrainzRelease>> MusicBrainzService::releases(
    MusicBrainzDiscReference reference, AudioCDInfo disc, bool forceRefresh, std::stop_token stop)
{
    // A forced refresh skips only this look; its answer still replaces the remembered one below.
    if (!forceRefresh && m_discs.contains(reference.discID))
        co_return m_discs.value(reference.discID);

    const QUrl url = address(m_musicBrainz,
        "/ws/2/discid/" + QUrl::toPercentEncoding(reference.discID)
            + "?inc=artist-credits+labels+recordings+release-groups&toc=" + reference.toc.toLatin1()
            + "&fmt=json");
    QNetworkRequest request = makeRequest(url, "application/json");
    request.setTransferTimeout(15'000);
    QNetworkReply *reply = co_await m_rateLimit.get(&m_network, request, stop);
    const WebAnswer answer = co_await WebAnswer::receive(reply, largestDocument, stop);
    // An unknown disc is an empty result and no error. It isn't remembered, so the next call asks
    // again.
    if (answer.status == 404)
        co_return std::vector<MusicBrainzRelease>();
    if (!answer.isSuccess())
        throw MusicBrainzError::discLookupHTTPStatus(
            answer.status, QString::fromLatin1(url.toEncoded()), serviceMessage(answer.body));

    // Works on copies of the answer, the reference and the disc and touches no member, as it runs
    // through m_reader. Releases for which mappedRelease() finds no usable medium are left out.
    const auto read = [=] {
        std::vector<MusicBrainzRelease> releases;
        for (const MBRelease &release : decode<MBDiscResponse>(answer.body).releases) {
            if (const auto mapped = mappedRelease(release, reference.discID, disc))
                releases.push_back(*mapped);
        }
        sortDiscReleases(releases);
        return releases;
    };
    const auto found = co_await m_reader.run(read);
    m_discs.insert(reference.discID, found);
    co_return found;
}

QCoro::Task<MusicBrainzSearchPage> MusicBrainzService::search(
    MusicBrainzSearchRequest request, qint64 offset, qint64 limit, std::stop_token stop)
{
    // A limit of 0 becomes 1 and 500 becomes 100, the most that the decoder accepts.
    limit = std::clamp(limit, qint64(1), largestSearchPage);
    // Encoded here: QUrlQuery leaves a typed "+" as it is, which the service reads as a blank.
    QByteArray pathAndQuery = "/ws/2/release?query=" + QUrl::toPercentEncoding(searchQuery(request))
        + "&limit=" + QByteArray::number(limit) + "&offset=" + QByteArray::number(std::max(offset, qint64(0)))
        + "&fmt=json";
    if (request.kind == MusicBrainzSearchKind::Free)
        pathAndQuery += "&dismax=true";
    // The key is the whole path with its query, so it must be complete by now: the same words with
    // another limit, offset or kind are another entry.
    if (m_searches.contains(pathAndQuery))
        co_return m_searches.value(pathAndQuery);

    const QByteArray data = co_await musicBrainzData(pathAndQuery, stop);
    const auto read = [data, limit] {
        const auto response = decode<MBReleaseSearchResponse>(data);
        // The decoder allows 100 releases whatever was asked; this holds the answer to the
        // requested number, so 26 hits for a limit of 25 are refused.
        if (qint64(response.releases.size()) > limit)
            throw MusicBrainzError::invalidResponse();
        MusicBrainzSearchPage page { .totalCount = response.count, .offset = response.offset };
        for (const MBRelease &release : response.releases)
            page.releases.push_back(summaryRelease(release));
        // Sorts within this page only; which hits fall on which page is up to the service.
        sortSearchHits(page.releases);
        return page;
    };
    const MusicBrainzSearchPage page = co_await m_reader.run(read);
    m_searches.insert(pathAndQuery, page);
    co_return page;
}

QCoro::Task<MusicBrainzRelease> MusicBrainzService::releaseDetails(QString releaseID, std::stop_token stop)
{
    if (m_details.contains(releaseID))
        co_return m_details.value(releaseID);

    const QByteArray data = co_await musicBrainzData(detailsPath(releaseID), stop);
    // Reads the same document as releaseMediumDetails() but merges all media into one record. The
    // two have separate caches, so asking both for one release sends two requests.
    const auto read = [data] { return detailedRelease(decode<MBRelease>(data)); };
    const MusicBrainzRelease release = co_await m_reader.run(read);
    m_details.insert(releaseID, release);
    co_return release;
}

QCoro::Task<std::vector<MusicBrainzRelease>> MusicBrainzService::releaseMediumDetails(
    QString releaseID, std::stop_token stop)
{
    if (m_media.contains(releaseID))
        co_return m_media.value(releaseID);

    const QByteArray data = co_await musicBrainzData(detailsPath(releaseID), stop);
    const auto read = [data] { return detailedMedia(decode<MBRelease>(data)); };
    const auto media = co_await m_reader.run(read);
    // Happens when no medium of the release lists tracks. Throwing here also keeps the empty list
    // out of the cache.
    if (media.empty())
        throw MusicBrainzError::invalidResponse();
    m_media.insert(releaseID, media);
    co_return media;
}

} // namespace Orvane
