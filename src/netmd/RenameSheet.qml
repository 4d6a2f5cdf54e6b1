import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.NetMD
import Orvane.Ui

// Another title for a track, or for the disc.
Sheet {
    id: root

    required property MiniDiscScreen screen
    property int track

    function edit(track: int) {
        root.track = track
        field.text = screen.titleToEdit(track)
        open()
        field.forceActiveFocus()
        field.selectAll()
    }

    title: track > 0 ? qsTr("Track %1 umbenennen").arg(track) : qsTr("Disc umbenennen")
    buttons: [
        Button { text: qsTr("Abbrechen"); onClicked: root.reject() },
        Button {
            text: qsTr("Umbenennen")
            highlighted: true
            enabled: root.screen.store.canEdit
            onClicked: {
                root.close()
                root.screen.rename(root.track, field.text)
            }
        }
    ]

    TextField {
        id: field
        Accessible.name: qsTr("Titel")
        Layout.fillWidth: true
    }
    Label {
        text: qsTr("NetMD-Geräte zeigen keine Umlaute: Aus „ü“ wird „ue“.")
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
    BusyDiscNote {
        store: root.screen.store
    }
}
