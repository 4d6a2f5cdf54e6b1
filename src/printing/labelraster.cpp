/*
 * Turns a label's image into the printer's raster lines, each a 3-byte command and 90 bytes of
 * dots. rasterize starts from a blank page and sets bits in it, and the print service joins such
 * pages into strips.
 */
#include "labelraster.h"

#include <QTransform>

namespace Orvane {

namespace {

constexpr int bytesPerLine = printHeadDots / 8;
// "Graphics", and how many bytes of it follow.
constexpr char lineCommand[] { 0x67, 0x00, bytesPerLine };
constexpr int darkestUnprintedGrey = 128;

} // namespace

void LabelRaster::append(const LabelRaster &other)
{
    lineCount += other.lineCount;
    data += other.data;
}

void LabelRaster::appendBlankLines(int count)
{
    for (int line = 0; line < count; ++line) {
        // Blank lines carry the command too, so a page needs only its dots filled in.
        data.append(lineCommand, sizeof lineCommand);
        data.append(bytesPerLine, '\0');
    }
    lineCount += count;
}

LabelRaster rasterize(const QImage &label, const LabelPrintLayout &layout)
{
    QImage placed = label.convertToFormat(QImage::Format_RGB32);
    // Scaling comes before turning because layout.dots holds the unturned size.
    if (placed.size() != layout.dots)
        placed = placed.scaled(layout.dots, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    if (layout.isRotated)
        placed = placed.transformed(QTransform().rotate(-90));

    LabelRaster page;
    page.appendBlankLines(layout.linesOfPage);
    constexpr qsizetype lineSize = sizeof lineCommand + bytesPerLine;
    for (int y = 0; y < placed.height(); ++y) {
        char *line = page.data.data() + (layout.top + y) * lineSize + sizeof lineCommand;
        const auto *pixels = reinterpret_cast<const QRgb *>(placed.constScanLine(y));
        for (int x = 0; x < placed.width(); ++x) {
            // Qt's own grey would let pure red vanish.
            if (qGray(pixels[x]) >= darkestUnprintedGrey)
                continue;
            // The print head looks at the tape from the other side.
            const int dot = printHeadDots - 1 - (layout.left + x);
            // The highest bit is the first dot. With left 12 and x 0, dot is 707: byte 88, bit
            // 0x80 >> 3 = 0x10.
            line[dot / 8] |= char(0x80 >> dot % 8);
        }
    }
    return page;
}

} // namespace Orvane
