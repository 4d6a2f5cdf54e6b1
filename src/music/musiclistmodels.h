#pragma once

#include "base/listrows.h"
#include "library/mediarecords.h"

#include <QtQml/qqmlregistration.h>

// The rows of the music library's lists. They name their base with its namespace, or qmllint does not find it.
namespace Orvane {

class MusicListModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes its own kinds.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    int count() const { return rowCount(); }

signals:
    void countChanged();

protected:
    friend class ListRows;

    // Another list begins at its top; one that was only read again keeps the user's place.
    template <class Row>
    void replace(std::vector<Row> &rows, std::vector<Row> wanted, bool isSameList, QString Row::*identity)
    {
        if (isSameList) {
            ListRows::update(*this, rows, wanted, identity);
        } else {
            beginResetModel();
            rows = std::move(wanted);
            endResetModel();
        }
        emit countChanged();
    }

    template <class Row>
    void append(std::vector<Row> &rows, const std::vector<Row> &page)
    {
        if (page.empty())
            return;
        beginInsertRows({}, int(rows.size()), int(rows.size() + page.size()) - 1);
        rows.insert(rows.end(), page.begin(), page.end());
        endInsertRows();
        emit countChanged();
    }
};

// With the selection, which outlives the rows: tracks that are not listed stay selected.
class MusicTrackModel : public Orvane::MusicListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    // Whether a listed track is selected.
    Q_PROPERTY(bool hasSelection READ hasSelection NOTIFY selectionChanged)

public:
    // In screens: trackID, position ("2-05"), title, artist, album, year, duration, codec, bitrate, isSelected.
    enum Role { TrackID = Qt::UserRole, Position, Title, Artist, Album, Year, Duration, Codec, Bitrate, IsSelected };

    const std::vector<MediaTrack> &tracks() const { return m_tracks; }
    void show(std::vector<MediaTrack> tracks, bool isSameList);
    void add(const std::vector<MediaTrack> &page) { append(m_tracks, page); }

    const QSet<QString> &selectedIDs() const { return m_selectedIDs; }
    void setSelectedIDs(const QSet<QString> &ids);
    bool hasSelection() const { return firstSelected(); }
    // The listed ones, in the list's order.
    std::vector<MediaTrack> selected() const;
    const MediaTrack *firstSelected() const;

    // What a click or an arrow key chooses: alone, with Ctrl beside what is selected, with Shift from the last
    // chosen row on.
    void choose(int row, Qt::KeyboardModifiers modifiers);
    // With the keys that are held down now.
    Q_INVOKABLE void choose(int row);
    Q_INVOKABLE void selectAll();

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void selectionChanged();

private:
    int row(const QString &id) const;

    std::vector<MediaTrack> m_tracks;
    QSet<QString> m_selectedIDs;
    QString m_anchorID;
};

class MusicAlbumModel : public Orvane::MusicListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

public:
    // In screens: key, title, artist ("Unbekannter Künstler" for none), details, artwork (an address).
    enum Role { Key = Qt::UserRole, Title, Artist, Details, Artwork };

    const std::vector<MediaAlbum> &albums() const { return m_albums; }
    void show(std::vector<MediaAlbum> albums, bool isSameList);
    void add(const std::vector<MediaAlbum> &page) { append(m_albums, page); }
    // -1 when it is not listed.
    Q_INVOKABLE int row(const QString &key) const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    std::vector<MediaAlbum> m_albums;
};

class MusicArtistModel : public Orvane::MusicListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

public:
    // In screens: name, albumCount, trackCount, both as texts.
    enum Role { Name = Qt::UserRole, AlbumCount, TrackCount };

    const std::vector<MediaArtist> &artists() const { return m_artists; }
    void show(std::vector<MediaArtist> artists, bool isSameList);
    void add(const std::vector<MediaArtist> &page) { append(m_artists, page); }

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    std::vector<MediaArtist> m_artists;
};

class MusicSourceModel : public Orvane::MusicListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    // Whether a scan has anything to do.
    Q_PROPERTY(bool hasActive READ hasActive NOTIFY changed)

public:
    // In screens: sourceID, name, path, isActive.
    enum Role { SourceID = Qt::UserRole, Name, Path, IsActive };

    const std::vector<MediaSource> &sources() const { return m_sources; }
    void show(std::vector<MediaSource> sources);
    const MediaSource *find(const QString &id) const;
    bool hasActive() const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void changed();

private:
    std::vector<MediaSource> m_sources;
};

QString artistName(const QString &name);

} // namespace Orvane
