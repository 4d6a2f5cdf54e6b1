/*
 * Copies an audio CD's sectors into an image, verifies it and describes it in three files beside
 * it. createBackup() checks destination and disc, then a Backup makes the folder, writes the image
 * under its partial name and compares the hash of what was read with that of the file. The image
 * gets its final name last, so an unverified one never bears it. An exception on the way, a stop
 * included, removes the folder if this backup made it, and goes on to the caller.
 */
#include "backupcreation.h"

#include "audiocdbackuperror.h"
#include "backupdescription.h"
#include "backuplog.h"

#include "base/files.h"
#include "base/partialfile.h"
#include "base/sha256.h"
#include "opticaldisc/sectorstream.h"

#include <QDir>
#include <QFileInfo>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

using namespace Qt::StringLiterals;
using BackupLog::record;

namespace {

// writeImage() counts after each block, so the flush interval has to be a multiple of this or its
// modulo might never hit zero.
constexpr int sectorsPerBlock = 16;
// 19 MB
constexpr int sectorsPerFlush = 512 * sectorsPerBlock;
// 1 MiB, which is also the most that is read between two looks at the stop token.
constexpr qint64 hashedAtOnce = 1 << 20;

// The last attempt has no retry after it. With three attempts the log would say "Retry 1/2",
// "Retry 2/2" and then the final failure.
void recordFailedRead(int attempt, int startLBA, const NativeCDSectorReaderError &error)
{
    const QString where = u"LBA %1 · "_s.arg(startLBA) + error.description();
    record(attempt < readAttempts ? u"READ CD Retry %1/%2 · "_s.arg(attempt).arg(readAttempts - 1) + where
                                  : u"READ CD endgültig fehlgeschlagen · "_s + where);
}

// Another disc is named as such; what else a drive says is for the log.
auto fromDisc(const auto &read)
{
    // Only the reader's errors are translated; a stop passes through as it is.
    try {
        return read();
    } catch (const NativeCDSectorReaderError &error) {
        if (error.kind() == NativeCDSectorReaderError::DiscChanged)
            throw;
        throw AudioCDBackupError::readFailed();
    }
}

// Reads what lies on the disk, not what the memory still holds of it.
QString hashOfFile(const QString &path, const std::stop_token &stop)
{
    // The cache can drop only pages that are already written back, so this relies on the fsync at
    // the end of writeImage().
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        throw FileError::unreadable(path, file.errorString());
    ::posix_fadvise(file.handle(), 0, 0, POSIX_FADV_DONTNEED);
    std::vector<char> chunk(hashedAtOnce);
    Sha256 hash;
    for (;;) {
        throwIfStopped(stop);
        // May return less than was asked for, so only that part is hashed. Zero is the end of the
        // file, a negative size an error.
        const qint64 size = file.read(chunk.data(), hashedAtOnce);
        if (size < 0)
            throw FileError::unreadable(path, file.errorString());
        if (size == 0)
            return hash.hex();
        hash.add(std::span(chunk).first(size_t(size)));
    }
}

// Doesn't replace a file that is already there; a refused move is reported as another, incomplete
// backup.
void writeNewFile(const QString &path, const QByteArray &content)
{
    PartialFile file(path);
    file.write(content);
    if (!file.moveToTarget())
        throw AudioCDBackupError::incompleteBackupExists();
}

// One attempt at one plan. It keeps references to what it is given, so all of that must outlive
// it, as the parameters of createBackup() do. A disc without a valid range already fails in the
// constructor, before there is a folder.
class Backup
{
public:
    Backup(const AudioCDBackupInspection &inspection, const NativeCDBackupSource &source,
        const AudioCDBackupPlan &plan, std::atomic<int> &processedSectors)
        : m_inspection(inspection)
        , m_source(source)
        , m_plan(plan)
        , m_range(backupRange(source.toc))
        , m_byteCount(qint64(m_range.count) * bytesPerSector)
        , m_processedSectors(processedSectors)
    {
    }

    AudioCDBackupResult create(NativeCDSectorReader &reader, const std::stop_token &stop);
    // After a failure.
    void removeFolder() const;

private:
    void createFolders();
    QString writeImage(NativeCDSectorReader &reader, const std::stop_token &stop);
    void showProgress(int sectors);
    void describe(const QString &hash) const;

