/*
 * Checks how titles turn into disc bytes and back, and how track groups are packed into the raw
 * disc title and read out of it. No recorder is needed: the tests call the static functions of
 * NetMDGroupHeader for writing and of NetMDReplyParser for reading. A raw title with groups is a
 * chain such as "0;Live//1-2;Rock//", where "0" marks the disc title and the other numbers are
 * tracks. Refusals are compared by their German text, which complaint() takes from the thrown
 * error.
 */
#include "netmd/netmderror.h"
#include "netmd/netmdgroupheader.h"
#include "netmd/netmdreplyparser.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestNetMDTitles : public QObject
{
    Q_OBJECT

private slots:
    void encodes_data();
    void encodes();
    void refusesWhatDiscsCannotHold_data();
    void refusesWhatDiscsCannotHold();
    void decodes_data();
    void decodes();
    void readsGroups_data();
    void readsGroups();
    void refusesUnclearGroups_data();
    void refusesUnclearGroups();
    void keepsGroupsWhenTitleChanges_data();
    void keepsGroupsWhenTitleChanges();
    void writesGroupsThatReadTheSame();
    void refusesTitlesThatBreakGroups();
};

// What the function complains of.
template <class Function>
static QString complaint(const Function &function)
{
    // Catches NetMDError only; another exception escapes and fails the test. The text for success
    // must differ from every real description.
    try {
        function();
    } catch (const NetMDError &error) {
        return error.description();
    }
    return u"no complaint"_s;
}

void TestNetMDTitles::encodes_data()
{
    QTest::addColumn<QString>("title");
    QTest::addColumn<QByteArray>("bytes");
    QTest::newRow("empty") << QString() << QByteArray();
    // Plain Shift-JIS shows a yen sign and an overline at the codes of backslash and tilde. Here
    // both must keep their ASCII bytes in both directions.
    QTest::newRow("signs that plain Shift-JIS replaces") << u"C:\\~"_s << QByteArray("C:\\~");
    QTest::newRow("half-width katakana") << u"ｱｲ"_s << QByteArray::fromHex("b1b2");
    // A kanji takes two bytes, while a half-width katakana above takes one.
    QTest::newRow("kanji") << u"音"_s << QByteArray::fromHex("89b9");
}

void TestNetMDTitles::encodes()
{
    QFETCH(QString, title);
    QFETCH(QByteArray, bytes);
    QCOMPARE(NetMDGroupHeader::encodeTitle(title), bytes);
    QCOMPARE(NetMDReplyParser::decodeTitle(bytes), title);
}

void TestNetMDTitles::refusesWhatDiscsCannotHold_data()
{
    QTest::addColumn<QString>("title");
    QTest::addColumn<QString>("reason");
    QTest::newRow("letter") << u"Café"_s << u"enthält das nicht unterstützte Zeichen „é“ (U+00E9)"_s;
    // A flag is one visible sign made of two code points. The message must show it whole and list
    // both.
    QTest::newRow("several code points")
        << u"a 🇩🇪"_s << u"enthält das nicht unterstützte Zeichen „🇩🇪“ (U+1F1E9 U+1F1EA)"_s;
    // One byte above the limit, since each "a" takes one byte.
    QTest::newRow("long") << QString(65536, u'a')
                          << u"ist mit 65536 Bytes länger als die zulässigen 65535 Bytes"_s;
}

void TestNetMDTitles::refusesWhatDiscsCannotHold()
{
    QFETCH(QString, title);
    QFETCH(QString, reason);
    QCOMPARE(complaint([&] { NetMDGroupHeader::encodeTitle(title); }),
        u"Der Titel kann nicht auf die MiniDisc geschrieben werden: "_s + reason);
}

