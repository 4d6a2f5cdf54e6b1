pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Music
import Orvane.Ui

// Tells which of the chosen audio files are damaged or lack tags.
ColumnLayout {
    id: view

    readonly property AudioFileCheckStore store: AudioFileCheckStore {}

    spacing: 0

    PageHeader {
        title: qsTr("Audiodateien prüfen")

        Button {
            text: qsTr("Dateien auswählen …")
            icon.source: Symbols.url("doc.on.doc")
            enabled: !view.store.isChecking
            onClicked: fileDialog.open()
        }
        Button {
            text: qsTr("Ordner auswählen …")
            icon.source: Symbols.url("folder")
            enabled: !view.store.isChecking
            onClicked: folderDialog.open()
        }
        ToolButton {
            text: qsTr("Ergebnisse löschen")
            icon.source: Symbols.url("trash")
            display: AbstractButton.IconOnly
            enabled: !view.store.isChecking && view.store.results.count > 0
            onClicked: view.store.clear()
        }
    }
    Label {
        text: qsTr("Technische Lesbarkeit prüfen – Dateien bleiben unverändert.")
        color: Theme.secondaryText
        wrapMode: Text.Wrap
        Layout.fillWidth: true
        Layout.leftMargin: Theme.page
        Layout.rightMargin: Theme.page
        Layout.bottomMargin: Theme.medium
    }
    Divider {}
    EmptyState {
        visible: view.store.results.count === 0 && !view.store.isChecking
        symbol: "waveform.badge.magnifyingglass"
        title: view.store.statusMessage
        text: qsTr("Wähle einzelne Dateien, mehrere Dateien oder einen Ordner aus.")
        Layout.fillWidth: true
        Layout.fillHeight: true
    }
    TableList {
        id: table

        // By AudioFileCheckStatus.
        readonly property list<color> colors: [Theme.success, Theme.accent, Theme.warning, Theme.error]
        readonly property var symbols: ["checkmark.circle.fill", "info.circle.fill", "exclamationmark.triangle.fill",
                                        "xmark.octagon.fill"]

        visible: view.store.results.count > 0 || view.store.isChecking
        columns: [{ title: qsTr("Datei") }, { title: qsTr("Format"), width: 230 },
                  { title: qsTr("Dauer"), width: 70, alignRight: true }, { title: qsTr("Status"), width: 110 }]
        model: view.store.results
        Accessible.role: Accessible.Table
        Accessible.name: qsTr("Ergebnisse")
        Layout.fillWidth: true
        Layout.fillHeight: true

        delegate: TableRow {
            id: row

            required property string fileName
            required property string diagnosis
            required property string format
            required property string duration
            required property int status
            required property string statusTitle

            verticalPadding: 6
            highlighted: false

            Column {
                readonly property string text: row.fileName + ", " + row.diagnosis

                spacing: 2

                Label {
                    text: row.fileName
                    width: parent.width
                    elide: Text.ElideMiddle
                }
                Label {
                    text: row.diagnosis
                    width: parent.width
                    color: Theme.secondaryText
                    font.pixelSize: Theme.caption
                    wrapMode: Text.Wrap
                    maximumLineCount: 2
                    elide: Text.ElideRight
                }
            }
            Label { text: row.format; elide: Text.ElideRight; color: Theme.secondaryText; font.pixelSize: Theme.callout }
            NumberLabel { text: row.duration; color: Theme.secondaryText }
            Row {
                readonly property string text: row.statusTitle

                spacing: 6

                Symbol {
                    name: table.symbols[row.status]
                    color: table.colors[row.status]
                    size: 14
                    anchors.verticalCenter: parent.verticalCenter
                }
                Label {
                    text: row.statusTitle
                    color: table.colors[row.status]
                }
            }
        }
    }
    Divider {}
    ColumnLayout {
        spacing: 8
        Layout.margins: 14

        ProgressBar {
            visible: view.store.isChecking
            value: view.store.completedCount
            to: Math.max(1, view.store.totalCount)
            Layout.fillWidth: true
        }
        RowLayout {
            spacing: Theme.medium

            Label {
                text: view.store.isChecking ? qsTr("%1 von %2 geprüft · %3").arg(view.store.completedCount)
                                                  .arg(view.store.totalCount).arg(view.store.currentFileName)
                                            : view.store.statusMessage
                color: Theme.secondaryText
                elide: Text.ElideRight
                Layout.fillWidth: true
            }
            Label {
                visible: !view.store.isChecking
                text: view.store.summary
            }
            Button {
                visible: view.store.isChecking
                text: qsTr("Abbrechen")
                onClicked: view.store.cancel()
            }
        }
    }

    FileDialog {
        id: fileDialog
        title: qsTr("Dateien auswählen")
        fileMode: FileDialog.OpenFiles
        nameFilters: [view.store.fileFilter]
        onAccepted: view.store.checkFiles(selectedFiles)
    }
    FolderDialog {
        id: folderDialog
        title: qsTr("Ordner auswählen")
        onAccepted: view.store.checkFolder(selectedFolder)
    }
}
