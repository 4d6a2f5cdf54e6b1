#pragma once

#include "format.h"

#include <span>

namespace Orvane::Atrac3 {

// Long blocks smear coding noise over the silence before an attack. So the encoder makes what lies before the
// attack louder, and the decoder turns it down again, the noise with it. It can begin in any of a block's
// slots, and is over one slot later.
struct VolumeChange
{
    static constexpr std::size_t slotCount = 32;
    static constexpr std::size_t slotSamples = bandSamples / slotCount;
    using Slots = std::array<float, slotCount>;

    // How loud the decoder plays everything before the slot, the overlapping part of the block before
    // included: a power of two. No change when it is 0.
    int level = 0;
    std::size_t slot = 0;

    // What the decoder multiplies each sample of the block with
    std::array<float, bandSamples> factors() const;
    // The mean square of that
    Slots powers() const;
};

// The part of a frame's 64 slots in its transform and in what the decoder plays; each sums up to 1.
struct SlotWindows
{
    std::array<float, 2 * VolumeChange::slotCount> transform;
    std::array<float, 2 * VolumeChange::slotCount> played;
};
const SlotWindows &slotWindows();

// Finds the change that suits one band best, as far as the samples' power tells. The earlier block is as it
// was coded, and the decoder plays it with these powers.
VolumeChange findVolumeChange(std::span<const float, bandSamples> earlier,
    const VolumeChange::Slots &earlierPowers, std::span<const float, bandSamples> later);

} // namespace Orvane::Atrac3
