#pragma once

#include <QByteArray>
#include <QJsonArray>
#include <QJsonObject>
#include <QJsonValue>
#include <QStringView>

#include <optional>

// Readers for values from outside: what is not exactly of the wanted kind is absent, never 0 or "".
namespace Orvane {

// Digits 0 to 9 with an optional minus; no blanks, plus sign, grouping or other scripts' digits.
std::optional<qint64> parseInteger(QStringView text);

// The same for what people type and tag: "+7" is a number too.
std::optional<qint64> parseSignedInteger(QStringView text);

// A finite number with a point, as JSON writes it.
std::optional<double> parseNumber(QStringView text);

// For "object["year"_L1]": the value when it has the wanted type, a whole number for jsonInteger.
std::optional<qint64> jsonInteger(const QJsonValue &value);
std::optional<double> jsonNumber(const QJsonValue &value);
std::optional<QString> jsonText(const QJsonValue &value);
std::optional<bool> jsonFlag(const QJsonValue &value);
std::optional<QJsonObject> jsonObject(const QJsonValue &value);
std::optional<QJsonArray> jsonArray(const QJsonValue &value);

// A whole document.
std::optional<QJsonObject> parseJsonObject(const QByteArray &bytes);
std::optional<QJsonArray> parseJsonArray(const QByteArray &bytes);

} // namespace Orvane
