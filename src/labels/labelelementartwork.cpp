/*
 * Draws a single label element with QPainter, at any scale. drawLabelElement() moves the painter
 * to the element's place and turns it, then ElementArtwork draws in a frame that begins at the
 * origin, with millimetres multiplied by pointsPerMM. paintedArea() uses the same placement, so
 * what is repainted matches what was drawn. Pictures come from the source in LabelDrawing, which
 * may have none to give; then nothing is drawn for them. The drawing methods leave pen, brush and
 * even the transform changed and rely on drawLabelElement() to restore the painter.
 */
#include "labelelementartwork.h"

#include "labelcolor.h"
#include "labelset.h"
#include "labeltext.h"

#include "ui/theme/symbols.h"

#include <QPaintEngine>
#include <QPainter>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Fonts have their own measure, a little off the 72 / 25.4 of pages.
constexpr double fontPointsPerMM = 2.835;
// In pixels. Above this a picture is enlarged while it is drawn.
constexpr double largestPictureEdge = 4096;
constexpr QColor placeholderGray(142, 142, 147);
// What follows the prefix in a symbol's name is the text that the badge shows.
constexpr auto badgePrefix = "badge:"_L1;

// One element in its frame, whose top left corner is the painter's origin.
class ElementArtwork
{
public:
    // Keeps references only, so element and drawing must outlive the object. Strokes are at least
    // one unit wide: a line of 0.1 mm at 4 units per millimetre would be 0.4 and becomes 1.
    ElementArtwork(QPainter &painter, const LabelDesignElement &element, const LabelDrawing &drawing)
        : m_painter(painter)
        , m_element(element)
        , m_drawing(drawing)
        , m_scale(drawing.pointsPerMM)
        , m_frame(0, 0, element.widthMM * m_scale, element.heightMM * m_scale)
        , m_stroke(std::max(1.0, element.lineWidth * m_scale))
    {
    }

    void draw()
    {
        switch (m_element.kind) {
        case LabelElementKind::Text:
            return drawText();
        case LabelElementKind::Symbol:
            return drawSymbol();
        case LabelElementKind::Line:
            // A filled strip rather than a stroke. The frame's height only decides where the
            // middle is: with a height of 40 and a stroke of 4 it reaches from 18 to 22.
            return m_painter.fillRect(
                QRectF(0, m_frame.center().y() - m_stroke / 2, m_frame.width(), m_stroke), foreground());
        case LabelElementKind::Frame:
            return drawFrame();
        case LabelElementKind::Rectangle:
            return drawRectangle();
        case LabelElementKind::Image:
            return drawPicture();
        }
    }

private:
    QColor foreground() const { return labelColor(m_element.foregroundHex); }
    QColor border() const { return labelColor(m_element.borderHex); }

    // Also takes away the brush, so shapes are outlines unless the caller sets a brush afterwards.
    // The pen's square joins keep the corners of frames sharp.
    void setStroke(const QColor &color, double width)
    {
        QPen pen(color, width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin);
        pen.setMiterLimit(10);
        m_painter.setPen(pen);
        m_painter.setBrush(Qt::NoBrush);
    }

    void drawText()
    {
        m_painter.fillRect(m_frame, labelColor(m_element.backgroundHex));

        const QString text
            = m_element.dataBinding ? boundText(m_drawing.metadata, *m_element.dataBinding) : m_element.text;
        const Qt::Alignment alignment = m_element.alignment == LabelTextAlignment::Leading ? Qt::AlignLeft
            : m_element.alignment == LabelTextAlignment::Trailing                          ? Qt::AlignRight
                                                                                           : Qt::AlignHCenter;
        // The size is in millimetres: 10 points are 10 / 2.835 = 3.53 mm. It never falls below one
        // painter unit, which is 1 / m_scale millimetres.
        const LabelText::Font font { m_element.fontName,
            std::max(1 / m_scale, m_element.fontSize / fontPointsPerMM), m_element.isBold,
            m_element.isItalic };
        const LabelText lines(text, font, m_element.widthMM, alignment);
        const double height = lines.sizeMM().height() * m_scale;
        // The clip is for the text alone; the border is drawn after it has been lifted.
        m_painter.save();
        m_painter.setClipRect(onWholePixels(m_frame), Qt::IntersectClip);
        // Centred vertically. Text that is too tall starts above the frame and loses as much at
        // the top as at the bottom: 60 units in a frame of 40 start at -10.
        lines.draw(m_painter, { 0, (m_frame.height() - height) / 2 }, m_scale, foreground());
        m_painter.restore();

        // Of a border on the edge only the inner half shows.
        if (m_element.showsTextBorder.value_or(true) && m_element.lineWidth > 0) {
            // Draws just that half, moved inwards: a line of 2 units becomes one of 1, whose
            // centre runs 0.5 inside the edge. Limiting it to the frame's sides keeps the inset
            // rectangle from turning inside out when the line is wider than the frame.
            const double width
                = std::min({ m_element.lineWidth * m_scale, m_frame.width(), m_frame.height() }) / 2;
            setStroke(border(), width);
            m_painter.drawRect(m_frame.adjusted(width / 2, width / 2, -width / 2, -width / 2));
        }
    }

