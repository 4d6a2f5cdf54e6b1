import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui

// "Track 3 von 12"
FieldRow {
    id: root

    required property string number
    required property string total
    signal numberEdited(text: string)
    signal totalEdited(text: string)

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
        Layout.preferredWidth: 76
    }
    Item {
        Layout.fillWidth: true
    }
}
