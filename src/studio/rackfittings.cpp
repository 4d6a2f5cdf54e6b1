/*
 * Paints the fittings let into the front of the rack. RackPiece::paint calls each paintPiece with
 * the item's room for shadows already taken off, and the layers go on from back to front: shadow,
 * body, light, rim. Shapes, gradients and shadows come from RackPainting, the colours from
 * RackColors. Only the key cap and the power button hold state; their setters signal a change and
 * ask for a new painting.
 */
#include "rackfittings.h"

#include "ui/theme/symbols.h"

#include <QRadialGradient>

namespace Orvane {

using namespace RackPainting;
using namespace Qt::StringLiterals;

namespace {

// A plate of metal let into the front, with the gap around it.
void paintPlate(QPainter &painter, const QRectF &area, const QBrush &metal)
{
    constexpr qreal radius = 2;
    painter.fillPath(rounded(area, radius), metal);
    // The gap starts 1 inside the area and is 2 wide, so it covers 1 to 3 from the edge. The light
    // line below it starts at 3, right where the gap ends.
    paintRim(painter, area.adjusted(1, 1, -1, -1), radius, 2, RackColors::black(0.88));
    // The light catches the plate's upper edge and the lower edge of the opening.
    painter.fillRect(QRectF(area.left() + 4, area.top() + 3, area.width() - 8, 1), RackColors::white(0.09));
    painter.fillRect(QRectF(area.left() + 1, area.bottom() - 1, area.width() - 2, 1), RackColors::white(0.1));
}

} // namespace

void StudioDisplayGlass::paintPiece(QPainter &painter, const QRectF &area) const
{
    constexpr qreal radius = 2;
    constexpr qreal bezel = 3;
    const QPainterPath outline = rounded(area, radius);
    // A shadow fades out about 1.5 times its blur from the shape. Here that is 6, and 2 more for
    // the offset, which fits into the reach of 10. A larger blur or offset needs a larger reach.
    paintShadow(painter, outline, RackColors::black(0.8), 4, { 0, 2 });
    painter.fillPath(outline, gradient(RackColors::displayGlass(), area.topLeft(), area.bottomRight()));

    QRectF reflection = area;
    reflection.setBottom(area.center().y());
    // The light has faded to nothing at the middle of the pane, so the reflection ends without a
    // visible edge.
    painter.fillRect(reflection, downwards({ RackColors::white(0.065), RackColors::white(0) }, reflection));

    paintRim(painter, area, radius, bezel, RackColors::black(0.95));
    paintRim(painter, area.adjusted(bezel, bezel, -bezel, -bezel), 1, 1, RackColors::white(0.07));
}

void StudioAnalyzerGlass::paintPiece(QPainter &painter, const QRectF &area) const
{
    constexpr qreal radius = 2;
    painter.fillPath(rounded(area, radius), downwards(RackColors::analyzerGlass(), area));
    paintRim(painter, area, radius, 3, RackColors::black(1));
}

void StudioTrayFace::paintPiece(QPainter &painter, const QRectF &area) const
{
    paintPlate(painter, area, downwards(RackColors::tray(), area));
    const qreal inset = 16;
    const QRectF slot(area.left() + inset, area.center().y() - 1, area.width() - 2 * inset, 2);
    painter.fillRect(slot, RackColors::black(0.8));
    // This line is 1 high and touches the slot from below: with a slot from 19 to 21 it runs from
    // 21 to 22.
    painter.fillRect(slot.translated(0, 2).adjusted(0, 0, 0, -1), RackColors::white(0.07));
}

void StudioDoorFace::paintPiece(QPainter &painter, const QRectF &area) const
{
    paintPlate(painter, area, gradient(RackColors::tray(), area.topLeft(), area.bottomRight()));

    // The window keeps its size whatever the size of the door; only its centre follows.
    QRectF window(0, 0, 116, 48);
    window.moveCenter(area.center());
    painter.fillPath(rounded(window, 1), RackColors::black(0.72));
    // Grown by half the line's width, the rim lies half outside and half inside the window's edge.
    paintRim(painter, window.adjusted(-0.5, -0.5, 0.5, 0.5), 2, 1, RackColors::white(0.12));
    QRectF disc(0, 0, 28, 28);
    disc.moveCenter(window.center());
    Symbols::paint(painter, disc, u"opticaldisc"_s, RackColors::white(0.18));

    QRectF mark(0, 0, 9, 9);
    mark.moveCenter({ area.right() - 14, area.center().y() });
    Symbols::paint(painter, mark, u"arrowtriangle.down.fill"_s, RackColors::white(0.32));
}

void StudioCoverShadow::paintPiece(QPainter &painter, const QRectF &area) const
{
    // Only the shadow is painted, not the cover. It fades 7.5 out and is moved down by 3, so its
    // 10.5 stay within the reach of 12.
    paintShadow(painter, rounded(area, 10), RackColors::black(0.75), 5, { 0, 3 });
}

void StudioKeyCap::setDown(bool isDown)
{
    // Without this check, setting the present value again would cause a needless signal and
    // painting.
    if (isDown == m_isDown)
        return;
    m_isDown = isDown;
    emit downChanged();
    update();
}

void StudioKeyCap::paintPiece(QPainter &painter, const QRectF &area) const
{
    constexpr qreal radius = 2;
    // A pressed cap moves down by 1 while its shadow gets tighter and shorter.
    const QRectF cap = area.translated(0, m_isDown ? 1 : 0);
    paintShadow(
        painter, rounded(cap, radius), RackColors::black(0.8), m_isDown ? 1 : 2, { 0, m_isDown ? 0.5 : 2.0 });
    // The run is a local copy, so turning it round for the pressed cap changes the colours of this
    // painting only.
    RackColors::Run metal = RackColors::keyCap();
    if (m_isDown)
        std::ranges::reverse(metal);
    painter.fillPath(rounded(cap, radius), downwards(metal, cap));
    paintRim(painter, cap, radius, 1, RackColors::white(0.12));
}

void StudioPowerButton::setOn(bool isOn)
{
    if (isOn == m_isOn)
        return;
    m_isOn = isOn;
    emit isOnChanged();
    update();
}

void StudioPowerButton::paintPiece(QPainter &painter, const QRectF &area) const
{
    const qreal size = std::min(area.width(), area.height());
    QRectF key(0, 0, size - 1, size - 1);
    // The ring is 1 wide and centred on the key's edge, so it adds 0.5 on each side. With a size
    // of 60 the key is 59 wide and the ring ends exactly at 60.
    key.moveCenter(area.center());
    QPainterPath disc;
    disc.addEllipse(key);
    QRadialGradient metal(area.topLeft(), size);
    const RackColors::Run colors = RackColors::powerKey();
    // The light comes from the upper left corner. The colours are spread from 0.1 to 1: three of
    // them lie at 0.1, 0.55 and 1. There must be at least two, as a single one would divide by
    // zero.
    for (qsizetype i = 0; i < colors.size(); ++i)
        metal.setColorAt(0.1 + 0.9 * qreal(i) / qreal(colors.size() - 1), colors.at(i));
    painter.fillPath(disc, metal);
    painter.strokePath(disc, QPen(RackColors::white(0.16), 1));

    QRectF symbol(0, 0, 17, 17);
    symbol.moveCenter(key.center());
    Symbols::paint(painter, symbol, u"power"_s, RackColors::white(0.58));

    QPainterPath lamp;
    lamp.addEllipse(key.center() + QPointF(0, 19), 2.5, 2.5);
    paintShadow(painter, lamp, m_isOn ? RackColors::lampGlow(0.7) : RackColors::red(0.3), 4);
    painter.fillPath(lamp, m_isOn ? RackColors::vfdAmber() : RackColors::red(0.34));
}

} // namespace Orvane
