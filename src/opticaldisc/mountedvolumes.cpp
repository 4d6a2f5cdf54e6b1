/*
 * Reads the mount table that the kernel shows this process, entry by entry; when it can't be
 * opened, the list is empty.
 */
#include "mountedvolumes.h"

#include <QFile>

#include <array>
#include <memory>
#include <mntent.h>

namespace Orvane {

std::vector<MountedVolume> systemVolumes()
{
    std::vector<MountedVolume> volumes;
    const std::unique_ptr<FILE, decltype(&endmntent)> table(setmntent("/proc/self/mounts", "r"), endmntent);
    if (!table)
        return volumes;
    mntent entry {};
    std::array<char, 8192> texts;
    // Each turn overwrites the buffer behind the entry's strings, hence the copies.
    while (getmntent_r(table.get(), &entry, texts.data(), int(texts.size())))
        volumes.push_back({ QFile::decodeName(entry.mnt_dir), QString::fromLatin1(entry.mnt_type) });
    return volumes;
}

} // namespace Orvane
