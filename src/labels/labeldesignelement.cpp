/*
 * Builds new label elements with defaults sized to the label they go on, and works out the angle
 * at which an element is drawn.
 */
#include "labeldesignelement.h"

#include "base/newid.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

LabelDesignElement LabelDesignElement::make(LabelElementKind kind, const MiniDiscLabelProfile &profile)
{
    const double labelWidth = profile.dimensions.widthMM;
    const double labelHeight = profile.dimensions.heightMM;
    const bool isLine = kind == LabelElementKind::Line;
    // On a label 60 mm wide and 10 mm high, a text gets 33 by 7 mm and starts at 13.5 and 1.5 mm.
    // The limits of 45 and 12 mm matter only on larger labels.
    const double width = std::min(45.0, 0.55 * labelWidth);
    const double height = isLine ? 1 : std::min(12.0, 0.7 * labelHeight);

    const bool isVertical
        = kind == LabelElementKind::Text && profile.usedOrientation() == MiniDiscLabelOrientation::Vertical;

    return {
        .id = newID(),
        .kind = kind,
        .xMM = (labelWidth - width) / 2,
        .yMM = (labelHeight - height) / 2,
        .widthMM = width,
        .heightMM = height,
        .text = u"Text"_s,
        .symbolName = u"music.note"_s,
        .fontName = u".AppleSystemUIFont"_s,
        .fontSize = 14,
        .textOrientation = isVertical ? LabelTextOrientation::Vertical : LabelTextOrientation::Horizontal,
        .showsTextBorder = true,
        .foregroundHex = u"#111111"_s,
        .backgroundHex = u"#FFFFFF00"_s,
        .borderHex = u"#111111"_s,
        .lineWidth = 0.5,
    };
}

double LabelDesignElement::renderedRotationDegrees() const
{
    // An absent orientation doesn't equal Vertical, so it counts as horizontal. The stored angle
    // is left alone: 10 degrees on vertical text are drawn as 100.
    const bool readsDownward
        = kind == LabelElementKind::Text && textOrientation == LabelTextOrientation::Vertical;
    return rotationDegrees + (readsDownward ? 90 : 0);
}

} // namespace Orvane
