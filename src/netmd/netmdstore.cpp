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
constexpr auto longestDisconnect = 3s;

void recordDisc(const NetMDDiscInfo &disc)
{
    BetaDiagnosticsRecorder::Disc record { qsizetype(disc.tracks.size()), qsizetype(disc.groups.size()),
        disc.isWriteProtected.value_or(false), {} };
    if (disc.capacity)
        record.capacity = { disc.capacity->recordedSeconds, disc.capacity->totalSeconds,
            disc.capacity->availableSeconds };
    BetaDiagnosticsRecorder::shared().recordDisc(record);
}

} // namespace

NetMDStore::NetMDStore(Usb &usb, Settings &settings)
    : m_settings(settings)
    , m_service(usb)
{
    m_isConnected.setBinding(
        [this] { return m_status.value().connectionState.connectedDevice() != nullptr; });
    m_deviceName.setBinding([this] {
        const NetMDDeviceDescriptor *device = m_status.value().connectionState.connectedDevice();
        return device ? device->modelName : QString();
    });
    m_hasDisc.setBinding([this] { return m_disc.value().has_value(); });
    m_canRead.setBinding([this] {
        return m_isConnected && !m_isReadingDisc && !m_isWritingDisc
            && !m_workflowClaim.refuses({});
    });
    m_canWrite.setBinding([this] {
        const std::optional<NetMDDiscInfo> &disc = m_disc;
        return disc && disc->canBeWritten() && !m_isReadingDisc && !m_isWritingDisc;
    });
    m_canEdit.setBinding([this] { return m_canWrite && !m_workflowClaim.refuses({}); });

    m_recordingKeyFile = m_settings.text(NetMDRecordingKeys::settingsKey);
    if (!recordingKeyFile().isEmpty())
        m_keyCheck.start([this](std::stop_token stop) { return examineRecordingKeys(stop); });

    m_monitoringTimer.setInterval(searchInterval);
    connect(&m_monitoringTimer, &QTimer::timeout, this, [this] {
        // An operation notices by itself when its recorder goes.
        if (!isBusy() && !m_monitoring.isRunning())
            m_monitoring.start([this](std::stop_token) { return refresh(); });
    });
    m_progressTimer.setInterval(progressInterval);
    connect(&m_progressTimer, &QTimer::timeout, this, &NetMDStore::showProgress);
}

NetMDStore::~NetMDStore() = default;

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
    m_operationStop.request_stop();
    const auto isDone = std::make_shared<std::binary_semaphore>(0);
    m_queue.run([this, isDone] {
        m_service.disconnect();
        isDone->release();
    });
    if (isDone->try_acquire_for(longestDisconnect))
        setStatus({});
}

QCoro::Task<void> NetMDStore::refresh()
{
    std::optional<NetMDStatusSnapshot> status;
    try {
        const auto search = [this] { return m_service.refresh(); };
        status = co_await m_queue.run(search);
    } catch (const Error &error) {
        m_connectionError = error.description();
    }
    if (!status || m_isEnding)
        co_return;
    setStatus(*status);
    if (status->connectionState.kind == NetMDConnectionState::Connecting && m_pausedSearches-- <= 0)
        co_await connectFoundRecorder();
}

QCoro::Task<void> NetMDStore::connectFoundRecorder()
{
    QString failure;
    try {
        const auto connect = [this] { return m_service.connect(); };
        const NetMDStatusSnapshot status = co_await m_queue.run(connect);
        setStatus(status);
        m_lacksPermission = false;
    } catch (const NetMDError &error) {
        failure = error.description();
        m_lacksPermission = error.kind() == NetMDError::PermissionDenied;
        m_pausedSearches = searchesBetweenAttempts;
        BetaDiagnosticsRecorder::shared().recordNetMDError(u"Connect fehlgeschlagen: "_s + failure);
    }
    m_connectionError = failure;
    if (m_isConnected && !m_isEnding) {
        m_discError = QString();
        readDisc();
    }
}

