import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.Switch {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(implicitContentHeight, implicitIndicatorHeight) + topPadding + bottomPadding
    verticalPadding: 4
    spacing: 8
    opacity: enabled ? 1 : 0.45

    T.ToolTip.visible: hovered && T.ToolTip.text !== ""
    T.ToolTip.delay: 600

    indicator: Rectangle {
        x: control.leftPadding
        y: (control.height - height) / 2
        implicitWidth: 38
        implicitHeight: 22
        radius: 11
        color: control.checked ? Theme.accent : Theme.border

        Rectangle {
            x: 3 + control.visualPosition * (parent.width - width - 6)
            y: 3
            width: 16
            height: 16
            radius: 8
            color: control.checked ? Theme.textOnAccent : Theme.text
            Behavior on x { NumberAnimation { duration: 100 } }
        }
        FocusRing {
            visible: control.visualFocus
            around: parent.radius
        }
    }
    contentItem: IndicatorText {
        button: control
    }
}
