#pragma once

#include "bitwriter.h"
#include "format.h"

#include <array>
#include <span>

namespace Orvane::Atrac3 {

// A loud line and its neighbours, coded beside the spectrum, which would otherwise be coded as coarsely as
// they are loud. The decoder adds them to it.
struct Tone
{
    static constexpr std::size_t lineCount = 5;

    std::size_t begin = 0;
    std::size_t scale = 0;
    std::array<int, lineCount> values {};

    Tone() = default;
    Tone(std::size_t begin, std::size_t scale, std::span<const float, lineCount> lines);

    std::array<float, lineCount> lines() const;
    std::size_t bits() const;
};

// The tones of one unit
constexpr std::size_t mostTonesPerBlock = 7;
constexpr std::size_t toneBlockLines = 64;
// Beside those of the tones: where there are any at all, and for each of the filter's bands that has some
constexpr std::size_t bitsForTones = 12;
constexpr std::size_t bitsPerToneBand = 3 * bandSamples / toneBlockLines;

// By the filter's bands
std::array<bool, bandCount> bandsOfTones(std::span<const Tone> tones);
std::size_t bitsOf(std::span<const Tone> tones);
void writeTones(std::span<const Tone> tones, BitWriter &writer);

} // namespace Orvane::Atrac3
