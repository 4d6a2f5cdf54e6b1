#pragma once

#include "soundunit.h"

namespace Orvane::Atrac3 {

// Makes the middle and another unit from left and right. In each band the other one is what costs least: the
// difference, or the quieter side alone.
class JointStereo
{
public:
    using Blocks = std::array<UnitBlock, channelCount>;

    // The next blocks are joined in the same way, but their own turn is still to come.
    void join(Blocks &blocks, Blocks &next);
    void write(BitWriter &writer) const;

private:
    std::size_t choose(const Blocks &blocks, const Blocks &next, std::size_t band) const;

    Transform m_transform;
    // By band; the number is the format's.
    std::array<std::size_t, bandCount> m_matrices { 3, 3, 3, 3 };
};

} // namespace Orvane::Atrac3
