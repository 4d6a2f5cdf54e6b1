/*
 * Runs the search for releases, loads the details and cover of the chosen one and reports through
 * signals. selectRelease() starts loadDetails(), which gets the tracks, then the list of covers,
 * and hands the first of these to selectCoverChoice(), whose own job runs loadCover().
 * clearRelease() cancels both jobs and empties what they filled; opening, searching and choosing a
 * release go through it first. After each wait the coroutines check that their job is still the
 * current one, so a late answer can't replace a newer choice.
 */
#include "releaselookup.h"

#include "editorlog.h"

#include "base/formats.h"
#include "base/taskoutcome.h"
#include "musicbrainz/musicbrainzservice.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using EditorLog::record;
using EditorLog::recordFailure;

namespace {

// m_kind holds a place in allMusicBrainzSearchKinds, not the enum's value: kinds() lists its
// entries in that order, and search() looks the kind up there again.
int placeOf(MusicBrainzSearchKind kind)
{
    return int(std::ranges::find(allMusicBrainzSearchKinds, kind) - allMusicBrainzSearchKinds.begin());
}

} // namespace

ReleaseLookup::ReleaseLookup(MusicBrainzService &service)
    : m_service(service)
    , m_kind(placeOf(MusicBrainzSearchKind::ArtistAlbum))
    , m_search(service)
{
    connect(&m_search, &ReleaseSearch::loaded, this, [this](qint64 count) {
        record(u"MusicBrainz-Suche beendet · %1 Treffer · gesamt %2"_s.arg(count).arg(totalCount()));
        emit changed();
        emit statusChanged(tr("%1 von %2 Treffern geladen.").arg(loadedCount()).arg(totalCount()));
    });
    // The status gets a general sentence, while the reason itself goes out through failed().
    connect(&m_search, &ReleaseSearch::failed, this, [this](const QString &reason) {
        recordFailure(u"MusicBrainz-Suche fehlgeschlagen · "_s + reason);
        emit changed();
        emit statusChanged(tr("MusicBrainz-Suche fehlgeschlagen. Lokale Metadaten bleiben unverändert."));
        emit failed(reason);
    });
}

ReleaseLookup::~ReleaseLookup() = default;

void ReleaseLookup::open(const std::vector<MusicBrainzRelease> &suggestions, const QString &selectedReleaseID,
    const QString &artist, const QString &album, const std::optional<AudioCDInfo> &disc)
{
    clearRelease();
    // Has to come before selectRelease() below, which accepts only an id that results() can find.
    m_search.setReleases(suggestions);
    m_disc = disc;
    m_artist = artist;
    m_album = album;
    // discID() reads m_disc, so the disc must be stored by now. Without a disc, or with one that
    // gives no reference, the search starts out by artist and album.
    m_kind = placeOf(discID().isEmpty() ? MusicBrainzSearchKind::ArtistAlbum : MusicBrainzSearchKind::DiscID);
    // An id that isn't listed leaves no release selected, and changed() below still tells of the
    // new texts and kind.
    selectRelease(selectedReleaseID);
    emit changed();
}

// The flags tell which inputs belong to a kind. ArtistAlbum sets two of them, showsArtist and
// showsAlbum.
QVariantList ReleaseLookup::kinds()
{
    using enum MusicBrainzSearchKind;
    QVariantList entries;
    for (const MusicBrainzSearchKind kind : allMusicBrainzSearchKinds) {
        entries << QVariantMap { { u"text"_s, displayName(kind) }, { u"showsDiscID"_s, kind == DiscID },
            { u"showsArtist"_s, kind == Artist || kind == ArtistAlbum },
            { u"showsAlbum"_s, kind == Album || kind == ArtistAlbum }, { u"showsBarcode"_s, kind == Barcode },
            { u"showsFreeText"_s, kind == Free } };
    }
    return entries;
}

QString ReleaseLookup::discID() const
{
    const auto reference = m_disc ? MusicBrainzDiscReference::of(*m_disc) : std::nullopt;
    return reference ? reference->discID : QString();
}

void ReleaseLookup::search()
{
    // Comes before clearRelease(), so asking again during a running search doesn't drop the chosen
    // release.
    if (isSearching())
        return;
    clearRelease();
    const MusicBrainzSearchKind kind = allMusicBrainzSearchKinds.at(size_t(m_kind));
    m_search.start({ kind, m_artist, m_album, m_barcode, m_freeText }, m_disc);
    record(u"MusicBrainz-Suche gestartet · Suchtyp "_s + rawValue(kind));
    reportSearch();
}

void ReleaseLookup::loadMore()
{
    if (isSearching())
        return;
    // Unlike search(), this keeps the chosen release and its cover.
    m_search.loadMore();
    reportSearch();
}

void ReleaseLookup::reportSearch()
{
    // It ends at once when it asks for what is known or can't be asked.
    if (isSearching())
        emit statusChanged(tr("MusicBrainz wird durchsucht …"));
    emit changed();
}

void ReleaseLookup::clearRelease()
{
    m_detailLoad.cancel();
    m_coverLoad.cancel();
    // The flags are reset here because a cancelled coroutine returns before it gets to them.
    // Otherwise they would stay true with nothing loading.
    m_isLoadingDetails = false;
    m_isLoadingCover = false;
    m_selectedReleaseID.clear();
    m_release.reset();
    m_coverChoices.clear();
    m_coverChoiceID.clear();
    m_cover.reset();
    emit releaseChanged();
    emit coverChoicesChanged();
}

