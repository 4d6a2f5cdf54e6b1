/*
 * Turns the disc's contents and the list of new tracks into flat rows for a view. Each call of
 * show() builds all rows anew, works out numbers and permitted moves, and hands them to ListRows,
 * which brings the stored rows in line by their ids. The view then reads single values through
 * data(), under the names given by roleNames().
 */
#include "transferlistmodel.h"

#include "base/listrows.h"

#include <algorithm>
#include <functional>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

QString facts(const TransferTrack &track)
{
    QStringList facts { track.artist, track.fileName, track.codec };
    if (track.bitrate)
        facts += TransferListModel::tr("%1 kbit/s").arg(*track.bitrate / 1000);
    // Empty facts go before joining, or separators would stand side by side. The bit rate above is
    // cut to whole kbit/s: 128500 becomes 128.
    facts.removeAll(QString());
    return facts.join(u" · "_s);
}

bool isRecorded(const TransferTrack &track) { return track.recorded.has_value(); }

} // namespace

void TransferListModel::show(const std::optional<NetMDDiscInfo> &disc, const QList<TransferTrack> &newTracks)
{
    std::vector<Row> rows;
    if (disc) {
        rows.push_back({ .kind = Kind::Heading,
            .id = u"disc"_s,
            .title = tr("Bestehende Tracks"),
            .details = QString::number(disc->tracks.size()) });
        for (const NetMDTrackInfo &track : disc->tracks) {
            rows.push_back({ .kind = Kind::DiscTrack,
                .id = QString::number(track.number),
                .number = track.number,
                .title = track.displayTitle(),
                .details = track.encoding.displayName(),
                .durationSeconds = track.durationSeconds });
        }
    }

    // Only tracks not yet recorded use up a number. With 5 tracks on the disc, the last of them
    // from this list, that one keeps 5 and the next new one gets 6.
    int next = disc ? int(disc->tracks.size()) + 1 : 1;
    rows.push_back({ .kind = Kind::Heading,
        .id = u"new"_s,
        .title = tr("Neue Tracks"),
        .details = newTracks.isEmpty() ? tr("Noch keine ausgewählt") : tr("Ziel ab Track %1").arg(next) });
    // Recorded tracks are fixed only while others are still to be recorded. Once all are on the
    // disc, all can be moved again.
    const bool isPartial = std::ranges::any_of(newTracks, std::not_fn(isRecorded));
    // The range check lets the rows below ask for the neighbours at i - 1 and i + 1, even at the
    // ends. A move needs both tracks to be movable, so none can pass a fixed one.
    const auto isMovable = [&](int place) {
        return place >= 0 && place < newTracks.size() && !(isPartial && isRecorded(newTracks.at(place)));
    };
    for (int i = 0; i < newTracks.size(); ++i) {
        const TransferTrack &track = newTracks.at(i);
        rows.push_back({ .kind = Kind::NewTrack,
            .id = track.id,
            .number = track.recorded ? track.recorded->number : next++,
            .title = track.title,
            .details = facts(track),
            .durationSeconds = track.durationSeconds,
            .warning = track.quality == TransferQuality::Good
                ? QString()
                : track.qualityDetail.value_or(displayName(track.quality)),
            .isRecorded = isRecorded(track),
            .isFixed = !isMovable(i),
            .canMoveUp = isMovable(i) && isMovable(i - 1),
            .canMoveDown = isMovable(i) && isMovable(i + 1) });
    }
    if (newTracks.isEmpty()) {
        // This row has no id of its own; the empty one serves, as there is just one hint.
        rows.push_back({ .kind = Kind::Hint,
            .title = tr("Wähle einzelne Audiodateien oder einen Ordner, um neue Tracks anzuhängen.") });
    }
    ListRows::update(*this, m_rows, rows, &Row::id);
}

int TransferListModel::newTracksRow() const
{
    // With 5 tracks on the disc this is row 6, after their heading and themselves. Before the
    // first show() there are no rows, and the result is 0.
    const auto heading = std::ranges::find(m_rows, u"new"_s, &Row::id);
    return int(heading - m_rows.begin());
}

int TransferListModel::rowCount(const QModelIndex &parent) const
{
    // The list is flat, so a row has no children.
    return parent.isValid() ? 0 : int(m_rows.size());
}

QVariant TransferListModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const Row &row = m_rows[size_t(index.row())];
    switch (role) {
    case KindRole:
        return int(row.kind);
    case TrackID:
        return row.id;
    case Number:
        return row.number;
    case Title:
        return row.title;
    case Details:
        return row.details;
    case DurationSeconds:
        return row.durationSeconds;
    case Warning:
        return row.warning;
    case IsRecorded:
        return row.isRecorded;
    case IsFixed:
        return row.isFixed;
    case CanMoveUp:
        return row.canMoveUp;
    case CanMoveDown:
        return row.canMoveDown;
    }
    return {};
}

QHash<int, QByteArray> TransferListModel::roleNames() const
{
    // A new role needs an entry here and a case in data().
    return { { KindRole, "kind" }, { TrackID, "trackID" }, { Number, "number" }, { Title, "title" },
        { Details, "details" }, { DurationSeconds, "durationSeconds" }, { Warning, "warning" },
        { IsRecorded, "isRecorded" }, { IsFixed, "isFixed" }, { CanMoveUp, "canMoveUp" },
        { CanMoveDown, "canMoveDown" } };
}

} // namespace Orvane
