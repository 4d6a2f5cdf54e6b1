/*
 * Finds the cover picture for an audio file in its folder, or in the folder above when its own is
 * one disc of several. Folders already looked at stay in a cache and are checked against the
 * folder's and the cover's signatures at each call. Embedded pictures go through a small ring of
 * recent ones instead. One mutex guards both stores; it isn't held while the disk is read.
 */
#include "folderartwork.h"

#include "audioerror.h"
#include "base/files.h"
#include "mediafilestatus.h"

#include <QDir>
#include <QFileInfo>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// In bytes and inclusive. At about 25601 of the cache's 65536 kilobytes even such a cover fits;
// QCache drops at once what costs more than its whole limit.
constexpr qint64 largestCover = 25 * 1024 * 1024;

QString findCover(const QString &folder)
{
    static const QStringList names { u"cover.jpg"_s, u"cover.jpeg"_s, u"cover.png"_s, u"folder.jpg"_s,
        u"folder.png"_s, u"front.jpg"_s, u"front.png"_s };
    const QDir listing(folder);
    // The folder's sorted listing decides between several covers, not the order of the names
    // above.
    for (const QString &name : listing.entryList(QDir::Files, QDir::Name)) {
        if (names.contains(name.toLower()))
            return listing.filePath(name);
    }
    return {};
}

// The beginning is enough, as in "CD 2" or "Disk1"; no number is asked for.
bool isDiscFolder(const QString &name)
{
    const QString lower = name.toLower();
    return lower.startsWith(u"disc") || lower.startsWith(u"disk") || lower.startsWith(u"cd");
}

} // namespace

// For "Album/CD 2/01.flac" this looks in "Album/CD 2", then in "Album".
QByteArray FolderArtwork::beside(const QString &audioFile)
{
    const QString folder = QFileInfo(audioFile).absolutePath();
    const QByteArray cover = inFolder(folder);
    if (!cover.isNull() || !isDiscFolder(QFileInfo(folder).fileName()))
        return cover;
    return inFolder(QFileInfo(folder).absolutePath());
}

QByteArray FolderArtwork::embedded(const QByteArray &cover)
{
    if (cover.isEmpty())
        return {};
    const QMutexLocker locker(&m_mutex);
    const auto known = std::ranges::find(m_lastEmbedded, cover);
    if (known != m_lastEmbedded.end())
        return *known;
    // Overwrites the oldest of the 16 places. Tracks that hold the replaced picture keep their
    // shared data.
    m_nextEmbedded = (m_nextEmbedded + 1) % m_lastEmbedded.size();
    return m_lastEmbedded[m_nextEmbedded] = cover;
}

// A missing or unreadable cover never keeps a track from being read.
QByteArray FolderArtwork::inFolder(const QString &folder)
{
    try {
        // Taken before the folder is listed: if an entry comes in between, the stored time is
        // already outdated and the next call looks again.
        const qint64 modifiedAt = mediaFileStatus(folder).signature.modifiedAt;
        // A cover overwritten in place leaves the folder's time alone, hence the second signature.
        // A folder known to have no cover needs no second look.
        if (const std::optional<Folder> known = knownFolder(folder); known && known->modifiedAt == modifiedAt
            && (known->coverPath.isEmpty()
                || known->coverSignature == mediaFileStatus(known->coverPath).signature))
            return known->cover;

        Folder found { .modifiedAt = modifiedAt, .coverPath = findCover(folder) };
        if (!found.coverPath.isEmpty()) {
            found.coverSignature = mediaFileStatus(found.coverPath).signature;
            if (found.coverSignature.fileSize > 0 && found.coverSignature.fileSize <= largestCover)
                found.cover = readWhole(found.coverPath, largestCover);
        }
        const QMutexLocker locker(&m_mutex);
        // Another thread may have been faster; all tracks share one copy.
        if (const Folder *other = m_folders.object(folder); other && other->cover == found.cover)
            found.cover = other->cover;
        // The cache owns the folder from the insertion on and may delete it, so the result is held
        // apart. The 1 gives folders without a cover a cost as well: 300000 bytes cost 293.
        const QByteArray cover = found.cover;
        m_folders.insert(folder, new Folder(std::move(found)), 1 + cover.size() / 1024);
        return cover;
    } catch (const Error &) {
        return {};
    }
}

// Returns a copy, because another thread's insertion may delete the cached object once the lock is
// gone. The mutex isn't recursive, so callers must not hold it.
std::optional<FolderArtwork::Folder> FolderArtwork::knownFolder(const QString &folder)
{
    const QMutexLocker locker(&m_mutex);
    const Folder *known = m_folders.object(folder);
    return known ? std::optional(*known) : std::nullopt;
}

} // namespace Orvane
