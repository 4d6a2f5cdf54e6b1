import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// "Track 3 von 12", and what the release says of it at the right.
RowLayout {
    id: root

    required property string label
    required property string number
    required property string total
    default property alias notes: noteRow.data
    signal numberEdited(text: string)
    signal totalEdited(text: string)

    spacing: 8
    Layout.fillWidth: true

    Label {
        text: root.label
        Layout.preferredWidth: 90
    }
    TextField {
        text: root.number
        placeholderText: qsTr("Nr.")
        Accessible.name: root.label + ", " + placeholderText
        onTextEdited: root.numberEdited(text)
        Layout.preferredWidth: 60
    }
    Label {
        text: qsTr("von")
        color: Theme.secondaryText
    }
    TextField {
        text: root.total
        placeholderText: qsTr("Gesamt")
        Accessible.name: root.label + ", " + placeholderText
        onTextEdited: root.totalEdited(text)
        Layout.preferredWidth: 60
    }
    Item {
        Layout.fillWidth: true
    }
    RowLayout {
        id: noteRow
        spacing: 8
    }
}
