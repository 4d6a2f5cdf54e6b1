#include "partialfile.h"

#include "files.h"
#include "newid.h"

#include <QDateTime>
#include <QDirIterator>
#include <QRegularExpression>

#include <cerrno>
#include <cstring>
#include <mutex>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

QString systemReason() { return QString::fromLocal8Bit(std::strerror(errno)); }

mode_t modeOfNewFiles()
{
    // The system's own function can't tell without changing it for all threads.
    static const mode_t mode = [] {
        QFile status(u"/proc/self/status"_s);
        const QByteArray text = status.open(QIODevice::ReadOnly) ? status.readAll() : QByteArray();
        static const QRegularExpression line(u"^Umask:\\s*([0-7]+)"_s, QRegularExpression::MultilineOption);
        const auto match = line.match(QString::fromLatin1(text));
        return mode_t(0666 & ~(match.hasMatch() ? match.captured(1).toUInt(nullptr, 8) : 0022u));
    }();
    return mode;
}

// Of runs that were killed. A young one may belong to a computer that is writing there now.
void removeLeftovers(const QString &folder)
{
    // Many files may follow one another into a folder that takes long to list.
    static std::mutex lock;
    static QString lastFolder;
    {
        const std::lock_guard holder(lock);
        if (std::exchange(lastFolder, folder) == folder)
            return;
    }
    static const QRegularExpression name(u"^\\.[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}\\.partial$"_s);
    const QDateTime yesterday = QDateTime::currentDateTime().addDays(-1);
    QDirIterator files(folder, { u".*.partial"_s }, QDir::Files | QDir::Hidden | QDir::NoSymLinks);
    while (files.hasNext()) {
        const QString path = files.next();
        if (name.match(files.fileName()).hasMatch() && files.fileInfo().lastModified() < yesterday
            && isOwnFile(path))
            QFile::remove(path);
    }
}

} // namespace

// The target's own name may already be as long as names can be, so it is no part of this one.
PartialFile::PartialFile(QString target)
    : m_target(std::move(target))
    , m_file(QFileInfo(m_target).path() + u"/."_s + newID() + u".partial"_s)
{
    removeLeftovers(QFileInfo(m_target).path());
    // What replaces a private file must not be public for a moment.
    if (!m_file.open(QIODevice::WriteOnly | QIODevice::NewOnly, QFile::ReadOwner | QFile::WriteOwner))
        fail(writeError(m_file));
}

PartialFile::~PartialFile()
{
    // By name: the file object refuses while it can't write what it still holds.
    if (m_file.isOpen())
        QFile::remove(m_file.fileName());
}

void PartialFile::write(const char *bytes, qint64 size)
{
    if (m_file.write(bytes, size) != size)
        fail(writeError(m_file));
}

void PartialFile::seek(qint64 position)
{
    if (!m_file.seek(position))
        fail(writeError(m_file));
}

void PartialFile::replaceTarget()
{
    struct stat old = {};
    const QByteArray target = QFile::encodeName(m_target);
    mode_t mode = modeOfNewFiles();
    if (::stat(target.constData(), &old) == 0) {
        mode = old.st_mode & 07777;
        // Another group than the old one may do no more than everybody.
        if (::fchown(m_file.handle(), uid_t(-1), old.st_gid) != 0)
            mode = (mode & ~mode_t(S_IRWXG)) | (mode & S_IRWXO) << 3;
        // Only root can give files away.
        if (::fchown(m_file.handle(), old.st_uid, gid_t(-1)) != 0)
            errno = 0;
    }
    finish(mode);
    if (::rename(QFile::encodeName(m_file.fileName()).constData(), target.constData()) != 0)
        fail(systemReason());
    settle();
}

bool PartialFile::moveToTarget()
{
    finish(modeOfNewFiles());
    if (!moveWithoutReplacing(m_file.fileName(), m_target))
        return false;
    settle();
    return true;
}

void PartialFile::moveToFreeName()
{
    finish(modeOfNewFiles());
    Orvane::moveToFreeName(m_file.fileName(), m_target);
    settle();
}

// The content must be on the disk before the name is, or a power cut leaves an empty file under it.
void PartialFile::finish(uint mode)
{
    // After the owner, whose change takes away from the mode. Many disks know no modes.
    if (::fchmod(m_file.handle(), mode) != 0)
        errno = 0;
    if (!m_file.flush())
        fail(writeError(m_file));
    if (::fsync(m_file.handle()) != 0 && errno != EINVAL)
        fail(systemReason());
}

void PartialFile::settle()
{
    m_file.close();
    flushFolder(QFileInfo(m_target).path());
}

void PartialFile::fail(const QString &reason) const { throw FileError::unwritable(m_target, reason); }

} // namespace Orvane
