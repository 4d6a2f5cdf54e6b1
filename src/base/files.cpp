/*
 * Reads, writes, moves and names files with Qt's classes and Linux system calls. Failed reads,
 * writes and moves end in a FileError with a text for the user. moveToFreeName() takes its names
 * from numberedPath() and lets moveWithoutReplacing() try them, whose false leads to the next
 * number. That rests on a move which fails when the target exists, so moveInTwoSteps() imitates
 * one where renameat2() can't do it.
 */
#include "files.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QSaveFile>
#include <QTextBoundaryFinder>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <unistd.h>

namespace Orvane {

namespace {

struct FilesTexts
{
    Q_DECLARE_TR_FUNCTIONS(Files)
};

[[noreturn]] void fail(const QString &text, const QString &path, const QString &reason)
{
    // Both in one call: with one arg() after the other, a "%2" in the path would be replaced by
    // the reason.
    throw FileError(text.arg(QDir::toNativeSeparators(path), reason));
}

// False, with the reason in errno, when it isn't done.
bool moveInTwoSteps(const char *source, const char *target)
{
    // link() fails when the target exists, so it never replaces anything. Until unlink() the file
    // has both names, and is never without one.
    if (::link(source, target) == 0) {
        ::unlink(source);
        return true;
    }
    if (errno == EEXIST)
        return false;
    // Nor has every one several names for a file. An empty file of our own keeps the name for the other.
    const int claim = ::open(target, O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (claim < 0)
        return false;
    ::close(claim);
    // Replaces only the empty file claimed above.
    if (::rename(source, target) == 0)
        return true;
    // unlink() may overwrite errno, which the caller still reads.
    const int reason = errno;
    ::unlink(target);
    errno = reason;
    return false;
}

} // namespace

FileError FileError::unreadable(const QString &path, const QString &reason)
{
    return FileError(
        FilesTexts::tr("„%1“ konnte nicht gelesen werden: %2").arg(QDir::toNativeSeparators(path), reason));
}

FileError FileError::unwritable(const QString &path, const QString &reason)
{
    return FileError(FilesTexts::tr("„%1“ konnte nicht geschrieben werden: %2")
                         .arg(QDir::toNativeSeparators(path), reason));
}

void writeAtomically(const QString &path, const QByteArray &bytes, FileAccess access)
{
    QSaveFile file(path);
    // The steps stop at the first failure. The permissions come before the content, so that it
    // isn't written under wider ones. Without a commit() the QSaveFile drops its temporary file
    // and leaves the target as it was.
    const bool isWritten = file.open(QIODevice::WriteOnly)
        && (access == FileAccess::Everyone || file.setPermissions(QFile::ReadOwner | QFile::WriteOwner))
        && file.write(bytes) == bytes.size()
        // Without it commit() writes the rest, and doesn't notice when there is no room for it.
        && file.flush() && file.commit();
    if (!isWritten)
        throw FileError::unwritable(path, writeError(file));
}

QString writeError(const QFileDevice &file)
{
    constexpr qint64 practicallyNothing = 100'000;
    // A disk that doesn't tell its space counts as having exactly the threshold, which is not
    // below it, and so gets Qt's own text.
    return freeSpace(QFileInfo(file.fileName()).path()).value_or(practicallyNothing) < practicallyNothing
        ? FilesTexts::tr("Auf dem Datenträger ist kein Platz mehr.")
        : file.errorString();
}

std::optional<qint64> freeSpace(const QString &folder)
{
    struct statvfs disk = {};
    if (::statvfs(QFile::encodeName(folder).constData(), &disk) != 0 || disk.f_blocks == 0)
        return std::nullopt;
    // f_bavail leaves out the blocks reserved for root and counts in units of f_frsize: 1000
    // blocks of 4096 bytes are 4'096'000 bytes.
    return qint64(disk.f_bavail) * qint64(disk.f_frsize);
}

QByteArray readWhole(const QString &path, qint64 limit)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly))
        throw FileError::unreadable(path, file.errorString());
    // One byte more than allowed tells a file that is too large, whatever size it claims.
    const QByteArray bytes = file.read(limit + 1);
    // A read that fails midway returns what it has so far, which would pass for the whole file.
    if (file.error() != QFileDevice::NoError)
        throw FileError::unreadable(path, file.errorString());
    if (bytes.size() > limit)
        throw FileError::unreadable(path, FilesTexts::tr("Die Datei ist zu groß."));
    return bytes;
}

