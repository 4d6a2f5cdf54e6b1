import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.MenuBarItem {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 26
    horizontalPadding: 10
    spacing: 6

    // After Escape the menu bar still takes the menu under the pointer for open, and a click would only end that.
    property bool wasOpen: false
    onPressedChanged: if (pressed) wasOpen = menu?.visible ?? false
    onClicked: opening.start()

    readonly property Timer opening: Timer {
        interval: 0
        onTriggered: {
            if (control.menu && !control.wasOpen && !control.menu.visible)
                control.triggered()
        }
    }

    contentItem: ButtonContent {
        button: control
    }
    background: Rectangle {
        radius: 5
        // The highlight outlasts its menu.
        readonly property bool isMeant: control.hovered || control.activeFocus
        color: control.down || control.menu?.visible || control.highlighted && isMeant && control.Window.active
            ? Theme.raisedSurface : "transparent"
    }
}
