/*
 * Checks how MediaMetadataNormalizer fills gaps in a track's metadata from its path and leaves
 * existing tags alone. In the table tests the name of a row is the path itself, fetched with
 * currentDataTag(), so renaming a row changes the input. untagged() makes the starting point for
 * the normalize() tests, while albumDirectoryIdentity() is given the bare path.
 */
#include "audio/mediametadatanormalizer.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestMediaMetadataNormalizer : public QObject
{
    Q_OBJECT

private:
    // Sets just the path and the file name, the part after the last slash; the rest keeps its
    // defaults, as for a file without tags.
    static MediaTrackMetadata untagged(const QString &path)
    {
        MediaTrackMetadata track;
        track.relativePath = path;
        track.fileName = path.section(u'/', -1);
        return track;
    }

private slots:
    void foldersCompleteAFileWithoutTags_data()
    {
        QTest::addColumn<QString>("album");
        QTest::addColumn<QString>("artist");
        QTest::addColumn<int>("disc");
        QTest::addColumn<bool>("isCompilation");
        // A disc of 0 stands for no number, since the test reads it with value_or(0).
        QTest::newRow("Artist/Album/01 Song.flac") << u"Album"_s << u"Artist"_s << 0 << false;
        QTest::newRow("Artist/Album/CD2/01 Song.flac") << u"Album"_s << u"Artist"_s << 2 << false;
        QTest::newRow("Compilations/Hits 1999/03 Song.mp3") << u"Hits 1999"_s << u""_s << 0 << true;
        QTest::newRow("Rock/Sampler/Best Of/Disc 1/05.m4a") << u"Best Of"_s << u""_s << 1 << true;
        // The disc folder is set aside first. That leaves one folder, which becomes the album and
        // not the artist.
        QTest::newRow("Artist/CD1/track.mp3") << u"Artist"_s << u""_s << 1 << false;
        QTest::newRow("CD1/track.mp3") << u""_s << u""_s << 1 << false;
        QTest::newRow("track.mp3") << u""_s << u""_s << 0 << false;
        QTest::newRow("Artist/Album/disk_03/x.mp3") << u"Album"_s << u"Artist"_s << 3 << false;
        QTest::newRow("Artist/Album/Disc +5/x.mp3") << u"Album"_s << u"Artist"_s << 5 << false;
        // From here on the last folder does not count as a disc: the number is zero, has text
        // after it or is missing. The folder is then the album, and the one above it the artist.
        QTest::newRow("Artist/Album/Disc 0/x.mp3") << u"Disc 0"_s << u"Album"_s << 0 << false;
        QTest::newRow("Artist/Album/Disc 1 - Bonus/x.mp3") << u"Disc 1 - Bonus"_s << u"Album"_s << 0 << false;
        QTest::newRow("Artist/Album/CD/x.mp3") << u"CD"_s << u"Album"_s << 0 << false;
    }

    void foldersCompleteAFileWithoutTags()
    {
        const MediaTrackMetadata track
            = MediaMetadataNormalizer::normalize(untagged(QString::fromUtf8(QTest::currentDataTag())));
        QTEST(track.album, "album");
        QTEST(track.artist, "artist");
        QTEST(track.discNumber.value_or(0), "disc");
        QTEST(track.isCompilation, "isCompilation");
        QCOMPARE(track.albumArtist, track.isCompilation ? u"Various Artists"_s : QString());
        QVERIFY(track.usedFallbackMetadata);
        // A second pass must change nothing, so values taken from folders are treated like tags.
        QCOMPARE(MediaMetadataNormalizer::normalize(track), track);
    }

    void titleFromTheFileName()
    {
        MediaTrackMetadata track = untagged(u"My.Song.mp3"_s);
        // A title of spaces counts as missing. Only the last suffix is cut from the file name, so
        // "My.Song.mp3" gives "My.Song".
        track.title = u"   "_s;
        QCOMPARE(MediaMetadataNormalizer::normalize(track).title, u"My.Song"_s);
        track.fileName = u"Song"_s;
        QCOMPARE(MediaMetadataNormalizer::normalize(track).title, u"Song"_s);
    }

    void tagsStayAsTheyAre()
    {
        // The folder says disc 2 and the tag disc 1; the tag wins. Comparing whole tracks also
        // shows that the spaces around the title stay.
        MediaTrackMetadata track = untagged(u"Artist/Album/CD2/x.mp3"_s);
        track.title = u" Title "_s;
        track.artist = u"Someone"_s;
        track.album = u"Else"_s;
        track.discNumber = 1;
        QCOMPARE(MediaMetadataNormalizer::normalize(track), track);

        // Recognised despite spaces and mixed case, but the text itself is not rewritten; only
        // isCompilation changes.
        track.albumArtist = u" v.A. "_s;
        MediaTrackMetadata compilation = track;
        compilation.isCompilation = true;
        QCOMPARE(MediaMetadataNormalizer::normalize(track), compilation);
        track.albumArtist = u"Various Artist"_s;
        QVERIFY(!MediaMetadataNormalizer::normalize(track).isCompilation);
    }

    void oneAlbumForItsDiscFolders_data()
    {
        QTest::addColumn<QString>("identity");
        QTest::newRow("Artist/Album/01.flac") << u"Artist/Album"_s;
        QTest::newRow("Artist/Album/CD1/01.flac") << u"Artist/Album"_s;
        QTest::newRow("Artist/Album/Disc 2/01.flac") << u"Artist/Album"_s;
        QTest::newRow("Artist/Album/Bonus/01.flac") << u"Artist/Album/Bonus"_s;
        // With no folder above it, the disc folder itself has to serve as the identity.
        QTest::newRow("CD1/01.flac") << u"CD1"_s;
        QTest::newRow("/Artist//Album/01.flac") << u"Artist/Album"_s;
        QTest::newRow("01.flac") << u""_s;
    }

    void oneAlbumForItsDiscFolders()
    {
        QTEST(MediaMetadataNormalizer::albumDirectoryIdentity(QString::fromUtf8(QTest::currentDataTag())),
            "identity");
    }
};

QTEST_GUILESS_MAIN(TestMediaMetadataNormalizer)
#include "tst_mediametadatanormalizer.moc"
