/*
 * Holds the lists, the selection and the overview of the music library and fills them from the
 * database without blocking the caller. Library work goes to three MediaLibraryThreads, one for
 * reading lists, one for work on chosen tracks and albums, and one for renewing the order. Results
 * come back through a coroutine or a callback; lists and details are dropped when a newer job has
 * taken over. configure has to come first, as reading does nothing before it.
 */
#include "musiclibrarystore.h"

#include "musicindexing.h"

#include "base/desktop.h"
#include "logging/logging.h"

#include <QCoroFuture>
#include <QDir>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Rows per page. readPage also uses it to work out how many pages are loaded.
qint64 pageSize(MusicBrowseMode mode) { return mode == MusicBrowseMode::Albums ? 300 : 500; }

void log(const QString &text) { logLine(AppLogger::mediaLibrary(), BetaLogCategory::MediaLibrary, text); }

// The row after which the next page begins; nothing when the list is empty, which means from the
// top.
template <class Row>
std::optional<Row> lastOf(const std::vector<Row> &rows)
{
    return rows.empty() ? std::nullopt : std::optional(rows.back());
}

} // namespace

MusicLibraryStore::MusicLibraryStore(MusicBrowseMode browseMode)
    : m_browseMode(browseMode)
{
}

MusicLibraryStore::~MusicLibraryStore() = default;

void MusicLibraryStore::configure(const OrvaneDatabase &database)
{
    // A second call changes nothing, so the threads live as long as the store.
    if (m_lists)
        return;
    m_lists = std::make_unique<MediaLibraryThread>(database);
    m_work = std::make_unique<MediaLibraryThread>(database);
    m_scans = std::make_unique<MediaLibraryThread>(database);
    refresh();
    reloadContent();
    // Started last and on its own thread, so the first lists don't wait for it.
    m_orderJob.start([this](std::stop_token stop) { return renewOrder(stop); });
}

// After the system's language has changed.
QCoro::Task<void> MusicLibraryStore::renewOrder(std::stop_token stop)
{
    const auto renew = [stop](MediaLibraryRepository &library) { return library.renewSortKeys(stop); };
    const Outcome<bool> isRenewed = co_await m_scans->attempt(renew);
    // The lists are read again only if keys were in fact renewed. A failure counts as not renewed.
    if (m_orderJob.isCurrent(stop) && isRenewed.value.value_or(false))
        reloadContent();
}

void MusicLibraryStore::handle(const QString &failure)
{
    // Only the latest failure is kept; earlier ones remain in the log.
    m_errorMessage = failure;
    logError(AppLogger::importData(), {}, u"Medienbibliothek: "_s + failure);
}

void MusicLibraryStore::setBrowseMode(MusicBrowseMode mode)
{
    m_browseMode = mode;
    reloadContent();
}

void MusicLibraryStore::setSort(MediaTrackSort sort)
{
    m_sort = sort;
    reloadContent();
}

void MusicLibraryStore::setSearchText(const QString &text)
{
    m_searchText = text;
    reloadContent();
}

void MusicLibraryStore::reloadContent()
{
    // The album key is left out on purpose of the listing, so a new mode, order or search leaves
    // an album opened by showAlbum.
    list({ .mode = m_browseMode, .search = m_searchText, .sort = m_sort });
}

void MusicLibraryStore::list(Listing listing)
{
    m_listing = std::move(listing);
    // Until the first page arrives the models still show the former listing. The flag keeps
    // loadMore from continuing it and makes refreshList start afresh.
    m_isListingShown = false;
    read(Reading::New);
    emit listingChanged();
}

// If the first page has not arrived, there are no pages to keep and the listing is simply
// requested anew.
void MusicLibraryStore::refreshList() { read(m_isListingShown ? Reading::Again : Reading::New); }

void MusicLibraryStore::loadMore()
{
    // A running job may be replacing the rows, and the next page depends on the last of them.
    if (m_canLoadMore && m_isListingShown && !m_listJob.isRunning())
        read(Reading::NextPage);
}

void MusicLibraryStore::read(Reading reading)
{
    if (m_lists)
        m_listJob.start([=, this](std::stop_token stop) { return readPage(m_listing, reading, stop); });
}

qint64 MusicLibraryStore::rowCount(MusicBrowseMode mode) const
{
    switch (mode) {
    case MusicBrowseMode::Tracks:
        return m_tracks.count();
    case MusicBrowseMode::Albums:
        return m_albums.count();
    case MusicBrowseMode::Artists:
        return m_artists.count();
    }
    Q_UNREACHABLE();
}

