/*
 * Turns a label into list rows for a view, and passes selecting, dragging and resizing on to the
 * designer store. The gestures don't touch the rows: what they change shows up with the next
 * setLabel(). The selection is kept in the store, whose bindable is handed through.
 */
#include "labelcanvas.h"

#include "labels/labeldesignerstore.h"

#include "base/listrows.h"

#include <QTransform>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// A bound text is named by what the metadata holds for it, so its row can change while the element
// stays the same.
QString elementName(const LabelDesignElement &element, const MiniDiscLabelSetMetadata &metadata)
{
    switch (element.kind) {
    case LabelElementKind::Text:
        return LabelCanvas::tr("Text") + u": "_s
            + (element.dataBinding ? boundText(metadata, *element.dataBinding) : element.text);
    case LabelElementKind::Symbol:
        return LabelCanvas::tr("Symbol");
    case LabelElementKind::Line:
        return LabelCanvas::tr("Linie");
    case LabelElementKind::Frame:
        return LabelCanvas::tr("Rahmen");
    case LabelElementKind::Rectangle:
        return LabelCanvas::tr("Rechteck");
    case LabelElementKind::Image:
        return LabelCanvas::tr("Bild");
    }
    return {};
}

} // namespace

LabelCanvas::LabelCanvas(LabelDesignerStore &designer)
    : m_designer(designer)
{
}

void LabelCanvas::setLabel(const LabelCombinedSet &label)
{
    if (label == m_label)
        return;
    m_label = label;
    std::vector<Row> rows;
    for (const MiniDiscLabelSetOutput &output : label.outputs) {
        for (const LabelDesignElement &element : output.elements) {
            rows.push_back({ element.id, elementName(element, label.metadata),
                { element.xMM, element.yMM, element.widthMM, element.heightMM },
                element.renderedRotationDegrees() });
        }
    }
    // Whoever listens reads m_label, which is new already; the rows are still the old ones at this
    // moment.
    emit labelChanged();
    ListRows::update(*this, m_rows, rows, &Row::id);
}

double LabelCanvas::cornerRadius() const
{
    // Square corners when there is no label or its profile gives no radius.
    return m_label.outputs.empty() ? 0
                                   : m_label.outputs.front().profile.dimensions.cornerRadiusMM.value_or(0);
}

QString LabelCanvas::selectedElementID() const { return m_designer.selectedElementID(); }

QBindable<QString> LabelCanvas::bindableSelectedElementID() { return m_designer.bindableSelectedElementID(); }

void LabelCanvas::select(const QString &id) { m_designer.selectElement(id); }

void LabelCanvas::move(const QString &id, const QRectF &from, const QPointF &translation, double pointsPerMM)
{
    // Dragging an element also selects it; resizing leaves the selection as it is.
    m_designer.selectElement(id);
    m_designer.move(id, from.topLeft(), translation, pointsPerMM);
}

void LabelCanvas::resize(
    const QString &id, const QRectF &from, const QPointF &translation, double pointsPerMM)
{
    const LabelDesignElement *element = m_designer.element(id);
    if (!element)
        return;
    // The pointer moves along the label's axes, the sizes along the element's. Turning the way
    // back by the element's angle converts it: for an element turned by 90 degrees, 10 points
    // downwards, (0, 10), become (10, 0), which is a change of its width.
    const QPointF alongSides = QTransform().rotate(-element->renderedRotationDegrees()).map(translation);
    m_designer.resize(id, from.size(), alongSides, pointsPerMM);
}

int LabelCanvas::rowCount(const QModelIndex &parent) const
{
    // A flat list: a row has no children.
    return parent.isValid() ? 0 : int(m_rows.size());
}

QVariant LabelCanvas::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const Row &row = m_rows[size_t(index.row())];
    switch (role) {
    case ElementID:
        return row.id;
    case Name:
        return row.name;
    case Box:
        return row.box;
    case Angle:
        return row.angle;
    }
    return {};
}

QHash<int, QByteArray> LabelCanvas::roleNames() const
{
    return { { ElementID, "elementID" }, { Name, "name" }, { Box, "box" }, { Angle, "angle" } };
}

} // namespace Orvane
