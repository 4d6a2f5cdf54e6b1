import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Library
import Orvane.NetMD
import Orvane.Ui

// The recorder and the disc in it.
ColumnLayout {
    id: view

    required property NetMDStore store
    required property DiscLibraryStore libraryStore
    // Ties the label drafts to the disc in the recorder.
    required property string labelSourceReference
    // Whether somebody takes the drafts: each is a LabelSetWorkflowDraft.
    property bool offersLabels: false
    signal createLabelSet(draft: var)

    spacing: 0

    MiniDiscScreen {
        id: screen
        store: view.store
        libraryStore: view.libraryStore
    }

    PageHeader {
        title: screen.discTitle
        subtitle: screen.summary

        CollectionButton {
            visible: view.store.hasDisc
            enabled: view.store.canRead
            screen: screen
        }
        Button {
            visible: view.store.hasDisc && view.offersLabels
            text: qsTr("Label erstellen")
            onClicked: view.createLabelSet(screen.makeLabelSetDraft(view.labelSourceReference))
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
                    text: qsTr("Disc löschen …")
                    enabled: view.store.canEdit && screen.trackCount > 0
                    onTriggered: screen.askForErasure()
                }
            }
        }
    }

    DiscStatus {
        visible: view.store.hasDisc
        store: view.store
        screen: screen
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium
    }
    DiscTrackList {
        visible: screen.trackCount > 0
        store: view.store
        screen: screen
        onRenameRequested: track => renameSheet.edit(track)
        onGroupRequested: track => groupSheet.edit(track)
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    EmptyState {
        visible: view.store.hasDisc && screen.trackCount === 0
        symbol: "music.note"
        title: qsTr("Diese MiniDisc ist leer")
        text: qsTr("Unter „Transfer“ nimmst du Musik darauf auf.")
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    DiscPlaceholder {
        visible: !view.store.hasDisc
        store: view.store
        screen: screen
        Layout.fillWidth: true
        Layout.fillHeight: true
    }

    RenameSheet {
        id: renameSheet
        screen: screen
    }
    GroupSheet {
        id: groupSheet
        store: view.store
        screen: screen
    }
    Connections {
        target: screen
        // They would change a track of another disc.
        function onDiscReplaced() {
            renameSheet.close()
            groupSheet.close()
        }
    }

    Alert {
        shown: screen.erasureQuestion !== ""
        title: qsTr("Ganze MiniDisc löschen?")
        text: screen.erasureQuestion
        AlertButton {
            text: qsTr("MiniDisc löschen")
            role: AlertButton.Destructive
            onTriggered: view.store.eraseDisc()
        }
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
        onDismissed: screen.dismissQuestions()
    }
    Alert {
        shown: screen.deletionQuestion !== ""
        title: qsTr("Track löschen?")
        text: screen.deletionQuestion
        AlertButton {
            text: qsTr("Track löschen")
            role: AlertButton.Destructive
            onTriggered: screen.confirmDeletion()
        }
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
        onDismissed: screen.dismissQuestions()
    }
}
