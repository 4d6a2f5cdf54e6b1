/*
 * Drives the recorder service for the user interface and for workflows and publishes the outcome
 * as properties. The service's work runs on a queue, while the coroutines here await it and set
 * the state. A timer searches for recorders, connects a single one and reads its disc unasked.
 * Readings, edits and recordings all pass through perform, which admits one at a time, runs the
 * change, reads the disc again and settles what is shown. After each await the state may have
 * moved on, so conditions are checked again there, above all m_isEnding, which bars new work
 * during shutdown.
 */
#include "netmdstore.h"

#include "netmdgroupheader.h"
#include "netmdgrouping.h"

#include "base/settings.h"
#include "logging/betadiagnosticsrecorder.h"

#include <QCoroFuture>

#include <semaphore>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

constexpr auto searchInterval = 2s;
// A recorder that can't be opened is tried again now and then: its access rights may have been set meanwhile.
constexpr int searchesBetweenAttempts = 4;
constexpr auto progressInterval = 100ms;
// The caller of stopMonitoring is blocked for no longer than this.
constexpr auto longestDisconnect = 3s;

// An unknown write protection is recorded as none, and an unknown capacity is left at its default.
void recordDisc(const NetMDDiscInfo &disc)
{
    BetaDiagnosticsRecorder::Disc record { qsizetype(disc.tracks.size()), qsizetype(disc.groups.size()),
        disc.isWriteProtected.value_or(false), {} };
    if (disc.capacity)
        record.capacity = { disc.capacity->recordedSeconds, disc.capacity->totalSeconds,
            disc.capacity->availableSeconds };
    BetaDiagnosticsRecorder::shared().recordDisc(record);
}

// An outcome without a value, for requests turned down before an operation begins. The default
// reason is that another one is under way.
Outcome<NetMDDiscInfo> refusal(const NetMDError &reason = NetMDError::concurrentOperation())
{
    return { {}, std::make_shared<NetMDError>(reason) };
}

} // namespace

NetMDStore::NetMDStore(Usb &usb, Settings &settings)
    : m_settings(settings)
    , m_service(usb)
{
    m_bindings.bind(
        m_isConnected, [this] { return m_status.value().connectionState.connectedDevice() != nullptr; });
    m_bindings.bind(m_deviceName, [this] {
        const NetMDDeviceDescriptor *device = m_status.value().connectionState.connectedDevice();
        return device ? device->modelName : QString();
    });
    m_bindings.bind(m_hasDisc, [this] { return m_disc.value().has_value(); });
    // Asks the claim with an empty session ID, which stands for the user: while the claim refuses
    // that, reading by hand is barred.
    m_bindings.bind(m_canRead, [this] {
        return m_isConnected && !m_isReadingDisc && !m_isWritingDisc && !m_workflowClaim.refuses({});
    });
    // Leaves the workflow's claim out, so this can be true while a workflow holds the recorder;
    // m_canEdit adds the claim for what the user starts.
    m_bindings.bind(m_canWrite, [this] {
        const std::optional<NetMDDiscInfo> &disc = m_disc;
        return disc && disc->canBeWritten() && !m_isReadingDisc && !m_isWritingDisc;
    });
    m_bindings.bind(m_canEdit, [this] { return m_canWrite && !m_workflowClaim.refuses({}); });
    m_bindings.bind(m_canChooseRecordingKeyFile, [this] { return !m_workflowClaim.refuses({}); });

    m_recordingKeyFile = m_settings.text(NetMDRecordingKeys::settingsKey);
    if (!recordingKeyFile().isEmpty())
        m_keyCheck.start([this](std::stop_token stop) { return examineRecordingKeys(stop); });

    m_monitoringTimer.setInterval(searchInterval);
    connect(&m_monitoringTimer, &QTimer::timeout, this, [this] {
        // An operation notices by itself when its recorder goes.
        if (!isBusy() && !m_monitoring.isRunning())
            m_monitoring.start([this](std::stop_token) { return refresh(); });
    });
    // Runs from begin to end of an operation and carries the queue's progress over to the
    // properties.
    m_progressTimer.setInterval(progressInterval);
    connect(&m_progressTimer, &QTimer::timeout, this, &NetMDStore::showProgress);
}

NetMDStore::~NetMDStore()
{
    // The last operation's end is awaited with events, and none of them may begin another.
    m_isEnding = true;
    m_monitoringTimer.stop();
}

