/*
 * Declares the stops for label settings and the MiniDisc template editor.
 */
#pragma once

#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> labelStops(Application &application);

} // namespace Orvane
