pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

GridView {
    id: grid

    required property MusicLibraryStore store
    readonly property real gap: 16
    readonly property real free: width - 2 * Theme.page
    readonly property int columns: Math.max(1, Math.floor((free + gap) / (170 + gap)))
    // Of the album that the menu was opened for.
    property string menuKey

    // Once: the grid is made before it has a width, and in one column it would stay.
    property bool showsSelection: false

    onWidthChanged: {
        if (showsSelection || width <= 0)
            return
        showsSelection = true
        forceLayout()
        currentIndex = store.albums.row(store.selectedAlbumKey)
    }

    cellWidth: Math.min(220, (free + gap) / columns - gap) + gap
    cellHeight: 236 + gap
    leftMargin: (width - columns * cellWidth + gap) / 2
    topMargin: Theme.small
    bottomMargin: Theme.page - gap
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    model: store.albums
    Accessible.role: Accessible.List
    Accessible.name: qsTr("Alben")
    ScrollBar.vertical: ScrollBar {}

    Menu {
        id: menu

        MenuItem {
            text: qsTr("In Studio abspielen")
            icon.source: Symbols.url("play.fill")
            onTriggered: grid.store.playAlbumInStudio(grid.menuKey)
        }
        MenuSeparator { }
        MenuItem {
            text: qsTr("Metadaten bearbeiten")
            icon.source: Symbols.url("tag")
            onTriggered: grid.store.editAlbumMetadata(grid.menuKey)
        }
        MenuItem {
            text: qsTr("Auf MiniDisc übertragen")
            icon.source: Symbols.url("arrow.right.circle")
            onTriggered: grid.store.transferAlbum(grid.menuKey)
        }
    }

    delegate: Card {
        id: album

        required property int index
        required property string key
        required property string title
        required property string artist
        required property string details
        required property string artwork

        width: grid.cellWidth - grid.gap
        height: grid.cellHeight - grid.gap
        focus: GridView.isCurrentItem
        isSelected: key === grid.store.selectedAlbumKey
        Accessible.name: title + ", " + artist + ", " + details
        onChosen: {
            grid.currentIndex = index
            forceActiveFocus(Qt.MouseFocusReason)
            grid.store.selectAlbum(key)
        }
        // The arrow keys lead here.
        onActiveFocusChanged: {
            if (activeFocus && !isSelected)
                grid.store.selectAlbum(key)
        }
        onActivated: grid.store.showAlbum(key)
        onMenuRequested: {
            grid.menuKey = key
            menu.popup()
        }

        contentItem: ColumnLayout {
            spacing: 4

            ArtworkView {
                source: album.artwork
                size: 150
                Layout.alignment: Qt.AlignHCenter
                Layout.bottomMargin: 4
            }
            Label {
                text: album.title
                elide: Text.ElideRight
                font.weight: Font.DemiBold
                Layout.fillWidth: true
            }
            Label {
                text: album.artist
                elide: Text.ElideRight
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                Layout.fillWidth: true
            }
            Label {
                text: album.details
                elide: Text.ElideRight
                color: Theme.secondaryText
                font.pixelSize: Theme.smallCaption
                Layout.fillWidth: true
            }
            Item { Layout.fillHeight: true }
        }
    }
}
