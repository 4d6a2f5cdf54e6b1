/*
 * Finds the printers on the USB bus and prints jobs on one of them. libusb is started on first
 * use, and both discover() and print() list the devices afresh. print() then keeps one connection
 * for the whole run and takes the pages one by one: ask for the status, compare the medium, send
 * header and raster data together, wait for completion. A failure throws and ends the run, and the
 * connection's destructor releases the printer.
 */
#include "brotherql560transport.h"

#include "brotherql560connection.h"
#include "labelprinterror.h"

#include <QtEndian>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

bool isPrinter(const UsbDevice &device)
{
    // A device whose status isn't 0 is passed over, whatever its IDs say.
    return device.status == 0 && device.vendorID == 0x04F9 && device.productID == 0x2027;
}

// 0 or a negative number still prints one label. The total and the page loop in print() both count
// by this rule; if they differed, the last page wouldn't be recognised.
int copiesOf(const BrotherQL560RasterJob &job) { return std::max(job.copies, 1); }

quint8 mediaType(const BrotherQL560RasterJob &job)
{
    return job.isContinuous ? PrinterStatus::ContinuousTape : PrinterStatus::DieCutLabels;
}

// Kind, width and length must all match exactly, the length also for continuous tape.
void requireMedium(const PrinterStatus &status, const BrotherQL560RasterJob &job)
{
    if (status.mediaType == mediaType(job) && status.mediaWidthMM == job.mediaWidthMM
        && status.mediaLengthMM == job.mediaLengthMM)
        return;
    throw LabelPrintError::incompatibleLoadedMedium(
        PrinterStatus::mediumDescription(mediaType(job), job.mediaWidthMM, job.mediaLengthMM),
        status.medium());
}

QByteArray pageHeader(const BrotherQL560RasterJob &job, bool isStartingPage)
{
    QByteArray lineCount(4, '\0');
    // Low byte first: 300 lines become 2C 01 00 00.
    qToLittleEndian(job.rasterLineCount, lineCount.data());
    // What is printed on: kind and measures of the medium count, and the printer may recover by itself.
    QByteArray header = "\x1B\x69\x7A\x8E"_ba;
    header += char(mediaType(job));
    header += char(job.mediaWidthMM);
    header += char(job.mediaLengthMM);
    header += lineCount;
    // 0 marks the first page of the run, 1 each later one, further copies of the same job
    // included.
    header += isStartingPage ? '\x00' : '\x01';
    header += '\0';
    // Cut by itself, after each label, fully and without chaining.
    header += "\x1B\x69\x4D\x40\x1B\x69\x41\x01\x1B\x69\x4B\x08"_ba;
    // The margin in dots; die-cut labels have none.
    header += "\x1B\x69\x64"_ba;
    // Two bytes, the low one first: 0x23 0x00 is 35 dots.
    header += job.isContinuous ? '\x23' : '\x00';
    header += '\0';
    return header;
}

} // namespace

void BrotherQL560USBTransport::ensureStarted(const PrintLog &log)
{
    if (m_isStarted)
        return;
    if (const int status = m_usb.start(); status != 0)
        throwPrinterUsbError(m_usb, log, status, u"libusb initialisieren"_s, PrinterUsbStage::Open);
    // Set only after success, so that the next call tries again after a failure.
    m_isStarted = true;
    log.usb(u"libusb initialisiert"_s);
}

std::vector<UsbDevice> BrotherQL560USBTransport::listDevices(const PrintLog &log)
{
    std::vector<UsbDevice> devices;
    // Results above 0 are no error here, unlike with start().
    if (const int status = m_usb.listDevices(devices); status < 0)
        throwPrinterUsbError(m_usb, log, status, u"USB-Geräteliste lesen"_s, PrinterUsbStage::Transfer);
    return devices;
}

std::vector<BrotherQL560USBDevice> BrotherQL560USBTransport::discover(const QString &sessionID)
{
    const PrintLog log(sessionID);
    ensureStarted(log);
    log.usb(u"USB Enumeration gestartet"_s);
    const std::vector<UsbDevice> devices = listDevices(log);
    log.usb(u"USB Enumeration · %1 Gerät(e)"_s.arg(devices.size()), BetaLoggingLevel::VerboseUSB);
    std::vector<BrotherQL560USBDevice> printers;
    for (const UsbDevice &device : devices) {
        if (!isPrinter(device))
            continue;
        printers.push_back({ device.busNumber, device.deviceAddress });
        log.printer(
            u"QL-560 gefunden · 04F9:2027 · Brother QL-560 · Bus %1 · Adresse %2"_s.arg(device.busNumber)
                .arg(device.deviceAddress));
    }
    qCInfo(AppLogger::usb, "Brother QL-560 USB-Scan: %zu Gerät(e) mit 04F9:2027", printers.size());
    log.usb(u"USB Enumeration beendet · %1 QL-560"_s.arg(printers.size()));
    // Sorted by id, so that the order doesn't hang on how the bus was listed.
    std::ranges::stable_sort(printers, {}, &BrotherQL560USBDevice::id);
    return printers;
}

