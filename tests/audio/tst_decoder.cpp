/*
 * Writes audio files in many formats, decodes them and compares the length, level and content of
 * what comes out. The tests for damage read a written file back as bytes, change or cut them,
 * replace the file and look at the error that decoding then reports. Other damage is only required
 * not to crash or hang the decoder. Seeking is checked against one complete decoding of the same
 * file. All slots share one temporary folder, so a file stays there for later tests unless its
 * name is used again.
 */
#include "audio/audiodecoder.h"
#include "audiofiles.h"

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <random>
#include <vector>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Reads from the current position until an empty block marks the end, so after a seek it returns
// only what follows. The sample type is taken from the block, which lets it serve both the 16-bit
// and the float decoder.
template <typename Decoder>
auto readRest(Decoder &decoder)
{
    auto block = decoder.read();
    std::vector<typename decltype(block)::value_type> samples;
    for (; !block.empty(); block = decoder.read())
        samples.insert(samples.end(), block.begin(), block.end());
    return samples;
}

// The samples are interleaved stereo whatever the file contains, so one second at 44,100 Hz gives
// 88,200 values.
std::vector<qint16> decodeAll(const QString &path, int sampleRate = 44100)
{
    AudioDecoder decoder(path, sampleRate);
    return readRest(decoder);
}

QByteArray contentOf(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

// Opening for writing truncates the file, so no old bytes remain behind shorter content. The file
// is closed on return, before anyone decodes it.
void replaceContent(const QString &path, const QByteArray &content)
{
    QFile file(path);
    QVERIFY(file.open(QIODevice::WriteOnly));
    QCOMPARE(file.write(content), content.size());
}

// The error's text, or nothing when the file was decoded to its end.
QString failure(const QString &path)
{
    // Reads to the very end, since some damage is only noticed there. Anything other than an
    // AudioError is not caught and fails the test.
    try {
        decodeAll(path);
        return {};
    } catch (const AudioError &error) {
        return error.description();
    }
}

} // namespace

class TestDecoder : public QObject
{
    Q_OBJECT

private slots:
    void decodesEveryFormat_data();
    void decodesEveryFormat();
    void keepsLevels();
    void refusesCutFiles_data();
    void refusesCutFiles();
    void toleratesWhatIsNoDamage();
    void findsDamage();
    void survivesAnyBytes_data();
    void survivesAnyBytes();
    void seeks_data();
    void seeks();

private:
    QString file(const QString &name) const { return m_folder.filePath(name); }

    QTemporaryDir m_folder;
};

void TestDecoder::decodesEveryFormat_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<QByteArray>("encoder");
    QTest::addColumn<int>("sampleRate");
    QTest::addColumn<int>("channels");
    // Exact means that the number of frames must match to the last one. That cannot be asked of
    // lossy formats or of rates that are converted to 44,100 Hz.
    QTest::addColumn<bool>("isExact");
    QTest::newRow("wav") << u"a.wav"_s << QByteArray() << 44100 << 2 << true;
    QTest::newRow("wav 24 bit") << u"24.wav"_s << QByteArray("pcm_s24le") << 44100 << 2 << true;
    QTest::newRow("aiff") << u"a.aiff"_s << QByteArray() << 44100 << 2 << true;
    QTest::newRow("flac") << u"a.flac"_s << QByteArray() << 44100 << 2 << true;
    QTest::newRow("alac") << u"a.m4a"_s << QByteArray("alac") << 44100 << 2 << true;
    QTest::newRow("aac in mp4") << u"b.m4a"_s << QByteArray("aac") << 44100 << 2 << false;
    QTest::newRow("aac") << u"a.aac"_s << QByteArray() << 44100 << 2 << false;
    QTest::newRow("mp3") << u"a.mp3"_s << QByteArray("libmp3lame") << 44100 << 2 << false;
    QTest::newRow("48 kHz") << u"48.flac"_s << QByteArray() << 48000 << 2 << false;
    QTest::newRow("22 kHz mono") << u"22.wav"_s << QByteArray() << 22050 << 1 << false;
    QTest::newRow("surround") << u"surround.flac"_s << QByteArray() << 44100 << 6 << true;
}

