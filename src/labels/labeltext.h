#pragma once

#include <QColor>
#include <QTextLayout>

#include <memory>

namespace Orvane {

// A text broken into lines. They break at the same words on the screen, on paper and in files, because the
// layout is always made at one fine scale and only its drawing is scaled.
class LabelText
{
public:
    struct Font
    {
        // As elements store it.
        QString name;
        double heightMM;
        bool isBold = false;
        bool isItalic = false;
    };

    // Far more than any label measures; the layout counts in small numbers.
    static constexpr double unlimitedMM = 1000;

    LabelText(const QString &text, const Font &font, double widthMM, Qt::Alignment alignment);

    // What the lines take up; a word without room for it may be wider than the text was to be.
    QSizeF sizeMM() const;

    void draw(QPainter &painter, const QPointF &topLeft, double pointsPerMM, const QColor &color) const;

private:
    // A layout can't be copied or moved.
    std::unique_ptr<QTextLayout> m_layout;
    double m_height = 0;
};

} // namespace Orvane
