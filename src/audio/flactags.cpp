/*
 * Reads format, tags and cover straight from the metadata blocks of a FLAC file. The blocks are
 * walked in file order, and the bodies of three types go to helpers that fill one shared
 * AudioFileTags. A wrong marker, a block that reaches beyond the file or a missing sample rate
 * discards everything, so that the caller can try another way. The sound is touched only when the
 * stream info names no length.
 */
#include "audiofile.h"
#include "audiofiletags.h"
#include "flacblocks.h"

#include <QFile>
#include <QtEndian>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Takes numbers and texts from a block one after another. What lies beyond its end reads as nothing.
class BlockReader
{
public:
    // Keeps a view, not a copy: the block must outlive the reader and whatever take() returned.
    explicit BlockReader(const QByteArray &block)
        : m_rest(block)
    {
    }

    template <class Number>
    Number bigEndian()
    {
        const QByteArrayView bytes = take(sizeof(Number));
        return bytes.isEmpty() ? 0 : qFromBigEndian<Number>(bytes.data());
    }

    QByteArrayView take(qint64 size)
    {
        if (size > m_rest.size()) {
            // Dropping the rest makes later reads come out empty too, instead of continuing at a
            // wrong position.
            m_rest = {};
            return {};
        }
        const QByteArrayView taken = m_rest.first(size);
        m_rest = m_rest.sliced(size);
        return taken;
    }

private:
    QByteArrayView m_rest;
};

void readStreamInfo(const QByteArray &block, AudioFileTags &tags)
{
    BlockReader reader(block);
    // Block and frame sizes.
    reader.take(10);
    // The rate stands in the top 20 bits, then 3 bits of channels less one, 5 of sample size and
    // 36 of frame count. 13,230,000 frames at 44,100 Hz make 300 seconds.
    const auto format = reader.bigEndian<quint64>();
    tags.sampleRate = int(format >> 44);
    tags.channelCount = int(format >> 41 & 7) + 1;
    const auto frames = qint64(format & 0xF'FFFF'FFFF);
    tags.durationSeconds = tags.sampleRate > 0 ? double(frames) / tags.sampleRate : 0;
}

void readComments(const QByteArray &block, AudioFileTags &tags)
{
    for (const QByteArray &comment : FLACBlocks::entries(block)) {
        // Without "=" this is -1 and the slice takes the whole comment, which the check below then
        // skips, as it does an empty name.
        const qsizetype nameEnd = comment.indexOf('=');
        const QString value = QString::fromUtf8(comment.sliced(nameEnd + 1));
        if (nameEnd <= 0 || value.isEmpty())
            continue;
        // Several artists, for example.
        QString &text = tags.texts[comment.first(nameEnd).toLower()];
        // Two ARTIST comments "A" and "B" become "A, B".
        text += text.isEmpty() ? value : u", "_s + value;
    }
}

// The front cover, wherever it stands; without one the first picture.
void readPicture(const QByteArray &block, AudioFileTags &tags, bool &hasFrontCover)
{
    BlockReader reader(block);
    const bool isFrontCover = reader.bigEndian<quint32>() == FLACBlocks::frontCover;
    // A later picture replaces an earlier one only if it is the first front cover.
    if (hasFrontCover || (!isFrontCover && !tags.cover.isEmpty()))
        return;
    // Its type and a description.
    reader.take(reader.bigEndian<quint32>());
    reader.take(reader.bigEndian<quint32>());
    // Width, height and colours.
    reader.take(16);
    // The length is read before take() moves on, so the data starts right behind it.
    const QByteArrayView picture = reader.take(reader.bigEndian<quint32>());
    if (picture.isEmpty())
        return;
    // Copied, as the view points into a block that lives only for this call.
    tags.cover = picture.toByteArray();
    hasFrontCover = isFrontCover;
}

} // namespace

std::optional<AudioFileTags> readFLACTags(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly) || file.read(4) != FLACBlocks::marker)
        return {};
    AudioFileTags tags { .codec = u"flac"_s };
    bool hasFrontCover = false;
    for (bool isLast = false; !isLast;) {
        const std::optional<FLACBlocks::Header> header = FLACBlocks::readHeader(file.read(4));
        // Checked before the body is read, so the helpers get whole blocks.
        if (!header || header->bodySize > file.size() - file.pos())
            return {};
        // Taken over before the body is handled; the last block is still read, then the loop ends.
        isLast = header->isLast;
        const qint64 size = header->bodySize;
        if (header->type == FLACBlocks::StreamInfo)
            readStreamInfo(file.read(size), tags);
        else if (header->type == FLACBlocks::VorbisComment)
            readComments(file.read(size), tags);
        else if (header->type == FLACBlocks::Picture && !hasFrontCover)
            readPicture(file.read(size), tags, hasFrontCover);
        else if (!isLast)
            file.seek(file.pos() + size);
    }
    if (tags.sampleRate <= 0)
        return {};
    // Written into a pipe, so with a length that nobody knew.
    if (tags.durationSeconds == 0)
        tags.durationSeconds = AudioFile(path).countDuration();
    return tags;
}

} // namespace Orvane
