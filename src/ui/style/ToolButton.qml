import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ToolButton {
    id: control

    implicitWidth: Math.max(implicitBackgroundWidth, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(implicitBackgroundHeight, implicitContentHeight + topPadding + bottomPadding)
    padding: 6
    spacing: 6
    opacity: enabled ? 1 : 0.45
    icon { width: 16; height: 16; color: checked ? Theme.accent : palette.buttonText }

    T.ToolTip.text: display === T.AbstractButton.IconOnly ? text : ""
    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    // Qt's button knows only the space bar.
    Keys.onReturnPressed: clicked()
    Keys.onEnterPressed: clicked()

    contentItem: ButtonContent {
        button: control
        color: control.checked ? Theme.accent : control.palette.buttonText
    }
    background: Rectangle {
        implicitWidth: 32
        implicitHeight: 32
        radius: 6
        color: control.down ? Theme.border
             : control.hovered || control.checked ? Theme.raisedSurface : "transparent"

        FocusRing {
            visible: control.visualFocus
            around: parent.radius
        }
    }
}
