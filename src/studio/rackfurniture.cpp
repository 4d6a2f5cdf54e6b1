/*
 * Paints the large surfaces: the wall behind the rack and the housing of a component. The cabinet
 * is built in a fixed order: its shadow, the feet, then the metal front and wooden cheeks within a
 * rounded clip, and last the rim over both. The helpers paint plain rectangles and leave the
 * rounding to that clip.
 */
#include "rackfurniture.h"

#include <QRadialGradient>
#include <QRandomGenerator>

namespace Orvane {

using namespace RackPainting;

namespace {

enum class Side { Left, Right };

// The generator starts from the same seed at each call, so a repainted front of the same size
// shows the same scratches.
void paintBrushedMetal(QPainter &painter, const QRectF &area)
{
    painter.fillRect(area, downwards(RackColors::brushedMetal(), area));

    // The brush leaves scratches of any length, each a little lighter or darker than the metal.
    QRandomGenerator random(7);
    const auto between
        = [&](qreal least, qreal most) { return least + (most - least) * random.generateDouble(); };
    // The scratches are single rows; smoothing could spread them over two. It is switched on again
    // below for the curves and rims that follow.
    painter.setRenderHint(QPainter::Antialiasing, false);
    for (qreal y = area.top() + 1; y <= area.bottom(); y += 1) {
        // Each row starts up to 200 left of the area, so that the first scratches don't all begin
        // at the edge. The intersection cuts off what lies outside.
        for (qreal x = area.left() - between(0, 200); x < area.right();) {
            const qreal length = between(60, 420);
            // The range leans to the dark side: 0.05 of its 0.072 lies below zero, so about seven
            // in ten scratches are dark.
            const qreal strength = between(-0.05, 0.022);
            painter.fillRect(QRectF(x, y, length, 1).intersected(area),
                strength > 0 ? RackColors::white(strength) : RackColors::black(-strength));
            x += length;
        }
    }
    painter.setRenderHint(QPainter::Antialiasing);
}

void paintWoodSide(QPainter &painter, const QRectF &area, Side side)
{
    const RackColors::Run wood = RackColors::wood();
    // The colours run from the outer edge to the inner one on both sides, which makes the cheeks
    // mirror images.
    painter.fillRect(area,
        side == Side::Left ? gradient(wood, area.topLeft(), area.topRight())
                           : gradient(wood, area.topRight(), area.topLeft()));

    constexpr int veins = 13;
    const qreal height = area.height();
    // On a cheek 34 wide the veins are about 2.6 apart. They start 4 above the wood and end 4
    // below it, so the caller's clip must hide their ends. The lower ends shift by -1, 0 and 1 in
    // turn, which keeps the veins from being parallel.
    for (int i = 0; i < veins; ++i) {
        const QPointF start(area.left() + i * area.width() / veins, area.top());
        QPainterPath vein(start + QPointF(0, -4));
        vein.cubicTo(start + QPointF(3, 0.28 * height), start + QPointF(-2, 0.72 * height),
            start + QPointF(i % 3 - 1, height + 4));
        painter.strokePath(vein, QPen(RackColors::lampGlow(0.075), 0.7));
    }
    painter.fillRect(
        area, downwards({ RackColors::white(0.1), RackColors::white(0), RackColors::black(0.24) }, area));
    // Unlike fillRect and strokePath, drawRect uses the painter's own pen and brush; a brush left
    // set would cover the wood.
    painter.setBrush(Qt::NoBrush);
    painter.setPen(QPen(RackColors::black(0.72), 1));
    painter.drawRect(area);
}

void paintEquipmentFoot(QPainter &painter, const QRectF &area)
{
    constexpr qreal taper = 5;
    QPainterPath foot(area.topLeft() + QPointF(taper, 0));
    foot.lineTo(area.topRight() - QPointF(taper, 0));
    foot.lineTo(area.bottomRight());
    foot.lineTo(area.bottomLeft());
    foot.closeSubpath();
    paintShadow(painter, foot, RackColors::black(0.85), 4, { 0, 3 });
    painter.fillPath(foot, downwards(RackColors::foot(), area));
    painter.fillRect(QRectF(area.topLeft(), QSizeF(area.width(), 1)), RackColors::white(0.42));
}

} // namespace

void StudioRoomBackground::paintPiece(QPainter &painter, const QRectF &area) const
{
    painter.fillRect(area, downwards(RackColors::room(), area));

    // A lamp above the rack
    constexpr qreal reach = 620;
    QRadialGradient light(QPointF(area.center().x(), area.top()), reach);
    // The light is even up to 20 from its centre and gone at 620.
    light.setColorAt(20 / reach, RackColors::white(0.055));
    light.setColorAt(1, RackColors::white(0));
    painter.fillRect(area, light);
}

void StudioCabinet::paintPiece(QPainter &painter, const QRectF &area) const
{
    constexpr qreal radius = 5;
    constexpr qreal footInset = 82;
    const QSizeF footSize(76, 13);
    // The lowest 14 belong to the feet, which are 13 high and end 1 above the item's lower edge.
    const QRectF cabinet = area.adjusted(0, 0, 0, -footHeight);
    const QPainterPath outline = rounded(cabinet, radius);

    paintShadow(painter, outline, RackColors::black(0.82), 13, { 0, 8 });
    // The feet come before the front, which then covers the part of their shadows that spreads
    // upwards.
    paintEquipmentFoot(painter, { cabinet.bottomLeft() + QPointF(footInset, 0), footSize });
    paintEquipmentFoot(
        painter, { cabinet.bottomRight() - QPointF(footInset + footSize.width(), 0), footSize });

    // The restore below takes back the clip along with the pen and brush that the wood leaves
    // behind.
    painter.save();
    painter.setClipPath(outline);
    const QRectF front = cabinet.adjusted(cheekWidth, 0, -cheekWidth, 0);
    paintBrushedMetal(painter, front);
    painter.fillRect(QRectF(front.left() + 1, front.top(), front.width() - 2, 1), RackColors::white(0.16));
    painter.fillRect(QRectF(front.left(), front.bottom() - 2, front.width(), 2), RackColors::black(0.85));
    paintWoodSide(painter, QRectF(cabinet.topLeft(), front.bottomLeft()), Side::Left);
    paintWoodSide(painter, QRectF(front.topRight(), cabinet.bottomRight()), Side::Right);
    painter.restore();
    paintRim(painter, cabinet, radius, 1, RackColors::white(0.13));
}

} // namespace Orvane
