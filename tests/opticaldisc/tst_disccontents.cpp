/*
 * Feeds hand-written bytes to parseTableOfContents and parseCDText and checks what comes out, with
 * no drive involved. Table replies are spelled as hex, and CD-Text is put together from packs by a
 * small helper. Parsed titles are flattened into one line of text, so a table row can state its
 * whole expected result as a string. Replies that can't be used have to end in an error with a
 * fixed kind and an exact detail text. The _data slots fill the rows that their namesakes fetch.
 */
#include "opticaldisc/cdtext.h"
#include "opticaldisc/nativecdsectorreadererror.h"
#include "opticaldisc/tableofcontents.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// What a drive's replies say of a disc, from their bytes.
class TestDiscContents : public QObject
{
    Q_OBJECT

private slots:
    void readsTracks();
    void endsSessionsAtTheirOwnLeadOut();
    void refusesUselessReplies_data();
    void refusesUselessReplies();
    void readsTitles_data();
    void readsTitles();
};

namespace {

QByteArray bytes(const char *hex) { return QByteArray::fromHex(hex); }

// The checksum is left empty, as some drives do, unless one is given.
QByteArray pack(int kind, int track, int sequence, int place, QByteArray text, const char *checksum = "0000")
{
    // Casts are needed because kinds such as 0x80 don't fit a signed char and braces refuse to
    // narrow. With 4 head bytes, 12 of text and 2 of checksum, a pack has 18 bytes. Shorter text
    // is filled up with zeros, while text beyond 12 bytes isn't cut, so callers must keep to that
    // length.
    const char head[] { char(kind), char(track), char(sequence), char(place) };
    text.append(12 - text.size(), '\0');
    return QByteArray(head, 4) + text + bytes(checksum);
}

// Joins the entries as "number title/performer", so a missing part stays visible: a title alone
// ends in a slash, as in "1 One/", and a performer alone follows one, as in "1 /Nova".
QString described(const CDText &text)
{
    QStringList lines;
    for (const auto &[track, entry] : text.entries)
        lines << u"%1 %2/%3"_s.arg(track).arg(entry.title, entry.performer);
    return lines.join(u"; ");
}

} // namespace

// Addresses are minutes, seconds and frames, with 75 frames to the second and 150 sectors of
// lead-in to take off. The lead-out 2c1d07 is 44:29:07, so (44 * 60 + 29) * 75 + 7 - 150 = 200032.
// The catalogue entry carries a 1 where a track number would stand, so it must be told apart by
// its 20, or it would pass for track 1.
void TestDiscContents::readsTracks()
{
    // Track 2 comes first, and a catalogue number stands between them.
    const DiscTableOfContents toc = parseTableOfContents(
        bytes("0044 0101 011000a000000000010000 011000a100000000020000 011000a2000000002c1d07"
              "0110000200000000031620 0120000100000000000000 0111000100000000000220"));
    QCOMPARE(toc.firstTrack, 1);
    QCOMPARE(toc.lastTrack, 2);
    QCOMPARE(toc.leadOutSector, 200032);
    const std::vector<DiscTrack> expected {
        { .number = 1, .startSector = 32, .endSector = 15032, .controlFlags = 1 },
        { .number = 2, .startSector = 15032, .endSector = 200032 }
    };
    QCOMPARE(toc.tracks, expected);
}

// Track 1 has to stop at its own session's lead-out, sector 44850. Were it to run to the start of
// the next track, it would reach 56250 and take in the gap between the sessions.
void TestDiscContents::endsSessionsAtTheirOwnLeadOut()
{
    // Sound up to 10:00:00, and data from 12:32:00 on.
    const DiscTableOfContents toc = parseTableOfContents(
        bytes("005a 0102 011000a000000000010000 011000a100000000010000 011000a2000000000a0000"
              "0110000100000000000200"
              "021400a000000000020000 021400a100000000020000 0214000200000000 0c2000"
              "021400a200000000 140000"));
    QCOMPARE(toc.tracks.size(), 2);
    QVERIFY(toc.tracks[0].isAudio());
    QCOMPARE(toc.tracks[0].endSector, 10 * 60 * 75 - 150);
    QVERIFY(!toc.tracks[1].isAudio());
    QCOMPARE(toc.tracks[1].session, 2);
    QCOMPARE(toc.tracks[1].startSector, (12 * 60 + 32) * 75 - 150);
    QCOMPARE(toc.tracks[1].endSector, 20 * 60 * 75 - 150);
    QCOMPARE(toc.firstTrack, 1);
    QCOMPARE(toc.lastTrack, 2);
}

