/*
 * Tests reading audio sectors from a simulated drive, from single commands up to a stream of
 * blocks. Before each test, init() builds a drive holding the same two-track disc and plugs it
 * into a simulated SCSI layer; the test then makes the drive misbehave, reads the table of
 * contents and asks for sectors. Sound is compared with what the disc itself plays for the same
 * sectors, errors by their kind. Waiting is measured through the simulated layer's waitedTime().
 */
#include "opticaldisc/nativecdsectorreader.h"
#include "opticaldisc/sectorstream.h"
#include "simulatedscsi.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

using Kind = NativeCDSectorReaderError::Kind;

class TestSectorReader : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void readsSectors();
    void tellsWhatIsWrong_data();
    void tellsWhatIsWrong();
    void takesRecoveredSectors();
    void waitsForTheDisc();
    void triesAgain_data();
    void triesAgain();
    void listsDrivesWithDiscsFirst();
    void streamsInOrder();
    void streamThrowsAfterTheLastGoodBlock();
    void streamStops();

private:
    std::vector<char> expectedSound(int first, int count) const;

    // Sectors 32 to 531 and 532 to 1531, so the lead-out is at 1532. Starting at 32 instead of 0
    // exposes code that takes positions on the disc for offsets into a track.
    SimulatedCD m_disc { .tracks = { { .sectors = 500 }, { .sectors = 1000 } }, .firstSector = 32 };
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
};

namespace {

// Nothing when all goes well.
template <class Work>
std::optional<Kind> failure(Work work)
{
    // Only reader errors become a kind. An exception of an unrelated type passes through and fails
    // the test.
    try {
        work();
        return std::nullopt;
    } catch (const NativeCDSectorReaderError &error) {
        return error.kind();
    }
}

} // namespace

void TestSectorReader::init()
{
    // Built anew for each test, because scratches, planned faults and waited time would otherwise
    // carry over to the next one.
    m_drive = std::make_unique<SimulatedDrive>();
    m_drive->insert(m_disc);
    m_scsi = std::make_unique<SimulatedScsi>();
    m_scsi->plugIn(*m_drive);
}

std::vector<char> TestSectorReader::expectedSound(int first, int count) const
{
    std::vector<char> bytes(size_t(count) * bytesPerSector);
    for (int index = 0; index < count; ++index)
        m_disc.play(first + index, std::span(bytes).subspan(size_t(index) * bytesPerSector, bytesPerSector));
    return bytes;
}

void TestSectorReader::readsSectors()
{
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    const DiscTableOfContents toc = reader.readTOC({});
    QCOMPARE(toc.tracks.at(0).startSector, 32);
    QCOMPARE(toc.leadOutSector, 1532);
    // More than fits into one command.
    std::vector<char> buffer(100 * bytesPerSector);
    reader.readAudioSectors(32, buffer, {});
    QCOMPARE(buffer, expectedSound(32, 100));
    // A negative sector has a kind of its own, while sectors 1500 to 1599 start on the disc but
    // run past the lead-out at 1532 and count as refused.
    QCOMPARE(failure([&] { reader.readAudioSectors(-1, buffer, {}); }), Kind::InvalidLBA);
    QCOMPARE(failure([&] { reader.readAudioSectors(1500, buffer, {}); }), Kind::CommandRefused);
}

