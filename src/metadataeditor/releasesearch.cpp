/*
 * Gathers the hits of one search page by page in a list model. start empties the list, keeps the
 * request and disc and calls loadMore, whose job runs load; load awaits a page from fetchPage,
 * appends it and moves the counts on. The loaded count doubles as the offset of the next page, so
 * it follows what the service sent and not what the list kept.
 */
#include "releasesearch.h"

#include "base/taskoutcome.h"
#include "musicbrainz/musicbrainzerror.h"
#include "musicbrainz/musicbrainzservice.h"

namespace Orvane {

ReleaseSearch::ReleaseSearch(MusicBrainzService &service)
    : m_service(service)
{
}

ReleaseSearch::~ReleaseSearch() = default;

void ReleaseSearch::setReleases(const std::vector<MusicBrainzRelease> &releases)
{
    // Comes first, since a page still on its way would otherwise be appended to the new list.
    cancel();
    m_results.setReleases(releases);
    m_loadedCount = m_totalCount = qint64(releases.size());
}

void ReleaseSearch::start(const MusicBrainzSearchRequest &request, const std::optional<AudioCDInfo> &disc)
{
    // This also clears m_isSearching through cancel; otherwise loadMore would return at once while
    // an older search runs.
    setReleases({});
    m_request = request;
    m_disc = disc;
    loadMore();
}

void ReleaseSearch::loadMore()
{
    if (m_isSearching)
        return;
    m_isSearching = true;
    m_job.start([this](std::stop_token stop) { return load(stop); });
}

void ReleaseSearch::cancel()
{
    m_job.cancel();
    m_isSearching = false;
}

QCoro::Task<void> ReleaseSearch::load(std::stop_token stop)
{
    const auto page = co_await outcomeOf(fetchPage(stop));
    // During the wait another search may have begun or this one been cancelled. The flag, list and
    // counts are then no longer this coroutine's to change.
    if (!m_job.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isSearching = false;
    if (!page.value) {
        emit failed(page.failure());
        co_return;
    }
    std::vector<MusicBrainzRelease> releases = m_results.releases();
    releases.insert(releases.end(), page.value->releases.begin(), page.value->releases.end());
    m_results.setReleases(releases);
    const qint64 count = qint64(page.value->releases.size());
    // With 50 loaded, the next request starts at offset 50; 50 more hits make it 100.
    m_loadedCount += count;
    // An empty page is the last one, whatever the service counted.
    m_totalCount = count == 0 ? m_loadedCount : page.value->totalCount;
    emit loaded(count);
}

QCoro::Task<MusicBrainzSearchPage> ReleaseSearch::fetchPage(std::stop_token stop)
{
    if (m_request.kind != MusicBrainzSearchKind::DiscID) {
        constexpr qint64 pageSize = 50;
        co_return co_await m_service.search(m_request, m_loadedCount, pageSize, stop);
    }
    const auto reference = m_disc ? MusicBrainzDiscReference::of(*m_disc) : std::nullopt;
    if (!reference)
        throw MusicBrainzError(tr("Für diese Quelle ist keine MusicBrainz-Disc-ID verfügbar."));
    // A disc's releases come in one go, so the total equals the page's size and hasMore turns
    // false after it.
    MusicBrainzSearchPage page;
    page.releases = co_await m_service.releases(*reference, *m_disc, false, stop);
    page.totalCount = qint64(page.releases.size());
    co_return page;
}

} // namespace Orvane
