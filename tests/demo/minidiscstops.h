#pragma once

#include "tour.h"

namespace Orvane {

class DemoRecorder;

// The recorder's screen with different discs, and with none. Ends with the recorder as it was at first.
std::vector<Tour::Stop> miniDiscStops(Application &application, DemoRecorder &recorder);

} // namespace Orvane
