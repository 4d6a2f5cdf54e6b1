#pragma once

#include "tour.h"

namespace Orvane {

// The collection in all its states.
std::vector<Tour::Stop> collectionStops(Application &application);

} // namespace Orvane
