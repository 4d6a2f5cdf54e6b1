/*
 * Turns the music library's records into rows for the screens, with one model each for tracks,
 * albums, artists and folders. Rows arrive through show, which hands them to the shared replace
 * together with the member that identifies a row, and views read single cells through data under
 * the names from roleNames. The track model also holds the selection, as a set of ids apart from
 * the rows. What is drawn, copied out or reported as selected is therefore worked out by looking
 * up the listed rows in that set.
 */
#include "musiclistmodels.h"

#include "audio/audioformatname.h"
#include "base/formats.h"
#include "ui/artworkprovider.h"

#include <QGuiApplication>
#include <QLocale>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// "07", "2-05" on a second disc, "–" without a number.
QString trackPosition(const MediaTrack &track)
{
    // Padding only lengthens: 7 becomes "07", while 12 and 123 stay as they are.
    const QString number
        = track.trackNumber ? QString::number(*track.trackNumber).rightJustified(2, u'0') : u"–"_s;
    // A missing disc number counts as disc 1, so both show the bare track number. Disc 2 with
    // track 5 gives "2-05". The default of 1 also ensures that the number is dereferenced only
    // when there is one.
    return track.discNumber.value_or(1) > 1 ? u"%1-%2"_s.arg(*track.discNumber).arg(number) : number;
}

QString albumDetails(const MediaAlbum &album)
{
    const QString details = LocalizedCountFormatter::tracks(album.trackCount) + u" · "_s
        + DurationFormatter::string(album.durationSeconds);
    return album.year ? u"%1 · %2"_s.arg(*album.year).arg(details) : details;
}

// Searches from the front, so the first of several equal ids counts, and each call may pass over
// all rows. Gives -1 when none matches.
template <class Row>
int rowOf(const std::vector<Row> &rows, const QString &id, QString Row::*identity)
{
    const auto found = std::ranges::find(rows, id, identity);
    return found == rows.end() ? -1 : int(found - rows.begin());
}

} // namespace

// A free function has no tr() of its own, so it names the translation context itself.
QString artistName(const QString &name)
{
    return name.isEmpty() ? QCoreApplication::translate("MusicLibraryStore", "Unbekannter Künstler") : name;
}

void MusicTrackModel::show(std::vector<MediaTrack> tracks, bool isSameList)
{
    replace(m_tracks, std::move(tracks), isSameList, &MediaTrack::id);
    // Sent even though the set of ids is untouched: hasSelection asks about listed tracks, and
    // other rows can change its answer.
    emit selectionChanged();
}

int MusicTrackModel::row(const QString &id) const { return rowOf(m_tracks, id, &MediaTrack::id); }

void MusicTrackModel::setSelectedIDs(const QSet<QString> &ids)
{
    if (m_selectedIDs == ids)
        return;
    m_selectedIDs = ids;
    // Without rows the range would run from row 0 to row -1. Otherwise all rows are announced, not
    // just the changed ones, but only for the one role, so views need not fetch the other cells
    // again.
    if (!m_tracks.empty())
        emit dataChanged(index(0), index(count() - 1), { IsSelected });
    emit selectionChanged();
}

std::vector<MediaTrack> MusicTrackModel::selected() const
{
    std::vector<MediaTrack> selected;
    std::ranges::copy_if(m_tracks, std::back_inserter(selected),
        [this](const MediaTrack &track) { return m_selectedIDs.contains(track.id); });
    return selected;
}

// The pointer leads into m_tracks and holds only until the rows change. hasSelection uses it as a
// plain yes or no.
const MediaTrack *MusicTrackModel::firstSelected() const
{
    const auto found = std::ranges::find_if(
        m_tracks, [this](const MediaTrack &track) { return m_selectedIDs.contains(track.id); });
    return found == m_tracks.end() ? nullptr : &*found;
}

void MusicTrackModel::choose(int chosen, Qt::KeyboardModifiers modifiers)
{
    if (chosen < 0 || chosen >= count())
        return;
    const QString id = m_tracks[size_t(chosen)].id;
    // The anchor is kept as an id and looked up anew, because its row may have moved since. When
    // its track is not listed this is -1, and Shift then has no effect.
    const int anchor = row(m_anchorID);
    if (modifiers & Qt::ShiftModifier && anchor >= 0) {
        QSet<QString> ids = modifiers & Qt::ControlModifier ? m_selectedIDs : QSet<QString>();
        // Works in both directions: with the anchor in row 5, choosing row 2 takes rows 2 to 5.
        for (int each = std::min(anchor, chosen); each <= std::max(anchor, chosen); ++each)
            ids.insert(m_tracks[size_t(each)].id);
        setSelectedIDs(ids);
        // The anchor stays where it was, so a second Shift choice spans from the same row: after 5
        // to 2, choosing row 8 gives 5 to 8.
        return;
    }
    // Ctrl moves the anchor as well, even when it takes the track out of the selection.
    m_anchorID = id;
    if (!(modifiers & Qt::ControlModifier))
        return setSelectedIDs({ id });
    QSet<QString> ids = m_selectedIDs;
    // remove tells whether the id was there, which makes this a toggle.
    if (!ids.remove(id))
        ids.insert(id);
    setSelectedIDs(ids);
}

