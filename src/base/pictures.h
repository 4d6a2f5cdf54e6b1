#pragma once

#include <QImage>

namespace Orvane {

// Decodes a picture that comes from anywhere: null when it is none, is an SVG drawing, which may name other
// files, or would take too much memory. It is turned as the camera held it, and scaled so that it lies within
// the wanted size or, with Qt::KeepAspectRatioByExpanding, covers it. Good on any thread; a large photo takes
// a while.
//   const QImage photo = readPicture(element.imageData, { 800, 600 }, Qt::KeepAspectRatio);
QImage readPicture(const QByteArray &bytes, QSize wanted, Qt::AspectRatioMode mode);

} // namespace Orvane
