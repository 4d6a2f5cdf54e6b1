/*
 * Follows a transfer from the empty list through warnings, a refusal and a stopped recording to a
 * finished one and its entry in the collection. The transfer store holds the tracks and the
 * progress, the recorder's store is the target, and the demo recorder sets the pace. Tracks chosen
 * in one stop are what the next ones record, so the stops build on each other.
 */
#include "transferstops.h"

#include "demorecorder.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "netmd/netmdstore.h"
#include "transfer/transferstore.h"
#include "transfer/transferscreen.h"

#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> transferStops(Application &application, DemoRecorder &demoRecorder)
{
    TransferStore &store = *application.root().transfer();
    NetMDStore &recorder = *application.root().netMD();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Transfers);
                             store.setErrorMessage({});
                             arrange();
                             return &application.window();
                         } });
    };
    // Imports one folder below the music folder and returns when its analysis is over. Stops
    // capture it by value, because the local is gone when they run.
    const auto choose = [&store](const QString &folder) {
        const QString music = QStandardPaths::writableLocation(QStandardPaths::MusicLocation);
        store.importSelection({ .paths = { music + u'/' + folder } });
        waitUntil([&] { return !store.isAnalyzing(); });
    };

    // The recorder's disc is waited for here, since the later stops start transfers to it.
    add(u"transfer-empty"_s, [&] { waitUntil([&] { return recorder.hasDisc(); }); });
    add(u"transfer-warnings"_s, [&store, choose] {
        // The longest texts.
        store.setTargetMode(TransferTargetMode::Lp4);
        choose(u"Alte Aufnahmen"_s);
    });
    add(u"transfer-refused"_s, [&] {
        store.startTransfer(recorder);
        waitUntil([&] { return !store.isTransferring(); });
    });
    add(u"transfer-ready"_s, [&store, choose] {
        store.setTargetMode(TransferTargetMode::SpStereo);
        choose(u"Pale Arcade/Low Tide Radio"_s);
    });
    add(u"transfer-recording"_s, [&] {
        store.startTransfer(recorder);
        // Goes on at 30 percent, or at once if the transfer ends early. The upload runs at its
        // normal pace here, which leaves time to take the pictures.
        waitUntil([&] { return store.progress().fraction > 0.3 || !store.isTransferring(); });
    });
    add(u"transfer-stopped"_s, [&] {
        store.cancel();
        waitUntil([&] { return !store.isTransferring(); });
    });
    add(u"transfer-finished"_s, [&] {
        // The rest is of no interest, so the upload is hurried. The pace is set back only after
        // the end, because other stops watch recordings too.
        demoRecorder.setUploadHurried(true);
        store.startTransfer(recorder);
        waitUntil([&] { return !store.isTransferring(); });
        demoRecorder.setUploadHurried(false);
    });
    add(u"transfer-catalogued"_s,
        [&] { application.root().transferScreen()->importToCollection(); });
    return stops;
}

} // namespace Orvane
