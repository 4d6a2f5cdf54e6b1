/*
 * Turns drive events, a timer and requests by hand into reads of the disc, one at a time, and
 * publishes the result as bindable properties. Events pass through a short delay to refresh(),
 * which starts read() as a job; read() first looks for a medium and then discovers the disc. While
 * a job or an eject is in the way, news is only noted in m_hasNews, and lookAgain() takes it up
 * afterwards. Each read holds a token of m_readStop, and once that is stopped it must leave the
 * state alone. After repeated failures m_isPaused holds automatic reads back until something
 * changes.
 */
#include "discsession.h"

#include "audio/cdrippererror.h"
#include "base/formats.h"

#include <QCoroFuture>
#include <QScopeGuard>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

constexpr auto eventDelay = 400ms;
constexpr auto routineInterval = 30s;
constexpr int failuresBeforePause = 3;

} // namespace

DiscSession::DiscSession(OpticalDrives &drives, const QLoggingCategory &logger, BetaLogCategory logCategory)
    : m_drives(drives)
    , m_logger(logger)
    , m_logCategory(logCategory)
    , m_discovery(drives.scsi())
    , m_statusText(tr("Keine Audio-CD eingelegt"))
{
    m_eventDelay.setSingleShot(true);
    m_eventDelay.setInterval(eventDelay);
    // The reason falls back to DiscEvent once used, so a Routine set by lookAgain() counts for one
    // look only.
    connect(&m_eventDelay, &QTimer::timeout, this,
        [this] { refresh(std::exchange(m_delayedReason, Reason::DiscEvent)); });
    m_routine.setInterval(routineInterval);
    connect(&m_routine, &QTimer::timeout, this, [this] { refresh(Reason::Routine); });
    // The answer depends on the reservations and on the path in the state, so a change of either
    // works it out anew.
    const auto updateBusy = [this] { m_isDriveBusy = m_drives.isReserved(state().volumePath); };
    connect(&drives, &OpticalDrives::reservationsChanged, this, updateBusy);
    m_stateNotifier = m_state.addNotifier(updateBusy);
}

// Asks a read under way to stop while all members still exist. m_job is declared last and so is
// the first to be destroyed.
DiscSession::~DiscSession() { m_readStop.request_stop(); }

void DiscSession::record(const QString &text) const { logLine(m_logger, m_logCategory, text); }

void DiscSession::recordFailure(const QString &text) const
{
    logError(m_logger, { BetaLogCategory::Errors }, text);
}

void DiscSession::startMonitoring()
{
    // Reads nothing by itself: the first look comes with an event, the timer or a call of
    // refresh().
    ++m_screens;
    follow();
}

void DiscSession::stopMonitoring()
{
    // The next screen may have come before this one went.
    m_screens = std::max(0, m_screens - 1);
    if (m_screens == 0)
        stopFollowing();
}

void DiscSession::follow()
{
    // The running timer also serves as the mark that events are being followed, so a second screen
    // only raises the count.
    if (m_isSuspended || m_routine.isActive())
        return;
    connect(&m_drives, &OpticalDrives::discChanged, this, &DiscSession::handleEvent, Qt::UniqueConnection);
    m_routine.start();
}

void DiscSession::stopFollowing()
{
    disconnect(&m_drives, &OpticalDrives::discChanged, this, &DiscSession::handleEvent);
    m_eventDelay.stop();
    m_routine.stop();
    dropRead();
}

void DiscSession::suspend()
{
    if (!std::exchange(m_isSuspended, true))
        stopFollowing();
}

void DiscSession::resume()
{
    // The flag is cleared even without a screen; otherwise a later startMonitoring() would find
    // follow() still blocked.
    if (!std::exchange(m_isSuspended, false) || m_screens == 0)
        return;
    follow();
    // Whatever came or went meanwhile went by unseen.
    refresh(Reason::Routine);
}

void DiscSession::setInUse(bool isInUse)
{
    m_isInUse = isInUse;
    // The cancelled read won't set the state any more. So a disc known from before is shown again
    // here, and the look that was lost is noted for later.
    if (isInUse && m_isRefreshing) {
        // It would take the disc away from under the job.
        dropRead();
        m_hasNews = true;
        if (disc() && state().kind == State::Reading)
            showDisc();
    }
    lookAgain();
}

void DiscSession::lookAgain()
{
    // The exchange has to stand last: while something is in the way, it isn't reached and the news
    // is kept.
    if (m_isInUse || m_isEjecting || m_isRefreshing || !std::exchange(m_hasNews, false))
        return;
    // What the job has just said of a disc that is still there stays to be read.
    m_delayedReason = Reason::Routine;
    m_eventDelay.start();
}

void DiscSession::dropRead()
{
    // The read under way keeps its token of the old source and stays cancelled; the next one gets
    // a token of the new source.
    m_readStop.request_stop();
    m_readStop = std::stop_source();
}