void TestNetMDTitles::decodes_data()
{
    QTest::addColumn<QByteArray>("bytes");
    QTest::addColumn<QString>("title");
    // The length is given because the constructor would otherwise stop at the first zero and lose
    // what the row is about.
    QTest::newRow("zeros at the end") << QByteArray("Live\0\0", 6) << u"Live"_s;
    QTest::newRow("only zeros") << QByteArray(4, '\0') << QString();
    // C3 A4 is "ä" in UTF-8. FD never occurs in valid UTF-8, so it turns into the replacement
    // character instead of spoiling the whole title.
    QTest::newRow("UTF-8 of other programs") << "a\xC3\xA4\xFD"_ba << u"aä\uFFFD"_s;
}

void TestNetMDTitles::decodes()
{
    QFETCH(QByteArray, bytes);
    QFETCH(QString, title);
    // Checked in one direction only, because encoding "Live" wouldn't bring the zeros back.
    QCOMPARE(NetMDReplyParser::decodeTitle(bytes), title);
}

void TestNetMDTitles::readsGroups_data()
{
    QTest::addColumn<QString>("rawTitle");
    QTest::addColumn<QString>("title");
    QTest::addColumn<QStringList>("groups");
    // Without any "//" this is no group header, so the "0;" belongs to the title.
    QTest::newRow("plain") << u"0;Live"_s << u"0;Live"_s << QStringList();
    QTest::newRow("groups") << u"0;Live//1-2;Rock//4;Pop//"_s << u"Live"_s
                            << QStringList { u"Rock|1,2"_s, u"Pop|4"_s };
    QTest::newRow("no title") << u"1;Rock//"_s << QString() << QStringList { u"Rock|1"_s };
    // "Rock" stands in two places and becomes one group with sorted numbers: 4-5 and 1 give 1,4,5.
    // The last entry counts although no "//" closes it.
    QTest::newRow("group in two places")
        << u"0;//4-5;Rock//2;Pop//1;Rock"_s << QString() << QStringList { u"Rock|1,4,5"_s, u"Pop|2"_s };
    // The disc has five tracks, so 4-9 is cut to 4 and 5, and "Pop" with track 7 alone disappears.
    QTest::newRow("beyond the disc") << u"0;A//4-9;Rock//7;Pop//"_s << u"A"_s
                                     << QStringList { u"Rock|4,5"_s };
    QTest::newRow("only a title") << u"Live // Berlin"_s << u"Live // Berlin"_s << QStringList();
    // Pieces without a semicolon are skipped. The title piece is split at its first semicolon
    // only, so "A;B" stays whole.
    QTest::newRow("scraps") << u"x////0;A;B//"_s << u"A;B"_s << QStringList();
}

void TestNetMDTitles::readsGroups()
{
    QFETCH(QString, rawTitle);
    QFETCH(QString, title);
    QFETCH(QStringList, groups);
    const NetMDReplyParser::Groups parsed = NetMDReplyParser::parseGroups(rawTitle, 5);
    QCOMPARE(parsed.title, title);
    QStringList ids;
    size_t members = 0;
    for (const NetMDGroupInfo &group : parsed.groups) {
        ids << group.id();
        members += group.trackNumbers.size();
        for (const int number : group.trackNumbers)
            QCOMPARE(parsed.names.at(number), group.name);
    }
    QCOMPARE(ids, groups);
    // The sizes match only if no track is in two groups and the map has no names for tracks
    // outside the groups.
    QCOMPARE(parsed.names.size(), members);
}

void TestNetMDTitles::refusesUnclearGroups_data()
{
    QTest::addColumn<QString>("rawTitle");
    QTest::addColumn<QString>("reason");
    // Numbers beyond the disc are tolerated, but an entry whose meaning is unclear is refused and
    // not guessed.
    QTest::newRow("no name") << u"0;A//1-2;//"_s << u"Gruppe ohne Namen"_s;
    QTest::newRow("backwards") << u"0;A//3-2;B//"_s << u"Ungültiger Gruppenbereich „3-2“"_s;
    QTest::newRow("from zero") << u"0;A//0-2;B//"_s << u"Ungültiger Gruppenbereich „0-2“"_s;
    QTest::newRow("no number") << u"0;A//x;B//"_s << u"Ungültiger Gruppenbereich „x“"_s;
    // 1-3 includes track 3, which "C" claims again.
    QTest::newRow("twice") << u"0;A//1-3;B//3;C//"_s << u"Titel 3 ist mehreren Gruppen zugeordnet"_s;
}

