import QtQuick.Controls
import Orvane.Library
import Orvane.Ui

// What can be done with the selected disc.
Menu {
    id: menu

    required property DiscLibraryStore store

    MenuItem {
        text: qsTr("Bearbeiten")
        icon.source: Symbols.url("pencil")
        onTriggered: menu.store.editSelectedDisc()
    }
    MenuItem {
        text: qsTr("Label erstellen")
        icon.source: Symbols.url("tag")
        onTriggered: menu.store.requestLabelsForSelectedDisc()
    }
    MenuSeparator {}
    MenuItem {
        text: qsTr("Aus Sammlung entfernen")
        icon.source: Symbols.url("trash")
        palette.buttonText: Theme.error
        onTriggered: menu.store.askForRemovalOfSelectedDisc()
    }
}
