#pragma once

#include "audio/audiocd.h"
#include "nativecdsectorreadererror.h"
#include "scsi.h"

#include <functional>

namespace Orvane {

inline constexpr int bytesPerSector = 2352;

// All drives of the computer; those with a disc in them come first.
std::vector<NativeOpticalDrive> availableDrives(Scsi &scsi);

// An open drive, for a look at its disc or for a whole run. Every function waits for the drive, up to half a
// minute while it gets a new disc going, and throws a NativeCDSectorReaderError. One thread at a time may use
// it.
//   NativeCDSectorReader reader(scsi, u"/dev/sr0"_s);
//   const DiscTableOfContents toc = reader.readTOC(stop);
//   reader.readAudioSectors(toc.tracks[0].startSector, buffer, stop);
class NativeCDSectorReader
{
public:
    // Many drives on USB take no more in one command.
    static constexpr int sectorsPerCommand = 27;

    NativeCDSectorReader(Scsi &scsi, const QString &path);

    // True for a disc of any kind, also while the drive is still getting it going.
    bool hasMedium();

    DiscTableOfContents readTOC(const std::stop_token &stop);

    // Throws discChanged when another disc has taken its place.
    void requireDisc(const DiscTableOfContents &expected, const std::stop_token &stop);

    // The disc's titles, as packs of 18 bytes; empty when it has none.
    QByteArray readCDText(const std::stop_token &stop);

    // Fills the buffer, which holds whole sectors, with samples as they are on the disc: 16 bits,
    // little-endian, left first. Reads once.
    void readAudioSectors(int startLBA, std::span<char> buffer, const std::stop_token &stop);

    Scsi &scsi() const { return m_scsi; }

private:
    // Returns how many bytes came.
    qsizetype send(std::span<const quint8> command, std::span<char> data, const std::stop_token &stop);

    Scsi &m_scsi;
    std::unique_ptr<ScsiHandle> m_handle;
};

// Is told of each failed try, from 1, and of its error; from the thread that reads.
using ReadFailure = std::function<void(int attempt, int startLBA, const NativeCDSectorReaderError &error)>;

inline constexpr int readAttempts = 3;

// readAudioSectors with up to three tries, a quarter of a second apart; the last one's error is thrown.
// Returns how many tries failed before one went well.
int readWithRetries(NativeCDSectorReader &reader, int startLBA, std::span<char> buffer,
    const std::stop_token &stop, const ReadFailure &onFailure = {});

// The same for requireDisc, after the last sector: one moment of deafness must not cost all that was read.
void requireDiscWithRetries(
    NativeCDSectorReader &reader, const DiscTableOfContents &expected, const std::stop_token &stop);

} // namespace Orvane
