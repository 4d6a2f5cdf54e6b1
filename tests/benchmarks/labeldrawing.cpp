#include "benchmarks.h"

#include "samplelabels.h"

#include <QPainter>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

// 68 × 68 mm with a cover and 19 other elements of all kinds.
MiniDiscLabelSetOutput fullLabel()
{
    MiniDiscLabelSetOutput label = labelWithEveryKind().outputs.front();
    label.profile.dimensions.cornerRadiusMM.reset();
    LabelDesignElement title = LabelDesignElement::make(LabelElementKind::Text, label.profile);
    title.fontSize = 8;
    title.heightMM = 4;
    title.widthMM = 30;
    for (int number = 1; label.elements.size() < 20; ++number) {
        title.text = u"%1. Licht über dem Hafen"_s.arg(number);
        title.yMM = 4 + number * 5;
        label.elements.push_back(title);
    }
    return label;
}

} // namespace

void labelDrawing()
{
    const LabelCombinedSet set { { fullLabel() }, labelWithEveryKind().metadata };
    QImage screen(68 * 20, 68 * 20, QImage::Format_ARGB32_Premultiplied);
    measure(u"draw a label with 20 elements, 20 pixels a mm"_s, 4, [&] {
        QPainter painter(&screen);
        drawCombinedSet(painter, set, 20);
    });

    // 250 % on a screen with two pixels a point, where a text is dragged by a millimetre.
    constexpr double pointsPerMM = 20;
    const auto &[component, profile, elements] = set.outputs.front();
    QImage largeScreen(screen.size() * 2, screen.format());
    LabelDesignElement moved = elements.back();
    const QRectF left = paintedArea(moved, pointsPerMM);
    moved.xMM += 1;
    const QRectF changed = left | paintedArea(moved, pointsPerMM);
    measure(u"draw what a dragged text changes at 250 %"_s, 4, [&] {
        QPainter painter(&largeScreen);
        painter.scale(2, 2);
        painter.setClipRect(changed);
        drawLabel(painter, profile, elements, { pointsPerMM, set.metadata });
    });
}

} // namespace Orvane::Benchmarks
