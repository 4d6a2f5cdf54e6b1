#pragma once

#include <QString>

#include <optional>

namespace Orvane {

struct AudioCDInfo;

// By what MusicBrainz knows an audio CD.
struct MusicBrainzDiscReference
{
    // 28 characters.
    QString discID;
    // First track, last track, lead-out and each track's start, as "1+2+3150+150+1150".
    QString toc;

    // None for a disc without tracks or with more than 99.
    static std::optional<MusicBrainzDiscReference> of(const AudioCDInfo &disc);

    bool operator==(const MusicBrainzDiscReference &) const = default;
};

} // namespace Orvane
