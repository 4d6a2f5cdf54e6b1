pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// Values with their names, to be read and copied: DetailTable { rows: [[qsTr("Tracks"), 12], …] }
// A row without a value is left out.
Column {
    id: root

    required property var rows
    property int fontSize: Theme.callout

    spacing: 6
    Layout.fillWidth: true

    Repeater {
        // Not the rows themselves: each change of a value would make all texts anew and lose what is selected.
        model: root.rows.length
        Row {
            id: row

            required property int index
            readonly property string name: root.rows[index]?.[0] ?? ""

            visible: value.text !== ""
            spacing: Theme.medium

            // The same everywhere, so that tables below one another line up.
            Label {
                width: 140
                text: row.name
                font.pixelSize: root.fontSize
                color: Theme.secondaryText
                wrapMode: Text.Wrap
            }
            SelectableLabel {
                id: value
                width: Math.max(0, root.width - x)
                text: root.rows[row.index]?.[1] ?? ""
                font.pixelSize: root.fontSize
                Accessible.name: row.name
            }
        }
    }
}
