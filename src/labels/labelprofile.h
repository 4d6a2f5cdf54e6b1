#pragma once

#include "labelchoices.h"

namespace Orvane {

// A picture of a larger label could take all memory, whatever somebody typed.
inline constexpr double longestLabelSideMM = 500;

struct LabelDimensions
{
    double widthMM = 0;
    double heightMM = 0;
    // Absent: square corners.
    std::optional<double> cornerRadiusMM;

    bool operator==(const LabelDimensions &) const = default;
};

// One label of a medium or its case. Designs are kept under its id.
struct MiniDiscLabelProfile
{
    QString id;
    QString name;
    MiniDiscLabelArea area = MiniDiscLabelArea::FrontDisc;
    LabelDimensions dimensions;
    std::optional<QString> notes;
    std::optional<MiniDiscLabelOrientation> orientation;

    // Without one, along the longer side.
    MiniDiscLabelOrientation usedOrientation() const
    {
        return orientation.value_or(dimensions.widthMM < dimensions.heightMM
                ? MiniDiscLabelOrientation::Vertical
                : MiniDiscLabelOrientation::Horizontal);
    }

    bool operator==(const MiniDiscLabelProfile &) const = default;
};

} // namespace Orvane
