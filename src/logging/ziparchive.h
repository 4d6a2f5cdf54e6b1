#pragma once

#include <QByteArray>
#include <QString>

#include <cstdio>
#include <memory>
#include <stop_token>
#include <vector>

namespace Orvane {

struct CloseFile
{
    void operator()(std::FILE *file) const { std::fclose(file); }
};

// One file of an archive: the bytes, or the first `length` bytes of an open file that may still grow.
struct ArchiveEntry
{
    QByteArray name;
    QByteArray bytes;
    std::unique_ptr<std::FILE, CloseFile> file;
    qint64 length = 0;
};

// Writes a ZIP file, replacing one that is there. Throws DiagnosticsError, or Cancelled when asked to stop.
void writeZipArchive(const QString &path, std::vector<ArchiveEntry> entries, const std::stop_token &stop);

} // namespace Orvane
