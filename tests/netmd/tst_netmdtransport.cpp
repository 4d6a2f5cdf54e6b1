/*
 * Tests NetMDTransport directly, below the store: finding and opening recorders, the wait for
 * replies, the secure session and bulk uploads. init() gives each test a fresh recorder on a
 * simulated bus and a transport that is already connected. Faults are scripted in advance with
 * misbehave() or scriptBulk(), and outcome() turns the result into a number for the data tables.
 * Time is that of the simulated bus, so pauses and time-outs can be compared to the millisecond.
 */
#include "netmd/netmdcrypto.h"
#include "netmd/netmdsecuredownload.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QTest>

#include <limits>

using namespace Orvane;
using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using Fault = SimulatedRecorder::Fault;

class TestNetMDTransport : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void findsRecorders();
    void opensOneRecorder();
    void saysWhyItCannotOpen();
    void exchangesCommands_data();
    void exchangesCommands();
    void returnsInterimReplyWhenAsked();
    void dropsLateReplyOnNextConnection();
    void collectsReplyOfStoppedCommand();
    void entersSession_data();
    void entersSession();
    void uploads_data();
    void uploads();
    void losesNothingInInterruptedUpload();
    void stopsUpload();
    void refusesWithoutRecorder();

private:
    std::chrono::milliseconds elapsed() const;
    // The kind of error, -1 for success.
    template <class Function>
    static int outcome(const Function &function);

    std::unique_ptr<SimulatedRecorder> recorder;
    std::unique_ptr<SimulatedUsb> usb;
    std::unique_ptr<NetMDTransport> transport;
    Usb::Clock::time_point start;
};

// Stands for an ordinary command in most tests. The simulated recorder's accepted reply to it has
// the same bytes, which the tests use for comparison.
const NetMDCommand command = NetMDReadCommand::acquire();
// As the count of a fault, this makes it last through the whole test.
const int always = std::numeric_limits<int>::max();
const int good = -1;

void TestNetMDTransport::init()
{
    // The old transport was built on the old bus, so it has to go before the bus is replaced.
    transport.reset();
    recorder = std::make_unique<SimulatedRecorder>();
    recorder->insert({});
    usb = std::make_unique<SimulatedUsb>();
    usb->plugIn(*recorder);
    transport = std::make_unique<NetMDTransport>(*usb);
    transport->connect(transport->discoverDevices().netMDDevices.at(0));
    // Taken last, so that elapsed() doesn't include finding and connecting.
    start = usb->now();
}

std::chrono::milliseconds TestNetMDTransport::elapsed() const
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(usb->now() - start);
}

template <class Function>
int TestNetMDTransport::outcome(const Function &function)
{
    // Catches NetMDError only. Tests that expect Cancelled check for that exception themselves.
    try {
        function();
        return good;
    } catch (const NetMDError &error) {
        return error.kind();
    }
}

void TestNetMDTransport::findsRecorders()
{
    SimulatedRecorder sharp(0x04DD, 0x7202);
    usb->plugIn(sharp);
    usb->plugIn(0x046D, 0xC31C);
    const NetMDDiscoverySnapshot found = transport->discoverDevices();
    QStringList all;
    for (const USBDeviceDescriptor &device : found.usbDevices)
        all << device.id();
    // The expected order isn't that of plugging in: the device with address 003 comes first. It is
    // no recorder and so is missing from netMDDevices.
    QCOMPARE(all, QStringList({ u"046D:C31C:001:003"_s, u"04DD:7202:001:002"_s, u"054C:0086:001:001"_s }));
    QCOMPARE(found.netMDDevices.size(), 2u);
    QCOMPARE(found.netMDDevices[0].modelName, u"Sharp IM-MT880H/MT899H"_s);
    QCOMPARE(found.netMDDevices[0].catalogManufacturer, u"Sharp"_s);
    QCOMPARE(found.netMDDevices[0].usb.manufacturer, u"Text 1"_s);
    QVERIFY(!found.netMDDevices[0].usb.serialNumber);

    // A recorder is recognised without being opened, so both are still found. Only the texts that
    // have to be read from the device are missing.
    usb->refuseOpening(UsbStatus::accessDenied);
    const NetMDDiscoverySnapshot closed = transport->discoverDevices();
    QCOMPARE(closed.netMDDevices.size(), 2u);
    QVERIFY(!closed.netMDDevices[0].usb.manufacturer);
}

