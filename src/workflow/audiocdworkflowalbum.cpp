/*
 * Works out what a run's album looks like at each stage and enters the finished disc in the
 * collection. titlesInDiscOrder() feeds plannedTracks(), and neither of them nor erased() changes
 * anything outside. Only enterInCollection() waits and writes: it tries the record known from
 * before the run first, and looks for matches only when that one is none or gone.
 */
#include "audiocdworkflowalbum.h"

#include "base/strictvalues.h"
#include "library/disclibrarystore.h"

#include <algorithm>
#include <limits>

namespace Orvane {

QStringList titlesInDiscOrder(const MetadataEditorCommit &metadata)
{
    // The CD's own number wins over the typed one, and a track with neither goes last. Tracks
    // numbered "3", 1 and "x" come out as 1, "3", "x"; equal places keep their order.
    const auto place = [](const MetadataEditorTrack &track) {
        if (track.cdTrackNumber)
            return qint64(*track.cdTrackNumber);
        return parseSignedInteger(track.trackNumber).value_or(std::numeric_limits<qint64>::max());
    };
    std::vector<MetadataEditorTrack> tracks = metadata.tracks;
    std::ranges::stable_sort(tracks, {}, place);
    QStringList titles;
    for (const MetadataEditorTrack &track : tracks)
        titles << track.title;
    return titles;
}

QList<TransferTrack> plannedTracks(const AudioCDInfo &disc, const MetadataEditorCommit &metadata)
{
    const QStringList titles = titlesInDiscOrder(metadata);
    QList<TransferTrack> tracks;
    for (const CDAudioTrack &track : disc.tracks) {
        TransferTrack &planned = tracks.emplace_back();
        // The track is in the list already, so size() - 1 is its place. With fewer titles than
        // tracks, the rest keep the CD's own.
        planned.title = titles.value(tracks.size() - 1, track.title);
        planned.titleSource = TransferTitleSource::AppMetadata;
        planned.durationSeconds = track.durationSeconds;
    }
    return tracks;
}

NetMDDiscInfo erased(NetMDDiscInfo disc)
{
    disc.title.clear();
    disc.rawTitle.clear();
    disc.tracks.clear();
    disc.groups.clear();
    if (disc.capacity)
        disc.capacity = NetMDDiscCapacity { 0, disc.capacity->totalSeconds, disc.capacity->totalSeconds };
    return disc;
}

QCoro::Task<std::optional<MiniDisc>> enterInCollection(
    DiscLibraryStore &collection, NetMDDiscInfo disc, MiniDiscRecord before)
{
    std::optional<MiniDisc> entry;
    if (!before.id.isEmpty()) {
        if (before.isMusicErased)
            entry = co_await collection.replaceFromNetMD(disc, before.id);
        else
            entry = co_await collection.updateFromNetMD(disc, before.id);
        // Without an error the user has removed that one meanwhile.
        if (entry || !collection.errorMessage().isEmpty())
            co_return entry;
    }
    const std::vector<MiniDisc> matches = collection.matchingDiscs(disc);
    if (matches.empty())
        entry = co_await collection.importNetMDDiscAsNew(disc);
    else if (matches.size() == 1)
        entry = co_await collection.updateFromNetMD(disc, matches.front().id);
    co_return entry;
}

} // namespace Orvane
