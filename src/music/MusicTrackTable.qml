pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.Music
import Orvane.Ui

// The tracks, of which several can be selected.
TableList {
    id: table

    required property MusicLibraryStore store
    // The detail pane tells the rest as well.
    readonly property bool isNarrow: width < 560
    readonly property bool isWide: width > 780

    function chooseRow(row) {
        if (row < 0 || row >= count)
            return
        currentIndex = row
        currentItem.forceActiveFocus(Qt.OtherFocusReason)
        store.tracks.choose(row)
    }

    columns: [{ title: qsTr("Track"), width: 44 }, { title: qsTr("Titel") }, { title: qsTr("Interpret") },
              { title: qsTr("Album"), hidden: isNarrow }, { title: qsTr("Jahr"), width: 40, hidden: !isWide },
              { title: qsTr("Dauer"), width: 52, alignRight: true },
              { title: qsTr("Codec"), width: 46, hidden: !isWide },
              { title: qsTr("Bitrate"), width: 80, alignRight: true, hidden: !isWide }]
    model: store.tracks
    Accessible.role: Accessible.Table
    Accessible.name: qsTr("Titel")

    Keys.onPressed: event => {
        const page = Math.max(1, Math.floor((height - topMargin) / (currentItem?.height || 32)) - 1)
        const targets = { [Qt.Key_Up]: currentIndex - 1, [Qt.Key_Down]: currentIndex + 1, [Qt.Key_Home]: 0,
                          [Qt.Key_End]: count - 1, [Qt.Key_PageUp]: Math.max(0, currentIndex - page),
                          [Qt.Key_PageDown]: Math.min(count - 1, currentIndex + page) }
        event.accepted = event.key in targets || event.matches(StandardKey.SelectAll)
        if (event.key in targets)
            chooseRow(targets[event.key])
        else if (event.accepted)
            store.tracks.selectAll()
    }

    Menu {
        id: menu

        MenuItem {
            text: qsTr("In Studio abspielen")
            icon.source: Symbols.url("play.fill")
            onTriggered: table.store.playSelectedTracksInStudio()
        }
        MenuSeparator { }
        MenuItem {
            text: qsTr("Auf MiniDisc übertragen")
            icon.source: Symbols.url("arrow.right.circle")
            onTriggered: table.store.transferSelectedTracks()
        }
    }

    delegate: TableRow {
        id: row

        required property string position
        required property string title
        required property string artist
        required property string album
        required property string year
        required property string duration
        required property string codec
        required property string bitrate
        required property bool isSelected

        highlighted: isSelected
        onPressed: table.store.tracks.choose(index)
        onMenuRequested: {
            if (!isSelected)
                table.store.tracks.choose(index)
            menu.popup()
        }

        NumberLabel { text: row.position; color: Theme.secondaryText }
        Label { text: row.title; elide: Text.ElideRight }
        Label { text: row.artist; elide: Text.ElideRight; color: Theme.secondaryText }
        Label { text: row.album; elide: Text.ElideRight; color: Theme.secondaryText }
        Label { text: row.year; color: Theme.secondaryText }
        NumberLabel { text: row.duration; color: Theme.secondaryText }
        Label { text: row.codec; elide: Text.ElideRight; color: Theme.secondaryText }
        NumberLabel { text: row.bitrate; color: Theme.secondaryText }
    }
}
