#pragma once

#include "library/medialibraryrepository.h"
#include "medialibraryscanner.h"

namespace Orvane {

class WorkflowMusicImportError : public ErrorType<WorkflowMusicImportError>
{
public:
    using ErrorType::ErrorType;
};

// Brings the music index up to date. All functions block and throw Cancelled when they are asked to stop; a
// store calls them on a queue, with that queue's repository. Scans follow one another on their own; single files
// are taken over on another while one runs.
namespace MusicIndexing {

// Reads what is new or changed in a source's folder and forgets what is gone. A folder that is missing or
// can't be read is an error and loses nothing.
MediaScanSummary scanSource(MediaLibraryRepository &repository, const MediaLibraryScanner &scanner,
    const MediaSource &source, const MediaLibraryScanner::Progress &progress, const std::stop_token &stop);

// Takes over an album's files that were just ripped, and nothing else. They go to the innermost source that
// holds them; without one the rip's destination becomes a source.
MediaScanSummary importRippedAlbum(MediaLibraryRepository &repository, const MediaLibraryScanner &scanner,
    const QStringList &files, const QString &albumFolder, const QString &destination,
    const MediaLibraryScanner::Progress &progress, const std::stop_token &stop);

// Takes over what was written into files of the index. What can't be read stays as it was known.
void readAgain(
    MediaLibraryRepository &repository, const MediaLibraryScanner &scanner, const QStringList &files);

// Throws a WorkflowMusicImportError when not all of the files that were handed over are in the index.
void requireComplete(const MediaScanSummary &import, qsizetype handedOver);

} // namespace MusicIndexing

} // namespace Orvane
