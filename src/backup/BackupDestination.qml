import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// Where the backup goes.
ColumnLayout {
    id: root

    required property AudioCDBackupStore store

    spacing: Theme.small

    RowLayout {
        spacing: Theme.medium

        Label {
            text: root.store.destinationPath === "" ? qsTr("Kein Zielordner ausgewählt")
                                                    : root.store.destinationPath
            color: root.store.destinationPath === "" ? Theme.secondaryText : Theme.text
            elide: Text.ElideMiddle
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("Auswählen …")
            enabled: !root.store.isCreatingBackup
            onClicked: folderDialog.open()
        }
    }
    SelectableLabel {
        visible: text !== ""
        text: root.store.backupFolder
        color: Theme.secondaryText
        font { family: "monospace"; pixelSize: Theme.caption }
        Layout.fillWidth: true
    }
    StatusLine {
        visible: root.store.hasBackup
        kind: "warning"
        text: qsTr("Für diese Audio-CD existiert bereits ein Backup.")
        Layout.fillWidth: true
    }

    FolderDialog {
        id: folderDialog
        title: qsTr("Backup-Stammordner auswählen")
        onAccepted: root.store.setDestination(selectedFolder)
    }
}
