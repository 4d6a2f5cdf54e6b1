/*
 * Finds a CD's release in steps: present() fills the form from the disc, search() asks for hits,
 * selectRelease() loads the release's discs and its cover side by side, and apply() hands the
 * chosen disc to RipperMetadata. Presenting, searching and choosing a release drop the earlier
 * choice through clearRelease(), while loadMore() keeps it. Both loads are coroutines, and each
 * uses its result only while its Job still counts it as current. The search closes itself when the
 * disc is gone.
 */
#include "manualmetadatasearch.h"

#include "rippermetadata.h"
#include "ripperlog.h"

#include "base/formats.h"
#include "base/taskoutcome.h"
#include "musicbrainz/musicbrainzservice.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace RipperLog;

namespace {

// m_kind is a place in this list and kinds() shows the same order, so reordering it changes what a
// stored number means.
constexpr std::array offeredKinds { MusicBrainzSearchKind::ArtistAlbum, MusicBrainzSearchKind::Artist,
    MusicBrainzSearchKind::Album };

// ArtistAlbum gives 0 and Album gives 2. A kind that isn't offered would give 3, one past the end,
// which at() in search() refuses by throwing.
int placeOf(MusicBrainzSearchKind kind)
{
    return int(std::ranges::find(offeredKinds, kind) - offeredKinds.begin());
}

} // namespace

// The handlers write the messages before they emit changed(), so bindings read the new text.
ManualMetadataSearch::ManualMetadataSearch(MusicBrainzService &service, RipperMetadata &metadata)
    : m_service(service)
    , m_metadata(metadata)
    , m_search(service)
{
    connect(&m_search, &ReleaseSearch::loaded, this, [this] {
        m_statusMessage = tr("%1 von %2 Treffern geladen.").arg(m_search.loadedCount()).arg(m_search.totalCount());
        emit changed();
    });
    connect(&m_search, &ReleaseSearch::failed, this, [this](const QString &reason) {
        m_errorMessage = reason;
        m_statusMessage
            = tr("MusicBrainz-Suche fehlgeschlagen. Vorhandene Metadaten bleiben unverändert.");
        recordFailure(u"MusicBrainz manuelle Suche fehlgeschlagen · "_s + reason);
        emit changed();
    });
    connect(&metadata, &RipperMetadata::changed, this, [this] {
        // What is searched is the disc in the drive.
        if (m_isPresented && !m_metadata.disc())
            dismiss();
    });
}

ManualMetadataSearch::~ManualMetadataSearch() = default;

QVariantList ManualMetadataSearch::kinds()
{
    QVariantList entries;
    for (const MusicBrainzSearchKind kind : offeredKinds) {
        entries << QVariantMap { { u"text"_s, displayName(kind) },
            { u"showsArtist"_s, kind != MusicBrainzSearchKind::Album },
            { u"showsAlbum"_s, kind != MusicBrainzSearchKind::Artist } };
    }
    return entries;
}

void ManualMetadataSearch::present()
{
    // Without both names a search for artist and album has too little to go on: a disc with a
    // title but no artist starts as Album, place 2.
    if (!m_metadata.disc())
        return;
    m_artist = m_metadata.displayAlbumArtist();
    m_album = m_metadata.displayAlbumTitle();
    m_kind = placeOf(m_artist.isEmpty() || m_album.isEmpty() ? MusicBrainzSearchKind::Album
                                                             : MusicBrainzSearchKind::ArtistAlbum);
    // Hits of an earlier disc would otherwise still be listed when the search opens again.
    m_search.setReleases({});
    clearRelease();
    m_statusMessage.clear();
    m_isPresented = true;
    emit changed();
}

void ManualMetadataSearch::dismiss()
{
    // The flags are reset here because a cancelled load returns before it touches them; they would
    // stay true. Hits and choice are kept until present() clears them.
    m_search.cancel();
    m_mediaLoad.cancel();
    m_coverLoad.cancel();
    m_isLoadingMedia = false;
    m_isLoadingCover = false;
    m_isPresented = false;
    emit changed();
}

// Leaves the hits and the status message alone and doesn't emit changed(); the callers do that
// once they have set the rest.
void ManualMetadataSearch::clearRelease()
{
    m_mediaLoad.cancel();
    m_coverLoad.cancel();
    m_isLoadingMedia = false;
    m_isLoadingCover = false;
    m_selectedReleaseID.clear();
    m_media.clear();
    m_selectedMediumID.clear();
    m_cover.reset();
    m_errorMessage.clear();
}

void ManualMetadataSearch::search()
{
    if (!m_metadata.disc() || isSearching())
        return;
    clearRelease();
    m_search.start({ .kind = offeredKinds.at(size_t(m_kind)), .artist = m_artist, .album = m_album });
    reportSearch();
}

void ManualMetadataSearch::loadMore()
{
    if (!m_metadata.disc() || isSearching())
        return;
    // Only the old error goes: the chosen release and its discs stay while the list grows.
    m_errorMessage.clear();
    m_search.loadMore();
    reportSearch();
}

void ManualMetadataSearch::reportSearch()
{
    record(u"MusicBrainz manuelle Suche"_s);
    // It has ended already when it asked for what is known or can't be asked.
    if (isSearching())
        m_statusMessage = tr("MusicBrainz wird durchsucht …");
    emit changed();
}

