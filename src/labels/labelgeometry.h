#pragma once

#include "labelset.h"

namespace Orvane {

// The element's box within the label: at least half a millimetre large, where the label is, and nowhere
// outside. How the element is turned doesn't matter.
void constrain(LabelDesignElement &element, const LabelDimensions &label);

void center(LabelDesignElement &element, const LabelDimensions &label);

// Elements of spine labels were once stored as if the strip stood upright. This lays them down;
// "alreadyOriented" is the stored usesOrientedCoordinates. It changes nothing on other labels.
LabelDesignElements orientedElements(const LabelDesignElements &elements, const MiniDiscLabelProfile &profile,
    std::optional<bool> alreadyOriented);

// The layout whose design suits the profile: the one with its id, else the first one of its component, else
// null.
const MiniDiscLabelSetLayout *matchingLayout(
    const std::vector<MiniDiscLabelSetLayout> &layouts, const MiniDiscLabelProfile &profile);

// One layout for each profile, with the elements of the matching one.
std::vector<MiniDiscLabelSetLayout> fittedLayouts(
    const std::vector<MiniDiscLabelSetLayout> &layouts, const std::vector<MiniDiscLabelProfile> &profiles);

} // namespace Orvane
