/*
 * Turns groups of five loud lines into scaled integers, counts their bits and writes them. bitsOf
 * tallies the same fields that writeTones puts out, so the two have to change together. Tones may
 * come in any order, as writeTones gathers them by block, but each must begin within the bands,
 * since dividing its begin gives the index of its band.
 */
#include "tones.h"

#include "valuecodes.h"

#include <algorithm>
#include <cmath>

namespace Orvane::Atrac3 {

namespace {

// One table serves all tones. The spectrum takes up what this one is too coarse for.
constexpr std::size_t table = 5;

} // namespace

Tone::Tone(std::size_t begin_, std::size_t scale_, std::span<const float, lineCount> lines)
    : begin(begin_)
    , scale(scale_)
{
    // Scale 15 is 1.0, which makes the step 1 / 7.5: a line of 0.5 is 3.75 steps, is kept as 4 and
    // comes back from lines() as 0.533. What is too loud for the scale is cut to 7.
    const float step = stepOf(table, scale);
    for (std::size_t index = 0; index < lineCount; ++index) {
        const int largest = largestValue[table];
        values[index] = std::clamp(int(std::lround(lines[index] / step)), -largest, largest);
    }
}

std::array<float, Tone::lineCount> Tone::lines() const
{
    std::array<float, lineCount> result;
    for (std::size_t index = 0; index < lineCount; ++index)
        result[index] = float(values[index]) * stepOf(table, scale);
    return result;
}

std::size_t Tone::bits() const
{
    // Six for the scale and six for the place in the block. Five zeros take two bits each, so the
    // cheapest tone has 22.
    std::size_t bits = 12;
    for (const int value : values)
        bits += valueCode(table, value).bits;
    return bits;
}

std::array<bool, bandCount> bandsOfTones(std::span<const Tone> tones)
{
    std::array<bool, bandCount> bands {};
    for (const Tone &tone : tones)
        bands[tone.begin / bandSamples] = true;
    return bands;
}

std::size_t bitsOf(std::span<const Tone> tones)
{
    // How many groups of tones there are
    std::size_t bits = 5;
    if (tones.empty())
        return bits;
    // Each band with tones pays for the counts of all its blocks, even of those that have none.
    bits += bitsForTones + bitsPerToneBand * std::size_t(std::ranges::count(bandsOfTones(tones), true));
    for (const Tone &tone : tones)
        bits += tone.bits();
    return bits;
}

void writeTones(std::span<const Tone> tones, BitWriter &writer)
{
    writer.write(!tones.empty(), 5);
    if (tones.empty())
        return;
    // Codes of variable length
    writer.write(0, 2);
    const std::array<bool, bandCount> bands = bandsOfTones(tones);
    for (const bool hasTones : bands)
        writer.write(hasTones, 1);
    writer.write(Tone::lineCount - 1, 3);
    writer.write(table, 3);
    for (std::size_t block = 0; block < frameSamples; block += toneBlockLines) {
        if (!bands[block / bandSamples])
            continue;
        const auto isHere
            = [block](const Tone &tone) { return tone.begin / toneBlockLines == block / toneBlockLines; };
        // Three bits hold no more than mostTonesPerBlock, so the tones have to keep to that before
        // they come here.
        writer.write(unsigned(std::ranges::count_if(tones, isHere)), 3);
        for (const Tone &tone : tones) {
            if (!isHere(tone))
                continue;
            writer.write(unsigned(tone.scale), 6);
            // Counted from the start of the block, this stays below 64 and fits six bits.
            writer.write(unsigned(tone.begin - block), 6);
            for (const int value : tone.values)
                writer.write(valueCode(table, value).code, valueCode(table, value).bits);
        }
    }
}

} // namespace Orvane::Atrac3
