import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.MenuBar {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: implicitContentHeight + topPadding + bottomPadding
    horizontalPadding: 6
    verticalPadding: 3

    delegate: MenuBarItem { }
    contentItem: Row {
        Repeater {
            model: control.contentModel
        }
    }
    background: Rectangle {
        color: Theme.sidebar
    }
}
