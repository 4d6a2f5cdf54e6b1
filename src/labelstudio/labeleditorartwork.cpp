#include "labeleditorartwork.h"

namespace Orvane {

void LabelEditorArtwork::setCanvas(LabelCanvas *canvas)
{
    m_canvas = canvas;
    const auto follow = [this] { setLabels(m_canvas->label()); };
    connect(canvas, &LabelCanvas::labelChanged, this, follow);
    follow();
    emit canvasChanged();
}

void LabelEditorArtwork::paint(QPainter &painter)
{
    if (labels().outputs.empty())
        return;
    const MiniDiscLabelSetOutput &label = labels().outputs.front();
    // Under the label: only what its corners leave of the line is to be seen while one designs.
    if (labels().printCropMarks)
        drawCropMarks(painter, label.profile.dimensions, pointsPerMM());
    drawLabel(painter, label.profile, label.elements, { pointsPerMM(), labels().metadata, pictureSource() });
}

} // namespace Orvane
