#pragma once

namespace Orvane {

class Usb;

// Through what the program reaches the devices around it;
// the demo puts simulated ones here. Outlives the program.
struct Hardware
{
    Usb &usb;
};

} // namespace Orvane