    const AudioCDBackupInspection &m_inspection;
    const NativeCDBackupSource &m_source;
    const AudioCDBackupPlan &m_plan;
    // Has to stay before m_byteCount, which is initialized from it.
    const SectorRange m_range;
    const qint64 m_byteCount;
    std::atomic<int> &m_processedSectors;
    int m_nextPercent = 10;
    int m_failedReads = 0;
    // Set only if this attempt made the folder; removeFolder() deletes nothing without it.
    bool m_ownsFolder = false;
};

void Backup::createFolders()
{
    // Shared with the artist's other discs, so it stays even if this backup fails.
    createFolder(m_plan.artistPath());
    // Tries mkdir at once instead of looking first, as its result alone tells for certain who made
    // the folder. One that exists is used, but not owned.
    if (::mkdir(QFile::encodeName(m_plan.folderPath()).constData(), 0777) == 0)
        m_ownsFolder = true;
    else if (errno != EEXIST)
        throw FileError::unwritable(m_plan.folderPath(), QString::fromLocal8Bit(std::strerror(errno)));
}

AudioCDBackupResult Backup::create(NativeCDSectorReader &reader, const std::stop_token &stop)
{
    record(u"Backup gestartet · Disc-ID "_s + m_inspection.stableDiscID());
    record(
        u"First Track Start-LBA %1 · Lead-Out LBA %2"_s.arg(m_range.first).arg(m_source.toc.leadOutSector));
    record(u"Gesamtsektoren %1 · erwartete Gesamtgröße %2 Bytes · Blockgröße %3 Sektoren"_s.arg(m_range.count)
               .arg(m_byteCount)
               .arg(sectorsPerBlock));
    createFolders();
    const QString hash = writeImage(reader, stop);
    record(u"Backup-Read abgeschlossen · %1 Sektoren · %2 Bytes"_s.arg(m_range.count).arg(m_byteCount));

    const QString partialPath = m_plan.partialBinPath();
    // A wrong size shows without reading the whole file again, so it is asked first.
    if (QFileInfo(partialPath).size() != m_byteCount)
        throw AudioCDBackupError::verificationFailed();
    const QString hashOnDisk = hashOfFile(partialPath, stop);
    record(u"Hash der gelesenen Sektoren · "_s + hash);
    record(u"Hash der Datei · "_s + hashOnDisk);
    if (hash != hashOnDisk) {
        record(u"Verifikation fehlgeschlagen · Hashes unterscheiden sich"_s);
        throw AudioCDBackupError::verificationFailed();
    }
    record(u"Verifikation erfolgreich"_s);

    // The descriptions come before the final name, so a failure among them leaves no image that
    // looks finished.
    describe(hash);
    // The last chance to stop; after the move the backup counts as done.
    throwIfStopped(stop);
    if (!moveWithoutReplacing(partialPath, m_plan.binPath()))
        throw AudioCDBackupError::incompleteBackupExists();
    // The new names are kept in the folder and not in the files, so flushing the image alone
    // doesn't secure them.
    flushFolder(m_plan.folderPath());
    record(u"Backup finalisiert"_s);
    return { .folderPath = m_plan.folderPath(),
        .binPath = m_plan.binPath(),
        .artist = m_inspection.artist(),
        .album = m_inspection.album(),
        .trackCount = int(m_source.toc.tracks.size()),
        .byteCount = m_byteCount,
        .sha256 = hash };
}

QString Backup::writeImage(NativeCDSectorReader &reader, const std::stop_token &stop)
{
    QFile file(m_plan.partialBinPath());
    // NewOnly fails if a partial image exists, so that of another backup is not overwritten.
    if (!file.open(QIODevice::WriteOnly | QIODevice::NewOnly | QIODevice::Unbuffered))
        throw AudioCDBackupError::destinationUnavailable();
    const auto fail
        = [this](const QString &reason) { throw FileError::unwritable(m_plan.partialBinPath(), reason); };

    Sha256 hash;
    SectorStream sectors(reader, m_range, sectorsPerBlock, stop, recordFailedRead);
    const auto next = [&sectors] { return sectors.next(); };
    const auto compare = [&] { requireDiscWithRetries(reader, m_source.toc, stop); };
    int processed = 0;
    for (auto block = fromDisc(next); !block.empty(); block = fromDisc(next)) {
        // On a full disk, only the attempt to write nothing but the rest tells why it fails.
        for (auto rest = block; !rest.empty();) {
            // May take only part of the block; the loop goes on with the rest.
            const qint64 written = file.write(rest.data(), qint64(rest.size()));
            if (written <= 0)
                fail(writeError(file));
            rest = rest.subspan(size_t(written));
        }
        hash.add(block);
        processed += int(block.size()) / bytesPerSector;
        // The disk begins at once, or all of it would have to be waited for at the end.
        if (processed % sectorsPerFlush == 0)
            ::sync_file_range(file.handle(), 0, 0, SYNC_FILE_RANGE_WRITE);
        showProgress(processed);
    }
    m_failedReads = sectors.failedTries();
    // Compares the disc with the table of contents once more, as it might have been changed during
    // the read.
    fromDisc(compare);
    // A delayed write error shows up here at the latest, before the file is verified and renamed.
    if (::fsync(file.handle()) != 0)
        fail(QString::fromLocal8Bit(std::strerror(errno)));
    return hash.hex();
}

// Logs one line at most per call and then raises the mark by ten. With 100 sectors in blocks of
// 16, the lines say 16, 32, 48 and so on, while the mark moves to 20, 30, 40. The range is never
// empty, so the division holds.
void Backup::showProgress(int sectors)
{
    m_processedSectors = sectors;
    const int percent = int(qint64(sectors) * 100 / m_range.count);
    if (percent < m_nextPercent)
        return;
    record(u"Backup-Fortschritt %1 % · LBA %2"_s.arg(percent).arg(m_range.first + sectors));
    m_nextPercent += 10;
}

void Backup::describe(const QString &hash) const
{
    // The bare name goes into the cue sheet and the checksum file, so they still fit after the
    // folder is moved.
    const QString binName = QFileInfo(m_plan.binPath()).fileName();
    writeNewFile(m_plan.cuePath(), cueSheet(m_inspection, m_source.toc, binName).toUtf8());
    record(u"CUE erzeugt"_s);
    // As sha256sum writes and checks it.
    writeNewFile(m_plan.sha256Path(), QString(hash + u"  "_s + binName + u'\n').toUtf8());
    record(u".sha256 erzeugt"_s);
    // Every failed read that counts here was followed by another try.
    writeNewFile(m_plan.manifestPath(),
        backupManifest(m_inspection, m_source, m_plan, hash, m_failedReads, m_failedReads));
    record(u"backup.json erzeugt"_s);
}

void Backup::removeFolder() const
{
    // A failed cleanup is only logged, as the exception that led here is still on its way to the
    // caller.
    if (m_ownsFolder && !QDir(m_plan.folderPath()).removeRecursively())
        record(u"Backup-Cleanup fehlgeschlagen"_s);
}

} // namespace