void NetMDStore::setStatus(const NetMDStatusSnapshot &status)
{
    const auto idOf = [](const NetMDStatusSnapshot &snapshot) {
        const auto &device = snapshot.connectionState.device;
        return device ? device->id() : QString();
    };
    if (idOf(status) != idOf(m_status)) {
        m_disc = std::optional<NetMDDiscInfo>();
        m_operationMessage = QString();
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
        m_operation.start([this](std::stop_token stop) { return performForUser(readOperation(), stop); });
}

void NetMDStore::cancelReading()
{
    if (isReadingDisc())
        m_operationStop.request_stop();
}

NetMDStore::Operation NetMDStore::readOperation()
{
    return { .kind = Kind::Reading,
        .activity = tr("MiniDisc wird vorbereitet …"),
        .work = [this](const std::stop_token &stop) {
            return m_service.readDisc(
                [this](const NetMDReadProgress &progress) { noteProgress(progress); }, stop);
        } };
}

NetMDStore::Operation NetMDStore::editOperation(
    const QString &name, const QString &activity, const QString &result, Change change)
{
    return { .kind = Kind::Editing,
        .activity = activity,
        .result = result,
        .name = name,
        .work = [this, change = std::move(change), disc = *m_disc.value()](const std::stop_token &) {
            return m_service.change([&](NetMDWriteService &service) { change(service, disc); },
                [this](const NetMDReadProgress &progress) { noteProgress(progress); });
        } };
}

NetMDStore::Operation NetMDStore::eraseOperation()
{
    return editOperation(u"Erase Disc"_s, tr("MiniDisc wird gelöscht …"), tr("Die MiniDisc wurde gelöscht."),
        [](NetMDWriteService &service, const NetMDDiscInfo &disc) { service.eraseDisc(disc); });
}

void NetMDStore::startEdit(Operation operation)
{
    m_operation.start([this, operation = std::move(operation)](
                          std::stop_token stop) { return performForUser(operation, stop); });
}

void NetMDStore::renameDisc(const QString &title)
{
    if (canEdit())
        startEdit(editOperation(u"Rename Disc"_s, tr("Disc-Titel wird geschrieben …"),
            tr("Der Disc-Titel wurde geändert."),
            [title](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.renameDisc(disc, NetMDGroupHeader::normalizedTransferTitle(title));
            }));
}

void NetMDStore::renameTrack(int track, const QString &title)
{
    if (canEdit() && hasTrack(track))
        startEdit(editOperation(u"Rename Track"_s, tr("Tracktitel wird geschrieben …"),
            tr("Der Tracktitel wurde geändert."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.renameTrack(disc, track, NetMDGroupHeader::normalizedTransferTitle(title));
            }));
}

void NetMDStore::moveTrack(int from, int to)
{
    if (canEdit() && hasTrack(from) && hasTrack(to) && from != to)
        startEdit(editOperation(u"Move Track"_s, tr("Track wird verschoben …"),
            tr("Der Track wurde verschoben."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                service.moveTrack(disc, from, to);
            }));
}

void NetMDStore::eraseTrack(int track)
{
    if (canEdit() && hasTrack(track))
        startEdit(editOperation(u"Erase Track"_s, tr("Track wird gelöscht …"),
            tr("Der Track wurde gelöscht."),
            [=](NetMDWriteService &service, const NetMDDiscInfo &disc) { service.eraseTrack(disc, track); }));
}

void NetMDStore::groupTracks(int first, int last, const QString &name)
{
    if (canEdit() && hasTrack(first) && hasTrack(last) && first <= last)
        startEdit(editOperation(u"Group Change"_s, tr("Gruppen werden geschrieben …"),
            tr("Die Gruppen wurden geändert."), [=](NetMDWriteService &service, const NetMDDiscInfo &disc) {
                const QString title = NetMDGroupHeader::normalizedTransferTitle(name);
                service.setGroups(disc, NetMDGrouping::afterGrouping(disc, first, last, title));
            }));
}

void NetMDStore::eraseDisc()
{
    if (canEdit())
        startEdit(eraseOperation());
}

void NetMDStore::chooseRecordingKeyFile(const QUrl &file)
{
    if (!file.isLocalFile())
        return;
    m_recordingKeyFile = file.toLocalFile();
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
    if (m_keyCheck.isCurrent(stop))
        m_recordingKeyProblem = problem;
}

QCoro::Task<void> NetMDStore::checkRecordingKeys()
{
    const auto read
        = [path = m_settings.text(NetMDRecordingKeys::settingsKey)] { NetMDRecordingKeys::read(path); };
    // Not on the service's thread, which may be busy with the disc.
    co_await QtConcurrent::run(read);
}

QCoro::Task<NetMDTransferReport> NetMDStore::transfer(std::vector<NetMDEncodedTrack> tracks,
    QString discTitle, std::function<void(NetMDTransferProgress)> progress, std::stop_token stop)
{
    const auto report = std::make_shared<NetMDTransferReport>();
    report->trackCount = int(tracks.size());
    if (!hasDisc()) {
        report->problem = NetMDError::noDisc().description();
        co_return *report;
    }
    const auto title = NetMDGroupHeader::normalizedTransferTitle(discTitle);
    const auto path = m_settings.text(NetMDRecordingKeys::settingsKey);
    if (!progress)
        progress = [](const NetMDTransferProgress &) {};
    // Shared, because functions are copied, and the audio must not be.
    const auto audio = std::make_shared<std::vector<NetMDEncodedTrack>>(std::move(tracks));
    Operation operation { .kind = Kind::Recording,
        .activity = tr("MiniDisc wird aufgenommen …"),
        .result = tr("Audiotransfer abgeschlossen."),
        .work
        = [this, audio, title, path, progress, report, disc = *m_disc.value()](const std::stop_token &token) {
              return m_service.transfer(
                  disc, std::move(*audio), title, NetMDRecordingKeys::read(path), progress, token, *report);
          } };
    try {
        co_await perform(std::move(operation), stop);
    } catch (const Cancelled &) {
        report->wasCancelled = true;
    } catch (const Error &error) {
        report->problem = error.description();
    }
    co_return *report;
}

QCoro::Task<NetMDDiscInfo> NetMDStore::readDiscForWorkflow(
    QString sessionID, bool preserveExistingOnFailure, bool exposeFailure, std::stop_token stop)
{
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID)
        throw NetMDError::concurrentOperation();
    Operation operation = readOperation();
    operation.preservesDiscOnFailure = preserveExistingOnFailure;
    operation.exposesFailure = exposeFailure;
    co_return co_await perform(std::move(operation), stop);
}

