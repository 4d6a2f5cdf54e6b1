/*
 * Declares the metadata editor's stops, for disc and album alike.
 */
#pragma once

#include "tour.h"

namespace Orvane {

std::vector<Tour::Stop> editorStops(Application &application);

} // namespace Orvane
