/*
 * Turns the metadata of an audio file into a row of the transfer list. analyze() reads the
 * metadata and hands it to transferTrack(), which also serves callers that have it already. There
 * the bitrate is settled first, because the quality warnings depend on it; then the fields are
 * copied, the codec gets its display name, and the file's name steps in for a missing title.
 */
#include "transferaudioanalysis.h"

#include "audio/mediafilestatus.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QStringList>

#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Prefers the bitrate from the metadata. Otherwise 5,000,000 bytes in 241 s make about 165,975
// bit/s, rounded to 166,000; the file's size includes tags and pictures, so this can be too high.
std::optional<qint64> effectiveBitrate(const MediaTrackMetadata &file)
{
    if (file.bitrate && *file.bitrate > 0)
        return file.bitrate;
    // Written as a negation so that a duration that is not a number is refused too.
    if (file.fileSize <= 0 || !(file.durationSeconds > 0))
        return std::nullopt;
    // An estimate, so in whole kbit/s.
    return std::llround(file.fileSize * 8.0 / file.durationSeconds / 1000) * 1000;
}

struct TransferAudioAnalyzerTexts
{
    Q_DECLARE_TR_FUNCTIONS(TransferAudioAnalyzer)
};

QStringList qualityWarnings(
    const MediaTrackMetadata &file, const QString &extension, std::optional<qint64> bitrate)
{
    // Codec and suffix are searched together, so either is enough to recognise the format. Without
    // a bitrate the first two warnings can't appear.
    const QString key = (file.codec + u' ' + extension).toLower();
    QStringList warnings;
    if (key.contains(u"mp3") && bitrate && *bitrate < 128'000)
        warnings += TransferAudioAnalyzerTexts::tr("MP3 unter 128 kbit/s");
    if ((key.contains(u"aac") || key.contains(u"mp4a")) && bitrate && *bitrate < 96'000)
        warnings += TransferAudioAnalyzerTexts::tr("AAC unter 96 kbit/s");
    if (file.sampleRate && *file.sampleRate < 32'000)
        warnings += TransferAudioAnalyzerTexts::tr("niedrige Sample-Rate");
    if (file.channelCount == 1)
        warnings += TransferAudioAnalyzerTexts::tr("Mono-Quelle");
    return warnings;
}

QString displayCodec(const QString &codec, const QString &extension)
{
    const QString name = codec.trimmed().toLower();
    const QString type = extension.toLower();
    if (name.isEmpty())
        return extension.toUpper();
    if (name == u".mp3")
        return u"MP3"_s;
    // Only the exact name is mapped; a longer one that merely begins with it reaches the last line
    // and is shown in capitals.
    if (name == u"mp4a")
        return type == u"alac" ? u"ALAC"_s : u"AAC"_s;
    if (name == u"lpcm")
        return type == u"aif" || type == u"aiff" ? u"AIFF"_s : u"WAV"_s;
    return name.toUpper();
}

} // namespace

TransferTrack TransferAudioAnalyzer::analyze(const QString &path) const
{
    const QFileInfo info(path);
    const MediaTrackMetadata metadata = m_reader.read(path, info.fileName(), mediaFileStatus(path).signature);
    return transferTrack(path, metadata);
}

TransferTrack transferTrack(const QString &path, const MediaTrackMetadata &file)
{
    const QFileInfo info(path);
    const QString extension = info.suffix();
    const std::optional<qint64> bitrate = effectiveBitrate(file);
    const QStringList warnings = qualityWarnings(file, extension, bitrate);

    TransferTrack track;
    track.sourcePath = path;
    track.fileName = file.fileName;
    track.title = file.title;
    track.artist = file.artist;
    track.album = file.album;
    track.taggedDiscNumber = file.discNumber;
    track.taggedTrackNumber = file.trackNumber;
    track.durationSeconds = file.durationSeconds;
    track.codec = displayCodec(file.codec, extension);
    track.bitrate = bitrate;
    track.sampleRate = file.sampleRate;
    track.channelCount = file.channelCount;
    track.fileSize = file.fileSize;
    // The reader has put the file's name in place of a missing title already, and marked the record.
    const QString name = info.completeBaseName();
    // A title equal to the file's name counts as a fallback only if the reader marked the record,
    // so a real tag that happens to match keeps its source. For "01.Intro.mp3" the name is
    // "01.Intro".
    if (track.title.trimmed().isEmpty() || (file.usedFallbackMetadata && track.title == name)) {
        track.title = name;
        track.titleSource = TransferTitleSource::FilenameFallback;
    }
    if (!warnings.isEmpty()) {
        track.quality = TransferQuality::Warning;
        track.qualityDetail = warnings.join(u", "_s);
    }
    return track;
}

} // namespace Orvane