void TestNetMDTitles::refusesUnclearGroups()
{
    QFETCH(QString, rawTitle);
    QFETCH(QString, reason);
    QCOMPARE(complaint([&] { NetMDReplyParser::parseGroups(rawTitle, 5); }),
        u"Die NetMD-Antwort ist ungültig: "_s + reason);
}

void TestNetMDTitles::keepsGroupsWhenTitleChanges_data()
{
    QTest::addColumn<QString>("before");
    QTest::addColumn<QString>("after");
    QTest::newRow("plain") << u"Old"_s << u"New"_s;
    // Only the title piece is replaced. Entries that parseGroups() would drop, such as track 90 or
    // the "x" at the end, must survive unchanged.
    QTest::newRow("groups, also odd ones")
        << u"0;Old//1-2;Rock//90;Beyond////x"_s << u"0;New//1-2;Rock//90;Beyond////x"_s;
    QTest::newRow("groups without a title") << u"1;Rock//"_s << u"0;New//1;Rock//"_s;
    // "AC" and "DC" have no track numbers, so the whole text is the title and is replaced.
    QTest::newRow("slashes that are no groups") << u"AC//DC"_s << u"New"_s;
}

void TestNetMDTitles::keepsGroupsWhenTitleChanges()
{
    QFETCH(QString, before);
    QFETCH(QString, after);
    QCOMPARE(NetMDGroupHeader::withTitle(before, u"New"_s), after);
}

void TestNetMDTitles::writesGroupsThatReadTheSame()
{
    const std::vector<NetMDGroupInfo> groups { { u"Rock"_s, { 1, 2, 3, 5 } }, { u"Pop; Soul"_s, { 4 } } };
    const QString raw = NetMDGroupHeader::rawTitle(u"Live"_s, groups);
    // Tracks with a gap need one entry for each run: 1, 2, 3 and 5 become 1-3 and 5. The semicolon
    // in "Pop; Soul" does no harm, because the numbers end at the first one.
    QCOMPARE(raw, u"0;Live//1-3;Rock//5;Rock//4;Pop; Soul//"_s);
    const NetMDReplyParser::Groups parsed = NetMDReplyParser::parseGroups(raw, 5);
    QCOMPARE(parsed.title, u"Live"_s);
    QCOMPARE(parsed.groups, groups);
    QCOMPARE(NetMDGroupHeader::rawTitle(u"Live"_s, {}), u"Live"_s);
}

void TestNetMDTitles::refusesTitlesThatBreakGroups()
{
    const std::vector<NetMDGroupInfo> groups { { u"Rock"_s, { 1 } } };
    const QString untouched = u"no complaint"_s;
    // With groups present, the "//" in the title would be read as the end of the title piece.
    QVERIFY(complaint([] { NetMDGroupHeader::withTitle(u"1;Rock//"_s, u"AC//DC"_s); }) != untouched);
    // There are no groups here, but the title itself begins like an entry for track 1.
    QVERIFY(complaint([] { NetMDGroupHeader::withTitle({}, u"1;AC//DC"_s); }) != untouched);
    QCOMPARE(complaint([] { NetMDGroupHeader::withTitle({}, u"AC//DC"_s); }), untouched);
    // "50/" followed by the separator gives three slashes in a row, and reading would split them
    // one sign too early.
    QVERIFY(complaint([&] { NetMDGroupHeader::rawTitle(u"50/"_s, groups); }) != untouched);
    QVERIFY(complaint([] { NetMDGroupHeader::rawTitle(u"A"_s, { { u"B//C"_s, { 1 } } }); }) != untouched);
    QCOMPARE(complaint([] { NetMDGroupHeader::withTitle({}, u"50/"_s); }), untouched);
}

QTEST_GUILESS_MAIN(TestNetMDTitles)
#include "tst_netmdtitles.moc"
