/*
 * Tests reading whole tracks, both from a simulated drive and from AIFF and AIFC files, through
 * the same reader and the same callback for samples. For drives, described() first builds the disc
 * information that the reader gets, and the disc may then change under it at a chosen command. For
 * files, small helpers put together chunks byte by byte, write() stores them, and the tests
 * compare the description, the samples or the error text. Samples are expected as little-endian
 * 16-bit stereo, four bytes a frame.
 */
#include "opticaldisc/cddatrackreader.h"
#include "simulatedscsi.h"

#include <QTemporaryDir>
#include <QTest>
#include <QtEndian>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestTrackReader : public QObject
{
    Q_OBJECT

private slots:
    void readsFromTheDrive();
    void neverMixesDiscs_data();
    void neverMixesDiscs();
    void oneDeafMomentCostsNoTrack();
    void stops();
    void inspectsFiles_data();
    void inspectsFiles();
    void readsFiles_data();
    void readsFiles();

private:
    QString write(const QByteArray &content) const;

    const QTemporaryDir m_folder;
};

namespace {

// The tracks start at sectors 0, 100 and 210 counted from the first one. The middle one differs in
// length, so mixing up tracks shows in the frame counts too.
const SimulatedCD disc { .tracks = { { .sectors = 100 }, { .sectors = 110 }, { .sectors = 100 } } };

// As discovery describes it.
AudioCDInfo described(Scsi &scsi, const SimulatedDrive &drive)
{
    AudioCDInfo info { .volumePath = drive.path };
    info.tableOfContents = NativeCDSectorReader(scsi, drive.path).readTOC({});
    for (const DiscTrack &track : info.tableOfContents->tracks) {
        info.tracks.push_back({ .number = track.number,
            .source = SectorRange { .first = track.startSector, .count = track.sectorCount() } });
    }
    return info;
}

QByteArray soundOf(const SimulatedCD &cd, size_t track)
{
    // Left uninitialized because the loop fills every sector of it.
    QByteArray sound(qsizetype(cd.tracks[track].sectors) * bytesPerSector, Qt::Uninitialized);
    for (int sector = 0; sector < cd.tracks[track].sectors; ++sector)
        cd.play(cd.startOf(track) + sector,
            { sound.data() + qsizetype(sector) * bytesPerSector, bytesPerSector });
    return sound;
}

QByteArray number(quint32 value)
{
    // Big-endian, as AIFF wants its numbers. Callers that need 16 bits take the last two bytes,
    // which are the low ones.
    QByteArray bytes(4, '\0');
    qToBigEndian(value, bytes.data());
    return bytes;
}

QByteArray chunk(const QByteArray &name, const QByteArray &content)
{
    // The size leaves out the padding byte that follows content of odd length: "abc" is stored as
    // size 3 and takes 8 + 3 + 1 = 12 bytes.
    return name + number(quint32(content.size())) + content + QByteArray(content.size() % 2, '\0');
}

QByteArray form(const QByteArray &type, const QByteArray &chunks) { return chunk("FORM", type + chunks); }

struct Common
{
    int channels = 2;
    quint32 frames = 3;
    int bits = 16;
    // An 80-bit floating-point number in hex. The exponent 400e stands for 2 to the 15th, which
    // makes the leading mantissa bits ac44 a whole number: 44100.
    QByteArray rate = "400eac44000000000000";
    QByteArray compression;
};

QByteArray common(const Common &values)
{
    // 2 + 4 + 2 + 10 = 18 bytes, and the compression type, if there is one, adds four. An empty
    // one gives the plain AIFF form.
    const QByteArray bytes = number(quint32(values.channels)).last(2) + number(values.frames)
        + number(quint32(values.bits)).last(2) + QByteArray::fromHex(values.rate) + values.compression;
    return chunk("COMM", bytes);
}

// Samples behind so many bytes of something else.
QByteArray sound(const QByteArray &samples, quint32 offset = 0)
{
    // Offset and block size take eight bytes before the filler. The filler's letter differs from
    // the samples', so reading from the wrong place is noticed.
    return chunk("SSND", number(offset) + number(0) + QByteArray(qsizetype(offset), 'x') + samples);
}

// Twelve different bytes, four to a frame, so that any swap, shift or loss shows.
const QByteArray threeFrames = "ABCDEFGHIJKL";

} // namespace

QString TestTrackReader::write(const QByteArray &content) const
{
    // The name is always the same, so each call replaces the file before it and only the latest
    // path's content can be relied on.
    const QString path = m_folder.filePath(u"track.aiff"_s);
    QFile file(path);
    if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size())
        qFatal("Can't write the track file");
    return path;
}

