#pragma once

#include "studiodspconfiguration.h"

#include <array>
#include <atomic>
#include <span>

namespace Orvane {

// Shapes the deck's sound with 19 filters in a row: ten graphic bands, four parametric ones, bass, mid,
// treble, high pass and low pass. New settings are taken over without a lock; the sound glides to them within
// some milliseconds, since a jump would click.
class StudioEqualizer
{
public:
    StudioEqualizer();

    // From any one thread, at any time.
    void setConfiguration(const StudioDSPConfiguration &configuration);

    // The rest belongs to the thread that renders. A new rate forgets the sound before and doesn't glide.
    void setSampleRate(int sampleRate);
    // Left and right in turn.
    void process(std::span<float> samples);

    // What the whole sound is lowered by, in dB, so that boosts don't distort it.
    static float headroomGain(const StudioDSPConfiguration &configuration);
    // Of a peak with this quality, in octaves.
    static float bandwidth(float q);

private:
    enum class Kind { Peak, LowShelf, HighShelf, HighPass, LowPass };
    // Both channels at once.
    using Frame [[gnu::vector_size(16)]] = double;

    struct Setting
    {
        double frequency = 1000;
        // In octaves; counts for peaks.
        double bandwidth = 1;
        // In dB; counts for peaks and shelves.
        double gain = 0;
        // How much of a high or low pass is heard, from 0 to 1.
        double amount = 1;

        bool operator==(const Setting &) const = default;
    };

    struct Target
    {
        std::atomic<float> frequency = 1000;
        std::atomic<float> bandwidth = 1;
        std::atomic<float> gain = 0;
        std::atomic<float> amount = 1;

        Setting setting() const { return { frequency, bandwidth, gain, amount }; }
    };

    struct Coefficients
    {
        double b0 = 1, b1 = 0, b2 = 0, a1 = 0, a2 = 0;
    };

    struct Filter
    {
        Kind kind = Kind::Peak;
        Setting setting;
        // Changes nothing, so it needn't be computed.
        bool isNeutral = true;
        Coefficients tuned;
        // As of the last frame; the next ones lead on to what is tuned.
        Coefficients heard;
        Frame first {}, second {};

        void tune(double sampleRate);
        void process(std::span<Frame> frames);
    };

    void setTarget(std::size_t band, float frequency, float bandwidth, float gain, bool isOn);
    bool glide(bool atOnce = false);
    void processPart(std::span<float> samples);

    static constexpr std::size_t bandCount = 19;
    std::array<Target, bandCount> m_targets;
    std::atomic<float> m_targetHeadroom = 0;

    std::array<Filter, bandCount> m_filters;
    // In dB, and the factor of the last frame.
    double m_headroom = 0;
    double m_factor = 1;
    double m_sampleRate = 44100;
};

} // namespace Orvane
