/*
 * Offers the edited album's tracks to QML as a flat list, where setTracks brings the rows up to
 * date by comparing track IDs.
 */
#include "editortrackmodel.h"

#include "base/listrows.h"

namespace Orvane {

int EditorTrackModel::rowCount(const QModelIndex &parent) const
{
    // Only the invisible root has rows; a track has no children.
    return parent.isValid() ? 0 : int(m_tracks.size());
}

QVariant EditorTrackModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid) || role != Qt::UserRole)
        return {};
    return QVariant::fromValue(m_tracks[size_t(index.row())]);
}

QHash<int, QByteArray> EditorTrackModel::roleNames() const { return { { Qt::UserRole, "track" } }; }

void EditorTrackModel::setTracks(const std::vector<MetadataEditorTrack> &tracks)
{
    ListRows::update(*this, m_tracks, tracks, &MetadataEditorTrack::id);
}

} // namespace Orvane
