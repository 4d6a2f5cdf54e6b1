#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// Why a look-up at MusicBrainz or the Cover Art Archive failed.
class MusicBrainzError : public ErrorType<MusicBrainzError>
{
    Q_DECLARE_TR_FUNCTIONS(MusicBrainzError)

public:
    using ErrorType::ErrorType;

    static MusicBrainzError httpStatus(int status);
    // The address that was asked, and what the service said of the failure; that may be empty.
    static MusicBrainzError discLookupHTTPStatus(
        int status, const QString &endpoint, const QString &responseMessage);
    static MusicBrainzError coverHTTPStatus(int status, const QString &host);
    static MusicBrainzError noAnswer(const QString &host);
    static MusicBrainzError invalidRequest();
    static MusicBrainzError invalidResponse();
    static MusicBrainzError unsupportedArtwork();
    static MusicBrainzError emptySearch();
};

} // namespace Orvane
