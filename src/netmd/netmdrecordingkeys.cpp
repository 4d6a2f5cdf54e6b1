/*
 * Reads the key file for recording and checks it completely before handing anything on. The path,
 * the kind of file and its permissions come first, then the content is read, each field is decoded
 * into an optional, and one combined condition decides over them all. The caller gets either a
 * filled structure or an exception, never a partly filled one.
 */
#include "netmdrecordingkeys.h"

#include "netmderror.h"

#include "base/files.h"
#include "base/strictvalues.h"

#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr qint64 largestFile = 64 * 1024;

// Absent unless the text is hexadecimal digits only.
std::optional<QByteArray> bytes(const QJsonValue &value)
{
    const std::optional<QString> text = jsonText(value);
    if (!text)
        return {};
    const QByteArray decoded = QByteArray::fromHex(text->toLatin1());
    // fromHex skips what isn't a digit and pads an odd count, so encoding back reveals both: "abc"
    // returns as "0abc" and is refused. Upper case passes. An empty text gives an empty array, not
    // an absent one.
    return decoded.toHex() == text->toLower().toLatin1() ? std::optional(decoded) : std::nullopt;
}

} // namespace

NetMDRecordingKeys NetMDRecordingKeys::read(const QString &path)
{
    const QString place = tr("Sie wird unter „Einstellungen“ bei „Aufnahme auf MiniDisc“ gewählt.");
    if (path.isEmpty())
        throw NetMDError::recordingKeys(
            tr("Für Aufnahmen auf MiniDisc fehlt die Schlüsseldatei des NetMD-Geräts.") + u' ' + place);
    const QFileInfo file(path);
    if (!file.isFile())
        throw NetMDError::recordingKeys(
            tr("Die Schlüsseldatei „%1“ gibt es nicht.").arg(path) + u' ' + place);
    // Neither group nor others may read or write: mode 600 passes, 640 doesn't.
    if (file.permissions() & (QFile::ReadGroup | QFile::ReadOther | QFile::WriteGroup | QFile::WriteOther))
        throw NetMDError::recordingKeys(tr("Die Schlüsseldatei „%1“ ist auch für andere Benutzer lesbar. "
                                           "Erlaube den Zugriff nur dir selbst.")
                                            .arg(path));

    std::optional<QJsonObject> content;
    try {
        content = parseJsonObject(readWhole(path, largestFile));
    } catch (const FileError &error) {
        throw NetMDError::recordingKeys(error.description());
    }
    // Content that yields no object becomes an empty one and fails the check below just like
    // missing fields.
    const QJsonObject object = content.value_or(QJsonObject());
    const std::optional<QByteArray> rootKey = bytes(object["rootKey"_L1]);
    const std::optional<QByteArray> keyBlockID = bytes(object["keyBlockID"_L1]);
    const std::optional<qint64> depth = jsonInteger(object["depth"_L1]);
    const std::optional<QByteArray> chain = bytes(object["chain"_L1]);
    const std::optional<QByteArray> signature = bytes(object["signature"_L1]);

    // Its length has to fit into the command that sends it.
    constexpr int largestKeyData = 0xff00;
    // Each optional is tested before it is dereferenced, so the order within the condition
    // matters.
    const bool isValid = rootKey && rootKey->size() == 16 && keyBlockID && keyBlockID->size() == 4 && depth
        && *depth >= 0 && *depth <= 0xffff && chain && !chain->isEmpty() && chain->size() % 16 == 0
        && signature && !signature->isEmpty() && chain->size() + signature->size() <= largestKeyData;
    if (!isValid)
        throw NetMDError::recordingKeys(
            tr("Die Schlüsseldatei „%1“ ist unvollständig oder beschädigt.").arg(path) + u' ' + place);

    NetMDRecordingKeys keys;
    keys.rootKey = *rootKey;
    // The four bytes checked above make eight hexadecimal digits, first byte highest, so the
    // number fits: "00010002" gives 65538.
    keys.keyBlockID = keyBlockID->toHex().toUInt(nullptr, 16);
    keys.depth = quint32(*depth);
    keys.chain = *chain;
    keys.signature = *signature;
    return keys;
}

} // namespace Orvane
