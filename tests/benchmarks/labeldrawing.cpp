/*
 * Times the drawing of one crowded label in two ways: straight into images, and through the window
 * of the label page while a text is dragged. Both start from the label that fullLabel() builds and
 * move its last element. The direct drawing needs no window. The dragging sends mouse events to
 * one, grabs it after each of them and reads the time from a signal of the scene's rendering.
 */
#include "benchmarks.h"

#include "labelpage.h"
#include "samplelabels.h"

#include <QCoreApplication>
#include <QMouseEvent>
#include <QPainter>
#include <QQuickItem>
#include <QThreadPool>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

// 68 × 68 mm with a cover and 19 other elements of all kinds.
MiniDiscLabelSetOutput fullLabel()
{
    MiniDiscLabelSetOutput label = labelWithEveryKind().outputs.front();
    label.profile.dimensions.cornerRadiusMM.reset();
    LabelDesignElement title = LabelDesignElement::make(LabelElementKind::Text, label.profile);
    title.fontSize = 8;
    title.heightMM = 4;
    title.widthMM = 30;
    // Fills up to 20 elements, however many the sample brings. The titles lie 5 mm apart: number 1
    // at 9 mm, number 2 at 14 mm.
    for (int number = 1; label.elements.size() < 20; ++number) {
        title.text = u"%1. Licht über dem Hafen"_s.arg(number);
        title.yMM = 4 + number * 5;
        label.elements.push_back(title);
    }
    return label;
}

void send(QWindow &window, QEvent::Type type, const QPointF &position, Qt::MouseButtons buttons)
{
    // No button causes a move, so it names none; those held down during the drag are passed in
    // buttons.
    QMouseEvent event(type, position, window.mapToGlobal(position),
        type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton, buttons, {});
    QCoreApplication::sendEvent(&window, &event);
}

// Until all pictures are decoded.
void settle(QQuickWindow &window)
{
    // A grab may start decoding on the thread pool. Its result arrives as an event and shows only
    // in a later grab, hence several rounds.
    for (int round = 0; round < 5; ++round) {
        window.grabWindow();
        QThreadPool::globalInstance()->waitForDone();
        QCoreApplication::processEvents();
    }
}

} // namespace

void labelDrawing()
{
    const LabelCombinedSet set { { fullLabel() }, labelWithEveryKind().metadata };
    QImage screen(68 * 20, 68 * 20, QImage::Format_ARGB32_Premultiplied);
    measure(u"draw a label with 20 elements, 20 pixels a mm"_s, 4, [&] {
        QPainter painter(&screen);
        drawCombinedSet(painter, set, 20);
    });

    // 250 % on a screen with two pixels a point, where a text is dragged by a millimetre.
    constexpr double pointsPerMM = 20;
    const auto &[component, profile, elements] = set.outputs.front();
    // 2720 pixels a side, to match the scale of 2 below.
    QImage largeScreen(screen.size() * 2, screen.format());
    LabelDesignElement moved = elements.back();
    const QRectF left = paintedArea(moved, pointsPerMM);
    moved.xMM += 1;
    // Where the text was and where it goes, 20 points to the right, as both places need new
    // pixels. The elements drawn below stay unmoved; only the clip follows from the move.
    const QRectF changed = left | paintedArea(moved, pointsPerMM);
    measure(u"draw what a dragged text changes at 250 %"_s, 4, [&] {
        QPainter painter(&largeScreen);
        painter.scale(2, 2);
        // Set after the scaling, so that the area counts in points.
        painter.setClipRect(changed);
        drawLabel(painter, profile, elements, { pointsPerMM, set.metadata });
    });
}

// A text is dragged about on the label with a cover and 19 other elements, at 250 %.
void labelDragging()
{
    LabelPage page;
    QQuickView &window = page.window();
    LabelDesignerStore &designer = page.designer();
    while (designer.isReading())
        QCoreApplication::processEvents();
    page.screen().chooseLabel(u"standard-case"_s);
    designer.setLabelSetMetadata(labelWithEveryKind().metadata);
    LabelDesignElements elements = fullLabel().elements;
    // The titles are copies of one element and share its id. The indexes make the ids unique and
    // let "19" find the last element below.
    for (int number = 0; number < int(elements.size()); ++number)
        elements[size_t(number)].id = QString::number(number);
    designer.setElements(elements);
    designer.setSnapToGrid(false);
    designer.setZoom(2.5);
    settle(window);

    // As long as the main thread waits for the picture.
    QElapsedTimer sincePointer;
    double milliseconds = 0;
    // Declared after the variables that the lambda uses, so it goes before them and takes the
    // connection with it.
    const QObject context;
    QObject::connect(
        &window, &QQuickWindow::afterSynchronizing, &context,
        [&] { milliseconds = double(sincePointer.nsecsElapsed()) / 1e6; }, Qt::DirectConnection);

    QQuickItem *element = page.element(u"19"_s);
    const QPointF start = element->mapToScene(element->boundingRect().center());
    send(window, QEvent::MouseButtonPress, start, Qt::LeftButton);
    std::vector<double> times;
    for (int step = 1; step <= 60; ++step) {
        sincePointer.start();
        // Each position counts from the start: 4 points further up and to the left a step, 240 in
        // the end.
        send(window, QEvent::MouseMove, start - QPointF(step, step) * 4, Qt::LeftButton);
        // Draws before it returns, so milliseconds then holds the time of this step.
        window.grabWindow();
        times.push_back(milliseconds);
        QCoreApplication::processEvents();
    }
    send(window, QEvent::MouseButtonRelease, start, {});
    std::ranges::sort(times);
    printTime(u"a step of dragging a text at 250 %"_s, times[times.size() / 2], 4);
    // Still within one frame.
    printTime(u"the longest of 60 such steps"_s, times.back(), 16);
}

} // namespace Orvane::Benchmarks
