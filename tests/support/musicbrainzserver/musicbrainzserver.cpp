/*
 * Answers like MusicBrainz and the Cover Art Archive, from a list of releases in memory.
 * answerTo() first turns away what the real service would, then sends paths under "ws" to
 * musicBrainz() and the others to coverArtArchive(). The same release objects serve lookups by ID,
 * by disc ID and searches; only the amount of detail differs. The time of the last request is the
 * one thing that changes between web service requests.
 */
#include "musicbrainzserver.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

WebServer::Answer json(const QJsonObject &object, const QByteArray &status = "200 OK")
{
    return { status, "Content-Type: application/json\r\n", QJsonDocument(object).toJson() };
}

WebServer::Answer refusal(const QByteArray &status, const QString &message)
{
    return json({ { u"error"_s, message } }, status);
}

// A single artist without a join phrase. The name doubles as the ID.
QJsonArray credit(const QString &artist)
{
    return { QJsonObject { { u"name"_s, artist }, { u"joinphrase"_s, u""_s },
        { u"artist"_s, QJsonObject { { u"id"_s, artist }, { u"name"_s, artist } } } } };
}

QJsonObject mediumObject(const ServedRelease &release, int place, bool hasTracks)
{
    const ServedMedium &medium = release.media[size_t(place)];
    QJsonObject object { { u"position"_s, place + 1 }, { u"title"_s, medium.title }, { u"format"_s, u"CD"_s },
        { u"track-count"_s, qint64(medium.tracks.size()) } };
    // Without tracks the disc IDs are missing as well; a caller sees only title, format and track
    // count.
    if (!hasTracks)
        return object;
    QJsonArray tracks;
    for (const ServedTrack &track : medium.tracks) {
        const int number = int(tracks.size()) + 1;
        // Lengths are in milliseconds: 301 seconds become 301000.
        tracks << QJsonObject { { u"position"_s, number }, { u"number"_s, QString::number(number) },
            { u"title"_s, track.title }, { u"length"_s, qRound64(track.seconds * 1000) },
            { u"artist-credit"_s, credit(track.artist.isEmpty() ? release.artist : track.artist) } };
    }
    object[u"tracks"_s] = tracks;
    if (!medium.discID.isEmpty())
        object[u"discs"_s] = QJsonArray { QJsonObject { { u"id"_s, medium.discID } } };
    return object;
}

QJsonObject releaseObject(const ServedRelease &release, bool hasTracks)
{
    QJsonArray media;
    for (int place = 0; place < int(release.media.size()); ++place)
        media << mediumObject(release, place, hasTracks);
    return { { u"id"_s, release.id }, { u"title"_s, release.title }, { u"status"_s, u"Official"_s },
        { u"date"_s, release.date }, { u"country"_s, release.country }, { u"barcode"_s, release.barcode },
        { u"disambiguation"_s, release.edition }, { u"artist-credit"_s, credit(release.artist) },
        { u"label-info"_s,
            QJsonArray { QJsonObject { { u"label"_s, QJsonObject { { u"name"_s, release.label } } } } } },
        { u"release-group"_s, QJsonObject { { u"primary-type"_s, u"Album"_s } } },
        { u"cover-art-archive"_s, QJsonObject { { u"artwork"_s, !release.cover.isEmpty() } } },
        { u"media"_s, media } };
}

// The words between quotation marks, or all of them in a free search.
QStringList wantedTexts(const QString &query)
{
    // A backslash takes the next character along, so an escaped quotation mark doesn't end the
    // text: release:"Halb \"elf\"" gives Halb "elf". The field's name is dropped, and the text may
    // then be found in any of the three.
    static const QRegularExpression quoted(u"(?:artist|release|barcode):\"((?:[^\"\\\\]|\\\\.)*)\""_s);
    static const QRegularExpression escape(u"\\\\(.)"_s);
    QStringList texts;
    for (const QRegularExpressionMatch &match : quoted.globalMatch(query))
        texts << match.captured(1).replace(escape, u"\\1"_s);
    // A query without such fields is cut at its blanks, and each word has to be found.
    return texts.isEmpty() ? query.split(u' ', Qt::SkipEmptyParts) : texts;
}

} // namespace

MusicBrainzServer::MusicBrainzServer(std::vector<ServedRelease> releases)
    : WebServer(u"https"_s)
    , m_releases(std::move(releases))
{
}

WebServer::Answer MusicBrainzServer::answerTo(const QByteArray &head)
{
    // Comes before the clock in musicBrainz(), so these refusals don't count as requests there.
    if (!failure.isEmpty())
        return refusal(failure, u"out of order"_s);
    // The line break in front makes sure that this is the start of a header line. Upper and lower
    // case don't matter.
    if (!head.toLower().contains("\r\nuser-agent: orvane/"))
        return refusal("403 Forbidden", u"Who are you?"_s);
    // A bare "+" stands for a blank.
    const QUrl url = QUrl::fromEncoded(head.split(' ').value(1).replace('+', "%20"));
    // Split while still encoded and decoded part by part, so a %2F inside an ID doesn't cut it in
    // two.
    QStringList path;
    for (const QString &part : url.path(QUrl::FullyEncoded).split(u'/', Qt::SkipEmptyParts))
        path << QUrl::fromPercentEncoding(part.toLatin1());
    return path.value(0) == u"ws" ? musicBrainz(path, QUrlQuery(url)) : coverArtArchive(path);
}

