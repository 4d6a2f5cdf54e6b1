#pragma once

#include "audio/mediatrackmetadata.h"

#include <QSet>
#include <QStringList>

#include <vector>

// What passes between the scanner of music folders and the library.
namespace Orvane {

// Counters of one scan, from its start.
struct MediaScanProgress
{
    int filesVisited = 0;
    int audioFilesFound = 0;
    int filesAnalyzed = 0;
    int newFiles = 0;
    int changedFiles = 0;
    int removedFiles = 0;
    int unchangedFiles = 0;
    QString currentPath;

    bool operator==(const MediaScanProgress &) const = default;
};

struct MediaScanBatch
{
    // New and changed files, in the order in which they were met.
    std::vector<MediaTrackMetadata> records;
    // Only from a scan of single files; a folder scan names them in its summary.
    QStringList unchangedRelativePaths;
};

struct MediaScanSummary
{
    // "/music/Album/01.flac: " and the reason, for each file and folder that could not be read.
    QStringList issues;
    int fallbackCount = 0;
    MediaScanProgress progress;
    // Every audio file that a folder scan met, whatever became of it.
    QSet<QString> seenRelativePaths;
    // Subfolders that could not be listed, so that nothing is known of the files below them.
    QStringList unreadableFolders;
};

} // namespace Orvane
