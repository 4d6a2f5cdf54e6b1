#pragma once

#include "studioequalizer.h"
#include "studioring.h"
#include "studiospectrumanalyzer.h"

#include <QtGlobal>

namespace Orvane {

// A piece of decoded music, left and right in turn.
struct StudioSoundBlock
{
    static constexpr std::size_t frameCount = 1024;

    // Which start or seek it belongs to.
    quint32 schedule = 0;
    // Its place in the file.
    qint64 firstFrame = 0;
    std::size_t frames = 0;
    // Nothing follows.
    bool isLast = false;
    std::array<float, 2 * frameCount> samples;
};

// What was just given to the sound card.
struct StudioOutputReport
{
    quint32 schedule = 0;
    // The next one to be heard.
    qint64 frame = 0;
    bool hasEnded = false;
    // From 0 (-54 dB) to 1 (+3 dB).
    float leftLevel = 0;
    float rightLevel = 0;
    bool hasSpectrum = false;
    StudioSpectrumAnalyzer::Bands spectrum;
};

// All that happens to the decoded music on its way to the sound card.
class StudioRenderer
{
public:
    // Fills the buffer with the next frames, silence where there are none. It never locks, allocates, logs or
    // waits, so the sound card's own thread can call it.
    void render(float *samples, int frames);

    // Not while anybody renders.
    void setSampleRate(int sampleRate);

    // The following may be called at any time.

    // Music of other schedules is dropped from now on.
    void setSchedule(quint32 schedule) { m_schedule = schedule; }
    void setPlaying(bool isPlaying) { m_isPlaying = isPlaying; }
    // A factor.
    void setVolume(float volume) { m_targetVolume = volume; }
    void setConfiguration(const StudioDSPConfiguration &settings) { m_equalizer.setConfiguration(settings); }

    // Some seconds of music, filled by the decoder's thread.
    using Blocks = StudioRing<StudioSoundBlock, 512>;
    Blocks &blocks() { return m_blocks; }
    // Enough for a main thread that is busy for some seconds. What doesn't fit is lost.
    using Reports = StudioRing<StudioOutputReport, 256>;
    Reports &reports() { return m_reports; }

    // Of one channel out of two.
    static float normalizedLevel(std::span<const float> samples, std::size_t channel);

private:
    void takeMusic(std::span<float> samples);
    void join(std::span<float> samples);
    void amplify(std::span<float> samples);
    void report(std::span<const float> samples);

    std::atomic<quint32> m_schedule = 0;
    std::atomic<bool> m_isPlaying = false;
    std::atomic<float> m_targetVolume = 1;
    Blocks m_blocks;
    Reports m_reports;

    StudioEqualizer m_equalizer;
    StudioSpectrumAnalyzer m_analyzer;
    int m_sampleRate = 44100;
    float m_volume = 1;
    // Of the first block in the ring.
    std::size_t m_framesTaken = 0;
    quint32 m_heardSchedule = 0;
    qint64 m_frame = 0;
    bool m_hasEnded = false;
    bool m_wasSilent = true;
    std::array<float, 2> m_lastFrame {};
    std::array<float, 2> m_step {};
};

} // namespace Orvane