void BrotherQL560USBTransport::print(const std::vector<BrotherQL560RasterJob> &jobs,
    const BrotherQL560USBDevice &printer, const std::stop_token &stop)
{
    // Has to come first, as the log's session is taken from the first job.
    if (jobs.empty())
        return;
    const PrintLog log(jobs.front().diagnosticSessionID);
    // Counts pages, not jobs: two copies of one job and one of another make 3.
    int total = 0;
    for (const BrotherQL560RasterJob &job : jobs)
        total += copiesOf(job);
    log.printer(
        u"Druckauftrag gestartet · %1 Label · Auto-Cut EIN · Vollschnitt · Schnittintervall 1 · Half-Cut AUS · Chain Print AUS"_s
            .arg(total));
    for (const BrotherQL560RasterJob &job : jobs)
        log.printer(u"Rasterjob · %1 × %2 px · %2 rows · %3 Bytes"_s.arg(job.rasterWidthDots)
                        .arg(job.rasterLineCount)
                        .arg(job.rasterData.size()));

    ensureStarted(log);
    log.usb(u"USB Enumeration für Druckauftrag gestartet"_s);
    const std::vector<UsbDevice> devices = listDevices(log);
    // Bus and address name the printer. One that was plugged in again since discover() may have
    // got another address and then isn't found.
    const auto device = std::ranges::find_if(devices, [&](const UsbDevice &candidate) {
        return isPrinter(candidate) && candidate.busNumber == printer.busNumber
            && candidate.deviceAddress == printer.deviceAddress;
    });
    if (device == devices.end()) {
        log.hardwareError(u"QL-560 nicht gefunden"_s);
        throw LabelPrintError::printerNotFound();
    }
    log.printer(u"QL-560 gefunden · 04F9:2027 · Brother QL-560"_s);
    BetaDiagnosticsRecorder::shared().recordPrinter(
        log.sessionID(), device->busNumber, device->deviceAddress);

    // Lives to the end of the function, so the interface is released also when the loop throws.
    BrotherQL560Connection connection(m_usb, *device, log, stop);
    // The zeros end whatever a print that broke off has left half said.
    connection.send(QByteArray(200, '\0') + "\x1B\x40", u"Initialisierung"_s);
    int page = 0;
    for (const BrotherQL560RasterJob &job : jobs) {
        for (int copy = 0; copy < copiesOf(job); ++copy) {
            // Asked before each page, since the roll may be changed in between. A fault or a wrong
            // medium throws before the page's raster data goes out.
            const PrinterStatus status = connection.requestStatus();
            requireMedium(status, job);
            // page runs on across all jobs: with copies of 2 and 1, pages 1 and 2 end in 0x0C, and
            // page 3, which equals total, in 0x1A.
            const bool isFirst = ++page == 1;
            const bool isLast = page == total;
            if (isFirst)
                log.printer(u"DK-Medium erkannt · %1 · Breite %2 mm · Länge %3 mm"_s.arg(status.medium())
                                .arg(status.mediaWidthMM)
                                .arg(status.mediaLengthMM));
            log.printer(
                u"Cut-Konfiguration · Auto-Cut EIN · Vollschnitt · Intervall 1 · Half-Cut AUS · Chain Print AUS"_s);
            connection.send(pageHeader(job, isFirst) + job.rasterData + (isLast ? '\x1A' : '\x0C'),
                u"Rasterjob %1/%2"_s.arg(page).arg(total));
            log.printer(
                isLast ? u"Print-Command mit Feed/Cut gesendet"_s : u"Print-Command mit Feed gesendet"_s);
            // The next page's status request has to wait for this report, or it would read the
            // completion in place of its answer.
            connection.waitForPrintCompletion();
        }
    }
    qCInfo(AppLogger::usb, "Brother QL-560 Druckauftrag abgeschlossen: %d Label", total);
    log.printer(u"Finaler Printer-Status · Druckauftrag abgeschlossen · %1 Label"_s.arg(total));
}

} // namespace Orvane
