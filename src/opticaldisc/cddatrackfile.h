#pragma once

#include "base/error.h"

#include <QFile>

#include <span>

namespace Orvane {

// How one track's samples are stored: always 16 bits, two channels, 44,100 a second.
struct CDDAStreamInfo
{
    // "AIFF" or "AIFC" for a file; "CDDA" for the drive's sectors.
    QString container;
    // "NONE" (big-endian) or "sowt" (little-endian).
    QString compression;
    double sampleRate = 44100;
    // Samples of one channel.
    qint64 frameCount = 0;
    // The first sample's place in the file.
    qint64 audioDataOffset = 0;

    bool isLittleEndian() const { return compression == u"sowt"; }
};

// A track file that isn't what it should be. Callers say it in their own words.
class CDDAReadError : public ErrorType<CDDAReadError>
{
public:
    enum Kind { InvalidContainer, UnsupportedFormat, TruncatedData };

    explicit CDDAReadError(Kind kind);

    Kind kind() const { return m_kind; }

private:
    Kind m_kind;
};

// One track of an audio CD that the system has mounted as a folder of AIFF or AIFC files.
// Throws a FileError when it can't be opened or read.
class CDDATrackFile
{
public:
    explicit CDDATrackFile(const QString &path);

    // Throws a CDDAReadError for a file that holds anything but a CD's sound.
    CDDAStreamInfo inspect();

    void seek(qint64 position);
    // Fills the whole buffer.
    void read(std::span<char> buffer);

private:
    QFile m_file;
};

} // namespace Orvane
