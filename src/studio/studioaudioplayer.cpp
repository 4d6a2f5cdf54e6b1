/*
 * Controls playback and reports its progress. Loading, seeking and supplying run through m_thread,
 * and their answers come back to this object, while a timer collects the renderer's reports for
 * meters, spectrum and position. m_schedule names the load or seek that counts, so late answers
 * and reports can be told apart. m_pendingCalls counts the loads, seeks and supplies still
 * unanswered; the end of playback is only believed when there are none.
 */
#include "studioaudioplayer.h"

#include "studiolog.h"

#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The timer's interval is cut to 16 ms, so ticks come slightly faster than this. The two silences
// are counted in ticks, 300 and 15; the other times are in milliseconds.
constexpr int ticksPerSecond = 60;
constexpr int positionInterval = 100;
// The needles fall meanwhile.
constexpr int restAfter = 1000;
// Some sound cards wake slowly.
constexpr int longestSilence = 5 * ticksPerSecond;
// Longer than a sound card that works takes from one buffer to the next.
constexpr int shortSilence = ticksPerSecond / 4;

} // namespace

StudioAudioPlayer::StudioAudioPlayer()
{
    m_timer.setTimerType(Qt::PreciseTimer);
    m_timer.setInterval(1000 / ticksPerSecond);
    connect(&m_timer, &QTimer::timeout, this, &StudioAudioPlayer::followOutput);
    logStudio(u"Audio-Tap aktiv · RMS + FFT aktiv"_s);
}

StudioAudioPlayer::~StudioAudioPlayer() = default;

QFuture<Outcome<StudioSourceAudioInfo>> StudioAudioPlayer::load(const QString &path)
{
    // The number is drawn at the call, before the work is queued, so it keeps the order in which
    // loads were asked for.
    const quint32 schedule = m_source.request();
    ++m_pendingCalls;
    const auto load = [this, path, schedule] { return m_source.load(path, schedule); };
    return m_thread.attempt(load).then(this, [this, schedule](Outcome<StudioSourceAudioInfo> outcome) {
        --m_pendingCalls;
        // An answer that is there at once overtakes an older one.
        if (outcome.value && schedule > m_schedule) {
            // A failed load changes nothing here. If loads 4 and 5 are under way and 5 answers
            // first, the answer to 4 is still returned to its caller but no longer taken over.
            m_schedule = schedule;
            m_sampleRate = int(outcome.value->sampleRate);
            m_damage.clear();
        }
        return outcome;
    });
}

void StudioAudioPlayer::play()
{
    m_isPlaying = true;
    m_source.renderer().setPlaying(true);
    // The silence is counted from here, or ticks from before the start could pass for a lost
    // output.
    m_ticksWithoutReport = 0;
    m_sincePosition.start();
    m_timer.start();
    supply(true);
}

void StudioAudioPlayer::pause()
{
    // The timer runs on, so that reports are still taken until followOutput puts the output to
    // rest.
    m_isPlaying = false;
    m_source.renderer().setPlaying(false);
    m_sincePause.start();
}

void StudioAudioPlayer::stop()
{
    pause();
    seek(0);
    emit metersMeasured(0, 0);
}

void StudioAudioPlayer::seek(double seconds)
{
    // The new number counts at once, so reports from before the seek no longer move the position.
    m_schedule = m_source.requestSeek();
    m_damage.clear();
    ++m_pendingCalls;
    const auto seek = [this, seconds, schedule = m_schedule] { m_source.seek(seconds, schedule); };
    m_thread.attempt(seek).then(this, [this, schedule = m_schedule](const Outcome<std::monostate> &outcome) {
        --m_pendingCalls;
        // The failure of a seek that a newer seek or load has replaced is of no interest any more.
        if (!outcome.error || schedule != m_schedule)
            return;
        pause();
        emit failed(outcome.failure());
    });
    // Sent without waiting for the seek, so that the display follows at once.
    emit positionChanged(seconds);
}

