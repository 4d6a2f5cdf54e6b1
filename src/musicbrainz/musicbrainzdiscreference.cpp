#include "musicbrainzdiscreference.h"

#include "audio/audiocd.h"

#include <QCryptographicHash>
#include <QStringList>

#include <algorithm>

namespace Orvane {

namespace {

constexpr int mostTracks = 99;
// Two seconds that come before the first sector of the program area.
constexpr qint64 leadIn = 150;

struct Layout
{
    struct Track
    {
        qint64 number = 0;
        qint64 offset = 0;
    };

    // By number.
    std::vector<Track> tracks;
    qint64 leadOut = leadIn;
};

// The drive knows where each track begins. The tracks of another session, mostly data behind the music, are
// no part of the disc's identity; data in front of it is.
Layout layoutOf(const DiscTableOfContents &contents)
{
    Layout layout;
    const auto firstAudio = std::ranges::find_if(contents.tracks, &DiscTrack::isAudio);
    if (firstAudio == contents.tracks.end())
        return layout;
    for (const DiscTrack &track : contents.tracks) {
        if (track.session != firstAudio->session)
            continue;
        layout.tracks.push_back({ track.number, track.startSector + leadIn });
        layout.leadOut = track.endSector + leadIn;
    }
    return layout;
}

// Files tell only how long the tracks are: as if they followed one another without a gap.
Layout layoutOf(std::vector<CDAudioTrack> tracks)
{
    std::ranges::stable_sort(tracks, {}, &CDAudioTrack::number);
    Layout layout;
    for (const CDAudioTrack &track : tracks) {
        layout.tracks.push_back({ track.number, layout.leadOut });
        layout.leadOut += track.frameCount / framesPerSector;
    }
    return layout;
}

} // namespace

std::optional<MusicBrainzDiscReference> MusicBrainzDiscReference::of(const AudioCDInfo &disc)
{
    const Layout layout = disc.tableOfContents ? layoutOf(*disc.tableOfContents) : layoutOf(disc.tracks);
    if (layout.tracks.empty() || layout.tracks.size() > mostTracks)
        return {};

    const qint64 first = layout.tracks.front().number;
    const qint64 last = layout.tracks.back().number;
    QStringList toc { QString::number(first), QString::number(last), QString::number(layout.leadOut) };
    QByteArray digits;
    const auto append = [&](qint64 value, int width) {
        digits += QByteArray::number(value, 16).toUpper().rightJustified(width, '0');
    };
    append(first, 2);
    append(last, 2);
    append(layout.leadOut, 8);
    for (const Layout::Track &track : layout.tracks) {
        toc << QString::number(track.offset);
        append(track.offset, 8);
    }
    digits += QByteArray((mostTracks - qsizetype(layout.tracks.size())) * 8, '0');

    const QByteArray id = QCryptographicHash::hash(digits, QCryptographicHash::Sha1)
                              .toBase64()
                              .replace('+', '.')
                              .replace('/', '_')
                              .replace('=', '-');
    return MusicBrainzDiscReference { QString::fromLatin1(id), toc.join(u'+') };
}

} // namespace Orvane