// Gives the sectors from the first track to the lead-out, at least one. A first track at 150 and a
// lead-out at 200150 make 200000. The empty list is ruled out before front() is called, and a
// single data track refuses the whole disc.
SectorRange backupRange(const DiscTableOfContents &toc)
{
    if (toc.tracks.empty() || toc.tracks.front().startSector < 0
        || toc.tracks.front().startSector >= toc.leadOutSector)
        throw AudioCDBackupError::invalidTOC();
    if (!std::ranges::all_of(toc.tracks, &DiscTrack::isAudio))
        throw AudioCDBackupError::mixedMode();
    const int first = toc.tracks.front().startSector;
    return { .first = first, .count = toc.leadOutSector - first };
}

void checkBackupDestination(const AudioCDBackupPlan &plan, const DiscTableOfContents &toc)
{
    switch (plan.existingBackupState()) {
    case AudioCDBackupPresence::Complete:
        throw AudioCDBackupError::backupAlreadyExists();
    case AudioCDBackupPresence::Incomplete:
        throw AudioCDBackupError::incompleteBackupExists();
    case AudioCDBackupPresence::None:
        break;
    }
    // Where a disk is no longer mounted, its folder must not be made anew.
    if (!QFileInfo(plan.rootPath).isDir())
        throw AudioCDBackupError::destinationUnavailable();
    const qint64 neededBytes = qint64(backupRange(toc).count) * bytesPerSector;
    const std::optional<qint64> freeBytes = freeSpace(plan.rootPath);
    // Unknown free space is no hindrance; a full disk then shows while writing. Only the image is
    // counted, not the small files beside it.
    if (freeBytes && *freeBytes < neededBytes)
        throw AudioCDBackupError::notEnoughSpace(neededBytes, *freeBytes);
}

AudioCDBackupResult createBackup(Scsi &scsi, const AudioCDBackupInspection &inspection,
    const NativeCDBackupSource &source, const AudioCDBackupPlan &plan, std::atomic<int> &processedSectors,
    const std::stop_token &stop)
{
    // Asked again although the store has looked before, since the folder may have changed in the
    // meantime.
    checkBackupDestination(plan, source.toc);
    Backup backup(inspection, source, plan, processedSectors);
    NativeCDSectorReader reader(scsi, source.drive.path);
    // Stands before the try, as nothing has been created yet that would have to be removed.
    reader.requireDisc(source.toc, stop);
    try {
        return backup.create(reader, stop);
    } catch (...) {
        backup.removeFolder();
        throw;
    }
}

} // namespace Orvane
