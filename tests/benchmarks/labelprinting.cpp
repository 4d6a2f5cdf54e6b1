/*
 * Times the making of print jobs from a sample label set, for one printer model and the first
 * media profile that its catalogue entry lists.
 */
#include "benchmarks.h"

#include "printing/labelprintservice.h"
#include "samplelabels.h"

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

void labelPrinting()
{
    LabelPrintOrder order { .set = sampleLabelSet(), .printer = LabelPrinterCatalog::brotherQL560() };
    order.media = order.printer.mediaProfiles.front();
    const PrintLog log(u"BENCHMARK"_s);
    measure(u"draw and rasterise a set of four labels"_s, 100, [&] { makeLabelPrintJobs(order, log); });
}

} // namespace Orvane::Benchmarks
