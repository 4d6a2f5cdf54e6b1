/*
 * Carries out two steps of recording over USB: a single command that enters the secure session,
 * and the bulk transfer of the audio. enterSecureSession sends once, then polls until
 * readSessionReply accepts a final answer or throws, or time runs out. writeBulk sends its data in
 * chunks and measures its patience from the last progress, not from the start. Both take the time
 * from m_usb and heed a stop request, the session wait with a grace period.
 */
#include "netmdexchange.h"
#include "netmdtransport.h"

#include <algorithm>

// The transport's part in recording: entering the session, and sending the audio.
namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using namespace NetMDExchange;

void NetMDTransport::enterSecureSession(const std::stop_token &stop)
{
    constexpr auto patience = 15s;
    throwIfStopped(stop);
    const NetMDCommand command = NetMDSecureCommand::enterSession();
    const qsizetype length = sendFrame(command);
    const Usb::Clock::time_point startedAt = m_usb.now();
    note(u"Secure Session · enter gesendet · einmalig · %1 Bytes"_s.arg(length), BetaLogCategory::NetMD,
        BetaLoggingLevel::VerboseUSB);

    // The command is out by now, so a stop no longer ends the wait at once: 30 more polls, about
    // three seconds at 100 ms each, may still fetch the answer.
    GraceAfterStop grace(stop);
    for (int attempt = 1; m_usb.now() < startedAt + patience; ++attempt) {
        grace.check();
        if (const auto pending = poll(); pending && pending->length > 0) {
            // An interim reply gives false and polling goes on. It doesn't extend the deadline,
            // which counts from the sending.
            if (readSessionReply(*pending, startedAt, false))
                return;
        } else if (attempt == 1 || attempt % 5 == 0) {
            note(u"Secure Session · warte auf Antwort · Versuch %1 · %2 s"_s.arg(attempt).arg(
                secondsSince(startedAt)));
        }
        m_usb.sleep(pauseBetweenPolls);
    }

    // A reply may have arrived during the last pause, so one more poll follows the deadline. An
    // interim status now ends in the timeout.
    note(u"Secure Session · finaler Late-Response-Check · %1 s"_s.arg(secondsSince(startedAt)));
    m_usb.sleep(pauseBetweenPolls);
    const auto pending = poll();
    if (pending && pending->length > 0 && readSessionReply(*pending, startedAt, true))
        return;
    note(u"Secure Session · endgültiger Timeout · keine gültige Antwort nach %1 s"_s.arg(
        secondsSince(startedAt)));
    throw mapError(UsbStatus::timedOut, u"NetMD-Antwortstatus für %1 lesen"_s.arg(command.logName));
}

// False while the recorder is still at work.
bool NetMDTransport::readSessionReply(
    const PendingReply &pending, Usb::Clock::time_point startedAt, bool isLate)
{
    constexpr int expectedLength = 12;
    const NetMDCommand command = NetMDSecureCommand::enterSession();
    const auto checkLength = [](qsizetype length) {
        if (length != expectedLength)
            throw NetMDError::malformedReply(
                tr("enterSecureSession-Antwort hat %1 statt %2 Bytes").arg(length).arg(expectedLength));
    };
    // Checked twice: the announced length before anything is read, and the bytes really received
    // afterwards. front(), sliced() and back() below rely on the second check.
    checkLength(pending.length);
    const QByteArray reply = readPending(pending, command.logName);
    checkLength(reply.size());
    const quint8 status = quint8(reply.front());
    qCDebug(AppLogger::netMDProtocol, "Antwort: %s, Status %02X, %d Bytes", qUtf8Printable(command.logName),
        status, expectedLength);

    // All but the status in front and the last byte, which is the outcome.
    if (reply.sliced(1, expectedLength - 2) != command.bytes.chopped(1)) {
        note(u"Secure Session · Antwort nicht zugeordnet · 12 Bytes · Header ungültig"_s);
        throw NetMDError::malformedReply(tr("enterSecureSession-Antwort besitzt einen ungültigen Header"));
    }
    note(u"Secure Session · %1Antwort erkannt · 12 Bytes · Status %2 %3"_s.arg(
        isLate ? u"verspätete "_s : QString(), hexByte(status), statusName(status)));
    // The header was compared before this, so even a refusal counts as malformed when its header
    // is foreign. The last byte is judged only after success; in an interim reply it is ignored.
    if (!isFinal(status, command.logName))
        return false;
    if (reply.back() != 0)
        throw NetMDError::malformedReply(tr("enterSecureSession-SUCCESS besitzt einen ungültigen Payload"));
    note(u"Secure Session · Antwort validiert · gestartet nach %1 s"_s.arg(secondsSince(startedAt)));
    return true;
}

