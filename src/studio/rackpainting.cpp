/*
 * Carries the painting shared by the pieces of the rack. RackPiece takes the room for shadows off
 * the item and hands the rest to the subclass; the functions in RackPainting supply outlines,
 * gradients, rims and soft shadows. A shadow is drawn as a small mask, blurred there, coloured and
 * scaled back up.
 */
#include "rackpainting.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

RackPiece::RackPiece(qreal reach, QQuickItem *parent)
    : QQuickPaintedItem(parent)
    , m_reach(reach)
{
}

void RackPiece::paint(QPainter *painter)
{
    // An item of 120 by 60 with a reach of 10 gives a piece of 100 by 40 at (10, 10). An item no
    // larger than twice its reach paints nothing.
    const QRectF area = boundingRect().adjusted(m_reach, m_reach, -m_reach, -m_reach);
    if (area.isEmpty())
        return;
    painter->setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    paintPiece(*painter, area);
}

namespace {

// The mean of the bytes around each one, along a line whose bytes lie `step` apart.
void blurLine(uchar *line, int count, qsizetype step, int radius, std::vector<uchar> &copy)
{
    // The means are written over the line itself, so the sum must be taken from a copy; else it
    // would mix in bytes already blurred.
    for (int i = 0; i < count; ++i)
        copy[size_t(i)] = line[i * step];
    const int width = 2 * radius + 1;
    int sum = 0;
    for (int i = 0; i < std::min(radius, count); ++i)
        sum += copy[size_t(i)];
    // The sum slides along instead of being added up anew. With a radius of 3, step 4 adds byte 7
    // and drops byte 0, which leaves bytes 1 to 7.
    for (int i = 0; i < count; ++i) {
        if (i + radius < count)
            sum += copy[size_t(i + radius)];
        if (i > radius)
            sum -= copy[size_t(i - radius - 1)];
        // The divisor stays the full width at the ends too, so whatever lies beyond the line
        // counts as empty.
        line[i * step] = uchar(sum / width);
    }
}

// Three means in a row come close to a bell curve.
void blur(QImage &mask, int radius)
{
    std::vector<uchar> copy(size_t(std::max(mask.width(), mask.height())));
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < mask.height(); ++y)
            blurLine(mask.scanLine(y), mask.width(), 1, radius, copy);
        // Columns step by bytesPerLine, since rows can be padded beyond the width. This needs a
        // mask with one byte per pixel.
        for (int x = 0; x < mask.width(); ++x)
            blurLine(mask.bits() + x, mask.height(), mask.bytesPerLine(), radius, copy);
    }
}

} // namespace

QPainterPath RackPainting::rounded(const QRectF &area, qreal radius)
{
    QPainterPath path;
    path.addRoundedRect(area, radius, radius);
    return path;
}

QLinearGradient RackPainting::gradient(const RackColors::Run &colors, QPointF from, QPointF to)
{
    QLinearGradient gradient(from, to);
    // Needs at least two colours, as the last index is the divisor. Three lie at 0, 0.5 and 1.
    for (qsizetype i = 0; i < colors.size(); ++i)
        gradient.setColorAt(qreal(i) / qreal(colors.size() - 1), colors.at(i));
    return gradient;
}

QLinearGradient RackPainting::downwards(const RackColors::Run &colors, const QRectF &area)
{
    return gradient(colors, area.topLeft(), area.bottomLeft());
}

void RackPainting::paintRim(
    QPainter &painter, const QRectF &area, qreal radius, qreal width, const QColor &color)
{
    // A stroke is centred on its path, so the path moves in by half the width. Width 3 and radius
    // 2 give an inset of 1.5 and a radius of 0.5.
    const qreal half = width / 2;
    painter.strokePath(
        rounded(area.adjusted(half, half, -half, -half), std::max(0.0, radius - half)), QPen(color, width));
}

void RackPainting::paintShadow(
    QPainter &painter, const QPainterPath &shape, const QColor &color, qreal blurRadius, QPointF offset)
{
    // A soft shadow needs no more detail than a few steps across its edge.
    constexpr int radius = 3;
    // The blur must be above zero. A blur of 4 gives a scale of 1.5, and the cost of blurring each
    // mask pixel stays the same for any blur.
    const qreal scale = 2 * radius / blurRadius;
    // This is 12 pixels in the mask, more than the 9 that three passes of radius 3 can spread, so
    // the shadow isn't cut off.
    const qreal room = 2 * blurRadius;
    const QRectF area = shape.boundingRect().adjusted(-room, -room, room, room);

    QImage mask((area.size() * scale).toSize() + QSize(1, 1), QImage::Format_Alpha8);
    mask.fill(Qt::transparent);
    QPainter maskPainter(&mask);
    maskPainter.setRenderHint(QPainter::Antialiasing);
    maskPainter.scale(scale, scale);
    maskPainter.translate(-area.topLeft());
    maskPainter.fillPath(shape, Qt::black);
    // The painter has to be done with the mask before its bytes are changed directly.
    maskPainter.end();
    blur(mask, radius);

    QImage shadow(mask.size(), QImage::Format_ARGB32_Premultiplied);
    shadow.fill(color);
    QPainter shadowPainter(&shadow);
    // Keeps the colour only as far as the mask is opaque: alpha 0.8 under a mask of 0.5 becomes
    // 0.4.
    shadowPainter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    shadowPainter.drawImage(0, 0, mask);
    shadowPainter.end();
    // The size is taken from the image, not the area, so the rounding to whole pixels doesn't
    // stretch the shadow.
    painter.drawImage(QRectF(area.topLeft() + offset, QSizeF(shadow.size()) / scale), shadow);
}

} // namespace Orvane
