/*
 * Declares the label designer's stops, for the tour to visit in order.
 */
#pragma once

#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> designerStops(Application &application);

} // namespace Orvane
