/*
 * Shows the music screen in a real window and works it with simulated clicks and keys, then reads
 * the effect from the store and the screen object. Database, store, screen and view are built once
 * and shared, so each test finds what the one before left behind and chooses the browse mode or
 * tab it needs. Items are found by their kind and visible text, and clicked at their middle. After
 * a model has filled, short waits give the view time to lay out its items.
 */
#include "base/files.h"
#include "music/musicscreen.h"
#include "ui/look.h"

#include <QQuickItem>
#include <QQuickView>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The screen as the user's mouse and keys find it: two albums of 12 tracks.
class TestMusicView : public QObject
{
    Q_OBJECT

private:
    // A visible item by its kind and text.
    static QQuickItem *findBelow(const QQuickItem *parent, const char *type, const QString &text)
    {
        // Searches depth first and returns the first match. An invisible item is skipped with
        // everything below it. Items without width don't match, but their children are still
        // searched.
        for (QQuickItem *each : parent->childItems()) {
            if (!each->isVisible())
                continue;
            if (each->width() > 0 && each->inherits(type)
                && (each->property("text") == text || each->property("title") == text))
                return each;
            if (QQuickItem *found = findBelow(each, type, text))
                return found;
        }
        return nullptr;
    }

    QQuickItem *item(const char *type, const QString &text) const
    {
        QQuickItem *found = findBelow(m_view->rootObject(), type, text);
        // Ends the whole run, since the callers use the item without asking whether there is one.
        if (!found)
            qFatal("There is no %s", qPrintable(text));
        return found;
    }

    static QPoint middle(const QQuickItem *item)
    {
        // Mouse events go to the window, so the position is converted from the item's own
        // coordinates to the scene's.
        return item->mapToScene(QPointF(item->width() / 2, item->height() / 2)).toPoint();
    }

    void press(int key, Qt::KeyboardModifiers modifiers = {}) const
    {
        QTest::keyClick(m_view.get(), Qt::Key(key), modifiers);
    }

    QStringList selected() const
    {
        QStringList titles;
        for (const MediaTrack &track : m_store->tracks()->selected())
            titles << track.title;
        return titles;
    }

    QTemporaryDir m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<MusicLibraryStore> m_store;
    std::unique_ptr<MusicScreen> m_screen;
    std::unique_ptr<QQuickView> m_view;

private slots:
    void initTestCase()
    {
        m_database = std::make_unique<OrvaneDatabase>(m_folder.filePath(u"library.sqlite"_s));
        MediaLibraryRepository library(*m_database);
        const QString source = library.addSource(m_folder.path()).id;
        MediaScanBatch batch;
        for (int number = 0; number < 24; ++number) {
            MediaTrackMetadata &track = batch.records.emplace_back();
            // Numbers 0 to 11 become "Ebbe 1" to "Ebbe 12", and 12 to 23 become "Flut 1" to "Flut
            // 12".
            track.album = number < 12 ? u"Ebbe"_s : u"Flut"_s;
            track.trackNumber = number % 12 + 1;
            track.title = u"%1 %2"_s.arg(track.album).arg(*track.trackNumber);
            track.fileName = track.title + u".flac"_s;
            track.relativePath = track.album + u'/' + track.fileName;
        }
        library.persist(batch, source, QDateTime::currentDateTime());
        library.finishImport(source);

        m_store = std::make_unique<MusicLibraryStore>();
        m_store->configure(*m_database);
        m_screen = std::make_unique<MusicScreen>(*m_store);
        m_view = std::make_unique<QQuickView>();
        // The look and the initial properties have to be in place before setSource(), which
        // creates the root object from them.
        installLook(*m_view->engine());
        m_view->setInitialProperties({ { u"screen"_s, QVariant::fromValue(m_screen.get()) } });
        m_view->setSource(QUrl(u"qrc:/qt/qml/Orvane/Music/MusicView.qml"_s));
        m_view->setResizeMode(QQuickView::SizeRootObjectToView);
        m_view->resize(1100, 700);
        m_view->show();
        // Clicks and positions mean nothing until the window is on screen.
        QVERIFY(QTest::qWaitForWindowExposed(m_view.get()));
    }

    void cleanupTestCase()
    {
        // Taken down in the reverse order of building: the view uses the screen, the screen the
        // store, and the store the database.
        m_view.reset();
        m_screen.reset();
        m_store.reset();
        m_database.reset();
    }

