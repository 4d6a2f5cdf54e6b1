#pragma once

#include "brotherql560transport.h"
#include "labelprintercatalog.h"

#include "labels/labelartwork.h"

namespace Orvane {

// Everything that a print needs, as it was when it was ordered.
struct LabelPrintOrder
{
    // Labels without elements are left out. The gap counts on continuous tape.
    LabelCombinedSet set;
    LabelPrinterProfile printer;
    PrinterMediaProfile media;
    BrotherQL560USBDevice destination;
};

// Draws the labels and makes the printer's pages of them: one strip on continuous tape, else a page for each.
// Throws a LabelPrintError before anything is printed when one label can't be.
std::vector<BrotherQL560RasterJob> makeLabelPrintJobs(const LabelPrintOrder &order, const PrintLog &log);

// Returns once everything is printed. Blocks; for the queue of the transport.
void printLabelSet(
    BrotherQL560USBTransport &transport, const LabelPrintOrder &order, const std::stop_token &stop);

} // namespace Orvane
