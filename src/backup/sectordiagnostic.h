#pragma once

#include "backupsource.h"

#include <QtQml/qqmlregistration.h>

namespace Orvane {

struct NativeCDSectorBlockDiagnostic
{
    Q_GADGET
    QML_VALUE_TYPE(nativeCDSectorBlockDiagnostic)
    Q_PROPERTY(int startLBA MEMBER startLBA CONSTANT)
    Q_PROPERTY(int byteCount MEMBER byteCount CONSTANT)
    Q_PROPERTY(QString sha256 MEMBER sha256 CONSTANT)
    Q_PROPERTY(QString firstBytesHex MEMBER firstBytesHex CONSTANT)
    Q_PROPERTY(bool isAllZero MEMBER isAllZero CONSTANT)

public:
    int startLBA = 0;
    int byteCount = 0;
    QString sha256;
    // "00 FF …", the first 32.
    QString firstBytesHex;
    bool isAllZero = false;

    bool operator==(const NativeCDSectorBlockDiagnostic &) const = default;
};

// Two short pieces of the first audio track, the second one read twice: a drive that is good for backups
// reads the same both times.
struct NativeCDSectorDiagnostic
{
    Q_GADGET
    QML_VALUE_TYPE(nativeCDSectorDiagnostic)
    // 0 while there is none.
    Q_PROPERTY(int trackNumber MEMBER trackNumber CONSTANT)
    Q_PROPERTY(int firstTrack READ firstTrack CONSTANT)
    Q_PROPERTY(int lastTrack READ lastTrack CONSTANT)
    Q_PROPERTY(int trackCount READ trackCount CONSTANT)
    Q_PROPERTY(int leadOutLBA READ leadOutLBA CONSTANT)
    // A line for each track and one for the disc's end: "03 · LBA 32–782 · 750 · 0x00 · Audio · 0:10"
    Q_PROPERTY(QString tocText READ tocText CONSTANT)
    Q_PROPERTY(Orvane::NativeCDSectorBlockDiagnostic blockA MEMBER blockA CONSTANT)
    Q_PROPERTY(Orvane::NativeCDSectorBlockDiagnostic blockB MEMBER blockB CONSTANT)
    Q_PROPERTY(QString blockBRepeatSHA256 MEMBER blockBRepeatSHA256 CONSTANT)
    Q_PROPERTY(bool isBlockBReproducible READ isBlockBReproducible CONSTANT)

public:
    NativeCDBackupSource source;
    int trackNumber = 0;
    NativeCDSectorBlockDiagnostic blockA;
    NativeCDSectorBlockDiagnostic blockB;
    QString blockBRepeatSHA256;

    int firstTrack() const { return source.toc.firstTrack; }
    int lastTrack() const { return source.toc.lastTrack; }
    int trackCount() const { return int(source.toc.tracks.size()); }
    int leadOutLBA() const { return source.toc.leadOutSector; }
    QString tocText() const;
    bool isBlockBReproducible() const { return blockB.sha256 == blockBRepeatSHA256; }

    bool operator==(const NativeCDSectorDiagnostic &) const = default;
};

// Waits for the drive, and throws a NativeCDSectorReaderError when it can't read at all.
NativeCDSectorDiagnostic runSectorDiagnostic(
    Scsi &scsi, const NativeOpticalDrive &drive, const AudioCDInfo &disc, const std::stop_token &stop);

} // namespace Orvane
