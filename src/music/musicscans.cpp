// The music folders of the store, and their scans.
#include "musiclibrarystore.h"

#include "musicindexing.h"

#include "logging/logging.h"

#include <QCoroFuture>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Milliseconds. Reports of a scan that come sooner are dropped, so at most ten a second reach the
// store's thread.
constexpr int progressInterval = 100;
// While a scan fills a list that is not full yet.
constexpr int listInterval = 1500;

} // namespace

void MusicLibraryStore::addSource(const QString &folder)
{
    if (!m_work || folder.isEmpty())
        return;
    const auto add = [folder](MediaLibraryRepository &library) { return library.addSource(folder); };
    // Runs once the repository has added the folder: the id to scan comes from the record that
    // addSource returned. Other sources are not scanned along with it.
    const auto scanIt = [this](const MediaSource &source) {
        refresh();
        scan({ source.id });
    };
    perform(*m_work, add, scanIt);
}

void MusicLibraryStore::removeSource(const QString &id)
{
    if (!m_work)
        return;
    // A source still waiting must not be taken up later. One that is being scanned has already
    // left this list; its scan ends when the report in scanSource finds the source gone.
    m_waitingScans.removeAll(id);
    const auto remove = [id](MediaLibraryRepository &library) { library.removeSource(id); };
    const auto update = [this](std::monostate) {
        // They may have been the folder's.
        m_lastScanIssues.clear();
        // The issues have no signal of their own; whoever shows them listens to this one.
        emit progressChanged();
        refresh();
        refreshList();
    };
    perform(*m_work, remove, update);
}

// Switching a source off also ends its running scan, at the next report that looks the source up.
void MusicLibraryStore::toggle(const QString &id)
{
    const MediaSource *source = m_sources.find(id);
    if (!source)
        return;
    // The lambda holds copies of the id and the flag, not the pointer, which belongs to m_sources
    // and may be outdated when the repository does the work.
    const auto change = [id, isActive = source->isActive](MediaLibraryRepository &library) {
        library.setSourceActive(id, !isActive);
    };
    perform(*m_work, change, [this](std::monostate) { refresh(); });
}

void MusicLibraryStore::rebuildIndex()
{
    // Refused during a scan, which would go on writing into the index that is being emptied.
    if (!m_work || m_isScanning)
        return;
    const auto empty = [](MediaLibraryRepository &library) { library.resetMediaIndex(); };
    const auto scanAll = [this](std::monostate) {
        refresh();
        refreshList();
        startScan();
    };
    perform(*m_work, empty, scanAll);
}

void MusicLibraryStore::importRippedFolder(const QString &folder)
{
    logLine(AppLogger::importData(), BetaLogCategory::CDRipper, u"Bibliotheksimport nach dem Rippen gestartet"_s);
    addSource(folder);
}

// The parameters are taken by value because the coroutine still needs them after its first
// suspension, when the caller's own objects may be gone.
QCoro::Task<int> MusicLibraryStore::importRippedAlbum(
    QStringList files, QString albumFolder, QString ripDestination, std::stop_token stop)
{
    const auto import = [=](MediaLibraryRepository &library) {
        // The stop may have been requested while the work was still waiting for its turn.
        throwIfStopped(stop);
        const MediaScanSummary summary = MusicIndexing::importRippedAlbum(library, MediaLibraryScanner(),
            files, albumFolder, ripDestination, [](const MediaScanProgress &) {}, stop);
        MusicIndexing::requireComplete(summary, files.size());
        return int(files.size());
    };
    const Outcome<int> count = co_await m_work->attempt(import);
    // Both are read again before the outcome is looked at, so a failed import updates the view
    // too. valueOrThrow comes last because it leaves the coroutine on an error.
    refresh();
    refreshList();
    co_return count.valueOrThrow();
}

void MusicLibraryStore::startScan(const QString &sourceID)
{
    QStringList ids;
    for (const MediaSource &source : m_sources.sources()) {
        // An empty sourceID takes in all active sources, a given one only itself. Inactive sources
        // are left out either way.
        if (source.isActive && (sourceID.isEmpty() || source.id == sourceID))
            ids << source.id;
    }
    scan(ids);
}

void MusicLibraryStore::cancelScan()
{
    // m_isScanning stays set until scanWaiting comes to its end. Ids asked for before that join
    // the list and are started from there.
    m_waitingScans.clear();
    m_scanJob.cancel();
}

