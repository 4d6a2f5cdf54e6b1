/*
 * Talks to one printer over libusb: opens it, claims its interface, sends commands in pieces and
 * gathers status reports. The constructor has to get through open, configure and claim, in that
 * order, before anything can be sent. Failed calls mostly end in throwPrinterUsbError(), which
 * logs them and picks the exception. Both requestStatus() and waitForPrintCompletion() build on
 * receiveStatus(), whose half-received bytes stay in m_received between calls. The stop token is
 * looked at before each bulk transfer and after a failed one.
 */
#include "brotherql560connection.h"

#include "labelprinterror.h"

#include "base/formats.h"

#include <algorithm>
#include <array>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

constexpr int printerConfiguration = 1;
constexpr int printerInterface = 0;
constexpr quint8 bulkInEndpoint = 0x81;
constexpr quint8 bulkOutEndpoint = 0x02;

constexpr qsizetype largestTransfer = 65536;
constexpr auto transferTimeout = 5000ms;
constexpr auto statusReceiveTimeout = 2000ms;
// Reads are kept short, so that the loop looks at the stop token and the deadline about five times
// a second.
constexpr auto statusReadSlice = 200ms;
constexpr int mostStatusReplies = 8;
constexpr auto completionTimeout = 1000ms;
// With completionTimeout this makes at most about 90 seconds of waiting for a page.
constexpr int completionAttempts = 90;

QString nativeName(const Usb &usb, int code)
{
    const QString name = usb.errorName(code);
    return name.isEmpty() ? u"LIBUSB_ERROR_UNKNOWN"_s : name;
}

} // namespace

void throwPrinterUsbError(
    const Usb &usb, const PrintLog &log, int code, const QString &operation, PrinterUsbStage stage)
{
    const QString name = nativeName(usb, code);
    qCCritical(AppLogger::usb, "%s: %s (%d)", qUtf8Printable(operation), qUtf8Printable(name), code);
    log.usb(u"%1 · %2 (%3)"_s.arg(operation, name).arg(code));
    log.hardwareError(operation, code, name);
    // These two codes outrank the stage: a busy interface is told as a busy device, not as a
    // failed claim.
    if (code == UsbStatus::accessDenied)
        throw LabelPrintError::permissionDenied(operation, code, name);
    if (code == UsbStatus::busy)
        throw LabelPrintError::deviceBusy(operation, code, name);
    switch (stage) {
    case PrinterUsbStage::Open:
        throw LabelPrintError::deviceOpenFailed(operation, code, name);
    case PrinterUsbStage::Claim:
        throw LabelPrintError::interfaceClaimFailed(code, name);
    case PrinterUsbStage::Transfer:
        break;
    }
    throw LabelPrintError::usbTransferFailed(code, name);
}

void BrotherQL560Connection::fail(int code, const QString &operation, PrinterUsbStage stage) const
{
    throwPrinterUsbError(m_usb, m_log, code, operation, stage);
}

// If a step throws, the destructor doesn't run, as the object was never complete. m_handle alone
// is destroyed then, and no release of an unclaimed interface is tried.
BrotherQL560Connection::BrotherQL560Connection(
    Usb &usb, const UsbDevice &device, const PrintLog &log, std::stop_token stop)
    : m_usb(usb)
    , m_log(log)
    , m_stop(std::move(stop))
{
    m_log.usb(u"open · 04F9:2027"_s);
    // A status of 0 without a handle counts as a failure too, so that m_handle can be used
    // unchecked from here on.
    if (const int status = m_usb.open(device, m_handle); status != 0 || !m_handle)
        fail(status, u"Brother QL-560 öffnen"_s, PrinterUsbStage::Open);
    m_log.usb(u"open OK"_s);
    // Must come before the claim: libusb refuses to change the configuration while an interface is
    // claimed.
    configure();
    m_log.usb(u"Interface 0 · Endpoint OUT 0x02 · Endpoint IN 0x81"_s);
    if (const int status = m_handle->claimInterface(printerInterface); status != 0)
        fail(status, u"USB-Interface 0 reservieren"_s, PrinterUsbStage::Claim);
    m_log.usb(u"Interface 0 claim OK"_s);
    qCInfo(AppLogger::usb, "Brother QL-560 direkt verbunden: 04F9:2027 · Bus %hhu · Adresse %hhu",
        device.busNumber, device.deviceAddress);
}

