/*
 * Writes the workflow's log lines, progress with record() and failures with recordFailure(), which
 * sanitizes its text first and files it under errors as well as the workflow.
 */
#pragma once

#include "logging/betalogsanitizer.h"
#include "logging/logging.h"

// The workflow's lines in the log.
namespace Orvane::AudioCDWorkflowLog {

inline void record(const QString &text) { logLine(AppLogger::workflow(), BetaLogCategory::Workflow, text); }

inline void recordFailure(const QString &text)
{
    logError(AppLogger::workflow(), { BetaLogCategory::Workflow, BetaLogCategory::Errors },
        BetaLogSanitizer::sanitize(text));
}

inline QString yesNo(bool is) { return is ? QStringLiteral("ja") : QStringLiteral("nein"); }

} // namespace Orvane::AudioCDWorkflowLog
