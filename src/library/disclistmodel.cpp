/*
 * Feeds a flat list of discs to the screens. New contents pass through ListRows, which compares
 * the old and new discs by id and changes the stored list in place, so rows are not replaced
 * wholesale. Views then ask for single values by row and role, and the role names are what links
 * those values to a screen's delegates.
 */
#include "disclistmodel.h"

#include "base/listrows.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

void DiscListModel::setDiscs(const MiniDiscList &discs)
{
    // Taken first, because the update changes m_discs itself. One disc removed and another added
    // leaves the count as it was, so countChanged stays silent then.
    const auto previousCount = m_discs.size();
    ListRows::update(*this, m_discs, discs, [](const auto &disc) { return disc->id; });
    if (m_discs.size() != previousCount)
        emit countChanged();
}

int DiscListModel::row(const QString &discID) const
{
    const auto found = std::ranges::find(m_discs, discID, [](const auto &disc) { return disc->id; });
    return found == m_discs.end() ? -1 : int(found - m_discs.begin());
}

// A valid parent is a disc's row, and discs have no rows below them.
int DiscListModel::rowCount(const QModelIndex &parent) const { return parent.isValid() ? 0 : count(); }

QVariant DiscListModel::data(const QModelIndex &index, int role) const
{
    // Also refuses an index of another model or a row beyond the end, so the access below stays
    // within m_discs.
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
    // A role added to the enum needs an entry here and a case in data().
    return { { DiscID, "discID" }, { MDNumber, "mdNumber" }, { Title, "title" }, { Artist, "artist" },
        { Album, "album" }, { Mode, "mode" }, { Type, "type" }, { Color, "color" },
        { TrackCount, "trackCount" }, { TotalDurationSeconds, "totalDurationSeconds" },
        { ArtworkVersion, "artworkVersion" } };
}

} // namespace Orvane
