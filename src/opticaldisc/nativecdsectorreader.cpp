/*
 * Speaks to a CD drive in SCSI commands and turns the replies into a table of contents, title
 * packs or samples. Reads go through send(), which repeats a command while the drive spins up or
 * reports events. isCarriedOut() throws when the transport failed and returns false when the sense
 * bytes must explain the outcome; errorOf() turns those into an exception. hasMedium() talks to
 * the handle directly and so doesn't wait for a spin-up. The free functions at the end repeat
 * whole requests, on top of what send() repeats by itself.
 */
#include "nativecdsectorreader.h"

#include "tableofcontents.h"

#include <QtEndian>

#include <algorithm>
#include <array>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

// A drive tries long before it gives up a scratched sector.
constexpr auto commandTimeout = 30s;
constexpr auto spinUpLimit = 30s;
// Sixty of these pauses fill spinUpLimit; send() adds up the pauses, not the time its commands
// take.
constexpr auto spinUpPause = 500ms;
constexpr auto retryPause = 250ms;
// A drive tells of what happened to it, one thing at a time, in place of carrying out a command.
constexpr int attentionLimit = 3;

constexpr quint8 testUnitReady = 0x00;
constexpr quint8 readTocPmaAtip = 0x43;
constexpr quint8 readCD = 0xBE;

// What a drive says of a command that didn't go well.
struct Sense
{
    enum Key { RecoveredError = 1, NotReady = 2, IllegalRequest = 5, UnitAttention = 6 };

    int key = 0;
    int code = 0;
    int qualifier = 0;

    explicit Sense(const QByteArray &bytes)
    {
        // Bytes past the end count as 0, so empty sense data gives key 0, which errorOf() reports
        // as commandFailed.
        const auto byte
            = [&bytes](qsizetype place) { return place < bytes.size() ? quint8(bytes[place]) : 0; };
        // Sense data has two layouts, told apart by the first byte without its top bit. 0xF0
        // becomes 0x70, the fixed layout: key in byte 2, code in byte 12, qualifier in byte 13.
        // From 0x72 on they are in bytes 1, 2 and 3. The key is only the lower half of its byte.
        const bool hasDescriptors = (byte(0) & 0x7F) >= 0x72;
        key = byte(hasDescriptors ? 1 : 2) & 0x0F;
        code = byte(hasDescriptors ? 2 : 12);
        qualifier = byte(hasDescriptors ? 3 : 13);
    }

    bool isGettingReady() const { return key == NotReady && code == 0x04; }
    bool isMissingMedium() const { return key == NotReady && code == 0x3A; }
    bool isMediumChange() const { return key == UnitAttention && code == 0x28; }

    QString text() const { return QString::asprintf("sense %02X/%02X/%02X", key, code, qualifier); }
};

NativeCDSectorReaderError errorOf(const Sense &sense)
{
    if (sense.isMissingMedium())
        return NativeCDSectorReaderError::noMedium(sense.text());
    // send() comes here with this sense only after its spin-up limit is used up, hence a timeout.
    if (sense.isGettingReady())
        return NativeCDSectorReaderError::timeout(sense.text());
    if (sense.key == Sense::IllegalRequest)
        return NativeCDSectorReaderError::commandRefused(sense.text());
    return NativeCDSectorReaderError::commandFailed(sense.text());
}

// Throws what kept the command from being carried out; returns false when the drive has something to say of
// it.
bool isCarriedOut(const ScsiReply &reply)
{
    enum HostStatus { NoConnection = 1, TimeOut = 3, BadTarget = 4 };
    enum DriverStatus { DriverTimeOut = 6, HasSense = 8 };
    enum Status { Good = 0x00, CheckCondition = 0x02, Busy = 0x08, ReservationConflict = 0x18 };

    if (reply.systemError != 0)
        throw NativeCDSectorReaderError::fromSystem(reply.systemError);
    // Only the lower four bits tell the driver's state: 0x28 becomes 8, HasSense.
    const int driverStatus = reply.driverStatus & 0x0F;
    const QString detail = QString::asprintf("status 0x%02X host 0x%02X driver 0x%02X",
        unsigned(reply.status), unsigned(reply.hostStatus), unsigned(reply.driverStatus));
    if (reply.hostStatus == TimeOut || driverStatus == DriverTimeOut)
        throw NativeCDSectorReaderError::timeout(detail);
    if (reply.hostStatus == NoConnection || reply.hostStatus == BadTarget)
        throw NativeCDSectorReaderError::noMedium(detail);
    if (reply.status == Busy || reply.status == ReservationConflict)
        throw NativeCDSectorReaderError::deviceBusy(detail);
    // Comes after the host and driver checks: a command that timed out on the way is a timeout,
    // whatever its status byte says.
    if (reply.status == CheckCondition)
        return false;
    // HasSense alone is no failure; it only says that sense bytes came along.
    if (reply.status != Good || reply.hostStatus != 0 || (driverStatus != 0 && driverStatus != HasSense))
        throw NativeCDSectorReaderError::commandFailed(detail);
    return true;
}

