/*
 * Judges a single audio file by reading its metadata and decoding it to the end, and finds the
 * supported files below a folder. check goes from quick tests to the slow decoding and returns an
 * error at the first step that fails. A file that decodes is then measured for technical oddities,
 * which make a warning, and for missing tags, which make a notice. Nothing is kept between calls,
 * and a stop leaves by exception instead of as a result.
 */
#include "audiofileintegritychecker.h"

#include "audio/audiofiledetector.h"
#include "audio/audiofiletags.h"
#include "audio/audioformatname.h"
#include "audio/audiovalidation.h"
#include "audio/ffmpegmetadatareader.h"
#include "audio/mediafilestatus.h"
#include "base/textorder.h"

#include <QCoreApplication>
#include <QDirIterator>
#include <QFileInfo>

#include <algorithm>
#include <array>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct AudioFileIntegrityCheckerTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioFileIntegrityChecker)
};

// Tags of nothing but spaces count as missing.
bool isMissing(const QString &text) { return text.trimmed().isEmpty(); }

// The title comes separately because the one in track may be just the file's name, which would
// hide a missing tag.
QStringList missingTags(const QString &title, const MediaTrackMetadata &track)
{
    QStringList findings;
    if (isMissing(title))
        findings << AudioFileIntegrityCheckerTexts::tr("Titel-Metadatum fehlt");
    if (isMissing(track.artist))
        findings << AudioFileIntegrityCheckerTexts::tr("Interpret-Metadatum fehlt");
    if (isMissing(track.album))
        findings << AudioFileIntegrityCheckerTexts::tr("Album-Metadatum fehlt");
    if (!track.year)
        findings << AudioFileIntegrityCheckerTexts::tr("Jahr-Metadatum fehlt");
    if (isMissing(track.genre))
        findings << AudioFileIntegrityCheckerTexts::tr("Genre-Metadatum fehlt");
    return findings;
}

