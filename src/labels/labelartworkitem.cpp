/*
 * Shows a set of labels in Qt Quick by painting it into a kept picture and handing that over as a
 * texture. Setters compare old and new, and repaint collects the changed areas in points and asks
 * for a frame. updatePaintNode then repaints just those areas, or everything when the picture's
 * size in pixels changes. A loaded picture goes through fit, which marks the whole set.
 */
#include "labelartworkitem.h"

#include <QPainter>
#include <QQuickWindow>
#include <QSGImageNode>

#include <algorithm>
#include <cmath>

namespace Orvane {

namespace {

// In pixels. Above this the picture is enlarged: a label of half a metre would take more than a gigabyte.
constexpr double longestPictureSide = 5000;

// The areas that two designs of one label show differently, in the scale's units. Absent when that can be
// all.
std::optional<std::vector<QRectF>> changedAreas(
    const LabelCombinedSet &before, const LabelCombinedSet &after, double pointsPerMM)
{
    // The gap between labels isn't compared, since a single label has none.
    if (before.outputs.size() != 1 || after.outputs.size() != 1 || before.metadata != after.metadata
        || before.printCropMarks != after.printCropMarks
        || before.outputs.front().profile != after.outputs.front().profile)
        return {};
    const LabelDesignElements &left = before.outputs.front().elements;
    const LabelDesignElements &entered = after.outputs.front().elements;
    std::vector<QRectF> areas;
    // Elements are compared by their place in the list, because the order decides what covers
    // what. One inserted in front therefore marks the ones after it too, unless neighbours are
    // equal.
    for (size_t place = 0; place < std::max(left.size(), entered.size()); ++place) {
        const bool wasThere = place < left.size();
        const bool isThere = place < entered.size();
        if (wasThere && isThere && left[place] == entered[place])
            continue;
        // Both areas count: the old one to wipe the element away, the new one to show it.
        if (wasThere)
            areas.push_back(paintedArea(left[place], pointsPerMM));
        if (isThere)
            areas.push_back(paintedArea(entered[place], pointsPerMM));
    }
    return areas;
}

} // namespace

LabelArtworkItem::LabelArtworkItem(QQuickItem *parent)
    : QQuickItem(parent)
{
    // Without this flag Qt Quick doesn't call updatePaintNode.
    setFlag(ItemHasContents);
    connect(&m_pictures, &LabelPictureLoader::loaded, this, &LabelArtworkItem::fit);
}

void LabelArtworkItem::setLabels(const LabelCombinedSet &labels)
{
    if (labels == m_labels)
        return;
    // Must come before m_labels is replaced. An empty list means that nothing visible changed,
    // while an absent one leads to fit, as the size may differ.
    const auto changed = changedAreas(m_labels, labels, m_pointsPerMM);
    m_labels = labels;
    if (changed)
        std::ranges::for_each(*changed, [this](const QRectF &area) { repaint(area); });
    else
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
    repaint(QRectF({}, size));
}

// Merges the new area with those it meets, so that overlaps aren't painted twice. With 0 to 10 and
// 20 to 30 waiting, 5 to 25 leaves a single 0 to 30. Areas that still overlap after this one pass
// do no harm, as each is cleared and painted in full.
void LabelArtworkItem::repaint(const QRectF &area)
{
    QRectF united = area;
    std::erase_if(m_changedAreas, [&](const QRectF &other) {
        const bool meets = other.intersects(united);
        if (meets)
            united |= other;
        return meets;
    });
    m_changedAreas.push_back(united);
    update();
}

void LabelArtworkItem::itemChange(ItemChange change, const ItemChangeData &data)
{
    QQuickItem::itemChange(change, data);
    // The new ratio changes the size in pixels, and updatePaintNode then starts a new picture.
    if (change == ItemDevicePixelRatioHasChanged)
        update();
}

QSGNode *LabelArtworkItem::updatePaintNode(QSGNode *oldNode, UpdatePaintNodeData *)
{
    // Its texture may still hold the picture, which QPainter would then copy. That takes longer than
    // painting.
    delete oldNode;
    const QSizeF size(implicitWidth(), implicitHeight());
    // A side of 10000 points on a screen with ratio 2 gets 5000 / 10000 = 0.5 pixels per point.
    // The 1.0 avoids dividing by zero for an empty set.
    const double pixelsPerPoint = std::min(window()->effectiveDevicePixelRatio(),
        longestPictureSide / std::max({ size.width(), size.height(), 1.0 }));
    const QSize pixels(
        int(std::ceil(size.width() * pixelsPerPoint)), int(std::ceil(size.height() * pixelsPerPoint)));
    if (pixels.isEmpty())
        return nullptr;
    if (m_picture.size() != pixels) {
        m_picture = QImage(pixels, QImage::Format_ARGB32_Premultiplied);
        // The new picture's pixels are uninitialized, so the whole of it replaces the areas
        // collected so far.
        m_changedAreas = { QRectF({}, size) };
    }
    for (const QRectF &area : std::exchange(m_changedAreas, {})) {
        QPainter painter(&m_picture);
        // Set before scaling, thus in pixels, and widened to whole ones so that no half-covered
        // edge leaves a seam. drawElements reads this clip to skip the elements outside.
        painter.setClipRect(
            QRectF(area.topLeft() * pixelsPerPoint, area.size() * pixelsPerPoint).toAlignedRect());
        // Source replaces the old pixels; painting transparent over them in the usual mode would
        // change nothing.
        painter.setCompositionMode(QPainter::CompositionMode_Source);
        painter.fillRect(m_picture.rect(), Qt::transparent);
        painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
        painter.scale(pixelsPerPoint, pixelsPerPoint);
        paint(painter);
    }
    QSGImageNode *node = window()->createImageNode();
    node->setTexture(window()->createTextureFromImage(m_picture, QQuickWindow::TextureHasAlphaChannel));
    node->setOwnsTexture(true);
    node->setFiltering(QSGTexture::Linear);
    // Taken from the rounded-up pixels, not from the size: 100.3 points at ratio 1 make 101 pixels
    // shown 101 wide, so they aren't squeezed and blurred.
    node->setRect(QRectF({}, QSizeF(pixels) / pixelsPerPoint));
    return node;
}

// The function refers to this item and must not outlive it.
LabelPictureSource LabelArtworkItem::pictureSource()
{
    return [this](const LabelPictureRequest &request) { return m_pictures.picture(request); };
}

void LabelArtworkItem::paint(QPainter &painter)
{
    drawCombinedSet(painter, m_labels, m_pointsPerMM, pictureSource());
}

} // namespace Orvane
