pragma ComponentBehavior: Bound
import QtQuick
import Orvane.Studio

// A lit meter whose needle shows a level of 0 to 1.
Item {
    id: meter

    required property string channel
    required property real level

    Accessible.role: Accessible.Indicator
    Accessible.name: qsTr("Pegel %1").arg(channel)
    Accessible.description: qsTr("%1 %").arg(Math.trunc(level * 100))

    StudioVUDial {
        id: dial
        anchors { fill: parent; margins: -reach }
    }
    RackText {
        anchors {
            left: meter.channel === "RIGHT" ? undefined : parent.left
            right: meter.channel === "RIGHT" ? parent.right : undefined
            bottom: parent.bottom
            leftMargin: 13
            rightMargin: 13
            bottomMargin: 10
        }
        text: meter.channel
        color: RackColors.black(0.68)
        font { bold: true; letterSpacing: 1.6 }
    }
    // The needle, and its shadow on the face.
    Repeater {
        model: [RackColors.black(0.18), RackColors.red(0.9)]

        Item {
            id: needle

            required property int index
            required property color modelData

            x: dial.pivot.x + (index === 0 ? 3 : 0)
            y: dial.pivot.y + (index === 0 ? 2 : 0)
            rotation: dial.angle(meter.level)

            Rectangle {
                y: -height / 2
                width: 0.92 * dial.radius
                height: 1.5
                color: needle.modelData
                antialiasing: true
            }
        }
    }
    Rectangle {
        x: dial.pivot.x - 4
        y: dial.pivot.y - 4
        width: 8
        height: 8
        radius: 4
        color: RackColors.black(1)
    }
}
