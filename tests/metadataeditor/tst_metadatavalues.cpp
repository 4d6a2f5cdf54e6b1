/*
 * Checks which tracks can be written and how the values of a release are laid over an album and
 * its tracks. The mapper is called directly with values built in memory, so no server or file is
 * involved. Qt Test calls each function ending in _data first and then runs the test of the same
 * name once per row.
 */
#include "metadataeditor/musicbrainzmetadatamapper.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestMetadataValues : public QObject
{
    Q_OBJECT

private:
    static MetadataEditorTrack track(const QString &disc, const QString &number, const QString &file = {})
    {
        MetadataEditorTrack track;
        // The library ID and the path come together or not at all; without them the track is one
        // of a CD. The "old" title and the comment "mine" show later what was replaced and what
        // was kept.
        track.libraryTrackID = file.isEmpty() ? QString() : u"id"_s;
        track.sourcePath = file;
        track.title = u"old"_s;
        track.trackNumber = number;
        track.discNumber = disc;
        track.comment = u"mine"_s;
        return track;
    }

    // "Title 2-9" is track 9 of disc 2.
    static MusicBrainzRelease release(const std::vector<int> &trackCounts)
    {
        MusicBrainzRelease release;
        release.title = u"Album"_s;
        // { 12, 9 } gives two discs and one flat list of 21 tracks. Track totals are not set here,
        // so the 12 in "7/12" is for the mapper to work out.
        release.discTotal = qint64(trackCounts.size());
        for (size_t disc = 0; disc < trackCounts.size(); ++disc)
            for (int number = 1; number <= trackCounts[disc]; ++number)
                release.tracks.push_back({ .number = number,
                    .discNumber = qint64(disc) + 1,
                    .title = u"Title %1-%2"_s.arg(disc + 1).arg(number) });
        return release;
    }

private slots:
    void onlyFLACFilesAndTracksOfCDsAreWritable_data()
    {
        QTest::addColumn<QString>("file");
        QTest::addColumn<bool>("isWritable");
        QTest::newRow("of a CD") << QString() << true;
        QTest::newRow("/a/b.FLAC") << u"/a/b.FLAC"_s << true;
        QTest::newRow("/a/b.mp3") << u"/a/b.mp3"_s << false;
        // The path has to end in ".flac", in capitals or not: neither the bare name nor a further
        // ending will do.
        QTest::newRow("/a/flac") << u"/a/flac"_s << false;
        QTest::newRow("/a/b.flac.bak") << u"/a/b.flac.bak"_s << false;
    }

    void onlyFLACFilesAndTracksOfCDsAreWritable()
    {
        QFETCH(QString, file);
        QTEST(track({}, {}, file).isWritable(), "isWritable");
    }

    void eachTrackFindsItsOwnValues_data()
    {
        QTest::addColumn<QString>("disc");
        QTest::addColumn<QString>("number");
        // Of 12 and 9 tracks, for the third in the list.
        QTest::addColumn<QString>("result");
        QTest::newRow("by number") << u"1"_s << u"07"_s << u"Title 1-7, 7/12, 1/2"_s;
        QTest::newRow("on the second disc") << u"2"_s << u"9"_s << u"Title 2-9, 9/9, 2/2"_s;
        // "B" is no disc number, so track 5 is looked up on the disc of the release itself.
        QTest::newRow("the release's disc") << u"B"_s << u"5"_s << u"Title 1-5, 5/12, 1/2"_s;
        // With the space, " 4" does not count as a number, so the third track in the list takes
        // the third of the release.
        QTest::newRow("by place") << u"1"_s << u" 4"_s << u"Title 1-3, 3/12, 1/2"_s;
        // Disc 2 ends at track 9, so 10 finds nothing and the place in the list decides, even
        // though that leads to disc 1.
        QTest::newRow("unknown number") << u"2"_s << u"10"_s << u"Title 1-3, 3/12, 1/2"_s;
    }

    void eachTrackFindsItsOwnValues()
    {
        QFETCH(QString, disc);
        QFETCH(QString, number);
        // The MP3 cannot be written and must come back untouched, yet it keeps its place: the
        // track after it gets "Title 1-2", not "Title 1-1".
        const std::vector tracks { track({}, {}, u"/a.mp3"_s), track({}, {}), track(disc, number) };
        const auto mapped = MusicBrainzMetadataMapper::apply(release({ 12, 9 }), {}, tracks);
        QCOMPARE(mapped.tracks[0], tracks[0]);
        QCOMPARE(mapped.tracks[1].title, u"Title 1-2"_s);
        const MetadataEditorTrack &result = mapped.tracks[2];
        QCOMPARE(result.comment, u"mine"_s);
        QTEST(u"%1, %2/%3, %4/%5"_s.arg(
                  result.title, result.trackNumber, result.trackTotal, result.discNumber, result.discTotal),
            "result");
    }

    void tracksBeyondTheReleaseStay()
    {
        // The second track matches neither by number nor by place in a release of one track, so it
        // is left exactly as it was.
        const std::vector tracks { track(u"1"_s, u"1"_s), track(u"1"_s, u"2"_s) };
        const auto mapped = MusicBrainzMetadataMapper::apply(release({ 1 }), {}, tracks);
        QCOMPARE(mapped.tracks[0].title, u"Title 1-1"_s);
        QCOMPARE(mapped.tracks[1], tracks[1]);
    }

    void albumFieldsFollowTheRelease()
    {
        MusicBrainzRelease release;
        release.title = u"New"_s;
        // A disc number or total of 0 is not shown as such; both are expected as "1".
        release.discNumber = 0;
        release.discTotal = 0;
        const MetadataEditorAlbumFields old {
            .album = u"Old"_s, .year = u"1999"_s, .genre = u"Pop"_s, .compilation = true, .comment = u"mine"_s
        };
        // The year and the compilation mark are gone because the release brings neither, while
        // genre and comment stay.
        const MetadataEditorAlbumFields expected { .album = u"New"_s,
            .genre = u"Pop"_s,
            .discNumber = u"1"_s,
            .discTotal = u"1"_s,
            .comment = u"mine"_s };
        QCOMPARE(MusicBrainzMetadataMapper::apply(release, old, {}).album, expected);
    }
};

QTEST_GUILESS_MAIN(TestMetadataValues)
#include "tst_metadatavalues.moc"
