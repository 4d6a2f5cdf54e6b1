/*
 * Declares the object through which screens see and control the diagnostics: taking part, the
 * level, the report and what becomes of it. Its state lies in bindable properties, so bindings are
 * told of changes without signals of its own. Longer work runs in three jobs, each with its own
 * coroutine, and its outcome appears in the properties rather than as a return value. A report
 * must be prepared before it can be mailed, revealed or saved.
 */
#pragma once

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/job.h"
#include "base/serialqueue.h"
#include "logging/betadiagnosticsrecorder.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQml/qqml.h>

namespace Orvane {

// Makes BetaReport known to QML as the value type betaReport, so that screens can read
// preparedReport, while the type itself needs no QML macros.
struct BetaReportType
{
    Q_GADGET
    QML_FOREIGN(Orvane::BetaReport)
    QML_VALUE_TYPE(betaReport)
};


class Settings;

// The diagnostics as screens see them. Made once, after the program knows that it is the only one of this
// user: it begins by deleting what an earlier run left, and its end deletes this run's diagnostics.
class BetaDiagnosticsStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(bool participation READ participation WRITE chooseParticipation BINDABLE bindableParticipation)
    Q_PROPERTY(QString betaID READ betaID BINDABLE bindableBetaID)
    // A place in loggingLevelTitles.
    Q_PROPERTY(int loggingLevel READ loggingLevel WRITE setLoggingLevel BINDABLE bindableLoggingLevel)
    Q_PROPERTY(QStringList loggingLevelTitles READ loggingLevelTitles CONSTANT)
    Q_PROPERTY(QStringList categoryTitles READ categoryTitles CONSTANT)

    // As of the last refreshSnapshot().
    Q_PROPERTY(QString deviceSummary READ deviceSummary BINDABLE bindableDeviceSummary)
    Q_PROPERTY(QStringList recentErrors READ recentErrors BINDABLE bindableRecentErrors)
    Q_PROPERTY(QString sessionSize READ sessionSize BINDABLE bindableSessionSize)

    Q_PROPERTY(bool canPrepareReport READ canPrepareReport BINDABLE bindableCanPrepareReport)
    Q_PROPERTY(bool isPreparingReport READ isPreparingReport BINDABLE bindableIsPreparingReport)
    Q_PROPERTY(bool isPreparingEmail READ isPreparingEmail BINDABLE bindableIsPreparingEmail)
    // The window that asked last; the report and the messages are for it alone.
    Q_PROPERTY(QString requester READ requester BINDABLE bindableRequester)
    Q_PROPERTY(Orvane::BetaReport preparedReport READ preparedReport BINDABLE bindablePreparedReport)
    Q_PROPERTY(QString errorMessage READ errorMessage WRITE setErrorMessage BINDABLE bindableErrorMessage)
    Q_PROPERTY(QString fallbackMessage READ fallbackMessage WRITE setFallbackMessage BINDABLE
            bindableFallbackMessage)

public:
    // Keeps a reference to the settings, which must outlive the store.
    explicit BetaDiagnosticsStore(Settings &settings);
    // Ends a running preparation before the temporary files are deleted; the other order could
    // leave files behind.
    ~BetaDiagnosticsStore() override;

    bool participation() const { return m_participation; }
    // Stores the choice and starts or stops the recording at once.
    void chooseParticipation(bool participation);
    // Writing through the bindable changes the value alone. To change the choice itself call
    // chooseParticipation(), which also reaches the settings and the recorder.
    QBindable<bool> bindableParticipation() { return &m_participation; }
    QString betaID() const { return m_betaID; }
    QBindable<QString> bindableBetaID() { return &m_betaID; }
    int loggingLevel() const { return m_loggingLevel; }
    // Passes the level on to the recorder too; a place outside the list changes nothing.
    void setLoggingLevel(int level);
    QBindable<int> bindableLoggingLevel() { return &m_loggingLevel; }
    QStringList loggingLevelTitles() const;
    QStringList categoryTitles() const;

    QString deviceSummary() const { return m_deviceSummary; }
    QBindable<QString> bindableDeviceSummary() { return &m_deviceSummary; }
    QStringList recentErrors() const { return m_recentErrors; }
    QBindable<QStringList> bindableRecentErrors() { return &m_recentErrors; }
    QString sessionSize() const { return m_sessionSize; }
    QBindable<QString> bindableSessionSize() { return &m_sessionSize; }

