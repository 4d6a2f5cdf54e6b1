/*
 * Declares the stops for the music library and the audio file check.
 */
#pragma once

#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> musicStops(Application &application);

} // namespace Orvane
