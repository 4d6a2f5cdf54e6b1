/*
 * Takes the CD ripper from a recognised disc through its metadata, a rip and a cancelled rip to an
 * unknown disc, an empty drive and a refused one. The stops change the demo drive and then wait
 * for the store to notice. Releases, destination and the running rip carry over from one stop to
 * the next, so the order matters.
 */
#include "ripperstops.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "ripper/cdripperstore.h"

#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> ripperStops(Application &application, DemoDrive &drive)
{
    CDRipperStore &store = *application.root().cdRipper();
    RipperMetadata &metadata = *store.metadata();
    ManualMetadataSearch &search = *store.manualSearch();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::CDRipper);
                             store.setErrorMessage({});
                             arrange();
                             return &application.window();
                         } });
    };
    // The disc is waited for first and the metadata search second, since a search for a disc not
    // yet read may not have begun. The stops below capture this function by value, because it is a
    // local that ends with ripperStops().
    const auto waitForDisc = [&store, &metadata](bool isThere) {
        waitUntil([&] { return store.hasDisc() == isThere && !store.isRefreshing(); });
        waitUntil([&] { return !metadata.isSearching(); });
    };

    add(u"ripper"_s, [waitForDisc] { waitForDisc(true); });
    add(u"ripper-results"_s, [&] {
        metadata.showResultsOrSearch();
        // Relies on the releases found while the stop before waited for the search; front() needs
        // at least one.
        metadata.selectRelease(metadata.releases()->releases().front().id);
        waitUntil([&] { return !metadata.isLoadingCover(); });
    });
    add(u"ripper-search"_s, [&] {
        metadata.setProperty("isResultsPresented", false);
        search.present();
        search.search();
        waitUntil([&] { return !search.property("isSearching").toBool(); });
        search.selectRelease(search.results()->releases().front().id);
        waitUntil([&] {
            return !search.property("isLoadingMedia").toBool() && !search.property("isLoadingCover").toBool();
        });
    });
    add(u"ripper-applied"_s, [&] {
        search.dismiss();
        metadata.applySelectedRelease();
        // The next stop rips into this folder.
        store.setDestination(
            QUrl::fromLocalFile(QStandardPaths::writableLocation(QStandardPaths::MusicLocation)));
    });
    add(u"ripper-ripping"_s, [&] {
        store.setUsesAdvancedFLACCompression(true);
        store.startRip();
        // The second condition lets a rip that ends early go on to its picture at once, instead of
        // using up the whole waiting time.
        waitUntil([&] { return store.progress().completedTracks > 0 || !store.isRipping(); });
    });
    add(u"ripper-cancelled"_s, [&] {
        store.cancelRip();
        waitUntil([&] { return !store.isRipping(); });
    });
    add(u"ripper-unknown"_s, [&, waitForDisc] {
        drive.eject();
        // The empty drive has to be seen before the next disc goes in. Otherwise the wait for a
        // disc could be met by the old one.
        waitForDisc(false);
        drive.insertUnknownDisc();
        waitForDisc(true);
    });
    add(u"ripper-empty"_s, [&, waitForDisc] {
        drive.eject();
        waitForDisc(false);
    });
    add(u"ripper-no-access"_s, [&] {
        // Access is taken away before the album goes in, so that the first look at it is already
        // refused.
        drive.setAccessible(false);
        drive.insertAlbum();
        waitUntil([&] { return store.isAccessDenied(); });
    });
    add(u"ripper-again"_s, [&, waitForDisc] {
        drive.setAccessible(true);
        store.refresh();
        waitForDisc(true);
    });
    return stops;
}

} // namespace Orvane
