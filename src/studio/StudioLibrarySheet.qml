import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Studio
import Orvane.Ui

// Where the user chooses what the deck plays.
Dialog {
    id: sheet

    required property StudioStore store
    readonly property StudioLibrary library: store.library

    parent: Overlay.overlay
    anchors.centerIn: parent
    modal: true
    focus: true
    width: Math.min(1160, (parent?.width ?? 1160) - 2 * Theme.page)
    height: Math.min(860, (parent?.height ?? 860) - 2 * Theme.page)
    padding: 20
    // The library may have been scanned since the deck was shown.
    onAboutToShow: {
        if (library.albums.count === 0)
            library.reloadAlbums();
    }
    onOpened: search.forceActiveFocus(Qt.PopupFocusReason)

    ColumnLayout {
        anchors.fill: parent
        spacing: 16

        RowLayout {
            ColumnLayout {
                spacing: 2

                Label {
                    text: qsTr("Musikbibliothek")
                    font { pixelSize: Theme.title; weight: Font.DemiBold }
                    Accessible.role: Accessible.Heading
                    Layout.fillWidth: true
                }
                Label {
                    text: qsTr("Album auswählen und direkt im Studio wiedergeben")
                    color: Theme.secondaryText
                    font.pixelSize: Theme.caption
                    Layout.fillWidth: true
                }
            }
            Button {
                text: qsTr("Schließen")
                onClicked: sheet.close()
            }
        }
        StudioRackPanel {
            title: qsTr("MUSIKBIBLIOTHEK")
            designation: qsTr("SOURCE SELECTOR")
            Layout.fillWidth: true
            Layout.fillHeight: true

            RowLayout {
                SearchField {
                    id: search
                    placeholderText: qsTr("Album suchen")
                    text: sheet.library.searchText
                    onTextChanged: {
                        if (text !== sheet.library.searchText)
                            sheet.library.searchText = text
                    }
                    Layout.fillWidth: true
                }
                BusyIndicator {
                    visible: sheet.library.isLoading
                    implicitWidth: 20
                    implicitHeight: 20
                }
            }
            StudioAlbumStrip {
                visible: sheet.library.albums.count > 0
                library: sheet.library
                // In a low window the tracks need the room.
                coverSize: Math.max(96, Math.min(160, sheet.height - 560))
                Layout.fillWidth: true
                Layout.preferredHeight: coverSize + 84
            }
            EmptyState {
                visible: sheet.library.albums.count === 0
                symbol: "music.note.house"
                title: qsTr("Keine Alben")
                text: sheet.library.searchText === "" ? qsTr("Füge der Musiksammlung zuerst Musikquellen hinzu.")
                                                    : qsTr("Für diese Suche wurde nichts gefunden.")
                Layout.fillWidth: true
                Layout.preferredHeight: 190
            }
            Divider {}
            RowLayout {
                ColumnLayout {
                    spacing: 2

                    Label {
                        text: sheet.library.selectedAlbumTitle || qsTr("Album auswählen")
                        font { pixelSize: Theme.headline; weight: Font.DemiBold }
                        Layout.fillWidth: true
                    }
                    Label {
                        visible: text !== ""
                        text: sheet.library.selectedAlbumSummary
                        color: Theme.secondaryText
                        font.pixelSize: Theme.caption
                        Layout.fillWidth: true
                    }
                }
                Button {
                    visible: sheet.library.selectedAlbumID !== ""
                    text: qsTr("Album abspielen")
                    icon.source: Symbols.url("play.fill")
                    highlighted: true
                    ToolTip.text: qsTr("Album ab erstem Titel wiedergeben")
                    onClicked: {
                        sheet.library.playAlbum(sheet.library.selectedAlbumID);
                        sheet.close();
                    }
                }
            }
            StudioTrackList {
                store: sheet.store
                onPlayed: sheet.close()
                Layout.fillWidth: true
                Layout.fillHeight: true
            }
        }
    }
}
