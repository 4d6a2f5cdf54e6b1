#pragma once

#include "library/discdraft.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The tracks of a disc that is being edited.
class TrackDraftModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor makes it.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)
    Q_PROPERTY(QString totalText READ totalText NOTIFY totalTextChanged)

public:
    // In screens: number, title, artist, seconds (a text in the user's number format), mode (a place among
    // allRecordingModes), group. All but the number can be written.
    enum Role { Number = Qt::UserRole, Title, Artist, Seconds, Mode, Group };

    // Edits the draft's tracks in place.
    explicit TrackDraftModel(DiscDraft &disc);

    // Another draft's tracks are there now.
    void reset();
    // Numbers them in their order.
    void renumber();

    // At the end; its row.
    Q_INVOKABLE int add();
    Q_INVOKABLE void remove(int row);
    // The track takes the place of the one that is there.
    Q_INVOKABLE void move(int from, int to);

    int count() const { return int(m_disc.tracks.size()); }
    QString totalText() const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    bool setData(const QModelIndex &index, const QVariant &value, int role) override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void countChanged();
    void totalTextChanged();

private:
    DiscDraft &m_disc;
};

} // namespace Orvane
