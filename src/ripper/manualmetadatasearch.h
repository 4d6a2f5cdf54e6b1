#pragma once

#include "audio/flacmetadata.h"
#include "base/job.h"
#include "metadataeditor/releasesearch.h"

#include <QVariant>

namespace Orvane {

class MusicBrainzService;
class RipperMetadata;

// Looks for the CD's release by name, when its disc id isn't known or leads to the wrong one: a search, a
// release among its hits, one of the release's discs.
class ManualMetadataSearch : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

    Q_PROPERTY(bool isPresented READ isPresented NOTIFY changed)
    // [{ text: "Artist + Album", showsArtist: true, showsAlbum: true }, …] and a place in it.
    Q_PROPERTY(QVariantList kinds READ kinds CONSTANT)
    Q_PROPERTY(int kind MEMBER m_kind NOTIFY changed)
    Q_PROPERTY(QString artist MEMBER m_artist NOTIFY changed)
    Q_PROPERTY(QString album MEMBER m_album NOTIFY changed)

    Q_PROPERTY(Orvane::ReleaseListModel *results READ results CONSTANT)
    Q_PROPERTY(bool hasMoreResults READ hasMoreResults NOTIFY changed)
    Q_PROPERTY(QString selectedReleaseID READ selectedReleaseID NOTIFY changed)
    // [{ id, title: "Disc 1 von 2", details: "CD · 12 Tracks" }, …]
    Q_PROPERTY(QVariantList media READ media NOTIFY changed)
    Q_PROPERTY(QString selectedMediumID READ selectedMediumID NOTIFY changed)
    Q_PROPERTY(QByteArray cover READ cover NOTIFY changed)
    // Why the chosen medium can't be the disc in the drive; empty when it can.
    Q_PROPERTY(QString mismatch READ mismatch NOTIFY changed)
    Q_PROPERTY(QString statusMessage MEMBER m_statusMessage NOTIFY changed)
    Q_PROPERTY(QString errorMessage MEMBER m_errorMessage NOTIFY changed)
    Q_PROPERTY(bool isSearching READ isSearching NOTIFY changed)
    Q_PROPERTY(bool isLoadingMedia MEMBER m_isLoadingMedia NOTIFY changed)
    Q_PROPERTY(bool isLoadingCover MEMBER m_isLoadingCover NOTIFY changed)
    Q_PROPERTY(bool canApply READ canApply NOTIFY changed)

public:
    ManualMetadataSearch(MusicBrainzService &service, RipperMetadata &metadata);
    ~ManualMetadataSearch() override;

    bool isPresented() const { return m_isPresented; }
    static QVariantList kinds();
    ReleaseListModel *results() { return &m_search.results(); }
    bool hasMoreResults() const { return m_search.hasMore(); }
    bool isSearching() const { return m_search.isSearching(); }
    QString selectedReleaseID() const { return m_selectedReleaseID; }
    QVariantList media() const;
    QString selectedMediumID() const { return m_selectedMediumID; }
    QByteArray cover() const { return m_cover ? m_cover->data : QByteArray(); }
    QString mismatch() const;
    bool canApply() const;

    // Begins with what is known of the disc; does nothing without one.
    Q_INVOKABLE void present();
    Q_INVOKABLE void dismiss();
    // With the form as it is now.
    Q_INVOKABLE void search();
    // More hits of the search that was sent, whatever is being typed.
    Q_INVOKABLE void loadMore();
    Q_INVOKABLE void selectRelease(const QString &id);
    Q_INVOKABLE void selectMedium(const QString &id);
    // Closes the search when the medium fits the disc.
    Q_INVOKABLE void apply();

signals:
    void changed();

private:
    const MusicBrainzRelease *selectedMedium() const;
    void clearRelease();
    void reportSearch();
    QCoro::Task<void> fetchMedia(QString releaseID, std::stop_token stop);
    QCoro::Task<void> fetchCover(QString releaseID, std::stop_token stop);

    MusicBrainzService &m_service;
    RipperMetadata &m_metadata;
    bool m_isPresented = false;
    int m_kind = 0;
    QString m_artist;
    QString m_album;
    ReleaseSearch m_search;
    QString m_selectedReleaseID;
    std::vector<MusicBrainzMediumCandidate> m_media;
    QString m_selectedMediumID;
    std::optional<FLACCoverArtwork> m_cover;
    QString m_statusMessage;
    QString m_errorMessage;
    bool m_isLoadingMedia = false;
    bool m_isLoadingCover = false;

    Job m_mediaLoad;
    Job m_coverLoad;
};

} // namespace Orvane
