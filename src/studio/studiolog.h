/*
 * Sends the deck's messages to its own log and category.
 */
#pragma once

#include "logging/logging.h"

namespace Orvane {

inline void logStudio(const QString &text, BetaLoggingLevel minimumLevel = BetaLoggingLevel::Normal)
{
    logLine(AppLogger::studio(), BetaLogCategory::Studio, text, minimumLevel);
}

} // namespace Orvane
