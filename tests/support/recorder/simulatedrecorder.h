#pragma once

#include "simulatedsession.h"
#include "simulatedusbdevice.h"

#include <QList>

#include <atomic>
#include <deque>
#include <map>
#include <mutex>
#include <span>

namespace Orvane {

// A recorder with a disc in it, that answers what comes over USB. It is strict: it refuses what is out of
// order, such as a title query while the titles aren't open. Any thread may use it.
//   SimulatedRecorder recorder;
//   recorder.insert({ .title = "Live 1999", .tracks = { { .title = "Intro", .seconds = 65 } } });
//   SimulatedUsb usb;
//   usb.plugIn(recorder);
//   NetMDTransport transport(usb);
class SimulatedRecorder : public SimulatedUsbDevice
{
public:
    // What goes wrong with a command.
    struct Fault
    {
        enum Kind {
            Reject,
            NotImplemented,
            // Answers with these bytes, status in front.
            Answer,
            // Each lets the true reply follow after "count" of them.
            InterimFirst,
            NothingPending,
            Timeout,
            // Out of the socket, before it has done anything.
            Vanish,
            // The same, before it could answer.
            VanishUnheard
        };

        Kind kind;
        int count = 1;
        QByteArray answer;
        // Commands of this kind that still go well.
        int after = 0;
        // All later ones go well again.
        bool isOnlyOnce = false;
    };

    // What becomes of one bulk transfer: it moves so many bytes at most and ends with libusb's status.
    struct BulkOutcome
    {
        int bytes;
        int status;
    };

    explicit SimulatedRecorder(quint16 vendorID = 0x054C, quint16 productID = 0x0086)
        : SimulatedUsbDevice(vendorID, productID)
    {
    }

    void insert(SimulatedDisc disc);
    void eject();
    // As it is now; nothing without a disc.
    std::optional<SimulatedDisc> disc() const;

    // For commands that begin with these bytes (NetMDCommand::bytes), until behave() is called.
    void misbehave(const QByteArray &beginning, const Fault &fault);
    void behave();
    // For the next bulk transfers, one after the other; all others go well.
    void scriptBulk(std::deque<BulkOutcome> outcomes);

    // So many times as fast as the music plays. Real ones are about ten times as fast.
    void setUploadSpeed(int timesAsFastAsMusic) { m_uploadSpeed = timesAsFastAsMusic; }

    // Every command it got, without the leading 00.
    QList<QByteArray> commands() const;
    // Whether any of them could change the disc.
    bool wasWrittenTo() const;
    // The sizes of the bulk transfers that were tried.
    QList<int> bulkSizes() const;
    void forgetCommands();
    // Released, everything closed, no session, no reply waiting: how every operation must leave it.
    bool isIdle() const;

    void unplug() override;

private:
    // In front of every reply.
    static constexpr char notImplemented = 0x08;
    static constexpr char success = 0x09;
    static constexpr char rejected = 0x0A;
    static constexpr char interim = 0x0F;

    struct Refused
    {
    };

    struct Step
    {
        enum Kind { TimedOut, Nothing, Reply };

        Kind kind;
        int count = 1;
        QByteArray reply;
    };

    void plugIn() override;
    int plugging() const override;
    int controlWrite(quint8 requestType, quint8 request, const QByteArray &data) override;
    int controlRead(quint8 requestType, quint8 request, std::span<quint8> data) override;
    int bulkWrite(quint8 endpoint, QByteArrayView data, int &sent) override;
    int bulkRead(quint8 endpoint, std::span<quint8> data, int &received) override;
    std::chrono::milliseconds bulkDuration(qsizetype bytes) const override;
    int receive(const QByteArray &frame);
    int poll(std::span<quint8> block);
    int readReply(quint8 request, std::span<quint8> reply);
    int receiveAudio(QByteArrayView data, int &sent);

    using Answer = QByteArray (SimulatedRecorder::*)(const QByteArray &);
    static const std::vector<std::pair<QByteArray, Answer>> &answers();
    QByteArray answer(const QByteArray &command);
    void unplugLocked();
    void leaveSession();

    SimulatedDisc &insertedDisc();
    SimulatedDisc &writableDisc();
    SimulatedTrack &track(const QByteArray &command, qsizetype place);
    void require(bool condition) const;
    void requireOpen(const char *descriptor, bool forWriting = false) const;

    QByteArray changeAccess(const QByteArray &command);
    QByteArray acquire(const QByteArray &command);
    QByteArray release(const QByteArray &command);
    QByteArray discStatus(const QByteArray &command);
    QByteArray trackCount(const QByteArray &command);
    QByteArray discFlags(const QByteArray &command);
    QByteArray discCapacity(const QByteArray &command);
    QByteArray discTitle(const QByteArray &command);
    QByteArray trackTitle(const QByteArray &command);
    QByteArray trackLength(const QByteArray &command);
    QByteArray trackEncoding(const QByteArray &command);
    QByteArray setDiscTitle(const QByteArray &command);
    QByteArray setTrackTitle(const QByteArray &command);
    QByteArray eraseDisc(const QByteArray &command);
    QByteArray eraseTrack(const QByteArray &command);
    QByteArray moveTrack(const QByteArray &command);
    QByteArray secure(const QByteArray &command);

    mutable std::mutex m_lock;
    bool m_isPluggedIn = false;
    int m_pluggings = 0;
    std::optional<SimulatedDisc> m_disc;
    std::deque<Step> m_steps;
    bool m_isAcquired = false;
    // As it is without the changes since the titles were opened for writing: those reach the disc with their
    // closing.
    std::optional<SimulatedDisc> m_discBeforeWriting;
    // What is open, and whether for writing.
    std::map<QByteArray, bool> m_open;
    std::optional<SimulatedSession> m_session;
    // Recorded, but not yet confirmed; lost with the session.
    bool m_hasUncommittedTrack = false;
    QByteArray m_sendTrackReply;

    std::vector<std::pair<QByteArray, Fault>> m_faults;
    std::deque<BulkOutcome> m_bulkOutcomes;
    std::atomic_int m_uploadSpeed = 10;
    QList<QByteArray> m_commands;
    bool m_wasWrittenTo = false;
    QList<int> m_bulkSizes;
};

} // namespace Orvane
