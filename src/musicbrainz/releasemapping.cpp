/*
 * Maps decoded MusicBrainz releases to the program's records and ranks them. wholeRelease() fills
 * what all views share; oneMedium() then narrows a copy to a single medium with its tracks. On
 * these build mappedRelease() for an inserted disc, summaryRelease() for search hits,
 * detailedRelease() for all media in one record and detailedMedia() for one record per medium. The
 * functions keep no state and fill gaps with substitutes instead of failing.
 */
#include "releasemapping.h"

#include "audio/audiocd.h"
#include "base/strictvalues.h"
#include "base/textorder.h"

#include <algorithm>
#include <cstdlib>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr QLatin1StringView variousArtistsID("89ad4ac3-39f7-470e-963a-56509c546377");

std::optional<QString> unlessEmpty(const QString &text)
{
    return text.isEmpty() ? std::nullopt : std::optional(text);
}

// Without the empty ones.
std::optional<QString> joined(QStringList texts, const QString &separator)
{
    texts.removeAll(QString());
    return unlessEmpty(texts.join(separator));
}

std::optional<QString> artistCredit(const std::vector<MBArtistCredit> &credits)
{
    QString text;
    // Prefers the name as credited to the artist's own. With the join phrase " & ", credits A and
    // B give "A & B"; trimming removes blanks left by a last join phrase.
    for (const MBArtistCredit &credit : credits)
        text += credit.name.value_or(credit.artist.name.value_or(QString())) + credit.joinphrase;
    return unlessEmpty(text.trimmed());
}

// One matching credit is enough. The name is compared as well, so a release without that id still
// counts if its whole artist text reads "Various Artists" in whatever case.
bool isCompilation(const MBRelease &release, const QString &artist)
{
    return std::ranges::any_of(release.artistCredit, [](const MBArtistCredit &credit) {
        return credit.artist.id == variousArtistsID;
    }) || TextOrder::withoutCase(artist) == TextOrder::withoutCase(u"Various Artists"_s);
}

std::vector<MusicBrainzTrackMetadata> tracksOf(
    const MBMedium &medium, qint64 discNumber, const QString &albumArtist)
{
    std::vector<MusicBrainzTrackMetadata> tracks;
    for (const MBTrack &track : medium.tracks) {
        // Counted from 1 and taken before the new element is added.
        const qint64 place = qint64(tracks.size()) + 1;
        MusicBrainzTrackMetadata &mapped = tracks.emplace_back();
        // The position wins, then a printed number that is an integer, then the place. A second
        // track with only the number "A2" thus gets 2.
        mapped.number
            = track.position.value_or(parseSignedInteger(track.number.value_or(QString())).value_or(place));
        mapped.discNumber = discNumber;
        mapped.title = track.title.value_or(track.recording.title.value_or(u"Track %1"_s.arg(place)));
        // From the most specific credit to the least: track, recording, album.
        mapped.artist = artistCredit(track.artistCredit)
                            .value_or(artistCredit(track.recording.artistCredit).value_or(albumArtist));
        // An unknown length stays absent and doesn't become 0; 215000 gives 215.0 seconds.
        if (track.length)
            mapped.durationSeconds = double(*track.length) / 1000;
    }
    return tracks;
}

// The stated count wins over the length of the list, which may be missing.
qint64 trackCount(const MBMedium &medium) { return medium.trackCount.value_or(qint64(medium.tracks.size())); }

// What all records of a release have in common; as the whole release, without tracks.
MusicBrainzRelease wholeRelease(const MBRelease &release, const QString &fallbackArtist)
{
    MusicBrainzRelease mapped;
    mapped.id = release.id;
    mapped.title = release.title;
    mapped.albumArtist = artistCredit(release.artistCredit).value_or(fallbackArtist);
    mapped.date = release.date;
    // "1999-03" gives 1999; a missing date gives no year.
    mapped.year = parseSignedInteger(release.date.value_or(QString()).left(4));
    mapped.country = release.country;
    // Label and catalogue number are each the first one present, so they may come from different
    // entries.
    for (const MBLabelInfo &info : release.labelInfo) {
        if (!mapped.label)
            mapped.label = info.label.name;
        if (!mapped.catalogNumber)
            mapped.catalogNumber = info.catalogNumber;
    }
    mapped.barcode = release.barcode;
    mapped.edition = unlessEmpty(release.disambiguation);
    mapped.releaseType = joined(
        QStringList(release.releaseGroup.primaryType) + release.releaseGroup.secondaryTypes, u" / "_s);
    mapped.discTotal = std::max(qint64(release.media.size()), qint64(1));
    // The first medium speaks for the whole release here; oneMedium() replaces both values.
    if (!release.media.empty()) {
        mapped.mediumTitle = unlessEmpty(release.media.front().title);
        mapped.mediumFormat = unlessEmpty(release.media.front().format);
    }
    mapped.isCompilation = isCompilation(release, mapped.albumArtist);
    mapped.hasCoverArt = release.coverArtArchive.artwork;
    mapped.matchScore = release.score.value_or(0);
    return mapped;
}

// The same for one medium, with its tracks.
MusicBrainzRelease oneMedium(
    MusicBrainzRelease mapped, const MBRelease &release, const MBMedium &medium, qint64 discNumber)
{
    // Replaces the edition of the whole release. A disambiguation "remaster", no title and the
    // format "CD" give "remaster · CD".
    mapped.edition = joined({ release.disambiguation, medium.title, medium.format }, u" · "_s);
    mapped.discNumber = discNumber;
    mapped.mediumTitle = unlessEmpty(medium.title);
    mapped.mediumFormat = unlessEmpty(medium.format);
    mapped.tracks = tracksOf(medium, discNumber, mapped.albumArtist);
    // Tracks with equal numbers keep the order of the answer.
    std::ranges::stable_sort(mapped.tracks, {}, &MusicBrainzTrackMetadata::number);
    mapped.trackCount = qint64(mapped.tracks.size());
    return mapped;
}

