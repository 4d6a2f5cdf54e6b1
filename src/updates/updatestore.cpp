/*
 * Runs the checks and the download as coroutines: the service works on a queue, and the results
 * land in properties that screens can bind to. Both checks share loadManifest(), but only the one
 * by hand has an asker to answer. A download goes from download() through startDownload() and
 * runDownload() to finishDownload(), and rests after the first step if a folder must be asked for.
 * m_isDownloading stays set all that time, which keeps m_download to one request.
 */
#include "updatestore.h"

#include "base/desktop.h"
#include "base/program.h"
#include "base/strictvalues.h"
#include "logging/betadiagnosticsrecorder.h"

#include <QCoroFuture>
#include <QFileInfo>
#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

void log(const QString &text) { logLine(AppLogger::update(), BetaLogCategory::Update, text); }

void logFailure(const QString &text)
{
    qCCritical(AppLogger::update, "%s", qUtf8Printable(text));
    BetaDiagnosticsRecorder::shared().log(u"Update · "_s + text, BetaLogCategory::Errors);
}

QString release(const ReleaseManifest &manifest)
{
    return u"%1 (%2)"_s.arg(manifest.version).arg(manifest.build);
}

// Empty when the user has none or it can't be written to.
QString downloadsFolder()
{
    const QFileInfo folder(QStandardPaths::writableLocation(QStandardPaths::DownloadLocation));
    return folder.isDir() && folder.isWritable() ? folder.filePath() : QString();
}

} // namespace

// A build number that can't be read counts as 0, so any higher build of the same version is then
// newer.
UpdateStore::UpdateStore(UpdateService service)
    : UpdateStore(std::move(service), Program::version(), parseInteger(Program::buildNumber()).value_or(0))
{
}

UpdateStore::UpdateStore(UpdateService service, QString installedVersion, qint64 installedBuild)
    : m_service(std::move(service))
    , m_installedVersion(std::move(installedVersion))
    , m_installedBuild(installedBuild)
    , m_remoteVersion(tr("Noch nicht ermittelt"))
{
    // Worked out anew when either flag changes, so nothing else has to set it. The check at launch
    // touches neither and leaves the button usable.
    m_bindings.bind(m_canCheck, [this] { return !m_isChecking && !m_isDownloading; });
}

QString UpdateStore::installedVersionText() const
{
    return u"%1 (Build %2)"_s.arg(m_installedVersion).arg(m_installedBuild);
}

bool UpdateStore::isNewer(const ReleaseManifest &manifest) const
{
    const auto installed = SemanticVersion::parse(m_installedVersion);
    const auto offered = SemanticVersion::parse(manifest.version);
    // A version that can't be read never leads to an offer.
    if (!installed || !offered)
        return false;
    // The build decides only between equal versions: 1.9.0 (50) is older than 1.10.0 (3), since 9
    // is less than 10, and 1.10.0 (3) is older than 1.10.0 (4). The same version and build isn't
    // newer.
    return std::tie(*installed, m_installedBuild) < std::tie(*offered, manifest.build);
}

QString UpdateStore::question(const ReleaseManifest &manifest) const
{
    return tr("Orvane %1 ist verfügbar.\nInstalliert ist %2.").arg(manifest.version, m_installedVersion);
}

void UpdateStore::checkAutomatically()
{
    // Sets the flag and returns its old value, so only the first call goes on. A failed check
    // isn't repeated either.
    if (std::exchange(m_performedAutomaticCheck, true))
        return;
    m_automaticJob.start([this](std::stop_token stop) { return runAutomaticCheck(stop); });
}

QCoro::Task<void> UpdateStore::runAutomaticCheck(std::stop_token stop)
{
    log(u"Updateprüfung gestartet"_s);
    const Answer answer = co_await loadManifest(&m_automaticQueue, stop);
    // A job that has been replaced or stopped must not change what the screens show.
    if (!m_automaticJob.isCurrent(stop))
        co_return;
    if (!answer.value) {
        logFailure(u"Automatische Updateprüfung fehlgeschlagen: "_s + answer.failure());
    } else if (isNewer(*answer.value)) {
        // The manifest goes first, since downloadAutomaticUpdate() takes a question as the sign
        // that it is there.
        m_automaticManifest = *answer.value;
        m_automaticQuestion = question(*answer.value);
    }
}

void UpdateStore::checkManually(QObject *asker, std::function<void(const ManualUpdateResult &)> answer)
{
    // This answer comes before the call returns; the running check keeps its own asker.
    if (isChecking()) {
        answer({ ManualUpdateResult::Outcome::Failed, {}, tr("Eine Updateprüfung läuft bereits.") });
        return;
    }
    m_manualJob.start([=, this, guard = QPointer(asker)](
                          std::stop_token stop) { return runManualCheck(guard, answer, stop); });
}

