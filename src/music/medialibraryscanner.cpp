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

struct Texts
{
    Q_DECLARE_TR_FUNCTIONS(MediaLibraryScanner)
};

// One run of either scan: reads several files at once and takes their records in the order of their visit.
class Scan
{
public:
    Scan(const AudioMetadataReading &reader, const std::stop_token &stop)
        : m_reader(reader)
        , m_stop(stop)
    {
    }

    // Files that wait for their turn are not read any more.
    ~Scan() { m_threads.clear(); }
    Q_DISABLE_COPY_MOVE(Scan)

    void visit(const QString &path)
    {
        throwIfStopped(m_stop);
        ++summary.progress.filesVisited;
        summary.progress.currentPath = path;
    }

    // A signature that is not the known one: the file has to be read.
    void read(
        const QString &path, const QString &relativePath, const MediaFileSignature &signature, bool isNew)
    {
        const auto readFile
            = [this, path, relativePath, signature] { return m_reader.read(path, relativePath, signature); };
        m_readings.push_back({ relativePath, isNew, QtConcurrent::run(&m_threads, readFile) });
    }

    bool isReading() const { return !m_readings.empty(); }

    // Enough files wait to keep all threads busy; more would only fill the memory.
    bool isReadingEnough() const { return m_readings.size() > std::size_t(4 * m_threads.maxThreadCount()); }

    void takeOldest()
    {
        throwIfStopped(m_stop);
        Reading reading = std::move(m_readings.front());
        m_readings.pop_front();
        try {
            MediaTrackMetadata record = MediaMetadataNormalizer::normalize(reading.record.takeResult());
            ++summary.progress.filesAnalyzed;
            ++(reading.isNew ? summary.progress.newFiles : summary.progress.changedFiles);
            summary.fallbackCount += record.usedFallbackMetadata;
            batch.records.push_back(std::move(record));
        } catch (const Cancelled &) {
            throw;
        } catch (const std::exception &error) {
            skip(reading.relativePath, error);
        }
    }

    void skip(const QString &relativePath, const std::exception &error)
    {
        ++summary.issueCount;
        logError(AppLogger::importData(), {},
            Texts::tr("Datei übersprungen: %1 – %2").arg(relativePath, describe(error)));
    }

    MediaScanSummary summary;
    MediaScanBatch batch;

private:
    struct Reading
    {
        QString relativePath;
        bool isNew = false;
        QFuture<MediaTrackMetadata> record;
    };

    const AudioMetadataReading &m_reader;
    const std::stop_token m_stop;
    std::deque<Reading> m_readings;
    QThreadPool m_threads;
};

QString withSlash(const QString &folder)
{
    const QString clean = QDir::cleanPath(folder);
    return clean.endsWith(u'/') ? clean : clean + u'/';
}

void checkFolder(const std::error_code &error, const QString &path)
{
    if (error) {
        throw FileError(Texts::tr("Der Ordner „%1“ konnte nicht gelesen werden: %2")
                            .arg(path, QString::fromLocal8Bit(error.message().c_str())));
    }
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
    const QHash<QString, MediaFileSignature> &manifest, const Persist &persist, const Progress &progress,
    const std::stop_token &stop) const
{
    Scan scan(*m_reader, stop);
    MediaScanProgress &counters = scan.summary.progress;
    scan.summary.seenRelativePaths.reserve(manifest.size());
    const auto takeRecord = [&] {
        scan.takeOldest();
        if (int(scan.batch.records.size()) >= batchSize) {
            persist(std::exchange(scan.batch, {}));
            progress(counters);
        }
    };

    // With the slash a chosen folder that is a symbolic link is entered; those below it are not.
    const QString folder = withSlash(root);
    std::error_code error;
    std::filesystem::recursive_directory_iterator entry(QFile::encodeName(folder).toStdString(), error);
    checkFolder(error, root);
    QString path = root;
    for (; entry != std::filesystem::recursive_directory_iterator();
         entry.increment(error), checkFolder(error, path)) {
        const std::string &name = entry->path().native();
        if (entry->path().filename().native().starts_with('.')) {
            entry.disable_recursion_pending();
            continue;
        }
        path = QFile::decodeName(name.c_str());
        scan.visit(path);
        if (AudioFileDetector::hasSupportedExtension(path)) {
            const QString relativePath = path.mid(folder.size());
            scan.summary.seenRelativePaths.insert(relativePath);
            try {
                if (!QByteArrayView(name).isValidUtf8())
                    throw FileError(Texts::tr("Der Name ist nicht in UTF-8 geschrieben."));
                const MediaFileStatus status = mediaFileStatus(path, SymbolicLinks::Keep);
                if (status.isRegularFile) {
                    ++counters.audioFilesFound;
                    const auto known = manifest.constFind(relativePath);
                    if (known != manifest.cend() && *known == status.signature)
                        ++counters.unchangedFiles;
                    else
                        scan.read(path, relativePath, status.signature, known == manifest.cend());
                }
            } catch (const Error &failure) {
                scan.skip(relativePath, failure);
            }
            while (scan.isReadingEnough())
                takeRecord();
        }
        if (counters.filesVisited % 25 == 0)
            progress(counters);
    }
    while (scan.isReading())
        takeRecord();
    if (!scan.batch.records.empty())
        persist(std::exchange(scan.batch, {}));
    progress(counters);
    return std::move(scan.summary);
}

MediaScanSummary MediaLibraryScanner::scanFiles(const QStringList &files, const QString &root,
    const SignatureLookup &existingSignature, const Persist &persist, const Progress &progress,
    const std::stop_token &stop) const
{
    Scan scan(*m_reader, stop);
    MediaScanProgress &counters = scan.summary.progress;
    for (const QString &path : files) {
        scan.visit(path);
        const QString name = relativePath(path, root);
        try {
            const MediaFileStatus status = mediaFileStatus(path);
            if (!status.isRegularFile || !AudioFileDetector::isSupported(path))
                continue;
            ++counters.audioFilesFound;
            const std::optional<MediaFileSignature> known = existingSignature(name);
            if (known == status.signature) {
                ++counters.unchangedFiles;
                scan.batch.unchangedRelativePaths.append(name);
            } else {
                scan.read(path, name, status.signature, !known);
            }
        } catch (const Error &failure) {
            scan.skip(name, failure);
        }
    }
    while (scan.isReading())
        scan.takeOldest();
    if (!scan.batch.records.empty() || !scan.batch.unchangedRelativePaths.isEmpty())
        persist(scan.batch);
    progress(counters);
    return std::move(scan.summary);
}

QString MediaLibraryScanner::relativePath(const QString &path, const QString &root)
{
    const QString file = QDir::cleanPath(path);
    const QString folder = withSlash(root);
    return file.startsWith(folder) ? file.mid(folder.size()) : QFileInfo(file).fileName();
}

} // namespace Orvane
