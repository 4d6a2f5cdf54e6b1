pragma ComponentBehavior: Bound
import QtQml.Models
import QtQuick
import QtQuick.Controls.impl
import QtQuick.Templates as T
import Orvane.Theme

// An entry whose row of the model has `enabled: false` is shown, but cannot be chosen.
T.ComboBox {
    id: control

    function canChoose(index) {
        const row = (delegateModel as DelegateModel).items.get(index).model
        return (row.modelData ?? row).enabled !== false
    }

    implicitWidth: Math.max(implicitBackgroundWidth, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, implicitContentHeight + topPadding + bottomPadding)
    implicitContentWidthPolicy: T.ComboBox.WidestTextWhenCompleted
    leftPadding: 12
    rightPadding: 30
    verticalPadding: 6
    opacity: enabled ? 1 : 0.45
    wheelEnabled: false

    T.ToolTip.visible: hovered && !popup.visible && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    TextMetrics {
        id: shownText
        text: control.displayText
        font: control.font
        elide: Text.ElideRight
        elideWidth: control.availableWidth + 1
    }

    // A key opens the list first, so that nothing is chosen unseen.
    Keys.onPressed: event => {
        if (control.editable || popup.visible)
            return
        event.accepted = [Qt.Key_Up, Qt.Key_Down, Qt.Key_Home, Qt.Key_End].includes(event.key)
        if (event.accepted || event.text.trim() !== "")
            popup.open()
    }
    // The letting go of these keys takes the entry.
    Keys.onReleased: event => {
        event.accepted = popup.visible && [Qt.Key_Return, Qt.Key_Enter, Qt.Key_Space].includes(event.key)
            && highlightedIndex >= 0 && !canChoose(highlightedIndex)
    }

    delegate: ItemDelegate {
        required property int index
        required property var model

        width: ListView.view.width
        text: control.textAt(index)
        enabled: (model.modelData ?? model).enabled !== false
        highlighted: control.highlightedIndex === index
        font.weight: control.currentIndex === index ? Font.DemiBold : Font.Normal
    }

    contentItem: T.TextField {
        text: control.editable ? control.editText : shownText.elidedText
        enabled: control.editable
        autoScroll: control.editable
        validator: control.validator
        inputMethodHints: control.inputMethodHints
        selectByMouse: true
        font: control.font
        color: Theme.text
        selectionColor: Theme.accent
        selectedTextColor: Theme.textOnAccent
        verticalAlignment: Text.AlignVCenter
    }
    indicator: IconImage {
        x: control.width - width - 10
        y: (control.height - height) / 2
        source: Symbols.url("chevron.up.chevron.down")
        sourceSize { width: 13; height: 13 }
        color: Theme.secondaryText
    }
    background: Rectangle {
        implicitWidth: 120
        implicitHeight: 32
        radius: 6
        color: control.editable ? Theme.field
             : control.hovered || control.down ? Qt.tint(Theme.raisedSurface, Qt.alpha("white", 0.08)) : Theme.raisedSurface
        border.color: Qt.alpha("white", 0.1)

        FocusRing {
            visible: control.visualFocus || control.editable && control.activeFocus
            around: parent.radius
        }
    }
    popup: T.Popup {
        y: control.height + 4
        // A narrow field may cut its text off, but not the choices.
        width: Math.max(control.width, control.implicitWidth, 120)
        height: Math.min(implicitContentHeight + 2 * padding, 320)
        padding: 5
        margins: 6
        contentItem: ListView {
            clip: true
            implicitHeight: contentHeight
            model: control.delegateModel
            currentIndex: control.highlightedIndex
            highlightMoveDuration: 0
            T.ScrollBar.vertical: ScrollBar { }
        }
        background: PopupFrame { }
    }
}
