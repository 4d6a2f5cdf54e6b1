/*
 * Walks a folder tree or a given list of files and reads the tags of audio files whose signature
 * differs from the known one. The calling thread visits paths and queues files in a Scan, whose
 * thread pool looks at them in groups. The same thread later takes the groups in the order they
 * were started, so counters, batches and callbacks are touched by it alone. A file goes through
 * visit and then add or skip; finish comes last, empties the queue and gives the summary away.
 */
#include "medialibraryscanner.h"

#include "audio/audiofiledetector.h"
#include "audio/ffmpegmetadatareader.h"
#include "audio/mediafilestatus.h"
#include "audio/mediametadatanormalizer.h"
#include "base/files.h"
#include "logging/logging.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QtConcurrentRun>

#include <deque>
#include <filesystem>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct MediaLibraryScannerTexts
{
    Q_DECLARE_TR_FUNCTIONS(MediaLibraryScanner)
};

FileError nameError()
{
    return FileError(MediaLibraryScannerTexts::tr("Der Name ist nicht in UTF-8 geschrieben."));
}

FileError folderError(const QString &path, const QString &reason)
{
    return FileError(MediaLibraryScannerTexts::tr("Der Ordner „%1“ konnte nicht gelesen werden: %2")
                         .arg(path, reason));
}

// One run of either scan: looks at several files at once and takes the results in the order of their visit.
class Scan
{
public:
    // The reader and both callbacks are kept as references, so they must outlive the Scan. The
    // stop token is copied.
    Scan(const AudioMetadataReading &reader, SymbolicLinks links, int batchSize,
        const MediaLibraryScanner::Persist &persist, const MediaLibraryScanner::Progress &progress,
        const std::stop_token &stop)
        : m_reader(reader)
        , m_links(links)
        , m_batchSize(std::size_t(batchSize))
        , m_persist(persist)
        , m_progress(progress)
        , m_stop(stop)
    {
    }

    // Files that wait for their turn are not read any more.
    ~Scan() { m_threads.clear(); }
    // Tasks in the pool hold this object's address, so it must stay where it is.
    Q_DISABLE_COPY_MOVE(Scan)

    void visit(const QString &path)
    {
        // Throws before counting, so a stopped scan gets no further than the previous path.
        throwIfStopped(m_stop);
        ++summary.progress.filesVisited;
        summary.progress.currentPath = path;
    }

    // The file is read when its signature is not the known one.
    void add(const QString &path, const QString &relativePath, std::optional<MediaFileSignature> known)
    {
        // After the loop at most 8 groups of 50, that is 400 files, are in flight, with up to 49
        // more waiting in m_next.
        m_next.push_back({ path, relativePath, known });
        if (m_next.size() == groupSize)
            startNext();
        // Enough to keep all threads busy while a batch is being stored; more would only fill the memory.
        while (m_readings.size() > 8)
            takeOldest();
    }

    // Records a file or folder that is passed over and lets the scan go on. The summary gets the
    // full path, the log the relative one.
    void skip(const QString &path, const QString &relativePath, const QString &reason)
    {
        summary.issues << path + u": "_s + reason;
        logError(AppLogger::importData(), {},
            MediaLibraryScannerTexts::tr("Übersprungen: %1 – %2").arg(relativePath, reason));
    }

    MediaScanSummary finish()
    {
        // The last group is usually smaller than groupSize. It may even be empty and then ends
        // without work.
        startNext();
        while (!m_readings.empty())
            takeOldest();
        // A batch without records can still carry the paths of unchanged files, so both lists are
        // checked.
        if (!m_batch.records.empty() || !m_batch.unchangedRelativePaths.isEmpty())
            m_persist(m_batch);
        m_progress(summary.progress);
        // The summary is a member, which a plain return would copy. The Scan is used up
        // afterwards.
        return std::move(summary);
    }

    MediaScanSummary summary;

private:
    struct File
    {
        QString path;
        QString relativePath;
        // Empty for a file that is not in the index yet.
        std::optional<MediaFileSignature> known;
        // Found out by looking at it.
        bool isRegularFile = false;
        // Set when the file was new or changed and could be read.
        std::optional<MediaTrackMetadata> record;
        QString failure;
    };

    // Waking a thread costs more than reading a file.
    static constexpr std::size_t groupSize = 50;