void TestSectorReader::tellsWhatIsWrong_data()
{
    QTest::addColumn<ScsiReply>("reply");
    QTest::addColumn<Kind>("kind");
    // The two sectors that tellsWhatIsWrong() asks for. Rows that deliver all of them prove that
    // an error counts even when the data looks complete.
    const qsizetype all = 2 * bytesPerSector;
    QTest::newRow("no right") << ScsiReply { .systemError = EACCES } << Kind::PermissionDenied;
    QTest::newRow("unplugged") << ScsiReply { .systemError = ENODEV } << Kind::NoMedium;
    QTest::newRow("in use") << ScsiReply { .systemError = EBUSY } << Kind::DeviceBusy;
    QTest::newRow("system's time-out") << ScsiReply { .systemError = ETIMEDOUT } << Kind::Timeout;
    QTest::newRow("system's error") << ScsiReply { .systemError = EIO } << Kind::CommandFailed;
    QTest::newRow("adapter's time-out") << ScsiReply { .hostStatus = 3, .delivered = all } << Kind::Timeout;
    QTest::newRow("adapter's error") << ScsiReply { .hostStatus = 7, .delivered = all }
                                     << Kind::CommandFailed;
    QTest::newRow("driver's time-out") << ScsiReply { .driverStatus = 6, .delivered = all } << Kind::Timeout;
    QTest::newRow("busy") << ScsiReply { .status = 8 } << Kind::DeviceBusy;
    QTest::newRow("no disc") << SimulatedDrive::sense(2, 0x3A, 1) << Kind::NoMedium;
    // In this layout the sense key is in the second byte and the reason in the two after it: 02,
    // then 3a and 02. Code that knows only the older layout would look for them further back and
    // find nothing.
    QTest::newRow("no disc, newer form")
        << ScsiReply { .status = 2, .sense = QByteArray::fromHex("7202 3a02") } << Kind::NoMedium;
    QTest::newRow("scratch") << SimulatedDrive::sense(3, 0x11) << Kind::CommandFailed;
    QTest::newRow("data") << SimulatedDrive::sense(5, 0x64) << Kind::CommandRefused;
    QTest::newRow("other disc") << SimulatedDrive::sense(6, 0x28) << Kind::DiscChanged;
    // A failed status with empty sense data must still give an error, without reading beyond the
    // empty array.
    QTest::newRow("without reason") << ScsiReply { .status = 2 } << Kind::CommandFailed;
    // A single missing byte is enough, even though every status says success.
    QTest::newRow("too little") << ScsiReply { .delivered = all - 1 } << Kind::ShortRead;
}

void TestSectorReader::tellsWhatIsWrong()
{
    QFETCH(ScsiReply, reply);
    QFETCH(Kind, kind);
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    m_drive->misbehave(SimulatedDrive::ReadCD, reply);
    std::vector<char> buffer(2 * bytesPerSector);
    QCOMPARE(failure([&] { reader.readAudioSectors(40, buffer, {}); }), kind);
    // The same read now succeeds, so an error must leave the reader usable.
    QCOMPARE(failure([&] { reader.readAudioSectors(40, buffer, {}); }), std::nullopt);
}

void TestSectorReader::takesRecoveredSectors()
{
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    // Sense key 1 comes with a failed status although the drive got the data in the end. Treating
    // it like the other sense replies would throw away good sound.
    ScsiReply recovered = SimulatedDrive::sense(1, 0x17);
    std::vector<char> buffer(2 * bytesPerSector);
    // The reply claims the full length, so that a short read can't be what decides the outcome.
    recovered.delivered = qsizetype(buffer.size());
    m_drive->misbehave(SimulatedDrive::ReadCD, recovered);
    reader.readAudioSectors(40, buffer, {});
    QCOMPARE(buffer, expectedSound(40, 2));
}

void TestSectorReader::waitsForTheDisc()
{
    m_drive->insert(m_disc, 20);
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    // Asking for a medium answers at once, even while the disc isn't ready yet; only reading the
    // table of contents waits.
    QVERIFY(reader.hasMedium());
    QCOMPARE(m_scsi->waitedTime(), 0ms);
    QCOMPARE(reader.readTOC({}).tracks.size(), 2);
    QVERIFY(m_scsi->waitedTime() > 5s);

    m_drive->insert(m_disc, 1'000'000);
    // A disc that stays unready for so long must end in a time-out. The limit below covers the
    // wait for the first disc as well, since both went through the same simulated layer.
    QCOMPARE(failure([&] { reader.readTOC({}); }), Kind::Timeout);
    QVERIFY(m_scsi->waitedTime() < 45s);

    std::stop_source stop;
    // The stop arrives in the middle of waiting and must end it as Cancelled, not as a time-out.
    m_drive->beforeCommand(3, [&stop] { stop.request_stop(); });
    QVERIFY_THROWS_EXCEPTION(Cancelled, reader.readTOC(stop.get_token()));
}

void TestSectorReader::triesAgain_data()
{
    QTest::addColumn<int>("failures");
    QTest::addColumn<bool>("isRead");
    QTest::newRow("at once") << 0 << true;
    QTest::newRow("at the third try") << 2 << true;
    // A count of -1 makes the sector fail at every try.
    QTest::newRow("never") << -1 << false;
}

