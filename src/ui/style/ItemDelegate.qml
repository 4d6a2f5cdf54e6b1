import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ItemDelegate {
    id: control

    implicitWidth: Math.max(implicitBackgroundWidth, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, implicitContentHeight + topPadding + bottomPadding)
    horizontalPadding: 10
    verticalPadding: 5
    spacing: 8
    opacity: enabled ? 1 : 0.45
    icon { width: 16; height: 16; color: highlighted ? Theme.accent : Theme.secondaryText }

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    contentItem: ButtonContent {
        button: control
        // Lists show texts from outside, in which an ampersand is an ampersand.
        text: control.text.replace(/&/g, "&&")
        color: Theme.text
        isCentered: false
    }
    background: Rectangle {
        implicitHeight: 32
        radius: 6
        color: control.highlighted ? Theme.selection
             : control.hovered || control.down ? Qt.alpha("white", 0.05) : "transparent"

        FocusRing {
            visible: control.visualFocus
            anchors.margins: 0
            radius: parent.radius
        }
    }
}
