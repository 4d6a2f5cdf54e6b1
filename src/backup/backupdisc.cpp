/*
 * Follows the disc in the drive and gathers what a backup needs: a release, the drive and its
 * table of contents. When the session ends a refresh, a due inspection starts as a job, asks
 * MusicBrainz, picks the drive, reads its table and then publishes the results together. Another
 * disc cancels the job and empties the results. State and texts are bindings on the session and
 * these results, so no code updates them by hand.
 */
#include "backupdisc.h"

#include "audiocdbackuperror.h"
#include "backuplog.h"

#include "base/taskoutcome.h"
#include "musicbrainz/musicbrainzservice.h"

#include <QCoroFuture>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;
using State = DiscSession::State;

BackupDisc::BackupDisc(OpticalDrives &drives, MusicBrainzService &musicBrainz)
    : m_drives(drives)
    , m_musicBrainz(musicBrainz)
    , m_session(drives, AppLogger::audioCDBackup(), BetaLogCategory::AudioCDBackup)
{
    connect(&m_session, &DiscSession::discReplaced, this, &BackupDisc::forget);
    // Runs when a refresh begins as well as when it ends; inspectWhenDue() ignores the beginning.
    // The notifier lives as long as the member holds it, which finish() makes use of.
    m_refreshNotifier = m_session.bindableIsRefreshing().addNotifier([this] { inspectWhenDue(); });

    // An available disc counts as being read while its inspection runs. Other kinds pass through
    // unchanged, so an ejection shows even then.
    m_bindings.bind(m_state, [this] {
        const State::Kind kind = m_session.bindableState().value().kind;
        return kind == State::Available && m_isInspecting ? State::Reading : kind;
    });
    m_bindings.bind(m_isReading, [this] { return m_state.value() == State::Reading; });
    m_bindings.bind(m_isAccessDenied, [this] { return m_state.value() == State::AccessDenied; });
    m_bindings.bind(m_hindrance, [this] {
        const std::optional<NativeCDBackupSource> source = m_source;
        // The order sets which reason wins. Reading comes first, so a known disc that is inspected
        // again is hindered until that ends, though its old source is still there.
        if (m_isReading)
            return tr("Audio-CD wird gelesen …");
        if (!m_isKnown)
            return tr("Keine Audio-CD eingelegt");
        if (!source)
            return tr("Der native CDDA-Sektorzugriff ist nicht verfügbar.");
        // A single data track is enough: audio, audio, data gives the mixed-mode text.
        return std::ranges::all_of(source->toc.tracks, &DiscTrack::isAudio)
            ? QString()
            : AudioCDBackupError::mixedMode().description();
    });
    bindTexts();
}

void BackupDisc::bindTexts()
{
    m_bindings.bind(m_stateText, [this] {
        switch (m_state.value()) {
        case State::Reading:
            return tr("Audio-CD wird gelesen …");
        case State::Available:
            return tr("Audio-CD erkannt");
        case State::AccessDenied:
            return tr("Audio-CD erkannt, Zugriff erforderlich.");
        case State::Medium:
            return tr("Dieses Modul unterstützt ausschließlich Audio-CDs.");
        case State::Failed:
            return tr("Audio-CD konnte nicht gelesen werden.");
        case State::Ejecting:
            return tr("CD wird ausgeworfen …");
        case State::Unknown:
        case State::Absent:
            break;
        }
        return tr("Keine Audio-CD eingelegt");
    });
    m_bindings.bind(m_placeholderSymbol, [this] {
        switch (m_state.value()) {
        case State::AccessDenied:
            return u"lock.fill"_s;
        case State::Medium:
            return u"opticaldisc"_s;
        case State::Failed:
            return u"exclamationmark.circle"_s;
        case State::Ejecting:
            return u"eject.fill"_s;
        default:
            return u"opticaldiscdrive"_s;
        }
    });
    m_bindings.bind(m_placeholderText, [this] {
        switch (m_state.value()) {
        case State::AccessDenied:
        case State::Failed:
            // The session words these two problems itself; the other texts are fixed.
            return m_session.bindableProblem().value();
        case State::Medium:
            return tr("Daten-CDs, Mixed-Mode-Medien, DVDs und Blu-rays werden nicht gesichert.");
        case State::Reading:
            return tr("Die eingelegte Disc wird geprüft.");
        case State::Ejecting:
            return tr("Das optische Medium wird ausgeworfen.");
        default:
            return tr("Legen Sie eine normale Audio-CD ein.");
        }
    });
}

