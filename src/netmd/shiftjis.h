#pragma once

#include <QByteArray>
#include <QString>

#include <optional>

// Shift-JIS as recorders mean it: code page 932, in which "\" and "~" keep their places.
namespace Orvane {

// Absent when a character has no place in it.
std::optional<QByteArray> toShiftJIS(QStringView text);
std::optional<QString> fromShiftJIS(const QByteArray &bytes);

} // namespace Orvane
