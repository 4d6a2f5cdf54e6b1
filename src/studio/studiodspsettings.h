#pragma once

#include "studiodspconfiguration.h"

#include <QList>
#include <QObject>
#include <QStringList>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

class Settings;

// The deck's equaliser as the user has set it, written the moment that it changes, and the user's presets.
// Screens read it here and change it through StudioStore::changeDSP.
class StudioDSPSettings : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(bool isActive READ isActive NOTIFY changed)
    Q_PROPERTY(bool graphicBypassed READ graphicBypassed NOTIFY changed)
    // Ten, like their frequencies.
    Q_PROPERTY(QList<qreal> graphicGains READ graphicGains NOTIFY changed)
    Q_PROPERTY(QList<qreal> graphicFrequencies READ graphicFrequencies CONSTANT)
    // Of the four parametric bands.
    Q_PROPERTY(QList<bool> parametricEnabled READ parametricEnabled NOTIFY changed)
    Q_PROPERTY(QList<qreal> parametricFrequencies READ parametricFrequencies NOTIFY changed)
    Q_PROPERTY(QList<qreal> parametricGains READ parametricGains NOTIFY changed)
    Q_PROPERTY(QList<qreal> parametricQs READ parametricQs NOTIFY changed)
    Q_PROPERTY(bool toneBypassed READ toneBypassed NOTIFY changed)
    Q_PROPERTY(double bass READ bass NOTIFY changed)
    Q_PROPERTY(double mid READ mid NOTIFY changed)
    Q_PROPERTY(double treble READ treble NOTIFY changed)
    // The place of the choice in the titles.
    Q_PROPERTY(int highPass READ highPass NOTIFY changed)
    Q_PROPERTY(int lowPass READ lowPass NOTIFY changed)
    Q_PROPERTY(QStringList highPassTitles READ highPassTitles CONSTANT)
    Q_PROPERTY(QStringList lowPassTitles READ lowPassTitles CONSTANT)
    // "FLAT" … "USER 3"; the user's three come last.
    Q_PROPERTY(QStringList presetTitles READ presetTitles CONSTANT)

public:
    // What can be changed, and what the change's value means.
    enum Setting {
        // 0 or 1
        Active,
        GraphicBypass,
        // dB; for one band
        GraphicGain,
        // 0 or 1; for one band
        ParametricEnabled,
        // Hz, dB and quality; for one band
        ParametricFrequency,
        ParametricGain,
        ParametricQ,
        // 0 or 1
        ToneBypass,
        // dB
        Bass,
        Mid,
        Treble,
        // the place in the titles
        HighPass,
        LowPass,
        LoadPreset,
        SaveUserPreset,
        // no value
        GraphicFlat,
    };
    Q_ENUM(Setting)

    struct Change
    {
        Setting setting = Active;
        double value = 0;
        int band = 0;
    };

    explicit StudioDSPSettings(Settings &defaults);

    const StudioDSPConfiguration &configuration() const { return m_configuration; }

    // Gives the line for the log; empty when there is none to write. A band or choice that does not exist
    // changes nothing.
    QString apply(const Change &change);

    bool isActive() const { return m_configuration.isActive; }
    bool graphicBypassed() const { return m_configuration.graphicBypassed; }
    QList<qreal> graphicGains() const;
    static QList<qreal> graphicFrequencies();
    QList<bool> parametricEnabled() const;
    QList<qreal> parametricFrequencies() const;
    QList<qreal> parametricGains() const;
    QList<qreal> parametricQs() const;
    bool toneBypassed() const { return m_configuration.toneBypassed; }
    double bass() const { return m_configuration.bass; }
    double mid() const { return m_configuration.mid; }
    double treble() const { return m_configuration.treble; }
    int highPass() const;
    int lowPass() const;
    static QStringList highPassTitles();
    static QStringList lowPassTitles();
    static QStringList presetTitles();

signals:
    void changed();

private:
    std::optional<StudioDSPConfiguration> preset(StudioDSPPreset preset) const;

    Settings &m_defaults;
    StudioDSPConfiguration m_configuration;
};

} // namespace Orvane
