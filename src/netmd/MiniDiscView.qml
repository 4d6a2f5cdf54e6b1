import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Library
import Orvane.NetMD
import Orvane.Ui

// The recorder and the disc in it.
ColumnLayout {
    id: view

    required property MiniDiscScreen screen
    readonly property NetMDStore store: screen.store

    spacing: 0

    PageHeader {
        title: view.screen.discTitle
        subtitle: view.screen.summary

        CollectionButton {
            visible: view.store.hasDisc
            enabled: view.store.canRead
            screen: view.screen
        }
        Button {
            visible: view.store.hasDisc && view.screen.offersLabelSet
            text: qsTr("Label erstellen")
            onClicked: view.screen.requestLabelSet()
        }
        Button {
            visible: view.store.hasDisc
            text: qsTr("Bearbeiten")
            icon.source: Symbols.url("pencil")
            onClicked: discMenu.popup(this, 0, height + 4)

            Menu {
                id: discMenu
                MenuItem {
                    text: qsTr("Neu einlesen")
                    enabled: view.store.canRead
                    onTriggered: view.store.readDisc()
                }
                MenuItem {
                    text: qsTr("Disc umbenennen …")
                    enabled: view.store.canEdit
                    onTriggered: renameSheet.edit(0)
                }
                MenuSeparator { }
                MenuItem {
                    text: qsTr("MiniDisc löschen …")
                    palette.buttonText: Theme.error
                    enabled: view.store.canEdit && view.screen.trackCount > 0
                    onTriggered: view.screen.askForErasure()
                }
            }
        }
    }

    DiscStatus {
        visible: view.store.hasDisc
        store: view.store
        screen: view.screen
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium
    }
    DiscTrackList {
        visible: view.screen.trackCount > 0
        store: view.store
        screen: view.screen
        onRenameRequested: track => renameSheet.edit(track)
        onGroupRequested: track => groupSheet.edit(track)
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    EmptyState {
        visible: view.store.hasDisc && view.screen.trackCount === 0
        symbol: "music.note"
        title: view.store.isRecording ? qsTr("Diese MiniDisc wird gerade aufgenommen")
                                      : qsTr("Diese MiniDisc ist leer")
        text: view.store.isRecording ? qsTr("Die Tracks erscheinen hier, sobald die Aufnahme fertig ist.")
                                     : qsTr("Unter „Transfer“ nimmst du Musik darauf auf.")
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    DiscPlaceholder {
        visible: !view.store.hasDisc
        store: view.store
        screen: view.screen
        Layout.fillWidth: true
        Layout.fillHeight: true
    }

    RenameSheet {
        id: renameSheet
        screen: view.screen
    }
    GroupSheet {
        id: groupSheet
        store: view.store
        screen: view.screen
    }
    Connections {
        target: view.screen
        // They would change a track of another disc.
        function onDiscReplaced() {
            renameSheet.close()
            groupSheet.close()
        }
    }

    Alert {
        shown: view.screen.erasureQuestion !== ""
        title: qsTr("Ganze MiniDisc löschen?")
        text: view.screen.erasureQuestion
        AlertButton {
            text: qsTr("MiniDisc löschen")
            role: AlertButton.Destructive
            onTriggered: view.store.eraseDisc()
        }
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
        onDismissed: view.screen.dismissQuestions()
    }
    Alert {
        shown: view.screen.deletionQuestion !== ""
        title: qsTr("Track löschen?")
        text: view.screen.deletionQuestion
        AlertButton {
            text: qsTr("Track löschen")
            role: AlertButton.Destructive
            onTriggered: view.screen.confirmDeletion()
        }
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
        onDismissed: view.screen.dismissQuestions()
    }
}
