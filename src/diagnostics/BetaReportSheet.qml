import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Ui

// Shows a finished diagnostics report before it is sent, and what went wrong when there is none. Each window that can
// ask for a report has one and passes its name along:
//   BetaReportSheet { store: window.diagnostics; requester: "about" }
//   Button { onClicked: window.diagnostics.prepareReport("about") }
Sheet {
    id: root

    required property BetaDiagnosticsStore store
    required property string requester

    readonly property bool isAsked: store.requester === requester
    readonly property betaReport preparedReport: store.preparedReport
    // Stays while the sheet fades out.
    property betaReport report

    onPreparedReportChanged: {
        if (preparedReport.exists) {
            report = preparedReport
            comment.clear()
        }
    }

    shown: isAsked && preparedReport.exists
    width: Math.min(650, (parent?.width ?? 650) - 2 * Theme.page)
    title: qsTr("Folgende Diagnosedaten werden per E-Mail vorbereitet")
    onRejected: store.dismissReport()

    component Title: Label {
        color: Theme.secondaryText
        Layout.alignment: Qt.AlignTop
    }

    component Value: TextEdit {
        readOnly: true
        selectByMouse: true
        textFormat: TextEdit.PlainText
        wrapMode: TextEdit.Wrap
        color: Theme.text
        selectionColor: Theme.accent
        font.pixelSize: Theme.body
        Layout.fillWidth: true
    }

    ColumnLayout {
        width: parent.width
        spacing: Theme.large

        GridLayout {
            columns: 2
            columnSpacing: 18
            rowSpacing: 8

            Title { text: qsTr("Dateigröße") }
            Value { text: Formats.byteCount(root.report.byteCount) }
            Title { text: qsTr("Diagnose-ID") }
            Value { text: root.report.betaID }
            Title { text: qsTr("App-Version") }
            Value { text: root.report.appVersion }
            Title { text: qsTr("Erkannte Geräte") }
            Value { text: root.report.deviceSummary }
            Title { text: qsTr("Logging-Zeitraum") }
            Value { text: root.report.period }
        }
        ColumnLayout {
            spacing: Theme.small

            Label {
                id: question
                text: qsTr("Was ist passiert?")
                font.pixelSize: Theme.headline
                font.weight: Font.DemiBold
            }
            ScrollView {
                Layout.fillWidth: true
                Layout.preferredHeight: 110

                TextArea {
                    id: comment
                    wrapMode: TextEdit.Wrap
                    textFormat: TextEdit.PlainText
                    focus: true
                    Accessible.name: question.text
                }
            }
            Label {
                text: qsTr("Optional. Bitte keine Passwörter, Zugangsdaten oder persönlichen Informationen eintragen.")
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
                wrapMode: Text.Wrap
                Layout.fillWidth: true
            }
        }
    }

    Alert {
        shown: root.isAsked && root.store.fallbackMessage !== ""
        title: qsTr("Diagnosepaket erstellt")
        text: root.store.fallbackMessage
        onDismissed: root.store.fallbackMessage = ""

        AlertButton { text: qsTr("Im Dateimanager zeigen"); onTriggered: root.store.revealReport() }
        AlertButton { text: qsTr("Speichern unter …"); onTriggered: target.open() }
        AlertButton { text: qsTr("E-Mail-Adresse kopieren"); onTriggered: root.store.copySupportAddress() }
        AlertButton { text: qsTr("OK"); role: AlertButton.Cancel }
    }
    Alert {
        shown: root.isAsked && root.store.errorMessage !== ""
        title: qsTr("Diagnose")
        text: root.store.errorMessage
        onDismissed: root.store.errorMessage = ""
    }
    FileDialog {
        id: target
        fileMode: FileDialog.SaveFile
        defaultSuffix: "zip"
        nameFilters: [qsTr("ZIP-Dateien (*.zip)")]
        onAccepted: root.store.saveReport(selectedFile)
    }
}
