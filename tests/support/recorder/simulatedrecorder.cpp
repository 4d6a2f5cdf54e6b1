/*
 * A command comes in by control transfer, takes effect at once and leaves its reply in a queue of
 * steps, perhaps behind delays or interim replies that a fault puts there. The caller polls until
 * the front step is a reply, then reads it, which removes it; a new command is refused while one
 * is unread. Audio comes over bulk instead and goes to the session, whose finished track joins the
 * disc and queues the reply that the upload still owed. The disc, the faults and the wire share
 * one lock.
 */
#include "simulatedrecorder.h"

#include <libusb.h>

#include <algorithm>
#include <utility>

namespace Orvane {

namespace {

// poll() announces a reply with this number, and readReply() accepts no other.
constexpr quint8 replyRequest = 0x81;

} // namespace

// The disc and the faults, as the test sets them

void SimulatedRecorder::insert(SimulatedDisc disc)
{
    const std::lock_guard lock(m_lock);
    m_disc = std::move(disc);
    // Otherwise pulling the plug would bring the former disc back.
    m_discBeforeWriting.reset();
}

void SimulatedRecorder::eject()
{
    const std::lock_guard lock(m_lock);
    m_disc.reset();
    m_discBeforeWriting.reset();
}

std::optional<SimulatedDisc> SimulatedRecorder::disc() const
{
    const std::lock_guard lock(m_lock);
    return m_disc;
}

void SimulatedRecorder::misbehave(const QByteArray &beginning, const Fault &fault)
{
    const std::lock_guard lock(m_lock);
    // Faults are tried in the order in which they were added, and the first that is due wins.
    m_faults.emplace_back(beginning, fault);
}

void SimulatedRecorder::behave()
{
    const std::lock_guard lock(m_lock);
    m_faults.clear();
    m_bulkOutcomes.clear();
}

void SimulatedRecorder::scriptBulk(std::deque<BulkOutcome> outcomes)
{
    const std::lock_guard lock(m_lock);
    m_bulkOutcomes = std::move(outcomes);
}

QList<QByteArray> SimulatedRecorder::commands() const
{
    const std::lock_guard lock(m_lock);
    return m_commands;
}

bool SimulatedRecorder::wasWrittenTo() const
{
    const std::lock_guard lock(m_lock);
    return m_wasWrittenTo;
}

QList<int> SimulatedRecorder::bulkSizes() const
{
    const std::lock_guard lock(m_lock);
    return m_bulkSizes;
}

void SimulatedRecorder::forgetCommands()
{
    const std::lock_guard lock(m_lock);
    m_commands.clear();
    m_wasWrittenTo = false;
    m_bulkSizes.clear();
}

bool SimulatedRecorder::isIdle() const
{
    const std::lock_guard lock(m_lock);
    // Also false while a reply waits to be read.
    return !m_isAcquired && m_open.empty() && !m_session && m_steps.empty();
}

// The wire

void SimulatedRecorder::plugIn()
{
    const std::lock_guard lock(m_lock);
    m_isPluggedIn = true;
    ++m_pluggings;
}

void SimulatedRecorder::unplug()
{
    const std::lock_guard lock(m_lock);
    unplugLocked();
}

int SimulatedRecorder::plugging() const
{
    const std::lock_guard lock(m_lock);
    return m_isPluggedIn ? m_pluggings : 0;
}

// For callers that hold the lock already. unplug() would lock it a second time, which std::mutex
// doesn't allow.
void SimulatedRecorder::unplugLocked()
{
    m_isPluggedIn = false;
    m_steps.clear();
    m_open.clear();
    m_isAcquired = false;
    // Titles that were still open for writing are lost, and the disc is again as it was when they
    // were opened.
    if (m_discBeforeWriting)
        m_disc = std::exchange(m_discBeforeWriting, {});
    leaveSession();
}

void SimulatedRecorder::leaveSession()
{
    m_session.reset();
    // An uploaded track is appended, so the last one is the one to drop. Without a disc there is
    // none.
    if (m_hasUncommittedTrack && m_disc)
        m_disc->tracks.pop_back();
    m_hasUncommittedTrack = false;
}

int SimulatedRecorder::controlWrite(quint8 requestType, quint8 request, const QByteArray &data)
{
    // 0x41 is a vendor's request to the interface, and 0xC1 below its counterpart for reading.
    return requestType == 0x41 && request == 0x80 ? receive(data) : int(LIBUSB_ERROR_PIPE);
}

int SimulatedRecorder::controlRead(quint8 requestType, quint8 request, std::span<quint8> data)
{
    if (requestType != 0xC1)
        return LIBUSB_ERROR_PIPE;
    return request == 0x01 ? poll(data) : readReply(request, data);
}

int SimulatedRecorder::bulkWrite(quint8 endpoint, QByteArrayView data, int &sent)
{
    return endpoint == 0x02 ? receiveAudio(data, sent) : int(LIBUSB_ERROR_NOT_FOUND);
}

int SimulatedRecorder::bulkRead(quint8, std::span<quint8>, int &) { return LIBUSB_ERROR_NOT_FOUND; }

std::chrono::milliseconds SimulatedRecorder::bulkDuration(qsizetype bytes) const
{
    constexpr int bytesPerMillisecond = 176;
    // At speed 1, 17600 bytes take 100 milliseconds, at speed 10 they take 10.
    return std::chrono::milliseconds(bytes / bytesPerMillisecond / m_uploadSpeed);
}

int SimulatedRecorder::receive(const QByteArray &frame)
{
    const std::lock_guard lock(m_lock);
    // A real one stalls, too, or mixes its replies up, when its last one wasn't read.
    const bool owesReply = std::ranges::find(m_steps, Step::Reply, &Step::kind) != m_steps.end();
    if (!frame.startsWith('\0') || owesReply)
        return LIBUSB_ERROR_PIPE;
    // The zero in front belongs to the wire. Frames refused above don't show up in commands().
    const QByteArray command = frame.sliced(1);
    m_commands << command;
    m_steps.clear();

    const auto fault = std::ranges::find_if(m_faults, [&](auto &candidate) {
        // Counts down just for commands that match, and not for faults behind the one that was
        // found. With 2, two such commands pass and the third fails.
        return command.startsWith(candidate.first) && candidate.second.after-- <= 0;
    });
    if (fault != m_faults.end()) {
        // A copy, as erasing the fault would take the original away.
        const Fault what = fault->second;
        if (what.isOnlyOnce)
            m_faults.erase(fault);
        switch (what.kind) {
        case Fault::Reject:
            m_steps.push_back({ Step::Reply, 1, rejected + command });
            return int(frame.size());
        case Fault::NotImplemented:
            m_steps.push_back({ Step::Reply, 1, notImplemented + command });
            return int(frame.size());
        case Fault::Answer:
            m_steps.push_back({ Step::Reply, 1, what.answer });
            return int(frame.size());
        case Fault::Vanish:
            // The command is noted but has no effect, whereas VanishUnheard carries it out first
            // and reports the write as a success.
            unplugLocked();
            return LIBUSB_ERROR_NO_DEVICE;
        case Fault::VanishUnheard:
            answer(command);
            unplugLocked();
            return int(frame.size());
        case Fault::InterimFirst:
            // Each of these has to be polled for and read like a real reply. The final one follows
            // below.
            m_steps.insert(m_steps.end(), size_t(what.count), { Step::Reply, 1, interim + command });
            break;
        case Fault::NothingPending:
            m_steps.push_back({ Step::Nothing, what.count, {} });
            break;
        case Fault::Timeout:
            m_steps.push_back({ Step::TimedOut, what.count, {} });
            break;
        }
    }
    // The disc has changed by now, even if the reply is held back by the steps before it.
    m_steps.push_back({ Step::Reply, 1, answer(command) });
    return int(frame.size());
}

int SimulatedRecorder::poll(std::span<quint8> block)
{
    const std::lock_guard lock(m_lock);
    std::ranges::fill(block, quint8(0));
    // A block of zeros says that there is no reply yet.
    if (m_steps.empty())
        return int(block.size());
    Step &step = m_steps.front();
    // Kept, since removing the step below ends the reference.
    const Step::Kind kind = step.kind;
    // A reply stays until readReply() takes it, so polling again announces it again. Its size has
    // to fit into one byte.
    if (kind == Step::Reply) {
        block[1] = replyRequest;
        block[2] = quint8(step.reply.size());
    } else if (--step.count <= 0) {
        m_steps.pop_front();
    }
    return kind == Step::TimedOut ? int(LIBUSB_ERROR_TIMEOUT) : int(block.size());
}

int SimulatedRecorder::readReply(quint8 request, std::span<quint8> reply)
{
    const std::lock_guard lock(m_lock);
    if (request != replyRequest || m_steps.empty() || m_steps.front().kind != Step::Reply)
        return LIBUSB_ERROR_PIPE;
    // What is longer than the buffer is lost, as the step goes away with the rest.
    const QByteArray bytes = m_steps.front().reply.left(qsizetype(reply.size()));
    m_steps.pop_front();
    std::ranges::copy(bytes, reply.begin());
    return int(bytes.size());
}

int SimulatedRecorder::receiveAudio(QByteArrayView data, int &sent)
{
    const std::lock_guard lock(m_lock);
    m_bulkSizes << int(data.size());
    BulkOutcome outcome { int(data.size()), LIBUSB_SUCCESS };
    if (!m_bulkOutcomes.empty()) {
        outcome = m_bulkOutcomes.front();
        m_bulkOutcomes.pop_front();
    }
    // A script may let less through than was offered. The session gets just that part.
    sent = std::min(outcome.bytes, int(data.size()));
    // Without an upload the bytes are accepted and dropped.
    if (m_session && m_session->isUploading()) {
        m_session->takeAudio(data.first(sent));
        // Asked again, because these bytes may have been the last that the track needed.
        if (!m_session->isUploading()) {
            m_disc->tracks.push_back(m_session->track());
            m_hasUncommittedTrack = true;
            // Has to be read before the commit is sent, or receive() refuses that.
            m_steps.push_back({ Step::Reply, 1, success + m_sendTrackReply });
        }
    }
    // Comes last, so a track completed by this very block is dropped again as uncommitted.
    if (outcome.status == LIBUSB_ERROR_NO_DEVICE)
        unplugLocked();
    return outcome.status;
}

} // namespace Orvane
