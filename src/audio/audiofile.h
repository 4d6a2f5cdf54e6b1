#pragma once

#include <QString>

#include <memory>
#include <optional>

extern "C" {
#include <libavformat/avformat.h>
}

namespace Orvane {

// Throws an AudioError for a rate at which no music is recorded. One second at 1 Hz would become gigabytes.
void requireUsualSampleRate(int sampleRate);

// An opened file and its first audio stream, for the reader of tags and the decoder.
class AudioFile
{
public:
    // Throws an AudioError, a MetadataError when there is no audio in it.
    explicit AudioFile(const QString &path);

    AVFormatContext &format() const { return *m_format; }
    AVStream &stream() const { return *m_stream; }

    // 0 when the file doesn't tell.
    double durationSeconds() const;

    // The length is guessed from the first bits, and may be wrong by far.
    bool isDurationEstimated() const;
    // Reads the whole file, but decodes nothing.
    double countDuration();

    // The number of samples of each channel, where the format counts them and doesn't just estimate.
    std::optional<qint64> declaredFrames() const { return m_declaredFrames; }

private:
    struct Closer
    {
        void operator()(AVFormatContext *format) const { avformat_close_input(&format); }
    };

    std::unique_ptr<AVFormatContext, Closer> m_format;
    AVStream *m_stream = nullptr;
    std::optional<qint64> m_declaredFrames;
};

} // namespace Orvane
