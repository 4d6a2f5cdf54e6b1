#pragma once

#include "studioanalyzersettings.h"

#include <QList>

#include <chrono>

namespace Orvane {

// Makes of measured levels what needles, bars and peak marks show: quick to rise, slow to fall. All values
// are from 0 to 1.
class StudioLevels
{
public:
    using Clock = std::chrono::steady_clock;

    explicit StudioLevels(const StudioAnalyzerSettings &settings);

    double left() const { return m_left; }
    double right() const { return m_right; }
    // As many as the settings say.
    const QList<qreal> &bands() const { return m_bands; }
    const QList<qreal> &peaks() const { return m_peaks; }

    void updateMeters(double left, double right);
    void updateSpectrum(const QList<qreal> &measured, Clock::time_point now = Clock::now());

    void clear();
    void clearSpectrum();
    void clearPeaks();

private:
    QList<qreal> rebinned(const QList<qreal> &measured) const;
    void updatePeaks(const QList<qreal> &levels, Clock::time_point now);

    const StudioAnalyzerSettings &m_settings;
    double m_left = 0;
    double m_right = 0;
    QList<qreal> m_bands;
    QList<qreal> m_peaks;
    std::vector<Clock::time_point> m_peakHoldDeadlines;
};

} // namespace Orvane
