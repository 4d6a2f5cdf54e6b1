#pragma once

#include "base/error.h"

#include <QByteArray>
#include <QCoreApplication>

#include <compare>
#include <optional>

namespace Orvane {

class UpdateServiceError : public ErrorType<UpdateServiceError>
{
    Q_DECLARE_TR_FUNCTIONS(UpdateServiceError)

public:
    using ErrorType::ErrorType;

    static UpdateServiceError invalidHTTPStatus(int status);
    static UpdateServiceError invalidManifest();
    static UpdateServiceError invalidVersion();
    static UpdateServiceError invalidFilename();
    static UpdateServiceError invalidSHA();
    static UpdateServiceError checksumMismatch();
};

// "1.10.0", compared number by number.
struct SemanticVersion
{
    qint64 major = 0;
    qint64 minor = 0;
    qint64 patch = 0;

    static std::optional<SemanticVersion> parse(const QString &text);

    auto operator<=>(const SemanticVersion &) const = default;
};

// What the update server says of the newest release.
struct ReleaseManifest
{
    QString version;
    qint64 build = 0;
    QString milestone;
    // Lies beside the manifest on the server.
    QString filename;
    QString sha256;

    // Throws UpdateServiceError unless every field is as it must be.
    static ReleaseManifest decodeValidated(const QByteArray &json);

    bool operator==(const ReleaseManifest &) const = default;
};

} // namespace Orvane
