/*
 * Carries out one order: it prepares the MiniDisc, backs up the CD, rips it, records the files and
 * enters the disc in the collection, leaving out what wasn't ordered. run() drives perform(),
 * whose steps throw to end early, and turns the result into completion, failure or cancellation
 * before it cleans up. The steps share m_state, which tellChange() announces, and
 * m_miniDiscRecord, which remembers the collection's entry across an erasure. Everything that can
 * refuse the album is checked before the disc is erased, and the erasure comes before the long
 * work on the CD.
 */
#include "audiocdworkflowrun.h"

#include "audiocdworkflowalbum.h"
#include "audiocdworkflowlog.h"
#include "workflowroom.h"

#include "backup/audiocdbackupstore.h"
#include "base/files.h"
#include "base/formats.h"
#include "base/taskoutcome.h"
#include "library/disclibrarystore.h"
#include "music/musiclibrarystore.h"
#include "netmd/netmdstore.h"
#include "ripper/cdripperstore.h"
#include "transfer/transferaudioconverter.h"
#include "transfer/transferstore.h"

#include <QCoroFuture>
#include <QDir>

#include <algorithm>
#include <numeric>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace AudioCDWorkflowLog;

namespace {

// Only the user can enter it: the music in it is nobody else's business.
void createStagingFolder(const QString &folder)
{
    // Runs twice for the same folder when an erasure lies between the two checks, so it has to put
    // up with one that exists.
    createFolder(folder);
    QFile::setPermissions(folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

// The size as raw samples, not as the files that are made of them. A track of 7,938,000 frames,
// three minutes at 44,100 a second, counts as 31,752,000 bytes.
qint64 byteCount(const AudioCDInfo &disc)
{
    constexpr int bytesPerFrame = 4;
    return std::accumulate(disc.tracks.begin(), disc.tracks.end(), qint64(0),
        [](qint64 sum, const CDAudioTrack &track) { return sum + track.frameCount * bytesPerFrame; });
}

} // namespace

bool AudioCDWorkflowOrder::has(AudioCDWorkflowStep step) const
{
    return std::ranges::find(steps, step) != steps.end();
}

// The record is taken from m_order because the parameter has been moved from by then. Members are
// initialised in the order of their declaration, so m_order has to be declared before
// m_miniDiscRecord.
AudioCDWorkflowRun::AudioCDWorkflowRun(const AudioCDWorkflowModules &modules, AudioCDWorkflowOrder order,
    AudioCDWorkflowState state, SerialQueue &queue)
    : m_modules(modules)
    , m_order(std::move(order))
    , m_state(std::move(state))
    , m_queue(queue)
    , m_miniDiscRecord(m_order.miniDiscRecord)
{
}

QCoro::Task<void> AudioCDWorkflowRun::run(std::stop_token stop)
{
    // An outcome with neither an error nor a value is a cancellation, so it gets an ending of its
    // own and isn't shown as a failure.
    const auto outcome = co_await outcomeOf(perform(stop));
    if (outcome.error)
        endFailed(*outcome.error);
    else if (!outcome.value)
        co_await endCancelled();
    // Comes after the endings, since endCancelled() still has to see which subsystem was active
    // and this resets it.
    co_await cleanUp();
    tellChange();
}

QCoro::Task<void> AudioCDWorkflowRun::perform(std::stop_token stop)
{
    // The callback runs inside request_stop(), on the caller's thread, and writes m_state without
    // a lock, so the stop has to be requested on the thread that the run lives on. It is gone when
    // perform() ends, and a late stop changes no text.
    const std::stop_callback onStop(stop, [this] { noteCancellation(); });
    if (m_order.has(Step::Transfer))
        co_await prepareMiniDiscForTransfer(stop);
    record(u"Workflow Preflight erfolgreich · Session "_s + m_order.sessionID);
    if (m_order.has(Step::Backup))
        co_await runBackup(stop);

    // A wanted rip also serves as the source of the transfer; only without one are the files made
    // in the staging folder. With a backup alone, the list stays empty and nothing reads it.
    QStringList files;
    if (m_order.has(Step::Rip))
        files = co_await runRip(stop);
    else if (m_order.has(Step::Transfer))
        files = co_await runTemporaryRip(stop);
    if (m_order.has(Step::Transfer)) {
        record(u"Workflow Transfer Quelle · %1 · %2 Dateien"_s
                   .arg(m_order.has(Step::Rip) ? u"Workflow-Rip"_s : u"Temporäres Staging"_s)
                   .arg(files.size()));
        co_await runTransfer(files, stop);
    }
    m_state.statusText = tr("Workflow abgeschlossen");
    record(u"Workflow abgeschlossen · Session "_s + m_order.sessionID);
}

QCoro::Task<void> AudioCDWorkflowRun::prepareMiniDiscForTransfer(std::stop_token stop)
{
    show(State::MiniDiscRead, MiniDisc::Reading);
    record(u"Workflow MiniDisc einlesen gestartet"_s);
    const NetMDDiscInfo disc
        = (co_await m_modules.netMD.readDiscForWorkflow(m_order.sessionID, false, true, stop)).valueOrThrow();
    showReady(disc);
    const int discChanges = m_modules.netMD.discChanges();
    const std::vector<Orvane::MiniDisc> matches = m_modules.collection.matchingDiscs(disc);
    // Its music may have been entered by hand since it was recorded.
    const bool isEntered = !disc.tracks.empty() && !matches.empty();
    // The old record is kept only when it tells of an erasure of this very disc. Say a run erased
    // the disc at count 3 and then failed: the next one finds it empty at count 3 and keeps the
    // id, so that the old entry gets replaced. At count 4 another disc may be in, and the record
    // is made anew. Two matches leave the id empty, since neither can be preferred.
    if (isEntered || !m_miniDiscRecord.isMusicErased || m_miniDiscRecord.discChanges != discChanges) {
        m_miniDiscRecord
            = { .id = matches.size() == 1 ? matches.front().id : QString(), .discChanges = discChanges };
    }
    const int count = int(disc.tracks.size());
    record(u"Workflow MiniDisc eingelesen · Tracks %1 · Schreibschutz "_s.arg(count)
        + yesNo(!disc.canBeWritten()));
    throwIfStopped(stop);
    if (!disc.canBeWritten())
        throw WorkflowFailure(tr("Die eingelegte MiniDisc ist schreibgeschützt."));

    // Nobody is asked about an album that can't be recorded.
    m_isEraseDue = count > 0;
    // m_isEraseDue is set by now, so that a check that fails here also tells the user that the
    // disc was not erased.
    co_await checkPrerequisites(disc, stop);
    if (count > 0) {
        record(u"Workflow MiniDisc Löschung erforderlich · Tracks %1"_s.arg(count));
        co_await eraseMiniDisc(disc, stop);
    } else {
        record(u"Workflow MiniDisc leer · Löschung übersprungen"_s);
    }
    m_state.activeSubsystem = State::None;
    tellChange();
}

// Runs before the user is asked and, when there is something to erase, again right before the
// erasure. A failure is charged to the step that it would have stopped.
QCoro::Task<void> AudioCDWorkflowRun::checkPrerequisites(NetMDDiscInfo disc, std::stop_token stop)
{
    if (m_order.has(Step::Backup)) {
        const auto backup = co_await m_modules.backup.checkBackupForWorkflow();
        if (backup.error)
            throw WorkflowFailure(backup.failure(), Step::Backup);
    }
    const QList<TransferTrack> tracks = plannedTracks(m_order.disc, m_order.metadata);
    // The transfer is checked against the disc as it will be: one with 3000 of its 4440 seconds
    // recorded goes in without tracks and with the full 4440.
    const NetMDDiscInfo target = disc.tracks.empty() ? disc : erased(disc);
    co_await m_modules.transfer.checkForWorkflow(
        tracks, m_order.metadata.albumFields.album, m_order.mode, target, m_modules.netMD);
    const auto source = co_await outcomeOf(checkSource(stop));
    // Without a wanted rip, the ripping is only a part of the transfer, so the error goes on as it
    // is instead of naming a step that the user didn't choose. A cancellation goes the same way.
    if (source.error && m_order.has(Step::Rip))
        throw WorkflowFailure(source.failure(), Step::Rip);
    source.valueOrThrow();
    throwIfStopped(stop);
}

QCoro::Task<void> AudioCDWorkflowRun::checkSource(std::stop_token stop)
{
    const qint64 size = byteCount(m_order.disc);
    const qint64 temporarySize
        = TransferAudioConverter::temporaryBytes(plannedTracks(m_order.disc, m_order.metadata), m_order.mode);
    const bool isTemporary = !m_order.has(Step::Rip);
    // The folder above tells the user more than a name that nobody gave.
    const QString folder = isTemporary ? QFileInfo(ripFolder()).path() : ripFolder();
    // Each folder is listed with the bytes that it will have to take. The rip is counted at its
    // raw size, which is on the high side for FLAC. With a backup, the same amount is asked for a
    // second time at the backup's destination.
    std::vector<PlannedFiles> files { { folder, size }, { QDir::tempPath(), temporarySize } };
    if (m_order.has(Step::Backup))
        files.push_back({ m_modules.backup.destinationPath(), size });
    // Copies all that it needs, so that the work in the queue touches no member of the run.
    const auto look = [files, isTemporary, stagingFolder = m_order.stagingFolder] {
        // The staging folder stays when the check for room throws; cleanUp() removes it at the end
        // of the run.
        if (isTemporary)
            createStagingFolder(stagingFolder);
        requireRoom(files);
    };
    co_await m_queue.run(look);
    // Last, since anybody can open the drive.
    m_state.statusText = tr("Audio-CD wird geprüft …");
    tellChange();
    co_await m_modules.ripper.checkRipForWorkflow(ripFolder(), stop);
}

QString AudioCDWorkflowRun::ripFolder() const
{
    // The two must not be mixed up: cleanUp() deletes the staging folder with all that is in it,
    // while the ripper's destination holds the user's albums.
    return m_order.has(Step::Rip) ? m_modules.ripper.destinationPath() : m_order.stagingFolder;
}

QCoro::Task<void> AudioCDWorkflowRun::awaitEraseConfirmation(std::stop_token stop)
{
    // The future is taken and the question started before show() tells anybody of it, since an
    // answer may come from then on. answerEraseQuestion() empties the member, so the wait must not
    // depend on it.
    const QFuture<bool> answer = m_eraseQuestion.emplace().future();
    m_eraseQuestion->start();
    show(State::MiniDiscConfirmation, MiniDisc::AwaitingEraseConfirmation);
    const bool mayErase = co_await answer;
    // A cancellation answers with false as well. Either way the run ends as cancelled, and a user
    // who declines sees no error.
    throwIfStopped(stop);
    if (!mayErase)
        throw Cancelled();
    record(u"Workflow MiniDisc Löschung bestätigt"_s);
}

QCoro::Task<void> AudioCDWorkflowRun::eraseMiniDisc(NetMDDiscInfo before, std::stop_token stop)
{
    if (m_order.automaticallyErasesMiniDisc)
        record(u"Workflow MiniDisc automatisch löschen"_s);
    else
        co_await awaitEraseConfirmation(stop);
    // Hours may have passed, and a claimed recorder reads no disc by itself.
    show(State::MiniDiscRead, MiniDisc::Reading);
    const NetMDDiscInfo now
        = (co_await m_modules.netMD.readDiscForWorkflow(m_order.sessionID, false, true, stop)).valueOrThrow();
    // The consent was for the disc that was read before. If the title or any track differs now,
    // another disc may be in the recorder, and erasing it would destroy music that nobody agreed
    // to lose.
    if (now.rawTitle != before.rawTitle || now.tracks != before.tracks)
        throw NetMDError::discChanged();
    showReady(now);
    // Room, drive and backup folder may have changed while the question was open. This also ends
    // with the last look at the stop token before the erasure, which takes none.
    co_await checkPrerequisites(now, stop);

    // Cleared before the command goes out: if the erasure fails, nobody knows what is left on the
    // disc, and endFailed() must not claim that it wasn't erased.
    m_isEraseDue = false;
    // Whatever the recorder answers.
    m_miniDiscRecord.isMusicErased = true;
    show(State::MiniDiscErase, MiniDisc::Erasing);
    // Always finishes.
    const NetMDDiscInfo disc
        = (co_await m_modules.netMD.eraseDiscForWorkflow(m_order.sessionID)).valueOrThrow();
    record(u"Workflow MiniDisc gelöscht"_s);
    show(State::MiniDiscErase, MiniDisc::VerifyingErase);
    record(u"Workflow MiniDisc nach Löschen geprüft · Tracks %1"_s.arg(disc.tracks.size()));
    // The recorder's success isn't enough. Tracks that are still there would end up among those of
    // the new album.
    if (!disc.tracks.empty())
        throw WorkflowFailure(tr("Die MiniDisc enthält nach dem Löschen weiterhin Titel."));
    showReady(disc);
    // A stop that came during the erasure takes effect only here, once the emptied disc is shown.
    throwIfStopped(stop);
}

QCoro::Task<void> AudioCDWorkflowRun::runBackup(std::stop_token stop)
{
    throwIfStopped(stop);
    m_state.activeSubsystem = State::Backup;
    begin(Step::Backup);
    const auto outcome = co_await m_modules.backup.backUpForWorkflow(m_order.sessionID, stop);
    // A stop may surface as an error of the backup. Asking for it first makes the run end as
    // cancelled and not as failed. A backup that was finished in spite of the stop is still noted
    // as completed, and the check at the end then stops the run.
    if (!outcome.value)
        throwIfStopped(stop);
    const AudioCDBackupResult result = outcome.valueOrThrow();
    m_state.createdBackupInCurrentWorkflow = true;
    record(u"Workflow UI Backupstatus · createdCurrent"_s);
    complete(Step::Backup, tr("CD-Backup erstellt"));
    m_state.completedSummary << tr("CD-Backup erstellt") + u" · "_s
            + LocalizedCountFormatter::tracks(result.trackCount);
    throwIfStopped(stop);
}

QCoro::Task<QStringList> AudioCDWorkflowRun::runRip(std::stop_token stop)
{
    throwIfStopped(stop);
    m_state.activeSubsystem = State::Rip;
    begin(Step::Rip);
    const auto outcome
        = co_await m_modules.ripper.ripForWorkflow(m_order.sessionID, ripFolder(), m_order.metadata, stop);
    if (!outcome.value)
        throwIfStopped(stop);
    const RippedAlbum album = outcome.valueOrThrow();
    record(u"Workflow Rip Ergebnis · %1 Dateien"_s.arg(album.files.size()));
    complete(Step::Rip, tr("CD gerippt"));
    m_state.completedSummary << tr("CD gerippt") + u" · "_s
            + LocalizedCountFormatter::flacFiles(album.files.size());
    // Happens after the step is complete, so that a failing import can't take the finished rip
    // back.
    if (m_order.addsRipToMusicLibrary)
        co_await importRipIntoMusicLibrary(album.files, album.folder, stop);
    throwIfStopped(stop);
    co_return album.files;
}

QCoro::Task<QStringList> AudioCDWorkflowRun::runTemporaryRip(std::stop_token stop)
{
    throwIfStopped(stop);
    m_state.activeSubsystem = State::Rip;
    // To the user this rip is the beginning of the transfer. The step stays open here;
    // runTransfer() goes on with it and completes it.
    begin(Step::Transfer, true);
    const auto outcome
        = co_await m_modules.ripper.ripForWorkflow(m_order.sessionID, ripFolder(), m_order.metadata, stop);
    // The ripper's page would offer it as an album of the user's.
    m_modules.ripper.forgetCompletedRip();
    // The rip has been forgotten by now whatever its outcome, so a failed or stopped one leaves
    // nothing on the ripper's page either.
    if (!outcome.value)
        throwIfStopped(stop);
    const RippedAlbum album = outcome.valueOrThrow();
    record(u"Workflow Rip Ergebnis · %1 Dateien"_s.arg(album.files.size()));
    throwIfStopped(stop);
    co_return album.files;
}

QCoro::Task<void> AudioCDWorkflowRun::importRipIntoMusicLibrary(
    QStringList files, QString albumFolder, std::stop_token stop)
{
    const MetadataEditorAlbumFields album = m_order.metadata.albumFields;
    m_state.activeSubsystem = State::MusicLibraryImport;
    m_state.statusText = tr("CD-Rip wird in die Musiksammlung übernommen …");
    tellChange();
    record(u"Workflow Musiksammlung Albumübernahme gestartet · %1 · %2 · %3 Titel"_s.arg(
        album.albumArtist, album.album, QString::number(files.size())));
    // The rip is already on the disk, so an error here is only a warning and the workflow goes on
    // to the transfer. Only a cancellation, which has neither value nor error, ends the run.
    const auto count = co_await outcomeOf(
        m_modules.music.importRippedAlbum(files, albumFolder, m_modules.ripper.destinationPath(), stop));
    if (count.value) {
        m_state.completedSummary << tr("Album in Musiksammlung übernommen · %1 Titel").arg(*count.value);
        record(u"Workflow Musiksammlung Albumübernahme abgeschlossen · %1 · %2 Titel"_s.arg(
            album.album, QString::number(*count.value)));
    } else if (count.error) {
        m_state.appendWarning(
            tr("CD wurde erfolgreich gerippt, konnte aber nicht in die Musiksammlung übernommen werden."));
        record(u"Workflow Musiksammlung Albumübernahme fehlgeschlagen · "_s + count.failure());
    } else {
        throw Cancelled();
    }
    m_state.activeSubsystem = State::None;
    tellChange();
}

QCoro::Task<void> AudioCDWorkflowRun::runTransfer(QStringList files, std::stop_token stop)
{
    m_state.activeSubsystem = State::Transfer;
    // Without a rip of its own the step was begun by runTemporaryRip(), and beginning it again
    // would start it twice. Only the shown text moves on.
    if (m_order.has(Step::Rip))
        begin(Step::Transfer);
    else
        m_state.showPosition(runningTitle(Step::Transfer));
    tellChange();
    record(u"Workflow UI NetMDstatus · transferring"_s);

    const MetadataEditorAlbumFields album = m_order.metadata.albumFields;
    TransferSelection selection;
    selection.paths = files;
    selection.suggestedDiscTitle = album.album;
    // The titles are matched to the tracks by their place further down, which works only while the
    // list keeps the order of the files.
    selection.preserveInputOrder = true;
    selection.labelContext
        = TransferLabelContext { album.album, album.albumArtist, album.year, album.discNumber, {} };
    std::optional<FLACCoverArtwork> cover = m_order.metadata.coverArtwork;
    // The cover is fetched only when the metadata brings none and knows the release. Without
    // either, the label goes without a picture.
    if (!cover && m_order.metadata.musicBrainzRelease)
        cover = co_await m_modules.ripper.metadata()->coverOf(m_order.metadata.musicBrainzRelease->id, stop);
    if (cover)
        selection.labelContext->artworkData = cover->data;

    TransferStore &transfer = m_modules.transfer;
    const auto imported = co_await transfer.importForWorkflow(m_order.sessionID, selection, stop);
    throwIfStopped(stop);
    imported.valueOrThrow();
    const QList<TransferTrack> tracks = transfer.tracks();
    // With a file missing, every later title would move to the wrong track, and the disc would
    // lack a song. Nothing has been recorded yet, so the run can still end here.
    if (tracks.size() != files.size())
        throw WorkflowFailure(
            tr("Nicht alle CD-Titel konnten für den MiniDisc-Transfer vorbereitet werden."));
    const QStringList titles = titlesInDiscOrder(m_order.metadata);
    // The album's titles replace those that the import found. With 12 tracks and 10 titles, the
    // last two tracks keep what they have.
    for (qsizetype place = 0; place < std::min(tracks.size(), titles.size()); ++place)
        transfer.updateTitle(tracks.at(place).id, titles.at(place));

    const auto recorded
        = co_await transfer.transferForWorkflow(m_order.sessionID, m_modules.netMD, m_order.mode, stop);
    // A recording that was finished before the stop took hold goes on to the refresh and counts as
    // completed.
    if (!recorded.value)
        throwIfStopped(stop);
    // The transfer can succeed and still have something to report. Such a text becomes a warning;
    // only an error ends the run.
    if (const QString problem = recorded.valueOrThrow(); !problem.isEmpty())
        m_state.appendWarning(problem);
    const std::optional<NetMDDiscInfo> disc = co_await refreshMiniDiscAfterTransfer(stop);
    complete(Step::Transfer, tr("Titel auf MiniDisc übertragen"));
    record(u"Workflow UI NetMDstatus · completed"_s);
    m_state.completedSummary << QString::number(tracks.size()) + u' '
            + tr("Titel auf MiniDisc übertragen").toLower();
    // A stop at this point keeps the disc out of the collection, though the step stays completed.
    // The refresh has changed the active subsystem, so endCancelled() doesn't read the disc once
    // more.
    throwIfStopped(stop);
    if (m_order.addsMiniDiscToCollection && disc)
        co_await importMiniDiscIntoCollection(*disc);
}

// A reading that fails gives a warning and an empty result instead of an exception, because the
// recording itself is done. The caller then leaves out the entry in the collection.
QCoro::Task<std::optional<NetMDDiscInfo>> AudioCDWorkflowRun::refreshMiniDiscAfterTransfer(
    std::stop_token stop)
{
    show(State::MiniDiscRead, MiniDisc::Refreshing);
    record(u"Workflow MiniDisc finaler Refresh gestartet"_s);
    // The recording ends with a reading; only where that failed is there still one to do.
    Outcome<NetMDDiscInfo> disc;
    disc.value = m_modules.netMD.disc();
    if (!disc.value)
        disc = co_await m_modules.netMD.readDiscForWorkflow(m_order.sessionID, true, false, stop);
    if (disc.value) {
        showReady(*disc.value);
        record(
            u"Workflow MiniDisc finaler Refresh abgeschlossen · Tracks %1"_s.arg(disc.value->tracks.size()));
    } else {
        const QString warning
            = tr("Transfer abgeschlossen, MiniDisc-Inhalt konnte nicht neu eingelesen werden.");
        m_state.appendWarning(warning);
        m_state.miniDisc = { .kind = MiniDisc::Warning, .text = warning };
        record(u"Workflow MiniDisc finaler Refresh fehlgeschlagen · "_s + disc.failure());
    }
    co_return disc.value;
}

QCoro::Task<void> AudioCDWorkflowRun::importMiniDiscIntoCollection(NetMDDiscInfo disc)
{
    DiscLibraryStore &collection = m_modules.collection;
    m_state.activeSubsystem = State::MiniDiscCollectionImport;
    tellChange();
    record(u"Workflow MiniDisc-Sammlung Übernahme gestartet · %1 Tracks"_s.arg(disc.tracks.size()));
    const std::optional<Orvane::MiniDisc> entry
        = co_await enterInCollection(collection, disc, m_miniDiscRecord);
    // The entry now tells of what is on the disc, so the record's mark of an erasure has to go.
    if (entry) {
        m_miniDiscRecord = {};
        m_state.completedSummary << tr("MiniDisc in Sammlung übernommen");
        record(u"Workflow MiniDisc-Sammlung Übernahme abgeschlossen"_s);
    } else {
        // The store's message is cleared, as the run's own warning takes its place. This is also
        // reached without any error, when several entries match the disc and none was chosen.
        collection.setErrorMessage({});
        m_state.appendWarning(
            tr("Transfer abgeschlossen, MiniDisc konnte aber nicht in die Sammlung übernommen werden."));
        record(u"Workflow MiniDisc-Sammlung Übernahme fehlgeschlagen · Speichern nicht möglich"_s);
    }
    m_state.activeSubsystem = State::None;
}

// Does nothing when no question is open, so that noteCancellation() can call it in whatever step
// the run is.
void AudioCDWorkflowRun::answerEraseQuestion(bool mayErase)
{
    // Taken out first: the alert's button and a cancellation can't both answer.
    if (std::optional<QPromise<bool>> question = std::exchange(m_eraseQuestion, {})) {
        question->addResult(mayErase);
        question->finish();
    }
}

void AudioCDWorkflowRun::noteCancellation()
{
    record(u"Workflow Abbruch angefordert · Schritt "_s + logName(m_state.cancellationStep())
        + u" · Session "_s + m_order.sessionID);
    m_state.statusText = tr("Workflow wird abgebrochen …");
    tellChange();
    // Comes last, because it lets awaitEraseConfirmation() go on, which ends the run. In the other
    // steps it is the stop token that ends the work.
    answerEraseQuestion(false);
}

QCoro::Task<void> AudioCDWorkflowRun::endCancelled()
{
    const std::optional<Step> step = m_state.cancellationStep();
    // Only a transfer that was broken off leaves a disc whose contents are unknown, with perhaps
    // some of the tracks on it. Without a recorder there is nothing to read.
    if (m_state.activeSubsystem == State::Transfer && m_modules.netMD.isConnected())
        co_await refreshMiniDiscAfterCancelledTransfer();
    // A warning has to stay visible, such as the one that the refresh above may just have set.
    // Otherwise the last known disc is shown, or nothing when the run didn't involve one.
    if (m_state.miniDisc.kind != MiniDisc::Warning) {
        m_state.miniDisc = {};
        if (m_order.has(Step::Transfer) && m_modules.netMD.disc())
            showReady(*m_modules.netMD.disc());
    }
    m_state.cancel();
    record(u"Workflow Abbruch abgeschlossen · Schritt "_s + logName(step) + u" · Session "_s
        + m_order.sessionID);
}

QCoro::Task<void> AudioCDWorkflowRun::refreshMiniDiscAfterCancelledTransfer()
{
    record(u"Workflow MiniDisc Refresh nach Transfer-Abbruch gestartet"_s);
    // Gets a fresh token, as the run's own has been stopped already and would end this reading
    // too.
    const auto disc
        = co_await m_modules.netMD.readDiscForWorkflow(m_order.sessionID, true, false, std::stop_token());
    if (disc.value) {
        record(u"Workflow MiniDisc Refresh nach Transfer-Abbruch abgeschlossen · Tracks %1"_s.arg(
            disc.value->tracks.size()));
        // The disc isn't shown from here; endCancelled() does that next, with what the recorder's
        // store knows.
        co_return;
    }
    const QString warning = tr("Workflow abgebrochen; MiniDisc-Inhalt konnte nicht neu eingelesen werden.");
    m_state.appendWarning(warning);
    m_state.miniDisc = { .kind = MiniDisc::Warning, .text = warning };
    record(u"Workflow MiniDisc Refresh nach Transfer-Abbruch fehlgeschlagen · "_s + disc.failure());
}

void AudioCDWorkflowRun::endFailed(const Error &error)
{
    // Still set only when a disc with tracks was read and the erasure never began. With a backup
    // folder that can't be written, for instance, the user learns that the old music is still
    // there.
    if (m_isEraseDue)
        m_state.appendWarning(tr("Die MiniDisc wurde nicht gelöscht."));
    // One error may fail several steps, and each gets its own line in the log.
    for (const Step step : m_state.fail(error))
        recordFailure(u"Workflow Schritt fehlgeschlagen · "_s + logName(step) + u" · "_s + error.description()
            + u" · Session "_s + m_order.sessionID);
}

QCoro::Task<void> AudioCDWorkflowRun::cleanUp()
{
    // The same condition under which the files were made in the staging folder. After a wanted rip
    // there is none to remove.
    if (m_order.has(Step::Transfer) && !m_order.has(Step::Rip)) {
        const auto remove = [folder = m_order.stagingFolder] { QDir(folder).removeRecursively(); };
        co_await m_queue.run(remove);
    }
    // Runs for every order and every ending, after the files are gone, so that the transfer list
    // isn't left with the tracks of this run.
    m_modules.transfer.restoreListAfterWorkflow(m_order.stagingFolder);
    m_state.currentStep.reset();
    m_state.activeSubsystem = State::None;
}

void AudioCDWorkflowRun::begin(Step step, bool representsTransferPreparation)
{
    m_state.begin(step, representsTransferPreparation);
    record(u"Workflow Schritt gestartet · "_s + logName(step) + u" · Session "_s + m_order.sessionID);
    tellChange();
}

void AudioCDWorkflowRun::complete(Step step, const QString &summary)
{
    m_state.complete(step, summary);
    record(u"Workflow Schritt abgeschlossen · "_s + logName(step) + u" · Session "_s + m_order.sessionID);
    tellChange();
}

// The kind is set before the text, since detail() builds the text from it. The other way round,
// the status would describe the step before.
void AudioCDWorkflowRun::show(State::ActiveSubsystem subsystem, MiniDisc::Kind miniDisc)
{
    m_state.activeSubsystem = subsystem;
    m_state.miniDisc.kind = miniDisc;
    m_state.statusText = m_state.miniDisc.detail();
    tellChange();
}

// Changes neither the active subsystem nor the status text, so callers that are done with the
// recorder have to reset those themselves.
void AudioCDWorkflowRun::showReady(const NetMDDiscInfo &disc)
{
    m_state.miniDisc = MiniDisc::ready(disc);
    tellChange();
}

} // namespace Orvane
