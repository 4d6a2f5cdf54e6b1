#pragma once

#include "labelcanvas.h"

#include "labels/labelartworkitem.h"

namespace Orvane {

// A canvas' label as it is once it is cut out, with nothing around its rounded corners.
class LabelEditorArtwork : public Orvane::LabelArtworkItem
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::LabelCanvas *canvas READ canvas WRITE setCanvas NOTIFY canvasChanged REQUIRED)

public:
    using LabelArtworkItem::LabelArtworkItem;

    LabelCanvas *canvas() const { return m_canvas; }
    // Follows its label directly: each step of a drag changes it, and a binding would copy it for its script.
    void setCanvas(LabelCanvas *canvas);

signals:
    void canvasChanged();

protected:
    void paint(QPainter &painter) override;

private:
    LabelCanvas *m_canvas = nullptr;
};

} // namespace Orvane
