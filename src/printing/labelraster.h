#pragma once

#include "labelprintlayout.h"

#include <QByteArray>
#include <QImage>

namespace Orvane {

// Lines of dots as the printer takes them, uncompressed.
struct LabelRaster
{
    int lineCount = 0;
    QByteArray data;

    void append(const LabelRaster &other);
    void appendBlankLines(int count);
};

// The page with the drawn label on it; everything darker than the middle grey is printed.
LabelRaster rasterize(const QImage &label, const LabelPrintLayout &layout);

} // namespace Orvane
