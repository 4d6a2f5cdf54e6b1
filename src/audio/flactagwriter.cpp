/*
 * Reads the Vorbis comments of a FLAC file into a map, and writes changed ones back by building a
 * new file. Opening a Source walks the chain of metadata blocks once and notes where each body
 * lies, so that bodies can later be fetched or copied in whatever order is needed. Reading the
 * tags takes the first comment block alone. Changing them merges the entries of all comment blocks
 * and writes the kept blocks, one new comment block, the picture and the audio into a PartialFile,
 * which replaces the target as the last step.
 */
#include "flactagwriter.h"

#include "flacblocks.h"
#include "flactagerror.h"

#include "base/files.h"
#include "base/partialfile.h"

#include <QCoreApplication>
#include <QFileInfo>

#include <algorithm>
#include <set>
#include <vector>

namespace Orvane::FLACTagWriter {

using namespace Qt::StringLiterals;

namespace {

// Free functions have no class to take tr() from; this gives their texts the context
// FLACTagWriter.
struct FLACTagWriterTexts
{
    Q_DECLARE_TR_FUNCTIONS(FLACTagWriter)
};

struct Block
{
    quint8 type = 0;
    // Of the body.
    qint64 start = 0;
    qint64 size = 0;
};

// Where everything is in an opened file. Bodies are read only where one needs them: pictures are large.
class Source
{
public:
    // Once built, every noted block lies within the file and m_audioStart is the byte behind the
    // last of them. A broken chain throws before there is an object.
    explicit Source(const QString &path)
        : m_file(path)
    {
        if (!m_file.open(QIODevice::ReadOnly))
            fail();
        if (read(4) != FLACBlocks::marker)
            throw FLACTagError(FLACTagWriterTexts::tr("Ungültiger FLAC-Header."));
        for (bool isLast = false; !isLast;) {
            const std::optional<FLACBlocks::Header> header = FLACBlocks::readHeader(read(4));
            if (!header)
                throw FLACTagError(FLACTagWriterTexts::tr("Unvollständige FLAC-Metadaten."));
            isLast = header->isLast;
            const Block block { header->type, m_file.pos(), header->bodySize };
            // QFile lets a seek go behind the end, so a body that reaches past it has to be caught
            // before the seek below.
            if (block.start + block.size > m_file.size())
                throw FLACTagError(FLACTagWriterTexts::tr("Unvollständiger FLAC-Metadatenblock."));
            m_blocks.push_back(block);
            seek(block.start + block.size);
        }
        m_audioStart = m_file.pos();
    }

    const std::vector<Block> &blocks() const { return m_blocks; }

    QByteArray body(const Block &block)
    {
        seek(block.start);
        return read(block.size);
    }

    void copyBody(const Block &block, PartialFile &target) { copy(block.start, block.size, target); }
    void copyAudio(PartialFile &target) { copy(m_audioStart, m_file.size() - m_audioStart, target); }

private:
    // Pieces of at most 1 MiB keep a long file out of memory: 2.5 MiB go over as 1, 1 and 0.5.
    // What was really read is subtracted, so a short piece loses nothing.
    void copy(qint64 start, qint64 size, PartialFile &target)
    {
        constexpr qint64 largestPiece = 1 << 20;
        seek(start);
        while (size > 0) {
            const QByteArray piece = read(std::min(size, largestPiece));
            // Someone else cuts the file short while it is read.
            if (piece.isEmpty())
                throw FLACTagError(FLACTagWriterTexts::tr("Unvollständige FLAC-Metadaten."));
            target.write(piece);
            size -= piece.size();
        }
    }

    // The end of the file is no error to QFile: the result is then shorter than asked for, or
    // empty, by which copy() notices a cut file.
    QByteArray read(qint64 size)
    {
        const QByteArray bytes = m_file.read(size);
        if (m_file.error() != QFileDevice::NoError)
            fail();
        return bytes;
    }

    void seek(qint64 position)
    {
        if (!m_file.seek(position))
            fail();
    }

    [[noreturn]] void fail() const { throw FileError::unreadable(m_file.fileName(), m_file.errorString()); }

