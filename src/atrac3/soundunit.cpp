/*
 * Tries several volume curves on each band of a block and keeps the one that is guessed to cost
 * the fewest bits in this frame and the next. For each try, the samples are divided by the curve,
 * transformed into lines, and weighed by how audible their noise becomes once the decoder applies
 * the curve. The winners stay in m_bands, where the next call finds them as the block before, so
 * blocks must come in playing order. Their lines and weights together go to the spectrum coder,
 * and write() puts the curves ahead of its output.
 */
#include "soundunit.h"

#include "powers.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace Orvane::Atrac3 {

namespace {

using Band = std::array<float, bandSamples>;

// 4 bits for the level and 5 for the slot, as write() sends them.
constexpr std::size_t bitsPerChange = 9;

// How much an error in each line disturbs, when the decoder plays both blocks of the frame with such powers.
Band weigh(const UnitBlock &block, std::size_t band, const VolumeCurve::Slots &before,
    const VolumeCurve::Slots &during)
{
    // The slots of both blocks are spread evenly over the moments of a Hearing, the block before
    // taking the first half.
    constexpr std::size_t slotsPerMoment = 2 * VolumeCurve::slotCount / Hearing::momentCount;
    const SlotWindows &windows = slotWindows();
    std::array<float, Hearing::momentCount> sound {};
    std::array<float, Hearing::momentCount> noise {};
    for (std::size_t slot = 0; slot < 2 * VolumeCurve::slotCount; ++slot) {
        const bool isBefore = slot < VolumeCurve::slotCount;
        const float power = isBefore ? before[slot] : during[slot - VolumeCurve::slotCount];
        sound[slot / slotsPerMoment] += windows.transform[slot];
        noise[slot / slotsPerMoment] += windows.played[slot] * power;
    }
    Band weights {};
    for (std::size_t side = 0; side < channelCount; ++side) {
        const float sideBefore = block.sidesBefore[band][side];
        const float sideDuring = block.sides[band][side];
        // Noise of this unit doesn't reach that side in either block, so its hearing doesn't
        // matter.
        if (sideBefore == 0 && sideDuring == 0)
            continue;
        const Hearing &hearing = block.hearing[side];
        for (std::size_t group = 0; group < Hearing::groupCount; ++group) {
            const std::size_t begin = Hearing::groupStarts[group];
            if (begin / bandSamples != band)
                continue;
            // Noise is heard where the sound is quiet, but the spectrum tells how loud it is on the whole.
            float mean = 0;
            // Only the proportions of the masks count: if all of them double, mean doubles and
            // unmasked halves, and the product stays the same.
            float unmasked = 0;
            for (std::size_t moment = 0; moment < Hearing::momentCount; ++moment) {
                const float mask = hearing.masks[group][moment];
                mean += sound[moment] * mask;
                unmasked
                    += (moment < Hearing::momentCount / 2 ? sideBefore : sideDuring) * noise[moment] / mask;
            }
            for (std::size_t line = begin; line < Hearing::groupStarts[group + 1]; ++line)
                weights[line % bandSamples] += mean * unmasked * hearing.weights[line];
        }
    }
    return weights;
}

float guessBits(const Band &lines, const Band &weights)
{
    // Noise ends up far below what can be heard.
    constexpr float precision = 30;
    float bits = 0;
    // The 1 keeps a silent line at about 0 bits instead of a negative number. Halving the
    // logarithm undoes the square: if the product is 15, the line counts as log2(16) / 2 = 2 bits.
    for (std::size_t line = 0; line < bandSamples; ++line)
        bits += log2Of(1 + precision * lines[line] * lines[line] * weights[line]) / 2;
    return bits;
}

// Leaves what is high within the band.
Band differences(const Band &samples)
{
    // The first sample stays whole, as the one before it isn't at hand.
    Band result = samples;
    for (std::size_t sample = 1; sample < bandSamples; ++sample)
        result[sample] -= samples[sample - 1];
    return result;
}

} // namespace

// Before the first block there is silence, played at unchanged volume.
SoundUnit::SoundUnit()
{
    for (CodedBand &band : m_bands)
        band.powers.fill(1);
}

