import QtQuick
import QtQuick.Controls
import QtQuick.Dialogs
import QtQuick.Layouts
import Orvane.Collection
import Orvane.Library
import Orvane.Ui

// The sheet in which a disc of the collection is created or changed.
Sheet {
    id: sheet

    required property DiscLibraryStore store

    shown: store.isEditing
    isSaving: store.isSaving
    isChanged: store.hasUnsavedChanges
    width: Math.min(900, (parent?.width ?? 900) - 2 * Theme.page)
    onOpened: {
        title.forceActiveFocus(Qt.OtherFocusReason)
        title.selectAll()
    }
    onRejected: store.cancelEditing()
    buttons: [
        Button {
            text: qsTr("Abbrechen")
            onClicked: sheet.reject()
        },
        Button {
            text: qsTr("Sichern")
            highlighted: true
            enabled: disc.canSave
            onClicked: disc.save()
        }
    ]

    DiscEditor {
        id: disc
        store: sheet.store
    }
    FileDialog {
        id: pictures

        readonly property string patterns: "*.jpg *.jpeg *.png *.webp *.gif *.bmp *.tif *.tiff"

        title: qsTr("Cover wählen")
        nameFilters: [qsTr("Bilder") + ` (${patterns} ${patterns.toUpperCase()})`, qsTr("Alle Dateien") + " (*)"]
        onAccepted: sheet.store.readArtwork(selectedFile)
    }

    component FieldLabel: Label {
        Layout.preferredWidth: 112
    }
    component Field: TextField {
        Layout.fillWidth: true
    }

    FormSection {
        title: qsTr("MiniDisc")

        RowLayout {
            spacing: 18
            Layout.margins: Theme.medium

            ColumnLayout {
                spacing: Theme.small
                Layout.fillWidth: false
                Layout.preferredWidth: 128
                Layout.alignment: Qt.AlignTop

                ArtworkView {
                    bytes: disc.artworkData
                    size: 128
                    Layout.alignment: Qt.AlignHCenter

                    BusyIndicator {
                        anchors.centerIn: parent
                        visible: sheet.store.isReadingArtwork
                    }
                }
                Button {
                    text: qsTr("Cover wählen …")
                    font.pixelSize: Theme.caption
                    Layout.fillWidth: true
                    onClicked: pictures.open()
                }
                Button {
                    visible: disc.hasArtwork
                    enabled: !sheet.store.isReadingArtwork
                    text: qsTr("Entfernen")
                    font.pixelSize: Theme.caption
                    Layout.fillWidth: true
                    onClicked: disc.artworkData = null
                }
            }
            GridLayout {
                columns: 2
                columnSpacing: 14
                rowSpacing: 10
                Layout.alignment: Qt.AlignTop

                FieldLabel { text: qsTr("MD-Nummer") }
                Field {
                    placeholderText: "MD-0001"
                    text: disc.mdNumber
                    onTextEdited: disc.mdNumber = text
                }
                FieldLabel { text: qsTr("Disc-Titel") }
                Field {
                    id: title
                    placeholderText: qsTr("Titel")
                    text: disc.discTitle
                    onTextEdited: disc.discTitle = text
                }
                FieldLabel { text: qsTr("Interpret") }
                Field {
                    placeholderText: qsTr("Interpret")
                    text: disc.artist
                    onTextEdited: disc.artist = text
                }
                FieldLabel { text: qsTr("Album") }
                Field {
                    placeholderText: qsTr("Album")
                    text: disc.album
                    onTextEdited: disc.album = text
                }
            }
        }
    }
    FormSection {
        title: qsTr("Details")

        GridLayout {
            columns: 2
            columnSpacing: 14
            rowSpacing: 10
            Layout.margins: Theme.medium

            FieldLabel { text: qsTr("Jahr") }
            Field {
                placeholderText: qsTr("Jahr")
                text: disc.yearText
                onTextEdited: disc.yearText = text
            }
            FieldLabel { text: qsTr("Genre") }
            Field {
                placeholderText: qsTr("Genre")
                text: disc.genre
                onTextEdited: disc.genre = text
            }
            FieldLabel { text: qsTr("Hersteller") }
            Field {
                placeholderText: qsTr("Hersteller")
                text: disc.manufacturer
                onTextEdited: disc.manufacturer = text
            }
            FieldLabel { text: qsTr("Farbe") }
            ComboBox {
                model: disc.colorNames
                currentIndex: disc.color
                Accessible.name: qsTr("Farbe")
                onActivated: index => disc.color = index
            }
            FieldLabel { text: qsTr("Typ") }
            ComboBox {
                model: disc.typeNames
                currentIndex: disc.type
                Accessible.name: qsTr("Typ")
                onActivated: index => disc.type = index
            }
            FieldLabel { text: qsTr("Aufnahmemodus") }
            ComboBox {
                model: disc.modeNames
                currentIndex: disc.mode
                Accessible.name: qsTr("Aufnahmemodus")
                onActivated: index => disc.mode = index
            }
            FieldLabel { text: qsTr("Gruppen") }
            Field {
                placeholderText: qsTr("Kommagetrennt")
                text: disc.groupsText
                onTextEdited: disc.groupsText = text
            }
        }
    }
    FormSection {
        title: qsTr("Tracks")

        TrackDraftList {
            id: tracks

            tracks: disc.tracks
            modeNames: disc.modeNames
            Layout.fillWidth: true
            Layout.margins: Theme.medium
        }
        RowLayout {
            spacing: 8
            Layout.margins: Theme.medium
            Layout.topMargin: 0

            Button {
                text: qsTr("Track")
                icon.source: Symbols.url("plus")
                ToolTip.text: qsTr("Track hinzufügen")
                onClicked: tracks.add()
            }
            DestructiveButton {
                text: qsTr("Track löschen")
                icon.source: Symbols.url("minus")
                enabled: tracks.currentIndex >= 0
                ToolTip.text: qsTr("Ausgewählten Track löschen")
                onClicked: tracks.removeSelected()
            }
            Item {
                Layout.fillWidth: true
            }
            Label {
                text: disc.tracks.totalText
                color: Theme.secondaryText
            }
        }
    }
    FormSection {
        title: qsTr("Notizen")

        TextArea {
            text: disc.notes
            Accessible.name: qsTr("Notizen")
            Layout.fillWidth: true
            Layout.margins: Theme.medium
            Layout.minimumHeight: 90
            onTextChanged: disc.notes = text
        }
    }
}
