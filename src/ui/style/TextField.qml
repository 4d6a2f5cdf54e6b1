import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.TextField {
    id: control

    implicitWidth: Math.max(implicitBackgroundWidth, contentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, contentHeight + topPadding + bottomPadding)
    padding: 6
    leftPadding: 8
    rightPadding: 8
    verticalAlignment: TextInput.AlignVCenter
    selectByMouse: true
    persistentSelection: fieldMenu.isOpen
    color: Theme.text
    placeholderTextColor: Theme.tertiaryText
    selectionColor: Theme.accent
    selectedTextColor: Theme.textOnAccent
    opacity: enabled ? 1 : 0.58
    Accessible.name: placeholderText

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    // A text that is too long shows its beginning, but for whoever writes in it.
    onTextChanged: if (!activeFocus) cursorPosition = 0
    onActiveFocusChanged: {
        if (!activeFocus && focusReason !== Qt.PopupFocusReason && focusReason !== Qt.ActiveWindowFocusReason)
            cursorPosition = 0
    }

    onPressed: event => {
        if (event.button === Qt.RightButton)
            fieldMenu.openAt(event.x, event.y)
    }

    FieldMenu {
        id: fieldMenu
        field: control
    }
    Label {
        anchors {
            fill: parent
            leftMargin: control.leftPadding
            rightMargin: control.rightPadding
        }
        visible: control.text === "" && control.preeditText === ""
        text: control.placeholderText
        font: control.font
        color: control.placeholderTextColor
        verticalAlignment: Text.AlignVCenter
        elide: Text.ElideRight
    }

    background: FieldFrame {
        implicitWidth: 160
        implicitHeight: 32
        isFocused: control.activeFocus
        isHovered: control.hovered
    }
}
