import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Backup
import Orvane.Ui

// The CD in the drive, and its way to an exact image.
ColumnLayout {
    id: view

    required property AudioCDBackupStore store
    readonly property BackupDisc disc: store.disc
    readonly property audioCDBackupInspection inspection: disc.inspection
    readonly property bool isWindowActive: Window.active
    // Whoever was away may have moved a backup.
    onIsWindowActiveChanged: if (isWindowActive) store.checkDestination()
    readonly property bool isCreatingBackup: store.isCreatingBackup
    onIsCreatingBackupChanged: showEnd.start()

    spacing: 0
    Component.onCompleted: store.startMonitoring()
    Component.onDestruction: store?.stopMonitoring()

    component Box: GroupBox {
        Layout.fillWidth: true
    }

    PageHeader {
        title: qsTr("Audio-CD Backup")
        subtitle: view.disc.isKnown ? view.store.statusText : ""

        BusyIndicator {
            running: view.disc.isKnown && view.disc.isReading
        }
        ToolButton {
            text: qsTr("Audio-CD neu einlesen")
            icon.source: Symbols.url("arrow.clockwise")
            display: AbstractButton.IconOnly
            enabled: view.store.canRefresh
            onClicked: view.store.refresh()
        }
        ToolButton {
            text: qsTr("CD auswerfen")
            icon.source: Symbols.url("eject")
            display: AbstractButton.IconOnly
            enabled: view.store.canEject
            onClicked: view.store.ejectDisc()
        }
    }

    // What a backup adds to the page stands at its end.
    Timer {
        id: showEnd
        // Until it has its place.
        interval: 50
        onTriggered: {
            const page = scroller.contentItem as Flickable
            page.contentY = Math.max(0, page.contentHeight - page.height)
        }
    }

    ScrollColumn {
        id: scroller
        visible: view.disc.isKnown
        maximumWidth: 760
        rowSpacing: Theme.large
        Layout.fillWidth: true
        Layout.fillHeight: true

        Box {
            title: qsTr("Audio-CD")
            DetailTable {
                anchors.fill: parent
                fontSize: Theme.body
                rows: [
                    [qsTr("Laufwerk"), view.inspection.driveName],
                    [qsTr("Disc"), view.inspection.artist + " – " + view.inspection.album],
                    [qsTr("Jahr"), view.inspection.year || "–"],
                    [qsTr("Tracks"), view.inspection.trackCount],
                    [qsTr("Dauer"), Formats.duration(view.inspection.seconds)],
                    [qsTr("Disc-ID"), view.inspection.discID],
                    [qsTr("EAN"), view.inspection.barcode]
                ]
            }
        }
        Box {
            title: qsTr("Ziel")
            BackupDestination {
                anchors.fill: parent
                store: view.store
            }
        }
        Box {
            title: qsTr("Native Sektorprüfung")
            SectorDiagnostic {
                anchors.fill: parent
                store: view.store
            }
        }
        Box {
            title: qsTr("Sektorzugriff")
            ColumnLayout {
                readonly property bool isAvailable: view.disc.sourceProblem === ""

                anchors.fill: parent
                spacing: Theme.small

                StatusLine {
                    kind: parent.isAvailable ? "success" : "info"
                    text: parent.isAvailable ? qsTr("Native Audio-CD-Backups sind verfügbar")
                                             : qsTr("Nativer Sektorzugriff ist nicht verfügbar")
                    Layout.fillWidth: true
                }
                Label {
                    text: parent.isAvailable
                        ? qsTr("Nativer CDDA-Sektorzugriff ist verfügbar. Das Backup wird blockweise als BIN/CUE geschrieben und anschließend verifiziert.")
                        : view.disc.sourceProblem
                    color: Theme.secondaryText
                    wrapMode: Text.Wrap
                    Layout.fillWidth: true
                }
                Label {
                    text: qsTr("Backupformat: BIN + CUE + SHA-256 + backup.json · 2352 Bytes pro Audiosektor")
                    color: Theme.secondaryText
                    font.pixelSize: Theme.caption
                    wrapMode: Text.Wrap
                    Layout.fillWidth: true
                }
            }
        }
        Box {
            visible: view.store.progress.totalSectors > 0
            title: qsTr("Sichere Audio-CD")
            BackupProgress {
                anchors.fill: parent
                store: view.store
            }
        }
        Box {
            visible: view.store.result.folderPath !== ""
            title: qsTr("Audio-CD-Backup erfolgreich")
            BackupResult {
                anchors.fill: parent
                store: view.store
            }
        }
    }
    BackupActions {
        visible: view.disc.isKnown
        store: view.store
        Layout.fillWidth: true
    }

    EmptyState {
        visible: !view.disc.isKnown
        symbol: view.disc.placeholderSymbol
        title: view.store.statusText
        text: view.disc.placeholderText
        Layout.fillWidth: true
        Layout.fillHeight: true

        BusyIndicator {
            running: view.disc.isReading
        }
        Button {
            visible: view.disc.isAccessDenied
            text: qsTr("Erneut versuchen")
            enabled: view.store.canRefresh
            onClicked: view.store.refresh()
        }
        Button {
            visible: view.store.canEject && !view.disc.isReading
            text: qsTr("CD auswerfen")
            onClicked: view.store.ejectDisc()
        }
    }

    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("Audio-CD Backup")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
}