void DiscSession::handleEvent(AudioCDSystemEvent event)
{
    if (m_isInUse) {
        m_hasNews = true;
        return;
    }
    // A changed description neither cancels a read nor ends a pause. Any other event does both and
    // starts the count of failures afresh.
    if (event == AudioCDSystemEvent::DescriptionChanged) {
        if (m_isPaused)
            return;
    } else {
        dropRead();
        m_isPaused = false;
        m_failures = 0;
    }
    m_delayedReason = Reason::DiscEvent;
    // Starting a running timer sets it back, so a burst of events leads to one look, 400 ms after
    // the last.
    m_eventDelay.start();
}

void DiscSession::refresh(Reason reason)
{
    if (m_isSuspended)
        return;
    // A routine look that finds something in the way is simply left out, as the timer brings
    // another.
    if (m_isRefreshing || m_isInUse || m_isEjecting) {
        // A read under way may have begun before the disc came.
        m_hasNews = m_hasNews || reason != Reason::Routine;
        return;
    }
    m_isRefreshing = true;
    m_job.start([=, this](std::stop_token stop) { return read(reason, stop); });
}

QCoro::Task<std::optional<OpticalMediumInfo>> DiscSession::lookForMedium(std::stop_token stop)
{
    const auto look = [this, stop] { return m_discovery.opticalMedium(stop); };
    // A look that failed and one that found no medium both come out as nothing.
    const auto found = co_await m_drives.looks().attempt(look);
    co_return found.value.value_or(std::nullopt);
}

QCoro::Task<void> DiscSession::read(Reason reason, std::stop_token stop)
{
    // Taken before the first co_await, since dropRead() may replace the source while this read
    // waits.
    const std::stop_token reading = m_readStop.get_token();
    // The copied source shares its state with this read's token. So a stop of the job reaches this
    // read even after m_readStop has been replaced.
    const std::stop_callback passOn(stop, [source = m_readStop]() mutable { source.request_stop(); });
    // Set in every way out, but not in a store that is going away.
    const auto end = qScopeGuard([this, stop] {
        if (!m_job.isCurrent(stop))
            return;
        // Has to come before lookAgain(), which does nothing while a refresh is marked as running.
        m_isRefreshing = false;
        lookAgain();
    });

    if (reason == Reason::ByHand) {
        m_isPaused = false;
        m_failures = 0;
        record(u"Manuelles Neu-Einlesen gestartet"_s);
    }
    const std::optional<OpticalMediumInfo> medium = co_await lookForMedium(reading);
    // An event, a job or an eject may have changed everything during the wait, so a cancelled read
    // leaves before it writes anything.
    if (reading.stop_requested())
        co_return;
    // Compares with the medium that led to the pause, so it must come before m_medium is set. The
    // same one is left alone; another, or none, ends the pause.
    if (m_isPaused) {
        if (medium == m_medium)
            co_return;
        m_isPaused = false;
        m_failures = 0;
    }
    m_medium = medium;
    if (!medium) {
        // Asked before the state changes, so that the removal is logged once and not at each
        // routine look at an empty drive.
        const bool wasThere = state().hasMedium();
        showNoDisc(State::Absent, {}, tr("Keine Audio-CD eingelegt"));
        m_failures = 0;
        if (wasThere)
            record(u"Audio-CD entfernt"_s);
        co_return;
    }
    // Only a routine look is content with an unchanged table of contents; an event or a request by
    // hand reads the disc in full.
    const State available { State::Available, medium->volumePath };
    if (reason == Reason::Routine && disc() && state() == available
        && isSameDisc(disc()->tableOfContents, medium->tableOfContents))
        co_return;

    // Has to be kept now, as the state becomes Reading before the result is known.
    const bool wasAccessDenied = state().kind == State::AccessDenied;
    if (state() != State { State::Reading, medium->volumePath })
        record(u"Optisches Medium erkannt · "_s + medium->driveName);
    m_state = State { State::Reading, medium->volumePath };
    m_statusText = tr("Audio-CD wird gelesen …");
    record(u"Leseversuch gestartet"_s);
    const auto discover = [this, reading] { return m_discovery.discover(reading); };
    const auto found = co_await m_drives.looks().attempt(discover);
    if (reading.stop_requested()) {
        record(u"Leseversuch abgebrochen"_s);
        co_return;
    }

    // The outer value says that the attempt worked, the inner one that it found an audio CD.
    if (found.value && *found.value) {
        take(**found.value, wasAccessDenied);
    } else if (found.value) {
        // Otherwise each routine look would read the same unsuitable disc again.
        m_isPaused = true;
        showNoDisc(State::Medium, medium->volumePath, tr("Optisches Medium erkannt, aber keine Audio-CD."));
        record(u"Optisches Medium enthält keine lesbare Audio-CD · automatische Leseversuche pausiert"_s);
    } else if (const auto *error = found.errorAs<AudioCDDiscoveryError>();
               error && error->kind() == AudioCDDiscoveryError::AccessDenied) {
        m_isPaused = true;
        m_failures = 0;
        showNoDisc(State::AccessDenied, error->volumePath(), tr("Audio-CD erkannt, Zugriff erforderlich."));
        // Set after showNoDisc(), which clears it.
        m_problem = error->detail();
        record(u"Direkter Zugriff verweigert"_s);
    } else if (error) {
        handleFailure(error->volumePath(),
            u"Lesefehler · "_s + error->volumeName() + u" · "_s + error->detail(), error->detail(),
            tr("Das optische Medium konnte nicht gelesen werden."));
    } else if (found.error) {
        handleFailure(medium->volumePath, u"Audio-CD-Erkennung fehlgeschlagen · "_s + found.failure(),
            found.failure(), tr("Audio-CD-Erkennung fehlgeschlagen."));
    }
}

