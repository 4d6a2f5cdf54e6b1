/*
 * Builds the errors of the look-ups with the texts shown to the user. The functions return the
 * error and leave throwing to the caller. discLookupHTTPStatus() extends the text of httpStatus(),
 * so both begin alike.
 */
#include "musicbrainzerror.h"

namespace Orvane {

using namespace Qt::StringLiterals;

MusicBrainzError MusicBrainzError::httpStatus(int status)
{
    return MusicBrainzError(tr("Der Metadatenserver hat mit HTTP %1 geantwortet.").arg(status));
}

MusicBrainzError MusicBrainzError::discLookupHTTPStatus(
    int status, const QString &endpoint, const QString &responseMessage)
{
    QStringList parts { httpStatus(status).description(), u"Endpoint: "_s + endpoint,
        responseMessage.trimmed() };
    // Drops a service message that was empty or only blanks, so that the text doesn't end in a
    // dangling separator. The other two parts are never empty.
    parts.removeAll(QString());
    return MusicBrainzError(parts.join(u" · "_s));
}

MusicBrainzError MusicBrainzError::coverHTTPStatus(int status, const QString &host)
{
    // Without a host the text ends after the status.
    return MusicBrainzError(tr("Der Cover-Dienst hat mit HTTP %1 geantwortet.").arg(status)
        + (host.isEmpty() ? QString() : u" · Host: "_s + host));
}

MusicBrainzError MusicBrainzError::noAnswer(const QString &host)
{
    return MusicBrainzError(tr("%1 antwortet nicht.").arg(host));
}

MusicBrainzError MusicBrainzError::invalidRequest()
{
    return MusicBrainzError(tr("Die MusicBrainz-Anfrage konnte nicht erstellt werden."));
}

MusicBrainzError MusicBrainzError::invalidResponse()
{
    return MusicBrainzError(tr("MusicBrainz hat keine gültige Antwort geliefert."));
}

MusicBrainzError MusicBrainzError::unsupportedArtwork()
{
    return MusicBrainzError(tr("Das Coverbild hat ein nicht unterstütztes Format."));
}

MusicBrainzError MusicBrainzError::emptySearch()
{
    return MusicBrainzError(tr("Bitte mindestens einen Suchbegriff eingeben."));
}

} // namespace Orvane