void SoundUnit::setBlock(const UnitBlock &block, const UnitBlock &next)
{
    std::array<std::vector<VolumeCurve>, bandCount> curves;
    std::vector<std::size_t> attacks;
    for (std::size_t band = 0; band < bandCount; ++band) {
        curves[band] = findCurves(block, band);
        for (const VolumeCurve &curve : curves[band]) {
            // A rise from the first level means an attack. Each slot is noted once, so that no
            // band tries the same added curves twice.
            const std::size_t slot = curve.changes.front().slot;
            if (curve.firstLevel() < curve.levelAfter(0) && std::ranges::find(attacks, slot) == attacks.end())
                attacks.push_back(slot);
        }
    }
    SpectrumCoder::Lines lines;
    SpectrumCoder::Lines weights;
    for (std::size_t band = 0; band < bandCount; ++band) {
        // An attack in a part of one band is often seen better in another.
        for (const std::size_t slot : attacks) {
            for (const int level : { -2, -4, -6, -8 })
                curves[band].push_back({ { { .level = level, .slot = slot } } });
        }
        // The block without a curve is the one to beat; a curve must be strictly cheaper to
        // replace it.
        CodedBand best = code(block, next, band, {});
        for (const VolumeCurve &curve : curves[band]) {
            CodedBand other = code(block, next, band, curve);
            if (other.bits < best.bits)
                best = std::move(other);
        }
        std::ranges::copy(best.lines, lines.begin() + std::ptrdiff_t(band * bandSamples));
        std::ranges::copy(best.weights, weights.begin() + std::ptrdiff_t(band * bandSamples));
        // Only now may the block before be overwritten, since every call of code() for this band
        // started from it.
        m_bands[band] = std::move(best);
    }
    m_spectrum.setSpectrum(lines, weights);
}

// Searches the samples twice, the second time as differences, where a quiet high attack isn't
// covered by loud low sound. It has to run while m_bands still holds the block before.
std::vector<VolumeCurve> SoundUnit::findCurves(const UnitBlock &block, std::size_t band) const
{
    const CodedBand &before = m_bands[band];
    const Band &samples = block.bands[band];
    std::vector<VolumeCurve> curves = findVolumeCurves(before.samples, before.powers, samples);
    std::ranges::move(findVolumeCurves(differences(before.samples), before.powers, differences(samples)),
        std::back_inserter(curves));
    return curves;
}

SoundUnit::CodedBand SoundUnit::code(
    const UnitBlock &block, const UnitBlock &next, std::size_t band, const VolumeCurve &curve) const
{
    CodedBand result;
    result.curve = curve;
    result.powers = curve.powers();
    // The curve turns down all of the block before, too.
    Band before = m_bands[band].samples;
    VolumeCurve::Slots powersBefore = m_bands[band].powers;
    // A first level of -2 gives 0.25: the samples before are coded 4 times as large, and the power
    // of their noise is played at 1/16.
    const float factorBefore = exp2Of(float(curve.firstLevel()));
    for (float &sample : before)
        sample /= factorBefore;
    for (float &power : powersBefore)
        power *= factorBefore * factorBefore;
    const Band factors = curve.factors();
    for (std::size_t sample = 0; sample < bandSamples; ++sample)
        result.samples[sample] = block.bands[band][sample] / factors[sample];

    const auto transform = [&](const Band &earlier, const Band &later) {
        Band lines;
        m_transform.apply(earlier, later, lines);
        // These bands hold their frequencies in reverse.
        if (band % 2 == 1)
            std::ranges::reverse(lines);
        return lines;
    };
    result.lines = transform(before, result.samples);
    result.weights = weigh(block, band, powersBefore, result.powers);
    // The divided samples are also the first half of the next frame, so a curve that helps here
    // may cost bits there. The next block is taken without a curve, as its own isn't chosen yet.
    const Band nextLines = transform(result.samples, next.bands[band]);
    const Band nextWeights = weigh(next, band, result.powers, VolumeCurve().powers());
    result.bits = guessBits(result.lines, result.weights) + guessBits(nextLines, nextWeights)
        + float(bitsPerChange * curve.changes.size());
    return result;
}

void SoundUnit::write(BitWriter &writer) const
{
    writer.write(bandCount - 1, 2);
    for (const CodedBand &band : m_bands) {
        writer.write(unsigned(band.curve.changes.size()), 3);
        for (const VolumeCurve::Change &change : band.curve.changes) {
            // Level 0 is sent as 4 and level -2 as 6, so 4 bits hold levels from 4 down to -11.
            writer.write(unsigned(4 - change.level), 4);
            writer.write(unsigned(change.slot), 5);
        }
    }
    m_spectrum.write(writer);
}

// Must count exactly what write() sends ahead of the spectrum: with four bands and a single
// change, 2 + 4 × 3 + 9 = 23 bits.
std::size_t SoundUnit::headerBits() const
{
    std::size_t bits = 2;
    for (const CodedBand &band : m_bands)
        bits += 3 + bitsPerChange * band.curve.changes.size();
    return bits;
}

} // namespace Orvane::Atrac3