void TestNetMDTransport::opensOneRecorder()
{
    SimulatedRecorder second;
    usb->plugIn(second);
    const auto devices = transport->discoverDevices().netMDDevices;
    // init() has already connected the first recorder. This call changes over to the second one,
    // and the first must not receive the command.
    transport->connect(devices.at(1));
    transport->execute(command);
    QCOMPARE(second.commands().size(), 1);
    QCOMPARE(recorder->commands().size(), 0);

    second.unplug();
    QCOMPARE(outcome([&] { transport->execute(command); }), int(NetMDError::DeviceDisconnected));
    transport->connect(devices.at(0));
    // The second recorder is gone, so the attempt fails. It also ends the connection to the first
    // one, as the next line shows: there is no device at all then.
    QCOMPARE(outcome([&] { transport->connect(devices.at(1)); }), int(NetMDError::DeviceDisconnected));
    QCOMPARE(outcome([&] { transport->execute(command); }), int(NetMDError::NoDevice));
}

void TestNetMDTransport::saysWhyItCannotOpen()
{
    // Found while opening still works, so that each attempt below uses the same descriptor.
    const NetMDDeviceDescriptor device = transport->discoverDevices().netMDDevices.at(0);
    const auto reopen = [&] {
        transport->disconnect();
        transport->connect(device);
    };
    usb->refuseOpening(UsbStatus::accessDenied);
    QCOMPARE(outcome(reopen), int(NetMDError::PermissionDenied));
    // Any refusal other than a missing permission ends as the general error for opening. Zero,
    // below, lifts the refusal.
    usb->refuseOpening(-1);
    QCOMPARE(outcome(reopen), int(NetMDError::DeviceOpen));
    usb->refuseOpening(0);
    QCOMPARE(outcome(reopen), good);
}

void TestNetMDTransport::exchangesCommands_data()
{
    QTest::addColumn<int>("fault");
    QTest::addColumn<int>("count");
    QTest::addColumn<QByteArray>("answer");
    QTest::addColumn<int>("result");
    QTest::addColumn<int>("milliseconds");
    const QByteArray none;
    QTest::newRow("a pause") << int(Fault::NothingPending) << 1 << none << good << 10;
    // The pauses grow in steps of ten: ten of 10 ms, ten of 20 ms, then 40 ms each. 29 empty polls
    // make 100 + 200 + 360 = 660 ms, and the next one gets the reply.
    QTest::newRow("growing pauses") << int(Fault::NothingPending) << 29 << none << good << 100 + 200 + 9 * 40;
    // The thirtieth empty poll ends the wait. Its pause of 40 ms still counts, which gives 700 ms.
    QTest::newRow("30 polls") << int(Fault::NothingPending) << 30 << none << int(NetMDError::Timeout)
                              << 100 + 200 + 400;
    // A USB time-out takes 1000 ms and is followed by a pause of 100 ms before the next attempt.
    QTest::newRow("two time-outs") << int(Fault::Timeout) << 2 << none << good << 2 * 1100;
    // The third one is final and has no pause after it: 3000 + 200 = 3200 ms.
    QTest::newRow("three time-outs") << int(Fault::Timeout) << 3 << none << int(NetMDError::Timeout)
                                     << 3 * 1000 + 2 * 100;
    // Interim replies cost no pause, but they have a limit too: 29 are accepted, and the thirtieth
    // ends as a time-out.
    QTest::newRow("still at work") << int(Fault::InterimFirst) << 29 << none << good << 0;
    QTest::newRow("at work for ever")
        << int(Fault::InterimFirst) << 30 << none << int(NetMDError::Timeout) << 0;
    QTest::newRow("other success") << int(Fault::Answer) << 1 << "\x0C"_ba << good << 0;
    QTest::newRow("unknown status") << int(Fault::Answer) << 1 << "\x0B"_ba
                                    << int(NetMDError::UnexpectedStatus) << 0;
    QTest::newRow("rejected") << int(Fault::Reject) << 1 << none << int(NetMDError::CommandRejected) << 0;
}

void TestNetMDTransport::exchangesCommands()
{
    QFETCH(int, fault);
    QFETCH(int, count);
    QFETCH(QByteArray, answer);
    QFETCH(int, result);
    QFETCH(int, milliseconds);
    recorder->misbehave(command.bytes, { Fault::Kind(fault), count, answer });
    QCOMPARE(outcome([&] { transport->execute(command); }), result);
    QCOMPARE(elapsed().count(), milliseconds);
    // Whatever the fault, the command goes out once. Only the reply is asked for again, or the
    // recorder could carry out the command twice.
    QCOMPARE(recorder->commands(), QList { command.bytes });
}

void TestNetMDTransport::returnsInterimReplyWhenAsked()
{
    recorder->misbehave(command.bytes, { Fault::InterimFirst, 1 });
    QCOMPARE(transport->executeInterim(command), command.bytes);
    // The final reply is still to come. It has to be fetched before the next command.
    QVERIFY(!recorder->isIdle());
    QCOMPARE(transport->readFinalReply(command.logName), command.bytes);
}

