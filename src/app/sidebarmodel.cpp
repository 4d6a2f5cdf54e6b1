/*
 * Builds the sidebar's entries once, in the constructor, and serves them to QML as a flat list
 * whose rows stay fixed afterwards. Views read the texts through the roles, while rowOf and
 * destinationAt translate between a row and its RootStore destination. Groups exist only as equal
 * names in neighbouring rows, so an entry belongs next to the others of its group.
 */
#include "sidebarmodel.h"

#include "rootstore.h"

namespace Orvane {

using namespace Qt::StringLiterals;

SidebarModel::SidebarModel()
{
    const auto add = [this](RootStore::SidebarDestination destination, const QString &group,
                         const QString &title, const QString &symbol) {
        m_entries.push_back({ int(destination), group, title, symbol });
    };
    using enum RootStore::SidebarDestination;
    add(Collection, tr("Bibliothek"), tr("MiniDisc-Sammlung"), u"opticaldisc"_s);
    add(MiniDisc, tr("Tools"), tr("MiniDisc"), u"externaldrive.connected.to.line.below"_s);
    add(Transfers, tr("Tools"), tr("Transfer"), u"arrow.left.arrow.right"_s);
    add(Settings, tr("Anwendung"), tr("Einstellungen"), u"gearshape"_s);
}

int SidebarModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_entries.size());
}

QVariant SidebarModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const Entry &entry = m_entries[size_t(index.row())];
    switch (role) {
    case Destination:
        return entry.destination;
    case Heading: {
        // The second of the two Tools rows finds its own group in the row before and returns an
        // empty heading. Row 0 is tested first, as it has no row before it.
        const bool isFirst = index.row() == 0 || m_entries[size_t(index.row()) - 1].group != entry.group;
        return isFirst ? entry.group : QString();
    }
    case Title:
        return entry.title;
    case Symbol:
        return entry.symbol;
    }
    return {};
}

QHash<int, QByteArray> SidebarModel::roleNames() const
{
    return { { Destination, "destination" }, { Heading, "heading" }, { Title, "title" },
        { Symbol, "symbol" } };
}

int SidebarModel::rowOf(int destination) const
{
    const auto found = std::ranges::find(m_entries, destination, &Entry::destination);
    return found == m_entries.end() ? -1 : int(found - m_entries.begin());
}

int SidebarModel::destinationAt(int row) const
{
    return row >= 0 && row < rowCount() ? m_entries[size_t(row)].destination : -1;
}

} // namespace Orvane
