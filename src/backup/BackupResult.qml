import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// The backup that has just been made.
ColumnLayout {
    id: root

    required property AudioCDBackupStore store
    readonly property audioCDBackupResult result: store.result

    spacing: Theme.medium

    RowLayout {
        spacing: Theme.small

        Symbol {
            name: "checkmark.seal.fill"
            color: Theme.success
        }
        Label {
            text: qsTr("Verifiziert")
            font { pixelSize: Theme.headline; weight: Font.DemiBold }
        }
    }
    DetailTable {
        rows: [
            [qsTr("Disc"), root.result.artist + " – " + root.result.album],
            [qsTr("Tracks"), root.result.trackCount],
            [qsTr("Größe"), root.result.size],
            [qsTr("SHA-256"), root.result.sha256],
            [qsTr("Zielordner"), root.result.folderPath]
        ]
    }
    RowLayout {
        spacing: 8

        Button {
            text: qsTr("Im Dateimanager zeigen")
            onClicked: root.store.revealBackup()
        }
        Button {
            text: qsTr("CD auswerfen")
            enabled: root.store.canEject
            onClicked: root.store.ejectDisc()
        }
    }
}
