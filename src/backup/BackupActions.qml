import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// Starts and cancels the backup, and says what keeps it from starting.
ColumnLayout {
    id: root

    required property AudioCDBackupStore store

    spacing: Theme.small

    RowLayout {
        spacing: 8

        Button {
            text: root.store.isCreatingBackup ? qsTr("Abbrechen") : qsTr("Backup erstellen")
            highlighted: true
            enabled: root.store.isCreatingBackup || root.store.canCreateBackup
            ToolTip.text: root.store.isCreatingBackup ? "" : qsTr("Audio-CD als BIN/CUE sichern")
            onClicked: root.store.isCreatingBackup ? root.store.cancelBackup() : root.store.createBackup()
            // With this, the second click of a hasty double click is none: it would cancel what the first began.
            onDoubleClicked: { }
        }
        Button {
            text: qsTr("CD auswerfen")
            enabled: root.store.canEject
            onClicked: root.store.ejectDisc()
        }
    }
    StatusLine {
        visible: text !== ""
        text: root.store.backupAvailabilityReason
        Layout.fillWidth: true
    }
}
