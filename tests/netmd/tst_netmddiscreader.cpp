/*
 * Reads simulated discs through NetMDDiscReader and checks the result, the commands sent, the
 * progress reported and the errors thrown. init() builds recorder, USB and transport anew and
 * connects them; a test then changes the disc or sets a fault for a certain command and calls
 * read(). Several tests end by asking whether the recorder is idle, because a read has to release
 * it after a failure or a cancellation too.
 */
#include "netmd/netmddiscreader.h"
#include "netmd/netmdgroupheader.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;
using Fault = SimulatedRecorder::Fault;
namespace Command = NetMDReadCommand;

class TestNetMDDiscReader : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void readsWholeDisc();
    void sendsExactlyWhatItNeeds();
    void reportsProgress();
    void readsLongTitle();
    void readsEmptyDisc();
    void tellsWhenThereIsNoDisc();
    void doesWithoutOptionalAnswers();
    void failsAsAWhole_data();
    void failsAsAWhole();
    void canBeCancelledAndReadAgain();
    void failsWhenReleaseFails();
    void recognisesAnotherDisc();

private:
    NetMDDiscInfo read(const NetMDDiscReader::Progress &progress = {}, const std::stop_token &stop = {});

    // Destroyed from bottom to top, so the transport goes before the USB it was built on, and that
    // before the recorder.
    std::unique_ptr<SimulatedRecorder> recorder;
    std::unique_ptr<SimulatedUsb> usb;
    std::unique_ptr<NetMDTransport> transport;
};

static SimulatedDisc twoTracks()
{
    // Track 2 has no title but lies in the group Encore. Its codec 0x92 is expected to be read as
    // Lp2.
    return { .title = "0;Live//2;Encore//",
        .tracks = { { .title = "Intro", .seconds = 65.125 }, { .seconds = 3725, .codec = 0x92 } } };
}

void TestNetMDDiscReader::init()
{
    // The transport of the previous test was built on the old USB object, so it goes first, before
    // that and the recorder are replaced. Qt Test calls init() before each test and each table
    // row.
    transport.reset();
    recorder = std::make_unique<SimulatedRecorder>();
    recorder->insert(twoTracks());
    usb = std::make_unique<SimulatedUsb>();
    usb->plugIn(*recorder);
    transport = std::make_unique<NetMDTransport>(*usb);
    transport->connect(transport->discoverDevices().netMDDevices.at(0));
}

NetMDDiscInfo TestNetMDDiscReader::read(
    const NetMDDiscReader::Progress &progress, const std::stop_token &stop)
{
    // The reader is new each time while the transport stays, so a second read() in a test also
    // shows what the first one left behind.
    return NetMDDiscReader(*transport).read(progress, stop);
}

void TestNetMDDiscReader::readsWholeDisc()
{
    // Lp2 takes half the room, so the recorded time is 65.125 + 3725 / 2 = 1927.625 seconds, and
    // 4800 minus that leaves 2872.375.
    const NetMDDiscInfo expected { .title = u"Live"_s,
        .rawTitle = u"0;Live//2;Encore//"_s,
        .tracks = { { 1, u"Intro"_s, 65.125, NetMDTrackEncoding::SpStereo, {} },
            { 2, QString(), 3725, NetMDTrackEncoding::Lp2, u"Encore"_s } },
        .groups = { { u"Encore"_s, { 2 } } },
        .isWritable = true,
        .isWriteProtected = false,
        .capacity = NetMDDiscCapacity { 1927.625, 4800, 2872.375 } };
    const NetMDDiscInfo disc = read();
    QCOMPARE(disc.tracks, expected.tracks);
    QVERIFY(disc.capacity);
    // Two digits don't hold every fraction of a second.
    QVERIFY(qAbs(disc.capacity->recordedSeconds - expected.capacity->recordedSeconds) < 1);
    QVERIFY(qAbs(disc.capacity->availableSeconds - expected.capacity->availableSeconds) < 1);
    QCOMPARE(disc.capacity->totalSeconds, expected.capacity->totalSeconds);
    // The capacity was compared with a tolerance above. Putting the expected one into a copy lets
    // the remaining fields be compared exactly.
    NetMDDiscInfo rest = disc;
    rest.capacity = expected.capacity;
    QCOMPARE(rest, expected);
    QVERIFY(recorder->isIdle());
}

