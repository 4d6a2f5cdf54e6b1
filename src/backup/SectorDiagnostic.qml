pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// The drive, and whether it reads the same twice.
ColumnLayout {
    id: root

    required property AudioCDBackupStore store
    readonly property nativeOpticalDrive drive: store.disc.drive
    readonly property nativeCDSectorDiagnostic diagnostic: store.diagnostic

    function orDash(text): string { return text.trim() || "–" }

    spacing: Theme.medium

    RowLayout {
        spacing: Theme.small

        Symbol {
            name: root.drive.displayName === "" ? "exclamationmark.triangle" : "opticaldiscdrive"
            color: driveLabel.color
        }
        Label {
            id: driveLabel
            text: root.drive.displayName || qsTr("Kein natives optisches Laufwerk verfügbar")
            color: root.drive.displayName === "" ? Theme.secondaryText : Theme.text
            font.weight: Font.DemiBold
            elide: Text.ElideRight
            Layout.fillWidth: true
        }
    }
    DetailTable {
        visible: root.drive.displayName !== ""
        rows: [
            [qsTr("Hersteller"), root.orDash(root.drive.vendor)],
            [qsTr("Produkt"), root.orDash(root.drive.product)],
            [qsTr("Revision"), root.orDash(root.drive.revision)]
        ]
    }
    Label {
        visible: root.drive.displayName !== ""
        text: root.drive.isMMCCompatible ? qsTr("MMC-kompatibles optisches Gerät erkannt")
                                         : qsTr("Gerät ist nicht als MMC-kompatibel ausgewiesen")
        color: root.drive.isMMCCompatible ? Theme.secondaryText : Theme.warning
        font.pixelSize: Theme.caption
    }

    ColumnLayout {
        visible: root.diagnostic.trackNumber > 0
        spacing: Theme.medium

        StatusLine {
            kind: root.diagnostic.isBlockBReproducible ? "success" : "error"
            text: root.diagnostic.isBlockBReproducible ? qsTr("Native CDDA-Sektorprüfung erfolgreich")
                                                       : qsTr("Native CDDA-Sektorprüfung fehlgeschlagen")
            Layout.fillWidth: true
        }
        DetailTable {
            rows: [
                [qsTr("Audio-Track"), root.diagnostic.trackNumber],
                [qsTr("First Track"), root.diagnostic.firstTrack],
                [qsTr("Last Track"), root.diagnostic.lastTrack],
                [qsTr("Tracks"), root.diagnostic.trackCount],
                [qsTr("Track 1 Start-LBA"), root.diagnostic.blockA.startLBA],
                [qsTr("TOC Lead-Out LBA"), root.diagnostic.leadOutLBA],
                [qsTr("Reproduzierbarkeit"),
                 root.diagnostic.isBlockBReproducible ? qsTr("Bestätigt") : qsTr("Fehlgeschlagen")]
            ]
        }
        SectorBlock {
            title: "Block A"
            block: root.diagnostic.blockA
        }
        SectorBlock {
            title: "Block B"
            block: root.diagnostic.blockB
        }
        ColumnLayout {
            spacing: 3

            Label {
                text: "Repeat Block B"
                font { pixelSize: Theme.callout; weight: Font.DemiBold }
            }
            SelectableLabel {
                text: root.diagnostic.blockBRepeatSHA256
                font { family: "monospace"; pixelSize: Theme.caption }
                Layout.fillWidth: true
            }
        }
        ToolButton {
            id: tocButton
            text: qsTr("Native TOC")
            icon.source: Symbols.url(checked ? "chevron.down" : "chevron.right")
            checkable: true
        }
        SelectableLabel {
            visible: tocButton.checked
            text: root.diagnostic.tocText
            font { family: "monospace"; pixelSize: Theme.caption }
            Layout.fillWidth: true
        }
    }

    StatusLine {
        visible: text !== ""
        kind: "error"
        text: root.store.diagnosticError
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: Theme.medium

        Button {
            text: qsTr("Native Sektorprüfung")
            icon.source: Symbols.url("waveform.path.ecg.rectangle")
            enabled: root.store.canRunDiagnostic
            ToolTip.text: qsTr("Liest zwei CDDA-Diagnoseblöcke und Block B zur Reproduzierbarkeitsprüfung erneut.")
            onClicked: root.store.runDiagnostic()
        }
        BusyIndicator {
            running: root.store.isRunningDiagnostic
        }
    }
}