// Allows less than 1 Hz of difference for rates with a fraction: 44100.5 passes, 44101 doesn't.
bool isUsual(double sampleRate)
{
    constexpr std::array rates { 32'000, 44'100, 48'000, 88'200, 96'000, 176'400, 192'000 };
    return std::ranges::any_of(rates, [=](int rate) { return std::abs(sampleRate - rate) < 1; });
}

// Sample rate, channel count and duration are read without a test, so they must be set before the
// call; check does that. The bitrate may be absent.
QStringList technicalFindings(const AudioFileCheckResult &file, double decodedSeconds, bool hasDeclaredLength)
{
    QStringList findings;
    // Bitrate is judged for these formats alone, and exactly 128000 still passes.
    const bool isLossy = file.format == u"MP3"_s || file.format == u"AAC"_s || file.format == u"M4A"_s;
    if (isLossy && file.bitrate && *file.bitrate < 128'000)
        findings << AudioFileIntegrityCheckerTexts::tr("Niedrige Bitrate unter 128 kbit/s");
    if (!isUsual(*file.sampleRate))
        findings << AudioFileIntegrityCheckerTexts::tr("Ungewöhnliche Sample-Rate");
    if (*file.channelCount > 2)
        findings << AudioFileIntegrityCheckerTexts::tr("Mehrkanal-Audio");
    // Two percent of the length, but at least a second: 30 seconds allow 1 second, as 0.6 would be
    // too strict, and 200 seconds allow 4.
    const double tolerance = std::max(1.0, *file.durationSeconds * 0.02);
    if (hasDeclaredLength && std::abs(decodedSeconds - *file.durationSeconds) > tolerance)
        findings << AudioFileIntegrityCheckerTexts::tr("Dekodierte Dauer weicht von den Containerdaten ab");
    return findings;
}

} // namespace

QString title(AudioFileCheckStatus status)
{
    switch (status) {
    case AudioFileCheckStatus::Ok:
        return AudioFileIntegrityCheckerTexts::tr("OK");
    case AudioFileCheckStatus::Notice:
        return AudioFileIntegrityCheckerTexts::tr("Hinweis");
    case AudioFileCheckStatus::Warning:
        return AudioFileIntegrityCheckerTexts::tr("Warnung");
    case AudioFileCheckStatus::Error:
        return AudioFileIntegrityCheckerTexts::tr("Fehler");
    }
    // A new status needs a case above, since reaching this point is undefined behaviour.
    Q_UNREACHABLE();
}

// Only exceptions of type Error become a diagnosis. Others pass through to the caller, which is
// how the batch tells an interrupted check from a bad file.
AudioFileCheckResult AudioFileIntegrityChecker::check(const QString &path, const std::stop_token &stop)
{
    const QFileInfo info(path);
    AudioFileCheckResult result { .fileName = info.fileName(), .format = u"–"_s };
    // Works on the result as filled so far, so a file that fails in the decoder still shows its
    // format, rate and duration.
    const auto failed = [&result](const QString &diagnosis) {
        result.status = AudioFileCheckStatus::Error;
        result.diagnosis = diagnosis;
        return result;
    };
    if (!info.exists())
        return failed(AudioFileIntegrityCheckerTexts::tr("Datei nicht gefunden."));
    MediaFileStatus status;
    try {
        status = mediaFileStatus(path);
    } catch (const Error &) {
        return failed(AudioFileIntegrityCheckerTexts::tr("Datei konnte nicht geöffnet werden."));
    }
    // Directories and empty files are sorted out here, before the readers see them.
    if (!status.isRegularFile || status.signature.fileSize == 0)
        return failed(AudioFileIntegrityCheckerTexts::tr("Datei ist leer oder keine reguläre Datei."));

    MediaTrackMetadata track;
    QString titleTag;
    try {
        track = FFmpegMetadataReader().read(path, info.fileName(), status.signature);
        // The track's title is never empty: the file's name stands in for it.
        const std::optional<AudioFileTags> flac = readFLACTags(path);
        titleTag = (flac ? *flac : readTags(path)).texts.value("title");
    } catch (const Error &) {
        return failed(
            AudioFileIntegrityCheckerTexts::tr("Container oder Audiospur konnte nicht gelesen werden."));
    }
    result.format = audioFormatName(track.codec, info.fileName());
    // Written as a negated comparison so that zero, negative values and NaN are refused alike. The
    // technical findings rely on both values being present.
    if (!(track.sampleRate > 0) || !(track.channelCount > 0))
        return failed(
            AudioFileIntegrityCheckerTexts::tr("Sample-Rate oder Kanalzahl konnte nicht ermittelt werden."));
    result.durationSeconds = track.durationSeconds;
    result.sampleRate = track.sampleRate;
    result.channelCount = track.channelCount;
    result.bitrate = track.bitrate;

    AudioValidationResult decoded;
    try {
        decoded = validateFileToEnd(path, stop);
    } catch (const Error &) {
        return failed(
            AudioFileIntegrityCheckerTexts::tr("Decoder konnte Datei nicht vollständig bis EOF lesen."));
    }
    // Decoding without an error can still yield no audio. The declared duration decides the
    // wording: if it promised some, the end wasn't reached; otherwise the duration itself is at
    // fault.
    if (decoded.decodedFrames == 0)
        return failed(track.durationSeconds > 0
                ? AudioFileIntegrityCheckerTexts::tr("Decoder erreichte das Dateiende nicht vollständig.")
                : AudioFileIntegrityCheckerTexts::tr("Die Audiodauer ist ungültig."));
    // The decoded frames are taken at 44100 per second whatever the file's own rate: 441000 frames
    // are 10 seconds, also for a file at 96 kHz.
    const double decodedSeconds = double(decoded.decodedFrames) / 44'100;
    const bool hasDeclaredLength = decoded.expectedSourceFrames.has_value();
    // Any other length is an estimate, which may be wrong by half.
    if (!hasDeclaredLength)
        result.durationSeconds = decodedSeconds;

    // Has to follow the choice of duration above, as the findings read it from the result.
    const QStringList technical = technicalFindings(result, decodedSeconds, hasDeclaredLength);
    const QStringList tags = missingTags(titleTag, track);
    // Technical findings outrank missing tags in the status, but the diagnosis names both,
    // technical ones first. Without findings the status keeps its initial value.
    if (!technical.isEmpty())
        result.status = AudioFileCheckStatus::Warning;
    else if (!tags.isEmpty())
        result.status = AudioFileCheckStatus::Notice;
    result.diagnosis = (technical + tags).join(u" · "_s);
    if (result.diagnosis.isEmpty())
        result.diagnosis = hasDeclaredLength
            ? AudioFileIntegrityCheckerTexts::tr("Vollständig bis EOF dekodierbar")
            : AudioFileIntegrityCheckerTexts::tr("Bis EOF dekodierbar · Datei nennt keine Länge");
    return result;
}

QStringList AudioFileIntegrityChecker::audioFiles(const QString &folder, const std::stop_token &stop)
{
    QStringList files;
    // Enters subfolders, but without further flags it leaves out hidden files and doesn't follow
    // links to folders.
    QDirIterator entries(folder, QDir::Files, QDirIterator::Subdirectories);
    while (entries.hasNext()) {
        // Tested at each entry, so a large folder can be left early. The exception discards the
        // paths found so far.
        throwIfStopped(stop);
        const QString path = entries.next();
        if (AudioFileDetector::isSupported(path))
            files << path;
    }
    std::ranges::sort(files, TextOrder::isLess);
    return files;
}

} // namespace Orvane
