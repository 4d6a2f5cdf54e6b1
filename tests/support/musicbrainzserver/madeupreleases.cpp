/*
 * Makes up the releases that the simulated MusicBrainz server offers for a given disc. Three
 * editions contain that disc and so answer to its ID; they differ in date, barcode, edition and
 * cover. A long row of concert evenings, without a disc ID, gives searches more results than fit
 * on a page.
 */
#include "musicbrainzserver.h"

#include "democovers.h"

#include <QUuid>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QStringList titles { u"Unter dem Nebelhorn"_s, u"Letzte Fähre"_s, u"Salzwasserkaffee"_s,
    u"Kartenhaus am Kai"_s, u"Signalfeuer"_s, u"Treibgut"_s, u"Halb elf, Flut"_s, u"Der Leuchtturm schläft"_s,
    u"Möwen über Halle 3"_s, u"Ankerwinde"_s, u"Kein Wind, kein Wort"_s, u"Seezeichen"_s, u"Heimathafen"_s };

QString makeID(const QString &name)
{
    // Derived from the name alone, so a release keeps its ID from one run to the next.
    return QUuid::createUuidV5(QUuid(), name).toString(QUuid::WithoutBraces);
}

} // namespace

std::vector<ServedRelease> madeUpReleases(const QString &discID, const std::vector<double> &trackSeconds)
{
    ServedMedium disc { .discID = discID };
    for (const double seconds : trackSeconds) {
        const size_t place = disc.tracks.size();
        // With 13 titles, the 14th track is the first title again, marked as a reprise.
        const QString title = titles[qsizetype(place) % titles.size()];
        disc.tracks.push_back({ .title = qsizetype(place) < titles.size() ? title : title + u" (Reprise)"_s,
            .artist = place == 4 ? u"Die Leuchtturmwärter feat. Mirja Halloran"_s : QString(),
            .seconds = seconds });
    }
    ServedMedium concert { .title = u"Hafenkonzert"_s };
    // The list above needs at least eight titles for this.
    for (const QString &title : titles.first(8))
        concert.tracks.push_back({ .title = title + u" (live)"_s, .seconds = 301 });

    const ServedRelease original { .id = makeID(u"original"_s),
        .title = u"Unter dem Nebelhorn"_s,
        .artist = u"Die Leuchtturmwärter"_s,
        .date = u"2004-09-17"_s,
        .country = u"DE"_s,
        .label = u"Möwenton"_s,
        .barcode = u"0000000004017"_s,
        .media = { disc },
        .cover = demoCover(40) };
    ServedRelease remaster = original;
    remaster.id = makeID(u"remaster"_s);
    remaster.date = u"2011"_s;
    remaster.country = u"XE"_s;
    remaster.label = u"Zweite Flut"_s;
    remaster.barcode = u"0000000011015"_s;
    remaster.edition = u"Remaster"_s;
    remaster.cover = demoCover(44);
    // Begins as a copy of the remaster, so label and country stay the same.
    ServedRelease anniversary = remaster;
    anniversary.id = makeID(u"anniversary"_s);
    anniversary.date = u"2014-09-19"_s;
    anniversary.barcode = u"0000000014016"_s;
    anniversary.edition = u"Jubiläumsausgabe"_s;
    // The disc that was asked for remains the first medium; the concert becomes the second.
    anniversary.media.push_back(concert);
    // One edition without a cover, for which the server answers 404.
    anniversary.cover = {};

    std::vector<ServedRelease> releases { original, remaster, anniversary };
    for (int evening = 1; evening <= 120; ++evening) {
        ServedRelease release { .id = makeID(u"evening %1"_s.arg(evening)),
            .title = u"Hafenkonzert, Abend %1"_s.arg(evening),
            .artist = u"Die Leuchtturmwärter"_s,
            .date = QString::number(1990 + evening / 8),
            .country = u"DE"_s,
            .label = u"Möwenton"_s,
            .media = { concert } };
        // Painting one for each would hold up the demo's start.
        if (evening <= 5)
            release.cover = demoCover(50 + evening);
        releases.push_back(release);
    }
    return releases;
}

} // namespace Orvane
