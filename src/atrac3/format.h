#pragma once

#include <array>
#include <cstddef>

// What the sound format fixes.
namespace Orvane::Atrac3 {

constexpr std::size_t channelCount = 2;
// Of one channel, in one frame; and as many lines of its spectrum.
constexpr std::size_t frameSamples = 1024;
constexpr std::size_t bandCount = 4;
constexpr std::size_t bandSamples = frameSamples / bandCount;

// The spectrum is coded in parts; each begins where the one before it ends.
constexpr std::size_t partCount = 32;
constexpr std::array<std::size_t, partCount + 1> partStarts { 0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112,
    128, 144, 160, 176, 192, 224, 256, 288, 320, 352, 384, 416, 448, 480, 512, 576, 640, 704, 768, 896,
    1024 };

} // namespace Orvane::Atrac3
