/*
 * Lays a text out in lines at 100 units to the millimetre, then measures and draws that one
 * layout. The constructor fixes the font, the breaks and the place of each line; sizeMM() and
 * draw() read the result and scale it back, so another zoom cannot move a word to another line.
 */
#include "labeltext.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr double unitsPerMM = 100;

// Limits a length to 0 to 1000 mm first: 2.5 mm become 250 units, 5000 mm become 100000.
double layoutUnits(double millimetres)
{
    return std::clamp(millimetres, 0.0, LabelText::unlimitedMM) * unitsPerMM;
}

QFont layoutFont(const LabelText::Font &wanted)
{
    // The stored name of the interface's font is that of another system.
    const QString family = wanted.name == ".AppleSystemUIFont"_L1 ? u"Inter"_s : wanted.name;
    QFont font(QStringList { family });
    // Qt refuses a pixel size below 1, so a height of 0.004 mm, which rounds to 0 units, still
    // gets 1.
    font.setPixelSize(std::max(1, int(std::round(layoutUnits(wanted.heightMM)))));
    font.setBold(wanted.isBold);
    font.setItalic(wanted.isItalic);
    font.setHintingPreference(QFont::PreferNoHinting);
    // Coloured edges are for screens alone.
    font.setStyleStrategy(QFont::NoSubpixelAntialias);
    return font;
}

} // namespace

LabelText::LabelText(const QString &text, const Font &font, double widthMM, Qt::Alignment alignment)
{
    QString lines = text;
    // The pair goes first, or its two characters would make two breaks. QTextLayout breaks at the
    // separator, not at a newline.
    lines.replace("\r\n"_L1, "\n"_L1).replace(u'\r', u'\n').replace(u'\n', QChar::LineSeparator);
    m_layout = std::make_unique<QTextLayout>(lines, layoutFont(font));

    // "Left" is left for texts that are read from right to left, too.
    QTextOption option(alignment | Qt::AlignAbsolute);
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    option.setUseDesignMetrics(true);
    m_layout->setTextOption(option);

    m_layout->beginLayout();
    for (QTextLine line = m_layout->createLine(); line.isValid(); line = m_layout->createLine()) {
        // The width decides which words the line takes, so it is set before height() is read.
        // m_height is then the top of the next line.
        line.setLineWidth(layoutUnits(widthMM));
        line.setPosition({ 0, m_height });
        m_height += line.height();
    }
    m_layout->endLayout();
}

QSizeF LabelText::sizeMM() const
{
    double width = 0;
    for (int line = 0; line < m_layout->lineCount(); ++line)
        width = std::max(width, m_layout->lineAt(line).naturalTextWidth());
    return QSizeF(width, m_height) / unitsPerMM;
}

void LabelText::draw(QPainter &painter, const QPointF &topLeft, double pointsPerMM, const QColor &color) const
{
    painter.save();
    painter.translate(topLeft);
    // At 4 points per millimetre the factor is 0.04, and 250 units are drawn as 10 points.
    painter.scale(pointsPerMM / unitsPerMM, pointsPerMM / unitsPerMM);
    painter.setPen(color);
    // Letters may reach a little out of their line.
    const int reach = m_layout->font().pixelSize();
    m_layout->draw(&painter, {}, {}, painter.clipBoundingRect().adjusted(0, -reach, 0, reach));
    painter.restore();
}

} // namespace Orvane
