#pragma once

#include "base/formats.h"

#include <QtQmlIntegration>

#include <limits>

namespace Orvane {

// The texts of base/formats.h for screens: Formats.duration(track.seconds)
class ScreenFormats : public QObject
{
    Q_OBJECT
    QML_NAMED_ELEMENT(Formats)
    QML_SINGLETON

public:
    Q_INVOKABLE static QString duration(double seconds) { return DurationFormatter::string(seconds); }
    Q_INVOKABLE static QString decimal(double value, int mostDecimals)
    {
        return decimalText(value, mostDecimals);
    }
    // NaN for what is no number.
    Q_INVOKABLE static double typedDecimal(const QString &text)
    {
        return Orvane::typedDecimal(text).value_or(std::numeric_limits<double>::quiet_NaN());
    }
};

} // namespace Orvane
