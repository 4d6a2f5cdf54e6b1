/*
 * Turns text and JSON into typed values, or into an empty optional when the input is of another
 * kind. The text readers check the form themselves, because Qt's conversions accept more than is
 * wanted here, and leave overflow to Qt. The JSON readers keep a wrong type apart from a real 0,
 * false or empty text, which Qt would give for it.
 */
#include "strictvalues.h"

#include <QJsonDocument>
#include <QLocale>

#include <cmath>

namespace Orvane {

std::optional<qint64> parseInteger(QStringView text)
{
    QStringView digits = text.startsWith(u'-') ? text.sliced(1) : text;
    if (digits.isEmpty())
        return {};
    // toLongLong() alone would also take a plus sign and blanks around the number.
    for (const QChar character : digits) {
        if (character < u'0' || character > u'9')
            return {};
    }
    bool ok = false;
    // Converted with its minus, so that -9223372036854775808 still fits.
    const qint64 value = text.toLongLong(&ok);
    return ok ? std::optional(value) : std::nullopt;
}

std::optional<qint64> parseSignedInteger(QStringView text)
{
    // Without this, "+-7" would lose its plus and pass as -7.
    if (text.startsWith(u"+-"))
        return {};
    return parseInteger(text.startsWith(u'+') ? text.sliced(1) : text);
}

std::optional<double> parseNumber(QStringView text)
{
    if (text.isEmpty() || text.front().isSpace() || text.back().isSpace())
        return {};
    bool ok = false;
    const double value = QLocale::c().toDouble(text, &ok);
    // The C locale reads "1,234" as 1234 and takes "inf" and "nan" for numbers.
    return ok && std::isfinite(value) && !text.contains(u',') ? std::optional(value) : std::nullopt;
}

std::optional<qint64> jsonInteger(const QJsonValue &value)
{
    // Of another type, or no whole number, it would give each of the two defaults.
    const qint64 integer = value.toInteger(0);
    // 2.5 gives 0 and then 1, so it is absent; a stored 0 gives 0 twice.
    return integer == value.toInteger(1) ? std::optional(integer) : std::nullopt;
}

std::optional<double> jsonNumber(const QJsonValue &value)
{
    return value.isDouble() ? std::optional(value.toDouble()) : std::nullopt;
}

std::optional<QString> jsonText(const QJsonValue &value)
{
    return value.isString() ? std::optional(value.toString()) : std::nullopt;
}

std::optional<bool> jsonFlag(const QJsonValue &value)
{
    return value.isBool() ? std::optional(value.toBool()) : std::nullopt;
}

std::optional<QJsonObject> jsonObject(const QJsonValue &value)
{
    return value.isObject() ? std::optional(value.toObject()) : std::nullopt;
}

std::optional<QJsonArray> jsonArray(const QJsonValue &value)
{
    return value.isArray() ? std::optional(value.toArray()) : std::nullopt;
}

std::optional<QJsonObject> parseJsonObject(const QByteArray &bytes)
{
    // Malformed bytes give a null document, which is no object.
    const QJsonDocument document = QJsonDocument::fromJson(bytes);
    return document.isObject() ? std::optional(document.object()) : std::nullopt;
}

std::optional<QJsonArray> parseJsonArray(const QByteArray &bytes)
{
    const QJsonDocument document = QJsonDocument::fromJson(bytes);
    return document.isArray() ? std::optional(document.array()) : std::nullopt;
}

} // namespace Orvane
