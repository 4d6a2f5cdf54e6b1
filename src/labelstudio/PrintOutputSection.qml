import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// How the set leaves the program.
PanelSection {
    id: section

    required property LabelStudioScreen screen
    readonly property string emptyReason: qsTr("Auf den Labels ist noch nichts, was gedruckt werden kann.")

    title: qsTr("Druckausgabe")

    Label {
        text: qsTr("Brother QL-560 · 300 dpi · max. 62 mm")
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }
    NumberLabel {
        visible: text !== ""
        text: section.screen.pixelText
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
    }
    CheckBox {
        text: qsTr("Schnittmarken drucken")
        checked: section.screen.printsCropMarks
        onToggled: section.screen.printsCropMarks = checked
        Layout.fillWidth: true
    }
    GridLayout {
        // Below its title where both don't fit.
        columns: width < 225 ? 1 : 2
        columnSpacing: Theme.small
        rowSpacing: 2
        Layout.fillWidth: true

        Label {
            text: qsTr("Komponentenabstand")
            font.pixelSize: Theme.callout
            Layout.fillWidth: true
        }
        SpinBox {
            // In steps of half a millimetre.
            to: 20
            value: 2 * section.screen.componentGapMM
            editable: false
            textFromValue: value => qsTr("%1 mm").arg(Formats.decimal(value / 2, 1))
            onValueModified: section.screen.componentGapMM = value / 2
            Accessible.name: qsTr("Komponentenabstand")
        }
    }
    PanelButton {
        text: qsTr("Set drucken")
        symbol: "printer"
        highlighted: true
        enabled: section.screen.canOutput
        reason: section.emptyReason
        onClicked: section.screen.printSet()
    }
    RowLayout {
        spacing: Theme.small
        enabled: section.screen.canOutput && !section.screen.isExporting

        BusyIndicator {
            visible: section.screen.isExporting
            padding: 0
            Layout.preferredWidth: 16
            Layout.preferredHeight: 16
            Accessible.name: qsTr("Das Label-Set wird exportiert …")
        }
        PanelButton {
            text: qsTr("PNG-Set …")
            reason: section.screen.canOutput ? qsTr("Das Label-Set wird exportiert …") : section.emptyReason
            onClicked: pngFolder.open()
            Layout.preferredWidth: 1
        }
        PanelButton {
            text: qsTr("PDF-Set …")
            reason: section.screen.canOutput ? qsTr("Das Label-Set wird exportiert …") : section.emptyReason
            onClicked: pdfFolder.open()
            Layout.preferredWidth: 1
        }
    }

    readonly property FolderDialog pngFolder: FolderDialog {
        id: pngFolder
        title: qsTr("Zielordner für Label-Set wählen")
        onAccepted: section.screen.exportPNGSet(selectedFolder)
    }
    readonly property FolderDialog pdfFolder: FolderDialog {
        id: pdfFolder
        title: qsTr("Zielordner für Label-Set wählen")
        onAccepted: section.screen.exportPDFSet(selectedFolder)
    }
}
