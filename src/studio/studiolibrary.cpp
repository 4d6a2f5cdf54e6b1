/*
 * Reads albums page by page and the tracks of one album, and turns the user's choices into
 * requests to play. Each read is a coroutine that waits for the library's thread and then checks
 * whether it is still the current one of its job before it touches the lists. Selecting an album
 * and taking over tracks share one job, while album pages have another, so a new search doesn't
 * replace a running read of tracks. The selected album can stand in the list though the page just
 * read lacks it.
 */
#include "studiolibrary.h"

#include "base/formats.h"
#include "studiolog.h"

#include <QCoroFuture>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// A page of exactly this size is taken as a sign that more may follow.
constexpr qint64 albumPageSize = 120;

// The tracks with their files' places. Throws when a music folder can't be reached.
std::vector<StudioTrack> resolvedTracks(
    MediaLibraryRepository &library, const std::vector<MediaTrack> &tracks, const QString &fallbackArtwork)
{
    // Keeps each folder that was found, so that its source is asked for once and not per track.
    // Tracks whose source is unknown are left out, so the result can be shorter than the input or
    // empty.
    QHash<QString, QString> folders;
    std::vector<StudioTrack> resolved;
    for (const MediaTrack &track : tracks) {
        if (!folders.contains(track.sourceID)) {
            const std::optional<MediaSource> source = library.source(track.sourceID);
            if (!source)
                continue;
            folders.insert(track.sourceID, library.resolvedFolder(*source));
        }
        StudioTrack &added = resolved.emplace_back(
            StudioTrack { track, folders.value(track.sourceID) + u'/' + track.relativePath });
        if (added.artwork.isEmpty())
            added.artwork = fallbackArtwork;
    }
    return resolved;
}

} // namespace

QString StudioLibrary::selectedAlbumTitle() const
{
    const StudioAlbum *const album = selectedAlbum();
    return album ? album->title : QString();
}

QString StudioLibrary::selectedAlbumSummary() const
{
    const StudioAlbum *const album = selectedAlbum();
    if (!album)
        return {};
    QStringList parts { album->albumArtist, album->year ? QString::number(*album->year) : QString(),
        LocalizedCountFormatter::tracks(album->trackCount),
        DurationFormatter::string(album->durationSeconds) };
    // Without a year or an artist there would be two separators in a row.
    parts.removeAll(QString());
    return parts.join(u" · "_s);
}

void StudioLibrary::configure(const OrvaneDatabase &database)
{
    if (m_thread)
        return;
    m_thread = std::make_unique<MediaLibraryThread>(database);
    logStudio(u"StudioStore konfiguriert"_s);
    reloadAlbums();
}

void StudioLibrary::setSearchText(const QString &text)
{
    if (text == m_searchText)
        return;
    m_searchText = text;
    emit listingChanged();
    reloadAlbums();
}

void StudioLibrary::reloadAlbums()
{
    if (m_thread)
        m_albumsJob.start([this](std::stop_token stop) { return readAlbums({}, stop); });
}

void StudioLibrary::loadMoreAlbums()
{
    // While a read is running, m_lastAlbum is still the old one, and another request would start
    // from the same place.
    if (m_thread && m_canLoadMoreAlbums && !m_isLoading)
        m_albumsJob.start([this](std::stop_token stop) { return readAlbums(m_lastAlbum, stop); });
}

