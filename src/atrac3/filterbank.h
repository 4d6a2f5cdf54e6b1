#pragma once

#include "format.h"

#include <kissfft/kissfft.hh>

#include <array>
#include <span>

namespace Orvane::Atrac3 {

// Splits one channel into four bands of equal width, each at a quarter of the sampling rate. The first and
// the third band hold their frequencies in order, the others from the highest down.
class BandSplitter
{
public:
    using Bands = std::array<std::array<float, bandSamples>, bandCount>;

    // How many samples later the decoder returns what was split, without the transform's own delay.
    static constexpr int delay = 138;

    Bands split(std::span<const float, frameSamples> samples);

    // The bands overlap: a line so many lines from an edge sounds with this part of its power where it
    // belongs, and with the rest at the mirrored place beyond the edge.
    static float ownPart(std::size_t edge, std::size_t distance);

private:
    class Stage
    {
    public:
        void split(std::span<const float> samples, float *low, float *high);

    private:
        std::array<float, 46> m_history {};
    };

    Stage m_first;
    Stage m_lower;
    Stage m_upper;
};

// The windowed cosine transform of one band: two blocks of samples become the lines of one frame.
class Transform
{
public:
    Transform();

    void apply(std::span<const float, bandSamples> earlier, std::span<const float, bandSamples> later,
        std::span<float, bandSamples> lines) const;

private:
    using Complex = std::complex<double>;

    kissfft<double> m_fft { bandSamples / 2, false };
    // Of the earlier block; the later one has it in reverse.
    std::array<float, bandSamples> m_window;
    std::array<Complex, bandSamples / 2> m_twiddles;
};

} // namespace Orvane::Atrac3
