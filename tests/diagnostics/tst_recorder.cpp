/*
 * Drives the one shared diagnostics recorder through its public calls and checks what it leaves
 * behind: the log files on disk, the snapshot and the packed report. Because the recorder outlives
 * each test, init() wipes it and begins a new session before every one, which lets the tests
 * expect exact lists of lines and errors. Log files are read back through lines(), which cuts off
 * the time stamps, and the report's text through summary(), which packs a whole new report for it.
 */
#include "readzip.h"

#include "base/program.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/betalogsanitizer.h"

#include <QDir>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>
#include <QTest>

#include <atomic>
#include <thread>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestRecorder : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test and before each data row.
    void init();
    void sanitizesTexts_data();
    void sanitizesTexts();
    void namesSessions();
    void beginsWithOneLogForEachCategory();
    void writesToItsOwnLogAndTheSessionLog();
    void keepsLinesOfTheChosenLevel();
    void recordsNothingWhileOff();
    void staysCleanedUp();
    void tellsDevicesOnce();
    void keepsTheNewestErrors();
    void describesHardwareWork();
    void packsReport();
    void packsWhileOthersLog();
    void leavesNothingOfAStoppedReport();
    void deletesOnRequest();

private:
    // Without the time stamps.
    static QStringList lines(BetaLogCategory category);
    static QString summary();

    BetaDiagnosticsRecorder &recorder = BetaDiagnosticsRecorder::shared();
};

// The session log and the report's text show just the first eight characters; the report's file
// name has all of it.
const QString betaID = u"0A1B2C3D-0000-4000-8000-000000000000"_s;
// The IDs appear as four hexadecimal digits, so 0x00C8 becomes 00C8. The configuration 1 and
// interface 0 of the expected lines are not set here: n510 has 2 and 3 at the end and still logs 1
// and 0.
const BetaDiagnosticsRecorder::Device n710 { u"MZ-N710"_s, 0x054C, 0x00C8, 1, 7 };
const BetaDiagnosticsRecorder::Device n510 { u"MZ-N510"_s, 0x054C, 0x0188, 2, 3 };

QStringList TestRecorder::lines(BetaLogCategory category)
{
    QFile file(BetaDiagnosticsRecorder::shared().currentSessionDirectory() + u'/' + fileName(category));
    // A log that can't be opened must not look like an empty one, which gives an empty list.
    if (!file.open(QIODevice::ReadOnly))
        return { u"missing"_s };
    // The multiline option lets ^ match at the start of each line; without it only the first stamp
    // would go.
    static const QRegularExpression stamp(
        u"^\\[\\d{4}-\\d\\d-\\d\\d \\d\\d:\\d\\d:\\d\\d\\.\\d{3}\\] "_s, QRegularExpression::MultilineOption);
    // Each line ends with a line break, so splitting leaves an empty part at the end, which is
    // skipped.
    return QString::fromUtf8(file.readAll()).remove(stamp).split(u'\n', Qt::SkipEmptyParts);
}

QString TestRecorder::summary()
{
    // Needs a running recording, since createReport() throws without one.
    const BetaReport report = BetaDiagnosticsRecorder::shared().createReport();
    return QString::fromUtf8(readZipFile(report.url.toLocalFile(), u"CompatibilityReport.txt"_s));
}

void TestRecorder::init()
{
    // Cleaning up first removes what the test before has left, whether it stopped the recorder or
    // filled its folder.
    recorder.cleanupTemporaryFiles();
    recorder.beginSession(betaID, BetaLoggingLevel::Normal);
}

