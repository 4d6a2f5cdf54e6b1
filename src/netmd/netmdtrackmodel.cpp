/*
 * Serves the tracks in m_tracks to Qt's views: setTracks takes in a new list, and rowCount, data
 * and roleNames answer the view from what is stored.
 */
#include "netmdtrackmodel.h"

#include "base/listrows.h"

namespace Orvane {

void NetMDTrackModel::setTracks(const std::vector<NetMDTrackInfo> &tracks)
{
    ListRows::update(*this, m_tracks, tracks, &NetMDTrackInfo::number);
}

int NetMDTrackModel::rowCount(const QModelIndex &parent) const
{
    // Qt also asks for the children of a row; a flat list has none.
    return parent.isValid() ? 0 : int(m_tracks.size());
}

QVariant NetMDTrackModel::data(const QModelIndex &index, int role) const
{
    // Refuses rows outside the list, so the access to m_tracks below stays in range.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const NetMDTrackInfo &track = m_tracks[size_t(index.row())];
    switch (role) {
    case Number:
        return track.number;
    case Title:
        return track.displayTitle();
    case DurationSeconds:
        return track.durationSeconds;
    case Format:
        return track.encoding.displayName();
    case GroupName:
        return track.groupName.value_or(QString());
    }
    return {};
}

QHash<int, QByteArray> NetMDTrackModel::roleNames() const
{
    return { { Number, "number" }, { Title, "title" }, { DurationSeconds, "durationSeconds" },
        { Format, "format" }, { GroupName, "groupName" } };
}

} // namespace Orvane
