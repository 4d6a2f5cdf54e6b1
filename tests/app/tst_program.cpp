/*
 * Starts the built program as a child process and judges it from outside, by its exit, its output
 * and the files it leaves. Covered are the end by a signal, a second start beside a running one,
 * and a start with a damaged database. startProgram() takes the session log as the sign that the
 * program is up. The tests work on the data folder and database path that the program itself uses,
 * so they can't run side by side.
 */
#include "base/files.h"
#include "base/program.h"
#include "base/settings.h"
#include "library/database.h"
#include "webserver.h"

#include <QDir>
#include <QFileInfo>
#include <QProcess>
#include <QTest>

#include <csignal>

using namespace Orvane;
using namespace Qt::StringLiterals;

// Far more than an idle machine needs; a test waits so long only when it fails.
constexpr int patience = 60'000;

// The real program in a process of its own.
class TestProgram : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase() { Settings::standard().set(u"diagnostics.participation"_s, true); }

    void signalsEndItInOrder_data()
    {
        QTest::addColumn<int>("signal");
        QTest::newRow("SIGTERM") << SIGTERM;
        QTest::newRow("SIGINT") << SIGINT;
        QTest::newRow("SIGHUP") << SIGHUP;
    }

    void signalsEndItInOrder()
    {
        QFETCH(int, signal);
        QProcess program;
        startProgram(program);
        ::kill(pid_t(program.processId()), signal);
        QVERIFY(program.waitForFinished(patience));
        // A process that a signal kills outright is reported as CrashExit, so this holds only if
        // the program handles the signal itself.
        QCOMPARE(program.exitStatus(), QProcess::NormalExit);
        QCOMPARE(program.exitCode(), 0);
        QVERIFY(!QFileInfo::exists(diagnosticsFolder()));
    }

    void aSecondStartLeavesTheFirstAlone()
    {
        QProcess first;
        startProgram(first);
        QProcess second;
        second.start(QStringLiteral(ORVANE_PROGRAM), {});
        QVERIFY(second.waitForFinished(patience));
        QCOMPARE(second.exitCode(), 0);
        // The second start must end without clearing away the session of the first.
        QVERIFY(QFileInfo::exists(diagnosticsFolder() + u"/CurrentSession/Session.log"_s));
        QCOMPARE(first.state(), QProcess::Running);

        // After a crash nothing stands in the way of the next start.
        first.kill();
        QVERIFY(first.waitForFinished(patience));
        QProcess third;
        // Clears the folder that the killed program left, so the log it waits for is the third
        // one's own.
        startProgram(third);
        third.terminate();
        QVERIFY(third.waitForFinished(patience));
    }

    void aDamagedDatabaseEndsTheStart_data()
    {
        QTest::addColumn<bool>("opens");
        QTest::newRow("all of it") << false;
        QTest::newRow("the discs") << true;
    }

    void aDamagedDatabaseEndsTheStart()
    {
        QFETCH(bool, opens);
        WebServer updates;
        const QString database = OrvaneDatabase::userFile();
        // SQLite would apply a leftover write-ahead log to the file that is put in its place.
        for (const QString &end : { QString(), u"-wal"_s, u"-shm"_s })
            QFile::remove(database + end);
        QByteArray damaged = QByteArray("not a database ").repeated(1000);
        // Here the file header and the schema stay intact and only the root page of one table is
        // ruined, so the damage shows later than the opening.
        if (opens) {
            qint64 page = 0;
            {
                // The block closes the database before its file is read as plain bytes.
                const OrvaneDatabase whole(database);
                DatabaseConnection connection(whole);
                DatabaseQuery query(connection, u"SELECT rootpage FROM sqlite_schema WHERE name = 'MiniDisc'"_s);
                query.run();
                QVERIFY(query.next());
                query.read(page);
            }
            damaged = readWhole(database, 1 << 20);
            // SQLite counts pages from 1: with 4096 bytes each, page 3 begins at (3 - 1) * 4096 =
            // 8192.
            damaged.replace((page - 1) * 4096, 4096, QByteArray(4096, 'x'));
        }
        writeAtomically(database, damaged);

        QProcess program;
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert(u"ORVANE_UPDATE_MANIFEST_URL"_s, updates.address(u"/latest.json"_s));
        program.setProcessEnvironment(environment);
        program.setProcessChannelMode(QProcess::MergedChannels);
        program.start(QStringLiteral(ORVANE_PROGRAM), {});
        QByteArray log;
        // readAll() takes the output away, so it is collected across the repeated attempts.
        QTRY_VERIFY2_WITH_TIMEOUT(
            (log += program.readAll()).contains("Datenbank konnte nicht geöffnet werden: "), log.constData(),
            patience);
        // Gives anything that would wrongly go on starting the time to show up in the log or at
        // the server.
        QTest::qWait(1000);
        program.terminate();
        QVERIFY(program.waitForFinished(patience));
        QCOMPARE(program.exitCode(), 0);
        log += program.readAll();
        QVERIFY2(log.contains(database.toUtf8()), log.constData());
        QVERIFY2(!log.contains("Orvane gestartet") && !log.contains("libusb"), log.constData());
        QVERIFY(updates.requests.isEmpty());
        // The damaged file must still be there byte for byte, neither replaced nor repaired.
        QCOMPARE(readWhole(database, 1 << 20), damaged);
    }

private:
    static QString diagnosticsFolder() { return Program::dataFolder() + u"/BetaDiagnostics"_s; }

    // A timeout here fails the test but returns only from this function; the caller goes on.
    static void startProgram(QProcess &program)
    {
        QDir(diagnosticsFolder()).removeRecursively();
        program.setProcessChannelMode(QProcess::ForwardedChannels);
        program.start(QStringLiteral(ORVANE_PROGRAM), {});
        QTRY_VERIFY_WITH_TIMEOUT(
            QFileInfo::exists(diagnosticsFolder() + u"/CurrentSession/Session.log"_s), patience);
    }
};

QTEST_GUILESS_MAIN(TestProgram)
#include "tst_program.moc"
