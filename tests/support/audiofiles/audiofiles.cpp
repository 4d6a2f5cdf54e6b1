/*
 * Makes small audio files for tests. writeAudioFile() lets FFmpeg choose the container by the
 * file's extension, then computes the samples block by block, converts them to the encoder's
 * format, encodes them and writes the packets. Covers go in as extra streams, which must be added
 * before the header is written and filled right after it. writeLongPlayFile() encodes nothing and
 * only puts a WAV header in front of finished frames. Each failure that is noticed ends the
 * program through qFatal().
 */
#include "audiofiles.h"

#include <QFile>
#include <QtEndian>

#include <cmath>
#include <numbers>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswresample/swresample.h>
}

namespace Orvane {

namespace {

// Hands on a result that is no error, since FFmpeg reports errors as negative numbers. Otherwise
// it doesn't return, so the callers need not release anything on failure.
int checked(int code)
{
    if (code >= 0)
        return code;
    char text[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(code, text, sizeof text);
    qFatal("Can't write a test file: %s", text);
}

double tone(qint64 frame, int channel, int sampleRate)
{
    // A quarter of full scale, 440 Hz in the first channel and 660 Hz in the others, so that
    // swapped channels can be told apart. The frame is counted from the start of the file, which
    // keeps the wave unbroken from block to block.
    return 0.25 * std::sin(2 * std::numbers::pi * (channel == 0 ? 440 : 660) * double(frame) / sampleRate);
}

AVStream *addCover(AVFormatContext *format, const QByteArray &cover, const char *type)
{
    AVStream *stream = avformat_new_stream(format, nullptr);
    stream->codecpar->codec_type = AVMEDIA_TYPE_VIDEO;
    // Anything that doesn't begin like a PNG is taken for a JPEG.
    stream->codecpar->codec_id = cover.startsWith("\x89PNG") ? AV_CODEC_ID_PNG : AV_CODEC_ID_MJPEG;
    stream->codecpar->width = stream->codecpar->height = 16;
    stream->disposition = AV_DISPOSITION_ATTACHED_PIC;
    av_dict_set(&stream->metadata, "comment", type, 0);
    return stream;
}

void writeCover(AVFormatContext *format, const AVStream *stream, const QByteArray &cover)
{
    AVPacket *packet = av_packet_alloc();
    checked(av_new_packet(packet, int(cover.size())));
    std::copy(cover.begin(), cover.end(), packet->data);
    packet->stream_index = stream->index;
    packet->flags = AV_PKT_FLAG_KEY;
    packet->pts = packet->dts = 0;
    // Takes over the packet's data and leaves the packet empty, so only its shell is freed below.
    checked(av_interleaved_write_frame(format, packet));
    av_packet_free(&packet);
}

} // namespace

void writeAudioFile(const QString &path, const AudioFileContent &content)
{
    av_log_set_level(AV_LOG_QUIET);
    const QByteArray name = QFile::encodeName(path);
    AVFormatContext *format = nullptr;
    checked(avformat_alloc_output_context2(&format, nullptr, nullptr, name.constData()));

    const AVCodec *codec = content.encoder.isEmpty()
        ? avcodec_find_encoder(format->oformat->audio_codec)
        : avcodec_find_encoder_by_name(content.encoder.constData());
    if (!codec)
        qFatal("Can't write a test file: no encoder for %s", name.constData());
    AVCodecContext *encoder = avcodec_alloc_context3(codec);
    encoder->sample_rate = content.sampleRate;
    // The first format the encoder offers; the converter below turns the computed floats into it.
    encoder->sample_fmt = codec->sample_fmts[0];
    // One tick is one frame, so a block's time stamp is simply its first frame's number.
    encoder->time_base = { 1, content.sampleRate };
    if (content.bitrate > 0)
        encoder->bit_rate = content.bitrate;
    av_channel_layout_default(&encoder->ch_layout, content.channels);
    // Some containers keep the encoder's setup in their own header. The encoder must know this
    // before it is opened.
    if (format->oformat->flags & AVFMT_GLOBALHEADER)
        encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    checked(avcodec_open2(encoder, codec, nullptr));

    AVStream *stream = avformat_new_stream(format, nullptr);
    // Only a wish: writing the header may choose another time base, which is why each packet is
    // rescaled before it is written.
    stream->time_base = encoder->time_base;
    checked(avcodec_parameters_from_context(stream->codecpar, encoder));
    for (auto tag = content.tags.begin(); tag != content.tags.end(); ++tag)
        av_dict_set(&format->metadata, tag.key().constData(), tag.value().toUtf8().constData(), 0);
    // Added before the front cover, so that it gets the lower stream number and readers meet it
    // first.
    const AVStream *backCover
        = content.backCover.isEmpty() ? nullptr : addCover(format, content.backCover, "Cover (back)");
    const AVStream *cover
        = content.cover.isEmpty() ? nullptr : addCover(format, content.cover, "Cover (front)");
    AVDictionary *options = nullptr;
    av_dict_set(&options, "write_id3v2", "1", 0);
    // The directory in front, so that a cut file can still be opened.
    av_dict_set(&options, "movflags", "faststart", 0);
    checked(avio_open(&format->pb, name.constData(), AVIO_FLAG_WRITE));
    // Must be set before the header is written: the container then can't go back to fill in the
    // length.
    if (content.isPiped)
        format->pb->seekable = 0;
    checked(avformat_write_header(format, &options));
    av_dict_free(&options);
    if (backCover)
        writeCover(format, backCover, content.backCover);
    if (cover)
        writeCover(format, cover, content.cover);

    SwrContext *converter = nullptr;
    // Layout and rate are the same on both sides and only the sample format changes, so as many
    // frames come out as go in and nothing is left to fetch at the end.
    checked(swr_alloc_set_opts2(&converter, &encoder->ch_layout, encoder->sample_fmt, encoder->sample_rate,
        &encoder->ch_layout, AV_SAMPLE_FMT_FLT, encoder->sample_rate, 0, nullptr));
    checked(swr_init(converter));

    const qint64 frames = std::llround(content.seconds * content.sampleRate);
    // 0 means that the encoder takes blocks of any size. With 4096, 0.4 seconds at 44100 Hz are
    // 17640 frames: four full blocks and a last one of 1256.
    const int blockSize = encoder->frame_size > 0 ? encoder->frame_size : 4096;
    AVPacket *packet = av_packet_alloc();
    const auto encode = [&](const AVFrame *frame) {
        checked(avcodec_send_frame(encoder, frame));
        // One block can yield no packet, one or several, so this goes on until the encoder has
        // nothing more to give.
        while (avcodec_receive_packet(encoder, packet) == 0) {
            av_packet_rescale_ts(packet, encoder->time_base, stream->time_base);
            packet->stream_index = stream->index;
            checked(av_interleaved_write_frame(format, packet));
        }
    };
    std::vector<float> samples;
    for (qint64 position = 0; position < frames; position += blockSize) {
        AVFrame *frame = av_frame_alloc();
        frame->nb_samples = int(std::min<qint64>(blockSize, frames - position));
        frame->format = encoder->sample_fmt;
        frame->sample_rate = encoder->sample_rate;
        frame->pts = position;
        checked(av_channel_layout_copy(&frame->ch_layout, &encoder->ch_layout));
        checked(av_frame_get_buffer(frame, 0));
        samples.clear();
        for (qint64 each = position; each < position + frame->nb_samples; ++each) {
            for (int channel = 0; channel < content.channels; ++channel) {
                samples.push_back(float(content.signal ? content.signal(each, channel)
                                                       : tone(each, channel, content.sampleRate)));
            }
        }
        const auto *input = reinterpret_cast<const uint8_t *>(samples.data());
        checked(swr_convert(converter, frame->extended_data, frame->nb_samples, &input, frame->nb_samples));
        encode(frame);
        av_frame_free(&frame);
    }
    // No frame means the end: the encoder hands out what it still holds back. This must come
    // before the trailer.
    encode(nullptr);
    checked(av_write_trailer(format));

    av_packet_free(&packet);
    swr_free(&converter);
    avcodec_free_context(&encoder);
    avio_closep(&format->pb);
    avformat_free_context(format);
}

void writeLongPlayFile(const QString &path, std::span<const std::uint8_t> frames, bool isLp4)
{
    QByteArray header;
    // The type of the argument decides how many bytes are written, so the casts in the calls below
    // are part of the format.
    const auto append = [&header](auto value) {
        value = qToLittleEndian(value);
        header.append(reinterpret_cast<const char *>(&value), sizeof value);
    };
    const quint16 frameSize = isLp4 ? 192 : 384;
    header += "RIFF";
    // All that follows this number: 4 bytes for "WAVE", 8 + 32 for the format part and 8 for the
    // head of the data, 52 together, and then the frames.
    append(quint32(52 + frames.size()));
    header += "WAVEfmt ";
    // 16 bytes of the usual fields, 2 for the length of the extension and its 14 bytes.
    append(quint32(32));
    append(quint16(0x0270));
    append(quint16(2));
    append(quint32(44100));
    // One block stands for 1024 samples per channel. Whole numbers only: 384 bytes give 16537 a
    // second, 192 give 8268.
    append(quint32(44100 * frameSize / 1024));
    append(frameSize);
    append(quint16(0));
    append(quint16(14));
    append(quint16(1));
    append(quint32(1024));
    // Joint stereo, said twice
    append(quint16(isLp4));
    append(quint16(isLp4));
    append(quint16(1));
    append(quint16(0));
    header += "data";
    append(quint32(frames.size()));
    QFile file(path);
    if (!file.open(QFile::WriteOnly) || file.write(header) != header.size()
        || file.write(reinterpret_cast<const char *>(frames.data()), qint64(frames.size()))
            != qint64(frames.size()))
        qFatal("Can't write a test file: %s", qPrintable(file.errorString()));
}

} // namespace Orvane
