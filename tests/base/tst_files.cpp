#include "base/files.h"

#include <QFileInfo>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <sys/resource.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestFiles : public QObject
{
    Q_OBJECT

private slots:
    void movingNeverReplaces()
    {
        const QTemporaryDir folder;
        const QString source = folder.filePath(u"new"_s);
        const QString target = folder.filePath(u"Album.tar.gz"_s);
        writeAtomically(target, "old");
        writeAtomically(source, "new");

        QVERIFY(!moveWithoutReplacing(source, target));
        QCOMPARE(readWhole(target, 10), "old");

        QCOMPARE(moveToFreeName(source, target), folder.filePath(u"Album.tar (1).gz"_s));
        QVERIFY(!QFileInfo::exists(source));
        QVERIFY_EXCEPTION_THROWN(moveWithoutReplacing(source, folder.filePath(u"other"_s)), FileError);
    }

    void filesOfOthers()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"mine"_s);
        QVERIFY(!isOwnFile(path));
        writeAtomically(path, {});
        QVERIFY(isOwnFile(path));
        if (::chown(path.toLocal8Bit().constData(), 12345, gid_t(-1)) != 0)
            QSKIP("Only root can give files away");
        QVERIFY(!isOwnFile(path));
    }

    void numberedNames_data()
    {
        QTest::addColumn<QString>("path");
        QTest::addColumn<QString>("second");
        QTest::newRow("extension") << u"/a.b/x.flac"_s << u"/a.b/x (2).flac"_s;
        QTest::newRow("no extension") << u"/a.b/x"_s << u"/a.b/x (2)"_s;
        QTest::newRow("hidden") << u"/a/.x"_s << u"/a/.x (2)"_s;
    }

    void numberedNames()
    {
        QFETCH(QString, path);
        QTEST(numberedPath(path, 2), "second");
    }

    void privateFilesBelongToTheUserAlone()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"id"_s);
        writeAtomically(path, "1", FileAccess::OnlyUser);
        writeAtomically(path, "2", FileAccess::OnlyUser);
        const auto others = QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther;
        QVERIFY(!(QFileInfo(path).permissions() & others));
        QCOMPARE(readWhole(path, 1), "2");
    }

    // A limit on the size of files stands for a full disk. Little is written only when the file is closed.
    void afterAFailedWriteTheOldFileStands_data()
    {
        QTest::addColumn<int>("size");
        QTest::newRow("small") << 10'000;
        QTest::newRow("large") << 1'000'000;
    }

    void afterAFailedWriteTheOldFileStands()
    {
        QFETCH(int, size);
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"file"_s);
        writeAtomically(path, "old");
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit before;
        ::getrlimit(RLIMIT_FSIZE, &before);
        const rlimit small { 5000, before.rlim_max };
        ::setrlimit(RLIMIT_FSIZE, &small);
        const auto restore = qScopeGuard([&] { ::setrlimit(RLIMIT_FSIZE, &before); });
        QVERIFY_EXCEPTION_THROWN(writeAtomically(path, QByteArray(size, 'x')), FileError);
        QCOMPARE(readWhole(path, 10), "old");
    }

    void failuresAreThrown()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"file"_s);
        writeAtomically(path, "123");
        QVERIFY_EXCEPTION_THROWN(readWhole(path, 2), FileError);
        QVERIFY_EXCEPTION_THROWN(readWhole(folder.filePath(u"missing"_s), 2), FileError);
        QVERIFY_EXCEPTION_THROWN(writeAtomically(path + u"/below"_s, ""), FileError);
        QVERIFY_EXCEPTION_THROWN(createFolder(path + u"/below"_s), FileError);
    }
};

QTEST_GUILESS_MAIN(TestFiles)
#include "tst_files.moc"