QCoro::Task<NetMDDiscInfo> NetMDStore::eraseDiscForWorkflow(QString sessionID)
{
    if (sessionID.isEmpty() || m_workflowClaim.owner() != sessionID || !hasDisc())
        throw NetMDError::concurrentOperation();
    co_return co_await perform(eraseOperation(), std::stop_token());
}

QCoro::Task<void> NetMDStore::performForUser(Operation operation, std::stop_token stop)
{
    try {
        co_await perform(std::move(operation), stop);
    } catch (const Error &) {
        // discError says it.
    }
}

QCoro::Task<NetMDDiscInfo> NetMDStore::perform(Operation operation, std::stop_token stop)
{
    if (isBusy() || m_isEnding)
        throw NetMDError::concurrentOperation();
    const bool isReading = operation.kind == Kind::Reading;
    m_isReadingDisc = isReading;
    m_isWritingDisc = !isReading;
    m_isRecording = operation.kind == Kind::Recording;
    m_discError = QString();
    m_operationMessage = QString();
    m_activity = operation.activity;
    m_readProgress = 0;
    m_progressTimer.start();
    m_operationStop = std::stop_source();
    const std::stop_callback passOn(stop, [source = m_operationStop]() mutable { source.request_stop(); });

    std::optional<NetMDDiscInfo> disc;
    std::exception_ptr failure;
    QString failureText;
    bool isDisconnected = false;
    bool mayHaveChanged = !isReading;
    try {
        const auto work
            = [work = operation.work, token = m_operationStop.get_token()] { return work(token); };
        disc = co_await m_queue.run(work);
    } catch (const Cancelled &) {
        failure = std::current_exception();
    } catch (const NetMDError &error) {
        failure = std::current_exception();
        failureText = error.description();
        isDisconnected = error.kind() == NetMDError::DeviceDisconnected;
        mayHaveChanged = mayHaveChanged && !error.isRefusal();
        if (isDisconnected && operation.kind == Kind::Editing)
            failureText += u' '
                + tr("Ob die letzte Änderung noch auf die MiniDisc kam, zeigt sich beim nächsten Einlesen.");
    } catch (const Error &error) {
        failure = std::current_exception();
        failureText = error.description();
    }

    if (disc) {
        m_disc = disc;
        m_operationMessage = operation.result;
        recordDisc(*disc);
    } else {
        if (isReading && !failureText.isEmpty() && !operation.preservesDiscOnFailure)
            m_disc = std::optional<NetMDDiscInfo>();
        co_await recover(isDisconnected, mayHaveChanged);
        if (operation.exposesFailure)
            m_discError = failureText;
    }
    BetaDiagnosticsRecorder &diagnostics = BetaDiagnosticsRecorder::shared();
    if (!operation.name.isEmpty())
        diagnostics.recordOperation(operation.name, disc.has_value(), failureText);
    else if (isReading && !failureText.isEmpty())
        diagnostics.recordNetMDError(u"TOC Read fehlgeschlagen: "_s + failureText);
    if (!isReading && !failureText.isEmpty())
        logError(AppLogger::netMDWrite(), { BetaLogCategory::NetMD },
            u"Schreiboperation fehlgeschlagen: "_s + failureText);

    m_progressTimer.stop();
    m_latestProgress.reset();
    m_activity = QString();
    m_isRecording = false;
    m_isReadingDisc = false;
    m_isWritingDisc = false;
    if (failure)
        std::rethrow_exception(failure);
    co_return *disc;
}

