// The screens reach "view" from within their components, which a Loader can't do with bound ones.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Collection
import Orvane.Library
import Orvane.Ui

// The collection as a table or as covers, beside all that is known of the selected disc.
ColumnLayout {
    id: view

    required property DiscLibraryStore store
    // 0 for the table, 1 for the covers.
    property alias layout: layouts.currentIndex

    spacing: 0

    PageHeader {
        title: qsTr("Sammlung")

        TabBar {
            id: layouts

            Accessible.name: qsTr("Ansicht")
            ToolTip.text: qsTr("Sammlungsansicht wählen")

            TabButton {
                text: qsTr("Liste")
                icon.source: Symbols.url("list.bullet")
                display: AbstractButton.IconOnly
            }
            TabButton {
                text: qsTr("Cover")
                icon.source: Symbols.url("square.grid.2x2")
                display: AbstractButton.IconOnly
            }
        }
        ToolButton {
            text: qsTr("MiniDisc anlegen")
            icon.source: Symbols.url("plus")
            display: AbstractButton.IconOnly
            onClicked: view.store.newDisc()
        }
        ToolButton {
            text: qsTr("Bearbeiten")
            icon.source: Symbols.url("pencil")
            display: AbstractButton.IconOnly
            enabled: view.store.hasSelectedDisc
            ToolTip.text: qsTr("Ausgewählte MiniDisc bearbeiten")
            onClicked: view.store.editSelectedDisc()
        }
        ToolButton {
            text: qsTr("Label erstellen")
            icon.source: Symbols.url("tag")
            display: AbstractButton.IconOnly
            enabled: view.store.hasSelectedDisc
            ToolTip.text: qsTr("Label für die ausgewählte MiniDisc erstellen")
            onClicked: view.store.requestLabelsForSelectedDisc()
        }
        ToolButton {
            text: qsTr("Aus Sammlung entfernen")
            icon.source: Symbols.url("trash")
            display: AbstractButton.IconOnly
            enabled: view.store.hasSelectedDisc
            onClicked: view.store.askForRemovalOfSelectedDisc()
        }
        SearchField {
            id: search

            implicitWidth: 250
            placeholderText: qsTr("Sammlung durchsuchen")
            text: view.store.searchText
            onTextChanged: {
                if (text !== view.store.searchText)
                    view.store.searchText = text
            }
        }
    }
    SplitView {
        id: panes

        Layout.fillWidth: true
        Layout.fillHeight: true

        Loader {
            SplitView.fillWidth: true
            SplitView.minimumWidth: Math.min(520, panes.width - 300)
            sourceComponent: view.store.discs.count === 0 ? nothing : view.layout === 1 ? grid : table
        }
        DiscDetailView {
            store: view.store
            SplitView.minimumWidth: 300
            SplitView.preferredWidth: 360
            SplitView.maximumWidth: Math.max(300, Math.min(440, panes.width - 520))
        }
    }

    Component {
        id: table

        DiscTable {
            store: view.store
        }
    }
    Component {
        id: grid

        DiscGrid {
            store: view.store
        }
    }
    Component {
        id: nothing

        EmptyState {
            symbol: "opticaldisc"
            title: qsTr("Keine MiniDiscs")
            text: view.store.searchText === "" ? qsTr("Lege deine erste MiniDisc manuell an.")
                                               : qsTr("Für diese Suche wurde nichts gefunden.")

            Button {
                visible: view.store.searchText === ""
                text: qsTr("MiniDisc anlegen")
                highlighted: true
                onClicked: view.store.newDisc()
            }
        }
    }

    Loader {
        active: view.store.isEditing
        sourceComponent: DiscEditorView {
            store: view.store
        }
    }
    Alert {
        shown: view.store.removalQuestion !== ""
        title: qsTr("Aus Sammlung entfernen?")
        text: view.store.removalQuestion
        onDismissed: view.store.cancelDeletion()

        AlertButton {
            text: qsTr("Aus Sammlung entfernen")
            role: AlertButton.Destructive
            onTriggered: view.store.confirmDeletion()
        }
        AlertButton {
            text: qsTr("Abbrechen")
            role: AlertButton.Cancel
        }
    }
    Shortcut {
        sequences: [StandardKey.Find]
        onActivated: search.forceActiveFocus(Qt.ShortcutFocusReason)
    }
    Shortcut {
        sequences: [StandardKey.New]
        onActivated: view.store.newDisc()
    }
}
