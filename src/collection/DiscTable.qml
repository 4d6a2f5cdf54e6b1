pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Collection
import Orvane.Library
import Orvane.Ui

TableList {
    id: table

    required property DiscLibraryStore store
    // The detail pane tells the rest as well.
    readonly property bool isNarrow: width < 560
    readonly property bool hidesAlbum: width < 720

    function showSelection() {
        // Rows that have just been added must have their places, or the view goes to the wrong one.
        forceLayout()
        currentIndex = store.discs.row(store.selectedDiscID)
    }

    columns: [{ title: qsTr("MD-Nr."), width: 80 }, { title: qsTr("Titel"), share: 1.6 }, { title: qsTr("Interpret") },
              { title: qsTr("Album"), hidden: hidesAlbum }, { title: qsTr("Modus"), width: 80 },
              { title: qsTr("Tracks"), width: 55, alignRight: true, hidden: isNarrow }]
    model: store.discs
    Accessible.role: Accessible.Table
    Accessible.name: qsTr("MiniDiscs")
    Component.onCompleted: showSelection()
    // At first it has no room to show anything in.
    onHeightChanged: positionViewAtIndex(currentIndex, ListView.Contain)
    Keys.onDeletePressed: store.askForRemovalOfSelectedDisc()

    Connections {
        target: table.store
        function onSelectedDiscChanged() { table.showSelection() }
    }
    DiscMenu {
        id: menu
        store: table.store
    }

    delegate: TableRow {
        id: row

        required property string discID
        required property string mdNumber
        required property string title
        required property string artist
        required property string album
        required property string mode
        required property int trackCount

        highlighted: discID === table.store.selectedDiscID
        // By click and by arrow key alike.
        onActiveFocusChanged: {
            if (activeFocus)
                table.store.selectedDiscID = discID
        }
        onActivated: table.store.editSelectedDisc()
        onMenuRequested: menu.popup()

        NumberLabel { text: row.mdNumber }
        Label { text: row.title; elide: Text.ElideRight }
        Label { text: row.artist; elide: Text.ElideRight; color: Theme.secondaryText }
        Label { text: row.album; elide: Text.ElideRight; color: Theme.secondaryText }
        Label { text: row.mode; elide: Text.ElideRight; color: Theme.secondaryText }
        NumberLabel { text: String(row.trackCount); color: Theme.secondaryText }
    }
}
