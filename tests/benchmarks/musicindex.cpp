/*
 * Times the music database with 100,000 invented tracks on 8,000 albums. The steps build on one
 * another: batches are written as a scan would do it, albums and artists are derived from them,
 * and only then are pages, searches and details read. At the end the stored versions of the sort
 * keys are changed, to time opening and sorting under another order. A fixed seed makes the same
 * tracks at every run.
 */
#include "benchmarks.h"

#include "base/serialqueue.h"
#include "library/medialibraryrepository.h"

#include <QEventLoop>
#include <QFutureWatcher>
#include <QRandomGenerator>
#include <QTemporaryDir>
#include <QTimer>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

constexpr int albumCount = 8'000;
constexpr int trackCount = 100'000;
constexpr int batchSize = 200;
// Must be divisible by 4, as the bytes are filled with numbers of that size.
constexpr qsizetype artworkSize = 50'000;

QString phrase(QRandomGenerator &random, int words)
{
    static const QStringList syllables
        = u"an be chi der en for gar hol is ju kel lo mon nür os pra qui ras sen tur ul vé wen yo zan"_s
              .split(u' ');
    QStringList phrase;
    for (int word = 0; word < words; ++word) {
        QString text;
        // The upper bound is left out, so a word has one to three syllables and text[0] below
        // always exists.
        for (int syllable = random.bounded(1, 4); syllable > 0; --syllable)
            text += syllables[random.bounded(int(syllables.size()))];
        text[0] = text[0].toUpper();
        phrase << text;
    }
    return phrase.join(u' ');
}

// In the order in which a scan meets the files.
std::vector<MediaScanBatch> exampleScan()
{
    QRandomGenerator random { 1 };
    QStringList artists;
    for (int artist = 0; artist < 2'500; ++artist)
        artists << phrase(random, 2);
    std::vector<MediaScanBatch> batches;
    // Kept outside the loop, so that the fields of an album carry over from track to track. Its
    // tracks also share the bytes of one artwork, which makes about 400 MB in all instead of 5 GB.
    MediaTrackMetadata track;
    for (int number = 0, album = -1; number < trackCount; ++number) {
        // Spreads the tracks evenly, 12.5 to an album: numbers 0 to 12 give album 0, 13 to 24 give
        // album 1, so albums have 13 and 12 tracks in turn. The -1 at the start makes the first
        // track open an album.
        if (number * qint64(albumCount) / trackCount != album) {
            ++album;
            track.artist = artists[random.bounded(int(artists.size()))];
            // One in ten is a compilation.
            track.albumArtist = random.bounded(10) ? track.artist : u"Various Artists"_s;
            track.album = phrase(random, 3);
            track.year = random.bounded(1960, 2025);
            track.genre = random.bounded(3) ? u"Rock"_s : u"Jazz"_s;
            // Gives the optional a value to count up from; the first track becomes 1.
            track.trackNumber = 0;
            track.artworkData = QByteArray(artworkSize, Qt::Uninitialized);
            random.fillRange(reinterpret_cast<quint32 *>(track.artworkData.data()), artworkSize / 4);
        }
        ++*track.trackNumber;
        track.title = phrase(random, 3);
        track.fileName = u"%1 %2.flac"_s.arg(*track.trackNumber, 2, 10, QChar(u'0')).arg(track.title);
        // The number of the album keeps the paths apart even where two albums draw the same artist
        // and name.
        track.relativePath
            = u"%1/%2 %3/%4"_s.arg(track.albumArtist, track.album).arg(album).arg(track.fileName);
        track.durationSeconds = random.bounded(300.0) + 100;
        track.codec = u"FLAC"_s;
        track.sampleRate = 44'100;
        track.channelCount = 2;
        track.fileSize = random.bounded(10'000'000, 50'000'000);
        track.modifiedAt = 1'700'000'000'000'000'000 + number;
        // A full batch is followed by a new one, which makes 500 batches of 200 tracks.
        if (batches.empty() || batches.back().records.size() == batchSize)
            batches.emplace_back();
        batches.back().records.push_back(track);
    }
    return batches;
}

// The longest time for which the work on another thread kept the event loop from its frames.
double longestGap(const std::function<void()> &work)
{
    SerialQueue queue;
    QEventLoop loop;
    QFutureWatcher<void> watcher;
    QObject::connect(&watcher, &QFutureWatcher<void>::finished, &loop, &QEventLoop::quit);
    double longest = 0;
    QElapsedTimer sinceFrame;
    QTimer frames;
    frames.setTimerType(Qt::PreciseTimer);
    // Measures from tick to tick, so about 4 ms is the result when nothing disturbs the loop. A
    // tick that comes late shows how long the loop was held up.
    QObject::connect(&frames, &QTimer::timeout, &loop, [&] {
        longest = std::max(longest, double(sinceFrame.nsecsElapsed()) / 1e6);
        sinceFrame.start();
    });
    sinceFrame.start();
    frames.start(4);
    // Set only after finished is connected, so that the signal which ends the loop cannot be
    // missed.
    watcher.setFuture(queue.run(work));
    loop.exec();
    return longest;
}

} // namespace

