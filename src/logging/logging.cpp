/*
 * Sends one line of text both to Qt's logging category of an area and to the shared diagnostics
 * recorder, and names the levels and categories that the recorder works with. logLine and logError
 * are the two ways in: each writes to the system's log first and then hands the same text to the
 * recorder. The categories' titles and file names come from one table, read by the number of the
 * enumerator. makeID stands apart and builds the label that ties lines together.
 */
#include "logging.h"

#include "betadiagnosticsrecorder.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QUuid>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace AppLogger {
Q_LOGGING_CATEGORY(app, "com.quenbrook.Orvane.App", QtInfoMsg)
Q_LOGGING_CATEGORY(database, "com.quenbrook.Orvane.Database", QtInfoMsg)
Q_LOGGING_CATEGORY(netMD, "com.quenbrook.Orvane.NetMD", QtInfoMsg)
Q_LOGGING_CATEGORY(usb, "com.quenbrook.Orvane.USB", QtInfoMsg)
Q_LOGGING_CATEGORY(netMDProtocol, "com.quenbrook.Orvane.NetMDProtocol", QtInfoMsg)
Q_LOGGING_CATEGORY(netMDWrite, "com.quenbrook.Orvane.NetMDWrite", QtInfoMsg)
Q_LOGGING_CATEGORY(transfer, "com.quenbrook.Orvane.Transfer", QtInfoMsg)
Q_LOGGING_CATEGORY(studio, "com.quenbrook.Orvane.Studio", QtInfoMsg)
Q_LOGGING_CATEGORY(importData, "com.quenbrook.Orvane.Import", QtInfoMsg)
Q_LOGGING_CATEGORY(mediaLibrary, "com.quenbrook.Orvane.Media Library", QtInfoMsg)
Q_LOGGING_CATEGORY(cdRipper, "com.quenbrook.Orvane.CD Ripper", QtInfoMsg)
Q_LOGGING_CATEGORY(audioCDBackup, "com.quenbrook.Orvane.AudioCDBackup", QtInfoMsg)
Q_LOGGING_CATEGORY(workflow, "com.quenbrook.Orvane.Workflow", QtInfoMsg)
Q_LOGGING_CATEGORY(metadataEditor, "com.quenbrook.Orvane.Metadata Editor", QtInfoMsg)
Q_LOGGING_CATEGORY(printing, "com.quenbrook.Orvane.Printing", QtInfoMsg)
Q_LOGGING_CATEGORY(update, "com.quenbrook.Orvane.Update", QtInfoMsg)
Q_LOGGING_CATEGORY(errors, "com.quenbrook.Orvane.Errors", QtInfoMsg)
} // namespace AppLogger

QString title(BetaLoggingLevel level)
{
    switch (level) {
    case BetaLoggingLevel::Normal:
        return u"Normal"_s;
    case BetaLoggingLevel::VerboseUSB:
        return u"Verbose USB / NetMD"_s;
    case BetaLoggingLevel::ReproduceProblem:
        return QCoreApplication::translate("BetaLoggingLevel", "Problem reproduzieren");
    }
    // A new level needs its own case above, since reaching this point is undefined behaviour.
    Q_UNREACHABLE();
}

namespace {

// One row for each BetaLogCategory, found by the enumerator's number, so a new category needs its
// row at the same place. The array takes its size from allBetaLogCategories: a row too many
// doesn't compile, while a missing one would leave empty texts at the end.
struct CategoryTexts
{
    QStringView title;
    QStringView fileName;
};

// In the order of the enumeration. The titles are names, the same in every language.
constexpr std::array<CategoryTexts, allBetaLogCategories.size()> categoryTexts { {
    { u"App", u"Session.log" },
    { u"USB", u"USB.log" },
    { u"NetMD", u"NetMD.log" },
    { u"Transfer", u"Transfer.log" },
    { u"Media Library", u"MediaLibrary.log" },
    { u"Studio", u"Studio.log" },
    { u"CD Ripper", u"CDRipper.log" },
    { u"Audio-CD Backup", u"AudioCDBackup.log" },
    { u"Workflow", u"Workflow.log" },
    { u"Metadata Editor", u"MetadataEditor.log" },
    { u"Label Studio", u"LabelStudio.log" },
    { u"Printer / QL-560", u"Printer.log" },
    { u"Update", u"Update.log" },
    { u"Errors", u"Errors.log" },
} };

} // namespace

QString title(BetaLogCategory category) { return categoryTexts.at(size_t(category)).title.toString(); }

QString fileName(BetaLogCategory category) { return categoryTexts.at(size_t(category)).fileName.toString(); }

void logLine(const QLoggingCategory &logger, BetaLogCategory category, const QString &text,
    BetaLoggingLevel minimumLevel)
{
    // The text goes in as an argument of "%s", so a percent sign in it isn't taken for a format.
    if (minimumLevel > BetaLoggingLevel::Normal)
        qCDebug(logger, "%s", qUtf8Printable(text));
    else
        qCInfo(logger, "%s", qUtf8Printable(text));
    // Outside the branches, so the recorder gets the line even when the system's log drops it as a
    // debug line.
    BetaDiagnosticsRecorder::shared().log(text, category, minimumLevel);
}

void logError(
    const QLoggingCategory &logger, std::initializer_list<BetaLogCategory> categories, const QString &text)
{
    qCCritical(logger, "%s", qUtf8Printable(text));
    // One entry in the system's log, but one in the diagnostics for each category named.
    for (const BetaLogCategory category : categories)
        BetaDiagnosticsRecorder::shared().log(text, category);
}

QString HardwareDiagnosticSession::makeID(const QString &prefix)
{
    // The time is local and exact to the second. Four random hex digits, one of 65536 values, tell
    // apart operations that start within the same second.
    return prefix.toUpper() + u'-' + QDateTime::currentDateTime().toString(u"yyyyMMdd-HHmmss"_s) + u'-'
        + QUuid::createUuid().toString(QUuid::Id128).left(4).toUpper();
}

} // namespace Orvane
