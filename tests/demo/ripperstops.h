/*
 * Offers the CD ripper stops, which change discs in the given drive.
 */
#pragma once

#include "demodrive.h"
#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> ripperStops(Application &application, DemoDrive &drive);

} // namespace Orvane
