#pragma once

#include "simulatedusbdevice.h"

#include <QImage>

#include <deque>
#include <mutex>
#include <vector>

namespace Orvane {

// A QL-560 that reads the commands as they come over USB, and shows what it printed. It is strict: whatever
// isn't exactly a command that it knows is a transmission error. Any thread may use it.
//   SimulatedPrinter printer;
//   usb.plugIn(printer);
class SimulatedPrinter : public SimulatedUsbDevice
{
public:
    struct Roll
    {
        quint8 widthMM = 62;
        // 0 for continuous tape.
        quint8 lengthMM = 0;

        bool operator==(const Roll &) const = default;
    };

    struct Page
    {
        // As it lies on the table, its first line at the top.
        QImage picture;
        // The command before the lines, and all that the page took over USB.
        QByteArray header;
        qsizetype byteCount = 0;
        bool isCut = false;
    };

    // What becomes of one transfer: it moves so many bytes at most and ends with libusb's status.
    struct Transfer
    {
        int bytes;
        int status;
    };

    SimulatedPrinter()
        : SimulatedUsbDevice(0x04F9, 0x2027)
    {
    }

    void insert(Roll roll);
    void setCoverOpen(bool isOpen);
    // How often somebody asks in vain before a page is reported as printed.
    void setPrintingTime(int reads);
    // For the next transfers from and to it, one after the other; all others go well.
    void scriptReads(std::deque<Transfer> reads);
    void scriptWrites(std::deque<Transfer> writes);
    // Pulls the plug as the transfer with this number, from 0, begins.
    void unplugAtTransfer(int number);
    // Until it may, it reports no page as printed.
    void setReportsPages(bool reportsPages);

    std::vector<Page> pages() const;
    // How many transfers there were, and the sizes of those to it.
    int transferCount() const;
    std::vector<int> writeSizes() const;
    void unplug() override;

private:
    void plugIn() override;
    int plugging() const override;
    int controlWrite(quint8 requestType, quint8 request, const QByteArray &data) override;
    int controlRead(quint8 requestType, quint8 request, std::span<quint8> data) override;
    int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent) override;
    int bulkRead(quint8 endpoint, std::span<quint8> data, int &received) override;
    std::chrono::milliseconds bulkDuration(qsizetype bytes) const override;

    bool beginTransfer();
    // The length of the command at the front, 0 while it isn't complete.
    qsizetype obey();
    void printPage(bool isCut);
    QByteArray status(quint8 type) const;

    mutable std::mutex m_lock;
    bool m_isPluggedIn = false;
    int m_pluggings = 0;
    Roll m_roll;
    bool m_isCoverOpen = false;
    bool m_hasTransmissionError = false;
    bool m_hasWrongMedium = false;
    bool m_reportsPages = true;
    int m_printingTime = 0;
    int m_readsInVain = 0;
    int m_plugPulledAt = -1;
    int m_transferCount = 0;
    std::vector<int> m_writeSizes;
    std::deque<Transfer> m_reads;
    std::deque<Transfer> m_writes;
    QByteArray m_incoming;
    QByteArray m_outgoing;
    // What it will say once the page is done.
    QByteArray m_report;
    QByteArray m_header;
    std::vector<QByteArray> m_lines;
    qsizetype m_pageBytes = 0;
    std::vector<Page> m_pages;
};

} // namespace Orvane