void BrotherQL560Connection::configure()
{
    int configuration = 0;
    if (const int status = m_handle->readConfiguration(configuration); status != 0)
        fail(status, u"USB-Konfiguration lesen"_s, PrinterUsbStage::Open);
    m_log.usb(u"Configuration gelesen · %1"_s.arg(configuration));
    // In libusb, setting the active configuration again resets the device's state, so it is left
    // alone.
    if (configuration == printerConfiguration)
        return;
    if (const int status = m_handle->setConfiguration(printerConfiguration); status != 0)
        fail(status, u"USB-Konfiguration 1 setzen"_s, PrinterUsbStage::Open);
    m_log.usb(u"Configuration 1 gesetzt · OK"_s);
}

// An exception mustn't leave a destructor, so a failed release is only logged and the handle is
// closed all the same.
BrotherQL560Connection::~BrotherQL560Connection()
{
    if (const int status = m_handle->releaseInterface(printerInterface); status == 0) {
        m_log.usb(u"Interface 0 release OK"_s);
    } else {
        const QString name = nativeName(m_usb, status);
        qCCritical(
            AppLogger::usb, "Brother QL-560 Interface 0 freigeben: %s (%d)", qUtf8Printable(name), status);
        m_log.hardwareError(u"Interface 0 release"_s, status, name);
    }
    // Closed by hand, so that the log line after it is true when it is written.
    m_handle.reset();
    m_log.usb(u"Device Handle geschlossen · Cleanup abgeschlossen"_s);
}

void BrotherQL560Connection::send(const QByteArray &bytes, const QString &command)
{
    const QString description
        = u"Raw Command · %1 · Endpoint 0x02 · %2 Bytes · "_s.arg(command).arg(bytes.size());
    const QString header = bytes.isEmpty()
        ? QString()
        : u" · Header "_s + hexText(bytes.first(std::min(bytes.size(), qsizetype(16))));
    m_log.printer(description + u"Start"_s + header, BetaLoggingLevel::ReproduceProblem);
    qsizetype offset = 0;
    while (offset < bytes.size()) {
        throwIfStopped(m_stop);
        // Of 100000 bytes the first pass offers 65536 and, if all are taken, the second 34464.
        // After a short write the next pass starts at the first byte not sent.
        const QByteArrayView rest = QByteArrayView(bytes).sliced(offset);
        int sent = 0;
        const int status = m_handle->bulkWrite(bulkOutEndpoint,
            rest.first(std::min(rest.size(), largestTransfer)), sent, transferTimeout, m_stop);
        offset += sent;
        if (sent > 0)
            m_log.usb(u"Bulk OUT · Endpoint 0x02 · %1/%2 Bytes · OK"_s.arg(offset).arg(bytes.size()));
        if (status != 0) {
            // A stop can break the transfer off with an error code as well, so it is ruled out
            // before the code is reported as a fault.
            throwIfStopped(m_stop);
            fail(status, command + u" übertragen"_s, PrinterUsbStage::Transfer);
        }
        // Success without progress would otherwise repeat the same transfer forever.
        if (sent == 0) {
            m_log.hardwareError(command + u" · keine Daten übertragen"_s, 0, u"NO_DATA"_s);
            throw LabelPrintError::usbTransferFailed(0, u"keine Daten übertragen"_s);
        }
    }
    m_log.printer(description + u"OK"_s + header, BetaLoggingLevel::ReproduceProblem);
}

