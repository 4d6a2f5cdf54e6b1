/*
 * Gives screens a flat list of saved designs, in the order byName() puts them, and keeps the full
 * designs beside the rows for a lookup by id.
 */
#include "saveddesignmodel.h"

#include "base/listrows.h"

namespace Orvane {

void SavedDesignModel::setDesigns(const SavedLabelDesigns &designs)
{
    m_designs = byName(designs);
    std::vector<Row> rows;
    // A row copies just the id and name; the rest of a design is reached through design().
    for (const SavedLabelDesign &design : m_designs)
        rows.push_back({ design.id, design.name });
    ListRows::update(*this, m_rows, rows, &Row::id);
}

const SavedLabelDesign *SavedDesignModel::design(const QString &id) const
{
    const auto found = std::ranges::find(m_designs, id, &SavedLabelDesign::id);
    // The pointer leads into m_designs, so it must not be kept beyond the next setDesigns().
    return found == m_designs.end() ? nullptr : &*found;
}

int SavedDesignModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_rows.size());
}

QVariant SavedDesignModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const Row &row = m_rows[size_t(index.row())];
    switch (role) {
    case DesignID:
        return row.id;
    case Name:
        return row.name;
    }
    return {};
}

QHash<int, QByteArray> SavedDesignModel::roleNames() const
{
    return { { DesignID, "designID" }, { Name, "name" } };
}

} // namespace Orvane
