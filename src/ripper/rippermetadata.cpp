/*
 * Looks up MusicBrainz releases for an audio CD and keeps what is merely selected apart from what
 * is applied. loadDisc() starts search(), which answers from the cache or runs lookUp(); either
 * way the hits go to show(), which calls loadCover() once a release is selected. Applied metadata
 * lives in m_applied and takes precedence over the disc's own data in metadataSource(),
 * editorDocument() and workflowSnapshot(). lookUp() and fetchCover() write nothing after they were
 * stopped, so whoever cancels a job also has to settle its flag. The caches are keyed by disc id
 * or release id and survive a change of disc.
 */
#include "rippermetadata.h"

#include "disctitles.h"
#include "ripperlog.h"

#include "base/formats.h"
#include "base/newid.h"
#include "base/strictvalues.h"
#include "base/taskoutcome.h"
#include "metadataeditor/musicbrainzmetadatamapper.h"
#include "musicbrainz/musicbrainzservice.h"

#include <QCoroSignal>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace RipperLog;

namespace {

// Fills in what the disc itself knows and leaves the titles to the caller. Each call makes a new
// id, so two documents built from the same disc share no track ids.
MetadataEditorTrack editorTrack(const CDAudioTrack &track)
{
    MetadataEditorTrack edited;
    edited.id = newID();
    edited.cdTrackNumber = track.number;
    edited.format = u"CDDA"_s;
    edited.durationSeconds = track.durationSeconds;
    return edited;
}

} // namespace

RipperMetadata::RipperMetadata(MusicBrainzService &service)
    : m_service(service)
{
}

RipperMetadata::~RipperMetadata() = default;

// The flags are cleared here because a stopped lookUp() or fetchCover() returns before it reaches
// its own clearing. Without that, search() would take the old search for a running one and return
// at once.
void RipperMetadata::endTasks()
{
    m_lookUp.cancel();
    m_coverLoad.cancel();
    m_isSearching = false;
    m_isLoadingCover = false;
}

// m_cache, m_covers and m_releasesWithoutCover are left alone, so a disc that comes back can be
// answered without the network.
void RipperMetadata::reset()
{
    endTasks();
    m_disc.reset();
    m_reference.reset();
    m_releases.setReleases({});
    m_selectedReleaseID.clear();
    m_cover.reset();
    m_statusMessage.clear();
    m_isResultsPresented = false;
    m_applied.reset();
    m_appliedDiscID.clear();
    emit changed();
}

void RipperMetadata::loadDisc(const AudioCDInfo &disc)
{
    const std::optional<MusicBrainzDiscReference> reference = MusicBrainzDiscReference::of(disc);
    // Only an equal disc id keeps the applied metadata. A disc without a reference counts as a new
    // one, even after another disc without a reference.
    if (!reference || !m_reference || reference->discID != m_reference->discID)
        reset();
    // Needed for the same disc too, where reset() didn't run: a search still marked as running
    // would make the search() below do nothing.
    endTasks();
    m_disc = disc;
    m_reference = reference;
    // After a reset() m_applied is empty, so this branch is reached only when the same disc is
    // loaded again. It restores the applied release as the single suggestion and starts no search.
    // Titles edited without a release take the other branch: they stay applied while the search
    // runs.
    if (m_reference && m_appliedDiscID == discID() && m_applied && m_applied->musicBrainzRelease) {
        m_releases.setReleases({ *m_applied->musicBrainzRelease });
        m_selectedReleaseID = appliedReleaseID();
        m_cover = m_applied->coverArtwork;
        m_statusMessage = tr("Manuell gewählter MusicBrainz-Release ist aktiv.");
    } else if (m_reference) {
        m_cover.reset();
        search(false, false);
    }
    emit changed();
}

QString RipperMetadata::displayAlbumTitle() const
{
    return m_disc ? albumOf(*m_disc, m_applied).title : tr("Unbekanntes Album");
}

QString RipperMetadata::displayAlbumArtist() const
{
    return m_disc ? albumOf(*m_disc, m_applied).artist : tr("Unbekannter Interpret");
}

