#pragma once

#include <QCoreApplication>
#include <QDateTime>
#include <QString>

#include <optional>

namespace Orvane {

// Lengths as "3:07" or "1:20:00", in whole seconds.
namespace DurationFormatter {
QString string(double seconds);
}

// Counts with their noun: "1 Track", "12.345 Tracks".
class LocalizedCountFormatter
{
    Q_DECLARE_TR_FUNCTIONS(LocalizedCountFormatter)

public:
    static QString tracks(qint64 count);
    static QString discs(qint64 count);
    static QString albums(qint64 count);
    static QString artists(qint64 count);
    static QString compilations(qint64 count);
    static QString flacFiles(qint64 count);
    static QString musicBrainzSuggestions(qint64 count);
};

// A file's size in decimal units: "1,2 MB".
QString byteCountText(qint64 bytes);

// "12,5": rounded, without grouping and needless zeros, in the user's notation.
QString decimalText(double value, int mostDecimals, int leastDecimals = 0);

// A finite number that somebody typed. Comma and point are both understood as the decimal sign.
std::optional<double> typedDecimal(const QString &text);

// Bytes as "18 09 80".
QString hexText(QByteArrayView bytes);

// Short date with time to the second, in the user's form.
QString dateTimeText(const QDateTime &time);

} // namespace Orvane
