/*
 * Takes a channel's samples apart into spectrum lines in two steps. BandSplitter halves the
 * frequency range twice with a filter of 48 taps, and Transform turns two successive blocks of one
 * band into 256 lines. Each Stage carries its last 46 input samples into the next call, so a
 * channel needs a splitter of its own and must pass its blocks in order.
 */
#include "filterbank.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvane::Atrac3 {

namespace {

// One half of the symmetrical filter.
constexpr std::array<float, 24> filterHalf { -0.00001461907F, -0.00009205479F, -0.000056157569F,
    0.00030117269F, 0.0002422519F, -0.00085293897F, -0.0005205574F, 0.0020340169F, 0.00078333891F,
    -0.0042153862F, -0.00075614988F, 0.0078402944F, -0.000061169922F, -0.01344162F, 0.0024626821F,
    0.021736089F, -0.007801671F, -0.034090221F, 0.01880949F, 0.054326009F, -0.043596379F, -0.099384367F,
    0.13207909F, 0.46424159F };

} // namespace

void BandSplitter::Stage::split(std::span<const float> samples, float *low, float *high)
{
    // Each pair of samples gives one value per output, so the count must be even, and at most
    // frameSamples.
    std::array<float, 46 + frameSamples> input;
    std::ranges::copy(m_history, input.begin());
    std::ranges::copy(samples, input.begin() + 46);
    for (std::size_t position = 0; position < samples.size(); position += 2) {
        const float *taps = input.data() + position;
        float even = 0;
        float odd = 0;
        for (std::size_t tap = 0; tap < 24; tap += 2) {
            // Coefficient k serves taps k and 47 - k. Even and odd taps are summed apart because
            // the high filter is the low one with alternating signs, so one set of products gives
            // both outputs.
            even += filterHalf[tap] * taps[tap] + filterHalf[tap + 1] * taps[46 - tap];
            odd += filterHalf[tap + 1] * taps[tap + 1] + filterHalf[tap] * taps[47 - tap];
        }
        *low++ = even + odd;
        *high++ = odd - even;
    }
    // The newest 46 values start at samples.size(): after 1024 samples they are 1024 to 1069.
    std::copy_n(input.begin() + std::ptrdiff_t(samples.size()), 46, m_history.begin());
}

float BandSplitter::ownPart(std::size_t edge, std::size_t distance)
{
    // The middle edge belongs to the first stage, which works at twice the rate.
    const double stageLines = edge == frameSamples / 2 ? frameSamples : frameSamples / 2;
    // The edge lies at pi / 2, and each line farther inside takes pi / stageLines off the angle.
    const double angle = std::numbers::pi * (0.5 - (double(distance) + 0.5) / stageLines);
    double response = 0;
    for (std::size_t tap = 0; tap < filterHalf.size(); ++tap)
        response += 2 * double(filterHalf[tap]) * std::cos(angle * (23.5 - double(tap)));
    // The cap keeps the rest, 1 - own, from turning negative.
    return float(std::min(response * response, 1.0));
}

BandSplitter::Bands BandSplitter::split(std::span<const float, frameSamples> samples)
{
    std::array<float, frameSamples / 2> lower;
    std::array<float, frameSamples / 2> upper;
    Bands bands;
    m_first.split(samples, lower.data(), upper.data());
    m_lower.split(lower, bands[0].data(), bands[1].data());
    // The upper half is mirrored, and its halves are again.
    m_upper.split(upper, bands[3].data(), bands[2].data());
    return bands;
}

Transform::Transform()
{
    constexpr double pi = std::numbers::pi;
    for (std::size_t index = 0; index < bandSamples; ++index) {
        const double sine = std::sin(pi * (double(index) + 0.5) / (2 * bandSamples));
        // An entry and its mirror image, such as 0 and 255, add up to 1.
        m_window[index] = float(sine * sine);
    }
    for (std::size_t index = 0; index < m_twiddles.size(); ++index)
        m_twiddles[index] = std::polar(1.0, -pi * (8 * double(index) + 1) / (8 * bandSamples));
}

void Transform::apply(std::span<const float, bandSamples> earlier, std::span<const float, bandSamples> later,
    std::span<float, bandSamples> lines) const
{
    constexpr std::size_t half = bandSamples / 2;
    // The window's two halves, folded into one.
    std::array<double, bandSamples> folded;
    for (std::size_t index = 0; index < half; ++index) {
        const auto late
            = [&](std::size_t at) { return double(later[at]) * double(m_window[bandSamples - 1 - at]); };
        const auto early = [&](std::size_t at) { return double(earlier[at]) * double(m_window[at]); };
        // 512 samples become 256 values: folded[0] joins the later samples 127 and 128,
        // folded[128] the earlier samples 0 and 255.
        folded[index] = -late(half - 1 - index) - late(half + index);
        folded[half + index] = early(index) - early(bandSamples - 1 - index);
    }
    std::array<Complex, half> input;
    std::array<Complex, half> output;
    // Values are paired from both ends, so 128 complex numbers carry all 256 and a transform of
    // that size is enough.
    for (std::size_t index = 0; index < half; ++index)
        input[index] = Complex(folded[2 * index], folded[bandSamples - 1 - 2 * index]) * m_twiddles[index];
    m_fft.transform(input.data(), output.data());
    constexpr double scale = -1.0 / half;
    for (std::size_t index = 0; index < half; ++index) {
        const Complex value = output[index] * m_twiddles[index] * scale;
        lines[2 * index] = float(value.real());
        lines[bandSamples - 1 - 2 * index] = float(-value.imag());
    }
}

} // namespace Orvane::Atrac3
