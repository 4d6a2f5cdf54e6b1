/*
 * Fills a store with a fixed set of invented discs. A table holds what differs from disc to disc,
 * and draft turns an entry into a DiscDraft with tracks, deriving number, cover, track titles and
 * durations from its place in the table. Nothing but the track IDs is drawn anew, so the visible
 * content is the same in every run. addDemoDiscs saves the drafts one after the other through the
 * store.
 */
#include "democollection.h"

#include "base/newid.h"

#include "democovers.h"

#include "library/disclibrarystore.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The texts are UTF-8 and may be empty. Groups are written as one text with commas between them,
// as in the draft's groupsText.
struct DemoDisc
{
    const char *title;
    const char *artist;
    const char *album;
    // 0 stands for an unknown year and leaves the draft's year unset.
    int year;
    const char *genre;
    DiscColor color;
    RecordingMode mode;
    int trackCount;
    const char *groups = "";
    const char *notes = "";
};

using enum DiscColor;
using enum RecordingMode;

// An entry's place decides its number, cover, track titles and durations, so inserting one in the
// middle changes all that follow. The entries also cover the awkward cases: a very long title, a
// disc with one track, missing artists and albums, and at the end a disc with nothing but its
// number.
const DemoDisc discs[] = {
    { "Nachtzug nach Norden", "Mirja Halloran", "Nachtzug nach Norden", 1994, "Folk", Blue, Sp, 11, "",
        "Vom Plattenspieler aufgenommen, zweite Seite etwas leiser." },
    { "Salz auf der Fensterbank", "Die Leuchtturmwärter", "Salz auf der Fensterbank", 1998, "Pop", Clear, Sp,
        12 },
    { "Kassettenherbst", "", "", 1999, "Verschiedenes", Green, Lp2, 18, "Seite A, Seite B",
        "Mix für die lange Fahrt. Track 7 setzt spät ein." },
    { "Glass Harbour", "Oskar Venn Trio", "Glass Harbour", 1987, "Jazz", Black, Sp, 7 },
    { "Low Tide Radio", "Pale Arcade", "Low Tide Radio", 2001, "Indie", Orange, Sp, 10 },
    { "Sieben Brücken, kein Fluss", "Tessa Mohnfeld", "Sieben Brücken, kein Fluss", 2003, "Singer-Songwriter",
        Purple, Sp, 9 },
    { "Funkhaus Ost: Mitschnitt vom 3. März", "Kammerensemble Wildenau", "", 1996, "Klassik", Silver, Sp, 4,
        "", "Radiomitschnitt mit Ansage." },
    { "Tape Garden", "Junior Solace", "Tape Garden", 1992, "Dub", Green, Sp, 8 },
    { "Polarlicht / Mittagsruhe", "Echolot", "Polarlicht", 1989, "Ambient", White, Lp4, 21,
        "Polarlicht, Mittagsruhe" },
    { "Copper & Rain", "The Wend Sisters", "Copper & Rain", 1995, "Country", Red, Sp, 12 },
    { "Halbe Treppe", "Kolja Brandt", "Halbe Treppe", 2005, "Hip-Hop", Yellow, Sp, 14 },
    { "Motorik für Anfänger", "Werk 9", "Motorik für Anfänger", 1978, "Krautrock", Black, Sp, 5 },
    { "Live im Speicher", "Oskar Venn Trio", "", 2000, "Jazz", Clear, Lp2, 9, "Erstes Set, Zweites Set" },
    { "Paper Satellites", "Nolan Quade", "Paper Satellites", 1997, "Electronica", Blue, Sp, 10 },
    { "Der Sommer der Fahrräder", "Die Leuchtturmwärter", "Der Sommer der Fahrräder", 2002, "Pop", Orange, Sp,
        11 },
    { "Vögel im Garten, 5 Uhr früh", "", "", 2004, "Feldaufnahme", Green, Lp4, 1 },
    { "Velvet Turnstile", "Ada Merriweather", "Velvet Turnstile", 1971, "Soul", Purple, Sp, 10 },
    { "Sprachkurs Portugiesisch 1–12", "", "", 1999, "Hörbuch", White, Lp4, 12 },
    { "Eisenbahnwalzer", "Kapelle Tannhof", "Eisenbahnwalzer", 1966, "Volksmusik", Red, Sp, 13 },
    { "Northbound Static", "Pale Arcade", "Northbound Static", 2004, "Indie", Silver, Sp, 11 },
    { "Das Orchester der verlorenen Regenschirme spielt Musik für große Treppenhäuser",
        "Kammerensemble Wildenau", "Musik für große Treppenhäuser", 1993, "Klassik", Clear, Sp, 6 },
    { "Mond über Halle 4", "DJ Feldweg", "", 1998, "Techno", Black, Lp2, 8 },
    { "Honey for the Watchman", "Mirja Halloran", "Honey for the Watchman", 1999, "Folk", Yellow, Sp, 12 },
    { "Zimmer mit Hall", "Echolot", "Zimmer mit Hall", 1991, "Ambient", Blue, Sp, 7 },
    { "", "", "", 0, "", Other, RecordingMode::Unknown, 0 },
};