void TestNetMDDiscReader::sendsExactlyWhatItNeeds()
{
    read();
    const QList<QByteArray> commands = recorder->commands();
    // The exact number makes an added or repeated command show up. As the first one must be
    // acquire, connecting in init() may not leave a command in the list.
    QCOMPARE(commands.size(), 37);
    QCOMPARE(commands.first(), Command::acquire().bytes);
    QCOMPARE(commands.last(), Command::release().bytes);
    QCOMPARE(commands.count(Command::acquire().bytes), 1);
    QCOMPARE(commands.count(Command::release().bytes), 1);
}

void TestNetMDDiscReader::reportsProgress()
{
    QStringList reports;
    read([&](const NetMDReadProgress &progress) {
        reports << u"%1/%2 %3"_s.arg(progress.completed).arg(progress.total).arg(progress.detail);
    });
    // Each track takes three steps, so two tracks make 6. The total is 1 until the number of
    // tracks is known. The count is of finished steps, while the text names the one about to
    // start.
    const QStringList expected { u"0/1 Disc-Status wird geprüft …"_s, u"0/6 Titel 1 von 2: Name"_s,
        u"1/6 Titel 1 von 2: Dauer"_s, u"2/6 Titel 1 von 2: Aufnahmeformat"_s, u"3/6 Titel 2 von 2: Name"_s,
        u"4/6 Titel 2 von 2: Dauer"_s, u"5/6 Titel 2 von 2: Aufnahmeformat"_s,
        u"6/6 MiniDisc vollständig eingelesen"_s };
    QCOMPARE(reports, expected);
}

// It comes in several replies, and a character may lie across two of them.
void TestNetMDDiscReader::readsLongTitle()
{
    // Decoding each reply by itself would garble a character split between two, so the parts have
    // to be joined as bytes first.
    const QString title = u"x"_s + u"音楽"_s.repeated(150);
    recorder->insert({ .title = NetMDGroupHeader::encodeTitle(title) });
    QCOMPARE(read().title, title);
    QCOMPARE(recorder->commands().size(), 18 + 4);
}

void TestNetMDDiscReader::readsEmptyDisc()
{
    recorder->insert({});
    int total = 0;
    const NetMDDiscInfo disc = read([&](const NetMDReadProgress &progress) { total = progress.total; });
    QVERIFY(disc.tracks.empty());
    QCOMPARE(disc.rawTitle, QString());
    // Without tracks the total stays 1 and does not become 0 × 3 = 0, so a caller can divide by
    // it.
    QCOMPARE(total, 1);
}

void TestNetMDDiscReader::tellsWhenThereIsNoDisc()
{
    recorder->eject();
    try {
        read();
        QFAIL("There is no disc");
    } catch (const NetMDError &error) {
        QCOMPARE(error.kind(), NetMDError::NoDisc);
    }
    QVERIFY(recorder->isIdle());
}

void TestNetMDDiscReader::doesWithoutOptionalAnswers()
{
    recorder->misbehave(Command::discFlags().bytes, { Fault::NotImplemented });
    recorder->misbehave(Command::discCapacity().bytes, { Fault::Reject });
    // Commands count tracks from 0, the disc info from 1. A rejected title just leaves the title
    // empty, whereas one that is not implemented makes the read fail, as a row of
    // failsAsAWhole_data() shows.
    recorder->misbehave(Command::trackTitle(0).bytes, { Fault::Reject });
    const NetMDDiscInfo disc = read();
    // Without the flags neither is claimed: the disc counts as not writable, but not as
    // write-protected either.
    QVERIFY(!disc.isWritable && !disc.isWriteProtected && !disc.capacity);
    QCOMPARE(disc.tracks.at(0).title, QString());
    QCOMPARE(disc.tracks.at(0).durationSeconds, 65.125);
    QCOMPARE(disc.tracks.size(), 2u);
    QVERIFY(recorder->isIdle());
}

