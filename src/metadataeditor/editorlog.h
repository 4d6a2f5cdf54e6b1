#pragma once

#include "logging/betadiagnosticsrecorder.h"

// What the tag editor says of its work.
namespace Orvane::EditorLog {

inline void record(const QString &text)
{
    logLine(AppLogger::metadataEditor(), BetaLogCategory::MetadataEditor, text);
}

inline void recordFailure(const QString &text)
{
    logError(AppLogger::metadataEditor(), { BetaLogCategory::MetadataEditor }, text);
    BetaDiagnosticsRecorder::shared().log(QStringLiteral("Metadata Editor · ") + text, BetaLogCategory::Errors);
}

} // namespace Orvane::EditorLog
