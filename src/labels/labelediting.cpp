// What the designer does with the elements of the label that is edited.
#include "labeldesignerstore.h"
#include "labelgeometry.h"
#include "labeltracklist.h"

#include "base/newid.h"

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;

// Operations in this file end here when they alter the list. Only a real difference counts as a
// change, so an edit that leaves equal elements behind doesn't make the set unsaved. The selection
// is checked in either case.
void LabelDesignerStore::setElements(const LabelDesignElements &elements)
{
    if (m_elements.value() != elements) {
        m_elements = elements;
        m_changes = m_changes + 1;
    }
    clearInvalidSelection();
}

// The pointer leads into the current list. It is good only until the elements change next, so copy
// what is needed beyond that.
const LabelDesignElement *LabelDesignerStore::element(const QString &id) const
{
    const LabelDesignElements &elements = m_elements.value();
    const auto found = std::ranges::find(elements, id, &LabelDesignElement::id);
    return found == elements.end() ? nullptr : &*found;
}

void LabelDesignerStore::selectElement(const QString &id)
{
    // An id that isn't on this label clears the selection instead of being kept.
    m_selectedElementID = element(id) ? id : QString();
}

// Needs a profile, which it reads unchecked: callers have to test for one first. The selection
// follows once the list holds the element, so no binding sees an id without its element.
void LabelDesignerStore::addOnTop(LabelDesignElement element)
{
    constrain(element, m_profile.value()->dimensions);
    LabelDesignElements elements = m_elements;
    elements.push_back(element);
    setElements(elements);
    m_selectedElementID = element.id;
}

void LabelDesignerStore::add(LabelElementKind kind, std::optional<LabelShapeStyle> style)
{
    if (!m_profile.value())
        return;
    const LabelDimensions &label = m_profile.value()->dimensions;
    LabelDesignElement element = LabelDesignElement::make(kind, *m_profile.value());
    element.shapeStyle = style;
    if (kind == LabelElementKind::Symbol) {
        element.widthMM = 12;
        element.heightMM = 12;
    } else if (kind == LabelElementKind::Frame) {
        // Leaves a margin of 12 % on both sides, at most 3 mm, and caps the rest. A label side of
        // 36 mm gives 36 - 2 * 3 = 30; one of 53 mm would give 47, which the height's cap turns
        // into 35. The 0.5 keeps tiny labels from getting a frame without extent.
        const auto side = [](double labelSide, double longest) {
            return std::max(std::min(longest, labelSide - 2 * std::min(0.12 * labelSide, 3.0)), 0.5);
        };
        element.widthMM = side(label.widthMM, 50);
        element.heightMM = side(label.heightMM, 35);
        center(element, label);
    } else if (kind == LabelElementKind::Rectangle) {
        element.backgroundHex = u"#4A90E255"_s;
    }
    addOnTop(element);
}

void LabelDesignerStore::addImage(const QByteArray &data, const QString &name)
{
    if (!m_profile.value())
        return;
    const LabelDimensions &label = m_profile.value()->dimensions;
    LabelDesignElement element = LabelDesignElement::make(LabelElementKind::Image, *m_profile.value());
    element.imageData = data;
    element.imageName = name;
    // This is only the box: its sides are limited separately and don't follow the picture's
    // proportions, which drawing fits into it. A label of 60 x 40 mm gets a box of 30 x 20.
    element.widthMM = std::min(35.0, label.widthMM / 2);
    element.heightMM = std::min(25.0, label.heightMM / 2);
    center(element, label);
    addOnTop(element);
}

void LabelDesignerStore::addText(const QString &text, bool showsBorder, bool fillsLabel)
{
    if (!m_profile.value())
        return;
    LabelDesignElement element = LabelDesignElement::make(LabelElementKind::Text, *m_profile.value());
    element.text = text;
    element.showsTextBorder = showsBorder;
    element.alignment = LabelTextAlignment::Leading;
    if (fillsLabel) {
        const LabelDimensions &label = m_profile.value()->dimensions;
        // 8 % of the shorter side, at most 2 mm: a label of 50 x 36 mm gets 2 and a text box of 46
        // x 32, one of 50 x 5 mm gets 0.4.
        const double margin = std::min(0.08 * std::min(label.widthMM, label.heightMM), 2.0);
        element.xMM = margin;
        element.yMM = margin;
        element.widthMM = std::max(label.widthMM - 2 * margin, 0.5);
        element.heightMM = std::max(label.heightMM - 2 * margin, 0.5);
        element.fontSize = 10;
        // Turned, it would have the box's short side for its lines.
        element.textOrientation = LabelTextOrientation::Horizontal;
    }
    addOnTop(element);
}

void LabelDesignerStore::addMetadataText(const QString &text)
{
    if (const QString trimmed = text.trimmed(); !trimmed.isEmpty())
        addText(trimmed, true, false);
}

void LabelDesignerStore::addTrackList()
{
    // Absent titles and an empty list are treated alike: both end in the message.
    const QStringList titles = m_setMetadata.value().trackTitles.value_or(QStringList());
    if (titles.isEmpty())
        m_statusMessage = tr("Für dieses Label-Set ist keine Trackliste vorhanden.");
    else
        addText(numberedTrackList(titles), false, true);
}