    QFile m_file;
    std::vector<Block> m_blocks;
    qint64 m_audioStart = 0;
};

// In capitals; null without "=".
QByteArray nameOf(const QByteArray &entry)
{
    const qsizetype end = entry.indexOf('=');
    return end < 0 ? QByteArray() : entry.first(end).toUpper();
}

} // namespace

QMap<QString, QString> fields(const QString &path)
{
    QMap<QString, QString> result;
    try {
        Source source(path);
        const auto comment
            = std::ranges::find(source.blocks(), quint8(FLACBlocks::VorbisComment), &Block::type);
        if (comment == source.blocks().end())
            return result;
        for (const QByteArray &entry : FLACBlocks::entries(source.body(*comment))) {
            const QByteArray name = nameOf(entry);
            // What can't be shown is passed over here, but update() still keeps such an entry
            // unless its name is replaced.
            if (name.isNull() || !entry.isValidUtf8())
                continue;
            // Creates an empty text at the first entry of a name. "artist=Ella" and "ARTIST=Louis"
            // meet in ARTIST as "Ella, Louis"; an empty value adds no comma.
            QString &text = result[QString::fromUtf8(name)];
            const QString value = QString::fromUtf8(entry.sliced(name.size() + 1));
            text += text.isEmpty() || value.isEmpty() ? value : u", "_s + value;
        }
        // From "3/12" TRACKTOTAL becomes "12", while TRACKNUMBER keeps the whole "3/12". A total
        // that the file states itself wins.
        for (const auto &[number, total] : numbersOfTotals) {
            const QString behind = result.value(number).section(u'/', 1).trimmed();
            if (!behind.isEmpty() && !result.contains(total))
                result.insert(total, behind);
        }
    } catch (const FLACTagError &) {
        // No FLAC file, or one cut short.
    }
    return result;
}

void update(const QMap<QString, QString> &fields, const std::optional<FLACCoverArtwork> &artwork,
    bool replaceArtwork, const QString &path)
{
    // Put in capitals as bytes, just as nameOf() does it, so that both sides compare. An empty
    // field enters this set but not the added entries, which is how it removes a tag.
    std::set<QByteArray> replaced;
    QByteArrayList added;
    for (auto field = fields.begin(); field != fields.end(); ++field) {
        replaced.insert(field.key().toUtf8().toUpper());
        if (!field.value().isEmpty())
            added.append(field.key().toUtf8() + '=' + field.value().toUtf8());
    }

    // Not the link to it, which would otherwise become a file.
    const QString target = QFileInfo(path).canonicalFilePath();
    // There is no canonical path for a missing file; with the given one the error names what the
    // caller asked for.
    Source source(target.isEmpty() ? path : target);
    std::vector<Block> kept;
    QByteArrayList entries;
    for (const Block &block : source.blocks()) {
        if (block.type == FLACBlocks::VorbisComment)
            entries += FLACBlocks::entries(source.body(block));
        else if (block.type != FLACBlocks::Picture || !replaceArtwork)
            kept.push_back(block);
    }
    // Has to happen before the new entries join, since their own names would remove them too.
    entries.removeIf([&](const QByteArray &entry) { return replaced.contains(nameOf(entry)); });

    using FLACBlocks::Place;
    // A flag in the last metadata block's header ends the chain, so exactly one block may carry
    // it: the picture if there is one, else the comment. That is why the kept blocks, which come
    // before both, are all written as Middle.
    const QByteArray comment
        = FLACBlocks::vorbisComment(entries + added, artwork ? Place::Middle : Place::Last);
    const QByteArray picture = artwork ? FLACBlocks::picture(*artwork, Place::Last) : QByteArray();

    PartialFile file(target);
    file.write(FLACBlocks::marker);
    for (const Block &block : kept) {
        file.write(FLACBlocks::header(block.type, block.size, Place::Middle));
        source.copyBody(block, file);
    }
    file.write(comment);
    file.write(picture);
    source.copyAudio(file);
    // An exception on the way never gets here, so a half-written file doesn't take the target's
    // place.
    file.replaceTarget();
}

} // namespace Orvane::FLACTagWriter