void ReleaseLookup::selectRelease(const QString &id)
{
    const MusicBrainzRelease *hit = results()->find(id);
    if (!hit)
        return;
    clearRelease();
    m_selectedReleaseID = id;
    m_isLoadingDetails = true;
    record(u"Release ausgewählt · "_s + id);
    // The hit is copied into the job, since the pointer leads into a list that may be replaced
    // while the details load.
    m_detailLoad.start([this, hit = *hit](std::stop_token stop) { return loadDetails(hit, stop); });
    emit changed();
}

QCoro::Task<void> ReleaseLookup::loadDetails(MusicBrainzRelease hit, std::stop_token stop)
{
    // What was found for a CD is complete, and only the one medium that fits it.
    Outcome<MusicBrainzRelease> release { hit, {} };
    if (hit.tracks.empty())
        release = co_await outcomeOf(m_service.releaseDetails(hit.id, stop));
    // Returns without touching any member: clearRelease() has already reset them, and a newer job
    // may have set them again.
    if (!m_detailLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    if (!release.value) {
        m_isLoadingDetails = false;
        // It can be chosen again.
        m_selectedReleaseID.clear();
        recordFailure(u"Release-Details konnten nicht geladen werden · "_s + release.failure());
        emit changed();
        emit failed(release.failure());
        co_return;
    }
    m_isLoadingDetails = false;
    m_release = release.value;
    m_isLoadingCover = true;
    record(u"Release-Details geladen · %1 Tracks"_s.arg(m_release->tracks.size()));
    // Sent before the covers are asked for, so the tracks can be shown and taken over while those
    // still load.
    emit releaseChanged();
    emit changed();

    const auto choices = co_await outcomeOf(m_service.coverChoices(hit.id, stop));
    if (!m_detailLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    // Only logged, without failed(): the release can be used without a cover, and the list below
    // simply becomes empty.
    if (choices.error)
        record(u"Cover nicht verfügbar · "_s + choices.failure());
    // selectCoverChoice() sets it again when there is a cover to load, so it stays false only when
    // the list is empty.
    m_isLoadingCover = false;
    m_coverChoices = choices.value.value_or(std::vector<CoverArtChoice>());
    emit coverChoicesChanged();
    // Front covers come first.
    if (m_coverChoices.empty())
        record(u"Cover nicht gefunden · Release "_s + hit.id);
    else
        selectCoverChoice(m_coverChoices.front().id);
    emit changed();
}

QString ReleaseLookup::extent() const
{
    return m_release ? LocalizedCountFormatter::tracks(m_release->trackCount) + u" · "_s
            + LocalizedCountFormatter::discs(m_release->discTotal)
                     : QString();
}

QString ReleaseLookup::origin() const
{
    QStringList parts;
    if (m_release)
        parts << m_release->country.value_or(QString()) << m_release->releaseType.value_or(QString())
              << m_release->edition.value_or(QString());
    // Removes what the release doesn't state: with only a release type of "Album", the text is
    // "Album" without separators.
    parts.removeAll(QString());
    return parts.join(u" · "_s);
}

QVariantList ReleaseLookup::releaseTracks() const
{
    QVariantList entries;
    if (!m_release)
        return entries;
    for (const MusicBrainzTrackMetadata &track : m_release->tracks) {
        // Track 5 of disc 2 gets the position "2.5". An unknown duration becomes an empty text,
        // not zero.
        entries << QVariantMap { { u"position"_s, u"%1.%2"_s.arg(track.discNumber).arg(track.number) },
            { u"title"_s, track.title }, { u"artist"_s, track.artist },
            { u"duration"_s,
                track.durationSeconds ? DurationFormatter::string(*track.durationSeconds) : QString() } };
    }
    return entries;
}

QVariantList ReleaseLookup::coverChoices() const
{
    QVariantList entries;
    for (const CoverArtChoice &choice : m_coverChoices)
        entries << QVariantMap { { u"id"_s, choice.id }, { u"title"_s, choice.title() } };
    return entries;
}

// Finds the place by id, as the list may have been replaced. It is -1 while no cover is chosen,
// such as after clearRelease().
int ReleaseLookup::coverChoice() const
{
    const auto choice = std::ranges::find(m_coverChoices, m_coverChoiceID, &CoverArtChoice::id);
    return choice == m_coverChoices.end() ? -1 : int(choice - m_coverChoices.begin());
}

void ReleaseLookup::selectCoverChoice(const QString &id)
{
    const auto choice = std::ranges::find(m_coverChoices, id, &CoverArtChoice::id);
    if (choice == m_coverChoices.end())
        return;
    m_coverChoiceID = id;
    m_isLoadingCover = true;
    // Uses a job of its own, so changing the cover leaves the loaded release alone. m_cover keeps
    // the former picture until the new one has arrived.
    m_coverLoad.start([this, choice = *choice](std::stop_token stop) { return loadCover(choice, stop); });
    emit changed();
}

QCoro::Task<void> ReleaseLookup::loadCover(CoverArtChoice choice, std::stop_token stop)
{
    const auto cover = co_await outcomeOf(m_service.artwork(choice, stop));
    // Asks m_coverLoad, not m_detailLoad: another cover of the same release outdates this load
    // too.
    if (!m_coverLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isLoadingCover = false;
    if (cover.value) {
        m_cover = cover.value;
        record(u"Cover geladen · %1 × %2 px"_s.arg(m_cover->width).arg(m_cover->height));
    } else {
        recordFailure(u"Cover konnte nicht geladen werden · "_s + cover.failure());
        emit failed(cover.failure());
    }
    emit changed();
}

} // namespace Orvane
