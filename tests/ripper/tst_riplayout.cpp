/*
 * Checks how a rip's titles and numbers become folders and file names, mostly through tables of
 * input and expected result. sanitizedName() is tested for single names, ripLayout() for the album
 * and disc folders with their summary, and ripTrackPath() for the track files. The first two are
 * compared as text alone, under a made-up root "/m". The track tests work in a temporary folder,
 * because a name also depends on the files that are already there.
 */
#include "base/files.h"
#include "ripper/riplayout.h"

#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestRipLayout : public QObject
{
    Q_OBJECT

private slots:
    void anyTextGivesAName_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("name");
        // A flag is two code points of four bytes each. 31 of them take 248 bytes and a 32nd would
        // make 256, so the cut falls before it and leaves no half flag.
        const QString flag = u"🇩🇪"_s;
        QTest::newRow("separators") << u"  Rock/Pop: Live  "_s << u"Rock-Pop- Live"_s;
        QTest::newRow("blanks") << u"a\t\u00A0b\nc"_s << u"a b c"_s;
        QTest::newRow("dots") << u"..."_s << u"Unbekannt"_s;
        // The slashes become dashes, giving "..-..-etc", and then the dots in front go. Neither a
        // path upwards nor a hidden file can result.
        QTest::newRow("way up") << u"../../etc"_s << u"-..-etc"_s;
        QTest::newRow("empty") << u""_s << u"Unbekannt"_s;
        QTest::newRow("full stop") << u"Intro."_s << u"Intro"_s;
        // Put together from parts, so that the zero is a character of the text.
        QTest::newRow("NUL") << u"a"_s + QChar(0) + u'b' << u"a-b"_s;
        // Here the limit is 180 letters; the byte limit would allow more.
        QTest::newRow("200 letters") << QString(200, u'a') << QString(180, u'a');
        // 8 bytes each, of 255.
        QTest::newRow("flags") << flag.repeated(50) << flag.repeated(31);
        // One visible letter that alone is too long, so the cut has to fall inside it: 1 byte for
        // the a and 127 accents of 2 bytes make exactly 255.
        const QString accent(QChar(0x0301));
        QTest::newRow("a letter with 600 accents")
            << u'a' + accent.repeated(600) << u'a' + accent.repeated(127);
    }

    void anyTextGivesAName()
    {
        QFETCH(QString, text);
        QTEST(sanitizedName(text), "name");
    }

    void foldersFollowTheAlbum_data()
    {
        QTest::addColumn<QString>("artist");
        QTest::addColumn<QString>("title");
        QTest::addColumn<int>("year");
        QTest::addColumn<bool>("isCompilation");
        QTest::addColumn<QString>("folder");
        QTest::newRow("known") << u"Die Band"_s << u"Erstes Album"_s << 2003 << false
                               << u"/m/Die Band/Die Band - Erstes Album (2003)"_s;
        // The artist is given but not used; a compilation goes under the collective name in both
        // parts of the path.
        QTest::newRow("compilation") << u"Die Band"_s << u"Erstes Album"_s << 2003 << true
                                     << u"/m/Various Artists/Various Artists - Erstes Album (2003)"_s;
        // A blank artist counts as none, just like an empty title. The table's year 0 stands for
        // no year, so there are no brackets.
        QTest::newRow("unknown") << u" "_s << u""_s << 0 << false
                                 << u"/m/Unbekannter Interpret/Unbekannter Interpret - Unbekanntes Album"_s;
    }

    void foldersFollowTheAlbum()
    {
        QFETCH(QString, artist);
        QFETCH(QString, title);
        QFETCH(int, year);
        QFETCH(bool, isCompilation);
        const auto layout = ripLayout(u"/m"_s,
            { title, artist, year > 0 ? std::optional<qint64>(year) : std::nullopt, isCompilation }, {});
        QTEST(layout.albumFolder, "folder");
        // Without anything about discs in the commit, the tracks go straight into the album
        // folder.
        QCOMPARE(layout.targetFolder, layout.albumFolder);
    }

    void discsGetFoldersOfTheirOwn_data()
    {
        QTest::addColumn<QString>("number");
        QTest::addColumn<QString>("total");
        // Of a release with two discs; 0 without one.
        QTest::addColumn<int>("releaseDisc");
        QTest::addColumn<QStringList>("trackDiscs");
        QTest::addColumn<QString>("folder");
        QTest::addColumn<QString>("summary");
        const QString unclear = u"Albumziel · Multi Disc · Discnummer fehlt oder ist ungültig · A - B"_s;
        const QString single = u"Albumziel · Single Disc · A - B"_s;
        const QStringList none;
        // The sources contradict each other on purpose: the typed 1 wins over the release's 2. The
        // next row has nothing typed, so there the release decides.
        QTest::newRow("typed") << u"1"_s << u"2"_s << 2 << none << u"/CD1"_s
                               << u"Albumziel · Multi Disc · Disc 1/2 · CD1"_s;
        QTest::newRow("release") << u""_s << u""_s << 2 << none << u"/CD2"_s
                                 << u"Albumziel · Multi Disc · Disc 2/2 · CD2"_s;
        // With neither typed number nor release, the tracks' own disc numbers count if they agree;
        // the empty one is passed over.
        QTest::newRow("tracks") << u""_s << u"2"_s << 0 << QStringList { u"1"_s, u"1"_s, u""_s } << u"/CD1"_s
                                << u"Albumziel · Multi Disc · Disc 1/2 · CD1"_s;
        // 1 and 2 contradict each other, and the majority doesn't decide. The album is known to
        // have several discs but not which one this is, so it gets no disc folder and the summary
        // says why.
        QTest::newRow("tracks differ")
            << u""_s << u"2"_s << 0 << QStringList { u"1"_s, u"2"_s, u"2"_s } << u""_s << unclear;
        QTest::newRow("out of range") << u"3"_s << u"2"_s << 0 << none << u""_s << unclear;
        // A total of 1 makes no folder either, though the number is valid.
        QTest::newRow("one disc") << u"1"_s << u"1"_s << 0 << none << u""_s << single;
        QTest::newRow("nothing known") << u""_s << u""_s << 0 << none << u""_s << single;
    }

    void discsGetFoldersOfTheirOwn()
    {
        QFETCH(QString, number);
        QFETCH(QString, total);
        QFETCH(int, releaseDisc);
        QFETCH(QStringList, trackDiscs);
        QFETCH(QString, folder);
        QFETCH(QString, summary);
        MetadataEditorCommit commit;
        commit.albumFields.discNumber = number;
        commit.albumFields.discTotal = total;
        // The release is set only where the table names a disc, since its mere presence would
        // supply a number and a total.
        if (releaseDisc > 0)
            commit.musicBrainzRelease = MusicBrainzRelease { .discNumber = releaseDisc, .discTotal = 2 };
        for (const QString &disc : trackDiscs)
            commit.tracks.push_back({ .discNumber = disc });
        const auto layout = ripLayout(u"/m"_s, { u"B"_s, u"A"_s, {}, false }, commit);
        QCOMPARE(layout.targetFolder, u"/m/A/A - B"_s + folder);
        QCOMPARE(layout.summary, QStringList({ u"Zielordner sanitisiert · A/A - B"_s, summary }));
    }

    void takesTheFirstFreeName()
    {
        const QTemporaryDir folder;
        for (const QString &name :
            { u"07 - Intro.flac"_s, u"07 - Intro (1).flac"_s, u"07 - Intro (2).flac"_s }) {
            const QString path = ripTrackPath(folder.path(), 7, u"Intro"_s);
            QCOMPARE(path, folder.filePath(name));
            // Takes the name, so that the next round has to move on to the following number.
            writeAtomically(path, "");
        }
        // The number is padded to at least two digits, so 112 keeps its three, and an empty title
        // gets the substitute name.
        QCOMPARE(ripTrackPath(folder.path(), 112, u""_s), folder.filePath(u"112 - Unbekannt.flac"_s));
    }

    void longTitlesFit_data()
    {
        QTest::addColumn<QString>("letter");
        QTest::addColumn<int>("left");
        QTest::newRow("a") << u"a"_s << 180;
        // "01 - " and ".flac" take 10 bytes. 119 letters of 2 bytes add 238, which makes 248 of
        // 255 and leaves room for a " (1)".
        QTest::newRow("ü") << u"ü"_s << 119;
        // A u and a combining mark are 3 bytes together: 79 of them give 237, and the cut falls
        // between whole letters.
        QTest::newRow("ü of two parts") << u"u\u0308"_s << 79;
    }

    void longTitlesFit()
    {
        QFETCH(QString, letter);
        QFETCH(int, left);
        const QTemporaryDir folder;
        const QString first = ripTrackPath(folder.path(), 1, letter.repeated(180));
        QCOMPARE(QFileInfo(first).fileName(), u"01 - "_s + letter.repeated(left) + u".flac"_s);
        QFile file(first);
        // Opening has the file system itself judge the length, and it takes the first name.
        QVERIFY2(file.open(QIODevice::WriteOnly), qPrintable(file.errorString()));
        // The same title again: now the (1) has to fit in as well.
        QFile second(ripTrackPath(folder.path(), 1, letter.repeated(180)));
        QVERIFY2(second.open(QIODevice::WriteOnly), qPrintable(second.errorString()));
    }
};

QTEST_GUILESS_MAIN(TestRipLayout)
#include "tst_riplayout.moc"
