#pragma once

#include <QAbstractListModel>
#include <QHash>
#include <QSet>

#include <algorithm>
#include <functional>
#include <vector>

namespace Orvane {

// Brings a model's rows to new contents by inserting, removing, moving and changing single rows: a reset
// would lose the user's place in the list. The model declares "friend class ListRows;" and calls
//   ListRows::update(*this, m_tracks, tracks, &Track::id);
// The last argument tells one row from another, whatever else of it changes.
class ListRows
{
public:
    template <class Model, class Row, class Identity>
    static void update(
        Model &model, std::vector<Row> &rows, const std::vector<Row> &wanted, Identity identity)
    {
        const auto idOf = [&](const Row &row) { return std::invoke(identity, row); };
        using ID = std::decay_t<decltype(idOf(wanted.front()))>;
        QHash<ID, int> places;
        for (int place = 0; place < int(wanted.size()); ++place)
            places.insert(idOf(wanted[size_t(place)]), place);

        QSet<ID> listed;
        for (int end = int(rows.size()); end > 0;) {
            int first = end;
            while (first > 0 && !places.contains(idOf(rows[size_t(first - 1)])))
                --first;
            if (first < end) {
                model.beginRemoveRows({}, first, end - 1);
                rows.erase(rows.begin() + first, rows.begin() + end);
                model.endRemoveRows();
            }
            if (first > 0)
                listed.insert(idOf(rows[size_t(first - 1)]));
            end = first - 1;
        }

        for (int place = 0; place < int(wanted.size()); ++place) {
            int end = place;
            while (end < int(wanted.size()) && !listed.contains(idOf(wanted[size_t(end)])))
                ++end;
            if (place < end) {
                model.beginInsertRows({}, place, end - 1);
                rows.insert(rows.begin() + place, wanted.begin() + place, wanted.begin() + end);
                model.endInsertRows();
                place = end - 1;
                continue;
            }
            const ID id = idOf(wanted[size_t(place)]);
            const auto here = rows.begin() + place;
            const auto found = std::ranges::find(here, rows.end(), id, idOf);
            if (found == here + 1) {
                // The row that stands here belongs further down. Moving it there spares all between a move.
                const int target = std::min(places.value(idOf(*here)), int(rows.size()) - 1);
                model.beginMoveRows({}, place, place, {}, target + 1);
                std::rotate(here, found, rows.begin() + target + 1);
                model.endMoveRows();
            } else if (found != here) {
                const int from = int(found - rows.begin());
                model.beginMoveRows({}, from, from, {}, place);
                std::rotate(here, found, found + 1);
                model.endMoveRows();
            }
            if (rows[size_t(place)] != wanted[size_t(place)]) {
                rows[size_t(place)] = wanted[size_t(place)];
                emit model.dataChanged(model.index(place), model.index(place));
            }
        }
    }
};

} // namespace Orvane
