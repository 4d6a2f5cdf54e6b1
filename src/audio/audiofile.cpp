/*
 * Opens an audio file through FFmpeg, picks its first audio stream and works out how many samples
 * it declares. The constructor does this in a fixed order: open, choose the stream, note the
 * header's duration, probe, check the result, convert the count. Failures on the way throw, so a
 * finished object has a stream with channels and a usual sample rate. Counting the duration reads
 * packets through the context that the decoder also uses, and so moves its position.
 */
#include "audiofile.h"

#include "audiometadatareading.h"
#include "wavelength.h"

#include <QCoreApplication>
#include <QFile>

namespace Orvane {

namespace {

AVFormatContext *open(const QString &path)
{
    // What goes wrong arrives as an error; the libraries need not print it as well.
    [[maybe_unused]] static const bool isQuiet = (av_log_set_level(AV_LOG_QUIET), true);

    // A playlist that calls itself "song.mp3" must not make us open other files or addresses.
    AVDictionary *options = nullptr;
    // These are names of demuxers, not extensions: "mov" also covers MP4 and M4A.
    av_dict_set(&options, "format_whitelist", "aac,aiff,caf,flac,mov,mp3,w64,wav", 0);
    av_dict_set(&options, "protocol_whitelist", "file", 0);
    AVFormatContext *format = nullptr;
    // Without "file:" in front, a name with a colon in it could be taken for one with a protocol.
    // A failed open frees the context itself, so throwing below leaks nothing.
    const int code
        = avformat_open_input(&format, ("file:" + QFile::encodeName(path)).constData(), nullptr, &options);
    av_dict_free(&options);
    if (code == AVERROR_INVALIDDATA || code == AVERROR(EINVAL))
        throw MetadataError::noAudioTrack();
    if (code < 0)
        throw AudioError::fromCode(code);
    return format;
}

AVStream *firstAudioStream(const AVFormatContext &format)
{
    // Covers are video streams.
    for (unsigned index = 0; index < format.nb_streams; ++index) {
        if (format.streams[index]->codecpar->codec_type == AVMEDIA_TYPE_AUDIO)
            return format.streams[index];
    }
    throw MetadataError::noAudioTrack();
}

bool countsItsFrames(AVCodecID codec, const AVInputFormat &container)
{
    // The demuxer's name is a list that starts with "mov", hence only three characters are
    // compared. AAC outside such a container has no count.
    if (codec == AV_CODEC_ID_AAC)
        return qstrncmp(container.name, "mov", 3) == 0;
    // MP3 files only when a header of their own says so.
    return codec == AV_CODEC_ID_FLAC || codec == AV_CODEC_ID_ALAC || codec == AV_CODEC_ID_MP3
        || (codec >= AV_CODEC_ID_FIRST_AUDIO && codec < AV_CODEC_ID_ADPCM_IMA_QT);
}

} // namespace

void requireUsualSampleRate(int sampleRate)
{
    if (sampleRate < 1000 || sampleRate > 768'000) {
        throw AudioError(
            QCoreApplication::translate("AudioFile", "Eine Abtastrate von %1 Hz wird nicht unterstützt.")
                .arg(sampleRate));
    }
}

// The context is declared before the stream and so is set first; it owns the stream and closes the
// file if no audio is found.
AudioFile::AudioFile(const QString &path)
    : m_format(open(path))
    , m_stream(firstAudioStream(*m_format))
{
    // Only now: what the search below adds is estimated from the file's size.
    const qint64 declared = m_stream->duration;
    // The unit of the duration above, so both are taken together. At 1/1000, a duration of 2500
    // becomes 110250 frames at 44100 Hz.
    const AVRational timeBase = m_stream->time_base;
    if (const int code = avformat_find_stream_info(m_format.get(), nullptr); code < 0)
        throw AudioError::fromCode(code);
    const AVCodecParameters &codec = *m_stream->codecpar;
    if (codec.sample_rate <= 0 || codec.ch_layout.nb_channels <= 0)
        throw MetadataError::noAudioTrack();
    requireUsualSampleRate(codec.sample_rate);
    // Leaves the count absent, and the decoder then has no length to check against.
    if (!countsItsFrames(codec.codec_id, *m_format->iformat))
        return;
    if (qstrcmp(m_format->iformat->name, "wav") == 0)
        m_declaredFrames = declaredWaveFrames(path, codec.block_align);
    else if (declared != AV_NOPTS_VALUE && declared > 0)
        m_declaredFrames = av_rescale_q(declared, timeBase, { 1, codec.sample_rate });
}

double AudioFile::durationSeconds() const
{
    if (m_stream->duration != AV_NOPTS_VALUE && m_stream->duration > 0)
        return m_stream->duration * av_q2d(m_stream->time_base);
    // The container counts in microseconds: 2500000 gives 2.5 seconds.
    if (m_format->duration != AV_NOPTS_VALUE && m_format->duration > 0)
        return m_format->duration / double(AV_TIME_BASE);
    return 0;
}

bool AudioFile::isDurationEstimated() const
{
    return m_format->duration_estimation_method == AVFMT_DURATION_FROM_BITRATE;
}

double AudioFile::countDuration()
{
    AVPacket *packet = av_packet_alloc();
    qint64 duration = 0;
    // Leaves the file at its end. Each packet must be released before the next is read.
    while (av_read_frame(m_format.get(), packet) >= 0) {
        if (packet->stream_index == m_stream->index)
            duration += packet->duration;
        av_packet_unref(packet);
    }
    av_packet_free(&packet);
    return duration * av_q2d(m_stream->time_base);
}

} // namespace Orvane
