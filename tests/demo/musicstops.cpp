/*
 * Builds the tour's stops for the music library and for the audio file check. Nothing happens
 * while the list is built; each stop acts when the tour calls it, and waits until the library has
 * caught up before it returns the window to be pictured. The stops share one store and leave their
 * state behind, so they count on their order: the library is emptied, filled again, browsed,
 * searched and shown with its search cleared.
 */
#include "musicstops.h"

#include "demomusic.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "music/musiclibrarystore.h"
#include "music/musicscreen.h"
#include "transfer/transferstore.h"
#include "music/audiofilecheckstore.h"

#include <QStandardPaths>

namespace Orvane {

using namespace Qt::StringLiterals;

std::vector<Tour::Stop> musicStops(Application &application)
{
    MusicLibraryStore &store = *application.root().music();
    std::vector<Tour::Stop> stops;
    // The name and the function are copied into the stop, because both parameters are gone by the
    // time the tour calls it. An error left by an earlier stop is cleared before the arrangement,
    // so that one raised by the arrangement itself stays visible.
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Music);
                             store.setErrorMessage({});
                             arrange();
                             return &application.window();
                         } });
    };

    add(u"music-empty"_s, [&] {
        // The demo begins with its music.
        waitUntil([&] { return store.sources()->count() > 0 && !store.isScanning(); });
        // Sources are taken away only once the first scan is over, so that it cannot bring tracks
        // into a library that is meant to be empty.
        for (const MediaSource &source : store.sources()->sources())
            store.removeSource(source.id);
        waitUntil([&] { return store.sources()->count() == 0 && !store.isScanning() && store.isEmpty(); });
    });
    add(u"music-tracks"_s, [&] {
        addDemoMusic(store);
        waitUntil([&] { return store.tracks()->count() > 0 && !store.isScanning(); });
        store.tracks()->choose(2, {});
        store.tracks()->choose(5, Qt::ShiftModifier);
    });
    add(u"music-albums"_s, [&] {
        store.setBrowseMode(MusicBrowseMode::Albums);
        waitUntil([&] { return store.albums()->count() > 0; });
        // front() needs at least one album, hence the wait before it. The album chosen here is the
        // one that the next two stops ask for with selectedAlbumKey().
        store.selectAlbum(store.albums()->albums().front().key);
        waitUntil([&] { return store.selectedAlbumDetails().has_value(); });
    });
    add(u"music-album-to-transfer"_s, [&] {
        const TransferStore &transfer = *application.root().transfer();
        store.transferAlbum(store.selectedAlbumKey());
        waitUntil([&] { return !transfer.isAnalyzing() && !transfer.tracks().isEmpty(); });
    });
    add(u"music-album-tracks"_s, [&] {
        TransferStore &transfer = *application.root().transfer();
        // The list is asked for its first track anew in each round, since every removal changes
        // it. It undoes what the stop before put there.
        while (!transfer.tracks().isEmpty())
            transfer.remove(transfer.tracks().first().id);
        store.showAlbum(store.selectedAlbumKey());
        waitUntil(
            [&] { return qint64(store.tracks()->count()) == store.selectedAlbumDetails()->trackCount; });
    });
    add(u"music-artists"_s, [&] {
        store.setBrowseMode(MusicBrowseMode::Artists);
        waitUntil([&] { return store.artists()->count() > 0; });
    });
    add(u"music-search-without-result"_s, [&] {
        store.setBrowseMode(MusicBrowseMode::Tracks);
        store.setSearchText(u"Polka"_s);
        // The sources are still there, so isEmpty() speaks of what the search leaves over. The
        // text stays until the next stop clears it.
        waitUntil([&] { return store.isEmpty(); });
    });
    add(u"music-sources-at-top"_s, [&] {
        application.root().musicPreferences()->setSourceDisplayIndex(int(MusicSourceDisplay::Both));
        store.setSearchText({});
        waitUntil([&] { return !store.isEmpty(); });
    });
    // These stops open a window of their own and leave the main window's page alone. They bring
    // their own two sizes in place of the default ones, and the tour closes the window after its
    // pictures.
    const auto addCheck = [&](const QString &name, bool checks) {
        stops.push_back({ name,
            [&application, checks] {
                QQuickWindow *window = openMenuWindow(application, "audioFileCheck");
                auto *check = window->findChild<AudioFileCheckStore *>();
                if (checks) {
                    check->checkFolder(
                        QUrl::fromLocalFile(QStandardPaths::writableLocation(QStandardPaths::MusicLocation)));
                    waitUntil([&] { return !check->isChecking(); });
                }
                return window;
            },
            { { 820, 500 }, { 1200, 700 } } });
    };
    addCheck(u"music-check-empty"_s, false);
    addCheck(u"music-check"_s, true);
    return stops;
}

} // namespace Orvane
