#pragma once

#include "library/netmddiscinfo.h"

#include <QAbstractListModel>
#include <QtQmlIntegration>

namespace Orvane {

// The tracks of the disc in the recorder. A changed disc
// changes single rows, so that the list keeps its place.
class NetMDTrackModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")

public:
    // In screens: number, title, durationSeconds, format, groupName (empty for none).
    enum Role { Number = Qt::UserRole, Title, DurationSeconds, Format, GroupName };

    void setTracks(const std::vector<NetMDTrackInfo> &tracks);

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    friend class ListRows;

    std::vector<NetMDTrackInfo> m_tracks;
};

} // namespace Orvane
