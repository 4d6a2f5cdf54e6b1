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
    RowLayout {
        spacing: Theme.small
        Layout.fillWidth: true

        Label {
            text: qsTr("Komponentenabstand")
            font.pixelSize: Theme.callout
            wrapMode: Text.Wrap
            Layout.fillWidth: true
        }
        ToolButton {
            text: qsTr("Weniger Abstand")
            icon.source: Symbols.url("minus")
            display: AbstractButton.IconOnly
            enabled: section.screen.componentGapMM > 0
            autoRepeat: true
            onClicked: section.screen.componentGapMM -= 0.5
        }
        NumberLabel {
            text: section.screen.gapText
            horizontalAlignment: Text.AlignHCenter
            Layout.preferredWidth: 50
        }
        ToolButton {
            text: qsTr("Mehr Abstand")
            icon.source: Symbols.url("plus")
            display: AbstractButton.IconOnly
            enabled: section.screen.componentGapMM < 10
            autoRepeat: true
            onClicked: section.screen.componentGapMM += 0.5
        }
    }
    Button {
        text: qsTr("Set drucken")
        icon.source: Symbols.url("printer")
        highlighted: true
        enabled: section.screen.canOutput
        onClicked: section.screen.printSet()
        Layout.fillWidth: true
    }
    RowLayout {
        spacing: 8
        Layout.fillWidth: true

        Button {
            text: qsTr("PNG-Set …")
            enabled: section.screen.canOutput && !section.screen.isExporting
            onClicked: pngFolder.open()
            Layout.fillWidth: true
        }
        Button {
            text: qsTr("PDF-Set …")
            enabled: section.screen.canOutput && !section.screen.isExporting
            onClicked: pdfFolder.open()
            Layout.fillWidth: true
        }
    }
    Label {
        visible: !section.screen.canOutput
        text: qsTr("Auf den Labels ist noch nichts, was gedruckt werden kann.")
        font.pixelSize: Theme.caption
        color: Theme.secondaryText
        wrapMode: Text.Wrap
        Layout.fillWidth: true
    }

    readonly property FolderDialog pngFolder: FolderDialog {
        id: pngFolder
        title: qsTr("Ordner für das PNG-Set auswählen")
        onAccepted: section.screen.exportPNGSet(selectedFolder)
    }
    readonly property FolderDialog pdfFolder: FolderDialog {
        id: pdfFolder
        title: qsTr("Ordner für das PDF-Set auswählen")
        onAccepted: section.screen.exportPDFSet(selectedFolder)
    }
}