void TestNetMDTransport::dropsLateReplyOnNextConnection()
{
    const NetMDDeviceDescriptor device = transport->discoverDevices().netMDDevices.at(0);
    // Thirty empty polls make the transport give up, while the reply remains in the recorder.
    recorder->misbehave(command.bytes, { Fault::NothingPending, 30 });
    QCOMPARE(outcome([&] { transport->execute(command); }), int(NetMDError::Timeout));
    recorder->behave();

    // The reply has come meanwhile; it must not be taken for that to another command.
    try {
        transport->execute(NetMDReadCommand::release());
        QFAIL("A reply was waiting");
    } catch (const NetMDError &error) {
        QCOMPARE(error.description(),
            u"Die NetMD-Antwort ist ungültig: Vor „release“ warteten bereits 16 Antwortbytes"_s);
    }
    // Reconnecting discards the old reply, so the same command now gets its own.
    transport->disconnect();
    transport->connect(device);
    QCOMPARE(transport->execute(NetMDReadCommand::release()), NetMDReadCommand::release().bytes);
}

void TestNetMDTransport::collectsReplyOfStoppedCommand()
{
    std::stop_source source;
    source.request_stop();
    // With a stop requested beforehand, the command isn't sent at all.
    QVERIFY_EXCEPTION_THROWN(transport->execute(command, source.get_token()), Cancelled);
    QVERIFY(recorder->commands().isEmpty());

    // Waiting for minutes is given up, but not at once.
    recorder->misbehave(command.bytes, { Fault::InterimFirst, 1 });
    transport->executeInterim(command);
    // The stop is already requested, yet the reply is fetched, because it is there within the time
    // allowed. Left behind, it would block the next command.
    QCOMPARE(transport->readFinalReply(command.logName, source.get_token()), command.bytes);
    QVERIFY_EXCEPTION_THROWN(transport->readFinalReply(command.logName, source.get_token()), Cancelled);
    // The first reading took no time, so the three seconds are the patience of the second, for
    // which no reply comes.
    QCOMPARE(elapsed(), 3s);
}

void TestNetMDTransport::entersSession_data()
{
    QTest::addColumn<int>("fault");
    QTest::addColumn<int>("count");
    QTest::addColumn<QByteArray>("answer");
    QTest::addColumn<int>("result");
    QTest::addColumn<int>("milliseconds");
    const QByteArray none;
    // The beginning of a good reply: the success status, the common prefix and the code of this
    // command. One more byte must follow, and it must be zero.
    const QByteArray reply = "\x09" + NetMDSecureCommand::prefix() + "\x80";
    const int malformed = NetMDError::MalformedReply;
    QTest::newRow("at work, then in") << int(Fault::InterimFirst) << 2 << none << good << 200;
    // The reply that comes after 150 empty polls is still accepted, at the same 15,100 ms at which
    // the next row gives up.
    QTest::newRow("at the last moment") << int(Fault::NothingPending) << 150 << none << good << 15100;
    QTest::newRow("never") << int(Fault::NothingPending) << always << none << int(NetMDError::Timeout)
                           << 15100;
    // The status and the prefix are right, but the last byte names another command.
    QTest::newRow("other command's reply")
        << int(Fault::Answer) << 1 << reply.chopped(1) + "\x81"_ba + '\0' << malformed << 0;
    QTest::newRow("no success after all") << int(Fault::Answer) << 1 << reply + '\1' << malformed << 0;
    QTest::newRow("short") << int(Fault::Answer) << 1 << reply << malformed << 0;
    // Replaces only the first byte, the status. This has to be reported as a refusal and not as a
    // malformed reply.
    QTest::newRow("rejected") << int(Fault::Answer) << 1 << "\x0A" + reply.sliced(1) + '\0'
                              << int(NetMDError::CommandRejected) << 0;
}

void TestNetMDTransport::entersSession()
{
    QFETCH(int, fault);
    QFETCH(int, count);
    QFETCH(QByteArray, answer);
    QFETCH(int, result);
    QFETCH(int, milliseconds);
    const NetMDCommand enter = NetMDSecureCommand::enterSession();
    recorder->misbehave(enter.bytes, { Fault::Kind(fault), count, answer });
    QCOMPARE(outcome([&] { transport->enterSecureSession(); }), result);
    QCOMPARE(elapsed().count(), milliseconds);
    // Entering is sent once, however long the recorder takes.
    QCOMPARE(recorder->commands(), QList { enter.bytes });
}

