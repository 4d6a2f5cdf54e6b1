/*
 * Gives the playback states and the error for an unreadable file their translated texts.
 */
#include "studiorecords.h"

namespace Orvane {

QString displayName(StudioPlaybackState state)
{
    switch (state) {
    case StudioPlaybackState::Stopped:
        return QCoreApplication::translate("StudioPlaybackState", "Gestoppt");
    case StudioPlaybackState::Playing:
        return QCoreApplication::translate("StudioPlaybackState", "Wiedergabe");
    case StudioPlaybackState::Paused:
        return QCoreApplication::translate("StudioPlaybackState", "Pause");
    }
    // Reached for a value outside the enumeration, which C++ allows.
    return {};
}

StudioPlaybackError StudioPlaybackError::fileUnavailable()
{
    return StudioPlaybackError(tr("Die Audiodatei ist nicht verfügbar oder kann nicht gelesen werden."));
}

} // namespace Orvane