QCoro::Task<void> NetMDStore::recover(bool isDisconnected, bool mayHaveChanged)
{
    if (m_isEnding)
        co_return;
    // The stop of the failed operation is not meant for this.
    m_operationStop = std::stop_source();
    if (mayHaveChanged)
        m_activity = tr("MiniDisc wird erneut eingelesen …");
    std::optional<NetMDStatusSnapshot> status;
    std::optional<NetMDDiscInfo> disc;
    try {
        const auto look = [this, isDisconnected] {
            if (isDisconnected)
                m_service.disconnect();
            return m_service.refresh();
        };
        status = co_await m_queue.run(look);
        if (mayHaveChanged && status->connectionState.connectedDevice()) {
            const auto read
                = [work = readOperation().work, token = m_operationStop.get_token()] { return work(token); };
            disc = co_await m_queue.run(read);
        }
    } catch (const QException &) {
        // The operation's own failure is the one to tell.
    }
    if (mayHaveChanged)
        m_disc = disc;
    if (status)
        setStatus(*status);
}

// On the service's thread.
void NetMDStore::noteProgress(const NetMDReadProgress &progress)
{
    const std::scoped_lock lock(m_progressLock);
    m_latestProgress = progress;
}

void NetMDStore::showProgress()
{
    const std::scoped_lock lock(m_progressLock);
    if (!m_latestProgress)
        return;
    m_readProgress = double(m_latestProgress->completed) / m_latestProgress->total;
    if (m_isReadingDisc)
        m_activity = m_latestProgress->detail;
}

} // namespace Orvane
