/*
 * Presents the CD's tracks as a flat list for QML and remembers which are selected. The selection
 * is a set of track numbers kept beside the tracks, and titles are asked of RipperMetadata
 * whenever data() is called. A change there therefore only needs dataChanged(), while setTracks()
 * resets the whole model. The metadata is held by reference and must outlive the model.
 */
#include "riptrackmodel.h"

namespace Orvane {

RipTrackModel::RipTrackModel(const RipperMetadata &metadata)
    : m_metadata(metadata)
{
    connect(&metadata, &RipperMetadata::changed, this, [this] {
        // In an empty list index(count() - 1) would be index(-1), which is no valid index.
        if (!m_tracks.empty())
            emit dataChanged(index(0), index(count() - 1), { Title, Artist });
    });
}

int RipTrackModel::rowCount(const QModelIndex &parent) const { return parent.isValid() ? 0 : count(); }

QVariant RipTrackModel::data(const QModelIndex &index, int role) const
{
    // Also checks the row against rowCount(), which keeps the access to m_tracks within bounds.
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const CDAudioTrack &track = m_tracks[size_t(index.row())];
    switch (role) {
    case Number:
        return track.number;
    case Title:
        return m_metadata.displayTitle(track);
    case Artist:
        return m_metadata.displayArtist(track);
    case DurationSeconds:
        return track.durationSeconds;
    case IsSelected:
        return m_selected.contains(track.number);
    }
    return {};
}

QHash<int, QByteArray> RipTrackModel::roleNames() const
{
    return { { Number, "number" }, { Title, "title" }, { Artist, "artist" },
        { DurationSeconds, "durationSeconds" }, { IsSelected, "isSelected" } };
}

void RipTrackModel::setTracks(const std::vector<CDAudioTrack> &tracks)
{
    // Nothing of the disc before stays, so there is no place in the list to keep.
    beginResetModel();
    m_tracks = tracks;
    m_selected.clear();
    for (const CDAudioTrack &track : m_tracks)
        m_selected.insert(track.number);
    endResetModel();
    emit selectionChanged();
}

void RipTrackModel::tellSelection()
{
    if (!m_tracks.empty())
        emit dataChanged(index(0), index(count() - 1), { IsSelected });
    emit selectionChanged();
}

void RipTrackModel::toggle(int number)
{
    // remove() returns false when the number wasn't in the set. From 1 and 2, toggling 2 leaves 1,
    // and toggling 3 then gives 1 and 3.
    if (!m_selected.remove(number))
        m_selected.insert(number);
    tellSelection();
}

void RipTrackModel::selectAll(bool isSelected)
{
    m_selected.clear();
    if (isSelected) {
        for (const CDAudioTrack &track : m_tracks)
            m_selected.insert(track.number);
    }
    tellSelection();
}

std::vector<CDAudioTrack> RipTrackModel::selectedTracks() const
{
    std::vector<CDAudioTrack> tracks;
    // Goes through the tracks and not the set, because a QSet has no order.
    std::ranges::copy_if(m_tracks, std::back_inserter(tracks),
        [this](const CDAudioTrack &track) { return m_selected.contains(track.number); });
    return tracks;
}

double RipTrackModel::selectedDuration() const
{
    return playingSeconds(selectedTracks());
}

} // namespace Orvane
