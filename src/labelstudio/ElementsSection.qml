pragma ComponentBehavior: Bound
import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.LabelStudio

// What can be put on the label.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Elemente")

    // All alike, with their symbols below one another.
    component ElementButton: PanelButton {
        icon { width: 14; height: 14 }
        horizontalPadding: 5
        spacing: 5
        display: width < 110 ? AbstractButton.TextOnly : AbstractButton.TextBesideIcon
        Layout.preferredWidth: 1
        Component.onCompleted: contentItem["isCentered"] = false
    }

    GridLayout {
        columns: 2
        columnSpacing: 8
        rowSpacing: 8
        Layout.fillWidth: true

        ElementButton {
            text: qsTr("Text")
            symbol: "textformat"
            onClicked: section.screen.tools.add(LabelElementTools.Text)
        }
        ElementButton {
            text: qsTr("Symbol")
            symbol: "star"
            onClicked: section.screen.tools.add(LabelElementTools.Symbol)
        }
        ElementButton {
            text: qsTr("Linie")
            symbol: "line.diagonal"
            onClicked: section.screen.tools.add(LabelElementTools.Line)
        }
        ElementButton {
            text: qsTr("Rahmen")
            symbol: "rectangle"
            onClicked: section.screen.tools.add(LabelElementTools.Frame)
        }
        ElementButton {
            text: qsTr("Rundrahmen")
            symbol: "rectangle.roundedtop"
            onClicked: section.screen.tools.add(LabelElementTools.RoundedFrame)
        }
        ElementButton {
            text: qsTr("Doppelrahmen")
            symbol: "rectangle.inset.filled"
            onClicked: section.screen.tools.add(LabelElementTools.DoubleFrame)
        }
        ElementButton {
            text: qsTr("Rechteck")
            symbol: "rectangle.fill"
            onClicked: section.screen.tools.add(LabelElementTools.Rectangle)
        }
        ElementButton {
            text: qsTr("Bild")
            symbol: "photo"
            onClicked: imageDialog.open()
        }
        ElementButton {
            text: qsTr("Set-Cover")
            symbol: "photo.on.rectangle"
            enabled: section.screen.fields.hasCover
            reason: qsTr("Dieses Label-Set hat noch kein Cover.")
            onClicked: section.screen.tools.add(LabelElementTools.SetCover)
        }
    }
    PanelButton {
        text: qsTr("Trackliste einfügen")
        symbol: "list.number"
        enabled: section.screen.fields.hasTrackTitles
        reason: qsTr("Für dieses Label-Set ist keine Trackliste vorhanden.")
        onClicked: section.screen.tools.addTrackList()
    }
    PanelButton {
        id: metadataButton
        text: qsTr("Text aus Metadaten hinzufügen")
        symbol: "text.badge.plus"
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
