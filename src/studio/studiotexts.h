/*
 * Static formatters, offered to QML as a singleton, that turn plain numbers into the text shown on
 * displays.
 */
#pragma once

#include "base/formats.h"

#include <QObject>
#include <QtQmlIntegration>

namespace Orvane {

// Numbers as the rack's displays write them.
class StudioTexts : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON

public:
    // "-2,5"
    Q_INVOKABLE static QString decimal(double value) { return decimalText(value, 1, 1); }
    // "+3,0"
    Q_INVOKABLE static QString gain(double decibels)
    {
        // Only the plus is added here; a negative value brings its own minus.
        return (decibels > 0 ? QStringLiteral("+") : QString()) + decimal(decibels);
    }
    // "80", "1,1k"
    Q_INVOKABLE static QString frequency(double hertz)
    {
        // 1100 is divided to 1.1 and gives "1,1k"; 999.9 is cut to "999".
        return hertz >= 1000 ? decimalText(hertz / 1000, 1) + u'k' : QString::number(int(hertz));
    }
};

} // namespace Orvane
