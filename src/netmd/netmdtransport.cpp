/*
 * Finds a NetMD recorder on USB, claims its interface and trades commands for replies over control
 * transfers. Commands go through send: sendFrame writes the frame, then readReply polls until an
 * answer is announced and readPending fetches it. The methods share m_owed, which tells whether a
 * reply is still to come; while it isn't Nothing, sendFrame refuses the next command. After a
 * timeout, discardPendingReply has to settle that first. A command needs a successful connect
 * before it, else openHandle throws.
 */
#include "netmdtransport.h"

#include "hextrace.h"
#include "netmdexchange.h"

#include "logging/betadiagnosticsrecorder.h"

#include <QStringDecoder>

#include <algorithm>
#include <array>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using namespace NetMDExchange;

namespace {

constexpr quint8 toDevice = 0x41;
constexpr quint8 fromDevice = 0xC1;
constexpr quint8 commandRequest = 0x80;
constexpr quint8 pollRequest = 0x01;
constexpr auto controlTimeout = 1000ms;

constexpr int recorderInterface = 0;
constexpr int recorderConfiguration = 1;

// Doubles after every ten polls, up to a limit: polls 0 to 9 give 10 ms, 10 to 19 give 20 ms, and
// from 60 on it stays at 10 ms × 64 = 640 ms. A quick reply is fetched soon, and a long wait needs
// few polls.
std::chrono::milliseconds growingPause(int pollsBefore)
{
    return 10ms * (1 << std::min(pollsBefore / 10, 6));
}

// In USB, index 0 means that the device has no such text, so it isn't asked. An empty answer or
// invalid UTF-8 also gives none, rather than a damaged text.
std::optional<QString> deviceText(UsbHandle &handle, quint8 index)
{
    if (index == 0)
        return {};
    const QByteArray bytes = handle.stringDescriptor(index);
    QStringDecoder decoder(QStringDecoder::Utf8);
    const QString text = decoder(bytes);
    return bytes.isEmpty() || decoder.hasError() ? std::nullopt : std::optional(text);
}

} // namespace

NetMDTransport::NetMDTransport(Usb &usb)
    : m_usb(usb)
{
}

NetMDTransport::~NetMDTransport()
{
    if (m_handle)
        m_handle->releaseInterface(recorderInterface);
}

// Finding and opening

void NetMDTransport::ensureStarted()
{
    if (m_isStarted)
        return;
    if (const int status = m_usb.start(); status != 0)
        throw mapError(status, u"libusb starten"_s, NetMDError::libraryInitialization());
    // Set only after success, so that a failed start is tried again at the next call.
    m_isStarted = true;
    qCInfo(AppLogger::usb, "libusb initialisiert");
}

std::vector<UsbDevice> NetMDTransport::listDevices()
{
    ensureStarted();
    std::vector<UsbDevice> devices;
    if (const int status = m_usb.listDevices(devices); status < 0)
        throw mapError(status, u"Geräteliste lesen"_s);
    return devices;
}

NetMDDiscoverySnapshot NetMDTransport::discoverDevices()
{
    NetMDDiscoverySnapshot snapshot;
    for (const UsbDevice &device : listDevices()) {
        // One unreadable device is left out and the scan goes on with the others.
        if (device.status != 0) {
            qCCritical(AppLogger::usb, "USB-Descriptor konnte nicht gelesen werden: %d", device.status);
            continue;
        }
        USBDeviceDescriptor usb { .vendorID = device.vendorID,
            .productID = device.productID,
            .busNumber = device.busNumber,
            .deviceAddress = device.deviceAddress };
        if (const auto *entry = NetMDDeviceCatalog::entry(usb.vendorID, usb.productID)) {
            std::unique_ptr<UsbHandle> handle;
            // Only devices in the catalogue are opened, and just for their texts. One that refuses
            // to open is listed all the same, with the three texts unset.
            if (m_usb.open(device, handle) == 0 && handle) {
                usb.manufacturer = deviceText(*handle, device.manufacturerIndex);
                usb.product = deviceText(*handle, device.productIndex);
                usb.serialNumber = deviceText(*handle, device.serialNumberIndex);
            }
            snapshot.netMDDevices.push_back({ usb, entry->model.toString(), entry->manufacturer.toString() });
        }
        snapshot.usbDevices.push_back(usb);
    }
    std::ranges::stable_sort(snapshot.usbDevices, {}, &USBDeviceDescriptor::id);
    std::ranges::stable_sort(snapshot.netMDDevices, {}, &NetMDDeviceDescriptor::id);
    qCDebug(AppLogger::usb, "USB-Scan: %zu Geräte, %zu NetMD", snapshot.usbDevices.size(),
        snapshot.netMDDevices.size());
    return snapshot;
}

