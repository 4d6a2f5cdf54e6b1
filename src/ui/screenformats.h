#pragma once

#include "base/formats.h"

#include <QtQmlIntegration>

namespace Orvane {

// The texts of base/formats.h for screens: Formats.duration(track.seconds)
class ScreenFormats : public QObject
{
    Q_OBJECT
    QML_NAMED_ELEMENT(Formats)
    QML_SINGLETON

public:
    Q_INVOKABLE static QString duration(double seconds) { return DurationFormatter::string(seconds); }
    Q_INVOKABLE static QString byteCount(qint64 bytes) { return byteCountText(bytes); }
    Q_INVOKABLE static QString dateTime(const QDateTime &time) { return dateTimeText(time); }

    Q_INVOKABLE static QString tracks(qint64 count) { return LocalizedCountFormatter::tracks(count); }
    Q_INVOKABLE static QString discs(qint64 count) { return LocalizedCountFormatter::discs(count); }
    Q_INVOKABLE static QString albums(qint64 count) { return LocalizedCountFormatter::albums(count); }
    Q_INVOKABLE static QString artists(qint64 count) { return LocalizedCountFormatter::artists(count); }
    Q_INVOKABLE static QString compilations(qint64 count)
    {
        return LocalizedCountFormatter::compilations(count);
    }
    Q_INVOKABLE static QString flacFiles(qint64 count) { return LocalizedCountFormatter::flacFiles(count); }
    Q_INVOKABLE static QString musicBrainzSuggestions(qint64 count)
    {
        return LocalizedCountFormatter::musicBrainzSuggestions(count);
    }
};

} // namespace Orvane