std::optional<qint64> RipperMetadata::displayYear() const
{
    return m_disc ? albumOf(*m_disc, m_applied).year : std::nullopt;
}

QString RipperMetadata::displayTitle(const CDAudioTrack &track) const
{
    return titleOf(track, m_applied).title;
}

QString RipperMetadata::displayArtist(const CDAudioTrack &track) const
{
    return titleOf(track, m_applied).artist;
}

// An applied commit that carries a release counts as MusicBrainz, even when its fields were edited
// by hand; Manual means that it has no release.
CDMetadataSource RipperMetadata::metadataSource() const
{
    if (m_applied)
        return m_applied->musicBrainzRelease ? CDMetadataSource::MusicBrainz : CDMetadataSource::Manual;
    return m_disc && m_disc->hasCDText ? CDMetadataSource::CDText : CDMetadataSource::Fallback;
}

QString RipperMetadata::yearText() const
{
    const std::optional<qint64> year = displayYear();
    return year ? QString::number(*year) : QString();
}

QString RipperMetadata::sourceText() const { return displayName(metadataSource()); }

QByteArray RipperMetadata::appliedCover() const
{
    return m_applied && m_applied->coverArtwork ? m_applied->coverArtwork->data : QByteArray();
}

QString RipperMetadata::appliedReleaseID() const
{
    return m_applied && m_applied->musicBrainzRelease ? m_applied->musicBrainzRelease->id : QString();
}

QString RipperMetadata::selectedCoverStatus() const
{
    if (!hasSelectedRelease())
        return tr("Kein Release ausgewählt");
    if (m_isLoadingCover)
        return tr("Cover wird geladen …");
    return m_cover ? tr("Cover") : tr("Kein Cover verfügbar");
}

void RipperMetadata::showResultsOrSearch()
{
    // The search is forced because an empty result is cached as well; without that, asking again
    // would only repeat the cached answer.
    if (m_releases.count() > 0)
        m_isResultsPresented = true;
    else
        search(true, true);
    emit changed();
}

// Emits nothing itself: loadDisc() and showResultsOrSearch() emit changed() after the call, and
// lookUp() does so when the answer is there. A search that is already running is kept, even when
// the new call asks for a refresh.
void RipperMetadata::search(bool forceRefresh, bool presentsResults)
{
    if (!m_disc || !m_reference || m_isSearching)
        return;
    if (const auto entry = m_cache.constFind(discID()); !forceRefresh && entry != m_cache.constEnd()) {
        show(*entry);
        // Results that are already presented stay open; an empty list never opens them.
        m_isResultsPresented = m_isResultsPresented || (presentsResults && !entry->releases.empty());
        return;
    }
    m_isSearching = true;
    m_statusMessage = tr("Metadaten werden gesucht …");
    record(u"MusicBrainz-Lookup gestartet · Disc-ID "_s + discID());
    m_lookUp.start([=, this](std::stop_token stop) { return lookUp(forceRefresh, presentsResults, stop); });
}

