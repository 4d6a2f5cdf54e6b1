/*
 * Matches the marks of a transfer list with the tracks a disc really holds. Three passes, from
 * strict to loose, let each marked track claim one disc track of fitting length. A mark that
 * claims one takes over its data, and the rest are dropped.
 */
#include "transfermarks.h"

#include "library/netmddiscinfo.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

namespace {

bool hasLength(const NetMDTrackInfo &onDisc, const TransferTrack &track)
{
    // The recorder measures a little differently than the file says.
    constexpr double tolerance = 2;
    // Needs a marked track. A length once read from the disc must match exactly; otherwise the
    // file's must be less than 2 s off, so 200 s fit 201.5 but not 202.
    const std::optional<double> &known = track.recorded->durationSeconds;
    return known ? onDisc.durationSeconds == *known
                 : std::abs(onDisc.durationSeconds - track.durationSeconds) < tolerance;
}

} // namespace

QList<TransferTrack> withMarksOf(const NetMDDiscInfo &disc, QList<TransferTrack> tracks)
{
    std::vector<NetMDTrackInfo> unclaimed = disc.tracks;
    std::vector<std::optional<RecordedTrack>> found(size_t(tracks.size()));
    const auto claim = [&](const auto &isSame) {
        for (size_t place = 0; place < found.size(); ++place) {
            const TransferTrack &track = tracks.at(qsizetype(place));
            if (!track.recorded || found[place])
                continue;
            const auto same = std::ranges::find_if(unclaimed, [&](const NetMDTrackInfo &other) {
                return hasLength(other, track) && isSame(other, *track.recorded);
            });
            if (same == unclaimed.end())
                continue;
            // An untitled disc track keeps the title known so far, while number and length come
            // from the disc.
            found[place] = RecordedTrack { same->title.isEmpty() ? track.recorded->title : same->title,
                same->number, same->durationSeconds };
            // Once claimed, a disc track is out of reach for later tracks and passes.
            unclaimed.erase(same);
        }
    };
    const auto hasTitle
        = [](const NetMDTrackInfo &other, const RecordedTrack &track) { return other.title == track.title; };
    const auto hasNumber = [](const NetMDTrackInfo &other, const RecordedTrack &track) {
        return other.number == track.number;
    };
    // One edit renames a track or moves some, but not both. The surest go first, or one track of an album
    // could vouch for its neighbour.
    claim([&](const auto &other, const auto &track) {
        return hasTitle(other, track) && hasNumber(other, track);
    });
    claim(hasTitle);
    claim(hasNumber);
    // Whatever found no partner gets an empty mark here.
    for (size_t place = 0; place < found.size(); ++place)
        tracks[qsizetype(place)].recorded = found[place];
    return tracks;
}

bool areRecorded(const QList<TransferTrack> &tracks)
{
    // An empty list doesn't count as recorded, though all_of alone would say so.
    return !tracks.isEmpty()
        && std::ranges::all_of(tracks, [](const TransferTrack &track) { return track.recorded.has_value(); });
}

} // namespace Orvane
