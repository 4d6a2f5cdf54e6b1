#include "soundunit.h"

#include "powers.h"

#include <algorithm>

namespace Orvane::Atrac3 {

namespace {

using Band = std::array<float, bandSamples>;

// How much an error in each line disturbs, when the decoder plays both blocks of the frame with such powers.
Band weigh(const UnitBlock &block, std::size_t band, const VolumeChange::Slots &before,
    const VolumeChange::Slots &during)
{
    constexpr std::size_t slotsPerMoment = 2 * VolumeChange::slotCount / Hearing::momentCount;
    const SlotWindows &windows = slotWindows();
    std::array<float, Hearing::momentCount> sound {};
    std::array<float, Hearing::momentCount> noise {};
    for (std::size_t slot = 0; slot < 2 * VolumeChange::slotCount; ++slot) {
        const bool isBefore = slot < VolumeChange::slotCount;
        const float power = isBefore ? before[slot] : during[slot - VolumeChange::slotCount];
        sound[slot / slotsPerMoment] += windows.transform[slot];
        noise[slot / slotsPerMoment] += windows.played[slot] * power;
    }
    Band weights {};
    for (std::size_t side = 0; side < channelCount; ++side) {
        const float sideBefore = block.sidesBefore[band][side];
        const float sideDuring = block.sides[band][side];
        if (sideBefore == 0 && sideDuring == 0)
            continue;
        const Hearing &hearing = block.hearing[side];
        for (std::size_t group = 0; group < Hearing::groupCount; ++group) {
            const std::size_t begin = Hearing::groupStarts[group];
            if (begin / bandSamples != band)
                continue;
            // Noise is heard where the sound is quiet, but the spectrum tells how loud it is on the whole.
            float mean = 0;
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
    for (std::size_t line = 0; line < bandSamples; ++line)
        bits += log2Of(1 + precision * lines[line] * lines[line] * weights[line]) / 2;
    return bits;
}

// Leaves what is high within the band.
Band differences(const Band &samples)
{
    Band result = samples;
    for (std::size_t sample = 1; sample < bandSamples; ++sample)
        result[sample] -= samples[sample - 1];
    return result;
}

} // namespace

SoundUnit::SoundUnit()
{
    for (CodedBand &band : m_bands)
        band.powers.fill(1);
}

void SoundUnit::setBlock(const UnitBlock &block, const UnitBlock &next)
{
    std::array<std::vector<VolumeChange>, bandCount> changes;
    std::vector<std::size_t> attacks;
    for (std::size_t band = 0; band < bandCount; ++band) {
        changes[band] = findChanges(block, band);
        for (const VolumeChange &change : changes[band]) {
            if (change.level < 0 && std::ranges::find(attacks, change.slot) == attacks.end())
                attacks.push_back(change.slot);
        }
    }
    SpectrumCoder::Lines lines;
    SpectrumCoder::Lines weights;
    for (std::size_t band = 0; band < bandCount; ++band) {
        // An attack in a part of one band is often seen better in another.
        for (const std::size_t slot : attacks) {
            for (const int level : { -2, -4, -6, -8 })
                changes[band].push_back({ .level = level, .slot = slot });
        }
        CodedBand best = code(block, next, band, {});
        for (const VolumeChange &change : changes[band]) {
            const CodedBand other = code(block, next, band, change);
            if (other.bits < best.bits)
                best = other;
        }
        m_bands[band] = best;
        std::ranges::copy(best.lines, lines.begin() + std::ptrdiff_t(band * bandSamples));
        std::ranges::copy(best.weights, weights.begin() + std::ptrdiff_t(band * bandSamples));
    }
    m_spectrum.setSpectrum(lines, weights);
}

std::vector<VolumeChange> SoundUnit::findChanges(const UnitBlock &block, std::size_t band) const
{
    const CodedBand &before = m_bands[band];
    const Band &samples = block.bands[band];
    std::vector<VolumeChange> changes { findVolumeChange(before.samples, before.powers, samples),
        findVolumeChange(differences(before.samples), before.powers, differences(samples)) };
    std::erase_if(changes, [](const VolumeChange &change) { return change.level == 0; });
    return changes;
}

SoundUnit::CodedBand SoundUnit::code(
    const UnitBlock &block, const UnitBlock &next, std::size_t band, VolumeChange change) const
{
    CodedBand result;
    result.change = change;
    result.powers = change.powers();
    // The change turns down all of the block before, too.
    Band before = m_bands[band].samples;
    VolumeChange::Slots powersBefore = m_bands[band].powers;
    const float factorBefore = exp2Of(float(change.level));
    for (float &sample : before)
        sample /= factorBefore;
    for (float &power : powersBefore)
        power *= factorBefore * factorBefore;
    const Band factors = change.factors();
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
    const Band nextLines = transform(result.samples, next.bands[band]);
    const Band nextWeights = weigh(next, band, result.powers, VolumeChange().powers());
    result.bits = guessBits(result.lines, result.weights) + guessBits(nextLines, nextWeights)
        + (change.level == 0 ? 0 : 9);
    return result;
}

void SoundUnit::write(BitWriter &writer) const
{
    writer.write(bandCount - 1, 2);
    for (const CodedBand &band : m_bands) {
        const VolumeChange &change = band.change;
        writer.write(change.level != 0, 3);
        if (change.level != 0) {
            writer.write(unsigned(4 - change.level), 4);
            writer.write(unsigned(change.slot), 5);
        }
    }
    // No single tones apart from the spectrum
    writer.write(0, 5);
    m_spectrum.write(writer);
}

std::size_t SoundUnit::headerBits() const
{
    const auto isChanged = [](const CodedBand &band) { return band.change.level != 0; };
    return 2 + 3 * bandCount + 9 * std::size_t(std::ranges::count_if(m_bands, isChanged)) + 5;
}

} // namespace Orvane::Atrac3
