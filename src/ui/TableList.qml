pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls

// A list with columns. A column without a width shares the free space with the others like it, and takes twice as
// much with `share: 2`; one with `hidden: true` takes no room, and one with `alignRight: true` holds figures that are
// to stand below one another.
//   TableList {
//       columns: [{ title: qsTr("Nr."), width: 38 }, { title: qsTr("Titel") },
//                 { title: qsTr("Dauer"), width: 70, alignRight: true }]
//       model: store.tracks
//       delegate: TableRow {
//           required property string title …
//           NumberLabel { text: row.number }     one item for each column
//           Label { text: row.title }
//           NumberLabel { text: Formats.duration(row.seconds) }
//       }
//   }
ListView {
    id: root

    required property var columns
    readonly property real columnSpacing: Theme.medium
    readonly property real rowPadding: 10
    readonly property var columnWidths: {
        const shown = columns.filter(column => !column.hidden)
        const free = width - leftMargin - rightMargin - 2 * rowPadding - columnSpacing * (shown.length - 1)
        const taken = shown.reduce((sum, column) => sum + (column.width ?? 0), 0)
        const shares = shown.reduce((sum, column) => sum + (column.width ? 0 : column.share ?? 1), 0)
        return columns.map(column => column.width || Math.max(0, (free - taken) * (column.share ?? 1) / shares))
    }

    leftMargin: 8
    rightMargin: 8
    topMargin: 32
    bottomMargin: 8
    // The current row stays clear of the titles.
    highlightRangeMode: ListView.ApplyRange
    preferredHighlightBegin: topMargin
    preferredHighlightEnd: height - bottomMargin
    highlightMoveDuration: 0
    clip: true
    activeFocusOnTab: true
    boundsBehavior: Flickable.StopAtBounds
    ScrollBar.vertical: ScrollBar { }

    // Stays above the rows that scroll.
    Rectangle {
        parent: root
        z: 2
        x: root.leftMargin
        width: root.width - root.leftMargin - root.rightMargin
        height: 28
        color: Theme.window

        Row {
            x: root.rowPadding
            spacing: root.columnSpacing
            Repeater {
                model: root.columns
                Label {
                    required property int index
                    required property var modelData

                    visible: !modelData.hidden
                    width: root.columnWidths[index]
                    height: 28
                    text: modelData.title
                    font { pixelSize: Theme.caption; weight: Font.DemiBold }
                    color: Theme.secondaryText
                    horizontalAlignment: modelData.alignRight ? Text.AlignRight : Text.AlignLeft
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
        Rectangle {
            anchors.bottom: parent.bottom
            width: parent.width
            height: 1
            color: Theme.border
        }
    }
}
