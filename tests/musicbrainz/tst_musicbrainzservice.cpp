/*
 * Runs the MusicBrainz service against a server on this machine and checks both the answers and
 * the requests that were sent. A test starts a task, waits for it with finish() and looks at its
 * value or failure, then often at the server's list of requests to see what came from memory.
 * Server and service are made anew for each test, because both collect state. Answers, delays and
 * failures are set on the server before the call they are meant for.
 */
#include "musicbrainzserver.h"

#include "musicbrainz/musicbrainzerror.h"
#include "musicbrainz/musicbrainzservice.h"

#include <QBuffer>
#include <QElapsedTimer>
#include <QImage>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// What a finished task left behind: a value or a failure text. An empty failure has to be checked
// before the value is used.
template <class Value>
struct Outcome
{
    std::optional<Value> value;
    // An error's description, or "cancelled".
    QString failure;
};

// Turns an exception into text, so that a test can compare it. The task is taken by value to live
// in the coroutine's own frame for as long as that is suspended.
template <class Value>
QCoro::Task<void> settle(QCoro::Task<Value> task, Outcome<Value> *outcome)
{
    try {
        outcome->value = co_await task;
    } catch (const std::exception &error) {
        outcome->failure = describe(error);
    }
}

// Waits in an event loop until the task is done. The outcome may therefore stay on the stack while
// settle() writes to it through a pointer.
template <class Value>
Outcome<Value> finish(QCoro::Task<Value> task)
{
    Outcome<Value> outcome;
    QCoro::waitFor(settle(std::move(task), &outcome));
    return outcome;
}

// A red image of 7 × 5 pixels. The same format gives the same bytes again, so a test can compare
// them with what the server delivered.
QByteArray picture(const char *format)
{
    QImage image(7, 5, QImage::Format_RGB32);
    image.fill(Qt::red);
    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, format);
    return bytes;
}

MusicBrainzSearchRequest album(const QString &title)
{
    return { .kind = MusicBrainzSearchKind::Album, .album = title };
}

QStringList ids(const std::vector<MusicBrainzRelease> &releases)
{
    QStringList ids;
    for (const MusicBrainzRelease &release : releases)
        ids << release.id;
    return ids;
}

// Both discs of "double" and the one of "single" are known by their ids.
std::vector<ServedRelease> releases()
{
    // The lengths 100 and 200 are those of the tracks in m_disc. The second track alone names an
    // artist of its own.
    const std::vector<ServedTrack> tracks { { u"Eins"_s, {}, 100 }, { u"Zwei"_s, u"Gast"_s, 200 } };
    return { { .id = u"double"_s,
                 .title = u"C+D"_s,
                 .artist = u"Die Band"_s,
                 .date = u"1999"_s,
                 .media = { { u"other"_s, {}, { tracks[0] } }, { u"disc"_s, {}, tracks } },
                 .cover = picture("PNG") },
        { .id = u"single"_s,
            .title = u"C D"_s,
            .artist = u"Die Band"_s,
            .date = u"1998"_s,
            .media = { { u"disc"_s, {}, tracks } } },
        { .id = u"a/b?c"_s, .title = u"Leer"_s, .artist = u"Die Band"_s } };
}

} // namespace

class TestMusicBrainzService : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void looksUpADisc();
    void keepsRequestsApart();
    void searches();
    void refusesMoreThanItAskedFor();
    void sendsTypedTextsWhole_data();
    void sendsTypedTextsWhole();
    void refusesEmptySearches();
    void loadsDetails();
    void describesFailures();
    void stopsAtOnce();
    void findsCovers();
    void followsRedirectsSafely();
    void refusesOtherImages_data();
    void refusesOtherImages();
    void refusesLargeImagesWhileTheyCome();
    void findsTheMadeUpAlbums();