    void anAlbumOpensByDoubleClick()
    {
        QTest::mouseClick(m_view.get(), Qt::LeftButton, {}, middle(item("QQuickTabButton", u"Alben"_s)));
        QTRY_COMPARE(m_store->albums()->count(), 2);
        QTest::qWait(50);
        // The point is kept for the double click below, so the album must not move when the first
        // click selects it.
        const QPoint album = middle(item("QQuickAbstractButton", u"Flut"_s));
        QTest::mouseClick(m_view.get(), Qt::LeftButton, {}, album);
        // A single click only selects the album and shows its details; the mode remains Albums.
        QTRY_COMPARE(m_screen->albumTitle(), u"Flut"_s);
        QCOMPARE(m_store->browseMode(), MusicBrowseMode::Albums);
        QTest::mouseDClick(m_view.get(), Qt::LeftButton, {}, album);
        // The double click opens the album with all 12 tracks selected.
        QTRY_COMPARE(selected().size(), 12);
        QCOMPARE(m_store->tracks()->count(), 12);

        // The tab that is already chosen leads back to all tracks.
        QTest::mouseClick(m_view.get(), Qt::LeftButton, {}, middle(item("QQuickTabButton", u"Liste"_s)));
        QTRY_COMPARE(m_store->tracks()->count(), 24);
    }

    void albumsStandSideBySideAfterAReturn()
    {
        m_store->setBrowseMode(MusicBrowseMode::Albums);
        QTRY_COMPARE(m_store->albums()->count(), 2);
        // Selects an album before leaving, so that the view comes back with a selection to show.
        m_store->selectAlbum(m_store->albums()->albums().back().key);
        m_store->setBrowseMode(MusicBrowseMode::Tracks);
        QTest::qWait(50);
        m_store->setBrowseMode(MusicBrowseMode::Albums);
        QTest::qWait(50);
        // Both albums must be at the same height, that is, in one row and not below each other.
        QCOMPARE(middle(item("QQuickAbstractButton", u"Flut"_s)).y(),
            middle(item("QQuickAbstractButton", u"Ebbe"_s)).y());
        m_store->setBrowseMode(MusicBrowseMode::Tracks);
    }

    // Qt sometimes leaves rows that are made anew on top of each other.
    void everyFactHasItsLine()
    {
        // The albums alternate, so each round has to fill the details with another track's facts.
        for (const QString &title : { u"Ebbe"_s, u"Flut"_s, u"Ebbe"_s, u"Flut"_s, u"Ebbe"_s }) {
            QTest::mouseClick(m_view.get(), Qt::LeftButton, {}, middle(item("QQuickTabButton", u"Alben"_s)));
            QTRY_COMPARE(m_store->albums()->count(), 2);
            QTest::qWait(50);
            QTest::mouseDClick(m_view.get(), Qt::LeftButton, {}, middle(item("QQuickAbstractButton", title)));
            QTRY_COMPARE(m_store->tracks()->count(), 12);
            // Waits for the first track of the new album; otherwise the positions could still be
            // those of the previous one.
            QTRY_COMPARE(m_screen->trackTitle(), title + u" 1"_s);
            QTest::qWait(50);
            const double first = middle(item("QQuickLabel", u"Album Artist"_s)).y();
            const double last = middle(item("QQuickLabel", u"Dateigröße"_s)).y();
            // These two labels stand far apart in the list of facts. Rows lying on top of each
            // other would have nearly the same height.
            QVERIFY2(last > first + 100, qPrintable(title));
        }
        m_store->setBrowseMode(MusicBrowseMode::Tracks);
    }

    void tracksAreSelectedByKeys()
    {
        m_store->setBrowseMode(MusicBrowseMode::Tracks);
        QTRY_COMPARE(m_store->tracks()->count(), 24);
        QTest::qWait(50);
        const QPoint second = middle(item("QQuickItemDelegate", u"Ebbe 2"_s));
        // The click also gives the list the keyboard focus that the keys below need.
        QTest::mouseClick(m_view.get(), Qt::LeftButton, {}, second);
        QCOMPARE(selected(), QStringList(u"Ebbe 2"_s));
        // Each press extends the selection by one row, starting from the clicked "Ebbe 2".
        press(Qt::Key_Down, Qt::ShiftModifier);
        press(Qt::Key_Down, Qt::ShiftModifier);
        QCOMPARE(selected(), QStringList({ u"Ebbe 2"_s, u"Ebbe 3"_s, u"Ebbe 4"_s }));
        // Without Shift the selection isn't extended: only the last of the 24 tracks remains.
        press(Qt::Key_End);
        QCOMPARE(selected(), QStringList(u"Flut 12"_s));
        press(Qt::Key_A, Qt::ControlModifier);
        QCOMPARE(selected().size(), 24);
    }

    void typingIsQuickerThanSearching()
    {
        // Moves the focus to the search field. The keys then follow without a pause, and no letter
        // may get lost while searches are running.
        press(Qt::Key_F, Qt::ControlModifier);
        for (const int key :
            { Qt::Key_F, Qt::Key_L, Qt::Key_U, Qt::Key_T, Qt::Key_Space, Qt::Key_1, Qt::Key_2 })
            press(key);
        // Lower case, since the letters are pressed without Shift; the search finds "Flut 12" all
        // the same, and only that.
        QCOMPARE(m_store->searchText(), u"flut 12"_s);
        QTRY_COMPARE(m_store->tracks()->count(), 1);
    }
};

// This test shows a window and therefore needs a full GUI application.
QTEST_MAIN(TestMusicView)

#include "tst_musicview.moc"
