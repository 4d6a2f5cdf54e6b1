/*
 * Computes the bytes a CD drive would deliver for a made-up disc: its table of contents, its
 * CD-Text and its sound. Track positions aren't stored. startOf() adds them up from lengths and
 * session gaps, and both the table of contents and isAudio() rely on it, so they agree. play()
 * doesn't look at the tracks at all; whether a sector has sound must be asked of isAudio() first.
 */
#include "simulatedcd.h"

#include <QtEndian>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Orvane {

namespace {

// The lead-out of one session, the lead-in of the next and its pause.
constexpr int sessionGap = 11400;
constexpr int framesPerSector = 588;

QByteArray withLength(const QByteArray &header, const QByteArray &content)
{
    // Room for the length, which is filled in once the size is known. It doesn't count its own two
    // bytes: 2 of header and 44 of content give 46.
    QByteArray reply(2, '\0');
    reply += header + content;
    qToBigEndian(quint16(reply.size() - 2), reply.data());
    return reply;
}

QByteArray time(int sector)
{
    // Disc time runs 150 frames ahead of the sector number, at 75 frames a second. Sector 750
    // becomes 900 frames, so 0 minutes, 12 seconds, 0 frames.
    const int frames = sector + 150;
    return { std::array { char(frames / 75 / 60), char(frames / 75 % 60), char(frames % 75) }.data(), 3 };
}

QByteArray descriptor(int session, bool isAudio, int point, const QByteArray &position)
{
    // Eight bytes, to which the three of the position are added: 11 for each descriptor.
    const std::array head { char(session), char(isAudio ? 0x10 : 0x14), '\0', char(point), '\0', '\0', '\0',
        '\0' };
    return QByteArray(head.data(), head.size()) + position;
}

quint16 checksum(const QByteArray &pack)
{
    // A CRC of 16 bits, highest bit first, with the polynomial 0x1021. It starts at zero and is
    // inverted at the end, as CD-Text wants it.
    quint32 sum = 0;
    for (const char byte : pack) {
        for (int bit = 7; bit >= 0; --bit) {
            const bool isSet = (sum >> 15 & 1) != (quint8(byte) >> bit & 1u);
            sum = (sum << 1 & 0xFFFF) ^ (isSet ? 0x1021 : 0);
        }
    }
    return quint16(sum ^ 0xFFFF);
}

// Texts of one kind, for the disc and then for each track.
void addTextPacks(QByteArray &packs, char kind, const std::vector<QString> &texts)
{
    struct Letter
    {
        char letter;
        size_t track;
        qsizetype place;
    };
    std::vector<Letter> letters;
    for (size_t track = 0; track < texts.size(); ++track) {
        // The closing zero is a letter of its own, so even an empty text takes up a place and the
        // texts after it keep their track numbers.
        const QByteArray text = texts[track].toLatin1() + '\0';
        for (qsizetype place = 0; place < text.size(); ++place)
            letters.push_back({ text[place], track, place });
    }
    // Texts run on from one pack into the next. A pack has 18 bytes: 4 in front, 12 letters and 2
    // of checksum.
    for (size_t first = 0; first < letters.size(); first += 12) {
        const Letter &start = letters[first];
        QByteArray pack(1, kind);
        pack += char(start.track);
        // The pack's running number. It counts what is already in packs, so the performers go on
        // where the titles stopped.
        pack += char(packs.size() / 18);
        // How many letters of the first text already stood in earlier packs; 15 also stands for
        // more.
        pack += char(std::min<qsizetype>(start.place, 15));
        for (size_t index = first; index < first + 12; ++index)
            pack += index < letters.size() ? letters[index].letter : '\0';
        const quint16 sum = checksum(pack);
        packs += pack + char(sum >> 8) + char(sum & 0xFF);
    }
}

const std::array<int, 1024> &sine()
{
    // Built once, at the first call. Index 256, a quarter of the circle, holds the peak of 4096.
    static const auto table = [] {
        std::array<int, 1024> values;
        for (size_t index = 0; index < values.size(); ++index)
            values[index] = int(std::lround(4096 * std::sin(2 * std::numbers::pi * double(index) / 1024)));
        return values;
    }();
    return table;
}

quint32 scramble(quint32 value)
{
    value = (value ^ value >> 16) * 0x45D9F3B;
    return value ^ value >> 15;
}

} // namespace

int SimulatedCD::startOf(size_t track) const
{
    // With two tracks of 750 sectors in sessions 1 and 2, the second starts at 750 + 11400 = 12150
    // and the disc ends at 12900. No gap follows the last track.
    int sector = firstSector;
    for (size_t index = 0; index < track; ++index) {
        sector += tracks[index].sectors;
        if (index + 1 < tracks.size() && tracks[index + 1].session != tracks[index].session)
            sector += sessionGap;
    }
    return sector;
}

