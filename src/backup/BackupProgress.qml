import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// How much of the disc has been read.
ColumnLayout {
    id: root

    required property AudioCDBackupStore store
    readonly property audioCDBackupProgress progress: store.progress
    readonly property bool isVerifying: store.isCreatingBackup && progress.processedSectors > 0
                                        && progress.processedSectors === progress.totalSectors

    spacing: Theme.medium

    ProgressBar {
        value: root.progress.totalSectors > 0 ? root.progress.processedSectors / root.progress.totalSectors : 0
        indeterminate: root.isVerifying
        Accessible.name: qsTr("Fortschritt des Backups")
        Layout.fillWidth: true
    }
    Label {
        visible: root.isVerifying
        text: qsTr("Die geschriebene BIN-Datei wird verifiziert …")
        font.pixelSize: Theme.callout
    }
    DetailTable {
        rows: [
            [qsTr("Sektoren"), root.progress.processedSectors + " / " + root.progress.totalSectors],
            [qsTr("Datenmenge"), root.progress.dataSize],
            [qsTr("Aktuelle LBA"), root.progress.currentLBA],
            [qsTr("Vergangene Zeit"), root.progress.elapsedTime]
        ]
    }
}
