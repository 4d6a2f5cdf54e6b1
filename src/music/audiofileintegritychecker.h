#pragma once

#include <QString>
#include <QStringList>

#include <optional>
#include <stop_token>

namespace Orvane {

// In the order of severity.
enum class AudioFileCheckStatus { Ok, Notice, Warning, Error };

// "OK", "Hinweis" …
QString title(AudioFileCheckStatus status);

struct AudioFileCheckResult
{
    QString fileName;
    // "FLAC"; "–" when the file could not be read at all.
    QString format;
    std::optional<double> durationSeconds;
    std::optional<double> sampleRate;
    std::optional<int> channelCount;
    // Bits per second.
    std::optional<qint64> bitrate;
    AudioFileCheckStatus status = AudioFileCheckStatus::Ok;
    QString diagnosis;
};

// Tells whether an audio file can be decoded to its end and whether its tags are complete. Changes no file.
// Both functions block, may be called from several threads at once, and throw Cancelled when they are asked
// to stop.
namespace AudioFileIntegrityChecker {

// A failure is a result as well.
AudioFileCheckResult check(const QString &path, const std::stop_token &stop);

// All audio files below a folder, in the order of a file browser. Hidden ones and unreadable folders are
// passed over.
QStringList audioFiles(const QString &folder, const std::stop_token &stop);

} // namespace AudioFileIntegrityChecker

} // namespace Orvane
