/*
 * Offers the tour its stops for audio CD backup.
 */
#pragma once

#include "tour.h"

namespace Orvane {

class DemoDrive;

std::vector<Tour::Stop> backupStops(Application &application, DemoDrive &drive);

} // namespace Orvane
