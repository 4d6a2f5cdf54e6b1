pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Theme

// Eight spokes that turn step by step.
Item {
    id: root

    property bool isTurning: false

    Repeater {
        model: 8
        Item {
            required property int index

            anchors.fill: parent
            rotation: index * 45
            opacity: (index + 1) / 8

            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                width: Math.max(2, root.width * 0.11)
                height: root.height * 0.28
                radius: width / 2
                color: Theme.text
            }
        }
    }
    Timer {
        running: root.isTurning
        repeat: true
        interval: 100
        onTriggered: root.rotation = (root.rotation + 45) % 360
    }
}
