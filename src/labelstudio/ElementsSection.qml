pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// What can be put on the label.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Elemente")

    GridLayout {
        columns: 2
        columnSpacing: 8
        rowSpacing: 8
        enabled: section.screen.tools.hasLabel
        Layout.fillWidth: true

        ToolPanelButton {
            text: qsTr("Text")
            symbol: "textformat"
            onClicked: section.screen.tools.add(LabelElementTools.Text)
        }
        ToolPanelButton {
            text: qsTr("Symbol")
            symbol: "star"
            onClicked: section.screen.tools.add(LabelElementTools.Symbol)
        }
        ToolPanelButton {
            text: qsTr("Linie")
            symbol: "line.diagonal"
            onClicked: section.screen.tools.add(LabelElementTools.Line)
        }
        ToolPanelButton {
            text: qsTr("Rahmen")
            symbol: "rectangle"
            onClicked: section.screen.tools.add(LabelElementTools.Frame)
        }
        ToolPanelButton {
            text: qsTr("Rundrahmen")
            symbol: "rectangle.roundedtop"
            onClicked: section.screen.tools.add(LabelElementTools.RoundedFrame)
        }
        ToolPanelButton {
            text: qsTr("Doppelrahmen")
            symbol: "rectangle.inset.filled"
            onClicked: section.screen.tools.add(LabelElementTools.DoubleFrame)
        }
        ToolPanelButton {
            text: qsTr("Rechteck")
            symbol: "rectangle.fill"
            onClicked: section.screen.tools.add(LabelElementTools.Rectangle)
        }
        ToolPanelButton {
            text: qsTr("Bild")
            symbol: "photo"
            onClicked: imageDialog.open()
        }
        ToolPanelButton {
            text: qsTr("Set-Cover")
            symbol: "photo.on.rectangle"
            enabled: section.screen.fields.hasCover
            onClicked: section.screen.tools.add(LabelElementTools.SetCover)
        }
    }
    ToolPanelButton {
        text: qsTr("Trackliste einfügen")
        symbol: "list.number"
        enabled: section.screen.tools.hasLabel && section.screen.fields.hasTrackTitles
        onClicked: section.screen.tools.addTrackList()
    }
    ToolPanelButton {
        id: metadataButton
        text: qsTr("Text aus Metadaten hinzufügen")
        symbol: "text.badge.plus"
        enabled: section.screen.tools.hasLabel
        onClicked: metadataMenu.popup(0, height)

        Menu {
            id: metadataMenu

            MenuItem {
                text: qsTr("Titel")
                enabled: section.screen.fields.title.trim() !== ""
                onTriggered: section.screen.tools.addText(section.screen.fields.title)
            }
            MenuItem {
                text: qsTr("Künstler")
                enabled: section.screen.fields.artist.trim() !== ""
                onTriggered: section.screen.tools.addText(section.screen.fields.artist)
            }
            MenuItem {
                text: qsTr("Jahr")
                enabled: section.screen.fields.year.trim() !== ""
                onTriggered: section.screen.tools.addText(section.screen.fields.year)
            }
            MenuItem {
                text: qsTr("Discnummer")
                enabled: section.screen.fields.discNumber.trim() !== ""
                onTriggered: section.screen.tools.addText(section.screen.fields.discNumber)
            }
            MenuItem {
                text: qsTr("Trackanzahl")
                enabled: section.screen.fields.trackCount.trim() !== ""
                onTriggered: section.screen.tools.addText(section.screen.fields.trackCount)
            }
        }
    }

    readonly property FileDialog imageDialog: FileDialog {
        id: imageDialog
        title: qsTr("Bild auswählen")
        nameFilters: [qsTr("Bilder") + " (*.png *.jpg *.jpeg *.svg *.PNG *.JPG *.JPEG *.SVG)"]
        onAccepted: section.screen.importImage(selectedFile)
    }
}
