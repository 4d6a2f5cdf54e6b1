#pragma once

#include "library/netmddiscinfo.h"

#include <algorithm>

namespace Orvane {

// Tells the disc that was in the recorder before from another one, also when the recorder was away meanwhile.
class NetMDDiscMemory
{
public:
    void remember(const NetMDDiscInfo &disc)
    {
        m_tracks = disc.tracks;
        m_fewestNewTracks = m_mostNewTracks = 0;
    }

    // After a recording that nobody could look at: so many tracks more belong to the same disc.
    void expectNewTracks(int fewest, int most)
    {
        m_fewestNewTracks = size_t(fewest);
        m_mostNewTracks = size_t(most);
    }

    // By the lengths of the tracks, which are known to a fraction of a second. Titles may have changed.
    bool isSame(const NetMDDiscInfo &disc) const
    {
        if (!m_tracks || disc.tracks.size() < m_tracks->size() + m_fewestNewTracks
            || disc.tracks.size() > m_tracks->size() + m_mostNewTracks)
            return false;
        return std::equal(m_tracks->begin(), m_tracks->end(), disc.tracks.begin(),
            [](const auto &one, const auto &other) { return one.durationSeconds == other.durationSeconds; });
    }

private:
    std::optional<std::vector<NetMDTrackInfo>> m_tracks;
    size_t m_fewestNewTracks = 0;
    size_t m_mostNewTracks = 0;
};

} // namespace Orvane