QCoro::Task<void> UpdateStore::runManualCheck(
    QPointer<QObject> asker, std::function<void(const ManualUpdateResult &)> answer, std::stop_token stop)
{
    m_isChecking = true;
    log(u"Manuelle Updateprüfung gestartet"_s);
    const Answer found = co_await loadManifest(&m_manualQueue, stop);
    if (!m_manualJob.isCurrent(stop))
        co_return;
    // Reset before the answer and after a failure too, since nothing else does it and checks would
    // stay blocked.
    m_isChecking = false;
    using enum ManualUpdateResult::Outcome;
    ManualUpdateResult result { Failed, {}, found.failure() };
    if (found.value)
        result = { isNewer(*found.value) ? UpdateAvailable : UpToDate, *found.value };
    else
        logFailure(u"Manuelle Updateprüfung fehlgeschlagen: "_s + found.failure());
    if (asker)
        answer(result);
}

QCoro::Task<UpdateStore::Answer> UpdateStore::loadManifest(SerialQueue *queue, std::stop_token stop)
{
    const auto fetch = [this, stop] { return m_service.fetchManifest(stop); };
    const Answer answer = co_await queue->attempt(fetch);
    // A stop during the wait ends here by exception, before the remote version is touched.
    throwIfStopped(stop);
    // A failure goes back as a value, and the remote version keeps what an earlier check found.
    if (!answer.value)
        co_return answer;
    const ReleaseManifest &manifest = *answer.value;
    m_remoteVersion = u"%1 (Build %2)"_s.arg(manifest.version).arg(manifest.build);
    log(u"Manifest geladen · Lokal %1 (%2) · Remote %3"_s.arg(m_installedVersion)
            .arg(m_installedBuild)
            .arg(release(manifest)));
    log(isNewer(manifest) ? u"Update verfügbar · Remote "_s + release(manifest) : u"Kein Update verfügbar"_s);
    co_return answer;
}

void UpdateStore::downloadAutomaticUpdate()
{
    if (automaticQuestion().isEmpty())
        return;
    // Clears only the question, so a second click does nothing while the manifest is still there
    // for the download.
    dismissAutomaticUpdate();
    download(m_automaticManifest, this, [this](const QString &failure) { showNotice(failure); });
}

void UpdateStore::dismissAutomaticUpdate() { m_automaticQuestion = QString(); }

void UpdateStore::showNotice(const QString &failure)
{
    m_notice = failure.isEmpty() ? successText() : failure;
}

void UpdateStore::clearNotice() { m_notice = QString(); }

void UpdateStore::download(
    const ReleaseManifest &manifest, QObject *asker, std::function<void(const QString &failure)> answer)
{
    if (m_isDownloading) {
        answer(tr("Es wird bereits ein Update heruntergeladen."));
        return;
    }
    m_isDownloading = true;
    // Has to be in place before the download starts, since runDownload() takes the manifest from
    // it and finishDownload() the asker.
    m_download = { manifest, asker, std::move(answer) };
    log(u"Update-Download gestartet · "_s + manifest.filename);
    if (const QString folder = downloadsFolder(); !folder.isEmpty())
        startDownload(folder);
    else
        m_folderAsker = asker;
}

void UpdateStore::chooseFolder(const QUrl &folder)
{
    // A second or late answer finds no asker and does nothing.
    if (!folderAsker())
        return;
    m_folderAsker = nullptr;
    // An empty address isn't a local file, and neither is one on the web, so both cancel.
    if (folder.isLocalFile())
        startDownload(folder.toLocalFile());
    else
        finishDownload(tr("Der Download wurde abgebrochen."));
}

void UpdateStore::startDownload(const QString &folder)
{
    m_downloadJob.start([=, this](std::stop_token stop) { return runDownload(folder, stop); });
}

QCoro::Task<void> UpdateStore::runDownload(QString folder, std::stop_token stop)
{
    // The work on the queue gets its own copies, apart from m_download, which finishDownload()
    // empties.
    const auto download = [this, folder, manifest = m_download.manifest, stop] {
        return m_service.download(manifest, folder, stop);
    };
    const auto path = co_await m_downloadQueue.attempt(download);
    // The file is complete in its folder by now, so it is shown even if the job is no longer
    // current.
    if (path.value) {
        log(u"Update-Download abgeschlossen · SHA-256 erfolgreich"_s);
        Desktop::reveal(*path.value);
    }
    if (m_downloadJob.isCurrent(stop))
        finishDownload(path.failure());
}

void UpdateStore::finishDownload(const QString &failure)
{
    // Only the text arrives here, so a wrong checksum is recognised by its message.
    if (failure == UpdateServiceError::checksumMismatch().description())
        logFailure(u"SHA-256-Prüfung fehlgeschlagen"_s);
    else if (!failure.isEmpty())
        logFailure(u"Update-Download fehlgeschlagen: "_s + failure);
    m_isDownloading = false;
    // Emptied before the answer, so that a download which the asker starts from within it finds
    // the store free and its own request isn't wiped afterwards.
    const Download ended = std::exchange(m_download, {});
    // With the asker gone its function must not run, as it may use that object; the outcome
    // becomes a notice instead.
    if (ended.asker)
        ended.answer(failure);
    else
        showNotice(failure);
}

} // namespace Orvane