// The token is passed by value because the coroutine outlives the call that started it. search()
// has checked that m_reference and m_disc are set, which the first line relies on.
QCoro::Task<void> RipperMetadata::lookUp(bool forceRefresh, bool presentsResults, std::stop_token stop)
{
    const auto found = co_await outcomeOf(m_service.releases(*m_reference, *m_disc, forceRefresh, stop));
    // Whoever stopped it has ended the search on the screen as well.
    if (!m_lookUp.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isSearching = false;
    // An empty list is an answer too and gets cached. An error leaves the cache, the list and the
    // selection as they were.
    if (found.value) {
        // value() gives an empty entry for a disc that isn't cached yet, so there is no earlier
        // choice to keep then.
        const QString chosen = m_cache.value(discID()).selectedReleaseID;
        const bool isStillThere
            = std::ranges::count(*found.value, chosen, &MusicBrainzRelease::id) > 0;
        // An earlier choice survives only if the new list still has it. With "b" chosen before, a
        // result of a and c leaves nothing selected, while a result of a alone selects a through
        // the next step.
        CacheEntry entry { *found.value, isStillThere ? chosen : QString() };
        if (entry.selectedReleaseID.isEmpty() && entry.releases.size() == 1)
            entry.selectedReleaseID = entry.releases.front().id;
        m_cache.insert(discID(), entry);
        record(u"MusicBrainz-Lookup beendet · %1 Treffer"_s.arg(entry.releases.size()));
        show(entry);
        m_isResultsPresented = m_isResultsPresented || (presentsResults && !entry.releases.empty());
    } else if (found.error) {
        m_statusMessage = hasSelectedRelease()
            ? tr("MusicBrainz ist momentan nicht erreichbar. Vorhandene Metadaten bleiben aktiv.")
            : tr("MusicBrainz ist momentan nicht erreichbar. Vorhandene Disc-Metadaten bleiben aktiv.");
        record(u"Metadaten-Netzwerkfehler · "_s + found.failure());
    }
    emit changed();
}

// Sets the list before the selection is looked up, since selectedRelease() searches in m_releases.
// Emitting changed() is left to the callers.
void RipperMetadata::show(const CacheEntry &entry)
{
    m_releases.setReleases(entry.releases);
    m_selectedReleaseID = entry.selectedReleaseID;
    if (entry.releases.empty()) {
        // A cover still on its way belongs to a release that is no longer listed, so its load ends
        // here together with its flag.
        m_coverLoad.cancel();
        m_cover.reset();
        m_isLoadingCover = false;
        m_statusMessage = tr("Keine passenden MusicBrainz-Ergebnisse gefunden.");
        return;
    }
    m_statusMessage = LocalizedCountFormatter::musicBrainzSuggestions(qint64(entry.releases.size()))
        + u" · "_s + tr("Treffer auswählen und übernehmen.");
    if (const MusicBrainzRelease *release = selectedRelease()) {
        recordSelection(*release);
        loadCover();
    }
}

void RipperMetadata::recordSelection(const MusicBrainzRelease &release)
{
    record(u"MusicBrainz-Release gewählt · "_s + release.title + u" · "_s + release.id);
    record(u"MusicBrainz-Vorschlag bereit · %1 Tracks"_s.arg(release.tracks.size()));
}

void RipperMetadata::selectRelease(const QString &id)
{
    const MusicBrainzRelease *release = m_releases.find(id);
    if (!m_reference || !release)
        return;
    m_selectedReleaseID = id;
    // The choice is kept with the cached hits, so the same disc shows it again when it is loaded
    // later in this run.
    if (const auto entry = m_cache.find(discID()); entry != m_cache.end())
        entry->selectedReleaseID = id;
    m_statusMessage.clear();
    recordSelection(*release);
    loadCover();
    emit changed();
}

// Compares two numbers of the release with the disc: the track count that it states and the tracks
// that it lists. For a CD of 12 tracks, 12 stated and 12 listed fit; 12 stated but 10 listed gives
// the message about unknown titles; 11 stated gives the message with both counts.
QString RipperMetadata::mismatch(const MusicBrainzRelease &release) const
{
    if (!m_disc)
        return {};
    const qint64 count = qint64(m_disc->tracks.size());
    if (release.trackCount == count) {
        return qint64(release.tracks.size()) == count
            ? QString()
            : tr("MusicBrainz kennt nicht alle Titel dieses Releases.");
    }
    return tr("Der ausgewählte Release enthält %1 Tracks, die eingelegte CD jedoch %2.")
        .arg(release.trackCount)
        .arg(count);
}

bool RipperMetadata::applySelectedRelease()
{
    const MusicBrainzRelease *selected = selectedRelease();
    if (!selected)
        return false;
    // Applying changes the list that it is in.
    const MusicBrainzRelease release = *selected;
    // Checked here for the message to the user; apply() checks again but only writes to the log.
    if (const QString reason = mismatch(release); !reason.isEmpty()) {
        emit failed(reason);
        return false;
    }
    // m_cover may still be empty while it is being loaded; activate() then starts the load anew.
    return apply(release, m_cover);
}

bool RipperMetadata::apply(const MusicBrainzRelease &release, const std::optional<FLACCoverArtwork> &cover)
{
    if (!m_disc)
        return false;
    // completeCommit() indexes the release's tracks by the disc's count, so nothing that fails
    // this test may get there.
    if (!mismatch(release).isEmpty()) {
        record(u"MusicBrainz Trackanzahl stimmt nicht · Release %1 · CD %2"_s.arg(release.trackCount)
                   .arg(m_disc->tracks.size()));
        return false;
    }
    activate(completeCommit(release, cover), release);
    record(u"MusicBrainz Trackliste ersetzt · %1 Tracks"_s.arg(release.trackCount));
    return true;
}

// Needs m_disc and as many release tracks as disc tracks. Tracks are paired by their place after
// sorting, not by equal numbers: disc tracks 2, 3, 4 would get the release's tracks 1, 2, 3.
MetadataEditorCommit RipperMetadata::completeCommit(
    const MusicBrainzRelease &release, const std::optional<FLACCoverArtwork> &cover) const
{
    std::vector<CDAudioTrack> discTracks = m_disc->tracks;
    std::vector<MusicBrainzTrackMetadata> releaseTracks = release.tracks;
    // Both lists are copies, so the order in m_disc and in the release stays as it is.
    std::ranges::stable_sort(discTracks, {}, &CDAudioTrack::number);
    std::ranges::stable_sort(releaseTracks, {}, &MusicBrainzTrackMetadata::number);

    MetadataEditorCommit commit;
    commit.sourceKind = MetadataEditorSourceKind::AudioCD;
    commit.albumFields = MusicBrainzMetadataMapper::albumFields(release);
    for (size_t i = 0; i < discTracks.size(); ++i) {
        MetadataEditorTrack track = editorTrack(discTracks[i]);
        MusicBrainzMetadataMapper::fill(track, releaseTracks[i], release);
        commit.tracks.push_back(std::move(track));
    }
    commit.coverArtwork = cover;
    commit.musicBrainzRelease = release;
    return commit;
}

// The jobs end first, or a late look-up would replace the list and selection set here. The applied
// release becomes the only suggestion, in the list as well as in the cache, so the other hits come
// back only with a forced search.
void RipperMetadata::activate(const MetadataEditorCommit &commit, const MusicBrainzRelease &release)
{
    endTasks();
    m_applied = commit;
    m_releases.setReleases({ release });
    m_selectedReleaseID = release.id;
    m_cover = commit.coverArtwork;
    // Without a reference there is no disc id to store the release under.
    if (m_reference) {
        m_cache.insert(discID(), { { release }, release.id });
        m_appliedDiscID = discID();
    }
    m_statusMessage = tr("MusicBrainz-Metadaten übernommen.");
    record(u"MusicBrainz Release gewählt · "_s + release.title);
    // It may have been applied before its cover had come.
    if (!m_cover)
        loadCover();
    emit changed();
}

// Tries the applied cover, then the fetched ones, then the known gaps, and asks the service last.
// m_selectedReleaseID and m_applied must be up to date before the call. Callers emit changed()
// afterwards.
void RipperMetadata::loadCover()
{
    // Otherwise the cover of the release selected before could still arrive and be shown for this
    // one.
    m_coverLoad.cancel();
    const QString id = m_selectedReleaseID;
    m_isLoadingCover = false;
    m_cover.reset();
    // Both ids are empty when nothing is applied or selected, so equal ids alone don't prove that
    // m_applied is set.
    if (appliedReleaseID() == id && m_applied && m_applied->coverArtwork) {
        // It may be one that the user chose.
        m_cover = m_applied->coverArtwork;
        return;
    }
    if (const auto cover = m_covers.constFind(id); cover != m_covers.constEnd()) {
        m_cover = *cover;
        adoptCover(id);
        return;
    }
    // Only a definite answer puts a release into this set. After a network error the next
    // selection asks again.
    if (id.isEmpty() || m_releasesWithoutCover.contains(id))
        return;
    m_isLoadingCover = true;
    m_coverLoad.start([=, this](std::stop_token stop) { return fetchCover(id, stop); });
}

// Starts no load itself. A release that is neither selected nor among the fetched covers gives
// none at once.
QCoro::Task<std::optional<FLACCoverArtwork>> RipperMetadata::coverOf(QString releaseID, std::stop_token stop)
{
    // A stop callback runs inside request_stop(), on the thread that calls it. The queued call
    // moves the signal to this object's thread and lets request_stop() return before the coroutine
    // goes on.
    const auto wake
        = [this] { QMetaObject::invokeMethod(this, &RipperMetadata::changed, Qt::QueuedConnection); };
    const std::stop_callback onStop(stop, wake);
    // changed() is emitted for many reasons, so each wake-up tests again whether the load is over,
    // another release was selected or a stop was requested.
    while (m_isLoadingCover && m_selectedReleaseID == releaseID && !stop.stop_requested())
        co_await qCoro(this, &RipperMetadata::changed);
    const auto cover = m_covers.constFind(releaseID);
    co_return cover == m_covers.constEnd() ? std::nullopt : std::optional(*cover);
}

// Needs two requests, one for the list of pictures and one for the picture itself. The job is
// checked only after both, so a stopped load drops even a picture that it received.
QCoro::Task<void> RipperMetadata::fetchCover(QString releaseID, std::stop_token stop)
{
    const auto choices = co_await outcomeOf(m_service.coverChoices(releaseID, stop));
    // Starts with the error of the first request, so one branch below reports a failure of either.
    // An empty list leaves neither value nor error, which means that the release has no cover.
    Outcome<FLACCoverArtwork> cover { {}, choices.error };
    if (choices.value && !choices.value->empty()) {
        // Without a picture marked as front, the first in the list is taken.
        const auto front = std::ranges::find_if(*choices.value, &CoverArtChoice::isFront);
        const CoverArtChoice choice = front == choices.value->end() ? choices.value->front() : *front;
        cover = co_await outcomeOf(m_service.artwork(choice, stop));
    }
    if (!m_coverLoad.isCurrent(stop) || stop.stop_requested())
        co_return;
    m_isLoadingCover = false;
    if (cover.value) {
        // Has to happen before changed(), because coverOf() wakes on that signal and reads
        // m_covers.
        m_covers.insert(releaseID, *cover.value);
        m_cover = cover.value;
        record(u"Cover gefunden · %1 × %2 px"_s.arg(m_cover->width).arg(m_cover->height));
        adoptCover(releaseID);
    } else if (cover.error) {
        record(u"Cover-Netzwerkfehler · "_s + cover.failure());
    } else {
        m_releasesWithoutCover.insert(releaseID);
        record(u"Kein Cover im Cover Art Archive gefunden"_s);
    }
    emit changed();
}

// Copies m_cover, so that must already hold the cover of this release.
void RipperMetadata::adoptCover(const QString &releaseID)
{
    // It fills a gap; a cover that is there may be the user's choice.
    if (appliedReleaseID() != releaseID || !m_applied || m_applied->coverArtwork)
        return;
    m_applied->coverArtwork = m_cover;
    record(u"Cover in aktuellen Ripper-Zustand übernommen · Release "_s + releaseID);
}

std::optional<MetadataEditorDocument> RipperMetadata::editorDocument() const
{
    if (!m_disc)
        return {};
    MetadataEditorDocument document;
    document.sourceKind = MetadataEditorSourceKind::AudioCD;
    document.sourceTitle = displayAlbumTitle();
    document.sourceDescription = tr("Audio-CD") + u" · "_s + m_disc->driveName;
    document.audioCD = m_disc;
    document.initialSuggestions = m_releases.releases();
    document.initialSelectedReleaseID = m_selectedReleaseID;
    if (m_applied) {
        document.albumFields = m_applied->albumFields;
        document.tracks = m_applied->tracks;
        document.coverArtwork = m_applied->coverArtwork;
        document.musicBrainzRelease = m_applied->musicBrainzRelease;
        if (const std::optional<MusicBrainzRelease> &release = document.musicBrainzRelease) {
            document.initialSelectedReleaseID = release->id;
            // The preselected release has to be among the suggestions, so it goes to the front
            // when the list lacks it.
            if (!m_releases.find(release->id))
                document.initialSuggestions.insert(document.initialSuggestions.begin(), *release);
        }
        return document;
    }
    // Nothing is applied, so the fields come from the disc alone. It is entered as disc 1 of 1,
    // and a missing year becomes an empty text.
    document.albumFields.album = m_disc->albumTitle;
    document.albumFields.albumArtist = m_disc->albumArtist;
    document.albumFields.year = m_disc->year ? QString::number(*m_disc->year) : QString();
    document.albumFields.discNumber = u"1"_s;
    document.albumFields.discTotal = u"1"_s;
    document.albumFields.compilation = m_disc->isCompilation;
    for (const CDAudioTrack &track : m_disc->tracks) {
        MetadataEditorTrack edited = editorTrack(track);
        edited.title = track.title;
        edited.artist = track.artist;
        edited.trackNumber = QString::number(track.number);
        edited.trackTotal = QString::number(m_disc->tracks.size());
        edited.discNumber = u"1"_s;
        edited.discTotal = u"1"_s;
        document.tracks.push_back(std::move(edited));
    }
    return document;
}

bool RipperMetadata::applyEditorCommit(const MetadataEditorCommit &commit, const AudioCDInfo &disc)
{
    // Comparing the tracks catches a disc that was changed while the editor was open.
    if (commit.sourceKind != MetadataEditorSourceKind::AudioCD || !m_disc || m_disc->tracks != disc.tracks)
        return false;
    m_applied = commit;
    if (const std::optional<MusicBrainzRelease> &release = commit.musicBrainzRelease) {
        m_appliedDiscID = discID();
        m_selectedReleaseID = release->id;
        // selectedRelease() finds only what is in the list. Unlike activate(), the other
        // suggestions stay.
        if (!m_releases.find(release->id)) {
            std::vector<MusicBrainzRelease> releases = m_releases.releases();
            releases.insert(releases.begin(), *release);
            m_releases.setReleases(releases);
        }
        // What the look-up still finds counts no more, and the cover shown was another release's.
        m_lookUp.cancel();
        m_isSearching = false;
        m_statusMessage = tr("Manuell gewählter MusicBrainz-Release ist aktiv.");
        loadCover();
    } else {
        // With no id remembered, loading the same disc again starts a search, while the edited
        // titles stay in m_applied.
        m_appliedDiscID.clear();
    }
    record(u"Manuelle Metadaten übernommen · %1 Tracks"_s.arg(commit.tracks.size()));
    emit changed();
    return true;
}

// Applied metadata is returned as it is. Otherwise the disc's own fields are the base, and the
// selected or the fallback release is mapped onto them; with neither, the base alone is returned.
std::optional<MetadataEditorCommit> RipperMetadata::workflowSnapshot(
    const std::optional<MusicBrainzRelease> &fallbackRelease) const
{
    if (m_applied)
        return m_applied;
    const std::optional<MetadataEditorDocument> document = editorDocument();
    if (!document)
        return {};
    MetadataEditorCommit commit;
    commit.sourceKind = MetadataEditorSourceKind::AudioCD;
    commit.albumFields = document->albumFields;
    commit.tracks = document->tracks;
    const MusicBrainzRelease *selected = selectedRelease();
    // m_cover belongs to the selected release, so a fallback release gets no cover here.
    if (selected)
        commit.coverArtwork = m_cover;
    const std::optional<MusicBrainzRelease> release = selected ? std::optional(*selected) : fallbackRelease;
    if (!release)
        return commit;
    const auto mapped = MusicBrainzMetadataMapper::apply(*release, commit.albumFields, commit.tracks);
    commit.albumFields = mapped.album;
    commit.tracks = mapped.tracks;
    commit.musicBrainzRelease = release;
    return commit;
}

} // namespace Orvane
