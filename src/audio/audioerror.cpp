/*
 * Turns FFmpeg's error codes into exceptions with a translated text that can be shown; damaged
 * data and files without an audio track get wording of their own.
 */
#include "audioerror.h"

#include "audiometadatareading.h"

#include <QCoreApplication>

extern "C" {
#include <libavutil/error.h>
}

namespace Orvane {

namespace {

struct AudioErrorTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioError)
};

} // namespace

AudioError AudioError::fromCode(int code)
{
    if (code == AVERROR_INVALIDDATA)
        return AudioError(AudioErrorTexts::tr("Die Audiodaten sind beschädigt."));
    // Any other code keeps FFmpeg's description, put in at %1 behind the translated sentence.
    char text[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(code, text, sizeof text);
    return AudioError(AudioErrorTexts::tr("Die Audiodatei konnte nicht gelesen werden: %1")
                          .arg(QString::fromLocal8Bit(text)));
}

MetadataError MetadataError::noAudioTrack()
{
    return MetadataError(AudioErrorTexts::tr("Die Datei enthält keine lesbare Audiospur."));
}

} // namespace Orvane