bool isOwnFile(const QString &path)
{
    struct stat status
    {
    };
    // lstat() looks at a link itself, so a link that somebody else has put there doesn't count as
    // the user's, wherever it leads.
    return ::lstat(QFile::encodeName(path).constData(), &status) == 0 && status.st_uid == ::getuid();
}

QString shortened(const QString &name, qsizetype largestSize, int mostCharacters)
{
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, name);
    qsizetype end = 0;
    qsizetype room = largestSize;
    // Takes one grapheme after the other while its UTF-8 bytes fit. "Käse" with 3 bytes: K leaves
    // 2, ä leaves 0, s would leave -1, so "Kä" remains.
    for (qsizetype next; mostCharacters > 0 && (next = finder.toNextBoundary()) != -1; --mostCharacters) {
        room -= QStringView(name).sliced(end, next - end).toUtf8().size();
        if (room < 0)
            break;
        end = next;
    }
    // Goes on only when the very first grapheme was too large.
    if (end > 0 || room >= 0 || largestSize <= 0)
        return name.first(end);
    // A letter can have hundreds of accents, and this one has no room for all of its.
    QStringView letter = QStringView(name).first(std::min(finder.position(), largestSize));
    // Drops UTF-16 units from the end, but never leaves half a surrogate pair. An e with two
    // accents of 2 bytes each has 5 bytes; with room for 4 it keeps one accent.
    while (letter.toUtf8().size() > largestSize || (!letter.isEmpty() && letter.back().isHighSurrogate()))
        letter.chop(1);
    return letter.toString();
}

void createFolder(const QString &path)
{
    if (!QDir().mkpath(path))
        fail(FilesTexts::tr("Der Ordner „%1“ konnte nicht angelegt werden: %2"), path,
            QString::fromLocal8Bit(std::strerror(errno)));
}

void flushFolder(const QString &path)
{
    // Syncing a file doesn't save its entry in the folder; that takes a sync of the folder itself.
    // Failures are passed over.
    const int folder = ::open(QFile::encodeName(path).constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder >= 0) {
        ::fsync(folder);
        ::close(folder);
    }
}

bool moveWithoutReplacing(const QString &from, const QString &to)
{
    const QByteArray source = QFile::encodeName(from);
    const QByteArray target = QFile::encodeName(to);
    if (::renameat2(AT_FDCWD, source.constData(), AT_FDCWD, target.constData(), RENAME_NOREPLACE) == 0)
        return true;
    // Not every filesystem can refuse while it renames.
    if ((errno == EINVAL || errno == ENOSYS) && moveInTwoSteps(source.constData(), target.constData()))
        return true;
    // errno is that of the last attempt, whether renameat2() or moveInTwoSteps().
    if (errno == EEXIST)
        return false;
    fail(FilesTexts::tr("„%1“ konnte nicht an seinen Platz gebracht werden: %2"), to,
        QString::fromLocal8Bit(std::strerror(errno)));
}

QString moveToFreeName(const QString &from, const QString &wanted)
{
    for (int number = 0;; ++number) {
        const QString path = numberedPath(wanted, number);
        // The move itself is the test, so nobody can take the name between a check and the move.
        // Any other failure throws and so ends the loop.
        if (moveWithoutReplacing(from, path))
            return path;
    }
}

QString numberedPath(const QString &path, int number)
{
    if (number == 0)
        return path;
    const QFileInfo info(path);
    const QString suffix
        = info.completeBaseName().isEmpty() || info.suffix().isEmpty() ? QString() : u'.' + info.suffix();
    return path.chopped(suffix.size()) + QStringLiteral(" (%1)").arg(number) + suffix;
}

} // namespace Orvane
