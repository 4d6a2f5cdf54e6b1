pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.App
import Orvane.Demo

// What only the demo's main window offers.
Menu {
    id: demo

    required property MenuBar menuBar
    required property DemoRecorder recorder
    required property DemoDrive drive
    required property DemoPrinter printer
    readonly property SingleWindow gallery: SingleWindow { GalleryWindow { } }
    readonly property PrintedPageWindow printedPage: PrintedPageWindow { printer: demo.printer }

    title: "Demo"
    Component.onCompleted: menuBar.addMenu(demo)

    MenuItem {
        text: "Bausteine"
        onTriggered: demo.gallery.open()
    }
    MenuSeparator { }
    MenuItem { text: "Rekorder anschließen"; onTriggered: demo.recorder.plugIn() }
    MenuItem { text: "Rekorder abziehen"; onTriggered: demo.recorder.pullPlug() }
    Menu {
        id: discMenu
        title: "MiniDisc einlegen"

        Instantiator {
            model: demo.recorder.discs
            onObjectAdded: (index, object) => discMenu.insertItem(index, object as MenuItem)
            onObjectRemoved: (index, object) => discMenu.removeItem(object as MenuItem)
            MenuItem {
                required property int index
                required property string modelData

                text: modelData
                onTriggered: demo.recorder.insertDisc(index)
            }
        }
    }
    MenuItem { text: "MiniDisc auswerfen"; onTriggered: demo.recorder.ejectDisc() }
    MenuSeparator { }
    MenuItem { text: "Audio-CD einlegen"; onTriggered: demo.drive.insertAlbum() }
    MenuItem { text: "Unbekannte Audio-CD einlegen"; onTriggered: demo.drive.insertUnknownDisc() }
    MenuItem { text: "Zerkratzte Audio-CD einlegen"; onTriggered: demo.drive.insertScratchedDisc() }
    MenuItem { text: "Audio-CD herausnehmen"; onTriggered: demo.drive.eject() }
    MenuSeparator { }
    Menu {
        title: "Labeldrucker"

        MenuItem { text: "Gedrucktes ansehen"; onTriggered: demo.printedPage.show() }
        MenuItem { text: "Anschließen"; onTriggered: demo.printer.plugIn() }
        MenuItem { text: "Abziehen"; onTriggered: demo.printer.pullPlug() }
        MenuItem { text: "62 mm Endlosetikett"; onTriggered: demo.printer.insertRoll(62, 0) }
        MenuItem { text: "29 mm Endlosetikett"; onTriggered: demo.printer.insertRoll(29, 0) }
        MenuItem { text: "62 × 100 mm vorgestanzt"; onTriggered: demo.printer.insertRoll(62, 100) }
        MenuItem { text: "Abdeckung öffnen"; onTriggered: demo.printer.setCoverOpen(true) }
        MenuItem { text: "Abdeckung schließen"; onTriggered: demo.printer.setCoverOpen(false) }
    }
}
