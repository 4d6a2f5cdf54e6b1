#include "base/program.h"
#include "base/settings.h"

#include <QDir>
#include <QFileInfo>
#include <QProcess>
#include <QTest>

#include <csignal>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The real program in a process of its own.
class TestProgram : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase()
    {
        Settings::standard().set(u"diagnostics.participation"_s, true);
    }

    void signalsEndItInOrder_data()
    {
        QTest::addColumn<int>("signal");
        QTest::newRow("SIGTERM") << SIGTERM;
        QTest::newRow("SIGINT") << SIGINT;
    }

    void signalsEndItInOrder()
    {
        QFETCH(int, signal);
        QProcess program;
        startProgram(program);
        ::kill(pid_t(program.processId()), signal);
        QVERIFY(program.waitForFinished(5000));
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
        QVERIFY(second.waitForFinished(5000));
        QCOMPARE(second.exitCode(), 0);
        QVERIFY(QFileInfo::exists(diagnosticsFolder() + u"/CurrentSession/Session.log"_s));
        QCOMPARE(first.state(), QProcess::Running);

        // After a crash nothing stands in the way of the next start.
        first.kill();
        QVERIFY(first.waitForFinished());
        QProcess third;
        startProgram(third);
        third.terminate();
        QVERIFY(third.waitForFinished(5000));
    }

private:
    static QString diagnosticsFolder() { return Program::dataFolder() + u"/BetaDiagnostics"_s; }

    static void startProgram(QProcess &program)
    {
        QDir(diagnosticsFolder()).removeRecursively();
        program.setProcessChannelMode(QProcess::ForwardedChannels);
        program.start(QStringLiteral(ORVANE_PROGRAM), {});
        QTRY_VERIFY_WITH_TIMEOUT(QFileInfo::exists(diagnosticsFolder() + u"/CurrentSession/Session.log"_s), 10'000);
    }
};

QTEST_GUILESS_MAIN(TestProgram)
#include "tst_program.moc"
