import QtQuick
import QtQuick.Templates as T
import Orvane.Theme

T.MenuBarItem {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: 26
    horizontalPadding: 10
    spacing: 6

    // After Escape the menu bar goes on opening menus by itself when its item is under the pointer, and a click
    // would only close them. A second "triggered" ends that, and takes the focus along. When the item's own click
    // closes the menu, it has ended already.
    property bool isClosedByClick: false
    readonly property Timer ending: Timer {
        interval: 0
        onTriggered: {
            if (control.isClosedByClick || !control.highlighted || !control.hovered || control.menu?.visible)
                return
            const focused = control.Window.activeFocusItem
            control.triggered()
            focused?.forceActiveFocus(Qt.PopupFocusReason)
        }
    }
    Connections {
        target: control.menu
        function onAboutToShow() { control.isClosedByClick = false }
        function onClosed() { control.ending.start() }
    }
    onClicked: isClosedByClick = true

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
