#pragma once

#include "rackpainting.h"

namespace Orvane {

// The lit face of a level meter, over which a needle turns.
class StudioVUDial : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QPointF pivot READ pivot NOTIFY scaleChanged)
    Q_PROPERTY(qreal radius READ radius NOTIFY scaleChanged)

public:
    StudioVUDial();

    // In the face, without the room around it.
    QPointF pivot() const;
    qreal radius() const;

    // In degrees, clockwise from the right; a level of 0 to 1.
    Q_INVOKABLE static qreal angle(qreal level);

signals:
    void scaleChanged();

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    QSizeF face() const { return boundingRect().adjusted(reach(), reach(), -reach(), -reach()).size(); }
};

// The volume knob's body and the scale around it. Its pointer is painted again when the knob turns.
class StudioKnobFace : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

} // namespace Orvane
