/*
 * Turns a unit's lines into codes by weighing audible noise against bits, with a price that says
 * how much noise one bit is worth. setSpectrum comes first and works out, for each part of the
 * spectrum, the noise and bits of many ways to code it. setPrice repeats this for a given price
 * and moves strong peaks into separate tones where that pays. choose then picks the best way for
 * each part and adds up the bits, and write sends that choice. fitSpectra runs these steps for
 * several spectra at once, until together they fit into a number of bits.
 */
#include "spectrumcoder.h"

#include "powers.h"
#include "valuecodes.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Orvane::Atrac3 {

namespace {

// The share of the price at which findWays may leave a way untried. If the best way so far costs
// 10, one whose fewest bits cost 12 is still tried (6 < 10), but one at 24 isn't (12 > 10). The
// margin is there because choose may later be called with a lower price.
constexpr float nearlyCertain = 0.5F;

} // namespace

// A certainty of 0 rules out no way, as the price that these lines will need isn't known yet. The
// values are still rounded by the price that was set last.
void SpectrumCoder::setSpectrum(const Lines &lines, const Lines &weights)
{
    m_lines = lines;
    m_weights = weights;
    m_coding.tones.clear();
    m_coding.lines = lines;
    for (std::size_t part = 0; part < partCount; ++part)
        findWays(part, 0);
}

void SpectrumCoder::setPrice(float price)
{
    // Tones have been subtracted from m_coding.lines, so each new price starts again from the
    // lines as they were set. findTones needs the costs of all parts and comes last.
    m_price = price;
    m_coding.tones.clear();
    m_coding.lines = m_lines;
    for (std::size_t part = 0; part < partCount; ++part)
        findWays(part, nearlyCertain);
    findTones();
}

void SpectrumCoder::findWays(std::size_t index, float certainty)
{
    Part &part = m_coding.parts[index];
    const std::size_t size = partStarts[index + 1] - partStarts[index];
    float peak = 0;
    float silence = 0;
    for (std::size_t line = partStarts[index]; line < partStarts[index + 1]; ++line) {
        peak = std::max(peak, std::abs(m_coding.lines[line]));
        silence += m_weights[line] * m_coding.lines[line] * m_coding.lines[line];
    }
    // Way 0 codes nothing: all of the part's weighted power becomes noise, and no bits are spent.
    part.noise[0] = silence;
    part.bits[0] = 0;
    float least = silence;
    // The first scale that isn't below the peak, or scaleCount if the peak is above them all; the
    // limit further down handles that case.
    const auto fitting = std::size_t(std::ranges::lower_bound(scales, peak) - scales.begin());
    for (std::size_t way = 1; way < wayCount; ++way) {
        // Ways are numbered table by table, with scalesPerTable scales for each. If the fitting
        // scale is 10, they are 9, 10, 11 and so on.
        const std::size_t table = 1 + (way - 1) / scalesPerTable;
        // One scale cuts off the peak; the larger ones are coarser.
        const std::size_t scale = std::max<std::size_t>(fitting + (way - 1) % scalesPerTable, 1) - 1;
        part.ways[way] = { .table = table, .scale = std::min(scale, scaleCount - 1) };
        // Nothing is coded shorter than zeros are.
        const std::size_t fewestBits
            = table == 1 ? size / 2 * pairCode(0, 0).bits : size * valueCode(table, 0).bits;
        // Even without any noise, this way would cost more than the best so far. Infinite noise
        // then keeps it from being picked.
        if (certainty * m_price * float(6 + fewestBits) > least) {
            part.noise[way] = std::numeric_limits<float>::infinity();
            part.bits[way] = 0;
            continue;
        }
        const Values values = quantize(index, part.ways[way]);
        part.noise[way] = values.noise;
        part.bits[way] = float(values.bits);
        least = std::min(least, values.noise + m_price * float(values.bits));
    }
}

// Begins with silence and changes only for a lower cost, so of equal ways the first one wins.
std::size_t SpectrumCoder::Part::best(float price) const
{
    std::size_t best = 0;
    float least = cost(best, price);
    for (std::size_t way = 1; way < wayCount; ++way) {
        if (const float other = cost(way, price); other < least) {
            least = other;
            best = way;
        }
    }
    return best;
}

float SpectrumCoder::leastCost(std::size_t index) const
{
    const Part &part = m_coding.parts[index];
    return part.cost(part.best(m_price), m_price);
}

