#pragma once

#include "bitwriter.h"
#include "format.h"

#include <span>

namespace Orvane::Atrac3 {

// Chooses how to code the spectrum of one unit, weighing the noise that is heard against bits.
class SpectrumCoder
{
public:
    using Lines = std::array<float, frameSamples>;

    // The weights tell how much the square of an error in each line disturbs.
    void setSpectrum(const Lines &lines, const Lines &weights);

    // Finds ways to code each part of the spectrum that are good when a bit is worth so much noise.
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
    };

    struct Values
    {
        std::array<int, 128> values;
        float noise;
        std::size_t bits;
    };

    Values quantize(std::size_t part, Way way) const;
    std::size_t codedParts() const;

    Lines m_lines;
    Lines m_weights;
    float m_price = 1;
    std::array<Part, partCount> m_parts;
};

// Codes spectra that share so many bits, with the least noise.
void fitSpectra(std::span<SpectrumCoder *const> spectra, std::size_t bits);

} // namespace Orvane::Atrac3
