/*
 * Sets the noise that coding adds against a masking threshold taken from the original. noiseToMask
 * cuts both signals into half-overlapping frames, Ear turns a frame into an ear-weighted magnitude
 * spectrum, and the power of the spectral difference is divided by the threshold band by band. The
 * ear's tables are built in its constructor and stay as they are. The smoothed excitation in state
 * passes from frame to frame, so frames have to be handled in time order.
 */
#include "noisetomask.h"

#include <kissfft/kissfft.hh>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

namespace Orvane::Benchmarks {

namespace {

constexpr double sampleRate = 44100;
constexpr std::size_t frameSize = 2048;
constexpr std::size_t hop = frameSize / 2;
constexpr double lineWidth = sampleRate / frameSize;
// Quarter-Bark steps from 80 Hz to 18 kHz: bark(80) is about 0.86 and bark(18000) about 28.10, and
// 27.24 / 0.25 rounds up to 109.
constexpr std::size_t bandCount = 109;
// In Bark
constexpr double bandWidth = 0.25;
// Of a full-scale sine, in decibels
constexpr double playingLevel = 92;
// Exponent with which spread adds powers. Two equal shares make 2^(1 / 0.4), about 5.7 times one
// of them, not twice.
constexpr double addition = 0.4;

using Spectrum = std::array<double, frameSize / 2>;
using Pattern = std::array<double, bandCount>;

double power(double decibels) { return std::pow(10, decibels / 10); }
double bark(double frequency) { return 7 * std::asinh(frequency / 650); }
double frequencyOf(double bark) { return 650 * std::sinh(bark / 7); }

class Ear
{
public:
    Ear()
    {
        for (std::size_t index = 0; index < frameSize; ++index) {
            m_window[index]
                = 0.5 * (1 - std::cos(2 * std::numbers::pi * double(index) / double(frameSize - 1)));
        }
        // So high is the line of a full-scale sine behind the window.
        const double scale = std::pow(10, playingLevel / 20) / (frameSize / 4.0);
        for (std::size_t line = 0; line < m_outerEar.size(); ++line) {
            const double kilohertz = std::max(double(line), 0.5) * lineWidth / 1000;
            const double decibels = -2.184 * std::pow(kilohertz, -0.8)
                + 6.5 * std::exp(-0.6 * std::pow(kilohertz - 3.3, 2)) - 0.001 * std::pow(kilohertz, 3.6);
            m_outerEar[line] = scale * std::pow(10, decibels / 20);
        }
        for (std::size_t band = 0; band < bandCount; ++band) {
            const double lower = bark(80) + double(band) * bandWidth;
            m_edges[band] = frequencyOf(lower);
            // The next band writes this edge again with the same frequency. The last band would
            // end slightly above 18 kHz and is cut there.
            m_edges[band + 1] = std::min(frequencyOf(lower + bandWidth), 18000.0);
            m_centers[band] = frequencyOf(lower + bandWidth / 2);
            m_innerNoise[band] = power(1.456 * std::pow(m_centers[band] / 1000, -0.8));
        }
        Pattern silence;
        silence.fill(1);
        // spread divides by m_spreadSilence, so it needs ones here while the real values are
        // computed. It also reads m_centers, which the loop above has to fill first.
        m_spreadSilence.fill(1);
        m_spreadSilence = spread(silence);
    }

    Spectrum spectrum(std::span<const float> samples) const
    {
        std::array<double, frameSize> windowed;
        for (std::size_t index = 0; index < frameSize; ++index)
            windowed[index] = m_window[index] * double(samples[index]);
        std::array<std::complex<double>, frameSize / 2> lines;
        m_fft.transform_real(windowed.data(), lines.data());
        lines[0].imag(0);
        Spectrum result;
        for (std::size_t line = 0; line < result.size(); ++line)
            result[line] = std::abs(lines[line]) * m_outerEar[line];
        return result;
    }

