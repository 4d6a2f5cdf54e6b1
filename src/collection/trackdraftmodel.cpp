/*
 * Shows the tracks of a draft as rows and writes edits straight into that draft, of which it holds
 * only a reference. Rows are added, removed and moved between the begin and end calls that Qt's
 * views rely on, and the numbers are then brought in line with the rows. Durations are kept as
 * seconds but shown and typed as text, so they pass through secondsText() and parseSeconds().
 */
#include "trackdraftmodel.h"

#include "base/formats.h"
#include "base/newid.h"

#include <QLocale>

#include <algorithm>

namespace Orvane {

namespace {

// The shortest digits that give the same number again, without group separators: 1234.5 has no
// mark after the 1.
QString secondsText(double seconds)
{
    QLocale locale;
    locale.setNumberOptions(QLocale::OmitGroupSeparator);
    return locale.toString(seconds, 'f', QLocale::FloatingPointShortest);
}

// Also "3:20" and "1:03:20".
std::optional<double> parseSeconds(const QString &text)
{
    const QStringList parts = text.trimmed().split(u':');
    double seconds = 0;
    for (const QString &part : parts) {
        const std::optional<double> number = typedDecimal(part);
        const bool isClock = parts.size() > 1;
        if (!number || (isClock && *number < 0) || parts.size() > 3)
            return std::nullopt;
        // Each part moves the earlier ones up by sixty: "1:03:20" gives 1, then 63, then 3800.
        // Parts may exceed 59, so "90:00" is 5400.
        seconds = seconds * 60 + *number;
    }
    return seconds;
}

} // namespace

TrackDraftModel::TrackDraftModel(DiscDraft &disc)
    : m_disc(disc)
{
}

void TrackDraftModel::reset()
{
    // The tracks have already been replaced by the caller; the pair only makes views drop their
    // rows and read anew.
    beginResetModel();
    endResetModel();
    emit countChanged();
    emit totalTextChanged();
}

void TrackDraftModel::renumber()
{
    m_disc.normalizeTrackNumbers();
    // An empty list has no last row to name in the signal.
    if (!m_disc.tracks.empty())
        emit dataChanged(index(0), index(count() - 1), { Number });
}

int TrackDraftModel::add()
{
    const int row = count();
    TrackDraft track;
    track.id = newID();
    // Rows count from 0 and track numbers from 1: after four tracks the new one is row 4 with
    // number 5.
    track.trackNumber = row + 1;
    beginInsertRows({}, row, row);
    m_disc.tracks.push_back(track);
    endInsertRows();
    emit countChanged();
    return row;
}

void TrackDraftModel::remove(int row)
{
    if (row < 0 || row >= count())
        return;
    beginRemoveRows({}, row, row);
    m_disc.tracks.erase(m_disc.tracks.begin() + row);
    endRemoveRows();
    // Only after endRemoveRows(), since the signal names rows by the new count.
    renumber();
    emit countChanged();
    emit totalTextChanged();
}

void TrackDraftModel::move(int from, int to)
{
    if (from == to || std::min(from, to) < 0 || std::max(from, to) >= count())
        return;
    // Qt wants the row before which the track is to go, counted before the move. From 1 to 3 it is
    // therefore 4, and from 3 to 1 it is 1.
    beginMoveRows({}, from, from, {}, to > from ? to + 1 : to);
    const auto first = m_disc.tracks.begin();
    // Shifts the tracks in between by one place: with A B C D, 1 to 3 gives A C D B, and 3 to 1
    // gives A D B C.
    if (from < to)
        std::rotate(first + from, first + from + 1, first + to + 1);
    else
        std::rotate(first + to, first + from, first + from + 1);
    endMoveRows();
    renumber();
}

QString TrackDraftModel::totalText() const
{
    double seconds = 0;
    for (const TrackDraft &track : m_disc.tracks)
        seconds += track.durationSeconds;
    return tr("Gesamt: %1").arg(DurationFormatter::string(seconds));
}

int TrackDraftModel::rowCount(const QModelIndex &parent) const { return parent.isValid() ? 0 : count(); }

QVariant TrackDraftModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const TrackDraft &track = m_disc.tracks[size_t(index.row())];
    switch (role) {
    case Number:
        return QString::number(track.trackNumber);
    case Title:
        return track.title;
    case Artist:
        return track.artist;
    case Seconds:
        return secondsText(track.durationSeconds);
    case Mode:
        return int(track.recordingMode);
    case Group:
        return track.groupName;
    }
    return {};
}

bool TrackDraftModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return false;
    TrackDraft &track = m_disc.tracks[size_t(index.row())];
    switch (role) {
    case Title:
        track.title = value.toString();
        break;
    case Artist:
        track.artist = value.toString();
        break;
    case Seconds:
        // What is no number leaves the old one standing, and the field shows it again.
        track.durationSeconds = parseSeconds(value.toString()).value_or(track.durationSeconds);
        emit totalTextChanged();
        break;
    case Mode:
        track.recordingMode = allRecordingModes.at(size_t(value.toInt()));
        break;
    case Group:
        track.groupName = value.toString();
        break;
    // The number is refused here too, as it follows from the row.
    default:
        return false;
    }
    // Also sent when the typed seconds were refused; this is what makes the field read the old
    // value again.
    emit dataChanged(index, index, { role });
    return true;
}

QHash<int, QByteArray> TrackDraftModel::roleNames() const
{
    return { { Number, "number" }, { Title, "title" }, { Artist, "artist" }, { Seconds, "seconds" },
        { Mode, "mode" }, { Group, "group" } };
}

} // namespace Orvane
