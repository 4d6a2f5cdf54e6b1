/*
 * Reads a finished ZIP archive back into memory, so that the tests can compare its entries by
 * name, order and content.
 */
#pragma once

#include <QByteArray>
#include <QFile>
#include <QList>

#include <zip.h>

#include <utility>

// The archive's files in their order, by name; empty when it can't be read.
inline QList<std::pair<QString, QByteArray>> readZip(const QString &path)
{
    QList<std::pair<QString, QByteArray>> files;
    // ZIP_CHECKCONS makes libzip refuse an archive whose headers contradict each other.
    zip_t *archive = zip_open(QFile::encodeName(path).constData(), ZIP_RDONLY | ZIP_CHECKCONS, nullptr);
    if (!archive)
        return files;
    for (zip_int64_t index = 0; index < zip_get_num_entries(archive, 0); ++index) {
        zip_stat_t status;
        zip_stat_index(archive, zip_uint64_t(index), 0, &status);
        QByteArray bytes(qsizetype(status.size), '\0');
        zip_file_t *file = zip_fopen_index(archive, zip_uint64_t(index), 0);
        // A failed or short read puts a word in place of the content, so a comparison fails rather
        // than passing on zeros.
        if (!file || zip_fread(file, bytes.data(), status.size) != zip_int64_t(status.size))
            bytes = "unreadable";
        if (file)
            zip_fclose(file);
        files.append({ QString::fromUtf8(status.name), bytes });
    }
    zip_discard(archive);
    return files;
}

// "missing" tells an absent entry from an empty one.
inline QByteArray readZipFile(const QString &path, const QString &name)
{
    for (const auto &[fileName, bytes] : readZip(path)) {
        if (fileName == name)
            return bytes;
    }
    return "missing";
}
