import QtQuick
import Orvane.Labels

// Labels as they lie on the table, with a faint shadow below.
LabelArtwork {
    id: paper

    Rectangle {
        z: -1
        y: 1
        width: parent.width
        height: parent.height + 1
        radius: 2
        color: "#60000000"
    }
}
