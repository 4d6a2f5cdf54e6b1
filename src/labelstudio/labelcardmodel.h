#pragma once

#include "labels/labelartwork.h"

#include <QAbstractListModel>
#include <QTimer>
#include <QtQmlIntegration>

namespace Orvane {

// The labels of the set that is designed, one card for each.
class LabelCardModel : public QAbstractListModel
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")

public:
    // In screens: profileID, title, isBlank, labels (a set of this label alone), sizeText, widthMM, heightMM.
    enum Role { ProfileID = Qt::UserRole, Title, IsBlank, Labels, SizeText, WidthMM, HeightMM };

    LabelCardModel();

    // Tells the view only of the cards that look different now, and not with every step of a drag.
    void setLabels(const LabelCombinedSet &set);

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

private:
    friend class ListRows;

    void update();

    LabelCombinedSet m_labels;
    QTimer m_pause;
    // Each holds one label.
    std::vector<LabelCombinedSet> m_cards;
};

} // namespace Orvane
