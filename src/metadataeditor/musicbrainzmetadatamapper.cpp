/*
 * Copies a release's values over those of an edited album and its tracks. apply() pairs each
 * writable track with one of the release through counterpart(), lets fill() overwrite it and notes
 * its id, then has albumFields() do the same for the album. No state is kept, and apply() changes
 * only the copies it was given.
 */
#include "musicbrainzmetadatamapper.h"

#include "base/strictvalues.h"

#include <algorithm>

namespace Orvane::MusicBrainzMetadataMapper {

namespace {

// By disc and number; by its place in the list when that finds nothing.
const MusicBrainzTrackMetadata *counterpart(
    const MusicBrainzRelease &release, const MetadataEditorTrack &track, size_t position)
{
    if (const auto number = parseSignedInteger(track.trackNumber)) {
        // Disc and number have to match together. Track 3 without a readable disc number is looked
        // for as 2.3 when the release's discNumber is 2, and as 1.3 when it is 0.
        const qint64 disc
            = parseSignedInteger(track.discNumber).value_or(std::max<qint64>(release.discNumber, 1));
        const auto found = std::ranges::find_if(release.tracks,
            [&](const auto &other) { return other.discNumber == disc && other.number == *number; });
        if (found != release.tracks.end())
            return &*found;
    }
    return position < release.tracks.size() ? &release.tracks[position] : nullptr;
}

QString atLeastOne(qint64 number) { return QString::number(std::max<qint64>(number, 1)); }

} // namespace

MetadataEditorAlbumFields albumFields(const MusicBrainzRelease &release, MetadataEditorAlbumFields album)
{
    album.album = release.title;
    album.albumArtist = release.albumArtist;
    // A release without a year empties the field instead of leaving the old year.
    album.year = release.year ? QString::number(*release.year) : QString();
    album.discNumber = atLeastOne(release.discNumber);
    album.discTotal = atLeastOne(release.discTotal);
    album.compilation = release.isCompilation;
    return album;
}

void fill(
    MetadataEditorTrack &track, const MusicBrainzTrackMetadata &source, const MusicBrainzRelease &release)
{
    track.title = source.title;
    track.artist = source.artist;
    track.trackNumber = QString::number(source.number);
    // Counts the tracks of the source's own disc: with 10 on disc 1 and 8 on disc 2, a track of
    // disc 2 gets 8.
    track.trackTotal = QString::number(
        std::ranges::count(release.tracks, source.discNumber, &MusicBrainzTrackMetadata::discNumber));
    track.discNumber = QString::number(source.discNumber);
    track.discTotal = atLeastOne(release.discTotal);
}

Mapped apply(const MusicBrainzRelease &release, MetadataEditorAlbumFields album,
    std::vector<MetadataEditorTrack> tracks)
{
    QStringList filled;
    for (size_t position = 0; position < tracks.size(); ++position) {
        MetadataEditorTrack &track = tracks[position];
        const auto *source = track.isWritable() ? counterpart(release, track, position) : nullptr;
        // The track goes back as it came, and its absence from filled tells the caller so.
        if (!source)
            continue;
        fill(track, *source, release);
        filled << track.id;
    }
    return { albumFields(release, std::move(album)), std::move(tracks), std::move(filled) };
}

} // namespace Orvane::MusicBrainzMetadataMapper
