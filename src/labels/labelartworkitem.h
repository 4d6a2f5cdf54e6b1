#pragma once

#include "labelartwork.h"
#include "labelpictureloader.h"

#include <QImage>
#include <QQuickItem>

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
// Where an element of a single label changes, only what it left and what it covers now is painted again.
// QQuickPaintedItem would also copy the whole picture each time, which takes longer than the painting.
class LabelArtworkItem : public QQuickItem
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

protected:
    // What the painter's clip leaves to paint.
    virtual void paint(QPainter &painter);
    LabelPictureSource pictureSource();

    void itemChange(ItemChange change, const ItemChangeData &data) override;
    QSGNode *updatePaintNode(QSGNode *oldNode, UpdatePaintNodeData *data) override;

signals:
    void labelsChanged();
    void pointsPerMMChanged();

private:
    void fit();
    void repaint(const QRectF &area);

    LabelCombinedSet m_labels;
    double m_pointsPerMM = 1;
    LabelPictureLoader m_pictures;
    QImage m_picture;
    // Still to be painted; none of these areas meet.
    std::vector<QRectF> m_changedAreas;
};

} // namespace Orvane
