/*
 * Plays four minutes of FLAC through the studio renderer with its filters on and compares the
 * whole time with ffmpeg. Sound goes from the decoder into a block, through the renderer's queue
 * and out of render(), all on one thread and as fast as it can. The same runs also yield the
 * second figure, the most work that a single buffer made.
 */
#include "audio/audiodecoder.h"
#include "audiofiles.h"
#include "benchmarks.h"
#include "studio/studiorenderer.h"

#include <QProcess>
#include <QTemporaryDir>

#include <ctime>
#include <random>

using namespace Qt::StringLiterals;

namespace Orvane::Benchmarks {

namespace {

StudioDSPConfiguration everyFilter()
{
    StudioDSPConfiguration configuration;
    configuration.isActive = true;
    // No gain here is 0, so each of these filters has something to change in the sound.
    configuration.graphicGains.assign(10, 3);
    for (StudioParametricBand &band : configuration.parametricBands) {
        band.isEnabled = true;
        band.gain = -3;
    }
    configuration.bass = configuration.mid = configuration.treble = 2;
    configuration.highPass = StudioHighPass::Hz30;
    configuration.lowPass = StudioLowPass::KHz18;
    return configuration;
}

// Without the time that other programs have the processor.
double workingTime()
{
    // Counts this thread alone, so it fits render() only as long as that does its work in the
    // calling thread.
    timespec time {};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6;
}

// Gives the most work that one buffer made, in milliseconds. One in a thousand is left out: it took the blame
// for what else the processor did.
double play(const QString &path)
{
    StudioRenderer renderer;
    renderer.setConfiguration(everyFilter());
    renderer.setSampleRate(44100);
    renderer.setPlaying(true);
    FloatAudioDecoder decoder(path);
    std::span<const float> decoded = decoder.read();
    std::vector<float> output(2 * StudioSoundBlock::frameCount);
    std::vector<double> times;
    while (!decoded.empty()) {
        StudioSoundBlock &block = *renderer.blocks().free();
        size_t filled = 0;
        // Decoded pieces and blocks differ in size, so a block may take several pieces and a piece
        // may reach into the next block. The samples are copied before read() is called again, and
        // only the last block can stay shorter.
        while (filled < output.size() && !decoded.empty()) {
            const size_t count = std::min(decoded.size(), output.size() - filled);
            std::copy_n(decoded.begin(), count, block.samples.begin() + filled);
            filled += count;
            decoded = decoded.size() > count ? decoded.subspan(count) : decoder.read();
        }
        // Two samples, left and right, make a frame.
        block.frames = filled / 2;
        renderer.blocks().push();
        const double start = workingTime();
        renderer.render(output.data(), int(StudioSoundBlock::frameCount));
        times.push_back(workingTime() - start);
        // Emptied in each round so that reports don't pile up, and after the clock was read so
        // that this isn't counted.
        while (renderer.reports().front())
            renderer.reports().pop();
    }
    std::ranges::sort(times);
    // Of 10,336 sorted times this takes index 10325 and so passes over the ten highest. The file
    // must have given at least one block.
    return times[times.size() * 999 / 1000];
}

// Nineteen equalizers in a row, with the null output so that nothing is written.
void playWithFFmpeg(const QString &path)
{
    const QStringList filters(19, u"equalizer=f=1000:t=o:w=1:g=3"_s);
    QProcess::execute(u"ffmpeg"_s,
        { u"-v"_s, u"error"_s, u"-i"_s, path, u"-af"_s, filters.join(u','), u"-f"_s, u"null"_s, u"-"_s });
}

} // namespace

void deck()
{
    const QTemporaryDir folder;
    const QString path = folder.filePath(u"a.flac"_s);
    std::minstd_rand random;
    writeAudioFile(path, { .seconds = 240, .signal = [&](qint64 frame, int) {
                              return 0.3 * std::sin(double(frame) / 40)
                                  + 0.1 * double(random() % 1000) / 1000;
                          } });
    // race() calls play() several times; the smallest of their peaks is the one least disturbed by
    // the machine. It is known only after the race.
    double most = 1e9;
    const bool hasPeer = isInstalled(u"ffmpeg"_s);
    race(
        u"play 4 minutes of FLAC through 19 filters"_s, [&] { most = std::min(most, play(path)); },
        hasPeer ? [&] { playWithFFmpeg(path); } : std::function<void()>());
    printTime(u"the most work for one buffer of 23 ms"_s, most, 1);
}

} // namespace Orvane::Benchmarks
