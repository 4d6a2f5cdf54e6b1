#include "studiolog.h"
#include "studiostore.h"

#include <QCoroFuture>

// What the deck's keys do.
namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// "Vorheriger Titel" goes back to the track's own beginning after so many seconds.
constexpr double restartsAfter = 4;

} // namespace

void StudioStore::connectPlayer()
{
    connect(&m_player, &StudioAudioPlayer::positionChanged, this, [this](double seconds) {
        m_positionSeconds = seconds;
        emit positionChanged();
    });
    connect(&m_player, &StudioAudioPlayer::metersMeasured, this, [this](double left, double right) {
        // What was heard last may be reported after the stop.
        if (isStopped())
            return;
        m_levels.updateMeters(left, right);
        emit metersChanged();
    });
    connect(&m_player, &StudioAudioPlayer::spectrumMeasured, this, [this](const QList<qreal> &bands) {
        if (!isPlaying())
            return;
        m_levels.updateSpectrum(bands);
        emit spectrumChanged();
    });
    connect(&m_player, &StudioAudioPlayer::finished, this, &StudioStore::advance);
    connect(&m_player, &StudioAudioPlayer::failed, this, [this](const QString &reason) {
        // A stopped deck opens the file anew before it plays, and tells then what is wrong with it.
        if (isStopped())
            return;
        // The next track is on its way, and the player's stop would call it back.
        if (m_queueToStart) {
            setPlaybackState(StudioPlaybackState::Stopped);
            clearLevels();
        } else {
            stopAfterFailure(reason);
        }
    });
    connect(&m_player, &StudioAudioPlayer::outputLost, this, [this](const QString &reason) {
        setPlaybackState(StudioPlaybackState::Paused);
        report(reason);
    });
}

void StudioStore::setPlaybackState(StudioPlaybackState state)
{
    const bool wasPlaying = isPlaying();
    if (std::exchange(m_playbackState, state) != state)
        emit playbackStateChanged();
    if (isPlaying() != wasPlaying)
        logStudio(isPlaying() ? u"DSP Analyzer gestartet · FFT aktiv"_s : u"DSP Analyzer gestoppt · FFT inaktiv"_s);
}

void StudioStore::start(Queue queue)
{
    m_library.cancelPlaying();
    m_unplayableQueue.reset();
    m_queueToStart = queue;
    m_playJob.start([this, queue](std::stop_token stop) { return startPlayback(queue, stop); });
}

QCoro::Task<void> StudioStore::startPlayback(Queue queue, std::stop_token stop)
{
    const StudioTrack track = queue.tracks.at(*queue.place);
    const auto info = co_await m_player.load(track.filePath);
    if (!m_playJob.isCurrent(stop) || stop.stop_requested() || info.isCancelled())
        co_return;
    m_queueToStart.reset();
    if (info.error) {
        if (!info.errorAs<StudioOutputError>())
            m_unplayableQueue = queue;
        // What plays goes on when another file is missing, but not in silence.
        if (info.errorAs<StudioPlaybackError>() && m_player.isPlaying() == isPlaying())
            report(info.failure());
        else
            stopAfterFailure(info.failure());
        co_return;
    }

    m_queue = queue;
    const bool isOther = currentTrackID() != track.id;
    m_currentTrack = track;
    m_sourceAudioInfo = info.value;
    m_durationSeconds = info.value->durationSeconds > 0 ? info.value->durationSeconds
                                                        : std::max(track.durationSeconds, 0.0);
    m_positionSeconds = 0;
    if (isOther)
        emit currentTrackChanged();
    emit displayChanged();
    emit positionChanged();
    // The player may answer at once that it can't.
    setPlaybackState(StudioPlaybackState::Playing);
    m_player.play();
    logStudio(u"Now Playing · %1 · %2 · %3"_s.arg(track.title, track.album, audioDescription()));
}

void StudioStore::stopAfterFailure(const QString &reason)
{
    // The player may answer at once.
    setPlaybackState(StudioPlaybackState::Stopped);
    m_player.stop();
    clearLevels();
    report(reason);
}

void StudioStore::togglePlayPause()
{
    // The next track is on its way.
    if (m_queueToStart)
        return;
    const QString title = m_currentTrack ? m_currentTrack->title : u"—"_s;
    switch (m_playbackState) {
    case StudioPlaybackState::Stopped:
        logStudio(u"Wiedergabe aus Stopp angefordert"_s);
        if (m_currentTrack)
            m_library.play(*m_currentTrack);
        else if (m_library.tracks()->count() > 0)
            m_library.play(m_library.tracks()->tracks().front());
        break;
    case StudioPlaybackState::Playing:
        m_player.pause();
        setPlaybackState(StudioPlaybackState::Paused);
        logStudio(u"Pause · "_s + title);
        break;
    case StudioPlaybackState::Paused:
        setPlaybackState(StudioPlaybackState::Playing);
        m_player.play();
        logStudio(u"Wiedergabe fortgesetzt · "_s + title);
        break;
    }
}

void StudioStore::stop()
{
    m_library.cancelPlaying();
    m_playJob.cancel();
    m_queueToStart.reset();
    setPlaybackState(StudioPlaybackState::Stopped);
    m_player.stop();
    clearLevels();
    logStudio(u"Stopp · "_s + (m_currentTrack ? m_currentTrack->title : u"—"_s));
}

const StudioStore::Queue &StudioStore::newestQueue() const
{
    if (m_queueToStart)
        return *m_queueToStart;
    return m_unplayableQueue ? *m_unplayableQueue : m_queue;
}

void StudioStore::previous()
{
    Queue queue = newestQueue();
    if (queue.tracks.empty())
        return;
    logStudio(u"Vorheriger Titel angefordert"_s);
    if (!m_queueToStart && !m_unplayableQueue && m_positionSeconds > restartsAfter)
        return seek(0);
    queue.place = std::max<size_t>(queue.place.value_or(0), 1) - 1;
    start(queue);
}

void StudioStore::next()
{
    Queue queue = newestQueue();
    if (queue.tracks.empty())
        return;
    logStudio(u"Nächster Titel angefordert"_s);
    queue.place = queue.place ? *queue.place + 1 : 0;
    if (*queue.place < queue.tracks.size())
        start(queue);
    else
        stop();
}

void StudioStore::seek(double seconds)
{
    // The next track has begun for the user, though it isn't there yet.
    if (m_queueToStart)
        return;
    m_player.seek(seconds > 0 ? std::min(seconds, std::max(m_durationSeconds, 0.0)) : 0);
}

// The track has ended by itself.
void StudioStore::advance()
{
    if (!isPlaying() || m_queueToStart)
        return;
    logStudio(u"Titelende erreicht · automatischer Wechsel"_s);
    // What follows is what stands behind the track that was heard.
    m_unplayableQueue.reset();
    next();
}

void StudioStore::shutdown()
{
    logStudio(u"Studio-Audiowiedergabe wird beendet"_s);
    m_playJob.cancel();
    setPlaybackState(StudioPlaybackState::Stopped);
    m_player.shutdown();
}

} // namespace Orvane
