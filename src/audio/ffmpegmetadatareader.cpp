#include "ffmpegmetadatareader.h"

#include "audiofile.h"
#include "base/strictvalues.h"
#include "mediametadatanormalizer.h"

#include <QFileInfo>

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <limits>

extern "C" {
#include <libavcodec/avcodec.h>
}

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Tags as FFmpeg names them, with the names that it passes on unchanged from some formats.
constexpr std::initializer_list<const char *> albumArtistKeys { "album_artist", "albumartist",
    "album artist" };
constexpr std::initializer_list<const char *> yearKeys { "date", "year" };
constexpr std::initializer_list<const char *> trackKeys { "track", "tracknumber" };
constexpr std::initializer_list<const char *> discKeys { "disc", "discnumber" };
constexpr std::initializer_list<const char *> compilationKeys { "compilation", "iscompilation", "tcmp", "tcp",
    "cpil" };

QString decoded(const char *text)
{
    const QByteArrayView bytes(text);
    // WAV files of older programs hold their texts in Latin-1.
    return bytes.isValidUtf8() ? QString::fromUtf8(bytes) : QString::fromLatin1(bytes);
}

// The first that isn't empty; some formats keep their tags with the file, some with the stream.
QString taggedString(const AudioFile &file, std::initializer_list<const char *> keys)
{
    for (const AVDictionary *tags : { file.format().metadata, file.stream().metadata }) {
        for (const char *key : keys) {
            const AVDictionaryEntry *entry = av_dict_get(tags, key, nullptr, 0);
            if (entry && *entry->value)
                return decoded(entry->value);
        }
    }
    return {};
}

// The first run of digits: 3 for "3/12", 1999 for "Anno 1999".
std::optional<int> leadingInteger(const QString &text)
{
    const auto isNumber = [](QChar character) { return character.isNumber(); };
    const auto begin = std::find_if(text.begin(), text.end(), isNumber);
    const auto end = std::find_if_not(begin, text.end(), isNumber);
    const std::optional<qint64> number = parseInteger(QStringView(begin, end));
    if (!number || *number > std::numeric_limits<int>::max())
        return std::nullopt;
    return int(*number);
}

bool isTrue(const QString &text)
{
    const QString lower = text.toLower();
    return lower == u"1" || lower == u"true" || lower == u"yes" || lower == u"y";
}

// The names by which the transfer and the stored tracks know the formats.
QString codecName(AVCodecID codec)
{
    if (codec == AV_CODEC_ID_MP3)
        return u".mp3"_s;
    const QString name = QString::fromLatin1(avcodec_get_name(codec));
    return name.startsWith(u"pcm_") ? u"lpcm"_s : name;
}

std::optional<qint64> bitrate(qint64 reported, qint64 fileSize, double seconds)
{
    if (reported > 0)
        return reported;
    // Only a length far below a microsecond could lead out of the type's range.
    if (seconds < 1e-6 || fileSize <= 0)
        return std::nullopt;
    return std::llround(fileSize * 8.0 / seconds);
}

QByteArray embeddedArtwork(const AudioFile &file, FolderArtwork &artwork)
{
    for (unsigned index = 0; index < file.format().nb_streams; ++index) {
        const AVStream &stream = *file.format().streams[index];
        if (stream.disposition & AV_DISPOSITION_ATTACHED_PIC && stream.attached_pic.size > 0)
            return artwork.embedded(
                reinterpret_cast<const char *>(stream.attached_pic.data), stream.attached_pic.size);
    }
    return {};
}

} // namespace

MediaTrackMetadata FFmpegMetadataReader::read(
    const QString &path, const QString &relativePath, const MediaFileSignature &signature) const
{
    const AudioFile file(path);
    const AVCodecParameters &codec = *file.stream().codecpar;
    MediaTrackMetadata track;
    track.relativePath = relativePath;
    track.fileName = QFileInfo(path).fileName();
    track.title = taggedString(file, { "title" });
    track.artist = taggedString(file, { "artist" });
    track.albumArtist = taggedString(file, albumArtistKeys);
    track.album = taggedString(file, { "album" });
    track.trackNumber = leadingInteger(taggedString(file, trackKeys));
    track.discNumber = leadingInteger(taggedString(file, discKeys));
    track.year = leadingInteger(taggedString(file, yearKeys));
    track.genre = taggedString(file, { "genre" });
    track.isCompilation = isTrue(taggedString(file, compilationKeys));
    track.durationSeconds = file.durationSeconds();
    track.codec = codecName(codec.codec_id);
    track.bitrate = bitrate(codec.bit_rate, signature.fileSize, track.durationSeconds);
    track.sampleRate = codec.sample_rate;
    track.channelCount = codec.ch_layout.nb_channels;
    track.setSignature(signature);
    track.artworkData = embeddedArtwork(file, m_folderArtwork);
    if (track.artworkData.isNull())
        track.artworkData = m_folderArtwork.beside(path);
    return MediaMetadataNormalizer::normalize(std::move(track));
}

} // namespace Orvane
