#pragma once

#include "tour.h"

namespace Orvane {

class DemoDrive;
class DemoRecorder;

// The way from the CD to the finished MiniDisc, and what can happen on it. Both devices end as they were.
std::vector<Tour::Stop> workflowStops(Application &application, DemoDrive &drive, DemoRecorder &recorder);

} // namespace Orvane