void TestTrackReader::readsFromTheDrive()
{
    SimulatedDrive drive;
    drive.insert(disc);
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    const AudioCDInfo info = described(scsi, drive);
    CDDATrackReader reader(scsi, info);
    for (size_t track = 0; track < info.tracks.size(); ++track) {
        // 100 sectors of 588 frames are 58800, which arrive as 32768 and 26032. The first part
        // ends in the middle of a sector, so the reader has to carry the rest over.
        const qint64 frames = disc.tracks[track].sectors * framesPerSector;
        QCOMPARE(reader.inspect(info.tracks[track], {}).frameCount, frames);
        QByteArray read;
        QList<size_t> sizes;
        const auto consume = [&](std::span<const char> samples) {
            read.append(samples.data(), qsizetype(samples.size()));
            sizes << samples.size() / 4;
        };
        QCOMPARE(reader.read(info.tracks[track], 32768, consume, {}), frames);
        QCOMPARE(read, soundOf(disc, track));
        QCOMPARE(sizes, (QList<size_t> { 32768, size_t(frames) - 32768 }));
    }
}

void TestTrackReader::neverMixesDiscs_data()
{
    QTest::addColumn<bool>("isSwapped");
    QTest::newRow("swapped") << true;
    QTest::newRow("taken out") << false;
}

// Whatever the moment: a track is whole and the right one's, or reading it fails.
void TestTrackReader::neverMixesDiscs()
{
    QFETCH(bool, isSwapped);
    SimulatedCD other = disc;
    // Another seed gives other sound, so even one sector from the wrong disc fails the comparison.
    other.seed = 2;
    // As long in all, but not in its parts.
    other.tracks[0].sectors += 10;
    // Tracks of 110, 100 and 100 sectors: the total and the whole third track are placed as
    // before. Comparing just the lead-out, or just the third track's range, would not reveal the
    // swap.
    other.tracks[1].sectors -= 10;

    int goodRuns = 0;
    // Moves the change one command later in each round, until a run finishes before its change
    // comes up. That covers every moment of reading.
    for (int command = 0; goodRuns == 0; ++command) {
        SimulatedDrive drive;
        drive.insert(disc);
        SimulatedScsi scsi;
        scsi.plugIn(drive);
        const AudioCDInfo info = described(scsi, drive);
        // Set after described(), so the information given to the reader is always that of the
        // first disc.
        drive.beforeCommand(command, [&] {
            if (isSwapped)
                drive.insert(other);
            else
                drive.eject();
        });
        CDDATrackReader reader(scsi, info);
        bool hasFailed = false;
        for (size_t track = 0; track < info.tracks.size() && !hasFailed; ++track) {
            QByteArray read;
            try {
                reader.read(info.tracks[track], 32768,
                    [&](std::span<const char> samples) {
                        read.append(samples.data(), qsizetype(samples.size()));
                    },
                    {});
                // Samples handed out before an error may be incomplete and are dropped; only a
                // read that returns is held to the full track.
                QCOMPARE(read, soundOf(disc, track));
            } catch (const NativeCDSectorReaderError &error) {
                hasFailed = true;
                const auto expected = isSwapped ? NativeCDSectorReaderError::DiscChanged
                                                : NativeCDSectorReaderError::NoMedium;
                QCOMPARE(error.kind(), expected);
            }
        }
        goodRuns += !hasFailed;
        // Three tracks with a look at the disc before and after each.
        QVERIFY(hasFailed || command > 15);
    }
}

void TestTrackReader::oneDeafMomentCostsNoTrack()
{
    SimulatedDrive drive;
    drive.insert(disc);
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    const AudioCDInfo info = described(scsi, drive);
    CDDATrackReader reader(scsi, info);
    // The next one is the last look at the disc.
    const auto consume = [&](std::span<const char>) {
        // Set from within the callback, because the looks at the disc before the first samples
        // must succeed. Trouble that passes after a moment may not spoil a track whose sound has
        // all been delivered.
        drive.misbehave(SimulatedDrive::ReadToc, SimulatedDrive::sense(4, 0x08), 2);
    };
    QVERIFY(reader.read(info.tracks[0], 32768, consume, {}) > 0);
}

void TestTrackReader::stops()
{
    SimulatedDrive drive;
    drive.insert(disc);
    SimulatedScsi scsi;
    scsi.plugIn(drive);
    const AudioCDInfo info = described(scsi, drive);
    CDDATrackReader reader(scsi, info);
    std::stop_source stop;
    int chunks = 0;
    const auto consume = [&](std::span<const char>) {
        ++chunks;
        // Parts of 588 frames are one sector each, so about a hundred would follow if the stop
        // were noticed only at the end of the track.
        stop.request_stop();
    };
    QVERIFY_THROWS_EXCEPTION(Cancelled, reader.read(info.tracks[0], 588, consume, stop.get_token()));
    QCOMPARE(chunks, 1);
}

