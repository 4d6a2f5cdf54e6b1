#pragma once

#include "minidisc.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The discs of a list or a grid of cards. New contents insert,
// remove and change single rows, so that the screen keeps its place.
class DiscListModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The store makes it.")
    Q_PROPERTY(int count READ count NOTIFY countChanged)

public:
    // In screens: discID, mdNumber, title ("Ohne Titel" for none), artist, album, mode, type, color,
    // trackCount, totalDurationSeconds, artworkVersion.
    enum Role {
        DiscID = Qt::UserRole,
        MDNumber,
        Title,
        Artist,
        Album,
        Mode,
        Type,
        Color,
        TrackCount,
        TotalDurationSeconds,
        ArtworkVersion
    };

    const MiniDiscList &discs() const { return m_discs; }
    void setDiscs(const MiniDiscList &discs);

    // -1 when it is not listed.
    Q_INVOKABLE int row(const QString &discID) const;
    int count() const { return int(m_discs.size()); }

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void countChanged();

private:
    friend class ListRows;

    MiniDiscList m_discs;
};

} // namespace Orvane