// The same in every language.
QString unknownArtist() { return u"Unbekannter Interpret"_s; }

bool isListed(const QString &discID, const MBMedium &medium)
{
    return std::ranges::find(medium.discs, discID, &MBDisc::id) != medium.discs.end();
}

// Compares total lengths in milliseconds: less than 2 seconds apart earns 20, less than 10 seconds
// earns 10, else 0. A medium of 2400000 against a disc of 2401.5 seconds differs by 1500 and gets
// 20. Tracks without a length count as 0, and a medium with no known length earns nothing.
int lengthScore(const MBMedium &medium, const AudioCDInfo &disc)
{
    qint64 mediumLength = 0;
    for (const MBTrack &track : medium.tracks)
        mediumLength += track.length.value_or(0);
    double discSeconds = 0;
    for (const CDAudioTrack &track : disc.tracks)
        discSeconds += track.durationSeconds;
    const qint64 difference = std::abs(mediumLength - qint64(discSeconds * 1000));
    if (mediumLength <= 0 || difference >= 10'000)
        return 0;
    return difference < 2000 ? 20 : 10;
}

// Compared as text, which works because dates begin with the year. Undated releases sort behind
// dated ones, and "1999" comes before "1999-03".
QString dateOrder(const MusicBrainzRelease &release) { return release.date.value_or(u"9999"_s); }

} // namespace

std::optional<MusicBrainzRelease> mappedRelease(
    const MBRelease &release, const QString &discID, const AudioCDInfo &disc)
{
    const std::vector<MBMedium> &media = release.media;
    if (media.empty())
        return {};
    const qint64 discTracks = qint64(disc.tracks.size());
    // Picks the medium in three steps: one that lists the disc id, else the first with as many
    // tracks as the disc, else simply the first.
    auto medium = std::ranges::find_if(media, [&](const MBMedium &each) { return isListed(discID, each); });
    const bool isKnownDisc = medium != media.end();
    if (!isKnownDisc)
        medium = std::ranges::find(media, discTracks, trackCount);
    if (medium == media.end())
        medium = media.begin();
    // Only the chosen medium counts: without tracks there, the release is dropped even if another
    // medium has some.
    if (medium->tracks.empty())
        return {};

    MusicBrainzRelease mapped
        = oneMedium(wholeRelease(release, disc.albumArtist), release, *medium, medium->position.value_or(1));
    // Replaces the service's own score. A listed disc with equal track count, close length and
    // official status gets 100 + 30 + 20 + 5 = 155. Without the disc id at most 55 is possible, so
    // a listed disc always ranks higher.
    mapped.matchScore = (isKnownDisc ? 100 : 0) + (mapped.trackCount == discTracks ? 30 : 0)
        + lengthScore(*medium, disc)
        + (release.status.compare("official"_L1, Qt::CaseInsensitive) == 0 ? 5 : 0);
    return mapped;
}

MusicBrainzRelease summaryRelease(const MBRelease &release)
{
    MusicBrainzRelease mapped = wholeRelease(release, unknownArtist());
    // Adds up the stated counts, as the tracks themselves are not mapped here.
    for (const MBMedium &medium : release.media)
        mapped.trackCount += trackCount(medium);
    return mapped;
}

MusicBrainzRelease detailedRelease(const MBRelease &release)
{
    MusicBrainzRelease mapped = wholeRelease(release, unknownArtist());
    // Appends medium after medium without sorting: track numbers may repeat from one medium to the
    // next, so sorting by number alone would mix them.
    for (const MBMedium &medium : release.media) {
        const auto tracks = tracksOf(medium, medium.position.value_or(1), mapped.albumArtist);
        mapped.tracks.insert(mapped.tracks.end(), tracks.begin(), tracks.end());
    }
    mapped.trackCount = qint64(mapped.tracks.size());
    return mapped;
}

std::vector<MusicBrainzRelease> detailedMedia(const MBRelease &release)
{
    const MusicBrainzRelease whole = wholeRelease(release, unknownArtist());
    std::vector<MusicBrainzRelease> mapped;
    qint64 place = 0;
    for (const MBMedium &medium : release.media) {
        // Counts media without tracks too, so the numbers keep their gaps. If the second of three
        // has no tracks and none has a position, the result holds discs 1 and 3.
        ++place;
        if (!medium.tracks.empty())
            mapped.push_back(oneMedium(whole, release, medium, medium.position.value_or(place)));
    }
    return mapped;
}

void sortDiscReleases(std::vector<MusicBrainzRelease> &releases)
{
    std::ranges::stable_sort(releases, [](const MusicBrainzRelease &a, const MusicBrainzRelease &b) {
        // Higher score first, then earlier date, then title; what is still equal keeps the order
        // of the answer.
        if (a.matchScore != b.matchScore)
            return a.matchScore > b.matchScore;
        if (dateOrder(a) != dateOrder(b))
            return dateOrder(a) < dateOrder(b);
        return TextOrder::isLess(a.title, b.title);
    });
}

void sortSearchHits(std::vector<MusicBrainzRelease> &releases)
{
    std::ranges::stable_sort(releases, [](const MusicBrainzRelease &a, const MusicBrainzRelease &b) {
        // Titles play no part here: hits with equal score and date stay in the service's order.
        return a.matchScore != b.matchScore ? a.matchScore > b.matchScore : dateOrder(a) < dateOrder(b);
    });
}

} // namespace Orvane
