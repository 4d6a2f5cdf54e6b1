/*
 * Builds the tour stops for the collection, from the empty list through table, covers, search and
 * editor to the question before a removal. A stop first puts the screen back to a plain table
 * without editor, question, error or search, then arranges its own state. The discs themselves
 * stay from stop to stop: the first stop removes them, the second adds the demo discs, and the
 * later ones rely on those.
 */
#include "collectionstops.h"

#include "democollection.h"

#include "app/application.h"
#include "app/rootstore.h"
#include "library/disclibrarystore.h"
#include "collection/disceditor.h"

#include <QQuickItem>
#include <QTimer>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Needs the collection on screen, so the destination is set before this is called.
void showCovers(Application &application, bool covers)
{
    screenItem(application, "CollectionView")->setProperty("layout", covers ? 1 : 0);
}

// The row counts in the list as it stands now; the selection itself is kept by ID.
void select(DiscLibraryStore &store, int row)
{
    const DiscListModel &discs = *store.discs();
    store.setSelectedDiscID(discs.data(discs.index(row), DiscListModel::DiscID).toString());
}

} // namespace

std::vector<Tour::Stop> collectionStops(Application &application)
{
    DiscLibraryStore &store = *application.root().collection();
    std::vector<Tour::Stop> stops;
    const auto add = [&](const QString &name, std::function<void()> arrange) {
        stops.push_back({ name, [&application, &store, arrange] {
                             application.root().setDestination(RootStore::SidebarDestination::Collection);
                             store.cancelEditing();
                             store.cancelDeletion();
                             // A closed editor goes at once, so that only the next one is found.
                             QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
                             store.setErrorMessage({});
                             store.setSearchText({});
                             showCovers(application, false);
                             arrange();
                             return &application.window();
                         } });
    };

    add(u"collection-empty"_s, [&] {
        while (store.discs()->count() > 0) {
            select(store, 0);
            store.askForRemovalOfSelectedDisc();
            // Taken before the removal is confirmed, as the disc leaves the list later. Without
            // the wait, the next round could select the same disc again.
            const int count = store.discs()->count();
            store.confirmDeletion();
            waitUntil([&] { return store.discs()->count() < count; });
        }
    });
    add(u"collection-table"_s, [&] { addDemoDiscs(store); });
    add(u"collection-details"_s, [&] { select(store, 8); });
    add(u"collection-covers"_s, [&] {
        select(store, 1);
        showCovers(application, true);
    });
    // docs/orvane.png
    stops.back().sizes.push_back({ 1240, 780 });
    // Two of the demo discs have this artist; the word in the next stop appears nowhere in the
    // demo data.
    add(u"collection-search"_s, [&] { store.setSearchText(u"echolot"_s); });
    add(u"collection-search-without-result"_s, [&] { store.setSearchText(u"Polka"_s); });
    add(u"collection-editor-new"_s, [&] { store.newDisc(); });
    add(u"collection-editor-tracks"_s, [&] {
        select(store, 8);
        store.editSelectedDisc();
        QQuickItem *tracks = screenItem(application, "TrackDraftList");
        tracks->setProperty("currentIndex", 2);
        // The sheet scrolls to the field once it has its size.
        QTimer::singleShot(100, tracks, [tracks] {
            // The current item is looked up when the timer fires, not when it's set. With the list
            // as its context, the timer is dropped if the editor closes before.
            QMetaObject::invokeMethod(tracks->property("currentItem").value<QQuickItem *>(), "editTitle");
        });
    });
    add(u"collection-failed-save"_s, [&] {
        store.newDisc();
        auto *editor = application.window().findChild<DiscEditor *>();
        editor->setProperty("mdNumber", u"md-0001"_s);
        // The first demo disc already has this number, so the save is refused and the editor stays
        // open with its entries.
        editor->setProperty("discTitle", u"Zweite Fassung"_s);
        editor->save();
    });
    add(u"collection-removal"_s, [&] {
        select(store, 3);
        // The question is left open for the picture; the preparation of any later collection stop
        // withdraws it.
        store.askForRemovalOfSelectedDisc();
    });
    return stops;
}

} // namespace Orvane
