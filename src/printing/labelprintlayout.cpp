/*
 * Decides whether a label fits a medium at its true size, whether it must be turned, and where its
 * dots land on the print head and the page. labelPrintLayout checks the medium, picks the
 * direction in millimetres, then works out the position in dots. The store calls it to warn early
 * and the print service to place the raster, so both apply the same rules.
 */
#include "labelprintlayout.h"

#include "labelprinterror.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

namespace {

constexpr double millimetresPerInch = 25.4;

bool isUsable(const PrinterMediaProfile &media, const LabelPrinterProfile &printer)
{
    return media.widthMM <= printer.maximumMediaWidthMM && media.rasterLeftMarginDots >= 0
        && media.printableWidthDots >= 1
        && media.rasterLeftMarginDots + media.printableWidthDots <= printHeadDots
        && (media.isContinuous || media.lengthMM);
}

// Whether the label has to be turned to fit.
bool isTurned(
    const MiniDiscLabelProfile &label, const PrinterMediaProfile &media, const LabelPrinterProfile &printer)
{
    const auto [width, height, cornerRadius] = label.dimensions;
    const auto fitsAlong
        = [&media](double length) { return media.isContinuous || length <= media.lengthMM.value_or(0); };
    // A spine may reach over the edge of what can be printed.
    if (isSpine(label.area)) {
        // A spine is measured against the full width of the tape, not the printable one, and is
        // never turned.
        if (width <= std::min(media.widthMM, printer.maximumMediaWidthMM) && fitsAlong(height))
            return false;
        throw LabelPrintError::labelDoesNotFit(media.name);
    }
    // 696 dots at 300 dpi make 58.9 mm, less than the 62 mm of the tape.
    const double printableWidth = media.printableWidthDots * millimetresPerInch / printer.dpi;
    if (width <= printableWidth && fitsAlong(height))
        return false;
    // Tried second, so a label that fits both ways stays unturned.
    if (height <= printableWidth && fitsAlong(width))
        return true;
    throw LabelPrintError::labelDoesNotFit(media.name);
}

} // namespace

int dotsFor(double millimetres, const LabelPrinterProfile &printer)
{
    // 25.4 mm gives 300 dots, 62 mm gives 732.
    return int(std::llround(millimetres / millimetresPerInch * printer.dpi));
}

// A 29 mm spine (343 dots) on 29 mm tape shows why left is clamped: centring gives (816 + 306 -
// 343) / 2 = 389, which would end at dot 732, so it moves to 720 - 343 = 377.
LabelPrintLayout labelPrintLayout(const MiniDiscLabelProfile &label, const PrinterMediaProfile &media,
    const LabelPrinterProfile &printer, bool isPartOfStrip)
{
    if (!isUsable(media, printer))
        throw LabelPrintError::unsupportedMedium();
    LabelPrintLayout layout { .media = media, .isRotated = isTurned(label, media, printer) };
    const LabelDimensions &size = label.dimensions;
    if (std::max(size.widthMM, size.heightMM) > longestLabelSideMM)
        throw LabelPrintError::renderingFailed();
    const double along = layout.isRotated ? size.widthMM : size.heightMM;
    // isUsable has made sure that a die-cut medium has a length.
    if (!media.isContinuous)
        layout.pageLengthMM = *media.lengthMM;
    else
        layout.pageLengthMM = isPartOfStrip ? along : std::max(along, printer.minimumPrintableLengthMM);

    layout.dots = { dotsFor(size.widthMM, printer), dotsFor(size.heightMM, printer) };
    if (isSpine(label.area))
        layout.dots.setWidth(std::min(layout.dots.width(), printHeadDots));
    const QSize placed = layout.isRotated ? layout.dots.transposed() : layout.dots;
    layout.linesOfPage = dotsFor(layout.pageLengthMM, printer);
    const int room = isSpine(label.area) ? printHeadDots : media.printableWidthDots;
    if (placed.isEmpty() || layout.linesOfPage <= 0)
        throw LabelPrintError::renderingFailed();
    // rasterize writes to the page without checking bounds and relies on these limits.
    if (placed.width() > room || placed.height() > layout.linesOfPage)
        throw LabelPrintError::labelDoesNotFit(media.name);
    // In the middle of the tape, which need not lie in the middle of the print head.
    layout.left = std::min(
        std::max((2 * media.rasterLeftMarginDots + media.printableWidthDots - placed.width()) / 2, 0),
        printHeadDots - placed.width());
    // The odd spare line comes first.
    layout.top = (layout.linesOfPage - placed.height() + 1) / 2;
    return layout;
}

} // namespace Orvane