// Rounds each line to the value with the least sum of noise and price, not simply to the nearest.
// The result depends on m_price and m_coding.lines, so the same way gives other values once either
// changes.
SpectrumCoder::Values SpectrumCoder::quantize(std::size_t part, Way way) const
{
    if (way.table == 1)
        return quantizePairs(part, way);
    const int largest = largestValue[way.table];
    const float step = stepOf(way.table, way.scale);
    std::array<float, 33> prices;
    // Lengths are looked up without the sign, which relies on a value and its negative having
    // codes of equal length.
    for (int value = 0; value <= largest; ++value)
        prices[std::size_t(value)] = m_price * float(valueCode(way.table, value).bits);
    const std::size_t begin = partStarts[part];
    const std::size_t size = partStarts[part + 1] - begin;
    Values result;
    for (std::size_t index = 0; index < size; ++index) {
        const float line = m_coding.lines[begin + index];
        const float weight = m_weights[begin + index] * step * step;
        // The limit keeps the number small enough for the conversion to int, however small the
        // step is.
        const float exact = std::min(std::abs(line) / step, 1000.0F);
        const int below = std::min(int(exact), largest);
        // Where the table ends, both candidates are the same value, and the line is cut off there.
        const int above = std::min(below + 1, largest);
        const float noiseBelow = (exact - float(below)) * (exact - float(below)) * weight;
        const float noiseAbove = (exact - float(above)) * (exact - float(above)) * weight;
        // The smaller value is often cheaper.
        const bool isAbove
            = noiseAbove + prices[std::size_t(above)] < noiseBelow + prices[std::size_t(below)];
        // With a weight of 1, an exact value of 2.6 has noise 0.36 as 2 and 0.16 as 3, so 3 is
        // taken only if its code costs less than 0.2 more.
        const int value = isAbove ? above : below;
        result.noise += isAbove ? noiseAbove : noiseBelow;
        result.bits += valueCode(way.table, value).bits;
        result.values[index] = line < 0 ? -value : value;
    }
    return result;
}

// In table 1 one code holds two values of 0 or 1, apart from their signs, so both are chosen
// together. This needs parts with an even number of lines.
SpectrumCoder::Values SpectrumCoder::quantizePairs(std::size_t part, Way way) const
{
    const float step = stepOf(way.table, way.scale);
    Values result;
    for (std::size_t index = 0; index < partStarts[part + 1] - partStarts[part]; index += 2) {
        const std::size_t line = partStarts[part] + index;
        const auto noiseOf = [&](std::size_t at, int value) {
            const float error = std::abs(m_coding.lines[at]) - float(value) * step;
            return m_weights[at] * error * error;
        };
        const std::array<float, 2> firstNoise { noiseOf(line, 0), noiseOf(line, 1) };
        const std::array<float, 2> secondNoise { noiseOf(line + 1, 0), noiseOf(line + 1, 1) };
        float least = std::numeric_limits<float>::infinity();
        float noise = 0;
        int first = 0;
        int second = 0;
        // The higher digit is the first value and the lower one the second: pair 2 stands for 1
        // and 0.
        for (const int pair : { 0, 1, 2, 3 }) {
            const float pairNoise = firstNoise[std::size_t(pair / 2)] + secondNoise[std::size_t(pair % 2)];
            const float cost = pairNoise + m_price * float(pairCode(pair / 2, pair % 2).bits);
            if (cost < least) {
                least = cost;
                noise = pairNoise;
                first = pair / 2;
                second = pair % 2;
            }
        }
        result.noise += noise;
        result.bits += pairCode(first, second).bits;
        result.values[index] = m_coding.lines[line] < 0 ? -first : first;
        result.values[index + 1] = m_coding.lines[line + 1] < 0 ? -second : second;
    }
    return result;
}

void SpectrumCoder::findTones()
{
    constexpr int mostPerPart = 2;
    const Coding without = m_coding;
    // The tones as a whole have fixed costs, and so does each band that has any. Both are charged
    // in advance, so a gain above 0 means that the tones have paid for them.
    float gain = -m_price * float(bitsForTones);
    for (std::size_t band = 0; band < bandCount; ++band) {
        // takeTone changes lines, parts and tones together, so undoing a band means restoring the
        // whole coding.
        const Coding before = m_coding;
        float bandGain = -m_price * float(bitsPerToneBand);
        for (std::size_t part = 0; part < partCount; ++part) {
            if (partStarts[part] / bandSamples != band)
                continue;
            // The second search sees what the first tone left over, so it can find another peak or
            // refine the same one.
            for (int count = 0; count < mostPerPart; ++count) {
                const float toneGain = takeTone(part);
                if (toneGain == 0)
                    break;
                bandGain += toneGain;
            }
        }
        if (bandGain > 0)
            gain += bandGain;
        else
            m_coding = before;
    }
    if (gain <= 0)
        m_coding = without;
}

