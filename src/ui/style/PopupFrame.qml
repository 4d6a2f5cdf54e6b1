pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Theme

// The ground of what lies above the window for a moment.
Rectangle {
    id: root

    radius: 9
    color: Theme.raisedSurface
    border.color: Qt.alpha("white", 0.14)

    // A soft dark rim instead of a shadow, which would need the graphics card.
    Repeater {
        model: 4
        Rectangle {
            required property int index
            z: -1
            anchors { fill: parent; margins: -1 - index }
            radius: root.radius + 1 + index
            color: "transparent"
            border.color: Qt.rgba(0, 0, 0, 0.28 - 0.06 * index)
        }
    }
}
