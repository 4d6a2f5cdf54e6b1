#pragma once

#include <QString>

#include <functional>
#include <vector>

namespace Orvane {

struct MountedVolume
{
    QString path;
    // Of the file system: "ext4", "fuse.cddafs" …
    QString type;
};

// Handed in where it is needed, so that tests can offer a folder.
using MountedVolumes = std::function<std::vector<MountedVolume>()>;

// What the system has mounted; touches none of the volumes.
std::vector<MountedVolume> systemVolumes();

} // namespace Orvane
