/*
 * Bytes written to the printer gather in a buffer, from which complete commands are taken off the
 * front and obeyed until what is left is empty or incomplete. Lines and settings pile up until a
 * print command makes a page of them and prepares a report, which a later read hands over. Status
 * requests are answered by way of the same outgoing buffer. The methods that use the state from
 * outside take the lock; the helpers beginTransfer(), obey(), printPage() and status() count on
 * their caller to hold it.
 */
#include "simulatedprinter.h"

#include <libusb.h>

#include <QtEndian>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// 720 dots at one bit each make 90 bytes, so a line command is 3 + 90 = 93 bytes long.
constexpr int headDots = 720;
constexpr int bytesPerLine = headDots / 8;

struct Command
{
    // No beginning in the table is the start of another, so at most one entry matches and their
    // order doesn't matter.
    QByteArray beginning;
    // Counts the beginning, too: 13 stands for 3 bytes of beginning and 10 of parameters.
    qsizetype length;
};

// A zero byte alone does nothing.
const Command commands[] { { "\x1B\x40"_ba, 2 }, { "\x1B\x69\x53"_ba, 3 }, { "\x1B\x69\x7A"_ba, 13 },
    { "\x1B\x69\x4D"_ba, 4 }, { "\x1B\x69\x41"_ba, 4 }, { "\x1B\x69\x4B"_ba, 4 }, { "\x1B\x69\x64"_ba, 5 },
    { QByteArray("\x67\x00\x5A", 3), 3 + bytesPerLine }, { "\x0C"_ba, 1 }, { "\x1A"_ba, 1 },
    { QByteArray(1, '\0'), 1 } };

} // namespace

void SimulatedPrinter::insert(Roll roll)
{
    const std::lock_guard lock(m_lock);
    m_roll = roll;
}

void SimulatedPrinter::setCoverOpen(bool isOpen)
{
    const std::lock_guard lock(m_lock);
    m_isCoverOpen = isOpen;
}

void SimulatedPrinter::setPrintingTime(int reads)
{
    const std::lock_guard lock(m_lock);
    m_printingTime = reads;
}

void SimulatedPrinter::scriptReads(std::deque<Transfer> reads)
{
    const std::lock_guard lock(m_lock);
    m_reads = std::move(reads);
}

void SimulatedPrinter::scriptWrites(std::deque<Transfer> writes)
{
    const std::lock_guard lock(m_lock);
    m_writes = std::move(writes);
}

void SimulatedPrinter::unplugAtTransfer(int number)
{
    const std::lock_guard lock(m_lock);
    // Starting the count afresh makes the number relative to this call. Reads and writes count
    // alike.
    m_plugPulledAt = number;
    m_transferCount = 0;
}

void SimulatedPrinter::setReportsPages(bool reportsPages)
{
    const std::lock_guard lock(m_lock);
    m_reportsPages = reportsPages;
}

std::vector<SimulatedPrinter::Page> SimulatedPrinter::pages() const
{
    const std::lock_guard lock(m_lock);
    return m_pages;
}

int SimulatedPrinter::transferCount() const
{
    const std::lock_guard lock(m_lock);
    return m_transferCount;
}

std::vector<int> SimulatedPrinter::writeSizes() const
{
    const std::lock_guard lock(m_lock);
    return m_writeSizes;
}

// The plug

void SimulatedPrinter::plugIn()
{
    const std::lock_guard lock(m_lock);
    m_isPluggedIn = true;
    // Goes up with each plugging, so that somebody who kept the old number can tell a printer that
    // was plugged in again. The first is 1, as plugging() uses 0 for unplugged.
    ++m_pluggings;
    // It keeps what it was told, as it has a power supply of its own.
}

void SimulatedPrinter::unplug()
{
    const std::lock_guard lock(m_lock);
    m_isPluggedIn = false;
}

int SimulatedPrinter::plugging() const
{
    const std::lock_guard lock(m_lock);
    return m_isPluggedIn ? m_pluggings : 0;
}

int SimulatedPrinter::controlWrite(quint8, quint8, const QByteArray &) { return LIBUSB_ERROR_PIPE; }

int SimulatedPrinter::controlRead(quint8, quint8, std::span<quint8>) { return LIBUSB_ERROR_PIPE; }

std::chrono::milliseconds SimulatedPrinter::bulkDuration(qsizetype bytes) const
{
    // Whole milliseconds: 12000 bytes take 2, and fewer than 5000 take none.
    return std::chrono::milliseconds(bytes / 5000);
}

bool SimulatedPrinter::beginTransfer()
{
    // Compares before it counts, so 0 fails the very next transfer. The initial -1 matches none,
    // and transfers to a wrong endpoint don't get this far.
    if (m_transferCount++ == m_plugPulledAt)
        m_isPluggedIn = false;
    return m_isPluggedIn;
}

int SimulatedPrinter::bulkWrite(quint8 endpoint, QByteArrayView data, int &sent)
{
    const std::lock_guard lock(m_lock);
    if (endpoint != 0x02)
        return LIBUSB_ERROR_NOT_FOUND;
    if (!beginTransfer())
        return LIBUSB_ERROR_NO_DEVICE;
    // The size that was offered, even if a script lets less of it through.
    m_writeSizes.push_back(int(data.size()));
    Transfer transfer { int(data.size()), LIBUSB_SUCCESS };
    if (!m_writes.empty()) {
        transfer = m_writes.front();
        m_writes.pop_front();
    }
    sent = std::min(transfer.bytes, int(data.size()));
    // What got through counts even when the transfer ends with an error, so a script can deliver
    // half a command and fail.
    m_incoming.append(data.first(sent));
    // One write may hold several commands, or end within one. The rest stays for the next write.
    while (const qsizetype length = obey())
        m_incoming.remove(0, length);
    return transfer.status;
}