private:
    // The layout fits m_disc at 75 sectors a second: 150 + 100 × 75 = 7650, and 7650 + 200 × 75 =
    // 22650.
    QCoro::Task<std::vector<MusicBrainzRelease>> lookUp(const QString &discID, bool forceRefresh = false)
    {
        return m_service->releases({ discID, u"1+2+22650+150+7650"_s }, m_disc, forceRefresh, {});
    }

    const AudioCDInfo m_disc { .tracks
        = { { .number = 1, .durationSeconds = 100 }, { .number = 2, .durationSeconds = 200 } } };
    std::unique_ptr<MusicBrainzServer> m_server;
    std::unique_ptr<MusicBrainzService> m_service;
};

void TestMusicBrainzService::init()
{
    // The old service goes before the server it was talking to.
    m_service.reset();
    m_server = std::make_unique<MusicBrainzServer>(releases());
    const QUrl address(m_server->address({}));
    // One server plays both parts, metadata and covers.
    m_service = std::make_unique<MusicBrainzService>(address, address);
}

void TestMusicBrainzService::looksUpADisc()
{
    const auto found = finish(lookUp(u"disc"_s));
    QCOMPARE(found.failure, QString());
    // "single" comes first, though "double" leads the list given to the server.
    QCOMPARE(ids(*found.value), QStringList({ u"single"_s, u"double"_s }));
    // The disc is the second medium of "double", behind the one named "other".
    QCOMPARE(found.value->at(1).discNumber, 2);
    QCOMPARE(found.value->at(1).tracks.at(1).artist, u"Gast"_s);
    QCOMPARE(found.value->at(1).matchScore, 155);
    QVERIFY(m_server->requests.at(0).startsWith(
        "GET "
        "/ws/2/discid/"
        "disc?inc=artist-credits+labels+recordings+release-groups&toc=1+2+22650+150+7650&fmt=json "));
    // The repeated lookup is answered from memory; with forceRefresh it goes out again.
    finish(lookUp(u"disc"_s));
    QCOMPARE(m_server->requests.size(), 1);
    finish(lookUp(u"disc"_s, true));
    QCOMPARE(m_server->requests.size(), 2);

    // An unknown disc may be known tomorrow.
    for (int time = 0; time < 2; ++time) {
        const auto unknown = finish(lookUp(u"unknown"_s));
        QCOMPARE(unknown.failure, QString());
        QVERIFY(unknown.value->empty());
    }
    // Two requests for "disc" and two for "unknown": an empty result is not kept.
    QCOMPARE(m_server->requests.size(), 4);
    // All that is known of it is a list of tracks.
    m_server->answers["/ws/2/discid/stub"] = { "200 OK", {}, R"({"id":"stub","title":"T","tracks":[]})" };
    QCOMPARE(finish(lookUp(u"stub"_s)).failure, QString());
}

void TestMusicBrainzService::keepsRequestsApart()
{
    // The server refuses those that follow too soon.
    QElapsedTimer time;
    time.start();
    std::stop_source stop;
    // Numbers 2 to 5 are given up while they wait; 0, 1 and 6 go through.
    const auto isStopped = [](int number) { return number > 1 && number < 6; };
    std::vector<QCoro::Task<MusicBrainzSearchPage>> tasks;
    for (int number = 0; number < 7; ++number)
        tasks.push_back(m_service->search(
            album(QString::number(number)), 0, 50, isStopped(number) ? stop.get_token() : std::stop_token()));
    // Comes after all searches have been started, so that the stopped ones already stand in line.
    stop.request_stop();
    for (int number = 0; number < 7; ++number)
        QCOMPARE(
            finish(std::move(tasks[size_t(number)])).failure, isStopped(number) ? u"cancelled"_s : QString());
    // Three requests have two pauses of a second between them, hence at least 2000 ms. Had the
    // four stopped ones kept their places, there would be six pauses and the upper limit would be
    // passed.
    QCOMPARE(m_server->requests.size(), 3);
    // Those that gave up take no time from the last one.
    QVERIFY2(time.elapsed() >= 2000 && time.elapsed() < 5000, qPrintable(QString::number(time.elapsed())));
}

