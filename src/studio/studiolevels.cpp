/*
 * Turns raw meter and spectrum measurements into the values that the screen shows. A measured
 * spectrum is reduced to the number of bands in the settings, scaled up if wanted, and then
 * smoothed into the bars, while the peak marks follow the levels from before the smoothing. The
 * lists get their length in clearSpectrum(), so that it has to run between a change of the band
 * count and the next updateSpectrum().
 */
#include "studiolevels.h"

#include <algorithm>

namespace Orvane {

namespace {

// For "FAST", "MED" and "SLOW".
constexpr std::array attackFactors { 0.82, 0.58, 0.32 };
constexpr std::array releaseFactors { 0.28, 0.14, 0.07 };
// Each is 0.55 times the release factor at the same place, so a mark falls more slowly than its
// bar.
constexpr std::array peakDecayFactors { 0.154, 0.077, 0.0385 };

constexpr double highestBandOnFullScale = 0.96;
// What is softer than this is noise, which isn't worth showing large.
constexpr double softestOnFullScale = 0.0001;

std::chrono::milliseconds holdTime(StudioPeakHoldMode mode)
{
    constexpr std::array milliseconds { 0, 500, 1000, 2000, 4000 };
    return std::chrono::milliseconds(milliseconds.at(size_t(mode)));
}

// Goes a share of the remaining way: from 0.5 towards 1 with 0.72 gives 0.86. The share counts per
// call, not per time, so the speed depends on how often measurements come.
double approach(double value, double target, double riseFactor, double fallFactor)
{
    return value + (target - value) * (target >= value ? riseFactor : fallFactor);
}

} // namespace

StudioLevels::StudioLevels(const StudioAnalyzerSettings &settings)
    : m_settings(settings)
{
    clear();
}

void StudioLevels::clear()
{
    m_left = 0;
    m_right = 0;
    clearSpectrum();
}

void StudioLevels::clearSpectrum()
{
    m_bands = QList<qreal>(m_settings.bandCount());
    clearPeaks();
}

void StudioLevels::clearPeaks()
{
    m_peaks = QList<qreal>(m_settings.bandCount());
    m_peakHoldDeadlines.assign(size_t(m_settings.bandCount()), {});
}

void StudioLevels::updateMeters(double left, double right)
{
    m_left = approach(m_left, left, 0.72, 0.16);
    m_right = approach(m_right, right, 0.72, 0.16);
}

// The highest of the measured bands that each shown one stands for.
QList<qreal> StudioLevels::rebinned(const QList<qreal> &measured) const
{
    const qsizetype count = m_settings.bandCount();
    QList<qreal> bands;
    for (qsizetype band = 0; band < count; ++band) {
        // Ten measured bands shown as four are split into 0–1, 2–4, 5–6 and 7–9. With fewer
        // measured than shown, the limits keep at least one in each range, and neighbours repeat
        // it.
        const qsizetype first = std::min(measured.size() * band / count, measured.size() - 1);
        const qsizetype end = std::clamp(measured.size() * (band + 1) / count, first + 1, measured.size());
        bands.append(*std::max_element(measured.begin() + first, measured.begin() + end));
    }
    return bands;
}

void StudioLevels::updateSpectrum(const QList<qreal> &measured, Clock::time_point now)
{
    if (measured.isEmpty())
        return;
    QList<qreal> levels = rebinned(measured);
    const double highest = *std::ranges::max_element(levels);
    if (m_settings.levelMode() == StudioAnalyzerLevelMode::FullScale && highest > softestOnFullScale) {
        // With 0.3 as the highest, a band of 0.15 becomes 0.48.
        for (qreal &level : levels)
            level = std::min(level * highestBandOnFullScale / highest, 1.0);
    }
    const double attack = attackFactors.at(size_t(m_settings.attack()));
    const double release = releaseFactors.at(size_t(m_settings.release()));
    for (qsizetype band = 0; band < levels.size(); ++band)
        m_bands[band] = approach(m_bands[band], levels[band], attack, release);
    updatePeaks(levels, now);
}

void StudioLevels::updatePeaks(const QList<qreal> &levels, Clock::time_point now)
{
    if (m_settings.peakHold() == StudioPeakHoldMode::Off) {
        m_peaks.fill(0);
        return;
    }
    const double decay = peakDecayFactors.at(size_t(m_settings.release()));
    for (qsizetype band = 0; band < levels.size(); ++band) {
        qreal &peak = m_peaks[band];
        // An equal level counts as well, so a steady tone keeps renewing its hold time.
        if (peak <= levels[band]) {
            peak = levels[band];
            m_peakHoldDeadlines[size_t(band)] = now + holdTime(m_settings.peakHold());
        } else if (now >= m_peakHoldDeadlines[size_t(band)]) {
            peak += (levels[band] - peak) * decay;
        }
    }
}

} // namespace Orvane