void TestRecorder::sanitizesTexts_data()
{
    // The rows count on the HOME /srv/ann and the USER ann that sanitizesTexts() sets.
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("expected");
    QTest::newRow("file address") << u"file:///Volumes/CD/a.flac fertig ANNA@EXAMPLE.ORG"_s
                                  << u"<file> fertig <email>"_s;
    // The home goes together with all that follows it in the path, but the closing quotation mark
    // stays.
    QTest::newRow("home") << u"„/srv/ann/Musik/a.flac“ fehlt"_s << u"„~/… fehlt"_s;
    QTest::newRow("home itself") << u"in /srv/ann gesucht"_s << u"in ~ gesucht"_s;
    QTest::newRow("home's address") << u"file:///srv/ann/a.flac"_s << u"file://~/…"_s;
    QTest::newRow("another's home") << u"/home/anna/Musik"_s << u"<path>"_s;
    // The login name is replaced inside a word too: joann2 holds ann and becomes jo<user>2.
    QTest::newRow("login name in a word") << u"Gerät von joann2"_s << u"Gerät von jo<user>2"_s;
    // The address holds the login name twice and must still become one mark, not an address with
    // <user> in it.
    QTest::newRow("login name in an address") << u"an ann@ann-meier.de"_s << u"an <email>"_s;
    // A path ends at the first blank, so the rest of this name stays as plain text.
    QTest::newRow("path with a blank") << u"/Volumes/My Disc/x"_s << u"<path> Disc/x"_s;
    QTest::newRow("mounts") << u"/run/media/ann/CD /media/cd/1 /mnt/x /run/user/1000/gvfs /tmp/x"_s
                            << u"<path> <path> <path> <path> <path>"_s;
    // A slash alone makes no path: counts such as 12/13 and the drive's device name are needed in
    // a report and stay.
    QTest::newRow("nothing") << u"NetMD: OK · 12/13 · /dev/sr0"_s << u"NetMD: OK · 12/13 · /dev/sr0"_s;
}

void TestRecorder::sanitizesTexts()
{
    QFETCH(QString, text);
    const QByteArray home = qgetenv("HOME");
    const QByteArray user = qgetenv("USER");
    qputenv("HOME", "/srv/ann");
    qputenv("USER", "ann");
    const QString sanitized = BetaLogSanitizer::sanitize(text);
    // Restored before the check, because QTEST leaves the function when it fails and later tests
    // would then run with the wrong home.
    qputenv("HOME", home);
    qputenv("USER", user);
    QTEST(sanitized, "expected");
}

void TestRecorder::namesSessions()
{
    // The prefix comes out in capitals, followed by eight digits, six digits and four hexadecimal
    // digits; the anchors allow nothing else around them.
    const QString id = HardwareDiagnosticSession::makeID(u"print-set"_s);
    QVERIFY2(
        QRegularExpression(u"^PRINT-SET-\\d{8}-\\d{6}-[0-9A-F]{4}$"_s).match(id).hasMatch(), qPrintable(id));
}

void TestRecorder::beginsWithOneLogForEachCategory()
{
    QStringList names;
    for (const BetaLogCategory category : allBetaLogCategories) {
        names << fileName(category);
        if (category != BetaLogCategory::Session)
            QCOMPARE(lines(category), QStringList());
    }
    // The categories begin with the session log, which is not the order of the alphabet in which
    // the directory is listed.
    names.sort();
    QCOMPARE(QDir(recorder.currentSessionDirectory()).entryList(QDir::Files, QDir::Name), names);
    // Only the first of the two opening lines has a text that is fixed here.
    QCOMPARE(lines(BetaLogCategory::Session).size(), 2);
    QCOMPARE(lines(BetaLogCategory::Session).first(), u"Erweiterte Diagnose gestartet · ID 0A1B2C3D"_s);
}

void TestRecorder::writesToItsOwnLogAndTheSessionLog()
{
    const QString path = recorder.currentSessionDirectory() + u"/USB.log"_s;
    // Writes once before the file is removed, so that the next line has to bring the file back
    // instead of going to one that is gone from the folder.
    recorder.log(u"old"_s, BetaLogCategory::USB);
    QVERIFY(QFile::remove(path));
    logLine(AppLogger::usb(), BetaLogCategory::USB, u"new"_s);

    QFile usb(path);
    QVERIFY(usb.open(QIODevice::ReadOnly));
    const QByteArray line = usb.readAll();
    QVERIFY(line.endsWith("] new\n"));
    QFile session(recorder.currentSessionDirectory() + u"/Session.log"_s);
    QVERIFY(session.open(QIODevice::ReadOnly));
    // The session log gets the same bytes, time stamp included, not a second line made a moment
    // later.
    QVERIFY(session.readAll().endsWith(line));

    // A line for the session log itself must not be written there twice, once as its own and once
    // as the copy.
    recorder.log(u"only once"_s, BetaLogCategory::Session);
    QCOMPARE(lines(BetaLogCategory::Session).count(u"only once"_s), 1);
}

