/*
 * Proposes curves of volume for a band, which make loud what is quiet before it is coded and so
 * lower the product of sound to code and noise heard. findVolumeCurves weighs both blocks in a
 * Balance, gives up if even an ideal curve gains too little, and otherwise tries a single change
 * as well as a search through all levels. Both take their mean squares from LevelPowers, filled
 * once at first use. factors() and powers() expand a curve by the same fades as that table, so the
 * three have to agree.
 */
#include "volumecurve.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace Orvane::Atrac3 {

namespace {

constexpr std::size_t slotCount = VolumeCurve::slotCount;
constexpr int quietest = -11;
constexpr std::size_t levelCount = 16;
// The index of level 0, which is 11; the indexes 0 to 15 stand for the levels -11 to 4.
constexpr std::size_t normal = std::size_t(-quietest);
// Coding noise below this power in a slot doesn't matter.
constexpr float quietPower = 100;

int levelOf(std::size_t index) { return quietest + int(index); }
std::size_t indexOf(int level) { return std::size_t(level - quietest); }

// 2^(eighths / 8)
float power(int eighths)
{
    constexpr std::array<float, 8> roots { 1, 1.0905077F, 1.1892071F, 1.2968396F, 1.4142135F, 1.5422108F,
        1.6817929F, 1.8340081F };
    // Rounds down for negative numbers too, which the mask below relies on: -3 gives octave -1 and
    // root 5, so 0.5 × 1.542 = 0.771.
    const int octaves = eighths >> 3;
    const float whole = octaves < 0 ? 1 / float(1 << -octaves) : float(1 << octaves);
    return whole * roots[std::size_t(eighths & 7)];
}

// Mean squares over a slot in which the volume goes from one level to another, or stays, by the levels'
// indexes
struct LevelPowers
{
    using Table = std::array<std::array<float, levelCount>, levelCount>;

    // Of what the decoder multiplies with, and the encoder
    Table played {};
    Table coded {};

    LevelPowers()
    {
        for (std::size_t from = 0; from < levelCount; ++from) {
            for (std::size_t to = 0; to < levelCount; ++to) {
                for (int step = 0; step < 8; ++step) {
                    // The last step stops an eighth short of the new level, which the next slot
                    // begins with. From level -2 to 0 the played squares go from 2^-4 over 2^-3.5
                    // to 2^-0.5, the coded ones from 2^4 to 2^0.5. Where both levels are the same,
                    // all steps are equal and the mean is exact.
                    const int eighths = 8 * levelOf(from) + (levelOf(to) - levelOf(from)) * step;
                    played[from][to] += power(2 * eighths) / 8;
                    coded[from][to] += power(-2 * eighths) / 8;
                }
            }
        }
    }
};

const LevelPowers &levelPowers()
{
    static const LevelPowers powers;
    return powers;
}

VolumeCurve::Slots slotPowers(std::span<const float, bandSamples> samples)
{
    VolumeCurve::Slots result {};
    for (std::size_t sample = 0; sample < bandSamples; ++sample)
        result[sample / VolumeCurve::slotSamples] += samples[sample] * samples[sample];
    return result;
}

// What must be coded, and how much an even noise disturbs: the less their product is, the better. The later
// block is also a part of the next frame.
struct Balance
{
    // Not quite 0, so that the total is above 0 even for silence and findCurve can divide by it.
    float soundBefore = 1e-9F;
    float noiseBefore = 0;
    VolumeCurve::Slots sound;
    VolumeCurve::Slots noise;
    // All of it
    float coded = 0;
    float heard = 0;

    Balance(std::span<const float, bandSamples> earlier, const VolumeCurve::Slots &earlierPowers,
        std::span<const float, bandSamples> later)
        : sound(slotPowers(later))
    {
        const SlotWindows &windows = slotWindows();
        const VolumeCurve::Slots earlierSound = slotPowers(earlier);
        for (std::size_t slot = 0; slot < slotCount; ++slot) {
            soundBefore += windows.transform[slot] * earlierSound[slot];
            // Above the quiet limit the earlier powers cancel out, because sound and noise are
            // turned down together. Below it the divisor stays at 100, and a quieter volume does
            // lower the weight.
            noiseBefore += windows.played[slot] * earlierPowers[slot]
                / std::max(earlierSound[slot] * earlierPowers[slot], quietPower);
            // Reads the power before the window is applied to it below; the other way round, noise
            // would count for too much wherever the window is small.
            noise[slot] = (windows.played[slotCount + slot] + windows.played[slot])
                / std::max(sound[slot], quietPower);
            sound[slot] *= windows.transform[slotCount + slot] + windows.transform[slot];
            coded += sound[slot];
            heard += noise[slot];
        }
        coded += soundBefore;
        heard += noiseBefore;
    }