QCoro::Task<void> StudioLibrary::readAlbums(std::optional<StudioAlbum> after, std::stop_token stop)
{
    m_isLoading = true;
    emit listingChanged();
    // Both are copied because the user can change them while the read is waiting. The comparisons
    // further down need the values that the read began with.
    const QString search = m_searchText;
    const QString selected = m_selectedAlbumID;
    bool isSelectedThere = false;
    const auto read = [&](MediaLibraryRepository &library) {
        // One track is enough to tell that the selected album still exists, even if it isn't on
        // this page.
        isSelectedThere
            = !library.fetchTracks({ .albumKey = selected }, MediaTrackSort::Album, {}, 1).empty();
        return library.fetchAlbums(search, after, albumPageSize);
    };
    const auto page = co_await m_thread->attempt(read);
    // An outdated read leaves m_isLoading alone too, or it would end the newer one's loading mark
    // early.
    if (!m_albumsJob.isCurrent(stop))
        co_return;
    m_isLoading = false;
    if (page.value) {
        m_canLoadMoreAlbums = qint64(page.value->size()) == albumPageSize;
        // This is the last album of the library's page and not of the shown list, which may hold
        // an album put in front. The next page has to continue from the library's order.
        if (!page.value->empty())
            m_lastAlbum = page.value->back();
        std::vector<StudioAlbum> albums = after ? m_albums.albums() : std::vector<StudioAlbum>();
        // One that was handed over stands in front already.
        std::ranges::copy_if(*page.value, std::back_inserter(albums),
            [&](const StudioAlbum &album) { return !after || !m_albums.find(album.key); });
        // A new search may drop the selected album from the list. Under the same search it stays
        // if it still has tracks, or if the user has selected another one meanwhile, as
        // isSelectedThere then speaks of the former one.
        const bool keepsSelected
            = search == m_listedSearch && (isSelectedThere || selected != m_selectedAlbumID);
        m_listedSearch = search;
        showAlbums(std::move(albums), keepsSelected);
        if (!after)
            logStudio(u"Studio-Bibliothek aktualisiert · %1 Alben"_s.arg(m_albums.count()),
                BetaLoggingLevel::ReproduceProblem);
    } else if (page.error) {
        emit failed(page.failure());
    }
    emit listingChanged();
}

void StudioLibrary::showAlbums(std::vector<StudioAlbum> albums, bool keepsSelected)
{
    const StudioAlbum *const selected = m_albums.find(m_selectedAlbumID);
    const bool isListed = std::ranges::find(albums, m_selectedAlbumID, &StudioAlbum::key) != albums.end();
    // The pointer leads into the model's own list, so the album has to be copied before
    // setAlbums() changes that list.
    if (selected && !isListed && keepsSelected)
        albums.insert(albums.begin(), *selected);
    m_albums.setAlbums(albums);
    // Selecting the same album again isn't idle: its title or summary may have changed with the
    // new list.
    if (isListed || (selected && keepsSelected))
        return select(m_selectedAlbumID);
    select({});
    showTracks({});
}

void StudioLibrary::select(QString albumID)
{
    // The exchange returns the former ID, so the first signal is sent for a real change, the
    // second one in either case.
    if (std::exchange(m_selectedAlbumID, albumID) != albumID)
        emit selectedAlbumChanged();
    emit albumDetailsChanged();
}

void StudioLibrary::showTracks(const std::vector<StudioTrack> &tracks)
{
    m_tracks.setTracks(tracks);
    m_hasReadTracks = true;
    emit listingChanged();
}

void StudioLibrary::putInFront(const StudioAlbum &album)
{
    // A listed album keeps its place and its data.
    if (m_albums.find(album.key))
        return;
    std::vector<StudioAlbum> albums = m_albums.albums();
    albums.insert(albums.begin(), album);
    m_albums.setAlbums(albums);
}

void StudioLibrary::selectAlbum(const QString &id) { selectAlbum(id, false); }

void StudioLibrary::playAlbum(const QString &id) { selectAlbum(id, true); }

void StudioLibrary::selectAlbum(const QString &id, bool plays)
{
    const StudioAlbum *const album = m_albums.find(id);
    if (!m_thread || !album)
        return;
    // A mere selection sets this to false and so takes back an earlier wish to play that is still
    // waiting for its tracks.
    m_playsWhenRead = plays;
    // The album is copied, since the list it stands in can change before the read is done.
    m_tracksJob.start([this, album = *album](std::stop_token stop) { return readTracks(album, stop); });
}

