#pragma once

#include <kissfft/kissfft.hh>

#include <array>
#include <complex>
#include <span>

namespace Orvane {

// The deck's spectrum: 64 bands from 20 Hz to 20 kHz, each from 0 (-72 dB) to 1, for every 2048 new samples.
class StudioSpectrumAnalyzer
{
public:
    static constexpr std::size_t bandCount = 64;
    using Bands = std::array<float, bandCount>;

    StudioSpectrumAnalyzer();

    // Left and right in turn. True when it has completed a spectrum.
    bool analyze(std::span<const float> samples, int sampleRate);
    const Bands &bands() const { return m_bands; }

private:
    void calculateSpectrum(int sampleRate);

    static constexpr std::size_t sampleCount = 4096;
    static constexpr std::size_t hopCount = 2048;

    // Takes the samples in pairs, as if they were complex numbers.
    kissfft<float> m_fft { sampleCount / 2, false };
    std::array<float, sampleCount> m_window;
    std::array<float, sampleCount> m_input {};
    std::array<float, sampleCount> m_samples {};
    std::array<std::complex<float>, sampleCount / 2> m_spectrum;
    Bands m_bands {};
    std::size_t m_bufferedCount = 0;
};

} // namespace Orvane
