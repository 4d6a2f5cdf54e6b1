/*
 * Picks what a rip is called: a commit's fields win, and the disc's own data steps in where the
 * commit has no usable year or no entry for the track.
 */
#include "disctitles.h"

#include "base/strictvalues.h"

namespace Orvane {

RipAlbum albumOf(const AudioCDInfo &disc, const std::optional<MetadataEditorCommit> &edited)
{
    const std::optional<qint64> year = disc.year ? std::optional<qint64>(*disc.year) : std::nullopt;
    if (!edited)
        return { disc.albumTitle, disc.albumArtist, year, disc.isCompilation };
    const MetadataEditorAlbumFields &fields = edited->albumFields;
    // A year that doesn't parse gives way to the disc's; title and artist count even when empty.
    const std::optional<qint64> editedYear = parseSignedInteger(fields.year);
    return { fields.album, fields.albumArtist, editedYear ? editedYear : year, fields.compilation };
}

TrackTitle titleOf(const CDAudioTrack &track, const std::optional<MetadataEditorCommit> &edited)
{
    const MetadataEditorTrack *fields = edited ? edited->cdTrack(track.number) : nullptr;
    return fields ? TrackTitle { fields->title, fields->artist } : TrackTitle { track.title, track.artist };
}

} // namespace Orvane