// The listing is taken by value, because m_listing may change while the coroutine waits.
QCoro::Task<void> MusicLibraryStore::readPage(Listing listing, Reading reading, std::stop_token stop)
{
    const bool continues = reading == Reading::NextPage;
    // Read again, a list keeps its pages.
    const qint64 pages = reading == Reading::Again
        ? std::max<qint64>(1, (rowCount(listing.mode) + pageSize(listing.mode) - 1) / pageSize(listing.mode))
        : 1;
    const qint64 limit = pages * pageSize(listing.mode);
    // Read here, before the wait, as the models belong to the calling side and must not be touched
    // from inside fetch.
    const auto lastTrack = continues ? lastOf(m_tracks.tracks()) : std::nullopt;
    const auto lastAlbum = continues ? lastOf(m_albums.albums()) : std::nullopt;
    const auto lastArtist = continues ? lastOf(m_artists.artists()) : std::nullopt;
    // Captures copies only, since it runs on the library's thread while the store goes on
    // changing.
    const auto fetch = [=](MediaLibraryRepository &library) {
        // Somebody who types fast has gone on.
        throwIfStopped(stop);
        Page page;
        switch (listing.mode) {
        case MusicBrowseMode::Tracks:
            page.tracks = library.fetchTracks(
                { .search = listing.search, .albumKey = listing.albumKey }, listing.sort, lastTrack, limit);
            break;
        case MusicBrowseMode::Albums:
            page.albums = library.fetchAlbums(listing.search, lastAlbum, limit);
            break;
        case MusicBrowseMode::Artists:
            page.artists = library.fetchArtists(listing.search, lastArtist, limit);
            break;
        }
        return page;
    };
    const Outcome<Page> page = co_await m_lists->attempt(fetch);
    // A newer listing has taken over. Its rows must not be overwritten by these.
    if (!m_listJob.isCurrent(stop))
        co_return;
    if (page.error)
        handle(page.failure());
    // Without rows the list on show stays as it is.
    if (!page.value)
        co_return;
    const Page &rows = *page.value;
    // Only the vector of the current mode is filled, so the sum is its size. A full page suggests
    // more: with exactly 500 tracks the next read brings none, and 0 is not 500.
    m_canLoadMore = qint64(rows.tracks.size() + rows.albums.size() + rows.artists.size()) == limit;
    show(rows, listing, reading);
}

void MusicLibraryStore::show(Page page, const Listing &listing, Reading reading)
{
    // A next page is appended. Otherwise the rows are replaced, and the model is told whether it
    // is the same list read again.
    const auto fill = [reading](auto &model, auto &rows) {
        if (reading == Reading::NextPage)
            model.add(rows);
        else
            model.show(std::move(rows), reading == Reading::Again);
    };
    switch (listing.mode) {
    case MusicBrowseMode::Tracks:
        fill(m_tracks, page.tracks);
        // An album that was just opened starts with all its tracks selected. Reading it again must
        // not undo what the user has changed since.
        if (listing.albumKey && reading == Reading::New)
            m_tracks.selectAll();
        break;
    case MusicBrowseMode::Albums:
        fill(m_albums, page.albums);
        // Selecting the same key again fetches its details anew, as they may have changed with the
        // list. An album that is no longer among the rows loses its selection.
        if (m_albums.row(m_selectedAlbumKey) >= 0)
            selectAlbum(m_selectedAlbumKey);
        else
            forgetAlbum();
        break;
    case MusicBrowseMode::Artists:
        fill(m_artists, page.artists);
        break;
    }
    // Set last, when the models really hold this listing.
    m_isListingShown = true;
    m_isEmpty = rowCount(listing.mode) == 0;
}

void MusicLibraryStore::refresh()
{
    if (!m_lists)
        return;
    struct Overview
    {
        std::vector<MediaSource> sources;
        MediaLibraryStatistics statistics;
    };
    // Both are read in one go, so the sources and the figures shown belong together.
    const auto read = [](MediaLibraryRepository &library) {
        return Overview { library.fetchSources(), library.statistics() };
    };
    const auto take = [this](const Overview &overview) {
        m_sources.show(overview.sources);
        m_statistics = overview.statistics;
        emit overviewChanged();
    };
    perform(*m_lists, read, take);
}

std::optional<MediaAlbum> MusicLibraryStore::album(const QString &key) const
{
    // A negative row means that the album is not among the loaded ones.
    if (const int row = m_albums.row(key); row >= 0)
        return m_albums.albums()[size_t(row)];
    // Keeps the selected album usable while the album list doesn't hold it. Only the album part of
    // the details is returned.
    if (m_selectedAlbumDetails && m_selectedAlbumDetails->key == key)
        return *m_selectedAlbumDetails;
    return {};
}

void MusicLibraryStore::forgetAlbum()
{
    // Cancelled first, so details still on their way can't bring the album back.
    m_detailsJob.cancel();
    m_selectedAlbumKey.clear();
    m_selectedAlbumDetails.reset();
    emit selectedAlbumChanged();
}

void MusicLibraryStore::selectAlbum(const QString &key)
{
    const std::optional<MediaAlbum> chosen = album(key);
    if (!chosen || !m_lists)
        return;
    // The signal and the log entry are for a new choice only. The details are read in either case,
    // which show relies on after a refresh.
    if (m_selectedAlbumKey != key) {
        m_selectedAlbumKey = key;
        log(u"Album ausgewählt"_s);
        emit selectedAlbumChanged();
    }
    m_detailsJob.start([=, this](std::stop_token stop) { return readDetails(*chosen, stop); });
}

