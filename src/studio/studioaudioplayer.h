#pragma once

#include "studiosource.h"

#include "base/serialqueue.h"

#include <QElapsedTimer>
#include <QObject>
#include <QTimer>

namespace Orvane {

// Plays one audio file at a time. It lives on the main thread and never blocks it; the music doesn't depend
// on that thread for some seconds either.
class StudioAudioPlayer : public QObject
{
    Q_OBJECT

public:
    StudioAudioPlayer();
    ~StudioAudioPlayer() override;

    // Until it is there, what has played before goes on. Cancelled when another load or a seek follows.
    QFuture<Outcome<StudioSourceAudioInfo>> load(const QString &path);
    void play();
    bool isPlaying() const { return m_isPlaying; }
    void pause();
    // Back to the beginning.
    void stop();
    // Goes on playing if it does.
    void seek(double seconds);
    // Closes the sound card and waits for that.
    void shutdown();

    // What is heard follows within some milliseconds.
    void applyDSP(const StudioDSPConfiguration &configuration);
    // A factor of up to 1.
    void setVolume(double volume) { m_source.renderer().setVolume(float(volume)); }

signals:
    void positionChanged(double seconds);
    // One for each buffer that the sound card has taken, from 0 to 1.
    void metersMeasured(double left, double right);
    void spectrumMeasured(const QList<qreal> &bands);
    // The last sample was played. Once for each start or seek, and never from within a call.
    void finished();
    // The file is damaged here.
    void failed(const QString &reason);
    // The deck pauses; play() tries it again.
    void outputLost(const QString &reason);

private:
    void supply(bool isStart);
    void takeReports();
    void followOutput();
    void conclude();
    void loseOutput(const QString &reason);

    StudioSource m_source;
    // Of what is heard.
    quint32 m_schedule = 0;
    int m_sampleRate = 0;
    bool m_isPlaying = false;
    // Calls of the source that have not been answered.
    int m_pendingCalls = 0;
    QString m_damage;
    StudioOutputReport m_lastReport;
    int m_ticksWithoutReport = 0;
    QTimer m_timer;
    QElapsedTimer m_sincePosition;
    QElapsedTimer m_sincePause;
    SerialQueue m_thread;
};

} // namespace Orvane
