/*
 * Offers QML the actions on label elements together with the state that tells which of them apply.
 * Actions are invokable methods that hand over to the designer store, while selection and
 * clipboard state are read-only bindable properties. The object refers to the store without owning
 * it.
 */
#pragma once

#include "base/bindingroom.h"
#include "base/bindings.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQmlIntegration>

namespace Orvane {

class LabelDesignerStore;

// What can be put on the label, and the clipboard of the labels.
class LabelElementTools : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The screen makes it.")
    // Empty when no element is selected.
    Q_PROPERTY(QString selectedID READ selectedID BINDABLE bindableSelectedID)
    Q_PROPERTY(bool canCopy READ canCopy BINDABLE bindableCanCopy)
    Q_PROPERTY(bool canPaste READ canPaste BINDABLE bindableCanPaste)

public:
    // Names the tools for QML, three of which are frames that differ only in their shape style. A
    // new value also needs a case in add(), which has no default branch.
    enum Tool { Text, Symbol, Line, Frame, RoundedFrame, DoubleFrame, Rectangle, SetCover };
    Q_ENUM(Tool)

    explicit LabelElementTools(LabelDesignerStore &designer);

    Q_INVOKABLE void add(Tool tool);
    Q_INVOKABLE void addText(const QString &text);
    Q_INVOKABLE void addTrackList();
    Q_INVOKABLE void copy();
    Q_INVOKABLE void paste();
    // With the selected element.
    Q_INVOKABLE void moveForward();
    Q_INVOKABLE void moveBackward();
    Q_INVOKABLE void deleteElement();

    QString selectedID() const { return m_selectedID; }
    QBindable<QString> bindableSelectedID() { return &m_selectedID; }
    bool canCopy() const { return m_canCopy; }
    QBindable<bool> bindableCanCopy() { return &m_canCopy; }
    bool canPaste() const { return m_canPaste; }
    QBindable<bool> bindableCanPaste() { return &m_canPaste; }

private:
    // Not owned; the store has to outlive this object, since the bindings read from it.
    LabelDesignerStore &m_designer;
    const BindingRoom m_bindingRoom { this };
    // The properties stand before m_bindings, so on destruction the bindings go first, while their
    // targets still exist.
    Q_OBJECT_BINDABLE_PROPERTY(LabelElementTools, QString, m_selectedID)
    Q_OBJECT_BINDABLE_PROPERTY(LabelElementTools, bool, m_canCopy)
    Q_OBJECT_BINDABLE_PROPERTY(LabelElementTools, bool, m_canPaste)
    Bindings m_bindings;
};

} // namespace Orvane
