/*
 * Tests the store that stands between the settings, the recorder and the desktop's programs:
 * consent, logging level, ID, and making, mailing and saving reports. The store works in the
 * background, so a test starts something and waits until the store says that it is done. Small
 * shell scripts in a temporary folder take the place of the desktop's programs and record or
 * refuse what they are asked. Creating a store begins the recording if the user has agreed, and
 * destroying it removes the diagnostics folder.
 */
#include "readzip.h"

#include "base/notice.h"
#include "base/program.h"
#include "base/settings.h"
#include "diagnostics/betadiagnosticsstore.h"
#include "diagnostics/betaidstore.h"

#include <QDir>
#include <QElapsedTimer>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Read directly from the settings, to see what the store has really saved there.
const QString participationKey = u"diagnostics.participation"_s;

// The order of the tests matters, as they share the settings: takesNoPartUnasked() needs them
// without an answer, and beginsAfresh() gives the consent that all the later tests build on.
class TestStore : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void takesNoPartUnasked();
    void beginsAfresh();
    void changesLevels();
    void keepsItsID();
    void preparesOneReportAtATime();
    void tellsWhyThereIsNoReport();
    void dropsReportOfDeletedDiagnostics();
    void endsWithinAMoment();
    void composesEmail();
    void offersTheFileWithoutMailProgram_data();
    void offersTheFileWithoutMailProgram();
    void savesReport();
    void tellsThatNoFileManagerOpens();

private:
    // Stands in for one of the desktop's programs.
    void installProgram(const QString &name, const QByteArray &script);
    void installHandlers(const QByteArray &mail, const QByteArray &web);
    static void fillLogs(qint64 size);
    static QString diagnosticsFolder() { return Program::dataFolder() + u"/BetaDiagnostics"_s; }

    // Declared before the settings, whose file lies in it.
    QTemporaryDir m_programs;
    Settings m_settings { m_programs.filePath(u"settings.conf"_s) };
};

