#pragma once

#include "metadataeditordocument.h"

#include <QAbstractListModel>

namespace Orvane {

// The tracks of the album that is edited, each as the one role "track".
class EditorTrackModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")

public:
    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    void setTracks(const std::vector<MetadataEditorTrack> &tracks);

private:
    friend class ListRows;
    std::vector<MetadataEditorTrack> m_tracks;
};

} // namespace Orvane
