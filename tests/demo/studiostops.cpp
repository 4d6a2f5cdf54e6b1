/*
 * Shows the Studio player stopped, playing, paused, with each page of its controls, with its album
 * sheet and with an error. The stops drive two things: the store, for playback and albums, and the
 * view itself, whose functions are called by name to open and close the sheet. Playback begun in
 * one stop is paused in the next and stopped in the last. A search without result is undone before
 * an album is played.
 */
#include "studiostops.h"

#include "demomusic.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "music/musiclibrarystore.h"
#include "studio/studiostore.h"

#include <QQuickItem>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Those that the demo begins with, unless earlier stops took them away.
void waitForAlbums(Application &application)
{
    MusicLibraryStore &music = *application.root().music();
    StudioStore &store = *application.root().studio();
    // Music is added only to a library without sources, so stops that kept theirs do not get it
    // twice.
    if (music.sources()->count() == 0)
        addDemoMusic(music);
    waitUntil([&] { return !music.isScanning() && music.statistics().albums > 0; });
    // An earlier stop searches for something that is not there, which would hide the albums here
    // too.
    store.library()->setSearchText({});
    store.library()->reloadAlbums();
    waitUntil([&] { return !store.library()->isLoading() && store.library()->albums()->count() > 0; });
}

// Plays the album whose title is too long for the display.
void play(StudioStore &store)
{
    const auto &albums = store.library()->albums()->albums();
    // Needs the albums that waitForAlbums() has loaded, this title among them.
    const auto album = std::ranges::find(
        albums, u"Musik für große Treppenhäuser"_s, [](const StudioAlbum &each) { return each.title; });
    store.library()->playAlbum(album->key);
    // Waiting past the first second makes sure that playback really moves on and has not merely
    // been asked for.
    waitUntil([&] { return store.isPlaying() && store.positionSeconds() > 1; });
}

} // namespace

std::vector<Tour::Stop> studioStops(Application &application)
{
    StudioStore &store = *application.root().studio();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Studio);
                             store.setErrorMessage({});
                             arrange();
                             return &application.window();
                         } });
    };
    // The view is looked up at each call and not once beforehand, because it has to be on show to
    // be found. The stop has chosen the Studio page by then.
    const auto callView = [&](const char *function) {
        QMetaObject::invokeMethod(screenItem(application, "StudioView"), function);
    };

    add(u"studio-stopped"_s, [] {});
    add(u"studio-sheet-without-result"_s, [=, &store] {
        callView("openLibrary");
        store.library()->setSearchText(u"Polka"_s);
        waitUntil([&] { return !store.library()->isLoading() && store.library()->albums()->count() == 0; });
    });
    add(u"studio-playing"_s, [=, &application, &store] {
        callView("closeLibrary");
        waitForAlbums(application);
        play(store);
    });
    // The whole rack.
    stops.back().sizes.push_back({ 1240, 1320 });
    // With the next title, which fits and stands still, so that the pictures need no waiting.
    add(u"studio-paused"_s, [&] {
        store.next();
        waitUntil([&] { return store.currentTitle() == u"Absatz"_s && store.isPlaying(); });
        store.togglePlayPause();
        // The meter sinks for a while after the pause, and a moving one would keep two pictures
        // from being alike.
        waitUntil([&] { return store.leftMeter() < 0.01; });
    });
    // The place in this list is the number given to the display: "analyzer" is page 0 and "preset"
    // is page 5. The order must match the display's own pages.
    constexpr std::array pages { "analyzer", "equalizer", "parametric", "tone", "filter", "preset" };
    for (int page = 0; page < int(pages.size()); ++page) {
        add(u"studio-"_s + QLatin1StringView(pages.at(size_t(page))), [=, &application] {
            QQuickItem *display = screenItem(application, "StudioDSPDisplay");
            display->setProperty("showsControls", true);
            display->setProperty("controlPage", page);
        });
        // Takes the place of the default sizes, so each page gets a single tall picture.
        stops.back().sizes = { { 980, 1320 } };
    }
    add(u"studio-sheet"_s, [=, &store] {
        callView("openLibrary");
        store.library()->selectAlbum(store.library()->albums()->albums().front().key);
        waitUntil([&] { return store.library()->hasReadTracks(); });
    });
    add(u"studio-failure"_s, [=, &store] {
        callView("closeLibrary");
        store.stop();
        // Set after the stop's own clearing of the message, and after stop(), so that it is the
        // last word.
        store.setErrorMessage(u"Die Audiodatei ist nicht verfügbar oder kann nicht gelesen werden."_s);
    });
    return stops;
}

} // namespace Orvane
