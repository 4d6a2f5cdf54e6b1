#pragma once

#include "tour.h"

namespace Orvane {

// The transfer from an empty list to a recorded disc. The music is what writeDemoMusic() wrote.
std::vector<Tour::Stop> transferStops(Application &application);

} // namespace Orvane
