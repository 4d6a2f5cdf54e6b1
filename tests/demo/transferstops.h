#pragma once

#include "tour.h"

namespace Orvane {

class DemoRecorder;

// The transfer from an empty list to a recorded disc. The music is what writeDemoMusic() wrote.
std::vector<Tour::Stop> transferStops(Application &application, DemoRecorder &recorder);

} // namespace Orvane