void DiscSession::take(const AudioCDInfo &found, bool wasAccessDenied)
{
    m_failures = 0;
    m_isPaused = false;
    m_problem = QString();
    // Stored first, because showDisc() takes it from disc(). Slots connected directly to
    // discReplaced() therefore still see the state from before, usually Reading.
    setDisc(found);
    if (wasAccessDenied)
        record(u"Zugriff erfolgreich · CD erneut eingelesen"_s);
    record(u"Laufwerk erkannt · "_s + found.driveName);
    record(u"Disc erkannt · %1 Tracks · %2 s · CD-Text %3"_s.arg(found.tracks.size())
               .arg(qint64(playingSeconds(found.tracks)))
               .arg(found.hasCDText ? u"ja"_s : u"nein"_s));
    showDisc();
}

// Needs a disc, as it uses disc() without asking.
void DiscSession::showDisc()
{
    m_statusText = LocalizedCountFormatter::tracks(qint64(disc()->tracks.size())) + u" · "_s
        + DurationFormatter::string(playingSeconds(disc()->tracks));
    m_state = State { State::Available, disc()->volumePath };
}

void DiscSession::setDisc(const std::optional<AudioCDInfo> &disc)
{
    // Read again, the same disc keeps all that was chosen for it.
    if (m_disc.value() == disc)
        return;
    m_disc = disc;
    emit discReplaced();
}

void DiscSession::showNoDisc(State::Kind kind, const QString &volumePath, const QString &status)
{
    m_problem = QString();
    m_statusText = status;
    // Set before the disc is cleared, so slots connected directly to discReplaced() already see
    // the new state here.
    m_state = State { kind, volumePath };
    setDisc({});
}

void DiscSession::handleFailure(
    const QString &volumePath, const QString &message, const QString &problem, const QString &status)
{
    showNoDisc(State::Failed, volumePath, status);
    m_problem = problem;
    // The first failure is logged plainly, the second as 2/3. The third is logged as 3/3, starts
    // the pause and replaces the status that showNoDisc() has just set.
    if (++m_failures > 1)
        recordFailure(u"Wiederholter Lesefehler · Versuch %1/%2 · "_s.arg(m_failures).arg(failuresBeforePause)
            + message);
    else
        recordFailure(message);
    if (m_failures < failuresBeforePause)
        return;
    m_isPaused = true;
    m_statusText = tr("Die Audio-CD konnte wiederholt nicht gelesen werden. Automatische Leseversuche wurden "
                      "pausiert.");
    record(u"Automatische Retries pausiert · %1 Lesefehler"_s.arg(m_failures));
}

QCoro::Task<void> DiscSession::eject()
{
    // A copy, since state() returns a reference to what is overwritten below.
    const State before = state();
    const QString statusBefore = statusText();
    dropRead();
    m_eventDelay.stop();
    // From here on refresh() starts no read, and only notes what happens.
    m_isEjecting = true;
    m_state = State { State::Ejecting, before.volumePath };
    m_statusText = tr("CD wird ausgeworfen …");
    record(u"Auswurf angefordert"_s);

    std::exception_ptr failure;
    QString reason;
    try {
        co_await m_drives.eject(before.volumePath);
    } catch (const Error &error) {
        // Kept instead of passed on at once, so that the flag is cleared and the state put right
        // before the caller hears of it.
        failure = std::current_exception();
        reason = error.description();
    }
    m_isEjecting = false;
    // Runs after the return as well as after the rethrow, when the state is final, and takes up
    // events that came during the eject.
    const auto end = qScopeGuard([this] { lookAgain(); });
    if (failure) {
        recordFailure(u"Auswurf fehlgeschlagen · "_s + reason);
        m_state = before;
        m_statusText = statusBefore;
        if (before.kind == State::Reading) {
            // That read was cancelled for the eject.
            m_state = State { State::Failed, before.volumePath };
            m_statusText = tr("Das optische Medium konnte nicht gelesen werden.");
            // Leaves the disc alone until a request by hand, another medium or a new disc event.
            m_isPaused = true;
        }
        std::rethrow_exception(failure);
    }
    m_failures = 0;
    m_isPaused = false;
    m_medium.reset();
    // With the state at Absent, the next look at the empty drive doesn't log a removal as well.
    showNoDisc(State::Absent, {}, tr("Keine Audio-CD eingelegt"));
    record(u"Auswurf erfolgreich"_s);
}

} // namespace Orvane