void MusicTrackModel::choose(int row) { choose(row, QGuiApplication::keyboardModifiers()); }

// Takes the rows loaded so far and replaces the old set, so ids of tracks that are not listed drop
// out.
void MusicTrackModel::selectAll()
{
    QSet<QString> ids;
    for (const MediaTrack &track : m_tracks)
        ids.insert(track.id);
    setSelectedIDs(ids);
}

int MusicTrackModel::rowCount(const QModelIndex &parent) const
{
    // A flat list: only the invisible root has rows, and no row has children.
    return parent.isValid() ? 0 : int(m_tracks.size());
}

QVariant MusicTrackModel::data(const QModelIndex &index, int role) const
{
    // The row is used below without a bounds check, so an index that is invalid, out of range or
    // from another model has to end here.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MediaTrack &track = m_tracks[size_t(index.row())];
    switch (role) {
    case TrackID:
        return track.id;
    case Position:
        return trackPosition(track);
    case Title:
        return track.title;
    case Artist:
        return track.artist;
    case Album:
        return track.album;
    case Year:
        // An unknown year stays blank instead of showing as 0.
        return track.year ? QString::number(*track.year) : QString();
    case Duration:
        return DurationFormatter::string(track.durationSeconds);
    case Codec:
        return audioFormatName(track.codec, track.fileName);
    case Bitrate:
        // Divided by 1000 for display: 320000 becomes "320 kbit/s".
        return track.bitrate ? u"%1 kbit/s"_s.arg(*track.bitrate / 1000) : u"–"_s;
    case IsSelected:
        return m_selectedIDs.contains(track.id);
    default:
        return {};
    }
}

QHash<int, QByteArray> MusicTrackModel::roleNames() const
{
    return { { TrackID, "trackID" }, { Position, "position" }, { Title, "title" }, { Artist, "artist" },
        { Album, "album" }, { Year, "year" }, { Duration, "duration" }, { Codec, "codec" },
        { Bitrate, "bitrate" }, { IsSelected, "isSelected" } };
}

void MusicAlbumModel::show(std::vector<MediaAlbum> albums, bool isSameList)
{
    replace(m_albums, std::move(albums), isSameList, &MediaAlbum::key);
}

int MusicAlbumModel::row(const QString &key) const { return rowOf(m_albums, key, &MediaAlbum::key); }

int MusicAlbumModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_albums.size());
}

QVariant MusicAlbumModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MediaAlbum &album = m_albums[size_t(index.row())];
    switch (role) {
    case Key:
        return album.key;
    case Title:
        return album.title;
    case Artist:
        return artistName(album.albumArtist);
    case Details:
        return albumDetails(album);
    case Artwork:
        return musicArtworkUrl(album.artwork);
    default:
        return {};
    }
}

QHash<int, QByteArray> MusicAlbumModel::roleNames() const
{
    return { { Key, "key" }, { Title, "title" }, { Artist, "artist" }, { Details, "details" },
        { Artwork, "artwork" } };
}

void MusicArtistModel::show(std::vector<MediaArtist> artists, bool isSameList)
{
    // The name is an artist's identity here, so a changed name counts as a different row.
    replace(m_artists, std::move(artists), isSameList, &MediaArtist::name);
}

int MusicArtistModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_artists.size());
}

QVariant MusicArtistModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MediaArtist &artist = m_artists[size_t(index.row())];
    switch (role) {
    case Name:
        return artist.name;
    case AlbumCount:
        // Formatted for the user's locale, so 1234 reads "1.234" in German.
        return QLocale().toString(artist.albumCount);
    case TrackCount:
        return QLocale().toString(artist.trackCount);
    default:
        return {};
    }
}

QHash<int, QByteArray> MusicArtistModel::roleNames() const
{
    return { { Name, "name" }, { AlbumCount, "albumCount" }, { TrackCount, "trackCount" } };
}

void MusicSourceModel::show(std::vector<MediaSource> sources)
{
    // Passes true each time, since there is only one list of folders: it is updated in place and
    // never reset.
    replace(m_sources, std::move(sources), true, &MediaSource::id);
    // hasActive hangs on this signal, not on countChanged, because a folder can be switched on or
    // off while the count stays the same.
    emit changed();
}

// The pointer is into m_sources, so it must not be kept across a show.
const MediaSource *MusicSourceModel::find(const QString &id) const
{
    const auto found = std::ranges::find(m_sources, id, &MediaSource::id);
    return found == m_sources.end() ? nullptr : &*found;
}

bool MusicSourceModel::hasActive() const { return std::ranges::any_of(m_sources, &MediaSource::isActive); }

int MusicSourceModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_sources.size());
}

QVariant MusicSourceModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MediaSource &source = m_sources[size_t(index.row())];
    switch (role) {
    case SourceID:
        return source.id;
    case Name:
        return source.displayName;
    case Path:
        return source.lastKnownPath;
    case IsActive:
        return source.isActive;
    default:
        return {};
    }
}

QHash<int, QByteArray> MusicSourceModel::roleNames() const
{
    return { { SourceID, "sourceID" }, { Name, "name" }, { Path, "path" }, { IsActive, "isActive" } };
}

} // namespace Orvane
