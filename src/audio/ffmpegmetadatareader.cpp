/*
 * Reads a music file's tags, format and cover and hands them on as a normalized track. The reader
 * tries the FLAC blocks first and goes through FFmpeg when they yield nothing. Both ways deliver
 * the same AudioFileTags with lower-case tag names, so the fields of the track are filled in one
 * place. An embedded cover goes before one in the folder.
 */
#include "ffmpegmetadatareader.h"

#include "audiofile.h"
#include "audiofiletags.h"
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

QString decoded(const char *text)
{
    const QByteArrayView bytes(text);
    // WAV files of older programs hold their texts in Latin-1.
    return bytes.isValidUtf8() ? QString::fromUtf8(bytes) : QString::fromLatin1(bytes);
}

QString firstText(const AudioFileTags &file, std::initializer_list<const char *> keys)
{
    // The order of the keys is their priority. An empty text counts as missing, so a later key can
    // still supply the value.
    for (const char *key : keys) {
        const QString text = file.texts.value(key);
        if (!text.isEmpty())
            return text;
    }
    return {};
}

// The first run of digits: 3 for "3/12", 1999 for "Anno 1999".
std::optional<int> leadingInteger(const QString &text)
{
    const auto isNumber = [](QChar character) { return character.isNumber(); };
    const auto begin = std::find_if(text.begin(), text.end(), isNumber);
    const auto end = std::find_if_not(begin, text.end(), isNumber);
    // For "3/12" the view holds just "3". A number beyond the range of int gives nothing instead
    // of wrapping round.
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
    // All PCM variants share one name: "pcm_s16le" and "pcm_s24le" both become "lpcm".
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
    // An average over the whole file, tags and cover included: 4,000,000 bytes in 200 seconds give
    // 160,000 bits per second.
    return std::llround(fileSize * 8.0 / seconds);
}

} // namespace

namespace {

// FFmpeg presents embedded pictures as streams of their own. One marked as front cover ends the
// search at once; otherwise the first picture that isn't empty is returned.
QByteArray coverOf(const AudioFile &file)
{
    QByteArray first;
    for (unsigned index = 0; index < file.format().nb_streams; ++index) {
        const AVStream &stream = *file.format().streams[index];
        if (!(stream.disposition & AV_DISPOSITION_ATTACHED_PIC) || stream.attached_pic.size <= 0)
            continue;
        // A deep copy, since the stream's data goes away with the AudioFile.
        const QByteArray picture(
            reinterpret_cast<const char *>(stream.attached_pic.data), stream.attached_pic.size);
        // FFmpeg puts the kind of picture into the stream's "comment" entry.
        const AVDictionaryEntry *type = av_dict_get(stream.metadata, "comment", nullptr, 0);
        if (type && qstrcmp(type->value, "Cover (front)") == 0)
            return picture;
        if (first.isEmpty())
            first = picture;
    }
    return first;
}

} // namespace

AudioFileTags readTags(const QString &path)
{
    AudioFile file(path);
    const AVCodecParameters &codec = *file.stream().codecpar;
    AudioFileTags tags { .codec = codecName(codec.codec_id),
        .durationSeconds = file.durationSeconds(),
        .bitrate = codec.bit_rate,
        .sampleRate = codec.sample_rate,
        .channelCount = codec.ch_layout.nb_channels };
    // Some formats keep their tags with the file, some with the stream.
    for (const AVDictionary *dictionary : { file.format().metadata, file.stream().metadata }) {
        const AVDictionaryEntry *entry = nullptr;
        // The empty key together with AV_DICT_IGNORE_SUFFIX matches every entry; passing the last
        // one back in moves on to the next.
        while ((entry = av_dict_get(dictionary, "", entry, AV_DICT_IGNORE_SUFFIX))) {
            // The first text that isn't empty stays, so the file's tags go before the stream's.
            // Names are lowered because the lookups use lower case.
            QString &text = tags.texts[QByteArray(entry->key).toLower()];
            if (text.isEmpty())
                text = decoded(entry->value);
        }
    }
    tags.cover = coverOf(file);
    // A bitrate of 0 makes bitrate() work it out from the file size and the counted length.
    if (file.isDurationEstimated()) {
        tags.durationSeconds = file.countDuration();
        // It was guessed from the same first frames.
        tags.bitrate = 0;
    }
    return tags;
}

MediaTrackMetadata FFmpegMetadataReader::read(
    const QString &path, const QString &relativePath, const MediaFileSignature &signature) const
{
    // Also empty for a FLAC file whose blocks are cut off or name no sample rate; FFmpeg then gets
    // its turn.
    const std::optional<AudioFileTags> flac = readFLACTags(path);
    const AudioFileTags file = flac ? *flac : readTags(path);
    MediaTrackMetadata track;
    track.relativePath = relativePath;
    track.fileName = QFileInfo(path).fileName();
    track.title = firstText(file, { "title" });
    track.artist = firstText(file, { "artist" });
    track.albumArtist = firstText(file, TagNames::albumArtist);
    track.album = firstText(file, { "album" });
    track.trackNumber = leadingInteger(firstText(file, TagNames::track));
    track.discNumber = leadingInteger(firstText(file, TagNames::disc));
    track.year = leadingInteger(firstText(file, TagNames::year));
    track.genre = firstText(file, { "genre" });
    track.isCompilation = isTrue(firstText(file, TagNames::compilation));
    track.durationSeconds = file.durationSeconds;
    track.codec = file.codec;
    // Needs the length, so it comes after durationSeconds is set.
    track.bitrate = bitrate(file.bitrate, signature.fileSize, track.durationSeconds);
    track.sampleRate = file.sampleRate;
    track.channelCount = file.channelCount;
    track.setSignature(signature);
    track.artworkData = m_folderArtwork.embedded(file.cover);
    if (track.artworkData.isNull())
        track.artworkData = m_folderArtwork.beside(path);
    return MediaMetadataNormalizer::normalize(std::move(track));
}

} // namespace Orvane
