import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Slider {
    id: control

    implicitWidth: horizontal ? 160 : 24
    implicitHeight: horizontal ? 24 : 160
    padding: 3
    opacity: enabled ? 1 : 0.45

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    background: Rectangle {
        x: control.horizontal ? control.leftPadding : (control.width - width) / 2
        y: control.horizontal ? (control.height - height) / 2 : control.topPadding
        width: control.horizontal ? control.availableWidth : 4
        height: control.horizontal ? 4 : control.availableHeight
        radius: 2
        color: Theme.border

        Rectangle {
            y: control.horizontal ? 0 : control.visualPosition * parent.height
            width: control.horizontal ? control.visualPosition * parent.width : 4
            height: control.horizontal ? 4 : control.position * parent.height
            radius: 2
            color: Theme.accent
        }
    }
    handle: Rectangle {
        x: control.horizontal ? control.leftPadding + control.visualPosition * (control.availableWidth - width)
                              : (control.width - width) / 2
        y: control.horizontal ? (control.height - height) / 2
                              : control.topPadding + control.visualPosition * (control.availableHeight - height)
        width: 16
        height: 16
        radius: 8
        color: control.pressed ? "white" : Theme.text

        FocusRing {
            visible: control.visualFocus
            around: parent.radius
        }
    }
}
