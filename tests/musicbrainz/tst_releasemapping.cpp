/*
 * Checks how MusicBrainz and cover art JSON is decoded and mapped to the program's own releases,
 * tracks and media. Small helpers paste fragments into a minimal release, which decode() turns
 * into an MBRelease or refuses with MusicBrainzError. The mapping functions then get that object,
 * in some tests together with the fixed two-track disc and the disc id "disc". Slots ending in
 * _data fill the tables, whose expected values fix the order of the fallbacks and the weight of
 * each match.
 */
#include "musicbrainz/musicbrainzerror.h"
#include "musicbrainz/releasemapping.h"

#include "audio/audiocd.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Two tracks, 300 seconds in all.
const AudioCDInfo disc { .albumArtist = u"Disc Artist"_s,
    .tracks = { { .number = 1, .durationSeconds = 100 }, { .number = 2, .durationSeconds = 200 } } };

// The text in front ends in a comma, so members must hold at least one member and no comma at
// either end, or decode() throws because the result is no JSON. medium() has the same condition.
MBRelease release(const QByteArray &members)
{
    return decode<MBRelease>(R"({"id":"r","title":"T",)" + members + "}");
}

QByteArray medium(int position, const QByteArray &members)
{
    return R"({"position":)" + QByteArray::number(position) + "," + members + "}";
}

const QByteArray oneTrack = R"("tracks":[{"title":"One"}])";
const QByteArray twoTracks = R"("tracks":[{"title":"One"},{"title":"Two"}])";

} // namespace

class TestReleaseMapping : public QObject
{
    Q_OBJECT

private slots:
    void refusesWrongTypes_data();
    void refusesWrongTypes();
    void readsCoverLists();
    void describesARelease();
    void findsTitlesAndNumbers();
    void namesArtists_data();
    void namesArtists();
    void choosesTheMedium_data();
    void choosesTheMedium();
    void rates_data();
    void rates();
    void listsMedia();
    void sorts();
};

void TestReleaseMapping::refusesWrongTypes_data()
{
    QTest::addColumn<QByteArray>("json");
    QTest::addColumn<bool>("isValid");
    const auto row = [](const char *name, const char *json, bool isValid) {
        QTest::newRow(name) << QByteArray(json) << isValid;
    };
    row("least", R"({"id":"r","title":""})", true);
    // null counts as absent here, but only because these members are optional; the same null as id
    // is refused below.
    row("null for optional", R"({"id":"r","title":"T","media":null,"date":null,"release-group":null})", true);
    row("unknown member", R"({"id":"r","title":"T","quality":7})", true);
    row("no title", R"({"id":"r"})", false);
    row("null for required", R"({"id":null,"title":"T"})", false);
    row("text as score", R"({"id":"r","title":"T","score":"100"})", false);
    row("number as date", R"({"id":"r","title":"T","date":1999})", false);
    row("fraction", R"({"id":"r","title":"T","media":[{"position":1.5}]})", false);
    row("object as list", R"({"id":"r","title":"T","media":{}})", false);
    row("number as flag", R"({"id":"r","title":"T","cover-art-archive":{"artwork":1}})", false);
    row("null in a list", R"({"id":"r","title":"T","media":[null]})", false);
    row("disc without id", R"({"id":"r","title":"T","media":[{"discs":[{}]}]})", false);
    row("no JSON", "<html>", false);
}

void TestReleaseMapping::refusesWrongTypes()
{
    QFETCH(QByteArray, json);
    bool isValid = true;
    // Other exception types are not caught, so the row with HTML also requires that a parse error
    // arrives as MusicBrainzError.
    try {
        decode<MBRelease>(json);
    } catch (const MusicBrainzError &) {
        isValid = false;
    }
    QTEST(isValid, "isValid");
}

void TestReleaseMapping::readsCoverLists()
{
    // An id may be a number or text and ends up as text. A missing front means false, whereas a
    // missing id or missing thumbnails makes decoding throw.
    const auto images = decode<CAACoverResponse>(
        R"({"images":[{"id":12345,"thumbnails":{}},{"id":"a","front":true,"thumbnails":{"500":"x"}}]})")
                            .images;
    QCOMPARE(images.size(), 2);
    QCOMPARE(images[0].id, u"12345"_s);
    QVERIFY(!images[0].front);
    QCOMPARE(images[1].thumbnails.fiveHundred, u"x"_s);
    QVERIFY_THROWS_EXCEPTION(MusicBrainzError, decode<CAACoverResponse>(R"({"images":[{"thumbnails":{}}]})"));
    QVERIFY_THROWS_EXCEPTION(MusicBrainzError, decode<CAACoverResponse>(R"({"images":[{"id":1}]})"));
}

