#pragma once

#include "rippermetadata.h"

#include <QAbstractListModel>

namespace Orvane {

// The disc's tracks with the titles that they will get, and which of them are to be ripped.
class RipTrackModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int count READ count NOTIFY selectionChanged)
    Q_PROPERTY(int selectedCount READ selectedCount NOTIFY selectionChanged)
    Q_PROPERTY(double selectedDuration READ selectedDuration NOTIFY selectionChanged)

public:
    enum Role { Number = Qt::UserRole, Title, Artist, DurationSeconds, IsSelected };

    explicit RipTrackModel(const RipperMetadata &metadata);

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    // Another disc, all of it selected.
    void setTracks(const std::vector<CDAudioTrack> &tracks);
    Q_INVOKABLE void toggle(int number);
    Q_INVOKABLE void selectAll(bool isSelected);

    int count() const { return int(m_tracks.size()); }
    int selectedCount() const { return int(m_selected.size()); }
    double selectedDuration() const;
    // In the disc's order.
    std::vector<CDAudioTrack> selectedTracks() const;

signals:
    void selectionChanged();

private:
    void tellSelection();

    const RipperMetadata &m_metadata;
    std::vector<CDAudioTrack> m_tracks;
    QSet<int> m_selected;
};

} // namespace Orvane
