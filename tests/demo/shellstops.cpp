/*
 * Shows the settings page at three heights, an available update and the windows of the help menu.
 * A small web server inside the demo answers the update check, and publishing another version
 * changes what the next check finds. The stops for the windows share one helper, which first
 * dismisses the result of that check. Messages and reports set by one stop are cleared by a later
 * one.
 */
#include "shellstops.h"

#include "app/application.h"
#include "app/programstore.h"
#include "app/rootstore.h"
#include "base/program.h"
#include "base/publisher.h"
#include "updates/manualupdatecheck.h"

#include <QJsonDocument>
#include <QJsonObject>
#include <QQuickItem>
#include <QQuickWindow>

namespace Orvane {

using namespace Qt::StringLiterals;

DemoUpdates::DemoUpdates()
{
    publish(Program::version());
    // The address reaches the update check through the environment, so this object has to exist
    // before the variable is read and has to live as long as updates are asked for.
    qputenv("ORVANE_UPDATE_MANIFEST_URL", m_server.address(u"/latest.json"_s).toUtf8());
}

void DemoUpdates::publish(const QString &version)
{
    const QJsonObject manifest { { u"version"_s, version }, { u"build"_s, 1 }, { u"milestone"_s, u"Demo"_s },
        { u"filename"_s, u"Orvane.zip"_s }, { u"sha256"_s, QString(64, u'0') } };
    // Replaces the earlier answer under the same path, so the address stays valid and the next
    // request gets the new version.
    m_server.answers["/latest.json"] = { "200 OK", {}, QJsonDocument(manifest).toJson() };
}

namespace {

// To what stands lower on the settings page.
void scroll(QQuickWindow &window, double share)
{
    // The page is found from inside: from the parent of the update check upwards through the items
    // around it, to whatever can be flicked. The settings must therefore be on show before this is
    // called.
    const auto *section = window.findChild<ManualUpdateCheck *>()->parent();
    for (auto *item = qobject_cast<const QQuickItem *>(section); item; item = item->parentItem()) {
        if (!item->inherits("QQuickFlickable"))
            continue;
        auto *page = const_cast<QQuickItem *>(item);
        const auto hidden = [page] { return page->property("contentHeight").toDouble() - page->height(); };
        // Texts that wrap make it longer, one after the other.
        double last = 0;
        // exchange() hands back the height seen at the previous look and stores the present one,
        // so the wait ends when two looks in a row agree on a height above zero. The page has to
        // be longer than its frame for that. With a content of 1400 in a frame of 640, 760 are
        // hidden, and a share of 0.5 scrolls to 380.
        waitUntil([&] { return std::exchange(last, hidden()) == hidden() && last > 0; });
        page->setProperty("contentY", hidden() * share);
    }
}

} // namespace

std::vector<Tour::Stop> shellStops(Application &application, DemoUpdates &updates)
{
    QQuickWindow &window = application.window();
    std::vector<Tour::Stop> stops;
    const auto addSettings = [&](const QString &name, double share) {
        stops.push_back({ name, [&application, &window, share] {
                             application.program().diagnostics()->chooseParticipation(true);
                             application.root().setDestination(RootStore::SidebarDestination::Settings);
                             scroll(window, share);
                             return &window;
                         } });
    };
    addSettings(u"shell-settings"_s, 0);
    addSettings(u"shell-settings-middle"_s, 0.5);
    addSettings(u"shell-settings-end"_s, 1);
    stops.push_back({ u"shell-update-available"_s, [&] {
                         updates.publish(u"1.1.0"_s);
                         // The newer version is published before the check, which waits for the
                         // answer's text to appear.
                         auto *check = window.findChild<ManualUpdateCheck *>();
                         check->check();
                         waitUntil([&] { return !check->text().isEmpty(); });
                         return &window;
                     } });

    const auto addWindow = [&](const QString &name, const char *holder, const QSize &smallest, auto arrange) {
        stops.push_back({ name,
            [&application, holder, arrange] {
                // The check exists only while its page does, so it may not be found.
                if (auto *check = application.window().findChild<ManualUpdateCheck *>())
                    check->dismiss();
                QQuickWindow *opened = openMenuWindow(application, holder);
                arrange(opened);
                return opened;
            },
            { smallest } });
    };
    const auto leave = [](QQuickWindow *) {};
    addWindow(u"shell-about"_s, "about", { 520, 560 }, leave);
    addWindow(u"shell-about-report"_s, "about", { 520, 560 }, [&application](QQuickWindow *) {
        application.program().diagnostics()->prepareReport(u"about"_s);
        waitUntil([&] { return application.program().diagnostics()->preparedReport().exists(); });
    });
    addWindow(u"shell-about-report-by-hand"_s, "about", { 520, 560 }, [&application](QQuickWindow *) {
        // The text is translated in the store's own context, so that it finds the store's
        // translation. It is set by hand, without a report that has to fail first.
        const QString text = BetaDiagnosticsStore::tr(
            "Das Diagnosepaket wurde erstellt. Bitte sende die ZIP-Datei manuell an %1.");
        application.program().diagnostics()->setFallbackMessage(text.arg(Publisher::supportEmailAddress));
    });
    addWindow(u"shell-changelog"_s, "changelog", { 520, 440 }, [&application](QQuickWindow *) {
        // The two stops before left a message and a report behind.
        application.program().diagnostics()->setFallbackMessage({});
        application.program().diagnostics()->dismissReport();
    });
    addWindow(u"shell-licenses"_s, "licenses", { 560, 360 }, leave);
    return stops;
}

} // namespace Orvane