    void startNext()
    {
        // The exchange leaves m_next empty for the next group, and the task owns its files alone.
        // It is mutable because looking at a file fills in its result.
        const auto lookAt = [this, files = std::exchange(m_next, {})]() mutable {
            for (File &file : files) {
                // The rest of the group stays unseen here. takeOldest checks the stop token before
                // it uses the results, so half a group is never counted.
                if (m_stop.stop_requested())
                    break;
                look(file);
            }
            return std::move(files);
        };
        m_readings.push_back(QtConcurrent::run(&m_threads, lookAt));
    }

    // Runs on a pool thread, several at a time. It writes to its own file only, while m_reader is
    // shared by the running groups and must allow parallel reads.
    void look(File &file) const
    {
        try {
            const MediaFileStatus status = mediaFileStatus(file.path, m_links);
            file.isRegularFile = status.isRegularFile;
            // A known value that is empty differs from every signature, so a new file takes the
            // same way as a changed one.
            if (file.isRegularFile && file.known != status.signature)
                file.record = MediaMetadataNormalizer::normalize(
                    m_reader.read(file.path, file.relativePath, status.signature));
        } catch (const std::exception &error) {
            // The text is kept for the calling thread. An exception leaving the task would cost
            // the whole group instead of one file.
            file.failure = describe(error);
        }
    }

    void takeOldest()
    {
        // Waits until the oldest group is done, even if a later one is ready, which keeps the
        // order of the visit.
        std::vector<File> files = m_readings.front().takeResult();
        // Not all of them may have been looked at.
        throwIfStopped(m_stop);
        m_readings.pop_front();
        std::ranges::for_each(files, [this](File &file) { take(file); });
    }

    void take(File &file)
    {
        MediaScanProgress &counters = summary.progress;
        counters.audioFilesFound += file.isRegularFile;
        // Null, not empty, means that nothing failed.
        if (!file.failure.isNull()) {
            skip(file.path, file.relativePath, file.failure);
        } else if (file.record) {
            ++counters.filesAnalyzed;
            ++(file.known ? counters.changedFiles : counters.newFiles);
            summary.fallbackCount += file.record->usedFallbackMetadata;
            // Moved out, as the File is dropped right after this.
            m_batch.records.push_back(std::move(*file.record));
            // Only records fill a batch; unchanged paths ride along. With a size of 200 the 200th
            // record hands it over.
            if (m_batch.records.size() < m_batchSize)
                return;
            // The exchange starts a fresh batch before the callback runs, so no record is handed
            // over twice.
            m_persist(std::exchange(m_batch, {}));
            m_progress(counters);
        } else if (file.isRegularFile) {
            // Something that is neither a regular file nor a failure matches no branch and is left
            // out of the counters.
            ++counters.unchangedFiles;
            // Only scanFiles follows links, and it reports unchanged files through the batch. A
            // folder scan tells what is still there through seenRelativePaths.
            if (m_links == SymbolicLinks::Follow)
                m_batch.unchangedRelativePaths << file.relativePath;
        }
    }

    const AudioMetadataReading &m_reader;
    const SymbolicLinks m_links;
    const std::size_t m_batchSize;
    const MediaLibraryScanner::Persist &m_persist;
    const MediaLibraryScanner::Progress &m_progress;
    const std::stop_token m_stop;
    MediaScanBatch m_batch;
    std::vector<File> m_next;
    std::deque<QFuture<std::vector<File>>> m_readings;
    // Declared last and so destroyed first: the pool's destructor waits for running tasks, which
    // still use the members above.
    QThreadPool m_threads;
};

// The slash keeps a prefix test honest: "/music/" does not match "/music2/01.flac". The root "/"
// already ends with one and stays as it is.
QString withSlash(const QString &folder)
{
    const QString clean = QDir::cleanPath(folder);
    return clean.endsWith(u'/') ? clean : clean + u'/';
}

} // namespace

MediaLibraryScanner::MediaLibraryScanner()
    : MediaLibraryScanner(std::make_shared<FFmpegMetadataReader>())
{
}

MediaLibraryScanner::MediaLibraryScanner(std::shared_ptr<const AudioMetadataReading> reader)
    : m_reader(std::move(reader))
{
}

