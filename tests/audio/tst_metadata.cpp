/*
 * Writes real audio files with writeAudioFile(), reads them back through FFmpegMetadataReader and
 * checks tags, technical values, covers and folder fallbacks. file() prepares the place for a file
 * and read() passes the reader its path, relative path and current signature. One folder and one
 * reader serve all tests, so what a test writes stays there for those after it. Hence the tests
 * use file names of their own. The last test needs no files and checks AudioFileDetector by name
 * alone.
 */
#include "audio/audiofiledetector.h"
#include "audio/ffmpegmetadatareader.h"
#include "audio/mediafilestatus.h"
#include "audiofiles.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Embedded as a cover and compared byte for byte after reading. It also serves as a file that
// contains no sound.
const QByteArray tinyPng = QByteArray::fromBase64(
    "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

// A failed check here is recorded, but returns from this helper only and not from the test that
// called it.
void writeFile(const QString &path, const QByteArray &content)
{
    QFile file(path);
    QVERIFY(file.open(QIODevice::WriteOnly));
    QCOMPARE(file.write(content), content.size());
}

} // namespace

class TestMetadata : public QObject
{
    Q_OBJECT

private slots:
    void readsTagsOfEveryFormat_data();
    void readsTagsOfEveryFormat();
    void countsLengthsThatNoHeaderTells();
    void prefersTheFrontCover_data();
    void prefersTheFrontCover();
    void readsNumbersFromTexts();
    void showsSeveralValuesTogether();
    void takesGenreFromGenreFieldsOnly();
    void completesFromFolders();
    void findsCoversInFolders();
    void refusesFilesWithoutAudio();
    void recognisesAudioFiles();

private:
    // The signature is taken anew on each call, so the reader is told about a file that was
    // rewritten under the same name.
    MediaTrackMetadata read(const QString &relativePath) const
    {
        const QString path = m_folder.filePath(relativePath);
        return m_reader.read(path, relativePath, mediaFileStatus(path).signature);
    }
    // Creates the folders on the way but not the file, so it can be used both before writing and
    // to look up a path.
    QString file(const QString &relativePath) const
    {
        const QString path = m_folder.filePath(relativePath);
        QDir().mkpath(QFileInfo(path).path());
        return path;
    }

    QTemporaryDir m_folder;
    FFmpegMetadataReader m_reader;
};

void TestMetadata::readsTagsOfEveryFormat_data()
{
    QTest::addColumn<QString>("name");
    QTest::addColumn<QByteArray>("encoder");
    QTest::addColumn<QString>("codec");
    // An empty encoder names none for the file. AAC and ALAC share the suffix m4a, so there the
    // codec has to come from the content.
    QTest::newRow("flac") << u"t.flac"_s << QByteArray() << u"flac"_s;
    QTest::newRow("mp3") << u"t.mp3"_s << QByteArray("libmp3lame") << u".mp3"_s;
    QTest::newRow("aac") << u"t.m4a"_s << QByteArray("aac") << u"aac"_s;
    QTest::newRow("alac") << u"t2.m4a"_s << QByteArray("alac") << u"alac"_s;
    QTest::newRow("aiff") << u"t.aiff"_s << QByteArray() << u"lpcm"_s;
}

