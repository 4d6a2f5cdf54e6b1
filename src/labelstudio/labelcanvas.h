#pragma once

#include "labels/labelartwork.h"

#include <QAbstractListModel>
#include <QProperty>
#include <QRectF>
#include <QtQmlIntegration>

namespace Orvane {

class LabelDesignerStore;

// The label that is edited: its elements, the topmost last, and what the pointer does to them. Lengths are in
// millimetres from the label's top left corner.
class LabelCanvas : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")
    Q_PROPERTY(double width READ width NOTIFY labelChanged)
    Q_PROPERTY(double height READ height NOTIFY labelChanged)
    Q_PROPERTY(double cornerRadius READ cornerRadius NOTIFY labelChanged)
    // Empty when nothing is selected.
    Q_PROPERTY(QString selectedElementID READ selectedElementID BINDABLE bindableSelectedElementID)

public:
    // In screens: elementID, name, box (before it is turned), angle.
    enum Role { ElementID = Qt::UserRole, Name, Box, Angle };

    explicit LabelCanvas(LabelDesignerStore &designer);

    const LabelCombinedSet &label() const { return m_label; }
    // One label, or none.
    void setLabel(const LabelCombinedSet &label);
    double width() const { return combinedSetSizeMM(m_label).width(); }
    double height() const { return combinedSetSizeMM(m_label).height(); }
    double cornerRadius() const;

    QString selectedElementID() const;
    QBindable<QString> bindableSelectedElementID();

    Q_INVOKABLE void select(const QString &id);
    // Both count from where the drag began: the box then, and the whole way since in the label's points.
    Q_INVOKABLE void move(
        const QString &id, const QRectF &from, const QPointF &translation, double pointsPerMM);
    // Along the element's own sides, however it is turned.
    Q_INVOKABLE void resize(
        const QString &id, const QRectF &from, const QPointF &translation, double pointsPerMM);

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

signals:
    void labelChanged();

private:
    friend class ListRows;

    struct Row
    {
        QString id;
        QString name;
        QRectF box;
        double angle = 0;

        bool operator==(const Row &) const = default;
    };

    LabelDesignerStore &m_designer;
    LabelCombinedSet m_label;
    std::vector<Row> m_rows;
};

} // namespace Orvane
