#pragma once

#include "labels/labelartwork.h"

namespace Orvane {

// The labels of a disc and its case, with a cover.
LabelCombinedSet sampleLabelSet();

// One label of 68 × 68 mm with an element of every kind, symbol and shape.
LabelCombinedSet labelWithEveryKind();

} // namespace Orvane