void TestMetadata::readsTagsOfEveryFormat()
{
    QFETCH(QString, name);
    QFETCH(QByteArray, encoder);
    QFETCH(QString, codec);
    // Track, disc and date are given in longer forms: "3/12" has to be read as 3, "2/2" as 2 and
    // "2001-05-04" as 2001. The spaces around the title must survive.
    const AudioFileContent content { .seconds = 2,
        .sampleRate = 48000,
        .channels = 1,
        .tags = { { "title", u" Größe "_s }, { "artist", u"Künstler"_s }, { "album", u"Album"_s },
            { "album_artist", u"Verschiedene"_s }, { "genre", u"Rock"_s }, { "date", u"2001-05-04"_s },
            { "track", u"3/12"_s }, { "disc", u"2/2"_s }, { "compilation", u"1"_s } },
        .cover = tinyPng,
        .encoder = encoder };
    writeAudioFile(file(name), content);
    const MediaTrackMetadata track = read(name);
    QCOMPARE(track.title, u" Größe "_s);
    QCOMPARE(track.artist, u"Künstler"_s);
    QCOMPARE(track.album, u"Album"_s);
    QCOMPARE(track.albumArtist, u"Verschiedene"_s);
    QCOMPARE(track.genre, u"Rock"_s);
    QCOMPARE(track.year, 2001);
    QCOMPARE(track.trackNumber, 3);
    QCOMPARE(track.discNumber, 2);
    QVERIFY(track.isCompilation);
    QCOMPARE(track.artworkData, tinyPng);
    QCOMPARE(track.codec, codec);
    QCOMPARE(track.sampleRate, 48000);
    QCOMPARE(track.channelCount, 1);
    // Lossy encoders may add a little silence, so the length need not be exact.
    QVERIFY2(std::abs(track.durationSeconds - 2) < 0.1, qPrintable(QString::number(track.durationSeconds)));
    // At 16 bits a sample, one channel at 48,000 Hz comes to 768,000 bits per second, which the
    // upper bound just allows.
    QVERIFY(track.bitrate && *track.bitrate > 1000 && *track.bitrate < 800'000);
    QCOMPARE(track.fileSize, QFileInfo(file(name)).size());
    QVERIFY(!track.usedFallbackMetadata);
}

void TestMetadata::countsLengthsThatNoHeaderTells()
{
    // Quiet at first, so at a bitrate that promises ten times the length.
    QByteArray mp3;
    // Ten seconds at each bitrate make about 40,000 and 400,000 bytes. Judged by the first bitrate
    // alone, the joined file would last 110 seconds instead of 20.
    for (const int bitrate : { 32'000, 320'000 }) {
        writeAudioFile(file(u"part.mp3"_s),
            { .seconds = 10, .encoder = "libmp3lame", .bitrate = bitrate, .isPiped = true });
        QFile part(file(u"part.mp3"_s));
        QVERIFY(part.open(QIODevice::ReadOnly));
        mp3 += part.readAll();
    }
    writeFile(file(u"quiet.mp3"_s), mp3);
    writeAudioFile(file(u"piped.flac"_s), { .seconds = 20, .isPiped = true });
    for (const QString &name : { u"quiet.mp3"_s, u"piped.flac"_s }) {
        const MediaTrackMetadata track = read(name);
        QVERIFY2(
            std::abs(track.durationSeconds - 20) < 0.2, qPrintable(QString::number(track.durationSeconds)));
        // The bitrate must be the average over the whole file: multiplied by 20 seconds it has to
        // give the file size to within 2 percent. For 440,000 bytes that is 176,000 bits per
        // second.
        QVERIFY(std::abs(double(*track.bitrate) / 8 * 20 / double(track.fileSize) - 1) < 0.02);
    }
}

void TestMetadata::prefersTheFrontCover_data()
{
    QTest::addColumn<QString>("name");
    QTest::newRow("flac") << u"covers.flac"_s;
    QTest::newRow("mp3") << u"covers.mp3"_s;
}

void TestMetadata::prefersTheFrontCover()
{
    QFETCH(QString, name);
    QByteArray back = tinyPng;
    // Changing a byte in place keeps both covers the same size, so just their content tells which
    // one was read.
    back[back.size() - 20] = 'B';
    writeAudioFile(file(name),
        { .cover = tinyPng, .backCover = back, .encoder = name.endsWith(u"mp3") ? "libmp3lame" : "" });
    QCOMPARE(read(name).artworkData, tinyPng);
}

void TestMetadata::readsNumbersFromTexts()
{
    struct Case
    {
        QString text;
        std::optional<int> number;
    };
    // The first run of digits counts, so "-5" gives 5. "½" is no digit, and the 3 behind the slash
    // is not taken in its place. Twenty nines do not fit an int and give no number.
    const Case cases[] { { u"Anno 1999"_s, 1999 }, { u"½/3"_s, {} }, { u"keine"_s, {} },
        { QString(20, u'9'), {} }, { u"-5"_s, 5 } };
    for (const Case &each : cases) {
        writeAudioFile(file(u"n.flac"_s), { .seconds = 0.1, .tags = { { "date", each.text } } });
        QCOMPARE(read(u"n.flac"_s).year, each.number);
    }
}

void TestMetadata::showsSeveralValuesTogether()
{
    // The second name is a placeholder of the same length as "artist". Overwriting it in the
    // finished file yields two ARTIST fields without disturbing the stored lengths.
    writeAudioFile(file(u"duet.flac"_s), { .tags = { { "artist", u"Ella"_s }, { "artisu", u"Louis"_s } } });
    QFile duet(file(u"duet.flac"_s));
    QVERIFY(duet.open(QIODevice::ReadWrite));
    // Lower case makes the search independent of how the name was written to the file, and does
    // not shift positions.
    const qint64 second = duet.read(1'000).toLower().indexOf("artisu=");
    QVERIFY(second > 0 && duet.seek(second) && duet.write("ARTIST") == 6);
    // Closing flushes the change to disk before the reader opens the file.
    duet.close();
    QCOMPARE(read(u"duet.flac"_s).artist, u"Ella, Louis"_s);
}

void TestMetadata::takesGenreFromGenreFieldsOnly()
{
    writeAudioFile(file(u"g.mp3"_s),
        { .seconds = 0.5,
            .tags = { { "composer", u"Komponist"_s }, { "copyright", u"Rechte"_s } },
            .encoder = "libmp3lame" });
    QCOMPARE(read(u"g.mp3"_s).genre, QString());
}

void TestMetadata::completesFromFolders()
{
    writeAudioFile(file(u"Artist/Album/CD2/01 Song.flac"_s), { .seconds = 0.1 });
    // No tag is set, so the title comes from the file name with its number, and CD2 supplies the
    // disc while Album and Artist come from the folders above.
    const MediaTrackMetadata track = read(u"Artist/Album/CD2/01 Song.flac"_s);
    QCOMPARE(track.title, u"01 Song"_s);
    QCOMPARE(track.album, u"Album"_s);
    QCOMPARE(track.artist, u"Artist"_s);
    QCOMPARE(track.discNumber, 2);
    QVERIFY(track.usedFallbackMetadata);
}

// The steps build on each other: the same tracks are read again after each change to the covers,
// so their order matters.
void TestMetadata::findsCoversInFolders()
{
    writeAudioFile(file(u"Covers/CD1/1.wav"_s), { .seconds = 0.1 });
    writeAudioFile(file(u"Covers/Bonus/1.wav"_s), { .seconds = 0.1 });
    QVERIFY(read(u"Covers/CD1/1.wav"_s).artworkData.isNull());

    // One that comes later is found, once for both discs, and only from disc folders.
    writeFile(file(u"Covers/Cover.JPG"_s), "eins");
    const QByteArray cover = read(u"Covers/CD1/1.wav"_s).artworkData;
    QCOMPARE(cover, "eins");
    // Equal addresses mean that both results share one buffer. Holding the first in cover keeps
    // that buffer alive, so its address cannot be given to a new one.
    QCOMPARE(read(u"Covers/CD1/1.wav"_s).artworkData.constData(), cover.constData());
    // Bonus is no disc folder, so the cover in the folder above it does not apply.
    QVERIFY(read(u"Covers/Bonus/1.wav"_s).artworkData.isNull());

    // Changed in its place.
    writeFile(file(u"Covers/Cover.JPG"_s), "zweites");
    // The reader has seen this path before and must notice the new content, which is also longer:
    // seven bytes instead of four.
    QCOMPARE(read(u"Covers/CD1/1.wav"_s).artworkData, "zweites");

    // Too large, and then no other one is tried.
    QFile large(file(u"Covers/Bonus/cover.jpg"_s));
    // One byte over 25 MiB. resize() sets the length without writing that much data.
    QVERIFY(large.open(QIODevice::WriteOnly) && large.resize(25 * 1024 * 1024 + 1));
    writeFile(file(u"Covers/Bonus/front.png"_s), "anderes");
    QVERIFY(read(u"Covers/Bonus/1.wav"_s).artworkData.isNull());
}

void TestMetadata::refusesFilesWithoutAudio()
{
    // The suffix is a supported one, so the refusal has to come from the content.
    writeFile(file(u"picture.mp4"_s), tinyPng);
    QVERIFY_EXCEPTION_THROWN(read(u"picture.mp4"_s), MetadataError);
}

void TestMetadata::recognisesAudioFiles()
{
    // Case does not matter, and only the last suffix counts, which is why "a.mp3.part" below is
    // refused.
    for (const char *name : { "a.flac", "A.MP3", "clip.mp4", "x.wave", "x.ALAC", "x.mpga" })
        QVERIFY2(AudioFileDetector::isSupported(QString::fromLatin1(name)), name);
    for (const char *name : { "song.ogg", "notes.txt", "track", "a.mp3.part", "x.aifc", "x.opus", "x.wma" })
        QVERIFY2(!AudioFileDetector::isSupported(QString::fromLatin1(name)), name);
}

QTEST_GUILESS_MAIN(TestMetadata)
#include "tst_metadata.moc"
