/*
 * Turns a codec name and a file name into the display name of a format: the codec matches by
 * substring, the suffix exactly, and the first match wins.
 */
#include "audioformatname.h"

#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

QString audioFormatName(const QString &codec, const QString &fileName)
{
    const QString name = codec.trimmed().toLower();
    const QString type = QFileInfo(fileName).suffix().toLower();
    const auto is = [&](QStringView format) { return name.contains(format) || type == format; };
    if (is(u"alac"))
        return u"ALAC"_s;
    if (is(u"flac"))
        return u"FLAC"_s;
    if (is(u"mp3"))
        return u"MP3"_s;
    if (is(u"aac") || name.contains(u"mp4a"))
        return u"AAC"_s;
    if (type == u"aif" || type == u"aiff")
        return u"AIFF"_s;
    if (type == u"wav" || type == u"wave")
        return u"WAV"_s;
    // Reached only when the codec settled nothing: "alac" in "a.m4a" has already returned ALAC.
    if (type == u"m4a" || type == u"mp4")
        return u"M4A"_s;
    return name.isEmpty() ? type.toUpper() : name.toUpper();
}

} // namespace Orvane