void TestMusicBrainzService::searches()
{
    // Offset 1 skips "double", and the limit of 0 still brings a release. The total counts both
    // titles with a C in them, not just this page.
    const auto page = finish(m_service->search(album(u"C"_s), 1, 0, {}));
    QCOMPARE(page.failure, QString());
    QCOMPARE(page.value->totalCount, 2);
    QCOMPARE(page.value->offset, 1);
    QCOMPARE(ids(page.value->releases), QStringList(u"single"_s));
    QCOMPARE(page.value->releases.front().trackCount, 2);
    // The same search again adds no request.
    finish(m_service->search(album(u"C"_s), 1, 0, {}));
    QCOMPARE(m_server->requests.size(), 1);
}

void TestMusicBrainzService::refusesMoreThanItAskedFor()
{
    const QString refusal = u"MusicBrainz hat keine gültige Antwort geliefert."_s;
    // Prepares a search answer with this many releases, the first of them with a title of this
    // length. The remaining ones are small.
    const auto answer = [this](int releases, int largestTitle) {
        QByteArrayList list(releases, R"({"id":"a","title":"b"})");
        list[0] = R"({"id":"a","title":")" + QByteArray(largestTitle, 'x') + "\"}";
        m_server->answers["/ws/2/release"]
            = { "200 OK", {}, R"({"count":9,"offset":0,"releases":[)" + list.join(',') + "]}" };
    };
    // Three releases where two were asked for.
    answer(3, 1);
    QCOMPARE(finish(m_service->search(album(u"C"_s), 0, 2, {})).failure, refusal);
    // The number is right this time, but the title alone has 17 MiB.
    answer(1, 17 << 20);
    QCOMPARE(finish(m_service->search(album(u"C"_s), 0, 4, {})).failure, refusal);

    // The counterpart: a large release that is genuine has to pass. 100 discs with 30 tracks each
    // make 3,000 tracks, with 600,000 characters in their names.
    ServedRelease box { .id = u"box"_s, .title = u"Alles"_s, .artist = u"Orchester"_s };
    for (int disc = 0; disc < 100; ++disc)
        box.media.push_back({ .discID = QString::number(disc),
            .tracks = std::vector<ServedTrack>(30, { QString(100, u'x'), QString(100, u'y'), 200 }) });
    m_service.reset();
    m_server = std::make_unique<MusicBrainzServer>(std::vector { box });
    const QUrl address(m_server->address({}));
    m_service = std::make_unique<MusicBrainzService>(address, address);
    const auto details = finish(m_service->releaseDetails(u"box"_s, {}));
    QCOMPARE(details.failure, QString());
    QCOMPARE(details.value->trackCount, 3000);
}

void TestMusicBrainzService::sendsTypedTextsWhole_data()
{
    QTest::addColumn<int>("kind");
    QTest::addColumn<QByteArray>("query");
    const auto row = [](const char *name, MusicBrainzSearchKind kind, const char *query) {
        QTest::newRow(name) << int(kind) << QByteArray(query);
    };
    // The offset -5 is sent as 0 and the limit 500 as 100. The blank at the end of the row is the
    // one behind the address in the request line, so nothing more may follow.
    row("artist", MusicBrainzSearchKind::Artist,
        "query=artist%3A%22%C3%84%20%26%20B%22&limit=100&offset=0&fmt=json ");
    // Within the quotes of the query, a quote and a backslash each get a backslash in front before
    // the whole is percent-encoded. The plus has to become %2B, as a bare one can be read as a
    // blank.
    row("album", MusicBrainzSearchKind::Album, "query=release%3A%22C%2BD%20%5C%22%5C%5C%22&");
    row("both", MusicBrainzSearchKind::ArtistAlbum,
        "query=artist%3A%22%C3%84%20%26%20B%22%20AND%20release%3A%22C%2BD%20%5C%22%5C%5C%22&");
    row("barcode", MusicBrainzSearchKind::Barcode, "query=barcode%3A%22%23123%22&");
    // Free text goes out as typed, with its own quotes and the blank at its end, and dismax is
    // added.
    row("free", MusicBrainzSearchKind::Free,
        "query=artist%3A%22x%22%20&limit=100&offset=0&fmt=json&dismax=true ");
}

