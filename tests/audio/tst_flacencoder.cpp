/*
 * Encodes generated samples to FLAC files and has the command line tools flac and metaflac confirm
 * what was written, so the encoder is not judged only by its own code. Most tests use encode(),
 * which opens an encoder, writes the sound in chunks and finishes it. The others look at the
 * folder itself: which files exist during encoding, after an abandoned one and after a refused
 * one.
 */
#include "audio/cdrippererror.h"
#include "audio/flacencoder.h"
#include "audio/flactagwriter.h"
#include "base/files.h"

#include <QDir>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>

#include <cmath>
#include <random>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestFLACEncoder : public QObject
{
    Q_OBJECT

private:
    // 32,768 frames of two 16-bit channels, which is 4 bytes a frame.
    static constexpr qsizetype bytesPerChunk = 32768 * 4;

    // Loud and quiet, so that a swapped or lost byte shows.
    static QByteArray samples(int frames)
    {
        std::minstd_rand random;
        std::vector<qint16> values(size_t(frames) * 2);
        // Peaks at 32,000 + 699, which still fits into 16 bits. The generator starts from its
        // default seed, so each call gives the same sound.
        for (size_t index = 0; index < values.size(); ++index)
            values[index] = qint16(32000 * std::sin(double(index) / 500) + double(random() % 700));
        return QByteArray(reinterpret_cast<const char *>(values.data()), qsizetype(values.size() * 2));
    }

    static void encode(const QString &path, const QByteArray &samples, const FLACMetadata &metadata = {},
        FLACCompression compression = {})
    {
        FLACEncoder encoder(path, metadata, compression);
        // The last chunk may be shorter, and for an empty sound nothing is written at all, leaving
        // only finish() to complete the file.
        for (qsizetype start = 0; start < samples.size(); start += bytesPerChunk)
            encoder.write(
                { samples.constData() + start, size_t(std::min(bytesPerChunk, samples.size() - start)) });
        encoder.finish();
    }

    // A program that exits with an error yields "failed", which none of the callers expects, so
    // their comparison fails while the reason appears as a warning.
    static QByteArray run(const QString &program, const QStringList &arguments)
    {
        QProcess process;
        process.start(program, arguments);
        if (!process.waitForFinished() || process.exitCode() != 0)
            qWarning() << program << process.errorString() << process.readAllStandardError();
        return process.exitCode() == 0 ? process.readAllStandardOutput() : QByteArray("failed");
    }

    // Hidden files are listed too, so that a temporary file left behind is noticed.
    static QStringList entries(const QTemporaryDir &folder)
    {
        return QDir(folder.path()).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot);
    }

private slots:
    void decodesToTheSameSamples_data()
    {
        // 2 × 32,768 + 100 frames make two full chunks and a short one.
        QTest::addColumn<int>("frames");
        QTest::addColumn<bool>("isAdvanced");
        QTest::addColumn<int>("level");
        QTest::newRow("empty") << 0 << false << 5;
        QTest::newRow("shorter than a block") << 588 << false << 5;
        QTest::newRow("quick") << 2 * 32768 + 100 << false << 0;
        QTest::newRow("thorough") << 2 * 32768 + 100 << true << 9;
    }

    void decodesToTheSameSamples()
    {
        QFETCH(int, frames);
        QFETCH(bool, isAdvanced);
        QFETCH(int, level);
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"a.flac"_s);
        const QByteArray sound = samples(frames);
        encode(path, sound, {}, { isAdvanced, level });
        QCOMPARE(run(u"flac"_s, { u"--test"_s, u"--silent"_s, path }), "");
        // The raw output is requested in the layout of the input, signed and with the low byte
        // first, so the bytes can be compared directly.
        QVERIFY(sound
            == run(u"flac"_s,
                { u"--decode"_s, u"--silent"_s, u"--stdout"_s, u"--force-raw-format"_s, u"--endian=little"_s,
                    u"--sign=signed"_s, path }));
        // The tool counts frames, not the values of both channels.
        QCOMPARE(
            run(u"metaflac"_s, { u"--show-total-samples"_s, path }).trimmed(), QByteArray::number(frames));
    }

    void carriesTagsAndCover()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"a.flac"_s);
        FLACMetadata metadata;
        // A comment has the form NAME=value, so an equals sign in the value must not split it
        // again, and the umlaut checks the UTF-8 encoding.
        metadata.title = u"Öl = Gold"_s;
        // The picture's bytes are passed on as they are, so they need not form a real image.
        metadata.coverArtwork = { "picture", u"image/png"_s, 600, 500 };
        encode(path, samples(5000), metadata);
        QCOMPARE(run(u"flac"_s, { u"--test"_s, u"--silent"_s, path }), "");
        QCOMPARE(FLACTagWriter::fields(path)[u"TITLE"_s], metadata.title);
        QCOMPARE(run(u"metaflac"_s, { u"--export-picture-to=-"_s, path }), "picture");
    }

    // 255 bytes are all that a name can have.
    void theLongestNameWorks()
    {
        const QTemporaryDir folder;
        // Each ü takes two bytes: 2 × 125 + 5 = 255. A temporary name made by lengthening this one
        // would exceed the limit.
        const QString name = QString(125, u'ü') + u".flac"_s;
        QCOMPARE(name.toUtf8().size(), 255);
        encode(folder.filePath(name), samples(100));
        QCOMPARE(entries(folder), QStringList(name));
    }

    void leavesNothingWhenItIsNotFinished()
    {
        const QTemporaryDir folder;
        {
            FLACEncoder encoder(folder.filePath(u"a.flac"_s), {}, {});
            const QByteArray sound = samples(20000);
            encoder.write({ sound.constData(), size_t(sound.size()) });
            // One file exists while encoding. The encoder then goes out of scope without finish(),
            // and its destructor has to remove it.
            QCOMPARE(entries(folder).size(), 1);
        }
        QCOMPARE(entries(folder), QStringList());
    }

    void neverReplacesAFile()
    {
        const QTemporaryDir folder;
        const QString path = folder.filePath(u"a.flac"_s);
        writeAtomically(path, "other");
        // The existing file must keep its content, and the listing below shows that the refused
        // attempt left no second file.
        QVERIFY_EXCEPTION_THROWN(encode(path, samples(100)), CDRipperError);
        QCOMPARE(readWhole(path, 10), "other");
        QCOMPARE(entries(folder), QStringList(u"a.flac"_s));
    }

    // A disk that is always full.
    void saysWhyItCannotWrite()
    {
        // The path lies below a device, not a folder, so no file can be created there. This is
        // reported as a FileError, unlike the refusal to replace a file.
        QVERIFY_EXCEPTION_THROWN(encode(u"/dev/null/a.flac"_s, samples(100)), FileError);
    }
};

QTEST_GUILESS_MAIN(TestFLACEncoder)
#include "tst_flacencoder.moc"
