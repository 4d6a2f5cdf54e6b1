#pragma once

#include "mediatrackmetadata.h"

#include <QCache>
#include <QMutex>

namespace Orvane {

// The cover that lies beside an album's files, read once for all of them.
class FolderArtwork
{
public:
    // Null when there is none. From any thread.
    QByteArray beside(const QString &audioFile);

    // The same bytes as another file of this folder had, when they are equal: one copy for an album.
    QByteArray shared(const QString &audioFile, const QByteArray &embedded);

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

    QMutex m_mutex;
    QCache<QString, Folder> m_folders;
    QByteArray m_lastEmbedded;
};

} // namespace Orvane
