pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Diagnostics
import Orvane.Ui

// The section "Diagnose" of the settings.
FormSection {
    id: root

    required property BetaDiagnosticsStore store

    title: qsTr("Diagnose")
    footer: qsTr("Es findet kein automatischer Upload statt. Eine E-Mail wird nur vorbereitet und erst durch dich versendet.")

    // Sizes, devices and errors as they are, while anybody looks.
    Timer {
        running: true
        repeat: true
        triggeredOnStart: true
        interval: 1000
        onTriggered: root.store.refreshSnapshot()
    }

    component Detail: SelectableLabel {
        color: Theme.secondaryText
        font.pixelSize: Theme.caption
    }

    FormRow {
        label: qsTr("Erweiterte Diagnoseprotokollierung")
        note: qsTr("Zeichnet zusätzliche technische Informationen für die Fehlersuche auf. Musikdateien werden nicht übertragen.")

        Switch {
            checked: root.store.participation
            onToggled: root.store.participation = checked
        }
    }
    FormRow {
        label: qsTr("Diagnose-ID")

        Detail {
            text: root.store.betaID
            font.family: "monospace"
        }
    }
    FormRow {
        label: qsTr("Logging-Stufe")

        ComboBox {
            enabled: root.store.participation
            model: root.store.loggingLevelTitles
            currentIndex: root.store.loggingLevel
            onActivated: index => root.store.loggingLevel = index
        }
    }
    FormRow {
        label: qsTr("Erkannte Hardware")
        Label { text: root.store.deviceSummary }
    }
    FormRow {
        label: qsTr("Diagnosekategorien")

        Label {
            text: Array.from(root.store.categoryTitles).join(" · ")
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
            horizontalAlignment: Text.AlignRight
            wrapMode: Text.Wrap
            Layout.maximumWidth: root.width * 0.6
        }
    }
    FormRow {
        label: qsTr("Aktuelle Diagnosegröße")
        Label { text: root.store.sessionSize }
    }
    FormRow {
        visible: root.store.recentErrors.length > 0

        ColumnLayout {
            spacing: 5

            Label {
                text: qsTr("Letzte Fehler")
                font { pixelSize: Theme.callout; weight: Font.DemiBold }
            }
            Detail {
                text: Array.from(root.store.recentErrors).join("\n")
                Layout.fillWidth: true
            }
        }
    }
    FormRow {
        Flow {
            spacing: 8
            Layout.fillWidth: true

            Button {
                text: qsTr("Diagnose anzeigen")
                onClicked: root.store.showDiagnostics()
            }
            Button {
                text: qsTr("Diagnosedaten senden")
                enabled: root.store.canPrepareReport
                onClicked: root.store.prepareReport(reportSheet.requester)
            }
            DestructiveButton {
                text: qsTr("Diagnosedaten löschen")
                onClicked: root.store.deleteDiagnostics(reportSheet.requester)
            }
            Button {
                text: qsTr("Neue Diagnose-ID erzeugen")
                onClicked: root.store.renewBetaID()
            }
        }
    }
    FormRow {
        visible: root.store.isPreparingReport

        StatusLine {
            busy: true
            text: qsTr("Diagnosepaket wird erstellt …")
        }
    }

    BetaReportSheet {
        id: reportSheet
        store: root.store
        requester: "settings"
    }
}
