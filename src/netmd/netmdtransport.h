#pragma once

#include "netmdcommand.h"
#include "netmddevice.h"
#include "netmderror.h"

#include "usb/usb.h"

#include <functional>
#include <type_traits>

namespace Orvane {

// The link to recorders: finds them, opens one, exchanges commands and audio with it. Its functions block, so
// call them on one SerialQueue. They throw NetMDError, and Cancelled when asked to stop.
//
// A command that was sent is never abandoned: a stop is heeded before it, and its reply is collected first,
// or it would be taken for that to the next command. What must happen on every way out (closing, releasing,
// leaving a session) is called without a stop token, and waits for a reply that is late.
class NetMDTransport
{
    Q_DECLARE_TR_FUNCTIONS(NetMDTransport)

public:
    // Bytes sent so far, and all bytes.
    using UploadProgress = std::function<void(qint64 sent, qint64 total)>;

    // The USB access must outlive it.
    explicit NetMDTransport(Usb &usb);
    ~NetMDTransport();
    Q_DISABLE_COPY_MOVE(NetMDTransport)

    NetMDDiscoverySnapshot discoverDevices();
    // Does nothing when this recorder is open already; closes any other one.
    void connect(const NetMDDeviceDescriptor &device);
    void disconnect();

    // Each returns the reply without its status byte.
    QByteArray execute(const NetMDCommand &command, const std::stop_token &stop = {});
    // For commands that write: waits up to two minutes.
    QByteArray executeLongRunning(const NetMDCommand &command, const std::stop_token &stop = {});
    // Also returns when the recorder says that it is still at work; readFinalReply waits for the rest.
    QByteArray executeInterim(const NetMDCommand &command, const std::stop_token &stop = {});
    QByteArray readFinalReply(const QString &operation, const std::stop_token &stop = {});

    // Reads and drops a reply that nobody collected, if there is one; one that is late gets ten seconds. For
    // the way out of an interrupted upload; connect() and executeQuietly() do it by themselves.
    void discardPendingReply();

    void enterSecureSession(const std::stop_token &stop = {});
    // The track's number is for the log.
    void writeBulk(const QByteArray &data, int trackNumber, const UploadProgress &progress,
        const std::stop_token &stop = {});

    // How long a reply may take: 0.7 seconds, or two minutes where the disc is written.
    enum class Patience { Short, Long };

    // Sends `begin`, runs the body, and sends `end` on every way out:
    //   transport.bracketed(NetMDReadCommand::acquire(), NetMDReadCommand::release(), stop, [&] { … });
    // When both fail, the body's failure counts. When `begin` is refused, nothing else is sent.
    template <class Body>
    auto bracketed(const NetMDCommand &begin, const NetMDCommand &end, const std::stop_token &stop,
        const Body &body, Patience patience = Patience::Short)
    {
        this->begin(begin, end, stop, patience);
        const auto run = [&] {
            try {
                return body();
            } catch (...) {
                executeQuietly(end, patience);
                throw;
            }
        };
        if constexpr (std::is_void_v<std::invoke_result_t<Body>>) {
            run();
            finish(end, patience);
        } else {
            auto result = run();
            finish(end, patience);
            return result;
        }
    }

    // For closing commands after a failure: theirs would hide it. False when it failed.
    bool executeQuietly(const NetMDCommand &command, Patience patience = Patience::Short);

private:
    struct PendingReply
    {
        quint8 request;
        quint8 length;
    };

    struct Waiting
    {
        bool acceptsInterim;
        int pollAttempts;
        // Absent: a pause that grows.
        std::optional<std::chrono::milliseconds> idleDelay;
        // A recorder that writes may answer nothing at all for a while.
        int timeoutsInARow;
    };
    static constexpr Waiting shortWait { false, 30, {}, 3 };
    static constexpr Waiting longWait { false, 1200, std::chrono::milliseconds(100), 30 };
    static constexpr const Waiting &waitingFor(Patience patience)
    {
        return patience == Patience::Long ? longWait : shortWait;
    }

    // AnyReply: after one that says "still at work" the recorder waits for what the command announced.
    enum class Owed { Nothing, FinalReply, AnyReply, LostReply };
    bool isReplyAwaited() const { return m_owed == Owed::FinalReply || m_owed == Owed::AnyReply; }

    void ensureStarted();
    std::vector<UsbDevice> listDevices();
    UsbHandle &openHandle() const;
    // Returns the number of bytes sent.
    qsizetype sendFrame(const NetMDCommand &command);
    QByteArray send(const NetMDCommand &command, const Waiting &waiting, const std::stop_token &stop);
    QByteArray readReply(const QString &operation, const Waiting &waiting, const std::stop_token &stop);
    static void report(const QByteArray &reply, const QString &operation);
    QByteArray readPending(const PendingReply &pending, const QString &operation);
    // Absent when the recorder didn't answer in time.
    std::optional<PendingReply> poll();
    bool readSessionReply(const PendingReply &pending, Usb::Clock::time_point startedAt, bool isLate);
    void begin(
        const NetMDCommand &begin, const NetMDCommand &end, const std::stop_token &stop, Patience patience);
    void finish(const NetMDCommand &end, Patience patience);
    NetMDError mapError(
        int status, const QString &operation, const std::optional<NetMDError> &preferred = {}) const;
    QString secondsSince(Usb::Clock::time_point time) const;

    Usb &m_usb;
    bool m_isStarted = false;
    std::unique_ptr<UsbHandle> m_handle;
    QString m_connectedID;
    // What the recorder has yet to say to the last command. Nothing is sent before that was said.
    Owed m_owed = Owed::Nothing;
};

} // namespace Orvane
