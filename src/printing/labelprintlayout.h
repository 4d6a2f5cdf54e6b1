#pragma once

#include "labelprintercatalog.h"

#include "labels/labelprofile.h"

#include <QSize>

namespace Orvane {

// How a label lies on a medium.
struct LabelPrintLayout
{
    PrinterMediaProfile media;
    // Turned by a quarter, so that its height runs across the tape.
    bool isRotated = false;
    // Along the tape.
    double pageLengthMM = 0;

    // The label's measures in the printer's dots, before it is turned.
    QSize dots;
    int linesOfPage = 0;
    // Where the label begins on the print head and on the page.
    int left = 0;
    int top = 0;
};

// The width of the print head.
inline constexpr int printHeadDots = 720;

int dotsFor(double millimetres, const LabelPrinterProfile &printer);

// Throws a LabelPrintError when the label can't be printed on the medium. The pages of a strip are as long as
// their labels; others have at least the length that the printer can cut.
LabelPrintLayout labelPrintLayout(const MiniDiscLabelProfile &label, const PrinterMediaProfile &media,
    const LabelPrinterProfile &printer, bool isPartOfStrip);

} // namespace Orvane
