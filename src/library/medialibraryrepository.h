#pragma once

#include "database.h"
#include "mediarecords.h"
#include "mediascan.h"
#include "mediatracklists.h"

#include <QHash>

#include <stop_token>

namespace Orvane {

class MediaLibraryError : public ErrorType<MediaLibraryError>
{
public:
    using ErrorType::ErrorType;
};

// Reads and writes the music index. Every change is one transaction; one that throws has changed nothing.
// Its functions block, so a store calls them on a SerialQueue. It keeps one repository there, made and
// destroyed by calls of that queue: a new one is cheap, but has the indexes to read from the disk again.
// Scans have a queue and a repository of their own: lists are read while another repository writes.
//   m_queue.run([this] { m_repository = std::make_unique<MediaLibraryRepository>(m_database); });
//   const auto read = [=, this] { return m_repository->fetchAlbums(search, lastAlbum, 300); };
//   const std::vector<MediaAlbum> albums = co_await m_queue.run(read);
class MediaLibraryRepository
{
    Q_DECLARE_TR_FUNCTIONS(MediaLibraryRepository)

public:
    // What the index knows of a source's files, by relative path.
    using Manifest = QHash<QString, MediaFileSignature>;

    explicit MediaLibraryRepository(const OrvaneDatabase &database);

    // The music folders, by name.
    std::vector<MediaSource> fetchSources();
    // A folder that is known already stays one source, and takes part in scans again. One that lies within
    // another source takes its tracks over from there.
    MediaSource addSource(const QString &folder);
    // With its tracks.
    void removeSource(const QString &id);
    void setSourceActive(const QString &id, bool active);
    std::optional<MediaSource> source(const QString &id);
    bool hasTracks(const QString &sourceID);

    // Where the folder is now. Found again when it was renamed beside its old place; otherwise an error says
    // that it is missing, or that another disk stands in its place.
    QString resolvedFolder(const MediaSource &source);

    // The sources that lie below this one, by their path below it. Its scan leaves them out.
    QStringList nestedSources(const MediaSource &source);

    // A scan reads the manifest, persists its batches and is finished.
    // Finishing forgets the files that it did not see and derives albums and
    // artists anew; it refuses when the whole folder seems to have vanished.
    Manifest scanManifest(const QString &sourceID);
    std::optional<MediaFileSignature> signature(const QString &sourceID, const QString &relativePath);
    void persist(const MediaScanBatch &batch, const QString &sourceID, const QDateTime &scanStartedAt);
    MediaScanSummary finishScan(MediaScanSummary summary, const QString &sourceID,
        const QDateTime &scanStartedAt, const Manifest &existingManifest);
    // Ends an import of single files, which forgets none.
    void finishImport(const QString &sourceID);
    // Ends a scan that failed or was cancelled; its batches stay.
    void abandonScan();

    // Forgets everything but the sources, so that the next scan reads every file.
    void resetMediaIndex();

    // After a change of the system's language the lists stand in the old order until this has run; it takes
    // some seconds for a large library. False when there was nothing to do. Throws Cancelled.
    bool renewSortKeys(const std::stop_token &stop);

    // The page that follows a list's last row, or the first one. Searches ignore case and accents; missing
    // numbers come last.
    std::vector<MediaTrack> fetchTracks(const MediaTrackFilter &filter, MediaTrackSort sort,
        const std::optional<MediaTrack> &after, qint64 limit);
    std::vector<MediaAlbum> fetchAlbums(
        const QString &search, const std::optional<MediaAlbum> &after, qint64 limit);
    std::vector<MediaArtist> fetchArtists(
        const QString &search, const std::optional<MediaArtist> &after, qint64 limit);

    MediaLibraryStatistics statistics();
    MediaAlbumDetails albumDetails(const MediaAlbum &album);
    QString resolvedAlbumFolder(const MediaAlbumDetails &album);
    // The encoded image; null when there is none.
    QByteArray artwork(const QString &digest);

private:
    void takeOverTracks(const MediaSource &source);

    DatabaseConnection m_connection;
    MediaTrackLists m_trackLists;
};

} // namespace Orvane
