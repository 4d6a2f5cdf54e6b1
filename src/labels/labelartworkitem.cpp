#include "labelartworkitem.h"

namespace Orvane {

LabelArtworkItem::LabelArtworkItem(QQuickItem *parent)
    : QQuickPaintedItem(parent)
{
    connect(&m_pictures, &LabelPictureLoader::loaded, this, [this] { update(); });
}

void LabelArtworkItem::setLabels(const LabelCombinedSet &labels)
{
    if (labels == m_labels)
        return;
    m_labels = labels;
    fit();
    emit labelsChanged();
}

void LabelArtworkItem::setPointsPerMM(double pointsPerMM)
{
    if (pointsPerMM == m_pointsPerMM)
        return;
    m_pointsPerMM = pointsPerMM;
    fit();
    emit pointsPerMMChanged();
}

void LabelArtworkItem::fit()
{
    const QSizeF size = combinedSetSizeMM(m_labels) * m_pointsPerMM;
    setImplicitSize(size.width(), size.height());
    update();
}

void LabelArtworkItem::paint(QPainter *painter)
{
    drawCombinedSet(*painter, m_labels, m_pointsPerMM,
        [this](const LabelPictureRequest &request) { return m_pictures.picture(request); });
}

} // namespace Orvane