void NetMDTransport::connect(const NetMDDeviceDescriptor &descriptor)
{
    // Connecting again to the same recorder costs nothing and keeps the open handle; any other ID
    // closes the old connection first.
    if (m_handle && m_connectedID == descriptor.id())
        return;
    disconnect();

    const std::vector<UsbDevice> devices = listDevices();
    // Bus and address are compared too, which tells two recorders of one model apart. A descriptor
    // from an older scan whose address no longer fits ends in deviceDisconnected.
    const auto device = std::ranges::find_if(devices, [&](const UsbDevice &candidate) {
        return candidate.status == 0 && candidate.vendorID == descriptor.usb.vendorID
            && candidate.productID == descriptor.usb.productID
            && candidate.busNumber == descriptor.usb.busNumber
            && candidate.deviceAddress == descriptor.usb.deviceAddress;
    });
    if (device == devices.end())
        throw NetMDError::deviceDisconnected();

    std::unique_ptr<UsbHandle> handle;
    if (const int status = m_usb.open(*device, handle); status != 0 || !handle)
        throw mapError(status, u"Gerät öffnen"_s, NetMDError::deviceOpen());
    int configuration = 0;
    if (const int status = handle->readConfiguration(configuration); status != 0)
        throw mapError(status, u"Konfiguration lesen"_s, NetMDError::configuration());
    // Set only when it differs, because libusb treats setting the active configuration again as a
    // light reset. It has to come before the claim: the configuration can't be changed while an
    // interface is claimed.
    if (configuration != recorderConfiguration) {
        if (const int status = handle->setConfiguration(recorderConfiguration); status != 0)
            throw mapError(status, u"Konfiguration setzen"_s, NetMDError::configuration());
    }
    if (const int status = handle->claimInterface(recorderInterface); status != 0)
        throw mapError(status, u"Interface reservieren"_s, NetMDError::interfaceClaim());

    // The handle becomes a member only after each step has worked. A throw above drops the local
    // one and leaves the transport disconnected.
    m_handle = std::move(handle);
    m_connectedID = descriptor.id();
    qCInfo(AppLogger::netMD, "NetMD verbunden: %s %04X:%04X", qUtf8Printable(descriptor.modelName),
        descriptor.usb.vendorID, descriptor.usb.productID);
    // The last connection may have ended before its reply came.
    discardPendingReply();
    // The wait above may have ended with LostReply, which would make sendFrame refuse each command
    // on the new connection.
    m_owed = Owed::Nothing;
}

void NetMDTransport::disconnect()
{
    // m_owed is left as it is: the next connect reads from it how long to wait for an old reply.
    m_connectedID.clear();
    if (!m_handle)
        return;
    const int status = m_handle->releaseInterface(recorderInterface);
    // A recorder that was unplugged has nothing left to release, so that isn't logged as an error.
    if (status != 0 && status != UsbStatus::noSuchDevice)
        qCCritical(AppLogger::usb, "NetMD-Interface konnte nicht freigegeben werden: %d", status);
    m_handle.reset();
    qCInfo(AppLogger::netMD, "NetMD getrennt");
}

UsbHandle &NetMDTransport::openHandle() const
{
    if (!m_handle)
        throw NetMDError::noDevice();
    return *m_handle;
}

// Commands and replies

QByteArray NetMDTransport::execute(const NetMDCommand &command, const std::stop_token &stop)
{
    return send(command, shortWait, stop);
}

QByteArray NetMDTransport::executeLongRunning(const NetMDCommand &command, const std::stop_token &stop)
{
    return send(command, longWait, stop);
}

QByteArray NetMDTransport::executeInterim(const NetMDCommand &command, const std::stop_token &stop)
{
    Waiting waiting = shortWait;
    // Changes only the local copy. The first reply then settles the command even if it is an
    // interim one; the final one is fetched with readFinalReply.
    waiting.acceptsInterim = true;
    return send(command, waiting, stop);
}

QByteArray NetMDTransport::readFinalReply(const QString &operation, const std::stop_token &stop)
{
    // Throws without a connection, before m_owed is set for a reply that could never come.
    openHandle();
    m_owed = Owed::FinalReply;
    return readReply(operation, longWait, stop);
}

bool NetMDTransport::executeQuietly(const NetMDCommand &command, Patience patience)
{
    // Without this, sendFrame would refuse the command while an earlier reply is waiting or owed.
    // If that reply doesn't come in time, the send below fails and the result is false.
    discardPendingReply();
    try {
        send(command, waitingFor(patience), {});
        return true;
    } catch (const NetMDError &) {
        // Already logged, and the caller has a failure of its own to tell.
        return false;
    }
}

