import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.MenuBarItem {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 26
    horizontalPadding: 10
    spacing: 6

    contentItem: ButtonContent {
        button: control
    }
    background: Rectangle {
        radius: 5
        color: control.highlighted || control.down ? Theme.raisedSurface : "transparent"
    }
}
