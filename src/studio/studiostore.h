#pragma once

#include "studioanalyzersettings.h"
#include "studioaudioplayer.h"
#include "studiodspsettings.h"
#include "studiolevels.h"
#include "studiolibrary.h"

#include "base/job.h"

namespace Orvane {

// The Studio deck: what it plays and how its displays show it.
class StudioStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

    // What can be chosen.
    Q_PROPERTY(Orvane::StudioLibrary *library READ library CONSTANT)

    // The loaded track. What it is called on the displays has a text without a track too.
    Q_PROPERTY(QString currentTrackID READ currentTrackID NOTIFY currentTrackChanged)
    // Empty without a track.
    Q_PROPERTY(QString currentTitle READ currentTitle NOTIFY displayChanged)
    // "07  Titel", "––  Bereit"
    Q_PROPERTY(QString titleLine READ titleLine NOTIFY displayChanged)
    Q_PROPERTY(QString albumLine READ albumLine NOTIFY displayChanged)
    Q_PROPERTY(QString artistLine READ artistLine NOTIFY displayChanged)
    // "FLAC"; empty without a track.
    Q_PROPERTY(QString activeFormat READ activeFormat NOTIFY displayChanged)
    // "FLAC · 44,1 kHz · 16 Bit · Stereo", "Keine Wiedergabe"
    Q_PROPERTY(QString audioDescription READ audioDescription NOTIFY displayChanged)
    // The address of the track's cover, else the selected album's.
    Q_PROPERTY(QString artwork READ artwork NOTIFY displayChanged)

    Q_PROPERTY(bool isPlaying READ isPlaying NOTIFY playbackStateChanged)
    Q_PROPERTY(bool isStopped READ isStopped NOTIFY playbackStateChanged)
    // "Gestoppt", "Wiedergabe", "Pause"
    Q_PROPERTY(QString playbackStateName READ playbackStateName NOTIFY playbackStateChanged)
    Q_PROPERTY(double positionSeconds READ positionSeconds NOTIFY positionChanged)
    Q_PROPERTY(double durationSeconds READ playbackDuration NOTIFY displayChanged)

    // In dB. Only -60 to 0 have an effect.
    Q_PROPERTY(double volumeDB READ volumeDB WRITE setVolumeDB NOTIFY volumeChanged)
    // 0 to 1, like the bars of the spectrum and their peak marks.
    Q_PROPERTY(double leftMeter READ leftMeter NOTIFY metersChanged)
    Q_PROPERTY(double rightMeter READ rightMeter NOTIFY metersChanged)
    Q_PROPERTY(QList<qreal> spectrumBands READ spectrumBands NOTIFY spectrumChanged)
    Q_PROPERTY(QList<qreal> spectrumPeaks READ spectrumPeaks NOTIFY spectrumChanged)

    Q_PROPERTY(Orvane::StudioDSPSettings *dspSettings READ dspSettings CONSTANT)
    Q_PROPERTY(Orvane::StudioAnalyzerSettings *analyzerSettings READ analyzerSettings CONSTANT)

    // Empty when there is nothing to tell; the screen clears it.
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage NOTIFY errorMessageChanged)

public:
    explicit StudioStore(Settings &defaults);
    ~StudioStore() override;

    // Until then there is nothing to choose. The database outlives the store.
    void configure(const OrvaneDatabase &database) { m_library.configure(database); }

    StudioLibrary *library() { return &m_library; }

    Q_INVOKABLE void togglePlayPause();
    Q_INVOKABLE void stop();
    Q_INVOKABLE void previous();
    Q_INVOKABLE void next();
    Q_INVOKABLE void seek(double seconds);

    // What the music library hands over.
    void playFromLibrary(const MediaAlbum &album) { m_library.playFromLibrary(album); }
    void playFromLibrary(const std::vector<MediaTrack> &tracks) { m_library.playFromLibrary(tracks); }

    QString currentTrackID() const;
    QString currentTitle() const;
    QString titleLine() const;
    QString albumLine() const;
    QString artistLine() const;
    QString activeFormat() const;
    QString audioDescription() const;
    QString artwork() const;

    bool isPlaying() const { return m_playbackState == StudioPlaybackState::Playing; }
    bool isStopped() const { return m_playbackState == StudioPlaybackState::Stopped; }
    QString playbackStateName() const { return displayName(m_playbackState); }
    double positionSeconds() const { return m_positionSeconds; }
    double playbackDuration() const;

    double volumeDB() const { return m_volumeDB; }
    void setVolumeDB(double volume);
    // What the samples are multiplied by.
    static double volumeFactor(double decibels);
    double leftMeter() const { return m_levels.left(); }
    double rightMeter() const { return m_levels.right(); }
    QList<qreal> spectrumBands() const { return m_levels.bands(); }
    QList<qreal> spectrumPeaks() const { return m_levels.peaks(); }

    StudioDSPSettings *dspSettings() { return &m_dspSettings; }
    StudioAnalyzerSettings *analyzerSettings() { return &m_analyzerSettings; }
    // changeDSP(StudioDSPSettings.GraphicGain, 3.5, band); what a value means stands there.
    Q_INVOKABLE void changeDSP(Orvane::StudioDSPSettings::Setting setting, double value = 0, int band = 0);
    // The place of the choice in the setting's titles.
    Q_INVOKABLE void updateAnalyzerSetting(Orvane::StudioAnalyzerSettings::Setting setting, int choice);

    QString errorMessage() const { return m_errorMessage; }
    void setErrorMessage(const QString &message);

    // For the end of the program.
    void shutdown();

    // What the user does in the screen: "UI · " and the text, for diagnostics of a problem.
    Q_INVOKABLE void logUI(const QString &text);
    // Whether the text in a field needs to wander.
    Q_INVOKABLE void recordMarqueeState(const QString &field, bool isActive);

signals:
    // Another one.
    void currentTrackChanged();
    // What the displays say of it and of the selected album.
    void displayChanged();
    void playbackStateChanged();
    void positionChanged();
    void volumeChanged();
    void metersChanged();
    void spectrumChanged();
    void errorMessageChanged();

private:
    struct Queue
    {
        std::vector<StudioTrack> tracks;
        // Absent until one of them was loaded.
        std::optional<size_t> place;
    };

    void connectPlayer();

    void start(Queue queue);
    QCoro::Task<void> startPlayback(Queue queue, std::stop_token stop);
    // What the keys count from.
    const Queue &newestQueue() const;
    void advance();
    void setPlaybackState(StudioPlaybackState state);
    void stopAfterFailure(const QString &reason);
    void clearLevels();
    void report(const QString &error);

    StudioAnalyzerSettings m_analyzerSettings;
    StudioDSPSettings m_dspSettings;
    Queue m_queue;
    // Takes the other one's place once its track is loaded.
    std::optional<Queue> m_queueToStart;
    // At the place of a file that couldn't be opened, until the next start.
    std::optional<Queue> m_unplayableQueue;
    std::optional<StudioTrack> m_currentTrack;
    std::optional<StudioSourceAudioInfo> m_sourceAudioInfo;
    StudioPlaybackState m_playbackState = StudioPlaybackState::Stopped;
    double m_positionSeconds = 0;
    double m_durationSeconds = 0;
    double m_volumeDB = -16.8;
    double m_lastLoggedVolumeDB = -16.8;
    StudioLevels m_levels { m_analyzerSettings };
    QString m_errorMessage;

    StudioAudioPlayer m_player;
    StudioLibrary m_library;
    Job m_playJob;
};

} // namespace Orvane
