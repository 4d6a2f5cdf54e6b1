#pragma once

#include "audio/audiocd.h"

// The module's lines in the log.
namespace Orvane::BackupLog {

void record(const QString &text);
void record(const DiscTableOfContents &toc);
void recordFailure(const QString &text);

} // namespace Orvane::BackupLog
