#include "partialfile.h"

#include "files.h"
#include "newid.h"

#include <QFileInfo>

#include <cerrno>
#include <cstring>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

QString systemReason() { return QString::fromLocal8Bit(std::strerror(errno)); }

} // namespace

// The target's own name may already be as long as names can be, so it is no part of this one.
PartialFile::PartialFile(QString target)
    : m_target(std::move(target))
    , m_file(QFileInfo(m_target).path() + u"/."_s + newID() + u".partial"_s)
{
    if (!m_file.open(QIODevice::WriteOnly | QIODevice::NewOnly))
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
    if (::stat(target.constData(), &old) == 0) {
        // Only root can give files away; the mode comes last because a new owner changes it.
        if (::fchown(m_file.handle(), old.st_uid, old.st_gid) != 0)
            errno = 0;
        if (::fchmod(m_file.handle(), old.st_mode & 07777) != 0)
            fail(systemReason());
    }
    finish();
    if (::rename(QFile::encodeName(m_file.fileName()).constData(), target.constData()) != 0)
        fail(systemReason());
    settle();
}

bool PartialFile::moveToTarget()
{
    finish();
    if (!moveWithoutReplacing(m_file.fileName(), m_target))
        return false;
    settle();
    return true;
}

void PartialFile::moveToFreeName()
{
    finish();
    Orvane::moveToFreeName(m_file.fileName(), m_target);
    settle();
}

// The content must be on the disk before the name is, or a power cut leaves an empty file under it.
void PartialFile::finish()
{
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
