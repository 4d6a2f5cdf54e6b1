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

    // "01:02:05"
    function elapsed(seconds: real): string {
        const whole = Math.max(0, Math.floor(seconds))
        return [whole / 3600, whole / 60 % 60, whole % 60]
            .map(part => Math.floor(part).toString().padStart(2, "0")).join(":")
    }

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
            [qsTr("Datenmenge"), Formats.byteCount(root.progress.processedBytes)],
            [qsTr("Aktuelle LBA"), root.progress.currentLBA],
            [qsTr("Vergangene Zeit"), root.elapsed(root.progress.elapsedSeconds)]
        ]
    }
}
