/*
 * Works out from 2048 samples of one channel how much each spectrum line counts for the ear, and
 * how strong the mask is in each group of lines at each moment. The constructor prepares tables
 * that hear() then only reads. weighLines() takes one long Fourier transform, spreads the power of
 * narrow bands over their neighbours and fills the weights. addMirroredParts() mixes these around
 * the band edges, so it must follow. findMasks() takes short transforms of the same samples and
 * fills only the masks.
 */
#include "hearingmodel.h"

#include "filterbank.h"
#include "powers.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvane::Atrac3 {

namespace {

constexpr double lineWidth = 44100.0 / 2 / frameSamples;
// Of a full-scale sine. Louder playing is rare.
constexpr double playingLevel = 92;
// Between the squares of the Fourier transform's lines and of the same sound's in a frame
constexpr double transformScale = 5.2e5;
// In Bark
constexpr double bandWidth = 0.25;
// Sounds that mask together mask more than the sum of their powers would.
constexpr double addition = 0.4;
// By how many decibels a sound's masking falls with each Bark: downwards, and upwards for a sound of level 0
constexpr double fallDown = 27;
double fallUp(double frequency) { return 24 + 230 / frequency; }

constexpr std::size_t momentSamples = 2 * frameSamples / Hearing::momentCount;
constexpr std::size_t momentLineWidth = frameSamples / momentSamples;
// What remains of a mask one moment later, and one before
constexpr float maskAfter = 0.9F;
constexpr float maskBefore = 0.1F;

// Nearly linear far below 650 Hz and logarithmic far above it; 1000 Hz gives about 8.5 Bark.
double bark(double frequency) { return 7 * std::asinh(frequency / 650); }
double fromDecibels(double value) { return std::pow(10, value / 10); }
// Twice the power is 3.0103 decibels more, so a power of two is all that is needed.
float fastFromDecibels(float value) { return exp2Of(value / 3.0103F); }

// Of what the ear hears in silence
double quietPower(double frequency) { return fromDecibels(1.456 * std::pow(frequency / 1000, -0.8)); }

// A factor on a sound's power, greatest near 3.3 kHz. The frequency must be above 0, where the
// negative exponent has no finite result; the constructor therefore passes the middle of a line.
double outerEar(double frequency)
{
    const double kilohertz = frequency / 1000;
    return fromDecibels(-2.184 * std::pow(kilohertz, -0.8)
        + 6.5 * std::exp(-0.6 * std::pow(kilohertz - 3.3, 2)) - 0.001 * std::pow(kilohertz, 3.6));
}

} // namespace

