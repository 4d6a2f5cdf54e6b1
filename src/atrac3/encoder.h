#pragma once

#include "jointstereo.h"
#include "soundunit.h"

#include <cstdint>
#include <vector>

namespace Orvane::Atrac3 {

enum class Mode { Lp2, Lp4 };

constexpr std::size_t frameBytes(Mode mode) { return mode == Mode::Lp2 ? 384 : 192; }

// Makes the frames of a long-play recording from 16-bit stereo samples at 44.1 kHz.
class Encoder
{
public:
    // So many samples later the decoder returns each sample.
    static constexpr std::size_t delay = frameSamples + BandSplitter::delay;

    explicit Encoder(Mode mode);

    // Left and right in turn, any number of pairs. Returns the frames that are complete.
    std::vector<std::uint8_t> encode(std::span<const std::int16_t> samples);
    // The rest, so that the decoder returns all samples.
    std::vector<std::uint8_t> finish();

private:
    using Blocks = JointStereo::Blocks;

    void addBlock(std::vector<std::uint8_t> &frames);
    Blocks readBlocks();
    void writeSeparateUnits(std::span<std::uint8_t> frame);
    void writeJointUnits(std::span<std::uint8_t> frame);

    const Mode m_mode;
    const HearingModel m_hearing;
    // What is not yet split, and before it what a listener hears at the same time
    std::array<std::vector<float>, channelCount> m_samples;
    std::array<BandSplitter, channelCount> m_splitters;
    // The blocks that the next frame ends with
    Blocks m_blocks;
    JointStereo m_jointStereo;
    std::array<SoundUnit, channelCount> m_units;
    std::size_t m_sampleCount = 0;
    std::size_t m_blockCount = 0;
};

} // namespace Orvane::Atrac3
