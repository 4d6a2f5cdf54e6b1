/*
 * Sends the lines of the audio CD backup to its logger and category, with failures filed under
 * errors as well. A table of contents becomes one line per track and one for the lead-out.
 */
#include "backuplog.h"

#include "logging/logging.h"

namespace Orvane::BackupLog {

using namespace Qt::StringLiterals;

void record(const QString &text)
{
    logLine(AppLogger::audioCDBackup(), BetaLogCategory::AudioCDBackup, text);
}

void record(const DiscTableOfContents &toc)
{
    // Each arg() fills the lowest number left, so the calls must keep the order of the
    // placeholders.
    for (const DiscTrack &track : toc.tracks)
        record(u"Native TOC · Track %1 · Start LBA %2 · End LBA %3 · Sektoren %4 · Control %5 · %6"_s
                   .arg(track.number)
                   .arg(track.startSector)
                   .arg(track.endSector)
                   .arg(track.sectorCount())
                   .arg(track.controlFlags)
                   .arg(track.isAudio() ? u"Audio"_s : u"Data"_s));
    record(u"Native TOC · Lead-Out · LBA %1"_s.arg(toc.leadOutSector));
}

void recordFailure(const QString &text)
{
    logError(AppLogger::audioCDBackup(), { BetaLogCategory::AudioCDBackup, BetaLogCategory::Errors }, text);
}

} // namespace Orvane::BackupLog
