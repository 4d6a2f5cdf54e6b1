import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.ScrollBar {
    id: control

    implicitWidth: 10
    implicitHeight: 10
    padding: 2
    minimumSize: 0.08
    visible: policy === T.ScrollBar.AlwaysOn || policy === T.ScrollBar.AsNeeded && size < 1

    contentItem: Rectangle {
        radius: 3
        color: control.pressed || control.hovered ? Theme.secondaryText : Theme.tertiaryText
        opacity: control.pressed || control.hovered ? 1 : 0.5
    }
}
