#include "cdtext.h"

#include <QStringDecoder>
#include <QtEndian>

#include <array>

namespace Orvane {

namespace {

constexpr qsizetype packSize = 18;
constexpr qsizetype textStart = 4;
constexpr qsizetype checksumStart = 16;

constexpr quint8 titles = 0x80;
constexpr quint8 performers = 0x81;
constexpr quint8 sizeInformation = 0x8F;

// CRC-16 with the polynomial 0x1021, stored inverted.
quint16 checksum(QByteArrayView bytes)
{
    quint16 sum = 0;
    for (const char byte : bytes) {
        sum ^= quint16(quint8(byte) << 8);
        for (int bit = 0; bit < 8; ++bit)
            sum = quint16(sum & 0x8000 ? sum << 1 ^ 0x1021 : sum << 1);
    }
    return quint16(~sum);
}

bool isWhole(QByteArrayView pack)
{
    const auto stored = qFromBigEndian<quint16>(pack.data() + checksumStart);
    // Some drives leave the place empty.
    return stored == 0 || stored == checksum(pack.first(checksumStart));
}

QString decoded(const QByteArray &text, quint8 characterCode)
{
    const char *encoding = nullptr;
    switch (characterCode) {
    case 0x80:
        encoding = "windows-31j";
        break;
    case 0x81:
        encoding = "EUC-KR";
        break;
    case 0x82:
        encoding = "GB18030";
        break;
    default:
        // Nearly always Latin-1, as it should be; but discs burnt at home hold what their program wrote.
        return text.isValidUtf8() ? QString::fromUtf8(text) : QString::fromLatin1(text);
    }
    QStringDecoder decoder(encoding);
    return decoder.isValid() ? decoder.decode(text) : QString();
}

// Puts together the texts of one kind, which run on from pack to pack, each ended by a zero. Empty ones
// count.
class TextRun
{
public:
    void add(QByteArrayView pack)
    {
        const int track = pack[1] & 0x7F;
        const quint8 sequence = quint8(pack[2]);
        const bool isContinued = (pack[3] & 0x0F) != 0;
        // A pack is missing in front of this one: a text without its middle is none.
        if (sequence != m_nextSequence || track != m_track || isContinued == m_text.isEmpty()) {
            m_text.clear();
            m_track = track;
            m_isDamaged = isContinued;
        }
        m_nextSequence = quint8(sequence + 1);

        const qsizetype width = pack[3] & 0x80 ? 2 : 1;
        for (qsizetype place = textStart; place < checksumStart; place += width) {
            const QByteArrayView character = pack.sliced(place, width);
            if (character.count('\0') != width)
                m_text += character;
            else
                end();
        }
    }

    std::map<int, QByteArray> texts;

private:
    void end()
    {
        // Stands for the text before it.
        if (m_text == "\t" || m_text == "\t\t")
            m_text = texts[m_track - 1];
        if (!m_isDamaged)
            texts[m_track] = m_text;
        m_isDamaged = false;
        m_text.clear();
        ++m_track;
    }

    QByteArray m_text;
    int m_track = -1;
    int m_nextSequence = -1;
    bool m_isDamaged = false;
};

// All texts in one language.
struct Block
{
    TextRun titles;
    TextRun performers;
    quint8 characterCode = 0;
};

} // namespace

CDText::Entry CDText::entry(int track) const
{
    const auto found = entries.find(track);
    return found == entries.end() ? Entry() : found->second;
}

CDText parseCDText(QByteArrayView packs)
{
    std::array<Block, 8> blocks;
    for (; packs.size() >= packSize; packs = packs.sliced(packSize)) {
        const QByteArrayView pack = packs.first(packSize);
        if (!isWhole(pack))
            continue;
        Block &block = blocks[quint8(pack[3]) >> 4 & 7];
        const quint8 type = quint8(pack[0]);
        if (type == titles)
            block.titles.add(pack);
        else if (type == performers)
            block.performers.add(pack);
        else if (type == sizeInformation && pack[1] == 0)
            block.characterCode = quint8(pack[textStart]);
    }

    // The first language that says something is the disc's main one.
    for (const Block &block : blocks) {
        CDText text;
        const auto take = [&](const TextRun &run, QString CDText::Entry::*field) {
            for (const auto &[track, bytes] : run.texts) {
                if (const QString value = decoded(bytes, block.characterCode).trimmed(); !value.isEmpty())
                    text.entries[track].*field = value;
            }
        };
        take(block.titles, &CDText::Entry::title);
        take(block.performers, &CDText::Entry::performer);
        if (!text.entries.empty())
            return text;
    }
    return {};
}

} // namespace Orvane
