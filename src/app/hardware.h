#pragma once

#include "musicbrainz/musicbrainzservice.h"
#include "opticaldisc/udisks.h"

#include <functional>
#include <memory>

namespace Orvane {

class Usb;

// Through what the program reaches the devices and services around it; the demo puts simulated ones here.
struct Hardware
{
    // Both outlive the program.
    Usb &usb;
    Scsi &scsi;

    // Made once the program runs.
    std::function<std::unique_ptr<DiscService>(Scsi &)> makeDiscService
        = [](Scsi &scsi) { return std::make_unique<UDisks>(scsi); };
    std::function<std::unique_ptr<MusicBrainzService>()> makeMusicBrainz
        = [] { return std::make_unique<MusicBrainzService>(); };
};

} // namespace Orvane
