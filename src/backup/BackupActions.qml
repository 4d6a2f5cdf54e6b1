import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// Starts and cancels the backup, and says what keeps it from starting. Always in view, however long the page is.
Rectangle {
    id: root

    required property AudioCDBackupStore store

    implicitHeight: row.implicitHeight + 2 * Theme.medium
    color: Theme.sidebar

    RowLayout {
        id: row

        anchors {
            fill: parent
            leftMargin: Theme.page
            rightMargin: Theme.page
            topMargin: Theme.medium
            bottomMargin: Theme.medium
        }
        spacing: Theme.medium

        StatusLine {
            opacity: text === "" ? 0 : 1
            text: root.store.backupAvailabilityReason
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("CD auswerfen")
            enabled: root.store.canEject
            onClicked: root.store.ejectDisc()
        }
        Button {
            text: root.store.isCreatingBackup ? qsTr("Abbrechen") : qsTr("Backup erstellen")
            highlighted: true
            enabled: root.store.isCreatingBackup || root.store.canCreateBackup
            ToolTip.text: root.store.isCreatingBackup ? "" : qsTr("Audio-CD als BIN/CUE sichern")
            onClicked: root.store.isCreatingBackup ? root.store.cancelBackup() : root.store.createBackup()
            // With this, the second click of a hasty double click is none: it would cancel what the first began.
            onDoubleClicked: { }
        }
    }
}
