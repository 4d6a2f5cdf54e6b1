/*
 * Words lengths and label sizes for people, asking decimalText() for one decimal place and naming
 * the unit once, at the end.
 */
#pragma once

#include "labelprofile.h"

#include "base/formats.h"

namespace Orvane {

// "53,5 mm"
inline QString millimetreText(double millimetres)
{
    return decimalText(millimetres, 1) + QStringLiteral(" mm");
}

// "68 × 53,5 mm"
inline QString labelSizeText(const LabelDimensions &size)
{
    return decimalText(size.widthMM, 1) + QStringLiteral(" × ") + millimetreText(size.heightMM);
}

} // namespace Orvane