// A second call does nothing. The first search starts at once instead of after the timer's first
// two seconds.
void NetMDStore::startMonitoring()
{
    if (m_monitoringTimer.isActive())
        return;
    m_monitoringTimer.start();
    m_monitoring.start([this](std::stop_token) { return refresh(); });
}

void NetMDStore::stopMonitoring()
{
    m_isEnding = true;
    m_monitoringTimer.stop();
    // The disconnect below waits in the queue behind a running operation; the request makes that
    // one end sooner.
    m_operationStop.request_stop();
    // Shared with the queued work, because this function may give up waiting and return before
    // release() is called.
    const auto isDone = std::make_shared<std::binary_semaphore>(0);
    m_queue.run([this, isDone] {
        m_service.disconnect();
        isDone->release();
    });
    // After a timeout the status stays as it was, since the disconnect hasn't happened yet.
    if (isDone->try_acquire_for(longestDisconnect))
        setStatus({});
}

QCoro::Task<void> NetMDStore::refresh()
{
    const auto search = [this] { return m_service.refresh(); };
    const Outcome<NetMDStatusSnapshot> status = co_await m_queue.attempt(search);
    if (m_isEnding)
        co_return;
    // A failed search says nothing about the recorder, so the last status is kept.
    if (!status.value) {
        m_connectionError = status.failure();
        co_return;
    }
    setStatus(*status.value);
    // The counter is set to 4 after a failed attempt and falls by one with each search that finds
    // a recorder to connect. Four searches pass it by and the fifth tries again, about ten seconds
    // later. It isn't touched in other states.
    if (status.value->connectionState.kind == NetMDConnectionState::Connecting && m_pausedSearches-- <= 0)
        co_await connectFoundRecorder();
    else if (canRead() && m_tellsWhetherDiscIsThere)
        co_await watchDisc();
}

QCoro::Task<void> NetMDStore::connectFoundRecorder()
{
    const auto connect = [this] { return m_service.connect(); };
    const Outcome<NetMDStatusSnapshot> status = co_await m_queue.attempt(connect);
    if (status.value) {
        // Has to come before the error is set below, because a change of recorder clears the error
        // in there.
        setStatus(*status.value);
    } else {
        m_pausedSearches = searchesBetweenAttempts;
        BetaDiagnosticsRecorder::shared().recordNetMDError(u"Connect fehlgeschlagen: "_s + status.failure());
    }
    const auto *error = status.errorAs<NetMDError>();
    // Told apart from other failures, since access rights are something the user can set.
    m_lacksPermission = error && error->kind() == NetMDError::PermissionDenied;
    m_connectionError = status.failure();
    // Assumes the best of a new connection; watchDisc takes it back if the recorder gives no
    // answer.
    m_tellsWhetherDiscIsThere = true;
    // Does nothing after a failed attempt, as canRead() needs a connected recorder.
    readUnasked();
}

QCoro::Task<void> NetMDStore::watchDisc()
{
    const auto look = [this] { return m_service.isDiscPresent(); };
    const Outcome<bool> isPresent = co_await m_queue.attempt(look);
    // A recorder that fails to answer isn't asked again until the next attempt to connect;
    // otherwise the failure would repeat with each search.
    m_tellsWhetherDiscIsThere = isPresent.value.has_value();
    // Asked again because an operation may have begun during the wait; its disc must not be
    // cleared from here.
    if (!isPresent.value || !canRead())
        co_return;
    if (!*isPresent.value) {
        m_isDiscMissing = true;
        m_disc = std::optional<NetMDDiscInfo>();
        m_operationMessage = QString();
    } else if (m_isDiscMissing) {
        // Reads when a disc appears after none was there, not with each search that finds one. A
        // reading that fails for another reason than a missing disc clears the flag, so it isn't
        // repeated every two seconds.
        readUnasked();
    }
}

void NetMDStore::readUnasked()
{
    if (!canRead() || m_isEnding)
        return;
    Operation operation = readOperation();
    // Lets the message about a failed change stay, which begin would otherwise clear.
    operation.isAskedFor = false;
    startForUser(std::move(operation));
}

void NetMDStore::setStatus(const NetMDStatusSnapshot &status)
{
    const auto idOf = [](const NetMDStatusSnapshot &snapshot) {
        const auto &device = snapshot.connectionState.device;
        return device ? device->id() : QString();
    };
    // The IDs decide, not the whole status: going from connecting to connected keeps the recorder
    // and so its disc. When the recorder is another or gone, what was known of the old one is
    // dropped, except the message about a failed change, which the user may not have seen yet.
    if (idOf(status) != idOf(m_status)) {
        m_disc = std::optional<NetMDDiscInfo>();
        m_operationMessage = QString();
        if (!m_isChangeFailure)
            m_discError = QString();
        m_connectionError = QString();
        m_lacksPermission = false;
        m_pausedSearches = 0;
    }
    m_status = status;
}

