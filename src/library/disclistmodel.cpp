#include "disclistmodel.h"

#include <QCoreApplication>
#include <QSet>

#include <algorithm>

namespace Orvane {

void DiscListModel::setDiscs(const MiniDiscList &discs)
{
    const auto previousCount = m_discs.size();
    QSet<QString> wanted;
    for (const auto &disc : discs)
        wanted.insert(disc->id);

    for (auto end = int(m_discs.size()); end > 0;) {
        int first = end;
        while (first > 0 && !wanted.contains(m_discs[size_t(first - 1)]->id))
            --first;
        if (first < end) {
            beginRemoveRows({}, first, end - 1);
            m_discs.erase(m_discs.begin() + first, m_discs.begin() + end);
            endRemoveRows();
        }
        end = first - 1;
    }

    QSet<QString> listed;
    for (const auto &disc : m_discs)
        listed.insert(disc->id);

    for (int place = 0; place < int(discs.size()); ++place) {
        int end = place;
        while (end < int(discs.size()) && !listed.contains(discs[size_t(end)]->id))
            ++end;
        if (place < end) {
            beginInsertRows({}, place, end - 1);
            m_discs.insert(m_discs.begin() + place, discs.begin() + place, discs.begin() + end);
            endInsertRows();
            place = end - 1;
            continue;
        }
        const std::shared_ptr<const MiniDisc> &disc = discs[size_t(place)];
        if (m_discs[size_t(place)]->id != disc->id) {
            // One disc with a later number is out of the way in
            // one move, where else all after it would move up.
            const auto next = m_discs.begin() + place + 1;
            if (next != m_discs.end() && (*next)->id == disc->id) {
                beginMoveRows({}, place, place, {}, count());
                std::rotate(next - 1, next, m_discs.end());
            } else {
                const int from = row(disc->id);
                beginMoveRows({}, from, from, {}, place);
                std::rotate(next - 1, m_discs.begin() + from, m_discs.begin() + from + 1);
            }
            endMoveRows();
        }
        if (m_discs[size_t(place)] != disc) {
            m_discs[size_t(place)] = disc;
            emit dataChanged(index(place), index(place));
        }
    }
    if (m_discs.size() != previousCount)
        emit countChanged();
}

int DiscListModel::row(const QString &discID) const
{
    const auto found = std::ranges::find(m_discs, discID, [](const auto &disc) { return disc->id; });
    return found == m_discs.end() ? -1 : int(found - m_discs.begin());
}

int DiscListModel::rowCount(const QModelIndex &parent) const { return parent.isValid() ? 0 : count(); }

QVariant DiscListModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const MiniDisc &disc = *m_discs[size_t(index.row())];
    switch (role) {
    case DiscID:
        return disc.id;
    case MDNumber:
        return disc.mdNumber;
    case Title:
        return disc.discTitle.isEmpty() ? QCoreApplication::translate("MiniDisc", "Ohne Titel")
                                        : disc.discTitle;
    case Artist:
        return disc.artist;
    case Album:
        return disc.album;
    case Mode:
        return displayName(disc.recordingMode);
    case Type:
        return displayName(disc.discType);
    case Color:
        return displayName(disc.discColor);
    case TrackCount:
        return disc.trackCount;
    case TotalDurationSeconds:
        return disc.totalDurationSeconds;
    case ArtworkVersion:
        return disc.artworkVersion;
    default:
        return {};
    }
}

QHash<int, QByteArray> DiscListModel::roleNames() const
{
    return { { DiscID, "discID" }, { MDNumber, "mdNumber" }, { Title, "title" }, { Artist, "artist" },
        { Album, "album" }, { Mode, "mode" }, { Type, "type" }, { Color, "color" },
        { TrackCount, "trackCount" }, { TotalDurationSeconds, "totalDurationSeconds" },
        { ArtworkVersion, "artworkVersion" } };
}

} // namespace Orvane