HearingModel::HearingModel()
{
    for (std::size_t index = 0; index < m_window.size(); ++index) {
        const double sine = std::sin(std::numbers::pi * (double(index) + 0.5) / double(m_window.size()));
        m_window[index] = sine * sine;
    }
    const double fullScale = std::pow(32767.0 / 2, 2) * transformScale;
    for (std::size_t line = 0; line < frameSamples; ++line) {
        const double frequency = (double(line) + 0.5) * lineWidth;
        m_sensitivity[line] = float(outerEar(frequency) * fromDecibels(playingLevel) / fullScale);
    }
    for (std::size_t group = 0; group < Hearing::groupCount; ++group) {
        const std::size_t middle = (Hearing::groupStarts[group] + Hearing::groupStarts[group + 1]) / 2;
        // A short transform's lines hold less power.
        const double scale = momentLineWidth * momentLineWidth;
        // Dividing by the sensitivity turns the threshold into raw transform power, which
        // findMasks() compares without weighing it.
        m_quietMasks[group]
            = float(quietPower(double(middle) * lineWidth) / double(m_sensitivity[middle]) / scale);
    }
    for (std::size_t edge = 0; edge < m_ownParts.size(); ++edge) {
        for (std::size_t distance = 0; distance < m_ownParts[edge].size(); ++distance)
            m_ownParts[edge][distance] = BandSplitter::ownPart((edge + 1) * bandSamples, distance);
    }
    for (std::size_t begin = 0; begin < frameSamples;) {
        const double first = bark(double(begin) * lineWidth);
        std::size_t end = begin + 1;
        while (end < frameSamples && bark((double(end) + 0.5) * lineWidth) < first + bandWidth)
            ++end;
        const double frequency = double(begin + end) / 2 * lineWidth;
        m_bands.push_back({ .begin = begin,
            .end = end,
            .frequency = float(frequency),
            .quiet = float(quietPower(frequency)),
            .offset = float(fromDecibels(std::max(3.0, 0.25 * bark(frequency)))) });
        begin = end;
    }
    // Adding up must not make a mask of nothing.
    for (std::size_t index = 0; index < m_bands.size(); ++index) {
        // Finds how far spreading and adding would raise an even sound with power 1 in each band.
        // The offset takes up that factor, and weighLines() divides by it.
        double sum = 0;
        for (std::size_t source = 0; source < m_bands.size(); ++source) {
            const double distance = (double(index) - double(source)) * bandWidth;
            const double up = fallUp(double(m_bands[source].frequency));
            // Sums both falling series and counts the band itself once. At 1000 Hz, 1.33 upwards
            // and 1.27 downwards give 1.6, so the band keeps about 63 % of its power and spreading
            // adds none.
            const double whole
                = 1 / (1 - fromDecibels(-up * bandWidth)) + 1 / (1 - fromDecibels(-fallDown * bandWidth)) - 1;
            sum += std::pow(
                fromDecibels(distance < 0 ? fallDown * distance : -up * distance) / whole, addition);
        }
        m_bands[index].offset *= float(std::pow(sum, 1 / addition));
    }
}

Hearing HearingModel::hear(std::span<const float, 2 * frameSamples> samples) const
{
    Hearing hearing;
    weighLines(samples, hearing);
    addMirroredParts(hearing);
    findMasks(samples, hearing);
    return hearing;
}

void HearingModel::weighLines(std::span<const float, 2 * frameSamples> samples, Hearing &hearing) const
{
    std::array<double, 2 * frameSamples> input;
    for (std::size_t index = 0; index < input.size(); ++index)
        input[index] = double(samples[index]) * m_window[index];
    std::array<std::complex<double>, frameSamples> spectrum;
    m_fft.transform_real(input.data(), spectrum.data());
    // Holds the highest line
    spectrum[0].imag(0);

    constexpr float width = float(bandWidth);
    const float down = fastFromDecibels(-float(fallDown) * width);
    // A product raised to the power 0.4 is the product of its raised factors, so passing on to the
    // next band takes one multiplication instead of a new power.
    const float downAdded = fastFromDecibels(-float(fallDown * addition) * width);
    std::vector<float> masks(m_bands.size());
    for (std::size_t index = 0; index < m_bands.size(); ++index) {
        const Band &band = m_bands[index];
        // Starting from the threshold in silence keeps the power above 0, as the logarithms below
        // need.
        float power = band.quiet;
        for (std::size_t line = band.begin; line < band.end; ++line) {
            // The frame's lines lie between those of the Fourier transform.
            const std::size_t next = std::min(line + 1, frameSamples - 1);
            power += m_sensitivity[line] * float(std::norm(spectrum[line]) + std::norm(spectrum[next])) / 2;
        }
        // The louder a sound, the farther up it masks.
        const float level = 3.0103F * log2Of(power);
        // At 1000 Hz and level 60 the fall is 24.2 - 12 = 12.2 decibels per Bark, about 3 from
        // band to band.
        const float fall = float(fallUp(double(band.frequency))) - 0.2F * level;
        const float up = fastFromDecibels(-fall * width);
        const float upAdded = fastFromDecibels(-fall * float(addition) * width);
        const float whole = 1 / (1 - up) + down / (1 - down);
        const float middle = exp2Of(log2Of(power / whole) * float(addition));
        float part = middle;
        // Begins at the band itself, while the upward loop begins one band higher, so its own part
        // is added once.
        for (std::size_t other = index + 1; other-- > 0; part *= downAdded)
            masks[other] += part;
        part = middle * upAdded;
        for (std::size_t other = index + 1; other < m_bands.size(); ++other, part *= upAdded)
            masks[other] += part;
    }
    for (std::size_t index = 0; index < m_bands.size(); ++index) {
        const Band &band = m_bands[index];
        // Undoes the exponent 0.4: two equal parts together make 2 ^ 2.5, about 5.7 times one of
        // them, instead of twice.
        const float mask = exp2Of(log2Of(masks[index]) / float(addition)) / band.offset;
        // A weight times the square of a frame's line gives its power relative to the mask; 1
        // means as strong as the mask.
        for (std::size_t line = band.begin; line < band.end; ++line)
            hearing.weights[line] = m_sensitivity[line] * float(transformScale) / mask;
    }
}