    // The power in each band; a line that reaches over an edge is divided.
    Pattern bands(const Spectrum &spectrum) const
    {
        Pattern result;
        for (std::size_t band = 0; band < bandCount; ++band) {
            double sum = 0;
            for (std::size_t line = 0; line < spectrum.size(); ++line) {
                const double lower = std::max((double(line) - 0.5) * lineWidth, m_edges[band]);
                const double upper = std::min((double(line) + 0.5) * lineWidth, m_edges[band + 1]);
                if (upper > lower)
                    sum += (upper - lower) / lineWidth * spectrum[line] * spectrum[line];
            }
            // Identical signals would otherwise give a noise of 0 and, in the end, the logarithm
            // of 0.
            result[band] = std::max(sum, 1e-12);
        }
        return result;
    }

    // What a listener can't hear beside the original; the earlier excitation lives on in the state.
    Pattern mask(const Pattern &original, Pattern &state) const
    {
        Pattern excitation = original;
        for (std::size_t band = 0; band < bandCount; ++band)
            excitation[band] += m_innerNoise[band];
        excitation = spread(excitation);
        for (std::size_t band = 0; band < bandCount; ++band) {
            const double time = 0.008 + 100 / m_centers[band] * (0.030 - 0.008);
            const double decay = std::exp(-double(hop) / sampleRate / time);
            // The larger of this smoothed value and the present excitation counts below, so
            // masking sets in at once and fades gradually. Near 1 kHz, decay is about 0.10 per hop
            // of 23 ms.
            state[band] = decay * state[band] + (1 - decay) * excitation[band];
            const double position = double(band) * bandWidth;
            const double offset = position <= 12 ? 3 : 0.25 * position;
            excitation[band] = std::max(state[band], excitation[band]) / power(offset);
        }
        return excitation;
    }

private:
    Pattern spread(const Pattern &pattern) const
    {
        Pattern sums {};
        for (std::size_t source = 0; source < bandCount; ++source) {
            const double level = 10 * std::log10(pattern[source]);
            // Louder sources reach further up: at 1 kHz, 40 dB gives about -16 dB per Bark and 80
            // dB about -8. The logarithm needs a pattern above 0.
            const double slopeUp = -24 - 230 / m_centers[source] + 0.2 * level;
            Pattern parts;
            double whole = 0;
            for (std::size_t band = 0; band < bandCount; ++band) {
                const double distance = (double(band) - double(source)) * bandWidth;
                parts[band] = power(distance < 0 ? 27 * distance : slopeUp * distance);
                whole += parts[band];
            }
            for (std::size_t band = 0; band < bandCount; ++band)
                sums[band] += std::pow(pattern[source] * parts[band] / whole, addition);
        }
        for (std::size_t band = 0; band < bandCount; ++band)
            sums[band] = std::pow(sums[band], 1 / addition) / m_spreadSilence[band];
        return sums;
    }

    kissfft<double> m_fft { frameSize / 2, false };
    std::array<double, frameSize> m_window;
    Spectrum m_outerEar;
    std::array<double, bandCount + 1> m_edges;
    Pattern m_centers;
    Pattern m_innerNoise;
    Pattern m_spreadSilence;
};

} // namespace

double noiseToMask(std::span<const float> original, std::span<const float> coded)
{
    static const Ear ear;
    Pattern state {};
    double sum = 0;
    std::size_t frames = 0;
    // The shorter signal sets the end, and an incomplete last frame is left out: 3072 common
    // samples make two frames.
    for (std::size_t at = 0; at + frameSize <= std::min(original.size(), coded.size()); at += hop) {
        const Spectrum before = ear.spectrum(original.subspan(at, frameSize));
        const Spectrum after = ear.spectrum(coded.subspan(at, frameSize));
        Spectrum difference;
        for (std::size_t line = 0; line < difference.size(); ++line)
            difference[line] = before[line] - after[line];
        const Pattern noise = ear.bands(difference);
        const Pattern mask = ear.mask(ear.bands(before), state);
        for (std::size_t band = 0; band < bandCount; ++band)
            sum += noise[band] / mask[band] / double(bandCount);
        ++frames;
    }
    // Without a frame this is the logarithm of 0, minus infinity, rather than 0 / 0.
    return 10 * std::log10(sum / double(std::max<std::size_t>(frames, 1)));
}

} // namespace Orvane::Benchmarks
