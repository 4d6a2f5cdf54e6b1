/*
 * Turns the server's JSON into a checked ReleaseManifest, or throws an error with a text for the
 * user. decodeValidated() first demands that all five fields are there and then looks at their
 * contents, so the first fault found decides the error. The version stays a text:
 * SemanticVersion::parse() only tests it here, and is used again when versions are compared.
 */
#include "releasemanifest.h"

#include "base/strictvalues.h"

#include <QRegularExpression>

namespace Orvane {

using namespace Qt::StringLiterals;

UpdateServiceError UpdateServiceError::invalidHTTPStatus(int status)
{
    return UpdateServiceError(tr("Der Update-Server antwortete mit HTTP-Status %1.").arg(status));
}

UpdateServiceError UpdateServiceError::invalidManifest()
{
    return UpdateServiceError(tr("Das Update-Manifest ist ungültig."));
}

UpdateServiceError UpdateServiceError::invalidVersion()
{
    return UpdateServiceError(tr("Das Update-Manifest enthält keine gültige Version."));
}

UpdateServiceError UpdateServiceError::invalidFilename()
{
    return UpdateServiceError(tr("Das Update-Manifest enthält keinen gültigen Dateinamen."));
}

UpdateServiceError UpdateServiceError::invalidSHA()
{
    return UpdateServiceError(tr("Das Update-Manifest enthält keine gültige SHA-256-Prüfsumme."));
}

UpdateServiceError UpdateServiceError::checksumMismatch()
{
    return UpdateServiceError(tr("Die heruntergeladene Datei konnte nicht verifiziert werden."));
}

std::optional<SemanticVersion> SemanticVersion::parse(const QString &text)
{
    const QStringList pieces = text.split(u'.');
    if (pieces.size() != 3 || text.contains(u'-'))
        return {};
    const auto major = parseInteger(pieces[0]);
    const auto minor = parseInteger(pieces[1]);
    const auto patch = parseInteger(pieces[2]);
    if (!major || !minor || !patch)
        return {};
    return SemanticVersion { *major, *minor, *patch };
}

ReleaseManifest ReleaseManifest::decodeValidated(const QByteArray &json)
{
    const auto object = parseJsonObject(json);
    if (!object)
        throw UpdateServiceError::invalidManifest();
    const auto version = jsonText(object->value("version"_L1));
    const auto build = jsonInteger(object->value("build"_L1));
    const auto milestone = jsonText(object->value("milestone"_L1));
    const auto filename = jsonText(object->value("filename"_L1));
    const auto sha256 = jsonText(object->value("sha256"_L1));
    // This asks whether the values are there, not what they are: a build of 0 passes.
    if (!version || !build || !milestone || !filename || !sha256)
        throw UpdateServiceError::invalidManifest();

    if (!SemanticVersion::parse(*version))
        throw UpdateServiceError::invalidVersion();
    if (*build < 0 || milestone->isEmpty())
        throw UpdateServiceError::invalidManifest();
    // It becomes a file's name on this computer.
    static const QRegularExpression separator(u"[/\\\\\\x{0}]"_s);
    // A separator could lead out of the chosen folder: "../a.zip" is refused, while "a.ZIP"
    // passes.
    if (filename->contains(separator) || !filename->endsWith(".zip"_L1, Qt::CaseInsensitive))
        throw UpdateServiceError::invalidFilename();
    static const QRegularExpression digest(u"\\A[0-9a-fA-F]{64}\\z"_s);
    // The pattern has to cover the whole text, 64 hex digits for 32 bytes. Both cases pass, since
    // download() lowers the letters before it compares.
    if (!digest.match(*sha256).hasMatch())
        throw UpdateServiceError::invalidSHA();
    return { *version, *build, *milestone, *filename, *sha256 };
}

} // namespace Orvane
