#pragma once

#include <QByteArray>

namespace Orvane {

// The SVG picture without what it would load from other files: Qt's reader opens any that a picture names.
// Bitmaps within it stay. Empty for what is no SVG picture.
QByteArray embeddedSvg(const QByteArray &bytes);

} // namespace Orvane