WebServer::Answer MusicBrainzServer::musicBrainz(const QStringList &path, const QUrlQuery &query)
{
    // A little less than a second, for requests that were delayed on their way.
    const bool isTooSoon = m_sinceLastRequest.isValid() && m_sinceLastRequest.elapsed() < 900;
    // Restarted for refused requests, too. With requests at 0, 500 and 1000 ms, the second and the
    // third are both refused; one at 2000 ms is served again.
    m_sinceLastRequest.start();
    if (isTooSoon)
        return refusal("503 Service Unavailable", u"Only one request a second, please."_s);
    // Whoever forgets fmt=json gets XML with status 200, so the mistake shows only when the answer
    // is parsed.
    if (query.queryItemValue(u"fmt"_s) != u"json")
        return { "200 OK", "Content-Type: application/xml\r\n", "<metadata/>" };

    // Paths look like ws/2/release/ID. value() gives an empty string for a part that isn't there,
    // which makes a release without an ID a search.
    const QString kind = path.value(2);
    const QString id = path.value(3);
    if (kind == u"release" && id.isEmpty())
        return search(query);
    const bool hasTracks = query.queryItemValue(u"inc"_s, QUrl::FullyDecoded).contains(u"recordings");
    // A release that isn't known goes on to the loop, which looks only for disc IDs, finds nothing
    // and so ends in the 404.
    if (const ServedRelease *release = find(id); kind == u"release" && release)
        return json(releaseObject(*release, hasTracks));
    QJsonArray found;
    for (const ServedRelease &release : m_releases) {
        // A release is listed once, even if several of its media have this ID.
        if (kind == u"discid"
            && std::ranges::find(release.media, id, &ServedMedium::discID) != release.media.end())
            found << releaseObject(release, hasTracks);
    }
    return found.isEmpty() ? refusal("404 Not Found", u"Not found"_s)
                           : json({ { u"id"_s, id }, { u"releases"_s, found } });
}

WebServer::Answer MusicBrainzServer::search(const QUrlQuery &query) const
{
    const QStringList wanted = wantedTexts(query.queryItemValue(u"query"_s, QUrl::FullyDecoded));
    QJsonArray found;
    for (const ServedRelease &release : m_releases) {
        // Joined by line breaks, so that a text can't match across the end of one field and the
        // beginning of the next.
        const QString texts = QStringList { release.artist, release.title, release.barcode }.join(u'\n');
        if (std::ranges::all_of(
                wanted, [&](const QString &text) { return texts.contains(text, Qt::CaseInsensitive); })) {
            QJsonObject object = releaseObject(release, false);
            object[u"score"_s] = 100;
            found << object;
        }
    }
    // With 120 found, offset 100 and limit 25, the end is min(125, 120) = 120 and the page has 20
    // releases. A missing limit counts as 0 and gives an empty page.
    const int offset = query.queryItemValue(u"offset"_s).toInt();
    const int end = std::min(offset + query.queryItemValue(u"limit"_s).toInt(), int(found.size()));
    QJsonArray page;
    for (int place = offset; place < end; ++place)
        page << found[place];
    // The count is that of all matches, not of the page, so that a caller knows whether to ask for
    // more.
    return json({ { u"count"_s, found.size() }, { u"offset"_s, offset }, { u"releases"_s, page } });
}

WebServer::Answer MusicBrainzServer::coverArtArchive(const QStringList &path) const
{
    // The ID is the second part of the path both for a release's covers and for the image itself.
    const ServedRelease *release = find(path.value(1));
    if (!release || release->cover.isEmpty())
        return { "404 Not Found", {}, "No cover" };
    if (path.value(0) == u"image")
        return { "200 OK",
            release->cover.startsWith("\x89PNG") ? "Content-Type: image/png\r\n"
                                                 : "Content-Type: image/jpeg\r\n",
            release->cover };
    // The link is given out with http, although the server was set up with https.
    const QString image = address(u"/image/"_s + release->id).replace(u"https:"_s, u"http:"_s);
    // The thumbnail's path only redirects, so a client has to follow it to get the picture.
    if (path.value(2) == u"front-500")
        return { "307 Temporary Redirect", "Location: " + image.toLatin1() + "\r\n", {} };
    return json({ { u"images"_s,
        QJsonArray { QJsonObject { { u"id"_s, 4711 }, { u"types"_s, QJsonArray { u"Front"_s } },
            { u"front"_s, true }, { u"thumbnails"_s, QJsonObject { { u"500"_s, image } } } } } } });
}

// Points into m_releases, so it is valid only as long as that list stays unchanged. Null for an
// unknown ID.
const ServedRelease *MusicBrainzServer::find(const QString &releaseID) const
{
    const auto found = std::ranges::find(m_releases, releaseID, &ServedRelease::id);
    return found == m_releases.end() ? nullptr : &*found;
}

} // namespace Orvane
