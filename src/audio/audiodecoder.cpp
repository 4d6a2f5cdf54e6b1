#include "audiodecoder.h"

#include "audiofile.h"

#include <QCoreApplication>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libswresample/swresample.h>
}

namespace Orvane {

namespace {

template <auto free>
struct Freer
{
    template <class Type>
    void operator()(Type *pointer) const
    {
        free(&pointer);
    }
};

using CodecContext = std::unique_ptr<AVCodecContext, Freer<avcodec_free_context>>;
using Packet = std::unique_ptr<AVPacket, Freer<av_packet_free>>;
using Frame = std::unique_ptr<AVFrame, Freer<av_frame_free>>;
using Resampler = std::unique_ptr<SwrContext, Freer<swr_free>>;

constexpr int outputChannels = 2;

int checked(int code)
{
    if (code < 0)
        throw AudioError::fromCode(code);
    return code;
}

AudioError incomplete()
{
    return AudioError(QCoreApplication::translate(
        "AudioDecoder", "Der Decoder erreichte das Dateiende nicht vollständig."));
}

// Where MP3 files were joined, the second one's tags lie between the music.
bool isTag(const AVPacket &packet, AVCodecID codec)
{
    return codec == AV_CODEC_ID_MP3 && packet.size >= 3 && std::memcmp(packet.data, "ID3", 3) == 0;
}

CodecContext openCodec(const AVStream &stream, int threads)
{
    const AVCodec *codec = avcodec_find_decoder(stream.codecpar->codec_id);
    CodecContext context(codec ? avcodec_alloc_context3(codec) : nullptr);
    if (!context)
        throw AudioError::fromCode(AVERROR_DECODER_NOT_FOUND);
    checked(avcodec_parameters_to_context(context.get(), stream.codecpar));
    context->pkt_timebase = stream.time_base;
    context->thread_count = threads;
    // FLAC's checksums are always right; those of old MP3 files often are not.
    if (codec->id == AV_CODEC_ID_FLAC)
        context->err_recognition = AV_EF_CRCCHECK | AV_EF_EXPLODE;
    checked(avcodec_open2(context.get(), codec, nullptr));
    return context;
}

} // namespace

class AudioFileDecoder::Private
{
public:
    Private(const QString &path, Sample sample, std::optional<int> sampleRate, int threads)
        : path(path)
        , threads(threads)
        , file(path)
        , sample(sample)
        , outputSampleRate(sampleRate.value_or(file.stream().codecpar->sample_rate))
        , codec(openCodec(file.stream(), threads))
        , packet(av_packet_alloc())
        , frame(av_frame_alloc())
    {
    }

    bool readFrame();
    bool sendPacket();
    bool isBehindTheMusic(int code);
    bool findsFurtherFrames();
    qint64 missingFrames() const;
    void checkLength() const;
    void fitResampler();
    void convert(const AVFrame *input);
    void noteEntry();
    void skipToTarget();

    std::size_t bytesPerFrame() const
    {
        return outputChannels * (sample == Sample::Float ? sizeof(float) : sizeof(qint16));
    }
    double startSeconds() const
    {
        const AVStream &stream = file.stream();
        return stream.start_time == AV_NOPTS_VALUE ? 0 : stream.start_time * av_q2d(stream.time_base);
    }

    const QString path;
    const int threads;
    const AudioFile file;
    const Sample sample;
    const int outputSampleRate;
    CodecContext codec;
    Packet packet;
    Frame frame;
    Resampler resampler;
    int sourceFormat = AV_SAMPLE_FMT_NONE;
    int sourceSampleRate = 0;
    int sourceChannelCount = 0;

