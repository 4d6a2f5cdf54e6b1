/*
 * Tests the analysis of audio files and their conversion to SP and long-play data, on files
 * written for the purpose. Analysis is checked for codec names, warnings, titles and lengths;
 * conversion for exact bytes, sizes, order, progress, error texts and stopping. The external
 * encoder is steered through an environment variable, which cleanup() removes after each test. All
 * tests share one folder, and its temporary subfolder must hold no work folders when a test ends.
 */
#include "audiofiles.h"
#include "transfer/transferaudioanalysis.h"
#include "transfer/transferaudioconverter.h"

#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <random>
#include <thread>

using namespace Orvane;
using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

// An empty string means that nothing was thrown. Exceptions that aren't an Error pass through and
// fail the test.
QString failure(const std::function<void()> &work)
{
    try {
        work();
        return {};
    } catch (const Error &error) {
        return error.description();
    }
}

QStringList workFolders()
{
    return QDir(QDir::tempPath()).entryList({ u"Orvane-Transfer-*"_s }, QDir::Dirs | QDir::Hidden);
}

} // namespace

class TestAudio : public QObject
{
    Q_OBJECT

private slots:
    // Makes second.wav once for all later tests, so none of them may change it.
    void initTestCase();
    void cleanup();
    void judgesQuality_data();
    void judgesQuality();
    void choosesTitles();
    void countsWhereFilesOnlyEstimate();
    void encodesSP();
    void encodesLP_data();
    void encodesLP();
    void reportsTheEncodersFailures_data();
    void reportsTheEncodersFailures();
    void stopsTheEncoder();
    void convertsAlbumsInOrder();
    void namesTheTrackThatFailed();

private:
    QString file(const QString &name) const { return m_folder.filePath(name); }

    QTemporaryDir m_folder;
};

void TestAudio::initTestCase()
{
    // Work folders of its own, to see whether one is left behind.
    QVERIFY(QDir(m_folder.path()).mkdir(u"tmp"_s));
    // QDir::tempPath() follows TMPDIR on Unix, so both the converter and workFolders() look here.
    qputenv("TMPDIR", QFile::encodeName(file(u"tmp"_s)));
    writeAudioFile(file(u"second.wav"_s));
}

// Runs after failed tests too, so a behaviour set for the encoder can't leak into the next one.
void TestAudio::cleanup()
{
    qunsetenv("ORVANE_STAND_IN_ENCODER");
    QCOMPARE(workFolders(), QStringList());
}

