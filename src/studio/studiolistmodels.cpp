/*
 * Offers albums and tracks to the screens as flat lists. Each model holds its own copy of the
 * records, which is replaced through ListRows with the key or ID telling which rows are the same.
 * The screens read single values through data() by the names in roleNames(), while C++ code looks
 * records up with find().
 */
#include "studiolistmodels.h"

#include "base/formats.h"
#include "ui/artworkprovider.h"

namespace Orvane {

using namespace Qt::StringLiterals;

// Pads to two digits: 7 becomes "07", and 123 stays as it is.
QString studioTrackNumber(const std::optional<int> &number, const QString &replacement)
{
    return number ? QString::number(*number).rightJustified(2, u'0') : replacement;
}

// The pointer leads into the model's list, so it mustn't be kept across setAlbums(). Null if no
// album has this key.
const StudioAlbum *StudioAlbumModel::find(const QString &id) const
{
    const auto found = std::ranges::find(m_albums, id, &StudioAlbum::key);
    return found == m_albums.end() ? nullptr : &*found;
}

void StudioAlbumModel::setAlbums(const std::vector<StudioAlbum> &albums)
{
    ListRows::update(*this, m_albums, albums, &StudioAlbum::key);
    // Sent after each update, even if the number is the same as before.
    emit countChanged();
}

int StudioAlbumModel::rowCount(const QModelIndex &parent) const
{
    // A valid parent would ask for the children of a row, and a flat list has none.
    return parent.isValid() ? 0 : int(m_albums.size());
}

QVariant StudioAlbumModel::data(const QModelIndex &index, int role) const
{
    // Turns away indexes that are invalid, out of range or of another model, before the row is
    // used as a place in the vector.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const StudioAlbum &album = m_albums[size_t(index.row())];
    switch (role) {
    case AlbumID:
        return album.key;
    case Title:
        return album.title;
    case Artist:
        return album.albumArtist;
    case Artwork:
        return musicArtworkUrl(album.artwork);
    default:
        return {};
    }
}

QHash<int, QByteArray> StudioAlbumModel::roleNames() const
{
    return { { AlbumID, "albumID" }, { Title, "title" }, { Artist, "artist" }, { Artwork, "artwork" } };
}

// As with albums, the pointer is good until the next setTracks().
const StudioTrack *StudioTrackModel::find(const QString &id) const
{
    const auto found = std::ranges::find(m_tracks, id, &StudioTrack::id);
    return found == m_tracks.end() ? nullptr : &*found;
}

void StudioTrackModel::setTracks(const std::vector<StudioTrack> &tracks)
{
    ListRows::update(*this, m_tracks, tracks, &StudioTrack::id);
    emit countChanged();
}

int StudioTrackModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_tracks.size());
}

QVariant StudioTrackModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const StudioTrack &track = m_tracks[size_t(index.row())];
    switch (role) {
    case TrackID:
        return track.id;
    case Number:
        return studioTrackNumber(track.trackNumber, u"–"_s);
    case Title:
        return track.title;
    case Artist:
        return track.artist;
    case Duration:
        return DurationFormatter::string(track.durationSeconds);
    default:
        return {};
    }
}

QHash<int, QByteArray> StudioTrackModel::roleNames() const
{
    // Screens use these names, so a changed one breaks them without an error from the C++
    // compiler.
    return { { TrackID, "trackID" }, { Number, "number" }, { Title, "title" }, { Artist, "artist" },
        { Duration, "duration" } };
}

} // namespace Orvane
