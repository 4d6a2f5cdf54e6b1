/*
 * Passes blocks of sectors from a reading thread to a consumer through a ring of buffers. Two
 * running counters, guarded by one lock, say whose turn a buffer is: the thread fills a place
 * while it is free, and the consumer holds one from a call of next() to the following call. The
 * end, a failure and a stop wake whoever waits.
 */
#include "sectorstream.h"

#include <algorithm>

namespace Orvane {

SectorStream::SectorStream(NativeCDSectorReader &reader, SectorRange range, int sectorsPerBlock,
    std::stop_token stop, ReadFailure onFailure)
    : m_reader(reader)
    , m_onFailure(std::move(onFailure))
    , m_onStop(std::move(stop), [this] { m_stop.request_stop(); })
    , m_thread([this, range, sectorsPerBlock] { read(range, sectorsPerBlock); })
{
}

// m_thread is declared last, so it is joined before the buffers and the lock that it uses are
// destroyed.
SectorStream::~SectorStream() { m_stop.request_stop(); }

std::span<const char> SectorStream::next()
{
    std::unique_lock lock(m_lock);
    if (m_isTaken) {
        m_isTaken = false;
        ++m_releasedBlocks;
        m_changed.notify_all();
    }
    m_changed.wait(
        lock, m_stop.get_token(), [this] { return m_readBlocks > m_releasedBlocks || m_hasEnded; });
    throwIfStopped(m_stop.get_token());
    if (m_readBlocks > m_releasedBlocks) {
        m_isTaken = true;
        return m_blocks[m_releasedBlocks % m_blocks.size()];
    }
    if (m_error)
        std::rethrow_exception(m_error);
    return {};
}

int SectorStream::failedTries() const
{
    const std::lock_guard lock(m_lock);
    return m_failedTries;
}

void SectorStream::read(SectorRange range, int sectorsPerBlock)
{
    const std::stop_token stop = m_stop.get_token();
    std::exception_ptr error;
    try {
        for (int done = 0; done < range.count;) {
            const int count = std::min(sectorsPerBlock, range.count - done);
            std::unique_lock lock(m_lock);
            // With nine blocks read and five released, all four places are full: 9 < 5 + 4 is
            // false.
            m_changed.wait(lock, stop, [this] { return m_readBlocks < m_releasedBlocks + m_blocks.size(); });
            throwIfStopped(stop);
            std::vector<char> &block = m_blocks[m_readBlocks % m_blocks.size()];
            // The drive is read without the lock. The place isn't counted as read yet, so next()
            // can't hand it out.
            lock.unlock();

            block.resize(size_t(count) * bytesPerSector);
            const int failedTries = readWithRetries(m_reader, range.first + done, block, stop, m_onFailure);
            done += count;

            lock.lock();
            m_failedTries += failedTries;
            ++m_readBlocks;
            m_changed.notify_all();
        }
    } catch (...) {
        error = std::current_exception();
    }
    const std::lock_guard lock(m_lock);
    m_error = error;
    m_hasEnded = true;
    m_changed.notify_all();
}

} // namespace Orvane
