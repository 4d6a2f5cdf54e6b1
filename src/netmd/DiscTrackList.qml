pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import Orvane.NetMD
import Orvane.Ui

// The disc's tracks. They are dragged by their number, or moved with Alt and an arrow key.
TableList {
    id: root

    required property NetMDStore store
    required property MiniDiscScreen screen
    signal renameRequested(track: int)
    signal groupRequested(track: int)

    // While a track is dragged: its row, and the row that it would take.
    property int draggedRow: -1
    property int dropRow: -1

    function move(row: int, target: int) {
        if (target >= 0 && target < count && target !== row && screen.moveTrack(row + 1, target + 1))
            currentIndex = target
    }

    columns: [{ title: qsTr("Nr."), width: 44 }, { title: qsTr("Titel") },
        { title: qsTr("Gruppe"), width: 150, hidden: !screen.hasGroups }, { title: qsTr("Format"), width: 80 },
        { title: qsTr("Dauer"), width: 60, alignRight: true }]
    model: screen.tracks
    Accessible.role: Accessible.List
    Accessible.name: qsTr("Tracks")

    delegate: TableRow {
        id: row

        required property int number
        required property string title
        required property real durationSeconds
        required property string format
        required property string groupName

        opacity: root.draggedRow === index ? 0.5 : 1
        onActivated: if (root.store.canEdit) root.renameRequested(number)
        onMenuRequested: menu.popup()
        Keys.onDeletePressed: root.screen.askForDeletion(number)
        Keys.onPressed: event => {
            const step = event.key === Qt.Key_Up ? -1 : event.key === Qt.Key_Down ? 1 : 0
            if (step !== 0 && event.modifiers & Qt.AltModifier) {
                event.accepted = true
                root.move(index, index + step)
            }
        }

        Item {
            implicitHeight: numberLabel.implicitHeight

            Symbol {
                visible: grip.containsMouse && root.store.canEdit
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                name: "line.3.horizontal"
                size: 14
                color: Theme.secondaryText
            }
            NumberLabel {
                id: numberLabel
                text: row.number
                color: Theme.secondaryText
            }
            MouseArea {
                id: grip

                anchors { fill: parent; topMargin: -8; bottomMargin: -8; leftMargin: -8 }
                enabled: root.store.canEdit
                hoverEnabled: true
                preventStealing: true
                cursorShape: pressed ? Qt.ClosedHandCursor : Qt.OpenHandCursor
                onPressed: {
                    row.select()
                    root.draggedRow = root.dropRow = row.index
                }
                onPositionChanged: mouse => {
                    if (!pressed)
                        return
                    const place = mapToItem(root.contentItem, mouse.x, mouse.y)
                    root.dropRow = Math.max(0, Math.min(root.count - 1, Math.floor(place.y / row.height)))
                    root.positionViewAtIndex(root.dropRow, ListView.Contain)
                }
                onReleased: {
                    const target = root.dropRow
                    root.draggedRow = root.dropRow = -1
                    root.move(row.index, target)
                }
                onCanceled: root.draggedRow = root.dropRow = -1
            }
        }
        Label { text: row.title }
        Label { text: row.groupName; color: Theme.secondaryText }
        Label { text: row.format; color: Theme.secondaryText }
        NumberLabel { text: Formats.duration(row.durationSeconds); color: Theme.secondaryText }

        // Where the dragged track would go.
        Rectangle {
            parent: row
            visible: root.dropRow === row.index && root.draggedRow !== row.index
            y: root.dropRow > root.draggedRow ? row.height - 1 : -1
            width: row.width
            height: 2
            color: Theme.accent
        }
    }

    Menu {
        id: menu

        readonly property int track: root.currentIndex + 1

        MenuItem {
            text: qsTr("Umbenennen …")
            enabled: root.store.canEdit
            onTriggered: root.renameRequested(menu.track)
        }
        MenuItem {
            text: qsTr("Nach oben")
            enabled: root.store.canEdit && menu.track > 1
            onTriggered: root.move(menu.track - 1, menu.track - 2)
        }
        MenuItem {
            text: qsTr("Nach unten")
            enabled: root.store.canEdit && menu.track < root.count
            onTriggered: root.move(menu.track - 1, menu.track)
        }
        MenuSeparator { }
        MenuItem {
            text: qsTr("Gruppieren …")
            enabled: root.store.canEdit
            onTriggered: root.groupRequested(menu.track)
        }
        MenuItem {
            text: qsTr("Gruppe auflösen")
            enabled: root.store.canEdit && root.screen.groupName(menu.track) !== ""
            onTriggered: root.store.groupTracks(
                root.screen.firstInGroup(menu.track), root.screen.lastInGroup(menu.track), "")
        }
        MenuSeparator { }
        MenuItem {
            text: qsTr("Track löschen …")
            palette.buttonText: Theme.error
            enabled: root.store.canEdit
            onTriggered: root.screen.askForDeletion(menu.track)
        }
    }
}
