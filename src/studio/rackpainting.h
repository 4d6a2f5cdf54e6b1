#pragma once

#include "rackcolors.h"

#include <QLinearGradient>
#include <QPainter>
#include <QPainterPath>
#include <QQuickPaintedItem>

namespace Orvane {

// A piece of the rack that is painted once and then stands still. Its shadow needs room, so the item reaches
// beyond the piece: anchors { fill: parent; margins: -reach }
class RackPiece : public QQuickPaintedItem
{
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(qreal reach READ reach CONSTANT)

public:
    explicit RackPiece(qreal reach = 0, QQuickItem *parent = nullptr);

    qreal reach() const { return m_reach; }
    void paint(QPainter *painter) final;

protected:
    // The piece itself, without the room around it.
    virtual void paintPiece(QPainter &painter, const QRectF &area) const = 0;

private:
    qreal m_reach;
};

namespace RackPainting {

QPainterPath rounded(const QRectF &area, qreal radius);

// The colours at even distances on the line between two points.
QLinearGradient gradient(const RackColors::Run &colors, QPointF from, QPointF to);
QLinearGradient downwards(const RackColors::Run &colors, const QRectF &area);

// A line that lies within the edge of a rounded rectangle.
void paintRim(QPainter &painter, const QRectF &area, qreal radius, qreal width, const QColor &color);

void paintShadow(
    QPainter &painter, const QPainterPath &shape, const QColor &color, qreal blur, QPointF offset = {});

} // namespace RackPainting

} // namespace Orvane
