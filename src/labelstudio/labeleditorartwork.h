#pragma once

#include "labels/labelartworkitem.h"

namespace Orvane {

// A single label as it is once it is cut out, with nothing around its rounded corners.
class LabelEditorArtwork : public Orvane::LabelArtworkItem
{
    Q_OBJECT
    QML_ELEMENT

public:
    using LabelArtworkItem::LabelArtworkItem;

    void paint(QPainter *painter) override;
};

} // namespace Orvane
