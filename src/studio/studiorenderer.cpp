/*
 * Fills the sound card's buffer. Each call takes music from the queue of blocks, runs it through
 * the equalizer, applies the volume and reports the levels of the result, so the meters show what
 * is heard. Blocks carry the number of their schedule, and those of another one are dropped, so a
 * new schedule takes effect without waiting for queued music to play out.
 */
#include "studiorenderer.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

void StudioRenderer::setSampleRate(int sampleRate)
{
    m_sampleRate = sampleRate;
    m_equalizer.setSampleRate(sampleRate);
    // Taken over at once, without the ramp of amplify().
    m_volume = m_targetVolume;
}

void StudioRenderer::render(float *samples, int frames)
{
    const std::span<float> output(samples, std::size_t(frames) * 2);
    takeMusic(output);
    m_equalizer.process(output);
    amplify(output);
    report(output);
}

void StudioRenderer::takeMusic(std::span<float> samples)
{
    // Read once, so that the whole call works with the same schedule even if it changes meanwhile.
    const quint32 schedule = m_schedule;
    StudioSoundBlock *block = m_blocks.front();
    while (block && block->schedule != schedule) {
        m_blocks.pop();
        m_framesTaken = 0;
        block = m_blocks.front();
    }

    while (!samples.empty() && m_isPlaying && block) {
        if (m_heardSchedule != schedule) {
            m_heardSchedule = schedule;
            m_hasEnded = false;
            // Makes the first sample of the new schedule count as a jump, even if no silence came
            // before it.
            m_wasSilent = true;
        }
        // With 100 frames left in the block and 1024 wanted, this takes 100, and the loop goes on
        // with the next block.
        const std::size_t count = std::min(block->frames - m_framesTaken, samples.size() / 2);
        const std::span<float> part = samples.first(2 * count);
        std::copy_n(block->samples.begin() + 2 * m_framesTaken, part.size(), part.begin());
        // One such sample would silence the filters for good.
        for (float &sample : part)
            sample = std::abs(sample) < 100 ? sample : 0;
        m_framesTaken += count;
        m_frame = block->firstFrame + qint64(m_framesTaken);
        // An empty block has no sample to compare with. It is still removed below and can mark the
        // end.
        if (m_wasSilent && count > 0) {
            m_step = { m_lastFrame[0] - part[0], m_lastFrame[1] - part[1] };
            m_wasSilent = false;
        }
        join(part);
        samples = samples.subspan(part.size());

        if (m_framesTaken == block->frames) {
            m_hasEnded = block->isLast;
            m_blocks.pop();
            m_framesTaken = 0;
            block = m_blocks.front();
            // The block stays in the queue for a later call, and the rest of this buffer becomes
            // silent.
            if (block && block->schedule != schedule)
                block = nullptr;
        }
    }

    if (samples.empty())
        return;
    std::ranges::fill(samples, 0.0f);
    // If it was silent already, the earlier step is still fading and mustn't be begun anew.
    if (!m_wasSilent)
        m_step = m_lastFrame;
    m_wasSilent = true;
    join(samples);
}

// Where the music begins, breaks off or jumps, the step to its next sample would click. It is levelled out
// over the next milliseconds.
void StudioRenderer::join(std::span<float> samples)
{
    if (samples.empty())
        return;
    for (std::size_t place = 0; place < samples.size() && (m_step[0] != 0 || m_step[1] != 0); place += 2) {
        for (std::size_t channel = 0; channel < 2; ++channel) {
            samples[place + channel] += m_step[channel];
            // After 0.5, music that begins at 0.2 gets a step of 0.3: its first sample is heard as
            // 0.5, and the next one is raised by 0.294. Tiny steps become 0, which ends the loop.
            m_step[channel] = std::abs(m_step[channel]) < 0.00001f ? 0 : m_step[channel] * 0.98f;
        }
    }
    // Includes what is left of the step, so another jump during the fade starts from what was
    // really put out.
    m_lastFrame = { samples[samples.size() - 2], samples[samples.size() - 1] };
}

void StudioRenderer::amplify(std::span<float> samples)
{
    const float target = m_targetVolume;
    const float change = (target - m_volume) / float(samples.size() / 2);
    for (std::size_t place = 0; place < samples.size(); place += 2) {
        m_volume += change;
        // Several filters together can boost more than the headroom allows for.
        samples[place] = std::clamp(samples[place] * m_volume, -1.0f, 1.0f);
        samples[place + 1] = std::clamp(samples[place + 1] * m_volume, -1.0f, 1.0f);
    }
    // Removes the rounding errors of the many small additions.
    m_volume = target;
}

float StudioRenderer::normalizedLevel(std::span<const float> samples, std::size_t channel)
{
    if (samples.size() < 2)
        return 0;
    float sum = 0;
    for (std::size_t place = channel; place < samples.size(); place += 2)
        sum += samples[place] * samples[place];
    const float level = std::sqrt(sum / float(samples.size() / 2));
    // The lower limit keeps silence from giving the logarithm of 0.
    const float decibels = 20 * std::log10(std::max(level, 0.000001f));
    // Maps -54 dB to 0 and +3 dB to 1; a level of 0.1 is -20 dB and gives about 0.6.
    return std::clamp((decibels + 54) / 57, 0.0f, 1.0f);
}

void StudioRenderer::report(std::span<const float> samples)
{
    // Comes before the search for a free report, so the analyzer gets all the sound even when a
    // report is left out.
    const bool hasSpectrum = m_analyzer.analyze(samples, m_sampleRate);
    StudioOutputReport *const report = m_reports.free();
    if (!report)
        return;
    report->schedule = m_heardSchedule;
    report->frame = m_frame;
    report->hasEnded = m_hasEnded;
    report->leftLevel = normalizedLevel(samples, 0);
    report->rightLevel = normalizedLevel(samples, 1);
    report->hasSpectrum = hasSpectrum;
    if (hasSpectrum)
        report->spectrum = m_analyzer.bands();
    m_reports.push();
}

} // namespace Orvane