    // What a curve without any limits would reach
    float leastProduct() const
    {
        // By the Cauchy-Schwarz inequality no choice of gains gets the product below this, fades
        // included. For two parts with sounds 1 and 100 and noises 100 and 1, a flat curve gives
        // 101 × 101 = 10201, and the limit is (10 + 10)² = 400.
        float sum = std::sqrt(soundBefore * noiseBefore);
        for (std::size_t slot = 0; slot < slotCount; ++slot)
            sum += std::sqrt(sound[slot] * noise[slot]);
        return sum * sum;
    }
};

// A smaller gain isn't worth its bits.
constexpr float worthwhile = 0.7F;

VolumeCurve findSingleChange(const Balance &balance)
{
    const LevelPowers &powers = levelPowers();
    float soundBefore = balance.soundBefore;
    float noiseBefore = balance.noiseBefore;
    // The totals contain what lies before the first slot, so that is taken off to leave just the
    // later block.
    float soundAfter = balance.coded - soundBefore;
    float noiseAfter = balance.heard - noiseBefore;
    float best = worthwhile * balance.coded * balance.heard;
    VolumeCurve result;
    for (std::size_t slot = 0; slot < slotCount; ++slot) {
        const float sound = balance.sound[slot];
        const float noise = balance.noise[slot];
        soundAfter -= sound;
        noiseAfter -= noise;
        for (std::size_t level = 0; level < levelCount; ++level) {
            // The diagonal of the tables is a steady level, for all that comes before the slot;
            // the slot itself fades to normal, and what follows keeps its power.
            const float coded
                = soundBefore * powers.coded[level][level] + sound * powers.coded[level][normal] + soundAfter;
            const float heard = noiseBefore * powers.played[level][level]
                + noise * powers.played[level][normal] + noiseAfter;
            if (level != normal && coded * heard < best) {
                best = coded * heard;
                // Replaces the change found so far, so the curve has one at most, and none if
                // nothing gets below the limit.
                result.changes = { { .level = levelOf(level), .slot = slot } };
            }
        }
        soundBefore += sound;
        noiseBefore += noise;
    }
    return result;
}

// Goes through all slots from the last one, and keeps the best way on from each level.
VolumeCurve findCurve(const Balance &balance)
{
    // Of a further change, beside a flat curve's cost of 2
    constexpr float changeCost = 0.15F;
    const LevelPowers &powers = levelPowers();
    // A product can't be summed up slot by slot, so the search adds both totals as shares of a
    // flat curve's, which come to 1 + 1 = 2. A smaller sum also means a smaller product: with a
    // sum of 1.6 it is at most (1.6 / 2)² = 0.64 of the flat one.
    const float soundCost = 1 / balance.coded;
    const float noiseCost = 1 / balance.heard;
    const auto costOf = [&](float sound, float noise, std::size_t from, std::size_t to) {
        return soundCost * sound * powers.coded[from][to] + noiseCost * noise * powers.played[from][to];
    };
    std::array<float, levelCount> costs;
    // Only level 0 is allowed after the last slot, because the curve has to end at normal volume.
    costs.fill(std::numeric_limits<float>::infinity());
    costs[normal] = 0;
    std::array<std::array<std::size_t, levelCount>, slotCount> next;
    for (std::size_t slot = slotCount; slot-- > 0;) {
        // A copy, since the costs are overwritten level by level while all of those after the slot
        // are still needed.
        const std::array<float, levelCount> costsAfter = costs;
        for (std::size_t from = 0; from < levelCount; ++from) {
            costs[from] = std::numeric_limits<float>::infinity();
            for (std::size_t to = 0; to < levelCount; ++to) {
                const float cost = costsAfter[to] + (from == to ? 0 : changeCost)
                    + costOf(balance.sound[slot], balance.noise[slot], from, to);
                if (cost < costs[from]) {
                    costs[from] = cost;
                    // In the last slot only a way to normal has a finite cost, and from then on
                    // every level has one. So each entry is set before the way is followed below.
                    next[slot][from] = to;
                }
            }
        }
    }
    // What lies before the first slot is played at the level the curve starts with, so this is
    // added before the best start is chosen.
    for (std::size_t level = 0; level < levelCount; ++level)
        costs[level] += costOf(balance.soundBefore, balance.noiseBefore, level, level);
    auto level = std::size_t(std::ranges::min_element(costs) - costs.begin());
    VolumeCurve result;
    for (std::size_t slot = 0; slot < slotCount; ++slot) {
        // Follows the best way forwards. A change is stored with the level that it leaves, and a
        // slot that keeps its level adds nothing.
        if (next[slot][level] != level)
            result.changes.push_back({ .level = levelOf(level), .slot = slot });
        level = next[slot][level];
    }
    // A curve with too many changes is dropped as a whole and not shortened; the single change is
    // still there as a candidate.
    return result.changes.size() > VolumeCurve::mostChanges ? VolumeCurve() : result;
}

} // namespace