void TestSectorReader::triesAgain()
{
    QFETCH(int, failures);
    QFETCH(bool, isRead);
    // Sector 45 lies inside the block from 40 to 55, so a single bad sector makes the whole block
    // be read again.
    m_drive->scratch(45, failures);
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    std::vector<char> buffer(16 * bytesPerSector);
    QStringList log;
    const auto onFailure = [&log](int attempt, int startLBA, const NativeCDSectorReaderError &error) {
        log << u"%1 %2 %3"_s.arg(attempt).arg(startLBA).arg(error.technicalDetail());
    };
    if (isRead) {
        QCOMPARE(readWithRetries(reader, 40, buffer, {}, onFailure), failures);
        QCOMPARE(buffer, expectedSound(40, 16));
    } else {
        QCOMPARE(failure([&] { readWithRetries(reader, 40, buffer, {}, onFailure); }), Kind::CommandFailed);
        // Reading gives up after three tries, and each of them is reported, the last one too.
        failures = 3;
    }
    QCOMPARE(log.size(), failures);
    // There is a pause of 250 ms between tries but none after the last: two failures and then
    // success wait 500 ms, and so do three failures.
    QCOMPARE(m_scsi->waitedTime(), 250ms * std::min(failures, 2));
    // Attempts count from 1, and the sector given is the start of the block, 40, not the scratched
    // 45.
    if (failures > 1)
        QCOMPARE(log.at(1), u"2 40 sense 03/11/05"_s);
}

void TestSectorReader::listsDrivesWithDiscsFirst()
{
    SimulatedDrive second(u"/dev/sr1"_s);
    SimulatedDrive third(u"/dev/sr2"_s);
    // Leaves only the third drive with a disc, so the expected order differs from that of the
    // paths: sr2, sr0, sr1.
    m_drive->eject();
    third.insert(m_disc);
    m_scsi->plugIn(second);
    m_scsi->plugIn(third);
    const std::vector<NativeOpticalDrive> drives = availableDrives(*m_scsi);
    QCOMPARE(drives.size(), 3);
    QCOMPARE(drives[0].path, u"/dev/sr2"_s);
    QCOMPARE(drives[1].path, u"/dev/sr0"_s);
    QCOMPARE(drives[2].hasMedium, std::optional(false));
}

void TestSectorReader::streamsInOrder()
{
    // Sector 700 fails once and then reads well. It is in the block starting at 688, far enough in
    // that blocks before and after it show whether a repeated one keeps its place.
    m_drive->scratch(700, 1);
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    // 1500 sectors make 93 blocks of 16 and a last one of 12, which ends exactly at the lead-out.
    SectorStream stream(reader, { .first = 32, .count = 1500 }, 16, {});
    std::vector<char> sound;
    for (auto block = stream.next(); !block.empty(); block = stream.next())
        sound.insert(sound.end(), block.begin(), block.end());
    QCOMPARE(sound, expectedSound(32, 1500));
    QCOMPARE(stream.failedTries(), 1);
    // Asking again after the end gives another empty block instead of waiting for more.
    QVERIFY(stream.next().empty());
}

void TestSectorReader::streamThrowsAfterTheLastGoodBlock()
{
    // Blocks of 27 start at 32, 59 and 86. The scratch is in the third, so two blocks, 54 sectors,
    // must arrive before the error does.
    m_drive->scratch(100);
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    SectorStream stream(reader, { .first = 32, .count = 1500 }, 27, {});
    size_t bytes = 0;
    const auto readAll = [&] {
        for (auto block = stream.next(); !block.empty(); block = stream.next())
            bytes += block.size();
    };
    // The lambda is copied into failure(), but it captures by reference, so the bytes are still
    // counted here.
    QCOMPARE(failure(readAll), Kind::CommandFailed);
    QCOMPARE(bytes, size_t(54 * bytesPerSector));
}

void TestSectorReader::streamStops()
{
    NativeCDSectorReader reader(*m_scsi, m_drive->path);
    reader.readTOC({});
    std::stop_source stop;
    SectorStream stream(reader, { .first = 32, .count = 1500 }, 27, stop.get_token());
    QVERIFY(!stream.next().empty());
    stop.request_stop();
    QVERIFY_THROWS_EXCEPTION(Cancelled, stream.next());
    // One that nobody reads to its end must not wait for its reader.
    const SectorStream left(reader, { .first = 32, .count = 1500 }, 27, {});
}

QTEST_GUILESS_MAIN(TestSectorReader)
#include "tst_sectorreader.moc"
