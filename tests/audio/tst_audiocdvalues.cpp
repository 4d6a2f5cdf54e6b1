/*
 * Checks two kinds of plain values without any drive or file: whether two tables of contents mean
 * the same disc, and which comment lines a set of tags turns into.
 */
#include "audio/audiocd.h"
#include "audio/flacmetadata.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestAudioCDValues : public QObject
{
    Q_OBJECT

private slots:
    void unknownDiscsAreNeverTheSame()
    {
        const DiscTableOfContents disc { 1, 1, 3000, { { .number = 1, .endSector = 3000 } } };
        auto other = disc;
        // A single sector of difference is enough to make it another disc.
        other.tracks[0].endSector = 2999;
        QVERIFY(isSameDisc(disc, disc));
        QVERIFY(!isSameDisc(disc, other));
        // Comparing the optionals directly would call two missing tables equal; here they must not
        // match.
        QVERIFY(!isSameDisc(std::nullopt, std::nullopt));
    }

    void commentsLeaveOutWhatIsUnknown()
    {
        FLACMetadata track;
        track.artist = u"Die Band"_s;
        track.trackNumber = 7;
        track.trackTotal = 12;
        track.year = 1999;
        // These lines are written in every case, in this order.
        const QStringList always { u"TITLE="_s, u"ARTIST=Die Band"_s, u"ALBUM="_s, u"ALBUMARTIST="_s,
            u"TRACKNUMBER=7"_s, u"TRACKTOTAL=12"_s, u"DISCNUMBER=1"_s, u"DISCTOTAL=1"_s, u"COMPILATION=0"_s };
        // Without a full date, the year fills both lines.
        QCOMPARE(track.comments(), always + QStringList({ u"DATE=1999"_s, u"YEAR=1999"_s }));

        // The full date now supplies DATE, while YEAR keeps the bare year.
        track.date = u"1999-03-22"_s;
        track.label = u""_s;
        QCOMPARE(
            track.comments(), always + QStringList({ u"DATE=1999-03-22"_s, u"YEAR=1999"_s, u"LABEL="_s }));

        track.date = u""_s;
        track.year.reset();
        QCOMPARE(track.comments(), always + QStringList({ u"LABEL="_s }));
    }
};

QTEST_GUILESS_MAIN(TestAudioCDValues)
#include "tst_audiocdvalues.moc"