void LabelDesignerStore::copySelected()
{
    // Held by value, so later edits or the deletion of the original don't reach the copy.
    if (const LabelDesignElement *selected = element(m_selectedElementID))
        m_copiedElement = *selected;
}

void LabelDesignerStore::pasteCopied()
{
    if (!canPaste())
        return;
    constexpr double offset = 2;
    const LabelDimensions &label = m_profile.value()->dimensions;
    const LabelDesignElement copied = *m_copiedElement.value();
    const auto copyMovedBy = [&](double way) {
        LabelDesignElement copy = copied;
        copy.xMM += way;
        copy.yMM += way;
        constrain(copy, label);
        return copy;
    };
    // One changed coordinate is enough to tell the two apart. Only when constrain() has undone the
    // shift in both directions does the copy go the other way, up and to the left.
    LabelDesignElement copy = copyMovedBy(offset);
    // In the bottom right corner it would hide what it was copied from.
    if (copy.xMM == copied.xMM && copy.yMM == copied.yMM)
        copy = copyMovedBy(-offset);
    // Ids have to be unique within a label: with a shared one, lookups would stop at the first
    // element and deleting would remove both.
    copy.id = newID();
    addOnTop(copy);
}

// Changes a copy of the list and hands it to setElements(), which finds out whether anything
// differs. An unknown id therefore changes nothing. The element is constrained after the callback,
// so callbacks needn't mind the label's edges.
void LabelDesignerStore::updateElement(
    const QString &id, const std::function<void(LabelDesignElement &element)> &change)
{
    LabelDesignElements elements = m_elements;
    const auto changed = std::ranges::find(elements, id, &LabelDesignElement::id);
    if (changed != elements.end()) {
        change(*changed);
        if (m_profile.value())
            constrain(*changed, m_profile.value()->dimensions);
    }
    setElements(elements);
}

double LabelDesignerStore::snapped(double value) const
{
    // With a spacing of 2, 5.2 becomes round(2.6) * 2 = 6. The test for a positive spacing also
    // prevents a division by zero.
    return m_snapToGrid && m_gridSpacingMM > 0 ? std::round(value / m_gridSpacingMM) * m_gridSpacingMM
                                               : value;
}

void LabelDesignerStore::move(
    const QString &id, const QPointF &fromMM, const QPointF &translation, double pointsPerMM)
{
    updateElement(id, [&](LabelDesignElement &element) {
        // From 10 mm, a drag of 34 units at 4 per millimetre leads to 18.5, which a grid of 2
        // turns into 18. The position is snapped, not the distance, so an element that began off
        // the grid lands on it. Constraining comes later and may move it off again. pointsPerMM
        // must not be zero.
        element.xMM = snapped(fromMM.x() + translation.x() / pointsPerMM);
        element.yMM = snapped(fromMM.y() + translation.y() / pointsPerMM);
    });
}

void LabelDesignerStore::resize(
    const QString &id, const QSizeF &fromMM, const QPointF &translation, double pointsPerMM)
{
    updateElement(id, [&](LabelDesignElement &element) {
        // The minimum applies after snapping, which can round a small size to 0: with a grid of 5,
        // a width of 2.2 becomes 0 and then 2. Lines may be flatter than other elements.
        const double leastHeight = element.kind == LabelElementKind::Line ? 0.5 : 2;
        element.widthMM = std::max(2.0, snapped(fromMM.width() + translation.x() / pointsPerMM));
        element.heightMM = std::max(leastHeight, snapped(fromMM.height() + translation.y() / pointsPerMM));
    });
}

void LabelDesignerStore::deleteSelected()
{
    if (m_selectedElementID.value().isEmpty())
        return;
    LabelDesignElements elements = m_elements;
    std::erase_if(elements,
        [id = m_selectedElementID.value()](const LabelDesignElement &element) { return element.id == id; });
    // Cleared before the list changes, so that no binding sees the id of an element that is
    // already gone.
    m_selectedElementID = QString();
    setElements(elements);
}

void LabelDesignerStore::moveLayer(int offset)
{
    LabelDesignElements elements = m_elements;
    const auto selected = std::ranges::find(elements, m_selectedElementID.value(), &LabelDesignElement::id);
    if (selected != elements.end()) {
        const auto place = selected - elements.begin();
        // The end of the list is the top. With three elements, the topmost has place 2; one up
        // gives 3, clamped to 2, so it is swapped with itself and setElements() sees no change.
        // The list isn't empty here, as the selected element was found in it, so the upper bound
        // is at least 0.
        const auto target = std::clamp<ptrdiff_t>(place + offset, 0, ptrdiff_t(elements.size()) - 1);
        // A swap equals a move through the layers only for steps of one; a larger offset would
        // exchange two distant elements and leave those between them in place.
        std::swap(*selected, elements[size_t(target)]);
    }
    setElements(elements);
}

} // namespace Orvane
