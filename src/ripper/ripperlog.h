#pragma once

#include "logging/logging.h"

// What the CD ripper says of its work.
namespace Orvane::RipperLog {

inline void record(const QString &text) { logLine(AppLogger::cdRipper(), BetaLogCategory::CDRipper, text); }

inline void recordFailure(const QString &text)
{
    logError(AppLogger::cdRipper(), { BetaLogCategory::Errors }, text);
}

} // namespace Orvane::RipperLog
