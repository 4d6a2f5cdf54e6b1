import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Diagnostics
import Orvane.Ui

// Shows a finished diagnostics report before it is sent, and what went wrong when there is none. Each window that can
// ask for a report has one and passes the same name along:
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
    onOpened: comment.forceActiveFocus()
    onRejected: store.dismissReport()
    buttons: [
        Button { text: qsTr("Bericht anzeigen"); onClicked: root.store.revealReport() },
        Button { text: qsTr("Abbrechen"); onClicked: root.reject() },
        Button {
            text: qsTr("E-Mail vorbereiten")
            highlighted: true
            enabled: !root.store.isPreparingEmail
            onClicked: root.store.prepareEmail(comment.text)
        }
    ]

    component Value: SelectableLabel {
        font.pixelSize: Theme.callout
        Layout.fillWidth: true
        // The layout doesn't notice when a text that was once squeezed needs fewer lines again.
        Layout.minimumWidth: 300
    }

    GridLayout {
        columns: 2
        columnSpacing: Theme.large
        rowSpacing: 8
        Layout.fillWidth: true

        Label { text: qsTr("Dateigröße"); color: Theme.secondaryText }
        Value { text: root.report.size }
        Label { text: qsTr("Diagnose-ID"); color: Theme.secondaryText }
        Value { text: root.report.betaID }
        Label { text: qsTr("App-Version"); color: Theme.secondaryText }
        Value { text: root.report.appVersion }
        Label { text: qsTr("Erkannte Geräte"); color: Theme.secondaryText; Layout.alignment: Qt.AlignTop }
        Value { text: root.report.deviceSummary }
        Label { text: qsTr("Logging-Zeitraum"); color: Theme.secondaryText }
        Value { text: root.report.period }
    }
    ColumnLayout {
        spacing: 8

        Label {
            id: question
            text: qsTr("Was ist passiert?")
            font { pixelSize: Theme.headline; weight: Font.DemiBold }
        }
        ScrollView {
            Layout.fillWidth: true
            Layout.preferredHeight: 110

            TextArea {
                id: comment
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

    // Its buttons leave it open: whoever sends the file by hand needs both the file and the address.
    Sheet {
        id: fallback

        shown: root.isAsked && root.store.fallbackMessage !== ""
        title: qsTr("Diagnosepaket erstellt")
        onRejected: root.store.fallbackMessage = ""
        buttons: Button { text: qsTr("OK"); highlighted: true; onClicked: fallback.reject() }

        Label {
            text: root.store.fallbackMessage
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        Flow {
            spacing: 8
            Layout.fillWidth: true

            Button { text: qsTr("Im Dateimanager zeigen"); onClicked: root.store.revealReport() }
            Button {
                text: qsTr("Speichern unter …")
                onClicked: {
                    target.selectedFile = root.report.suggestedFile
                    target.open()
                }
            }
            Button { text: qsTr("E-Mail-Adresse kopieren"); onClicked: root.store.copySupportAddress() }
        }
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
