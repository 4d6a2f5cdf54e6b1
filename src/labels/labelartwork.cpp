/*
 * Paints labels in millimetres times a scale, for a painter of any kind or into a bitmap.
 * drawLabel paints one label, drawCombinedSet stacks several, and both cut to the outline with
 * clipToLabel before drawElements paints what the clip lets through. combinedSetSizeMM gives the
 * room that a set needs, and drawCombinedSet uses the same size and gap, so measuring and painting
 * agree.
 */
#include "labelartwork.h"

#include <QPainter>
#include <QPainterPath>

#include <algorithm>
#include <cmath>

namespace Orvane {

namespace {

constexpr double millimetresPerInch = 25.4;
constexpr double largestGapMM = 10;
// QPainter can't reach further.
constexpr int longestImageSide = 32767;

QSizeF sizeMM(const LabelDimensions &dimensions) { return { dimensions.widthMM, dimensions.heightMM }; }

// NaN fails both comparisons and so counts as impossible.
bool isPossibleSide(double millimetres) { return millimetres > 0 && millimetres <= longestLabelSideMM; }

// Changes the painter's clip and hints without restoring them, so callers put it between save and
// restore. It intersects with the clip already set, which keeps a partial repaint within its area.
void clipToLabel(QPainter &painter, const LabelDimensions &dimensions, double pointsPerMM)
{
    const QRectF label({}, sizeMM(dimensions) * pointsPerMM);
    const double radius = dimensions.cornerRadiusMM.value_or(0) * pointsPerMM;
    // Also smooths the rounded corners.
    painter.setRenderHint(QPainter::Antialiasing);
    if (radius > 0) {
        QPainterPath outline;
        outline.addRoundedRect(label, radius, radius);
        painter.setClipPath(outline, Qt::IntersectClip);
    } else {
        painter.setClipRect(label, Qt::IntersectClip);
    }
}

// Needs a clip to be set, which clipToLabel does before: without one, clipBoundingRect is empty
// and no element would be drawn. Elements are painted in list order, later ones on top.
void drawElements(QPainter &painter, const LabelDesignElements &elements, const LabelDrawing &drawing)
{
    painter.setRenderHints(
        QPainter::Antialiasing | QPainter::TextAntialiasing | QPainter::SmoothPixmapTransform);
    const QRectF visible = painter.clipBoundingRect();
    for (const LabelDesignElement &element : elements) {
        if (visible.intersects(paintedArea(element, drawing.pointsPerMM)))
            drawLabelElement(painter, element, drawing);
    }
}

} // namespace

void drawLabel(QPainter &painter, const MiniDiscLabelProfile &profile, const LabelDesignElements &elements,
    const LabelDrawing &drawing)
{
    painter.save();
    clipToLabel(painter, profile.dimensions, drawing.pointsPerMM);
    painter.fillRect(QRectF({}, sizeMM(profile.dimensions) * drawing.pointsPerMM), Qt::white);
    drawElements(painter, elements, drawing);
    painter.restore();
}

void drawCropMarks(QPainter &painter, const LabelDimensions &dimensions, double pointsPerMM)
{
    // A fifth of a millimetre, but at least one unit, so that the line doesn't vanish at small
    // scales.
    const double width = std::max(1.0, 0.2 * pointsPerMM);
    const QSizeF size = sizeMM(dimensions) * pointsPerMM - QSizeF(width, width);
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(Qt::black, width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin));
    painter.setBrush(Qt::NoBrush);
    // The pen paints half its width on either side, so the rectangle is moved in by that half. A
    // side of 40 mm at 10 points per mm gives a width of 2 and a rectangle from 1 to 399, whose
    // line covers 0 to 400. A label narrower than the line gets a size of zero instead of a
    // negative one.
    painter.drawRect(QRectF(QPointF(width, width) / 2, size.expandedTo({ 0, 0 })));
    painter.restore();
}

// Negative values and NaN give 0, as the comparison fails for both.
double usedComponentGapMM(double gapMM) { return gapMM >= 0 ? std::min(gapMM, largestGapMM) : 0; }

LabelCombinedSet withoutEmptyLabels(LabelCombinedSet set)
{
    std::erase_if(set.outputs, [](const MiniDiscLabelSetOutput &output) { return output.elements.empty(); });
    return set;
}

// The widest label gives the width; the heights and the gaps between them add up. Heights of 30
// and 50 with a gap of 2 make 82. The empty set is handled apart because its unsigned count minus
// one would wrap around.
QSizeF combinedSetSizeMM(const LabelCombinedSet &set)
{
    QSizeF size(
        0, set.outputs.empty() ? 0 : usedComponentGapMM(set.componentGapMM) * double(set.outputs.size() - 1));
    for (const MiniDiscLabelSetOutput &output : set.outputs) {
        const LabelDimensions &label = output.profile.dimensions;
        size = { std::max(size.width(), label.widthMM), size.height() + label.heightMM };
    }
    return size;
}

void drawCombinedSet(
    QPainter &painter, const LabelCombinedSet &set, double pointsPerMM, const LabelPictureSource &picture)
{
    const LabelDrawing drawing { pointsPerMM, set.metadata, picture };
    const QSizeF size = combinedSetSizeMM(set) * pointsPerMM;
    painter.fillRect(QRectF({}, size), Qt::white);
    double top = 0;
    for (const MiniDiscLabelSetOutput &output : set.outputs) {
        const LabelDimensions &dimensions = output.profile.dimensions;
        painter.save();
        // Centred: in a set 100 wide, a label 40 wide starts at 30.
        painter.translate((size.width() - dimensions.widthMM * pointsPerMM) / 2, top);
        // The second save holds only the label's clip. Restoring it keeps the shift for the crop
        // marks but frees them from the rounded outline.
        painter.save();
        clipToLabel(painter, dimensions, pointsPerMM);
        drawElements(painter, output.elements, drawing);
        painter.restore();
        // Square also where the label's corners are round.
        if (set.printCropMarks)
            drawCropMarks(painter, dimensions, pointsPerMM);
        painter.restore();
        top += (dimensions.heightMM + usedComponentGapMM(set.componentGapMM)) * pointsPerMM;
    }
}

bool isDrawable(const LabelCombinedSet &set)
{
    return !set.outputs.empty() && std::ranges::all_of(set.outputs, [](const MiniDiscLabelSetOutput &output) {
        const LabelDimensions &dimensions = output.profile.dimensions;
        return isPossibleSide(dimensions.widthMM) && isPossibleSide(dimensions.heightMM);
    });
}

QImage combinedSetImage(const LabelCombinedSet &set, double dotsPerInch)
{
    const double dotsPerMM = dotsPerInch / millimetresPerInch;
    const QSizeF dots = combinedSetSizeMM(set) * dotsPerMM;
    // The limit on the sides also keeps the conversions to int below within range.
    if (!isDrawable(set) || std::max(dots.width(), dots.height()) > longestImageSide)
        return {};
    QImage image(int(std::round(dots.width())), int(std::round(dots.height())), QImage::Format_RGB32);
    // Null when a side rounds to zero or the memory can't be had.
    if (image.isNull())
        return {};
    // A new QImage has uninitialized pixels, and rounding up can leave a strip that the set's own
    // white ground doesn't cover.
    image.fill(Qt::white);
    // So that other programs show and print it at its real size.
    const int dotsPerMetre = int(std::round(dotsPerMM * 1000));
    image.setDotsPerMeterX(dotsPerMetre);
    image.setDotsPerMeterY(dotsPerMetre);
    QPainter painter(&image);
    drawCombinedSet(painter, set, dotsPerMM);
    return image;
}

} // namespace Orvane