// The first two bytes give the length of what follows them: 000d is 13, two session bytes and one
// descriptor of 11. The half descriptor breaks off before its address, so the lead-out is lost
// although the length promises it.
void TestDiscContents::refusesUselessReplies_data()
{
    QTest::addColumn<QByteArray>("reply");
    QTest::addColumn<QString>("detail");
    const QString nothing = u"READ TOC contained no usable tracks or lead-out"_s;
    QTest::newRow("empty") << QByteArray() << u"READ TOC returned an incomplete header"_s;
    QTest::newRow("only the header") << bytes("00020101") << nothing;
    QTest::newRow("no lead-out") << bytes("000d0101 0110000100000000000220") << nothing;
    QTest::newRow("no track") << bytes("000d0101 011000a2000000002c1d07") << nothing;
    QTest::newRow("half of a descriptor")
        << bytes("00180101 0110000100000000000220 011000a200000000") << nothing;
    // Seconds end at 59 and frames at 74, so 3c (60) and 4b (75) are the first values out of
    // range.
    QTest::newRow("second 60") << bytes("000d0101 0110000100000000003c20")
                               << u"Track contains an invalid MSF address"_s;
    QTest::newRow("frame 75") << bytes("000d0101 011000a2000000002c1d4b")
                              << u"Lead-out contains an invalid MSF address"_s;
}

void TestDiscContents::refusesUselessReplies()
{
    QFETCH(QByteArray, reply);
    QFETCH(QString, detail);
    // Returning normally counts as a failure here. An exception of another type isn't caught and
    // fails the test as well.
    try {
        parseTableOfContents(reply);
        QFAIL("was accepted");
    } catch (const NativeCDSectorReaderError &error) {
        QCOMPARE(error.kind(), NativeCDSectorReaderError::CommandFailed);
        QCOMPARE(error.technicalDetail(), detail);
    }
}

// The _ba literals keep their embedded zeros, which end one track's text and start the next. The
// track number in a pack belongs to the text its first byte is part of, and the place says how
// many characters of that text came before.
void TestDiscContents::readsTitles_data()
{
    constexpr int title = 0x80;
    constexpr int performer = 0x81;
    constexpr int sizes = 0x8F;
    QTest::addColumn<QByteArray>("packs");
    QTest::addColumn<QString>("expected");

    QTest::newRow("none") << QByteArray() << QString();
    // Texts run on from pack to pack.
    QTest::newRow("long") << pack(title, 0, 0, 0, "Greatest Hit")
            + pack(title, 0, 1, 12, "s\0One\0Tw"_ba + "o\0")
                          << u"0 Greatest Hits/; 1 One/; 2 Two/"_s;
    // A track without a title keeps its number.
    QTest::newRow("empty title") << pack(title, 0, 0, 0, "A\0One\0\0Drei"_ba + '\0')
                                 << u"0 A/; 1 One/; 3 Drei/"_s;
    // A lone tab repeats the text of the track before, so tracks 1 and 2 both get Nova.
    QTest::newRow("same as before") << pack(performer, 0, 0, 0, "Nova\0\t\0\t\0X"_ba + '\0')
                                    << u"0 /Nova; 1 /Nova; 2 /Nova; 3 /X"_s;
    // Sequence 1 is missing between 0 and 2. Track 1 has lost its end and track 2 its beginning,
    // so both are dropped rather than shown in part, and reading resumes with track 3.
    QTest::newRow("lost pack") << pack(title, 0, 0, 0, "Album\0One an"_ba)
            + pack(title, 2, 2, 3, "o\0Three\0"_ba)
                               << u"0 Album/; 3 Three/"_s;
    // The given checksum doesn't match, so the middle pack counts as lost. It held the end of
    // track 1 and the start of track 2, and neither may appear.
    QTest::newRow("damaged pack") << pack(title, 0, 0, 0, "Album\0One an"_ba)
            + pack(title, 1, 1, 6, "d a half\0Two"_ba, "1234") + pack(title, 2, 2, 3, "\0Three\0"_ba)
                                  << u"0 Album/; 3 Three/"_s;
    // The e is written as \x65 because a plain e after \xDF would be read as one more hex digit.
    QTest::newRow("Latin-1") << pack(title, 0, 0, 0, "Gr\xFC\xDF\x65\0"_ba) << u"0 Grüße/"_s;
    QTest::newRow("UTF-8") << pack(title, 0, 0, 0, "Gr\xC3\xBC\xC3\x9F\x65\0"_ba) << u"0 Grüße/"_s;
    // The character set comes from the first byte of the sizes pack, which follows the title, so
    // text can't be decoded until the packs have all been seen.
    QTest::newRow("Japanese") << pack(title, 0, 0, char(0x80), "\x83\x49\x81\x5b\x83\x8b\0\0"_ba)
            + pack(sizes, 0, 1, 0, "\x80\1\1"_ba)
                              << u"0 オール/"_s;
    // The second language counts where the first says nothing.
    QTest::newRow("second language") << pack(title, 0, 0, 0, "\0"_ba) + pack(title, 0, 0, 0x10, "Zwei\0"_ba)
                                     << u"0 Zwei/"_s;
    // Two stray bytes after a whole pack are ignored, and the title before them survives.
    QTest::newRow("cut off") << pack(title, 0, 0, 0, "Album\0"_ba) + "\x80\x01" << u"0 Album/"_s;
}

void TestDiscContents::readsTitles()
{
    QFETCH(QByteArray, packs);
    QFETCH(QString, expected);
    QCOMPARE(described(parseCDText(packs)), expected);
}

QTEST_GUILESS_MAIN(TestDiscContents)
#include "tst_disccontents.moc"
