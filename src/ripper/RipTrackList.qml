pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ripper
import Orvane.Ui

// The disc's tracks. The space bar chooses one or leaves it out.
ColumnLayout {
    id: root

    required property CDRipperStore store
    readonly property RipTrackModel tracks: store.tracks

    spacing: Theme.small

    RowLayout {
        Layout.leftMargin: Theme.page - 6
        Layout.rightMargin: Theme.page

        CheckBox {
            text: qsTr("Alle Tracks")
            enabled: !root.store.isRipping
            checked: root.tracks.count > 0 && root.tracks.selectedCount === root.tracks.count
            onToggled: {
                root.tracks.selectAll(checked)
                checked = Qt.binding(
                    () => root.tracks.count > 0 && root.tracks.selectedCount === root.tracks.count)
            }
            Layout.fillWidth: true
        }
        Label {
            text: qsTr("Ausgewählt: %1 · %2").arg(root.tracks.selectedCount)
                .arg(Formats.duration(root.tracks.selectedDuration))
            color: Theme.secondaryText
            font.pixelSize: Theme.callout
        }
    }
    TableList {
        id: table

        columns: [{ title: "", width: 24 }, { title: qsTr("Nr."), width: 38 }, { title: qsTr("Titel") },
            { title: qsTr("Interpret") }, { title: qsTr("Dauer"), width: 70, alignRight: true }]
        model: root.tracks
        Accessible.role: Accessible.Table
        Accessible.name: qsTr("Tracks")
        Layout.fillWidth: true
        Layout.fillHeight: true

        delegate: TableRow {
            id: row

            required property int number
            required property string title
            required property string artist
            required property real durationSeconds
            required property bool isSelected

            readonly property bool isBeingRipped: root.store.isRipping && root.store.progress.itemNumber === number

            Keys.onSpacePressed: if (!root.store.isRipping) root.tracks.toggle(number)

            CheckBox {
                enabled: !root.store.isRipping
                checked: row.isSelected
                focusPolicy: Qt.NoFocus
                Accessible.name: qsTr("Track %1 auswählen").arg(row.number)
                onToggled: {
                    root.tracks.toggle(row.number)
                    checked = Qt.binding(() => row.isSelected)
                }
            }
            NumberLabel {
                text: String(row.number).padStart(2, "0")
                color: row.isBeingRipped ? Theme.accent : Theme.secondaryText
            }
            Label {
                text: row.title
                color: row.isBeingRipped ? Theme.accent : Theme.text
                elide: Text.ElideRight
            }
            Label { text: row.artist; color: Theme.secondaryText; elide: Text.ElideRight }
            NumberLabel { text: Formats.duration(row.durationSeconds); color: Theme.secondaryText }
        }
    }
}
