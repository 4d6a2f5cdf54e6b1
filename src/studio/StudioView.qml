import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Studio
import Orvane.Ui

// The deck as a hi-fi rack.
FocusScope {
    id: view

    required property StudioStore store

    function openLibrary() {
        library.open();
    }

    function closeLibrary() {
        library.close();
    }

    // A key held down stays within its track.
    function seekBy(seconds: real, isHeld: bool) {
        const position = store.positionSeconds + seconds;
        if (!isHeld || position < store.durationSeconds)
            store.seek(position);
    }

    function changeVolume(decibels: real) {
        store.volumeDB = Math.min(Math.max(store.volumeDB + decibels, -60), 0);
    }

    Component.onCompleted: {
        store.logUI("Studio sichtbar · MD-Deck STANDBY");
        store.logUI("DSP Display -> Analyzer");
        store.library.reloadAlbums();
    }
    Component.onDestruction: store.logUI("Studio verlassen")

    Connections {
        target: view.store

        function onPlaybackStateChanged() {
            view.store.logUI("Wiedergabestatus dargestellt · " + view.store.playbackStateName);
        }
        function onCurrentTrackChanged() {
            view.store.logUI("Now Playing dargestellt · " + (view.store.currentTitle || "–"));
        }
    }
    Connections {
        target: view.store.library

        function onSelectedAlbumChanged() {
            view.store.logUI("Albumauswahl dargestellt · " + (view.store.library.selectedAlbumTitle || "–"));
        }
    }

    StudioRoomBackground {
        anchors.fill: parent
    }
    ColumnLayout {
        anchors.fill: parent
        spacing: 0

        PageHeader {
            title: qsTr("Studio")

            ToolButton {
                text: qsTr("Musik auswählen")
                icon.source: Symbols.url("rectangle.stack.badge.play")
                display: AbstractButton.IconOnly
                ToolTip.text: qsTr("Musikbibliothek für die Studio-Wiedergabe öffnen")
                onClicked: view.openLibrary()
            }
        }
        ScrollView {
            id: page

            contentWidth: rack.width + 2 * rack.x
            contentHeight: rack.height + 2 * rack.y
            clip: true
            Layout.fillWidth: true
            Layout.fillHeight: true

            ColumnLayout {
                id: rack
                x: Math.max(32, (view.width - width) / 2)
                y: 24
                width: Math.min(Math.max(view.width - 72, 900), 1200)
                spacing: 22

                Keys.onLeftPressed: event => view.seekBy(-5, event.isAutoRepeat)
                Keys.onRightPressed: event => view.seekBy(5, event.isAutoRepeat)
                Keys.onUpPressed: view.changeVolume(1)
                Keys.onDownPressed: view.changeVolume(-1)

                RowLayout {
                    Layout.leftMargin: 8
                    Layout.rightMargin: 8
                    // In view also where the rack is wider than the page.
                    Layout.maximumWidth: view.width - 2 * rack.x - 16

                    ColumnLayout {
                        spacing: 3

                        RackText {
                            text: qsTr("ORVANE")
                            font { pixelSize: 11; weight: Font.DemiBold; letterSpacing: 4 }
                        }
                        RackText {
                            text: qsTr("REFERENCE AUDIO STUDIO")
                            color: RackColors.white(0.82)
                            font { pixelSize: 18; weight: Font.Light; letterSpacing: 2.2 }
                            Layout.fillWidth: true
                        }
                    }
                    Button {
                        text: view.store.library.selectedAlbumTitle || qsTr("Musik auswählen")
                        icon.source: Symbols.url("music.note.list")
                        ToolTip.text: qsTr("Musikbibliothek öffnen")
                        ToolTip.visible: hovered
                        onClicked: view.openLibrary()
                        Layout.maximumWidth: 360
                        Layout.alignment: Qt.AlignBottom
                    }
                }
                StudioCDPlayer {
                    store: view.store
                    Layout.fillWidth: true
                    Layout.preferredHeight: 242
                }
                StudioMiniDiscDeck {
                    Layout.fillWidth: true
                    Layout.preferredHeight: 224
                }
                StudioSignalProcessor {
                    store: view.store
                    Layout.fillWidth: true
                    Layout.preferredHeight: 224
                }
                StudioAmplifier {
                    store: view.store
                    Layout.fillWidth: true
                    Layout.preferredHeight: 302
                }
            }
        }
    }

    StudioLibrarySheet {
        id: library
        store: view.store
        onOpened: view.store.logUI("Musikauswahl geöffnet")
        onClosed: view.store.logUI("Musikauswahl geschlossen")
    }
    Alert {
        shown: view.store.errorMessage !== ""
        title: qsTr("Studio")
        text: view.store.errorMessage
        onDismissed: view.store.errorMessage = ""
    }
}
