pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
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
    TableList {
        SplitView.fillWidth: true
        SplitView.minimumWidth: 300
        columns: [{ title: "", width: 36 }, { title: "Titel" }, { title: "Interpret" },
                  { title: "Dauer", width: 60, alignRight: true }]
        currentIndex: 1
        model: root.albums
        delegate: TableRow {
            id: row
            required property var modelData
            onMenuRequested: menu.popup()

            ArtworkView { size: 36 }
            Label { text: row.modelData.title }
            Label { text: row.modelData.artist; color: Theme.secondaryText }
            NumberLabel { text: Formats.duration(row.modelData.seconds); color: Theme.secondaryText }
        }

        Menu {
            id: menu
            MenuItem { text: "Bearbeiten" }
            MenuItem { text: "Label erstellen" }
            MenuSeparator { }
            MenuItem { text: "Aus Sammlung entfernen" }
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
