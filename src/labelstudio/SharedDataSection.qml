import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.LabelStudio
import Orvane.Ui

// What all labels of the set say.
PanelSection {
    id: section

    required property LabelStudioScreen screen

    title: qsTr("Gemeinsame Daten")

    SharedDataField {
        label: qsTr("Titel / Album")
        text: section.screen.fields.title
        onEdited: text => section.screen.fields.title = text
    }
    SharedDataField {
        label: qsTr("Interpret")
        text: section.screen.fields.artist
        onEdited: text => section.screen.fields.artist = text
    }
    // Short texts, two to a row.
    GridLayout {
        columns: 2
        columnSpacing: 8
        rowSpacing: 8
        Layout.fillWidth: true

        SharedDataField {
            label: qsTr("Jahr")
            text: section.screen.fields.year
            onEdited: text => section.screen.fields.year = text
        }
        SharedDataField {
            label: qsTr("Trackanzahl")
            text: section.screen.fields.trackCount
            onEdited: text => section.screen.fields.trackCount = text
        }
        SharedDataField {
            label: qsTr("Disc-Nummer")
            text: section.screen.fields.discNumber
            onEdited: text => section.screen.fields.discNumber = text
        }
        SharedDataField {
            label: qsTr("Modus")
            text: section.screen.fields.mode
            onEdited: text => section.screen.fields.mode = text
        }
    }
    ColumnLayout {
        spacing: 2
        Layout.fillWidth: true

        Label {
            text: qsTr("Notizen")
            font.pixelSize: Theme.caption
            color: Theme.secondaryText
        }
        ScrollView {
            // Else the wheel stops here on its way down the panel.
            wheelEnabled: notes.implicitHeight > height
            Layout.fillWidth: true
            Layout.preferredHeight: Math.min(Math.max(notes.implicitHeight, 52), 96)

            TextArea {
                id: notes

                readonly property string stored: section.screen.fields.notes

                wrapMode: TextArea.Wrap
                // The field may turn signs into others; only typing is an edit.
                onStoredChanged: if (text !== stored) text = stored
                onTextChanged: if (activeFocus && text !== stored) section.screen.fields.notes = text
                Component.onCompleted: text = stored
                Accessible.name: qsTr("Notizen")
            }
        }
    }
    RowLayout {
        spacing: Theme.small

        PanelButton {
            text: qsTr("Cover auswählen …")
            onClicked: coverDialog.open()
        }
        PanelButton {
            visible: section.screen.fields.hasCover
            text: qsTr("Entfernen")
            onClicked: section.screen.fields.removeCover()
        }
    }

    readonly property FileDialog coverDialog: FileDialog {
        id: coverDialog
        title: qsTr("Cover auswählen")
        nameFilters: [qsTr("Bilder") + " (*.png *.jpg *.jpeg *.PNG *.JPG *.JPEG)"]
        onAccepted: section.screen.importCover(selectedFile)
    }
}
