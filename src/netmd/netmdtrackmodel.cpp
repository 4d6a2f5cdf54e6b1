#include "netmdtrackmodel.h"

#include <algorithm>

namespace Orvane {

void NetMDTrackModel::setTracks(std::vector<NetMDTrackInfo> tracks)
{
    // Where the discs begin to differ is where a track came or went.
    const int place = int(std::ranges::mismatch(tracks, m_tracks).in1 - tracks.begin());
    const int difference = int(tracks.size()) - int(m_tracks.size());
    if (difference > 0) {
        beginInsertRows({}, place, place + difference - 1);
        m_tracks = std::move(tracks);
        endInsertRows();
    } else if (difference < 0) {
        beginRemoveRows({}, place, place - difference - 1);
        m_tracks = std::move(tracks);
        endRemoveRows();
    } else {
        m_tracks = std::move(tracks);
    }
    if (place < rowCount())
        emit dataChanged(index(place), index(rowCount() - 1));
}

int NetMDTrackModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_tracks.size());
}

QVariant NetMDTrackModel::data(const QModelIndex &index, int role) const
{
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
