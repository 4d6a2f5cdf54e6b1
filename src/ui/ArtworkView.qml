import QtQuick
import Orvane.Ui

// A square cover with rounded corners; a drawn placeholder when there is none.
//   ArtworkView { source: disc.artworkUrl; size: 112 }
//   ArtworkView { bytes: draft.artworkData; size: 160 }      a cover that is not stored yet
Item {
    id: root

    property string source
    property alias bytes: unsaved.bytes
    property real size: 96

    implicitWidth: size
    implicitHeight: size

    UnsavedArtwork {
        id: unsaved
    }

    Image {
        readonly property real unit: Screen.devicePixelRatio
        readonly property real radius: Math.min(10, root.size / 6)

        anchors.fill: parent
        asynchronous: true
        cache: false
        sourceSize { width: root.size; height: root.size } // Qt asks for as many pixels as the screen has
        source: (root.source || unsaved.url || "image://artwork/") + "#" + radius * unit + "," + unit
    }
}
