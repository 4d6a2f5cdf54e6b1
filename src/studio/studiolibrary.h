#pragma once

#include "studiolistmodels.h"

#include "base/job.h"
#include "library/medialibrarythread.h"

namespace Orvane {

// The albums and tracks that the deck offers. The library is read on a thread of its own; what the user has
// asked for last counts.
class StudioLibrary : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

    Q_PROPERTY(Orvane::StudioAlbumModel *albums READ albums CONSTANT)
    // Those of the selected album.
    Q_PROPERTY(Orvane::StudioTrackModel *tracks READ tracks CONSTANT)
    // Each change reads the albums anew.
    Q_PROPERTY(QString searchText READ searchText WRITE setSearchText NOTIFY listingChanged)
    Q_PROPERTY(bool canLoadMoreAlbums READ canLoadMoreAlbums NOTIFY listingChanged)
    Q_PROPERTY(bool isLoading READ isLoading NOTIFY listingChanged)
    // The album's tracks were read, so that an empty list means that there are none.
    Q_PROPERTY(bool hasReadTracks READ hasReadTracks NOTIFY listingChanged)
    // Empty without a selected album, as are its title and its summary.
    Q_PROPERTY(QString selectedAlbumID READ selectedAlbumID NOTIFY selectedAlbumChanged)
    Q_PROPERTY(QString selectedAlbumTitle READ selectedAlbumTitle NOTIFY albumDetailsChanged)
    // "Artist · 1999 · 12 Tracks · 45:12"
    Q_PROPERTY(QString selectedAlbumSummary READ selectedAlbumSummary NOTIFY albumDetailsChanged)

public:
    // Until then there is nothing to choose. The database outlives the library.
    void configure(const OrvaneDatabase &database);

    StudioAlbumModel *albums() { return &m_albums; }
    StudioTrackModel *tracks() { return &m_tracks; }
    QString searchText() const { return m_searchText; }
    void setSearchText(const QString &text);
    bool canLoadMoreAlbums() const { return m_canLoadMoreAlbums; }
    bool isLoading() const { return m_isLoading; }
    bool hasReadTracks() const { return m_hasReadTracks; }
    // The screen calls it each time it is shown.
    Q_INVOKABLE void reloadAlbums();
    Q_INVOKABLE void loadMoreAlbums();
    Q_INVOKABLE void selectAlbum(const QString &id);
    // Null without one.
    const StudioAlbum *selectedAlbum() const { return m_albums.find(m_selectedAlbumID); }
    QString selectedAlbumID() const { return m_selectedAlbumID; }
    QString selectedAlbumTitle() const;
    QString selectedAlbumSummary() const;

    // From its first track.
    Q_INVOKABLE void playAlbum(const QString &id);
    // One of the listed tracks; the others follow it.
    Q_INVOKABLE void play(const QString &trackID);
    // One that isn't listed any more is played alone.
    void play(const StudioTrack &track);
    // An album whose tracks are still being read is only selected.
    void cancelPlaying() { m_playsWhenRead = false; }

    // What the music library's screen hands over.
    void playFromLibrary(const MediaAlbum &album);
    void playFromLibrary(const std::vector<MediaTrack> &tracks);

signals:
    void listingChanged();
    // Another one.
    void selectedAlbumChanged();
    void albumDetailsChanged();
    // These tracks, from this place on.
    void playRequested(const std::vector<Orvane::StudioTrack> &tracks, size_t place);
    void failed(const QString &reason);

private:
    QCoro::Task<void> readAlbums(std::optional<StudioAlbum> after, std::stop_token stop);
    void showAlbums(std::vector<StudioAlbum> albums, bool keepsSelected);
    void selectAlbum(const QString &id, bool plays);
    QCoro::Task<void> readTracks(StudioAlbum album, std::stop_token stop);
    QCoro::Task<void> takeTracks(std::vector<MediaTrack> tracks, std::stop_token stop);
    void showTracks(const std::vector<StudioTrack> &tracks);
    void putInFront(const StudioAlbum &album);
    void select(QString albumID);

    StudioAlbumModel m_albums;
    StudioTrackModel m_tracks;
    QString m_searchText;
    // What the listed albums were searched by, and the last one that the library gave.
    QString m_listedSearch;
    std::optional<StudioAlbum> m_lastAlbum;
    bool m_canLoadMoreAlbums = false;
    bool m_isLoading = false;
    bool m_hasReadTracks = false;
    QString m_selectedAlbumID;
    // The album's first track is to be played as soon as it is known.
    bool m_playsWhenRead = false;

    std::unique_ptr<MediaLibraryThread> m_thread;
    Job m_albumsJob;
    Job m_tracksJob;
};

} // namespace Orvane
