import QtQuick.Controls
import Orvane.Music
import Orvane.Ui

// What can be done with a music folder: menu.popupFor(sourceID, isActive)
Menu {
    id: menu

    required property MusicLibraryStore store
    property string sourceID
    property bool isActive

    function popupFor(id: string, active: bool) {
        sourceID = id
        isActive = active
        popup()
    }

    MenuItem {
        text: menu.isActive ? qsTr("Deaktivieren") : qsTr("Aktivieren")
        onTriggered: menu.store.toggle(menu.sourceID)
    }
    MenuItem {
        text: qsTr("Diese Quelle scannen")
        enabled: menu.isActive && !menu.store.isScanning
        onTriggered: menu.store.startScan(menu.sourceID)
    }
    MenuSeparator {}
    MenuItem {
        text: qsTr("Quelle und Index entfernen")
        palette.buttonText: Theme.error
        onTriggered: menu.store.removeSource(menu.sourceID)
    }
}
