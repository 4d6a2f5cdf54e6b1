/*
 * Tests the file helpers on a real temporary folder, including on disks that lack certain
 * abilities. To that end statvfs(), renameat2() and link() are defined here, so that calls from
 * the code under test land in them. Three global switches decide whether they pass the call to the
 * kernel or behave like a poorer file system, and cleanup() turns all of them back on after every
 * test and data row. Tests that need foreign owners run in full only as root and are skipped
 * otherwise.
 */
#include "base/files.h"
#include "base/newid.h"
#include "base/partialfile.h"

#include <QDateTime>
#include <QDir>
#include <QTemporaryDir>
#include <QTest>

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <grp.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/statfs.h>
#include <sys/statvfs.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// What the disk can do; the three functions below stand before the system's own.
bool refusesWhileRenaming = true;
// When false, link() fails with EPERM, as on file systems without hard links.
bool hasSecondNames = true;
// When false, statvfs() still reports success but leaves all sizes at zero.
bool tellsItsSize = true;

} // namespace

extern "C" int statvfs(const char *path, struct statvfs *disk) noexcept
{
    // Calling statvfs() here would end up in this very function, so the numbers are taken from
    // statfs().
    struct statfs status = {};
    if (::statfs(path, &status) != 0)
        return -1;
    *disk = {};
    if (tellsItsSize) {
        disk->f_frsize = size_t(status.f_frsize);
        disk->f_blocks = status.f_blocks;
        disk->f_bavail = status.f_bavail;
    }
    return 0;
}

extern "C" int renameat2(int from, const char *source, int to, const char *target, unsigned flags) noexcept
{
    // File systems that don't know the flags answer with EINVAL. A plain rename, without flags,
    // works everywhere and is let through.
    if (flags != 0 && !refusesWhileRenaming) {
        errno = EINVAL;
        return -1;
    }
    // The system call is made directly, since the library's function of this name is the one
    // replaced here.
    return int(::syscall(SYS_renameat2, from, source, to, target, flags));
}

extern "C" int link(const char *source, const char *target) noexcept
{
    if (!hasSecondNames) {
        errno = EPERM;
        return -1;
    }
    return int(::syscall(SYS_linkat, AT_FDCWD, source, AT_FDCWD, target, 0));
}

class TestFiles : public QObject
{
    Q_OBJECT

private slots:
    void cleanup() { refusesWhileRenaming = hasSecondNames = tellsItsSize = true; }

    void unknownSpaceIsNotNone()
    {
        QVERIFY(freeSpace(QDir::tempPath()).value_or(0) > 0);
        // A disk of zero blocks means that the size is unknown. Taken for a full disk, it would
        // keep users from writing to a folder that has room.
        tellsItsSize = false;
        QVERIFY(!freeSpace(QDir::tempPath()));
        QVERIFY(!freeSpace(u"/nowhere"_s));
    }

    void movingNeverReplaces_data()
    {
        QTest::addColumn<bool>("refuses");
        QTest::addColumn<bool>("hasSecondNames");
        // The rows take away one means after the other: first the rename that refuses to replace,
        // then hard links as well. The result has to be the same in all three.
        QTest::newRow("disk of this system") << true << true;
        QTest::newRow("network folder") << false << true;
        QTest::newRow("USB stick") << false << false;
    }

    void movingNeverReplaces()
    {
        QFETCH(const bool, refuses);
        // This local hides the global of the same name, which is why the global is set with a
        // leading ::.
        QFETCH(const bool, hasSecondNames);
        refusesWhileRenaming = refuses;
        ::hasSecondNames = hasSecondNames;
        const QTemporaryDir folder;
        const QString source = folder.filePath(u"new"_s);
        const QString target = folder.filePath(u"Album.tar.gz"_s);
        writeAtomically(target, "old");
        writeAtomically(source, "new");

        // An existing target is an expected outcome and reported by false; a missing source,
        // further below, is an error and thrown.
        QVERIFY(!moveWithoutReplacing(source, target));
        QCOMPARE(readWhole(target, 10), "old");

        // Only the last extension stays behind the number, so "Album.tar.gz" becomes "Album.tar
        // (1).gz".
        QCOMPARE(moveToFreeName(source, target), folder.filePath(u"Album.tar (1).gz"_s));
        QVERIFY(!QFileInfo::exists(source));
        QCOMPARE(readWhole(folder.filePath(u"Album.tar (1).gz"_s), 10), "new");
        QVERIFY_EXCEPTION_THROWN(moveWithoutReplacing(source, folder.filePath(u"other"_s)), FileError);
        // A failed move must not leave an empty placeholder under the target's name either.
        QVERIFY(!QFileInfo::exists(folder.filePath(u"other"_s)));
    }

