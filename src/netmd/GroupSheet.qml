import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// Puts neighbouring tracks into a group; the group of the chosen track is offered for change.
Sheet {
    id: root

    required property NetMDStore store
    required property MiniDiscScreen screen

    function edit(track: int) {
        first.value = screen.firstInGroup(track)
        last.value = screen.lastInGroup(track)
        field.text = screen.groupName(track)
        open()
        field.forceActiveFocus()
        field.selectAll()
    }

    title: qsTr("Tracks gruppieren")
    buttons: [
        Button { text: qsTr("Abbrechen"); onClicked: root.reject() },
        Button {
            text: qsTr("Gruppieren")
            highlighted: true
            enabled: root.store.canEdit && field.text.trim() !== "" && first.value <= last.value
            onClicked: {
                root.close()
                root.store.groupTracks(first.value, last.value, field.text)
            }
        }
    ]

    TextField {
        id: field
        placeholderText: qsTr("Name der Gruppe")
        Accessible.name: placeholderText
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: Theme.medium

        Label { text: qsTr("Von Track") }
        SpinBox {
            id: first
            from: 1
            to: root.screen.trackCount
            editable: true
            Accessible.name: qsTr("Von Track")
        }
        Label { text: qsTr("bis") }
        SpinBox {
            id: last
            from: 1
            to: root.screen.trackCount
            editable: true
            Accessible.name: qsTr("Bis Track")
        }
    }
    BusyDiscNote {
        store: root.store
    }
}
