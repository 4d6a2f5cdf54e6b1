/*
 * Finds out where the CD samples in an AIFF or AIFC file lie and how they are stored. inspect()
 * walks the chunks from byte 12 to the end, gathers what COMM and SSND say, and judges it once the
 * walk is over. It uses the same seek() and read() as the callers, so it leaves the file position
 * wherever its last read ended; callers seek to audioDataOffset before they read samples.
 */
#include "cddatrackfile.h"

#include "audio/audiocd.h"
#include "base/files.h"

#include <QtEndian>

#include <array>
#include <cmath>
#include <cstring>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

constexpr qint64 bytesPerFrame = 4;

const char *nameOf(CDDAReadError::Kind kind)
{
    switch (kind) {
    case CDDAReadError::InvalidContainer:
        return "invalid container";
    case CDDAReadError::UnsupportedFormat:
        return "unsupported format";
    case CDDAReadError::TruncatedData:
        return "truncated data";
    }
    return "";
}

// An 80-bit number; a sign, 15 bits of exponent and 64 of mantissa.
double extendedFloat80(const char *bytes)
{
    const auto head = qFromBigEndian<quint16>(bytes);
    const int exponent = head & 0x7FFF;
    // Zero, and numbers far too small for a double. As a sample rate, the 0 is refused by
    // inspect().
    if (exponent == 0)
        return 0;
    // The mantissa is a whole number with 63 bits after its point. For 44,100 the exponent is
    // 16398 and the mantissa 44,100 shifted left by 48, so the power is 16398 - 16383 - 63 = -48
    // and gives 44,100 back.
    const double value = std::ldexp(double(qFromBigEndian<quint64>(bytes + 2)), exponent - 16383 - 63);
    return head & 0x8000 ? -value : value;
}

void require(bool condition, CDDAReadError::Kind otherwise)
{
    if (!condition)
        throw CDDAReadError(otherwise);
}

} // namespace

CDDAReadError::CDDAReadError(Kind kind)
    : ErrorType(QString::fromLatin1(nameOf(kind)))
    , m_kind(kind)
{
}

CDDATrackFile::CDDATrackFile(const QString &path)
    : m_file(path)
{
    if (!m_file.open(QIODevice::ReadOnly | QIODevice::Unbuffered))
        throw FileError(m_file.errorString());
}

CDDAStreamInfo CDDATrackFile::inspect()
{
    using enum CDDAReadError::Kind;

    seek(0);
    std::array<char, 12> header;
    read(header);
    require(std::memcmp(header.data(), "FORM", 4) == 0, InvalidContainer);
    CDDAStreamInfo info { .container = QString::fromLatin1(&header[8], 4) };
    const bool isAifc = info.container == u"AIFC";
    require(isAifc || info.container == u"AIFF", InvalidContainer);
    if (!isAifc)
        info.compression = u"NONE"_s;

    const qint64 fileSize = m_file.size();
    bool hasCommon = false;
    bool hasSound = false;
    int channels = 0;
    int bits = 0;
    qint64 soundSize = 0;
    for (qint64 position = 12; position + 8 <= fileSize;) {
        seek(position);
        std::array<char, 8> chunk;
        read(chunk);
        const qint64 size = qFromBigEndian<quint32>(&chunk[4]);
        const qint64 start = position + 8;
        // Checked before the contents are used, for unknown chunks too. The size has 32 bits and
        // is added in 64, so the sum can't overflow.
        require(start + size <= fileSize, TruncatedData);
        if (std::memcmp(chunk.data(), "COMM", 4) == 0) {
            std::array<char, 22> common {};
            // AIFC adds four bytes at 18 for the compression. Whatever follows them is skipped,
            // since the next position comes from the chunk's size and not from what was read.
            const std::span used = std::span(common).first(isAifc ? 22 : 18);
            require(size >= qint64(used.size()), TruncatedData);
            read(used);
            channels = qFromBigEndian<quint16>(&common[0]);
            info.frameCount = qFromBigEndian<quint32>(&common[2]);
            bits = qFromBigEndian<quint16>(&common[6]);
            info.sampleRate = extendedFloat80(&common[8]);
            if (isAifc)
                info.compression = QString::fromLatin1(&common[18], 4);
            hasCommon = true;
        } else if (std::memcmp(chunk.data(), "SSND", 4) == 0) {
            require(size >= 8, TruncatedData);
            std::array<char, 8> prefix;
            read(prefix);
            const qint64 offset = qFromBigEndian<quint32>(&prefix[0]);
            require(size >= 8 + offset, TruncatedData);
            // Eight bytes of prefix, then the offset it names. A chunk at 54 has its contents at
            // 62; with an offset of 0 the samples begin at 70.
            info.audioDataOffset = start + 8 + offset;
            soundSize = size - 8 - offset;
            hasSound = true;
        }
        // Each chunk begins at an even place.
        position = start + size + size % 2;
    }
    // Only now, because COMM and SSND may come in either order.
    require(hasCommon && hasSound && channels == 2 && bits == 16, UnsupportedFormat);
    require(std::abs(info.sampleRate - framesPerSecond) < 0.5, UnsupportedFormat);
    require(info.compression == u"NONE" || info.compression == u"sowt", UnsupportedFormat);
    require(soundSize >= info.frameCount * bytesPerFrame, TruncatedData);
    return info;
}

void CDDATrackFile::seek(qint64 position)
{
    if (!m_file.seek(position))
        throw FileError(m_file.errorString());
}

void CDDATrackFile::read(std::span<char> buffer)
{
    // One call may return fewer bytes than asked for, so it goes on until the buffer is full. A
    // count of 0 is the end of the file.
    while (!buffer.empty()) {
        const qint64 count = m_file.read(buffer.data(), qint64(buffer.size()));
        if (count < 0)
            throw FileError(m_file.errorString());
        require(count > 0, CDDAReadError::TruncatedData);
        buffer = buffer.subspan(size_t(count));
    }
}

} // namespace Orvane