int SimulatedPrinter::bulkRead(quint8 endpoint, std::span<quint8> data, int &received)
{
    const std::lock_guard lock(m_lock);
    if (endpoint != 0x81)
        return LIBUSB_ERROR_NOT_FOUND;
    if (!beginTransfer())
        return LIBUSB_ERROR_NO_DEVICE;
    // The countdown runs only while a report waits. With a printing time of 2, two reads see 2 and
    // 1 and go without, and the third sees 0 and gets the report.
    if (m_reportsPages && !m_report.isEmpty() && m_readsInVain-- <= 0)
        m_outgoing += std::exchange(m_report, {});
    if (m_outgoing.isEmpty())
        return LIBUSB_ERROR_TIMEOUT;
    Transfer transfer { int(data.size()), LIBUSB_SUCCESS };
    if (!m_reads.empty()) {
        transfer = m_reads.front();
        m_reads.pop_front();
    }
    // What doesn't fit into this read stays for the next. A timeout above uses up no scripted
    // read.
    received = std::min({ transfer.bytes, int(data.size()), int(m_outgoing.size()) });
    std::copy_n(m_outgoing.cbegin(), received, data.begin());
    m_outgoing.remove(0, received);
    return transfer.status;
}

// Commands

qsizetype SimulatedPrinter::obey()
{
    if (m_incoming.isEmpty())
        return 0;
    const auto command = std::ranges::find_if(
        commands, [this](const Command &candidate) { return m_incoming.startsWith(candidate.beginning); });
    if (command == std::end(commands)) {
        // "1B 69" may still become a command and waits for more. "1B 41" can't: its first byte is
        // dropped as an error, and the search starts again at "41".
        const bool mayBecomeOne = std::ranges::any_of(commands,
            [this](const Command &candidate) { return candidate.beginning.startsWith(m_incoming); });
        m_hasTransmissionError |= !mayBecomeOne;
        return mayBecomeOne ? 0 : 1;
    }
    if (m_incoming.size() < command->length)
        return 0;
    const QByteArray bytes = m_incoming.first(command->length);
    // Starting over also drops the report of a page that nobody has read yet, but not what is
    // already on its way out.
    if (command->beginning == "\x1B\x40") {
        m_lines.clear();
        m_header.clear();
        m_pageBytes = 0;
        m_hasTransmissionError = false;
        m_hasWrongMedium = false;
        m_report.clear();
    } else if (command->beginning == "\x1B\x69\x53") {
        m_outgoing += status(0x00);
    } else {
        m_pageBytes += bytes.size();
        // A line is told by its length, which no other command shares. The cut matters just to the
        // page's record: both "0C" and "1A" print.
        if (command->length == 3 + bytesPerLine)
            m_lines.push_back(bytes.sliced(3));
        else if (command->length == 1 && bytes != QByteArray(1, '\0'))
            printPage(bytes == "\x1A");
        else
            m_header += bytes;
    }
    return command->length;
}

void SimulatedPrinter::printPage(bool isCut)
{
    const bool isContinuous = m_roll.lengthMM == 0;
    // 30 bytes are the five setting commands once each, 13 + 4 + 4 + 4 + 5. The one with the
    // medium has to come first, as its parameters are read from fixed places. The size is tested
    // before any byte is looked at.
    m_hasWrongMedium = m_header.size() != 30 || m_header[4] != (isContinuous ? '\x0A' : '\x0B')
        || quint8(m_header[5]) != m_roll.widthMM || quint8(m_header[6]) != m_roll.lengthMM;
    const bool isWhole
        = m_header.size() == 30 && qFromLittleEndian<quint32>(m_header.constData() + 7) == m_lines.size();
    // An error from earlier in the page has to survive until the next initialization, so this adds
    // to it, while the wrong medium is judged anew for each page.
    m_hasTransmissionError |= !isWhole;
    if (!m_hasWrongMedium && !m_hasTransmissionError && !m_isCoverOpen) {
        QImage picture(headDots, int(m_lines.size()), QImage::Format_Mono);
        picture.setColorTable({ qRgb(255, 255, 255), qRgb(0, 0, 0) });
        // Row by row, because QImage pads its rows to multiples of four bytes: 92 here instead of
        // 90.
        for (int y = 0; y < picture.height(); ++y)
            std::ranges::copy(m_lines[size_t(y)], reinterpret_cast<char *>(picture.scanLine(y)));
        // The dots come in the order of the head, which is the reverse of how the label is read,
        // so left and right are swapped.
        m_pages.push_back({ picture.mirrored(true, false), m_header, m_pageBytes, isCut });
    }
    m_lines.clear();
    m_header.clear();
    m_pageBytes = 0;
    // Made even when nothing was printed, since that is how the errors reach the reader. It keeps
    // the state of this moment, even if the cover is closed before it is read.
    m_report = status(0x01);
    m_readsInVain = m_printingTime;
}

QByteArray SimulatedPrinter::status(quint8 type) const
{
    QByteArray record(32, '\0');
    // Five bytes replace five, so the record keeps its 32.
    record.replace(0, 5, "\x80\x20\x42\x30\x31");
    // The errors are bits that add up: a wrong medium under an open cover gives 0x11.
    record[9] = char(
        (m_hasWrongMedium ? 0x01 : 0) | (m_hasTransmissionError ? 0x04 : 0) | (m_isCoverOpen ? 0x10 : 0));
    record[10] = char(m_roll.widthMM);
    record[11] = m_roll.lengthMM == 0 ? '\x0A' : '\x0B';
    record[17] = char(m_roll.lengthMM);
    record[18] = char(type);
    return record;
}

} // namespace Orvane