void TestDecoder::decodesEveryFormat()
{
    QFETCH(QString, name);
    QFETCH(QByteArray, encoder);
    QFETCH(int, sampleRate);
    QFETCH(int, channels);
    QFETCH(bool, isExact);
    writeAudioFile(
        file(name), { .seconds = 2, .sampleRate = sampleRate, .channels = channels, .encoder = encoder });
    const std::vector<qint16> samples = decodeAll(file(name));
    // Two values make one frame, so two seconds should give 88,200 frames.
    const auto frames = qint64(samples.size() / 2);
    // Encoders add up to two blocks of their own to compressed formats.
    QVERIFY2(std::abs(frames - 88200) <= (isExact ? 0 : 2400), qPrintable(QString::number(frames)));
    const auto [lowest, highest] = std::ranges::minmax_element(samples);
    // The window is narrow enough to notice a wrong level: half of 13,000 and double 7000 both
    // fall outside it.
    QVERIFY2(*highest > 7000 && *highest < 13000, qPrintable(QString::number(*highest)));
    QVERIFY(*lowest < -7000);
}

// A mono signal has to reach both channels at full level: 0.5 × 32768 is 16384, or 0x4000. If the
// channel were spread at reduced power, as mixers often do, the values would be lower.
void TestDecoder::keepsLevels()
{
    const auto half = [](qint64, int) { return 0.5; };
    writeAudioFile(file(u"mono.wav"_s), { .channels = 1, .signal = half });
    QCOMPARE(decodeAll(file(u"mono.wav"_s)), std::vector<qint16>(88200, 0x4000));
    // All channels at once must not exceed what 16 bits hold.
    writeAudioFile(file(u"loud.flac"_s), { .channels = 6, .signal = [](qint64, int) { return 0.99; } });
    const std::vector<qint16> loud = decodeAll(file(u"loud.flac"_s));
    // 0.99 of full scale is about 32,440. Staying below 32,767 shows that the six channels were
    // scaled down when mixed, not clipped.
    QVERIFY(std::ranges::all_of(loud, [](qint16 sample) { return sample > 30000 && sample < 32767; }));
}

// survivesAnyBytes() uses these rows too. Formats that share an ending have names of their own, so
// they don't overwrite each other's files.
void TestDecoder::refusesCutFiles_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<QByteArray>("encoder");
    QTest::newRow("wav") << u"cut.wav"_s << QByteArray();
    QTest::newRow("aiff") << u"cut.aiff"_s << QByteArray();
    QTest::newRow("flac") << u"cut.flac"_s << QByteArray();
    QTest::newRow("alac") << u"cut1.m4a"_s << QByteArray("alac");
    QTest::newRow("aac in mp4") << u"cut2.m4a"_s << QByteArray("aac");
    // Says how long it is in its first frame.
    QTest::newRow("mp3") << u"cut.mp3"_s << QByteArray("libmp3lame");
}

void TestDecoder::refusesCutFiles()
{
    QFETCH(QString, name);
    QFETCH(QByteArray, encoder);
    writeAudioFile(file(name), { .seconds = 5, .encoder = encoder });
    const QByteArray whole = contentOf(file(name));
    for (const double part : { 0.6, 0.97 }) {
        // Both cuts are made from the complete content kept in memory. The second loses only 3
        // percent, which a decoder could easily pass over as a normal end.
        replaceContent(file(name), whole.first(qsizetype(whole.size() * part)));
        QCOMPARE(failure(file(name)), u"Der Decoder erreichte das Dateiende nicht vollständig."_s);
    }
}

