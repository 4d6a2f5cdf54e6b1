#pragma once

#include "base/listrows.h"
#include "studiorecords.h"

#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The album strip.
class StudioAlbumModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    // In screens: albumID, title, artist, artwork (an address).
    enum Role { AlbumID = Qt::UserRole, Title, Artist, Artwork };

    const std::vector<StudioAlbum> &albums() const { return m_albums; }
    const StudioAlbum *find(const QString &id) const;
    void setAlbums(const std::vector<StudioAlbum> &albums);

    int count() const { return int(m_albums.size()); }
    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void countChanged();

private:
    friend class ListRows;

    std::vector<StudioAlbum> m_albums;
};

// The tracks of the selected album, or those that the music library handed over.
class StudioTrackModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    // In screens: trackID, number ("07", "–" without one), title, artist, duration ("3:07").
    enum Role { TrackID = Qt::UserRole, Number, Title, Artist, Duration };

    const std::vector<StudioTrack> &tracks() const { return m_tracks; }
    const StudioTrack *find(const QString &id) const;
    void setTracks(const std::vector<StudioTrack> &tracks);

    int count() const { return int(m_tracks.size()); }
    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void countChanged();

private:
    friend class ListRows;

    std::vector<StudioTrack> m_tracks;
};

// "07"; the replacement without a number.
QString studioTrackNumber(const std::optional<int> &number, const QString &replacement);

} // namespace Orvane
