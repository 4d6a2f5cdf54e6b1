#pragma once

#include "library/netmddiscinfo.h"

// Which groups a disc has after its tracks changed. A group is a run of
// neighbouring tracks, so a track that moves into the middle of a group joins it,
// and one that moves away from its group leaves it. Tracks are counted from 1.
namespace Orvane::NetMDGrouping {

std::vector<NetMDGroupInfo> afterErasing(const NetMDDiscInfo &disc, int track);
std::vector<NetMDGroupInfo> afterMoving(const NetMDDiscInfo &disc, int from, int to);
// Puts the tracks from first to last into one group; without a name, into none.
std::vector<NetMDGroupInfo> afterGrouping(
    const NetMDDiscInfo &disc, int first, int last, const QString &name);

} // namespace Orvane::NetMDGrouping
