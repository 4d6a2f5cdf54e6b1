#pragma once

#include "labelartwork.h"
#include "labelpictureloader.h"

#include <QQuickPaintedItem>

namespace Orvane {

// Lets the screens hand labels on.
struct LabelCombinedSetType
{
    Q_GADGET
    QML_FOREIGN(Orvane::LabelCombinedSet)
    QML_VALUE_TYPE(labelCombinedSet)
};

// Labels on the screen as they will be printed, one or several below one another.
//   LabelArtwork { labels: card.labels; pointsPerMM: 2 }
class LabelArtworkItem : public QQuickPaintedItem
{
    Q_OBJECT
    QML_NAMED_ELEMENT(LabelArtwork)
    Q_PROPERTY(Orvane::LabelCombinedSet labels READ labels WRITE setLabels NOTIFY labelsChanged)
    Q_PROPERTY(double pointsPerMM READ pointsPerMM WRITE setPointsPerMM NOTIFY pointsPerMMChanged)

public:
    explicit LabelArtworkItem(QQuickItem *parent = nullptr);

    const LabelCombinedSet &labels() const { return m_labels; }
    void setLabels(const LabelCombinedSet &labels);
    double pointsPerMM() const { return m_pointsPerMM; }
    void setPointsPerMM(double pointsPerMM);

    void paint(QPainter *painter) override;

signals:
    void labelsChanged();
    void pointsPerMMChanged();

private:
    void fit();

    LabelCombinedSet m_labels;
    double m_pointsPerMM = 1;
    LabelPictureLoader m_pictures;
};

} // namespace Orvane