void NetMDTransport::writeBulk(
    const QByteArray &data, int trackNumber, const UploadProgress &progress, const std::stop_token &stop)
{
    using std::chrono::milliseconds;
    constexpr quint8 audioEndpoint = 0x02;
    constexpr qsizetype largestChunk = 65536;
    constexpr milliseconds longestCall = 120s;
    constexpr milliseconds patience = 180s;
    const QString operation = u"Audiodaten übertragen"_s;
    const qsizetype total = data.size();
    const auto log = [](const QString &text) { note(text, BetaLogCategory::Transfer); };

    UsbHandle &handle = openHandle();
    log(u"Bulk-Upload gestartet · Track %1 · Gesamt %2 Bytes"_s.arg(trackNumber).arg(total));
    qsizetype offset = 0;
    Usb::Clock::time_point lastProgress = m_usb.now();
    while (offset < total) {
        throwIfStopped(stop);
        const QByteArrayView chunk
            = QByteArrayView(data).sliced(offset, std::min(largestChunk, total - offset));
        // What is left of the 180 s since the last progress also limits the call: after 100 s
        // without any, it gets 80 s instead of 120 s. The check below keeps a zero from being
        // passed as a timeout, which in libusb means no limit.
        const auto left = patience - std::chrono::duration_cast<milliseconds>(m_usb.now() - lastProgress);
        if (left <= 0ms)
            throw mapError(UsbStatus::timedOut, operation);

        int reported = 0;
        const int status
            = handle.bulkWrite(audioEndpoint, chunk, reported, std::min(left, longestCall), stop);
        // Kept within the chunk, so that offset can't pass total whatever the call reports.
        const qsizetype sent = std::clamp<qsizetype>(reported, 0, chunk.size());
        const QString place = u"Track %1 · Offset %2/%3 · angefordert %4 · übertragen %5 · libusb %6 · "
                              "letzter Fortschritt vor %7 s"_s.arg(trackNumber)
                                  .arg(offset)
                                  .arg(total)
                                  .arg(chunk.size())
                                  .arg(sent)
                                  .arg(status)
                                  .arg(secondsSince(lastProgress));
        // A timeout isn't a failure in itself, as part of the chunk may have gone out. If 16384 of
        // 65536 bytes did, offset moves by 16384 and the next chunk starts there.
        if (status == UsbStatus::timedOut)
            log(u"Bulk-Upload Timeout · "_s + place);
        else if (status != 0) {
            // bulkWrite gets the stop token too, so an error after a stop request is reported as
            // the stop.
            throwIfStopped(stop);
            throw mapError(status, operation);
        } else if (sent == 0)
            throw NetMDError::malformedReply(tr("USB-Bulktransfer hat keine Daten übertragen"));

        if (sent > 0) {
            offset += sent;
            lastProgress = m_usb.now();
            if (progress)
                progress(offset, total);
            if (status == UsbStatus::timedOut)
                log(u"Bulk-Upload fortgesetzt · Track %1 · neuer Offset %2/%3"_s.arg(trackNumber)
                        .arg(offset)
                        .arg(total));
        } else if (m_usb.now() - lastProgress >= patience) {
            // Reached only after a timeout that sent nothing; success without data has already
            // thrown.
            throw mapError(UsbStatus::timedOut, operation);
        } else {
            log(u"Bulk-Upload wartet · "_s + place);
        }
    }
    log(u"Bulk-Upload abgeschlossen · Track %1 · %2/%3 Bytes"_s.arg(trackNumber).arg(offset).arg(total));
}

} // namespace Orvane
