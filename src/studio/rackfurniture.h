#pragma once

#include "rackpainting.h"

namespace Orvane {

// What the rack stands in front of.
class StudioRoomBackground : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// The housing of one component: a brushed front between wooden cheeks, on two feet.
class StudioCabinet : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(qreal cheekWidth MEMBER cheekWidth CONSTANT)
    Q_PROPERTY(qreal footHeight MEMBER footHeight CONSTANT)

public:
    StudioCabinet()
        : RackPiece(30)
    {
    }

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    static constexpr qreal cheekWidth = 34;
    static constexpr qreal footHeight = 14;
};

} // namespace Orvane
