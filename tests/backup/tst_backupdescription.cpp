/*
 * Checks how a planned backup is named, recognised on disk and described. Each test starts from
 * inspectionOf(), which builds a disc of two tracks, and most pass it to planBackup() to get
 * folder and file names. Those names are then examined directly, used to lay out files for
 * existingBackupState(), or handed on to backupManifest(). cueSheet() and backupManifest() also
 * take the table of contents from toc(), so the sector numbers they are expected to give all
 * derive from that one table.
 */
#include "backup/backupdescription.h"
#include "opticaldisc/tableofcontents.h"

#include <QDir>
#include <QFile>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Where a backup goes, and what it says of itself.
class TestBackupDescription : public QObject
{
    Q_OBJECT

private slots:
    void namesStayInTheFolder_data();
    void namesStayInTheFolder();
    void longNamesKeepTheDisc();
    void recognisesBackups_data();
    void recognisesBackups();
    void mapsTracksOntoTheImage();
    void tellsWhereItCameFrom();
};

namespace {

// fromHex() skips the spaces, which merely group the bytes. The tests below count on this table
// having its first track at sector 32, the second 15,000 sectors after it, and 200,000 sectors in
// all.
DiscTableOfContents toc()
{
    return parseTableOfContents(
        QByteArray::fromHex("0039 0101 011000a000000000010000 011000a100000000020000 011000a2000000002c1d07"
                            "0110000200000000031620 0110000100000000000220"));
}

// Track 2 stands before track 1 on purpose: the disc ID is expected to be that of the tracks in
// the order of their numbers, so the order of the list must not matter. Track 1 has no title,
// which lets the tests see what is written in its place.
AudioCDBackupInspection inspectionOf(const QString &artist, const QString &album)
{
    AudioCDBackupInspection inspection;
    inspection.disc.albumArtist = artist;
    inspection.disc.albumTitle = album;
    inspection.disc.tracks
        = { { .number = 2, .title = u"Zwei"_s, .frameCount = 882 }, { .number = 1, .frameCount = 588 } };
    return inspection;
}

// Of "1:588|2:882".
const QString discID = u"toc-31dd8135ef1da2ee"_s;

} // namespace

void TestBackupDescription::namesStayInTheFolder_data()
{
    QTest::addColumn<QString>("artist");
    QTest::addColumn<QString>("album");
    QTest::addColumn<QString>("folder");
    QTest::addColumn<QString>("name");
    QTest::newRow("plain") << u"Künstler"_s << u"Album"_s << u"Künstler"_s << u"Künstler - Album"_s;
    QTest::newRow("unknown") << u"  "_s << u""_s << u"Unbekannter Interpret"_s
                             << u"Unbekannter Interpret - Unbekanntes Album"_s;
    // Each forbidden character becomes one hyphen, and a run of spaces shrinks to one space. So
    // the colon and two spaces give "- ", and the closing quote, the question mark and the tab
    // give "---".
    QTest::newRow("forbidden") << u"AC/DC"_s << u"Live:  \"92\"?\tNow"_s << u"AC-DC"_s
                               << u"AC-DC - Live- -92---Now"_s;
    // A name made of dots alone would point to the folder itself or the one above, so here its
    // dots become hyphens. In the next row the dots stay, because the name is more than dots once
    // the slash is replaced.
    QTest::newRow("way up") << u".."_s << u"."_s << u"--"_s << u"-- - -"_s;
    // A lone surrogate has no valid UTF-8 form, so it can't be part of a file name and is replaced
    // like a forbidden character.
    const QString halfLetter(QChar(0xD800));
    QTest::newRow("half a letter") << u"../.."_s + halfLetter << u"a"_s << u"..-..-"_s << u"..-..- - a"_s;
}

void TestBackupDescription::namesStayInTheFolder()
{
    QFETCH(QString, artist);
    QFETCH(QString, album);
    QFETCH(QString, name);
    AudioCDBackupInspection inspection = inspectionOf(artist, album);
    const AudioCDBackupPlan plan = planBackup(inspection, u"/root"_s);
    QTEST(plan.artistFolderName, "folder");
    QCOMPARE(plan.baseFileName, name + u" - "_s + inspection.stableDiscID());
    QCOMPARE(inspection.stableDiscID(), discID);
    // cleanPath() resolves any ".." in the path, so a name that led out of the root would no
    // longer start with it.
    QVERIFY(QDir::cleanPath(plan.folderPath()).startsWith(u"/root/"_s + plan.artistFolderName + u'/'));

    inspection.disc.year = 1999;
    QCOMPARE(planBackup(inspection, {}).baseFileName, name + u" (1999) - "_s + discID);
}

