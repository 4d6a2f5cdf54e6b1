/*
 * Makes the tour's stops for the manufacturers' section of the settings and for the MiniDisc
 * template editor. At each of the editor's stops, addTemplates() opens its window through the
 * menu, lets the given function work on the editor found inside, and returns that window instead
 * of the main one.
 */
#include "labelstops.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "labels/minidisctemplateeditor.h"

#include <QQuickItem>
#include <QQuickWindow>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> labelStops(Application &application)
{
    std::vector<Tour::Stop> stops;
    stops.push_back({ u"labels-settings"_s, [&application] {
                         application.root().setDestination(RootStore::SidebarDestination::Settings);
                         QQuickWindow &window = application.window();
                         QQuickItem *section = screenItem(application, "ManufacturerSettings");
                         // The section's y stays 0 until the page is laid out, and scrolling by it
                         // before that would leave the page at the top.
                         waitUntil([&] { return section->y() > 0; });
                         QQuickItem *page = section->parentItem();
                         // Climbs from the section to the flickable around it, which is the item
                         // that has contentY. The section must lie inside one.
                         while (!page->inherits("QQuickFlickable"))
                             page = page->parentItem();
                         page->setProperty("contentY", section->y());
                         return &window;
                     } });

    const auto addTemplates = [&](const QString &name, auto arrange) {
        stops.push_back({ name,
            [&application, arrange] {
                QQuickWindow *window = openMenuWindow(application, "miniDiscTemplates");
                arrange(*window->findChild<MiniDiscTemplateEditor *>());
                return window;
            },
            { { 720, 620 } } });
    };
    addTemplates(u"labels-templates"_s, [](MiniDiscTemplateEditor &) {});
    addTemplates(u"labels-templates-saved"_s, [](MiniDiscTemplateEditor &editor) {
        for (const QString &name : { u"Flohmarktfund ohne Namen"_s, u"Rohling in Türkis"_s }) {
            editor.newTemplate();
            editor.setManufacturer(u"Hausmarke"_s);
            editor.setName(name);
            editor.saveTemplate();
        }
    });
    addTemplates(u"labels-templates-standard"_s, [](MiniDiscTemplateEditor &editor) {
        editor.editStandard();
        editor.saveTemplate();
    });
    return stops;
}

} // namespace Orvane
