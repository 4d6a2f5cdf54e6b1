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

double usedGapMM(const LabelCombinedSet &set) { return std::clamp(set.componentGapMM, 0.0, largestGapMM); }

bool isPossibleSide(double millimetres) { return millimetres > 0 && millimetres <= longestLabelSideMM; }

} // namespace

void drawLabel(QPainter &painter, const MiniDiscLabelProfile &profile, const LabelDesignElements &elements,
    const LabelDrawing &drawing)
{
    const QRectF label({}, sizeMM(profile.dimensions) * drawing.pointsPerMM);
    const double radius = profile.dimensions.cornerRadiusMM.value_or(0) * drawing.pointsPerMM;
    painter.save();
    painter.setRenderHints(
        QPainter::Antialiasing | QPainter::TextAntialiasing | QPainter::SmoothPixmapTransform);
    if (radius > 0) {
        QPainterPath outline;
        outline.addRoundedRect(label, radius, radius);
        painter.setClipPath(outline, Qt::IntersectClip);
    } else {
        painter.setClipRect(label, Qt::IntersectClip);
    }
    painter.fillRect(label, Qt::white);
    const QRectF visible = painter.clipBoundingRect();
    for (const LabelDesignElement &element : elements) {
        if (visible.intersects(paintedArea(element, drawing.pointsPerMM)))
            drawLabelElement(painter, element, drawing);
    }
    painter.restore();
}

void drawCropMarks(QPainter &painter, const LabelDimensions &dimensions, double pointsPerMM)
{
    const double width = std::max(1.0, 0.2 * pointsPerMM);
    const QSizeF size = sizeMM(dimensions) * pointsPerMM - QSizeF(width, width);
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(Qt::black, width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin));
    painter.setBrush(Qt::NoBrush);
    painter.drawRect(QRectF(QPointF(width, width) / 2, size.expandedTo({ 0, 0 })));
    painter.restore();
}

void drawLabelOutput(QPainter &painter, const MiniDiscLabelSetOutput &output, bool printCropMarks,
    const LabelDrawing &drawing)
{
    const LabelDimensions &dimensions = output.profile.dimensions;
    painter.fillRect(QRectF({}, sizeMM(dimensions) * drawing.pointsPerMM), Qt::white);
    drawLabel(painter, output.profile, output.elements, drawing);
    if (printCropMarks)
        drawCropMarks(painter, dimensions, drawing.pointsPerMM);
}

QSizeF combinedSetSizeMM(const LabelCombinedSet &set)
{
    QSizeF size(0, 0);
    for (const MiniDiscLabelSetOutput &output : set.outputs) {
        if (output.elements.empty())
            continue;
        const QSizeF label = sizeMM(output.profile.dimensions);
        const double gap = size.height() > 0 ? usedGapMM(set) : 0;
        size = { std::max(size.width(), label.width()), size.height() + gap + label.height() };
    }
    return size;
}

void drawCombinedSet(QPainter &painter, const LabelCombinedSet &set, const LabelDrawing &drawing)
{
    const double scale = drawing.pointsPerMM;
    const QSizeF size = combinedSetSizeMM(set) * scale;
    painter.fillRect(QRectF({}, size), Qt::white);
    double top = 0;
    for (const MiniDiscLabelSetOutput &output : set.outputs) {
        if (output.elements.empty())
            continue;
        const QSizeF label = sizeMM(output.profile.dimensions) * scale;
        painter.save();
        painter.translate((size.width() - label.width()) / 2, top);
        drawLabelOutput(painter, output, set.printCropMarks, drawing);
        painter.restore();
        top += label.height() + usedGapMM(set) * scale;
    }
}

bool isDrawable(const LabelCombinedSet &set)
{
    return !combinedSetSizeMM(set).isEmpty()
        && std::ranges::all_of(set.outputs, [](const MiniDiscLabelSetOutput &output) {
               const LabelDimensions &dimensions = output.profile.dimensions;
               return output.elements.empty()
                   || (isPossibleSide(dimensions.widthMM) && isPossibleSide(dimensions.heightMM));
           });
}

QImage combinedSetImage(
    const LabelCombinedSet &set, const MiniDiscLabelSetMetadata &metadata, double dotsPerInch)
{
    const double dotsPerMM = dotsPerInch / millimetresPerInch;
    const QSizeF dots = combinedSetSizeMM(set) * dotsPerMM;
    if (!isDrawable(set) || std::max(dots.width(), dots.height()) > longestImageSide)
        return {};
    QImage image(int(std::round(dots.width())), int(std::round(dots.height())), QImage::Format_RGB32);
    if (image.isNull())
        return {};
    image.fill(Qt::white);
    // So that other programs show and print it at its real size.
    const int dotsPerMetre = int(std::round(dotsPerMM * 1000));
    image.setDotsPerMeterX(dotsPerMetre);
    image.setDotsPerMeterY(dotsPerMetre);
    QPainter painter(&image);
    drawCombinedSet(painter, set, { dotsPerMM, metadata });
    return image;
}

} // namespace Orvane
