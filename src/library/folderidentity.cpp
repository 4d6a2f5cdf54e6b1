#include "folderidentity.h"

#include <QDir>
#include <QStorageInfo>

#include <sys/stat.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// A disk's own id, since its device name changes from one connection to the next; a network drive's address.
QString filesystemIdentity(const QString &path)
{
    const QString device = QString::fromUtf8(QStorageInfo(path).device());
    const QString target = QFileInfo(device).canonicalFilePath();
    if (!target.isEmpty()) {
        for (const QFileInfo &link : QDir(u"/dev/disk/by-uuid"_s).entryInfoList(QDir::System | QDir::Files)) {
            if (link.canonicalFilePath() == target)
                return link.fileName();
        }
    }
    return device;
}

} // namespace

std::optional<FolderIdentity> folderIdentity(const QString &path)
{
    struct stat status;
    if (::stat(QFile::encodeName(path).constData(), &status) != 0 || !S_ISDIR(status.st_mode))
        return {};
    // Some filesystems give their file numbers anew at each
    // connection; the time of birth tells such folders apart.
    const qint64 birth = QFileInfo(path).birthTime().toMSecsSinceEpoch();
    return FolderIdentity { filesystemIdentity(path), u"%1 %2"_s.arg(status.st_ino).arg(birth) };
}

std::optional<QString> findFolder(const QString &lastKnownPath, const FolderIdentity &identity)
{
    const auto there = folderIdentity(lastKnownPath);
    if (there && there->filesystem == identity.filesystem)
        return lastKnownPath;
    const QDir parent = QFileInfo(lastKnownPath).dir();
    for (const QFileInfo &sibling : parent.entryInfoList(QDir::Dirs | QDir::Hidden | QDir::NoDotAndDotDot)) {
        if (folderIdentity(sibling.filePath()) == identity)
            return sibling.filePath();
    }
    return {};
}

} // namespace Orvane
