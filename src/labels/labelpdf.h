#pragma once

#include "labelartwork.h"

namespace Orvane {

// A PDF file with one page that measures exactly what the labels do, so that they can be cut out and stuck
// on. Empty when there is nothing to draw, or a label is larger than any can be.
QByteArray combinedSetPDF(const LabelCombinedSet &set);

} // namespace Orvane
