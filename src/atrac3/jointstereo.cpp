#include "jointstereo.h"

#include "powers.h"

#include <algorithm>

namespace Orvane::Atrac3 {

namespace {

// left = middle × ofMiddle + other × ofOther; right = 2 × middle - left
struct Matrix
{
    float ofMiddle;
    float ofOther;

    float other(float left, float right) const { return (left - ofMiddle * (left + right) / 2) / ofOther; }

    // Of the power of noise, for the middle and the other unit
    std::array<UnitBlock::Sides, channelCount> sides() const
    {
        return { { { ofMiddle * ofMiddle, (2 - ofMiddle) * (2 - ofMiddle) },
            { ofOther * ofOther, ofOther * ofOther } } };
    }
};

// Left, right, and twice the difference
constexpr std::array<Matrix, 4> matrices { { { 0, 2 }, { 2, 2 }, { 1, 1 }, { 1, 1 } } };

// A decoder goes over from one matrix to the next in so many samples.
constexpr std::size_t changingSamples = 8;

} // namespace

void JointStereo::join(Blocks &blocks, Blocks &next)
{
    for (std::size_t band = 0; band < bandCount; ++band) {
        const Matrix before = matrices[m_matrices[band]];
        m_matrices[band] = choose(blocks, next, band);
        const Matrix matrix = matrices[m_matrices[band]];
        const auto mix = [band, matrix](Blocks &each, const Matrix &from) {
            for (std::size_t sample = 0; sample < bandSamples; ++sample) {
                const float change = std::min(float(sample) / changingSamples, 1.0F);
                const Matrix now { from.ofMiddle + change * (matrix.ofMiddle - from.ofMiddle),
                    from.ofOther + change * (matrix.ofOther - from.ofOther) };
                float &left = each[0].bands[band][sample];
                float &right = each[1].bands[band][sample];
                const float other = now.other(left, right);
                left = (left + right) / 2;
                right = other;
            }
            for (std::size_t unit = 0; unit < channelCount; ++unit) {
                each[unit].sidesBefore[band] = from.sides()[unit];
                each[unit].sides[band] = matrix.sides()[unit];
            }
        };
        mix(blocks, before);
        mix(next, matrix);
    }
    for (Blocks *each : { &blocks, &next }) {
        (*each)[0].hearing[1] = (*each)[1].hearing[1];
        (*each)[1].hearing[0] = (*each)[0].hearing[0];
    }
}

std::size_t JointStereo::choose(const Blocks &blocks, const Blocks &next, std::size_t band) const
{
    using Lines = std::array<float, bandSamples>;
    // The block alone, and with the next one: should an attack come from one side there, the matrix that
    // suits it must have been chosen by now.
    struct Frame
    {
        std::array<Lines, channelCount> lines;
        std::array<std::span<const float>, channelCount> weights;
    };
    std::array<Frame, 2> frames;
    for (std::size_t side = 0; side < channelCount; ++side) {
        const Lines &samples = blocks[side].bands[band];
        m_transform.apply(Lines {}, samples, frames[0].lines[side]);
        m_transform.apply(samples, next[side].bands[band], frames[1].lines[side]);
        for (Frame &frame : frames) {
            // These bands hold their frequencies in reverse.
            if (band % 2 == 1)
                std::ranges::reverse(frame.lines[side]);
            const Blocks &end = &frame == &frames[0] ? blocks : next;
            frame.weights[side]
                = std::span(end[side].hearing[side].weights).subspan(band * bandSamples, bandSamples);
        }
    }
    const auto guessBits = [&](const Matrix &matrix) {
        constexpr float precision = 10;
        const auto sides = matrix.sides();
        float bits = 0;
        for (const Frame &frame : frames) {
            for (std::size_t line = 0; line < bandSamples; ++line) {
                const float left = frame.lines[0][line];
                const float right = frame.lines[1][line];
                const std::array<float, channelCount> units { (left + right) / 2, matrix.other(left, right) };
                for (std::size_t unit = 0; unit < channelCount; ++unit) {
                    const float weight
                        = sides[unit][0] * frame.weights[0][line] + sides[unit][1] * frame.weights[1][line];
                    bits += log2Of(1 + precision * units[unit] * units[unit] * weight) / 2;
                }
            }
        }
        return bits / 2;
    };
    // The other unit breaks off at each change, which costs bits itself.
    std::size_t best = m_matrices[band];
    float least = 0.8F * guessBits(matrices[best]) - 20;
    for (const std::size_t other : { 3, 0, 1 }) {
        const float bits = other == m_matrices[band] ? least : guessBits(matrices[other]);
        if (bits < least) {
            least = bits;
            best = other;
        }
    }
    return best;
}

void JointStereo::write(BitWriter &writer) const
{
    for (const std::size_t matrix : m_matrices)
        writer.write(unsigned(matrix), 2);
}

} // namespace Orvane::Atrac3
