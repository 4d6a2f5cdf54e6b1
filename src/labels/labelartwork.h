#pragma once

#include "labelelementartwork.h"
#include "labelset.h"

#include <vector>

namespace Orvane {

// Labels wherever they are seen: on the screen, in files and on paper. Each drawing begins at the painter's
// origin. Only what the painter's clip leaves to paint takes time.

// The label's face and elements, cut to its outline.
void drawLabel(QPainter &painter, const MiniDiscLabelProfile &profile, const LabelDesignElements &elements,
    const LabelDrawing &drawing);

// The line along which the label is cut out. It lies within the label's edge and so needs no room of its own.
void drawCropMarks(QPainter &painter, const LabelDimensions &dimensions, double pointsPerMM);

// Labels on white ground as they are printed, below one another from the first one down; a single label is a
// set as well.
struct LabelCombinedSet
{
    std::vector<MiniDiscLabelSetOutput> outputs;
    MiniDiscLabelSetMetadata metadata;
    bool printCropMarks = false;
    double componentGapMM = 0;

    bool operator==(const LabelCombinedSet &) const = default;
};

// The gap between labels is limited to 0 to 10 mm.
double usedComponentGapMM(double gapMM);

// Labels without elements are neither printed nor exported, and leave no gap.
LabelCombinedSet withoutEmptyLabels(LabelCombinedSet set);

QSizeF combinedSetSizeMM(const LabelCombinedSet &set);
void drawCombinedSet(QPainter &painter, const LabelCombinedSet &set, double pointsPerMM,
    const LabelPictureSource &picture = labelPicture);

// As a bitmap with one pixel for each dot of a printer. A null image when there is nothing to draw,
// or a label is larger than any can be.
QImage combinedSetImage(const LabelCombinedSet &set, double dotsPerInch);

bool isDrawable(const LabelCombinedSet &set);

} // namespace Orvane
