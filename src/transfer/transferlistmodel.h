#pragma once

#include "library/netmddiscinfo.h"
#include "transfermodels.h"

#include <QAbstractListModel>
#include <QList>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// The disc as it will be: the tracks on it, and after them the new ones, each part under its heading. A
// change touches single rows, so that a title keeps the cursor while it is typed.
class TransferListModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")

public:
    enum class Kind { Heading, DiscTrack, NewTrack, Hint };
    Q_ENUM(Kind)

    // "title" is a heading's, a track's or the hint itself, "details" the small text beside or below it.
    enum Role {
        KindRole = Qt::UserRole,
        TrackID,
        Number,
        Title,
        Details,
        DurationSeconds,
        // Of new tracks only.
        Warning,
        IsRecorded,
        // Whether a part of an album is on the disc already, and this track with it, so that it can't be changed.
        IsFixed,
        CanMoveUp,
        CanMoveDown
    };

    // Without a disc only the new tracks are listed.
    void show(const std::optional<NetMDDiscInfo> &disc, const QList<TransferTrack> &newTracks);
    // The row of the new tracks' heading.
    Q_INVOKABLE int newTracksRow() const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    friend class ListRows;

    struct Row
    {
        Kind kind;
        // Of all rows, headings and the hint included.
        QString id;
        int number = 0;
        QString title;
        QString details;
        double durationSeconds = 0;
        QString warning;
        bool isRecorded = false;
        bool isFixed = false;
        bool canMoveUp = false;
        bool canMoveDown = false;

        bool operator==(const Row &) const = default;
    };

    std::vector<Row> m_rows;
};

} // namespace Orvane