void TestMusicBrainzService::sendsTypedTextsWhole()
{
    QFETCH(int, kind);
    // All fields are filled, so a row also shows that texts of other kinds stay out of the query.
    const MusicBrainzSearchRequest request { MusicBrainzSearchKind(kind), u"Ä & B"_s, u"C+D \"\\"_s,
        u"#123"_s, u"artist:\"x\" "_s };
    QCOMPARE(finish(m_service->search(request, -5, 500, {})).failure, QString());
    const QByteArray sent = m_server->requests.constFirst();
    QFETCH(QByteArray, query);
    QVERIFY2(sent.startsWith("GET /ws/2/release?" + query), sent);
}

void TestMusicBrainzService::refusesEmptySearches()
{
    const QString empty = u"Bitte mindestens einen Suchbegriff eingeben."_s;
    const auto failure = [&](const MusicBrainzSearchRequest &request) {
        return finish(m_service->search(request, 0, 50, {})).failure;
    };
    // One blank field is enough to refuse a search for both, and white space counts as blank.
    QCOMPARE(
        failure({ .kind = MusicBrainzSearchKind::ArtistAlbum, .artist = u"x"_s, .album = u" "_s }), empty);
    QCOMPARE(failure({ .kind = MusicBrainzSearchKind::Free, .freeText = u" \n"_s }), empty);
    // A disc ID can't be searched for as text, which is a different error from an empty field.
    QCOMPARE(failure({ .kind = MusicBrainzSearchKind::DiscID, .artist = u"x"_s }),
        u"Die MusicBrainz-Anfrage konnte nicht erstellt werden."_s);
    // The refusals come before anything is sent.
    QCOMPARE(m_server->requests.size(), 0);
}

void TestMusicBrainzService::loadsDetails()
{
    const auto whole = finish(m_service->releaseDetails(u"double"_s, {}));
    QCOMPARE(whole.failure, QString());
    // One track on the first disc and two on the second.
    QCOMPARE(whole.value->trackCount, 3);
    const auto media = finish(m_service->releaseMediumDetails(u"double"_s, {}));
    QCOMPARE(media.failure, QString());
    QCOMPARE(media.value->size(), 2);
    // This release has no media, which counts as an invalid answer. Its slash and question mark
    // must be encoded, or they would change the path and begin the query.
    QCOMPARE(finish(m_service->releaseMediumDetails(u"a/b?c"_s, {})).failure,
        u"MusicBrainz hat keine gültige Antwort geliefert."_s);
    QVERIFY(m_server->requests.constLast().startsWith("GET /ws/2/release/a%2Fb%3Fc?inc="));

    finish(m_service->releaseDetails(u"double"_s, {}));
    finish(m_service->releaseMediumDetails(u"double"_s, {}));
    // Whole releases and their media are asked for and remembered separately; with the one for
    // "a/b?c" that makes three. The two repeats add nothing.
    QCOMPARE(m_server->requests.size(), 3);
}

void TestMusicBrainzService::describesFailures()
{
    m_server->failure = "503 Service Unavailable";
    const QString address = m_server->address(
        u"/ws/2/discid/disc?inc=artist-credits+labels+recordings+release-groups&toc=1+2+22650+150+7650&fmt=json"_s);
    // The disc lookup names the full address and the server's own words, the search just the
    // status, and the cover service the host.
    QCOMPARE(finish(lookUp(u"disc"_s)).failure,
        u"Der Metadatenserver hat mit HTTP 503 geantwortet. · Endpoint: "_s + address + u" · out of order"_s);
    QCOMPARE(finish(m_service->search(album(u"C"_s), 0, 50, {})).failure,
        u"Der Metadatenserver hat mit HTTP 503 geantwortet."_s);
    QCOMPARE(finish(m_service->coverChoices(u"double"_s, {})).failure,
        u"Der Cover-Dienst hat mit HTTP 503 geantwortet. · Host: 127.0.0.1"_s);

    // A failure is not remembered.
    m_server->failure.clear();
    QCOMPARE(finish(m_service->search(album(u"C"_s), 0, 50, {})).value->totalCount, 2);
    QCOMPARE(finish(m_service->coverChoices(u"double"_s, {})).value->size(), 1);

    m_server.reset();
    // The lookup of "disc" has failed so far, so nothing in memory can answer it and the missing
    // server has to show.
    QVERIFY(!finish(lookUp(u"disc"_s)).failure.isEmpty());
}

