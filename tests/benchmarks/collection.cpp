/*
 * Measures how long the disc collection takes to open, read, search and edit with 5,000 discs in
 * it. A database is filled first, untimed, then closed and opened again for the measurements.
 * These share one store, so the search text that one of them leaves behind matters to the next.
 */
#include "benchmarks.h"

#include "base/newid.h"

#include "library/disclibrarystore.h"
#include "library/minidiscrepository.h"

#include <QRandomGenerator>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

constexpr int discCount = 5'000;
constexpr int tracksOfDisc = 15;
// With 5,000 discs the covers alone make 250 MB.
constexpr qsizetype artworkSize = 50'000;

DiscDraft exampleDisc(int number)
{
    DiscDraft draft;
    // Disc 7 becomes MD-0007.
    draft.mdNumber = u"MD-%1"_s.arg(number, 4, 10, QChar(u'0'));
    draft.discTitle = u"The Collected Recordings, Volume %1"_s.arg(number);
    draft.artist = u"Artist %1"_s.arg(number % 400);
    draft.album = draft.discTitle;
    draft.genre = number % 3 ? u"Rock"_s : u"Jazz"_s;
    draft.year = 1990 + number % 30;
    draft.notes = u"Recorded from the radio on a rainy evening."_s;
    draft.groupsText = u"Side A, Side B"_s;
    draft.artworkData = QByteArray(artworkSize, Qt::Uninitialized);
    // The number is the seed, so each disc has a cover of its own that is the same every time, and
    // random bytes can't be compressed.
    QRandomGenerator random { quint32(number) };
    for (char &byte : draft.artworkData)
        byte = char(random.generate());
    for (int track = 0; track < tracksOfDisc; ++track) {
        TrackDraft &added = draft.tracks.emplace_back();
        added.id = newID();
        added.title = u"Track number %1"_s.arg(track);
        added.durationSeconds = 200;
    }
    // Comes last, when all tracks are in the list.
    draft.normalizeTrackNumbers();
    return draft;
}

} // namespace

void collection()
{
    const QTemporaryDir folder;
    const QString file = folder.filePath(u"collection.sqlite"_s);
    {
        // The block ends the database's life, so the first measurement opens a file that nothing
        // here still has open.
        const OrvaneDatabase database(file);
        MiniDiscRepository repository(database);
        for (int number = 1; number <= discCount; ++number)
            repository.create(exampleDisc(number));
    }

    measure(
        u"open the database, 5,000 discs with covers"_s, 100, [&] { const OrvaneDatabase database(file); });
    const OrvaneDatabase database(file);

    DiscLibraryStore store;
    store.configure(database);
    measure(
        u"read the whole collection, once at the start"_s, 16, [&] { MiniDiscRepository(database).fetch(); });
    measure(u"search that finds one disc"_s, 16, [&] { store.setSearchText(u"volume 4711"_s); });
    // Switching between two texts makes every run change the list; the same text again might leave
    // nothing to do.
    bool isJazz = false;
    measure(u"search that changes every third row"_s, 16, [&] {
        isJazz = !isJazz;
        store.setSearchText(isJazz ? u"jazz"_s : u""_s);
    });
    // The ninth run leaves jazz set, which matches 1,666 discs. Row 2'000 below needs the longer
    // list.
    store.setSearchText({});
    measure(u"open the editor for a new disc"_s, 16, [&] { store.newDisc(); });
    measure(u"save an edited disc"_s, 16, [&] {
        store.setSelectedDiscID(store.discs()->discs()[2'000]->id);
        store.editSelectedDisc();
        DiscDraft draft = *store.presentedDraft();
        // One more sign in each run, so there is always a change to save. waitFor() keeps the time
        // running until the coroutine is done.
        draft.notes += u'!';
        QCoro::waitFor(store.save(draft));
    });
}

} // namespace Orvane::Benchmarks
