#pragma once

#include <QFile>
#include <QFuture>

#include <memory>

namespace Orvane {

// A file that stays readable as it was when it was opened, also when another one has taken its name. From any
// thread. Read rather than mapped: a failing disk is then an error, not the program's end.
class ReadableFile
{
public:
    // Throws a FileError.
    explicit ReadableFile(const QString &path);

    qint64 size() const { return m_size; }

    // Throws also when another program has written into the file: what is found there is something else then.
    QByteArray read(qint64 start, qint64 size) const;

private:
    QFile m_file;
    qint64 m_size = 0;
    qint64 m_changedAt = 0;
};

// A record's JSON text. It may be large, so it stays in the file that it was read from; one that is new is
// made on a worker.
class StoredBytes
{
public:
    StoredBytes() = default;
    StoredBytes(std::shared_ptr<const ReadableFile> file, qint64 start, qint64 size);
    explicit StoredBytes(QFuture<QByteArray> bytes);

    // Waits for bytes that are still being made. Throws whatever keeps them from being read or made.
    QByteArray read() const;

    // Whether they are the very same; equal texts made twice are not.
    bool operator==(const StoredBytes &) const = default;

private:
    std::shared_ptr<const ReadableFile> m_file;
    qint64 m_start = 0;
    qint64 m_size = 0;
    QFuture<QByteArray> m_made;
};

} // namespace Orvane
