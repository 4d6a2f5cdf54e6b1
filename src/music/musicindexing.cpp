/*
 * Connects the scanner with the repository: it looks up the known signatures, lets the scanner
 * compare and read, and stores the batches under one start time per run. A source is scanned as a
 * whole and then finished or abandoned. Single files are first assigned to the innermost source
 * that holds them and then imported through importFiles, whether they were just ripped or just
 * edited.
 */
#include "musicindexing.h"

#include "logging/logging.h"

#include <QDir>
#include <QFileInfo>

#include <algorithm>

namespace Orvane::MusicIndexing {

using namespace Qt::StringLiterals;

namespace {

// Counts files whose tags were read; unchanged ones don't fill a batch.
constexpr int batchSize = 200;

struct MusicIndexingTexts
{
    Q_DECLARE_TR_FUNCTIONS(MusicIndexing)
};

// Compares text only, so the files must already be cleaned paths. The added slash keeps "/m/Jazz"
// from holding "/m/Jazz2/01.flac". An empty list is held by every folder.
bool holdsAll(const QString &folder, const QStringList &files)
{
    const QString clean = QDir::cleanPath(folder);
    const QString start = clean.endsWith(u'/') ? clean : clean + u'/';
    return std::ranges::all_of(files, [&](const QString &file) { return file.startsWith(start); });
}

// All sources that hold the same file lie inside one another, so the longest path is the
// innermost. For "/m/Jazz/01.flac" the source "/m/Jazz" wins over "/m".
std::optional<MediaSource> innermostSource(const std::vector<MediaSource> &sources, const QStringList &files)
{
    std::optional<MediaSource> innermost;
    for (const MediaSource &source : sources) {
        if (holdsAll(source.lastKnownPath, files)
            && (!innermost || source.lastKnownPath.size() > innermost->lastKnownPath.size()))
            innermost = source;
    }
    return innermost;
}

MediaSource sourceOf(MediaLibraryRepository &repository, const QStringList &files, const QString &destination)
{
    const std::optional<MediaSource> innermost = innermostSource(repository.fetchSources(), files);
    if (!innermost)
        return repository.addSource(destination);
    // The source may have been switched off; files are about to be added to it.
    repository.setSourceActive(innermost->id, true);
    return *innermost;
}

MediaScanSummary importFiles(MediaLibraryRepository &repository, const MediaLibraryScanner &scanner,
    const MediaSource &source, const QStringList &files, const MediaLibraryScanner::Progress &progress,
    const std::stop_token &stop)
{
    const QString folder = repository.resolvedFolder(source);
    // Taken once before the files are read, so all batches of this run carry the same time.
    const QDateTime startedAt = QDateTime::currentDateTime();
    // The scanner asks with the path below the source's folder, and only for files of a supported
    // type.
    const auto signature = [&](const QString &path) { return repository.signature(source.id, path); };
    const auto persist
        = [&](const MediaScanBatch &batch) { repository.persist(batch, source.id, startedAt); };
    MediaScanSummary summary = scanner.scanFiles(files, folder, signature, persist, progress, stop);
    // Reached only when the scan ran to its end. A stop or an error leaves by exception before it.
    repository.finishImport(source.id);
    return summary;
}

} // namespace

MediaScanSummary scanSource(MediaLibraryRepository &repository, const MediaLibraryScanner &scanner,
    const MediaSource &source, const MediaLibraryScanner::Progress &progress, const std::stop_token &stop)
{
    const QString folder = repository.resolvedFolder(source);
    const QDateTime startedAt = QDateTime::currentDateTime();
    // Fetched before the first batch is stored. The scanner compares with it, and finishScan gets
    // the same state to work from.
    const MediaLibraryRepository::Manifest manifest = repository.scanManifest(source.id);
    const auto persist
        = [&](const MediaScanBatch &batch) { repository.persist(batch, source.id, startedAt); };
    try {
        MediaScanSummary summary = scanner.scanBatched(
            folder, batchSize, manifest, repository.nestedSources(source), persist, progress, stop);
        // Only a completed walk gets here, so what is missing from the summary was really looked
        // for.
        return repository.finishScan(std::move(summary), source.id, startedAt, manifest);
    } catch (...) {
        // Catches everything, a stop included, so that the repository can end the run. The
        // exception then goes on to the caller unchanged.
        repository.abandonScan();
        throw;
    }
}

MediaScanSummary importRippedAlbum(MediaLibraryRepository &repository, const MediaLibraryScanner &scanner,
    const QStringList &files, const QString &albumFolder, const QString &destination,
    const MediaLibraryScanner::Progress &progress, const std::stop_token &stop)
{
    // Returns before a source is looked for, because an empty list would fit any of them.
    if (files.isEmpty())
        return {};
    QStringList paths;
    for (const QString &file : files)
        paths << QDir::cleanPath(file);
    // This check and the next come before sourceOf, so a refused import neither adds nor activates
    // a source.
    if (!holdsAll(albumFolder, paths))
        throw WorkflowMusicImportError(
            MusicIndexingTexts::tr("Die gerippten Titel gehören nicht zum erwarteten Albumordner."));
    if (!std::ranges::all_of(paths, [](const QString &path) { return QFileInfo(path).isReadable(); }))
        throw WorkflowMusicImportError(
            MusicIndexingTexts::tr("Der Rip-Zielordner ist für den Albumimport nicht erreichbar."));
    qCInfo(AppLogger::importData).noquote()
        << "Workflow Albumimport · Albumordner" << QFileInfo(QDir::cleanPath(albumFolder)).fileName();

    // The cleaned paths are used from here on, since the source is chosen by comparing text.
    const MediaSource source = sourceOf(repository, paths, destination);
    return importFiles(repository, scanner, source, paths, progress, stop);
}

void readAgain(
    MediaLibraryRepository &repository, const MediaLibraryScanner &scanner, const QStringList &files)
{
    const std::vector<MediaSource> sources = repository.fetchSources();
    QHash<QString, QStringList> filesOfSources;
    for (const QString &file : files) {
        const QString path = QDir::cleanPath(file);
        // Each file is judged on its own, as edited files can lie in different sources. One that
        // no source holds any more is passed over.
        if (const auto source = innermostSource(sources, { path }))
            filesOfSources[source->id] << path;
    }
    // Going through the sources gives each of them at most one import with all its files. The
    // empty stop token never asks to stop, and progress is not reported.
    for (const MediaSource &source : sources) {
        if (filesOfSources.contains(source.id))
            importFiles(
                repository, scanner, source, filesOfSources.value(source.id), [](const auto &) {}, {});
    }
}

void requireComplete(const MediaScanSummary &import, qsizetype handedOver)
{
    const MediaScanProgress &counters = import.progress;
    // Files that were skipped or have an unsupported type raise none of these counters. With 12
    // handed over and one unreadable the sum is 11, and the error names both numbers.
    const int imported = counters.newFiles + counters.changedFiles + counters.unchangedFiles;
    if (imported < handedOver)
        throw WorkflowMusicImportError(
            MusicIndexingTexts::tr("Nur %1 von %2 Titeln konnten in die Musiksammlung übernommen werden.")
                .arg(imported)
                .arg(handedOver));
}

} // namespace Orvane::MusicIndexing
