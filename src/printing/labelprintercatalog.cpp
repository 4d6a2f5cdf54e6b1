/*
 * Describes the supported printer and its media in the numbers that the layout calculates with; a
 * medium's place in the list is the store's media index.
 */
#include "labelprintercatalog.h"

namespace Orvane {

using namespace Qt::StringLiterals;

LabelPrinterProfile LabelPrinterCatalog::brotherQL560()
{
    // Margin plus printable width must not exceed the head's 720 dots, or the layout refuses the
    // medium: 408 + 306 = 714.
    return { .id = u"brother-ql-560"_s,
        .manufacturer = u"Brother"_s,
        .model = u"QL-560"_s,
        .dpi = 300,
        .maximumMediaWidthMM = 62,
        .maximumPrintableWidthMM = 59,
        .minimumPrintableLengthMM = 25.4,
        .mediaProfiles = {
            { u"dk-continuous-62"_s, tr("DK-22205 Endlosetikett"), 62, {}, true, 12, 696 },
            { u"dk-continuous-29"_s, tr("DK-22210 Endlosetikett"), 29, {}, true, 408, 306 },
            { u"dk-diecut-62x100"_s, tr("DK-11202 Versandetikett"), 62, 100, false, 12, 696 },
            { u"dk-diecut-29x90"_s, tr("DK-11201 Adressetikett"), 29, 90, false, 408, 306 },
        } };
}

} // namespace Orvane
