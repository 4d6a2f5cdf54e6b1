#pragma once

#include "musiceditordocument.h"
#include "musiclistmodels.h"
#include "musicpreferences.h"
#include "musictransferselection.h"

#include "base/bindingroom.h"
#include "base/job.h"
#include "library/medialibrarythread.h"

#include <QElapsedTimer>
#include <QProperty>
#include <QUrl>

namespace Orvane {

// The music library as its screen shows it: folders and their scans, what is listed and selected, and what is
// handed to other modules. It reads and writes on threads of its own and never blocks.
class MusicLibraryStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::MusicTrackModel *tracks READ tracks CONSTANT)
    Q_PROPERTY(Orvane::MusicAlbumModel *albums READ albums CONSTANT)
    Q_PROPERTY(Orvane::MusicArtistModel *artists READ artists CONSTANT)
    Q_PROPERTY(Orvane::MusicSourceModel *sources READ sources CONSTANT)
    // The places of the choices in allMusicBrowseModes and allMediaTrackSorts.
    Q_PROPERTY(int browseMode READ browseModeIndex WRITE setBrowseModeIndex NOTIFY listingChanged)
    Q_PROPERTY(int sort READ sortIndex WRITE setSortIndex NOTIFY listingChanged)
    Q_PROPERTY(QString searchText READ searchText WRITE setSearchText NOTIFY listingChanged)
    Q_PROPERTY(bool canLoadMore READ canLoadMore BINDABLE bindableCanLoadMore)
    Q_PROPERTY(bool isEmpty READ isEmpty BINDABLE bindableIsEmpty)
    Q_PROPERTY(QString selectedAlbumKey READ selectedAlbumKey NOTIFY selectedAlbumChanged)
    Q_PROPERTY(bool isScanning READ isScanning BINDABLE bindableIsScanning)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)

public:
    explicit MusicLibraryStore(MusicBrowseMode browseMode = MusicBrowseMode::Tracks);
    ~MusicLibraryStore() override;

    // Until then everything is empty and nothing can be done. The database outlives the store.
    void configure(const OrvaneDatabase &database);

    // What is listed. Each assignment reads the list anew, also one that changes nothing.
    MusicBrowseMode browseMode() const { return m_browseMode; }
    void setBrowseMode(MusicBrowseMode mode);
    int browseModeIndex() const { return int(m_browseMode); }
    void setBrowseModeIndex(int index) { setBrowseMode(allMusicBrowseModes.at(size_t(index))); }
    MediaTrackSort sort() const { return m_sort; }
    void setSort(MediaTrackSort sort);
    int sortIndex() const { return int(m_sort); }
    void setSortIndex(int index) { setSort(allMediaTrackSorts.at(size_t(index))); }
    QString searchText() const { return m_searchText; }
    void setSearchText(const QString &text);
    void reloadContent();

    MusicTrackModel *tracks() { return &m_tracks; }
    MusicAlbumModel *albums() { return &m_albums; }
    MusicArtistModel *artists() { return &m_artists; }
    // The last page was full.
    bool canLoadMore() const { return m_canLoadMore; }
    QBindable<bool> bindableCanLoadMore() { return &m_canLoadMore; }
    Q_INVOKABLE void loadMore();
    // The list was read and holds nothing.
    bool isEmpty() const { return m_isEmpty; }
    QBindable<bool> bindableIsEmpty() { return &m_isEmpty; }
    const MediaLibraryStatistics &statistics() const { return m_statistics; }

    // Albums are named by their keys.
    QString selectedAlbumKey() const { return m_selectedAlbumKey; }
    Q_INVOKABLE void selectAlbum(const QString &key);
    // Absent until they are read, and when they can't be.
    const std::optional<MediaAlbumDetails> &selectedAlbumDetails() const { return m_selectedAlbumDetails; }
    // Lists the album's tracks, all selected.
    Q_INVOKABLE void showAlbum(const QString &key);
    Q_INVOKABLE void revealAlbum();

    // transferRequested answers; an error message does when a file's folder is gone.
    Q_INVOKABLE void transferSelectedTracks();
    Q_INVOKABLE void transferAlbum(const QString &key);

    // studioTracksRequested and studioAlbumRequested answer.
    Q_INVOKABLE void playSelectedTracksInStudio();
    Q_INVOKABLE void playAlbumInStudio(const QString &key);

    // editingRequested answers.
    Q_INVOKABLE void editAlbumMetadata(const QString &key);
    // Takes over what the editor has written into files. Throws when the index can't be changed.
    QCoro::Task<void> applyMetadataEditorCommit(MetadataEditorCommit commit);

    // Music folders.
    MusicSourceModel *sources() { return &m_sources; }
    // Scans it as well. One that is known already stays one.
    void addSource(const QString &folder);
    Q_INVOKABLE void addFolder(const QUrl &folder) { addSource(folder.toLocalFile()); }
    // From the index; the files stay.
    Q_INVOKABLE void removeSource(const QString &id);
    // Whether it takes part in scans.
    Q_INVOKABLE void toggle(const QString &id);
    // All active sources without an id. While another scan runs, this one follows it.
    Q_INVOKABLE void startScan(const QString &sourceID = {});
    Q_INVOKABLE void cancelScan();
    // Forgets all tracks and reads every file again.
    Q_INVOKABLE void rebuildIndex();
    // The folder that a CD was ripped into.
    void importRippedFolder(const QString &folder);
    // Exactly these files, also while a scan runs; see MusicIndexing. Gives their number, and throws when one
    // is missing in the index.
    QCoro::Task<int> importRippedAlbum(
        QStringList files, QString albumFolder, QString ripDestination, std::stop_token stop);

    bool isScanning() const { return m_isScanning; }
    QBindable<bool> bindableIsScanning() { return &m_isScanning; }
    // Of the current or last scan.
    const MediaScanProgress &progress() const { return m_progress; }
    // See MediaScanSummary.
    const QStringList &lastScanIssues() const { return m_lastScanIssues; }

    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &text) { m_errorMessage = text; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }

