pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Labels
import Orvane.Printing
import Orvane.Ui

// What will be printed, on which roll, and whether the printer is there.
Sheet {
    id: sheet

    required property LabelPrintStore store

    shown: store.isPresented
    maximumWidth: 820
    title: qsTr("Set-Druckübersicht")
    onRejected: store.dismiss()
    buttons: [
        Button {
            text: qsTr("Abbrechen")
            onClicked: sheet.reject()
        },
        Button {
            text: qsTr("Set drucken")
            highlighted: true
            enabled: sheet.store.canPrint
            onClicked: sheet.store.print()
        }
    ]

    ScrollView {
        wheelEnabled: !sheet.isCut
        Layout.fillWidth: true
        contentHeight: tiles.implicitHeight
        ScrollBar.vertical.policy: ScrollBar.AlwaysOff

        Row {
            id: tiles
            spacing: 12
            bottomPadding: 14

            Repeater {
                model: sheet.store.components

                PrintComponentTile {
                    required property var modelData

                    component: modelData
                    isSelected: sheet.store.selectedIDs.includes(modelData.labelID)
                    onToggled: isSelected => sheet.store.setSelected(modelData.labelID, isSelected)
                }
            }
        }
    }

    // In view also where the window is small.
    StatusLine {
        visible: text !== ""
        kind: "warning"
        text: sheet.store.layoutError
        Layout.fillWidth: true
    }
    SelectableLabel {
        visible: text !== ""
        text: sheet.store.errorMessage
        color: Theme.error
        Layout.fillWidth: true
    }
    StatusLine {
        visible: sheet.store.isPrinting
        busy: true
        text: qsTr("Das Label-Set wird gedruckt …")
        Layout.fillWidth: true
    }

    FormSection {
        title: qsTr("Kombinierte Vorschau")
        Layout.fillWidth: true

        ScrollView {
            wheelEnabled: !sheet.isCut
            Layout.fillWidth: true
            Layout.preferredHeight: Math.min(Math.max(preview.height + 12, 90), 140)
            contentWidth: preview.width + 12
            contentHeight: preview.height + 12

            LabelPaper {
                id: preview
                x: 6
                y: 6
                labels: sheet.store.selection
                pointsPerMM: 1.5
            }
        }
    }

    FormSection {
        Layout.fillWidth: true

        FormRow {
            label: qsTr("Drucker")

            StatusLine {
                kind: sheet.store.isPrinterFound ? "success" : "warning"
                busy: sheet.store.isRefreshing
                text: sheet.store.isPrinterFound ? qsTr("Brother QL-560 gefunden")
                                                 : qsTr("Brother QL-560 nicht gefunden")
                Layout.fillWidth: false
            }
            ToolButton {
                icon.source: Symbols.url("arrow.clockwise")
                enabled: !sheet.store.isRefreshing && !sheet.store.isPrinting
                onClicked: sheet.store.refreshPrinter()
                Accessible.name: qsTr("Drucker neu suchen")
                ToolTip.visible: hovered
                ToolTip.text: qsTr("Drucker neu suchen")
            }
        }
        FormRow {
            label: qsTr("Medium")

            ComboBox {
                model: sheet.store.mediaNames
                currentIndex: sheet.store.mediaIndex
                onActivated: index => sheet.store.mediaIndex = index
                Accessible.name: qsTr("Medium")
            }
        }
        FormRow {
            label: qsTr("Schnittmarken")

            Label {
                text: sheet.store.printsCropMarks ? qsTr("EIN") : qsTr("AUS")
            }
        }
        FormRow {
            label: qsTr("Komponentenabstand")

            Slider {
                from: 0
                to: 10
                stepSize: 0.5
                snapMode: Slider.SnapAlways
                value: sheet.store.componentGapMM
                onMoved: sheet.store.componentGapMM = value
                Layout.preferredWidth: 220
                Accessible.name: qsTr("Komponentenabstand")
            }
            NumberLabel {
                text: sheet.store.gapText
                horizontalAlignment: Text.AlignRight
                Layout.preferredWidth: 54
            }
        }
    }
}
