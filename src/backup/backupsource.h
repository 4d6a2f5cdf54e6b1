#pragma once

#include "audio/audiocd.h"
#include "opticaldisc/nativecdsectorreader.h"

namespace Orvane {

// The drive whose sectors are read, with what is on its disc.
struct NativeCDBackupSource
{
    NativeOpticalDrive drive;
    DiscTableOfContents toc;

    bool operator==(const NativeCDBackupSource &) const = default;
};

// The one that most likely holds the disc: by its path, else by its name, else the first. None for an empty
// list.
std::optional<NativeOpticalDrive> preferredDrive(
    const std::vector<NativeOpticalDrive> &drives, const AudioCDInfo &disc);

// Waits for the drive. Throws a NativeCDSectorReaderError, also when another disc is in it.
NativeCDBackupSource prepareBackupSource(
    Scsi &scsi, const NativeOpticalDrive &drive, const AudioCDInfo &disc, const std::stop_token &stop);

} // namespace Orvane
