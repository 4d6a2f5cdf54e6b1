#pragma once

#include "labeldesignelement.h"
#include "labelpictures.h"

#include "library/labelsetworkflowdraft.h"

#include <QRectF>

class QPainter;

namespace Orvane {

// What all drawing of labels needs beside the label itself. Drawing only reads values, so it may run on any
// thread, from copies.
struct LabelDrawing
{
    // The painter's units for a millimetre: whatever the scale, the label is the same.
    double pointsPerMM = 1;
    MiniDiscLabelSetMetadata metadata = {};
    // Unless told otherwise, drawing waits for its pictures.
    LabelPictureSource picture = labelPicture;
};

// Draws the element where it stands on its label, whose top left corner is the painter's origin.
void drawLabelElement(QPainter &painter, const LabelDesignElement &element, const LabelDrawing &drawing);

// All that drawing the element can touch, in the painter's units. When it changes, this and the area
// of the new one need painting again.
QRectF paintedArea(const LabelDesignElement &element, double pointsPerMM);

} // namespace Orvane
