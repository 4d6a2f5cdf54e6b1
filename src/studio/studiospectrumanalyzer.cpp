/*
 * Mixes the music to mono, collects 4096 samples, and turns them into 64 levels on a logarithmic
 * scale of frequencies. Half of the samples are kept for the next round, so the first spectrum
 * takes 4096 frames and each later one 2048.
 */
#include "studiospectrumanalyzer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Orvane {

StudioSpectrumAnalyzer::StudioSpectrumAnalyzer()
{
    // Fades both ends to zero, so that the cut edges don't smear over the spectrum.
    for (std::size_t place = 0; place < sampleCount; ++place)
        m_window[place]
            = float(0.5 - 0.5 * std::cos(2 * std::numbers::pi * double(place) / (sampleCount - 1)));
}

bool StudioSpectrumAnalyzer::analyze(std::span<const float> samples, int sampleRate)
{
    // A long input can complete several spectra; bands() then holds the last.
    bool hasSpectrum = false;
    for (std::size_t place = 0; place + 1 < samples.size(); place += 2) {
        m_input[m_bufferedCount++] = (samples[place] + samples[place + 1]) / 2;
        if (m_bufferedCount < sampleCount)
            continue;
        calculateSpectrum(sampleRate);
        std::copy(m_input.begin() + hopCount, m_input.end(), m_input.begin());
        m_bufferedCount = sampleCount - hopCount;
        hasSpectrum = true;
    }
    return hasSpectrum;
}

void StudioSpectrumAnalyzer::calculateSpectrum(int sampleRate)
{
    for (std::size_t place = 0; place < sampleCount; ++place)
        m_samples[place] = m_input[place] * m_window[place];
    m_fft.transform_real(m_samples.data(), m_spectrum.data());

    constexpr double lowest = 20;
    const double highest = std::min(sampleRate / 2.0, 20000.0);
    // Also catches a rate of 0; the bands keep their values.
    if (highest <= lowest)
        return;
    constexpr std::size_t binCount = sampleCount / 2;
    const auto binFrom = [&](std::size_t band) {
        const double edge = lowest * std::pow(highest / lowest, double(band) / bandCount);
        return std::size_t(std::ceil(edge * sampleCount / sampleRate));
    };
    for (std::size_t band = 0; band < bandCount; ++band) {
        // Bin 0 is left out: the real transform packs the constant part and the highest frequency
        // into it. Every band gets at least one bin, so low ones may share: at 44100 Hz, bands 1
        // and 2 both read bin 3.
        const std::size_t first = std::clamp<std::size_t>(binFrom(band), 1, binCount - 1);
        const std::size_t end = std::clamp(binFrom(band + 1), first + 1, binCount);
        float power = 0;
        for (std::size_t bin = first; bin < end; ++bin)
            power = std::max(power, std::norm(m_spectrum[bin]));
        // A full sine in the middle of a bin has a quarter of the samples' number there.
        const float magnitude = std::sqrt(power) / (sampleCount / 4);
        const float decibels = 20 * std::log10(std::max(magnitude, 0.000001f));
        // -36 dB becomes 0.5. The floor of 0.000001 above, -120 dB, keeps the logarithm finite.
        m_bands[band] = std::clamp((decibels + 72) / 72, 0.0f, 1.0f);
    }
}

} // namespace Orvane
