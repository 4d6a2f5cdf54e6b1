/*
 * Paints a square cover from a number and returns it as PNG. The number picks one of eight
 * palettes and one of five motifs and also seeds the random numbers, so the same number gives the
 * same picture again. Palette and motif repeat together after 40 numbers, but the seed still
 * varies the details. The motifs paint without outlines over the ground color, and later shapes
 * cover earlier ones.
 */
#include "democovers.h"

#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <QRandomGenerator>

#include <array>
#include <cmath>
#include <numbers>

namespace Orvane {

namespace {

constexpr int edge = 600;

// Ground, two shapes and an accent.
using Palette = std::array<const char *, 4>;

constexpr std::array<Palette, 8> palettes { {
    { "#f4e9d8", "#d95d39", "#202c39", "#f0a202" },
    { "#14213d", "#fca311", "#e5e5e5", "#3d5a80" },
    { "#e8ddcb", "#036564", "#033649", "#cdb380" },
    { "#2b2d42", "#ef233c", "#8d99ae", "#edf2f4" },
    { "#fef6e4", "#8bd3dd", "#001858", "#f582ae" },
    { "#1b4332", "#95d5b2", "#d8f3dc", "#ffb703" },
    { "#5f0f40", "#fb8b24", "#e36414", "#0f4c5c" },
    { "#e0e1dd", "#778da9", "#1b263b", "#e07a5f" },
} };

void paintSun(QPainter &painter, QRandomGenerator &random, const Palette &colors)
{
    const double horizon = edge * (0.55 + random.bounded(0.15));
    painter.setBrush(QColor(colors[1]));
    painter.drawEllipse(QPointF(edge * (0.3 + random.bounded(0.4)), horizon), edge * 0.27, edge * 0.27);
    painter.setBrush(QColor(colors[2]));
    // Painted after the sun to hide its lower part; what reaches beyond the picture is cut off.
    painter.drawRect(QRectF(0, horizon, edge, edge));
    painter.setBrush(QColor(colors[3]));
    // Stripes 9, 36, 81, 144 and 225 pixels below the horizon, 4 to 8 pixels thick, so they spread
    // towards the viewer.
    for (int line = 1; line < 6; ++line)
        painter.drawRect(QRectF(0, horizon + line * line * 9, edge, 3 + line));
}

void paintRings(QPainter &painter, QRandomGenerator &random, const Palette &colors)
{
    const QPointF center(edge * (0.2 + random.bounded(0.6)), edge * (0.2 + random.bounded(0.6)));
    // From the largest to the smallest, as each disc covers the middle of the one before. Even
    // ones take the ground color and look like gaps; 9, 7, 5, 3 and 1 take the colors 2, 1, 3, 2
    // and 1.
    for (int ring = 9; ring > 0; --ring) {
        painter.setBrush(QColor(colors[ring % 2 ? 1 + size_t(ring / 2 % 3) : 0]));
        painter.drawEllipse(center, ring * 42.0, ring * 42.0);
    }
}

void paintTiles(QPainter &painter, QRandomGenerator &random, const Palette &colors)
{
    constexpr double tile = edge / 4.0;
    for (int place = 0; place < 16; ++place) {
        const QRectF area(place % 4 * tile, place / 4 * tile, tile, tile);
        painter.setBrush(QColor(colors[size_t(random.bounded(4))]));
        painter.drawRect(area);
        painter.setBrush(QColor(colors[size_t(random.bounded(4))]));
        // Qt counts these angles in sixteenths of a degree: a half disc that begins at 0, 90, 180
        // or 270 degrees.
        painter.drawPie(
            area.adjusted(0, 0, tile, tile).translated(-tile * random.bounded(2), -tile * random.bounded(2))
                & area,
            random.bounded(4) * 90 * 16, 180 * 16);
    }
}

void paintWaves(QPainter &painter, QRandomGenerator &random, const Palette &colors)
{
    const double length = 110 + random.bounded(120.0);
    for (int wave = 0; wave < 7; ++wave) {
        // Starts with the two lower corners, so that the crest added from left to right closes to
        // a filled area. Each wave lies 70 pixels lower than the one before and leaves a strip of
        // it visible.
        QPolygonF shape { QPointF(edge, edge), QPointF(0, edge) };
        for (int x = 0; x <= edge; x += 6)
            shape << QPointF(x, 120 + wave * 70 + 26 * std::sin(x / length * std::numbers::pi + wave * 1.3));
        painter.setBrush(QColor(colors[1 + size_t(wave) % 3]));
        painter.drawPolygon(shape);
    }
}

void paintPeaks(QPainter &painter, QRandomGenerator &random, const Palette &colors)
{
    painter.setBrush(QColor(colors[3]));
    painter.drawEllipse(QPointF(edge * 0.72, edge * 0.25), 48, 48);
    for (int range = 0; range < 3; ++range) {
        QPolygonF shape { QPointF(edge, edge), QPointF(0, edge) };
        // y grows downwards, so the 90 makes the even points valleys and the odd ones summits,
        // each lowered by up to 69 more.
        for (int peak = 0; peak <= 6; ++peak)
            shape << QPointF(peak * edge / 6.0, 210 + range * 120 + (peak % 2 ? 0 : 90) + random.bounded(70));
        // The first and third range share a color; darkened to 100 and 150 percent, they still
        // differ.
        painter.setBrush(QColor(colors[range == 1 ? 2 : 1]).darker(100 + range * 25));
        painter.drawPolygon(shape);
    }
}

} // namespace

QByteArray demoCover(int number)
{
    constexpr std::array motifs { paintSun, paintRings, paintTiles, paintWaves, paintPeaks };
    QRandomGenerator random { quint32(number) };
    // As an unsigned value, even a negative number gives an index within the table.
    const Palette &colors = palettes[size_t(number) % palettes.size()];

    QImage image(edge, edge, QImage::Format_RGB32);
    image.fill(QColor(colors[0]));
    QPainter painter(&image);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    motifs[size_t(number) % motifs.size()](painter, random, colors);
    // The painter must let go of the image before it is saved.
    painter.end();

    QByteArray bytes;
    QBuffer buffer(&bytes);
    image.save(&buffer, "PNG");
    return bytes;
}

} // namespace Orvane
