import QtQuick
import Orvane.Music
import Orvane.Ui

// All that is known of the selected track.
Item {
    id: pane

    required property MusicScreen screen

    EmptyState {
        anchors.fill: parent
        visible: !pane.screen.hasTrack
        symbol: "music.note"
        title: qsTr("Titel auswählen")
    }
    ScrollColumn {
        anchors.fill: parent
        visible: pane.screen.hasTrack
        margin: 22
        rowSpacing: 18

        MediaDetailHeader {
            artwork: pane.screen.trackArtwork
            title: pane.screen.trackTitle
            artist: pane.screen.trackArtist
            album: pane.screen.trackAlbum
        }
        Divider {}
        FactList {
            facts: pane.screen.trackFacts
        }
        Divider {}
        MediaFilePath {
            title: qsTr("Dateipfad")
            path: pane.screen.trackPath
        }
    }
}
