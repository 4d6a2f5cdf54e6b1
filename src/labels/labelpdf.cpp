#include "labelpdf.h"

#include <QBuffer>
#include <QPainter>
#include <QPdfWriter>

#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr double pointsPerInch = 72;
constexpr double millimetresPerInch = 25.4;
constexpr double pointsPerMM = pointsPerInch / millimetresPerInch;
// Lines have at least one unit, so it is as small as that of the bitmaps and the printer.
constexpr double unitsPerInch = 300;
// Pictures are stored no finer than this.
constexpr int dotsPerInch = 600;

QByteArray boxText(const QSizeF &size)
{
    return "/MediaBox [0 0 " + QByteArray::number(size.width(), 'f', 6) + ' '
        + QByteArray::number(size.height(), 'f', 6) + ']';
}

// Qt's pages measure whole points. The text keeps its length, since the file's index counts bytes.
void setPageSize(QByteArray &file, const QSizeF &whole, const QSizeF &exact)
{
    const QByteArray written = boxText(whole);
    const qsizetype place = file.indexOf(written);
    Q_ASSERT(place >= 0);
    file.replace(place, written.size(), boxText(exact).leftJustified(written.size()));
}

} // namespace

QByteArray combinedSetPDF(const LabelCombinedSet &set)
{
    if (!isDrawable(set))
        return {};
    const QSizeF exact = combinedSetSizeMM(set) * pointsPerMM;
    const QSizeF whole(std::ceil(exact.width()), std::ceil(exact.height()));

    QByteArray file;
    QBuffer buffer(&file);
    buffer.open(QIODevice::WriteOnly);
    QPdfWriter writer(&buffer);
    writer.setResolution(dotsPerInch);
    writer.setPageMargins({});
    writer.setPageSize(QPageSize(whole, QPageSize::Point, {}, QPageSize::ExactMatch));
    QPainter painter(&writer);
    // Covers would else become JPEG pictures.
    painter.setRenderHint(QPainter::LosslessImageRendering);
    painter.scale(dotsPerInch / unitsPerInch, dotsPerInch / unitsPerInch);
    // A page's size is counted from its lower edge.
    painter.translate(0, (whole.height() - exact.height()) * unitsPerInch / pointsPerInch);
    drawCombinedSet(painter, set, unitsPerInch / millimetresPerInch);
    if (!painter.end())
        return {};
    setPageSize(file, whole, exact);
    return file;
}

} // namespace Orvane
