// The screens reach "view" from within their components, which a Loader can't do with bound ones.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

// The music library: tracks, albums or artists beside all that is known of the selected one.
ColumnLayout {
    id: view

    required property MusicScreen screen
    readonly property MusicLibraryStore store: screen.store
    property bool showsSources: false

    spacing: 0

    PageHeader {
        title: qsTr("Musik")

        ToolButton {
            text: qsTr("Musikordner hinzufügen")
            icon.source: Symbols.url("folder.badge.plus")
            display: AbstractButton.IconOnly
            onClicked: folderDialog.open()
        }
        ToolButton {
            text: qsTr("Neu scannen")
            icon.source: Symbols.url("arrow.clockwise")
            display: AbstractButton.IconOnly
            enabled: view.screen.canScan
            ToolTip.text: qsTr("Musikquellen neu scannen")
            onClicked: view.store.startScan()
        }
        ToolButton {
            text: qsTr("Musikbibliothek neu indizieren")
            icon.source: Symbols.url("arrow.triangle.2.circlepath")
            display: AbstractButton.IconOnly
            enabled: view.screen.canScan
            onClicked: rebuildQuestion.shown = true
        }
        ToolButton {
            text: qsTr("Auf MiniDisc übertragen")
            icon.source: Symbols.url("arrow.right.circle")
            display: AbstractButton.IconOnly
            enabled: view.store.tracks.hasSelection
            ToolTip.text: qsTr("Ausgewählte Titel übertragen")
            onClicked: view.store.transferSelectedTracks()
        }
        SearchField {
            id: search

            implicitWidth: 290
            placeholderText: qsTr("Titel, Künstler, Album oder Genre")
            text: view.store.searchText
            onTextChanged: {
                if (text !== view.store.searchText)
                    view.store.searchText = text
            }
            Keys.onDownPressed: lists.forceActiveFocus(Qt.TabFocusReason)
        }
    }
    RowLayout {
        spacing: Theme.medium
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium

        TabBar {
            id: modes

            currentIndex: view.store.browseMode
            Accessible.name: qsTr("Ansicht")
            onCurrentIndexChanged: {
                if (currentIndex !== view.store.browseMode)
                    view.store.browseMode = currentIndex
            }

            Connections {
                target: view.store
                function onListingChanged() { modes.currentIndex = view.store.browseMode }
            }
            // Also leads back from an album's tracks to all.
            TabButton { text: qsTr("Liste"); onClicked: view.store.browseMode = 0 }
            TabButton { text: qsTr("Alben") }
            TabButton { text: qsTr("Künstler") }
        }
        ComboBox {
            visible: view.store.browseMode === 0
            model: view.screen.sortTitles
            currentIndex: view.store.sort
            Accessible.name: qsTr("Sortierung")
            ToolTip.text: qsTr("Titelliste sortieren")
            onActivated: index => view.store.sort = index
        }
        Label {
            text: view.screen.statisticsText
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignRight
            Accessible.name: qsTr("Bibliotheksstatistik: %1").arg(text)
            Layout.fillWidth: true
        }
    }
    MusicSourceBar {
        visible: view.showsSources
        store: view.store
        onAddRequested: folderDialog.open()
        Layout.fillWidth: true
    }
    MusicScanStatus {
        visible: view.store.isScanning
        screen: view.screen
        Layout.fillWidth: true
    }
    StatusLine {
        visible: text !== ""
        text: view.screen.issuesText
        kind: "warning"
        ToolTip.text: view.screen.issueList
        ToolTip.visible: issues.hovered
        ToolTip.delay: 600
        Accessible.description: view.screen.issueList
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.small

        HoverHandler {
            id: issues
        }
    }
    SplitView {
        id: panes

        Layout.fillWidth: true
        Layout.fillHeight: true

        ColumnLayout {
            spacing: 0
            SplitView.fillWidth: true
            SplitView.minimumWidth: Math.min(620, panes.width - 300)

            Loader {
                id: lists

                focus: true
                sourceComponent: view.store.isEmpty ? nothing : [tracks, albums, artists][view.store.browseMode]
                Layout.fillWidth: true
                Layout.fillHeight: true
            }
            Divider {
                visible: view.store.canLoadMore
            }
            Button {
                visible: view.store.canLoadMore
                text: qsTr("Weitere Ergebnisse laden")
                onClicked: view.store.loadMore()
                Layout.alignment: Qt.AlignHCenter
                Layout.margins: 8
            }
        }
        Loader {
            sourceComponent: view.store.browseMode === 1 ? albumPane : trackPane
            SplitView.minimumWidth: 300
            SplitView.preferredWidth: 360
            SplitView.maximumWidth: Math.max(300, Math.min(460, panes.width - 620))
        }
    }

    Component {
        id: tracks
        MusicTrackTable { store: view.store }
    }
    Component {
        id: albums
        MusicAlbumGrid { store: view.store }
    }
    Component {
        id: artists
        MusicArtistTable { store: view.store }
    }
    Component {
        id: nothing

        EmptyState {
            symbol: "music.note"
            title: qsTr("Keine Titel")
            text: view.screen.emptyText

            Button {
                visible: view.store.sources.count === 0
                text: qsTr("Musikordner hinzufügen")
                highlighted: true
                onClicked: folderDialog.open()
            }
        }
    }
    Component {
        id: albumPane
        MediaAlbumDetailView { screen: view.screen }
    }
    Component {
        id: trackPane
        MediaTrackDetailView { screen: view.screen }
    }

    FolderDialog {
        id: folderDialog
        title: qsTr("Musikordner hinzufügen")
        currentFolder: view.screen.musicFolder
        onAccepted: view.store.addFolder(selectedFolder)
    }
    Alert {
        id: rebuildQuestion

        title: qsTr("Musikbibliothek neu indizieren?")
        text: qsTr("Nur der Medienindex wird neu aufgebaut. Musikdateien und die MiniDisc-Sammlung bleiben unverändert.")
        onDismissed: shown = false

        AlertButton {
            text: qsTr("Neu indizieren")
            role: AlertButton.Destructive
            onTriggered: view.store.rebuildIndex()
        }
        AlertButton {
            text: qsTr("Abbrechen")
            role: AlertButton.Cancel
        }
    }
    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("Musikbibliothek")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
    Shortcut {
        sequences: [StandardKey.Find]
        onActivated: search.forceActiveFocus(Qt.ShortcutFocusReason)
    }
}
