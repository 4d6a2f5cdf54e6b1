#pragma once

#include "rackpainting.h"

namespace Orvane {

// The dark pane of a fluorescent display.
class StudioDisplayGlass : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

public:
    StudioDisplayGlass()
        : RackPiece(10)
    {
    }

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// The larger pane behind the spectrum and its keys.
class StudioAnalyzerGlass : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// The loading tray of the CD player.
class StudioTrayFace : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// The loading door of the MiniDisc deck with its window onto the disc.
class StudioDoorFace : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// What the cover casts on the front.
class StudioCoverShadow : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT

public:
    StudioCoverShadow()
        : RackPiece(12)
    {
    }

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;
};

// The cap of a key; while it is down it lies closer to the front.
class StudioKeyCap : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool down READ isDown WRITE setDown NOTIFY downChanged)

public:
    StudioKeyCap()
        : RackPiece(6)
    {
    }

    bool isDown() const { return m_isDown; }
    void setDown(bool isDown);

signals:
    void downChanged();

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    bool m_isDown = false;
};

// The round key of the amplifier. Its lamp is lit while the amplifier is on.
class StudioPowerButton : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isOn READ isOn WRITE setOn NOTIFY isOnChanged)

public:
    bool isOn() const { return m_isOn; }
    void setOn(bool isOn);

signals:
    void isOnChanged();

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    bool m_isOn = false;
};

} // namespace Orvane