void BackupDisc::finish()
{
    // Goes first, so that a change of the refresh state during suspend() can't start another
    // inspection.
    m_refreshNotifier = {};
    m_session.suspend();
    m_job.finish();
}

void BackupDisc::refresh()
{
    // Must be set before the refresh, whose end uses it up. Without it the same disc would be
    // refreshed but not inspected again. The old results stay until the new ones replace them.
    m_isInspectionDue = true;
    m_session.refresh(DiscSession::Reason::ByHand);
}

void BackupDisc::forget()
{
    // The inspection of the old disc must not publish any more. A cancelled one returns without
    // resetting m_isInspecting, so that is done here, too.
    m_job.cancel();
    m_isInspectionDue = true;
    m_isInspecting = false;
    m_isKnown = false;
    m_inspection = AudioCDBackupInspection();
    m_drive = NativeOpticalDrive();
    m_source = std::nullopt;
    m_sourceProblem = QString();
    // Comes last, so that listeners find the results already emptied.
    emit replaced();
}

void BackupDisc::inspectWhenDue()
{
    // The flag is taken last: while a refresh runs or no disc is there, the inspection stays due.
    // Once taken, further refreshes of the same disc start none.
    if (m_session.isRefreshing() || !m_session.disc() || !std::exchange(m_isInspectionDue, false))
        return;
    const AudioCDInfo disc = *m_session.disc();
    m_isInspecting = true;
    m_job.start([=, this](std::stop_token stop) { return inspect(disc, stop); });
}

// Takes its parameters by value, since they must outlive each co_await; a reference could dangle
// by then.
QCoro::Task<void> BackupDisc::inspect(AudioCDInfo disc, std::stop_token stop)
{
    // Filled locally and published at the end, so a cancelled run leaves no half-known disc
    // behind.
    AudioCDBackupInspection inspection;
    inspection.disc = disc;
    inspection.discReference = MusicBrainzDiscReference::of(disc);
    if (inspection.discReference) {
        const auto releases
            = co_await outcomeOf(m_musicBrainz.releases(*inspection.discReference, disc, false, stop));
        if (stop.stop_requested()) {
            BackupLog::record(u"Erkennung abgebrochen"_s);
            co_return;
        }
        // The first release is taken. With none, or after an error, the inspection goes on without
        // one.
        if (releases.value && !releases.value->empty())
            inspection.release = releases.value->front();
        if (releases.error)
            BackupLog::record(u"MusicBrainz optional nicht verfügbar · Disc-Backup bleibt ohne "
                              "Netzwerkmetadaten vorbereitet"_s);
    }

    const auto find = [this, disc] { return preferredDrive(availableDrives(m_drives.scsi()), disc); };
    const auto found = co_await m_drives.looks().attempt(find);
    // Flattens two cases into one: the search failed, or it found no drive.
    const std::optional<NativeOpticalDrive> drive = found.value.value_or(std::nullopt);
    const auto prepare = [this, disc, drive, stop] {
        // Thrown inside the attempt, so a missing drive ends up as a source problem just like a
        // table that can't be read.
        if (!drive)
            throw NativeCDSectorReaderError::noOpticalDrive();
        return prepareBackupSource(m_drives.scsi(), *drive, disc, stop);
    };
    const auto source = co_await m_drives.looks().attempt(prepare);
    // The last check; no wait follows, so the results below are set in one go.
    if (stop.stop_requested())
        co_return;

    m_drive = drive.value_or(NativeOpticalDrive());
    m_source = source.value;
    m_sourceProblem = source.failure();
    if (source.value)
        BackupLog::record(source.value->toc);
    else
        BackupLog::recordFailure(u"Native TOC für Backup nicht verfügbar · "_s + source.failure());
    // A disc becomes known even without a source; the hindrance then says so. m_isInspecting falls
    // last, so the state turns to available when all results are in place.
    m_inspection = inspection;
    m_isKnown = true;
    m_isInspecting = false;
    emit inspected();
}

void BackupDisc::setSource(const NativeCDBackupSource &source)
{
    // Source and problem exclude each other, so a new source clears the old problem.
    m_source = source;
    m_sourceProblem = QString();
}

} // namespace Orvane
