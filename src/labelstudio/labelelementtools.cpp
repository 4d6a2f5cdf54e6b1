/*
 * Passes each command from QML straight on to the designer store and keeps no design data of its
 * own. What comes back is derived: the constructor binds three properties to what the store
 * reports about selection and clipboard. A command therefore returns nothing, and its effect shows
 * through those properties.
 */
#include "labelelementtools.h"

#include "labels/labeldesignerstore.h"

namespace Orvane {

LabelElementTools::LabelElementTools(LabelDesignerStore &designer)
    : m_designer(designer)
{
    m_bindings.bind(m_selectedID, [this] {
        // The store can hold a selected id for which it finds no element. That is reported as
        // empty, so a non-empty id stands for an element that exists.
        const QString id = m_designer.selectedElementID();
        return m_designer.element(id) ? id : QString();
    });
    m_bindings.bind(m_canCopy, [this] { return m_designer.canCopy(); });
    m_bindings.bind(m_canPaste, [this] { return m_designer.canPaste(); });
}

void LabelElementTools::add(Tool tool)
{
    switch (tool) {
    case Text:
        return m_designer.add(LabelElementKind::Text);
    case Symbol:
        return m_designer.add(LabelElementKind::Symbol);
    case Line:
        return m_designer.add(LabelElementKind::Line);
    case Frame:
        return m_designer.addFrame(LabelShapeStyle::Rectangle);
    case RoundedFrame:
        return m_designer.addFrame(LabelShapeStyle::RoundedRectangle);
    case DoubleFrame:
        return m_designer.addFrame(LabelShapeStyle::DoubleFrame);
    case Rectangle:
        return m_designer.add(LabelElementKind::Rectangle);
    // The cover is placed as an ordinary image element; no picture data is passed here.
    case SetCover:
        return m_designer.add(LabelElementKind::Image);
    }
}

void LabelElementTools::addText(const QString &text) { m_designer.addMetadataText(text); }

void LabelElementTools::addTrackList() { m_designer.addTrackList(); }

void LabelElementTools::copy() { m_designer.copySelected(); }

void LabelElementTools::paste() { m_designer.pasteCopied(); }

// The sign is the direction, so one call asks for one layer: 1 forward, -1 backward.
void LabelElementTools::moveForward() { m_designer.moveLayer(1); }

void LabelElementTools::moveBackward() { m_designer.moveLayer(-1); }

void LabelElementTools::deleteElement() { m_designer.deleteSelected(); }

} // namespace Orvane
