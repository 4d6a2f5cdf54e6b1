#pragma once

#include "bitwriter.h"
#include "format.h"
#include "tones.h"

#include <span>
#include <vector>

namespace Orvane::Atrac3 {

// Chooses how to code the spectrum of one unit, weighing the noise that is heard against bits.
class SpectrumCoder
{
public:
    using Lines = std::array<float, frameSamples>;

    // The weights tell how much the square of an error in each line disturbs. Finds ways to code each part
    // that are good when a bit is worth as much noise as in the frame before.
    void setSpectrum(const Lines &lines, const Lines &weights);

    // Finds them anew for a price that is nearly right, and what is better coded as a tone.
    void setPrice(float price);
    // Takes the best of these ways for a price; returns the number of bits.
    std::size_t choose(float price);

    void write(BitWriter &writer) const;

private:
    struct Way
    {
        std::size_t table = 0;
        std::size_t scale = 0;
    };
    static constexpr std::size_t scalesPerTable = 4;
    static constexpr std::size_t wayCount = 1 + 7 * scalesPerTable;

    // Of one part; the first way is silence.
    struct Part
    {
        std::array<Way, wayCount> ways;
        std::array<float, wayCount> noise;
        std::array<float, wayCount> bits;
        std::size_t chosen = 0;

        float cost(std::size_t way, float price) const { return noise[way] + price * bits[way]; }
        std::size_t best(float price) const;
    };

    struct Values
    {
        std::array<int, 128> values;
        float noise = 0;
        std::size_t bits = 6;
    };

    // How sure the price is, from 0 to 1: ways that are too dear for it are then not tried.
    void findWays(std::size_t part, float certainty);
    float leastCost(std::size_t part) const;
    Values quantize(std::size_t part, Way way) const;
    Values quantizePairs(std::size_t part, Way way) const;
    void findTones();
    float takeTone(std::size_t part);
    std::size_t codedParts() const;

    Lines m_lines;
    Lines m_weights;
    float m_price = 1;

    struct Coding
    {
        std::vector<Tone> tones;
        // The spectrum without them
        Lines lines;
        std::array<Part, partCount> parts;
    };
    Coding m_coding;
};

// Codes spectra that share so many bits, with the least noise.
void fitSpectra(std::span<SpectrumCoder *const> spectra, std::size_t bits);

} // namespace Orvane::Atrac3
