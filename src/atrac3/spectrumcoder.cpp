#include "spectrumcoder.h"

#include "powers.h"
#include "valuecodes.h"

#include <algorithm>
#include <cmath>

namespace Orvane::Atrac3 {

namespace {

constexpr std::size_t scaleCount = 64;

// The largest value of a part; each is a third of an octave above the one before.
constexpr std::array<float, scaleCount> scales = [] {
    constexpr std::array<double, 3> thirds { 1, 1.2599210498948732, 1.5874010519681994 };
    std::array<float, scaleCount> result {};
    double octave = 1.0 / 32;
    for (std::size_t index = 0; index < scaleCount; ++index) {
        result[index] = float(octave * thirds[index % 3]);
        if (index % 3 == 2)
            octave *= 2;
    }
    return result;
}();

ValueCode pairCode(int first, int second) { return pairCodes[std::size_t(3 * first + second + 4)]; }

ValueCode valueCode(std::size_t table, int value) { return valueCodes[table][std::size_t(31 + value)]; }

} // namespace

void SpectrumCoder::setSpectrum(const Lines &lines, const Lines &weights)
{
    m_lines = lines;
    m_weights = weights;
    setPrice(m_price);
}

void SpectrumCoder::setPrice(float price)
{
    m_price = price;
    for (std::size_t index = 0; index < partCount; ++index) {
        Part &part = m_parts[index];
        float peak = 0;
        float silence = 0;
        for (std::size_t line = partStarts[index]; line < partStarts[index + 1]; ++line) {
            peak = std::max(peak, std::abs(m_lines[line]));
            silence += m_weights[line] * m_lines[line] * m_lines[line];
        }
        part.noise[0] = silence;
        part.bits[0] = 0;
        const auto fitting = std::size_t(std::ranges::lower_bound(scales, peak) - scales.begin());
        for (std::size_t way = 1; way < wayCount; ++way) {
            // One scale cuts off the peak; the larger ones are coarser.
            const std::size_t scale = std::max<std::size_t>(fitting + (way - 1) % scalesPerTable, 1) - 1;
            part.ways[way]
                = { .table = 1 + (way - 1) / scalesPerTable, .scale = std::min(scale, scaleCount - 1) };
            const Values values = quantize(index, part.ways[way]);
            part.noise[way] = values.noise;
            part.bits[way] = float(values.bits);
        }
    }
}

SpectrumCoder::Values SpectrumCoder::quantize(std::size_t part, Way way) const
{
    // Until it is known what a value of table 1 is paired with
    constexpr std::array<float, 2> pairedBits { 0.5F, 2.25F };
    const int largest = largestValue[way.table];
    const float step = scales[way.scale] / (float(largest) + 0.5F);
    std::array<float, 33> prices;
    for (int value = 0; value <= largest; ++value) {
        prices[std::size_t(value)] = m_price
            * (way.table == 1 ? pairedBits[std::size_t(value)] : float(valueCode(way.table, value).bits));
    }
    const std::size_t begin = partStarts[part];
    const std::size_t size = partStarts[part + 1] - begin;
    Values result;
    result.noise = 0;
    result.bits = 6;
    for (std::size_t index = 0; index < size; ++index) {
        const float line = m_lines[begin + index];
        const float weight = m_weights[begin + index] * step * step;
        const float exact = std::min(std::abs(line) / step, 1000.0F);
        const int below = std::min(int(exact), largest);
        const int above = std::min(below + 1, largest);
        const float noiseBelow = (exact - float(below)) * (exact - float(below)) * weight;
        const float noiseAbove = (exact - float(above)) * (exact - float(above)) * weight;
        // The smaller value is often cheaper.
        const bool isAbove
            = noiseAbove + prices[std::size_t(above)] < noiseBelow + prices[std::size_t(below)];
        const int value = isAbove ? above : below;
        result.noise += isAbove ? noiseAbove : noiseBelow;
        result.bits += valueCode(way.table, value).bits;
        result.values[index] = line < 0 ? -value : value;
    }
    if (way.table == 1) {
        for (std::size_t index = 0; index < size; index += 2)
            result.bits += pairCode(result.values[index], result.values[index + 1]).bits;
    }
    return result;
}

std::size_t SpectrumCoder::choose(float price)
{
    float bits = 0;
    for (Part &part : m_parts) {
        float least = part.noise[0];
        part.chosen = 0;
        for (std::size_t way = 1; way < wayCount; ++way) {
            const float cost = part.noise[way] + price * part.bits[way];
            if (cost < least) {
                least = cost;
                part.chosen = way;
            }
        }
        bits += part.bits[part.chosen];
    }
    return 6 + std::size_t(bits) + 3 * codedParts();
}

std::size_t SpectrumCoder::codedParts() const
{
    std::size_t count = partCount;
    while (count > 1 && m_parts[count - 1].chosen == 0)
        --count;
    // Decoders leave out a band of the filter when its first part is the last one.
    return partStarts[count - 1] % bandSamples == 0 ? count + 1 : count;
}

void SpectrumCoder::write(BitWriter &writer) const
{
    const std::span<const Part> parts = std::span(m_parts).first(codedParts());
    writer.write(unsigned(parts.size() - 1), 5);
    // Codes of variable length
    writer.write(0, 1);
    for (const Part &part : parts)
        writer.write(unsigned(part.ways[part.chosen].table), 3);
    for (const Part &part : parts) {
        if (part.chosen != 0)
            writer.write(unsigned(part.ways[part.chosen].scale), 6);
    }
    for (std::size_t index = 0; index < parts.size(); ++index) {
        const Part &part = parts[index];
        if (part.chosen == 0)
            continue;
        const Way way = part.ways[part.chosen];
        const auto values = quantize(index, way).values;
        const std::size_t size = partStarts[index + 1] - partStarts[index];
        const std::size_t valuesPerCode = way.table == 1 ? 2 : 1;
        for (std::size_t at = 0; at < size; at += valuesPerCode) {
            const ValueCode code
                = way.table == 1 ? pairCode(values[at], values[at + 1]) : valueCode(way.table, values[at]);
            writer.write(code.code, code.bits);
        }
    }
}

void fitSpectra(std::span<SpectrumCoder *const> spectra, std::size_t bits)
{
    const auto fits = [&](float price) {
        std::size_t sum = 0;
        for (SpectrumCoder *spectrum : spectra)
            sum += spectrum->choose(price);
        return sum <= bits;
    };
    const auto findPrice = [&] {
        // From next to nothing to so much that only silence is left
        constexpr int stepsPerOctave = 64;
        int tooCheap = -40 * stepsPerOctave;
        int enough = 110 * stepsPerOctave;
        const auto priceOf = [](int step) { return exp2Of(float(step) / stepsPerOctave); };
        while (enough - tooCheap > 1) {
            const int middle = (tooCheap + enough) / 2;
            (fits(priceOf(middle)) ? enough : tooCheap) = middle;
        }
        return priceOf(enough);
    };
    // The ways to code were found for the last frame's price.
    float price = findPrice();
    for (SpectrumCoder *spectrum : spectra)
        spectrum->setPrice(price);
    price = findPrice();
    fits(price);
}

} // namespace Orvane::Atrac3
