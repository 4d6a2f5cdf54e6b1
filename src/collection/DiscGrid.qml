pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Collection
import Orvane.Library
import Orvane.Ui

GridView {
    id: grid

    required property DiscLibraryStore store
    readonly property real gap: 16
    readonly property real free: width - 2 * Theme.page
    readonly property int columns: Math.max(1, Math.floor((free + gap) / (180 + gap)))
    // A little more room goes between the cards, so that cover and title begin below one another.
    readonly property real cardWidth: {
        const fitting = 190
        const room = cellWidth - gap
        return room > fitting && room < fitting + gap ? fitting : room
    }

    function showSelection() {
        currentIndex = store.discs.row(store.selectedDiscID)
    }

    cellWidth: Math.min(240, (free + gap) / columns - gap) + gap
    cellHeight: 242 + gap
    leftMargin: (width - columns * cellWidth + gap) / 2
    topMargin: Theme.small
    bottomMargin: Theme.page - gap
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    model: store.discs
    Accessible.role: Accessible.List
    Accessible.name: qsTr("MiniDiscs")
    ScrollBar.vertical: ScrollBar {}
    Component.onCompleted: showSelection()
    // At first it has no room to show anything in.
    onHeightChanged: positionViewAtIndex(currentIndex, GridView.Contain)
    onContentHeightChanged: positionViewAtIndex(currentIndex, GridView.Contain)
    Keys.onDeletePressed: store.askForRemovalOfSelectedDisc()

    Connections {
        target: grid.store
        function onSelectedDiscChanged() { grid.showSelection() }
    }
    DiscMenu {
        id: menu
        store: grid.store
    }

    delegate: DiscCardView {
        required property int index

        width: grid.cardWidth
        focus: GridView.isCurrentItem
        isSelected: discID === grid.store.selectedDiscID
        onChosen: {
            grid.currentIndex = index
            forceActiveFocus(Qt.MouseFocusReason)
        }
        onActiveFocusChanged: {
            if (activeFocus)
                grid.store.selectedDiscID = discID
        }
        onActivated: grid.store.editSelectedDisc()
        onMenuRequested: menu.popup()
    }
}