void TestTrackReader::inspectsFiles_data()
{
    QTest::addColumn<QByteArray>("content");
    // "container compression frames offset", or what is wrong.
    QTest::addColumn<QString>("expected");
    const auto row = [](const char *name, const QByteArray &content, const QString &expected) {
        QTest::newRow(name) << content << expected;
    };
    const QByteArray good = common({}) + sound(threeFrames);
    const QByteArray sowt = common({ .compression = "sowt" });
    const QString unsupported = u"unsupported format"_s;
    const QString truncated = u"truncated data"_s;
    const QString invalid = u"invalid container"_s;

    // The sound starts at 54: 12 bytes of form header, 26 of the common chunk, then 16 for the
    // sound chunk's header, offset and block size.
    row("AIFF", form("AIFF", good), u"AIFF NONE 3 54"_s);
    row("AIFC", form("AIFC", sowt + sound(threeFrames)), u"AIFC sowt 3 58"_s);
    row("offset", form("AIFF", common({}) + sound(threeFrames, 6)), u"AIFF NONE 3 60"_s);
    // 54 + 12 for the chunk in front. Forgetting the padding byte would look for the next chunk
    // one byte too early.
    row("odd chunk in front", form("AIFF", chunk("NAME", "abc") + good), u"AIFF NONE 3 66"_s);
    // The form's size ends before these bytes, so they aren't taken for a broken chunk.
    row("stray bytes behind", form("AIFF", good) + "1234567", u"AIFF NONE 3 54"_s);
    // The first common chunk adds 26 bytes and says one frame; the second says three and wins.
    row("the later one counts", form("AIFF", common({ .frames = 1 }) + good), u"AIFF NONE 3 80"_s);
    // The mantissa ac43.9999 is about 44099.6, which still passes as 44100.
    row("0.4 Hz too slow", form("AIFF", common({ .rate = "400eac43999900000000" }) + sound(threeFrames)),
        u"AIFF NONE 3 54"_s);

    row("too short", "FORM", truncated);
    row("RIFF", "RIFF" + form("AIFF", good).mid(4), invalid);
    row("small letters", form("aiff", good), invalid);
    row("no chunks", form("AIFF", ""), unsupported);
    row("no sound", form("AIFF", common({})), unsupported);
    row("mono", form("AIFF", common({ .channels = 1 }) + sound(threeFrames)), unsupported);
    row("24 bits", form("AIFF", common({ .bits = 24 }) + sound(threeFrames)), unsupported);
    row("48 kHz", form("AIFF", common({ .rate = "400ebb80000000000000" }) + sound(threeFrames)), unsupported);
    row("other compression", form("AIFC", common({ .compression = "SOWT" }) + sound(threeFrames)),
        unsupported);
    // The chunk's padding byte makes the file long enough for twelve bytes of samples. Only the
    // chunk's own size tells that there are eleven.
    row("missing sample", form("AIFF", common({}) + sound(threeFrames.chopped(1))), truncated);
    // The sound is complete, but a later chunk promises five bytes that aren't there, so the whole
    // form has to be walked through.
    row("chunk beyond the end", form("AIFF", good + "LAST" + number(5)), truncated);
    row("AIFC without compression", form("AIFC", common({}) + sound(threeFrames)), truncated);
    row("sound without its head", form("AIFF", common({}) + chunk("SSND", "1234567")), truncated);
    // Only eight bytes follow the head, so an offset of 9 would make the remaining length
    // negative.
    row("offset beyond the end", form("AIFF", common({}) + chunk("SSND", number(9) + number(0) + "12345678")),
        truncated);
}

void TestTrackReader::inspectsFiles()
{
    QFETCH(QByteArray, content);
    QFETCH(QString, expected);
    QString result;
    try {
        const CDDAStreamInfo info = CDDATrackFile(write(content)).inspect();
        result = u"%1 %2 %3 %4"_s.arg(info.container, info.compression)
                     .arg(info.frameCount)
                     .arg(info.audioDataOffset);
    } catch (const CDDAReadError &error) {
        // Errors share the column with good results, so a file that should fail but doesn't shows
        // its values in the failed comparison.
        result = error.description();
    }
    QCOMPARE(result, expected);
}

void TestTrackReader::readsFiles_data()
{
    QTest::addColumn<QByteArray>("content");
    QTest::addColumn<QByteArray>("expected");
    // Each pair of bytes is swapped, AB to BA. "more" goes beyond the three frames of the common
    // chunk and must not be delivered.
    QTest::newRow("big-endian") << form("AIFF", common({}) + sound(threeFrames + "more"))
                                << "BADCFEHGJILK"_ba;
    // This compression type means that samples are little-endian already, so they come out
    // unchanged, here from behind two bytes of filler.
    QTest::newRow("little-endian") << form("AIFC", common({ .compression = "sowt" }) + sound(threeFrames, 2))
                                   << threeFrames;
}

void TestTrackReader::readsFiles()
{
    QFETCH(QByteArray, content);
    QFETCH(QByteArray, expected);
    SimulatedScsi scsi;
    // No drive is plugged in and the disc information is empty, so reading a file may depend on
    // neither.
    CDDATrackReader reader(scsi, {});
    QByteArrayList chunks;
    const auto consume = [&](std::span<const char> samples) {
        chunks << QByteArray(samples.data(), qsizetype(samples.size()));
    };
    QCOMPARE(reader.read({ .number = 1, .source = write(content) }, 2, consume, {}), 3);
    // Two frames at a time: eight bytes, then the one frame left over.
    QCOMPARE(chunks, (QByteArrayList { expected.first(8), expected.last(4) }));
}

QTEST_GUILESS_MAIN(TestTrackReader)
#include "tst_trackreader.moc"
