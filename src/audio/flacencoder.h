#pragma once

#include "flaccompression.h"
#include "flacmetadata.h"

#include "base/partialfile.h"

#include <FLAC/stream_encoder.h>

#include <exception>
#include <memory>
#include <span>
#include <vector>

namespace Orvane {

// Writes a track of a CD to a FLAC file with its tags and cover. The file has its name only when it is
// complete; without finish() nothing is left of it. Failures are thrown as CDRipperError, FLACTagError or
// FileError.
//   FLACEncoder encoder(destination, metadata, compression);
//   reader.read(track, …, [&](std::span<const char> samples) { encoder.write(samples); }, stop);
//   encoder.finish();
class FLACEncoder
{
public:
    FLACEncoder(const QString &destination, const FLACMetadata &metadata, FLACCompression compression);
    Q_DISABLE_COPY_MOVE(FLACEncoder)

    // Whole frames of 4 bytes: 16 bits, little-endian, left first.
    void write(std::span<const char> samples);

    // Throws when something stands at the destination already.
    void finish();

private:
    struct Deleter
    {
        void operator()(FLAC__StreamEncoder *encoder) const { FLAC__stream_encoder_delete(encoder); }
    };

    static FLAC__StreamEncoderWriteStatus writeFrame(const FLAC__StreamEncoder *, const FLAC__byte bytes[],
        size_t size, uint32_t samples, uint32_t frame, void *encoder);
    static void keepStreamInfo(
        const FLAC__StreamEncoder *, const FLAC__StreamMetadata *metadata, void *encoder);

    void writeBeginning(const FLACMetadata &metadata);
    void check(bool succeeded);

    PartialFile m_file;
    std::unique_ptr<FLAC__StreamEncoder, Deleter> m_encoder;
    std::vector<FLAC__int32> m_wideSamples;
    // Known when the last frame is written; its block is the first of the file.
    FLAC__StreamMetadata_StreamInfo m_streamInfo = {};
    // What went wrong while libFLAC was calling.
    std::exception_ptr m_failure;
};

} // namespace Orvane
