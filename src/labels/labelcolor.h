#pragma once

#include <QColor>

namespace Orvane {

// Colours as labels store them: "#RRGGBB", or "#RRGGBBAA" with the alpha last, where Qt writes it first.
// What can't be read is black.
QColor labelColor(const QString &text);
QString labelColorText(const QColor &color);

} // namespace Orvane
