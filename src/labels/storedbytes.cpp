/*
 * Reads ranges of an open file by position, and gives out bytes that lie either in such a file or
 * in a future. ReadableFile notes size and modification time when it opens; read() compares the
 * time again before it returns anything.
 */
#include "storedbytes.h"

#include "labelfileerror.h"

#include "base/files.h"

#include <cerrno>
#include <cstring>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

namespace {

struct stat status(const QFile &file)
{
    struct stat status = {};
    ::fstat(file.handle(), &status);
    return status;
}

qint64 changedAt(const struct stat &status)
{
    return qint64(status.st_mtim.tv_sec) * 1'000'000'000 + status.st_mtim.tv_nsec;
}

} // namespace

ReadableFile::ReadableFile(const QString &path)
    : m_file(path)
{
    if (!m_file.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        throw FileError::unreadable(path, m_file.errorString());
    const struct stat now = status(m_file);
    m_size = now.st_size;
    m_changedAt = changedAt(now);
}

QByteArray ReadableFile::read(qint64 start, qint64 size) const
{
    QByteArray bytes(size, Qt::Uninitialized);
    // pread may deliver less than was asked: of 100 bytes wanted, 60 may come, and the next turn
    // asks for 40 at start + 60. It leaves the file's position alone, so threads don't disturb
    // each other.
    for (qint64 done = 0; done < size;) {
        const ssize_t count
            = ::pread(m_file.handle(), bytes.data() + done, size_t(size - done), off_t(start + done));
        if (count < 0 && errno == EINTR)
            continue;
        if (count < 0)
            throw FileError::unreadable(m_file.fileName(), QString::fromLocal8Bit(std::strerror(errno)));
        // The file ends before the range does, so it has become shorter.
        if (count == 0)
            throw LabelFileError::changedMeanwhile(m_file.fileName());
        done += count;
    }
    // Compared after the loop, so that writing during it counts too.
    if (changedAt(status(m_file)) != m_changedAt)
        throw LabelFileError::changedMeanwhile(m_file.fileName());
    return bytes;
}

StoredBytes::StoredBytes(std::shared_ptr<const ReadableFile> file, qint64 start, qint64 size)
    : m_file(std::move(file))
    , m_start(start)
    , m_size(size)
{
}

StoredBytes::StoredBytes(QFuture<QByteArray> bytes)
    : m_made(std::move(bytes))
{
}

QByteArray StoredBytes::read() const { return m_file ? m_file->read(m_start, m_size) : m_made.result(); }

} // namespace Orvane
