/*
 * Brings a track's samples into one form, little-endian frames in chunks of a chosen size, from a
 * file or from the drive. Both ways of read() supply only a filler; readChunks() does the
 * counting, the stopping and the handing over. For sectors, drive() compares the disc before the
 * first one, and it is compared again after the last.
 */
#include "cddatrackreader.h"

#include "sectorstream.h"

#include <algorithm>
#include <cstring>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr int bytesPerCDFrame = 4;

// Fills a buffer with what comes next.
using Filler = std::function<void(std::span<char>)>;

void readChunks(qint64 frameCount, int framesPerChunk, const Filler &fill,
    const CDDATrackReader::Consumer &consume, const std::stop_token &stop)
{
    // A track shorter than one chunk gets a buffer of its own size. framesPerChunk has to be above
    // zero, or the loop below would never get on.
    std::vector<char> buffer(size_t(std::min<qint64>(frameCount, framesPerChunk)) * bytesPerCDFrame);
    for (qint64 remaining = frameCount; remaining > 0;) {
        const qint64 frames = std::min<qint64>(remaining, framesPerChunk);
        const std::span chunk = std::span(buffer).first(size_t(frames) * bytesPerCDFrame);
        fill(chunk);
        // Filling may take long, so a stop is noticed before the chunk is handed out. The consumer
        // gets a view of a buffer that the next round overwrites, and has to copy what it keeps.
        throwIfStopped(stop);
        consume(chunk);
        remaining -= frames;
    }
}

void swapBytes(std::span<char> samples)
{
    // Needs an even number of bytes, which whole frames of 4 always give.
    for (size_t place = 0; place < samples.size(); place += 2)
        std::swap(samples[place], samples[place + 1]);
}

CDDAStreamInfo infoOf(const SectorRange &sectors)
{
    return { .container = u"CDDA"_s,
        .compression = u"sowt"_s,
        .frameCount = qint64(sectors.count) * framesPerSector };
}

} // namespace

CDDATrackReader::CDDATrackReader(Scsi &scsi, const AudioCDInfo &disc)
    : m_scsi(scsi)
    , m_volumePath(disc.volumePath)
    , m_toc(disc.tableOfContents.value_or(DiscTableOfContents()))
{
}

CDDAStreamInfo CDDATrackReader::inspect(const CDAudioTrack &track, const std::stop_token &stop)
{
    if (const auto *path = std::get_if<QString>(&track.source))
        return CDDATrackFile(*path).inspect();
    // Called for its check alone: it throws when the disc isn't there.
    drive(stop);
    return infoOf(std::get<SectorRange>(track.source));
}

qint64 CDDATrackReader::read(const CDAudioTrack &track, int framesPerChunk, const Consumer &consume,
    const std::stop_token &stop, const ReadFailure &onFailure)
{
    if (const auto *path = std::get_if<QString>(&track.source)) {
        CDDATrackFile file(*path);
        const CDDAStreamInfo info = file.inspect();
        file.seek(info.audioDataOffset);
        const auto fill = [&](std::span<char> chunk) {
            file.read(chunk);
            if (!info.isLittleEndian())
                swapBytes(chunk);
        };
        readChunks(info.frameCount, framesPerChunk, fill, consume, stop);
        return info.frameCount;
    }

    const auto &sectors = std::get<SectorRange>(track.source);
    const qint64 frameCount = infoOf(sectors).frameCount;
    NativeCDSectorReader &drive = this->drive(stop);
    {
        SectorStream stream(drive, sectors, NativeCDSectorReader::sectorsPerCommand, stop, onFailure);
        // Lives outside the filler, because blocks and chunks needn't end together. With blocks of
        // 10,000 bytes and chunks of 4,096, the third chunk takes the last 1,808 bytes of one
        // block and 2,288 of the next.
        std::span<const char> block;
        const auto fill = [&](std::span<char> chunk) {
            while (!chunk.empty()) {
                if (block.empty())
                    block = stream.next();
                const size_t count = std::min(chunk.size(), block.size());
                std::memcpy(chunk.data(), block.data(), count);
                chunk = chunk.subspan(count);
                block = block.subspan(count);
            }
        };
        readChunks(frameCount, framesPerChunk, fill, consume, stop);
    }
    // The stream is gone by now, so nothing else here uses the drive during the check.
    requireDiscWithRetries(drive, m_toc, stop);
    return frameCount;
}

NativeCDSectorReader &CDDATrackReader::drive(const std::stop_token &stop)
{
    // Opened at the first sector track, so tracks from files never need the drive. The check below
    // runs at every call, also for a drive that has long been open.
    if (!m_drive)
        m_drive.emplace(m_scsi, m_volumePath);
    m_drive->requireDisc(m_toc, stop);
    return *m_drive;
}

} // namespace Orvane