    void halfFilesAreNobodyElsesBusiness()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"Song.flac"_s);
        const auto mode = [](const QString &file) {
            struct stat status = {};
            ::stat(QFile::encodeName(file).constData(), &status);
            return status.st_mode & 0777;
        };
        writeAtomically(path, "as others see it");
        // What a new file normally gets depends on the umask of whoever runs the test, so it is
        // measured instead of assumed.
        const mode_t usual = mode(path);
        QFile::remove(path);
        const auto hidden
            = [&] { return QDir(folder.path()).entryList({ u".*.partial"_s }, QDir::Files | QDir::Hidden); };
        {
            PartialFile file(path);
            // While it is being written the file is readable by its owner alone; it gets its final
            // mode on the way to the target.
            QCOMPARE(mode(folder.filePath(hidden().value(0))), mode_t(0600));
            QVERIFY(file.moveToTarget());
        }
        QCOMPARE(mode(path), usual);
        ::chmod(QFile::encodeName(path).constData(), 0640);
        // A file that replaces another takes over its mode, here 0640, not the usual one.
        PartialFile(path).replaceTarget();
        QCOMPARE(mode(path), mode_t(0640));
    }

    void removesWhatKilledRunsLeft()
    {
        const QTemporaryDir folder;
        const auto leave = [&](const QString &name, int hours) {
            QFile file(folder.filePath(name));
            return file.open(QIODevice::WriteOnly)
                && file.setFileTime(
                    QDateTime::currentDateTime().addSecs(-3600 * hours), QFile::FileModificationTime);
        };
        const QString young = u'.' + newID() + u".partial"_s;
        const QString foreign = u".download.partial"_s;
        // Of the three, only the first may go: it bears a name of our own kind and is 30 hours
        // old. The one of 20 hours might still be in use, and the last has a foreign name,
        // whatever its age.
        QVERIFY(leave(u'.' + newID() + u".partial"_s, 30) && leave(young, 20) && leave(foreign, 30));
        PartialFile(folder.filePath(u"file"_s)).replaceTarget();
        QStringList left { u"file"_s, young, foreign };
        QStringList found = QDir(folder.path()).entryList(QDir::Files | QDir::Hidden);
        left.sort();
        found.sort();
        QCOMPARE(found, left);
    }

    void aGroupStaysThoughTheOwnerCannot()
    {
        if (::geteuid() != 0)
            QSKIP("Only root can give files away");
        const QTemporaryDir folder;
        const QByteArray path = QFile::encodeName(folder.filePath(u"file"_s));
        writeAtomically(folder.filePath(u"file"_s), "old");
        QCOMPARE(::chown(path.constData(), 12345, 23456), 0);
        // The folder goes to the user that the child becomes, who could otherwise not create a
        // file in it.
        QCOMPARE(::chown(QFile::encodeName(folder.path()).constData(), 34567, 23456), 0);
        const pid_t child = ::fork();
        // Giving up root can't be undone, so a child process does it. It leaves by _exit(),
        // because a normal return would run the destructor of the temporary folder and delete it
        // under the parent.
        if (child == 0) {
            const gid_t group = 23456;
            // The order matters: once setuid() has given up root, the groups can no longer be
            // changed. Group 23456 is only a supplementary one, so a new file doesn't get it by
            // itself.
            const bool isOther = ::setgroups(1, &group) == 0 && ::setgid(34567) == 0 && ::setuid(34567) == 0;
            if (isOther)
                PartialFile(folder.filePath(u"file"_s)).replaceTarget();
            ::_exit(isOther ? 0 : 1);
        }
        int result = 1;
        ::waitpid(child, &result, 0);
        QCOMPARE(result, 0);
        struct stat status = {};
        QCOMPARE(::stat(path.constData(), &status), 0);
        // The new file belongs to its writer, as only root could give it to the old owner. The
        // group can be kept, since the writer is a member.
        QCOMPARE(status.st_uid, uid_t(34567));
        QCOMPARE(status.st_gid, gid_t(23456));
    }

    void filesOfOthers()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"mine"_s);
        QVERIFY(!isOwnFile(path));
        writeAtomically(path, {});
        QVERIFY(isOwnFile(path));
        // A group of -1 leaves the group as it is.
        if (::chown(path.toLocal8Bit().constData(), 12345, gid_t(-1)) != 0)
            QSKIP("Only root can give files away");
        QVERIFY(!isOwnFile(path));
    }

    void numberedNames_data()
    {
        QTest::addColumn<QString>("path");
        QTest::addColumn<QString>("second");
        // The dot in the folder's name must not be taken for the start of an extension.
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
        // The second write replaces an existing file, which must not loosen the access.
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
        // By default this signal would end the process at the limit. Ignored, it lets the write
        // fail with an error like one on a full disk.
        std::signal(SIGXFSZ, SIG_IGN);
        rlimit before;
        ::getrlimit(RLIMIT_FSIZE, &before);
        // Only the soft limit is lowered. The hard one stays, since without root it could not be
        // raised again.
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
        // The limit is a bound, not a cut: three bytes with a limit of two are an error, never the
        // first two.
        QVERIFY_EXCEPTION_THROWN(readWhole(path, 2), FileError);
        QVERIFY_EXCEPTION_THROWN(readWhole(folder.filePath(u"missing"_s), 2), FileError);
        QVERIFY_EXCEPTION_THROWN(writeAtomically(path + u"/below"_s, ""), FileError);
        QVERIFY_EXCEPTION_THROWN(createFolder(path + u"/below"_s), FileError);
    }
};

QTEST_GUILESS_MAIN(TestFiles)
#include "tst_files.moc"
