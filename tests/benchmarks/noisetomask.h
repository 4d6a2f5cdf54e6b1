#pragma once

#include <span>

namespace Orvane::Benchmarks {

// How far coding noise lies above what the original masks, in decibels: the total noise-to-mask ratio of
// ITU-R BS.1387, with its hearing model of the basic version. Negative where noise is mostly inaudible. Both
// are one channel at 44.1 kHz, from -1 to 1, and aligned.
double noiseToMask(std::span<const float> original, std::span<const float> coded);

} // namespace Orvane::Benchmarks
