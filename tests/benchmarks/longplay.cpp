/*
 * Judges the ATRAC3 encoder by sound and by speed. Each excerpt is encoded, written to a file,
 * decoded again and compared with the original; the noise of an MP3 that went the same way is the
 * limit. Then twelve FLAC files are made from the last excerpt and converted in both modes, with a
 * hundredth of their playing time allowed. Everything lies in one temporary folder, where the
 * coded files of an excerpt replace those of the one before.
 */
#include "atrac3/encoder.h"
#include "audio/audiodecoder.h"
#include "audiofiles.h"
#include "benchmarks.h"
#include "excerpts.h"
#include "noisetomask.h"
#include "transfer/transferaudioconverter.h"

#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTextStream>

#include <cmath>

using namespace Qt::StringLiterals;

// How much of its noise the encoder lets one hear, beside MP3 at nearly the same rate.
namespace Orvane::Benchmarks {

namespace {

using Samples = std::vector<qint16>;

Samples read(const QString &path)
{
    Samples samples;
    AudioDecoder decoder(path);
    // An empty block marks the end, so a file that yields nothing gives an empty vector.
    for (auto block = decoder.read(); !block.empty(); block = decoder.read())
        samples.insert(samples.end(), block.begin(), block.end());
    return samples;
}

// Returns nothing without espeak-ng, and longPlay() then leaves the voice out.
Samples speech(const QString &folder)
{
    const QString program = QStandardPaths::findExecutable(u"espeak-ng"_s);
    if (program.isEmpty()) {
        qWarning("espeak-ng is not installed, so there is no voice among the excerpts.");
        return {};
    }
    const QString path = folder + u"/speech.wav"_s;
    QProcess::execute(program,
        { u"-w"_s, path, u"-v"_s, u"en"_s,
            u"She sells sea shells by the sea shore, and a quiet voice reads a story about six tall ships."_s });
    return read(path);
}

// Of both channels, after what the coder puts before the first sample
double noiseOfBoth(const Samples &original, const Samples &coded, std::size_t delay)
{
    double sum = 0;
    for (std::size_t channel = 0; channel < 2; ++channel) {
        // begin counts pairs of samples: with a delay of 100, the right channel starts at index
        // 201.
        const auto pick = [channel](const Samples &samples, std::size_t begin) {
            std::vector<float> result;
            for (std::size_t at = 2 * begin + channel; at < samples.size(); at += 2)
                result.push_back(float(samples[at]) / 32768);
            return result;
        };
        // Decibels cannot simply be averaged. Each becomes a ratio of power, half of each is
        // added, and the sum is turned back: 0 dB and 10 dB give about 7.4 dB, not 5.
        sum += std::pow(10, noiseToMask(pick(original, 0), pick(coded, delay)) / 10) / 2;
    }
    return 10 * std::log10(sum);
}

double noiseOf(Atrac3::Mode mode, const Samples &samples, const QString &folder)
{
    Atrac3::Encoder encoder(mode);
    std::vector<std::uint8_t> frames = encoder.encode(samples);
    const std::vector<std::uint8_t> rest = encoder.finish();
    // The encoder still holds the end of the music after encode(), so what finish() returns must
    // follow the other frames.
    frames.insert(frames.end(), rest.begin(), rest.end());
    const QString path = folder + u"/longplay.wav"_s;
    writeLongPlayFile(path, frames, mode == Atrac3::Mode::Lp4);
    return noiseOfBoth(samples, read(path), Atrac3::Encoder::delay);
}

double noiseOfMp3(int bitRate, const Samples &samples, const QString &folder)
{
    const QString path = folder + u"/peer.mp3"_s;
    const auto signal = [&samples](qint64 frame, int channel) {
        return double(samples[std::size_t(2 * frame + channel)]) / 32768;
    };
    // Two samples make a frame, so 882,000 of them last 10 seconds.
    writeAudioFile(path,
        { .seconds = double(samples.size()) / 2 / 44100,
            .encoder = "libmp3lame",
            .bitrate = bitRate,
            .signal = signal });
    return noiseOfBoth(samples, read(path), 0);
}

} // namespace

void longPlay()
{
    const QTemporaryDir folder;
    std::vector<Excerpt> excerpts = makeExcerpts();
    if (const Samples voice = speech(folder.path()); !voice.empty())
        excerpts.push_back({ .name = "voice", .samples = voice });
    for (const Excerpt &excerpt : excerpts) {
        const auto compare = [&](const QString &mode, double noise, double allowed) {
            printFigure(u"noise to mask, %1, %2"_s.arg(QString::fromStdString(excerpt.name), mode), noise,
                allowed, u"dB"_s);
        };
        compare(u"LP2"_s, noiseOf(Atrac3::Mode::Lp2, excerpt.samples, folder.path()),
            noiseOfMp3(128'000, excerpt.samples, folder.path()));
        compare(u"LP4"_s, noiseOf(Atrac3::Mode::Lp4, excerpt.samples, folder.path()),
            noiseOfMp3(64'000, excerpt.samples, folder.path()));
    }

    // The recorder must never be the one to wait.
    const Samples &music = excerpts.back().samples;
    QList<TransferTrack> album;
    constexpr double seconds = 240;
    for (int number = 0; number < 12; ++number) {
        const QString path = folder.filePath(u"%1.flac"_s.arg(number));
        const auto signal = [&music](qint64 frame, int channel) {
            // Starts the excerpt again when it ends, to fill the 240 seconds. Left and right stay
            // apart as long as it holds whole pairs of samples.
            return double(music[std::size_t(2 * frame + channel) % music.size()]) / 32768;
        };
        writeAudioFile(path, { .seconds = seconds, .signal = signal });
        album.append({ .sourcePath = path, .durationSeconds = seconds });
    }
    for (const auto mode : { TransferTargetMode::Lp2, TransferTargetMode::Lp4 }) {
        QElapsedTimer timer;
        timer.start();
        TransferAudioConverter::encode(album, mode, {}, {});
        // Twelve tracks of 240 seconds play for 2,880 seconds, so 28.8 seconds are allowed.
        printTime(u"encode an album of 48 minutes to "_s + shortName(mode), double(timer.elapsed()),
            seconds * 1000 * double(album.size()) / 100);
    }
}

} // namespace Orvane::Benchmarks