    // Whether QPainter smooths a clip's edges depends on what else is clipped. On whole pixels it can't.
    QRectF onWholePixels(const QRectF &area) const
    {
        const QTransform transform = m_painter.worldTransform();
        // A turned or sheared frame has no edges along the pixels, so rounding couldn't help and
        // the area stays as it is.
        if (transform.type() > QTransform::TxScale)
            return area;
        // Larger than anything that is painted on, and small enough for whole numbers.
        constexpr QRectF reach(-1e6, -1e6, 2e6, 2e6);
        // Rounds in device pixels and maps the result back, because the clip is set in the
        // painter's own units. The area is cut to the reach first, or a huge one would overflow
        // the integers.
        return transform.inverted().mapRect(QRectF((transform.mapRect(area) & reach).toRect()));
    }

    void drawSymbol()
    {
        if (m_element.symbolName == "custom:minidisc"_L1)
            drawMiniDisc();
        else if (m_element.symbolName.startsWith(badgePrefix))
            drawBadge();
        else
            Symbols::paint(m_painter, m_frame, m_element.symbolName, foreground());
    }

    void drawMiniDisc()
    {
        const double width = m_frame.width();
        const double height = m_frame.height();
        const QPointF center = m_frame.center();
        setStroke(foreground(), m_stroke);
        m_painter.drawRoundedRect(
            m_frame.adjusted(m_stroke, m_stroke, -m_stroke, -m_stroke), 0.375 * m_scale, 0.375 * m_scale);
        // The disc follows the shorter side, the shutter both. In a frame of 100 x 80 the radius
        // is 80 * 0.58 / 2 = 23.2, and the shutter measures 22 x 9.6 around (77, 64.8).
        const double radius = std::min(width, height) * 0.58 / 2;
        m_painter.drawEllipse(center, radius, radius);

        QRectF shutter(0, 0, width * 0.22, height * 0.12);
        shutter.moveCenter(center + QPointF(width * 0.27, height * 0.31));
        m_painter.setPen(Qt::NoPen);
        m_painter.setBrush(foreground());
        m_painter.drawRoundedRect(shutter, 0.125 * m_scale, 0.125 * m_scale);
    }

    // A short text in a box of its size, in the middle of the frame. Where that is too small, both shrink;
    // the box's line stays as wide as a printer needs it.
    void drawBadge()
    {
        constexpr double smallestTypeMM = 1;
        constexpr double paddingMM = 0.25;
        constexpr double cornerMM = 0.375;
        constexpr double lineMM = 0.125;
        // Laid out without a width limit, since the box is made to fit the text and not the
        // reverse.
        const LabelText text(m_element.symbolName.sliced(badgePrefix.size()),
            { u"Inter"_s, std::max(smallestTypeMM, m_element.fontSize / fontPointsPerMM), true },
            LabelText::unlimitedMM, Qt::AlignLeft);
        const QSizeF size = text.sizeMM() + QSizeF(2 * paddingMM, 2 * paddingMM);
        // The line's width is taken off because half of it lies outside the box on each side. A
        // padded text of 12 x 4 mm in an element of 6.125 x 6.125 gets min(1, 6 / 12, 6 / 4) =
        // 0.5. Text is never enlarged.
        const double scale = m_scale
            * std::min({ 1.0, (m_element.widthMM - lineMM) / size.width(),
                (m_element.heightMM - lineMM) / size.height() });
        // Happens when the element is no wider or no higher than the line itself, which leaves no
        // room for text.
        if (scale <= 0)
            return;
        QRectF box({}, size * scale);
        box.moveCenter(m_frame.center());
        text.draw(m_painter, box.topLeft() + QPointF(paddingMM, paddingMM) * scale, scale, foreground());
        setStroke(foreground(), lineMM * m_scale);
        m_painter.drawRoundedRect(box, cornerMM * scale, cornerMM * scale);
    }

    // 15 % of the shorter side, at least 2 units: a frame of 100 x 40 gets 6, one of 10 x 10 gets
    // 2 instead of 1.5.
    double cornerRadius() const { return std::max(2.0, std::min(m_frame.width(), m_frame.height()) * 0.15); }

    void drawFrame()
    {
        setStroke(border(), m_stroke);
        if (m_element.shapeStyle == LabelShapeStyle::RoundedRectangle) {
            m_painter.drawRoundedRect(m_frame, cornerRadius(), cornerRadius());
            return;
        }
        m_painter.drawRect(m_frame);
        if (m_element.shapeStyle == LabelShapeStyle::DoubleFrame) {
            // Measured between the centres of both lines, so 1.5 strokes stay free between them:
            // with a stroke of 4 the inset is 10 and the gap 6.
            const double inset = std::max(2.0, m_stroke * 2.5);
            m_painter.drawRect(m_frame.adjusted(inset, inset, -inset, -inset));
        }
    }

    void drawRectangle()
    {
        setStroke(border(), m_stroke);
        // Has to come after setStroke(), which clears the brush.
        m_painter.setBrush(labelColor(m_element.backgroundHex));
        const double radius = m_element.shapeStyle == LabelShapeStyle::RoundedRectangle ? cornerRadius() : 0;
        m_painter.drawRoundedRect(m_frame, radius, radius);
    }

