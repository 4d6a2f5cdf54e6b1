#pragma once

#include <QByteArray>
#include <QString>

#include <optional>

namespace Orvane {

// A file's identity without opening it. Made by one function only, so that a stored one compares exactly.
struct MediaFileSignature
{
    qint64 fileSize = 0;
    // Nanoseconds since 1970, as the filesystem holds them.
    qint64 modifiedAt = 0;

    bool operator==(const MediaFileSignature &) const = default;
};

// What is known of one audio file: by its scan, in the index and wherever its tags are edited.
struct MediaTrackFacts
{
    // Below the music folder, with "/" between its parts.
    QString relativePath;
    QString fileName;
    QString title;
    QString artist;
    QString albumArtist;
    QString album;
    std::optional<int> trackNumber;
    std::optional<int> discNumber;
    std::optional<int> year;
    QString genre;
    double durationSeconds = 0;
    QString codec;
    // Bits per second.
    std::optional<qint64> bitrate;
    std::optional<double> sampleRate;
    std::optional<int> channelCount;
    qint64 fileSize = 0;
    qint64 modifiedAt = 0;

    MediaFileSignature signature() const { return { fileSize, modifiedAt }; }
    void setSignature(const MediaFileSignature &signature)
    {
        fileSize = signature.fileSize;
        modifiedAt = signature.modifiedAt;
    }

    bool operator==(const MediaTrackFacts &) const = default;
};

// What one audio file says of itself, completed from its place in the folders.
struct MediaTrackMetadata : MediaTrackFacts
{
    // An encoded image, shared by the tracks of a folder; null without a cover.
    QByteArray artworkData;
    bool isCompilation = false;
    // Some value was guessed from the folders' and the file's names.
    bool usedFallbackMetadata = false;

    bool operator==(const MediaTrackMetadata &) const = default;
};

} // namespace Orvane
