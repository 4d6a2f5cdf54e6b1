#pragma once

#include "labelprofile.h"

#include <QByteArray>

#include <vector>

namespace Orvane {

// A picture file's bytes. Copies of the same ones are equal at once, however large they are.
class PictureData : public QByteArray
{
public:
    PictureData() = default;
    PictureData(const QByteArray &bytes)
        : QByteArray(bytes)
    {
    }

    friend bool operator==(const PictureData &left, const PictureData &right)
    {
        return left.size() == right.size()
            && (left.constData() == right.constData() || left.compare(right) == 0);
    }
};

// One thing on a label. Its box is measured in millimetres from the label's top left corner, before it is
// turned about its own centre.
struct LabelDesignElement
{
    // As idText() writes it.
    QString id;
    LabelElementKind kind = LabelElementKind::Text;
    double xMM = 0;
    double yMM = 0;
    double widthMM = 0;
    double heightMM = 0;
    // Clockwise, as the user chose it.
    double rotationDegrees = 0;
    QString text;
    QString symbolName;
    QString fontName;
    // Points on the printed label.
    double fontSize = 0;
    // What is absent here comes from a design older than the field. Absent means horizontal.
    std::optional<LabelTextOrientation> textOrientation;
    // Absent means true; a line width of 0 gives no border either.
    std::optional<bool> showsTextBorder;
    bool isBold = false;
    bool isItalic = false;
    LabelTextAlignment alignment = LabelTextAlignment::Center;
    // Texts for labelColor().
    QString foregroundHex;
    QString backgroundHex;
    QString borderHex;
    // Millimetres.
    double lineWidth = 0;
    // Absent means a rectangle.
    std::optional<LabelShapeStyle> shapeStyle;
    // Without any, an image element shows the set's cover.
    PictureData imageData;
    std::optional<QString> imageName;
    // Absent: the element shows its own text.
    std::optional<LabelDataBinding> dataBinding;

    bool operator==(const LabelDesignElement &) const = default;

    // A new element with the defaults of its kind, in the middle of the label.
    static LabelDesignElement make(LabelElementKind kind, const MiniDiscLabelProfile &profile);

    // The angle at which it is drawn: text that reads downward is turned by a right angle more.
    double renderedRotationDegrees() const;
};

// In drawing order, the last one on top.
using LabelDesignElements = std::vector<LabelDesignElement>;

} // namespace Orvane