QByteArray SimulatedCD::tableOfContents() const
{
    QByteArray content;
    // Each round takes a run of neighbours with the same session number, so the tracks of a
    // session must stand together in the list.
    for (size_t first = 0; first < tracks.size();) {
        const int session = tracks[first].session;
        size_t end = first;
        while (end < tracks.size() && tracks[end].session == session)
            ++end;
        const bool isAudio = tracks[first].isAudio;
        const auto number = [](size_t index) { return QByteArray(1, char(index + 1)) + QByteArray(2, '\0'); };
        content += descriptor(session, isAudio, 0xA0, number(first));
        content += descriptor(session, isAudio, 0xA1, number(end - 1));
        // The session's end is counted from its last track. startOf(end) would already include the
        // gap to the next session.
        content += descriptor(session, isAudio, 0xA2, time(startOf(end - 1) + tracks[end - 1].sectors));
        for (; first < end; ++first)
            content += descriptor(session, tracks[first].isAudio, int(first) + 1, time(startOf(first)));
    }
    // front() and back() need at least one track.
    const std::array sessions { char(tracks.front().session), char(tracks.back().session) };
    return withLength({ sessions.data(), 2 }, content);
}

QByteArray SimulatedCD::textPacks() const
{
    // The disc's own texts come first, at index 0, so that a track's index in the list is also its
    // number.
    std::vector<QString> titles { title };
    std::vector<QString> performers { performer };
    for (const SimulatedCDTrack &track : tracks) {
        titles.push_back(track.title);
        performers.push_back(track.performer);
    }
    const auto isSaid = [](const QString &text) { return !text.isEmpty(); };
    QByteArray packs;
    if (std::ranges::any_of(titles, isSaid))
        addTextPacks(packs, char(0x80), titles);
    if (std::ranges::any_of(performers, isSaid))
        addTextPacks(packs, char(0x81), performers);
    // Without any text the reply has no header either; the drive takes the empty array as a sign
    // to refuse the command.
    return packs.isEmpty() ? packs : withLength(QByteArray(2, '\0'), packs);
}

bool SimulatedCD::isAudio(int sector) const
{
    // What lies in front of the first track is sound, too.
    if (sector < firstSector)
        return sector >= 0 && tracks.front().isAudio;
    // Sectors in the gap between two sessions belong to no track and fall through to false.
    for (size_t track = 0; track < tracks.size(); ++track) {
        const int start = startOf(track);
        if (sector >= start && sector < start + tracks[track].sectors)
            return tracks[track].isAudio;
    }
    return false;
}

void SimulatedCD::play(int sector, std::span<char> bytes) const
{
    // Notes of a third of a second from a scale on which all go together.
    constexpr int sectorsPerNote = 25;
    constexpr std::array scale { 220.0, 261.63, 293.66, 329.63, 392.0, 440.0, 523.25, 587.33 };
    // Sector 60 lies in note 2, which begins at sector 50 and so at frame 29400.
    const auto note = quint32(sector / sectorsPerNote);
    const double frequency = scale[scramble(note + seed * 977) % scale.size()];
    // The part of a wave that passes in one frame, with 2^32 for a whole one. The phase can
    // therefore overflow freely: it wraps exactly where the wave starts again.
    const auto step = quint32(frequency / 44100 * 4294967296.0);
    const int noteStart = int(note) * sectorsPerNote * framesPerSector;
    constexpr int noteLength = sectorsPerNote * framesPerSector;

    for (int frame = 0; frame < framesPerSector; ++frame) {
        const int absolute = sector * framesPerSector + frame;
        const int place = absolute - noteStart;
        // Up quickly, then slowly down to nothing, so that no note begins or ends with a click.
        const int volume = std::min(place * 8, noteLength - place);
        const quint32 phase = quint32(place) * step;
        // Hashed from the frame's number and the seed, so a sector sounds the same however often
        // it is read, while sectors with the same note still differ.
        const quint32 noise = scramble(quint32(absolute) ^ seed << 24);
        const int left = sine()[phase >> 22] * volume / noteLength + int(noise & 7);
        // The upper ten bits of the phase are the index into the 1024 sines. Twice the phase puts
        // the right channel an octave higher.
        const int right = sine()[phase * 2 >> 22] * volume / noteLength + int(noise >> 3 & 7);
        qToLittleEndian(qint16(left), &bytes[size_t(frame) * 4]);
        qToLittleEndian(qint16(right), &bytes[size_t(frame) * 4 + 2]);
    }
}

} // namespace Orvane
