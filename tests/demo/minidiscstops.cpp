/*
 * Makes the tour's stops for the MiniDisc screen by acting on the simulated recorder and, where
 * that takes time, waiting until the store has noticed. Before each arrangement, add() cancels a
 * pending deletion and switches to the MiniDisc screen; afterwards it returns the main window. The
 * order matters: the stops pull plugs, refuse access and add a second recorder, and later ones
 * start from what earlier ones left.
 */
#include "minidiscstops.h"

#include "demorecorder.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "library/disclibrarystore.h"
#include "netmd/netmdstore.h"
#include "netmd/minidiscscreen.h"

#include <QQuickItem>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> miniDiscStops(Application &application, DemoRecorder &recorder)
{
    NetMDStore &store = *application.root().netMD();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, arrange] {
                             application.root().collection()->cancelDeletion();
                             application.root().setDestination(RootStore::SidebarDestination::MiniDisc);
                             arrange();
                             return &application.window();
                         } });
    };
    const auto waitForState = [&store](NetMDConnectionState::Kind kind) {
        waitUntil([&] { return store.status().connectionState.kind == kind; });
    };
    const auto read = [&store, &recorder](int disc) {
        // Waits twice: for an earlier reading to end before the disc is changed, and for this one
        // to end before the picture.
        waitUntil([&] { return store.canRead(); });
        recorder.insertDisc(disc);
        store.readDisc();
        waitUntil([&] { return store.canRead(); });
    };

    // read is captured by copy, since the local one is gone when the tour runs the stop.
    add(u"minidisc"_s, [&, read] { read(0); });
    add(u"minidisc-erase"_s, [&] { application.root().miniDiscScreen()->askForErasure(); });
    // Another disc closes their sheets.
    add(u"minidisc-rename"_s, [&] {
        application.root().miniDiscScreen()->dismissQuestions();
        QMetaObject::invokeMethod(screenItem(application, "DiscTrackList"), "renameRequested", Q_ARG(int, 3));
    });
    add(u"minidisc-long"_s, [read] { read(1); });
    add(u"minidisc-group"_s, [&] {
        QMetaObject::invokeMethod(screenItem(application, "DiscTrackList"), "groupRequested", Q_ARG(int, 3));
    });
    add(u"minidisc-protected"_s, [&, read] { read(2); });
    add(u"minidisc-empty"_s, [&, read] { read(3); });
    add(u"minidisc-missing"_s, [&] {
        recorder.ejectDisc();
        store.readDisc();
        waitUntil([&] { return store.canRead(); });
    });
    add(u"minidisc-no-recorder"_s, [&, waitForState] {
        recorder.pullPlug();
        waitForState(NetMDConnectionState::NoDevice);
    });
    add(u"minidisc-no-access"_s, [&] {
        // Refused before the recorder is plugged in, so that the first try to open it already
        // fails.
        recorder.setAccessible(false);
        recorder.plugIn();
        waitUntil([&] { return store.lacksPermission(); });
    });
    add(u"minidisc-several"_s, [&, waitForState] {
        recorder.setAccessible(true);
        // The first recorder is still plugged in from the stop before, so this makes two.
        recorder.plugInSecondRecorder();
        waitForState(NetMDConnectionState::MultipleDevices);
    });
    add(u"minidisc-reading"_s, [&] {
        // Slow answers and the disc with 40 tracks leave time to catch the reading under way, just
        // past a fifth.
        recorder.setHurried(false);
        recorder.insertDisc(1);
        recorder.pullSecondRecorder();
        waitUntil([&] { return store.readProgress() > 0.2; });
    });
    add(u"minidisc-again"_s, [&, read] {
        recorder.setHurried(true);
        read(0);
    });
    return stops;
}

} // namespace Orvane
