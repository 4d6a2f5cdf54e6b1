#pragma once

#include "mediatrackmetadata.h"

#include <QCache>
#include <QMutex>

#include <array>

namespace Orvane {

// The cover that lies beside an album's files, read once for all of them.
class FolderArtwork
{
public:
    // Null when there is none. From any thread.
    QByteArray beside(const QString &audioFile);

    // An embedded cover, null for none. Files that carry the same picture share one copy of it.
    QByteArray embedded(const QByteArray &cover);

private:
    struct Folder
    {
        // Changes when an entry comes, goes or is renamed.
        qint64 modifiedAt = 0;
        QString coverPath;
        MediaFileSignature coverSignature;
        QByteArray cover;
    };

    QByteArray inFolder(const QString &folder);
    std::optional<Folder> knownFolder(const QString &folder);

    QMutex m_mutex;
    // Costs are in kilobytes.
    QCache<QString, Folder> m_folders { 64 * 1024 };
    // One for each thread that reads an album.
    std::array<QByteArray, 16> m_lastEmbedded;
    std::size_t m_nextEmbedded = 0;
};

} // namespace Orvane
