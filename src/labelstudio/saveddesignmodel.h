#pragma once

#include "labels/labeltemplaterepository.h"

#include <QAbstractListModel>
#include <QtQmlIntegration>

namespace Orvane {

// Saved templates or label sets by name.
class SavedDesignModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")

public:
    // In screens: designID, name.
    enum Role { DesignID = Qt::UserRole, Name };

    void setDesigns(const SavedLabelDesigns &designs);
    // Null for an unknown id.
    const SavedLabelDesign *design(const QString &id) const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    friend class ListRows;

    struct Row
    {
        QString id;
        QString name;

        bool operator==(const Row &) const = default;
    };

    SavedLabelDesigns m_designs;
    std::vector<Row> m_rows;
};

} // namespace Orvane