void TestBackupDescription::longNamesKeepTheDisc()
{
    // Ä takes 2 bytes in UTF-8 and the flag 8, so 40 repeats make 400 bytes, more than the 255
    // that a file name may have on common file systems.
    const QString longName = u"Ä🇩🇪"_s.repeated(40);
    for (const auto &[artist, album] : { std::pair { longName, longName }, std::pair { u"A"_s, longName },
             std::pair { longName, u"A"_s } }) {
        const AudioCDBackupPlan plan = planBackup(inspectionOf(artist, album), {});
        // The longest ending counts too: ".partial.bin" adds 12 bytes, which leaves 243 for the
        // base name. The lower bound of 230 makes sure that no more is cut off than needed.
        const qsizetype size = plan.baseFileName.toUtf8().size() + qsizetype(sizeof ".partial.bin") - 1;
        QVERIFY2(size <= 255 && size > 230, qPrintable(QString::number(size)));
        QVERIFY(plan.baseFileName.endsWith(discID));
        QVERIFY(plan.artistFolderName.toUtf8().size() <= 255);
        // Flags consist of two letters that belong together.
        QVERIFY(!plan.baseFileName.contains(u"🇩 "_s));
    }
}

void TestBackupDescription::recognisesBackups_data()
{
    QTest::addColumn<QStringList>("full");
    QTest::addColumn<QStringList>("empty");
    QTest::addColumn<AudioCDBackupPresence>("presence");
    using enum AudioCDBackupPresence;
    // Names in these lists are endings put after the base file name, except for backup.json and
    // those with a leading slash, which lie in the folder under their own name.
    const QString json = u"backup.json"_s;
    QTest::newRow("complete") << QStringList { json, u"bin"_s, u"cue"_s } << QStringList() << Complete;
    QTest::newRow("empty CUE sheet") << QStringList { json, u"bin"_s } << QStringList { u"cue"_s }
                                     << Incomplete;
    QTest::newRow("killed before the last step")
        << QStringList { json, u"partial.bin"_s, u"cue"_s, u"sha256"_s } << QStringList() << Incomplete;
    // Even an empty partial file is a trace of a backup, so the folder doesn't count as unused.
    QTest::newRow("killed at once") << QStringList() << QStringList { u"partial.bin"_s } << Incomplete;
    QTest::newRow("something else") << QStringList { u"/notes.txt"_s } << QStringList() << Incomplete;
    QTest::newRow("a file manager was here") << QStringList { u"/.DS_Store"_s } << QStringList() << None;
    QTest::newRow("empty folder") << QStringList() << QStringList() << None;
}

void TestBackupDescription::recognisesBackups()
{
    QFETCH(QStringList, full);
    QFETCH(QStringList, empty);
    // The files of the second are hidden.
    for (const QString &artist : { u"Artist"_s, u".45"_s }) {
        const QTemporaryDir root;
        const AudioCDBackupPlan plan = planBackup(inspectionOf(artist, u"Album"_s), root.path());
        QCOMPARE(plan.existingBackupState(), AudioCDBackupPresence::None);
        QVERIFY(QDir().mkpath(plan.folderPath()));
        for (const QString &name : full + empty) {
            // A leading slash merely doubles the separator in the path, which the system treats as
            // one.
            const bool isOwn = !name.startsWith(u'/') && name != u"backup.json"_s;
            QFile file(isOwn ? plan.folderPath() + u'/' + plan.baseFileName + u'.' + name
                             : plan.folderPath() + u'/' + name);
            QVERIFY(file.open(QIODevice::WriteOnly));
            file.write(empty.contains(name) ? "" : "x");
        }
        QTEST(plan.existingBackupState(), "presence");
    }
}

