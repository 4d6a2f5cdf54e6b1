/*
 * Makes the label designer's stops for the tour, from an empty designer to a design that is kept
 * when another disc's labels are asked for. add() wraps each arrangement so that it runs when the
 * tour gets there, and the stop then returns the main window. The stops share one designer and
 * build on each other, so they must run in this order.
 */
#include "designerstops.h"

#include "samplelabels.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "labelstudio/labelstudioscreen.h"
#include "library/disclibrarystore.h"

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> designerStops(Application &application)
{
    RootStore &root = application.root();
    LabelStudioScreen &screen = *root.labelStudio();
    LabelDesignerStore &designer = *root.labelDesigner();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, arrange] {
                             arrange();
                             return &application.window();
                         } });
    };
    add(u"designer-empty"_s, [&] {
        waitUntil([&] { return !designer.isReading(); });
        root.setDestination(RootStore::SidebarDestination::LabelStudio);
    });
    add(u"designer-disc"_s, [&] {
        root.collection()->setSelectedDiscID(root.collection()->discs()->discs().front()->id);
        root.collection()->requestLabelsForSelectedDisc();
        const LabelCombinedSet sample = sampleLabelSet();
        // The first sample label is shown, whatever the request for the disc laid out, and its
        // last element is selected.
        designer.setElements(sample.outputs.front().elements);
        designer.selectElement(designer.elements().back().id);
    });
    add(u"designer-symbol"_s, [&] { screen.tools()->add(LabelElementTools::Symbol); });
    add(u"designer-closeup"_s, [&] { designer.setZoom(2.5); });
    add(u"designer-saved"_s, [&] {
        designer.setZoom(1);
        screen.saveLabelSetAsNew();
        waitUntil([&] { return !designer.statusMessage().isEmpty(); });
    });
    add(u"designer-question"_s, [&] {
        designer.setStatusMessage({});
        // The frame changes the saved design, so the request for the last disc's labels meets
        // unsaved work. The next stop settles it with keepDesign().
        screen.tools()->add(LabelElementTools::Frame);
        root.collection()->setSelectedDiscID(root.collection()->discs()->discs().back()->id);
        root.collection()->requestLabelsForSelectedDisc();
    });
    add(u"designer-kept"_s, [&] { screen.keepDesign(); });
    return stops;
}

} // namespace Orvane