void TestStore::installProgram(const QString &name, const QByteArray &script)
{
    // A later script of the same name replaces the earlier one, so a test can change how a program
    // behaves.
    QFile file(m_programs.filePath(name));
    QVERIFY(file.open(QIODevice::WriteOnly));
    file.write("#!/bin/sh\n" + script + '\n');
    file.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

void TestStore::installHandlers(const QByteArray &mail, const QByteArray &web)
{
    // Answers as the real xdg-mime does when asked for the default program of an address type,
    // whose name is the third argument and ends in /mailto or /https. An empty name prints a blank
    // line, which stands for no program.
    installProgram(
        u"xdg-mime"_s, "case $3 in */mailto) echo " + mail + ";; */https) echo " + web + ";; esac");
}

// Zeros take no room on the disk, yet time to pack: about a second for 200 MB.
void TestStore::fillLogs(qint64 size)
{
    QFile log(BetaDiagnosticsRecorder::shared().currentSessionDirectory() + u"/USB.log"_s);
    QVERIFY(log.open(QIODevice::WriteOnly));
    QVERIFY(log.resize(size));
}

void TestStore::initTestCase()
{
    // Nothing of this test reaches the desktop that it runs on.
    qputenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere");
    // The scripts' folder comes first, so they win over real programs of the same name. The
    // system's folders are still needed for what the scripts call, such as sleep.
    qputenv("PATH", m_programs.path().toUtf8() + ":/usr/bin:/bin");
}

void TestStore::takesNoPartUnasked()
{
    // Stands for data left over from before; a store without consent has to remove it.
    QVERIFY(QDir().mkpath(diagnosticsFolder() + u"/Reports"_s));
    BetaDiagnosticsStore store(m_settings);
    QVERIFY(!store.participation());
    QVERIFY(m_settings.contains(participationKey));
    // The fallback is true, so only a no that was really saved gives false here.
    QVERIFY(!m_settings.flag(participationKey, true));
    QVERIFY(!QDir(diagnosticsFolder()).exists());

    // Without consent the request is dropped without a word, not answered with an error.
    store.prepareReport(u"settings"_s);
    QVERIFY(!store.isPreparingReport());
    QVERIFY(store.errorMessage().isEmpty());
}

void TestStore::beginsAfresh()
{
    {
        // The inner block destroys this store, which has to take the recorded data with it.
        BetaDiagnosticsStore store(m_settings);
        store.chooseParticipation(true);
        store.setLoggingLevel(2);
        logLine(AppLogger::app(), BetaLogCategory::USB, u"old"_s);
        store.refreshSnapshot();
        QVERIFY(store.sessionSize() != u"0 Bytes"_s);
    }
    QVERIFY(!QDir(diagnosticsFolder()).exists());
    BetaDiagnosticsStore store(m_settings);
    QVERIFY(store.participation());
    // Consent outlives the store, but the level 2 chosen above doesn't: a new one begins at 0.
    QCOMPARE(store.loggingLevel(), 0);
    const BetaDiagnosticsSnapshot snapshot = BetaDiagnosticsRecorder::shared().snapshot();
    QVERIFY(snapshot.enabled);
    QCOMPARE(snapshot.level, BetaLoggingLevel::Normal);
    QCOMPARE(QFileInfo(diagnosticsFolder() + u"/CurrentSession/USB.log"_s).size(), 0);
}

void TestStore::changesLevels()
{
    BetaDiagnosticsStore store(m_settings);
    store.setLoggingLevel(2);
    store.setLoggingLevel(2);
    store.setLoggingLevel(3);
    // Level 3 doesn't exist and never shows up. The three calls leave level 2 and two lines about
    // it.
    QCOMPARE(store.loggingLevel(), 2);
    QFile log(diagnosticsFolder() + u"/CurrentSession/Session.log"_s);
    QVERIFY(log.open(QIODevice::ReadOnly));
    QCOMPARE(log.readAll().count("Logging-Stufe geändert: Problem reproduzieren\n"), 2);
}

void TestStore::keepsItsID()
{
    const QString path = Program::dataFolder() + u"/anonymous-beta-id"_s;
    const QString id = BetaDiagnosticsStore(m_settings).betaID();
    QVERIFY(QRegularExpression(u"^[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}$"_s).match(id).hasMatch());
    // The second store is a new object, so the same ID can only come from the file.
    QCOMPARE(BetaDiagnosticsStore(m_settings).betaID(), id);
    // Nobody but the owner may read or write the file; the mask leaves out the owner's own bits.
    QCOMPARE(QFile::permissions(path)
            & (QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther),
        0);

    BetaDiagnosticsStore store(m_settings);
    store.renewBetaID();
    QVERIFY(store.betaID() != id);
    // Renewing must write the new ID to the file as well, or the old one would be back at the next
    // start.
    QCOMPARE(BetaIDStore::loadOrCreate(), store.betaID());

    // Content that isn't an ID must be replaced, not used: the ID becomes part of the report's
    // file name, where a text with ../ would lead to another folder.
    for (const QByteArray &content : { QByteArray(), QByteArray("../../elsewhere") }) {
        QFile file(path);
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(content);
        file.close();
        const QString created = BetaIDStore::loadOrCreate();
        // 32 hexadecimal digits and four hyphens.
        QCOMPARE(created.size(), 36);
        // The replacement is saved too; otherwise each call would create another one.
        QCOMPARE(BetaIDStore::loadOrCreate(), created);
    }
}

void TestStore::preparesOneReportAtATime()
{
    BetaDiagnosticsStore store(m_settings);
    // Large enough that the first report is still being packed when the second is asked for.
    fillLogs(200'000'000);
    store.prepareReport(u"about"_s);
    QVERIFY(store.isPreparingReport());
    QVERIFY(!store.canPrepareReport());
    // Dropped, not queued: the requester stays about, and only one file is made.
    store.prepareReport(u"settings"_s);
    // Packing may take longer than the five seconds that QTRY_VERIFY waits by itself.
    QTRY_VERIFY_WITH_TIMEOUT(!store.isPreparingReport(), 60'000);
    QCOMPARE(store.requester(), u"about"_s);
    QCOMPARE(store.preparedReport().betaID, store.betaID());
    QVERIFY(!readZip(store.preparedReport().url.toLocalFile()).isEmpty());
    QVERIFY(store.canPrepareReport());
    QCOMPARE(QDir(diagnosticsFolder() + u"/Reports"_s).entryList(QDir::Files).size(), 1);
}

void TestStore::tellsWhyThereIsNoReport()
{
    BetaDiagnosticsStore store(m_settings);
    // A file with the folder's name keeps the folder from being created, so the report has to
    // fail.
    QFile inTheWay(diagnosticsFolder() + u"/Reports"_s);
    QVERIFY(inTheWay.open(QIODevice::WriteOnly));
    store.prepareReport(u"settings"_s);
    QTRY_VERIFY(!store.isPreparingReport());
    QVERIFY(!store.errorMessage().isEmpty());
    QVERIFY(!store.preparedReport().exists());
}

void TestStore::dropsReportOfDeletedDiagnostics()
{
    BetaDiagnosticsStore store(m_settings);
    // Takes many seconds to pack, so the deletion comes in the middle of it.
    fillLogs(4'000'000'000);
    store.prepareReport(u"settings"_s);
    const QString reports = diagnosticsFolder() + u"/Reports"_s;
    // Waits until packing has put something into the folder; before that there would be nothing to
    // stop.
    QTRY_VERIFY(!QDir(reports).isEmpty());
    store.deleteDiagnostics(u"settings"_s);
    // Comes true in time only if packing is stopped, not if it runs to its end.
    QTRY_VERIFY(!store.isPreparingReport());
    QVERIFY(!store.preparedReport().exists());
    // Stopping on request is not an error to tell the user about.
    QVERIFY2(store.errorMessage().isEmpty(), qPrintable(store.errorMessage()));
    QVERIFY(QDir(reports).isEmpty());
}

void TestStore::endsWithinAMoment()
{
    auto store = std::make_unique<BetaDiagnosticsStore>(m_settings);
    fillLogs(4'000'000'000);
    store->prepareReport(u"settings"_s);
    QTRY_VERIFY(!QDir(diagnosticsFolder() + u"/Reports"_s).isEmpty());
    QElapsedTimer timer;
    timer.start();
    // The destructor has to stop the packing and wait for its end; packing 4 GB to the end would
    // take far longer than the three seconds allowed.
    store.reset();
    QVERIFY2(timer.elapsed() < 3000, qPrintable(QString::number(timer.elapsed())));
    QVERIFY(!QDir(diagnosticsFolder()).exists());
}

void TestStore::composesEmail()
{
    BetaDiagnosticsStore store(m_settings);
    // The printer is recorded first, yet subject and text have to name the recorder.
    BetaDiagnosticsRecorder::shared().recordPrinter(u"PRINTER-1"_s, 1, 2);
    BetaDiagnosticsRecorder::shared().recordDevice({ u"MZ-N710"_s, 0x054C, 0x00C8, 1, 7 }, u"Connect"_s);
    store.prepareReport(u"settings"_s);
    QTRY_VERIFY(store.preparedReport().exists());
    // A copy, because the store gives up its report once the mail program has it, and the ID and
    // file name are needed below.
    const BetaReport report = store.preparedReport();

    // Stays open, like a mail program that was not running before.
    installHandlers("mail.desktop", "web.desktop");
    const QString arguments = m_programs.filePath(u"arguments"_s);
    // Writes its process ID and then each argument, with a zero byte after each, so that the line
    // breaks in the mail's text don't split it. With exec, sleep keeps that process ID, so the
    // test can end it later.
    installProgram(u"xdg-email"_s, "printf '%s\\0' $$ \"$@\" > '" + arguments.toUtf8() + "'; exec sleep 60");
    // Blank lines around the comment are cut off. The quotation marks and the $( ) in it must
    // arrive unchanged, which shows that no shell has read them.
    store.prepareEmail(u"\n Es knackt; $(touch x) \"so\"\n\n"_s);
    QVERIFY(store.isPreparingEmail());
    // The script runs on for a minute, so this comes true only if the store doesn't wait for it to
    // end.
    QTRY_VERIFY(!store.isPreparingEmail());
    QVERIFY(!store.preparedReport().exists());
    QVERIFY(store.fallbackMessage().isEmpty());

    QFile file(arguments);
    QVERIFY(file.open(QIODevice::ReadOnly));
    QStringList passed = QString::fromUtf8(file.readAll()).split(u'\0');
    // The zero byte after the last argument leaves an empty part at the end.
    passed.removeLast();
    // The user closes the mail program.
    QCOMPARE(::kill(passed.takeFirst().toInt(), SIGTERM), 0);
    const QString body
        = u"Hallo,\n\nanbei mein Diagnosebericht für Orvane.\n\nDiagnose-ID: %1\nApp-Version: %2\n"
          "System: %3\nNetMD-Gerät: MZ-N710\nVID/PID: 054C:00C8\n\nOptionaler Kommentar:\n"
          "Es knackt; $(touch x) \"so\"\n\nViele Grüße"_s.arg(
              report.betaID, Program::version(), Program::operatingSystem());
    // The subject has the first eight characters of the ID, the text has all of it.
    const QString subject
        = u"Orvane Diagnosebericht – MZ-N710 – %1 – %2"_s.arg(Program::version(), report.betaID.left(8));
    // The seventh argument, after --attach. It is a copy outside the diagnostics folder, so
    // removing that folder doesn't take the attachment away from the draft.
    const QString attachment = passed.value(6);
    QCOMPARE(QFileInfo(attachment).fileName(), report.url.fileName());
    // Nobody else can put anything in its place.
    const QFileInfo folder(QFileInfo(attachment).path());
    QVERIFY(folder.path() == QDir::tempPath() && !folder.permission(QFile::ReadOther | QFile::WriteOther));
    QCOMPARE(passed,
        QStringList({ u"--utf8"_s, u"--subject"_s, subject, u"--body"_s, body, u"--attach"_s,
            attachment, u"support@orvane.example"_s }));
    // The draft is sent later, perhaps when the program has long ended.
    BetaDiagnosticsRecorder::shared().cleanupTemporaryFiles();
    QVERIFY(QFile::exists(attachment));
    // The copy is meant to stay, so the test has to remove it itself.
    QVERIFY(QDir(folder.filePath()).removeRecursively());
}

void TestStore::offersTheFileWithoutMailProgram_data()
{
    QTest::addColumn<QByteArray>("mail");
    QTest::newRow("none") << QByteArray();
    // Here the web browser is also set for mail addresses, which counts as having no mail program.
    QTest::newRow("a browser") << QByteArray("web.desktop");
    QTest::newRow("one that fails") << QByteArray("mail.desktop");
}

void TestStore::offersTheFileWithoutMailProgram()
{
    QFETCH(QByteArray, mail);
    BetaDiagnosticsStore store(m_settings);
    store.prepareReport(u"settings"_s);
    QTRY_VERIFY(store.preparedReport().exists());
    installHandlers(mail, "web.desktop");
    // In the first two cases the script would report success, so the store has to find out by
    // asking for the handler, not by trying.
    installProgram(u"xdg-email"_s, mail == "mail.desktop" ? "exit 4" : "exit 0");
    store.prepareEmail({});
    QTRY_VERIFY(!store.isPreparingEmail());
    QVERIFY(store.fallbackMessage().endsWith(u" support@orvane.example."_s));
    // Unlike after a mail that worked, the report is kept, so that the user can save it and attach
    // it by hand.
    QVERIFY(store.preparedReport().exists());
}

void TestStore::savesReport()
{
    BetaDiagnosticsStore store(m_settings);
    store.prepareReport(u"settings"_s);
    QTRY_VERIFY(store.preparedReport().exists());
    const QString target = m_programs.filePath(u"Bericht.zip"_s);
    store.saveReport(QUrl::fromLocalFile(target));
    QTRY_VERIFY(QFile::exists(target));
    // Compared as soon as the file is there, so it must not appear under its name before it is
    // complete.
    QCOMPARE(readZip(target), readZip(store.preparedReport().url.toLocalFile()));

    // The folder doesn't exist, so saving fails, and the message has to name the place.
    store.saveReport(QUrl::fromLocalFile(u"/nowhere/Bericht.zip"_s));
    QTRY_VERIFY(store.errorMessage().contains(u"/nowhere/Bericht.zip"_s));
}

void TestStore::tellsThatNoFileManagerOpens()
{
    BetaDiagnosticsStore store(m_settings);
    // The notice is shared by the whole program, so an older text is cleared before the new one is
    // waited for.
    Notice::shared().dismiss();
    installProgram(u"xdg-open"_s, "exit 3");
    store.showDiagnostics();
    // The notice names the folder, so the user can still find it without a file manager.
    QTRY_VERIFY(Notice::shared().text().contains(diagnosticsFolder()));
}

QTEST_MAIN(TestStore)
#include "tst_store.moc"
