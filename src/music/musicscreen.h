/*
 * Declares what the music screen offers to QML, together with the modes and recorder abilities
 * behind its disc check. The properties fall into four groups, each with one notify signal:
 * overview, progress, album and track. A getter must depend only on things that its group's signal
 * announces, or the view keeps an old value. The short getters read the store through the private
 * album() and track(), which give an empty record when nothing is selected.
 */
#pragma once

#include "musiclibrarystore.h"
#include "ui/artworkprovider.h"

#include <QVariantList>

namespace Orvane {

// The values serve as indexes into arrays, so they have to run from 0 without gaps.
enum class MiniDiscPreviewMode { SP, LP2, LP4 };

// The screen goes through the modes in this order, and the length fixes that of
// MiniDiscRecorderModes. A new mode has to be added here as well, or it gets no row.
inline constexpr std::array allMiniDiscPreviewModes { MiniDiscPreviewMode::SP, MiniDiscPreviewMode::LP2,
    MiniDiscPreviewMode::LP4 };

// Whether the recorder records in a mode.
enum class MiniDiscModeSupport { NoRecorder, Supported, Unsupported, Unknown };

// By MiniDiscPreviewMode.
using MiniDiscRecorderModes = std::array<MiniDiscModeSupport, allMiniDiscPreviewModes.size()>;

// What the music library's screen says: counts, all that is known of the selected album or track, and whether the
// album fits on a disc.
class MusicScreen : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::MusicLibraryStore *store READ store CONSTANT)
    Q_PROPERTY(QStringList sortTitles READ sortTitles CONSTANT)
    // Where the dialog for a new folder begins.
    Q_PROPERTY(QUrl musicFolder READ musicFolder CONSTANT)
    // "12 Tracks · 1 Album · …"
    Q_PROPERTY(QString statisticsText READ statisticsText NOTIFY overviewChanged)
    Q_PROPERTY(bool canScan READ canScan NOTIFY overviewChanged)
    // Why there is nothing to see.
    Q_PROPERTY(QString emptyText READ emptyText NOTIFY overviewChanged)

    Q_PROPERTY(QString progressText READ progressText NOTIFY progressChanged)
    Q_PROPERTY(QString progressPath READ progressPath NOTIFY progressChanged)
    // Empty when the last scan could read everything.
    Q_PROPERTY(QString issuesText READ issuesText NOTIFY progressChanged)
    // Its first files and folders, each with the reason.
    Q_PROPERTY(QString issueList READ issueList NOTIFY progressChanged)

    Q_PROPERTY(bool hasAlbum READ hasAlbum NOTIFY albumChanged)
    Q_PROPERTY(QString albumKey READ albumKey NOTIFY albumChanged)
    Q_PROPERTY(QString albumTitle READ albumTitle NOTIFY albumChanged)
    Q_PROPERTY(QString albumArtist READ albumArtist NOTIFY albumChanged)
    Q_PROPERTY(QString albumArtwork READ albumArtwork NOTIFY albumChanged)
    Q_PROPERTY(QString albumFolder READ albumFolder NOTIFY albumChanged)
    // Each with "label" and "value".
    Q_PROPERTY(QVariantList albumFacts READ albumFacts NOTIFY albumChanged)
    // Each with "mode", "text" and "isGood".
    Q_PROPERTY(QVariantList albumFit READ albumFit NOTIFY albumChanged)

    Q_PROPERTY(bool hasTrack READ hasTrack NOTIFY trackChanged)
    Q_PROPERTY(QString trackTitle READ trackTitle NOTIFY trackChanged)
    Q_PROPERTY(QString trackArtist READ trackArtist NOTIFY trackChanged)
    Q_PROPERTY(QString trackAlbum READ trackAlbum NOTIFY trackChanged)
    Q_PROPERTY(QString trackArtwork READ trackArtwork NOTIFY trackChanged)
    Q_PROPERTY(QString trackPath READ trackPath NOTIFY trackChanged)
    Q_PROPERTY(QVariantList trackFacts READ trackFacts NOTIFY trackChanged)

public:
    // The store is kept as a pointer, so it must outlive the screen.
    explicit MusicScreen(MusicLibraryStore &store);

    MusicLibraryStore *store() { return m_store; }
    // For C++ callers only: it is neither a property nor invokable, so QML can't reach it.
    void setRecorderModes(const MiniDiscRecorderModes &modes);

    static QStringList sortTitles();
    static QUrl musicFolder();
    QString statisticsText() const;
    // Needs an active source and no scan under way. The second half changes without the store's
    // overviewChanged, which is why the scanning flag has a notifier.
    bool canScan() const { return !m_store->isScanning() && m_store->sources()->hasActive(); }
    QString emptyText() const;

    QString progressText() const;
    QString progressPath() const { return m_store->progress().currentPath; }
    QString issuesText() const;
    QString issueList() const;

    // Tells "no album" from an album with empty fields; the getters below give empty values in
    // both cases.
    bool hasAlbum() const { return m_store->selectedAlbumDetails().has_value(); }
    QString albumKey() const { return album().key; }
    QString albumTitle() const { return album().title; }
    QString albumArtist() const { return artistName(album().albumArtist); }
    QString albumArtwork() const { return musicArtworkUrl(album().artwork); }
    // The store's description of where the album lies, taken as it is; not a path put together
    // like trackPath.
    QString albumFolder() const { return album().storageDescription; }
    QVariantList albumFacts() const;
    QVariantList albumFit() const;

    // With several tracks selected, the first one stands for them all.
    bool hasTrack() const { return m_store->tracks()->firstSelected(); }
    QString trackTitle() const { return track().title; }
    QString trackArtist() const { return artistName(track().artist); }
    QString trackAlbum() const { return track().album; }
    QString trackArtwork() const { return musicArtworkUrl(track().artwork); }
    QString trackPath() const;
    QVariantList trackFacts() const;

signals:
    void overviewChanged();
    // Also announces the issues of the last scan, and the beginning and end of a scan.
    void progressChanged();
    // Also emitted when the recorder's modes change, since albumFit depends on them.
    void albumChanged();
    void trackChanged();

private:
    // Gives a copy, so a getter that needs several fields should call it once and keep the result.
    MediaAlbumDetails album() const { return m_store->selectedAlbumDetails().value_or(MediaAlbumDetails()); }
    // The selection is dereferenced only after hasTrack() has found one; without it the record is
    // an empty one.
    MediaTrack track() const { return hasTrack() ? *m_store->tracks()->firstSelected() : MediaTrack(); }

    // Not owned. Set from a reference, so it is not null.
    MusicLibraryStore *m_store;
    // Zero-initialised, which is NoRecorder for each mode until setRecorderModes is called.
    MiniDiscRecorderModes m_recorderModes {};
    // Keeps the observation of the scanning flag alive for as long as the screen exists.
    QPropertyNotifier m_scanNotifier;
};

} // namespace Orvane
