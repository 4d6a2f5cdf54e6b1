/*
 * Tests the transfer screen from its list model up to clicks in the real QML view. The model is
 * fed directly and watched through its signals and a persistent index. The other tests join a
 * simulated recorder, the stores and the screen, then wait in the event loop for what the screen
 * makes of discs, files and clicks. A last test creates folders to see when a scan asks first.
 */
#include "audiofiles.h"
#include "base/settings.h"
#include "netmd/netmdstore.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"
#include "transfer/transferscreen.h"
#include "ui/look.h"

#include <QDir>
#include <QGuiApplication>
#include <QQuickItem>
#include <QQuickView>
#include <QScopeGuard>
#include <QSignalSpy>
#include <QStyleHints>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestTransferScreen : public QObject
{
    Q_OBJECT

private slots:
    void listKeepsItsRows()
    {
        TransferListModel list;
        NetMDDiscInfo disc;
        // Twelve tracks on the disc, so that the first new one gets number 13.
        for (int number = 1; number <= 12; ++number)
            disc.tracks.push_back({ .number = number, .title = u"Old"_s });
        QList<TransferTrack> tracks { { .id = u"a"_s, .title = u"A"_s }, { .id = u"b"_s, .title = u"B"_s },
            { .id = u"c"_s, .title = u"C"_s } };
        list.show(disc, tracks);
        // The new tracks follow their heading, which newTracksRow() names.
        const int first = list.newTracksRow() + 1;
        const auto at = [&](int row, int role) { return list.index(row).data(role); };
        QCOMPARE(at(first - 1, TransferListModel::Details).toString(), u"Ziel ab Track 13"_s);
        // The third new track: 12 + 3 = 15.
        QCOMPARE(at(first + 2, TransferListModel::Number).toInt(), 15);

        // A persistent index follows its row through moves but would become invalid in a reset. It
        // stands for a title field that is being edited.
        const QPersistentModelIndex edited = list.index(first);
        QSignalSpy inserted(&list, &QAbstractItemModel::rowsInserted);
        QSignalSpy removed(&list, &QAbstractItemModel::rowsRemoved);
        QSignalSpy changed(&list, &QAbstractItemModel::dataChanged);
        tracks[0].title = u"A!"_s;
        list.show(disc, tracks);
        // A new title in one track may cause one change and must leave the other rows alone.
        QCOMPARE(changed.count(), 1);
        tracks.swapItemsAt(0, 1);
        list.show(disc, tracks);
        // The swap has to reach the view as a move, since a removal and an insertion would lose
        // the edited row.
        QCOMPARE(edited.row(), first + 1);
        QCOMPARE(edited.data(TransferListModel::Title).toString(), u"A!"_s);
        QVERIFY(inserted.isEmpty() && removed.isEmpty());

        tracks.removeFirst();
        list.show(disc, tracks);
        // "B" was above it and is gone, so "A!" is the first new track again and can't go further
        // up.
        QCOMPARE(edited.row(), first);
        QVERIFY(!edited.data(TransferListModel::CanMoveUp).toBool());
        list.show({}, {});
        // These two rows stay even when there are no tracks at all.
        QCOMPARE(list.rowCount(), 2);
    }

    void followsTheRecorder()
    {
        const QTemporaryDir folder;
        Settings settings(folder.filePath(u"settings"_s));
        SimulatedRecorder recorder;
        recorder.insert({ .tracks = { { .title = "Old", .seconds = 3000 } } });
        // The recorder and the ports come before the stores that use them, as locals are destroyed
        // in reverse order.
        SimulatedUsb usb;
        NetMDStore netMD(usb, settings);
        TransferStore store(settings);
        DiscLibraryStore library;
        TransferScreen screen(store, netMD, library);
        // True if the screen let the choice through to the store.
        const auto choose = [&](TransferTargetMode mode) {
            screen.chooseMode(int(mode));
            return store.targetMode() == mode;
        };

        // Without a recorder the store stays in its mode.
        QVERIFY(!choose(TransferTargetMode::Lp2));
        QCOMPARE(screen.deviceText(), u"Kein NetMD-Gerät · MiniDisc noch nicht eingelesen"_s);
        QCOMPARE(screen.freeText(), u"–"_s);

        usb.plugIn(recorder);
        netMD.startMonitoring();
        QTRY_VERIFY(netMD.hasDisc() && netMD.canRead());
        QVERIFY(choose(TransferTargetMode::Lp2));
        // The one track has 3,000 s, which is 50 of the disc's 80 minutes.
        QCOMPARE(screen.occupiedText(), u"50:00"_s);
        QCOMPARE(screen.freeText(), u"30:00"_s);
        QVERIFY(!screen.canTransfer());
        QCOMPARE(screen.obstacle(), u"Es sind noch keine Titel ausgewählt."_s);

        const QString song = folder.filePath(u"song.flac"_s);
        writeAudioFile(song);
        screen.importFiles({ QUrl::fromLocalFile(song) });
        QTRY_VERIFY(screen.canTransfer());
        recorder.insert({ .isWriteProtected = true });
        // The swap is not announced, so the disc is read again to learn of its protection.
        netMD.readDisc();
        QTRY_COMPARE(screen.obstacle(), u"Die MiniDisc ist schreibgeschützt."_s);
        QVERIFY(!screen.canTransfer());

        recorder.unplug();
        // The LP2 chosen above must not outlive the recorder that allowed it.
        QTRY_COMPARE(store.targetMode(), TransferTargetMode::SpStereo);
    }

    void aDoubleClickOnlyStarts()
    {
        const QTemporaryDir folder;
        Settings settings(folder.filePath(u"settings"_s));
        // A transfer fails without recording keys, and this one has to run to its end.
        SimulatedSession::provideKeys(settings, folder.filePath(u"keys.json"_s));
        SimulatedRecorder recorder;
        recorder.insert({});
        SimulatedUsb usb;
        usb.plugIn(recorder);
        NetMDStore netMD(usb, settings);
        netMD.startMonitoring();
        TransferStore store(settings);
        DiscLibraryStore library;
        TransferScreen screen(store, netMD, library);
        const QString song = folder.filePath(u"song.flac"_s);
        // Long enough that the transfer is still running at the second click.
        writeAudioFile(song, { .seconds = 60 });
        screen.importFiles({ QUrl::fromLocalFile(song) });
        QTRY_VERIFY(screen.canTransfer());

        QQuickView view;
        installLook(*view.engine());
        view.setInitialProperties({ { u"screen"_s, QVariant::fromValue(&screen) } });
        view.setSource(QUrl(u"qrc:/qt/qml/Orvane/Transfer/TransferView.qml"_s));
        view.setResizeMode(QQuickView::SizeRootObjectToView);
        view.resize(900, 600);
        view.show();
        QVERIFY(QTest::qWaitForWindowExposed(&view));
        // Finds the button by its text and clicks its middle. The class is checked as well,
        // because a label inside the button may have the same text.
        const auto click = [&view](const QString &text) {
            for (const QQuickItem *item : view.rootObject()->findChildren<QQuickItem *>()) {
                if (item->isVisible() && item->width() > 0 && item->property("text") == text
                    && item->inherits("QQuickButton"))
                    return QTest::mouseClick(&view, Qt::LeftButton, {},
                        item->mapToScene(QPointF(item->width() / 2, item->height() / 2)).toPoint());
            }
            // Leaves only the lambda, but the test counts as failed.
            QFAIL("no such button");
        };
        // However slow the computer is, the second click is still in time.
        QStyleHints &hints = *QGuiApplication::styleHints();
        const int interval = hints.mouseDoubleClickInterval();
        hints.setMouseDoubleClickInterval(60'000);
        // The interval belongs to the whole application, so it is put back even if a check ends
        // the test early.
        const auto restore = qScopeGuard([&] { hints.setMouseDoubleClickInterval(interval); });
        QTest::qWait(50);
        click(u"Auf MiniDisc übertragen"_s);
        QVERIFY(store.isTransferring());
        QTest::qWait(50);
        click(u"Abbrechen"_s);
        QTRY_VERIFY_WITH_TIMEOUT(!store.isTransferring(), 30'000);
        // Finished, not idle: the second click came within the double-click time and must not have
        // cancelled.
        QCOMPARE(store.progress().stage, TransferWorkflowStage::Finished);
    }

    void asksBeforeALargeFolder_data()
    {
        QTest::addColumn<int>("count");
        QTest::addColumn<QString>("name");
        QTest::addColumn<bool>("asks");
        QTest::newRow("eleven years") << 11 << u"Live %1"_s << false;
        // Twelve is the smallest count that asks.
        QTest::newRow("twelve years") << 12 << u"Live %1"_s << true;
        // Folders named like the discs of a set don't count, even with more text after the number.
        QTest::newRow("twelve discs") << 12 << u"CD%1"_s << false;
        QTest::newRow("twelve named discs") << 12 << u"disk_%1 bonus"_s << false;
        QTest::newRow("hidden") << 20 << u".live %1"_s << false;
    }

    void asksBeforeALargeFolder()
    {
        QFETCH(int, count);
        QFETCH(QString, name);
        QFETCH(bool, asks);
        const QTemporaryDir folder;
        for (int number = 1; number <= count; ++number)
            QVERIFY(QDir(folder.path()).mkdir(name.arg(number)));
        const auto warning = folderScanWarning(folder.path());
        QCOMPARE(warning.has_value(), asks);
        if (warning)
            QCOMPARE(warning->directSubfolderCount, count);
    }
};

// The view needs a GUI application, so the guiless main would not do.
QTEST_MAIN(TestTransferScreen)
#include "tst_transferscreen.moc"
