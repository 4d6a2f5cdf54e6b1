import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Library
import Orvane.NetMD
import Orvane.Transfer
import Orvane.Ui

// From audio files to a recorded MiniDisc.
ColumnLayout {
    id: view

    required property TransferScreen screen
    readonly property TransferStore store: screen.store

    spacing: 0

    PageHeader {
        title: qsTr("Transfer")

        Button {
            text: qsTr("Dateien auswählen …")
            icon.source: Symbols.url("music.note.list")
            enabled: view.screen.canImport
            onClicked: fileDialog.open()
        }
        Button {
            text: qsTr("Ordner öffnen …")
            icon.source: Symbols.url("folder")
            enabled: view.screen.canImport
            onClicked: folderDialog.open()
        }
    }

    RowLayout {
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium

        Label {
            text: view.screen.deviceText
            font.pixelSize: Theme.callout
            color: Theme.secondaryText
            Layout.fillWidth: true
        }
        CapabilityBadges {
            capabilities: view.screen.capabilities
        }
    }
    RowLayout {
        visible: view.store.isAnalyzing || view.screen.selectionWarning !== ""
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium

        StatusLine {
            text: view.store.isAnalyzing ? qsTr("Audioquellen werden analysiert …") : view.screen.selectionWarning
            kind: view.store.isAnalyzing ? "info" : "warning"
            busy: view.store.isAnalyzing
            Layout.fillWidth: true
        }
        Button {
            visible: view.store.isAnalyzing
            text: qsTr("Abbrechen")
            onClicked: view.store.cancel()
        }
    }

    TransferEditor {
        visible: view.screen.showsEditor
        store: view.store
        screen: view.screen
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    EmptyState {
        visible: !view.screen.showsEditor
        symbol: "arrow.right.circle"
        title: qsTr("Noch keine Transferliste")
        text: qsTr("Wähle einzelne Audiodateien oder einen Ordner. Vor dem Transfer wird immer die vollständige Trackliste angezeigt.")
        Layout.fillWidth: true
        Layout.fillHeight: true

        Button {
            text: qsTr("Dateien auswählen …")
            onClicked: fileDialog.open()
        }
        Button {
            text: qsTr("Ordner öffnen …")
            onClicked: folderDialog.open()
        }
    }

    TransferFooter {
        store: view.store
        netMDStore: view.screen.netMDStore
        screen: view.screen
        Layout.fillWidth: true
    }

    FileDialog {
        id: fileDialog
        title: qsTr("Dateien auswählen")
        fileMode: FileDialog.OpenFiles
        nameFilters: [view.screen.fileFilter]
        currentFolder: view.screen.musicFolder
        onAccepted: view.screen.importFiles(selectedFiles)
    }
    FolderDialog {
        id: folderDialog
        title: qsTr("Ordner öffnen")
        currentFolder: view.screen.musicFolder
        onAccepted: view.screen.importFolder(selectedFolder)
    }

    Alert {
        shown: view.screen.asksForFolder
        title: qsTr("Der gewählte Ordner enthält sehr viele Unterordner und scheint kein einzelnes Album zu sein.")
        text: qsTr("Möchtest du ihn wirklich vollständig einlesen?")
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel; onTriggered: view.screen.cancelFolder() }
        AlertButton { text: qsTr("Trotzdem einlesen"); onTriggered: view.screen.confirmFolder() }
    }
    Alert {
        shown: view.screen.asksToRepeat
        title: qsTr("Noch einmal aufnehmen?")
        text: qsTr("Diese Titel wurden gerade aufgenommen. Sie stünden dann zweimal auf der MiniDisc.")
        AlertButton { text: qsTr("Abbrechen"); role: AlertButton.Cancel }
        AlertButton {
            text: qsTr("Noch einmal aufnehmen")
            role: AlertButton.Destructive
            onTriggered: view.screen.repeatTransfer()
        }
        onDismissed: view.screen.dismissRepetition()
    }
    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("Transfer")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
}
