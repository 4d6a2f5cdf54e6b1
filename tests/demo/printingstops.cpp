/*
 * Leads the label printing through a missing printer, a second choice of media, a running print, a
 * failed one and the closed panel. The stops work both sides: the demo printer's plug and page
 * reports, and the store that reacts to them. Only the first stop chooses the page and presents
 * the labels, so the later ones depend on it.
 */
#include "printingstops.h"

#include "samplelabels.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "printing/labelprintstore.h"

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> printingStops(Application &application, DemoPrinter &printer)
{
    LabelPrintStore &store = *application.root().labelPrinting();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, arrange] {
                             arrange();
                             return &application.window();
                         } });
    };
    add(u"printing-no-printer"_s, [&] {
        application.root().setDestination(RootStore::SidebarDestination::Collection);
        printer.pullPlug();
        LabelCombinedSet set = sampleLabelSet();
        // One more output with a profile of its own is added to the sample set, 62 by 5 in size.
        set.outputs.push_back({ .component = MiniDiscLabelComponent::CaseSpine,
            .profile
            = { .id = u"empty"_s, .area = MiniDiscLabelArea::CaseSpine, .dimensions = { 62, 5, {} } } });
        store.present(set);
        waitUntil([&] { return !store.isRefreshing(); });
    });
    add(u"printing-misfit"_s, [&] {
        printer.plugIn();
        store.refreshPrinter();
        store.setMediaIndex(1);
        waitUntil([&] { return !store.isRefreshing(); });
    });
    add(u"printing-printing"_s, [&] {
        store.setMediaIndex(0);
        // There is no wait after print(), as the picture is to show the print under way. The next
        // stop ends it by pulling the plug.
        printer.printer().setReportsPages(false);
        store.print();
    });
    add(u"printing-failed"_s, [&] {
        printer.pullPlug();
        waitUntil([&] { return !store.isPrinting(); });
    });
    add(u"printing-closed"_s, [&] {
        // Puts the printer back as it was, plugged in and reporting pages, before the panel
        // closes.
        printer.printer().setReportsPages(true);
        printer.plugIn();
        store.dismiss();
    });
    return stops;
}

} // namespace Orvane
