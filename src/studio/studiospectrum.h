#pragma once

#include "rackpainting.h"

namespace Orvane {

// Where the parts of the spectrum lie in the graph's area.
struct SpectrumLayout
{
    SpectrumLayout(const QSizeF &size, qsizetype bandCount);

    QRectF bar(qsizetype band, double level) const;
    QRectF peakMark(qsizetype band, double peak) const;
    // On the printed scale from 20 Hz to 20 kHz.
    qreal x(double frequency) const;

    static constexpr qreal labelHeight = 12;
    qreal width;
    qreal plotHeight;
    qreal gap;
    qreal barWidth;
};

// What stands still behind the bars: a faint grid and the scale of frequencies.
class StudioSpectrumGrid : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(qreal inset MEMBER inset CONSTANT)

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    static constexpr qreal inset = 14;
};

// One bar for each band with its peak mark, from 0 to 1. Without playback the bars rest.
class StudioSpectrumBars : public Orvane::RackPiece
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<qreal> bands READ bands WRITE setBands NOTIFY changed)
    Q_PROPERTY(QList<qreal> peaks READ peaks WRITE setPeaks NOTIFY changed)
    Q_PROPERTY(bool isActive READ isActive WRITE setActive NOTIFY changed)

public:
    QList<qreal> bands() const { return m_bands; }
    void setBands(const QList<qreal> &bands)
    {
        set(m_bands, bands, m_isActive || bands.size() != m_bands.size());
    }
    QList<qreal> peaks() const { return m_peaks; }
    void setPeaks(const QList<qreal> &peaks) { set(m_peaks, peaks, m_isActive); }
    bool isActive() const { return m_isActive; }
    void setActive(bool isActive) { set(m_isActive, isActive, true); }

signals:
    void changed();

protected:
    void paintPiece(QPainter &painter, const QRectF &area) const override;

private:
    template <typename Value>
    void set(Value &member, const Value &value, bool isVisible)
    {
        if (value == member)
            return;
        member = value;
        emit changed();
        if (isVisible)
            update();
    }

    QList<qreal> m_bands;
    QList<qreal> m_peaks;
    bool m_isActive = false;
};

} // namespace Orvane