void TestRecorder::keepsLinesOfTheChosenLevel()
{
    // Levels build on each other: at VerboseUSB the line without a level and the verbose one pass,
    // while the one for ReproduceProblem is left out.
    recorder.setLevel(BetaLoggingLevel::VerboseUSB);
    recorder.log(u"normal"_s, BetaLogCategory::USB);
    recorder.log(u"verbose"_s, BetaLogCategory::USB, BetaLoggingLevel::VerboseUSB);
    recorder.log(u"all"_s, BetaLogCategory::USB, BetaLoggingLevel::ReproduceProblem);
    QCOMPARE(lines(BetaLogCategory::USB), QStringList({ u"normal"_s, u"verbose"_s }));
    QVERIFY(lines(BetaLogCategory::Session).contains(u"Logging-Stufe geändert: Verbose USB / NetMD"_s));
}

void TestRecorder::recordsNothingWhileOff()
{
    // Leaves a device in the snapshot, so that a call which wrongly clears something is noticed as
    // well as one that adds something.
    recorder.recordDevice(n710, u"Connect"_s);
    recorder.stopRecording();
    // Taken after the stop, so that the stop itself doesn't count as a difference.
    const BetaDiagnosticsSnapshot before = recorder.snapshot();

    recorder.log(u"x"_s, BetaLogCategory::USB);
    recorder.setLevel(BetaLoggingLevel::Normal);
    recorder.updateBetaID(betaID);
    recorder.recordUSBError(-7, u"x"_s, u"x"_s);
    recorder.recordHardwareError(u"x"_s, u"x"_s);
    recorder.recordNetMDError(u"x"_s);
    recorder.recordDevice(n510, u"Connect"_s);
    recorder.recordPrinter(u"x"_s, 1, 1);
    recorder.recordDisconnect();
    recorder.recordDisc({});
    recorder.recordOperation(u"x"_s, false, u"x"_s);
    recorder.recordTransferStart(u"SP"_s, {});
    recorder.recordTransferFinished(u"SP"_s, false, u"x"_s);

    // One comparison covers all the calls above, as each of them would otherwise change the
    // devices, the errors, the level or the size.
    QVERIFY(recorder.snapshot() == before);
    QVERIFY_EXCEPTION_THROWN(recorder.createReport(), DiagnosticsError);
}

void TestRecorder::staysCleanedUp()
{
    // The parent of the session's folder, which holds the reports too. It is asked for while the
    // session still runs.
    const QString folder = QFileInfo(recorder.currentSessionDirectory()).path();
    QVERIFY(QDir(folder).exists());
    recorder.cleanupTemporaryFiles();
    recorder.log(u"late"_s, BetaLogCategory::USB);
    QVERIFY(!QDir(folder).exists());

    // A folder that someone else deletes doesn't come back by a line either.
    recorder.beginSession(betaID, BetaLoggingLevel::Normal);
    // A single missing log is created again by the next line, as
    // writesToItsOwnLogAndTheSessionLog() shows, but a missing folder is not.
    QVERIFY(QDir(folder).removeRecursively());
    recorder.log(u"late"_s, BetaLogCategory::USB);
    QVERIFY(!QDir(folder).exists());
}

void TestRecorder::tellsDevicesOnce()
{
    // Five calls give four lines: the second repeats the first and is dropped, while another
    // event, another address or another device is told.
    recorder.recordDevice(n710, u"Connect"_s);
    recorder.recordDevice(n710, u"Connect"_s);
    recorder.recordDevice(n710, u"Reconnect"_s);
    BetaDiagnosticsRecorder::Device moved = n710;
    // The address changes from 7 to 8, so this counts as another connection although its line
    // reads like the first.
    moved.deviceAddress = 8;
    recorder.recordDevice(moved, u"Connect"_s);
    recorder.recordDevice(n510, u"Connect"_s);
    const QString connection = u"Connect: MZ-N710 054C:00C8 · Configuration 1 · Interface 0"_s;
    QCOMPARE(lines(BetaLogCategory::NetMD),
        QStringList({ connection, u"Reconnect: MZ-N710 054C:00C8 · Configuration 1 · Interface 0"_s,
            connection, u"Connect: MZ-N510 054C:0188 · Configuration 1 · Interface 0"_s }));
    // Sorted by name, not by time. The MZ-N710 is there once for each address; its reconnect adds
    // no entry.
    QCOMPARE(recorder.snapshot().devices, QStringList({ u"MZ-N510"_s, u"MZ-N710"_s, u"MZ-N710"_s }));
}