// Returns how many tries failed before one went well.
template <class Work, class OnFailure>
int retry(Scsi &scsi, const std::stop_token &stop, const Work &work, const OnFailure &onFailure)
{
    // Two failures followed by a success return 2. The third failure leaves through the throw,
    // without another pause, but onFailure has heard of it by then. Exceptions of other types end
    // the loop at once and unreported.
    for (int attempt = 1;; ++attempt) {
        try {
            work();
            return attempt - 1;
        } catch (const NativeCDSectorReaderError &error) {
            onFailure(attempt, error);
            // Another disc's sectors would read well.
            if (attempt == readAttempts || error.kind() == NativeCDSectorReaderError::DiscChanged)
                throw;
        }
        scsi.sleep(retryPause, stop);
    }
}

} // namespace

std::vector<NativeOpticalDrive> availableDrives(Scsi &scsi)
{
    std::vector<NativeOpticalDrive> drives = scsi.listDrives();
    for (NativeOpticalDrive &drive : drives) {
        try {
            // The reader is a temporary, so the drive is closed again before the next one is
            // opened. If opening or asking throws, the value from listDrives() stays.
            drive.hasMedium = NativeCDSectorReader(scsi, drive.path).hasMedium();
        } catch (const NativeCDSectorReaderError &) {
            // What the system said must do.
        }
    }
    // Stable, so that drives keep the system's order within both groups: with discs in sr1 and sr2
    // only, the result is sr1, sr2, sr0. An unknown state sorts as empty.
    std::ranges::stable_partition(
        drives, [](const NativeOpticalDrive &drive) { return drive.hasMedium.value_or(false); });
    return drives;
}

NativeCDSectorReader::NativeCDSectorReader(Scsi &scsi, const QString &path)
    : m_scsi(scsi)
{
    if (const int systemError = scsi.open(path, m_handle); systemError != 0)
        throw NativeCDSectorReaderError::fromSystem(systemError);
}

bool NativeCDSectorReader::hasMedium()
{
    for (int attentions = 0;; ++attentions) {
        const ScsiReply reply = m_handle->send(std::array<quint8, 6> { testUnitReady }, {}, commandTimeout);
        if (isCarriedOut(reply))
            return true;
        const Sense sense(reply.sense);
        // Up to three attentions are passed over by asking again; a fourth ends the loop. Whatever
        // then isn't "no medium" counts as a disc, which is how a drive that is still spinning up
        // yields true.
        if (sense.key != Sense::UnitAttention || attentions == attentionLimit)
            return !sense.isMissingMedium();
    }
}

DiscTableOfContents NativeCDSectorReader::readTOC(const std::stop_token &stop)
{
    QByteArray reply(4096, '\0');
    std::array<quint8, 10> command { readTocPmaAtip, 0x02, 0x02 };
    // Bytes 7 and 8 carry the room for the reply, high byte first: 4096 goes out as 0x10 0x00.
    // Only the delivered part is parsed, since the rest of the buffer is still filler.
    qToBigEndian(quint16(reply.size()), &command[7]);
    const qsizetype delivered = send(command, reply, stop);
    return parseTableOfContents(QByteArrayView(reply).first(delivered));
}

void NativeCDSectorReader::requireDisc(const DiscTableOfContents &expected, const std::stop_token &stop)
{
    // Compares the whole table, because send() passes over a medium change for this command.
    if (readTOC(stop) != expected)
        throw NativeCDSectorReaderError::discChanged();
}

