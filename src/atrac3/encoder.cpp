/*
 * Turns interleaved samples into frames, each made from two successive blocks. encode() collects
 * samples per channel, and for every 1024 new pairs addBlock() splits and weighs them, then codes
 * the block before together with the new one. Thus the first block gives no frame, and finish()
 * must come last to pad with silence and push out what is held back. In Lp2 each channel has its
 * own half of the frame; in Lp4 the two are joined and share it.
 */
#include "encoder.h"

#include <algorithm>
#include <stdexcept>

namespace Orvane::Atrac3 {

namespace {

// The frame before the new block, and what the splitter holds back: half of its delay
constexpr std::size_t earlierSamples = frameSamples + BandSplitter::delay / 2;

// Bits that were counted wrong would spoil what lies behind them.
void requireRoom(std::size_t written, std::size_t room)
{
    if (written > room)
        throw std::logic_error("The frame is too small for what it was to hold.");
}

} // namespace

Encoder::Encoder(Mode mode)
    : m_mode(mode)
{
    m_samples.fill(std::vector<float>(earlierSamples));
}

std::vector<std::uint8_t> Encoder::encode(std::span<const std::int16_t> samples)
{
    std::vector<std::uint8_t> frames;
    for (std::size_t index = 0; index < samples.size(); index += channelCount) {
        for (std::size_t channel = 0; channel < channelCount; ++channel)
            m_samples[channel].push_back(samples[index + channel]);
        ++m_sampleCount;
        // Both channels grow together, so the size of one is enough. A block is due at 1093 + 1024
        // = 2117 samples.
        if (m_samples[0].size() == earlierSamples + frameSamples)
            addBlock(frames);
    }
    return frames;
}

std::vector<std::uint8_t> Encoder::finish()
{
    std::vector<std::uint8_t> frames;
    // Each frame is made when the block after its own is known.
    const std::size_t blockCount = (m_sampleCount + delay + frameSamples - 1) / frameSamples + 1;
    // For 1024 pairs the count is (1024 + 1162 + 1023) / 1024 + 1 = 4 blocks, which give 3 frames.
    // A second call finds the count reached and adds nothing.
    while (m_blockCount < blockCount) {
        for (std::vector<float> &samples : m_samples)
            samples.resize(earlierSamples + frameSamples);
        addBlock(frames);
    }
    return frames;
}

void Encoder::addBlock(std::vector<std::uint8_t> &frames)
{
    const Blocks next = readBlocks();
    if (m_blockCount++ > 0) {
        // Copies are joined, since next is needed unjoined as the earlier block of the following
        // frame.
        Blocks joined = m_blocks;
        Blocks joinedNext = next;
        if (m_mode == Mode::Lp4)
            m_jointStereo.join(joined, joinedNext);
        for (std::size_t unit = 0; unit < channelCount; ++unit)
            m_units[unit].setBlock(joined[unit], joinedNext[unit]);
        frames.resize(frames.size() + frameBytes(m_mode));
        // Taken after the resize, which may move the bytes.
        const std::span<std::uint8_t> frame = std::span(frames).last(frameBytes(m_mode));
        m_mode == Mode::Lp2 ? writeSeparateUnits(frame) : writeJointUnits(frame);
    }
    m_blocks = next;
}

Encoder::Blocks Encoder::readBlocks()
{
    Blocks blocks;
    for (std::size_t channel = 0; channel < channelCount; ++channel) {
        UnitBlock &block = blocks[channel];
        std::vector<float> &samples = m_samples[channel];
        // The splitter takes the newest 1024 of the 2117 samples, the hearing model the oldest
        // 2048. Only then may the oldest 1024 go.
        block.bands = m_splitters[channel].split(std::span(samples).last<frameSamples>());
        block.hearing[channel] = m_hearing.hear(std::span(samples).first<2 * frameSamples>());
        for (std::size_t band = 0; band < bandCount; ++band)
            block.sidesBefore[band][channel] = block.sides[band][channel] = 1;
        samples.erase(samples.begin(), samples.begin() + frameSamples);
    }
    return blocks;
}

void Encoder::writeSeparateUnits(std::span<std::uint8_t> frame)
{
    constexpr std::size_t startBits = 6;
    const std::size_t size = frame.size() / channelCount;
    for (std::size_t index = 0; index < channelCount; ++index) {
        SoundUnit &unit = m_units[index];
        SpectrumCoder *spectrum = &unit.spectrum();
        fitSpectra({ &spectrum, 1 }, size * 8 - startBits - unit.headerBits());
        BitWriter writer;
        writer.write(0x28, startBits);
        unit.write(writer);
        requireRoom(writer.bytes().size(), size);
        std::ranges::copy(writer.bytes(), frame.subspan(index * size).begin());
    }
}

void Encoder::writeJointUnits(std::span<std::uint8_t> frame)
{
    // The second unit is written from the frame's end, byte by byte; so they share the room as they need it.
    constexpr std::size_t startBits = 6 + 14;
    // Each unit is padded to whole bytes. 1529 bits split as 761 + 768 fill 96 + 96 bytes, but
    // 1530 split as 761 + 769 would need 193 of the 192.
    constexpr std::size_t bitsLostBetween = 7;
    const std::array<SpectrumCoder *, channelCount> spectra { &m_units[0].spectrum(),
        &m_units[1].spectrum() };
    fitSpectra(spectra,
        frame.size() * 8 - startBits - bitsLostBetween - m_units[0].headerBits() - m_units[1].headerBits());
    BitWriter first;
    first.write(0x28, 6);
    m_units[0].write(first);
    BitWriter second;
    // Both sides are as loud as they are coded.
    second.write(7, 4);
    // Must come to 8 bits, as 4 + 8 + 2 make the 14 counted in startBits.
    m_jointStereo.write(second);
    second.write(3, 2);
    m_units[1].write(second);
    requireRoom(first.bytes().size() + second.bytes().size(), frame.size());
    std::ranges::copy(first.bytes(), frame.begin());
    std::ranges::copy(second.bytes(), frame.rbegin());
}

} // namespace Orvane::Atrac3
