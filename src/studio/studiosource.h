#pragma once

#include "studiooutput.h"
#include "studiorecords.h"
#include "studiorenderer.h"

#include "audio/audiodecoder.h"

namespace Orvane {

// All of the deck's playing that may take a while: it opens files and the sound card, and decodes ahead.
// Everything but request() and renderer() belongs to one thread.
class StudioSource
{
public:
    // Announces exactly one load(), to which older ones give way.
    quint32 request();
    // The same for a seek(), which gives way only to another one: a newer load() may fail.
    quint32 requestSeek();
    StudioRenderer &renderer() { return m_renderer; }

    // What has played before goes on until the file is open. Throws StudioPlaybackError for one that can't be
    // reached, AudioError or MetadataError for one that can't be played, StudioOutputError for the sound
    // card, and Cancelled when a newer request has come.
    StudioSourceAudioInfo load(const QString &path, quint32 schedule);
    void seek(double seconds, quint32 schedule);
    // Opens the sound card again if it is lost.
    void start();
    void rest() { m_output.setResting(true); }
    // Decodes until the renderer has enough. Throws when the file is damaged, whose end is where the damage
    // is then, and when the sound card is lost.
    void supply();
    void close();

private:
    StudioRenderer m_renderer;
    std::atomic<quint32> m_newestRequest = 0;
    std::atomic<quint32> m_newestSeek = 0;
    // Requests whose turn has not come.
    std::atomic<int> m_waiting = 0;
    StudioOutput m_output { m_renderer };
    std::unique_ptr<FloatAudioDecoder> m_decoder;
    quint32 m_schedule = 0;
    qint64 m_nextFrame = 0;
    // Decoded, but not in a block yet.
    std::span<const float> m_rest;
    bool m_isAtEnd = false;
};

} // namespace Orvane
