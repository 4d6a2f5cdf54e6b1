/*
 * Offers the label printing stops, which work the given printer's plug.
 */
#pragma once

#include "demoprinter.h"
#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> printingStops(Application &application, DemoPrinter &printer);

} // namespace Orvane
