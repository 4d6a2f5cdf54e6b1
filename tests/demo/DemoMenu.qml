import QtQuick
import QtQuick.Controls
import Orvane.Demo

// What only the demo's main window offers.
Menu {
    id: menu

    required property MenuBar menuBar
    readonly property GalleryWindow gallery: GalleryWindow {}

    title: "Demo"
    Component.onCompleted: menuBar.addMenu(menu)

    MenuItem {
        text: "Bausteine"
        onTriggered: {
            menu.gallery.show()
            menu.gallery.requestActivate()
        }
    }
}
