/*
 * Keeps the boxes of design elements within their label, lays down those of old spine designs, and
 * carries designs over to other profiles. fittedLayouts() asks matchingLayout() for each profile's
 * source and copies its elements, whereas orientedElements() passes each turned box through
 * constrain(). All lengths are millimetres.
 */
#include "labelgeometry.h"

#include <algorithm>

namespace Orvane {

namespace {

constexpr double smallestSide = 0.5;

// Unlike std::clamp, this is defined when the limits cross; the upper one then holds.
double within(double least, double value, double most) { return std::min(most, std::max(least, value)); }

} // namespace

void constrain(LabelDesignElement &element, const LabelDimensions &label)
{
    // The size comes first, since the limits of the position depend on it. On a label 0.3 mm wide
    // the upper limit wins over the smallest side: the element gets 0.3 mm and its x becomes 0.
    element.widthMM = within(smallestSide, element.widthMM, label.widthMM);
    element.heightMM = within(smallestSide, element.heightMM, label.heightMM);
    element.xMM = within(0, element.xMM, label.widthMM - element.widthMM);
    element.yMM = within(0, element.yMM, label.heightMM - element.heightMM);
}

void center(LabelDesignElement &element, const LabelDimensions &label)
{
    element.xMM = (label.widthMM - element.widthMM) / 2;
    element.yMM = (label.heightMM - element.heightMM) / 2;
}

LabelDesignElements orientedElements(const LabelDesignElements &elements, const MiniDiscLabelProfile &profile,
    std::optional<bool> alreadyOriented)
{
    const LabelDimensions &label = profile.dimensions;
    // Only a spine that is wider than high is a lying strip; a square or upright one keeps its
    // boxes.
    if (alreadyOriented.value_or(false) || !isSpine(profile.area) || label.widthMM <= label.heightMM)
        return elements;

    LabelDesignElements turned = elements;
    for (LabelDesignElement &element : turned) {
        // A copy, because the lines below still read values that they have already overwritten.
        const LabelDesignElement upright = element;
        element.widthMM = upright.heightMM;
        element.heightMM = upright.widthMM;
        // A quarter turn: on a 54 × 3 mm label, a box at (0.5, 10) of 2 × 20 mm becomes 20 × 2 mm
        // at (24, 0.5), as 54 - 10 - 20 = 24.
        element.xMM = label.widthMM - upright.yMM - upright.heightMM;
        element.yMM = upright.xMM;
        constrain(element, label);
    }
    return turned;
}

const MiniDiscLabelSetLayout *matchingLayout(
    const std::vector<MiniDiscLabelSetLayout> &layouts, const MiniDiscLabelProfile &profile)
{
    auto found = std::ranges::find(layouts, profile.id, &MiniDiscLabelSetLayout::profileID);
    if (found == layouts.end())
        found = std::ranges::find(layouts, component(profile.area), &MiniDiscLabelSetLayout::component);
    // Points into the caller's vector, so it holds only as long as that isn't changed.
    return found == layouts.end() ? nullptr : &*found;
}

std::vector<MiniDiscLabelSetLayout> fittedLayouts(
    const std::vector<MiniDiscLabelSetLayout> &layouts, const std::vector<MiniDiscLabelProfile> &profiles)
{
    std::vector<MiniDiscLabelSetLayout> fitted;
    for (const MiniDiscLabelProfile &profile : profiles) {
        // Several profiles of one component may get the same source; each receives its own copy of
        // the elements.
        const MiniDiscLabelSetLayout *source = matchingLayout(layouts, profile);
        fitted.push_back({
            .component = component(profile.area),
            .profileID = profile.id,
            .profileSnapshot = profile,
            .elements = source ? source->elements : LabelDesignElements(),
            .usesOrientedCoordinates = source ? source->usesOrientedCoordinates.value_or(true) : true,
        });
    }
    return fitted;
}

} // namespace Orvane
