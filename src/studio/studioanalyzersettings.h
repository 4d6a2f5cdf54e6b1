#pragma once

#include <QObject>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

#include <array>

namespace Orvane {

class Settings;

enum class StudioPeakHoldMode { Off, HalfSecond, OneSecond, TwoSeconds, FourSeconds };
enum class StudioAnalyzerLevelMode { LevelFollow, FullScale };
enum class StudioAnalyzerResponse { Fast, Medium, Slow };
inline constexpr std::array studioAnalyzerBandCounts { 16, 31, 64 };

// How the spectrum is shown. Each setting is the place of the choice in its titles. Screens read them here
// and change them through StudioStore::updateAnalyzerSetting.
class StudioAnalyzerSettings : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int peakHold READ peakHoldIndex NOTIFY changed)
    Q_PROPERTY(int levelMode READ levelModeIndex NOTIFY changed)
    Q_PROPERTY(int attack READ attackIndex NOTIFY changed)
    Q_PROPERTY(int release READ releaseIndex NOTIFY changed)
    Q_PROPERTY(int bandCountChoice READ bandCountIndex NOTIFY changed)
    // 16, 31 or 64
    Q_PROPERTY(int bandCount READ bandCount NOTIFY changed)

public:
    enum Setting { PeakHold, LevelMode, Attack, Release, BandCount };
    Q_ENUM(Setting)

    explicit StudioAnalyzerSettings(Settings &defaults);

    StudioPeakHoldMode peakHold() const { return StudioPeakHoldMode(m_choices[PeakHold]); }
    StudioAnalyzerLevelMode levelMode() const { return StudioAnalyzerLevelMode(m_choices[LevelMode]); }
    StudioAnalyzerResponse attack() const { return StudioAnalyzerResponse(m_choices[Attack]); }
    StudioAnalyzerResponse release() const { return StudioAnalyzerResponse(m_choices[Release]); }
    int bandCount() const { return studioAnalyzerBandCounts.at(size_t(m_choices[BandCount])); }

    int peakHoldIndex() const { return m_choices[PeakHold]; }
    int levelModeIndex() const { return m_choices[LevelMode]; }
    int attackIndex() const { return m_choices[Attack]; }
    int releaseIndex() const { return m_choices[Release]; }
    int bandCountIndex() const { return m_choices[BandCount]; }

    // "OFF", "0.5 s" …
    Q_INVOKABLE static QStringList titles(Orvane::StudioAnalyzerSettings::Setting setting);

    // Writes the choice too, also one that is the present one. False when there is no such choice.
    bool apply(Setting setting, int choice);

signals:
    void changed();

private:
    Settings &m_defaults;
    std::array<int, 5> m_choices {};
};

} // namespace Orvane