void MusicLibraryStore::scan(const QStringList &sourceIDs)
{
    // With "a" waiting, a request for "a" and "b" leaves "a", "b". The source being scanned is no
    // longer in the list, so it can be queued for another round.
    for (const QString &id : sourceIDs) {
        if (!m_waitingScans.contains(id))
            m_waitingScans << id;
    }
    // One job at a time: a running one finds the new ids itself, since its loop looks at the list
    // before each round.
    if (m_waitingScans.isEmpty() || m_isScanning)
        return;
    m_isScanning = true;
    m_lastScanIssues.clear();
    m_scanJob.start([this](std::stop_token stop) { return scanWaiting(stop); });
}

QCoro::Task<void> MusicLibraryStore::scanWaiting(std::stop_token stop)
{
    QStringList failures;
    while (!m_waitingScans.isEmpty() && !stop.stop_requested()) {
        // Taken out before the wait, so that a request arriving during the scan counts as a new
        // one.
        const QString id = m_waitingScans.takeFirst();
        showProgress({});
        const auto scan = [=, this](MediaLibraryRepository &library) { return scanSource(library, id, stop); };
        const Outcome<std::optional<MediaScanSummary>> summary = co_await m_scans->attempt(scan);
        // Things may have changed during the wait. If the token no longer belongs to the current
        // job, this one leaves without touching any member.
        if (!m_scanJob.isCurrent(stop))
            co_return;
        // A source that fails doesn't keep the next ones from being scanned; the messages are
        // gathered and shown together at the end.
        if (summary.error)
            failures << summary.failure();
        // The outer value is missing after an error, the inner one when scanSource returned no
        // summary.
        if (summary.value && *summary.value) {
            showProgress((*summary.value)->progress);
            m_lastScanIssues += (*summary.value)->issues;
        }
        refresh();
        refreshList();
    }
    if (stop.stop_requested())
        logLine(AppLogger::importData(), BetaLogCategory::MediaLibrary, u"Medienscan abgebrochen"_s);
    if (!failures.isEmpty())
        handle(failures.join(u"\n\n"_s));
    // Has to come before the call below, which returns at once while the flag is set.
    m_isScanning = false;
    // What was asked for since the scan was cancelled.
    scan({});
}

// Without a summary when the source was removed or switched off meanwhile.
std::optional<MediaScanSummary> MusicLibraryStore::scanSource(
    MediaLibraryRepository &library, const QString &id, const std::stop_token &stop)
{
    // Looked up only now, since the id may have waited behind other scans.
    const std::optional<MediaSource> source = library.source(id);
    if (!source || !source->isActive)
        return {};
    QElapsedTimer sinceReport;
    sinceReport.start();
    const auto report = [&](const MediaScanProgress &progress) {
        if (sinceReport.elapsed() < progressInterval)
            return;
        sinceReport.restart();
        // Asking again with each report that gets through lets a removal or a switch end a long
        // scan. The exception is the way out of the scanner.
        const std::optional<MediaSource> now = library.source(id);
        if (!now || !now->isActive)
            throw Cancelled();
        // Hands the progress over to the store's thread. It may arrive late, so the job is checked
        // there, not here.
        QMetaObject::invokeMethod(this, [this, progress, stop] {
            if (m_scanJob.isCurrent(stop))
                showProgress(progress);
        });
    };
    try {
        return MusicIndexing::scanSource(library, MediaLibraryScanner(), *source, report, stop);
    } catch (const Cancelled &) {
        // Cancelled has two causes. A requested stop is thrown on; a source that went away merely
        // yields no summary, and the next one follows.
        throwIfStopped(stop);
        return {};
    }
}

void MusicLibraryStore::showProgress(const MediaScanProgress &progress)
{
    m_progress = progress;
    emit progressChanged();
    // New tracks are shown while the scan runs only if the list has no further pages to load. The
    // first time it is read at once, then at most every 1.5 seconds.
    if (m_browseMode == MusicBrowseMode::Tracks && !m_canLoadMore && progress.newFiles > 0
        && (!m_sinceListRead.isValid() || m_sinceListRead.elapsed() > listInterval)) {
        m_sinceListRead.start();
        refreshList();
    }
}

} // namespace Orvane