void TestBackupDescription::mapsTracksOntoTheImage()
{
    AudioCDBackupInspection inspection = inspectionOf(u"Die \"Echten\""_s, u"Album\nREM x"_s);
    inspection.disc.tracks[0].artist = u" Gast\r\n"_s;
    // The image begins with the first track, so sector 32 of the disc is 00:00:00 here. Track 2
    // lies 15,000 sectors later, at 75 a second 200 seconds or 03:20:00. Quotes and line breaks
    // within a text would end the string or start a command of their own, so they are replaced.
    const QString expected = uR"(PERFORMER "Die 'Echten'"
TITLE "Album REM x"
FILE "a.bin" BINARY
  TRACK 01 AUDIO
    INDEX 01 00:00:00
  TRACK 02 AUDIO
    TITLE "Zwei"
    PERFORMER "Gast"
    INDEX 01 03:20:00
)"_s;
    QCOMPARE(cueSheet(inspection, toc(), u"a.bin"_s), expected);

    // A release's own empty title counts; a track that it doesn't list has the disc's.
    inspection.release
        = MusicBrainzRelease { .title = u"Release"_s, .tracks = { { .number = 2, .title = u" "_s } } };
    const QString sheet = cueSheet(inspection, toc(), u"a.bin"_s);
    QVERIFY(sheet.contains(u"TITLE \"Release\""_s));
    QVERIFY(!sheet.contains(u"Zwei"_s));

    DiscTableOfContents longDisc = toc();
    // 450,000 sectors are 6,000 seconds or 100 minutes. The minutes must grow to three digits
    // instead of wrapping or being cut.
    longDisc.tracks[1].startSector = 32 + 450'000;
    QVERIFY(cueSheet(inspection, longDisc, u"a.bin"_s).contains(u"INDEX 01 100:00:00"_s));
}

void TestBackupDescription::tellsWhereItCameFrom()
{
    AudioCDBackupInspection inspection = inspectionOf(u"Artist"_s, u"Album"_s);
    const NativeCDBackupSource source { { .vendor = u"NEBEL"_s, .product = u"CD"_s }, toc() };
    const AudioCDBackupPlan plan = planBackup(inspection, u"/root"_s);
    // The inspection is captured by reference, so a second call describes it as changed in
    // between, while the plan stays the one made before.
    const auto manifest = [&] {
        return QJsonDocument::fromJson(backupManifest(inspection, source, plan, u"abc"_s, 2, 2)).object();
    };
    const QJsonObject plain = manifest();
    QCOMPARE(plain[u"firstTrackStartLBA"].toInt(), 32);
    QCOMPARE(plain[u"totalSectors"].toInt(), 200'000);
    QCOMPARE(plain[u"durationSeconds"].toDouble(), 200'000 / 75.0);
    QCOMPARE(plain[u"driveName"].toString(), u"NEBEL CD"_s);
    QCOMPARE(plain[u"binFile"].toString(), plan.baseFileName + u".bin"_s);
    QCOMPARE(plain[u"retryCount"].toInt(), 2);
    QCOMPARE(plain[u"tracks"][1][u"relativeStartSector"].toInt(), 15'000);
    QCOMPARE(plain[u"tracks"][1][u"title"].toString(), u"Zwei"_s);
    const auto created = QDateTime::fromString(plain[u"createdAt"].toString(), u"yyyy-MM-ddTHH:mm:ssZ"_s);
    QVERIFY(created.isValid());
    // Unknown values are left out altogether rather than written as empty or zero.
    for (const QString &key : { u"year"_s, u"barcode"_s, u"musicBrainzReleaseID"_s, u"musicBrainzDiscID"_s })
        QVERIFY2(!plain.contains(key), qPrintable(key));

    inspection.release = MusicBrainzRelease { .id = u"r1"_s, .year = 1999, .barcode = u" 400 "_s };
    // Without tracks in the inspection, those in the manifest still come from the table of
    // contents, and a missing title is made up from the number.
    inspection.disc.tracks.clear();
    const QJsonObject released = manifest();
    QCOMPARE(released[u"year"].toInt(), 1999);
    QCOMPARE(released[u"barcode"].toString(), u"400"_s);
    QCOMPARE(released[u"tracks"][1][u"title"].toString(), u"Track 02"_s);
}

QTEST_GUILESS_MAIN(TestBackupDescription)
#include "tst_backupdescription.moc"
