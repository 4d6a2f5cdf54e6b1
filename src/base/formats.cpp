/*
 * Turns numbers, times and bytes into text for the interface, and typed text back into numbers.
 * Separators and dates follow the default QLocale, which AppLanguagePreference::install() may
 * replace, so the same value can read differently after a change of language. Durations and hex
 * bytes look the same in every locale.
 */
#include "formats.h"

#include <QLocale>

#include <cmath>

namespace Orvane {

QString DurationFormatter::string(double seconds)
{
    // Beyond this, and for what is no number at all, there is no sensible text.
    constexpr double longest = 1e15;
    // NaN fails both comparisons and becomes 0, as negative values do. llround() thus only gets
    // values that fit into a qint64.
    const qint64 whole = seconds > 0 && seconds < longest ? std::llround(seconds) : 0;
    const auto twoDigits
        = [](qint64 value) { return QStringLiteral("%1").arg(value, 2, 10, QLatin1Char('0')); };
    // Rounding comes before the split into fields: 3599.6 becomes 3600 and reads "1:00:00", not
    // "60:00".
    if (whole < 3600)
        return QString::number(whole / 60) + u':' + twoDigits(whole % 60);
    return QString::number(whole / 3600) + u':' + twoDigits(whole % 3600 / 60) + u':' + twoDigits(whole % 60);
}

QString LocalizedCountFormatter::tracks(qint64 count)
{
    // 0 takes the plural text too, here and in the functions below.
    return count == 1 ? tr("1 Track") : tr("%1 Tracks").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::discs(qint64 count)
{
    return count == 1 ? tr("1 Disc") : tr("%1 Discs").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::albums(qint64 count)
{
    return count == 1 ? tr("1 Album") : tr("%1 Alben").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::artists(qint64 count)
{
    // German has one word for both, but a translation may need two.
    return count == 1 ? tr("1 Künstler") : tr("%1 Künstler").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::compilations(qint64 count)
{
    return count == 1 ? tr("1 Compilation") : tr("%1 Compilations").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::flacFiles(qint64 count)
{
    return count == 1 ? tr("1 FLAC-Datei") : tr("%1 FLAC-Dateien").arg(QLocale().toString(count));
}

QString LocalizedCountFormatter::musicBrainzSuggestions(qint64 count)
{
    return count == 1 ? tr("1 MusicBrainz-Vorschlag")
                      : tr("%1 MusicBrainz-Vorschläge").arg(QLocale().toString(count));
}

QString byteCountText(qint64 bytes)
{
    // Qt leaves this unit in English.
    if (bytes < 1000)
        return LocalizedCountFormatter::tr("%1 Byte").arg(bytes);
    // Larger units get more decimals: none for kB, one for MB, two from GB on.
    const int decimals = bytes < 1'000'000 ? 0 : bytes < 1'000'000'000 ? 1 : 2;
    return QLocale().formattedDataSize(bytes, decimals, QLocale::DataSizeSIFormat);
}

QString decimalText(double value, int mostDecimals, int leastDecimals)
{
    QLocale locale;
    locale.setNumberOptions(QLocale::OmitGroupSeparator);
    const double unit = std::pow(10, mostDecimals);
    const double rounded = std::round(value * unit) / unit + 0.0; // not "-0"
    const QString shortest = locale.toString(rounded, 'f', QLocale::FloatingPointShortest);
    const QString padded = locale.toString(rounded, 'f', leastDecimals);
    // The longer text wins. 12.5 gives "12,5" as the shortest; with leastDecimals 2 the padded
    // "12,50" is longer and is taken, with 0 the shortest is.
    return shortest.size() > padded.size() ? shortest : padded;
}

std::optional<double> typedDecimal(const QString &text)
{
    QLocale locale;
    locale.setNumberOptions(QLocale::RejectGroupSeparator);
    QString number = text.trimmed();
    // Both signs become the locale's decimal sign, so "1.234" is a little more than one
    // everywhere. "1.234,5" then has two of them and is refused.
    for (const QChar sign : { u'.', u',' })
        number.replace(sign, locale.decimalPoint());
    bool isNumber = false;
    const double value = locale.toDouble(number, &isNumber);
    return isNumber && std::isfinite(value) ? std::optional(value) : std::nullopt;
}

QString hexText(QByteArrayView bytes)
{
    return QString::fromLatin1(bytes.toByteArray().toHex(' ')).toUpper();
}

QString dateTimeText(const QDateTime &time)
{
    // Date and time must both come from the local value: 23:30 UTC is already the next day in
    // Berlin.
    const QDateTime local = time.toLocalTime();
    return QLocale().toString(local.date(), QLocale::ShortFormat) + u' '
        + local.time().toString(QStringLiteral("HH:mm:ss"));
}

} // namespace Orvane