    void drawPicture()
    {
        const PictureData &bytes
            = m_element.imageData.isEmpty() ? m_drawing.metadata.coverData : m_element.imageData;
        const QTransform transform = m_painter.worldTransform();
        // The root of the determinant is the scale in device pixels, however the element is
        // turned. At a zoom of 2 the determinant is 4, so a frame of 300 x 200 units needs 600 x
        // 400 pixels.
        const QSizeF pixels = m_frame.size() * std::sqrt(std::abs(transform.determinant()));
        // 8192 x 2048 pixels are halved to 4096 x 1024, so the request keeps its proportions. Very
        // flat frames still ask for at least one pixel each way.
        const double reduction
            = std::min(1.0, largestPictureEdge / std::max(pixels.width(), pixels.height()));
        const QSize box = (pixels * reduction).toSize().expandedTo({ 1, 1 });
        const bool isPage = m_painter.paintEngine()->type() == QPaintEngine::Pdf;

        // There are three outcomes: no value means there is nothing to draw now, a null image
        // leads to the placeholder, and anything else is the picture. Without bytes the source
        // isn't asked, and the result holds a null image.
        const std::optional<QImage> picture
            = bytes.isEmpty() ? QImage() : m_drawing.picture({ bytes, box, !isPage });
        if (!picture)
            return;
        if (picture->isNull()) {
            Symbols::paint(m_painter, m_frame, u"photo.badge.exclamationmark"_s, placeholderGray);
            return;
        }
        const QSize size = picture->size();
        // True when the picture already touches the box on one side. In a box of 600 x 400, a
        // picture of 400 x 400 fits as it is; one of 100 x 100 would have to grow and takes the
        // scaling path.
        const bool hasWantedSize = reduction == 1 && size == size.scaled(box, Qt::KeepAspectRatio);
        // A half turn counts as scaling by -1, so the type alone doesn't rule it out; the sign
        // does.
        const bool isUpright = transform.type() <= QTransform::TxScale && transform.m11() > 0;
        if (hasWantedSize && isUpright && !isPage) {
            // Copied as it is: much faster than scaling, and sharp.
            const QPointF center = transform.map(m_frame.center());
            // From here on coordinates are device pixels. The corner is rounded because a position
            // between pixels would blur the copy.
            m_painter.setWorldTransform({});
            m_painter.drawImage(QPointF(std::round(center.x() - size.width() / 2.0),
                                    std::round(center.y() - size.height() / 2.0)),
                *picture);
            return;
        }
        // Fits the picture into the frame with its proportions kept: a square one in a frame of 40
        // x 20 is drawn 20 x 20, beginning at x = 10.
        QRectF area({}, QSizeF(size).scaled(m_frame.size(), Qt::KeepAspectRatio));
        area.moveCenter(m_frame.center());
        m_painter.drawImage(area, *picture);
    }

    QPainter &m_painter;
    const LabelDesignElement &m_element;
    const LabelDrawing &m_drawing;
    // Must stay declared before the frame and the stroke, which are computed from it: members are
    // initialised in the order of their declaration.
    const double m_scale;
    const QRectF m_frame;
    const double m_stroke;
};

// Brings the element's frame to its place: turned about its own centre.
QTransform placement(const LabelDesignElement &element, double pointsPerMM)
{
    const QPointF halfSize = QPointF(element.widthMM, element.heightMM) * pointsPerMM / 2;
    const QPointF center = QPointF(element.xMM, element.yMM) * pointsPerMM + halfSize;
    // Points pass through these steps from last to first. For 20 x 10 at (5, 5), turned by 90
    // degrees at scale 1, the corner (0, 0) becomes (-10, -5), then (5, -10), then (20, 0). The
    // remainder drops whole turns, so 450 becomes 90.
    return QTransform::fromTranslate(center.x(), center.y())
        .rotate(std::fmod(element.renderedRotationDegrees(), 360))
        .translate(-halfSize.x(), -halfSize.y());
}

} // namespace

void drawLabelElement(QPainter &painter, const LabelDesignElement &element, const LabelDrawing &drawing)
{
    painter.save();
    // Combined with the transform that is already set, so the label's own position and zoom stay
    // in effect.
    painter.setWorldTransform(placement(element, drawing.pointsPerMM), true);
    ElementArtwork(painter, element, drawing).draw();
    painter.restore();
}

QRectF paintedArea(const LabelDesignElement &element, double pointsPerMM)
{
    const QRectF frame({}, QSizeF(element.widthMM, element.heightMM) * pointsPerMM);
    // Strokes lie half outside, and smoothed edges reach into the next pixel.
    const double margin = std::max(1.0, element.lineWidth * pointsPerMM) + 1;
    // For a turned element this is the upright rectangle around it. A line of 0.5 mm at 4 units
    // per millimetre gives a margin of 2 + 1 = 3, added before turning.
    return placement(element, pointsPerMM).mapRect(frame.adjusted(-margin, -margin, margin, margin));
}

} // namespace Orvane
