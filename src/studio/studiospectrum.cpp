/*
 * Paints the spectrum in two layers that share one geometry: the grid with its scale of
 * frequencies, and the bars with their peak marks. SpectrumLayout turns levels and frequencies
 * into places, with y growing downwards and a strip for the labels kept free at the bottom.
 */
#include "studiospectrum.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Orvane {

using namespace RackPainting;
using namespace Qt::StringLiterals;

namespace {

// What is no number counts as silence.
double limited(double level) { return level > 0 ? std::min(level, 1.0) : 0; }

} // namespace

SpectrumLayout::SpectrumLayout(const QSizeF &size, qsizetype bandCount)
    : width(size.width())
    , plotHeight(size.height() - labelHeight)
    , gap(bandCount <= 30       ? 3
              : bandCount <= 40 ? 2
                                : 1.5)
{
    // The grid asks for a layout with 0 bands, which must not divide by zero.
    const qreal count = qreal(std::max<qsizetype>(bandCount, 1));
    // 64 bands on a width of 300 leave (300 - 63 * 1.5) / 64, about 3.2 for each. On a width of
    // 100 the minimum of 0.8 applies, and the bars run past the right edge.
    barWidth = std::max((width - (count - 1) * gap) / count, 0.8);
}

QRectF SpectrumLayout::bar(qsizetype band, double level) const
{
    // Silence still shows a line one unit high, and a full level ends 2 below the top.
    const qreal height = std::max(limited(level) * (plotHeight - 2), 1.0);
    return { qreal(band) * (barWidth + gap), plotHeight - height, barWidth, height };
}

QRectF SpectrumLayout::peakMark(qsizetype band, double peak) const
{
    // Centred on the upper edge of a bar of the same level: with a plot height of 100, level 0.5
    // puts that edge at 51 and the mark from 50.25 to 51.75.
    const qreal y = plotHeight - limited(peak) * (plotHeight - 2) - 0.75;
    return { qreal(band) * (barWidth + gap), std::max(y, 0.0), barWidth, 1.5 };
}

qreal SpectrumLayout::x(double frequency) const
{
    constexpr double decades = 3;
    // Each decade takes a third of the width, so 200 Hz lies at one third. The inner max keeps the
    // bounds in order for a tiny width, as std::clamp requires.
    return std::clamp(std::log10(frequency / 20) / decades * width, 1.0, std::max(width - 1, 1.0));
}

void StudioSpectrumGrid::paintPiece(QPainter &painter, const QRectF &area) const
{
    const QRectF graph = area.adjusted(inset, inset, -inset, -inset);
    const SpectrumLayout layout(graph.size(), 0);
    painter.translate(graph.topLeft());
    painter.setPen(QPen(RackColors::white(0.055), 0.5));
    for (int line = 1; line < 5; ++line) {
        const qreal y = line * layout.plotHeight / 5;
        painter.drawLine(QLineF(0, y, graph.width(), y));
    }

    QFont font(u"monospace"_s);
    font.setPixelSize(9);
    painter.setFont(font);
    painter.setPen(RackColors::white(0.42));
    constexpr std::array labels { std::pair { 20, "20" }, std::pair { 50, "50" }, std::pair { 100, "100" },
        std::pair { 200, "200" }, std::pair { 500, "500" }, std::pair { 1000, "1k" },
        std::pair { 2000, "2k" }, std::pair { 5000, "5k" }, std::pair { 10000, "10k" },
        std::pair { 20000, "20k" } };
    for (const auto &[frequency, label] : labels) {
        // Centred on its frequency; the first and last places reach beyond the graph into the
        // inset.
        const QRectF place(layout.x(frequency) - 20, graph.height() - SpectrumLayout::labelHeight, 40,
            SpectrumLayout::labelHeight + 2);
        painter.drawText(place, Qt::AlignHCenter | Qt::AlignBottom, QString::fromLatin1(label));
    }
}

void StudioSpectrumBars::paintPiece(QPainter &painter, const QRectF &area) const
{
    const SpectrumLayout layout(area.size(), m_bands.size());
    RackColors::Run light { RackColors::vfdGreen(), RackColors::vfdAmber() };
    light[0].setAlphaF(0.68F);
    light[1].setAlphaF(0.92F);
    painter.setPen(Qt::NoPen);
    // The run of colours spans the whole plot, not each bar, so only high bars reach the amber.
    painter.setBrush(gradient(light, { 0, layout.plotHeight }, {}));
    for (qsizetype i = 0; i < m_bands.size(); ++i)
        painter.drawRoundedRect(layout.bar(i, m_isActive ? m_bands.at(i) : 0), 1, 1);
    // The segments of a fluorescent tube.
    for (qreal y = layout.plotHeight - 4; y > 0; y -= 4)
        painter.fillRect(QRectF(0, y, layout.width, 1), RackColors::black(0.55));
    // Bands and peaks are set one after the other, so their counts can differ for a moment. The
    // marks come after the dark lines, which would otherwise cut them.
    if (!m_isActive || m_peaks.size() != m_bands.size())
        return;
    for (qsizetype i = 0; i < m_peaks.size(); ++i) {
        if (m_peaks.at(i) > 0)
            painter.fillRect(layout.peakMark(i, m_peaks.at(i)), RackColors::white(0.82));
    }
}

} // namespace Orvane
