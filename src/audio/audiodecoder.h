#pragma once

#include "audioerror.h"

#include <QString>

#include <cstddef>
#include <memory>
#include <optional>
#include <span>

namespace Orvane {

// An audio file, block by block. A file that is damaged or ends too
// early is an error, never just a shorter piece of music.
class AudioFileDecoder
{
public:
    virtual ~AudioFileDecoder();
    Q_DISABLE_COPY_MOVE(AudioFileDecoder)

    // The next block begins at exactly this sample, as if the
    // file had been decoded from its start. Also after the end.
    void seek(double seconds);

    double durationSeconds() const;
    int sourceSampleRate() const;
    int sourceChannelCount() const;
    // Absent for lossy formats.
    std::optional<int> sourceBitDepth() const;
    // How far the file is decoded, at the source's sample rate.
    qint64 sourceFramesRead() const;
    // What the file declares; absent for formats that only estimate their length.
    std::optional<qint64> expectedSourceFrames() const;

protected:
    enum class Sample { Int16, Float };

    AudioFileDecoder(const QString &path, Sample sample, std::optional<int> outputSampleRate, int threads);

    std::span<const std::byte> readBytes();

private:
    class Private;
    std::unique_ptr<Private> d;
};

// 16-bit stereo:
//   AudioDecoder decoder(path, 44100);
//   for (auto block = decoder.read(); !block.empty(); block = decoder.read())
//       use(block);
class AudioDecoder : public AudioFileDecoder
{
public:
    // More threads decode a single file sooner, but cost more
    // work in all: one is best for several files at once.
    explicit AudioDecoder(const QString &path, int outputSampleRate = 44100, int threads = 1);

    // Samples, left and right in turn; valid until the next call. Empty at the end.
    std::span<const qint16> read();
};

// The same from -1 to 1 and at the file's own sample rate, so nothing is lost on the way to a player.
class FloatAudioDecoder : public AudioFileDecoder
{
public:
    explicit FloatAudioDecoder(const QString &path);

    std::span<const float> read();
};

} // namespace Orvane