void TestReleaseMapping::describesARelease()
{
    const MusicBrainzRelease found = summaryRelease(release(R"(
        "date":"1999-03-22", "country":"DE", "barcode":"", "score":87, "disambiguation":"",
        "label-info":[{"label":null},{"catalog-number":"A 1","label":{"name":"Erstes"}},{"label":{"name":"Zweites"}}],
        "release-group":{"primary-type":"Album","secondary-types":["Compilation","","Live"]},
        "cover-art-archive":{"artwork":true},
        "media":[{"title":"","format":"CD","track-count":9},{"tracks":[{}]},{}])"));
    // The track count adds the stated 9, the one track listed in the second medium and nothing for
    // the third, which makes 10 on 3 discs. The entry whose label is null is passed over, so label
    // and catalogue number come from the second. The empty secondary type leaves no gap between
    // the slashes, and without any artist credit a placeholder name is used.
    const MusicBrainzRelease expected { .id = u"r"_s,
        .title = u"T"_s,
        .albumArtist = u"Unbekannter Interpret"_s,
        .date = u"1999-03-22"_s,
        .year = 1999,
        .country = u"DE"_s,
        .label = u"Erstes"_s,
        .catalogNumber = u"A 1"_s,
        .barcode = u""_s,
        .releaseType = u"Album / Compilation / Live"_s,
        .trackCount = 10,
        .discTotal = 3,
        .mediumFormat = u"CD"_s,
        .hasCoverArt = true,
        .matchScore = 87 };
    QVERIFY(found == expected);
}

void TestReleaseMapping::findsTitlesAndNumbers()
{
    // A track's number is its position, else its "number" if that reads as one, else its place in
    // the list: 5 wins over "9", "3" is taken, and "B2" gives 3 for the third entry. A missing
    // title comes from the recording, or else is made from the number. Lengths are in
    // milliseconds, so 1500 becomes 1.5 seconds.
    const auto tracks = detailedRelease(release(R"("media":[{"position":2,"tracks":[
        {"position":5,"number":"9","title":"","length":1500},
        {"number":"3","recording":{"title":"Recorded"}},
        {"number":"B2"}]}])"))
                            .tracks;
    QCOMPARE(tracks.size(), 3);
    QCOMPARE(tracks[0].number, 5);
    QCOMPARE(tracks[0].title, QString());
    QCOMPARE(tracks[0].durationSeconds, 1.5);
    QCOMPARE(tracks[0].discNumber, 2);
    QCOMPARE(tracks[1].number, 3);
    QCOMPARE(tracks[1].title, u"Recorded"_s);
    QCOMPARE(tracks[1].durationSeconds, std::nullopt);
    QCOMPARE(tracks[2].number, 3);
    QCOMPARE(tracks[2].title, u"Track 3"_s);
}

void TestReleaseMapping::namesArtists_data()
{
    QTest::addColumn<QByteArray>("credit");
    QTest::addColumn<QString>("artist");
    QTest::addColumn<bool>("isCompilation");
    const auto row
        = [](const char *name, const char *credit, const char *artist, bool isCompilation = false) {
              QTest::newRow(name) << QByteArray(credit) << QString::fromUtf8(artist) << isCompilation;
          };
    // The second credit has no name of its own, so the name of its artist stands in.
    row("two", R"([{"name":"Nora","joinphrase":" & "},{"artist":{"name":"Emil"}}])", "Nora & Emil");
    row("blanks", R"([{"name":" ","joinphrase":" "}])", "Disc Artist");
    row("none", "null", "Disc Artist");
    // This is the id of MusicBrainz's own Various Artists entry, so it marks a compilation
    // whatever name is credited.
    row("various by id", R"([{"name":"Diverse","artist":{"id":"89ad4ac3-39f7-470e-963a-56509c546377"}}])",
        "Diverse", true);
    row("various by name", R"([{"name":"various artists"}])", "various artists", true);
}

void TestReleaseMapping::namesArtists()
{
    QFETCH(QByteArray, credit);
    // The credit is pasted in as it stands, so the text null becomes a JSON null. The track has no
    // credit of its own and must inherit the release's, which is why one column serves both
    // comparisons.
    const auto found = mappedRelease(
        release(R"("artist-credit":)" + credit + R"(,"media":[{)" + oneTrack + "}]"), {}, disc);
    QVERIFY(found);
    QTEST(found->albumArtist, "artist");
    QTEST(found->tracks.front().artist, "artist");
    QTEST(found->isCompilation, "isCompilation");
}