void TestMusicBrainzService::stopsAtOnce()
{
    // Far longer than the test may take, so an end in time can't come from an answer.
    m_server->delay = std::chrono::minutes(1);
    QElapsedTimer time;
    time.start();
    std::stop_source source;
    auto search = m_service->search(album(u"C"_s), 0, 50, source.get_token());
    auto cover = m_service->frontCover(u"double"_s, source.get_token());
    // Waits until both requests have reached the server. Stopping earlier would test tasks that
    // had not sent anything.
    QTRY_COMPARE(m_server->requests.size(), 2);
    source.request_stop();
    QCOMPARE(finish(std::move(search)).failure, u"cancelled"_s);
    QCOMPARE(finish(std::move(cover)).failure, u"cancelled"_s);
    QVERIFY(time.elapsed() < 10'000);
}

void TestMusicBrainzService::findsCovers()
{
    const auto choices = finish(m_service->coverChoices(u"double"_s, {}));
    QCOMPARE(choices.failure, QString());
    // The archive names http addresses.
    QCOMPARE(choices.value->at(0).thumbnailURL, QUrl(m_server->address(u"/image/double"_s)));
    const FLACCoverArtwork expected { picture("PNG"), u"image/png"_s, 7, 5 };
    // The second round is answered from memory.
    for (int time = 0; time < 2; ++time)
        QVERIFY(finish(m_service->artwork(choices.value->at(0), {})).value == expected);
    QVERIFY(finish(m_service->frontCover(u"double"_s, {})).value == expected);

    QVERIFY(finish(m_service->coverChoices(u"single"_s, {})).value->empty());
    QVERIFY(finish(m_service->coverChoices(u"single"_s, {})).value->empty());
    // Nothing twice but the front cover, which is a redirect and an image.
    QCOMPARE(m_server->requests.size(), 5);
    const auto none = finish(m_service->frontCover(u"single"_s, {}));
    // Having no front cover is a result and no failure: the outer value is set, the inner one is
    // empty.
    QVERIFY(none.value && !*none.value);

    m_server->answers["/release/many"] = { "200 OK", {}, R"({"images":[
        {"id":1,"types":["Back"],"thumbnails":{"large":"https://a/1"}},
        {"id":2,"front":true,"thumbnails":{"small":"HTTP://a/2"}},
        {"id":3,"thumbnails":{"500":"ftp://a/3"}}, {"id":4,"thumbnails":{}},
        {"id":5,"front":true,"thumbnails":{"500":"https://a/5","large":"https://a/6"}}]})" };
    const auto many = finish(m_service->coverChoices(u"many"_s, {}));
    QStringList found;
    for (const CoverArtChoice &choice : *many.value)
        found << choice.thumbnailURL.toString();
    // Front covers come first, otherwise the order stays. HTTP becomes https, and the size "500"
    // is preferred to "large". Image 3 drops out for its ftp address and image 4 for having none.
    QCOMPARE(found, QStringList({ u"https://a/2"_s, u"https://a/5"_s, u"https://a/1"_s }));
}

