import QtQuick
import Orvane.Theme

// Shows around its parent which control the keyboard reaches.
Rectangle {
    property real around: 6 // the parent's corner radius

    anchors { fill: parent; margins: -3 }
    radius: around + 3
    color: "transparent"
    border { width: 2; color: Theme.accent }
}
