#pragma once

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

#include <vector>

namespace Orvane {

// The module screens that the sidebar offers. A module appears here once it exists.
class SidebarModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")

public:
    // Heading is the group's name in its first row, empty in the others.
    enum Role { Destination = Qt::UserRole, Heading, Title, Symbol };

    SidebarModel();

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

    // The row of a destination and the destination of a row; -1 for what is not there.
    Q_INVOKABLE int rowOf(int destination) const;
    Q_INVOKABLE int destinationAt(int row) const;

private:
    struct Entry
    {
        int destination;
        QString group;
        QString title;
        QString symbol;
    };

    std::vector<Entry> m_entries;
};

} // namespace Orvane
