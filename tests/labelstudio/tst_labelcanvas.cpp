/*
 * Drives a label page in a real window with synthetic mouse and key events and checks what the
 * designer store holds afterwards. Tests mostly place rectangles straight into the store with
 * put(), look up the matching item with overlay() and turn its centre into window coordinates for
 * press() or drag(). The store counts in millimetres and the mouse in pixels; the numbers here
 * rely on 8 pixels to a millimetre at zoom 1.
 */
#include "labelpage.h"
#include "samplelabels.h"

#include <QQuickItem>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestLabelCanvas : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        m_page = std::make_unique<LabelPage>();
        // Key events go to the focused item of an active window, so the keyboard tests depend on
        // this wait.
        QVERIFY(QTest::qWaitForWindowActive(&window()));
        QTRY_VERIFY(!designer().isReading());
    }
    void cleanup() { m_page.reset(); }

    // The box starts at (3, 3). 12 pixels are 1.5 mm, so x = 4.5 goes to 4; 16 pixels give 5, half
    // way between 4 and 6, and go up to 6. In both cases y goes from 3 to 4 although the mouse
    // never moved that way. 8 pixels still count as a click and move nothing. The last row is
    // stopped at the label's edges.
    void snapsFromWhereTheDragBegan_data()
    {
        QTest::addColumn<QPoint>("way");
        QTest::addColumn<QPointF>("position");
        QTest::newRow("an unsteady click") << QPoint(8, 0) << QPointF(3, 3);
        QTest::newRow("to the nearest line") << QPoint(12, 0) << QPointF(4, 4);
        QTest::newRow("half way") << QPoint(16, 0) << QPointF(6, 4);
        QTest::newRow("to the edge") << QPoint(500, -200) << QPointF(27, 0);
    }
    void snapsFromWhereTheDragBegan()
    {
        QFETCH(QPoint, way);
        put(u"box"_s, { 3, 3, 10, 10 });
        const QPoint start = center(overlay(u"box"_s));
        drag(start, way);
        QTEST(position(), "position");
        QCOMPARE(designer().selectedElementID(), u"box"_s);
    }

    void resizesAlongItsOwnSides()
    {
        put(u"box"_s, { 10, 20, 12, 6 }, 90);
        designer().selectElement(u"box"_s);
        // Turned clockwise, it has its bottom right corner at the left, and its width runs downward.
        drag(overlay(u"box"_s)->mapToScene({ 12 * 8, 6 * 8 }).toPoint(), { 0, 32 });
        // 32 pixels downward are 4 mm along the turned width: 12 + 4 = 16. The height must not
        // take any of it.
        QCOMPARE(designer().element(u"box"_s)->widthMM, 16.0);
        QCOMPARE(designer().element(u"box"_s)->heightMM, 6.0);
    }

    // What is painted again has to be all that a drag changes.
    void leavesNoTraces()
    {
        LabelDesignElements elements = labelWithEveryKind().outputs.front().elements;
        // Of a turned picture's edges QPainter smooths a few pixels differently beside another clip.
        std::erase_if(
            elements, [](const LabelDesignElement &element) { return !element.imageData.isEmpty(); });
        // The ids become the places in the list, counted after the pictures were removed, so "7"
        // and "12" below depend on the sample's order.
        for (size_t place = 0; place < elements.size(); ++place)
            elements[place].id = QString::number(place);
        designer().setElements(elements);
        designer().setSnapToGrid(false);
        const auto dragAway = [this](const QString &id, const QPoint &way) {
            const double before = designer().element(id)->xMM;
            drag(center(overlay(id)), way);
            // A failure here leaves just the lambda. It is recorded, but the test goes on.
            QVERIFY(designer().element(id)->xMM != before);
        };
        dragAway(u"7"_s, { 61, 43 });
        dragAway(u"12"_s, { 37, -150 });
        designer().selectElement({});
        const QImage afterDragging = picture();
        designer().setZoom(1.1);
        // Waits until the other zoom is really on the screen. Without it both changes of zoom
        // could fall into one frame and nothing would be painted anew.
        picture();
        designer().setZoom(1);
        QCOMPARE(afterDragging, picture());
    }

    void leadsThroughTheElementsByKeyboard()
    {
        put(u"first"_s, { 3, 3, 10, 10 });
        put(u"second"_s, { 15, 3, 10, 10 });
        put(u"third"_s, { 15, 23, 10, 10 });
        press(center(overlay(u"first"_s)));
        QTest::keyClick(&window(), Qt::Key_Tab);
        QCOMPARE(designer().selectedElementID(), u"second"_s);
        // To its properties and back.
        QTest::keyClick(&window(), Qt::Key_Return);
        // The C++ class behind the text field is private to Qt, so it is asked for by name.
        QVERIFY(window().activeFocusItem()->inherits("QQuickTextField"));
        QTest::keyClick(&window(), Qt::Key_Backtab);
        QCOMPARE(window().activeFocusItem(), overlay(u"second"_s));
        QTest::keyClick(&window(), Qt::Key_Backtab);
        QCOMPARE(designer().selectedElementID(), u"first"_s);
    }

    void writesWhatWasTypedToItsElement()
    {
        put(u"first"_s, { 3, 3, 10, 10 });
        put(u"second"_s, { 15, 3, 10, 10 });
        press(center(overlay(u"first"_s)));
        QTest::keyClick(&window(), Qt::Key_Return);
        QTest::keyClick(&window(), Qt::Key_9);
        // The press moves the selection while the 9 is still in the field. It has to reach the
        // first box, whose x goes from 3 to 9, and not the newly selected one.
        press(center(overlay(u"second"_s)));
        QCOMPARE(designer().element(u"first"_s)->xMM, 9.0);
        QCOMPARE(designer().element(u"second"_s)->xMM, 15.0);
    }

    void turnsToTheClickedLabel()
    {
        put(u"box"_s, { 3, 3, 10, 10 });
        press(center(m_page->card(u"standard-case"_s)));
        QCOMPARE(designer().profile()->id, u"standard-case"_s);
        // Elements belong to one label, so the box has no item while the other label is shown and
        // gets one again on return.
        QVERIFY(!overlay(u"box"_s));
        press(center(m_page->card(u"standard-disc"_s)));
        QVERIFY(overlay(u"box"_s));
    }

