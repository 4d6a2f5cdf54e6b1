#pragma once

#include <QByteArray>
#include <QHash>
#include <QString>

#include <initializer_list>
#include <optional>

namespace Orvane {

// By which names a value is found. As FFmpeg names tags, with the names that it passes on unchanged from some
// formats.
namespace TagNames {

inline constexpr std::initializer_list<const char *> albumArtist { "album_artist", "albumartist",
    "album artist" };
inline constexpr std::initializer_list<const char *> year { "date", "year" };
inline constexpr std::initializer_list<const char *> track { "track", "tracknumber" };
inline constexpr std::initializer_list<const char *> disc { "disc", "discnumber" };
inline constexpr std::initializer_list<const char *> compilation { "compilation", "iscompilation", "tcmp",
    "tcp", "cpil" };

} // namespace TagNames

// What stands in one file, before the reader makes a track of it.
struct AudioFileTags
{
    // By their names in lower case.
    QHash<QByteArray, QString> texts;
    // The encoded image; null without one.
    QByteArray cover;
    QString codec;
    double durationSeconds = 0;
    // What the file says; 0 when it says nothing.
    qint64 bitrate = 0;
    int sampleRate = 0;
    int channelCount = 0;
};

// Of any format. Throws an AudioError, a MetadataError when there is no audio in it.
AudioFileTags readTags(const QString &path);

// Reads the head of a FLAC file, which takes a twentieth of the time that FFmpeg needs. Absent for anything
// that is not quite as it should be.
std::optional<AudioFileTags> readFLACTags(const QString &path);

} // namespace Orvane