// Takes the album by value, because the row it came from may be gone before the coroutine resumes.
QCoro::Task<void> MusicLibraryStore::readDetails(MediaAlbum album, std::stop_token stop)
{
    const auto read = [album, stop](MediaLibraryRepository &library) {
        throwIfStopped(stop);
        return library.albumDetails(album);
    };
    const Outcome<MediaAlbumDetails> details = co_await m_lists->attempt(read);
    // Covers both a newer selection and forgetAlbum, which cancels without starting another job.
    if (!m_detailsJob.isCurrent(stop) || stop.stop_requested())
        co_return;
    if (details.error)
        handle(details.failure());
    // After a failure this is empty, so no outdated details remain.
    m_selectedAlbumDetails = details.value;
    emit selectedAlbumChanged();
}

void MusicLibraryStore::showAlbum(const QString &key)
{
    selectAlbum(key);
    // selectAlbum ignores a key it can't find, and then the current list stays.
    if (m_selectedAlbumKey != key)
        return;
    m_browseMode = MusicBrowseMode::Tracks;
    // The search text is not applied inside the album, but it stays stored and counts again with
    // the next reloadContent.
    list({ .sort = MediaTrackSort::Album, .albumKey = key });
}

void MusicLibraryStore::revealAlbum()
{
    if (!m_selectedAlbumDetails)
        return;
    // Works on a copy of the details, as the selection can change before the folder is found.
    const auto find = [album = *m_selectedAlbumDetails](MediaLibraryRepository &library) {
        const QString folder = library.resolvedAlbumFolder(album);
        if (!QDir(folder).exists())
            throw MediaLibraryError(tr("Der Albumordner ist nicht mehr vorhanden."));
        return folder;
    };
    perform(*m_work, find, [](const QString &folder) { Desktop::openFolder(folder); });
}

void MusicLibraryStore::transferSelectedTracks()
{
    // The selection is copied now; changing it later doesn't affect this transfer.
    const std::vector<MediaTrack> tracks = m_tracks.selected();
    if (tracks.empty())
        return;
    const auto prepare
        = [tracks](MediaLibraryRepository &library) { return makeTransferSelection(library, tracks); };
    const auto handOver
        = [this](const MusicTransferSelection &selection) { emit transferRequested(selection); };
    perform(*m_work, prepare, handOver);
}

void MusicLibraryStore::transferAlbum(const QString &key)
{
    const std::optional<MediaAlbum> chosen = album(key);
    if (!chosen)
        return;
    // Asks the library for the album's tracks, since the track list may hold only some of them or
    // show something else.
    const auto prepare = [album = *chosen](MediaLibraryRepository &library) {
        return makeTransferSelection(library, albumTracks(library, album.key), album.title);
    };
    const auto handOver = [this](const MusicTransferSelection &selection) {
        log(u"Transferliste vorbereitet · %1 Tracks"_s.arg(selection.files.size()));
        emit transferRequested(selection);
    };
    perform(*m_work, prepare, handOver);
}

void MusicLibraryStore::playSelectedTracksInStudio()
{
    if (const std::vector<MediaTrack> tracks = m_tracks.selected(); !tracks.empty())
        emit studioTracksRequested(tracks);
}

void MusicLibraryStore::playAlbumInStudio(const QString &key)
{
    if (const std::optional<MediaAlbum> chosen = album(key))
        emit studioAlbumRequested(*chosen);
}

void MusicLibraryStore::editAlbumMetadata(const QString &key)
{
    const std::optional<MediaAlbum> chosen = album(key);
    if (!chosen)
        return;
    const auto prepare
        = [album = *chosen](MediaLibraryRepository &library) { return makeEditorDocument(library, album); };
    const auto handOver
        = [this](const MetadataEditorDocument &document) { emit editingRequested(document); };
    perform(*m_work, prepare, handOver);
}

// Brings the index in line with files the editor has written. The commit is taken by value so that
// it lives as long as the coroutine.
QCoro::Task<void> MusicLibraryStore::applyMetadataEditorCommit(MetadataEditorCommit commit)
{
    QStringList files;
    for (const MetadataEditorTrack &track : commit.tracks)
        files << track.sourcePath;
    // Uses the work thread, so it doesn't queue behind what runs on m_scans.
    const auto readAgain = [files](MediaLibraryRepository &library) {
        MusicIndexing::readAgain(library, MediaLibraryScanner(), files);
    };
    const Outcome<std::monostate> outcome = co_await m_work->attempt(readAgain);
    // A failure goes to whoever awaits this task rather than to handle, and the lists are not read
    // again.
    outcome.valueOrThrow();
    refresh();
    // Keeps the loaded pages, so the user's place in a long list is not lost by an edit.
    refreshList();
}

} // namespace Orvane