void TestDecoder::toleratesWhatIsNoDamage()
{
    // What programs leave behind the music, with and without a header that tells its length.
    for (const QString &name :
        { u"tail.flac"_s, u"tail.mp3"_s, u"tail.wav"_s, u"tail.m4a"_s, u"piped.mp3"_s, u"tail.aac"_s }) {
        const QByteArray encoder = name.endsWith(u"mp3") ? "libmp3lame" : "";
        writeAudioFile(file(name), { .seconds = 3, .encoder = encoder, .isPiped = name == u"piped.mp3" });
        const QByteArray whole = contentOf(file(name));
        // Counted before anything is appended, as the measure for all the tails.
        const std::size_t samples = decodeAll(file(name)).size();
        // Tags, padding and a stray line break. "TAG" and 125 bytes make the 128 bytes of an ID3v1
        // tag. In the lyrics tag, 000319 is its own size: 11 for LYRICSBEGIN, 8 for the first
        // field and 300 for the filler.
        for (const QByteArray &tail :
            { "TAG" + QByteArray(125, 'x'), QByteArray(2000, '\0'), QByteArray(20'000, '\0'),
                QByteArray("\r\n"), "LYRICSBEGININD00002" + QByteArray(300, 'x') + "000319LYRICS200",
                "APETAGEX" + QByteArray(100'000, '\x01') + "TAG" + QByteArray(125, 'x') }) {
            replaceContent(file(name), whole + tail);
            QCOMPARE(failure(file(name)), QString());
            // Beside a large tail, FFmpeg no longer believes what an MP3 file says of its own end.
            const auto added = decodeAll(file(name)).size() - samples;
            QVERIFY(added <= (name == u"tail.mp3" ? 2 * 1152 : 0));
        }
    }

    // Two files joined into one, with the second one's tag in the middle.
    writeAudioFile(file(u"joined.mp3"_s), { .seconds = 3, .encoder = "libmp3lame" });
    const QByteArray mp3 = contentOf(file(u"joined.mp3"_s));
    // The length stated at the beginning covers only the first half now; more music than promised
    // must not count as damage.
    replaceContent(file(u"joined.mp3"_s), mp3 + mp3);
    QCOMPARE(failure(file(u"joined.mp3"_s)), QString());

    writeAudioFile(file(u"piped.wav"_s), { .isPiped = true });
    // A writer that cannot go back cannot fill in the length in the header, yet the full second
    // has to be read.
    QCOMPARE(decodeAll(file(u"piped.wav"_s)).size(), std::size_t(88200));
}

void TestDecoder::findsDamage()
{
    writeAudioFile(file(u"damaged.flac"_s), { .seconds = 5 });
    QByteArray content = contentOf(file(u"damaged.flac"_s));
    // Flipping a bit is certain to change the byte, which writing a fixed value would not be. FLAC
    // frames carry checksums, so this one bit must be noticed.
    content[content.size() / 2] = char(content[content.size() / 2] ^ 0x10);
    replaceContent(file(u"damaged.flac"_s), content);
    QVERIFY(!failure(file(u"damaged.flac"_s)).isEmpty());

    // Without a length, only the music behind it tells that something is missing.
    writeAudioFile(file(u"hole.mp3"_s), { .seconds = 5, .encoder = "libmp3lame", .isPiped = true });
    content = contentOf(file(u"hole.mp3"_s));
    // Overwrites the bytes in place, so the file keeps its size and only its content has a gap.
    replaceContent(file(u"hole.mp3"_s), content.replace(content.size() / 2, 3000, QByteArray(3000, '\0')));
    QVERIFY(!failure(file(u"hole.mp3"_s)).isEmpty());

    // At this rate a second becomes gigabytes.
    writeAudioFile(file(u"slow.wav"_s));
    content = contentOf(file(u"slow.wav"_s));
    // Bytes 24 to 27 of the header hold the sample rate, lowest byte first. The length is given
    // because the literal contains zeros. At 1 Hz, 44,100 frames would last as many seconds and
    // convert to almost 8 GB of stereo samples.
    replaceContent(file(u"slow.wav"_s), content.replace(24, 4, QByteArray("\1\0\0\0", 4)));
    QCOMPARE(failure(file(u"slow.wav"_s)), u"Eine Abtastrate von 1 Hz wird nicht unterstützt."_s);

    // A playlist under the name of an MP3 file. It points to the file that decodesEveryFormat()
    // wrote into the same folder, so following the reference could succeed; it has to be refused
    // instead.
    replaceContent(file(u"text.mp3"_s),
        "#EXTM3U\n#EXT-X-TARGETDURATION:9\n#EXTINF:9,\n" + file(u"a.wav"_s).toUtf8() + '\n');
    QCOMPARE(failure(file(u"text.mp3"_s)), u"Die Datei enthält keine lesbare Audiospur."_s);
    QVERIFY(failure(file(u"missing.mp3"_s)).contains(u"No such file"_s));
}

void TestDecoder::survivesAnyBytes_data()
{
    refusesCutFiles_data();
    QTest::newRow("aac") << u"any.aac"_s << QByteArray();
}

// Whatever comes out, nothing may crash or hang. Most useful in the build with sanitizers.
void TestDecoder::survivesAnyBytes()
{
    QFETCH(QString, name);
    QFETCH(QByteArray, encoder);
    writeAudioFile(file(name), { .seconds = 1, .encoder = encoder });
    const QByteArray whole = contentOf(file(name));
    // The fixed seed repeats the same damage in every run, so a crash can be reproduced.
    std::mt19937 random(1);
    for (int round = 0; round < 30; ++round) {
        // Starts from the intact file in each round, so damage does not pile up until nothing is
        // recognized any more.
        QByteArray damaged = whole;
        for (int count = 0; count < 20; ++count) {
            // Half of the damage goes to the headers, where it does most.
            const auto range
                = std::uint32_t(count % 2 ? whole.size() : std::min<qsizetype>(whole.size(), 400));
            damaged[qsizetype(random() % range)] = char(random());
        }
        replaceContent(file(name), damaged);
        // The result is ignored, because an error is as welcome here as a complete decoding.
        failure(file(name));
    }
}

void TestDecoder::seeks_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<QByteArray>("encoder");
    QTest::addColumn<int>("bitrate");
    QTest::newRow("wav") << u"seek.wav"_s << QByteArray("pcm_s24le") << 0;
    QTest::newRow("aiff") << u"seek.aiff"_s << QByteArray() << 0;
    QTest::newRow("flac") << u"seek.flac"_s << QByteArray() << 0;
    QTest::newRow("alac") << u"seek1.m4a"_s << QByteArray("alac") << 0;
    // With fewer bits, AAC leaves quiet parts to chance.
    QTest::newRow("aac in mp4") << u"seek2.m4a"_s << QByteArray("aac") << 320000;
    QTest::newRow("aac") << u"seek.aac"_s << QByteArray() << 320000;
    QTest::newRow("mp3") << u"seek1.mp3"_s << QByteArray("libmp3lame") << 0;
    // Its frames begin up to nine frames earlier than where they stand.
    QTest::newRow("mp3 of low bitrate") << u"seek2.mp3"_s << QByteArray("libmp3lame") << 32000;
}

void TestDecoder::seeks()
{
    QFETCH(QString, name);
    QFETCH(QByteArray, encoder);
    QFETCH(int, bitrate);
    // Differs at every moment, so that no shifted piece passes for the right one.
    const auto sweep = [](qint64 frame, int channel) {
        const double seconds = double(frame) / 48000;
        return 0.4 * std::sin((1000 + 300 * seconds + 200 * channel) * seconds);
    };
    writeAudioFile(file(name),
        { .seconds = 5, .sampleRate = 48000, .encoder = encoder, .bitrate = bitrate, .signal = sweep });
    FloatAudioDecoder decoder(file(name));
    const std::vector<float> whole = readRest(decoder);
    QVERIFY(whole.size() >= 5 * 96000);
    // Jumps forwards, backwards and twice to the start. Each round reads to the end, so a seek
    // also has to revive a decoder that has already finished.
    for (const double from : { 0.0, 2.5, 0.02, 0.2, 4.9, 0.26, 3.33333, 0.0 }) {
        decoder.seek(from);
        const std::vector<float> rest = readRest(decoder);
        // Rounded to the nearest frame, not cut off: 3.33333 seconds are 159,999.84 frames, so
        // 160,000 frames or 320,000 values are skipped.
        const auto skipped = std::llround(from * 48000) * 2;
        QCOMPARE(qint64(rest.size()), qint64(whole.size()) - skipped);
        // The sizes were compared before, so a mismatch means different content. The tolerance is
        // far below one step of 16 bits, about 0.00003, and a shift by a single frame exceeds it.
        const auto different = std::ranges::mismatch(rest, std::span(whole).subspan(std::size_t(skipped)),
            [](float one, float other) { return std::abs(one - other) < 1e-6; });
        QVERIFY2(different.in1 == rest.end(),
            qPrintable(u"From %1: sample %2"_s.arg(from).arg(different.in1 - rest.begin())));
    }
    // Beyond the end there is nothing to read, which is no error.
    decoder.seek(20);
    QVERIFY(decoder.read().empty());
}

QTEST_GUILESS_MAIN(TestDecoder)
#include "tst_decoder.moc"
