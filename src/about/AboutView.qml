import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.About
import Orvane.Diagnostics
import Orvane.Ui
import Orvane.Updates

// What the program is, and what it offers beyond its modules.
Item {
    id: view

    required property BetaDiagnosticsStore diagnostics
    required property UpdateStore updates
    signal changelogRequested()
    signal licensesRequested()

    implicitWidth: 520
    implicitHeight: column.implicitHeight + 2 * 28

    component Line: Rectangle {
        color: Theme.border
        implicitHeight: 1
        Layout.fillWidth: true
    }
    component Paragraph: Label {
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }

    ColumnLayout {
        id: column

        anchors { fill: parent; margins: 28 }
        spacing: 16

        Image {
            source: "orvane.svg"
            sourceSize { width: 92; height: 92 }
            Layout.alignment: Qt.AlignHCenter
        }
        ColumnLayout {
            spacing: 5

            Paragraph {
                text: "Orvane"
                font { pixelSize: 26; weight: Font.Bold }
            }
            Paragraph {
                text: AboutProgram.versionLine
                color: Theme.secondaryText
            }
        }
        Paragraph {
            text: qsTr("Native MiniDisc-Verwaltung und NetMD-Transfer für Linux.")
        }
        Paragraph {
            text: qsTr("Gemacht von Menschen, die ihre MiniDiscs noch hören.")
            color: Theme.secondaryText
            font.pixelSize: Theme.caption
        }
        Line {}
        ColumnLayout {
            spacing: 8
            Layout.alignment: Qt.AlignHCenter

            RowLayout {
                spacing: 8
                Layout.alignment: Qt.AlignHCenter

                UpdateCheckButton { store: view.updates }
                Button {
                    text: qsTr("Diagnosedaten senden")
                    enabled: view.diagnostics.canPrepareReport
                    onClicked: view.diagnostics.prepareReport(reportSheet.requester)
                }
            }
            RowLayout {
                spacing: 8
                Layout.alignment: Qt.AlignHCenter

                Button {
                    text: qsTr("Änderungen")
                    onClicked: view.changelogRequested()
                }
                Button {
                    text: qsTr("Open-Source-Lizenzen")
                    onClicked: view.licensesRequested()
                }
            }
        }
        Line {}
        ColumnLayout {
            spacing: 8

            Paragraph {
                text: qsTr("Orvane unterstützen")
                font { pixelSize: Theme.headline; weight: Font.DemiBold }
            }
            Paragraph {
                text: qsTr("Orvane wird privat entwickelt und kostenlos zur Verfügung gestellt. Wenn dir die App gefällt und du die weitere Entwicklung unterstützen möchtest, kannst du mir gern ein paar Kröten per PayPal schicken.")
                color: Theme.secondaryText
                font.pixelSize: Theme.caption
            }
            SelectableLabel {
                text: AboutProgram.donationAddress
                font { family: "monospace"; pixelSize: Theme.callout }
                Layout.alignment: Qt.AlignHCenter
            }
            Button {
                text: qsTr("PayPal-Adresse kopieren")
                Layout.alignment: Qt.AlignHCenter
                onClicked: {
                    AboutProgram.copyDonationAddress()
                    copied.shown = true
                }
            }
        }
    }

    Alert {
        id: copied
        title: qsTr("Orvane unterstützen")
        text: qsTr("PayPal-Adresse kopiert.")
        onDismissed: shown = false
    }
    BetaReportSheet {
        id: reportSheet
        store: view.diagnostics
        requester: "about"
    }
}
