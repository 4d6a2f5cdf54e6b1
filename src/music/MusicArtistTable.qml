pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Music
import Orvane.Ui

TableList {
    id: table

    required property MusicLibraryStore store

    columns: [{ title: qsTr("Künstler") }, { title: qsTr("Alben"), width: 70, alignRight: true },
              { title: qsTr("Titel"), width: 70, alignRight: true }]
    model: store.artists
    Accessible.role: Accessible.Table
    Accessible.name: qsTr("Künstler")

    // There is nothing to select.
    delegate: TableRow {
        id: row

        required property string name
        required property string albumCount
        required property string trackCount

        highlighted: false

        Label { text: row.name; elide: Text.ElideRight }
        NumberLabel { text: row.albumCount; color: Theme.secondaryText }
        NumberLabel { text: row.trackCount; color: Theme.secondaryText }
    }
}
