/*
 * Works out groups by giving each track the name of its group, editing that list of names like the
 * track list, and building the groups anew from it. The empty name stands for no group. A name is
 * what identifies a group: tracks that share one end up together even when they aren't neighbours.
 * Callers have to pass track numbers that lie on the disc.
 */
#include "netmdgrouping.h"

#include <QStringList>

#include <algorithm>

namespace Orvane::NetMDGrouping {

namespace {

// The name of each track's group; a group always has one.
QStringList namesOf(const NetMDDiscInfo &disc)
{
    QStringList names;
    for (const NetMDTrackInfo &track : disc.tracks)
        names << track.groupName.value_or(QString());
    return names;
}

std::vector<NetMDGroupInfo> groupsFrom(const QStringList &names)
{
    std::vector<NetMDGroupInfo> groups;
    for (int i = 0; i < names.size(); ++i) {
        if (names[i].isEmpty())
            continue;
        auto group = std::ranges::find(groups, names[i], &NetMDGroupInfo::name);
        if (group == groups.end())
            group = groups.insert(group, { names[i], {} });
        group->trackNumbers.push_back(i + 1);
    }
    return groups;
}

} // namespace

std::vector<NetMDGroupInfo> afterErasing(const NetMDDiscInfo &disc, int track)
{
    QStringList names = namesOf(disc);
    names.removeAt(track - 1);
    return groupsFrom(names);
}

std::vector<NetMDGroupInfo> afterMoving(const NetMDDiscInfo &disc, int from, int to)
{
    QStringList names = namesOf(disc);
    const QString old = names.takeAt(from - 1);
    const QString before = to > 1 ? names[to - 2] : QString();
    const QString after = to <= names.size() ? names[to - 1] : QString();
    // Judged on the list without the moved track. With A A B B, moving 1 to 3 lands between two B
    // and joins them; moving 1 to 4 has only one B beside it and leaves A, so it gets no group. A
    // group's only track keeps its group unless it lands inside another.
    const bool keepsGroup = before == old || after == old || !names.contains(old);
    names.insert(to - 1, before == after && !before.isEmpty() ? before : keepsGroup ? old : QString());
    return groupsFrom(names);
}

std::vector<NetMDGroupInfo> afterGrouping(const NetMDDiscInfo &disc, int first, int last, const QString &name)
{
    QStringList names = namesOf(disc);
    std::fill(names.begin() + first - 1, names.begin() + last, name);
    return groupsFrom(names);
}

} // namespace Orvane::NetMDGrouping