    // True while the user takes part and no report is being made.
    bool canPrepareReport() const { return m_canPrepareReport; }
    QBindable<bool> bindableCanPrepareReport() { return &m_canPrepareReport; }
    bool isPreparingReport() const { return m_isPreparingReport; }
    QBindable<bool> bindableIsPreparingReport() { return &m_isPreparingReport; }
    bool isPreparingEmail() const { return m_isPreparingEmail; }
    QBindable<bool> bindableIsPreparingEmail() { return &m_isPreparingEmail; }
    QString requester() const { return m_requester; }
    QBindable<QString> bindableRequester() { return &m_requester; }
    BetaReport preparedReport() const { return m_preparedReport; }
    QBindable<BetaReport> bindablePreparedReport() { return &m_preparedReport; }
    QString errorMessage() const { return m_errorMessage; }
    // The store sets the message on a failure but never empties it; that is left to this setter.
    void setErrorMessage(const QString &message) { m_errorMessage = message; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }
    QString fallbackMessage() const { return m_fallbackMessage; }
    // Besides this setter, dismissReport() empties the message.
    void setFallbackMessage(const QString &message) { m_fallbackMessage = message; }
    QBindable<QString> bindableFallbackMessage() { return &m_fallbackMessage; }

    // Settings call it every second while they are shown.
    Q_INVOKABLE void refreshSnapshot();
    // Replaces the ID here and in the recorder. A report already prepared keeps the ID it was made
    // with.
    Q_INVOKABLE void renewBetaID();
    Q_INVOKABLE void showDiagnostics();
    // On success the prepared report goes too. On failure it stays, and errorMessage is set for
    // the requester.
    Q_INVOKABLE void deleteDiagnostics(const QString &requester);

    // Ends in preparedReport or errorMessage.
    Q_INVOKABLE void prepareReport(const QString &requester);
    // Opens the user's mail program with the report, or shows fallbackMessage.
    Q_INVOKABLE void prepareEmail(const QString &comment);
    // Does nothing without an existing report.
    Q_INVOKABLE void revealReport();
    // Copies the report to a local file; any other kind of URL is ignored. The report stays on
    // offer afterwards, and a failure ends in errorMessage.
    Q_INVOKABLE void saveReport(const QUrl &target);
    Q_INVOKABLE void copySupportAddress();
    // Takes the report off the screen and cancels a mail in the making, but not a copy being
    // saved. No file is deleted here.
    Q_INVOKABLE void dismissReport();

private:
    // The coroutines take their texts and reports by value, because they go on after the caller
    // has returned and a reference could then point to nothing.
    QCoro::Task<void> createReport(QString requester, std::stop_token stop);
    QCoro::Task<void> composeEmail(BetaReport report, QString comment, std::stop_token stop);
    QCoro::Task<void> copyReport(QString source, QString target, std::stop_token stop);

    Settings &m_settings;
    // The recorder is shared by the whole program and not owned here.
    BetaDiagnosticsRecorder &m_recorder = BetaDiagnosticsRecorder::shared();
    const BindingRoom m_bindingRoom { this };
    // Assigning to one of these tells its bindings, and removes a binding set on the property
    // itself. m_bindings is declared after them and so is destroyed first, while the properties it
    // reads still exist.
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, bool, m_participation)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_betaID)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, int, m_loggingLevel)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_deviceSummary)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QStringList, m_recentErrors)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_sessionSize)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, bool, m_canPrepareReport)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, bool, m_isPreparingReport)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, bool, m_isPreparingEmail)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_requester)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, BetaReport, m_preparedReport)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_errorMessage)
    Q_OBJECT_BINDABLE_PROPERTY(BetaDiagnosticsStore, QString, m_fallbackMessage)
    Bindings m_bindings;

    // Takes the file work of all three jobs. Declared before them, it is destroyed after them.
    SerialQueue m_queue;
    // One job for each kind of work, so cancelling a preparation leaves a mail or a copy running.
    Job m_preparation;
    Job m_emailing;
    Job m_saving;
};

} // namespace Orvane
