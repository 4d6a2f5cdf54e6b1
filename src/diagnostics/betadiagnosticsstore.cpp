/*
 * Steers the diagnostics recorder and carries a report from its creation to mail, file manager or
 * a saved copy. Settings decide whether a session is recorded, and snapshots of the recorder fill
 * the properties that screens show. Creating and copying reports happens in coroutines that hand
 * the file work to one queue and come back with a value or an error. After each wait they ask
 * whether their run is still current before they touch the store, and results of a cancelled run
 * are dropped.
 */
#include "betadiagnosticsstore.h"

#include "base/desktop.h"
#include "base/files.h"
#include "base/formats.h"
#include "base/program.h"
#include "base/publisher.h"
#include "base/settings.h"
#include "betaidstore.h"
#include "composemail.h"

#include <QCoroFuture>
#include <QDir>
#include <QTemporaryDir>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr QLatin1StringView participationKey("diagnostics.participation");

// Enough for any report, and a bound for what is read at once.
constexpr qint64 largestReport = 1'000'000'000;

// An unknown model or VID/PID gets a substitute, so no line of the mail stays blank. The subject
// carries only the first eight characters of the ID, the body all of it.
MailMessage reportMessage(const BetaReport &report, const QString &comment)
{
    const QString recorder
        = report.recorderModel.isEmpty() ? u"Unknown NetMD Device"_s : report.recorderModel;
    const QString vidPid = report.firstDeviceVIDPID.isEmpty() ? u"–"_s : report.firstDeviceVIDPID;
    return { .recipient = Publisher::supportEmailAddress,
        .subject = u"Orvane Diagnosebericht – "_s + recorder + u" – "_s + report.appVersion + u" – "_s
            + report.betaID.left(8),
        .body = u"Hallo,\n\nanbei mein Diagnosebericht für Orvane.\n\nDiagnose-ID: "_s + report.betaID
            + u"\nApp-Version: "_s + report.appVersion + u"\nSystem: "_s + Program::operatingSystem()
            + u"\nNetMD-Gerät: "_s + recorder + u"\nVID/PID: "_s + vidPid + u"\n\nOptionaler Kommentar:\n"_s
            + comment.trimmed() + u"\n\nViele Grüße"_s,
        .attachment = report.url.toLocalFile() };
}

} // namespace

BetaDiagnosticsStore::BetaDiagnosticsStore(Settings &settings)
    : m_settings(settings)
    , m_participation(settings.flag(participationKey, false))
    , m_betaID(BetaIDStore::loadOrCreate())
{
    // Follows both properties by itself, so no method has to set it.
    m_bindings.bind(m_canPrepareReport, [this] { return m_participation && !m_isPreparingReport; });
    // Writes the value back, so that the default is stored too when nothing had been chosen.
    m_settings.set(participationKey, participation());
    // Must come before the session begins, so that it clears what an earlier run left and not the
    // new session's files.
    m_recorder.cleanupTemporaryFiles();
    if (participation())
        m_recorder.beginSession(betaID(), BetaLoggingLevel::Normal);
    refreshSnapshot();
}

BetaDiagnosticsStore::~BetaDiagnosticsStore()
{
    // A report that is still being written would bring its folder back.
    m_preparation.finish();
    m_recorder.cleanupTemporaryFiles();
}

void BetaDiagnosticsStore::chooseParticipation(bool participation)
{
    m_participation = participation;
    m_settings.set(participationKey, participation);
    // Joining begins a session at the level chosen on screen, which may have been changed while
    // nothing was recorded.
    if (participation)
        m_recorder.beginSession(betaID(), BetaLoggingLevel(loggingLevel()));
    else
        m_recorder.stopRecording();
    refreshSnapshot();
}

void BetaDiagnosticsStore::setLoggingLevel(int level)
{
    // A place outside the list is ignored, as it would make no valid level for the cast below.
    if (level < 0 || level >= int(allBetaLoggingLevels.size()))
        return;
    m_loggingLevel = level;
    m_recorder.setLevel(BetaLoggingLevel(level));
}

QStringList BetaDiagnosticsStore::loggingLevelTitles() const
{
    QStringList titles;
    for (const BetaLoggingLevel level : allBetaLoggingLevels)
        titles << title(level);
    return titles;
}

QStringList BetaDiagnosticsStore::categoryTitles() const
{
    QStringList titles;
    for (const BetaLogCategory category : allBetaLogCategories)
        titles << title(category);
    return titles;
}

void BetaDiagnosticsStore::refreshSnapshot()
{
    // The properties are copies of this moment and do not follow the recorder, so the methods here
    // that change its session or files call this afterwards.
    const BetaDiagnosticsSnapshot snapshot = m_recorder.snapshot();
    m_deviceSummary = snapshot.devices.isEmpty() ? tr("Keines") : snapshot.devices.join(u", "_s);
    m_recentErrors = snapshot.errors;
    m_sessionSize = byteCountText(snapshot.byteCount);
}

void BetaDiagnosticsStore::renewBetaID()
{
    m_betaID = BetaIDStore::regenerate();
    // The recorder keeps an ID of its own, which would otherwise stay the old one.
    m_recorder.updateBetaID(betaID());
    refreshSnapshot();
}

