/*
 * Reads and writes label colours as hexadecimal text, with the alpha in the last two of eight
 * digits.
 */
#include "labelcolor.h"

#include <QString>

namespace Orvane {

using namespace Qt::StringLiterals;

QColor labelColor(const QString &text)
{
    QStringView digits = text;
    while (!digits.isEmpty() && !digits.front().isLetterOrNumber())
        digits = digits.sliced(1);
    while (!digits.isEmpty() && !digits.back().isLetterOrNumber())
        digits.chop(1);
    const bool hasAlpha = digits.size() == 8;

    if (digits.startsWith("0x"_L1, Qt::CaseInsensitive))
        digits = digits.sliced(2);
    quint32 value = 0;
    // Reading stops at the first character that is no hex digit and keeps what came before it.
    for (const QChar digit : digits) {
        const int place = u"0123456789abcdef"_s.indexOf(digit, 0, Qt::CaseInsensitive);
        if (place < 0)
            break;
        value = value << 4 | quint32(place);
    }

    // "#FFFFFF00" is read as 0xFFFFFF00: shifted by 8 it leaves white, and its low byte is the
    // alpha, 0.
    const quint32 rgb = hasAlpha ? value >> 8 : value;
    return QColor(rgb >> 16 & 0xff, rgb >> 8 & 0xff, rgb & 0xff, hasAlpha ? int(value & 0xff) : 255);
}

// The alpha is written even for an opaque colour, so black becomes "#000000FF".
QString labelColorText(const QColor &color)
{
    const QColor rgb = color.toRgb();
    return u"#%1%2%3%4"_s.arg(rgb.red(), 2, 16, '0'_L1)
        .arg(rgb.green(), 2, 16, '0'_L1)
        .arg(rgb.blue(), 2, 16, '0'_L1)
        .arg(rgb.alpha(), 2, 16, '0'_L1)
        .toUpper();
}

} // namespace Orvane