    std::vector<std::byte> output;
    // In bytes
    std::size_t outputSize = 0;
    qint64 framesRead = 0;
    bool isAtEnd = false;
    std::optional<double> seekTarget;
    // In bytes
    std::size_t toSkip = 0;
};

AudioFileDecoder::AudioFileDecoder(
    const QString &path, Sample sample, std::optional<int> outputSampleRate, int threads)
    : d(std::make_unique<Private>(path, sample, outputSampleRate, threads))
{
}

AudioFileDecoder::~AudioFileDecoder() = default;

std::span<const std::byte> AudioFileDecoder::readBytes()
{
    d->outputSize = 0;
    while (d->outputSize == 0 && !d->isAtEnd) {
        if (d->readFrame()) {
            d->noteEntry();
            d->framesRead += d->frame->nb_samples;
            d->fitResampler();
            d->convert(d->frame.get());
        } else {
            d->isAtEnd = true;
            d->checkLength();
            d->convert(nullptr);
        }
        d->skipToTarget();
    }
    return { d->output.data(), d->outputSize };
}

// False at the end.
bool AudioFileDecoder::Private::readFrame()
{
    for (;;) {
        const int code = avcodec_receive_frame(codec.get(), frame.get());
        if (code == 0)
            return true;
        if (code == AVERROR_EOF || (code != AVERROR(EAGAIN) && isBehindTheMusic(code)) || !sendPacket())
            return false;
    }
}

// False when there is no more music.
bool AudioFileDecoder::Private::sendPacket()
{
    const int code = av_read_frame(&file.format(), packet.get());
    if (code == AVERROR_EOF) {
        // A failing disk looks like the end as well.
        if (file.format().pb)
            checked(file.format().pb->error);
        checked(avcodec_send_packet(codec.get(), nullptr));
        return true;
    }
    if (code < 0)
        return !isBehindTheMusic(code);
    const bool isMusic = packet->stream_index == file.stream().index && !isTag(*packet, codec->codec_id);
    const int sent = isMusic ? avcodec_send_packet(codec.get(), packet.get()) : 0;
    av_packet_unref(packet.get());
    return sent >= 0 || !isBehindTheMusic(sent);
}

// Of those that the file declares; none for one that doesn't.
qint64 AudioFileDecoder::Private::missingFrames() const
{
    if (!file.declaredFrames())
        return 0;
    // MP3 files also count what the encoder put before and after the music.
    const qint64 padding = codec->codec_id == AV_CODEC_ID_MP3 ? 4608 : 0;
    return std::max<qint64>(0, *file.declaredFrames() - padding - framesRead);
}

void AudioFileDecoder::Private::checkLength() const
{
    // So do some MP4 files.
    const bool isCompressed = codec->codec_id == AV_CODEC_ID_AAC || codec->codec_id == AV_CODEC_ID_ALAC;
    if (missingFrames() > (isCompressed ? 8192 : 0))
        throw incomplete();
}

// Whether what can't be decoded are only tags or zeros that somebody has put behind the last sample. Throws
// for damage within the music.
bool AudioFileDecoder::Private::isBehindTheMusic(int code)
{
    if (file.declaredFrames() && missingFrames() == 0)
        return true;
    if (findsFurtherFrames())
        throw AudioError::fromCode(code);
    // In a file that was cut, the last packet is damaged as well; the cut is what the user should hear of.
    if (file.declaredFrames())
        throw incomplete();
    // Nothing but the frames themselves tells where such music ends.
    if (codec->codec_id == AV_CODEC_ID_MP3 || codec->codec_id == AV_CODEC_ID_AAC)
        return true;
    throw AudioError::fromCode(code);
}

bool AudioFileDecoder::Private::findsFurtherFrames()
{
    // Covers in tags hold bytes that look like one frame, but hardly like two in a row.
    int inARow = 0;
    for (;;) {
        const int code = avcodec_receive_frame(codec.get(), frame.get());
        if (code == AVERROR_EOF || inARow == 2)
            return inARow == 2;
        if (code != AVERROR(EAGAIN)) {
            inARow = code == 0 ? inARow + 1 : 0;
            continue;
        }
        const int read = av_read_frame(&file.format(), packet.get());
        if (read < 0 && read != AVERROR_EOF)
            throw AudioError::fromCode(read);
        if (read < 0)
            avcodec_send_packet(codec.get(), nullptr);
        else if (packet->stream_index == file.stream().index)
            avcodec_send_packet(codec.get(), packet.get());
        av_packet_unref(packet.get());
    }
}

// The source's format may change on the way, for example where two recordings were joined.
void AudioFileDecoder::Private::fitResampler()
{
    const int channels = frame->ch_layout.nb_channels;
    if (resampler && sourceFormat == frame->format && sourceSampleRate == frame->sample_rate
        && sourceChannelCount == channels)
        return;
    requireUsualSampleRate(frame->sample_rate);
    convert(nullptr);
    sourceFormat = frame->format;
    sourceSampleRate = frame->sample_rate;
    sourceChannelCount = channels;

    AVChannelLayout layout = frame->ch_layout;
    if (layout.order == AV_CHANNEL_ORDER_UNSPEC)
        av_channel_layout_default(&layout, channels);
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    SwrContext *created = nullptr;
    checked(swr_alloc_set_opts2(&created, &stereo,
        sample == Sample::Float ? AV_SAMPLE_FMT_FLT : AV_SAMPLE_FMT_S16, outputSampleRate, &layout,
        AVSampleFormat(frame->format), frame->sample_rate, 0, nullptr));
    resampler.reset(created);
    // By default one channel loses 3 dB on its way to two.
    constexpr double bothAtFullLevel[] { 1, 1 };
    if (channels == 1)
        checked(swr_set_matrix(created, bothAtFullLevel, 1));
    checked(swr_init(created));
}

// Without input, what the resampler still holds.
void AudioFileDecoder::Private::convert(const AVFrame *input)
{
    if (!resampler)
        return;
    const int inputFrames = input ? input->nb_samples : 0;
    const int room = checked(swr_get_out_samples(resampler.get(), inputFrames));
    const std::size_t needed = outputSize + std::size_t(room) * bytesPerFrame();
    if (output.size() < needed)
        output.resize(needed);
    auto *target = reinterpret_cast<uint8_t *>(output.data() + outputSize);
    const auto **data = input ? const_cast<const uint8_t **>(input->extended_data) : nullptr;
    const int frames = checked(swr_convert(resampler.get(), &target, room, data, inputFrames));
    outputSize += std::size_t(frames) * bytesPerFrame();
}

// A file can only be entered at the start of a packet, which lies before the wanted moment.
void AudioFileDecoder::Private::noteEntry()
{
    if (!seekTarget || frame->pts == AV_NOPTS_VALUE)
        return;
    const double entry = frame->pts * av_q2d(file.stream().time_base);
    framesRead = std::llround((entry - startSeconds()) * frame->sample_rate);
    toSkip = std::size_t(std::max(0LL, std::llround((*seekTarget - entry) * outputSampleRate)))
        * bytesPerFrame();
    seekTarget.reset();
}

void AudioFileDecoder::Private::skipToTarget()
{
    const std::size_t skipped = std::min(toSkip, outputSize);
    if (skipped == 0)
        return;
    std::copy(output.begin() + skipped, output.begin() + outputSize, output.begin());
    outputSize -= skipped;
    toSkip -= skipped;
}

void AudioFileDecoder::seek(double seconds)
{
    // Most codecs need the packets before to get the first one right; an
    // MP3 file of low bitrate refers far back.
    constexpr double runUp = 0.25;
    const double entry = std::max(0.0, seconds - runUp);
    if (entry == 0 && d->codec->codec_id == AV_CODEC_ID_AAC) {
        // Only then is what the encoder put before the music decoded and left out as it should.
        d = std::make_unique<Private>(d->path, d->sample, d->outputSampleRate, d->threads);
    } else {
        const AVStream &stream = d->file.stream();
        const qint64 timestamp = std::llround((d->startSeconds() + entry) / av_q2d(stream.time_base));
        checked(av_seek_frame(&d->file.format(), stream.index, timestamp, AVSEEK_FLAG_BACKWARD));
        avcodec_flush_buffers(d->codec.get());
        d->resampler.reset();
        d->isAtEnd = false;
        d->toSkip = 0;
        // Where nothing follows any more.
        d->framesRead = std::llround(seconds * sourceSampleRate());
    }
    d->seekTarget = d->startSeconds() + seconds;
}

double AudioFileDecoder::durationSeconds() const { return d->file.durationSeconds(); }

int AudioFileDecoder::sourceSampleRate() const { return d->file.stream().codecpar->sample_rate; }

int AudioFileDecoder::sourceChannelCount() const { return d->file.stream().codecpar->ch_layout.nb_channels; }

std::optional<int> AudioFileDecoder::sourceBitDepth() const
{
    const AVCodecParameters &codec = *d->file.stream().codecpar;
    const AVCodecDescriptor *const descriptor = avcodec_descriptor_get(codec.codec_id);
    const int bits = codec.bits_per_raw_sample ? codec.bits_per_raw_sample : codec.bits_per_coded_sample;
    const bool isLossless = descriptor && descriptor->props & AV_CODEC_PROP_LOSSLESS;
    return isLossless && bits > 0 ? std::optional(bits) : std::nullopt;
}

qint64 AudioFileDecoder::sourceFramesRead() const { return d->framesRead; }

std::optional<qint64> AudioFileDecoder::expectedSourceFrames() const { return d->file.declaredFrames(); }

AudioDecoder::AudioDecoder(const QString &path, int outputSampleRate, int threads)
    : AudioFileDecoder(path, Sample::Int16, outputSampleRate, threads)
{
}

std::span<const qint16> AudioDecoder::read()
{
    const std::span<const std::byte> bytes = readBytes();
    return { reinterpret_cast<const qint16 *>(bytes.data()), bytes.size() / sizeof(qint16) };
}

FloatAudioDecoder::FloatAudioDecoder(const QString &path)
    : AudioFileDecoder(path, Sample::Float, std::nullopt, 1)
{
}

std::span<const float> FloatAudioDecoder::read()
{
    const std::span<const std::byte> bytes = readBytes();
    return { reinterpret_cast<const float *>(bytes.data()), bytes.size() / sizeof(float) };
}

} // namespace Orvane