QCoro::Task<void> StudioLibrary::readTracks(StudioAlbum album, std::stop_token stop)
{
    // Has to come before select(), which makes both IDs equal. Choosing the same album again
    // leaves its tracks visible while they are read anew.
    if (album.key != m_selectedAlbumID)
        m_tracks.setTracks({});
    m_hasReadTracks = false;
    emit listingChanged();
    select(album.key);
    logStudio(u"Album ausgewählt · "_s + album.title);

    // The limit is at least 500, so an album whose stored count is too low, say 12 for 14 tracks,
    // is still read in full.
    const auto read = [=](MediaLibraryRepository &library) {
        const auto tracks = library.fetchTracks(
            { .albumKey = album.key }, MediaTrackSort::Album, {}, std::max<qint64>(album.trackCount, 500));
        return resolvedTracks(library, tracks, album.artwork);
    };
    const auto tracks = co_await m_thread->attempt(read);
    if (!m_tracksJob.isCurrent(stop))
        co_return;
    // After an error the list is emptied first, then the reason is reported.
    showTracks(tracks.value.value_or(std::vector<StudioTrack>()));
    if (tracks.error) {
        emit failed(tracks.failure());
        co_return;
    }
    const QString count = u"%1 · %2 Tracks"_s.arg(album.title).arg(m_tracks.count());
    logStudio(u"Albumtitel geladen · "_s + count, BetaLoggingLevel::ReproduceProblem);
    // The wish is used up here, so that the tracks start once. cancelPlaying() may have withdrawn
    // it during the wait.
    if (m_tracks.count() > 0 && std::exchange(m_playsWhenRead, false)) {
        logStudio(u"Albumwiedergabe angefordert · "_s + count);
        play(m_tracks.tracks().front());
    }
}

void StudioLibrary::play(const QString &trackID)
{
    if (const StudioTrack *const track = m_tracks.find(trackID))
        play(*track);
}

void StudioLibrary::play(const StudioTrack &track)
{
    const std::vector<StudioTrack> &tracks = m_tracks.tracks();
    // Looks for the ID alone, so a track whose other details have changed since is still found and
    // the list's own version is played.
    const auto listed = std::ranges::find(tracks, track.id, &StudioTrack::id);
    if (listed != tracks.end())
        emit playRequested(tracks, size_t(listed - tracks.begin()));
    else
        emit playRequested({ track }, 0);
}

void StudioLibrary::playFromLibrary(const MediaAlbum &album)
{
    // playAlbum() ignores an album that isn't listed, so this has to come first.
    putInFront(album);
    logStudio(u"Übergabe aus Musiksammlung · Album "_s + album.title);
    playAlbum(album.key);
}

void StudioLibrary::playFromLibrary(const std::vector<MediaTrack> &tracks)
{
    if (!tracks.empty() && m_thread)
        m_tracksJob.start([this, tracks](std::stop_token stop) { return takeTracks(tracks, stop); });
}

QCoro::Task<void> StudioLibrary::takeTracks(std::vector<MediaTrack> tracks, std::stop_token stop)
{
    // The reference stays valid across the wait because the coroutine holds its own copy of the
    // tracks.
    const MediaTrack &first = tracks.front();
    const auto resolve
        = [&](MediaLibraryRepository &library) { return resolvedTracks(library, tracks, first.artwork); };
    const auto resolved = co_await m_thread->attempt(resolve);
    if (!m_tracksJob.isCurrent(stop))
        co_return;
    // Reading can succeed and still give nothing, if the sources of all the tracks are unknown.
    // That counts as a failure too.
    if (!resolved.value || resolved.value->empty()) {
        emit failed(resolved.error ? resolved.failure() : StudioPlaybackError::fileUnavailable().description());
        co_return;
    }

    // The name, artist and year are those of the first track, while count and duration cover the
    // tracks that were resolved, which may be a part of the real album.
    StudioAlbum album { .key = first.albumKey,
        .title = first.album,
        .albumArtist = first.albumArtist.isEmpty() ? first.artist : first.albumArtist,
        .year = first.year,
        .trackCount = qint64(resolved.value->size()),
        .artwork = resolved.value->front().artwork };
    for (const StudioTrack &track : *resolved.value)
        album.durationSeconds += track.durationSeconds;
    // The album is listed before it is selected, so that whoever hears the signals finds its
    // title. The tracks are shown before play(), which would otherwise find no list and request
    // the first one alone.
    putInFront(album);
    select(album.key);
    showTracks(*resolved.value);
    logStudio(u"Übergabe aus Musiksammlung · %1 Titel · Start %2"_s.arg(m_tracks.count())
            .arg(resolved.value->front().title));
    play(resolved.value->front());
}

} // namespace Orvane