void TestRecorder::keepsTheNewestErrors()
{
    // The snapshot shows the last five of 21 errors, 17 to 21, with the paths in them already
    // replaced.
    for (int number = 1; number <= 21; ++number)
        recorder.recordNetMDError(u"Fehler %1 in /tmp/x"_s.arg(number));
    QCOMPARE(recorder.snapshot().errors,
        QStringList({ u"Fehler 17 in <path>"_s, u"Fehler 18 in <path>"_s, u"Fehler 19 in <path>"_s,
            u"Fehler 20 in <path>"_s, u"Fehler 21 in <path>"_s }));

    recorder.recordUSBError(-7, u"Kommando"_s, u"LIBUSB_ERROR_TIMEOUT"_s);
    recorder.recordUSBError(-4, u"Öffnen"_s, u"LIBUSB_ERROR_NO_DEVICE"_s);
    recorder.recordHardwareError(u"PRINTER-1"_s, u"Status"_s, -7, u"LIBUSB_ERROR_TIMEOUT"_s);
    recorder.recordHardwareError(u"PRINTER-1"_s, u"Suche"_s);
    // The four new errors push out 17 to 20, so Fehler 21 is still the first of the five and is
    // skipped here.
    QCOMPARE(recorder.snapshot().errors.mid(1),
        QStringList(
            { u"USB LIBUSB_ERROR_TIMEOUT (-7) · Kommando"_s, u"USB LIBUSB_ERROR_NO_DEVICE (-4) · Öffnen"_s,
                u"[PRINTER-1] Status · LIBUSB_ERROR_TIMEOUT · -7"_s, u"[PRINTER-1] Suche"_s }));
    // Both errors with -7 count as timeouts, the one from the hardware test too; the -4 doesn't.
    // The NetMD count goes on past the five errors that are kept, to 21.
    QVERIFY(summary().endsWith(u"\n\nUSB Timeouts: 2\nNetMD Errors: 21\n"_s));
}

void TestRecorder::describesHardwareWork()
{
    recorder.recordDisc({ 12, 2, true, {} });
    // Seconds in the order used, total, free: 4500 is 1:15:00 and 4800 is 1:20:00, while 300 is
    // 5:00, as hours are shown only when there are any. The disc before has no capacity and gets a
    // line that says so.
    recorder.recordDisc({ 1, 0, false, BetaDiagnosticsRecorder::Capacity { 4500, 4800, 300 } });
    recorder.recordOperation(u"Rename Disc"_s, true);
    recorder.recordDisconnect();
    QCOMPARE(lines(BetaLogCategory::NetMD),
        QStringList({ u"TOC gelesen · Tracks 12 · Gruppen 2 · Schreibschutz ja"_s,
            u"MiniDisc-Kapazität · vom Gerät nicht verfügbar"_s,
            u"TOC gelesen · Tracks 1 · Gruppen 0 · Schreibschutz nein"_s,
            u"MiniDisc-Kapazität · belegt 1:15:00 · gesamt 1:20:00 · frei 5:00"_s, u"Rename Disc: OK"_s,
            u"Disconnect erkannt"_s }));

    // Durations are cut to whole seconds, not rounded, and the total is added up before that:
    // 120.6 and 59.5 give 120 and 59, but together 180.1 and so 180, not 179. A missing bit rate
    // or sample rate reads unbekannt, a missing type stays blank.
    const BetaDiagnosticsRecorder::SourceTrack tracks[] { { u"FLAC"_s, u"flac"_s, {}, 44100.0, 120.6 },
        { {}, u"aac"_s, 256000, {}, 59.5 } };
    recorder.recordTransferStart(u"LP4"_s, tracks);
    recorder.recordTransferFinished(u"LP4"_s, false, u"Disc voll"_s);
    QCOMPARE(lines(BetaLogCategory::Transfer),
        QStringList({ u"Transfer gestartet · LP4 · 2 Tracks · 180 s"_s,
            u"Quelle · Typ flac · Codec flac · Bitrate unbekannt · Sample-Rate 44100 · Dauer 120 s"_s,
            u"Quelle · Typ  · Codec aac · Bitrate 256000 · Sample-Rate unbekannt · Dauer 59 s"_s,
            u"Transfer beendet · LP4 Transfer: FEHLER"_s }));
    // The reason of the failure is kept with the errors; the transfer's log line says only that it
    // failed.
    QCOMPARE(recorder.snapshot().errors, QStringList({ u"LP4 Transfer: Disc voll"_s }));
    // Results are sorted by name, not by time, and the disc that was read twice has one line.
    QVERIFY(
        summary().contains(u"\nDisconnect: OK\nLP4 Transfer: FEHLER\nRename Disc: OK\nTOC Read: OK\n\n"_s));
}

