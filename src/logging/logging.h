#pragma once

#include <QLoggingCategory>
#include <QString>

#include <array>
#include <initializer_list>

// How every module says what it does. A line goes to two places: the system's log, and the diagnostics that
// the user may send in. Neither is the place for titles, paths or raw replies of a device that hold them.
//   logLine(AppLogger::transfer(), BetaLogCategory::Transfer, text);
//   logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors }, text);
namespace Orvane {

// The system's log by area of the program. Debug lines are off unless QT_LOGGING_RULES asks for them:
//   QT_LOGGING_RULES="com.quenbrook.Orvane.USB.debug=true"
namespace AppLogger {
Q_DECLARE_LOGGING_CATEGORY(app)
Q_DECLARE_LOGGING_CATEGORY(database)
Q_DECLARE_LOGGING_CATEGORY(netMD)
Q_DECLARE_LOGGING_CATEGORY(usb)
Q_DECLARE_LOGGING_CATEGORY(netMDProtocol)
Q_DECLARE_LOGGING_CATEGORY(netMDWrite)
Q_DECLARE_LOGGING_CATEGORY(transfer)
Q_DECLARE_LOGGING_CATEGORY(studio)
Q_DECLARE_LOGGING_CATEGORY(importData)
Q_DECLARE_LOGGING_CATEGORY(mediaLibrary)
Q_DECLARE_LOGGING_CATEGORY(cdRipper)
Q_DECLARE_LOGGING_CATEGORY(audioCDBackup)
Q_DECLARE_LOGGING_CATEGORY(workflow)
Q_DECLARE_LOGGING_CATEGORY(metadataEditor)
Q_DECLARE_LOGGING_CATEGORY(printing)
Q_DECLARE_LOGGING_CATEGORY(update)
Q_DECLARE_LOGGING_CATEGORY(errors)
} // namespace AppLogger

// How much the diagnostics record. A line is kept when the user's level is at least its own.
enum class BetaLoggingLevel { Normal, VerboseUSB, ReproduceProblem };

inline constexpr std::array allBetaLoggingLevels { BetaLoggingLevel::Normal, BetaLoggingLevel::VerboseUSB,
    BetaLoggingLevel::ReproduceProblem };

QString title(BetaLoggingLevel level);

// The diagnostics' log files.
enum class BetaLogCategory {
    Session,
    USB,
    NetMD,
    Transfer,
    MediaLibrary,
    Studio,
    CDRipper,
    AudioCDBackup,
    Workflow,
    MetadataEditor,
    LabelStudio,
    Printer,
    Update,
    Errors
};

inline constexpr std::array allBetaLogCategories { BetaLogCategory::Session, BetaLogCategory::USB,
    BetaLogCategory::NetMD, BetaLogCategory::Transfer, BetaLogCategory::MediaLibrary, BetaLogCategory::Studio,
    BetaLogCategory::CDRipper, BetaLogCategory::AudioCDBackup, BetaLogCategory::Workflow,
    BetaLogCategory::MetadataEditor, BetaLogCategory::LabelStudio, BetaLogCategory::Printer,
    BetaLogCategory::Update, BetaLogCategory::Errors };

QString title(BetaLogCategory category);
QString fileName(BetaLogCategory category);

// From any thread. A line with a minimum level above normal is a debug line in the system's log.
void logLine(const QLoggingCategory &logger, BetaLogCategory category, const QString &text,
    BetaLoggingLevel minimumLevel = BetaLoggingLevel::Normal);
void logError(
    const QLoggingCategory &logger, std::initializer_list<BetaLogCategory> categories, const QString &text);

namespace HardwareDiagnosticSession {
// Ties the lines of one hardware operation together: "PRINTER-20260131-184500-7F3A".
QString makeID(const QString &prefix);
} // namespace HardwareDiagnosticSession

} // namespace Orvane