void NetMDStore::readDisc()
{
    if (canRead())
        startForUser(readOperation());
}

void NetMDStore::cancelReading()
{
    // A change isn't stopped from here, even during the reading that follows it, because that
    // counts as writing.
    if (isReadingDisc())
        m_operationStop.request_stop();
}

NetMDStore::Operation NetMDStore::readOperation()
{
    return { .kind = Kind::Reading, .activity = tr("MiniDisc wird vorbereitet …") };
}

// Needs a disc, which the callers check. The disc is copied now, so the change later runs against
// what was shown when it was asked for. The stop token is ignored: an edit that has begun isn't
// broken off by a stop request.
NetMDStore::Operation NetMDStore::editOperation(
    const QString &name, const QString &activity, const QString &result, Change change)
{
    return { .kind = Kind::Editing,
        .activity = activity,
        .result = result,
        .name = name,
        .change = [this, change = std::move(change), disc = *m_disc.value()](const std::stop_token &) {
            m_service.change([&](NetMDWriteService &service) { change(service, disc); });
        } };
}

NetMDStore::Operation NetMDStore::eraseOperation()
{
    return editOperation(u"Erase Disc"_s, tr("MiniDisc wird gelöscht …"), tr("Die MiniDisc wurde gelöscht."),
        [](NetMDWriteService &service, const NetMDDiscInfo &disc) { service.eraseDisc(disc); });
}

void NetMDStore::startForUser(Operation operation)
{
    m_operation.start([this, operation = std::move(operation)](
                          std::stop_token stop) { return performForUser(operation, stop); });
}

// As with the other edits, a request that isn't possible at the moment is dropped without a
// message. The title is captured by value, since the work runs on the queue after this function
// has returned.
void NetMDStore::renameDisc(const QString &title)
{
    if (canEdit())
        startForUser(editOperation(u"Rename Disc"_s, tr("Disc-Titel wird geschrieben …"),
            tr("Der Disc-Titel wurde geändert."),
            [title](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.renameDisc(disc, NetMDGroupHeader::normalizedTransferTitle(title));
            }));
}

void NetMDStore::renameTrack(int track, const QString &title)
{
    if (canEdit() && hasTrack(track))
        startForUser(editOperation(u"Rename Track"_s, tr("Tracktitel wird geschrieben …"),
            tr("Der Tracktitel wurde geändert."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.renameTrack(disc, track, NetMDGroupHeader::normalizedTransferTitle(title));
            }));
}

// Both places must be tracks of the disc, and a move onto itself is left out to spare the recorder
// the writing.
void NetMDStore::moveTrack(int from, int to)
{
    if (canEdit() && hasTrack(from) && hasTrack(to) && from != to)
        startForUser(editOperation(u"Move Track"_s, tr("Track wird verschoben …"),
            tr("Der Track wurde verschoben."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.moveTrack(disc, from, to);
            }));
}

void NetMDStore::eraseTrack(int track)
{
    if (canEdit() && hasTrack(track))
        startForUser(editOperation(u"Erase Track"_s, tr("Track wird gelöscht …"),
            tr("Der Track wurde gelöscht."),
            [=](NetMDWriteService &service, const NetMDDiscInfo &disc) { service.eraseTrack(disc, track); }));
}

void NetMDStore::groupTracks(int first, int last, const QString &name)
{
    if (canEdit() && hasTrack(first) && hasTrack(last) && first <= last)
        startForUser(editOperation(u"Group Change"_s, tr("Gruppen werden geschrieben …"),
            tr("Die Gruppen wurden geändert."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                // The new grouping is worked out from the copied disc, so it fits the groups that
                // the service is given as the present ones.
                const QString title = NetMDGroupHeader::normalizedTransferTitle(name);
                service.setGroups(disc, NetMDGrouping::afterGrouping(disc, first, last, title));
            }));
}

void NetMDStore::eraseDisc()
{
    if (canEdit())
        startForUser(eraseOperation());
}

