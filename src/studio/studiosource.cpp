/*
 * Decodes a file ahead into the renderer's ring, block by block, and starts over at another place
 * or file on request. request() may run on another thread: it raises m_waiting, so supply() leaves
 * its loop and the deck's thread gets to load() or seek(), which lower it again. Each block
 * carries a schedule number, by which the renderer tells music from before a seek or load from
 * what follows.
 */
#include "studiosource.h"

#include <QFileInfo>

#include <algorithm>
#include <cmath>

namespace Orvane {

quint32 StudioSource::request()
{
    ++m_waiting;
    return ++m_newestRequest;
}

StudioSourceAudioInfo StudioSource::load(const QString &path, quint32 schedule)
{
    --m_waiting;
    // Checked again after the slow opening below. Until then no member but m_waiting has changed,
    // so a cancelled or failed opening leaves the old music going.
    if (schedule != m_newestRequest)
        throw Cancelled();
    if (!QFileInfo(path).isFile() || !QFileInfo(path).isReadable())
        throw StudioPlaybackError::fileUnavailable();
    auto decoder = std::make_unique<FloatAudioDecoder>(path);
    // Its first samples show whether there is anything to hear in it.
    const std::span<const float> first = decoder->read();
    if (schedule != m_newestRequest)
        throw Cancelled();

    m_renderer.setSchedule(schedule);
    m_decoder = std::move(decoder);
    m_schedule = schedule;
    m_nextFrame = 0;
    // The decoder object stays at its address when its pointer moves, so a span into it remains
    // usable.
    m_rest = first;
    m_isAtEnd = false;
    m_output.open(m_decoder->sourceSampleRate());
    return { .sampleRate = double(m_decoder->sourceSampleRate()),
        .bitDepth = m_decoder->sourceBitDepth(),
        .channelCount = m_decoder->sourceChannelCount(),
        .durationSeconds = m_decoder->durationSeconds() };
}

quint32 StudioSource::requestSeek()
{
    // Seeks and loads draw from one counter, so their schedules don't coincide.
    const quint32 schedule = request();
    m_newestSeek = schedule;
    return schedule;
}

void StudioSource::seek(double seconds, quint32 schedule)
{
    --m_waiting;
    if (schedule != m_newestSeek)
        return;
    // An older seek has failed.
    if (!m_decoder)
        throw StudioPlaybackError::fileUnavailable();
    try {
        m_decoder->seek(seconds);
    } catch (...) {
        // Without a decoder, supply() and start() do nothing and later seeks throw, until a load()
        // succeeds.
        m_decoder.reset();
        throw;
    }
    m_rest = {};
    m_isAtEnd = false;
    // 1.5 s at 44100 Hz is frame 66150.
    m_nextFrame = std::llround(seconds * m_decoder->sourceSampleRate());
    m_schedule = schedule;
    m_renderer.setSchedule(schedule);
}

void StudioSource::start()
{
    if (!m_decoder)
        return;
    m_output.open(m_decoder->sourceSampleRate());
    m_output.setResting(false);
}

void StudioSource::supply()
{
    if (m_output.isLost()) {
        m_output.close();
        throw StudioOutputError::lost();
    }
    while (m_decoder && !m_isAtEnd && m_waiting == 0) {
        StudioSoundBlock *const block = m_renderer.blocks().free();
        if (!block)
            return;
        block->schedule = m_schedule;
        block->firstFrame = m_nextFrame;
        std::size_t filled = 0;
        // Runs after m_isAtEnd is settled. 2500 frames give blocks of 1024, 1024 and 452, the
        // third being last; exactly 2048 give two full ones and an empty last one, as the end
        // shows only at the next read.
        const auto push = [&] {
            block->frames = filled / 2;
            block->isLast = m_isAtEnd;
            m_nextFrame += qint64(block->frames);
            m_renderer.blocks().push();
        };
        try {
            while (filled < block->samples.size() && !m_isAtEnd) {
                if (m_rest.empty())
                    m_rest = m_decoder->read();
                m_isAtEnd = m_rest.empty();
                const std::size_t count = std::min(m_rest.size(), block->samples.size() - filled);
                std::copy_n(m_rest.begin(), count, block->samples.begin() + filled);
                m_rest = m_rest.subspan(count);
                filled += count;
            }
        } catch (...) {
            // What was decoded before the damage is still handed over, as the last block.
            m_isAtEnd = true;
            push();
            throw;
        }
        push();
    }
}

void StudioSource::close()
{
    m_output.close();
    m_decoder.reset();
}

} // namespace Orvane
