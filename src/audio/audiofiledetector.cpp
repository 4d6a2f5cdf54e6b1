/*
 * Judges by the name alone whether a file counts as audio: first by a fixed list of extensions,
 * then by the MIME type that the system's database has for the name.
 */
#include "audiofiledetector.h"

#include <QFileInfo>
#include <QMimeDatabase>

namespace Orvane::AudioFileDetector {

using namespace Qt::StringLiterals;

const QStringList &supportedExtensions()
{
    static const QStringList extensions { u"mp3"_s, u"m4a"_s, u"mp4"_s, u"aac"_s, u"flac"_s, u"wav"_s,
        u"wave"_s, u"aif"_s, u"aiff"_s, u"alac"_s };
    return extensions;
}

bool hasSupportedExtension(const QString &path)
{
    // Only what follows the last dot counts: "Live.2.MP3" gives "mp3", and a name without a dot
    // gives nothing that matches.
    return supportedExtensions().contains(QFileInfo(path).suffix().toLower());
}

bool isSupported(const QString &path)
{
    if (hasSupportedExtension(path))
        return true;
    // Rarer extensions of the same formats, ".mpga" for example.
    static const QStringList types { u"audio/mpeg"_s, u"audio/x-wav"_s, u"audio/vnd.wave"_s,
        u"audio/x-aiff"_s, u"audio/mp4"_s };
    return types.contains(QMimeDatabase().mimeTypeForFile(path, QMimeDatabase::MatchExtension).name());
}

} // namespace Orvane::AudioFileDetector