void NetMDStore::chooseRecordingKeyFile(const QUrl &file)
{
    if (!canChooseRecordingKeyFile() || !file.isLocalFile())
        return;
    m_recordingKeyFile = file.toLocalFile();
    // Stored before the check starts, because the check takes the path from the settings and not
    // from the property.
    m_settings.set(NetMDRecordingKeys::settingsKey, recordingKeyFile());
    m_keyCheck.start([this](std::stop_token stop) { return examineRecordingKeys(stop); });
}

QCoro::Task<void> NetMDStore::examineRecordingKeys(std::stop_token stop)
{
    QString problem;
    try {
        co_await checkRecordingKeys();
    } catch (const NetMDError &error) {
        problem = error.description();
    }
    // A check that a newer one has overtaken must not write its result over that one's. A
    // successful check leaves the text empty and so clears an old problem.
    if (m_keyCheck.isCurrent(stop))
        m_recordingKeyProblem = problem;
}

QCoro::Task<void> NetMDStore::checkRecordingKeys()
{
    // The path is fetched here, so the other thread doesn't touch the settings. The keys are
    // thrown away: this finds out whether the file can be read, and each transfer reads it again.
    const auto read
        = [path = m_settings.text(NetMDRecordingKeys::settingsKey)] { NetMDRecordingKeys::read(path); };
    // Not on the service's thread, which may be busy with the disc.
    co_await QtConcurrent::run(read);
}

QCoro::Task<NetMDTransferReport> NetMDStore::transfer(std::vector<NetMDEncodedTrack> tracks,
    QString discTitle, std::function<void(NetMDTransferProgress)> progress, std::stop_token stop)
{
    // Shared with the work on the queue, which fills it in, while this coroutine still needs it
    // afterwards, also when the transfer throws.
    const auto report = std::make_shared<NetMDTransferReport>();
    report->trackCount = int(tracks.size());
    if (!hasDisc()) {
        report->problem = NetMDError::noDisc().description();
        co_return *report;
    }
    const auto path = m_settings.text(NetMDRecordingKeys::settingsKey);
    // Saves the check for an empty function at each call.
    if (!progress)
        progress = [](const NetMDTransferProgress &) {};
    // Shared, because functions are copied, and the audio must not be.
    const auto audio = std::make_shared<std::vector<NetMDEncodedTrack>>(std::move(tracks));
    // The audio is moved out when the change runs, so this operation can be performed just once.
    // During the change, progress is called from the queue's work.
    Operation operation { .kind = Kind::Recording,
        .activity = tr("MiniDisc wird aufgenommen …"),
        .result = tr("Audiotransfer abgeschlossen."),
        .change = [this, audio, discTitle, path, progress, report, disc = *m_disc.value()](
                      const std::stop_token &token) {
            m_service.transfer(
                disc, std::move(*audio), discTitle, NetMDRecordingKeys::read(path), progress, token, *report);
        } };
    const Outcome<NetMDDiscInfo> outcome = co_await perform(std::move(operation), stop);
    report->problem = outcome.failure();
    // A stop that came too late to keep a track from being recorded isn't a cancellation.
    report->wasCancelled = outcome.isCancelled() && !report->isComplete();
    if (report->isComplete())
        progress({ report->trackCount, report->trackCount, {}, NetMDTransferProgress::Finished, 1 });
    // The disc couldn't be read back, so a later reading has to recognise it by how many tracks
    // may have been added: with 2 recorded and the next uncertain, 2 to 3.
    if (!hasDisc())
        m_lastDisc.expectNewTracks(
            report->recordedTracks, report->recordedTracks + (report->isNextTrackUncertain ? 1 : 0));
    co_return *report;
}

QCoro::Task<Outcome<NetMDDiscInfo>> NetMDStore::readDiscForWorkflow(
    QString sessionID, bool preserveExistingOnFailure, bool exposeFailure, std::stop_token stop)
{
    // An empty ID is turned down by itself, so that it can't match a claim without an owner.
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID)
        co_return refusal();
    Operation operation = readOperation();
    operation.preservesDiscOnFailure = preserveExistingOnFailure;
    operation.exposesFailure = exposeFailure;
    co_return co_await perform(std::move(operation), stop);
}

QCoro::Task<Outcome<NetMDDiscInfo>> NetMDStore::eraseDiscForWorkflow(QString sessionID)
{
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID)
        co_return refusal();
    // Checked here because eraseOperation copies the disc and needs one. The empty stop token
    // means that the erasing can't be cancelled by the caller.
    if (!hasDisc())
        co_return refusal(isConnected() ? NetMDError::noDisc() : NetMDError::noDevice());
    co_return co_await perform(eraseOperation(), std::stop_token());
}

