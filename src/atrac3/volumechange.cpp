/*
 * Finds the one change of volume that makes a band cheapest to code for the noise that is heard,
 * and expands it into factors for samples or slots. findVolumeChange sums up the power of both
 * blocks by slots, weighs it with slotWindows, and tries each slot with each level from -11 to 4.
 * Its estimates rest on the same fade that factors() produces, so changingPower has to follow
 * whatever is done there.
 */
#include "volumechange.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvane::Atrac3 {

namespace {

constexpr std::size_t slotCount = VolumeChange::slotCount;
constexpr int loudest = 4;
constexpr int quietest = -11;
// Coding noise below this power in a slot doesn't matter.
constexpr float quietPower = 100;

// 2^(eighths / 8)
float power(int eighths)
{
    constexpr std::array<float, 8> roots { 1, 1.0905077F, 1.1892071F, 1.2968396F, 1.4142135F, 1.5422108F,
        1.6817929F, 1.8340081F };
    // The shift rounds down and the mask leaves 0 to 7, for negative numbers too: -3 gives octave
    // -1 and root 5, so 0.5 × 1.542 = 0.771.
    const int octaves = eighths >> 3;
    const float whole = octaves < 0 ? 1 / float(1 << -octaves) : float(1 << octaves);
    return whole * roots[std::size_t(eighths & 7)];
}

// The mean square of the volume while it changes from a level to normal.
float changingPower(int level)
{
    static const auto powers = [] {
        std::array<float, loudest - quietest + 1 + loudest - quietest> result {};
        // Goes up to 11 and not just to the loudest level, because the search also asks for the
        // negative of each level, for what the encoder does.
        for (int each = quietest; each <= -quietest; ++each) {
            for (int step = 0; step < 8; ++step)
                result[std::size_t(each - quietest)] += power(2 * each * (8 - step)) / 8;
        }
        return result;
    }();
    return powers[std::size_t(level - quietest)];
}

VolumeChange::Slots slotPowers(std::span<const float, bandSamples> samples)
{
    VolumeChange::Slots result {};
    for (std::size_t sample = 0; sample < bandSamples; ++sample)
        result[sample / VolumeChange::slotSamples] += samples[sample] * samples[sample];
    return result;
}

} // namespace

std::array<float, bandSamples> VolumeChange::factors() const
{
    std::array<float, bandSamples> result;
    result.fill(1);
    if (level != 0) {
        const std::size_t begin = slot * slotSamples;
        std::fill_n(result.begin(), begin, power(8 * level));
        // The first sample still has the full level and the last is an eighth of it away from
        // normal. With level -4 and eight samples the factors go from 2^-4 over 2^-3.5 to 2^-0.5,
        // and are 1 from the next slot on.
        for (int step = 0; step < int(slotSamples); ++step)
            result[begin + std::size_t(step)] = power(level * (8 - step));
    }
    return result;
}

VolumeChange::Slots VolumeChange::powers() const
{
    Slots result;
    result.fill(1);
    if (level != 0) {
        // Squares double the exponent: level -2 plays at a quarter of the amplitude, so at 1/16 of
        // the power.
        std::fill_n(result.begin(), slot, power(16 * level));
        result[slot] = changingPower(level);
    }
    return result;
}

const SlotWindows &slotWindows()
{
    static const SlotWindows windows = [] {
        std::array<double, 2 * slotCount> transform;
        std::array<double, 2 * slotCount> played;
        double transformSum = 0;
        double playedSum = 0;
        for (std::size_t slot = 0; slot < 2 * slotCount; ++slot) {
            // The middle of a slot stands for all of it. The squared sine climbs to nearly 1 at
            // slots 31 and 32 and then drops, so the first half of each window belongs to the
            // earlier block and the second to the later one.
            const double angle = std::numbers::pi * (double(slot) + 0.5) / (2 * slotCount);
            const double rising = std::pow(std::sin(angle), 2);
            const double falling = 1 - rising;
            transformSum += transform[slot] = rising * rising;
            playedSum += played[slot] = std::pow(rising / (rising * rising + falling * falling), 2);
        }
        SlotWindows result;
        for (std::size_t slot = 0; slot < 2 * slotCount; ++slot) {
            result.transform[slot] = float(transform[slot] / transformSum);
            result.played[slot] = float(played[slot] / playedSum);
        }
        return result;
    }();
    return windows;
}

VolumeChange findVolumeChange(std::span<const float, bandSamples> earlier,
    const VolumeChange::Slots &earlierPowers, std::span<const float, bandSamples> later)
{
    const SlotWindows &windows = slotWindows();
    const VolumeChange::Slots earlierSound = slotPowers(earlier);
    VolumeChange::Slots sound = slotPowers(later);
    VolumeChange::Slots noise;
    // What must be coded, and how much an even noise disturbs: the less their product is, the better. Both
    // are changed before a slot and stay as they are after it. The later block is also a part of the next
    // frame.
    float soundBefore = 1e-9F;
    float noiseBefore = 0;
    float soundAfter = 0;
    float noiseAfter = 0;
    for (std::size_t slot = 0; slot < slotCount; ++slot) {
        soundBefore += windows.transform[slot] * earlierSound[slot];
        // Noise is turned down along with the earlier block, so above the quiet limit the powers
        // cancel out: a sound of 1000 played with 0.25 gives 0.25 / 250, the same as 1 / 1000.
        noiseBefore += windows.played[slot] * earlierPowers[slot]
            / std::max(earlierSound[slot] * earlierPowers[slot], quietPower);
        noise[slot]
            = (windows.played[slotCount + slot] + windows.played[slot]) / std::max(sound[slot], quietPower);
        // Must come after the noise is worked out, which needs the power as it is heard, without
        // the window.
        sound[slot] *= windows.transform[slotCount + slot] + windows.transform[slot];
        soundAfter += sound[slot];
        noiseAfter += noise[slot];
    }
    // A smaller gain isn't worth its bits.
    float best = 0.7F * (soundBefore + soundAfter) * (noiseBefore + noiseAfter);
    // Stays without a change unless a product falls below 70% of what a steady volume gives.
    VolumeChange result;
    for (std::size_t slot = 0; slot < slotCount; ++slot) {
        soundAfter -= sound[slot];
        noiseAfter -= noise[slot];
        for (int level = quietest; level <= loudest; ++level) {
            // The encoder does the inverse of the decoder, hence the opposite signs. Say the sound
            // is 1 before and 99 after, the noise 50 before and 1 after, and the slot between is
            // empty: a steady volume gives 100 × 51 = 5100, level -2 gives (16 + 99) × (50 / 16 +
            // 1), about 474.
            const float coded
                = soundBefore * power(-16 * level) + sound[slot] * changingPower(-level) + soundAfter;
            const float heard
                = noiseBefore * power(16 * level) + noise[slot] * changingPower(level) + noiseAfter;
            if (level != 0 && coded * heard < best) {
                best = coded * heard;
                result = { .level = level, .slot = slot };
            }
        }
        // The unchanged values move over, since for the next slot this one lies before the change.
        soundBefore += sound[slot];
        noiseBefore += noise[slot];
    }
    return result;
}

} // namespace Orvane::Atrac3
