/*
 * Encodes synthetic stereo signals as ATRAC3 in both modes and judges the result in two ways. One
 * test writes the frames to a file, reads them back with the audio decoder and measures how far
 * the noise lies below the signal. The other compares digests of the encoded bytes, which catches
 * differences too small to hear. Both go through encode(), which feeds the encoder in uneven
 * pieces and then finishes it.
 */
#include "atrac3/encoder.h"
#include "audio/audiodecoder.h"
#include "audiofiles.h"

#include <QCryptographicHash>
#include <QTemporaryDir>
#include <QTest>

#include <cmath>
#include <random>

using namespace Orvane;
using namespace Qt::StringLiterals;
using Atrac3::Mode;

namespace {

using Samples = std::vector<qint16>;
using Signal = std::function<double(int frame, int channel)>;

// Gives interleaved values, left before right, scaled from -1..1 to 16 bits. Anything beyond is
// clamped: 0.5 becomes 16384, while 4.0 would be 131068 and becomes 32767. With zero frames the
// signal is never called, so it may be empty.
Samples samplesOf(int frames, const Signal &signal)
{
    Samples samples;
    for (int frame = 0; frame < frames; ++frame) {
        for (int channel = 0; channel < 2; ++channel)
            samples.push_back(
                qint16(std::clamp(std::lround(32767 * signal(frame, channel)), -32768L, 32767L)));
    }
    return samples;
}

// Each piece holds 1500 frames of two channels, which is no multiple of the 1024 frames in a
// block, so the encoder has to carry a remainder from call to call.
std::vector<std::uint8_t> encode(Mode mode, std::span<const qint16> samples)
{
    Atrac3::Encoder encoder(mode);
    std::vector<std::uint8_t> frames;
    const auto append = [&frames](const std::vector<std::uint8_t> &more) {
        frames.insert(frames.end(), more.begin(), more.end());
    };
    // In pieces that match nothing.
    for (std::size_t at = 0; at < samples.size(); at += 3000)
        append(encoder.encode(samples.subspan(at, std::min<std::size_t>(3000, samples.size() - at))));
    // Must come last, since it delivers what the encoder still holds back; without it the end of
    // the sound would be missing.
    append(encoder.finish());
    return frames;
}

// Summed as double because a single loud sample already squares to about a thousand million, and a
// few of them would overflow an int.
double power(std::span<const qint16> samples)
{
    double sum = 0;
    for (const qint16 sample : samples)
        sum += double(sample) * sample;
    return sum;
}

} // namespace

