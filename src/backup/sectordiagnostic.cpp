/*
 * Tests whether a drive reads audio sectors repeatably, and puts the disc's table of contents into
 * text. A run prepares the source, picks the first audio track, reads one block at its start and
 * another further in, then reads that second block again. Differing checksums are a result for the
 * caller to look at, not an error.
 */
#include "sectordiagnostic.h"

#include "base/formats.h"
#include "base/sha256.h"

#include <QCoreApplication>
#include <QStringList>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Lends tr() to the code below. The name given is the context under which translations are looked
// up, so changing it would lose them.
struct NativeCDSectorDiagnosticTexts
{
    Q_DECLARE_TR_FUNCTIONS(NativeCDSectorDiagnostic)
};

constexpr int sectorsPerBlock = 16;
// Ten seconds into the track.
constexpr int secondBlock = 750;
constexpr size_t shownBytes = 32;

NativeCDSectorBlockDiagnostic describe(int startLBA, std::span<const char> bytes)
{
    // Needs at least 32 bytes, as first() doesn't check the length; a block of 16 sectors has far
    // more.
    const auto shown = bytes.first(shownBytes);
    return { .startLBA = startLBA,
        .byteCount = int(bytes.size()),
        .sha256 = sha256(bytes),
        .firstBytesHex
        = QString::fromLatin1(QByteArray(shown.data(), qsizetype(shown.size())).toHex(' ').toUpper()),
        .isAllZero = std::ranges::all_of(bytes, [](char byte) { return byte == 0; }) };
}

} // namespace

QString NativeCDSectorDiagnostic::tocText() const
{
    QStringList lines;
    for (const DiscTrack &track : source.toc.tracks) {
        // Control flags are shown in hexadecimal, 4 as "0x04". Dividing by 75.0 rather than 75
        // keeps the fraction of a second.
        const QStringList parts { u"%1"_s.arg(track.number, 2, 10, QChar(u'0')),
            u"LBA %1–%2"_s.arg(track.startSector).arg(track.endSector), QString::number(track.sectorCount()),
            QString::asprintf("0x%02X", unsigned(track.controlFlags)),
            track.isAudio() ? NativeCDSectorDiagnosticTexts::tr("Audio")
                            : NativeCDSectorDiagnosticTexts::tr("Daten"),
            DurationFormatter::string(track.sectorCount() / 75.0) };
        lines << parts.join(u" · "_s);
    }
    lines << u"Lead-Out · LBA %1"_s.arg(source.toc.leadOutSector);
    return lines.join(u'\n');
}

NativeCDSectorDiagnostic runSectorDiagnostic(
    Scsi &scsi, const NativeOpticalDrive &drive, const AudioCDInfo &disc, const std::stop_token &stop)
{
    NativeCDSectorDiagnostic diagnostic;
    diagnostic.source = prepareBackupSource(scsi, drive, disc, stop);
    const std::vector<DiscTrack> &tracks = diagnostic.source.toc.tracks;
    // Not necessarily track 1: if that holds data, the next audio track is taken.
    const auto track = std::ranges::find_if(tracks, &DiscTrack::isAudio);
    if (track == tracks.end())
        throw NativeCDSectorReaderError::noAudioTrack();
    // The second block covers the track's sectors 750 to 765, so 766 are the least that will do.
    if (track->sectorCount() < secondBlock + sectorsPerBlock)
        throw NativeCDSectorReaderError::trackTooShort();

    NativeCDSectorReader reader(scsi, diagnostic.source.drive.path);
    // All three reads share this buffer. That works because describe() keeps a checksum and a text
    // of its own, not a view of the bytes.
    std::vector<char> bytes(size_t(sectorsPerBlock) * bytesPerSector);
    const auto read = [&](int startLBA) {
        reader.readAudioSectors(startLBA, bytes, stop);
        return describe(startLBA, bytes);
    };
    diagnostic.trackNumber = track->number;
    diagnostic.blockA = read(track->startSector);
    // For a track that starts at LBA 32, the blocks start at 32 and 782.
    diagnostic.blockB = read(track->startSector + secondBlock);
    // Reads from the drive once more instead of hashing the buffer again; just the checksum is
    // kept, for isBlockBReproducible().
    diagnostic.blockBRepeatSHA256 = read(track->startSector + secondBlock).sha256;
    return diagnostic;
}

} // namespace Orvane
