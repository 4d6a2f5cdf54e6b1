#pragma once

#include "format.h"

#include <span>
#include <vector>

namespace Orvane::Atrac3 {

// Long blocks smear coding noise over the silence before an attack, and over what has died away behind it. So
// the encoder evens out how loud a block is, and the decoder undoes it, which moves the noise below the
// sound.
struct VolumeCurve
{
    static constexpr std::size_t slotCount = 32;
    static constexpr std::size_t slotSamples = bandSamples / slotCount;
    static constexpr std::size_t mostChanges = 7;
    using Slots = std::array<float, slotCount>;

    // The volume begins to change in this slot, and is the next one behind it.
    struct Change
    {
        // How loud the decoder plays what lies before it: a power of two
        int level = 0;
        std::size_t slot = 0;

        bool operator==(const Change &) const = default;
    };

    // From the first slot to the last. Behind the last one the volume is normal, and without any everywhere.
    std::vector<Change> changes;

    // Also that of the overlapping part of the block before
    int firstLevel() const { return changes.empty() ? 0 : changes.front().level; }
    int levelAfter(std::size_t change) const
    {
        return change + 1 < changes.size() ? changes[change + 1].level : 0;
    }
    // What the decoder multiplies each sample of the block with
    std::array<float, bandSamples> factors() const;
    // The mean square of that
    Slots powers() const;

    bool operator==(const VolumeCurve &) const = default;
};

// The part of a frame's 64 slots in its transform and in what the decoder plays; each sums up to 1.
struct SlotWindows
{
    std::array<float, 2 * VolumeCurve::slotCount> transform;
    std::array<float, 2 * VolumeCurve::slotCount> played;
};
const SlotWindows &slotWindows();

// Finds curves that suit one band, as far as the samples' power tells; none for an even sound. The earlier
// block is as it was coded, and the decoder plays it with these powers.
std::vector<VolumeCurve> findVolumeCurves(std::span<const float, bandSamples> earlier,
    const VolumeCurve::Slots &earlierPowers, std::span<const float, bandSamples> later);

} // namespace Orvane::Atrac3
