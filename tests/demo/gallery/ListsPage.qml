pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

SplitView {
    id: root

    readonly property var albums: [
        { title: "Kind of Blue", artist: "Miles Davis", seconds: 2744, symbol: "opticaldisc" },
        { title: "Rhythm & Blues <live>", artist: "Verschiedene", seconds: 3912, symbol: "square.stack" },
        { title: "Ein sehr langer Albumtitel, der in keine Spalte der Welt passt und darum gekürzt wird",
          artist: "Das Orchester der vereinigten Kammermusikfreunde", seconds: 4440, symbol: "opticaldisc" },
        { title: "Mix", artist: "", seconds: 59, symbol: "music.note.list" }]

    ListView {
        id: sidebar
        SplitView.preferredWidth: 220
        SplitView.minimumWidth: 190
        leftMargin: 8
        rightMargin: 8
        topMargin: 8
        clip: true
        activeFocusOnTab: true
        model: root.albums
        delegate: ListRow {
            required property var modelData
            text: modelData.title
            icon.source: Symbols.url(modelData.symbol)
        }
    }
    ColumnLayout {
        SplitView.fillWidth: true
        SplitView.minimumWidth: 300
        spacing: 0

        HorizontalHeaderView {
            model: ["Titel", "Interpret", "Länge"]
            Layout.fillWidth: true
            columnWidthProvider: column => column === 2 ? 90 : (width - 90) / 2
        }
        ListView {
            id: table
            Layout.fillWidth: true
            Layout.fillHeight: true
            leftMargin: 8
            rightMargin: 8
            topMargin: 4
            clip: true
            activeFocusOnTab: true
            currentIndex: 1
            model: root.albums
            ScrollBar.vertical: ScrollBar { }
            delegate: ListRow {
                id: row
                required property var modelData
                text: modelData.title
                contentItem: RowLayout {
                    spacing: Theme.medium
                    ArtworkView { size: 36 }
                    Label { text: row.modelData.title; elide: Text.ElideRight; Layout.fillWidth: true; Layout.preferredWidth: 1 }
                    Label {
                        text: row.modelData.artist
                        elide: Text.ElideRight
                        color: Theme.secondaryText
                        Layout.fillWidth: true
                        Layout.preferredWidth: 1
                    }
                    Label { text: Formats.duration(row.modelData.seconds); color: Theme.secondaryText }
                }
            }
        }
    }
    EmptyState {
        SplitView.preferredWidth: 280
        SplitView.minimumWidth: 220
        symbol: "opticaldisc"
        title: "Keine MiniDiscs"
        text: "Lege eine Disc an oder lies sie vom Rekorder ein."
        Button { text: "MiniDisc anlegen"; highlighted: true }
    }
}
