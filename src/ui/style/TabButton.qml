import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.TabButton {
    id: control

    width: implicitWidth
    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 26
    horizontalPadding: 12
    spacing: 6
    focusPolicy: checked ? Qt.StrongFocus : Qt.NoFocus
    opacity: enabled ? 1 : 0.45
    icon { width: 14; height: 14; color: checked ? Theme.text : Theme.secondaryText }

    T.ToolTip.text: display === T.AbstractButton.IconOnly ? text : ""
    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    contentItem: ButtonContent {
        button: control
        color: control.checked ? Theme.text : Theme.secondaryText
    }
    background: Rectangle {
        radius: 5
        color: control.checked ? Theme.border : control.hovered ? Theme.surface : "transparent"

        FocusRing {
            visible: control.visualFocus
            anchors.margins: 0
            radius: parent.radius
        }
    }
}
