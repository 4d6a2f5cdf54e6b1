#pragma once

#include "releasesearch.h"

#include "audio/flacmetadata.h"

#include <QVariant>

namespace Orvane {

// The releases beside the edited album: a search, the release that was chosen among its hits, and its covers.
// Nothing here changes the album.
class ReleaseLookup : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

    // [{ text: "Artist + Album", showsArtist: true, showsAlbum: true, … }, …] and a place in it.
    Q_PROPERTY(QVariantList kinds READ kinds CONSTANT)
    Q_PROPERTY(int kind MEMBER m_kind NOTIFY changed)
    Q_PROPERTY(QString artist MEMBER m_artist NOTIFY changed)
    Q_PROPERTY(QString album MEMBER m_album NOTIFY changed)
    Q_PROPERTY(QString barcode MEMBER m_barcode NOTIFY changed)
    Q_PROPERTY(QString freeText MEMBER m_freeText NOTIFY changed)
    // Empty for an album of files.
    Q_PROPERTY(QString discID READ discID NOTIFY changed)

    Q_PROPERTY(Orvane::ReleaseListModel *results READ results CONSTANT)
    Q_PROPERTY(int loadedCount READ loadedCount NOTIFY changed)
    Q_PROPERTY(int totalCount READ totalCount NOTIFY changed)
    Q_PROPERTY(bool isSearching READ isSearching NOTIFY changed)

    Q_PROPERTY(QString selectedReleaseID READ selectedReleaseID NOTIFY changed)
    Q_PROPERTY(bool isLoadingDetails READ isLoadingDetails NOTIFY changed)
    Q_PROPERTY(bool hasRelease READ hasRelease NOTIFY changed)
    // "12 Tracks · 1 Disc" and "DE · Album · Remaster"
    Q_PROPERTY(QString extent READ extent NOTIFY changed)
    Q_PROPERTY(QString origin READ origin NOTIFY changed)
    // [{ position: "1.7", title, artist, duration: "3:07" }, …]
    Q_PROPERTY(QVariantList releaseTracks READ releaseTracks NOTIFY releaseChanged)

    // [{ id, title }, …] and a place in it.
    Q_PROPERTY(QVariantList coverChoices READ coverChoices NOTIFY coverChoicesChanged)
    Q_PROPERTY(int coverChoice READ coverChoice NOTIFY changed)
    Q_PROPERTY(bool isLoadingCover READ isLoadingCover NOTIFY changed)
    Q_PROPERTY(QByteArray cover READ cover NOTIFY changed)
    Q_PROPERTY(bool canApplyCover READ canApplyCover NOTIFY changed)

public:
    explicit ReleaseLookup(MusicBrainzService &service);
    ~ReleaseLookup() override;

    // For another album; what was being loaded counts no more.
    void open(const std::vector<MusicBrainzRelease> &suggestions, const QString &selectedReleaseID,
        const QString &artist, const QString &album, const std::optional<AudioCDInfo> &disc);

    static QVariantList kinds();
    QString discID() const;
    ReleaseListModel *results() { return &m_search.results(); }
    int loadedCount() const { return int(m_search.loadedCount()); }
    int totalCount() const { return int(m_search.totalCount()); }
    bool isSearching() const { return m_search.isSearching(); }

    // With the form as it is now.
    Q_INVOKABLE void search();
    Q_INVOKABLE void loadMore();

    Q_INVOKABLE void selectRelease(const QString &id);
    QString selectedReleaseID() const { return m_selectedReleaseID; }
    bool isLoadingDetails() const { return m_isLoadingDetails; }
    bool hasRelease() const { return m_release.has_value(); }
    // With its tracks; none while they load. Its covers come later.
    const std::optional<MusicBrainzRelease> &release() const { return m_release; }
    QString extent() const;
    QString origin() const;
    QVariantList releaseTracks() const;

    Q_INVOKABLE void selectCoverChoice(const QString &id);
    QVariantList coverChoices() const;
    int coverChoice() const;
    bool isLoadingCover() const { return m_isLoadingCover; }
    QByteArray cover() const { return m_cover ? m_cover->data : QByteArray(); }
    bool canApplyCover() const { return m_cover && !m_isLoadingCover; }
    const std::optional<FLACCoverArtwork> &proposedArtwork() const { return m_cover; }

signals:
    void changed();
    // Apart, so that the lists keep their places while the rest changes.
    void releaseChanged();
    void coverChoicesChanged();
    void statusChanged(const QString &text);
    void failed(const QString &errorMessage);

private:
    void reportSearch();
    void clearRelease();
    QCoro::Task<void> loadDetails(MusicBrainzRelease hit, std::stop_token stop);
    QCoro::Task<void> loadCover(CoverArtChoice choice, std::stop_token stop);

    MusicBrainzService &m_service;
    int m_kind = 0;
    QString m_artist;
    QString m_album;
    QString m_barcode;
    QString m_freeText;
    std::optional<AudioCDInfo> m_disc;
    ReleaseSearch m_search;

    QString m_selectedReleaseID;
    std::optional<MusicBrainzRelease> m_release;
    bool m_isLoadingDetails = false;
    std::vector<CoverArtChoice> m_coverChoices;
    QString m_coverChoiceID;
    std::optional<FLACCoverArtwork> m_cover;
    bool m_isLoadingCover = false;

    Job m_detailLoad;
    Job m_coverLoad;
};

} // namespace Orvane
