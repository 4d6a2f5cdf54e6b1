/*
 * Encodes CD sound through libFLAC into a file that gets its name only at the end. The constructor
 * writes the marker, a provisional stream info block, the tags and the cover, and then starts the
 * encoder. Each write() passes samples to libFLAC, which hands finished frames back to
 * writeFrame(). A single finish() comes last: it flushes the encoder, replaces the provisional
 * block and moves the file to its target. Exceptions must not pass through libFLAC's C code, so
 * the callback stores them and check() throws them again.
 */
#include "flacencoder.h"

#include "cdrippererror.h"
#include "flacblocks.h"

#include <QtEndian>

#include <utility>

namespace Orvane {

namespace {

struct FLACEncoderTexts
{
    Q_DECLARE_TR_FUNCTIONS(FLACEncoder)
};

constexpr int bytesPerFrame = 4;

// The body always has the same length, so the final block fits exactly over the provisional one.
QByteArray streamInfoBlock(const FLAC__StreamMetadata_StreamInfo &info)
{
    using namespace FLACBlocks;
    QByteArray body(FLAC__STREAM_METADATA_STREAMINFO_LENGTH, '\0');
    char *bytes = body.data();
    qToBigEndian(quint16(info.min_blocksize), bytes);
    qToBigEndian(quint16(info.max_blocksize), bytes + 2);
    // Packs 20 bits of sample rate, 3 of channels less one, 5 of sample size less one and 36 of
    // frame count. 44,100 Hz, stereo and 16 bits begin with 0A C4 42 F0 while the count is small.
    qToBigEndian(quint64(info.sample_rate) << 44 | quint64(info.channels - 1) << 41
            | quint64(info.bits_per_sample - 1) << 36 | info.total_samples,
        bytes + 10);
    const auto write24Bits = [bytes](int position, quint32 value) {
        for (int index = 0; index < 3; ++index)
            bytes[position + index] = char(value >> (16 - 8 * index));
    };
    write24Bits(4, info.min_framesize);
    write24Bits(7, info.max_framesize);
    std::copy_n(info.md5sum, sizeof info.md5sum, bytes + 18);
    return header(StreamInfo, body.size(), Place::Middle) + body;
}

} // namespace

FLACEncoder::FLACEncoder(
    const QString &destination, const FLACMetadata &metadata, FLACCompression compression)
    : m_file(destination)
    , m_encoder(FLAC__stream_encoder_new())
{
    if (!m_encoder)
        throw CDRipperError::flacEncoding(FLACEncoderTexts::tr("libFLAC konnte keinen Encoder anlegen."));
    // Must come before the first frame, since frames are simply appended to what the file holds.
    writeBeginning(metadata);
    auto *encoder = m_encoder.get();
    // libFLAC accepts settings only before initialization.
    check(FLAC__stream_encoder_set_channels(encoder, 2)
        && FLAC__stream_encoder_set_bits_per_sample(encoder, 16)
        && FLAC__stream_encoder_set_sample_rate(encoder, 44100)
        && FLAC__stream_encoder_set_compression_level(encoder, uint32_t(compression.encoderLevel())));
    // No seek or tell callback is given, so libFLAC can't go back to correct the stream info
    // itself; finish() does it with what keepStreamInfo() received.
    const auto status
        = FLAC__stream_encoder_init_stream(encoder, writeFrame, nullptr, nullptr, keepStreamInfo, this);
    if (status != FLAC__STREAM_ENCODER_INIT_STATUS_OK)
        throw CDRipperError::flacEncoding(
            FLACEncoderTexts::tr("libFLAC-Initialisierung fehlgeschlagen (Status %1): %2")
                .arg(int(status))
                .arg(QString::fromUtf8(FLAC__stream_encoder_get_resolved_state_string(encoder))));
}

// Tags and cover are known now: written first, they need no second copy of the file.
void FLACEncoder::writeBeginning(const FLACMetadata &metadata)
{
    using FLACBlocks::Place;
    QByteArrayList entries;
    for (const QString &comment : metadata.comments())
        entries.append(comment.toUtf8());
    const auto &cover = metadata.coverArtwork;
    m_file.write(FLACBlocks::marker);
    m_file.write(streamInfoBlock(m_streamInfo));
    // Exactly one block may carry the last flag: the picture if there is a cover, otherwise the
    // comments.
    m_file.write(FLACBlocks::vorbisComment(entries, cover ? Place::Middle : Place::Last));
    if (cover)
        m_file.write(FLACBlocks::picture(*cover, Place::Last));
}

void FLACEncoder::write(std::span<const char> samples)
{
    if (samples.size() % bytesPerFrame != 0)
        throw CDRipperError::flacEncoding(FLACEncoderTexts::tr("Der PCM-Puffer hat eine unerwartete Größe."));
    m_wideSamples.resize(samples.size() / 2);
    // libFLAC takes each sample as a 32-bit integer. Reading as qint16 keeps the sign: the bytes
    // FF FF become -1, not 65535. Eight bytes give four samples, which are two frames.
    for (size_t index = 0; index < m_wideSamples.size(); ++index)
        m_wideSamples[index] = qFromLittleEndian<qint16>(samples.data() + index * 2);
    check(FLAC__stream_encoder_process_interleaved(
        m_encoder.get(), m_wideSamples.data(), uint32_t(samples.size() / bytesPerFrame)));
}

void FLACEncoder::finish()
{
    // This encodes the samples still held back and calls keepStreamInfo(), so m_streamInfo is
    // final only afterwards.
    check(FLAC__stream_encoder_finish(m_encoder.get()));
    // Just behind the marker, where writeBeginning() put the provisional block.
    m_file.seek(qint64(qstrlen(FLACBlocks::marker)));
    m_file.write(streamInfoBlock(m_streamInfo));
    if (!m_file.moveToTarget())
        throw CDRipperError::writeFailed(FLACEncoderTexts::tr("Die Zieldatei existiert bereits."));
}

void FLACEncoder::check(bool succeeded)
{
    // The stored exception goes first because it names the real cause, such as a failed write,
    // while libFLAC knows only that its callback failed. The exchange clears it, so it is thrown
    // once.
    if (m_failure)
        std::rethrow_exception(std::exchange(m_failure, nullptr));
    if (!succeeded)
        throw CDRipperError::flacEncoding(
            QString::fromUtf8(FLAC__stream_encoder_get_resolved_state_string(m_encoder.get())));
}

FLAC__StreamEncoderWriteStatus FLACEncoder::writeFrame(const FLAC__StreamEncoder *, const FLAC__byte bytes[],
    size_t size, uint32_t samples, uint32_t, void *encoder)
{
    // Without samples it is metadata, which the file has already.
    if (samples == 0)
        return FLAC__STREAM_ENCODER_WRITE_STATUS_OK;
    auto *self = static_cast<FLACEncoder *>(encoder);
    try {
        self->m_file.write(reinterpret_cast<const char *>(bytes), qint64(size));
        return FLAC__STREAM_ENCODER_WRITE_STATUS_OK;
    } catch (...) {
        self->m_failure = std::current_exception();
        return FLAC__STREAM_ENCODER_WRITE_STATUS_FATAL_ERROR;
    }
}

void FLACEncoder::keepStreamInfo(
    const FLAC__StreamEncoder *, const FLAC__StreamMetadata *metadata, void *encoder)
{
    // Copied, because finish() needs it after the callback has returned.
    static_cast<FLACEncoder *>(encoder)->m_streamInfo = metadata->data.stream_info;
}

} // namespace Orvane