// Returns how much less the part costs then; 0 when there is no tone in it that is worth it.
float SpectrumCoder::takeTone(std::size_t index)
{
    // A part whose whole cost is below that of 20 bits isn't searched for a tone.
    constexpr float fewestBits = 20;
    constexpr float partOfPower = 0.3F;
    const float cost = leastCost(index);
    if (cost < m_price * fewestBits)
        return 0;
    const std::size_t end = partStarts[index + 1];
    std::size_t loudest = partStarts[index];
    float power = 0;
    for (std::size_t line = partStarts[index]; line < end; ++line) {
        power += m_coding.lines[line] * m_coding.lines[line];
        if (std::abs(m_coding.lines[line]) > std::abs(m_coding.lines[loudest]))
            loudest = line;
    }
    const float peak = std::abs(m_coding.lines[loudest]);
    // The peak must hold at least 0.3 of the part's power: lines of 3, 1 and 1 pass with 9 of 11,
    // four equal lines fail with 1 of 4.
    if (peak * peak < partOfPower * power)
        return 0;
    // Puts the loudest line in the middle of the tone, but moves the tone inwards at the part's
    // edges. It thus touches this part alone, and no other has to be calculated again.
    const std::size_t begin
        = std::clamp(loudest, partStarts[index] + Tone::lineCount / 2, end - Tone::lineCount / 2 - 1)
        - Tone::lineCount / 2;
    const auto isBeside
        = [begin](const Tone &tone) { return tone.begin / toneBlockLines == begin / toneBlockLines; };
    if (std::ranges::count_if(m_coding.tones, isBeside) == mostTonesPerBlock)
        return 0;

    // A view into m_coding.lines: what is written through it is what findWays codes next.
    const std::span<float, Tone::lineCount> lines(m_coding.lines.begin() + begin, Tone::lineCount);
    std::array<float, Tone::lineCount> before;
    std::ranges::copy(lines, before.begin());
    std::array<float, Tone::lineCount> bestLines = before;
    Part bestPart = m_coding.parts[index];
    float bestCost = cost;
    Tone bestTone;
    const auto fitting = std::size_t(std::ranges::lower_bound(scales, peak) - scales.begin());
    // Tries the fitting scale and the next larger one. If the peak is above every scale, the loop
    // doesn't run and the result is 0.
    for (std::size_t scale = fitting; scale < std::min(fitting + 2, scaleCount); ++scale) {
        const Tone tone(begin, scale, before);
        std::ranges::transform(before, tone.lines(), lines.begin(), std::minus());
        findWays(index, nearlyCertain);
        const float costWithTone = leastCost(index) + m_price * float(tone.bits());
        if (costWithTone < bestCost) {
            bestCost = costWithTone;
            bestTone = tone;
            bestPart = m_coding.parts[index];
            std::ranges::copy(lines, bestLines.begin());
        }
    }
    // The lines and the part still hold the last try. They go back to the best one, or to the
    // state without a tone if none was cheaper.
    std::ranges::copy(bestLines, lines.begin());
    m_coding.parts[index] = bestPart;
    if (bestCost < cost)
        m_coding.tones.push_back(bestTone);
    return cost - bestCost;
}

std::size_t SpectrumCoder::choose(float price)
{
    float bits = 0;
    for (Part &part : m_coding.parts) {
        part.chosen = part.best(price);
        bits += part.bits[part.chosen];
    }
    // 6 bits are the number of parts and the flag after it, and 3 go to the table of each part.
    // codedParts looks at the choices, so it must be called after the loop.
    return bitsOf(m_coding.tones) + 6 + std::size_t(bits) + 3 * codedParts();
}

std::size_t SpectrumCoder::codedParts() const
{
    std::size_t count = partCount;
    while (count > 1 && m_coding.parts[count - 1].chosen == 0)
        --count;
    // Decoders leave out a band of the filter when its first part is the last one.
    return partStarts[count - 1] % bandSamples == 0 ? count + 1 : count;
}

void SpectrumCoder::write(BitWriter &writer) const
{
    writeTones(m_coding.tones, writer);
    const std::span<const Part> parts = std::span(m_coding.parts).first(codedParts());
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
        // The values aren't stored but calculated again. They match the bits counted before only
        // while the price and the lines are still those that findWays used.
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

// Finds one price for all the spectra, so that bits go where they remove the most noise. Each
// spectrum must have been set before.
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
        // Halves the range until the two steps are neighbours, at most 14 times for 9600 steps. It
        // takes for granted that a higher price never needs more bits, and that the highest one
        // fits, which isn't tried here.
        while (enough - tooCheap > 1) {
            const int middle = (tooCheap + enough) / 2;
            (fits(priceOf(middle)) ? enough : tooCheap) = middle;
        }
        return priceOf(enough);
    };
    // The tones take their bits at any price. Should they leave too few, there are fewer of them at a higher
    // one.
    constexpr float higher = 16;
    // The first price is found before there are any tones. setPrice then rounds and looks for
    // tones by it, which changes the bits, so the price has to be found anew.
    for (float price = findPrice();; price *= higher) {
        for (SpectrumCoder *spectrum : spectra)
            spectrum->setPrice(price);
        // The search may have ended on a price that was too low, so fits is called once more. This
        // also leaves every part with its choice at the final price, for write.
        if (fits(findPrice()))
            return;
    }
}

} // namespace Orvane::Atrac3
