#pragma once

#include "audio/audiocd.h"
#include "scsi.h"

// An audio CD's tracks and titles, from wherever it is found; absent for what is no audio CD.
namespace Orvane {

// From the table of contents and the CD-Text. Throws a NativeCDSectorReaderError.
std::optional<AudioCDInfo> readDiscInDrive(
    Scsi &scsi, const NativeOpticalDrive &drive, const std::stop_token &stop);

// From the names, sizes and tags of the volume's track files. Throws an Error that says what is wrong with
// one.
std::optional<AudioCDInfo> readMountedDisc(const QString &volumePath, const std::stop_token &stop);

// The model, or words that fit any.
QString driveName(const NativeOpticalDrive &drive);

} // namespace Orvane
