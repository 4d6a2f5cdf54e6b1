#pragma once

#include <QString>

#include <vector>

namespace Orvane {

// Files that a run is going to write.
struct PlannedFiles
{
    QString folder;
    qint64 byteCount = 0;
};

// Throws when a disk has no room for everything that goes to it. One that doesn't tell counts as large
// enough. Waits for the disks.
void requireRoom(const std::vector<PlannedFiles> &files);

} // namespace Orvane