void ManualMetadataSearch::selectRelease(const QString &id)
{
    // The pointer is used again for the log line below, which works because clearRelease() doesn't
    // touch the hits.
    const MusicBrainzRelease *release = m_search.results().find(id);
    if (!release)
        return;
    clearRelease();
    m_selectedReleaseID = id;
    m_isLoadingMedia = true;
    m_isLoadingCover = true;
    record(u"MusicBrainz Release gewählt · "_s + release->title + u" · "_s + id);
    // The id is copied into the lambda and, by value, into the coroutine, since the caller's
    // string may be gone when the answer comes.
    m_mediaLoad.start([=, this](std::stop_token stop) { return fetchMedia(id, stop); });
    m_coverLoad.start([=, this](std::stop_token stop) { return fetchCover(id, stop); });
    emit changed();
}

QCoro::Task<void> ManualMetadataSearch::fetchMedia(QString releaseID, std::stop_token stop)
{
    const auto media = co_await outcomeOf(m_service.releaseMediumDetails(releaseID, stop));
    // Another release may have been chosen during the wait. The flag and the list then belong to
    // the newer load, so an outdated one must leave before changing anything.
    if (!m_mediaLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isLoadingMedia = false;
    if (media.value) {
        for (const MusicBrainzRelease &medium : *media.value)
            m_media.push_back({ medium });
        const auto fits = [this](const MusicBrainzMediumCandidate &candidate) {
            return m_metadata.mismatch(candidate.release).isEmpty();
        };
        // Chosen without asking only when exactly one disc fits: of discs 1 and 2 with only 2
        // fitting, 2 is taken; when both or neither fit, the user decides. A release's only disc
        // is chosen even if it doesn't fit, so that mismatch() can tell why.
        if (std::ranges::count_if(m_media, fits) == 1)
            selectMedium(std::ranges::find_if(m_media, fits)->id());
        else if (m_media.size() == 1)
            m_selectedMediumID = m_media.front().id();
        m_statusMessage = tr("Release-Details geladen.");
    } else if (media.error) {
        // It can be chosen again.
        m_selectedReleaseID.clear();
        m_errorMessage = media.failure();
        recordFailure(u"MusicBrainz Release-Fetch fehlgeschlagen · "_s + media.failure());
    }
    emit changed();
}

QCoro::Task<void> ManualMetadataSearch::fetchCover(QString releaseID, std::stop_token stop)
{
    const auto cover = co_await outcomeOf(m_service.frontCover(releaseID, stop));
    if (!m_coverLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isLoadingCover = false;
    // A missing cover is only logged and shows no error, because the release can be applied
    // without one.
    if (cover.value)
        m_cover = *cover.value;
    else if (cover.error)
        record(u"Cover nicht verfügbar · "_s + cover.failure());
    emit changed();
}

// Points into m_media, so it holds only until clearRelease() empties the list or a load adds to
// it. Null while nothing is chosen.
const MusicBrainzRelease *ManualMetadataSearch::selectedMedium() const
{
    const auto medium = std::ranges::find(m_media, m_selectedMediumID, &MusicBrainzMediumCandidate::id);
    return medium == m_media.end() ? nullptr : &medium->release;
}

void ManualMetadataSearch::selectMedium(const QString &id)
{
    const auto medium = std::ranges::find(m_media, id, &MusicBrainzMediumCandidate::id);
    if (medium == m_media.end())
        return;
    m_selectedMediumID = id;
    m_errorMessage.clear();
    record(u"MusicBrainz Medium gewählt · Disc %1"_s.arg(medium->release.discNumber));
    emit changed();
}

QVariantList ManualMetadataSearch::media() const
{
    QVariantList entries;
    for (const MusicBrainzMediumCandidate &candidate : m_media) {
        const MusicBrainzRelease &medium = candidate.release;
        QStringList details;
        // Title and format may be absent; leaving them out avoids a stray separator, so a disc
        // with neither shows just its track count.
        for (const std::optional<QString> &part : { medium.mediumTitle, medium.mediumFormat }) {
            if (part)
                details << *part;
        }
        details << LocalizedCountFormatter::tracks(medium.trackCount);
        entries << QVariantMap { { u"id"_s, candidate.id() },
            { u"title"_s, tr("Disc %1 von %2").arg(medium.discNumber).arg(medium.discTotal) },
            { u"details"_s, details.join(u" · "_s) } };
    }
    return entries;
}

// Also empty when no medium is chosen, so canApply() has to ask for the medium separately.
QString ManualMetadataSearch::mismatch() const
{
    const MusicBrainzRelease *medium = selectedMedium();
    return medium ? m_metadata.mismatch(*medium) : QString();
}

// Waits for the cover too; applying earlier would pass on a release whose cover is still on its
// way.
bool ManualMetadataSearch::canApply() const
{
    return selectedMedium() && mismatch().isEmpty() && !m_isLoadingMedia && !m_isLoadingCover;
}

void ManualMetadataSearch::apply()
{
    const MusicBrainzRelease *medium = selectedMedium();
    if (!medium)
        return;
    // RipperMetadata has the last word. If it refuses, the search stays open with the reason, and
    // another disc can be chosen.
    if (m_metadata.apply(*medium, m_cover))
        dismiss();
    else
        m_errorMessage = mismatch();
    emit changed();
}

} // namespace Orvane