private:
    LabelDesignerStore &designer() { return m_page->designer(); }

    QQuickWindow &window() { return m_page->window(); }
    QQuickItem *overlay(const QString &id) { return m_page->element(id); }
    QPointF position()
    {
        const LabelDesignElement &element = designer().elements().front();
        return { element.xMM, element.yMM };
    }
    // Grabs the window every 60 ms until two pictures in a row are equal, so that nothing is
    // caught halfway. The first grab has no predecessor, which makes it two grabs at least.
    QImage picture()
    {
        QImage picture;
        for (QImage last; last.isNull() || picture != last;) {
            last = picture;
            QTest::qWait(60);
            picture = window().grabWindow();
        }
        return picture;
    }

    static QPoint center(const QQuickItem *item)
    {
        return item->mapToScene(item->boundingRect().center()).toPoint();
    }
    void press(const QPoint &position) { QTest::mouseClick(&window(), Qt::LeftButton, {}, position); }
    // Moves in eight steps, as a hand would, instead of jumping to the end. Multiplying before
    // dividing keeps small ways exact: 12 pixels pass through 2, 3, 5 and so on.
    void drag(const QPoint &start, const QPoint &way)
    {
        QTest::mousePress(&window(), Qt::LeftButton, {}, start);
        for (int step = 1; step <= 8; ++step)
            QTest::mouseMove(&window(), start + way * step / 8);
        QTest::mouseRelease(&window(), Qt::LeftButton, {}, start + way);
    }

    // Appends a rectangle to what the current label already holds, as setElements() takes the
    // whole list. A profile has to be chosen, since it is dereferenced.
    void put(const QString &id, const QRectF &box, double rotation = 0)
    {
        LabelDesignElements elements = designer().elements();
        LabelDesignElement element
            = LabelDesignElement::make(LabelElementKind::Rectangle, *designer().profile());
        element.id = id;
        element.xMM = box.x();
        element.yMM = box.y();
        element.widthMM = box.width();
        element.heightMM = box.height();
        element.rotationDegrees = rotation;
        elements.push_back(element);
        designer().setElements(elements);
    }

    std::unique_ptr<LabelPage> m_page;
};

QTEST_MAIN(TestLabelCanvas)

#include "tst_labelcanvas.moc"