void musicIndex()
{
    const QTemporaryDir folder;
    const QString file = folder.filePath(u"index.sqlite"_s);
    const OrvaneDatabase database(file);
    // As in the program, someone is always connected: the last one to leave would wait for the disk.
    MediaLibraryRepository repository(database);
    const QString source = repository.addSource(folder.path()).id;

    std::vector<MediaScanBatch> scan = exampleScan();
    std::vector<double> times;
    // Timed one by one, as a batch is new to the database only once.
    for (MediaScanBatch &batch : scan) {
        QElapsedTimer timer;
        timer.start();
        repository.persist(batch, source, QDateTime::currentDateTime());
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::ranges::sort(times);
    printTime(u"write a batch of 200 new tracks, median"_s, times[times.size() / 2], 20);
    // Index 475 of 500 sorted times, so fewer than one batch in twenty took longer.
    printTime(u"write a batch of 200 new tracks, slowest of 20"_s, times[times.size() * 19 / 20], 20);
    printTime(u"write a batch of 200 new tracks, slowest"_s, times.back(), 20);
    qsizetype next = 0;
    // Each call takes another batch, 50 further on, beginning with number 50. Of the 500 there
    // are, nine calls reach number 450; a tenth would be out of range.
    measure(u"write a batch of 200 changed tracks"_s, 20,
        [&] { repository.persist(scan[next += 50], source, QDateTime::currentDateTime()); });
    // Frees the artwork, which is no longer needed, before the reading is timed.
    scan.clear();

    measure(u"derive all albums and artists"_s, 1'000, [&] { repository.finishImport(source); });
    // The work makes a repository of its own on the thread it runs on, instead of using the one
    // that belongs to this thread.
    printTime(u"the window's longest frame meanwhile"_s,
        longestGap([&] { MediaLibraryRepository(database).finishImport(source); }), 16);

    measure(u"open the database, 100,000 tracks"_s, 100, [&] { const OrvaneDatabase again(file); });
    // Its first page and the one from row 80,000 on, or the last ones of fewer rows.
    const auto tracks = [&](const QString &name, const MediaTrackFilter &filter, MediaTrackSort sort) {
        // after is the row behind which the page begins; without one it is the first page.
        const auto read = [&](const QString &which, const std::optional<MediaTrack> &after) {
            measure(u"%1, %2, by %3"_s.arg(name, which, rawValue(sort)), 16,
                [&] { repository.fetchTracks(filter, sort, after, 500); });
        };
        read(u"first"_s, {});
        // Fetches the rows only to find a place far down: of 80,000 rows, the page goes on after
        // index 79,500. Results of 1,000 rows or fewer get no second page.
        const std::vector<MediaTrack> rows = repository.fetchTracks(filter, sort, {}, 80'000);
        if (rows.size() > 1'000)
            read(u"far down"_s, rows[rows.size() - 500]);
    };
    for (const MediaTrackSort sort : allMediaTrackSorts)
        tracks(u"all"_s, {}, sort);
    for (const MediaTrackSort sort : { MediaTrackSort::Title, MediaTrackSort::Album }) {
        // From no match to very many: no syllable has an x, while "nurosp" needs nür, os and pra
        // in one word and a search that takes ü for u. The shorter the text, the more rows it
        // meets.
        for (const QString &search : { u"xylophon"_s, u"nurosp"_s, u"nuro"_s, u"nur"_s, u"e"_s })
            tracks(u"search "_s + search, { .search = search }, sort);
    }
    tracks(u"Various Artists"_s, { .artist = u"Various Artists"_s }, MediaTrackSort::Title);
    const std::vector<MediaAlbum> albums = repository.fetchAlbums({}, {}, albumCount);
    const MediaAlbum &album = albums[albumCount / 2];
    tracks(u"one album"_s, { .albumKey = album.key }, MediaTrackSort::Album);
    // Goes on after index 7,700, so nearly all of the 8,000 albums must have been derived as
    // albums of their own.
    measure(u"last albums"_s, 16, [&] { repository.fetchAlbums({}, albums[albumCount - 300], 300); });
    measure(u"search albums"_s, 16, [&] { repository.fetchAlbums(u"nurosp"_s, {}, 300); });
    measure(u"search artists"_s, 16, [&] { repository.fetchArtists(u"nur"_s, {}, 500); });
    measure(u"album details"_s, 16, [&] { repository.albumDetails(album); });
    measure(u"statistics"_s, 16, [&] { repository.statistics(); });
    measure(u"manifest for a scan"_s, 1'000, [&] { repository.scanManifest(source); });
    // Makes the stored sort keys count as made for another order. This has to come after the pages
    // above, which are read with the keys in order.
    DatabaseConnection(database).run(u"UPDATE SortKeys SET version = ''"_s);
    DatabaseConnection(database).run(u"UPDATE MediaSortKeys SET version = ''"_s);
    measure(u"open it under another language's order"_s, 100, [&] { const OrvaneDatabase again(file); });
    QElapsedTimer timer;
    timer.start();
    // Timed once and by hand, as a second run would find the keys already renewed.
    repository.renewSortKeys({});
    printTime(u"sort it anew behind the window"_s, double(timer.nsecsElapsed()) / 1e6, 20'000);
}

} // namespace Orvane::Benchmarks
