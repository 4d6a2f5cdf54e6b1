#pragma once

#include "filterbank.h"
#include "hearingmodel.h"
#include "spectrumcoder.h"
#include "volumecurve.h"

#include <vector>

namespace Orvane::Atrac3 {

// A block of samples of one of a frame's two units, and how the frame that ends with it is heard.
struct UnitBlock
{
    // How loud the unit's noise becomes at the left and at the right
    using Sides = std::array<float, channelCount>;

    BandSplitter::Bands bands {};
    std::array<Hearing, channelCount> hearing;
    // By band: while the block before is played, and while this one is
    std::array<Sides, bandCount> sidesBefore {};
    std::array<Sides, bandCount> sides {};
};

// One of a frame's two units: left or right, or what joint stereo makes of them.
class SoundUnit
{
public:
    SoundUnit();

    // Makes the spectrum of the frame that ends with the block. The next block is a part of the next frame,
    // with this one.
    void setBlock(const UnitBlock &block, const UnitBlock &next);
    SpectrumCoder &spectrum() { return m_spectrum; }

    void write(BitWriter &writer) const;
    // Without the spectrum
    std::size_t headerBits() const;

private:
    using Band = std::array<float, bandSamples>;

    // What became of one band
    struct CodedBand
    {
        VolumeCurve curve;
        Band samples {};
        VolumeCurve::Slots powers {};
        Band lines {};
        Band weights {};
        // A guess, for this frame and the next
        float bits = 0;
    };

    std::vector<VolumeCurve> findCurves(const UnitBlock &block, std::size_t band) const;
    CodedBand code(
        const UnitBlock &block, const UnitBlock &next, std::size_t band, const VolumeCurve &curve) const;

    Transform m_transform;
    std::array<CodedBand, bandCount> m_bands;
    SpectrumCoder m_spectrum;
};

} // namespace Orvane::Atrac3