void TestMusicBrainzService::followsRedirectsSafely()
{
    const auto redirect = [&](const QByteArray &from, const QByteArray &to) {
        m_server->answers[from] = { "302 Found", "Location: " + to + "\r\n", {} };
    };
    const auto frontCover = [&] { return finish(m_service->frontCover(u"x"_s, {})); };
    // Four more after the first.
    for (int hop = 1; hop < 5; ++hop)
        redirect("/" + QByteArray::number(hop), "/" + QByteArray::number(hop + 1));
    // From here through /1, /2, /3 and /4 to /5 makes five redirects, the most that are followed.
    // The type image/jpg is accepted for a JPEG.
    redirect("/release/x/front-500", "/1");
    m_server->answers["/5"] = { "200 OK", "Content-Type: image/jpg\r\n", picture("JPEG") };
    QCOMPARE(frontCover().failure, QString());

    const QString refused = u"Der Cover-Dienst hat mit HTTP 302 geantwortet. · Host: 127.0.0.1"_s;
    // The detour over /0 makes it six. The cover found above is not kept, so the same call takes
    // the new way.
    redirect("/release/x/front-500", "/0");
    redirect("/0", "/1");
    QCOMPARE(frontCover().failure, refused);
    // A redirect must not lead from the web to a file on this machine.
    redirect("/release/x/front-500", "file:///etc/hostname");
    QCOMPARE(frontCover().failure, refused);
}

void TestMusicBrainzService::refusesOtherImages_data()
{
    QTest::addColumn<QByteArray>("type");
    QTest::addColumn<QByteArray>("body");
    // Type and content have to be supported and belong together. The rows break this with a page
    // sent as PNG, a foreign type over a PNG, a BMP called PNG, and a PNG cut off after 10 bytes,
    // just behind its 8-byte signature.
    QTest::newRow("page") << QByteArray("image/png") << QByteArray("<html>");
    QTest::newRow("other type") << QByteArray("image/webp") << picture("PNG");
    QTest::newRow("other format") << QByteArray("image/png") << picture("BMP");
    QTest::newRow("begin only") << QByteArray("image/png") << picture("PNG").first(10);
}

void TestMusicBrainzService::refusesOtherImages()
{
    QFETCH(QByteArray, type);
    QFETCH(QByteArray, body);
    m_server->answers["/release/x/front-500"] = { "200 OK", "Content-Type: " + type + "\r\n", body };
    QCOMPARE(finish(m_service->frontCover(u"x"_s, {})).failure,
        u"Das Coverbild hat ein nicht unterstütztes Format."_s);
}

void TestMusicBrainzService::refusesLargeImagesWhileTheyCome()
{
    // Exactly the largest size allowed. The blanks behind the end of the PNG don't disturb reading
    // it.
    const QByteArray largest = picture("PNG").leftJustified(12'000'000, ' ');
    m_server->answers["/release/x/front-500"] = { "200 OK", "Content-Type: image/png\r\n", largest };
    QCOMPARE(finish(m_service->frontCover(u"x"_s, {})).failure, QString());
    // The server stalls after half of it, so waiting for the rest would take long.
    m_server->answers["/release/x/front-500"]
        = { "200 OK", "Content-Type: image/png\r\n", largest.repeated(2) + "  ", true };
    QElapsedTimer time;
    time.start();
    QCOMPARE(finish(m_service->frontCover(u"x"_s, {})).failure,
        u"MusicBrainz hat keine gültige Antwort geliefert."_s);
    QVERIFY(time.elapsed() < 15'000);
}

void TestMusicBrainzService::findsTheMadeUpAlbums()
{
    // Replaces what init() set up. The lengths are again those of m_disc, which gives all three
    // albums the score of a full match.
    m_server = std::make_unique<MusicBrainzServer>(madeUpReleases(u"disc"_s, { 100, 200 }));
    const QUrl address(m_server->address({}));
    m_service = std::make_unique<MusicBrainzService>(address, address);
    const auto found = finish(lookUp(u"disc"_s));
    QCOMPARE(found.value->size(), 3);
    for (const MusicBrainzRelease &release : *found.value)
        QCOMPARE(release.matchScore, 155);
    QCOMPARE(found.value->back().discTotal, 2);
    // The second of three pages: 120 hits in steps of 50 leave 20 for the last.
    const auto hits = finish(m_service->search(album(u"Abend"_s), 50, 50, {}));
    QCOMPARE(hits.value->totalCount, 120);
    QCOMPARE(hits.value->releases.size(), 50);
}

QTEST_MAIN(TestMusicBrainzService)
#include "tst_musicbrainzservice.moc"
