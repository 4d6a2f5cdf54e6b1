#pragma once

#include <QColor>
#include <QList>
#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// What the rack is made of. Its colours are those of the equipment, whatever the program's theme.
class RackColors : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QColor vfdGreen READ vfdGreen CONSTANT)
    Q_PROPERTY(QColor vfdAmber READ vfdAmber CONSTANT)
    Q_PROPERTY(QColor recordRed READ recordRed CONSTANT)

public:
    // The fluorescent displays.
    static QColor vfdGreen() { return rgb(0.52, 0.94, 0.70); }
    static QColor vfdAmber() { return rgb(0.98, 0.69, 0.30); }
    static QColor recordRed() { return rgb(1, 0.27, 0.23); }

    // Print on metal and glass, and light on edges.
    Q_INVOKABLE static QColor white(qreal opacity) { return QColor::fromRgbF(1, 1, 1, float(opacity)); }
    // Gaps and shadows.
    Q_INVOKABLE static QColor black(qreal opacity) { return QColor::fromRgbF(0, 0, 0, float(opacity)); }
    Q_INVOKABLE static QColor red(qreal opacity)
    {
        return QColor::fromRgbF(0.86F, 0.13F, 0.1F, float(opacity));
    }
    static QColor lampGlow(qreal opacity) { return QColor::fromRgbF(1, 0.58F, 0, float(opacity)); }
    static QColor bulb(qreal opacity) { return QColor::fromRgbF(1, 0.93F, 0.72F, float(opacity)); }

    // Surfaces, as colours that follow one another at even distances.
    using Run = QList<QColor>;
    static Run room()
    {
        return { rgb(0.035, 0.034, 0.032), rgb(0.075, 0.058, 0.048), rgb(0.025, 0.025, 0.026) };
    }
    static Run brushedMetal() { return greys({ 0.15, 0.055, 0.09, 0.035 }); }
    static QColor studioMahogany() { return rgb(0.22, 0.055, 0.028); }
    // From the cabinet's outside to its front.
    static Run wood() { return { black(0.72), studioMahogany(), rgb(0.32, 0.085, 0.038) }; }
    static Run foot() { return greys({ 0.7, 0.24, 0.08, 0 }); }
    static Run displayGlass() { return { rgb(0.012, 0.025, 0.026), black(1) }; }
    static Run analyzerGlass() { return { rgb(0.006, 0.025, 0.026), black(1) }; }
    static Run tray() { return greys({ 0.13, 0.025 }); }
    static Run keyCap() { return greys({ 0.22, 0.055 }); }
    static Run powerKey() { return greys({ 0.25, 0.055, 0 }); }
    static Run knob()
    {
        return { rgb(0.46, 0.46, 0.46), rgb(0.18, 0.18, 0.18), rgb(0.045, 0.045, 0.045), black(1) };
    }
    static Run meterFace() { return { rgb(0.93, 0.81, 0.57), rgb(0.57, 0.43, 0.22) }; }

private:
    static QColor rgb(double red, double green, double blue)
    {
        return QColor::fromRgbF(float(red), float(green), float(blue));
    }
    static Run greys(std::initializer_list<double> levels)
    {
        Run greys;
        for (const double level : levels)
            greys.append(rgb(level, level, level));
        return greys;
    }
};

} // namespace Orvane
