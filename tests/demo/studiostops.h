/*
 * Offers the stops of the Studio screen, to be visited in order.
 */
#pragma once

#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> studioStops(Application &application);

} // namespace Orvane
