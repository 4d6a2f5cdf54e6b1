/*
 * Opens a sound device through SDL and lets its callback fetch stereo floats from the renderer. An
 * open device starts paused, so sound flows after setResting(false). A lost device still counts as
 * open until open() or close() clears it away.
 */
#include "studiooutput.h"

#include "studiorenderer.h"

#include <SDL.h>

namespace Orvane {

namespace {

// SDL gives the size in bytes. A frame is two floats, so 8192 bytes are 1024 frames.
void render(void *renderer, Uint8 *buffer, int size)
{
    static_cast<StudioRenderer *>(renderer)->render(
        reinterpret_cast<float *>(buffer), size / int(2 * sizeof(float)));
}

} // namespace

StudioOutputError StudioOutputError::cannotOpen(const QString &reason)
{
    return StudioOutputError(tr("Die Tonausgabe lässt sich nicht öffnen: %1").arg(reason));
}

StudioOutputError StudioOutputError::lost()
{
    return StudioOutputError(tr("Die Tonausgabe ist abgebrochen. „Wiedergabe“ versucht es erneut."));
}

StudioOutput::StudioOutput(StudioRenderer &renderer)
    : m_renderer(renderer)
{
}

StudioOutput::~StudioOutput()
{
    // The device has to be closed before the audio system that it belongs to.
    close();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void StudioOutput::open(int sampleRate)
{
    if (isOpen() && !isLost() && m_sampleRate == sampleRate)
        return;
    close();
    // How the program ends is its own matter.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_AUDIO_DEVICE_APP_NAME, "Orvane");
    // A sound server that was started anew is only found by looking for it again.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        throw StudioOutputError::cannotOpen(QString::fromUtf8(SDL_GetError()));

    // No device is open here, so no callback can be using the renderer while its rate changes.
    m_renderer.setSampleRate(sampleRate);
    SDL_AudioSpec wanted {};
    wanted.freq = sampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = render;
    wanted.userdata = &m_renderer;
    // As no obtained format is asked for and no changes are allowed, SDL converts to what the
    // hardware needs, and the callback can rely on the wanted format.
    m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!m_device)
        throw StudioOutputError::cannotOpen(QString::fromUtf8(SDL_GetError()));
    m_sampleRate = sampleRate;
}

void StudioOutput::close()
{
    // The number is set to 0, so closing again does nothing.
    if (isOpen())
        SDL_CloseAudioDevice(std::exchange(m_device, 0));
}

void StudioOutput::setResting(bool isResting)
{
    if (isOpen())
        SDL_PauseAudioDevice(m_device, isResting);
}

bool StudioOutput::isLost() const
{
    return isOpen() && SDL_GetAudioDeviceStatus(m_device) == SDL_AUDIO_STOPPED;
}

} // namespace Orvane