void TestRecorder::packsReport()
{
    recorder.recordDevice(n710, u"Connect"_s);
    recorder.recordPrinter(u"PRINTER-1"_s, 1, 4);
    recorder.recordDevice(n510, u"Connect"_s);
    // The report has to cope with a log that has vanished: its entry must still be there, but
    // empty.
    QVERIFY(QFile::remove(recorder.currentSessionDirectory() + u"/USB.log"_s));
    const BetaReport report = recorder.createReport();

    QCOMPARE(report.devices, QStringList({ u"Brother QL-560"_s, u"MZ-N510"_s, u"MZ-N710"_s }));
    // The first recorder in the sorted list, not the one connected first. The printer stands
    // before it in the list but is passed over, here and for the IDs.
    QCOMPARE(report.recorderModel, u"MZ-N510"_s);
    QCOMPARE(report.firstDeviceVIDPID, u"054C:0188"_s);

    const QFileInfo file(report.url.toLocalFile());
    QVERIFY(QRegularExpression(u"^Orvane-Diagnostics-"_s + betaID + u"-\\d{8}-\\d{6}\\.zip$"_s)
                .match(file.fileName())
                .hasMatch());
    QCOMPARE(report.byteCount, file.size());
    // Hidden files are listed too, so a temporary file left over from packing would show.
    QCOMPARE(file.dir().entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot),
        QStringList(file.fileName()));

    QStringList expectedNames;
    for (const BetaLogCategory category : allBetaLogCategories)
        expectedNames << fileName(category);
    // The archive's order is fixed: the logs as in allBetaLogCategories, then these four.
    expectedNames << u"AppInfo.json"_s << u"SystemInfo.json"_s << u"DeviceInfo.json"_s
                  << u"CompatibilityReport.txt"_s;
    QStringList names;
    for (const auto &[name, bytes] : readZip(file.filePath()))
        names << name;
    QCOMPARE(names, expectedNames);

    // Empty, not "missing", so the entry exists.
    QCOMPARE(readZipFile(file.filePath(), u"USB.log"_s), QByteArray());
    QVERIFY(readZipFile(file.filePath(), u"Printer.log"_s)
                .endsWith("] [PRINTER-1] Brother QL-560 gefunden · 04F9:2027\n"));
    const QJsonObject app = QJsonDocument::fromJson(readZipFile(file.filePath(), u"AppInfo.json"_s)).object();
    // QJsonObject gives its keys sorted. Comparing all of them also shows that nothing else is
    // told about the system's user.
    QCOMPARE(app.keys(),
        QStringList({ u"betaID"_s, u"build"_s, u"loggingLevel"_s, u"reportCreated"_s, u"sessionStarted"_s,
            u"version"_s }));
    const QDateTime created
        = QDateTime::fromString(app[u"reportCreated"].toString(), u"yyyy-MM-dd'T'HH:mm:ss'Z'"_s);
    QVERIFY(created.isValid());
    const QJsonArray devices
        = QJsonDocument::fromJson(readZipFile(file.filePath(), u"DeviceInfo.json"_s)).array();
    QCOMPARE(devices.size(), 3);
    // The whole object is compared, so the address on the bus must not be in it. Index 1 follows
    // the printer, as the devices are sorted by name here too.
    QCOMPARE(devices[1].toObject(),
        QJsonObject({ { u"model"_s, u"MZ-N510"_s }, { u"vendorID"_s, u"054C"_s },
            { u"productID"_s, u"0188"_s }, { u"configuration"_s, 1 }, { u"interface"_s, 0 } }));
    // Connect stands there once although two recorders were connected. All three values go into
    // one arg() call, so a percent sign within one of them is not taken for a placeholder.
    const QString expectedSummary
        = u"Diagnose-ID: 0A1B2C3D\nOrvane: %1\nSystem: %2\nArchitektur: %3\n\n"
          "Gerät:\nBrother QL-560\nVID: 04F9\nPID: 2027\n\nGerät:\nMZ-N510\nVID: 054C\nPID: 0188\n\n"
          "Gerät:\nMZ-N710\nVID: 054C\nPID: 00C8\n\nBrother QL-560: erkannt\nConnect: OK\n\n"
          "USB Timeouts: 0\nNetMD Errors: 0\n"_s.arg(
              Program::versionText(), Program::operatingSystem(), QSysInfo::buildCpuArchitecture());
    QCOMPARE(summary(), expectedSummary);
}