void NetMDTransport::begin(
    const NetMDCommand &begin, const NetMDCommand &end, const std::stop_token &stop, Patience patience)
{
    try {
        send(begin, waitingFor(patience), stop);
    } catch (...) {
        // Without an answer it may well have been done.
        if (m_owed == Owed::FinalReply)
            executeQuietly(end, patience);
        throw;
    }
}

// Takes no stop token, so that what was begun is also ended when the user stops. A failed end is
// sent once more, but the first error is thrown even if the second try works.
void NetMDTransport::finish(const NetMDCommand &end, Patience patience)
{
    try {
        send(end, waitingFor(patience), {});
    } catch (const NetMDError &) {
        executeQuietly(end, patience);
        throw;
    }
}

void NetMDTransport::discardPendingReply()
{
    constexpr auto patience = 10s;
    // With nothing awaited the deadline is now: one poll, and the loop returns. Otherwise it goes
    // on for up to 10 s, also past an interim reply, since that leaves FinalReply owed.
    const Usb::Clock::time_point deadline = m_usb.now() + (isReplyAwaited() ? patience : 0s);
    try {
        while (true) {
            if (const auto pending = poll(); pending && pending->length > 0)
                readPending(*pending, u"discardPendingReply"_s);
            if (!isReplyAwaited())
                return;
            if (m_usb.now() >= deadline)
                break;
            m_usb.sleep(pauseBetweenPolls);
        }
        m_owed = Owed::LostReply;
    } catch (const NetMDError &) {
        // What is wrong with the link shows at the next command.
        m_owed = Owed::Nothing;
    }
}

QByteArray NetMDTransport::send(
    const NetMDCommand &command, const Waiting &waiting, const std::stop_token &stop)
{
    // Checked before anything is sent, so that a stop here leaves the recorder untouched.
    throwIfStopped(stop);
    const qsizetype length = sendFrame(command);
    // Has to follow sendFrame, which sets FinalReply, and precede readReply, which goes by this
    // value.
    if (waiting.acceptsInterim)
        m_owed = Owed::AnyReply;
    note(u"Kommando gesendet: %1 · %2 Bytes"_s.arg(command.logName).arg(length), BetaLogCategory::NetMD,
        BetaLoggingLevel::VerboseUSB);
    return readReply(command.logName, waiting, stop);
}

qsizetype NetMDTransport::sendFrame(const NetMDCommand &command)
{
    UsbHandle &handle = openHandle();
    const QString &name = command.logName;
    // The leading zero byte counts towards the limit: a command of 65,534 bytes makes a frame of
    // 65,535 and just fits the 16-bit length of a control transfer.
    const QByteArray frame = '\0' + command.bytes;
    // Only a title can make a command that long.
    if (frame.size() > 0xFFFF)
        throw NetMDError::invalidTitle(tr("ist länger, als das NetMD-Gerät annimmt"));
    if (const auto pending = poll(); pending && pending->length > 0)
        throw NetMDError::malformedReply(
            tr("Vor „%1“ warteten bereits %2 Antwortbytes").arg(name).arg(pending->length));
    // Its reply would be taken for that to this command.
    if (m_owed != Owed::Nothing)
        throw NetMDError::timeout();

    const int sent = handle.controlWrite(toDevice, commandRequest, frame, controlTimeout);
    if (sent < 0)
        throw mapError(sent, u"NetMD-Kommando %1 senden"_s.arg(name));
    if (sent != frame.size())
        throw NetMDError::malformedReply(tr("Kommando „%1“ wurde nur teilweise übertragen").arg(name));
    // Set only once the whole frame is across; a failed or partial write leaves no new reply owed.
    m_owed = Owed::FinalReply;
    qCDebug(AppLogger::netMDProtocol, "NetMD-Kommando gesendet: %s, %lld Bytes", qUtf8Printable(name),
        qlonglong(frame.size()));
    return frame.size();
}

std::optional<NetMDTransport::PendingReply> NetMDTransport::poll()
{
    std::array<quint8, 4> block {};
    const int count = openHandle().controlRead(fromDevice, pollRequest, block, controlTimeout);
    // A timeout here is no failure yet: the empty result lets readReply count it and try again.
    // Other USB errors throw.
    if (count == UsbStatus::timedOut) {
        qCDebug(AppLogger::netMDProtocol,
            "NetMD-Antwortstatus vorübergehend nicht verfügbar: LIBUSB_ERROR_TIMEOUT (-7)");
        note(u"Vorübergehender Antwortstatus-Timeout: LIBUSB_ERROR_TIMEOUT (-7)"_s, BetaLogCategory::USB);
        return {};
    }
    if (count < 0)
        throw mapError(count, u"NetMD-Antwortstatus lesen"_s);
    if (count != int(block.size()))
        throw NetMDError::malformedReply(tr("Antwortstatus hat %1 statt 4 Bytes").arg(count));
    // The second byte is the request that fetches the reply, the third its length; a length of 0
    // means that nothing is ready.
    return PendingReply { block[1], block[2] };
}

