// The covers of MusicBrainzService.
#include "musicbrainzservice.h"

#include "musicbrainzdocuments.h"
#include "musicbrainzerror.h"

#include "logging/logging.h"

#include <QNetworkReply>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Bytes. The limit holds for each answer received here, lists of covers included.
constexpr qint64 largestImage = 12'000'000;
constexpr int mostRedirects = 5;

void recordCover(const QString &text) { logLine(AppLogger::cdRipper(), BetaLogCategory::CDRipper, text); }

// Covers travel over https alone: an http address becomes one, any other is none.
std::optional<QUrl> secured(QUrl url, const QString &kind)
{
    // Comes first, so an empty or relative address is refused whatever its scheme. An address with
    // a host but no scheme, such as "//host/a.jpg", passes and gets https below.
    if (url.host().isEmpty())
        return {};
    // QUrl keeps schemes in lower case.
    if (url.scheme() == "https"_L1)
        return url;
    if (!url.scheme().isEmpty() && url.scheme() != "http"_L1)
        return {};
    url.setScheme(u"https"_s);
    recordCover(u"%1 HTTP→HTTPS normalisiert · Host %2"_s.arg(kind, url.host()));
    return url;
}

// For callers that have already dealt with the 404 they expect; here it is an error like any
// other.
void requireSuccess(const WebAnswer &answer)
{
    if (!answer.isSuccess())
        throw MusicBrainzError::coverHTTPStatus(answer.status, answer.url.host());
}

FLACCoverArtwork readArtwork(const WebAnswer &answer)
{
    // Whether the image can be used is decided by its bytes, not by the announced content type.
    const std::optional<FLACCoverArtwork> artwork = coverArtworkOf(answer.body);
    if (!artwork)
        throw MusicBrainzError::unsupportedArtwork();
    recordCover(u"Cover geladen · Host %1 · %2 × %3 px"_s.arg(answer.url.host())
                    .arg(artwork->width)
                    .arg(artwork->height));
    return *artwork;
}

} // namespace

QUrl MusicBrainzService::coverURL(const QString &releaseID) const
{
    // The id is percent-encoded before it is joined, so that a "/" in it becomes "%2F" and can't
    // add a path segment.
    return QUrl::fromEncoded(
        m_coverArtArchive.toEncoded() + "/release/" + QUrl::toPercentEncoding(releaseID), QUrl::StrictMode);
}

// Returns the last answer whatever its status, and leaves it to the callers whether a 404 is an
// error or simply means no cover.
QCoro::Task<WebAnswer> MusicBrainzService::coverResponse(
    QUrl url, QByteArray accept, QString context, std::stop_token stop)
{
    std::optional<QUrl> target = secured(url, u"Cover-URL"_s);
    if (!target)
        throw MusicBrainzError::invalidRequest();
    recordCover(u"Cover-Art-Download gestartet · %1 · Host %2"_s.arg(context, target->host()));

    // Followed by hand, because the archive redirects to http addresses.
    WebAnswer answer;
    // The counter starts at 0 and the loop ends at 5, so at most six requests are made: the first
    // and five redirects. If the sixth answer redirects again, it is returned as it is.
    for (int redirects = 0; target; ++redirects) {
        QNetworkRequest request = makeRequest(*target, accept);
        // Otherwise Qt could follow a redirect itself, and its target would not pass through
        // secured().
        request.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
        answer = co_await WebAnswer::receive(m_network.get(request), largestImage, stop);
        if (answer.redirection.isEmpty() || redirects == mostRedirects)
            break;
        // The redirect may be relative, so it is resolved against the address that answered. A
        // refused target is empty, which ends the loop with the redirecting answer as the result.
        target = secured(answer.url.resolved(answer.redirection), u"Cover-Redirect"_s);
        if (!target)
            recordCover(u"Cover-Redirect abgelehnt · unsicheres oder ungültiges Ziel"_s);
    }
    // A 404 is left out of the log because it is the usual answer for a release without covers.
    if (!answer.isSuccess() && answer.status != 404)
        recordCover(
            u"Cover-Art HTTP-Fehler · Status %1 · Host %2"_s.arg(answer.status).arg(answer.url.host()));
    co_return answer;
}

QCoro::Task<std::vector<CoverArtChoice>> MusicBrainzService::coverChoices(
    QString releaseID, std::stop_token stop)
{
    // Asks with contains() because an empty list is a valid entry: the release is known to have no
    // covers.
    if (m_coverLists.contains(releaseID))
        co_return m_coverLists.value(releaseID);

    const WebAnswer answer
        = co_await coverResponse(coverURL(releaseID), "application/json", u"Release "_s + releaseID, stop);
    std::vector<CoverArtChoice> choices;
    // A 404 leaves the list empty, and that is remembered too. Other failures throw before the
    // insert, so the next call asks again.
    if (answer.status != 404) {
        requireSuccess(answer);
        for (const CAACoverImage &image : decode<CAACoverResponse>(answer.body).images) {
            const CAAThumbnails &copies = image.thumbnails;
            // Prefers the 500-pixel copy, then large, then small. With none of them the address
            // stays empty, secured() refuses it, and the image is skipped.
            const QString address
                = copies.fiveHundred.value_or(copies.large.value_or(copies.small.value_or(QString())));
            if (const auto url = secured(QUrl(address, QUrl::StrictMode), u"Cover-URL"_s))
                choices.push_back({ image.id, image.types, image.front, *url });
        }
        // Front covers move to the beginning and the rest keep their order: back, front, booklet
        // becomes front, back, booklet.
        std::ranges::stable_partition(choices, &CoverArtChoice::isFront);
    }
    m_coverLists.insert(releaseID, choices);
    co_return choices;
}

QCoro::Task<FLACCoverArtwork> MusicBrainzService::artwork(CoverArtChoice choice, std::stop_token stop)
{
    // The choice comes from the caller, so its address is checked again. It also makes the https
    // form the key of m_artworks, whichever form was passed in.
    const std::optional<QUrl> url = secured(choice.thumbnailURL, u"Cover-Cache-URL"_s);
    if (!url)
        throw MusicBrainzError::invalidRequest();
    if (m_artworks.contains(*url))
        co_return m_artworks.value(*url);

    const WebAnswer answer = co_await coverResponse(*url, "image/jpeg, image/png", u"Bilddownload"_s, stop);
    requireSuccess(answer);
    // Throws for an unusable image, so only readable ones get into m_artworks.
    const FLACCoverArtwork artwork = readArtwork(answer);
    m_artworks.insert(*url, artwork);
    co_return artwork;
}

QCoro::Task<std::optional<FLACCoverArtwork>> MusicBrainzService::frontCover(
    QString releaseID, std::stop_token stop)
{
    const QUrl url(coverURL(releaseID).toString(QUrl::FullyEncoded) + u"/front-500"_s, QUrl::StrictMode);
    const WebAnswer answer
        = co_await coverResponse(url, "image/jpeg, image/png", u"Front Cover "_s + releaseID, stop);
    // Only a 404 means that there is no front cover; any other failure throws.
    if (answer.status == 404)
        co_return std::nullopt;
    requireSuccess(answer);
    // Checked before the bytes are read, so an error page sent with a success status is turned
    // down by its type. "jpg" is accepted beside the registered "jpeg".
    if (!answer.contentType.contains("png") && !answer.contentType.contains("jpeg")
        && !answer.contentType.contains("jpg"))
        throw MusicBrainzError::unsupportedArtwork();
    co_return readArtwork(answer);
}

} // namespace Orvane
