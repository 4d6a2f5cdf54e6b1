/*
 * Builds the errors for ripping a CD and for finding a disc that can't be read. Each factory pairs
 * a kind, on which callers can branch, with a translated sentence for the user. The constructors
 * are private, so kind and text are matched here and nowhere else. Discovery errors also carry the
 * volume path and a detail, kept apart from the description.
 */
#include "cdrippererror.h"

#include <QFileInfo>

namespace Orvane {

CDRipperError CDRipperError::unreadableTrack(int number)
{
    return { UnreadableTrack, tr("Track %1 konnte nicht gelesen werden.").arg(number) };
}

CDRipperError CDRipperError::invalidAudioFormat(int number)
{
    return { InvalidAudioFormat,
        tr("Track %1 liegt nicht als 44,1 kHz / 16 Bit / Stereo-CD-Audio vor.").arg(number) };
}

CDRipperError CDRipperError::writeFailed(const QString &reason)
{
    return { WriteFailed, tr("Die FLAC-Datei konnte nicht geschrieben werden: %1").arg(reason) };
}

CDRipperError CDRipperError::flacEncoding(const QString &reason)
{
    return { FlacEncoding, tr("FLAC-Encoding fehlgeschlagen: %1").arg(reason) };
}

CDRipperError CDRipperError::noAudioCD() { return { NoAudioCD, tr("Keine Audio-CD eingelegt.") }; }

CDRipperError CDRipperError::discEjected()
{
    return { DiscEjected, tr("Die Audio-CD wurde während des Rippens ausgeworfen.") };
}

CDRipperError CDRipperError::driveTemporarilyUnavailable()
{
    return { DriveTemporarilyUnavailable,
        tr("Die Audio-CD ist momentan nicht lesbar. Möglicherweise verwendet eine andere App das "
           "Laufwerk.") };
}

CDRipperError CDRipperError::destinationUnavailable()
{
    return { DestinationUnavailable, tr("Der gewählte Zielordner ist nicht erreichbar.") };
}

AudioCDDiscoveryError AudioCDDiscoveryError::accessDenied(const QString &volumePath, const QString &detail)
{
    return { AccessDenied, tr("Audio-CD erkannt, Zugriff erforderlich."), volumePath, detail };
}

AudioCDDiscoveryError AudioCDDiscoveryError::unreadable(const QString &volumePath, const QString &detail)
{
    return { Unreadable, tr("Das optische Medium konnte nicht gelesen werden."), volumePath, detail };
}

// Derived on each call, not stored: "/Volumes/Audio CD" gives "Audio CD". A path that ends in a
// slash gives an empty name.
QString AudioCDDiscoveryError::volumeName() const { return QFileInfo(m_volumePath).fileName(); }

} // namespace Orvane
