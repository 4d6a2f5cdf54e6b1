#pragma once

#include <bit>
#include <cstdint>

// Logarithms and powers from plain arithmetic, which gives the same result on every machine; the system's own
// differ in their last digits. Good to four digits.
namespace Orvane::Atrac3 {

// For positive values.
inline float log2Of(float value)
{
    const auto bits = std::bit_cast<std::uint32_t>(value);
    const int exponent = int(bits >> 23) - 127;
    const float x = std::bit_cast<float>((bits & 0x7FFFFF) | 0x3F800000) - 1.5F;
    // Around 1.5
    const float mantissa = 0.5849625F
        + x * (0.9617967F + x * (-0.3205989F + x * (0.1424884F + x * (-0.0712442F + x * 0.0379969F))));
    return float(exponent) + mantissa;
}

inline float exp2Of(float value)
{
    const float bounded = value < -126 ? -126 : value > 126 ? 126 : value;
    const int whole = int(bounded + 127) - 127;
    const float x = bounded - float(whole);
    const float rest
        = 1 + x * (0.6931472F + x * (0.2402265F + x * (0.0555041F + x * (0.0096181F + x * 0.0013333F))));
    return rest * std::bit_cast<float>(std::uint32_t(whole + 127) << 23);
}

} // namespace Orvane::Atrac3
