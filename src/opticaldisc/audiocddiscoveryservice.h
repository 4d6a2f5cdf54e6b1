#pragma once

#include "audio/audiocd.h"
#include "mountedvolumes.h"
#include "scsi.h"

namespace Orvane {

// Finds out what is in the computer's drives. Its functions wait for the drives, so they belong on a queue;
// they keep nothing from one call to the next.
class AudioCDDiscoveryService
{
public:
    explicit AudioCDDiscoveryService(Scsi &scsi, MountedVolumes volumes = systemVolumes);

    // The first disc with sound on it, else the first of any kind.
    std::optional<OpticalMediumInfo> opticalMedium(const std::stop_token &stop);

    // The first audio CD with its titles. Throws an AudioCDDiscoveryError when there is one that can't be
    // read.
    std::optional<AudioCDInfo> discover(const std::stop_token &stop);

private:
    Scsi &m_scsi;
    const MountedVolumes m_volumes;
};

} // namespace Orvane
