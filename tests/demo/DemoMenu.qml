pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Demo

// What only the demo's main window offers.
Menu {
    id: menu

    required property MenuBar menuBar
    required property DemoRecorder recorder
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
    MenuSeparator { }
    MenuItem { text: "Rekorder anschließen"; onTriggered: menu.recorder.plugIn() }
    MenuItem { text: "Rekorder abziehen"; onTriggered: menu.recorder.pullPlug() }
    Menu {
        id: discMenu
        title: "MiniDisc einlegen"

        Instantiator {
            model: menu.recorder.discs
            onObjectAdded: (index, object) => discMenu.insertItem(index, object as MenuItem)
            onObjectRemoved: (index, object) => discMenu.removeItem(object as MenuItem)
            MenuItem {
                required property int index
                required property string modelData

                text: modelData
                onTriggered: menu.recorder.insertDisc(index)
            }
        }
    }
    MenuItem { text: "MiniDisc auswerfen"; onTriggered: menu.recorder.ejectDisc() }
}
