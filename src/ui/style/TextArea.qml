import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.TextArea {
    id: control

    implicitWidth: Math.max(implicitBackgroundWidth, contentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, contentHeight + topPadding + bottomPadding)
    padding: 8
    selectByMouse: true
    persistentSelection: fieldMenu.isOpen
    textFormat: TextEdit.PlainText
    wrapMode: TextEdit.Wrap
    color: Theme.text
    placeholderTextColor: Theme.tertiaryText
    selectionColor: Theme.accent
    selectedTextColor: Theme.textOnAccent
    opacity: enabled ? 1 : 0.58
    Accessible.name: placeholderText

    // As in every other field.
    Keys.onTabPressed: nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
    Keys.onBacktabPressed: nextItemInFocusChain(false).forceActiveFocus(Qt.BacktabFocusReason)

    onPressed: event => {
        if (event.button === Qt.RightButton)
            fieldMenu.openAt(event.x, event.y)
    }

    FieldMenu {
        id: fieldMenu
        field: control
    }
    Label {
        x: control.leftPadding
        y: control.topPadding
        width: control.width - control.leftPadding - control.rightPadding
        visible: control.text === "" && control.preeditText === ""
        text: control.placeholderText
        font: control.font
        color: control.placeholderTextColor
        wrapMode: Text.Wrap
    }

    background: FieldFrame {
        implicitWidth: 120
        implicitHeight: 64
        radius: 7
        hoveredFill: 0.86
        isFocused: control.activeFocus
        isHovered: control.hovered
    }
}