void TestNetMDTransport::uploads_data()
{
    using Outcomes = std::deque<SimulatedRecorder::BulkOutcome>;
    // The columns hold what each attempt does, the sizes that are offered to the recorder, and the
    // running totals that are reported.
    QTest::addColumn<Outcomes>("outcomes");
    QTest::addColumn<QList<int>>("sizes");
    QTest::addColumn<QList<qint64>>("progress");
    QTest::addColumn<int>("result");
    const int chunk = 65536;
    const QList<qint64> none;
    QTest::newRow("chunks") << Outcomes() << QList { chunk, chunk, 100 }
                            << QList<qint64> { chunk, 2 * chunk, 2 * chunk + 100 } << good;
    // The 4096 bytes that arrived count, and the next chunk starts behind them. The last one has
    // 131172 - 4096 - 65536 = 61540 bytes.
    QTest::newRow("time-out that moved bytes")
        << Outcomes { { 4096, UsbStatus::timedOut } } << QList { chunk, chunk, chunk + 100 - 4096 }
        << QList<qint64> { 4096, 4096 + chunk, 2 * chunk + 100 } << good;
    // An attempt that moves nothing is repeated and not reported. The 10 bytes in between start
    // the patience anew, so the third time-out isn't the second in a row. 90 bytes are left for
    // the end.
    QTest::newRow("slow, but moving")
        << Outcomes { { 0, UsbStatus::timedOut }, { 10, UsbStatus::timedOut }, { 0, UsbStatus::timedOut } }
        << QList { chunk, chunk, chunk, chunk, chunk, 90 }
        << QList<qint64> { 10, 10 + chunk, 10 + 2 * chunk, 2 * chunk + 100 } << good;
    // Two time-outs in a row without a single byte end the upload, although five are scripted.
    QTest::newRow("stalled") << Outcomes(5, { 0, UsbStatus::timedOut }) << QList { chunk, chunk } << none
                             << int(NetMDError::Timeout);
    // Success without any bytes is an error, since repeating it could go on for ever.
    QTest::newRow("nothing moved") << Outcomes { { 0, 0 } } << QList { chunk } << none
                                   << int(NetMDError::MalformedReply);
    // The 500 bytes of the failing attempt aren't reported, because the connection is lost with
    // them.
    QTest::newRow("unplugged") << Outcomes { { chunk, 0 }, { 500, UsbStatus::noSuchDevice } }
                               << QList { chunk, chunk } << QList<qint64> { chunk }
                               << int(NetMDError::DeviceDisconnected);
}

void TestNetMDTransport::uploads()
{
    QFETCH(std::deque<SimulatedRecorder::BulkOutcome>, outcomes);
    QFETCH(QList<int>, sizes);
    QFETCH(QList<qint64>, progress);
    QFETCH(int, result);
    recorder->scriptBulk(outcomes);
    QList<qint64> reported;
    const auto report = [&](qint64 sent, qint64) { reported << sent; };
    // The size is two chunks of 65536 and 100 bytes more, which the rows calculate with.
    QCOMPARE(outcome([&] { transport->writeBulk(QByteArray(131172, 'a'), 1, report); }), result);
    QCOMPARE(recorder->bulkSizes(), sizes);
    QCOMPARE(reported, progress);
}

void TestNetMDTransport::losesNothingInInterruptedUpload()
{
    const QByteArray audio = NetMDCrypto::randomBytes(100 * 2048);
    // Mixes time-outs with and without progress and a short success of 777 bytes. Each attempt has
    // to go on exactly where the last one ended, even at an odd offset.
    recorder->scriptBulk({ { 4096, UsbStatus::timedOut }, { 0, UsbStatus::timedOut }, { 65536, 0 },
        { 1, UsbStatus::timedOut }, { 777, 0 } });
    NetMDSecureDownload download(*transport, SimulatedSession::keys());
    download.record({ .durationSeconds = 1, .bytes = audio }, 1, [](auto, double) {}, {});
    // Encrypted blocks that were skipped or sent twice would show here as different audio.
    QCOMPARE(recorder->disc()->tracks.at(0).audio, audio);
    QVERIFY(recorder->isIdle());
}

void TestNetMDTransport::stopsUpload()
{
    std::stop_source source;
    // Asks for the stop in the report on the first chunk. The second must not be sent, hence the
    // single size below.
    const auto stop = [&](qint64, qint64) { source.request_stop(); };
    QVERIFY_EXCEPTION_THROWN(
        transport->writeBulk(QByteArray(131172, 'a'), 1, stop, source.get_token()), Cancelled);
    QCOMPARE(recorder->bulkSizes().size(), 1);
}

void TestNetMDTransport::refusesWithoutRecorder()
{
    transport->disconnect();
    const int noDevice = NetMDError::NoDevice;
    QCOMPARE(outcome([&] { transport->execute(command); }), noDevice);
    QCOMPARE(outcome([&] { transport->readFinalReply(u"sendTrack"_s); }), noDevice);
    QCOMPARE(outcome([&] { transport->enterSecureSession(); }), noDevice);
    // Even an upload of nothing is refused without a recorder, so success always means that there
    // was one.
    QCOMPARE(outcome([&] { transport->writeBulk({}, 1, {}); }), noDevice);
}

QTEST_GUILESS_MAIN(TestNetMDTransport)
#include "tst_netmdtransport.moc"