void StudioAudioPlayer::supply(bool isStart)
{
    ++m_pendingCalls;
    const auto supply = [this, isStart] {
        if (isStart)
            m_source.start();
        m_source.supply();
    };
    m_thread.attempt(supply).then(
        this, [this, schedule = m_schedule](const Outcome<std::monostate> &outcome) {
            --m_pendingCalls;
            // A lost output stops playback right away. Other damage is only noted, so what is
            // already supplied can play out; conclude reports it at the end. Damage from before a
            // newer seek or load is dropped.
            if (outcome.errorAs<StudioOutputError>())
                loseOutput(outcome.failure());
            else if (outcome.error && schedule == m_schedule)
                m_damage = outcome.failure();
        });
}

void StudioAudioPlayer::followOutput()
{
    takeReports();
    if (!m_isPlaying) {
        // One second after the pause the ticks end and the output rests; play starts the timer
        // again.
        if (m_sincePause.hasExpired(restAfter)) {
            m_timer.stop();
            m_thread.attempt([this] { m_source.rest(); });
        }
        return;
    }

    const bool isCurrent = m_lastReport.schedule == m_schedule;
    // While a call is under way, it isn't known yet whether the end is one or damage.
    if (isCurrent && m_lastReport.hasEnded && m_pendingCalls == 0)
        return conclude();
    // With ticks of 16 ms this is due about every seventh one. Frame 66150 at a rate of 44100 is
    // sent as 1.5 seconds.
    const bool isDue = m_sincePosition.hasExpired(positionInterval);
    if (isDue) {
        m_sincePosition.start();
        if (isCurrent && m_sampleRate > 0)
            emit positionChanged(double(m_lastReport.frame) / m_sampleRate);
    }
    // The sound card's state is looked at on the way. After a seek there is nothing to play yet.
    if (m_pendingCalls == 0 && (isDue || m_source.renderer().blocks().count() == 0))
        supply(false);
    if (m_ticksWithoutReport > longestSilence)
        loseOutput(StudioOutputError::lost().description());
}

void StudioAudioPlayer::takeReports()
{
    StudioRenderer::Reports &reports = m_source.renderer().reports();
    ++m_ticksWithoutReport;
    // Empties the queue, so m_lastReport ends up as the newest one. Each report is copied before
    // pop, and only the copy is used after it.
    while (const StudioOutputReport *const report = reports.front()) {
        m_ticksWithoutReport = 0;
        m_lastReport = *report;
        reports.pop();
        emit metersMeasured(m_lastReport.leftLevel, m_lastReport.rightLevel);
        if (m_lastReport.hasSpectrum)
            emit spectrumMeasured({ m_lastReport.spectrum.begin(), m_lastReport.spectrum.end() });
    }
    // A sound card that is gone measures no silence.
    if (m_ticksWithoutReport > shortSilence)
        emit metersMeasured(0, 0);
}

void StudioAudioPlayer::conclude()
{
    // Pausing comes before the signals; a receiver that starts playing again would otherwise be
    // stopped.
    pause();
    if (m_damage.isEmpty())
        emit finished();
    else
        emit failed(std::exchange(m_damage, {}));
}

void StudioAudioPlayer::loseOutput(const QString &reason)
{
    // Several calls can fail for the same lost output. The first pauses, and the rest end here, so
    // the loss is signalled once.
    if (!m_isPlaying)
        return;
    pause();
    emit outputLost(reason);
}

void StudioAudioPlayer::shutdown()
{
    // The timer stops first, so no tick queues new work behind the close. The zeros at the end
    // clear meters and spectrum.
    m_timer.stop();
    m_isPlaying = false;
    m_thread.attempt([this] { m_source.close(); });
    m_thread.finish();
    emit metersMeasured(0, 0);
    emit spectrumMeasured(QList<qreal>(StudioSpectrumAnalyzer::bandCount));
    logStudio(u"Audio-Tap inaktiv"_s);
}

void StudioAudioPlayer::applyDSP(const StudioDSPConfiguration &configuration)
{
    // Goes straight to the renderer, without waiting behind the work queued on m_thread.
    m_source.renderer().setConfiguration(configuration);
}

} // namespace Orvane