void TestRecorder::packsWhileOthersLog()
{
    std::atomic<bool> isDone = false;
    std::atomic<int> written = 0;
    const auto write = [&](BetaLogCategory category) {
        while (!isDone) {
            recorder.log(u"a line of text that ends with a full stop."_s, category);
            // Raised only after log() has returned, so the count covers lines that are already
            // written.
            ++written;
        }
    };
    std::thread usb(write, BetaLogCategory::USB);
    std::thread netMD(write, BetaLogCategory::NetMD);
    // One moment's picture: the session log has the lines of the others and each of them whole.
    QString fault;
    // A fault is kept as text and ends the loop. A QVERIFY in here would return with both threads
    // still running, and destroying a running std::thread ends the program.
    for (int round = 0; round < 5 && fault.isEmpty(); ++round) {
        const int before = written;
        // Waits for 100 more lines, so that each report is made while the logs are really growing.
        while (written < before + 100)
            std::this_thread::yield();
        const auto files = readZip(recorder.createReport().url.toLocalFile());
        // Entry 0 is the session log, 1 and 2 are the logs of the two threads. The session's
        // opening lines don't have this ending and aren't counted. An absent entry counts as 0.
        const auto lineCount = [&](int file) { return files.value(file).second.count(" full stop.\n"); };
        // An archive that can't be read stops at the first condition, with 0 lines, before
        // files[0] is touched.
        if (lineCount(0) < 100 || lineCount(0) != lineCount(1) + lineCount(2)
            || !files[0].second.endsWith('\n'))
            fault = u"round %1: %2 lines, %3 and %4"_s.arg(round)
                        .arg(lineCount(0))
                        .arg(lineCount(1))
                        .arg(lineCount(2));
    }
    // Must come before the joins, as the threads run until it is set.
    isDone = true;
    usb.join();
    netMD.join();
    QVERIFY2(fault.isEmpty(), qPrintable(fault));
}

void TestRecorder::leavesNothingOfAStoppedReport()
{
    std::stop_source source;
    // The stop is asked for before the report begins, so the outcome doesn't depend on timing.
    source.request_stop();
    QVERIFY_EXCEPTION_THROWN(recorder.createReport(source.get_token()), Cancelled);
    const QDir reports(QFileInfo(recorder.currentSessionDirectory()).path() + u"/Reports"_s);
    // A folder that doesn't exist gives an empty list as well; what counts is that no part of an
    // archive is left.
    QCOMPARE(reports.entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot), QStringList());
}

void TestRecorder::deletesOnRequest()
{
    const QDir folder(QFileInfo(recorder.currentSessionDirectory()).path());
    recorder.recordDevice(n710, u"Connect"_s);
    recorder.recordNetMDError(u"x"_s);
    recorder.createReport();

    // While recording is on, deleting begins a new session at once, with a single line that tells
    // of it.
    recorder.deleteDiagnostics();
    const BetaDiagnosticsSnapshot snapshot = recorder.snapshot();
    QCOMPARE(snapshot.devices, QStringList());
    QCOMPARE(snapshot.errors, QStringList());
    // The other logs of the new session are empty, so the session log makes up the whole size.
    QCOMPARE(snapshot.byteCount, QFileInfo(recorder.currentSessionDirectory() + u"/Session.log"_s).size());
    QCOMPARE(lines(BetaLogCategory::Session),
        QStringList({ u"Diagnosedaten auf Wunsch gelöscht; neue Aufzeichnung begonnen"_s }));
    // The folder with the report made above is gone, too.
    QCOMPARE(folder.entryList(QDir::Dirs | QDir::NoDotAndDotDot), QStringList({ u"CurrentSession"_s }));

    // With recording off, deleting must not begin a new session, so no folder is left at all.
    recorder.stopRecording();
    recorder.deleteDiagnostics();
    QCOMPARE(folder.entryList(QDir::Dirs | QDir::NoDotAndDotDot), QStringList());
    QCOMPARE(recorder.snapshot().byteCount, 0);
}

// Runs without a graphical application, so it needs no display.
QTEST_GUILESS_MAIN(TestRecorder)
#include "tst_recorder.moc"