void TestAudio::judgesQuality_data()
{
    QTest::addColumn<MediaTrackMetadata>("source");
    QTest::addColumn<QString>("extension");
    QTest::addColumn<QString>("codec");
    QTest::addColumn<QString>("warnings");
    const auto row = [](const char *name, const MediaTrackMetadata &source, const QString &extension,
                         const QString &codec, const QString &warnings) {
        QTest::newRow(name) << source << extension << codec << warnings;
    };
    row("all at once", { { .codec = u".mp3"_s, .bitrate = 96'000, .sampleRate = 22'050, .channelCount = 1 } },
        u"mp3"_s, u"MP3"_s, u"MP3 unter 128 kbit/s, niedrige Sample-Rate, Mono-Quelle"_s);
    // Every value lies exactly on its limit, which shows that only less than the limit gives a
    // warning.
    row("just enough",
        { { .codec = u".mp3"_s, .bitrate = 128'000, .sampleRate = 32'000, .channelCount = 2 } }, u"mp3"_s,
        u"MP3"_s, {});
    // One bit per second below the limit of 96,000.
    row("AAC", { { .codec = u"aac"_s, .bitrate = 95'999 } }, u"m4a"_s, u"AAC"_s, u"AAC unter 96 kbit/s"_s);
    // Without a bitrate it follows from size and length: 4,000,000 bytes × 8 / 250 s = 128,000
    // bit/s, which is just enough.
    row("estimated", { { .durationSeconds = 250, .codec = u".mp3"_s, .bitrate = 0, .fileSize = 4'000'000 } },
        u"mp3"_s, u"MP3"_s, {});
    row("unknown bitrate", { { .codec = u".mp3"_s } }, u"mp3"_s, u"MP3"_s, {});
    // Uncompressed audio has the same codec in both containers, so the name has to come from the
    // extension, whatever its case.
    row("AIFF", { { .codec = u"lpcm"_s } }, u"AIFF"_s, u"AIFF"_s, {});
    row("WAV", { { .codec = u"lpcm"_s } }, u"wave"_s, u"WAV"_s, {});
    row("no codec", {}, u"wav"_s, u"WAV"_s, {});
}

void TestAudio::judgesQuality()
{
    QFETCH(MediaTrackMetadata, source);
    QFETCH(QString, extension);
    QFETCH(QString, codec);
    QFETCH(QString, warnings);
    const TransferTrack track = transferTrack(u"/music/a."_s + extension, source);
    QCOMPARE(track.codec, codec);
    QCOMPARE(track.qualityDetail.value_or(QString()), warnings);
    QCOMPARE(track.quality, warnings.isEmpty() ? TransferQuality::Good : TransferQuality::Warning);
}

void TestAudio::choosesTitles()
{
    // A title of nothing but blanks counts as none. The file name then loses only its last
    // extension, so ".final" stays.
    writeAudioFile(file(u"Track 01.final.flac"_s), { .seconds = 0.1, .tags = { { "title", u"  "_s } } });
    TransferTrack track = TransferAudioAnalyzer().analyze(file(u"Track 01.final.flac"_s));
    QCOMPARE(track.title, u"Track 01.final"_s);
    QCOMPARE(track.titleSource, TransferTitleSource::FilenameFallback);

    // A title with text in it is taken as it is, with the blanks around it.
    writeAudioFile(file(u"b.flac"_s), { .seconds = 0.1, .tags = { { "title", u" Lied "_s } } });
    track = TransferAudioAnalyzer().analyze(file(u"b.flac"_s));
    QCOMPARE(track.title, u" Lied "_s);
    QCOMPARE(track.titleSource, TransferTitleSource::AudioTag);
    QVERIFY_EXCEPTION_THROWN(TransferAudioAnalyzer().analyze(file(u"missing.flac"_s)), AudioError);
}

void TestAudio::countsWhereFilesOnlyEstimate()
{
    // The quiet beginning takes few bits, from which the length would be guessed.
    std::minstd_rand random;
    // Silence for 220,500 frames, or 5 s, and noise after that. The generator has its default
    // seed, so each run gets the same noise.
    const auto signal = [&random](qint64 frame, int) {
        return frame < 5 * 44'100 ? 0 : double(random()) / double(random.max()) - 0.5;
    };
    writeAudioFile(file(u"quiet.aac"_s), { .seconds = 20, .signal = signal });
    const TransferTrack track = TransferAudioAnalyzer().analyze(file(u"quiet.aac"_s));
    // An estimate from the bitrate of the silent start would be far off 20 s.
    QVERIFY2(std::abs(track.durationSeconds - 20) < 0.2, qPrintable(QString::number(track.durationSeconds)));
}

void TestAudio::encodesSP()
{
    // A single left sample that becomes 0x1234 in 16 bits; all others are zero.
    const auto first = [](qint64 frame, int channel) { return frame || channel ? 0 : 0x1234 / 32768.0; };
    writeAudioFile(file(u"first.wav"_s), { .signal = first });
    const QByteArray stereo = TransferAudioConverter::encodeSP(file(u"first.wav"_s), {});
    // One second is 44,100 frames × 2 channels × 2 bytes. The first four bytes show the high byte
    // first and the left channel before the right.
    QCOMPARE(stereo.size(), 176'400);
    QCOMPARE(stereo.first(4).toHex(), "12340000");

    writeAudioFile(file(u"mono.wav"_s), { .channels = 1, .signal = [](qint64, int) { return 0.5; } });
    // 0.5 × 32,768 is 0x4000, and the one channel must appear on both sides.
    QCOMPARE(TransferAudioConverter::encodeSP(file(u"mono.wav"_s), {}).first(4).toHex(), "40004000");

    writeAudioFile(file(u"empty.wav"_s), { .seconds = 0 });
    QVERIFY(failure([&] {
        TransferAudioConverter::encodeSP(file(u"empty.wav"_s), {});
    }).endsWith(u"Die SP-PCM-Ausgabe ist leer."_s));

    // A header that promises 2 GB costs neither memory nor time, but it is not true.
    QFile forged(file(u"first.wav"_s));
    // ReadWrite keeps the contents, so that only the size field changes.
    QVERIFY(forged.open(QIODevice::ReadWrite));
    const QByteArray header = forged.read(200);
    // The size follows the word "data" with its low byte first, here 0x7f000000. The length of 4
    // is given because the text contains zero bytes.
    QVERIFY(forged.seek(header.indexOf("data") + 4) && forged.write("\x00\x00\x00\x7f", 4) == 4);
    forged.close();
    QCOMPARE(failure([&] { TransferAudioConverter::encodeSP(file(u"first.wav"_s), {}); }),
        u"Der Decoder erreichte das Dateiende nicht vollständig."_s);
}

void TestAudio::encodesLP_data()
{
    QTest::addColumn<TransferTargetMode>("mode");
    QTest::addColumn<int>("size");
    // 44 blocks hold one second; the sound begins after the first.
    QTest::newRow("LP2") << TransferTargetMode::Lp2 << 45 * 384;
    // A block holds 1,024 frames, and 44,100 / 1,024 = 43.07 needs 44 of them. With the one before
    // the sound that makes 45 × 192 = 8,640 bytes, and twice as many for LP2.
    QTest::newRow("LP4") << TransferTargetMode::Lp4 << 45 * 192;
}

void TestAudio::encodesLP()
{
    QFETCH(TransferTargetMode, mode);
    QFETCH(int, size);
    QCOMPARE(TransferAudioConverter::encodeMDLP(file(u"second.wav"_s), mode, {}).size(), size);
    // The second run must give the same size, whatever else the encoder has to say.
    qputenv("ORVANE_STAND_IN_ENCODER", "talkative");
    QCOMPARE(TransferAudioConverter::encodeMDLP(file(u"second.wav"_s), mode, {}).size(), size);
}

void TestAudio::reportsTheEncodersFailures_data()
{
    QTest::addColumn<QByteArray>("behaviour");
    QTest::addColumn<QString>("text");
    // Here the text falls back to the exit status, while the next row expects the encoder's own
    // message.
    QTest::newRow("blanks") << QByteArray("blanks") << u"Encoder-Status 1."_s;
    QTest::newRow("message") << QByteArray("message") << u"Kein Platz für Frames"_s;
    QTest::newRow("incomplete") << QByteArray("odd")
                                << u"Der LP4-Encoder lieferte keine vollständigen ATRAC3-Frames."_s;
}

void TestAudio::reportsTheEncodersFailures()
{
    QFETCH(QByteArray, behaviour);
    QFETCH(QString, text);
    qputenv("ORVANE_STAND_IN_ENCODER", behaviour);
    QCOMPARE(failure([&] {
        TransferAudioConverter::encodeMDLP(file(u"second.wav"_s), TransferTargetMode::Lp4, {});
    }),
        u"Die Audiokonvertierung ist fehlgeschlagen: "_s + text);
}

void TestAudio::stopsTheEncoder()
{
    qputenv("ORVANE_STAND_IN_ENCODER", "hang");
    std::stop_source source;
    // Declared after the source it uses. Its destructor joins, so the thread is done before the
    // source goes away, even when a check leaves the test early.
    const std::jthread user([&source] {
        // As soon as the encoder has its input.
        while (workFolders().isEmpty())
            std::this_thread::sleep_for(1ms);
        const QFileInfo folder(QDir::tempPath() + u'/' + workFolders().value(0));
        // Nobody but the owner may look into the work folder.
        QCOMPARE(
            folder.permissions() & (QFile::ReadGroup | QFile::ReadOther | QFile::ExeGroup | QFile::ExeOther),
            QFile::Permissions());
        std::this_thread::sleep_for(100ms);
        source.request_stop();
    });
    QElapsedTimer timer;
    timer.start();
    const QList<TransferTrack> tracks { { .sourcePath = file(u"second.wav"_s) } };
    // Stopping must arrive as Cancelled and not as an audio error.
    QVERIFY_EXCEPTION_THROWN(
        TransferAudioConverter::encode(tracks, TransferTargetMode::Lp2, source.get_token(), {}), Cancelled);
    // It would hang for a minute.
    QVERIFY(timer.elapsed() < 20'000);
}

void TestAudio::convertsAlbumsInOrder()
{
    QList<TransferTrack> tracks;
    for (int number = 0; number < 20; ++number) {
        const QString path = file(u"%1.flac"_s.arg(number));
        // Each track gets a level of its own, so that its samples tell which track it is. The
        // lengths go 1, 2, 3, 1 … seconds, so that neighbours take different amounts of work.
        const double level = number / 100.0;
        writeAudioFile(
            path, { .seconds = 1.0 + number % 3, .signal = [level](qint64, int) { return level; } });
        tracks.append({ .sourcePath = path, .durationSeconds = 1.0 + number % 3 });
    }
    std::vector<double> fractions;
    // Appends without a lock, so the converter must not report from two threads at once.
    const auto progress
        = [&](const TransferAudioConverter::AlbumProgress &report) { fractions.push_back(report.fraction); };
    TransferAudioConverter::validateSources(tracks, {}, progress);
    QVERIFY(std::ranges::is_sorted(fractions));
    QCOMPARE(fractions.back(), 1.0);

    const std::vector<QByteArray> audio
        = TransferAudioConverter::encode(tracks, TransferTargetMode::SpStereo, {}, progress);
    QCOMPARE(audio.size(), 20u);
    for (int number = 0; number < 20; ++number) {
        const QByteArray &track = audio[std::size_t(number)];
        // Track 4 has 1 + 4 % 3 = 2 seconds and so 352,800 bytes.
        QCOMPARE(track.size(), 176'400 * (1 + number % 3));
        const int sample = quint8(track[0]) << 8 | quint8(track[1]);
        // Track 7 has the level 0.07, and 0.07 × 32,768 = 2,293.76. One step of tolerance allows
        // for rounding either way.
        QVERIFY(std::abs(sample - number * 327.68) <= 1);
    }
}

void TestAudio::namesTheTrackThatFailed()
{
    QFile whole(file(u"long.flac"_s));
    writeAudioFile(whole.fileName(), { .seconds = 5 });
    // The beginning still promises 5 s, but 40 percent of the file is gone from its end.
    QVERIFY(whole.resize(whole.size() * 6 / 10));
    const QList<TransferTrack> tracks { { .sourcePath = file(u"second.wav"_s) },
        { .sourcePath = whole.fileName() } };
    try {
        TransferAudioConverter::validateSources(tracks, {}, {});
        QFAIL("The cut file was accepted.");
    } catch (const TransferAudioConverter::TrackError &error) {
        // The index counts from 0, so 1 is the cut file and not the whole one before it.
        QCOMPARE(error.trackIndex, 1);
        QCOMPARE(error.description(), u"Der Decoder erreichte das Dateiende nicht vollständig."_s);
    }
}

QTEST_GUILESS_MAIN(TestAudio)
#include "tst_audio.moc"
