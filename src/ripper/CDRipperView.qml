import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Ripper
import Orvane.Ui

// The CD in the drive, its titles, and its way to FLAC files.
ColumnLayout {
    id: view

    required property CDRipperStore store
    signal musicRequested()
    signal editMetadata()

    spacing: 0
    Component.onCompleted: store.startMonitoring()
    Component.onDestruction: store?.stopMonitoring()

    PageHeader {
        title: qsTr("CD Ripper")

        ToolButton {
            text: qsTr("Metadaten bearbeiten")
            icon.source: Symbols.url("tag")
            // Leaves room for the title.
            display: view.width < 860 ? AbstractButton.IconOnly : AbstractButton.TextBesideIcon
            enabled: view.store.hasDisc && !view.store.isRipping
            ToolTip.text: qsTr("Audio-CD im Metadaten-Editor öffnen")
            onClicked: view.editMetadata()
        }
        ToolButton {
            text: qsTr("Metadaten suchen")
            icon.source: Symbols.url("text.magnifyingglass")
            enabled: view.store.hasDisc && !view.store.metadata.isSearching && !view.store.isRipping
            ToolTip.text: qsTr("Metadaten bei MusicBrainz suchen")
            onClicked: view.store.metadata.showResultsOrSearch()
        }
        ToolButton {
            text: qsTr("MusicBrainz suchen …")
            icon.source: Symbols.url("magnifyingglass")
            enabled: view.store.hasDisc && !view.store.isRipping
            ToolTip.text: qsTr("MusicBrainz manuell durchsuchen")
            onClicked: view.store.manualSearch.present()
        }
        ToolButton {
            text: qsTr("Audio-CD neu einlesen")
            icon.source: Symbols.url("arrow.clockwise")
            display: AbstractButton.IconOnly
            enabled: view.store.canRefresh
            onClicked: view.store.refresh()
        }
        ToolButton {
            text: qsTr("CD auswerfen")
            icon.source: Symbols.url("eject")
            display: AbstractButton.IconOnly
            enabled: view.store.canEjectDisc
            onClicked: view.store.ejectDisc()
        }
    }

    RipHeader {
        visible: view.store.hasDisc
        store: view.store
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium
    }
    RipTrackList {
        visible: view.store.hasDisc
        store: view.store
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    EmptyState {
        visible: !view.store.hasDisc
        symbol: view.store.placeholderSymbol
        title: view.store.statusText
        text: view.store.placeholderText
        Layout.fillWidth: true
        Layout.fillHeight: true

        BusyIndicator {
            visible: view.store.isRefreshing
        }
        Button {
            visible: view.store.isAccessDenied
            text: qsTr("Erneut versuchen")
            enabled: view.store.canRefresh
            onClicked: view.store.refresh()
        }
        Button {
            visible: view.store.hasMedium && !view.store.isRefreshing
            text: qsTr("CD auswerfen")
            enabled: view.store.canEjectDisc
            onClicked: view.store.ejectDisc()
        }
    }
    RipFooter {
        store: view.store
        Layout.fillWidth: true
        onDestinationRequested: folderDialog.open()
        onMusicRequested: view.musicRequested()
    }

    MusicBrainzResults {
        metadata: view.store.metadata
        onEditRequested: view.editMetadata()
    }
    MusicBrainzSearch {
        search: view.store.manualSearch
    }
    FolderDialog {
        id: folderDialog
        title: qsTr("Zielordner auswählen")
        currentFolder: view.store.suggestedFolder
        onAccepted: view.store.setDestination(selectedFolder)
    }
    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("CD Ripper")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
}