void TestReleaseMapping::choosesTheMedium_data()
{
    QTest::addColumn<QByteArray>("media");
    // 0 for none.
    QTest::addColumn<int>("discNumber");
    const QByteArray listed = R"("discs":[{"id":"other"},{"id":"disc"}],)";
    // The disc id outranks the track count: medium 2 wins with one track although medium 1 has the
    // disc's two.
    QTest::newRow("by disc id") << medium(1, twoTracks) + "," + medium(2, listed + oneTrack) << 2;
    QTest::newRow("first by disc id")
        << medium(1, listed + oneTrack) + "," + medium(2, listed + twoTracks) << 1;
    QTest::newRow("by track count") << medium(1, oneTrack) + "," + medium(2, twoTracks) + ","
            + medium(3, twoTracks) << 2;
    // A stated count goes before the length of the list: medium 1 lists two tracks but states 3,
    // medium 2 lists one but states 2.
    QTest::newRow("stated count") << medium(1, R"("track-count":3,)" + twoTracks) + ","
            + medium(2, R"("track-count":2,)" + oneTrack)
                                  << 2;
    QTest::newRow("first") << medium(4, oneTrack) + "," + medium(5, oneTrack) << 4;
    // Medium 2 has the fitting count but no tracks to map, and the result is none, not a fall back
    // to medium 1.
    QTest::newRow("without tracks") << medium(1, oneTrack) + "," + medium(2, R"("track-count":2)") << 0;
    QTest::newRow("no media") << QByteArray() << 0;
}

void TestReleaseMapping::choosesTheMedium()
{
    QFETCH(QByteArray, media);
    const auto found = mappedRelease(release(R"("media":[)" + media + "]"), u"disc"_s, disc);
    QTEST(int(found ? found->discNumber : 0), "discNumber");
}

void TestReleaseMapping::rates_data()
{
    QTest::addColumn<QByteArray>("members");
    QTest::addColumn<int>("score");
    // The first part must leave the medium's brace open. The row adds a track of 100 seconds and
    // one of the given milliseconds, then closes both lists.
    const auto row = [](const char *name, const QByteArray &first, int length, int score) {
        QTest::newRow(name) << first + R"("tracks":[{"length":100000},{"length":)"
                + QByteArray::number(length)
                + "}]}]" << score;
    };
    const QByteArray official = R"("status":"Official","media":[{)";
    row("all", R"("status":"Official","media":[{"discs":[{"id":"disc"}],)", 200'000, 155);
    // The disc lasts 300 seconds and this medium 301.999. Less than 2 seconds apart gives 55, from
    // 2 seconds on 45, and from 10 seconds on 35, as with 100 + 190 = 290. The row above has 100
    // more for the disc id.
    row("nearly as long", official, 201'999, 55);
    row("a little longer", official, 202'000, 45);
    row("shorter", official, 190'001, 45);
    row("too short", official, 190'000, 35);
    row("promotion", R"("status":"Promotion","media":[{)", 200'000, 50);
    QTest::newRow("no lengths, other count") << R"("media":[{)" + oneTrack + "}]" << 0;
}

void TestReleaseMapping::rates()
{
    QFETCH(QByteArray, members);
    QTEST(int(mappedRelease(release(members), u"disc"_s, disc)->matchScore), "score");
}

void TestReleaseMapping::listsMedia()
{
    const auto media = detailedMedia(release(R"("disambiguation":"Remaster","media":[
        {"title":"Live","format":"CD","tracks":[{"position":2,"title":"b"},{"position":1,"title":"a"}]},
        {"position":2,"track-count":9},
        {"tracks":[{}]}])"));
    // The second medium has no tracks and is left out, yet it still counts for the total of 3 and
    // for the numbering: the last one has no position and becomes 3 from its place in the list.
    QCOMPARE(media.size(), 2);
    QCOMPARE(media[0].edition, u"Remaster · Live · CD"_s);
    QCOMPARE(media[0].discNumber, 1);
    QCOMPARE(media[0].discTotal, 3);
    QCOMPARE(media[0].tracks.front().title, u"a"_s);
    QCOMPARE(media[1].discNumber, 3);
    QCOMPARE(media[1].tracks.front().discNumber, 3);
    QVERIFY((MusicBrainzMediumCandidate { media[0] }).id() != (MusicBrainzMediumCandidate { media[1] }).id());
}

void TestReleaseMapping::sorts()
{
    const auto order = [](void (*sort)(std::vector<MusicBrainzRelease> &)) {
        std::vector<MusicBrainzRelease> releases {
            { .id = u"undated 10"_s, .title = u"Album 10"_s, .matchScore = 5 },
            { .id = u"undated 2"_s, .title = u"Album 2"_s, .matchScore = 5 },
            { .id = u"month"_s, .date = u"2001-05"_s, .matchScore = 5 },
            { .id = u"year"_s, .date = u"2001"_s, .matchScore = 5 }, { .id = u"best"_s, .matchScore = 6 }
        };
        sort(releases);
        QStringList ids;
        for (const MusicBrainzRelease &each : releases)
            ids << each.id;
        return ids.join(u", "_s);
    };
    // The higher score goes first, then the earlier date, with 2001 before 2001-05 and undated
    // releases last. The undated titles show where the two sorts differ: here 2 comes before 10 by
    // value, while among search hits 10 stays in front.
    QCOMPARE(order(sortDiscReleases), u"best, year, month, undated 2, undated 10"_s);
    QCOMPARE(order(sortSearchHits), u"best, year, month, undated 10, undated 2"_s);
}

QTEST_MAIN(TestReleaseMapping)
#include "tst_releasemapping.moc"