QByteArray NetMDTransport::readPending(const PendingReply &pending, const QString &operation)
{
    // The length comes from a single byte, so 255 is the most that can be announced.
    std::array<quint8, 255> buffer;
    const std::span reply = std::span(buffer).first(pending.length);
    const int count = openHandle().controlRead(fromDevice, pending.request, reply, controlTimeout);
    if (count < 0)
        throw mapError(count, u"NetMD-Antwort für %1 lesen"_s.arg(operation));
    // An interim reply keeps FinalReply owed, unless any reply was enough. The count is tested
    // before front(), as nothing in the buffer is set when no bytes came.
    m_owed = m_owed != Owed::AnyReply && count > 0 && isInterim(reply.front()) ? Owed::FinalReply
                                                                               : Owed::Nothing;
    return QByteArray(reinterpret_cast<const char *>(reply.data()), count);
}

QByteArray NetMDTransport::readReply(
    const QString &operation, const Waiting &waiting, const std::stop_token &stop)
{
    GraceAfterStop grace(stop);
    int timeouts = 0;
    // Timeouts, idle polls and interim replies all use up attempts. When they run out, m_owed
    // stays set, and the next command is refused until the late reply is dealt with.
    for (int polls = 0; polls < waiting.pollAttempts; ++polls) {
        grace.check();
        const std::optional<PendingReply> pending = poll();
        if (!pending) {
            if (++timeouts == waiting.timeoutsInARow)
                throw mapError(UsbStatus::timedOut,
                    u"NetMD-Antwortstatus für %1 nach %2 Versuchen lesen"_s.arg(operation).arg(timeouts));
            m_usb.sleep(pauseBetweenPolls);
            continue;
        }
        // Only timeouts in a row count; any answered poll starts the count anew.
        timeouts = 0;
        if (pending->length == 0) {
            m_usb.sleep(waiting.idleDelay.value_or(growingPause(polls)));
            continue;
        }
        const QByteArray reply = readPending(*pending, operation);
        // Has to come before report and isFinal, which both read the first byte.
        if (reply.isEmpty())
            throw NetMDError::malformedReply(tr("Leere Antwort auf „%1“").arg(operation));
        report(reply, operation);
        // The status byte is cut off, so a reply of one byte returns an empty array, which is a
        // success. An interim reply that isn't accepted leads straight to the next poll.
        if (isFinal(quint8(reply.front()), operation) || waiting.acceptsInterim)
            return reply.sliced(1);
    }
    throw NetMDError::timeout();
}

void NetMDTransport::report(const QByteArray &reply, const QString &operation)
{
    const quint8 status = quint8(reply.front());
    const QString size = QString::number(reply.size());
    qCDebug(AppLogger::netMDProtocol, "Antwort: %s, Status %02X, %s Bytes", qUtf8Printable(operation), status,
        qUtf8Printable(size));
    note(u"Antwort: %1 · Status %2 · %3 Bytes"_s.arg(operation, hexByte(status), size),
        BetaLogCategory::NetMD, BetaLoggingLevel::VerboseUSB);
    if (operation == u"sendTrack")
        note(u"sendTrack Response · 0x%1 · %2 · %3 Bytes"_s.arg(hexByte(status), statusName(status), size));
    traceReply(operation, reply);
}

// Logs and records the error but leaves the throwing to the caller. Refused access, a missing
// device and a timeout win over the preferred error: a claim that fails with accessDenied gives
// permissionDenied, not interfaceClaim.
NetMDError NetMDTransport::mapError(
    int status, const QString &operation, const std::optional<NetMDError> &preferred) const
{
    QString name = m_usb.errorName(status);
    if (name.isEmpty())
        name = u"unknown"_s;
    qCCritical(AppLogger::usb, "%s: %s (%d)", qUtf8Printable(operation), qUtf8Printable(name), status);
    BetaDiagnosticsRecorder::shared().recordUSBError(status, operation, name);
    switch (status) {
    case UsbStatus::accessDenied:
        return NetMDError::permissionDenied();
    case UsbStatus::noSuchDevice:
        return NetMDError::deviceDisconnected();
    case UsbStatus::timedOut:
        return NetMDError::timeout();
    default:
        return preferred.value_or(NetMDError::usb(operation));
    }
}

// "0.123"
QString NetMDTransport::secondsSince(Usb::Clock::time_point time) const
{
    return QString::number(std::chrono::duration<double>(m_usb.now() - time).count(), 'f', 3);
}

} // namespace Orvane
