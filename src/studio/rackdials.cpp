/*
 * Paints the face of a level meter and the scale and cap of a knob. Angles are in degrees and grow
 * clockwise, since y points down on the screen; around() turns them into points for both pieces.
 * The meter's pivot(), radius() and angle() follow from the size of face(), and paintPiece() draws
 * its scale with them.
 */
#include "rackdials.h"

#include <QGuiApplication>
#include <QRadialGradient>

#include <cmath>
#include <numbers>

namespace Orvane {

using namespace RackPainting;
using namespace Qt::StringLiterals;

namespace {

// 0 degrees points right and -90 up: a radius of 10 at -90 gives the point 10 above the centre.
QPointF around(QPointF centre, qreal radius, qreal degrees)
{
    const qreal angle = degrees * std::numbers::pi / 180;
    return centre + QPointF(std::cos(angle), std::sin(angle)) * radius;
}

// The scale runs from -160 to -20 degrees and so lies evenly about the vertical at -90.
constexpr qreal leftEnd = -160;
constexpr qreal sweep = 140;

// The level that the meter shows for this many decibels.
constexpr qreal levelOf(qreal decibels) { return (decibels + 54) / 57; }

} // namespace

StudioVUDial::StudioVUDial()
    : RackPiece(12)
{
    connect(this, &QQuickItem::widthChanged, this, &StudioVUDial::scaleChanged);
    connect(this, &QQuickItem::heightChanged, this, &StudioVUDial::scaleChanged);
}

// Relative to the face's top left corner, which is why paintPiece() adds area.topLeft().
QPointF StudioVUDial::pivot() const { return { face().width() / 2, 0.91 * face().height() }; }

// The smaller limit wins, so the arc fits wide and narrow faces: 200 by 100 gives 74, 100 by 100
// gives 43.
qreal StudioVUDial::radius() const { return std::min(0.74 * face().height(), 0.43 * face().width()); }

// Levels outside 0 to 1 stop at the ends of the scale. NaN fails the comparison and ends up at the
// left.
qreal StudioVUDial::angle(qreal level) { return leftEnd + sweep * (level > 0 ? std::min(level, 1.0) : 0); }

void StudioVUDial::paintPiece(QPainter &painter, const QRectF &area) const
{
    constexpr qreal corner = 3;
    const QPainterPath outline = rounded(area, corner);
    paintShadow(painter, outline, RackColors::lampGlow(0.1), 8);
    painter.fillPath(rounded(area.adjusted(1, 1, -1, -1), corner), downwards(RackColors::meterFace(), area));

    // Lit by a bulb below the scale.
    const QPointF centre = area.topLeft() + pivot();
    QRadialGradient bulb(centre, 0.9 * area.width());
    bulb.setColorAt(0, RackColors::bulb(0.3));
    bulb.setColorAt(1, RackColors::bulb(0));
    painter.fillRect(area.adjusted(3, 3, -3, -3), bulb);

    const qreal outer = radius();
    const QRectF circle(centre - QPointF(outer, outer), QSizeF(2 * outer, 2 * outer));
    painter.setPen(QPen(RackColors::black(0.62), 1));
    // drawArc() counts in sixteenths of a degree and anticlockwise, hence the factor and the
    // reversed signs.
    painter.drawArc(circle, int(-leftEnd * 16), int(-sweep * 16));

    constexpr int tickCount = 21;
    constexpr int firstRed = 17;
    for (int tick = 0; tick < tickCount; ++tick) {
        const bool isLong = tick % 5 == 0;
        // 21 marks enclose 20 gaps of 7 degrees each. The first red one, mark 17, stands at -160 +
        // 119 = -41 degrees.
        const qreal angle = leftEnd + sweep * tick / (tickCount - 1);
        painter.setPen(
            QPen(tick < firstRed ? RackColors::black(0.7) : RackColors::red(0.75), isLong ? 1.2 : 0.65));
        painter.drawLine(
            QLineF(around(centre, outer - (isLong ? 9 : 4), angle), around(centre, outer, angle)));
    }

    QFont font(QGuiApplication::font());
    font.setPixelSize(9);
    font.setWeight(QFont::DemiBold);
    painter.setFont(font);
    const auto print = [&](QPointF place, const QString &text, const QColor &color) {
        QRectF room(0, 0, 40, 12);
        room.moveCenter(place);
        painter.setPen(color);
        painter.drawText(room, Qt::AlignCenter, text);
    };
    for (const int decibels : { -40, -20, -10, 0, 3 }) {
        const QString text
            = decibels > 0 ? u"+%1"_s.arg(decibels) : QString::number(decibels).replace(u'-', u'−');
        // 3 dB gives level 1 and the right end at -20 degrees; 0 dB gives 54 / 57, about 0.947,
        // and so roughly -27 degrees.
        print(around(centre, outer + 10, angle(levelOf(decibels))), text,
            decibels > 0 ? RackColors::red(0.8) : RackColors::black(0.72));
    }
    print(centre - QPointF(0, 0.55 * outer), u"dB"_s, RackColors::black(0.55));

    paintRim(painter, area, corner, 3, RackColors::black(0.9));
    paintRim(painter, area.adjusted(3, 3, -3, -3), corner, 1, RackColors::white(0.2));
}

void StudioKnobFace::paintPiece(QPainter &painter, const QRectF &area) const
{
    const QPointF centre = area.center();
    // The marks reach out to 1.26 times this radius, about 0.48 of the shorter side, and so stay
    // within the area.
    const qreal radius = 0.38 * std::min(area.width(), area.height());
    for (int tick = 0; tick <= 20; ++tick) {
        const bool isLong = tick % 5 == 0;
        // Runs from 120 to 420 degrees, with mark 10 at the top, and leaves a gap of 60 degrees at
        // the bottom.
        const qreal angle = 120 + 15 * tick;
        painter.setPen(QPen(RackColors::white(isLong ? 0.36 : 0.18), 1));
        painter.drawLine(QLineF(
            around(centre, (isLong ? 1.08 : 1.12) * radius, angle), around(centre, 1.26 * radius, angle)));
    }

    QPainterPath body;
    body.addEllipse(centre, radius, radius);
    paintShadow(painter, body, RackColors::black(0.8), 8, { 0, 5 });
    QRadialGradient metal(centre - QPointF(0.25, 0.3) * radius, 1.1 * radius);
    const RackColors::Run colors = RackColors::knob();
    // Spreads the colours evenly from 0 to 1, four of them at 0, 1/3, 2/3 and 1. A single colour
    // would divide by zero.
    for (qsizetype i = 0; i < colors.size(); ++i)
        metal.setColorAt(qreal(i) / qreal(colors.size() - 1), colors.at(i));
    painter.fillPath(body, metal);
    painter.strokePath(body, QPen(RackColors::white(0.26), 1));
}

} // namespace Orvane
