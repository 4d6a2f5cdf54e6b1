#pragma once

#include "base/job.h"
#include "metadataeditor/metadataeditordocument.h"
#include "metadataeditor/releaselistmodel.h"
#include "musicbrainz/musicbrainzdiscreference.h"

#include <QHash>
#include <QSet>

namespace Orvane {

class MusicBrainzService;

// The titles of the CD in the drive: those on the disc itself, or those of a release that was found for it and
// that the user applied.
class RipperMetadata : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

    Q_PROPERTY(QString albumTitle READ displayAlbumTitle NOTIFY changed)
    Q_PROPERTY(QString albumArtist READ displayAlbumArtist NOTIFY changed)
    // Empty when nobody knows it.
    Q_PROPERTY(QString year READ yearText NOTIFY changed)
    Q_PROPERTY(QString source READ sourceText NOTIFY changed)
    // The applied one.
    Q_PROPERTY(QByteArray cover READ appliedCover NOTIFY changed)

    Q_PROPERTY(bool isSearching READ isSearching NOTIFY changed)
    Q_PROPERTY(QString statusMessage READ statusMessage NOTIFY changed)

    // The releases that the disc may be.
    Q_PROPERTY(bool isResultsPresented MEMBER m_isResultsPresented NOTIFY changed)
    Q_PROPERTY(Orvane::ReleaseListModel *releases READ releases CONSTANT)
    Q_PROPERTY(QString selectedReleaseID READ selectedReleaseID NOTIFY changed)
    Q_PROPERTY(bool hasSelectedRelease READ hasSelectedRelease NOTIFY changed)
    // Of the selected release.
    Q_PROPERTY(QByteArray selectedCover READ selectedCover NOTIFY changed)
    Q_PROPERTY(QString selectedCoverStatus READ selectedCoverStatus NOTIFY changed)
    Q_PROPERTY(bool isLoadingCover READ isLoadingCover NOTIFY changed)

public:
    explicit RipperMetadata(MusicBrainzService &service);
    ~RipperMetadata() override;

    // Another disc is in the drive. What was applied by hand stays when it is the same music.
    void loadDisc(const AudioCDInfo &disc);
    void reset();
    const std::optional<AudioCDInfo> &disc() const { return m_disc; }

    QString displayAlbumTitle() const;
    QString displayAlbumArtist() const;
    std::optional<qint64> displayYear() const;
    QString yearText() const;
    QString sourceText() const;
    QByteArray appliedCover() const;
    QString displayTitle(const CDAudioTrack &track) const;
    QString displayArtist(const CDAudioTrack &track) const;
    CDMetadataSource metadataSource() const;
    // What a rip writes into its files; none: the disc's own titles.
    const std::optional<MetadataEditorCommit> &appliedMetadata() const { return m_applied; }

    bool isSearching() const { return m_isSearching; }
    QString statusMessage() const { return m_statusMessage; }
    ReleaseListModel *releases() { return &m_releases; }
    QString selectedReleaseID() const { return m_selectedReleaseID; }
    bool hasSelectedRelease() const { return selectedRelease() != nullptr; }
    QByteArray selectedCover() const { return m_cover ? m_cover->data : QByteArray(); }
    QString selectedCoverStatus() const;
    bool isLoadingCover() const { return m_isLoadingCover; }

    // Shows what was found; looks again when that is nothing.
    Q_INVOKABLE void showResultsOrSearch();
    Q_INVOKABLE void selectRelease(const QString &id);
    // False, with failed(), when it doesn't fit the disc.
    Q_INVOKABLE bool applySelectedRelease();
    // The same for a release that was searched by hand.
    bool apply(const MusicBrainzRelease &release, const std::optional<FLACCoverArtwork> &cover);
    // Says why a release doesn't fit the disc; empty when it does or there is none.
    QString mismatch(const MusicBrainzRelease &release) const;

    // The release's cover; waits for one that is being loaded.
    QCoro::Task<std::optional<FLACCoverArtwork>> coverOf(QString releaseID, std::stop_token stop);

    // For the tag editor; none without a disc.
    std::optional<MetadataEditorDocument> editorDocument() const;
    // Takes the editor's result back. False when another disc is in the drive by now.
    bool applyEditorCommit(const MetadataEditorCommit &commit, const AudioCDInfo &disc);
    // All that is known of the disc, for a workflow; the release counts when none is selected.
    std::optional<MetadataEditorCommit> workflowSnapshot(
        const std::optional<MusicBrainzRelease> &fallbackRelease) const;

signals:
    void changed();
    void failed(const QString &errorMessage);

private:
    struct CacheEntry
    {
        std::vector<MusicBrainzRelease> releases;
        QString selectedReleaseID;
    };

    QString discID() const { return m_reference ? m_reference->discID : QString(); }
    const MusicBrainzRelease *selectedRelease() const { return m_releases.find(m_selectedReleaseID); }
    QString appliedReleaseID() const;
    void endTasks();
    void search(bool forceRefresh, bool presentsResults);
    QCoro::Task<void> lookUp(bool forceRefresh, bool presentsResults, std::stop_token stop);
    void show(const CacheEntry &entry);
    void recordSelection(const MusicBrainzRelease &release);
    // The release fits the disc.
    MetadataEditorCommit completeCommit(
        const MusicBrainzRelease &release, const std::optional<FLACCoverArtwork> &cover) const;
    void activate(const MetadataEditorCommit &commit, const MusicBrainzRelease &release);
    void loadCover();
    QCoro::Task<void> fetchCover(QString releaseID, std::stop_token stop);
    void adoptCover(const QString &releaseID);

    MusicBrainzService &m_service;
    std::optional<AudioCDInfo> m_disc;
    std::optional<MusicBrainzDiscReference> m_reference;
    ReleaseListModel m_releases;
    QString m_selectedReleaseID;
    std::optional<FLACCoverArtwork> m_cover;
    QString m_statusMessage;
    bool m_isSearching = false;
    bool m_isLoadingCover = false;
    bool m_isResultsPresented = false;
    std::optional<MetadataEditorCommit> m_applied;
    // Whose release was applied by hand: what a look-up finds for it later doesn't count.
    QString m_appliedDiscID;

    // By disc id, for the program's run.
    QHash<QString, CacheEntry> m_cache;
    QHash<QString, FLACCoverArtwork> m_covers;
    QSet<QString> m_releasesWithoutCover;

    Job m_lookUp;
    Job m_coverLoad;
};

} // namespace Orvane