void TestNetMDDiscReader::failsAsAWhole_data()
{
    QTest::addColumn<QByteArray>("command");
    QTest::addColumn<int>("fault");
    QTest::addColumn<QByteArray>("answer");
    QTest::addColumn<int>("error");
    const auto title = Command::discTitle(0, 0).bytes;
    QTest::newRow("length rejected") << Command::trackLength(1).bytes << int(Fault::Reject) << QByteArray()
                                     << int(NetMDError::CommandRejected);
    QTest::newRow("title not implemented") << Command::trackTitle(1).bytes << int(Fault::NotImplemented)
                                           << QByteArray() << int(NetMDError::CommandNotImplemented);
    // The answer repeats the command and ends there, so the number of tracks is missing.
    QTest::newRow("answer cut off") << Command::trackCount().bytes << int(Fault::Answer)
                                    << "\x09" + Command::trackCount().bytes
                                    << int(NetMDError::MalformedReply);
    QTest::newRow("length that is no number")
        << Command::trackLength(0).bytes << int(Fault::Answer)
        << QByteArray::fromHex(
               "09 18 06 02 20 10 01 00 00 30 00 01 00 10 00 00 0c 00 00 00 0a 00 01 00 06 00 00"
               "00 1a 00 00")
        << int(NetMDError::MalformedReply);
    // An answer that brings the title no further must end the read, because asking for the rest
    // again could go on for ever.
    QTest::newRow("title without progress")
        << title << int(Fault::Answer)
        << "\x09" + title.first(12) + QByteArray::fromHex("10 00 00 06 00 00 00 06 00 0a 00 09")
        << int(NetMDError::MalformedReply);
    QTest::newRow("unplugged") << Command::trackLength(1).bytes << int(Fault::Vanish) << QByteArray()
                               << int(NetMDError::DeviceDisconnected);
}

void TestNetMDDiscReader::failsAsAWhole()
{
    QFETCH(QByteArray, command);
    QFETCH(int, fault);
    QFETCH(QByteArray, answer);
    QFETCH(int, error);
    recorder->misbehave(command, { Fault::Kind(fault), 1, answer });
    try {
        read();
        QFAIL("The read should have failed");
    } catch (const NetMDError &thrown) {
        QCOMPARE(int(thrown.kind()), error);
    }
    // This holds for each row, including the one where the recorder is unplugged halfway.
    QVERIFY(recorder->isIdle());
}

void TestNetMDDiscReader::canBeCancelledAndReadAgain()
{
    std::stop_source source;
    const auto stopInTheMiddle = [&](const NetMDReadProgress &progress) {
        // The report with 1 comes after the title of track 1 and before its length. The title of
        // track 2, which is trackTitle(1), must therefore not be asked for.
        if (progress.completed == 1)
            source.request_stop();
    };
    QVERIFY_EXCEPTION_THROWN(read(stopInTheMiddle, source.get_token()), Cancelled);
    QVERIFY(recorder->isIdle());
    QVERIFY(!recorder->commands().contains(Command::trackTitle(1).bytes));
    // The transport is the same as before, so the cancelled read must not have left it unusable.
    QCOMPARE(read().tracks.size(), 2u);
}

void TestNetMDDiscReader::failsWhenReleaseFails()
{
    recorder->misbehave(Command::release().bytes, { Fault::Reject });
    QVERIFY_EXCEPTION_THROWN(read(), NetMDError);
    // A rejected release is tried a second time. If that fails too, the read throws, although the
    // disc's contents have been read by then.
    QCOMPARE(recorder->commands().count(Command::release().bytes), 2);
}

void TestNetMDDiscReader::recognisesAnotherDisc()
{
    recorder->insert({ .tracks = { { .seconds = 100 } } });
    const NetMDDiscInfo disc = read();
    NetMDDiscReader reader(*transport);
    // Must not throw while the same disc is inside; an exception here would fail the test before
    // the discs are swapped.
    reader.requireUnchanged(disc);
    // One second more on its single track is the whole difference, and neither disc has a title,
    // so the length has to be compared.
    recorder->insert({ .tracks = { { .seconds = 101 } } });
    try {
        reader.requireUnchanged(disc);
        QFAIL("It is another disc");
    } catch (const NetMDError &error) {
        QCOMPARE(error.kind(), NetMDError::DiscChanged);
    }
}

QTEST_GUILESS_MAIN(TestNetMDDiscReader)
#include "tst_netmddiscreader.moc"
