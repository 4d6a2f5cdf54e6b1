#pragma once

#include "transfermodels.h"

#include <QList>
#include <QStringList>

#include <stop_token>

// From what the user chose to the tracks of the transfer list. All functions block on the filesystem.
namespace Orvane {

struct TransferSelection
{
    // Files and folders.
    QStringList paths;
    // Without one, the tracks' common album or the folder gives the disc its title.
    QString suggestedDiscTitle;
    // Otherwise folders, the tracks' numbers and names decide.
    bool preserveInputOrder = false;
    std::optional<TransferLabelContext> labelContext;
};

struct SelectionAnalysisOutcome
{
    // In the order of the transfer; empty when the limit was exceeded.
    QList<TransferTrack> tracks;
    // Files and folders that could not be read.
    int issueCount = 0;
    double durationSeconds = 0;
    // Empty when nothing suggests one.
    QString discTitle;
    // The scan of a folder found more than a disc can hold in this mode, and stopped.
    std::optional<TransferFolderCapacityLimit> exceededLimit;
};

// Throws Cancelled when asked to stop.
SelectionAnalysisOutcome analyzeSelection(
    const TransferSelection &selection, TransferTargetMode mode, const std::stop_token &stop);

// For a folder with many subfolders that are not the discs of one album.
std::optional<TransferFolderScanWarning> folderScanWarning(const QString &path);

void recordFolderScan(const QString &text);

} // namespace Orvane
