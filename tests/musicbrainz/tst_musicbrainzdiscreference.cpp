/*
 * Checks how a disc's layout becomes the text and the ID by which MusicBrainz knows it. Discs come
 * in two forms, as files with lengths in frames or as a table of contents with sectors, and both
 * have to lead to the same kind of text. That text holds the first and last track number, the end
 * of the disc and the start of each track, with 150 sectors added to each position.
 */
#include "musicbrainz/musicbrainzdiscreference.h"

#include "audio/audiocd.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// A disc without a table of contents, where the positions have to be summed up from the lengths.
AudioCDInfo discOfFiles(const std::vector<std::pair<int, qint64>> &numbersAndFrames)
{
    AudioCDInfo disc;
    for (const auto &[number, frames] : numbersAndFrames)
        disc.tracks.push_back({ .number = number, .frameCount = frames });
    return disc;
}

AudioCDInfo discInDrive(const std::vector<DiscTrack> &tracks)
{
    AudioCDInfo disc;
    disc.tableOfContents = DiscTableOfContents { .tracks = tracks };
    return disc;
}

} // namespace

class TestMusicBrainzDiscReference : public QObject
{
    Q_OBJECT

private slots:
    void findsTheLayout_data();
    void findsTheLayout();
    void computesTheID();
    void refusesImpossibleDiscs();
};

void TestMusicBrainzDiscReference::findsTheLayout_data()
{
    QTest::addColumn<AudioCDInfo>("disc");
    QTest::addColumn<QString>("toc");
    constexpr quint8 data = 4;

    // 588 frames make a sector, so the tracks have 1,000 and 2,000 sectors. They start at 150 and
    // 1150, and the disc ends at 3150.
    QTest::newRow("files") << discOfFiles({ { 1, 588'000 }, { 2, 1'176'000 } }) << u"1+2+3150+150+1150"_s;
    QTest::newRow("files out of order")
        << discOfFiles({ { 2, 1'176'000 }, { 1, 588'000 } }) << u"1+2+3150+150+1150"_s;
    // Each track is rounded down by itself: 1175 frames give 1 sector, 587 give 0 and 588 give 1.
    // Hence the starts 150, 151 and 151 and the end 152.
    QTest::newRow("parts of sectors")
        << discOfFiles({ { 2, 1175 }, { 3, 587 }, { 4, 588 } }) << u"2+4+152+150+151+151"_s;
    QTest::newRow("drive") << discInDrive({ { .number = 1, .startSector = 32, .endSector = 1032 },
        { .number = 2, .startSector = 1032, .endSector = 3032 } })
                           << u"1+2+3182+182+1182"_s;
    // A data track in front stays in the layout like any other.
    QTest::newRow("data first") << discInDrive(
        { { .number = 1, .startSector = 0, .endSector = 1000, .controlFlags = data },
            { .number = 2, .startSector = 1000, .endSector = 3000 } })
                                << u"1+2+3150+150+1150"_s;
    // The track of the second session is left out, and the disc ends where track 1 does, at 1000 +
    // 150.
    QTest::newRow("data in a later session") << discInDrive(
        { { .number = 1, .startSector = 0, .endSector = 1000 },
            { .number = 2, .session = 2, .startSector = 12'400, .endSector = 20'000, .controlFlags = data } })
                                             << u"1+1+1150+150"_s;
}

void TestMusicBrainzDiscReference::findsTheLayout()
{
    QFETCH(AudioCDInfo, disc);
    const auto reference = MusicBrainzDiscReference::of(disc);
    QVERIFY(reference);
    QTEST(reference->toc, "toc");
}

void TestMusicBrainzDiscReference::computesTheID()
{
    // The same disc as in the row "files", so the ID belongs to 1+2+3150+150+1150.
    QCOMPARE(MusicBrainzDiscReference::of(discOfFiles({ { 1, 588'000 }, { 2, 1'176'000 } }))->discID,
        u"pAps31p_91BbpnK08La1A65Oco4-"_s);
}

void TestMusicBrainzDiscReference::refusesImpossibleDiscs()
{
    const auto withTracks = [](int count) {
        AudioCDInfo disc;
        for (int number = 1; number <= count; ++number)
            disc.tracks.push_back({ .number = number, .frameCount = 588 });
        return MusicBrainzDiscReference::of(disc);
    };
    // A disc has 1 to 99 tracks; both ends of the range are tried.
    QVERIFY(!withTracks(0));
    QVERIFY(withTracks(99));
    QVERIFY(!withTracks(100));
    // With data alone there is no audio layout to look up.
    QVERIFY(
        !MusicBrainzDiscReference::of(discInDrive({ { .number = 1, .endSector = 9, .controlFlags = 4 } })));
}

QTEST_MAIN(TestMusicBrainzDiscReference)
#include "tst_musicbrainzdiscreference.moc"