std::array<float, bandSamples> VolumeCurve::factors() const
{
    std::array<float, bandSamples> result;
    std::size_t sample = 0;
    // The changes have to be in rising order with at most one for each slot, as the search makes
    // them, because the position only moves forwards. With level -2 in slot 3 and eight samples
    // per slot, samples 0 to 23 get 0.25, 24 to 31 fade to the level after it, and the last fill
    // covers the rest.
    for (std::size_t index = 0; index < changes.size(); ++index) {
        const int level = changes[index].level;
        while (sample < changes[index].slot * slotSamples)
            result[sample++] = power(8 * level);
        for (int step = 0; step < int(slotSamples); ++step)
            result[sample++] = power(8 * level + (levelAfter(index) - level) * step);
    }
    std::fill(result.begin() + std::ptrdiff_t(sample), result.end(), 1.0F);
    return result;
}

VolumeCurve::Slots VolumeCurve::powers() const
{
    const LevelPowers &powers = levelPowers();
    Slots result;
    std::size_t slot = 0;
    for (std::size_t index = 0; index < changes.size(); ++index) {
        // Levels are used as indexes into the table here, so they must lie between -11 and 4.
        const std::size_t level = indexOf(changes[index].level);
        while (slot < changes[index].slot)
            result[slot++] = powers.played[level][level];
        result[slot++] = powers.played[level][indexOf(levelAfter(index))];
    }
    std::fill(result.begin() + std::ptrdiff_t(slot), result.end(), 1.0F);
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
            // Taken in the middle of the slot. The squared sine is nearly 1 at slots 31 and 32 and
            // symmetric around them: the first 32 slots are the earlier block, the others the
            // later one.
            const double angle = std::numbers::pi * (double(slot) + 0.5) / (2 * slotCount);
            const double rising = std::pow(std::sin(angle), 2);
            const double falling = 1 - rising;
            transformSum += transform[slot] = rising * rising;
            // The divisor is at least 0.5, as the two parts add up to 1.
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

std::vector<VolumeCurve> findVolumeCurves(std::span<const float, bandSamples> earlier,
    const VolumeCurve::Slots &earlierPowers, std::span<const float, bandSamples> later)
{
    const Balance balance(earlier, earlierPowers, later);
    // Spares both searches when even the limit for ideal gains stays above 70% of the flat
    // product.
    if (balance.leastProduct() > worthwhile * balance.coded * balance.heard)
        return {};
    // Either may turn out better once all that hides the noise is known.
    std::vector<VolumeCurve> curves { findSingleChange(balance) };
    // Compared first, so that the same curve isn't offered twice.
    if (const VolumeCurve curve = findCurve(balance); curve != curves.front())
        curves.push_back(curve);
    // Either search may come back with a flat curve. These are taken out, so an empty result means
    // that no change is worth it.
    std::erase(curves, VolumeCurve());
    return curves;
}

} // namespace Orvane::Atrac3
