import QtQuick
import QtQuick.Controls
import Orvane.Collection
import Orvane.Ui

FocusScope {
    id: row

    required property TableList table
    required property var modeNames
    required property var model
    required property int index
    required property string number
    required property string title
    required property string artist
    required property string seconds
    required property int mode
    required property string group

    function editTitle() {
        titleField.forceActiveFocus(Qt.TabFocusReason)
    }

    function moveTo(place: int) {
        (table.model as TrackDraftModel).move(index, Math.max(0, Math.min(table.count - 1, place)))
        table.positionViewAtIndex(index, ListView.Contain)
    }

    width: table.width - table.leftMargin - table.rightMargin
    implicitHeight: 40
    z: drag.active ? 1 : 0
    onIndexChanged: TabOrder.follow(row)
    Component.onCompleted: TabOrder.follow(row)
    onActiveFocusChanged: {
        if (activeFocus)
            table.currentIndex = index
    }
    Keys.onPressed: event => {
        const steps = { [Qt.Key_Up]: -1, [Qt.Key_Down]: 1 }
        event.accepted = (event.modifiers & Qt.AltModifier) !== 0 && event.key in steps
        if (event.accepted)
            moveTo(index + steps[event.key])
    }

    Rectangle {
        anchors.fill: parent
        radius: 6
        color: row.ListView.isCurrentItem ? Theme.selection
             : row.index % 2 ? Qt.alpha("white", 0.03) : "transparent"
    }
    TapHandler {
        onTapped: row.table.currentIndex = row.index
    }
    Row {
        id: cells

        readonly property var widths: row.table.columnWidths

        x: row.table.rowPadding
        height: parent.height
        spacing: row.table.columnSpacing

        Item {
            width: cells.widths[0]
            height: parent.height

            Symbol {
                anchors.centerIn: parent
                name: "line.3.horizontal"
                color: grip.hovered || drag.active ? Theme.text : Theme.tertiaryText
            }
            HoverHandler {
                id: grip
                cursorShape: drag.active ? Qt.ClosedHandCursor : Qt.OpenHandCursor
            }
            DragHandler {
                id: drag
                target: null
                onActiveChanged: row.table.currentIndex = row.index
                onCentroidChanged: {
                    if (active)
                        row.moveTo(Math.floor(row.mapToItem(row.table.contentItem, 0, row.mapFromItem(null, 0, centroid.scenePosition.y).y).y / row.height))
                }
            }
        }
        NumberLabel {
            text: row.number
            width: cells.widths[1]
            anchors.verticalCenter: parent.verticalCenter
        }
        TextField {
            id: titleField
            width: cells.widths[2]
            anchors.verticalCenter: parent.verticalCenter
            placeholderText: qsTr("Tracktitel")
            text: row.title
            onTextEdited: row.model.title = text
        }
        TextField {
            width: cells.widths[3]
            anchors.verticalCenter: parent.verticalCenter
            placeholderText: qsTr("Interpret")
            text: row.artist
            onTextEdited: row.model.artist = text
        }
        TextField {
            // What is shown again when no length comes of the typing.
            property string lastSeconds

            function showSeconds() {
                text = Qt.binding(() => row.seconds)
                lastSeconds = text
            }

            width: cells.widths[4]
            anchors.verticalCenter: parent.verticalCenter
            placeholderText: qsTr("Sekunden")
            Component.onCompleted: showSeconds()
            onActiveFocusChanged: {
                if (activeFocus)
                    selectAll()
            }
            // Each key counts, or quitting would not ask about a length that is being typed.
            onTextEdited: {
                const typed = text
                text = typed
                row.model.seconds = lastSeconds
                row.model.seconds = typed
            }
            onEditingFinished: showSeconds()
        }
        ComboBox {
            width: cells.widths[5]
            anchors.verticalCenter: parent.verticalCenter
            model: row.modeNames
            currentIndex: row.mode
            Accessible.name: qsTr("Modus")
            onActivated: place => row.model.mode = place
        }
        TextField {
            width: cells.widths[6]
            anchors.verticalCenter: parent.verticalCenter
            placeholderText: qsTr("Gruppe")
            text: row.group
            onTextEdited: row.model.group = text
        }
    }
}
