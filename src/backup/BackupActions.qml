import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// Starts and cancels the backup, and says what would prevent or end it. Always in view, however long the page is.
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
            text: root.store.leavingNotice || root.store.backupAvailabilityReason
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("CD auswerfen")
            enabled: root.store.canEject
            onClicked: root.store.ejectDisc()
        }
        StartButton {
            startText: qsTr("Backup erstellen")
            isRunning: root.store.isCreatingBackup
            canStart: root.store.canCreateBackup
            ToolTip.text: isRunning ? "" : qsTr("Audio-CD als BIN/CUE sichern")
            onStarted: root.store.createBackup()
            onCancelled: root.store.cancelBackup()
        }
    }
}