MediaScanSummary MediaLibraryScanner::scanBatched(const QString &root, int batchSize,
    const QHash<QString, MediaFileSignature> &manifest, const QStringList &otherSources,
    const Persist &persist, const Progress &progress, const std::stop_token &stop) const
{
    Scan scan(*m_reader, SymbolicLinks::Keep, batchSize, persist, progress, stop);
    // At least the known files are expected again.
    scan.summary.seenRelativePaths.reserve(manifest.size());
    // With the slash a chosen folder that is a symbolic link is entered; those below it are not.
    const QString top = withSlash(root);
    QStringList folders { top };
    while (!folders.isEmpty()) {
        // Taking the last one makes the list a stack: the subfolder found last is entered first,
        // without recursion.
        const QString folder = folders.takeLast();
        std::error_code error;
        // Errors come back in the variable instead of as exceptions. A failed open or increment
        // ends the loop and is dealt with below it.
        std::filesystem::directory_iterator entry(QFile::encodeName(folder).toStdString(), error);
        for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
            const std::string name = entry->path().filename().native();
            // Hidden entries are dropped before the visit and don't appear in the progress.
            if (name.starts_with('.'))
                continue;
            const QString path = folder + QFile::decodeName(name.c_str());
            // Below "/m/" the path "/m/A/01.flac" becomes "A/01.flac", the form the manifest uses
            // for its keys.
            const QString relativePath = path.mid(top.size());
            scan.visit(path);
            std::error_code unknownType;
            // is_directory follows links, so the second test is what keeps linked folders out, and
            // with them endless loops.
            const bool isFolder = entry->is_directory(unknownType) && !entry->is_symlink(unknownType);
            const bool isAudio = !isFolder && AudioFileDetector::hasSupportedExtension(path);
            // Noted before the name is checked or the file is read, so one that is skipped later
            // still counts as present.
            if (isAudio)
                scan.summary.seenRelativePaths.insert(relativePath);
            // Checked on the raw bytes, since decoding has already replaced what was invalid in
            // the path.
            if ((isFolder || isAudio) && !QByteArrayView(name).isValidUtf8()) {
                scan.skip(path, relativePath, nameError().description());
            } else if (isAudio) {
                const auto known = manifest.constFind(relativePath);
                // A file missing from the manifest gets no signature and is therefore read as a
                // new one.
                scan.add(path, relativePath, known == manifest.cend() ? std::nullopt : std::optional(*known));
            } else if (isFolder && !otherSources.contains(relativePath)) {
                folders << path + u'/';
            }
            if (scan.summary.progress.filesVisited % 25 == 0)
                progress(scan.summary.progress);
        }
        if (!error)
            continue;
        const QString reason = QString::fromLocal8Bit(error.message().c_str());
        // Without its root the scan knows nothing about what exists, so it ends with an error. An
        // unreadable folder further down is only reported, and the walk goes on.
        if (folder == top)
            throw folderError(folder, reason);
        // Cuts off the root and the closing slash: "/m/A/B/" below "/m/" becomes "A/B".
        const QString relativePath = folder.mid(top.size()).chopped(1);
        scan.skip(folder, relativePath, reason);
        scan.summary.unreadableFolders << relativePath;
    }
    return scan.finish();
}

MediaScanSummary MediaLibraryScanner::scanFiles(const QStringList &files, const QString &root,
    const SignatureLookup &existingSignature, const Persist &persist, const Progress &progress,
    const std::stop_token &stop) const
{
    // A batch of this size never fills up, so finish hands everything over at once.
    Scan scan(*m_reader, SymbolicLinks::Follow, std::numeric_limits<int>::max(), persist, progress, stop);
    for (const QString &path : files) {
        scan.visit(path);
        const QString name = relativePath(path, root);
        // Unsupported files count as visited only and reach neither the batch nor the issues.
        if (AudioFileDetector::isSupported(path))
            scan.add(path, name, existingSignature(name));
    }
    return scan.finish();
}

QString MediaLibraryScanner::relativePath(const QString &path, const QString &root)
{
    const QString file = QDir::cleanPath(path);
    const QString folder = withSlash(root);
    // With the root "/m", "/m/A/01.flac" gives "A/01.flac", while "/x/01.flac" gives "01.flac".
    return file.startsWith(folder) ? file.mid(folder.size()) : QFileInfo(file).fileName();
}

} // namespace Orvane
