import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Ui
import Orvane.Workflow

// Whether everything is there that the chosen steps need.
ColumnLayout {
    id: root

    required property AudioCDWorkflowScreen screen
    readonly property AudioCDWorkflowStore store: screen.store

    spacing: 10

    FactRow {
        title: qsTr("Audio-CD")
        fact: root.screen.disc
        Layout.fillWidth: true
    }
    RowLayout {
        visible: root.screen.driveProblem !== ""
        spacing: Theme.medium

        StatusLine {
            text: root.screen.driveProblem
            kind: "warning"
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("Erneut versuchen")
            enabled: !root.store.isRunning
            onClicked: root.screen.readDiscAgain()
        }
    }
    FactRow {
        visible: root.store.includesBackup
        title: qsTr("CD-Backup")
        fact: root.screen.backup
        Layout.fillWidth: true
    }
    FolderRow {
        visible: root.store.includesBackup
        enabled: !root.store.isRunning
        title: qsTr("Backup-Ziel")
        path: root.screen.backupDestination
        onChosen: folder => root.screen.setBackupDestination(folder)
        Layout.fillWidth: true
    }
    FolderRow {
        visible: root.store.includesRip
        enabled: !root.store.isRunning
        title: qsTr("Rip-Ziel")
        path: root.screen.ripDestination
        onChosen: folder => root.screen.setRipDestination(folder)
        Layout.fillWidth: true
    }
    FactRow {
        visible: root.store.includesTransfer
        title: qsTr("NetMD")
        fact: root.screen.netMD
        Layout.fillWidth: true
    }
}