void BetaDiagnosticsStore::showDiagnostics()
{
    const QString folder = m_recorder.currentSessionDirectory();
    // The folder may not be there yet, and the file manager needs one to open.
    QDir().mkpath(folder);
    Desktop::openFolder(folder);
}

void BetaDiagnosticsStore::deleteDiagnostics(const QString &requester)
{
    // Stops a report in the making first, so that its result is not presented after the deletion.
    m_preparation.cancel();
    try {
        m_recorder.deleteDiagnostics();
        // Reached only when the deletion succeeded; after an error a prepared report stays on
        // offer.
        dismissReport();
    } catch (const Error &error) {
        m_requester = requester;
        m_errorMessage = error.description();
    }
    refreshSnapshot();
}

void BetaDiagnosticsStore::prepareReport(const QString &requester)
{
    if (canPrepareReport())
        m_preparation.start([=, this](std::stop_token stop) { return createReport(requester, stop); });
}

QCoro::Task<void> BetaDiagnosticsStore::createReport(QString requester, std::stop_token stop)
{
    // Turns canPrepareReport off through its binding, so a second request is ignored while this
    // one runs.
    m_isPreparingReport = true;
    const auto create = [this, stop] { return m_recorder.createReport(stop); };
    const auto report = co_await m_queue.attempt(create);
    // A run that is no longer the current one must not reset a flag that now belongs to another. A
    // cancelled run that is still current goes on to clear it.
    if (!m_preparation.isCurrent(stop))
        co_return;
    m_isPreparingReport = false;
    refreshSnapshot();
    // The diagnostics were deleted meanwhile, and the report with them.
    if (stop.stop_requested())
        co_return;
    m_requester = requester;
    if (report.value)
        m_preparedReport = *report.value;
    else
        m_errorMessage = report.failure();
}

void BetaDiagnosticsStore::prepareEmail(const QString &comment)
{
    if (preparedReport().exists() && !isPreparingEmail())
        m_emailing.start(
            [=, this](std::stop_token stop) { return composeEmail(preparedReport(), comment, stop); });
}

QCoro::Task<void> BetaDiagnosticsStore::composeEmail(BetaReport report, QString comment, std::stop_token stop)
{
    m_isPreparingEmail = true;
    MailMessage message = reportMessage(report, comment);
    // The diagnostics go when the program ends, and mail programs read an attachment only when they send it.
    // In a folder of its own: where everybody may write, somebody could have put a link in the copy's place.
    const auto keep = [source = message.attachment] {
        QTemporaryDir folder(QDir::tempPath() + u"/orvane-report-XXXXXX"_s);
        const QString copy = folder.filePath(QFileInfo(source).fileName());
        writeAtomically(copy, readWhole(source, largestReport), FileAccess::OnlyUser);
        // Only after the copy is complete: if writing throws, the folder is removed with whatever
        // is in it.
        folder.setAutoRemove(false);
        return copy;
    };
    // If the copy fails, the mail is still composed, with the original file attached.
    if (const auto kept = co_await m_queue.attempt(keep); kept.value)
        message.attachment = *kept.value;
    const bool isOpen = co_await composeMail(message, stop);
    if (!m_emailing.isCurrent(stop))
        co_return;
    m_isPreparingEmail = false;
    if (stop.stop_requested())
        co_return;
    // Once the mail program is open the report counts as handed over and leaves the screen.
    // Otherwise it stays, and the user is shown the file and the address.
    if (isOpen) {
        m_preparedReport = BetaReport();
    } else {
        revealReport();
        m_fallbackMessage = tr("Das Diagnosepaket wurde erstellt. Bitte sende die ZIP-Datei manuell an %1.")
                                .arg(Publisher::supportEmailAddress);
    }
}

void BetaDiagnosticsStore::revealReport()
{
    if (preparedReport().exists())
        Desktop::reveal(preparedReport().url.toLocalFile());
}

void BetaDiagnosticsStore::saveReport(const QUrl &target)
{
    // The path is taken now, so dismissing the report while it is being saved does not change what
    // is copied.
    const QString source = preparedReport().url.toLocalFile();
    if (!source.isEmpty() && target.isLocalFile())
        m_saving.start(
            [=, this](std::stop_token stop) { return copyReport(source, target.toLocalFile(), stop); });
}

QCoro::Task<void> BetaDiagnosticsStore::copyReport(QString source, QString target, std::stop_token stop)
{
    const auto copy = [=] { writeAtomically(target, readWhole(source, largestReport)); };
    const auto saved = co_await m_queue.attempt(copy);
    // Success is silent; a failure is told only by the current run.
    if (m_saving.isCurrent(stop) && saved.error)
        m_errorMessage = saved.failure();
}

void BetaDiagnosticsStore::copySupportAddress() { Desktop::copyText(Publisher::supportEmailAddress); }

void BetaDiagnosticsStore::dismissReport()
{
    // A mail still being composed then ends without its fallback message, which would speak of a
    // report no longer shown.
    m_emailing.cancel();
    m_preparedReport = BetaReport();
    m_fallbackMessage = QString();
}

} // namespace Orvane
