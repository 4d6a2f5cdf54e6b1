#pragma once

#include <algorithm>

namespace Orvane {

// How hard to work for small files; the sound is the same.
struct FLACCompression
{
    bool isAdvanced = false;
    // What the user sets, 5 to 8.
    int level = 5;

    // libFLAC's own scale: 2 to 5, or 5 to 8 when advanced.
    int encoderLevel() const { return std::clamp(level, 5, 8) - (isAdvanced ? 0 : 3); }

    bool operator==(const FLACCompression &) const = default;
};

} // namespace Orvane