QByteArray NativeCDSectorReader::readCDText(const std::stop_token &stop)
{
    constexpr qsizetype headerSize = 4;
    const auto read = [&](qsizetype size) {
        QByteArray reply(size, '\0');
        std::array<quint8, 10> command { readTocPmaAtip, 0x00, 0x05 };
        qToBigEndian(quint16(size), &command[7]);
        reply.truncate(send(command, reply, stop));
        return reply;
    };
    try {
        const QByteArray header = read(headerSize);
        if (header.size() < headerSize)
            return {};
        // The length field doesn't count its own two bytes. A field of 290 means 292 bytes in all:
        // 4 of header and 288 of text, or 16 packs. The second read is capped at 0xFFFF, the most
        // that the command's two length bytes can ask for.
        const qsizetype size = qFromBigEndian<quint16>(header.data()) + 2;
        return size > headerSize ? read(std::min<qsizetype>(size, 0xFFFF)).mid(headerSize) : QByteArray();
    } catch (const NativeCDSectorReaderError &) {
        // How drives say that the disc has none, or that they know no such thing. A disc plays without
        // titles.
        return {};
    }
}

void NativeCDSectorReader::readAudioSectors(int startLBA, std::span<char> buffer, const std::stop_token &stop)
{
    // Must come before the conversion to unsigned, where -1 would turn into sector 0xFFFFFFFF.
    if (startLBA < 0 || buffer.empty() || buffer.size() % bytesPerSector != 0)
        throw NativeCDSectorReaderError::invalidLBA();
    while (!buffer.empty()) {
        // Sixty sectors from 100 on become 27 at 100, 27 at 127 and 6 at 154. As the count stays
        // that small, one byte of the command's length field is enough.
        const auto count = std::min<size_t>(buffer.size() / bytesPerSector, sectorsPerCommand);
        const auto part = buffer.first(count * bytesPerSector);
        // Sectors of the type CD-DA, of which the user data.
        std::array<quint8, 12> command { readCD, 0x04 };
        qToBigEndian(quint32(startLBA), &command[2]);
        command[8] = quint8(count);
        command[9] = 0x10;
        const qsizetype delivered = send(command, part, stop);
        // A short part isn't topped up. Parts read before it stay in the buffer, but a new try
        // starts again from the first sector.
        if (delivered != qsizetype(part.size()))
            throw NativeCDSectorReaderError::shortRead(qint64(part.size()), delivered);
        buffer = buffer.subspan(part.size());
        startLBA += int(count);
    }
}

qsizetype NativeCDSectorReader::send(
    std::span<const quint8> command, std::span<char> data, const std::stop_token &stop)
{
    auto waited = 0ms;
    int attentions = 0;
    for (;;) {
        // A stop is noticed here, between commands; one already under way runs until it ends or
        // times out.
        throwIfStopped(stop);
        const ScsiReply reply = m_handle->send(command, data, commandTimeout);
        if (isCarriedOut(reply))
            return reply.delivered;
        const Sense sense(reply.sense);
        if (sense.key == Sense::RecoveredError)
            return reply.delivered;
        // The sectors might come from another disc, so a read must not simply be repeated. The
        // other commands may be: their reply describes the disc that is in the drive now.
        if (sense.isMediumChange() && command[0] == readCD)
            throw NativeCDSectorReaderError::discChanged();
        if (sense.isGettingReady() && waited < spinUpLimit) {
            m_scsi.sleep(spinUpPause, stop);
            waited += spinUpPause;
        } else if (sense.key != Sense::UnitAttention || attentions++ == attentionLimit) {
            // Reached by a fourth attention, by a drive still not ready after the limit, or by any
            // other sense, which isn't worth repeating here.
            throw errorOf(sense);
        }
    }
}

int readWithRetries(NativeCDSectorReader &reader, int startLBA, std::span<char> buffer,
    const std::stop_token &stop, const ReadFailure &onFailure)
{
    // readAudioSectors() advances its own copies of sector and buffer, so every try covers the
    // whole range. The sector told on failure is likewise the first of the range, not the one that
    // failed.
    const auto read = [&] { reader.readAudioSectors(startLBA, buffer, stop); };
    const auto tell = [&](int attempt, const NativeCDSectorReaderError &error) {
        if (onFailure)
            onFailure(attempt, startLBA, error);
    };
    return retry(reader.scsi(), stop, read, tell);
}

void requireDiscWithRetries(
    NativeCDSectorReader &reader, const DiscTableOfContents &expected, const std::stop_token &stop)
{
    const auto compare = [&] { reader.requireDisc(expected, stop); };
    // A different disc ends this at the first try; other errors get the remaining tries.
    retry(reader.scsi(), stop, compare, [](int, const NativeCDSectorReaderError &) {});
}

} // namespace Orvane