class TestEncoder : public QObject
{
    Q_OBJECT

private slots:
    void isDecodedWhole_data()
    {
        QTest::addColumn<int>("frames");
        QTest::addColumn<Signal>("signal");
        // Of the sound above the noise, in LP2 and LP4
        QTest::addColumn<double>("decibels");
        QTest::addColumn<double>("decibelsOfLp4");
        const auto sine
            = [](double frequency, int frame) { return std::sin(frequency * 6.2832 / 44100 * frame); };
        // Spans about -4 to 4, so roughly three quarters of the values are clipped to full scale
        // in samplesOf().
        const auto clippedNoise = [random = std::minstd_rand()](int, int) mutable {
            return double(random()) / double(std::minstd_rand::max()) * 8 - 4;
        };
        const auto row = [](const char *name, int frames, const Signal &signal, double decibels,
                             double ofLp4) { QTest::newRow(name) << frames << signal << decibels << ofLp4; };
        row(
            "chord", 100'000,
            [sine](int frame, int channel) {
                return 0.3 * sine(220, frame) + 0.2 * sine(277.2, frame)
                    + 0.1 * sine(channel ? 660 : 880, frame);
            },
            25, 20);
        row(
            "bells", 100'000,
            [sine](int frame, int) {
                // Each stroke starts abruptly at full volume and fades to about 0.04 before the
                // next one, 25,000 frames later.
                const double fading = std::exp(-(frame % 25'000) / 8000.0);
                return fading
                    * (0.3 * sine(5100, frame) + 0.2 * sine(9300, frame) + 0.1 * sine(12'700, frame));
            },
            28, 27);
        row(
            "one side", 50'000,
            [sine](int frame, int channel) { return channel ? 0.0 : 0.5 * sine(1000, frame); }, 25, 20);
        // Zero decibels is strict here: the source has no power, so one wrong sample would already
        // push the result below zero.
        row(
            "silence", 44'100, [](int, int) { return 0.0; }, 0, 0);
        row("clipped noise", 44'100, clippedNoise, 3, 1);
        // Zero decibels is lenient here: if the tone is dropped entirely, the error equals the
        // source and the ratio is exactly 1. It only must not come out as something louder.
        row(
            "20 kHz", 44'100, [sine](int frame, int) { return 0.9 * sine(20'000, frame); }, 0, 0);
        row(
            "single sample", 1, [](int, int) { return 0.9; }, 0, 0);
        row(
            "short", 700, [sine](int frame, int) { return 0.5 * sine(440, frame); }, 10, 10);
        row("nothing", 0, {}, 0, 0);
    }

    void isDecodedWhole()
    {
        QFETCH(int, frames);
        QFETCH(Signal, signal);
        QFETCH(double, decibels);
        QFETCH(double, decibelsOfLp4);
        const Samples source = samplesOf(frames, signal);
        for (const Mode mode : { Mode::Lp2, Mode::Lp4 }) {
            const QString path = m_folder.filePath(u"coded.wav"_s);
            writeLongPlayFile(path, encode(mode, source), mode == Mode::Lp4);
            Samples decoded;
            AudioDecoder decoder(path);
            for (auto block = decoder.read(); !block.empty(); block = decoder.read())
                decoded.insert(decoded.end(), block.begin(), block.end());
            constexpr std::size_t delay = Atrac3::Encoder::delay;
            // The sound and the encoder's delay together are rounded up to whole blocks of 1024
            // frames, or 2048 values. A sum of 1025 frames, for example, makes two blocks and 4096
            // values. This also guarantees that the slice taken below lies within the decoded
            // samples.
            QCOMPARE(decoded.size(), (std::size_t(frames) + delay + 1023) / 1024 * 2048);

            // The delay counts frames, so it is doubled to skip both channels.
            const auto begin = decoded.begin() + std::ptrdiff_t(2 * delay);
            Samples error(begin, begin + std::ptrdiff_t(source.size()));
            for (std::size_t index = 0; index < source.size(); ++index)
                error[index] = qint16(std::clamp(error[index] - source[index], -32768, 32767));
            const double wanted = mode == Mode::Lp4 ? decibelsOfLp4 : decibels;
            // Adding 1 to both powers keeps silence from dividing by zero or taking the logarithm
            // of zero. An error with a hundredth of the source's power gives 20 dB.
            const double reached = 10 * std::log10((power(source) + 1) / (power(error) + 1));
            QVERIFY2(reached >= wanted, qPrintable(u"%1 dB"_s.arg(reached)));
        }
    }

    // These change with the encoder, but never with the machine.
    void isTheSameEverywhere()
    {
        // The standard fixes this generator's sequence and its default seed, so the input is the
        // same on every machine. For the same reason no sine is used here, whose last digits may
        // vary.
        std::minstd_rand random;
        Samples samples;
        // Stays within range throughout: the product reaches about 12 million, which fits an int,
        // and the sum is at most 19,999 + 2999 = 22,998.
        for (int index = 0; index < 60'000; ++index)
            samples.push_back(qint16(index * (index / 300) % 20'000 + int(random() % 3000)));
        const auto digest = [&samples](Mode mode) {
            const std::vector<std::uint8_t> frames = encode(mode, samples);
            return QCryptographicHash::hash(frames, QCryptographicHash::Md5).toHex();
        };
        QCOMPARE(digest(Mode::Lp2), "b47476e2a0081b3e866cc1cfca00b560");
        QCOMPARE(digest(Mode::Lp4), "92e5c8b6d1eeec4868d7106f2530e2bf");
    }

private:
    QTemporaryDir m_folder;
};

QTEST_GUILESS_MAIN(TestEncoder)
#include "tst_encoder.moc"