signals:
    void listingChanged();
    void selectedAlbumChanged();
    // Sources or statistics.
    void overviewChanged();
    void progressChanged();
    void transferRequested(const Orvane::MusicTransferSelection &selection);
    void studioAlbumRequested(const Orvane::MediaAlbum &album);
    // In the order of the list.
    void studioTracksRequested(const std::vector<Orvane::MediaTrack> &tracks);
    void editingRequested(const Orvane::MetadataEditorDocument &document);

private:
    // What a list shows, so that its next page continues the same.
    struct Listing
    {
        MusicBrowseMode mode = MusicBrowseMode::Tracks;
        QString search;
        MediaTrackSort sort = MediaTrackSort::Title;
        std::optional<QString> albumKey;
    };
    enum class Reading { New, Again, NextPage };
    // Only the listing's own kind is filled.
    struct Page
    {
        std::vector<MediaTrack> tracks;
        std::vector<MediaAlbum> albums;
        std::vector<MediaArtist> artists;
    };

    void list(Listing listing);
    // After the index has changed.
    void refresh();
    void refreshList();
    void read(Reading reading);
    QCoro::Task<void> readPage(Listing listing, Reading reading, std::stop_token stop);
    void show(Page page, const Listing &listing, Reading reading);
    QCoro::Task<void> renewOrder(std::stop_token stop);
    qint64 rowCount(MusicBrowseMode mode) const;

    std::optional<MediaAlbum> album(const QString &key) const;
    void forgetAlbum();
    QCoro::Task<void> readDetails(MediaAlbum album, std::stop_token stop);

    void handle(const QString &failure);
    // The second part gets the work's result, on the main thread; a failure is shown instead. Nothing that
    // begins later makes it void.
    template <class Work, class Then>
    void perform(MediaLibraryThread &thread, Work work, Then then);

    void scan(const QStringList &sourceIDs);
    QCoro::Task<void> scanWaiting(std::stop_token stop);
    std::optional<MediaScanSummary> scanSource(
        MediaLibraryRepository &library, const QString &id, const std::stop_token &stop);
    void showProgress(const MediaScanProgress &progress);

    MusicBrowseMode m_browseMode;
    MediaTrackSort m_sort = MediaTrackSort::Title;
    QString m_searchText;
    Listing m_listing;
    // False while another one is still to be seen.
    bool m_isListingShown = false;
    MusicTrackModel m_tracks;
    MusicAlbumModel m_albums;
    MusicArtistModel m_artists;
    QString m_selectedAlbumKey;
    std::optional<MediaAlbumDetails> m_selectedAlbumDetails;

    MusicSourceModel m_sources;
    MediaLibraryStatistics m_statistics;
    QStringList m_waitingScans;
    MediaScanProgress m_progress;
    QStringList m_lastScanIssues;
    QElapsedTimer m_sinceListRead;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY(MusicLibraryStore, bool, m_canLoadMore)
    Q_OBJECT_BINDABLE_PROPERTY(MusicLibraryStore, bool, m_isEmpty)
    Q_OBJECT_BINDABLE_PROPERTY(MusicLibraryStore, bool, m_isScanning)
    Q_OBJECT_BINDABLE_PROPERTY(MusicLibraryStore, QString, m_errorMessage)

    // Lists wait for nothing else; what looks at files or changes the index has a thread of its own, and so
    // have scans.
    std::unique_ptr<MediaLibraryThread> m_lists;
    std::unique_ptr<MediaLibraryThread> m_work;
    std::unique_ptr<MediaLibraryThread> m_scans;
    Job m_listJob;
    Job m_detailsJob;
    Job m_orderJob;
    Job m_scanJob;
};

template <class Work, class Then>
void MusicLibraryStore::perform(MediaLibraryThread &thread, Work work, Then then)
{
    auto future = thread.attempt(std::move(work));
    using Result = decltype(future.result());
    future.then(this, [this, then = std::move(then)](Result outcome) {
        if (outcome.error)
            handle(outcome.failure());
        else if (outcome.value)
            then(*outcome.value);
    });
}

} // namespace Orvane