void HearingModel::addMirroredParts(Hearing &hearing) const
{
    for (std::size_t edge = bandSamples; edge < frameSamples; edge += bandSamples) {
        for (std::size_t distance = 0; distance < m_ownParts[0].size(); ++distance) {
            const float own = m_ownParts[edge / bandSamples - 1][distance];
            float &below = hearing.weights[edge - 1 - distance];
            float &above = hearing.weights[edge + distance];
            // Kept because the next line changes it. With own 0.75 and weights 4 and 8, below
            // becomes 5 and above 7; with the changed value above would be 7.25.
            const float belowAlone = below;
            below = own * below + (1 - own) * above;
            above = own * above + (1 - own) * belowAlone;
        }
    }
}

void HearingModel::findMasks(std::span<const float, 2 * frameSamples> samples, Hearing &hearing) const
{
    for (std::size_t moment = 0; moment < Hearing::momentCount; ++moment) {
        // Around the moment, and twice as long
        std::array<double, 2 * momentSamples> input {};
        for (std::size_t index = 0; index < input.size(); ++index) {
            const std::size_t at = moment * momentSamples + index;
            // A window reaches half a moment beyond its moment on both sides. Where the first and
            // the last pass the ends of the samples, the input stays 0.
            if (at >= momentSamples / 2 && at < samples.size() + momentSamples / 2) {
                input[index] = double(samples[at - momentSamples / 2])
                    * m_window[index * momentLineWidth + momentLineWidth / 2];
            }
        }
        std::array<std::complex<double>, momentSamples> spectrum;
        m_shortFft.transform_real(input.data(), spectrum.data());
        spectrum[0].imag(0);
        for (std::size_t group = 0; group < Hearing::groupCount; ++group) {
            float power = 0;
            const std::size_t end = Hearing::groupStarts[group + 1] / momentLineWidth;
            for (std::size_t line = Hearing::groupStarts[group] / momentLineWidth; line < end; ++line) {
                const std::size_t next = std::min(line + 1, momentSamples - 1);
                power += float(std::norm(spectrum[line]) + std::norm(spectrum[next])) / 2;
            }
            hearing.masks[group][moment] = std::max(power, m_quietMasks[group]);
        }
    }
    // Forwards, 100, 1, 1 become 100, 90, 81; backwards, 1, 1, 100 become 1, 10, 100. Each step
    // uses the value just raised, so a loud moment can reach across several others.
    for (auto &masks : hearing.masks) {
        for (std::size_t moment = 1; moment < masks.size(); ++moment)
            masks[moment] = std::max(masks[moment], masks[moment - 1] * maskAfter);
        for (std::size_t moment = masks.size() - 1; moment-- > 0;)
            masks[moment] = std::max(masks[moment], masks[moment + 1] * maskBefore);
    }
}

} // namespace Orvane::Atrac3