// Takes the operation by value so that it lives in the coroutine, which goes on after the caller's
// lambda has returned.
QCoro::Task<void> NetMDStore::performForUser(Operation operation, std::stop_token stop)
{
    // The store's properties tell how it ended.
    co_await perform(std::move(operation), stop);
}

// A change is followed by a reading, because what is shown must come from the disc itself. The
// change's own error takes precedence over one from that reading.
QCoro::Task<Outcome<NetMDDiscInfo>> NetMDStore::perform(Operation operation, std::stop_token stop)
{
    if (isBusy() || m_isEnding)
        co_return refusal();
    begin(operation);
    // Has to follow begin, which makes the stop source that is copied here. The copy stays tied to
    // that source, so the caller's stop reaches the change, or a plain reading, but not the
    // reading after a change.
    const std::stop_callback passOn(stop, [source = m_operationStop]() mutable { source.request_stop(); });

    // Starts out as a success, so that a plain reading passes the checks below as if its change
    // had worked.
    Outcome<std::monostate> change { std::monostate(), {} };
    if (operation.change) {
        // The token is taken now, since m_operationStop is replaced once the change is done.
        const auto work = [work = operation.change, token = m_operationStop.get_token()] { work(token); };
        change = co_await m_queue.attempt(work);
        // What stopped the change isn't meant for the reading that follows.
        m_operationStop = std::stop_source();
    }
    const auto *changeError = change.errorAs<NetMDError>();
    // A refusal means that nothing was written: the disc shown is still right and needs no new
    // reading.
    const bool isUntouched = changeError && changeError->isRefusal();
    // Brings the connection up to date before isConnected() is asked below; a recorder that was
    // unplugged isn't read again.
    if (change.error)
        co_await lookForRecorder(change.error);

    const bool isReading = operation.kind == Kind::Reading;
    Outcome<NetMDDiscInfo> disc;
    // A plain reading is tried even without a recorder, so that the service's error says what is
    // missing.
    if (!isUntouched && !m_isEnding && (isReading || isConnected())) {
        if (!change.value)
            m_activity = tr("MiniDisc wird erneut eingelesen …");
        // One late answer must not make a change look failed that was made.
        const int attempts = isReading ? 1 : 2;
        disc = co_await readContents(attempts);
        if (disc.error)
            co_await lookForRecorder(disc.error);
    }
    // The recorder's own changes leave it the same disc, however different its contents. Another
    // one is possible after a plain reading or when the change found the disc swapped.
    if (disc.value)
        show(*disc.value, isReading || (changeError && changeError->kind() == NetMDError::DiscChanged));
    else if (isReading ? disc.error && !operation.preservesDiscOnFailure : !isUntouched)
        m_disc = std::optional<NetMDDiscInfo>();

    Outcome<NetMDDiscInfo> outcome;
    // Three cases: a failed change reports its error even if the disc was read well afterwards; a
    // plain reading or a complete success passes on the reading's outcome; a change that worked
    // but couldn't be read back says both in one message.
    if (!change.value)
        outcome.error = change.error;
    else if (isReading || !disc.error)
        outcome = disc;
    else
        outcome.error = std::make_shared<Error>(operation.result + u' '
            + tr("Danach ließ sich die MiniDisc nicht einlesen: %1").arg(disc.failure()));
    // Limited to edits, because a broken recording already carries its own note on what was
    // finished.
    if (changeError && changeError->kind() == NetMDError::DeviceDisconnected
        && operation.kind == Kind::Editing)
        outcome.error = std::make_shared<NetMDError>(changeError->withNote(
            tr("Ob die letzte Änderung noch auf die MiniDisc kam, zeigt sich beim nächsten Einlesen.")));
    end(operation, outcome);
    co_return outcome;
}

void NetMDStore::begin(const Operation &operation)
{
    m_isReadingDisc = operation.kind == Kind::Reading;
    m_isWritingDisc = !m_isReadingDisc;
    m_isRecording = operation.kind == Kind::Recording;
    // A failed change stays on show through readings that nobody asked for, and goes when the user
    // or a workflow starts something.
    m_isChangeFailure = m_isChangeFailure && !operation.isAskedFor;
    if (!m_isChangeFailure)
        m_discError = QString();
    m_operationMessage = QString();
    m_activity = operation.activity;
    m_readProgress = 0;
    m_progressTimer.start();
    // A new source for each operation; a stop meant for the last one would otherwise end this one
    // at once.
    m_operationStop = std::stop_source();
}

