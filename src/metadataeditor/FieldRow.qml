import QtQuick
import QtQuick.Controls
import QtQuick.Layouts

// A value with its name, and at its right what the chosen release says of it; below it where there is no room.
GridLayout {
    id: root

    required property string label
    property bool isNarrow: false
    default property alias fields: fieldRow.data
    property alias notes: noteRow.data
    property alias hasNotes: noteRow.visible

    function fit() {
        isNarrow = width < 400
    }
    // Later, since notes that come and go while the rows are being laid out leave them on top of each other.
    onWidthChanged: Qt.callLater(fit) // qmllint disable

    columns: isNarrow ? 2 : 3
    columnSpacing: 8
    rowSpacing: 4
    Layout.fillWidth: true
    // Or it would never get narrow.
    Layout.minimumWidth: 0

    Label {
        text: root.label
        elide: Text.ElideRight
        Layout.preferredWidth: 90
    }
    RowLayout {
        id: fieldRow
        spacing: 8
        Layout.fillWidth: true
    }
    RowLayout {
        id: noteRow
        spacing: 8
        Layout.column: root.isNarrow ? 1 : 2
        Layout.row: root.isNarrow ? 1 : 0
        Layout.alignment: Qt.AlignRight
    }
}
