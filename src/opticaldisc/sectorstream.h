#pragma once

#include "nativecdsectorreader.h"

#include <array>
#include <condition_variable>
#include <exception>
#include <mutex>
#include <thread>

namespace Orvane {

// A range of sectors, read in a thread of its own a few blocks ahead of whoever takes them, so that the drive
// needn't stop for the encoder or the disk. The reader belongs to it for as long as it lives.
//   SectorStream stream(reader, { .first = 0, .count = 20000 }, 27, stop);
//   for (auto block = stream.next(); !block.empty(); block = stream.next())
class SectorStream
{
public:
    SectorStream(NativeCDSectorReader &reader, SectorRange range, int sectorsPerBlock, std::stop_token stop,
        ReadFailure onFailure = {});
    // Waits for the command that is under way.
    ~SectorStream();
    Q_DISABLE_COPY_MOVE(SectorStream)

    // Valid until the next call; empty at the end. After the last good block it throws what came in between.
    std::span<const char> next();

    // Of the blocks read so far, also of those that are still to be taken.
    int failedTries() const;

private:
    void read(SectorRange range, int sectorsPerBlock);

    NativeCDSectorReader &m_reader;
    const ReadFailure m_onFailure;

    mutable std::mutex m_lock;
    std::condition_variable_any m_changed;
    std::array<std::vector<char>, 4> m_blocks;
    // Counted over the whole stream; a block's place is its number modulo the number of places.
    size_t m_readBlocks = 0;
    size_t m_releasedBlocks = 0;
    bool m_isTaken = false;
    bool m_hasEnded = false;
    std::exception_ptr m_error;
    int m_failedTries = 0;

    std::stop_source m_stop;
    std::stop_callback<std::function<void()>> m_onStop;
    std::jthread m_thread;
};

} // namespace Orvane