void NetMDStore::end(const Operation &operation, const Outcome<NetMDDiscInfo> &outcome)
{
    const bool isReading = operation.kind == Kind::Reading;
    const QString failure = outcome.failure();
    if (outcome.value)
        m_operationMessage = operation.result;
    // If the flag survived begin, an unasked reading leaves the change's message alone, whether it
    // succeeded or not.
    if (operation.exposesFailure && !m_isChangeFailure) {
        m_discError = failure;
        m_isChangeFailure = !isReading && !failure.isEmpty();
    }

    BetaDiagnosticsRecorder &diagnostics = BetaDiagnosticsRecorder::shared();
    // Edits have a name and are recorded with success or failure. Recordings have none and show up
    // here just through the log entry for failed writing.
    if (!operation.name.isEmpty())
        diagnostics.recordOperation(operation.name, outcome.value.has_value(), failure);
    else if (isReading && !failure.isEmpty())
        diagnostics.recordNetMDError(u"TOC Read fehlgeschlagen: "_s + failure);
    if (!isReading && !failure.isEmpty())
        logError(AppLogger::netMDWrite(), { BetaLogCategory::NetMD },
            u"Schreiboperation fehlgeschlagen: "_s + failure);

    m_progressTimer.stop();
    // Dropped so that the next operation's first tick doesn't show this one's progress.
    m_latestProgress.reset();
    m_activity = QString();
    // The flags fall last: canRead and canEdit depend on them and become true after the messages
    // are in place.
    m_isRecording = false;
    m_isReadingDisc = false;
    m_isWritingDisc = false;
}

QCoro::Task<Outcome<NetMDDiscInfo>> NetMDStore::readContents(int attempts)
{
    const auto read = [this, attempts, token = m_operationStop.get_token()] {
        const auto note = [this](const NetMDReadProgress &progress) { noteProgress(progress); };
        // With two attempts the loop runs once and swallows a NetMDError, and the reading after it
        // passes its error on. With one attempt the loop is skipped. The service connects anew
        // before the second try, since the first one threw.
        for (int attempt = 1; attempt < attempts; ++attempt) {
            try {
                return m_service.readDisc(note, token);
            } catch (const NetMDError &) {
                // Already logged.
            }
        }
        return m_service.readDisc(note, token);
    };
    const Outcome<NetMDDiscInfo> disc = co_await m_queue.attempt(read);
    const auto *error = disc.errorAs<NetMDError>();
    // Any other result clears the flag, also a failed reading; watchDisc depends on that.
    m_isDiscMissing = error && error->kind() == NetMDError::NoDisc;
    co_return disc;
}

QCoro::Task<void> NetMDStore::lookForRecorder(std::shared_ptr<const Error> failure)
{
    const auto *error = dynamic_cast<const NetMDError *>(failure.get());
    const bool isGone = error && error->kind() == NetMDError::DeviceDisconnected;
    const auto look = [this, isGone] {
        // The search alone would keep a connected recorder that is listed again under the same ID,
        // though its old connection is dead. Disconnecting first makes it count as newly found.
        if (isGone)
            m_service.disconnect();
        return m_service.refresh();
    };
    const Outcome<NetMDStatusSnapshot> status = co_await m_queue.attempt(look);
    if (status.value && !m_isEnding)
        setStatus(*status.value);
}

void NetMDStore::show(const NetMDDiscInfo &disc, bool mayBeAnother)
{
    // Compared before remember() puts the new disc in the old one's place.
    if (mayBeAnother && !m_lastDisc.isSame(disc))
        ++m_discChanges;
    m_lastDisc.remember(disc);
    m_disc = disc;
    recordDisc(disc);
}

// On the service's thread.
void NetMDStore::noteProgress(const NetMDReadProgress &progress)
{
    // The timer's showProgress reads the same value on the store's thread. Just the latest
    // progress is kept, so what comes between two ticks is skipped.
    const std::scoped_lock lock(m_progressLock);
    m_latestProgress = progress;
}

void NetMDStore::showProgress()
{
    const std::scoped_lock lock(m_progressLock);
    if (!m_latestProgress)
        return;
    // 3 of 12 steps give 0.25. The detail replaces the activity during plain readings; the reading
    // after a change keeps the text set by perform.
    m_readProgress = double(m_latestProgress->completed) / m_latestProgress->total;
    if (m_isReadingDisc)
        m_activity = m_latestProgress->detail;
}

} // namespace Orvane