const char *const trackTitles[]
    = { "Auftakt", "Laternen", "Kleines Fernweh", "Second Platform", "Der Rest vom Licht", "Umsteigen",
          "Salt Letters", "Windschatten", "Nebenan", "Blue Stairwell", "Papierboote", "Stille Post",
          "Night Porter", "Kurz vor Schluss", "Fahrtenbuch", "Holzwege", "Slow Lantern", "Morgen vielleicht",
          "Unter Segeln", "Harbour Lights Out", "Ein Zimmer weiter", "Landregen", "Copper Wire", "Heimweg" };

DiscDraft draft(const DemoDisc &disc, int place)
{
    DiscDraft draft;
    // Place 0 becomes MD-0001. The tour's failed save counts on that number being taken.
    draft.mdNumber = u"MD-%1"_s.arg(place + 1, 4, 10, QLatin1Char('0'));
    draft.discTitle = QString::fromUtf8(disc.title);
    draft.artist = QString::fromUtf8(disc.artist);
    draft.album = QString::fromUtf8(disc.album);
    if (disc.year > 0)
        draft.year = disc.year;
    draft.genre = QString::fromUtf8(disc.genre);
    draft.discColor = disc.color;
    draft.recordingMode = disc.mode;
    draft.notes = QString::fromUtf8(disc.notes);
    draft.groupsText = QString::fromUtf8(disc.groups);
    // What was never an album has no cover either.
    if (!draft.album.isEmpty())
        draft.artworkData = demoCover(place);

    // Read after groupsText is set, since the groups are made from that text.
    const QStringList groups = draft.normalizedGroups();
    for (int index = 0; index < disc.trackCount; ++index) {
        TrackDraft track;
        track.id = newID();
        track.trackNumber = index + 1;
        // Each disc starts five titles after the one before and wraps around: place 4, index 5
        // gives 25 % 24 = 1, "Laternen". With 24 titles and at most 21 tracks, no disc repeats a
        // title.
        track.title = QString::fromUtf8(trackTitles[size_t(place * 5 + index) % std::size(trackTitles)]);
        // Spreads the durations between 141 and 330 seconds. The first disc begins with 141, 202,
        // 263, 324 and then wraps around to 195.
        track.durationSeconds = 141 + (place * 37 + index * 61) % 190;
        track.recordingMode = disc.mode;
        // Cuts the tracks into consecutive runs of nearly equal length: with 18 tracks and 2
        // groups, indexes 0 to 8 give 0 and 9 to 17 give 1. The index stays below the number of
        // groups because index is below trackCount.
        if (!groups.isEmpty())
            track.groupName = groups[index * groups.size() / disc.trackCount];
        draft.tracks.push_back(track);
    }
    return draft;
}

} // namespace

void addDemoDiscs(DiscLibraryStore &store)
{
    // Waits for each save before starting the next, so the discs are stored in table order and the
    // list is filled when its first row is selected below.
    for (int place = 0; place < int(std::size(discs)); ++place)
        QCoro::waitFor(store.save(draft(discs[place], place)));
    const DiscListModel &list = *store.discs();
    store.setSelectedDiscID(list.data(list.index(0), DiscListModel::DiscID).toString());
}

} // namespace Orvane
