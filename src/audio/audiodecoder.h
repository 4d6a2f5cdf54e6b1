#pragma once

#include "audioerror.h"

#include <QString>

#include <memory>
#include <optional>
#include <span>

namespace Orvane {

// An audio file as 16-bit stereo, block by block:
//   AudioDecoder decoder(path, 44100);
//   for (auto block = decoder.read(); !block.empty(); block = decoder.read())
//       use(block);
// A file that is damaged or ends too early is an error, never just a shorter piece of music.
class AudioDecoder
{
public:
    // More threads decode a single file sooner, but cost more
    // work in all: one is best for several files at once.
    explicit AudioDecoder(const QString &path, int outputSampleRate = 44100, int threads = 1);
    ~AudioDecoder();
    Q_DISABLE_COPY_MOVE(AudioDecoder)

    // Samples, left and right in turn; valid until the next call. Empty at the end.
    std::span<const qint16> read();

    // The next block begins at this moment. A file that was not
    // read from its start to its end is not checked for its length.
    void seek(double seconds);

    double durationSeconds() const;
    int sourceSampleRate() const;
    int sourceChannelCount() const;
    // Decoded so far, at the source's sample rate.
    qint64 sourceFramesRead() const;
    // What the file declares; absent for formats that only estimate their length.
    std::optional<qint64> expectedSourceFrames() const;

private:
    class Private;
    std::unique_ptr<Private> d;
};

} // namespace Orvane
