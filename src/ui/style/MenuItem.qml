import QtQuick
import QtQuick.Controls.impl
import QtQuick.Templates as T
import Orvane.Theme

T.MenuItem {
    id: control

    readonly property real besideText: checkable ? 22 : 0

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 30
    leftPadding: 10 + besideText
    rightPadding: subMenu ? 30 : 16
    spacing: 8
    opacity: enabled ? 1 : 0.45
    icon { width: 15; height: 15; color: Theme.secondaryText }

    contentItem: ButtonContent {
        button: control
        isCentered: false
    }
    indicator: IconImage {
        visible: control.checked
        x: 10
        y: (control.height - height) / 2
        source: Symbols.url("checkmark")
        sourceSize { width: 13; height: 13 }
        color: Theme.accent
    }
    arrow: IconImage {
        visible: control.subMenu !== null
        x: control.width - width - 10
        y: (control.height - height) / 2
        source: Symbols.url("chevron.right")
        sourceSize { width: 11; height: 11 }
        color: Theme.secondaryText
    }
    background: Rectangle {
        radius: 5
        color: control.highlighted ? Theme.selection : "transparent"
    }
}