std::optional<PrinterStatus> BrotherQL560Connection::receiveStatus(std::chrono::milliseconds timeout)
{
    const Usb::Clock::time_point deadline = m_usb.now() + timeout;
    for (int read = 1; m_received.size() < PrinterStatus::size; ++read) {
        throwIfStopped(m_stop);
        // Rounded up, so that 0.4 ms left count as 1 ms and not as a deadline already passed. A
        // timeout of 0 is never passed on; libusb would take it as unlimited.
        const auto remaining = std::chrono::ceil<std::chrono::milliseconds>(deadline - m_usb.now());
        if (remaining <= 0ms) {
            m_log.usb(u"Bulk IN Timeout · Status %1/32 Bytes nach %2 ms"_s.arg(m_received.size())
                          .arg(timeout.count()));
            return {};
        }
        std::array<quint8, PrinterStatus::size> piece {};
        // Asks for the missing bytes only: with 20 of 32 there, 12 more. So m_received can't grow
        // past one report.
        const std::span wanted = std::span(piece).first(size_t(PrinterStatus::size - m_received.size()));
        int received = 0;
        const int status = m_handle->bulkRead(bulkInEndpoint, wanted, received,
            std::min<std::chrono::milliseconds>(remaining, statusReadSlice), m_stop);
        // Also what came before the time was over.
        m_received.append(
            reinterpret_cast<const char *>(piece.data()), std::clamp(received, 0, int(wanted.size())));
        // A timeout is only the end of one slice; the deadline above decides when to give up.
        if (status != 0 && status != UsbStatus::timedOut) {
            throwIfStopped(m_stop);
            fail(status, u"Druckerstatus lesen"_s, PrinterUsbStage::Transfer);
        }
        m_log.printer(u"Status Read #%1 · %2/%3 Bytes · %4 · gesamt %5/32"_s.arg(read)
                          .arg(received)
                          .arg(wanted.size())
                          .arg(status == 0 ? u"SUCCESS"_s : u"LIBUSB_ERROR_TIMEOUT"_s)
                          .arg(m_received.size()),
            BetaLoggingLevel::ReproduceProblem);
        // An empty success may return at once, so the pause keeps the loop from spinning.
        if (status == 0 && received == 0)
            m_usb.sleep(10ms);
    }

    // Emptied before the report is checked, so that a malformed one doesn't remain for the next
    // call.
    const QByteArray bytes = std::exchange(m_received, {});
    m_log.usb(u"Bulk IN · Endpoint 0x81 · 32/32 Bytes · OK"_s);
    m_log.printer(u"Status komplett · 32 Bytes"_s);
    m_log.printer(u"Status Raw · "_s + hexText(bytes), BetaLoggingLevel::ReproduceProblem);
    try {
        return PrinterStatus(bytes);
    } catch (const LabelPrintError &) {
        m_log.hardwareError(u"Statusvalidierung fehlgeschlagen · Header "_s + hexText(bytes.first(5)));
        throw;
    }
}

PrinterStatus BrotherQL560Connection::requestStatus()
{
    send("\x1B\x69\x53"_ba, u"Status Request"_s);
    m_log.printer(u"Status Request · OUT · 3 Bytes"_s);
    // Each of up to eight complete reports may take two seconds to arrive. One that is no reply is
    // dropped, but a fault in it still throws.
    for (int reply = 0; reply < mostStatusReplies; ++reply) {
        const std::optional<PrinterStatus> status = receiveStatus(statusReceiveTimeout);
        if (!status)
            fail(UsbStatus::timedOut, u"Druckerstatus unvollständig (%1/32 Bytes)"_s.arg(m_received.size()),
                PrinterUsbStage::Transfer);
        m_log.printer(u"Status Response · "_s + status->logText());
        status->throwIfFaulty();
        // A page's late report is no answer.
        if (status->statusType == PrinterStatus::Reply)
            return *status;
    }
    m_log.hardwareError(u"Ungültige Statusantwort"_s);
    throw LabelPrintError::invalidStatus();
}

void BrotherQL560Connection::waitForPrintCompletion()
{
    // Nothing is asked here; it only listens for what the printer reports by itself. Each timeout
    // and each report of another type uses up one attempt, so many such reports shorten the wait.
    for (int attempt = 0; attempt < completionAttempts; ++attempt) {
        const std::optional<PrinterStatus> status = receiveStatus(completionTimeout);
        if (!status) {
            m_log.usb(u"Bulk IN Timeout · Statusabfrage wird fortgesetzt"_s, BetaLoggingLevel::VerboseUSB);
            continue;
        }
        m_log.printer(u"Printer-Status · "_s + status->logText(), BetaLoggingLevel::VerboseUSB);
        status->throwIfFaulty();
        if (status->statusType == PrinterStatus::PrintingCompleted) {
            m_log.printer(u"Finaler Printer-Status · Typ 0x01 · Fehler 0x00/0x00"_s);
            return;
        }
    }
    m_log.hardwareError(u"Druckabschluss Timeout"_s);
    throw LabelPrintError::printTimedOut();
}

} // namespace Orvane
